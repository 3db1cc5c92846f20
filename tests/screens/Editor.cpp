#include "ExpectedLog.h"
#include "core/ConfigWord.h"
#include "core/ManagerUI.h"
#include "editor/MapEditor.h"
#include "editor/MyEditorManager.h"
#include "engine/templates/TextCheck.h"
#include "engine/widgets/InputField.h"
#include "game/MyGameManager.h"
#include "map/MapGame.h"
#include "objects/BaseCity.h"
#include "objects/BaseUnit.h"
#include "screens/TestApplication.h"
#include "ui/editor/EditorMapView.h"
#include "ui/editor/UISceneEditor.h"

namespace {

const std::string PALETTE = "EditorSceneObject/Canvas/";
const std::string CITY_PANEL = "EditorSceneInfoCity/Canvas/";
const std::string UNIT_PANEL = "EditorSceneInfoUnit/Canvas/Image (1)/";

// An author in front of a new map of 10 by 10 plains, whose middle is clear of all panels.
class Author : public TestApplication {
public:
    enum FILE_ENTRY { NewFile, Blank, RandomCells, Save, Load, Exit };
    enum SECTION { Terrains, Cities, Humans };

    explicit Author(const EngineOptions& options = {}) : TestApplication(options) {
        MyEditorManager::Instance().SetStartMode(EDITOR_START_MODE::NewFile);
        MyEditorManager::Instance().EditorNewMapSetting = {.Size = {10, 10}};
        Open("EditorScene");
    }

    void Choose(FILE_ENTRY entry) {
        Tap("EditorSceneTop/Canvas/Panel/Button (0)");
        Tap(Format("EditorSceneTop/Canvas/Image (1)/Button ({0})", +entry));
    }
    void TogglePalette() { Tap("EditorSceneTop/Canvas/Panel/Button (3)"); }
    void Pick(SECTION section, int card, PLAYER_COLOR color = {}) {
        Tap(PALETTE + Format("Scroll View (1)/Viewport/Content/Button ({0})", +section));
        Click(*Find(PALETTE + "Scroll View/Viewport/Content").Children()[card]);
        if (section != Terrains) Tap(PALETTE + Format("Image (2)/Button ({0})", static_cast<int>(color)));
    }
    void Replace(const std::string& field, const std::string& text) {
        Tap(field);
        Find(field).Get<InputField>().SetText("");
        Type(text);
    }

    static Vector2 PixelOf(RowCol cell) { return UISceneEditor::Current().MapView().ScreenPositionOf(cell); }
    void TapCell(RowCol cell) {
        Click(PixelOf(cell));
        Wait();
    }
    static TILE_TYPE TerrainOn(RowCol cell) { return EditedMap().GetTileInRowCol(cell).TileType(); }
};

}  // namespace

