#include <doctest/doctest.h>

#include "ExpectedLog.h"
#include "engine/records/RecordFile.h"
#include "game/PlayScreen.h"
#include "map/MapValidator.h"
#include "playtest/TestGame.h"

namespace {

using enum PLAYER_COLOR;
using Change = void (*)(EditorDataVariable& map);

struct StrangersMap {
    std::string Name;
    std::string_view Complaint;
    Change Spoil;
};

// `effect` so many times, and then it starts itself again.
void AddRing(EditorDataVariable& map, int count, const TriggerEffect& effect) {
    TriggerInfo ring{.ConditionType = TRIGGER_CONDITION_TYPE::Or,
                     .Repeat = true,
                     .ListCondition = {TriggerConditionTurnStart{.Turn = 1, .Color = Blue},
                                       TriggerConditionNumber{.Name = "Ring", .IsLarge = true}},
                     .ListEffect = std::deque(static_cast<std::size_t>(count), effect)};
    ring.ListEffect.push_back(TriggerEffectChangeNumber{.Name = "Ring", .IsAdd = true, .Number = 1});
    map.DataSetting.ListTrigger.push_back(ring);
}

TriggerCells AllCells(const EditorDataVariable& map) {
    TriggerCells cells;
    for (const RowCol cell : CellsOf(map.DataMap.Size())) cells.push_back({cell.Row, cell.Col});
    return cells;
}

// The same on every cell of a larger map.
void Fill(EditorDataVariable& map, const MapDataMapCreate& cell) {
    map.DataMap = Grid<MapDataMapCreate>({60, 60});
    for (MapDataMapCreate& each : map.DataMap) each = cell;
}

const StrangersMap MAPS[]{
    {"items for ever", "never comes to rest",
     [](auto& map) { AddRing(map, 2000, TriggerEffectAddItem{.Color = Blue, .Item = "Sword1"}); }},
    {"units for ever", "never comes to rest",
     [](auto& map) { AddRing(map, 1, TriggerEffectCreateUnit{"Warrior", Red, -1, AllCells(map)}); }},
    {"spells for ever", "never comes to rest",
     [](auto& map) {
         map.DataMap[{5, 5}].Unit = UnitDataMapCreate{"Warrior", Blue};
         AddRing(map, 1, TriggerEffectChangeSpell{.IsAdd = true, .SpellAura = SPELL_AURA::Taunt, .Color = Blue});
     }},
    {"one taken cell for ever", "never comes to rest",
     [](auto& map) {
         map.DataMap[{5, 5}].Unit = UnitDataMapCreate{"Warrior", Blue};
         AddRing(map, 1, TriggerEffectCreateUnit{"Warrior", Red, -1, TriggerCells(90'000, {5, 5})});
     }},
    {"a terrain that is none", "a change of terrain to City dropped",
     [](auto& map) {
         map.DataSetting.ListTrigger = {
             {.ListCondition = {TriggerConditionTurnStart{.Turn = 1, .Color = Blue}},
              .ListEffect = {TriggerEffectChangeTile{.ListTile = {{5, 5}}, .TileType = TILE_TYPE::City}}}};
     }},
    {"a computer's castle with one building twice", "repeated building",
     [](auto& map) {
         CityBuildingSlots& slots = map.DataMap[{11, 11}].City->ArrayBuilding;
         slots[1] = slots[2] = CityGameBuilding{"Barrack", 0};
         map.DataSetting.MapType = GAME_MAP_TYPE::Custom;
         map.DataSetting.ListPlayerSetting[1].IsAI = true;
         map.DataSetting.ListPlayerSetting[1].Gold = 50'000;
     }},
};

}  // namespace

TEST_CASE("What a stranger's map does to a game leaves it playable, and its saves can be loaded") {
    for (const StrangersMap& stranger : MAPS) {
        CAPTURE(stranger.Name);
        const ExpectedLog log{stranger.Complaint};
        EditorDataVariable made = TestGame::Plain();
        stranger.Spoil(made);
        const std::optional<EditorDataVariable> map = MapFile::Parse(WriteRecords(made));
        REQUIRE(map);

        const TestGame game(*map);
        game.PlayUntilTurnOf(0);
        CHECK(game.Control().Turn() == 2);
        CHECK_NOTHROW(game.SaveAndLoad());
        CHECK(log.Lines.size() == 1);
    }
}

TEST_CASE("A ring of speeches ends after a few") {
    struct Listener : PlayScreen {
        Listener() { SetCurrent(this); }
        ~Listener() override { SetCurrent(nullptr); }
        void AddDialog(const TriggerEffectDialog&, std::function<void()> done) override {
            ++Heard;
            done();
        }
        int Heard = 0;
    };
    const ExpectedLog log{"never comes to rest"};
    EditorDataVariable map = TestGame::Plain();
    AddRing(map, 1, TriggerEffectDialog{.UnitType = "Warrior", .Color = Blue});
    const Listener listener;
    const TestGame game(map);
    CHECK(listener.Heard > 1);
    CHECK(listener.Heard < 20);
}

TEST_CASE("A stranger's map with more than a game can bear is refused") {
    const Change EXCESSES[]{
        [](auto& map) { AddRing(map, 6000, TriggerEffectGameLose{}); },
        [](auto& map) { Fill(map, {.Tile = {TILE_TYPE::Land}, .Unit = UnitDataMapCreate{"Warrior", Red}}); },
        [](auto& map) { Fill(map, {.Tile = {TILE_TYPE::Land}, .City = CityDataMapCreate{"Town", Red}}); },
    };
    for (const Change& spoil : EXCESSES) {
        const ExpectedLog log{"is refused"};
        EditorDataVariable map = TestGame::Plain();
        spoil(map);
        CAPTURE(&spoil - EXCESSES);
        CHECK_FALSE(MapFile::Parse(WriteRecords(map)));
    }
}

TEST_CASE("The endless name of a type is cut before each of its units bears it") {
    EditorDataVariable map = TestGame::Plain();
    UnitDataConstant warrior = ConfigUnit::Instance().GetUnitConstantData("Warrior");
    warrior.DisplayName = std::string(60'000, 'W');
    map.DataSetting.UnitTable = ConfigUnit::Table{{"Warrior", warrior}};
    const TestGame game(map);
    CHECK(game.Place("Warrior", {5, 5}).DataVariable().Name.size() == 200);
}

TEST_CASE("A tower may overlook the largest map, but not any number of them") {
    constexpr int SIDE = MapValidator::MAX_SIDE;
    EditorDataVariable map = TestGame::Plain({SIDE, SIDE});
    map.DataSetting.AdvanceSet.NoVision = false;
    UnitDataConstant tower = ConfigUnit::Instance().GetUnitConstantData("Warrior");
    tower.DicAttribute[GAME_ATTRIBUTE::Vision] = 1000;
    tower.DicAttribute[GAME_ATTRIBUTE::BoolFlyVision] = 1;
    map.DataSetting.UnitTable = ConfigUnit::Table{{"Warrior", tower}};
    const TestGame game(map);
    const auto countSeenFrom = [&game](RowCol cell) {
        const BaseUnit& unit = game.Place("Warrior", cell);
        GameControlAction::Refresh();
        return game.Map().Vision().GetVisionForObject(unit).size();
    };
    CHECK(countSeenFrom({75, 0}) == SIDE * SIDE);
    for (int col = 1; col < 50; ++col) countSeenFrom({75, col});
    CHECK(countSeenFrom({75, 75}) < 1000);
}
