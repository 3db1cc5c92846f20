#include <doctest/doctest.h>

#include "ExpectedLog.h"
#include "editor/ManagerTrigger.h"
#include "playtest/TestGame.h"

namespace {

const TriggerConditionTurnStart BLUE_STARTS{.Turn = 1, .Color = PLAYER_COLOR::Blue};
const TriggerEffectChangeNumber COUNT{.Name = "Fired", .IsAdd = true, .Number = 1};

EditorDataVariable With(std::vector<TriggerInfo> triggers) {
    EditorDataVariable map = TestGame::Plain();
    map.DataSetting.ListTrigger = std::move(triggers);
    return map;
}

int Fired() { return CurrentGame().Trigger.TriggerData.DicNumber.GetOr("Fired"); }

}  // namespace

TEST_CASE("A trigger fires as often as its repeat and its interval allow") {
    struct Case {
        bool Repeat;
        int Interval;
        std::array<int, 3> FiredByRound;
    };
    for (const Case& c :
         {Case{false, 0, {1, 1, 1}}, {true, 0, {2, 4, 6}}, {true, 1, {1, 2, 3}}, {true, 2, {1, 1, 2}}}) {
        TestGame game(With({{.ConditionType = TRIGGER_CONDITION_TYPE::Or,
                             .Repeat = c.Repeat,
                             .Interval = c.Interval,
                             .ListCondition = {BLUE_STARTS, BLUE_STARTS},
                             .ListEffect = {COUNT}}}));
        for (int fired : c.FiredByRound) {
            CHECK(Fired() == fired);
            game.PlayUntilTurnOf(0);
        }
    }
}

TEST_CASE("A trigger remembers what has happened, also across a save, and fires with its last condition") {
    const TriggerConditionMoveUnit arrives{.NoNeedUnit = true, .Color = PLAYER_COLOR::Blue, .ListTile = {{3, 4}}};
    const TriggerConditionTurnEnd secondRound{.Turn = 2, .Color = PLAYER_COLOR::Blue};
    TestGame game(With({{.ListCondition = {arrives, secondRound}, .ListEffect = {COUNT}},
                        {.ListCondition = {TriggerConditionNumber{.Name = "Fired", .IsSame = true, .Number = 1}},
                         .ListEffect = {TriggerEffectGameWin{}}}}));
    game.Order(game.Place("Warrior", {3, 3}), SPELL_ACTIVE::Move, RowCol{3, 4});
    game.PlayUntilTurnOf(0);
    game.SaveAndLoad();
    CHECK_FALSE(game.Control().IsDecided());

    game.EndTurn();
    CHECK(game.Control().GameData().IsWin == true);
}

TEST_CASE("A march fires triggers in a person's turn, not in a computer player's") {
    TriggerConditionMoveUnit marches{.NoNeedUnit = true, .Color = PLAYER_COLOR::Red};
    for (const RowCol cell : CellsOf(TestGame::Plain().DataMap.Size()))
        marches.ListTile.push_back({cell.Row, cell.Col});
    for (const bool isComputer : {false, true}) {
        EditorDataVariable map = With({{.ListCondition = {marches}, .ListEffect = {COUNT}}});
        map.DataSetting.ListPlayerSetting[1].IsAI = isComputer;
        const TestGame game(map);
        BaseUnit& warrior = game.Place("Warrior", {8, 8}, 1);
        game.EndTurn();
        if (!isComputer) game.Order(warrior, SPELL_ACTIVE::Move, RowCol{8, 7});
        REQUIRE(warrior.GetRowCol() != RowCol{8, 8});
        CHECK(Fired() == !isComputer);
    }
}