TEST_CASE("A map that is made by clicks is saved, comes back the same, and can be played") {
    Author author;
    constexpr RowCol HOME{4, 4}, RIVAL{7, 5}, GUARD{3, 5}, FIELD{6, 3}, GIVEN_UP{4, 3};
    author.TogglePalette();
    author.Pick(Author::Terrains, 1);
    author.TapCell(FIELD);
    author.Pick(Author::Cities, 0, PLAYER_COLOR::Blue);
    author.TapCell(HOME);
    author.Pick(Author::Cities, 0, PLAYER_COLOR::Red);
    author.TapCell(RIVAL);
    author.Pick(Author::Humans, 9, PLAYER_COLOR::Blue);
    author.TapCell(GUARD);
    author.TogglePalette();

    author.TapCell(HOME);
    for (const auto& [typed, name] : {std::pair("Lowford", "Lowford"), {"", "Lowford"}, {"Highford", "Highford"}}) {
        author.Replace(CITY_PANEL + "Image (1)/InputField", typed);
        author.Tap(CITY_PANEL + "Image (1)/Title");
        CHECK(EditedMap().GetCityInRowCol(HOME)->DataMap().Name == name);
    }
    author.Tap(CITY_PANEL + "Image (1)/Panel (1)/ButtonBuilding (0)");
    author.Tap("NodeItemInfo/Buttons/Button");
    author.Tap(CITY_PANEL + "Image (1)/Panel (1)/Button");
    author.Tap(CITY_PANEL + "Image (1)/Panel (1)/Panel/ButtonBuilding (1)");
    author.Tap("NodeItemInfo/Buttons/Button");
    author.Tap(CITY_PANEL + "Image (1)/Panel (1)/Panel/ButtonBuilding (1)");
    author.Tap(CITY_PANEL + "Image (1)/Panel (1)/Button (2)");
    author.Tap(CITY_PANEL + "Image (1)/Button (1)");
    author.Tap(CITY_PANEL + "Image (1)/ButtonClose");
    author.TapCell(HOME);
    author.Tap(CITY_PANEL + "Image/Panel/Button (0)");
    author.TapCell(FIELD);
    author.Tap(CITY_PANEL + "Image/Panel/Button (1)");
    author.TapCell(GIVEN_UP);
    author.Tap(CITY_PANEL + "Image/Panel/Button (1)");
    CheckTexts(Stage::Instance().Root());

    author.TapCell(GUARD);
    author.Tap(UNIT_PANEL + "Button (5)");
    author.Tap(UNIT_PANEL + "Panel/Button (7)");
    author.Tap(UNIT_PANEL + "Image (2)/Button (3)");
    author.Tap("NodeItemInfo/Buttons/Button");
    CheckTexts(Stage::Instance().Root());

    const EditorDataVariable made = MyEditorManager::Instance().GetData();
    CHECK(made.DataMap[FIELD].Tile.TileType == TILE_TYPE::Forest);
    CHECK(FromStoredCell(made.DataMap[FIELD].BelongTile) == HOME);
    CHECK_FALSE(FromStoredCell(made.DataMap[GIVEN_UP].BelongTile));
    const CityDataMapCreate& home = made.DataMap[HOME].City.value();
    CHECK(home.NeedDisplayName);
    CHECK(home.ArrayBuilding[0].value().Level == 1);
    CHECK_FALSE(home.ArrayBuilding[1]);
    CHECK(made.DataMap[GUARD].Unit.value().AlertNumber == 2);

    author.Choose(Author::Save);
    author.Replace("MapSave/Canvas/InputField", "");  // a map needs no name
    author.Tap("MapSave/Canvas/Button (1)");

    author.Choose(Author::Blank);
    author.Replace("NewMap/Canvas/Rows", "400");
    author.Replace("NewMap/Canvas/Columns", "5");
    author.Tap("NewMap/Canvas/Card (3)");
    author.Tap("NewMap/Canvas/Styles/Button (1)");
    author.Tap("NewMap/Canvas/ButtonOk");
    author.Wait(4);
    CHECK(EditedMap().MapSize() == RowCol{150, 10});
    CHECK(EditedMap().GetTileInRowCol(FIELD).DataVariable() ==
          TileDataVariable{TILE_TYPE::WaterShallow, TILE_STYLE::Ice});

    author.Choose(Author::Load);
    author.Tap("NodeGameSave");
    author.Tap("MapSave/Canvas/Button (1)");
    author.Tap("SmallConfirm/Canvas/Button");
    author.Wait(4);
    CHECK(MyEditorManager::Instance().GetData() == made);

    author.Choose(Author::Exit);
    author.Wait(3);
    author.Tap("CanvasBase/Panel/Button (0)");
    author.Tap("NodeGameSave");
    author.Tap("CanvasBase/Button (3)");
    author.Wait(5);
    REQUIRE(ManagerScene::Instance().CurrentSceneName == "PlayScene");
    CHECK(CurrentMap().GetCityInRowCol(HOME)->DataVariable().Name == "Highford");
    CHECK(CurrentMap().GetUnitInRowCol(GUARD)->DataVariable().ItemArray[3]);
    CurrentGame().EndHumanTurn();
    author.Wait(10);
    CHECK(CurrentGame().Turn() == 2);
}

TEST_CASE("A quick finger paints every cell on its way once, and moves the map when it does not paint") {
    Author author({.IsTouch = true});
    const auto swipe = [&author](Vector2 from, Vector2 to) {
        for (const std::optional<Vector2> finger : {std::optional(from), std::optional(to), std::optional<Vector2>()}) {
            author.SetFinger(0, finger);
            author.Wait();
        }
    };
    author.TogglePalette();
    author.Pick(Author::Terrains, 1);
    author.Tap(PALETTE + "Image/Panel (1)/Button (1)");
    swipe(author.PixelOf({4, 1}), author.PixelOf({4, 5}));
    for (int column = 1; column <= 5; ++column)
        CHECK(EditedMap().GetTileInRowCol({4, column}).DataVariable() == TileDataVariable{TILE_TYPE::Forest});

    author.Tap(PALETTE + "Image/Panel (1)/Button (1)");
    const Vector2 goal = author.PixelOf({6, 4});
    swipe(author.PixelOf({6, 2}), goal);
    CHECK((author.PixelOf({6, 2}) - goal).Length() < 2);
    CHECK(author.TerrainOn({6, 2}) == TILE_TYPE::Land);
}

TEST_CASE("Neither a finger that stays after a pinch paints, nor one that is down when a popup opens") {
    Author author({.IsTouch = true});
    const auto touch = [&author](int finger, std::optional<Vector2> place) {
        author.SetFinger(finger, place);
        author.Wait();
    };
    author.TogglePalette();
    author.Pick(Author::Terrains, 1);
    author.Tap(PALETTE + "Image/Panel (1)/Button (1)");
    const EditorDataVariable before = MyEditorManager::Instance().GetData();
    constexpr Vector2 LEFT{560, 360}, RIGHT{760, 360};
    for (const int stays : {0, 1}) {
        author.SetFinger(0, LEFT);
        touch(1, RIGHT);
        touch(1 - stays, {});
        touch(stays, LEFT);
        touch(stays, RIGHT);
        touch(stays, {});
    }
    touch(0, LEFT);
    ManagerUI::Instance().StartPopUp(POPUP_NAME::SingleConfirm);
    touch(0, RIGHT);
    touch(0, {});
    CHECK(MyEditorManager::Instance().GetData() == before);
}

