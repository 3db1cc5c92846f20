#include <doctest/doctest.h>
#include <sys/wait.h>
#include <unistd.h>

#include <csignal>

#include "ExpectedLog.h"
#include "playtest/ScratchFolder.h"

TEST_CASE("A write that fails says so and leaves the old file") {
    const ScratchFolder folder;
    const ExpectedLog log{"could not be written"};
    REQUIRE(UserFolder::Write("/a.save", "old"));
    std::filesystem::create_symlink("/dev/full", UserFolder::FullPath("/a.save.new"));
    CHECK_FALSE(UserFolder::Write("/a.save", "new"));
    CHECK(UserFolder::Read("/a.save") == "old");
    CHECK(UserFolder::List("", "").size() == 1);
}

TEST_CASE("One program at a time has the user folder, and a crash gives it back") {
    const ScratchFolder folder;
    if (const pid_t crashing = fork(); crashing == 0)
        std::raise(UserFolder::Claim() ? SIGKILL : SIGTERM);
    else
        waitpid(crashing, nullptr, 0);
    CHECK(UserFolder::Claim());
    CHECK_FALSE(UserFolder::Claim());
}

TEST_CASE("A typed name cannot leave its folder") {
    for (const char* name : {"../x", "a/b", "a\\b", "a\nb"}) CHECK_FALSE(UserFolder::IsSafeName(name));
    for (const char* name : {"", "Turn 12", "v1.2", "自动存档"}) CHECK(UserFolder::IsSafeName(name));
}
