#include "engine/Files.h"

#include <fcntl.h>
#include <sys/file.h>
#include <sys/stat.h>
#include <unistd.h>

#include <algorithm>
#include <cassert>
#include <cstring>
#include <filesystem>
#include <map>

#include "engine/base/Log.h"
#include "engine/base/Strings.h"

namespace fs = std::filesystem;

namespace {

constexpr off_t MAX_FILE_SIZE = 64 << 20;
constexpr size_t MAX_NAME_BYTES = 200;

bool IsForbidden(char letter) {
    return static_cast<unsigned char>(letter) < ' ' || letter == 0x7F || letter == '/' || letter == '\\';
}

std::string userFolder;

// The package lies beside the folder of the program.
const fs::path& PackageFolder() {
    static const fs::path folder = fs::read_symlink("/proc/self/exe").parent_path().parent_path() / "package";
    return folder;
}

// From the path in lower case to the path as it is written.
const std::map<std::string, std::string>& PackageIndex() {
    static const std::map<std::string, std::string> index = [] {
        std::map<std::string, std::string> files;
        std::error_code error;
        const size_t prefix = PackageFolder().generic_string().size() + 1;
        for (const fs::directory_entry& entry : fs::recursive_directory_iterator(PackageFolder(), error)) {
            if (!entry.is_regular_file(error)) continue;
            const std::string path = entry.path().generic_string().substr(prefix);
            files.emplace(ToLower(path), path);
        }
        return files;
    }();
    return index;
}

bool WriteAll(int file, std::string_view bytes) {
    while (!bytes.empty()) {
        const ssize_t written = write(file, bytes.data(), bytes.size());
        if (written < 0 && errno == EINTR) continue;
        if (written <= 0) return false;
        bytes.remove_prefix(static_cast<size_t>(written));
    }
    return true;
}

bool WriteAndFlush(const std::string& path, std::string_view bytes) {
    const int file = open(path.c_str(), O_WRONLY | O_CREAT | O_TRUNC | O_CLOEXEC, 0644);
    if (file < 0) return false;
    const bool isWhole = WriteAll(file, bytes) && fsync(file) == 0;
    return close(file) == 0 && isWhole;
}

// Without this a power cut could undo the rename. Either file is whole by then, so a failure here is no loss.
void FlushFolderOf(const fs::path& path) {
    const int folder = open(path.parent_path().c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC);
    if (folder < 0) return;
    fsync(folder);
    close(folder);
}

}  // namespace

std::optional<std::string> ReadFile(const std::string& fullPath) {
    const int file = open(fullPath.c_str(), O_RDONLY | O_CLOEXEC);
    if (file < 0) return {};
    std::optional<std::string> bytes;
    if (struct stat status; fstat(file, &status) == 0 && S_ISREG(status.st_mode) && status.st_size <= MAX_FILE_SIZE) {
        bytes.emplace(static_cast<size_t>(status.st_size), '\0');
        for (size_t done = 0; bytes && done < bytes->size();) {
            const ssize_t count = read(file, bytes->data() + done, bytes->size() - done);
            if (count > 0)
                done += static_cast<size_t>(count);
            else if (count == 0 || errno != EINTR)
                bytes.reset();
        }
    }
    close(file);
    return bytes;
}

bool WriteFile(const std::string& fullPath, std::string_view bytes) {
    const std::string draft = fullPath + ".new";
    if (!WriteAndFlush(draft, bytes) || rename(draft.c_str(), fullPath.c_str()) != 0) {
        Log::Error("\"{0}\" could not be written ({1}), the old file stays", fullPath, std::strerror(errno));
        unlink(draft.c_str());
        return false;
    }
    FlushFolderOf(fullPath);
    return true;
}

std::optional<std::string> Package::Locate(std::string_view path) {
    const auto found = PackageIndex().find(ToLower(path));
    if (found == PackageIndex().end()) return {};
    return (PackageFolder() / found->second).string();
}

