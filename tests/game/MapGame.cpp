#include <doctest/doctest.h>

#include <algorithm>
#include <functional>

#include "ExpectedLog.h"
#include "core/ConfigRace.h"
#include "editor/TriggerEffects.h"
#include "game/PlayScreen.h"
#include "map/BaseTile.h"
#include "map/MapValidator.h"
#include "objects/BaseElement.h"
#include "playtest/TestGame.h"

namespace {

EditorDataVariable Foggy() {
    EditorDataVariable map = TestGame::Plain({24, 24});
    map.DataSetting.AdvanceSet.NoVision = false;
    map.DataSetting.ListPlayerSetting[1].IsAI = true;
    return map;
}

void Refresh() {
    GameControlAction::Refresh();
    TestGame::Settle();
}

struct Labels : PlayScreen {
    Labels() { SetCurrent(this); }
    ~Labels() override { SetCurrent(nullptr); }
    void ShowTileChange(RowCol, const TileChangeValues& values) override { Shown = values; }
    TileChangeValues Shown;
};

}  // namespace

TEST_CASE("A forest is seen but hides what lies straight behind it, except from a hill") {
    EditorDataVariable map = Foggy();
    map.DataMap[{12, 13}].Tile.TileType = TILE_TYPE::Forest;
    map.DataMap[{12, 11}].Tile.TileType = TILE_TYPE::Hill;
    TestGame game(map);
    const MapGameVision& vision = game.Map().Vision();
    BaseUnit& scout = game.Place("Warrior", {12, 12});

    CHECK(vision.IsTileInVision(0, {12, 13}));
    CHECK_FALSE(vision.IsTileInVision(0, {12, 14}));
    CHECK(vision.IsTileInVision(0, {11, 13}));
    CHECK_FALSE(vision.IsTileInVision(1, {12, 13}));

    game.Map().MoveUnit(scout, {12, 11});
    Refresh();
    CHECK(vision.IsTileInVision(0, {12, 14}));
}

TEST_CASE("A unit that stands still sees anew when the land or its own skills change") {
    EditorDataVariable map = Foggy();
    map.DataMap[{12, 12}].Tile.TileType = TILE_TYPE::Hill;
    TestGame game(map);
    const MapGameVision& vision = game.Map().Vision();
    BaseUnit& archer = game.Place("Archer", {12, 12});
    const RowCol beyond{12, 12 + archer.Vision() + 1};
    REQUIRE_FALSE(vision.IsTileInVision(0, beyond));

    archer.AddUpgradeSpe(UPGRADE_UNIT_SPE::Archer_LookOut_Vision);
    Refresh();
    CHECK(vision.IsTileInVision(0, beyond));

    game.Map().GetTileInRowCol({12, 13}).ChangeTile(TILE_TYPE::Mountain);
    Refresh();
    CHECK_FALSE(vision.IsTileInVision(0, beyond));
}

TEST_CASE("What was explored stays on the map in the fog, also after loading, but enemies there are hidden") {
    TestGame game(Foggy());
    BaseUnit& scout = game.Place("Warrior", {12, 12});
    const BaseUnit& enemy = game.Place("Warrior", {12, 17}, 1);
    game.Map().MoveUnit(scout, {12, 15});
    Refresh();
    CHECK(enemy.IsShown());
    CHECK(game.Map().GetTileInRowCol({12, 17}).Fog() == TILE_FOG::Clear);

    game.Map().RemoveUnit(scout);  // alive, as when it is dismissed
    Refresh();
    CHECK_FALSE(enemy.IsShown());
    for (int loads = 0; loads < 2; ++loads) {
        CHECK(game.Map().GetTileInRowCol({12, 17}).Fog() == TILE_FOG::Remembered);
        CHECK(game.Map().GetTileInRowCol({22, 22}).Fog() == TILE_FOG::Hidden);
        game.SaveAndLoad();
    }
}