TEST_CASE("An event reaches every trigger that waits for it, though one of them switches another off") {
    const TriggerConditionUnitDie death{.UnitType = "Warrior", .Color = PLAYER_COLOR::Blue};
    const TriggerEffectTurnTrigger stop{.IsOn = false, .Name = "Second"};
    const TestGame game(With({{.Name = "First", .ListCondition = {death}, .ListEffect = {stop}},
                              {.Name = "Second", .ListCondition = {death}, .ListEffect = {TriggerEffectGameLose{}}},
                              {.Name = "Third", .ListCondition = {death}, .ListEffect = {COUNT}}}));
    ManagerTrigger::Instance().OnTriggerUnitDie("Warrior", PLAYER_COLOR::Blue);
    CHECK(Fired() == 1);
    CHECK_FALSE(game.Control().IsDecided());
}

TEST_CASE("A unit that rises to the level that a map has set can lose it the game") {
    const TriggerConditionLevelUnit veteran{.UnitType = "Warrior", .Color = PLAYER_COLOR::Blue, .Level = 2};
    TestGame game(With({{.ListCondition = {veteran}, .ListEffect = {COUNT, TriggerEffectGameLose{}}}}));
    const auto rise = [&](BaseUnit& unit, int level) {
        while (unit.DataVariable().Level < level) unit.AddExp(5);
        TestGame::Settle();
    };
    BaseUnit& warrior = game.Place("Warrior", {3, 3});
    rise(game.Place("Archer", {3, 4}), 2);
    rise(game.Place("Warrior", {3, 5}, 1), 2);
    rise(warrior, 1);
    CHECK_FALSE(game.Control().IsDecided());

    rise(warrior, 2);
    CHECK(Fired() == 1);
    CHECK(game.Control().GameData().IsWin == false);
}

TEST_CASE("Reinforcements pass over cells that are taken or lie outside the map") {
    const TriggerEffectCreateUnit wave{"Warrior", PLAYER_COLOR::Red, 9, {{4, 4}, {4, 4}, {40, 4}, {-1, 0}, {5, 5}}};
    const TriggerEffectChangeColor defect{.Color1 = PLAYER_COLOR::Red,
                                          .Color2 = PLAYER_COLOR::Blue,
                                          .NoNeedUnit = true,
                                          .NeedArea = true,
                                          .ListTile = {{5, 5}, {99, 99}}};
    TestGame game(With({{.ListCondition = {BLUE_STARTS}, .ListEffect = {wave}},
                        {.ListCondition = {TriggerConditionTurnEnd{1, PLAYER_COLOR::Blue}}, .ListEffect = {defect}}}));
    game.EndTurn();
    CHECK(game.Map().GetPlayerUnitList(0) == std::vector{game.Map().GetUnitTest({5, 5})});
    CHECK(game.Map().GetPlayerUnitList(1) == std::vector{game.Map().GetUnitTest({4, 4})});
}

TEST_CASE("Only a ring of triggers is stopped: a long story and the win behind it go on") {
    constexpr int STORY = 500;
    const TriggerConditionNumber counted{.Name = "Fired", .IsLarge = true};
    std::vector<TriggerInfo> triggers{{.ConditionType = TRIGGER_CONDITION_TYPE::Or,
                                       .Repeat = true,
                                       .ListCondition = {BLUE_STARTS, counted},
                                       .ListEffect = std::deque<TriggerEffect>(1400, COUNT)}};
    for (int chapter = 0; chapter <= STORY; ++chapter) {
        const TriggerConditionNumber before{.Name = std::to_string(chapter), .IsSame = true, .Number = 1};
        const TriggerEffectChangeNumber next{.Name = std::to_string(chapter + 1), .IsAdd = true, .Number = 1};
        triggers.push_back({.ListCondition = {before}, .ListEffect = {next}});
    }
    triggers[1].ListCondition = {counted};
    triggers.back().ListEffect = {TriggerEffectGameWin{}};

    const ExpectedLog log{"never comes to rest"};
    const TestGame game(With(triggers));
    CHECK(Fired() == 1400);
    CHECK(log.Lines.size() == 1);
    CHECK(game.Control().GameData().IsWin == true);
}