std::optional<std::string> Package::Read(std::string_view path) {
    const std::optional<std::string> fullPath = Locate(path);
    return fullPath ? ReadFile(*fullPath) : std::nullopt;
}

std::vector<std::string> Package::List(std::string_view folder) {
    const std::string prefix = ToLower(folder) + (folder.empty() || folder.ends_with('/') ? "" : "/");
    std::vector<std::string> paths;
    for (auto at = PackageIndex().lower_bound(prefix); at != PackageIndex().end() && at->first.starts_with(prefix);
         ++at)
        paths.push_back(at->second);
    return paths;
}

void UserFolder::Open(std::string folder) {
    userFolder = std::move(folder);
    CreateFolder("");
}

// The file stays open, and the system frees the lock even after a crash. Where there are no locks, nobody is kept out.
bool UserFolder::Claim() {
    const int file = open(FullPath("/lock").c_str(), O_RDWR | O_CREAT | O_CLOEXEC, 0644);
    return file < 0 || flock(file, LOCK_EX | LOCK_NB) == 0 || errno != EWOULDBLOCK;
}

std::string UserFolder::DefaultFor(std::string_view application) {
    const char* data = std::getenv("XDG_DATA_HOME");
    const char* home = std::getenv("HOME");
    const fs::path base = data && *data ? fs::path(data) : fs::path(home ? home : ".") / ".local/share";
    return (base / application).string();
}

std::string UserFolder::FullPath(std::string_view path) {
    assert(!userFolder.empty());
    return userFolder + std::string(path);
}

bool UserFolder::Exists(std::string_view path) {
    std::error_code error;
    return fs::exists(FullPath(path), error);
}

bool UserFolder::IsMissing(std::string_view path) {
    struct stat status;
    return lstat(FullPath(path).c_str(), &status) != 0 && (errno == ENOENT || errno == ENOTDIR);
}

bool UserFolder::CreateFolder(std::string_view path) {
    std::error_code error;
    fs::create_directories(FullPath(path), error);
    if (error) Log::Error("folder \"{0}\" could not be made: {1}", FullPath(path), error.message());
    return !error;
}

bool UserFolder::Delete(std::string_view path) { return unlink(FullPath(path).c_str()) == 0; }

std::optional<std::string> UserFolder::Read(std::string_view path) { return ReadFile(FullPath(path)); }

std::vector<UserFolder::Entry> UserFolder::List(std::string_view folder, std::string_view extension) {
    std::vector<Entry> entries;
    std::error_code error;
    for (const fs::directory_entry& entry : fs::directory_iterator(FullPath(folder), error)) {
        std::string name = entry.path().filename().string();
        struct stat status;
        if (name.ends_with(extension) && stat(entry.path().c_str(), &status) == 0 && S_ISREG(status.st_mode))
            entries.push_back({std::move(name), status.st_mtime});
    }
    std::ranges::sort(entries, [](const Entry& a, const Entry& b) {
        return std::tie(b.WriteTime, a.Name) < std::tie(a.WriteTime, b.Name);
    });
    return entries;
}

bool UserFolder::Write(std::string_view path, std::string_view bytes) { return WriteFile(FullPath(path), bytes); }

bool UserFolder::SetAside(std::string_view path) {
    std::string aside = Format("{0}.damaged", path);
    for (int number = 2; Exists(aside); ++number) aside = Format("{0}.damaged{1}", path, number);
    return rename(FullPath(path).c_str(), FullPath(aside).c_str()) == 0;
}

bool UserFolder::IsSafeName(std::string_view name) {
    return name.size() <= MAX_NAME_BYTES && std::ranges::none_of(name, IsForbidden);
}

std::string UserFolder::WithoutForbidden(std::string text, std::string_view more) {
    for (char& letter : text)
        if (IsForbidden(letter) || more.find(letter) != std::string_view::npos) letter = '_';
    return text;
}
