/*
 * Hands jobs their output paths under the package folder, records those paths in `Files`, and
 * collects the kinds as they are constructed. Paths are built from TheFolders() at the time of the
 * call, so the folders must be set before a job writes.
 */
#include "base/Kind.h"

#include "base/ContactSheet.h"

Folders& TheFolders() {
    static Folders folders;
    return folders;
}

std::filesystem::path Output::NewFile(const std::string& name) {
    const std::filesystem::path file = TheFolders().Package / name;
    create_directories(file.parent_path());
    return Files.emplace_back(file);
}

void Output::WriteSheet(const std::string& name, const Sheet& sheet) {
    const std::filesystem::path index = TheFolders().Package / "Plist" / (name + ".sheet");
    create_directories(index.parent_path());
    for (const std::filesystem::path& file : sheet.Save(index)) Files.push_back(file);
}

void Output::WriteImage(const std::string& name, const Image& image) { image.Save(NewFile("Image/" + name + ".png")); }

Kind::Kind(std::string name, std::vector<std::string> sources, Plan plan, Contact contact, std::source_location where)
    : Name(std::move(name)), Sources(std::move(sources)), PlanJobs(plan), DrawContact(contact ? contact : ShowAll) {
    Sources.push_back("tools/artgen/kinds/" + std::filesystem::path(where.file_name()).filename().string());
    Sources.push_back("tools/artgen/base");
    // The list keeps this address, so a Kind has to stay where it was constructed.
    All().push_back(this);
}

std::vector<const Kind*>& Kind::All() {
    // A static inside the function exists by its first use, so constants in other source files can
    // register in whatever order they are initialised.
    static std::vector<const Kind*> kinds;
    return kinds;
}
