#include <doctest/doctest.h>

#include <set>

#include "core/ManagerLocalData.h"
#include "playtest/TestGame.h"
#include "progress/ManagerAchievement.h"
#include "progress/ManagerCampaign.h"
#include "progress/ManagerTeach.h"

TEST_CASE("A kill counts the health that the victim had, and a creature's death is nobody's loss") {
    TestGame game;
    BaseUnit& hunter = game.Place("Warrior", {4, 4});
    game.Place("Warrior", {4, 5}, TestGame::NATURE).SetHealth(1);
    game.Order(hunter, SPELL_ACTIVE::Attack, RowCol{4, 5});

    using enum STATISTIC_TYPE;
    for (STATISTIC_TYPE type : {DamageUnit, UnitKill, NatureKill})
        CHECK(game.Control().Statistic.GetValue(0, type) == 1);
    CHECK(game.Control().Statistic.GetValue(TestGame::NATURE, UnitDie) == 0);
}

TEST_CASE("A flawless quick win earns its honours on Hell, but not on Hard") {
    const auto value = [](ACHIEVEMENT which) {
        return ManagerAchievement::Instance().GetAchievementValue(which).Value;
    };
    for (GAME_DIFFICULTY difficulty : {GAME_DIFFICULTY::Hard, GAME_DIFFICULTY::Hell}) {
        ManagerLocalData::Instance().AchievementData() = {};
        EditorDataVariable map = TestGame::Plain();
        map.DataSetting.Difficulty = difficulty;
        TestGame(map).Control().GameWin(false);

        using enum ACHIEVEMENT;
        for (ACHIEVEMENT always : {GameWin, HumanWin, LandWin}) CHECK(value(always) == 1);
        for (ACHIEVEMENT honour : {HellWin, QuickWin, NoHeroWin, NoDieWin}) {
            CHECK(value(honour) == (difficulty == GAME_DIFFICULTY::Hell));
        }
    }
    CHECK(ManagerAchievement::Instance().GetAllAchievementValue().Reached == 7);
    CHECK(ConfigAchievement::Instance().All().size() == 66);
}

TEST_CASE("A hero with the treasures of all four elder dragons wins the game, and that is an achievement") {
    ManagerLocalData::Instance().AchievementData() = {};
    TestGame game;
    BaseUnit& hero = game.Place("King", {5, 5});
    std::array slots{0, 2, 4};  // by position
    for (const char* dragon : {"DragonFatBig", "DragonNormalBig", "DragonThreeBig", "DragonTimeBig"}) {
        const std::string& treasure = ConfigUnit::Instance().GetUnitConstantData(dragon).ItemDrop;
        hero.SetItem(slots.at(static_cast<int>(ConfigItem::Instance().GetItemConfig(treasure).Position))++, treasure);
    }
    game.PlayUntilTurnOf(0);
    CHECK(game.Control().GameData().IsWin == true);
    CHECK(ManagerAchievement::Instance().GetAchievementValue(ACHIEVEMENT::DragonWin).Value == 1);
}

TEST_CASE("The campaign has 79 levels, 108 story pages and 44 battles") {
    const ConfigCampaign& table = ConfigCampaign::Instance();
    size_t levels = 0, pages = 0, battles = 0;
    for (CAMPAIGN_LINE line : ConfigCampaign::LIST_LINE) {
        battles += table.GetBattleNumber(line);
        for (const LevelConfig& level : table.GetListLevel(line)) {
            ++levels;
            if (level.LevelType == LEVEL_TYPE::Story) pages += table.GetStoryConfig(line, level.Index).ListStory.size();
        }
    }
    CHECK(std::array{levels, pages, battles} == std::array<size_t, 3>{79, 108, 44});
    CHECK(table.GetStoryConfig(CAMPAIGN_LINE::Human, 2).ListStory[1].Word.back() == "HUMAN_3_2_4");
    CHECK(table.GetBattleConfig(CAMPAIGN_LINE::Final, 3).Map == "Level_5_4");
}

