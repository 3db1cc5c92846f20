#include <doctest/doctest.h>

#include "core/ConfigRace.h"
#include "game/ConfigPrice.h"
#include "objects/BaseElement.h"
#include "objects/ConfigBuilding.h"
#include "objects/ConfigUnit.h"
#include "objects/HelperBuilding.h"
#include "objects/HelperCity.h"
#include "objects/Invariants.h"
#include "playtest/TestGame.h"

using enum GAME_ATTRIBUTE;

namespace {

void AddCity(EditorDataVariable& map, const std::string& cityType, RowCol cell, PLAYER_COLOR color) {
    map.DataMap[cell].City = CityDataMapCreate{.CityType = cityType, .Color = color};
}

}  // namespace

TEST_CASE("A castle collects from its owner's cities in its area, with a bonus for each mine") {
    EditorDataVariable map = TestGame::Plain();
    AddCity(map, "Gold", {0, 1}, PLAYER_COLOR::Red);
    AddCity(map, "Town", {1, 0}, PLAYER_COLOR::Red);
    AddCity(map, "Gold", {6, 6}, PLAYER_COLOR::Blue);
    TestGame game(map);
    BaseCity& castle = game.Castle(0);
    BaseCity& mine = *game.Map().GetCityInRowCol({0, 1});
    BaseCity& town = *game.Map().GetCityInRowCol({1, 0});
    const int alone = castle.GetAttribute(Gold);

    castle.AddAttribute(CastleGoldAddCity, 100, ATTRIBUTE_CHANNEL::Lasting);
    CHECK(castle.GetAttribute(Gold) == alone);
    mine.OnCapture(0);
    town.OnCapture(0);
    CHECK(castle.GetAttribute(Gold) == alone + mine.GetAttribute(Gold) + 100 + town.GetAttribute(Gold));
}

TEST_CASE("A town goes over to the castle around it after three quiet turns") {
    EditorDataVariable map = TestGame::Plain();
    AddCity(map, "Town", {1, 0}, PLAYER_COLOR::Red);
    TestGame game(map);
    const BaseCity& town = *game.Map().GetCityInRowCol({1, 0});
    BaseUnit& guard = game.Place("Warrior", {1, 0}, 1);
    for (int turn = 0; turn < 5; ++turn) game.PlayUntilTurnOf(1);
    game.Map().RemoveUnit(guard);

    for (int turn = 0; turn < 3; ++turn) game.PlayUntilTurnOf(1);
    CHECK(town.PlayerIndex() == 1);
    game.PlayUntilTurnOf(1);
    CHECK(town.PlayerIndex() == 0);
}

