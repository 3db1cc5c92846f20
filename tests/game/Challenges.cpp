#include <doctest/doctest.h>

#include "ai/ConfigAI.h"
#include "core/ConfigWord.h"
#include "core/ManagerLocalData.h"
#include "core/ManagerUI.h"
#include "game/GameValidator.h"
#include "game/SaveGame.h"
#include "playtest/ChallengeTrial.h"
#include "playtest/ScratchFolder.h"
#include "playtest/TestGame.h"
#include "progress/GameControlModeChallenge.h"
#include "progress/ManagerChallenge.h"
#include "upgrades/ConfigUpgradeKnowledge.h"

namespace {

constexpr GAME_TYPE BOTH_CHALLENGES[] = {GAME_TYPE::HeroChallenge, GAME_TYPE::UnitChallenge};

// The progress on the device is that of a first start, before and after.
struct NewChallenger : ScratchFolder {
    NewChallenger() { Local.Init(); }
    ~NewChallenger() {
        const ScratchFolder empty;
        Local.Init();
    }

    static GameControlModeChallenge& Game() { return ChallengeTrial::Game(); }
    static std::vector<BaseUnit*> Own() { return CurrentMap().GetPlayerUnitList(0); }
    static std::vector<BaseUnit*> Enemies() { return CurrentMap().GetPlayerUnitList(1); }

    static void EndTurn() {
        Game().EndHumanTurn();
        TestGame::Settle();
    }

    static void ClearSmallWave() {
        for (BaseUnit* enemy : Enemies()) Game().Action.RemoveUnit(*enemy);
        EndTurn();
    }

    static void LeapToStage(int big) {
        GameDataVariable save = MyGameManager::Instance().GetDataVariable();
        if (auto& run = save.DataControl.DataHeroChallenge) run->BigIndex = big;
        if (auto& run = save.DataControl.DataUnitChallenge) run->BigIndex = big;
        REQUIRE(SaveFile::Write("Leap", save));
        ChallengeTrial::Load("Leap");
    }

    ManagerLocalData& Local = ManagerLocalData::Instance();
};

}  // namespace

TEST_CASE("Whatever a challenge may draw exists") {
    const auto checkKeys = [](const std::vector<std::string>& keys, const auto& table) {
        for (const std::string& key : keys) CHECK_MESSAGE(table.contains(key), key);
    };
    const auto checkPools = [&](const auto& pools, const auto& table) {
        for (const auto& [name, pool] : pools) checkKeys(pool, table);
    };
    const auto& units = ConfigUnit::Instance().GetDicUnitBase();
    checkPools(ConfigChallenge::DIC_WAVE_ITEM, ConfigItem::Instance().GetDicItem());
    checkPools(ConfigChallenge::DIC_WAVE_KNOWLEDGE, ConfigUpgradeKnowledge::Instance().GetDicUpgrade());
    checkKeys(ConfigHeroChallenge::LIST_ALL_DAMAGE_HERO, units);
    checkKeys(ConfigHeroChallenge::LIST_ALL_HEAL_HERO, units);
    checkPools(ConfigHeroChallenge::DIC_WAVE_UNIT, units);
    for (const auto& [name, pairs] : ConfigHeroChallenge::DIC_WAVE_BOSS) {
        for (const auto& [boss, escort] : pairs) checkKeys({boss, escort}, units);
    }
    checkPools(ConfigUnitChallenge::DIC_ALL_UNIT_SELF, units);
    checkPools(ConfigUnitChallenge::DIC_ALL_UNIT_SELF, ConfigAI::DIC_HAMMER_UNIT_TABLE);
    checkPools(ConfigUnitChallenge::DIC_ALL_UNIT_ENEMY, units);
    checkKeys(ConfigUnitChallenge::LIST_ENEMY_HERO, units);
}

TEST_CASE("A wave table passes over rows without an id, and names the row that it cannot use") {
    const std::string cells = R"("ListMap": "Land_1", "ListBoss": "Old_Unit", "UnitTypeNum": 1, "ListUnit": )";
    const auto waves = ConfigHeroChallenge::CreateTable(
        R"([{}, {"Id": "a", "ListHero": "A||B|C|A", "ListKnowledge": "Level_Magic", )" + cells + R"("Level_0"}])");
    REQUIRE(waves.size() == 1);
    CHECK(waves[0].ListHero == std::vector{0, 1, 0});
    CHECK(waves[0].ListKnowledge == std::vector<std::string>{});
    CHECK_FALSE(waves[0].ListMagic);
    CHECK_THROWS_WITH(ConfigHeroChallenge::CreateTable(R"([{"Id": "b", )" + cells + R"("Level_9"}])"),
                      R"(HeroChallengeDataJson "b": nothing is called "Level_9")");

    const std::string troops =
        R"([{"Id": "a", "ListMap": "Land_1", "UnitTypeNum": 1, "UnitList": "LEVEL_1", "UnitNum": )";
    CHECK(ConfigUnitChallenge::CreateTable(troops + "1}]").size() == 1);
    CHECK_THROWS_WITH(ConfigUnitChallenge::CreateTable(troops + "0}]"),
                      "UnitChallengeDataJson: the first row brings no troop");
}

