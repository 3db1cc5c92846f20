#include "core/ConfigWord.h"
#include "core/ManagerUI.h"
#include "editor/ConfigEditorMap.h"
#include "editor/ManagerTrigger.h"
#include "editor/MyEditorManager.h"
#include "engine/base/Strings.h"
#include "engine/templates/TextCheck.h"
#include "engine/widgets/InputField.h"
#include "playtest/TestGame.h"
#include "screens/TestApplication.h"
#include "ui/editor/EditorMapView.h"
#include "ui/editor/UISceneEditor.h"

namespace {

using enum PLAYER_COLOR;

const std::string GROUPS = "EditorSceneTrigger/Canvas/Image/";
const std::string TRIGGERS = "EditorSceneTrigger/Canvas/Image (2)/";
const std::string PARTS = "EditorSceneTrigger/Canvas/Image (1)/";
const std::string FORM = "Side/Form/TriggerForm/";

constexpr RowCol NORTH{5, 6};
constexpr RowCol SOUTH{6, 6};

// The editor on a small map, with the trigger screen open on one new trigger.
class TriggerAuthor : public TestApplication {
public:
    explicit TriggerAuthor(GAME_LANGUAGE language = GAME_LANGUAGE::English)
        : TestApplication({}, {.IsFirst = false, .Language = language}) {
        REQUIRE(MapFile::Write("Plain", TestGame::Plain()));
        Load("Plain");
        ToggleScreen();
        Tap("Group (0)");
        Tap(TRIGGERS + "Button");
        Tap("Trigger (0)");
    }

    static std::vector<TriggerInfo>& Triggers() { return CurrentEditor().GetTriggerData(); }
    static std::string PathOf(const std::string& map) {
        return ConfigEditorMap::GetMapLocaltion(map, MAP_LOCATION::Own);
    }

    void Load(const std::string& map) {
        MyEditorManager::Instance().SetStartMode(EDITOR_START_MODE::MapFile);
        MyEditorManager::Instance().LoadFile = PathOf(map);
        Open("EditorScene");
        Wait(1);
    }
    void ToggleScreen() { Tap("EditorSceneTop/Canvas/Panel/Button (4)"); }

    void Enter(const std::string& field, const std::string& text) {
        Tap(field);
        for (InputField& input = Find(field).Get<InputField>(); !input.GetText().empty();) Press('\b'), Press(127);
        Type(text);
    }
    void Answer(const std::string& button, const std::string& text) {
        Tap(button);
        Enter("Rename/Canvas/InputField", text);
        Tap("Rename/Canvas/Button");
    }

    // These add a part of the kind at that place of the picker, and leave it selected.
    void AddCondition(int kind) {
        Add("Button (1)", Format("Condition ({0})", Triggers()[0].ListCondition.size()), kind);
    }
    void AddEffect(int kind) { Add("Button (3)", Format("Effect ({0})", Triggers()[0].ListEffect.size()), kind); }
    void ChooseKind(int kind) { Tap(Format("Kinds/Options/List/Button ({0})", kind)); }

