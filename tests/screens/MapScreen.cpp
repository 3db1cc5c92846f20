#include "ExpectedLog.h"
#include "core/HelperWord.h"
#include "editor/TriggerInfo.h"
#include "engine/figures/Figure.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Text.h"
#include "map/BaseTile.h"
#include "objects/BaseElement.h"
#include "objects/BasePlayerObject.h"
#include "playtest/TestGame.h"
#include "screens/TestApplication.h"
#include "spells/framework/SpellHelpers.h"
#include "ui/play/UIScenePlay.h"

namespace {

constexpr RowCol KNIGHT{5, 5};
constexpr RowCol ENEMY{5, 6};
constexpr Vector2 MIDDLE{640, 360};

// A blue knight in the middle of the screen, and a red warrior to his right.
EditorDataVariable Duel() {
    EditorDataVariable map = TestGame::Plain();
    map.DataMap[KNIGHT].Unit = {.UnitType = "Knight", .Color = PLAYER_COLOR::Blue};
    map.DataMap[ENEMY].Unit = {.UnitType = "Warrior", .Color = PLAYER_COLOR::Red};
    return map;
}

class Field : public TestApplication {
public:
    explicit Field(const EngineOptions& options = {}, EditorDataVariable map = Duel()) : TestApplication(options) {
        MyGameManager::Instance().SetEditorData(std::move(map));
        MyGameManager::Instance().SetStartMode(START_MODE::MapFile);
        Open("PlayScene");
        Wait(2);
        Screen().SetToMapPosition(KNIGHT);
    }

    static MapScreen& Screen() { return CurrentPlayUI(); }
    static Vector2 PixelOf(RowCol cell) { return Screen().ScreenPositionOf(cell); }
    static float CellPixels() { return PixelOf(ENEMY).x - PixelOf(KNIGHT).x; }
    static bool HasSelection() { return CurrentGame().Stage.CurrentTarget() != nullptr; }

    // What is shown on the cell.
    static Node* ViewOn(RowCol cell) {
        for (const auto& node : Find("MapHolder").Children()) {
            const Vector2 away = node->LocalPosition().XY() - CurrentMap().GetTilePosition(cell).XY();
            if (node->Name == "Map_Object" && node->IsActive() && away.Length() < 1) return node.get();
        }
        return nullptr;
    }
    static std::string HealthOn(RowCol cell) { return ViewOn(cell)->Search("HealthBar")->Get<Text>("Text").GetText(); }

    void Touch(Vector2 position, float seconds = 0) {
        SetFinger(0, position);
        Wait(seconds);
    }
    void Lift() {
        SetFinger(0, {});
        SetFinger(1, {});
        Wait();
    }
};

}  // namespace

TEST_CASE("At every zoom the map follows a drag exactly, and a cell is picked right up to its drawn edge") {
    Field field;
    for (const float notches : {0.f, 4.f, -5.f, -5.f, -5.f}) {
        field.Wheel(notches);
        field.Wait(1);
        field.Screen().SetToMapPosition(KNIGHT);
        field.Drag(MIDDLE, MIDDLE + Vector2{60, -40});
        CHECK((field.PixelOf(KNIGHT) - MIDDLE - Vector2{60, -40}).Length() < 1.5f);
        CHECK_FALSE(field.HasSelection());

        for (const RowCol neighbour : HexGeometry::GetNeighbours(KNIGHT, CurrentMap().MapSize())) {
            const Vector2 from = field.PixelOf(KNIGHT), step = field.PixelOf(neighbour) - from;
            CHECK(field.Screen().CellAt(from + step * 0.49f) == KNIGHT);
            CHECK(field.Screen().CellAt(from + step * 0.51f) == neighbour);
        }
    }
}

TEST_CASE("A unit walks to where it is sent, looking that way") {
    Field field;
    for (const RowCol goal : {RowCol{5, 4}, RowCol{4, 5}}) {
        const RowCol start = CurrentMap().GetPlayerUnitList(0).front()->GetRowCol();
        field.Click(field.PixelOf(start));
        CHECK(Stage::Instance().Search("TileChange"));
        field.Click(field.PixelOf(goal), Input::RIGHT);
        field.Wait(1);
        CHECK_FALSE(field.ViewOn(start));
        REQUIRE(field.ViewOn(goal));
        CHECK(field.ViewOn(goal)->Search("Figure")->Get<Figure>().IsMirrored == (goal.Col < start.Col));
    }
}

