#include <doctest/doctest.h>

#include "ExpectedLog.h"
#include "core/ManagerInput.h"
#include "core/ManagerUI.h"
#include "game/ConfigPrice.h"
#include "game/ManagerNature.h"
#include "objects/ManagerUnitData.h"
#include "playtest/TestGame.h"

namespace {

const ConfigPrice& Prices() { return ConfigPrice::Instance(); }

}  // namespace

TEST_CASE("A recruit is paid for, wears its type's preset and has to wait a turn") {
    TestGame game;
    const std::string weapon = ConfigItem::Instance().GetItemList(1, EQUIP_POSITION::Weapon).front();
    const std::string charm = ConfigItem::Instance().GetItemList(1, EQUIP_POSITION::Spe).front();
    game.Control().Action.UpgradeItemToUnitAdd(0, "Warrior", 0, weapon);
    game.Control().Action.UpgradeItemToUnitAdd(0, "Warrior", 2, charm);
    const PlayerObjectDataVariable before = game.Player(0).DataVariable();

    BaseUnit& recruit = game.Control().Action.CreateUnit({{0, 1}, &game.Castle(0)}, "Warrior", PLAYER_COLOR::Blue);
    const int gold = ConfigUnit::Instance().GetUnitConstantData("Warrior").GetAttribute(GAME_ATTRIBUTE::Price);
    CHECK(game.Player(0).GetResource(GAME_RESOURCE::Gold) == before.Gold - gold);
    CHECK(game.Player(0).GetResource(GAME_RESOURCE::Hammer) == before.Hammer - 40);  // two items of 10 gold, times 2
    CHECK(recruit.ItemArray()[0]->ItemType == weapon);
    CHECK(recruit.ItemArray()[4]->ItemType == charm);
    CHECK_FALSE(recruit.CanUse());
    CHECK(game.Control().Statistic.GetValue(0, STATISTIC_TYPE::UnitRecruit) == 1);
}

TEST_CASE("A recruit costs the price that was shown, though it makes the next one cheaper") {
    TestGame game;
    game.Player(0).AddSpell(SPELL_PASSIVE_GLOBAL::ProductionLine);
    const int shown = Prices().GetPriceUnit(0, "Archer").Gold;
    const int before = game.Player(0).GetResource(GAME_RESOURCE::Gold);
    game.Control().Action.CreateUnit({{0, 1}, &game.Castle(0)}, "Archer", PLAYER_COLOR::Blue);
    CHECK(game.Player(0).GetResource(GAME_RESOURCE::Gold) == before - shown);
    CHECK(Prices().GetPriceUnit(0, "Archer").Gold < shown);
}

TEST_CASE("A hero starts at level 0 where recruits start higher, and at the level that a map gives it") {
    TestGame game;
    game.Castle(0).OnAddBuilding("TrainingGround", 1);
    const auto recruit = [&](RowCol cell, const char* type) {
        const BaseUnit& unit = game.Control().Action.CreateUnit({cell, &game.Castle(0)}, type, PLAYER_COLOR::Blue);
        return unit.DataVariable().Level;
    };
    CHECK(recruit({0, 1}, "Warrior") == 1);
    CHECK(recruit({1, 0}, "King") == 0);

    EditorDataVariable map = TestGame::Plain();
    map.DataMap[{5, 5}].Unit = {.UnitType = "King", .Color = PLAYER_COLOR::Blue, .NeedHero = true, .Level = 3};
    const TestGame placed(map);
    CHECK(placed.Map().GetUnitTest({5, 5})->DataVariable().Level == 3);
}

TEST_CASE("A promoted unit becomes its owner's only one of its type") {
    TestGame game;
    BaseUnit& chosen = game.Place("Warrior", {2, 2});
    game.Place("Warrior", {2, 3});
    BaseUnit& foreign = game.Place("Warrior", {8, 8}, 1);

    game.Control().Action.UpgradeUnitToHero(chosen);
    CHECK(chosen.Info().IsHero);
    CHECK(game.Map().Units() == std::vector{&chosen, &foreign});
    CHECK(game.Map().AllElement().empty());
}

