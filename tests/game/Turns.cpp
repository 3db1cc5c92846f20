#include <doctest/doctest.h>

#include "ExpectedLog.h"
#include "playtest/TestGame.h"
#include "progress/ManagerAchievement.h"

namespace {

GameManagerAnimation& Queue() { return GameManagerAnimation::Instance(); }

EditorDataVariable AgainstComputer() {
    EditorDataVariable map = TestGame::Plain();
    map.DataSetting.ListPlayerSetting[1].IsAI = true;
    return map;
}

int Counted(ACHIEVEMENT achievement) { return ManagerAchievement::Instance().GetAchievementValue(achievement).Value; }

}  // namespace

TEST_CASE("An idle queue runs a step at once, and a busy one keeps the order") {
    TestGame game;
    std::string seen;
    Queue().AddAnimation([&] {
        Queue().AddAnimation([&] { seen += "b"; }, 0.5f);
        seen += "a";
    });
    Queue().AddAnimation([&] { seen += "c"; });
    CHECK(seen == "ab");
    CHECK_FALSE(game.Control().CanTouch());

    Scheduler::Instance().Update(0.4f);
    CHECK(seen == "ab");
    Scheduler::Instance().Update(0.2f);
    CHECK(seen == "abc");
    CHECK(game.Control().CanTouch());
}

TEST_CASE("Skipping drops the pictures and the waits, but nothing that changes the game and no line of a story") {
    TestGame game;
    Queue().SetSkip(true);
    std::string seen;
    GameManagerAnimation::Callback goOn;
    Queue().AddInterval(5);
    Queue().AddAnimation([&] { seen += "picture"; });
    Queue().AddManual([&](auto) { seen += "glide"; });
    Queue().AddNoSkip([&] { seen += "rule"; });
    CHECK(seen == "rule");
    CHECK(game.Control().CanTouch());

    for (const char* line : {" one", " two", " three"}) {
        Queue().AddManual([&, line](auto done) { seen += line, goOn = done; }, true);
    }
    CHECK(seen == "rule one");
    goOn();
    CHECK(seen == "rule one two");

    // Who leaves reads no more.
    Queue().WhenSettled([&] { seen += " saved"; });
    Queue().Settle();
    CHECK(seen == "rule one two three saved");
}

TEST_CASE("A very long chain of steps does not use up the stack") {
    TestGame game;
    int left = 100'000;
    std::function<void()> step = [&] {
        if (--left > 0) Queue().AddNoSkip(step);
    };
    Queue().AddNoSkip(step);
    CHECK(left == 0);
}

TEST_CASE("A step that fails does not lock the game") {
    TestGame game;
    const ExpectedLog log{"broken"};
    Queue().AddManual([](auto) { throw std::runtime_error("broken"); });
    CHECK(game.Control().CanTouch());
    CHECK(log.Lines.size() == 1);
}

TEST_CASE("Nothing that a game has started reaches into the next one") {
    GameManagerAnimation::Callback lateEnd;
    bool hasTimerRun = false;
    {
        TestGame first;
        Queue().AddManual([&](auto done) { lateEnd = done; });
        first.Control().After(1, [&] { hasTimerRun = true; });
    }
    TestGame second;
    Queue().AddManual([](auto) {});
    lateEnd();
    CHECK(Queue().InAnimation());
    CHECK_FALSE(hasTimerRun);
}

TEST_CASE("Pressing the next-turn button twice ends one turn") {
    TestGame game;
    Queue().AddInterval(1);
    game.Control().EndHumanTurn();
    game.Control().EndHumanTurn();
    TestGame::Settle();
    CHECK(game.Control().CurrentPlayerIndex() == 1);
    CHECK(game.Control().Turn() == 1);

    game.EndTurn();
    CHECK(game.Control().CurrentPlayerIndex() == 0);
    CHECK(game.Control().Turn() == 2);
}

TEST_CASE("A player stays in the game while they keep what the win condition counts") {
    struct Case {
        WIN_CONDITION Condition;
        bool HasCastle, HasPalace, HasUnit, Stays;
    };
    using enum WIN_CONDITION;
    for (const Case& c : {Case{AllCastle, true, false, false, true}, Case{AllCastle, false, false, true, false},
                          Case{Capital, true, true, false, true}, Case{Capital, true, false, true, false},
                          Case{AllUnit, false, false, true, true}, Case{AllUnit, true, false, false, true},
                          Case{AllUnit, false, false, false, false}, Case{None, false, false, false, true}}) {
        EditorDataVariable map = TestGame::Plain();
        map.DataSetting.WinCondition = c.Condition;
        CityDataMapCreate& castle = *map.DataMap[{11, 11}].City;
        if (!c.HasPalace) castle.ArrayBuilding = {};
        if (!c.HasCastle) castle.Color = PLAYER_COLOR::Default;
        if (c.HasUnit) map.DataMap[{5, 5}].Unit = UnitDataMapCreate{"Warrior", PLAYER_COLOR::Red};

        TestGame game(map);
        CAPTURE(EnumName(c.Condition));
        CHECK(game.Control().Player.CheckPlayerStatus(1) == c.Stays);
        CHECK(game.Control().IsDecided() == !c.Stays);
        if (c.Stays) continue;
        CHECK(game.Map().Units().empty());
        CHECK(game.Map().GetCityInRowCol({11, 11})->PlayerIndex() == TestGame::NATURE);
    }
}

