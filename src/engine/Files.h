#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

// What ships with the game. Paths are relative to the package: "UnitData.json", "Plist/UI/Skin.sheet".
class Package {
public:
    // Where the file lies on disk, whatever the case of its letters; nothing if it is not in the package.
    static std::optional<std::string> Locate(std::string_view path);
    static std::optional<std::string> Read(std::string_view path);

    // The paths of all files below a folder, sorted.
    static std::vector<std::string> List(std::string_view folder);
};

// The player's own files. Paths start at the user folder: "/localdata.txt", "/Save/Autosave.save".
class UserFolder {
public:
    struct Entry {
        std::string Name;       // with its extension
        int64_t WriteTime = 0;  // seconds since 1970
    };

    // Must come before any other call; makes the folder if it is missing.
    static void Open(std::string folder);
    // Keeps the folder to this program until it ends, however that comes. False if another one has it.
    [[nodiscard]] static bool Claim();
    // Where this system keeps the data of an application of that name.
    static std::string DefaultFor(std::string_view application);
    static std::string FullPath(std::string_view path);

    static bool Exists(std::string_view path);
    // Surely not there. A file that cannot even be looked at, on a failing disk, is not missing.
    static bool IsMissing(std::string_view path);
    static bool CreateFolder(std::string_view path);
    static bool Delete(std::string_view path);
    static std::optional<std::string> Read(std::string_view path);

    // The files directly in a folder that end in `extension`, newest first.
    static std::vector<Entry> List(std::string_view folder, std::string_view extension);

    // Whatever happens meanwhile, the old or the new file is whole afterwards. On false it is the old one.
    [[nodiscard]] static bool Write(std::string_view path, std::string_view bytes);

    // Moves a file that cannot be read out of the way of the next write, under a name that is not taken yet.
    static bool SetAside(std::string_view path);

    // Whether typed text, perhaps none, may become a file name with an extension: it isn't overlong and has no
    // separators or control characters.
    static bool IsSafeName(std::string_view name);
    // The text with "_" for each letter that no file name may have, and for each in `more`.
    static std::string WithoutForbidden(std::string text, std::string_view more = {});
};

// For tools, which are told their paths. Writing is as safe as `UserFolder::Write`.
std::optional<std::string> ReadFile(const std::string& fullPath);
[[nodiscard]] bool WriteFile(const std::string& fullPath, std::string_view bytes);