TEST_CASE("A guard and its city stand side by side, and the city is back in its place when the guard leaves") {
    EditorDataVariable map = Duel();
    map.DataMap[KNIGHT].City = {.CityType = "Altar", .Color = PLAYER_COLOR::Blue};
    Field field({}, std::move(map));
    const auto standOf = [&](const BaseMapObject& object, std::string_view part) {
        for (const auto& node : field.Find("MapHolder").Children())
            if (node->Search(part) && node->LocalPosition().XY() == object.GetDisplayPosition().XY())
                return node->Search("Stand")->LocalPosition().x;
        return 0.f;
    };
    field.Wait(1);
    const BaseMapObject& city = *CurrentMap().GetCityInRowCol(KNIGHT);
    const BaseMapObject& guard = *CurrentMap().GetUnitInRowCol(KNIGHT);
    CHECK(standOf(guard, "Figure") > 10);
    field.Click(field.PixelOf(KNIGHT));
    field.Click(field.PixelOf({4, 5}), Input::RIGHT);
    field.Wait(2);
    CHECK(standOf(guard, "Figure") == 0);
    CHECK(standOf(city, "MainImage") == 0);
}

TEST_CASE("All health can be read, also beside a selected figure and that of walls whose guard is falling") {
    EditorDataVariable map = Duel();
    map.DataMap[ENEMY].City = {.CityType = "DragonNest", .Color = PLAYER_COLOR::Red};
    Field field({}, std::move(map));
    field.Click(field.PixelOf(KNIGHT));
    field.Wait();
    const float figure = field.ViewOn(KNIGHT)->WorldPosition().z, forecast = field.Find("PredictBar").WorldPosition().z;
    const auto checkBars = [&] {
        std::vector<Rect> places;
        for (const auto& node : field.Find("MapHolder").Children()) {
            Node* bar = node->Search("StateBar");
            if (!bar) continue;
            CHECK(bar->WorldPosition().z < figure);
            CHECK(bar->WorldPosition().z > forecast);
            const Rect place = bar->Child("Owner").WorldRect();
            for (const Rect& other : places) CHECK_FALSE(place.Overlaps(other));
            places.push_back(place);
        }
        CHECK(places.size() == 5);  // two castles, the knight, the nest and its guard
    };
    checkBars();

    CurrentMap().GetCityInRowCol(ENEMY)->AddHealth(-1000);
    CurrentMap().GetUnitInRowCol(ENEMY)->SetHealth(1);
    field.Click(field.PixelOf(ENEMY), Input::RIGHT);
    field.Wait(0.2f);
    CHECK_FALSE(CurrentMap().GetUnitInRowCol(ENEMY));
    checkBars();
}

TEST_CASE("A label on the map follows a new name and a new owner, and is never blank") {
    constexpr RowCol MINE{4, 5};
    EditorDataVariable map = Duel();
    map.DataMap[MINE].City = {.CityType = "Gold", .Color = PLAYER_COLOR::Blue, .NeedDisplayName = true};
    map.DataSetting.UnitTable = ConfigUnit::Instance().GetDicUnitBase();
    map.DataSetting.UnitTable->at("Knight").NeedDisplayName = true;
    const Field field({}, std::move(map));
    const auto labelOn = [&](RowCol cell) {
        Node* label = field.ViewOn(cell)->Search("NameNode");
        return label && label->IsActive() ? label->Get<Text>("Text1").GetText() : "";
    };
    BaseCity& mine = *CurrentMap().GetCityInRowCol(MINE);
    CHECK(labelOn(KNIGHT) == HelperWord::GetNameUnit("Knight"));
    CHECK(labelOn(MINE) == HelperWord::GetNameCity("Gold"));
    mine.SetObjectName("Deep Delving");
    CHECK(labelOn(MINE) == "Deep Delving");
    mine.OnCapture(1);
    mine.UpdateDisplay();
    CHECK(labelOn(MINE).empty());
}

