#include <doctest/doctest.h>

#include "ExpectedLog.h"
#include "core/ConfigWord.h"
#include "core/ManagerUI.h"
#include "editor/ConfigEditorMap.h"
#include "editor/MapEditor.h"
#include "editor/MyEditorManager.h"
#include "engine/base/Random.h"
#include "engine/records/RecordFile.h"
#include "playtest/ScratchFolder.h"

namespace {

using enum PLAYER_COLOR;

// The editor on a new map of 12 by 12 plains.
class OpenEditor : private ScratchFolder {
public:
    OpenEditor() {
        Manager.EditorNewMapSetting = {.Size = {12, 12}};
        REQUIRE(Start(EDITOR_START_MODE::NewFile));
    }
    ~OpenEditor() { Manager.Clean(); }

    bool Start(EDITOR_START_MODE mode) {
        Manager.SetStartMode(mode);
        return std::ranges::all_of(Manager.InitialEditor(), [](const LoadingStep& step) { return step.Run(); });
    }
    bool Load(const std::string& name) {
        Manager.LoadFile = ConfigEditorMap::GetMapLocaltion(name, MAP_LOCATION::Own);
        return Start(EDITOR_START_MODE::MapFile);
    }

    static EditorControlAction& Action() { return CurrentEditor().Action; }
    static void Paint(RowCol cell, TILE_TYPE type) { Action().OnPlaceTile(cell, type, TILE_STYLE::Normal); }
    static int PictureOn(RowCol cell) { return EditedMap().GetTileInRowCol(cell).DataVariable().Index; }
    static size_t AreaOf(RowCol castle) { return EditedMap().CastleArea.GetAreaTileList(castle).size(); }

    MyEditorManager& Manager = MyEditorManager::Instance();
};

}  // namespace

TEST_CASE("Painting a terrain again steps through its pictures, and roads link up with their neighbours") {
    OpenEditor editor;
    for (const int picture : {2, 3, 1}) {
        editor.Paint({0, 0}, TILE_TYPE::Land);
        CHECK(editor.PictureOn({0, 0}) == picture);
    }

    constexpr RowCol BEND{4, 4}, TOP_LEFT{3, 3}, RIGHT{4, 5};
    for (const RowCol cell : {TOP_LEFT, BEND, RIGHT}) editor.Paint(cell, TILE_TYPE::Road);
    CHECK(editor.PictureOn(TOP_LEFT) == 18);
    CHECK(editor.PictureOn(BEND) == 8);
    CHECK(editor.PictureOn(RIGHT) == 16);

    editor.Paint(RIGHT, TILE_TYPE::Forest);
    CHECK(editor.PictureOn(BEND) == 21);  // it ends here now
}

TEST_CASE("A castle takes the land around it, hands its towns to a new owner, and leaves no area behind") {
    OpenEditor editor;
    constexpr RowCol CASTLE{4, 4}, TOWN{4, 5}, RIVAL{4, 3};
    editor.Paint({5, 4}, TILE_TYPE::WaterShallow);
    editor.Action().OnPlaceCity(TOWN, "Town", Blue);
    editor.Action().OnPlaceCity(RIVAL, "Castle", Green);
    editor.Action().OnPlaceCity(CASTLE, "Castle", Blue);
    CHECK(editor.AreaOf(CASTLE) == 5);
    CHECK(EditedMap().CastleArea.GetBorderSides(CASTLE) == std::vector{DIRECTION::Left, DIRECTION::BottomRight});
    editor.Paint(TOWN, TILE_TYPE::Default);  // a hole, as some official maps have
    CHECK(EditedMap().CastleArea.GetBorderSides(CASTLE).size() == 3);
    CHECK(EditedMap().CastleArea.GetBorderSides(TOWN).empty());
    editor.Paint(TOWN, TILE_TYPE::Land);

    CurrentEditor().Stage.SetCastleArea({{CASTLE}});
    for (const RowCol cell : {RIVAL, RowCol{9, 9}}) CurrentEditor().Stage.OnSelectTile(cell);
    CHECK(EditedMap().GetBelongTile(RIVAL) == RIVAL);
    CHECK(editor.AreaOf(CASTLE) == 6);

    editor.Action().OnPlaceCity(CASTLE, "Castle", Red);
    CHECK(EditedMap().GetCityInRowCol(TOWN)->DataMap().Color == Red);
    CHECK(EditedMap().GetCityInRowCol(RIVAL)->DataMap().Color == Green);

    editor.Action().OnDelete(CASTLE);
    CHECK(editor.AreaOf(CASTLE) == 0);
    CHECK(editor.AreaOf(RIVAL) == 4);
}