    void Fill(const std::string& row, const std::string& text) { Enter(FORM + row + "/InputField", text); }
    void Switch(const std::string& row) { Tap(FORM + row + "/Button"); }
    void Choose(const std::string& row, int index) { Tap(Format("{0}{1}/List/Button ({2})", FORM, row, index)); }
    void Choose(const std::string& row, PLAYER_COLOR color) { Choose(row, static_cast<int>(color) + 1); }
    void PickUnit(const std::string& row, const std::string& unitType) {
        Tap(FORM + row + "/Button");
        Tap("PickObjectImage/Canvas/List/Viewport/Content/" + unitType);
        Tap("PickObjectImage/Canvas/ButtonOk");
    }
    void PickCells(const std::string& button, std::initializer_list<RowCol> cells) {
        Tap(FORM + "AREA/" + button);
        EditorMapView& map = UISceneEditor::Current().MapView();
        map.MoveToMapPosition(SOUTH);
        Wait(1);
        for (const RowCol cell : cells) Click(map.ScreenPositionOf(cell));
    }

private:
    void Add(const std::string& button, const std::string& row, int kind) {
        Tap(PARTS + button);
        Tap(row);
        ChooseKind(kind);
    }
};

TriggerColors Colors(std::initializer_list<PLAYER_COLOR> colors) { return std::vector(colors); }

// Changes the one part of the trigger into the kind, fills its screen and leaves that screen again.
template <class Record>
void CheckScreen(TriggerAuthor& author, int kind, const Record& expected, const std::function<void()>& fill) {
    CAPTURE(kind);
    author.ChooseKind(kind);
    fill();
    author.Tap("Side/Title");
    CheckTexts(Stage::Instance().Root());

    const TriggerInfo& trigger = author.Triggers()[0];
    if constexpr (std::is_constructible_v<TriggerCondition, Record>)
        CHECK((std::get<Record>(trigger.ListCondition[0]) == expected));
    else
        CHECK((std::get<Record>(trigger.ListEffect[0]) == expected));
    CHECK((MapFile::Write("Check", MyEditorManager::Instance().GetData()) &&
           MapFile::Read(author.PathOf("Check"))->DataSetting.ListTrigger == author.Triggers()));
}

}  // namespace

TEST_CASE("Each kind of condition is filled in on its screen and kept by the map file") {
    TriggerAuthor author;
    author.AddCondition(0);
    CheckScreen(author, 0, TriggerConditionTurnStart{3, Red, Colors({Blue, Red})}, [&] {
        author.Fill("TURN", "3");
        author.Choose("PLAYERS", Red);
        author.Fill("TURN", "many");
    });
    CheckScreen(author, 1, TriggerConditionTurnEnd{0, Blue, Colors({})}, [&] { author.Choose("PLAYERS", Blue); });
    CheckScreen(author, 2, TriggerConditionAlert{2}, [&] {
        author.Tap(FORM + "ALERTNUMBER/Minus");
        author.Tap(FORM + "ALERTNUMBER/Plus");
    });
    CheckScreen(author, 3, TriggerConditionUnitDie{"Archer", Blue, Colors({Blue})},
                [&] { author.PickUnit("UNIT", "Archer"); });
    CheckScreen(author, 4, TriggerConditionCaptureCity{true, Red, Colors({Red}), {{6, 6}}}, [&] {
        author.Choose("CAPTORS", Red);
        author.PickCells("ButtonAdd", {NORTH, SOUTH});
    });
    CheckScreen(author, 5, TriggerConditionMoveUnit{false, "Archer", Blue, Colors({Blue}), {{6, 6}}}, [&] {
        author.Switch("NOUNIT");
        author.PickUnit("UNIT", "Archer");
        author.PickCells("ButtonAdd", {NORTH, SOUTH, NORTH});
        author.PickCells("ButtonRemove", {NORTH});
    });
    CheckScreen(author, 6, TriggerConditionLevelUnit{true, "", Blue, Colors({Blue}), 4}, [&] {
        CHECK(CurrentEditor().Stage.Stage() == EDITOR_CONTROL_STAGE::SelectTarget);
        author.Switch("NOUNIT");
        author.PickUnit("UNIT", "Archer");
        author.Switch("NOUNIT");
        author.Fill("UNITLEVEL", "4");
    });
    CheckScreen(author, 7, TriggerConditionNumber{"Wolves", true, true, false, -2}, [&] {
        author.Fill("COUNTERNAME", "Wolves");
        author.Choose("COMPARE", 0);
        author.Fill("NUMBER", "-2");
    });
}