TEST_CASE("Computers' turns are seen by the last person who is still in the game") {
    EditorDataVariable map = TestGame::Plain();
    map.DataSetting.ListPlayerSetting.insert(map.DataSetting.ListPlayerSetting.begin() + 2,
                                             {2, true, PLAYER_COLOR::Green, "Wild"});
    TestGame::AddCastle(map, {0, 11}, PLAYER_COLOR::Green);
    TestGame game(map);
    const GameControlPlayer& players = game.Control().Player;
    game.EndTurn();

    SUBCASE("whoever falls in their own turn has the screen until they end it") {
        game.Castle(1).OnCapture(2);
        game.Control().CheckWin(WIN_CHECK::CityCaptured);
        CHECK(players.GetHumanPlayerIndex() == 1);
        game.Control().EndHumanTurn();
    }
    SUBCASE("whoever falls in a computer's turn leaves it at once") {
        game.Control().EndHumanTurn();
        CHECK(players.GetHumanPlayerIndex() == 1);
        game.Castle(1).OnCapture(2);
        game.Control().CheckWin(WIN_CHECK::CityCaptured);
    }
    REQUIRE(game.Control().CurrentPlayerIndex() == 2);
    CHECK(players.GetHumanPlayerIndex() == 0);

    game.Castle(0).OnCapture(2);
    game.Control().CheckWin(WIN_CHECK::CityCaptured);
    CHECK(game.Control().GameData().IsWin == false);
    CHECK(players.GetHumanPlayerIndex() == 1);
}

TEST_CASE("A game is lost once, also after playing on from a win") {
    TestGame game(AgainstComputer());
    const int wins = Counted(ACHIEVEMENT::GameWin);
    const int losses = Counted(ACHIEVEMENT::GameLose);

    game.Control().GameWin(false);
    game.Control().GameGoOn();
    game.Control().GameWin(true);
    CHECK(Counted(ACHIEVEMENT::GameWin) == wins + 1);

    game.Castle(0).OnCapture(1);
    TestGame::Settle();
    game.Control().CheckWin(WIN_CHECK::CityCaptured);
    game.Control().GameLose();
    CHECK(game.Control().IsDecided());
    CHECK(game.Control().GameData().IsWin == false);
    CHECK(Counted(ACHIEVEMENT::GameLose) == losses + 1);
}

TEST_CASE("Playing on from a win in the computer's turn costs nobody a turn") {
    TestGame game(AgainstComputer());
    game.Control().EndHumanTurn();
    REQUIRE(game.Control().CurrentPlayerIndex() == 1);
    game.Control().GameWin(false);
    SUBCASE("while it is still playing") {}
    SUBCASE("after it has tried to end its turn") { TestGame::Settle(); }

    game.Control().GameGoOn();
    TestGame::Settle();
    TestGame::Settle();
    CHECK(game.Control().CurrentPlayerIndex() == 0);
    CHECK(game.Control().Turn() == 2);
    CHECK(game.Control().CanHumanAct());
}

TEST_CASE("The tutorial starts on a generated map, with nothing shown before the loading is over") {
    TestGame game;
    MyGameManager& manager = game.Manager();
    manager.Clean();
    manager.SetTeachSetting();
    manager.SetStartMode(START_MODE::NewGame);

    bool isShown = false;
    std::vector<int> progress;
    for (const LoadingStep& step : manager.InitialGame()) {
        REQUIRE(step.Run());
        progress.push_back(step.Progress);
        Queue().AddAnimation([&] { isShown = true; });
    }
    CHECK_FALSE(isShown);
    CHECK(progress == std::vector{15, 30, 40, 55, 70, 80, 90, 90});
    manager.StartGame();
    TestGame::Settle();
    CHECK(isShown);

    game.PlayUntilTurnOf(0);
    game.SaveAndLoad();
    CHECK(game.Control().Turn() == 2);
    CHECK(game.Control().CanHumanAct());
}
