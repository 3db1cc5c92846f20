/*
 * Runs the jobs whose results are out of date and returns the files of all jobs, old and new. Each
 * job becomes a Task whose hash covers its kind's sources and its own detail; a stamp with another
 * hash, or a listed file that is gone, makes it due. Due tasks are shared out among worker
 * threads, and errors wait in the tasks until the workers have ended.
 */
#include "base/Build.h"

#include <atomic>
#include <iostream>
#include <thread>

#include "base/TextFile.h"

namespace fs = std::filesystem;

namespace {

std::string Hash(const std::string& text) { return std::to_string(std::hash<std::string>()(text)); }

// One hash serves all jobs of a kind, so an edit to any source file redraws the whole kind.
std::string HashSources(const Kind& kind) {
    std::string hashes;
    for (const std::string& source : kind.Sources) {
        for (const fs::path& file : ListFiles(TheFolders().Project / source)) hashes += Hash(ReadText(file));
    }
    return Hash(hashes);
}

struct Task {
    Job Work;
    fs::path Stamp;
    std::string Hash;
    std::vector<fs::path> Files = {};
    std::string Error = {};
};

// Also fills in the files of the last run.
bool IsUpToDate(Task& task) {
    if (!exists(task.Stamp)) return false;
    const Words lines = Split(ReadText(task.Stamp), '\n');
    for (size_t i = 1; i < lines.size(); ++i) task.Files.push_back(TheFolders().Package / lines[i]);
    return !lines.empty() && lines[0] == task.Hash &&
           std::ranges::all_of(task.Files, [](const fs::path& file) { return exists(file); });
}

// An exception that left a worker thread would end the program, so it is kept as text for Build to
// throw.
void Run(Task& task) try {
    // The stamp goes first and is written last, so a job that fails halfway stays due.
    fs::remove(task.Stamp);
    for (const fs::path& stale : task.Files) fs::remove(stale);

    Output output;
    task.Work.Make(output);
    task.Files = output.Files;

    std::string stamp = task.Hash + '\n';
    for (const fs::path& file : task.Files) stamp += file.lexically_relative(TheFolders().Package).string() + '\n';
    create_directories(task.Stamp.parent_path());
    WriteText(task.Stamp, stamp);
} catch (const std::exception& error) {
    task.Error = task.Work.Name + ": " + error.what();
}

void RunSideBySide(const std::vector<Task*>& tasks) {
    // Each `next++` hands out an index once, so no two workers touch the same task. The threads
    // join when `workers` is destroyed, which happens before `next` goes.
    std::atomic<size_t> next = 0;
    std::vector<std::jthread> workers;
    // hardware_concurrency may return 0 when the number is unknown.
    for (unsigned i = 0; i < std::max(1u, std::thread::hardware_concurrency()); ++i) {
        workers.emplace_back([&] {
            for (size_t index = next++; index < tasks.size(); index = next++) Run(*tasks[index]);
        });
    }
}

}  // namespace

std::vector<fs::path> Build(const std::vector<const Kind*>& kinds) {
    const fs::path stamps = TheFolders().Package.parent_path() / "art-stamps";
    std::vector<Task> tasks;
    for (const Kind* kind : kinds) {
        const std::string sources = HashSources(*kind);
        for (const Job& job : kind->PlanJobs()) {
            tasks.push_back({job, stamps / kind->Name / (job.Name + ".txt"), Hash(sources + job.Detail)});
        }
    }

    // Holds pointers into `tasks`, which must not grow from here on.
    std::vector<Task*> due;
    for (Task& task : tasks) {
        if (!IsUpToDate(task)) due.push_back(&task);
    }
    if (!due.empty()) std::cout << "Drawing " << due.size() << " of " << tasks.size() << " sheets and pictures\n";
    RunSideBySide(due);

    std::vector<fs::path> files;
    for (const Task& task : tasks) {
        if (!task.Error.empty()) throw std::runtime_error(task.Error);
        files.insert(files.end(), task.Files.begin(), task.Files.end());
    }
    return files;
}