TEST_CASE("Winning a line's last battle opens the next line, and winning it again only keeps the harder win") {
    LocalCampaignData& progress = ManagerLocalData::Instance().CampaignData();
    progress = {};
    progress.DicCampaign[CAMPAIGN_LINE::Wild].Battle = 9;
    ManagerCampaign::UpdateCampaignData(progress);

    for (int difficulty : {1, 0}) {
        EditorDataVariable map = TestGame::Plain();
        map.DataSetting.CampaignLine = CAMPAIGN_LINE::Wild;
        map.DataSetting.CampaignIndex = 9;
        map.DataSetting.CampaignDifficulty = difficulty;
        TestGame(map).Control().GameWin(false);
    }
    CHECK(progress.DicCampaign[CAMPAIGN_LINE::Wild].Battle == 10);
    CHECK(progress.DicCampaign[CAMPAIGN_LINE::Wild].ListDifficulty == std::vector{0, 0, 0, 0, 0, 0, 0, 0, 0, 1});
    CHECK(progress.DicCampaign[CAMPAIGN_LINE::Final].Unlock);
}

TEST_CASE("The tutorial moves to its next stage when the first goals are reached") {
    EditorDataVariable map = TestGame::Plain();
    map.DataSetting.NeedTeach = true;
    TestGame game(map);
    for (const std::string& type : {ConfigRace::Instance().GetHeroList("Human").front(), std::string("Warrior")}) {
        game.Control().Action.CreateUnit(HelperMap::GetUnitPurchaseTile("Warrior", 0).front(), type,
                                         PLAYER_COLOR::Blue);
        game.PlayUntilTurnOf(0);
    }
    game.Place("Warrior", {4, 5}, 1);
    game.Order(game.Place("Warrior", {4, 4}), SPELL_ACTIVE::Attack, RowCol{4, 5});
    CHECK(ManagerTeach::Instance().GetCurrentTeachList() == ConfigTeach::STAGE_TABLE[0]);

    ManagerTeach::Instance().CompleteTeach(0, TEACH_ACTION::UnitUseSpell);
    CHECK(ManagerTeach::Instance().GetCurrentTeachList() == ConfigTeach::STAGE_TABLE[1]);
}