TEST_CASE("Each kind of effect is filled in on its screen and kept by the map file") {
    using enum GAME_LANGUAGE;
    TriggerAuthor author(ChineseSimple);
    author.AddEffect(0);
    CheckScreen(author, 0, TriggerEffectIntroduction{{{English, "Hold"}}}, [&] {
        author.Enter(FORM + "Words", "守住");
        author.Choose("TEXT", 0);
        author.Enter(FORM + "Words", "Hold");
        author.Choose("TEXT", 1);
        author.Enter(FORM + "Words", "");
    });
    CheckScreen(author, 1, TriggerEffectDialog{"Archer", Red, {{ChineseSimple, "站住"}}, true}, [&] {
        author.PickUnit("SPEAKER", "Archer");
        author.Choose("OWNER", Red);
        author.Switch("EFFECT_MOVECAMERA");
        author.Enter(FORM + "Words", "站住");
    });
    CheckScreen(author, 2, TriggerEffectMoveCamera{"", Default, {{5, 6}}},
                [&] { author.PickCells("ButtonAdd", {SOUTH, NORTH}); });
    for (const int kind : {3, 4}) {
        author.ChooseKind(kind);
        CHECK_FALSE(author.Find("Side").IsActive());
    }
    CheckScreen(author, 5, TriggerEffectAlert{7}, [&] { author.Fill("ALERTNUMBER", "7"); });
    CheckScreen(author, 6, TriggerEffectAddResource{Blue, Colors({Blue}), GAME_RESOURCE::Mana, -50}, [&] {
        author.Choose("RESOURCE", 3);
        author.Fill("AMOUNT", "-50");
    });
    CheckScreen(author, 7, TriggerEffectAddItem{Blue, Colors({Blue}), "Sword1"}, [&] {
        author.Tap(FORM + "ITEM/Button");
        author.Tap("NodeItemInfo/Buttons/Button");
    });
    CheckScreen(author, 8, TriggerEffectCreateUnit{"", Red, 2, {}, false, UNIT_AI_STATE::Wander}, [&] {
        author.Choose("OWNER", Red);
        author.Fill("AMOUNT", "2");
        author.Choose("AISTATE", 2);
    });
    CheckScreen(author, 9, TriggerEffectChangeTile{{{5, 6}, {6, 6}}, TILE_TYPE::Hill, false}, [&] {
        author.Tap(FORM + "TERRAIN/List/ButtonObjectCard (2)");
        author.PickCells("ButtonAdd", {NORTH, SOUTH});
    });
    CheckScreen(author, 10, TriggerEffectChangeColor{Red, Green, true, true, false}, [&] {
        author.Choose("COLOR1", Red);
        author.Choose("COLOR2", Green);
        author.Switch("HAVEAREA");
    });
    CheckScreen(author, 11, TriggerEffectCompleteTask{1}, [&] { author.Tap(FORM + "TASK/Plus"); });
    CheckScreen(author, 12, TriggerEffectTurnTrigger{true, "Gate"}, [&] {
        author.Fill("TRIGGERNAME", "Gate");
        author.Switch("SWITCHTO");
    });
    CheckScreen(author, 13, TriggerEffectChangeSpell{.Color = Blue, .ListColor = Colors({Blue})}, [&] {
        const auto& effect = std::get<TriggerEffectChangeSpell>(author.Triggers()[0].ListEffect[0]);
        const auto slots = {"ButtonActive", "ButtonPassive", "ButtonAura", "ButtonAttribute"};
        author.Choose("CHANGE", 1);
        for (const char* slot : slots) {
            author.Tap(FORM + "Spells/" + slot);
            author.Tap("PickSpell/Canvas/ButtonOk");
        }
        CHECK((effect.SpellActive && effect.SpellPassive && effect.SpellAura && effect.SpellAttribute));
        author.Switch("DELETEMODE");
        for (const char* slot : slots) author.Tap(FORM + "Spells/" + slot);
    });
    CheckScreen(author, 14, TriggerEffectChangeNumber{"", true, false, false, 0}, [&] { author.Choose("CHANGE", 0); });
}