TEST_CASE("A town answers to its new owner where that is seen, and neither in the fog nor after a skipped turn") {
    constexpr RowCol NEAR{4, 5}, SKIPPED{5, 4}, FAR{11, 1};
    EditorDataVariable map = Duel();
    map.DataSetting.AdvanceSet.NoVision = false;
    for (const RowCol cell : {NEAR, SKIPPED, FAR}) map.DataMap[cell].City = {.CityType = "Gold"};
    Field field({}, std::move(map));
    CurrentMap().Vision().SetTileExplore(FAR);
    GameControlAction::Refresh();
    field.Wait(1);

    const auto answers = [&](RowCol cell) {
        CurrentMap().GetCityInRowCol(cell)->OnCapture(1);
        GameManagerAnimation::Instance().SetSkip(false);
        field.Wait(0.05f);
        return field.ViewOn(cell)->Search("MainImage")->Scale.x != 1;
    };
    CHECK(answers(NEAR));
    CHECK_FALSE(answers(FAR));
    GameManagerAnimation::Instance().SetSkip(true);
    CHECK_FALSE(answers(SKIPPED));
}

TEST_CASE("The bar drops in the frame in which the number flies up, and by that much") {
    Field field;
    const std::string before = field.HealthOn(ENEMY);
    field.Click(field.PixelOf(KNIGHT));
    field.Click(field.PixelOf(ENEMY), Input::RIGHT);
    for (int frame = 0; frame < 200 && !Stage::Instance().Search("LabelDamage"); ++frame) {
        REQUIRE(field.HealthOn(ENEMY) == before);
        field.Wait();
    }
    const int blow = std::stoi(field.Find("LabelDamage/Text").Get<Text>().GetText());
    CHECK(blow < 0);
    CHECK(std::stoi(field.HealthOn(ENEMY)) == std::stoi(before) + blow);

    field.Wait(6);
    CHECK_FALSE(Stage::Instance().Search("LabelDamage"));
}

TEST_CASE("Whoever a blow wakes speaks up after striking back") {
    EditorDataVariable map = Duel();
    map.DataMap[ENEMY].Unit->AIState = UNIT_AI_STATE::Alert;
    map.DataMap[ENEMY].Unit->AlertNumber = 2;
    map.DataSetting.ListTrigger = {{.ListCondition = {TriggerConditionAlert{2}},
                                    .ListEffect = {TriggerEffectDialog{"Warrior", PLAYER_COLOR::Red}}}};
    Field field({}, std::move(map));
    const std::string before = field.HealthOn(KNIGHT);
    field.Click(field.PixelOf(KNIGHT));
    field.Click(field.PixelOf(ENEMY), Input::RIGHT);
    bool hasStruckBack = false;
    for (int frame = 0; !field.Find("DialogLeft").IsActiveInScene(); ++frame) {
        REQUIRE(frame < 300);
        hasStruckBack |= field.HealthOn(KNIGHT) != before;
        field.Wait();
    }
    CHECK(hasStruckBack);
}

TEST_CASE("The bar over a unit shows at once what its items give") {
    Field field;
    BaseUnit& knight = *CurrentMap().GetUnitInRowCol(KNIGHT);
    const std::string bare = field.HealthOn(KNIGHT);
    PlayerOf(0).AddItem("TravelCloak");
    CurrentGame().Action.AddItemToUnit(knight, 2, "TravelCloak");
    field.Wait();
    CHECK(field.HealthOn(KNIGHT) != bare);
    CHECK(field.HealthOn(KNIGHT) == std::to_string(knight.GetCurrentHealth()));
    CurrentGame().Action.RemoveItemFromUnit(knight, 2);
    field.Wait();
    CHECK(field.HealthOn(KNIGHT) == bare);
}

TEST_CASE("A selected unit's new boots take it further at once, and who changes sides is counted there") {
    EditorDataVariable map = Duel();
    map.DataMap[{4, 4}].Unit = {.UnitType = "Warrior", .Color = PLAYER_COLOR::Blue};
    Field field({}, std::move(map));
    const auto reach = [] { return CurrentGame().Stage.ListMoveTile().size(); };
    const auto population = [&] { return field.Find("TopBar/Canvas/Image (3)/TextPopulation").Get<Text>().GetText(); };
    field.Click(field.PixelOf(KNIGHT));
    field.Press('2');
    const SPELL_ACTIVE aimed = CurrentGame().Stage.SpellInUse();
    const std::size_t reachBefore = reach();
    const std::string populationBefore = population();

    CurrentGame().Action.AddItemToUnit(*CurrentMap().GetUnitInRowCol(KNIGHT), 2, "Boots");
    CurrentMap().GetUnitInRowCol({4, 4})->ChangeColor(PLAYER_COLOR::Red, false);
    field.Wait(0.1f);
    CHECK(reach() > reachBefore);
    CHECK(population() != populationBefore);
    CHECK(CurrentGame().Stage.SpellInUse() == aimed);
}

