#include <doctest/doctest.h>

#include "ExpectedLog.h"
#include "core/ConfigWord.h"
#include "core/ManagerLocalData.h"
#include "core/ManagerUI.h"
#include "game/SaveGame.h"
#include "map/MapValidator.h"
#include "playtest/ScratchFolder.h"
#include "playtest/TestGame.h"
#include "playtest/Trials.h"

namespace {

// Blue gets 1000 gold at each of its turn starts.
EditorDataVariable WithPension() {
    EditorDataVariable map = TestGame::Plain();
    map.DataSetting.ListTrigger.push_back(
        {.Repeat = true,
         .ListCondition = {TriggerConditionTurnStart{.Turn = 1, .Color = PLAYER_COLOR::Blue}},
         .ListEffect = {TriggerEffectAddResource{.Color = PLAYER_COLOR::Blue, .Number = 1000}}});
    return map;
}

}  // namespace

TEST_CASE("Scripted players play a game to a win, with everything that belongs to it") {
    Tally tally;
    PlayDuel(1, tally);
    using enum ORDER_KIND;
    for (ORDER_KIND kind : {Walk, Fight, Capture, Recruit, Build, Research, Cast}) {
        CHECK_MESSAGE(tally[kind] > 0, EnumName(kind));
    }
}

TEST_CASE("Random orders keep the invariants, and a loaded game goes on as the saved one did") {
    Tally tally;
    CHECK_NOTHROW(PlayRandomGame(1, 200, tally));
}

TEST_CASE("A damaged save is refused with a tip, or else it can be played") { CHECK(LoadDamagedSaves(1, 30) > 0); }

TEST_CASE("An invented save is refused with a tip, and no game is left half built") {
    const std::function<void(GameDataVariable&)> inventions[] = {
        [](auto& save) { save = {}; },
        [](auto& save) { save.DataMap = {}; },
        [](auto& save) { save.DataControl.DataNormal.Index = 3; },
        [](auto& save) { save.DataControl.DataNormal.Difficulty = static_cast<GAME_DIFFICULTY>(77); },
        [](auto& save) { save.DataControl.DataPlayer.pop_back(); },
        [](auto& save) { save.DataControl.DataPlayer.back().Status = false; },
        [](auto& save) { save.DataControl.DataPlayer[0].Status = save.DataControl.DataPlayer[1].Status = false; },
        [](auto& save) { save.DataControl.DataEvent.ListWork = {{1, GAME_EVENT::Thief, 1, 9}}; },
        [](auto& save) { save.DataSetting.ListPlayerSetting[0].Race = "Elf"; },
        [](auto& save) { save.DataSetting.AdvanceSet.RateHammer = NAN; },
        [](auto& save) { save.DataSetting.CampaignLine = CAMPAIGN_LINE::Final, save.DataSetting.CampaignIndex = 4; },
    };
    for (const auto& invent : inventions) {
        const ExpectedLog log{"refused"};
        TestGame game;
        GameDataVariable save = game.Manager().GetDataVariable();
        invent(save);
        REQUIRE(SaveFile::Write("Invented", save));
        ManagerUI::Instance().StartTips("");

        CAPTURE(&invent - inventions);
        CHECK_FALSE(game.Load("Invented"));
        CHECK_FALSE(game.Manager().IsGameStart());
        CHECK(ManagerUI::Instance().LastTip() == Word("UI_WORD_TIPS_DATA_ERROR"));
    }
}

TEST_CASE("A typed name cannot lead a save out of its folder") {
    const ScratchFolder folder;
    TestGame game;
    for (const char* name : {"../escape", "a/b", "line\nbreak"}) {
        std::optional<bool> isSaved;
        game.Manager().SaveGame(name, [&](bool saved) { isSaved = saved; });
        CHECK(isSaved == false);
        CHECK(ManagerUI::Instance().LastTip() == Word("UI_WORD_TIPS_SAVE_FAILED"));
    }
    CHECK_FALSE(UserFolder::Exists("/escape.save"));
}

TEST_CASE("A save waits for the steps that still change the game") {
    TestGame game;
    GameManagerAnimation::Instance().AddInterval(1);
    GameManagerAnimation::Instance().AddNoSkip([&] { game.Player(0).AddResource(GAME_RESOURCE::Gold, 5000); });
    game.SaveAndLoad();
    CHECK(game.Player(0).GetResource(GAME_RESOURCE::Gold) > 5000);
}

TEST_CASE("A save that still waits is written when the game is left") {
    const ScratchFolder folder;
    TestGame game;
    GameManagerAnimation::Instance().AddInterval(1);
    GameManagerAnimation::Instance().AddNoSkip([&] { game.Player(0).AddResource(GAME_RESOURCE::Gold, 5000); });
    game.Manager().SaveGame("Left");
    game.Manager().Clean();
    REQUIRE(game.Load("Left"));
    CHECK(game.Player(0).GetResource(GAME_RESOURCE::Gold) > 5000);
}

TEST_CASE("The autosave starts with the second turn and holds all of the turn's start") {
    const ScratchFolder folder;
    const std::string name = MyGameManager::AutoSaveName(GAME_TYPE::Normal);
    TestGame game(WithPension());
    CHECK_FALSE(SaveFile::Exists(name));

    game.PlayUntilTurnOf(0);
    const std::string played = GetSaveBytes();
    REQUIRE(game.Load(name));
    CHECK(game.Player(0).GetResource(GAME_RESOURCE::Gold) > 2000);
    CHECK((GetSaveBytes() == played));
}