TEST_CASE("A neutral unit guards a neutral city, whichever of the two came first, and an ancient one wanders") {
    OpenEditor editor;
    const auto stateOn = [](RowCol cell) { return EditedMap().GetUnitInRowCol(cell)->DataMap().AIState; };
    editor.Action().OnPlaceUnit({1, 1}, "Warrior", Default);
    CHECK(stateOn({1, 1}) == UNIT_AI_STATE::Search);
    editor.Action().OnPlaceCity({1, 1}, "Town", Default);
    CHECK(stateOn({1, 1}) == UNIT_AI_STATE::Garrison);
    editor.Action().OnPlaceUnit({1, 1}, "Archer", Default);
    CHECK(stateOn({1, 1}) == UNIT_AI_STATE::Garrison);
    editor.Action().OnPlaceUnit({1, 1}, "Archer", Red);
    CHECK(stateOn({1, 1}) == UNIT_AI_STATE::Search);
    editor.Action().OnPlaceUnit({2, 2}, "KnightOld", Default);
    CHECK(stateOn({2, 2}) == UNIT_AI_STATE::Wander);
}

TEST_CASE("A stroke of the brush has only its own cell drawn anew") {
    OpenEditor editor;
    EditedMap().TakeChangedCells();
    for (int i = 0; i < 2; ++i) editor.Paint({3, 3}, TILE_TYPE::Forest);
    CHECK(EditedMap().TakeChangedCells() == std::vector<RowCol>{{3, 3}});
}

TEST_CASE("A player's hammer choices are stored for each unit type and level, and can be taken back") {
    OpenEditor editor;
    CurrentEditor().SetPlayerUpgradeUnitHammer(0, "Archer", {0, 2});
    CurrentEditor().SetPlayerUpgradeUnitHammer(0, "Archer", {3, 1});
    CurrentEditor().SetPlayerUpgradeUnitHammer(0, "Archer", {0, -1});
    const PlayerObjectDataMapCreate& slot = CurrentEditor().GameSetting().ListPlayerSetting[0];
    CHECK(slot.UpgradeHammer.at("Archer") == Array<int>{-1, -1, -1, 1});
    CHECK_FALSE(slot.UpgradeHammer.contains("Warrior"));
}

TEST_CASE("An older map gains the rows that its tables lack, and keeps its own") {
    OpenEditor editor;
    EditorDataVariable map = editor.Manager.GetData();
    UnitDataConstant warrior = ConfigUnit::Instance().GetUnitConstantDataBase("Warrior");
    warrior.DisplayName = "Guard";
    map.DataSetting.UnitTable = ConfigUnit::Table{{"Warrior", warrior}};
    map.DataSetting.ListPlayerSetting[0].UpgradeKnowledge.clear();
    REQUIRE(MapFile::Write("Old", map));

    REQUIRE(editor.Load("Old"));
    const GameSetting& setting = CurrentEditor().GameSetting();
    CHECK(setting.UnitTable->size() == ConfigUnit::Instance().GetDicUnitBase().size());
    CHECK(ConfigUnit::Instance().GetUnitConstantData("Warrior").DisplayName == "Guard");
    CHECK_FALSE(setting.CityTable);
    CHECK(CurrentEditor().GetPlayerKnowledgeData(0).size() == 3);
}

TEST_CASE("A map that cannot be saved leaves the older file whole, and a damaged file is not opened") {
    OpenEditor editor;
    const ExpectedLog log{"is refused", "is not opened"};
    REQUIRE(editor.Manager.SaveGame("Vale"));
    const EditorDataVariable saved = editor.Manager.GetData();

    CHECK_FALSE(editor.Manager.SaveGame("../Vale"));
    CurrentEditor().GameSetting().AdvanceSet.RateHammer = -1;  // no reader would take this
    CHECK_FALSE(editor.Manager.SaveGame("Vale"));
    CHECK(ManagerUI::Instance().LastTip() == Word("UI_WORD_TIPS_MAP_SAVE_FAILED"));
    REQUIRE(editor.Load("Vale"));
    CHECK(editor.Manager.GetData() == saved);

    REQUIRE(UserFolder::Write("/Map/Torn.map", WriteRecords(saved).substr(0, 3000)));
    CHECK_FALSE(editor.Load("Torn"));
    CHECK_FALSE(editor.Load("Missing"));
    CHECK(ManagerUI::Instance().LastTip() == Word("UI_WORD_TIPS_DATA_ERROR"));
}

TEST_CASE("A random map is made for any number of players, under the setting of the open map") {
    OpenEditor editor;
    CurrentEditor().SetMapInfo("Mine");
    for (const size_t players : {0, 1, 6}) {
        CAPTURE(players);
        Random::Current() = Random(7);
        const EditorDataVariable before = editor.Manager.RandomMapEditorData = editor.Manager.GetData();
        GameSetting& wanted = editor.Manager.EditorRandomMapSetting = before.DataSetting;
        wanted.MapType = GAME_MAP_TYPE::Land;
        wanted.MapSize = GAME_MAP_SIZE::Small;
        wanted.ListPlayerSetting.resize(players);
        wanted.ListPlayerSetting.push_back({.Race = "Nature"});

        REQUIRE(editor.Start(EDITOR_START_MODE::RandomMap));
        const EditorDataVariable after = editor.Manager.GetData();
        CHECK(after.DataMap != before.DataMap);
        CHECK(after.DataSetting == before.DataSetting);
        CHECK(after.DataControl.MapInfo == "Mine");
        CHECK(editor.Manager.SaveGame("Random"));
    }
}
