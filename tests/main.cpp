#define DOCTEST_CONFIG_IMPLEMENT
#include <doctest/doctest.h>

#include "engine/base/Log.h"
#include "playtest/ScratchFolder.h"

int main(int argc, char** argv) {
    const ScratchFolder folder;
    doctest::Context context(argc, argv);
    Log::Least = LOG_LEVEL::Warning;  // a note for each map of each test would bury what has failed
    // A test that expects complaints holds an ExpectedLog.
    Log::OnComplaint = [](const std::string& line) {
        if (doctest::is_running_in_test) ADD_FAIL_CHECK_AT(__FILE__, __LINE__, "the game has logged: ", line);
    };
    return context.run();
}
