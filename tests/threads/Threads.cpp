// `./check` builds these with the thread sanitizer, which fails them at the first race.

#include "game/TestService.h"
#include "online/ManagerNet.h"
#include "online/requests/NetworkModel.h"
#include "playtest/Match.h"
#include "playtest/TestGame.h"

TEST_CASE("Computer players think, and are left thinking, beside the game") { CHECK(LeaveComputerTurns(5, 1) > 0); }

// `answers` is a plain int, so the callbacks that raise it must run on the thread that runs the
// frames, or the sanitizer would report a race.
TEST_CASE("Messages and maps come and go beside the game") {
    TestService service;
    NetworkModel player(ServiceSetting::OfUser());
    // Waiting has to drive the frames itself: each try moves both singletons on by 0.05 seconds.
    const auto isTrue = [](const auto& isDone) {
        const auto runFrame = [] {
            ManagerGlobal::Instance().Update(0.05f);
            Scheduler::Instance().Update(0.05f);
        };
        return RunFramesUntil(runFrame, isDone);
    };
    player.Connect();
    REQUIRE(isTrue([&] { return player.IsConnected(); }));

    const std::string account = "ada_lovelace", password = "open sesame", map(50'000, 'x');
    int answers = 0;
    // Both requests go out before either is answered, and each answer counts whatever its code.
    player.SendRegisterAccount({{}, account, password}, [&](int, const auto&) { ++answers; });
    player.SendLogin({{}, "", account, "", "home", password}, [&](int, const auto&) { ++answers; });
    REQUIRE(isTrue([&] { return answers == 2; }));
    // Counts only without an error, so a failed upload leaves `answers` at 2 and the wait below
    // fails.
    player.UploadMap({{}, 7, "Map", "Map"}, account, map, [&](std::optional<int> error) { answers += !error; });
    REQUIRE(isTrue([&] { return answers == 3; }));
    // An empty optional never equals `map`, so only the same 50,000 bytes bring the count to 4.
    player.DownloadMap(7, [&](int, const std::optional<std::string>& bytes) { answers += bytes == map; });
    CHECK(isTrue([&] { return answers == 4; }));

    service.Stop();
    CHECK(isTrue([&] { return !player.IsConnected(); }));
}