TEST_CASE("A hammer tier is paid for once") {
    TestGame game;
    game.Player(0).AddResource(GAME_RESOURCE::Hammer, 1000);
    const int before = game.Player(0).GetResource(GAME_RESOURCE::Hammer);
    game.Control().Action.UpgradeUnitHammer(0, "Warrior", 0, 0);
    game.Control().Action.UpgradeUnitHammer(0, "Warrior", 0, 0);
    CHECK(game.Player(0).GetResource(GAME_RESOURCE::Hammer) == before - 200);
}

TEST_CASE("A move that cannot be made does nothing, and whoever ordered it still goes on") {
    TestGame game;
    const ExpectedLog log{"无法获得从"};
    BaseUnit& unit = game.Place("Warrior", {1, 1});
    bool wentOn = false;
    game.Control().Action.MapObjectUseSpell(unit, {SPELL_ACTIVE::Move}, RowCol{10, 10}, [&] { wentOn = true; });
    TestGame::Settle();
    CHECK(wentOn);
    CHECK(unit.GetRowCol() == RowCol{1, 1});
}

TEST_CASE("Each 30 population beyond the first makes upgrades dearer, and costs upkeep") {
    TestGame game;
    game.Place("Warrior", {5, 5});
    const auto setPopulation = [&](int population) {
        const int now = game.Player(0).GetPopulation().Units.Current;
        ManagerUnitData::Instance().AddAttribute(0, "Warrior", GAME_ATTRIBUTE::Population, population - now);
    };
    for (const auto [population, hammer, upkeep] :
         {std::array{30, 100, 0}, {31, 120, 1}, {60, 120, 36}, {61, 140, 43}}) {
        setPopulation(population);
        CHECK(Prices().GetPriceUpgradeHammer(0, "Warrior", 1) == hammer);
        CHECK(Prices().GetMaintenance(0).Unit == upkeep);
    }
}

TEST_CASE("An upgrade's price is cut off only after all its factors") {
    EditorDataVariable map = TestGame::Plain();
    map.DataSetting.AdvanceSet.RateHammer = 0.5f;
    const TestGame game(map);
    ManagerUnitData::Instance().AddAttribute(0, "Warrior", GAME_ATTRIBUTE::Population, 61);
    game.Place("Warrior", {5, 5});
    CHECK(Prices().GetPriceUpgradeHammer(0, "Warrior", 2) == 105);  // 50 * 3 * 0.5 * 1.4
}

TEST_CASE("Income that is turned into another resource brings a quarter, and is not turned twice") {
    TestGame game;
    game.Castle(0).AddAttribute(GAME_ATTRIBUTE::Gold, 100 - static_cast<int>(Prices().GetIncomeTurn(0).Gold),
                                ATTRIBUTE_CHANNEL::Lasting);
    game.Castle(0).AddAttribute(GAME_ATTRIBUTE::Knowledge, 40 - game.Castle(0).GetAttribute(GAME_ATTRIBUTE::Knowledge),
                                ATTRIBUTE_CHANNEL::Lasting);
    const Income plain = Prices().GetIncomeTurn(0);
    game.Player(0).SetResourceTransfer(GAME_RESOURCE::Gold, GAME_RESOURCE::Knowledge);
    game.Player(0).SetResourceTransfer(GAME_RESOURCE::Knowledge, GAME_RESOURCE::Hammer);

    const Income turned = Prices().GetIncomeTurn(0);
    CHECK(turned.Gold == 0);
    CHECK(turned.Knowledge == 25);
    CHECK(turned.Hammer == plain.Hammer + 10);
}

TEST_CASE("On Heaven a computer player earns eightfold and gets its palace for nothing") {
    EditorDataVariable map = TestGame::Plain();
    map.DataSetting.Difficulty = GAME_DIFFICULTY::Heaven;
    map.DataSetting.ListPlayerSetting[1].IsAI = true;
    TestGame game(map);
    CHECK(Prices().GetIncomeTurn(1).Gold == 8 * Prices().GetFreshIncomeGold(1) - Prices().GetMaintenance(1).Total);
    CHECK(Prices().GetPriceBuilding(1, game.Castle(1), "Palace", 3) == 0);
    CHECK(Prices().GetPriceBuilding(0, game.Castle(0), "Palace", 3) > 0);
}