TEST_CASE("Shared sight reaches every team and ends for every team") {
    TestGame game(Foggy());
    BaseUnit& boss = game.Place("Warrior", {12, 12}, TestGame::NATURE);
    for (int change : {1, -1}) {
        boss.AddAttribute(GAME_ATTRIBUTE::BoolShareVision, change, ATTRIBUTE_CHANNEL::Modifier);
        Refresh();
        CHECK(game.Map().Vision().IsTileInVision(0, {12, 12}) == (change > 0));
        CHECK(game.Map().Vision().IsTileInVision(1, {12, 12}) == (change > 0));
    }
}

TEST_CASE("An aura follows its carrier at the next check and ends when the carrier leaves the map") {
    TestGame game;
    const MapGameAura& auras = game.Map().Aura();
    BaseUnit& carrier = game.Place("Warrior", {4, 4});
    carrier.AddSpell(SPELL_AURA::Chest);
    Refresh();

    game.Map().MoveUnit(carrier, {8, 8});
    CHECK(auras.HasAura({4, 4}));
    Refresh();
    CHECK_FALSE(auras.HasAura({4, 4}));
    CHECK(auras.HasAura({8, 8}));

    game.Map().RemoveUnit(carrier);
    Refresh();
    CHECK_FALSE(auras.HasAura({8, 8}));
}

TEST_CASE("A cell shows what its walls and the auras there do for a unit, and that a ford takes its whole turn") {
    EditorDataVariable map = TestGame::Plain();
    map.DataMap[{9, 3}].Tile.TileType = TILE_TYPE::WaterShallow;
    const TestGame game(map);
    const Labels labels;
    const BaseUnit& leader = game.Place("Commander", {2, 8});
    game.Map().HighLight().AddTileChange(leader, {2, 9});
    CHECK(labels.Shown.Protection == 0);  // it takes its own aura along
    const BaseUnit& unit = game.Place("Warrior", {9, 2});
    game.Map().HighLight().AddTileChange(unit, {2, 9});
    CHECK(labels.Shown.Protection == 15);
    game.Map().HighLight().AddTileChange(unit, {0, 0});
    CHECK(labels.Shown.Protection == 20);
    CHECK(labels.Shown.Regeneration == 30);
    game.Map().HighLight().AddTileChange(game.Place("WheelRobot", {9, 1}), {0, 0});
    CHECK(labels.Shown.Regeneration == 0);  // it never recovers
    game.Map().HighLight().AddTileChange(unit, {9, 3});
    CHECK(labels.Shown.MoveCost == unit.GetAttribute(GAME_ATTRIBUTE::MovePoint));
}

TEST_CASE("No label tells of a beast that is invisible or in the fog") {
    const TestGame game(Foggy());
    const Labels labels;
    BaseUnit& beast = game.Place("BossTurtle", {12, 12}, TestGame::NATURE);
    const BaseUnit& unit = game.Place("Warrior", {12, 2});
    const auto damageShown = [&] {
        game.Map().HighLight().AddTileChange(unit, {12, 10});
        return labels.Shown.Damage;
    };
    CHECK(damageShown() == 0);
    game.Place("Warrior", {12, 14});
    CHECK(damageShown() == -30);
    game.GiveBuff(beast, BUFF_TYPE::GhostInvisible);
    CHECK(damageShown() == 0);
}

TEST_CASE("A game saved while a chest is opening holds the chest's item") {
    struct SlowScreen : PlayScreen {
        SlowScreen() { SetCurrent(this); }
        ~SlowScreen() override { SetCurrent(nullptr); }
        float GetAnimationTime(const BaseMapObject&, std::string_view) override { return 1; }
    };
    TestGame game;
    const SlowScreen screen;
    BaseUnit& unit = game.Place("Warrior", {5, 2});
    game.Map()
        .InitElement({5, 3}, {ELEMENT_TYPE::Chest_1, PLAYER_COLOR::Default, {{"ITEM", "Sword1"}}})
        .OnAnimationStart();
    Refresh();

    game.Control().Action.MapObjectUseSpell(unit, {SPELL_ACTIVE::Move}, RowCol{5, 3});
    game.SaveAndLoad();
    CHECK(game.Player(0).ListItem() == std::vector<std::string>{"Sword1"});
}