TEST_CASE("The wheel over the palette leaves the map alone") {
    Author author;
    author.TogglePalette();
    for (const bool isOnMap : {false, true}) {
        const Vector2 before = author.PixelOf({4, 6}) - author.PixelOf({4, 2});
        author.MoveTo(isOnMap ? author.PixelOf({4, 4}) : author.Find(PALETTE + "Scroll View").WorldRect().Centre());
        author.Wheel(2);
        author.Wait(1);
        CHECK((author.PixelOf({4, 6}) - author.PixelOf({4, 2}) != before) == isOnMap);
    }
}

TEST_CASE("A unit's panel closes when the palette takes the unit off the map") {
    Author author;
    constexpr RowCol CELL{4, 4};
    CurrentEditor().Action.OnPlaceUnit(CELL, "Warrior", PLAYER_COLOR::Red);
    author.TapCell(CELL);
    author.TogglePalette();
    CHECK(author.Find("EditorSceneInfoUnit").IsActive());

    author.Tap(PALETTE + "Image/Panel (1)/Button (2)");
    author.TapCell(CELL);
    CHECK_FALSE(EditedMap().GetUnitInRowCol(CELL));
    CHECK_FALSE(author.Find("EditorSceneInfoUnit").IsActive());
}

TEST_CASE("The open map is not given up for a damaged file, nor for players of one colour") {
    Author author;
    CurrentEditor().SetMapInfo("Unsaved");
    REQUIRE(UserFolder::Write("/Map/Torn.map", "torn"));
    author.Choose(Author::Load);
    author.Tap("NodeGameSave");
    {
        const ExpectedLog log{"is refused", "is not opened"};
        author.Tap("MapSave/Canvas/Button (1)");
    }
    CHECK(ManagerUI::Instance().LastTip() == Word("UI_WORD_TIPS_DATA_ERROR"));
    author.Tap("MapSave/Canvas/Button");

    author.Choose(Author::RandomCells);
    author.Tap("RandomMap/Canvas/Slot (0)/Color");
    author.Tap("RandomMap/Canvas/ButtonOk");
    CHECK(ManagerUI::Instance().LastTip() == Word("UI_WORD_TIPS_SAMECOLOR"));
    author.Wait(2);
    CHECK(CurrentEditor().DataVariable().MapInfo == "Unsaved");
    CHECK(EditedMap().MapSize() == RowCol{10, 10});
}

TEST_CASE("A random map, even one for nobody, is made by the default rules and changes only the cells") {
    Author author;
    GameSetting& setting = CurrentEditor().GameSetting();
    setting.AdvanceSet.Dragon = false;
    for (PlayerObjectDataMapCreate& slot : setting.ListPlayerSetting) slot.Color = PLAYER_COLOR::Default;
    const GameSetting before = setting;
    author.Choose(Author::RandomCells);
    author.Tap("RandomMap/Canvas/ButtonOk");
    author.Wait(4);
    CHECK(EditedMap().MapSize() != RowCol{10, 10});
    CHECK(CurrentEditor().GameSetting() == before);
    CHECK(MyEditorManager::Instance().EditorRandomMapSetting.AdvanceSet.Dragon);
}

TEST_CASE("Unsaved work is dropped only after a question, and is kept when the window closes") {
    Author author;
    const auto decline = [&author] {
        author.Tap("SmallConfirm/Canvas/Button (1)");
        author.Press(KEY_ESCAPE);
        author.Wait(4);
        REQUIRE(EditedMap().GetUnitInRowCol({4, 4}));
        REQUIRE(MyEditorManager::Instance().IsGameStart());
    };
    CurrentEditor().Action.OnPlaceUnit({4, 4}, "Warrior", PLAYER_COLOR::Red);
    author.Choose(Author::Exit);
    decline();
    author.Choose(Author::Blank);
    author.Tap("NewMap/Canvas/ButtonOk");
    decline();

    for (const char* description : {"First", "Second", "Second"}) {
        CurrentEditor().SetMapInfo(description);
        MyEditorManager::Instance().RescueUnsavedWork();
    }
    CHECK(UserFolder::List(MapFile::FOLDER, MapFile::EXTENSION).size() == 2);
    CHECK(MapFile::Read("/Map/Unsaved map 1.map").value().DataControl.MapInfo == "First");

    // A refusal leaves the menu open, and Escape closes it.
    const Node& menu = author.Find("EditorSceneTop/Canvas/Image (1)");
    author.Choose(Author::NewFile);
    author.Tap("SmallConfirm/Canvas/Button (1)");
    CHECK(menu.IsActive());
    author.Press(KEY_ESCAPE);
    CHECK_FALSE(menu.IsActive());
    author.Choose(Author::NewFile);
    author.Tap("SmallConfirm/Canvas/Button");
    author.Wait(4);
    CHECK(EditedMap().MapSize() == RowCol{40, 40});
    CHECK(author.TerrainOn({4, 4}) == TILE_TYPE::Land);
    CHECK_FALSE(EditedMap().GetUnitInRowCol({4, 4}));
}