TEST_CASE("The shop changes to the offer drawn in advance at the tenth turn") {
    TestGame game;
    const ShopDataVariable first = game.Control().Shop.ShopData();
    game.Control().Action.PurchaseShopItem(4);
    CHECK(game.Player(0).ListItem() == std::vector{first.ArrayItem[4]});

    while (game.Control().Turn() < 9) game.PlayUntilTurnOf(0);
    CHECK(game.Control().Shop.ShopData().ArrayItem[4].empty());
    game.PlayUntilTurnOf(0);
    CHECK(game.Control().Shop.ShopData().ArrayItem == first.ArrayItemNext);
}

TEST_CASE("Creatures appear unseen, three for each free castle, whatever race it has") {
    EditorDataVariable map = TestGame::Plain({20, 20});
    map.DataSetting.AdvanceSet.NoVision = false;
    TestGame::AddCastle(map, {10, 10}, PLAYER_COLOR::Default);
    for (const char* race : {"Human", "None"}) {
        map.DataMap[{10, 10}].City->Race = race;
        TestGame game(map);
        ManagerNature::Instance().CreateNature();
        ManagerNature::Instance().CreateNature();
        CHECK(game.Map().Units().size() == 3);
        for (const BaseUnit* creature : game.Map().Units())
            CHECK(HelperMap::GetDistance(creature->GetRowCol(), {10, 10}) == 1);
    }
    CHECK(ManagerNature::Instance().GetNeedNumber(1, 2) == 8);
}

TEST_CASE("The left button selects and the right one orders, twice in a turn if the unit can") {
    TestGame game;
    GameControlStage& stage = game.Control().Stage;
    BaseUnit& unit = game.Place("Warrior", {0, 0});
    const auto tap = [&](RowCol cell, TOUCH_BUTTON_TYPE button) {
        stage.OnSelectTile(cell, button);
        TestGame::Settle();
    };

    for (BaseMapObject* expected : std::initializer_list<BaseMapObject*>{&unit, &game.Castle(0), &unit}) {
        tap({0, 0}, TOUCH_BUTTON_TYPE::Left);
        CHECK(stage.CurrentTarget() == expected);
    }
    tap({0, 1}, TOUCH_BUTTON_TYPE::Right);
    tap({0, 2}, TOUCH_BUTTON_TYPE::All);
    CHECK(unit.GetRowCol() == RowCol{0, 2});

    tap({0, 3}, TOUCH_BUTTON_TYPE::Left);
    CHECK(unit.GetRowCol() == RowCol{0, 2});
    CHECK(stage.CurrentTarget() == nullptr);
}

TEST_CASE("Whoever is turned to stone by the enemy it strikes has no second blow") {
    EditorDataVariable map = TestGame::Plain();
    map.DataSetting.ListPlayerSetting[0].Race = "Wild";
    const TestGame game(map);
    game.Control().Action.UpgradeUnitHammer(0, "Cat", 0, 1);  // two attacks in a turn
    BaseUnit& cat = game.Place("Cat", {5, 5});
    BaseUnit& medusa = game.Place("Medusa", {5, 6}, 1);
    GameControlStage& stage = game.Control().Stage;
    const auto strike = [&] {
        stage.OnSelectTile(medusa.GetRowCol(), TOUCH_BUTTON_TYPE::Right);
        TestGame::Settle();
        return medusa.GetCurrentHealth();
    };
    stage.SelectTarget(cat);
    const int health = strike();
    REQUIRE(cat.GetCurrentAttackTime() == 1);
    CHECK(strike() == health);
}

TEST_CASE("A click on the cell of a hidden enemy finds nobody") {
    EditorDataVariable map = TestGame::Plain();
    map.DataSetting.ListPlayerSetting[1].IsAI = true;
    const TestGame game(map);
    GameControlStage& stage = game.Control().Stage;
    BaseUnit& enemy = game.Place("Warrior", {5, 5}, 1);
    stage.OnSelectTile(enemy.GetRowCol(), TOUCH_BUTTON_TYPE::Left);
    CHECK(stage.CurrentTarget() == &enemy);

    game.GiveBuff(enemy, BUFF_TYPE::Assassinate);
    stage.OnSelectTile(enemy.GetRowCol(), TOUCH_BUTTON_TYPE::Left);
    CHECK(stage.CurrentTarget() == nullptr);
}

