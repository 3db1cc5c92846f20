#include <doctest/doctest.h>

#include <algorithm>

#include "playtest/ScratchFolder.h"
#include "playtest/TestGame.h"
#include "upgrades/ConfigUpgradeHero.h"
#include "upgrades/ManagerUpgradeHero.h"

using enum UPGRADE_HERO_POINT;
using Points = std::vector<UPGRADE_HERO_POINT>;

TEST_CASE("A board opens from its centre outwards") {
    const auto& boards = ManagerUpgradeHero::Instance();
    std::vector<bool> chosen(HERO_BOARD_SLOTS);
    CHECK(boards.GetCanBeUpgradePoint(chosen) == std::vector{11, 12, 17, 18, 23, 24});
    chosen[11] = true;
    CHECK(boards.GetCanBeUpgradePoint(chosen) == std::vector{5, 6, 10, 12, 17, 18, 23, 24});
}

TEST_CASE("A hero draws only points that are of use to it") {
    TestGame game;  // without fog
    const auto& table = ConfigUpgradeHero::Instance();
    for (const UPGRADE_HERO_POINT point : EnumValues<UPGRADE_HERO_POINT>()) {
        CHECK(table.GetUpgradePoint(point).Name == point);
        // The less damage taken, the better.
        CHECK(table.GetUpgradePoint(point).DicAttribute.GetOr(GAME_ATTRIBUTE::RateDamageGet) <= 0);
    }

    CHECK(table.GetAllPointForUnit("Warrior", UPGRADE_HERO_POINT_TYPE::Attack, true) ==
          Points{Morale_2, AttackTime_2, DamageSend_2, RateCrit_2, RateCritDamage_2, AtkBleed_2, AttackReg_2, KillReg_2,
                 LowHealthCrit_2, LowHealthDmg_2});
    CHECK(table.GetAllPointForUnit("Paladin", UPGRADE_HERO_POINT_TYPE::Defend, true) ==
          Points{Health_2, Regenaration_2, RateDamageGet_2});
    CHECK(table.GetAllPointForUnit("Balloon", UPGRADE_HERO_POINT_TYPE::Spe, false) ==
          Points{Move_1, ExpTurn_1, ExpAttack_1, ExpKill_1, SpellLevel_1});
}

TEST_CASE("In fog a hero also draws points of vision") {
    EditorDataVariable map = TestGame::Plain();
    map.DataSetting.AdvanceSet.NoVision = false;
    const TestGame game(map);
    const Points points =
        ConfigUpgradeHero::Instance().GetAllPointForUnit("Warrior", UPGRADE_HERO_POINT_TYPE::Spe, true);
    for (const UPGRADE_HERO_POINT vision : {Vision_2, VisionAir_2}) CHECK(std::ranges::count(points, vision) == 1);
}

TEST_CASE("Every unit type gets a board with six main points apart from each other and no spell twice") {
    TestGame game;
    const auto& table = ConfigUpgradeHero::Instance();
    for (const auto& [unitType, row] : ConfigUnit::Instance().GetDicUnit()) {
        CAPTURE(unitType);
        const Points board = ManagerUpgradeHero::Instance().GetRandomUpgradePointForUnit(unitType);
        const auto isMain = [&](int slot) { return table.GetUpgradePoint(board.at(slot)).IsMain; };

        int mainPoints = 0, faults = 0;
        for (const UpgradeUnitHeroPositionNode& slot : table.GetPositionNodes()) {
            const UPGRADE_HERO_POINT point = board.at(slot.Index);
            mainPoints += isMain(slot.Index);
            faults += isMain(slot.Index) && (slot.Center || std::ranges::any_of(slot.ListAround, isMain));
            faults += table.GetUpgradePoint(point).DicAttribute.empty() && std::ranges::count(board, point) > 1;
        }
        CHECK(mainPoints == 6);
        CHECK(faults == 0);
    }
}

TEST_CASE("A hero keeps its points through a load, and a reset takes them all back") {
    const ScratchFolder folder;
    TestGame game;
    BaseUnit& hero = game.Place(ConfigRace::Instance().GetHeroList("Human").front(), {3, 3});
    const AttributeTable plain = hero.AllAttribute();
    const auto plainPassives = hero.DataVariable().SpellPassiveList;

    for (int slot = 0; slot < HERO_BOARD_SLOTS; ++slot) game.Control().Action.UpgradeUnitHero(hero, slot);
    const AttributeTable trained = hero.AllAttribute();
    const auto trainedPassives = hero.DataVariable().SpellPassiveList;
    CHECK(trained != plain);
    CHECK(trainedPassives.size() > plainPassives.size());

    game.SaveAndLoad();
    BaseUnit& loaded = *game.Map().AllUnit().at(0);
    CHECK(loaded.AllAttribute() == trained);
    CHECK(loaded.DataVariable().SpellPassiveList == trainedPassives);

    game.Control().Action.ResetUpgradeUnitHero(loaded);
    CHECK(loaded.AllAttribute() == plain);
    CHECK(loaded.DataVariable().SpellPassiveList == plainPassives);
}