TEST_CASE("A dragon is drawn as large as it is fat, also in the colour of a new owner") {
    EditorDataVariable map = Duel();
    map.DataMap[ENEMY].Unit = {.UnitType = "DragonFat", .Color = PLAYER_COLOR::Red};
    Field field({}, std::move(map));
    BaseUnit& dragon = *CurrentMap().GetUnitInRowCol(ENEMY);
    const auto sizeOf = [&] { return field.ViewOn(ENEMY)->Search("MainImage")->Scale.x; };
    const auto ownerOf = [&] { return field.ViewOn(ENEMY)->Search("Owner")->Get<Image>().Tint; };
    const float lean = sizeOf();
    CHECK(ownerOf() == ConfigGame::DIC_PLAYER_COLOR[PLAYER_COLOR::Red]);

    dragon.AddUpgradeSpe(UPGRADE_UNIT_SPE::DragonFat_DragonFatSkin_Big);
    dragon.AddBuff({.BuffType = BUFF_TYPE::DragonFat, .PlayerIndex = 1, .Turn = 3, .Stack = 6});
    CurrentGame().Action.MapObjectUseSpell(dragon, {SPELL_ACTIVE::Stay}, {});
    field.Wait(1);
    CHECK(sizeOf() == doctest::Approx(lean + 0.2f));

    dragon.ChangeColor(PLAYER_COLOR::Blue, false);
    field.Wait(1);
    CHECK(sizeOf() == doctest::Approx(lean + 0.2f));
    CHECK(ownerOf() == ConfigGame::DIC_PLAYER_COLOR[PLAYER_COLOR::Blue]);
}

TEST_CASE("A slow tap of a finger gives its order like a quick one") {
    Field field({.IsTouch = true});
    const BaseUnit& enemy = *CurrentMap().GetUnitInRowCol(ENEMY);
    const int health = enemy.GetCurrentHealth();
    field.Touch(field.PixelOf(KNIGHT));
    field.Lift();

    field.Touch(field.PixelOf(ENEMY), 1);
    field.Lift();
    CHECK(enemy.GetCurrentHealth() < health);
}

TEST_CASE("A pinch zooms by as much as the fingers part, taps nothing, and survives two fingers on one point") {
    Field field({.IsTouch = true});
    const float before = field.CellPixels();
    field.SetFinger(1, MIDDLE);
    field.Touch(MIDDLE, 0.1f);
    for (float gap = 100; gap <= 150; gap += 5) {
        field.SetFinger(1, MIDDLE + Vector2{gap, 0});
        field.Wait();
    }
    field.Lift();
    field.Wait(1);
    CHECK(field.CellPixels() == doctest::Approx(before * 1.5f));
    CHECK_FALSE(field.HasSelection());
}

TEST_CASE("The queue goes on when its glide is replaced, and when an element is hidden as it appears") {
    Field field;
    GameManagerAnimation& queue = GameManagerAnimation::Instance();
    BaseElement& fire = CurrentMap().InitElement({3, 3}, {.ElementType = ELEMENT_TYPE::Fire_1});
    queue.MoveCameraAnimation({11, 11});
    queue.AddManual([&fire](auto done) {
        fire.OnAnimationStart(done, false);
        fire.SetDisplayObject(false);
    });
    field.Screen().MoveToMapPosition(ENEMY, {});
    field.Wait(3);
    CHECK_FALSE(queue.InAnimation());
    CHECK((field.PixelOf(ENEMY) - MIDDLE).Length() < 1);
}

TEST_CASE("A fire that is put out while it flares up leaves no picture") {
    Field field;
    const auto countPictures = [&] { return field.Find("MapHolder").Children().size(); };
    const std::size_t before = countPictures();
    PlaceElement(ELEMENT_TYPE::Fire_1, {3, 3}, PLAYER_COLOR::Default, 0);
    field.Wait();
    CHECK(countPictures() == before + 1);
    CurrentMap().RemoveElementByType({3, 3}, ELEMENT_TYPE::Fire_1);
    field.Wait(2);
    CHECK(countPictures() == before);
}

TEST_CASE("An enemy in the fog is not shown until a step brings it into sight") {
    constexpr RowCol FAR{5, 11};
    EditorDataVariable map = Duel();
    map.DataSetting.AdvanceSet.NoVision = false;
    map.DataSetting.ListPlayerSetting[1].IsAI = true;
    map.DataMap[FAR].Unit = std::exchange(map.DataMap[ENEMY].Unit, {});
    Field field({}, std::move(map));
    CHECK_FALSE(field.ViewOn(FAR));

    field.Click(field.PixelOf(KNIGHT));
    field.Click(field.PixelOf({5, 9}), Input::RIGHT);
    field.Wait(2);
    CHECK(field.ViewOn(FAR));
}