TEST_CASE_FIXTURE(NewChallenger, "Each stage sends three waves and pays one experience, and the last one wins") {
    for (const GAME_TYPE type : BOTH_CHALLENGES) {
        const ChallengeTrial trial(type, GAME_DIFFICULTY::Normal, 1);
        ChallengeTrial::MakePicks();
        LeapToStage(18);
        for (int wave = 0; wave < 6; ++wave) {
            ChallengeTrial::MakePicks();
            CHECK(Game().Run().BigIndex == 18 + wave / 3);
            CHECK(Game().Run().SmallIndex == 1 + wave % 3);
            CHECK_FALSE(Enemies().empty());
            ClearSmallWave();
        }
        CHECK(Game().GameData().IsWin == true);
        ChallengeTrial::Load(MyGameManager::AutoSaveName(type));
        CHECK(Game().GameData().IsWin == true);  // and pays nothing more
    }
    CHECK(Local.HeroChallengeData().Exp == 2);
    CHECK(Local.UnitChallengeData().Exp == 2);
    CHECK(Local.AchievementData().DicAchievement.at(ACHIEVEMENT::HeroChallengeWin).Value == 20);
}

TEST_CASE_FIXTURE(NewChallenger, "A run is lost with the player's last unit, even after the stage's last enemy") {
    for (const GAME_TYPE type : BOTH_CHALLENGES) {
        const ChallengeTrial trial(type, GAME_DIFFICULTY::Normal, 1);
        ChallengeTrial::MakePicks();
        for (int small = 0; small < 2; ++small) ClearSmallWave();
        for (BaseUnit* unit : CurrentMap().AllUnit()) Game().Action.RemoveUnit(*unit);
        BaseUnit& last = CurrentMap().InitUnit({9, 5}, {.UnitType = "Warrior", .Color = PLAYER_COLOR::Blue});
        last.SetHealth(1);
        last.AddBuff(ManagerBuff::Create(BUFF_TYPE::DevilCurse, 0, 1, 3, 1));
        EndTurn();
        CHECK(Game().GameData().IsWin == false);
        CHECK(Game().Run().BigIndex == 0);
    }
}

TEST_CASE_FIXTURE(NewChallenger, "A late boss and the army are as strong after loading as before") {
    const ChallengeTrial trial(GAME_TYPE::UnitChallenge, GAME_DIFFICULTY::Hell, 7);
    ChallengeTrial::MakePicks();
    LeapToStage(11);
    for (int small = 0; small < 2; ++small) ClearSmallWave();
    const auto strength = [] {
        using enum GAME_ATTRIBUTE;
        std::vector<int> values{Game().Player.GetPlayerAttribute(0, Mana)};
        for (const BaseUnit* unit : CurrentMap().Units()) {
            for (const GAME_ATTRIBUTE attribute : {Health, Attack, AttackTime, MovePoint})
                values.push_back(unit->GetAttribute(attribute));
        }
        return values;
    };
    const std::vector<int> before = strength();
    const BaseUnit& boss = *Enemies().front();
    const int plain = boss.AllAttribute()[GAME_ATTRIBUTE::Health].Base + 2 * 18;  // a ring on each hand
    const float growth = 1.5f * static_cast<float>(Game().GetWaveStrength().BossBuff);
    CHECK(boss.GetAttribute(GAME_ATTRIBUTE::Health, ATTRIBUTE_READ::Lasting) ==
          plain + static_cast<int>(growth * static_cast<float>(plain)));
    ChallengeTrial::SaveAndLoad();
    CHECK(strength() == before);
}

TEST_CASE_FIXTURE(NewChallenger, "A hero is offered also when the stages before had none") {
    const ChallengeTrial trial(GAME_TYPE::HeroChallenge, GAME_DIFFICULTY::Normal, 1);
    ChallengeTrial::MakePicks();
    const std::size_t heroes = Own().size();
    LeapToStage(5);
    for (int small = 0; small < 3; ++small) ClearSmallWave();
    ChallengeTrial::MakePicks();
    CHECK(Own().size() == heroes + 1);
}

