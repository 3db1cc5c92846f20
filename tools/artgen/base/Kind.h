#pragma once

#include <source_location>

#include "base/Sprite.h"

// Where artgen reads and writes; set once at the start.
struct Folders {
    std::filesystem::path Project, Package, Silhouettes;
};
Folders& TheFolders();

// Writes a job's files into the package and remembers which they were.
class Output {
public:
    void WriteSheet(const std::string& name, const Sheet& sheet);  // Plist/<name>.sheet
    void WriteImage(const std::string& name, const Image& image);  // Image/<name>.png
    // Where to write any other file of the package.
    std::filesystem::path NewFile(const std::string& name);

    std::vector<std::filesystem::path> Files;
};

// Jobs run side by side, and only if their kind's sources or their own `Detail` have changed.
struct Job {
    std::string Name;
    std::function<void(Output&)> Make;
    std::string Detail = {};  // whatever else the result depends on
};

// A kind of picture. To add one, define a constant of this type in a new file of kinds/.
struct Kind {
    using Plan = std::vector<Job> (*)();
    using Contact = Image (*)(const std::vector<std::filesystem::path>& files);

    // `sources` are files and folders of the project that the pictures are made from, besides artgen's own code.
    // Without a `contact` of its own, the kind's contact sheet shows all its sprites and images.
    Kind(std::string name, std::vector<std::string> sources, Plan plan, Contact contact = nullptr,
         std::source_location where = std::source_location::current());

    static std::vector<const Kind*>& All();

    std::string Name;
    std::vector<std::string> Sources;
    Plan PlanJobs;
    Contact DrawContact;
};