TEST_CASE("While a line waits that a step has brought about, nobody stands on ground that is still black") {
    constexpr RowCol GOAL{5, 7};
    EditorDataVariable map = Duel();
    map.DataSetting.AdvanceSet.NoVision = false;
    map.DataSetting.ListPlayerSetting[1].IsAI = true;
    const auto enemy = std::exchange(map.DataMap[ENEMY].Unit, {});
    for (int col = 8; col < 12; ++col) map.DataMap[{5, col}].Unit = enemy;
    const TriggerConditionMoveUnit step{.NoNeedUnit = true,
                                        .Color = PLAYER_COLOR::Blue,
                                        .ListColor = TriggerColors{{PLAYER_COLOR::Blue}},
                                        .ListTile = {{GOAL.Row, GOAL.Col}}};
    const TriggerEffectDialog line{"Knight", PLAYER_COLOR::Blue, {{GAME_LANGUAGE::English, "Who is there?"}}};
    map.DataSetting.ListTrigger = {{.ListCondition = {step}, .ListEffect = {line}}};
    Field field({}, std::move(map));

    field.Click(field.PixelOf(KNIGHT));
    field.Click(field.PixelOf(GOAL), Input::RIGHT);
    field.Wait(2);
    REQUIRE(field.Find("DialogLeft").IsActiveInScene());
    int inTheDark = 0;
    for (int col = 8; col < 12; ++col) {
        if (CurrentMap().GetTileInRowCol({5, col}).Fog() != TILE_FOG::Hidden) continue;
        ++inTheDark;
        CHECK_FALSE(field.ViewOn({5, col}));
    }
    CHECK(inTheDark > 0);
}

TEST_CASE("The next person never sees whom only the last one may see, also while the map changes") {
    EditorDataVariable map = Duel();
    map.DataSetting.AdvanceSet.NoVision = false;
    map.DataMap[ENEMY].Unit.reset();
    TriggerConditionTurnStart start{.Turn = 1};
    start.ListColor = {{PLAYER_COLOR::Red}};
    map.DataSetting.ListTrigger = {
        {.ListCondition = {start}, .ListEffect = {TriggerEffectChangeTile{{{2, 2}}, TILE_TYPE::Hill}}}};
    Field field({}, std::move(map));
    CHECK(field.ViewOn(KNIGHT));

    CurrentGame().EndHumanTurn();
    field.Wait();
    CHECK_FALSE(field.ViewOn(KNIGHT));
}

TEST_CASE("Of an invisible unit only its own side sees anything, also when both sides are persons") {
    EditorDataVariable map = Duel();
    map.DataSetting.UnitTable = ConfigUnit::Instance().GetDicUnitBase();
    map.DataSetting.UnitTable->at("Warrior").NeedDisplayName = true;
    Field field({}, std::move(map));
    const auto shows = [&](std::string_view part) { return field.ViewOn(ENEMY)->Search(part)->IsActiveInScene(); };
    CHECK(shows("NameNode"));

    CurrentMap().GetUnitInRowCol(ENEMY)->AddBuff(ManagerBuff::Create(BUFF_TYPE::GhostInvisible, 0, 1, 2, 1));
    CurrentMap().UpdateDisplay();
    for (const char* part : {"Figure", "HealthBar", "NameNode"}) CHECK_FALSE(shows(part));
    field.Click(field.PixelOf(ENEMY));
    CHECK_FALSE(field.HasSelection());

    CurrentGame().EndHumanTurn();
    field.Wait(1);
    for (const char* part : {"Figure", "HealthBar", "NameNode"}) CHECK(shows(part));
}

TEST_CASE("A save that cannot be read says so and leads back to the main menu") {
    TestApplication application;
    const ExpectedLog log{"refused"};
    MyGameManager::Instance().SetStartMode(START_MODE::SaveGame);
    MyGameManager::Instance().SetLoadFile("Missing");
    ManagerScene::Instance().LoadScene("PlayScene");
    application.Wait(1.5f);
    CHECK(Stage::Instance().Search("NodeTip"));
    application.Wait(2);
    CHECK(ManagerScene::Instance().CurrentSceneName == "MainScene");
}