TEST_CASE("A new condition leaves the open one and its pick of cells alone, which starts anew with its kind") {
    TriggerAuthor author;
    author.AddCondition(5);
    author.PickCells("ButtonAdd", {NORTH});
    for (int i = 0; i < 9; ++i) author.Tap(PARTS + "Button (1)");
    author.Click(UISceneEditor::Current().MapView().ScreenPositionOf(SOUTH));
    const TriggerCondition& open = author.Triggers()[0].ListCondition[0];
    CHECK(std::get<TriggerConditionMoveUnit>(open).ListTile.size() == 2);
    author.ChooseKind(5);
    CHECK((open == ManagerTrigger::GetNewCondtion(TRIGGER_CONDITION::MoveUnit)));
}

TEST_CASE("Triggers are renamed, copied, grouped and deleted") {
    TriggerAuthor author;
    const auto listed = [&] {
        std::vector<std::string> names;
        for (const TriggerInfo& trigger : author.Triggers()) names.push_back(trigger.Group + ":" + trigger.Name);
        return Join(names, " ");
    };
    author.Answer("Settings/INFO_CHANGENAME", "Gate");
    author.Tap("Settings/INFO_RANDOMEFFECT/Button");
    author.Answer(TRIGGERS + "Button (5)", "Gate");
    CHECK(author.Triggers().at(1).RandomNumber == 1);

    author.Answer(TRIGGERS + "Button (6)", "Act");
    CHECK(listed() == ":Gate :Gate_c");
    author.Answer(GROUPS + "Button", "Act");
    author.Answer(TRIGGERS + "Button (6)", "Act");
    author.Tap("Group (1)");
    author.Tap("Trigger (0)");
    author.Answer(GROUPS + "Button (1)", "");
    author.Answer(GROUPS + "Button (1)", "Siege");
    author.Tap("Settings/INFO_REPEAT/Button");
    CHECK(listed() == "Siege:Gate :Gate_c");

    for (int i = 0; i < 2; ++i) author.ToggleScreen();
    author.Tap("Group (1)");
    author.Tap(GROUPS + "Button (2)");
    author.Tap("Group (0)");
    author.Tap("Trigger (1)");
    author.Tap(TRIGGERS + "Button (2)");
    CHECK(listed() == ":Gate");
}

TEST_CASE("A trigger that was built, reordered and saved in the editor fires in a game") {
    TriggerAuthor author;
    author.AddCondition(0);
    author.AddEffect(4);
    author.Tap("Effect (0)");
    author.AddEffect(8);
    author.PickUnit("UNIT", "Archer");
    author.PickCells("ButtonAdd", {NORTH});
    author.Tap("Effect (1)/Up");
    author.Fill("AMOUNT", "1");
    author.Tap("Effect (0)/Down");
    author.Tap("Effect (0)");
    author.Tap(PARTS + "Button (4)");
    REQUIRE(author.Triggers()[0].ListEffect.size() == 1);
    CHECK(std::get<TriggerEffectCreateUnit>(author.Triggers()[0].ListEffect[0]).Amount == 1);

    const std::vector<TriggerInfo> built = author.Triggers();
    REQUIRE(MyEditorManager::Instance().SaveGame("Ambush"));
    author.Load("Ambush");
    CHECK((author.Triggers() == built));

    EditorDataVariable map = TestGame::Plain();
    map.DataSetting.ListTrigger = MapFile::Read(author.PathOf("Ambush"))->DataSetting.ListTrigger;
    MyGameManager::Instance().SetEditorData(std::move(map));
    MyGameManager::Instance().SetStartMode(START_MODE::MapFile);
    author.Open("PlayScene");
    author.Wait(3);
    const BaseUnit* unit = CurrentMap().GetUnitInRowCol(NORTH);
    REQUIRE(unit);
    CHECK(unit->Info().UnitType == "Archer");
}
