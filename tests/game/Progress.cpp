#include <doctest/doctest.h>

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