TEST_CASE("A save written in the computer's turn goes on from there") {
    EditorDataVariable map = TestGame::Plain();
    map.DataSetting.ListPlayerSetting[1].IsAI = true;
    TestGame game(map);
    game.Control().EndHumanTurn();
    game.Manager().SaveGame("Between");

    REQUIRE(game.Load("Between"));
    CHECK(game.Control().Turn() == 2);
    CHECK(game.Control().CanHumanAct());
}

TEST_CASE("A loaded game names everybody in the language of the day, but for those whom the player has named") {
    const auto speak = [](GAME_LANGUAGE language) {
        ManagerLocalData::Instance().SetLocalSetting({.IsFirst = false, .Language = language});
        ConfigWord::Instance().Initial();
    };
    const ScratchFolder folder;
    const TestGame game;
    game.Place("Archer", {4, 4});
    game.Place("King", {4, 5}).SetObjectName("Ada");
    speak(GAME_LANGUAGE::French);
    game.Manager().SaveGame("Langue");
    speak(GAME_LANGUAGE::English);
    REQUIRE(game.Load("Langue"));
    CHECK(game.Map().GetUnitInRowCol({4, 4})->ObjectName() == Word("UNIT_NAME_ARCHER"));
    CHECK(game.Map().GetUnitInRowCol({4, 5})->ObjectName() == "Ada");
    CHECK(game.Castle(0).DataVariable().Name == Word("CITY_NAME_CASTLE"));
}

TEST_CASE("Whoever has grown is as large after a load") {
    constexpr RowCol DRAGON{5, 5}, HERO{5, 7};
    const TestGame game;
    const auto unitAt = [&](RowCol cell) -> BaseUnit& { return *game.Map().GetUnitInRowCol(cell); };
    const auto scales = [&] { return std::pair(unitAt(DRAGON).BaseScale(), unitAt(HERO).BaseScale()); };
    game.Place("DragonFat", DRAGON).AddUpgradeSpe(UPGRADE_UNIT_SPE::DragonFat_DragonFatSkin_Big);
    game.GiveBuff(unitAt(DRAGON), BUFF_TYPE::DragonFat, 10);
    game.Place("ElementVoid", HERO).AddSpell(SPELL_PASSIVE::ElementFire);
    const auto before = scales();
    for (const RowCol cell : {DRAGON, HERO}) game.Order(unitAt(cell), SPELL_ACTIVE::Stay);
    const auto grown = scales();
    CHECK(grown.first > before.first);
    CHECK(grown.second > before.second);

    game.SaveAndLoad();
    CHECK(scales() == grown);
}

TEST_CASE("Every optional part of a game survives a save") {
    EditorDataVariable map = WithPension();
    GameSetting& setting = map.DataSetting;
    setting.NeedTeach = true;
    setting.CampaignLine = CAMPAIGN_LINE::Wild;
    setting.RaceTable = ConfigRace::Instance().GetDicRace();
    setting.UnitTable = ConfigUnit::Instance().GetDicUnitBase();
    setting.CityTable = ConfigCity::Instance().GetDicCity();
    setting.ItemTable = ConfigItem::Instance().GetDicItem();
    setting.ListTrigger[0].ListEffect.push_back(TriggerEffectCompleteTask{1});
    setting.ListTrigger.push_back(
        {.ListCondition = {TriggerConditionMoveUnit{.ListTile = {{3, 4}}}}, .ListEffect = {TriggerEffectGameWin{}}});
    TestGame game(map);
    game.Control().GameEvent.AddToWorkList(GAME_EVENT::WineGod, 0, 2, {{"START", "True"}});
    game.EndTurn();

    const GameDataVariable before = game.Manager().GetDataVariable();
    game.SaveAndLoad();
    CHECK((game.Manager().GetDataVariable() == before));
    CHECK(game.Control().Campaign.CheckTask(1));
    CHECK(game.Control().Teach.GetTeachComplete(TEACH_ACTION::GoNextTurn));
}

TEST_CASE("A game of 300 units on the largest map can be saved and loaded") {
    constexpr int SIDE = MapValidator::MAX_SIDE;
    EditorDataVariable map = TestGame::Plain({SIDE, SIDE});
    for (int unit = 0; unit < 300; ++unit)
        map.DataMap[{10 + unit / SIDE, unit % SIDE}].Unit = UnitDataMapCreate{"Warrior", PLAYER_COLOR::Red};
    TestGame game(std::move(map));
    game.SaveAndLoad();
    CHECK(game.Map().Units().size() == 300);
}

TEST_CASE("A game too large to be loaded again does not replace an older save") {
    const ExpectedLog log{"is refused"};
    TestGame game;
    GameDataVariable save = game.Manager().GetDataVariable();
    REQUIRE(SaveFile::Write("Hoard", save));

    save.DataControl.DataPlayer[0].ListItem.assign(1'500'000, "Sword1");
    CHECK_FALSE(SaveFile::Write("Hoard", save));
    CHECK(ManagerUI::Instance().LastTip() == Word("UI_WORD_TIPS_SAVE_FAILED"));
    CHECK(SaveFile::Read("Hoard"));
}