TEST_CASE("A hero returns under the same id, but a twin beside a living hero gets another") {
    TestGame game;
    const std::string type = ConfigRace::Instance().GetHeroList("Human").front();
    BaseUnit& hero = game.Place(type, {4, 4});
    CHECK(game.Place(type, {4, 6}).Id() != hero.Id());

    hero.StoreHeroData();
    game.Map().RemoveUnit(hero);
    CHECK(game.Place(type, {4, 4}).Id() == hero.Id());
    CHECK_FALSE(game.Player(0).GetHeroData(type)->IsDead);

    const ExpectedLog log{"does not stand on"};
    game.Map().RemoveUnit(hero);
    CHECK(game.Map().GetUnitTest({4, 4}) != nullptr);
    CHECK(log.Lines.size() == 1);
}

TEST_CASE("A loaded map holds the same things and lists them in the same order") {
    TestGame game;
    game.Place("Warrior", {8, 8});
    game.Place("Archer", {3, 3});
    for (int twice = 0; twice < 2; ++twice) game.Map().InitElement({5, 5}, {ELEMENT_TYPE::Tomb, PLAYER_COLOR::Blue});
    CHECK(game.Map().GetElementListForRowCol({5, 5}).size() == 1);

    const Grid<MapDataVariable> before = game.Map().GetDataVariable();
    game.SaveAndLoad();
    CHECK(game.Map().GetDataVariable() == before);
    CHECK(game.Map().Units().front()->GetRowCol() == RowCol{8, 8});
    CHECK(game.Map().CastleArea().GetDicCity({0, 0})->at("Castle").front() == &game.Castle(0));
}

TEST_CASE("What has a colour that nobody plays belongs to the first player, who gets its gifts too") {
    constexpr RowCol CAMP{6, 6};
    EditorDataVariable map = TestGame::Plain();
    TestGame::AddCastle(map, CAMP, PLAYER_COLOR::Cyan);
    map.DataMap[CAMP].Unit = UnitDataMapCreate{.UnitType = "Warrior", .Color = PLAYER_COLOR::Cyan};
    TestGame game(map);
    game.SaveAndLoad();
    CHECK(game.Map().GetCityInRowCol(CAMP)->PlayerIndex() == 0);
    CHECK(game.Map().GetUnitInRowCol(CAMP)->PlayerIndex() == 0);

    const int gold = PlayerOf(0).GetResource(GAME_RESOURCE::Gold);
    StartEffect(TriggerEffectAddResource{.ListColor = std::vector{PLAYER_COLOR::Cyan}, .Number = 50});
    game.Settle();
    CHECK(PlayerOf(0).GetResource(GAME_RESOURCE::Gold) == gold + 50);
}

TEST_CASE("A map file with impossible cells is refused, and one with unknown pictures is repaired") {
    const EditorDataVariable plain = TestGame::Plain();
    const std::function<void(MapDataMapCreate&)> damages[] = {
        [](MapDataMapCreate& cell) { cell.Tile.TileType = TILE_TYPE::City; },
        [](MapDataMapCreate& cell) { cell.Tile.TileType = static_cast<TILE_TYPE>(-3); },
        [](MapDataMapCreate& cell) { cell.BelongTile = {12, 0}; },
        [](MapDataMapCreate& cell) { cell.BelongTile = {1}; },
        [](MapDataMapCreate& cell) { cell.City = {.CityType = "Atlantis"}; },
    };
    for (const auto& damage : damages) {
        Grid<MapDataMapCreate> cells = plain.DataMap;
        damage(cells[{5, 5}]);
        CHECK(MapValidator::Check(cells, plain.DataSetting));
    }
    Grid<MapDataMapCreate> empty;
    CHECK(MapValidator::Check(empty, plain.DataSetting));

    Grid<MapDataMapCreate> cells = plain.DataMap;
    cells[{5, 5}].Tile = {TILE_TYPE::Land, static_cast<TILE_STYLE>(77), 5};
    CHECK_FALSE(MapValidator::Check(cells, plain.DataSetting));
    CHECK(cells == plain.DataMap);
}