TEST_CASE("A conquest costs a castle its palace, two thirds of its experience and its last buildings") {
    EditorDataVariable map = TestGame::Plain();
    TestGame::AddCastle(map, {6, 6}, PLAYER_COLOR::Red);
    map.DataMap[{6, 6}].City->ArrayBuilding = {CityGameBuilding{"Palace", 1},   CityGameBuilding{"Market", 0},
                                               CityGameBuilding{"Library", 2},  CityGameBuilding{"Wall", 0},
                                               CityGameBuilding{"WorkShop", 1}, CityGameBuilding{"Barrack", 0}};
    TestGame game(map);
    BaseCity& castle = *game.Map().GetCityInRowCol({6, 6});
    REQUIRE(castle.DataVariable().Level == 9);
    castle.AddExp(1200 - castle.DataVariable().Exp);
    castle.AddHealth(100'000);

    castle.OnCapture(0);
    CHECK(castle.DataVariable().Level == 5);  // 400 experience, room for three
    CHECK(castle.DataVariable().ArrayBuilding == CityBuildingSlots{std::nullopt, CityGameBuilding{"Market", 0},
                                                                   CityGameBuilding{"Library", 0},
                                                                   CityGameBuilding{"Wall", 0}});
    CHECK(castle.DataVariable().Race == "Human");
    CHECK(castle.GetCurrentHealth() == castle.GetAttribute(Health));
    CHECK(FindBrokenInvariants(game.Map()).empty());
}

TEST_CASE("Buildings wait for the castle's level and leave nothing behind") {
    TestGame game;
    BaseCity& castle = game.Castle(0);
    const AttributeTable bare = castle.AllAttribute();
    CHECK_FALSE(HelperCity::CanUpgradeCity(castle));

    castle.AddExp(100);
    REQUIRE(HelperCity::CanAddBuilding(castle));
    const int market = ConfigPrice::Instance().GetPriceBuilding(0, castle, "Market", 0);
    CHECK(HelperCity::CanUpgradeCityGold(castle, market));
    CHECK_FALSE(HelperCity::CanUpgradeCityGold(castle, market - 1));
    castle.OnAddBuilding("Market", 1);
    CHECK_FALSE(HelperCity::CanAddBuilding(castle));
    CHECK_FALSE(HelperBuilding::GetBuildingCanUpgrade(castle, 1));
    CHECK(std::ranges::count(HelperBuilding::GetCanBuildBuilding(castle, false), "Market") == 0);

    castle.AddExp(0);
    REQUIRE(HelperBuilding::GetBuildingCanUpgrade(castle, 1));
    castle.OnUpgradeBuilding(1);
    CHECK(castle.AllAttribute()[Gold].Sum() ==
          bare[Gold].Sum() + ConfigBuilding::Instance().GetBuildingConstantData("Market").GetAttribute(Gold, 1));
    castle.OnRemoveBuilding(1);
    CHECK(castle.AllAttribute() == bare);
}

TEST_CASE("A castle recruits mercenaries only with a camp inside and one on the map") {
    TestGame game;
    BaseCity& castle = game.Castle(0);
    const auto offers = [&](const std::string& unitType) {
        return HelperCity::CanRecruitUnit(castle, unitType, ConfigUnit::Instance().GetUnitConstantData(unitType), 0);
    };
    const std::string mercenary = ConfigRace::Instance().GetUnitList("Mercenary").front();
    CHECK(offers("Warrior"));
    CHECK_FALSE(offers("SkeletonWarrior"));

    BaseCity& camp = game.PlaceCity("MercenaryCamp", {6, 6}, 0);
    CHECK_FALSE(offers(mercenary));
    castle.OnAddBuilding("MercenaryCamp", 1);
    CHECK(offers(mercenary));
    camp.ChangeColor(PLAYER_COLOR::Red);
    CHECK_FALSE(offers(mercenary));

    for (int recruit = 0; recruit < castle.GetAttribute(RecruitNumber); ++recruit) castle.AddRecruitNumber();
    CHECK_FALSE(offers("Warrior"));
}

TEST_CASE("A mobile castle recruits two machines of its own level in a turn in which it stands still") {
    TestGame game;
    BaseUnit& fort = game.Place("MoveCastle", {6, 6});
    fort.AddExp(300);
    const int level = fort.DataVariable().Level;
    REQUIRE(level > 0);
    const auto places = [] { return HelperMap::GetUnitPurchaseTile("WheelRobot", 0); };

    for (const int free : {6, 5}) {
        REQUIRE(std::ssize(places()) == free);
        const BaseUnit& recruit = game.Control().Action.CreateUnit(places().front(), "WheelRobot", PLAYER_COLOR::Blue);
        CHECK(recruit.DataVariable().Level == level);
        CHECK_FALSE(recruit.CanUse());
    }
    CHECK(places().empty());

    game.PlayUntilTurnOf(0);
    CHECK(places().size() == 4);
    game.Order(fort, SPELL_ACTIVE::Move, places().back().Cell);
    CHECK(places().empty());
}

TEST_CASE("Resources stop at nothing, and mana at what the castles hold") {
    TestGame game;
    BasePlayerObject& player = game.Player(0);
    player.AddResource(GAME_RESOURCE::Gold, -1'000'000);
    player.AddResource(GAME_RESOURCE::Mana, 1'000'000);
    for (int gift = 0; gift < 2; ++gift) player.AddResource(GAME_RESOURCE::Hammer, 2'000'000'000);

    CHECK(player.GetResource(GAME_RESOURCE::Gold) == 0);
    CHECK(player.GetResource(GAME_RESOURCE::Mana) == game.Castle(0).GetAttribute(Mana));
    CHECK(player.GetResource(GAME_RESOURCE::Hammer) == RESOURCE_MAX);
}

TEST_CASE("A fire keeps its strength in a save and goes out at its owner's third turn") {
    TestGame game;
    game.Map().InitElement({5, 5}, {ELEMENT_TYPE::Fire_1, PLAYER_COLOR::Blue}).SetSpellLevel(6);
    game.SaveAndLoad();
    const BaseElement& fire = *game.Map().GetElementByType({5, 5}, ELEMENT_TYPE::Fire_1);
    CHECK(fire.GetSpellAuraList().front().Level == 6);

    for (int turn = 0; turn < 2; ++turn) game.PlayUntilTurnOf(0);
    CHECK(game.Map().IsOnMap(fire));
    game.PlayUntilTurnOf(0);
    CHECK_FALSE(game.Map().IsOnMap(fire));
}