TEST_CASE("Each goal of the tutorial is reached by its own deed, and a stage that is done already is skipped") {
    using enum TEACH_ACTION;
    using Goals = std::vector<TEACH_ACTION>;
    EditorDataVariable map = TestGame::Plain();
    map.DataSetting.NeedTeach = true;
    map.DataSetting.ListPlayerSetting[1].IsAI = true;
    const TestGame game(map);
    GameControlAction& actions = game.Control().Action;
    const auto currentGoals = [] { return ManagerTeach::Instance().GetCurrentTeachList(); };

    std::set<TEACH_ACTION> reached;
    const auto after = [&](const auto& deed) {
        deed();
        Goals added;
        for (const TEACH_ACTION goal : EnumValues<TEACH_ACTION>())
            if (game.Control().Teach.GetTeachComplete(goal) && reached.insert(goal).second) added.push_back(goal);
        return added;
    };

    CHECK(after([&] { actions.UpgradeKnowledge(1, 0, 0, "Mana_1"); }) == Goals{});  // by the computer player

    // A warrior takes 3 places of the population, whose goals are 30 and 60.
    int column = 0;
    const auto recruit = [&](const char* unitType) {
        return after([&] { actions.CreateUnit({{1, column++}, &game.Castle(0)}, unitType, PLAYER_COLOR::Blue); });
    };
    for (int i = 0; i < 8; ++i) game.Place("Warrior", {2, i});
    CHECK(recruit("Warrior") == Goals{PurchaseUnit});
    CHECK(recruit("Warrior") == Goals{PopulationReachFirst});
    for (int i = 0; i < 9; ++i) game.Place("Warrior", {3, i});
    CHECK(recruit("Warrior") == Goals{PopulationReachSecond});
    CHECK(recruit("SwordWoman") == Goals{PurchaseHero});
    CHECK(recruit("BigMage") == Goals{PurchaseHeroSecond});
    CHECK(recruit("Commander") == Goals{PurchaseHeroThird});

    const auto order = [&](BaseUnit& unit, SPELL_ACTIVE spell, std::optional<RowCol> cell = {}) {
        return after([&] { game.Order(unit, spell, cell); });
    };
    BaseUnit& warrior = game.Place("Warrior", {7, 3});
    BaseUnit& enemy = game.Place("King", {7, 6}, 1);
    game.Map().InitElement({7, 5}, {ELEMENT_TYPE::Chest_1, PLAYER_COLOR::Default, {{"ITEM", "Sword1"}}});
    game.PlaceCity("Town", {8, 3});
    game.PlaceCity("Castle", {8, 4});
    CHECK(order(warrior, SPELL_ACTIVE::Move, RowCol{7, 4}) == Goals{});
    CHECK(order(warrior, SPELL_ACTIVE::Move, RowCol{7, 5}) == Goals{GetItem});
    CHECK(order(warrior, SPELL_ACTIVE::ShieldBash, enemy.GetRowCol()) == Goals{UnitUseSpell});
    CHECK(order(warrior, SPELL_ACTIVE::Attack, enemy.GetRowCol()) == Goals{UnitAttack});
    enemy.SetHealth(1);
    CHECK(order(warrior, SPELL_ACTIVE::Attack, enemy.GetRowCol()) == Goals{KillHero});
    CHECK(order(game.Place("Warrior", {8, 3}), SPELL_ACTIVE::Capture) == Goals{CaptureCity});
    CHECK(order(game.Place("Warrior", {8, 4}), SPELL_ACTIVE::Capture) == Goals{CaptureCastle});

    BaseUnit& hero = game.Place("King", {7, 8});
    CHECK(after([&] { game.Cast(0, SPELL_MAGIC::HolyLight, {7, 5}); }) == Goals{UseMagic});
    CHECK(after([&] { actions.AddItemToUnit(hero, 0, "Sword1"); }) == Goals{EquipItem});
    CHECK(after([&] { actions.UpgradeItemToUnitAdd(0, "Warrior", 0, "Sword2"); }) == Goals{UnitItem});
    CHECK(after([&] { actions.UpgradeUnitHero(hero, 17); }) == Goals{UpgradeHero});
    CHECK(after([&] { actions.UpgradeGod(0, GOD_TYPE::Light, 0); }) == Goals{SelectGodMagic});

    const auto afterEach = [&](int count, const auto& deed) {
        std::vector<Goals> all;
        for (int i = 0; i < count; ++i) all.push_back(after([&] { deed(i); }));
        return all;
    };
    const char* const knowledge[] = {"Mana_1", "MagicLevel_1", "UnitHealth_1", "Lucky", "UnitExpTurn"};
    CHECK(afterEach(5, [&](int i) { actions.UpgradeKnowledge(0, 0, i, knowledge[i]); }) ==
          std::vector<Goals>{{UpgradeKnowledge}, {}, {UpgradeKnowledgeSecond}, {}, {UpgradeKnowledgeThird}});
    CHECK(afterEach(4, [&](int i) { actions.UpgradeUnitHammer(0, "Warrior", i, 0); }) ==
          std::vector<Goals>{{UpgradeHammer}, {}, {}, {UpgradeHammerMax}});
    const char* const buildings[] = {"Market", "Library", "WorkShop"};
    CHECK(afterEach(3, [&](int i) {
              actions.UpgradeCityBuilding(game.Castle(0), buildings[i], i + 1, BUILDING_ACTION::Build);
          }) == std::vector<Goals>{{PurchaseBuilding}, {}, {HaveThreeBuilding}});
    CHECK(afterEach(3, [&](int) {
              actions.UpgradeCityBuilding(game.Castle(0), "Palace", 0, BUILDING_ACTION::Upgrade);
          }) == std::vector<Goals>{{UpgradePalace}, {UpgradePalaceSecond}, {}});

    CHECK(currentGoals() == ConfigTeach::STAGE_TABLE[0]);
    CHECK(after([&] { game.Control().EndHumanTurn(); }) == Goals{GoNextTurn});
    CHECK(currentGoals() == ConfigTeach::STAGE_TABLE[5]);
    CHECK(after([&] { game.Control().GameWin(false); }) == Goals{});
}