TEST_CASE("A refused order says why, and whoever only looks around is left in peace") {
    const TestGame game(TestGame::Plain({20, 12}));
    BaseUnit& taunted = game.Place("Archer", {3, 5});
    game.Place("DefenderBig", {3, 6}, 1);
    game.Place("Warrior", {3, 4}, 1);
    BaseUnit& tricked = game.Place("Warrior", {9, 9});
    game.Place("Warrior", {9, 8}, 1);
    game.GiveBuff(game.Place("DefenderBig", {9, 10}, 1), BUFF_TYPE::PantherRoar);  // invisible
    BaseUnit& gun = game.Place("Cannon", {7, 5});
    game.Place("Warrior", {7, 6}, 1);
    game.Place("Warrior", {7, 7}, 1);
    game.Place("Balloon", {7, 3}, 1);
    BaseUnit& tired = game.Place("Warrior", {13, 5});
    game.Place("Warrior", {13, 11}, 1);
    game.Order(tired, SPELL_ACTIVE::Move, RowCol{13, 10});
    BaseUnit& movedGun = game.Place("Cannon", {11, 5});
    movedGun.AddAttribute(GAME_ATTRIBUTE::BoolMoveAttack, -1, ATTRIBUTE_CHANNEL::Lasting);
    movedGun.UseMovePoint(1);
    game.Place("Warrior", {11, 7}, 1);
    BaseUnit& rider = game.Place("Knight", {15, 5});
    rider.UseAttackPoint(1);
    game.Place("Warrior", {15, 6}, 1);
    BaseUnit& runner = game.Place("BowmanBro", {17, 11});
    runner.UseAttackPoint(1);  // and could still shoot for movement, but only at units
    BaseUnit& healer = game.Place("Paladin", {1, 9});
    healer.AddHealth(-1);
    BaseUnit& basher = game.Place("Warrior", {19, 10});
    BaseUnit& stunned = game.Place("Warrior", {17, 7});
    game.GiveBuff(stunned, BUFF_TYPE::StunBash);
    BaseUnit& recruit = game.Place("Warrior", {18, 3});
    recruit.SetTurnOver(true);
    game.Place("Warrior", {18, 4}, 1);

    using enum TOUCH_BUTTON_TYPE;
    const struct {
        BaseUnit& Unit;
        RowCol Cell;
        TOUCH_BUTTON_TYPE Button;
        std::string Reason;
    } presses[] = {{taunted, {3, 4}, Right, "Taunted: it must attack the Gatekeeper."},
                   {taunted, {3, 4}, All, "Taunted: it must attack the Gatekeeper."},
                   {taunted, {3, 4}, Left, ""},
                   {taunted, {7, 6}, Right, ""},  // too far
                   {tricked, {9, 8}, Right, "Taunted"},
                   {gun, {7, 6}, Right, "Too close to hit."},
                   {gun, {7, 3}, Right, "Cannot hit flyers"},
                   {movedGun, {11, 7}, Right, "Cannot attack after moving"},
                   {rider, {15, 6}, Right, "No attack left this turn."},
                   {runner, {19, 11}, Right, "No attack left this turn."},
                   {healer, {1, 9}, Right, ""},  // it means no healing, but deselects
                   {tired, {13, 11}, Right, "No movement left for an attack."},
                   {stunned, {17, 8}, Right, "Stunned"},
                   {recruit, {18, 4}, All, "Acts from your next turn on."},
                   {recruit, {18, 2}, Right, "Acts from your next turn on."},
                   {recruit, {18, 2}, All, ""},
                   {recruit, {10, 10}, Right, ""}};
    GameControlStage& stage = game.Control().Stage;
    for (const auto& [unit, cell, button, reason] : presses) {
        CAPTURE(unit.Info().UnitType);
        CAPTURE(reason);
        ManagerUI::Instance().StartTips("");
        stage.SelectTarget(unit);
        stage.OnSelectTile(cell, button);
        CHECK(ManagerUI::Instance().LastTip() == reason);
        CHECK(stage.CurrentTarget() != &unit);
    }

    stage.SelectTarget(basher);
    stage.OnSelectSpell({SPELL_ACTIVE::ShieldBash});
    stage.OnSelectTile(game.Castle(1).GetRowCol(), Right);
    CHECK(ManagerUI::Instance().LastTip() == "Does not work on cities.");
}