TEST_CASE_FIXTURE(NewChallenger, "The enemies keep the levels that the stages before have given them") {
    const ChallengeTrial trial(GAME_TYPE::HeroChallenge, GAME_DIFFICULTY::Normal, 1);
    ChallengeTrial::MakePicks();
    LeapToStage(5);
    ClearSmallWave();
    REQUIRE(Game().Run().BigIndex == 5);
    for (const BaseUnit* enemy : Enemies()) CHECK(enemy->DataVariable().Level == 3);  // from the third, fifth and sixth
}

TEST_CASE("The hero challenge offers more passives for the races that one has") {
    const auto count = [](const std::vector<std::string>& heroes) {
        int ofHumans = 0;
        for (int draw = 0; draw < 300; ++draw) {
            for (const std::string& key : ManagerHeroChallenge::GetSelectPassiveList(0, {}, heroes))
                ofHumans += ConfigHeroChallenge::DIC_WAVE_PASSIVE.at(key).Race == "Human";
        }
        return ofHumans;
    };
    Random::Current() = Random(1);
    const int usual = count({});
    CHECK(count({"Warrior", "Archer", "Knight"}) > 2 * usual);
}

TEST_CASE_FIXTURE(NewChallenger, "A challenge saved at any pick comes back with the same offer and re-rolls") {
    Local.AddExpToHeroChallenge(5);
    Local.AddUpgradeToHeroChallenge(CHALLENGE_HERO_UPGRADE::HeroChange);
    Local.AddExpToUnitChallenge(5);
    Local.AddUpgradeToUnitChallenge(CHALLENGE_UNIT_UPGRADE::UnitChange);
    for (const GAME_TYPE type : BOTH_CHALLENGES) {
        const ChallengeTrial trial(type, GAME_DIFFICULTY::Normal, 2);
        const auto troops = [] { return Game().Run().Picks.at(CHALLENGE_PICK::Unit); };
        const ChallengePick first = troops();
        CHECK(first.RerollsLeft == (type == GAME_TYPE::HeroChallenge ? 2 : 3));
        for (int i = 0; i < first.RerollsLeft; ++i) Game().Reroll();
        const ChallengePick last = troops();
        CHECK(last.Offer != first.Offer);
        Game().Reroll();
        CHECK(troops().RerollsLeft == 0);
        CHECK(troops().Offer == last.Offer);

        while (const std::optional<CHALLENGE_PICK> kind = Game().GetDuePick()) {
            const ChallengePick before = Game().Run().Picks.at(*kind);
            ChallengeTrial::SaveAndLoad();
            REQUIRE(Game().GetDuePick() == kind);
            CHECK(Game().Run().Picks.at(*kind).Offer == before.Offer);
            Game().Pick(1);
            TestGame::Settle();
        }
        CHECK(Own().front()->Info().UnitType == last.Offer[1]);
        ChallengeTrial::SaveAndLoad();
    }
}

TEST_CASE_FIXTURE(
    NewChallenger,
    "Heroes carry their experience and items to the next map, the fallen too, and the save is past the boss") {
    const ChallengeTrial trial(GAME_TYPE::HeroChallenge, GAME_DIFFICULTY::Normal, 3);
    ChallengeTrial::MakePicks();
    const std::size_t heroes = Own().size();
    Own().front()->AddExp(500);
    Game().Action.AddItemToUnit(*Own().front(), 0, "Sword2");
    const int exp = Own().front()->DataVariable().Exp;
    Game().Action.RemoveUnit(*Own().back());
    for (int small = 0; small < 3; ++small) ClearSmallWave();

    CHECK(Own().empty());
    CHECK(SaveFile::Read("HERO_CHALLENGE_ONLY_SAVE").value().DataControl.DataHeroChallenge->BigIndex == 1);
    EndTurn();  // the pick is put off
    ChallengeTrial::MakePicks();
    REQUIRE(Own().size() == heroes);
    CHECK(Own().front()->DataVariable().Exp >= exp);
    CHECK(Own().front()->ItemArray()[0] == UnitGameItem{"Sword2", true});  // locked until the next turn
    CHECK(Local.HeroChallengeData().Exp == 1);

    for (BaseUnit* unit : Own()) Game().Action.RemoveUnit(*unit);
    EndTurn();
    CHECK(Game().GameData().IsWin == false);
    CHECK(Local.AchievementData().DicAchievement.at(ACHIEVEMENT::HeroChallengeWin).Value == 1);
}

TEST_CASE_FIXTURE(NewChallenger,
                  "A wave that outlasts its eight turns is announced to rage, and then rages more every turn") {
    const ChallengeTrial trial(GAME_TYPE::UnitChallenge, GAME_DIFFICULTY::Normal, 4);
    ChallengeTrial::MakePicks();
    BaseUnit& enemy = *Enemies().front();
    std::vector<int> stacks;
    std::vector<std::string> tips;
    for (int turn = 1; turn <= 11; ++turn) {
        for (BaseUnit* unit : Enemies()) unit->AddBuff(ManagerBuff::Create(BUFF_TYPE::Stun, 0, 1, 2, 0));
        ManagerUI::Instance().StartTips("");
        EndTurn();
        stacks.push_back(enemy.GetBuffStackForBuff(BUFF_TYPE::HeroChallengeEnemyRage));
        tips.push_back(ManagerUI::Instance().LastTip());
    }
    CHECK(stacks == std::vector{0, 0, 0, 0, 0, 0, 0, 0, 0, 1, 2});
    CHECK(tips[5].empty());
    CHECK(tips[6] == Word("UI_WORD_HERECHALLENGE_RANGE_TIP_1", 3));
    CHECK(tips[8] == Word("UI_WORD_HERECHALLENGE_RANGE_TIP_1", 1));
}

TEST_CASE_FIXTURE(NewChallenger, "A wave strikes whoever it can reach, whatever that costs it") {
    const ChallengeTrial trial(GAME_TYPE::UnitChallenge, GAME_DIFFICULTY::Normal, 1);
    ChallengeTrial::MakePicks();
    while (Own().size() > 1) Game().Action.RemoveUnit(*Own().back());
    BaseUnit& prey = *Own().front();
    prey.SetItem(0, "SwordFire");
    prey.SetItem(2, "PlagueMask");
    prey.AddSpell(SPELL_PASSIVE::PrideResist);

    for (const std::string type : {"Bandit", "FlyShip"}) {  // who would rather wait, and load its guns for ever
        for (BaseUnit* enemy : Enemies()) Game().Action.RemoveUnit(*enemy);
        const RowCol cell = HelperMap::GetRandomEmptyNearTileForUnit(1, prey.GetRowCol(), type).value();
        CurrentMap().InitUnit(cell, {.UnitType = type, .Color = PLAYER_COLOR::Default, .NeedHero = true});
        prey.SetToMaxHealth();
        const int before = prey.GetCurrentHealth();
        EndTurn();
        CAPTURE(type);
        CHECK(prey.GetCurrentHealth() < before);
    }
}

TEST_CASE_FIXTURE(NewChallenger, "A troop is worth 300 gold and never empty, and wears what was picked for it") {
    const ChallengeTrial trial(GAME_TYPE::UnitChallenge, GAME_DIFFICULTY::Normal, 5);
    CHECK(ManagerUnitChallenge::GetReinforcementCount("Warrior") == 4);
    CHECK(ManagerUnitChallenge::GetReinforcementCount("DragonNormal") == 1);
    ChallengeTrial::MakePicks();
    const UnitChallengeDataVariable run = Game().GetDataVariable().DataUnitChallenge.value();
    for (const BaseUnit* unit : Own()) {
        for (int position = 0; position < 3; ++position) {
            const std::string& item = unit->DataVariable().ItemArray[2 * position].value().ItemType;
            CHECK(item == run.ListUnit[0].ListItem.at(position));
            CHECK(ConfigItem::Instance().GetItemConfig(item).Position == static_cast<EQUIP_POSITION>(position));
        }
        CHECK(unit->CheckSpell(run.ListPassive.at(0)));
    }
}

TEST_CASE_FIXTURE(NewChallenger, "A save whose challenge makes no sense is refused") {
    const ChallengeTrial trial(GAME_TYPE::UnitChallenge, GAME_DIFFICULTY::Normal, 6);
    ChallengeTrial::MakePicks();
    using Run = std::optional<UnitChallengeDataVariable>;
    void (*const faults[])(Run&) = {
        [](Run& run) { run.reset(); },
        [](Run& run) { run->BigIndex = 20; },
        [](Run& run) { run->ListUnit.clear(); },
        [](Run& run) { run->ItemNum = -1; },
        [](Run& run) { run->CurrentKnowledge = {"Alchemy of nothing"}; },
    };
    for (const auto fault : faults) {
        GameDataVariable save = MyGameManager::Instance().GetDataVariable();
        fault(save.DataControl.DataUnitChallenge);
        CHECK(GameValidator::Check(save));
    }
}
