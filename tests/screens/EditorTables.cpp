#include "core/HelperWord.h"
#include "core/ManagerUI.h"
#include "editor/MyEditorManager.h"
#include "engine/templates/TextCheck.h"
#include "engine/widgets/InputField.h"
#include "engine/widgets/ScrollView.h"
#include "playtest/TestGame.h"
#include "screens/TestApplication.h"
#include "ui/play/UIScenePlay.h"
#include "upgrades/ManagerUpgradeKnowledge.h"

namespace {

using enum GAME_ATTRIBUTE;

// In the editor, on the map "Mine": two castles, and two player slots of which the second is a computer's.
class TableAuthor : public TestApplication {
public:
    static constexpr RowCol CASTLE{4, 4};

    TableAuthor() {
        EditorDataVariable map = TestGame::Plain();
        TestGame::AddCastle(map, CASTLE, PLAYER_COLOR::Blue);
        map.DataSetting.MapType = GAME_MAP_TYPE::Custom;
        map.DataSetting.ListPlayerSetting.pop_back();
        map.DataSetting.ListPlayerSetting[1].IsAI = true;
        REQUIRE(MapFile::Write("Mine", map));
        MyEditorManager::Instance().LoadFile = PATH;
        MyEditorManager::Instance().SetStartMode(EDITOR_START_MODE::MapFile);
        Open("EditorScene");
    }

    static constexpr const char* PATH = "/Map/Mine.map";
    static const GameSetting& Setting() { return CurrentEditor().GameSetting(); }

    // A node of the topmost popup, scrolled into view. The path's first name may lie at any depth.
    Node& InPopUp(const std::string& path) {
        Node* node = ManagerUI::Instance().PopUpLayer().Children().back()->Search(path);
        REQUIRE_MESSAGE(node, "the popup has no ", path);
        for (Node* above = node; above; above = above->Parent())
            if (above->Name == "Viewport") above->Parent()->Get<ScrollView>().ScrollIntoView(*node);
        return *node;
    }

    void Taps(std::initializer_list<std::string> paths) {
        for (const std::string& path : paths) {
            Click(InPopUp(path));
            Wait(0.27f);
        }
    }

    // The field keeps the focus, as it does when an author goes on to the next control.
    void Enter(const std::string& path, const std::string& text) {
        Click(InPopUp(path));
        InPopUp(path).Get<InputField>().SetText("");
        Type(text);
    }

    void Start(POPUP_NAME popUp) {
        ManagerUI::Instance().StartPopUp(popUp);
        Wait();
    }

    void SwitchOn(POPUP_NAME list) {
        Start(list);
        Taps({"ButtonEdit", "Canvas/Button"});
    }
};

}  // namespace

TEST_CASE("A map's own unit, item, race and presets are made by clicks, saved, and played") {
    TableAuthor author;

    author.SwitchOn(POPUP_NAME::DataUnitList);
    author.Taps(
        {"ButtonAdd", "Custom0", "Card", "Bear", "ButtonOk", "Active/Slot0", "AimShoot", "ButtonOk", "ButtonName"});
    author.Enter("Name", "Bruin");
    author.Taps({"ButtonOk"});
    author.Enter("Health/Field", "777");
    author.Taps({"ButtonOk", "ButtonClose"});

    author.SwitchOn(POPUP_NAME::DataItemList);
    author.Taps({"ButtonAdd", "Custom0", "Level1"});
    author.Enter("Normal/List/Viewport/Content/Vision/Field", "3");
    author.Taps({"ButtonOk", "ButtonClose"});

    author.SwitchOn(POPUP_NAME::DataRaceList);
    author.Taps({"CustomA", "Hero/Add", "Custom0", "ButtonOk", "Unit/Add", "Knight", "ButtonOk", "Unit/Add", "Warrior",
                 "ButtonOk", "Magic/Add", "ButtonOk", "ButtonOk", "ButtonClose"});
    CHECK(author.Setting().RaceTable->at("CustomA").ListUnit == ConfigRace::Keys{"Warrior", "Knight"});

    author.SwitchOn(POPUP_NAME::DataCityList);
    author.Taps({"Castle"});
    author.Enter("Gold/Field", "500");
    author.Taps({"ButtonOk", "ButtonClose"});

    author.Start(POPUP_NAME::PlayerSetting);
    for (int i = 0; i < 4; ++i) author.Taps({"Player0/Race", "Player1/Race"});
    author.Taps({"Player0/Race", "ButtonOk"});
    author.Start(POPUP_NAME::PlayerSetting);
    author.Enter("Player0/Gold", "900");
    author.Enter("Player0/Hammer", "900");
    author.Enter("Player1/Gold", "900");
    author.Taps({"Player0/PresetKnowledge", "Button_Battle_1", "Buttons/Button", "ButtonBack"});
    author.Taps({"Player0/PresetHammer", "NodeItemInfoUpgrade/Buttons/Button", "Warrior/Panel (4)/Image (0)", "Custom0",
                 "Buttons/Button", "ButtonBack", "ButtonOk"});

    author.Start(POPUP_NAME::MapWinCondition);
    author.Taps({"AllUnit", "ButtonOk"});
    author.Start(POPUP_NAME::MapInfo);
    author.Enter("InputField", "Bears!");
    author.Taps({"ButtonOk"});
    REQUIRE_FALSE(ManagerUI::Instance().IsHavePopUp());

    REQUIRE(MyEditorManager::Instance().SaveGame("Mine"));
    const EditorDataVariable saved = MapFile::Read(TableAuthor::PATH).value();
    CHECK((saved == MyEditorManager::Instance().GetData()));
    CHECK(saved.DataControl.MapInfo == "Bears!");

    author.Open("CustomMapScene");
    author.Tap("CanvasBase/Button (3)");
    author.Wait(6);
    REQUIRE(ManagerScene::Instance().CurrentSceneName == "PlayScene");
    CHECK(CurrentSetting().WinCondition == WIN_CONDITION::AllUnit);
    CHECK(ManagerUpgradeKnowledge::Instance().GetUnlockNumber(0) == 1);

    CurrentPlayUI().SetToMapPosition(TableAuthor::CASTLE);
    const auto recruit = [&author](const std::string& panel, RowCol cell) -> const BaseUnit& {
        author.Tap(panel);
        author.Drag(author.Find("UnitRecruit/Canvas/Panel (1)/Panel/Node (0)").WorldRect().Centre(),
                    CurrentPlayUI().ScreenPositionOf(cell));
        author.Wait(1);
        REQUIRE(CurrentMap().GetUnitInRowCol(cell));
        return *CurrentMap().GetUnitInRowCol(cell);
    };
    const BaseUnit& footman = recruit("Node1/Button", {4, 5});
    CHECK(footman.GetAttribute(Vision) ==
          ConfigUnit::Instance().GetUnitConstantData("Warrior").GetAttribute(Vision) + 3);
    CHECK(CurrentGame().Player.GetPlayerData(0).UpgradeHammer.at("Warrior")[0] == 0);

    const BaseUnit& bruin = recruit("Node2/Button", {4, 3});
    CHECK(bruin.DataVariable().Name == "Bruin");
    CHECK(bruin.GetAttribute(Health) == 777);
    CHECK(ConfigUnit::Instance().GetImageName(bruin.Info().UnitType) == "Unit_Bear");

    CurrentGame().EndHumanTurn();
    TestGame::Settle();
    CHECK(CurrentGame().Player.GetPlayerData(1).Race == "CustomA");
    CHECK_FALSE(CurrentMap().GetPlayerUnitList(1).empty());
    CHECK(CurrentGame().Player.GetPlayerData(0).Gold > 1000);

    author.Open("GameEndScene");
    for (const auto& [row, isShown] : {std::pair(2, true), {3, false}})
        CHECK(author.Find(Format("CanvasGameEnd/Image (7)/Panel (1)/Image ({0})", row)).IsActive() == isShown);
}

TEST_CASE("A row editor mends what is typed, and changes the map only on OK") {
    TableAuthor author;
    author.SwitchOn(POPUP_NAME::DataUnitList);
    const auto warrior = [&author] { return author.Setting().UnitTable->at("Warrior"); };
    const UnitDataConstant packaged = warrior();

    author.Taps({"Warrior", "BoolNoMove/Button"});
    author.Enter("Health/Field", "1");
    author.Taps({"ButtonClose"});
    CHECK((warrior() == packaged));

    author.Taps({"Warrior"});
    for (const auto& [row, text] : {std::pair("Price", "abc"), {"Attack", "-5"}, {"Health", ""}, {"Scale", "53"}})
        author.Enter(Format("Numbers/{0}/Field", row), text);
    author.Taps({"Card"});
    CHECK(author.InPopUp("Scale/Field").Get<InputField>().GetText() == "53");
    author.Taps({"ButtonOk"});
    CHECK(warrior().GetAttribute(Price) == 1);
    CHECK(warrior().GetAttribute(Attack) == 0);
    CHECK(warrior().GetAttribute(Health) == packaged.GetAttribute(Health));

    author.Taps({"Warrior", "ButtonReset", "ButtonOk"});
    CHECK((warrior() == packaged));

    author.Taps({"ButtonAdd", "ButtonAdd", "ButtonDelete", "Custom0", "Archer", "ButtonAdd"});
    CHECK(author.Setting().UnitTable->Keys().back() == "Custom0");
    CHECK_FALSE(author.Setting().UnitTable->contains("Archer"));
    CheckTexts(Stage::Instance().Root());

    author.Taps({"ButtonEdit", "Canvas/Button"});
    CHECK_FALSE(author.Setting().UnitTable);
}

TEST_CASE("What a row of units, races or items lists is added, replaced and taken away one by one") {
    TableAuthor author;
    author.SwitchOn(POPUP_NAME::DataUnitList);
    author.Taps({"ButtonAdd", "Custom0", "Attribute/Slot0", "HillGoat", "ButtonOk"});
    for (const auto& [slot, aura] : {std::pair(0, "Taunt"), {1, "Horn"}, {2, "WarDrum"}, {0, "KingRing"}})
        author.Taps({Format("Aura/Slot{0}", slot), aura, "ButtonOk"});
    author.Taps({"Spells/ButtonDelete", "Aura/Slot1", "Aura/Slot3", "ButtonOk", "ButtonClose"});
    const UnitDataConstant& unit = author.Setting().UnitTable->at("Custom0");
    CHECK((unit.SpellAttributeList == std::vector{SPELL_ATTRIBUTE::HillGoat}));
    CHECK((unit.SpellAuraList == std::vector{SPELL_AURA::KingRing, SPELL_AURA::WarDrum}));

    author.SwitchOn(POPUP_NAME::DataRaceList);
    author.Taps({"Human", "Unit/Add"});
    CHECK(ManagerUI::Instance().LastTip() == Word("UI_WORD_EDITORSCENE_DATARACEEDIT_TOOMANY"));
    author.Taps({"ButtonDelete", "Castle/Card1"});
    CHECK(ManagerUI::Instance().LastTip() == Word("UI_WORD_EDITORSCENE_DATARACEEDIT_NODELETE"));
    author.Taps({"Unit/List/Viewport/Content/Warrior", "Nature/Tier1/Card0"});
    author.Taps({"Nature/Tier3/Card1", "Nature/Tier3/Card0", "Nature/Tier3/Card0", "ButtonDelete"});
    for (const auto& [card, choice] : {std::pair("Unit/List/Viewport/Content/Knight", "Hamster"),
                                       {"Magic/List/Viewport/Content/GodBless", "UndeadCurse"},
                                       {"Castle/Card0", "Bear"},
                                       {"Nature/Tier0/Card0", "Cat"},
                                       {"Nature/Tier3/Card1", "Owl"}})
        author.Taps({card, choice, "ButtonOk"});
    author.Taps({"ButtonOk", "ButtonClose"});
    RaceDataConstant race = ConfigRace::Instance().GetDicRace().at("Human");
    race.ListUnit = {"Archer", "Hamster", "Barbarian", "Assassin", "Paladin", "Balloon", "Cannon", "Mage"};
    race.ListMagic.pop_back();
    race.ListMagic.insert(race.ListMagic.begin() + 1, SPELL_MAGIC::UndeadCurse);  // sorted by what they need
    race.DefendUnit[0][0] = "Bear";
    race.NatureUnit = {{{"Cat", "Archer"}, {"Assassin"}, {"Balloon", "Cannon"}, {"Owl"}}};
    CHECK((author.Setting().RaceTable->at("Human") == race));

    const std::string pick = "NodeItemInfo/Buttons/Button";
    author.SwitchOn(POPUP_NAME::DataItemList);
    author.Taps({"ButtonAdd", "Custom0", "Card", "IceArmor", pick, "Position/Armor", "Level/Level3", "Drop/Button"});
    author.Enter("Name", "Mirror");
    for (const auto& [text, answer] : {std::pair("Cold.", "ButtonOk"), {"Hot.", "ButtonNo"}}) {
        author.Taps({"ButtonInfo"});
        author.Enter("InputField", text);
        author.Taps({answer});
    }
    for (const auto& [gifts, bonus] : {std::pair("Normal", "5"), {"Set", "-7"}, {"Normal", "none"}})
        author.Enter(Format("{0}/List/Viewport/Content/Attack/Field", gifts), bonus);
    for (const auto& [slot, spell] : {std::pair("Normal/Passive", "IceArmor"),
                                      {"Normal/Aura", "Horn"},
                                      {"Set/Passive", "FireArmor"},
                                      {"Set/Aura", "KingRing"}})
        author.Taps({slot, spell, "ButtonOk"});
    author.Taps({"Normal/ButtonDelete", "Normal/Aura", "Set/ButtonDelete", "Set/Passive"});
    for (const auto& [slot, member] : {std::pair(0, "Spear"), {1, "Shovel"}, {2, "Sword2"}, {0, "Sword3"}})
        author.Taps({Format("Set/Member{0}", slot), member, pick});
    author.Taps({"Set/ButtonDeleteMember", "Set/Member1", "Set/Member3", "Custom0", pick, "ButtonOk"});
    const ItemConfig item{.ItemType = "Custom0",
                          .Position = EQUIP_POSITION::Armor,
                          .Level = 3,
                          .NoDrop = true,
                          .SpellPassive = SPELL_PASSIVE::IceArmor,
                          .ListSet = {"Sword3", "Sword2", "Custom0"},
                          .DicAttributeSet = {{Attack, -7}},
                          .SpellAuraSet = SPELL_AURA::KingRing,
                          .DisplayImage = "IceArmor",
                          .DisplayName = "Mirror",
                          .DisplayInfo = "Cold."};
    CHECK((author.Setting().ItemTable->at("Custom0") == item));
}

TEST_CASE("Hammer presets follow the levels, cost nothing and are stored at once") {
    TableAuthor author;
    author.Start(POPUP_NAME::PlayerSetting);
    author.Taps({"Player2/PresetHammer"});
    CHECK(ManagerUI::Instance().LastTip() == Word("UI_WORD_EDITORSCENE_PLAYERSETTING_NOTSTORED"));

    author.Taps({"Player0/PresetHammer"});
    const auto doubleTap = [&author](const std::string& choice) {
        author.Click(author.InPopUp("Warrior/" + choice));
        author.Taps({"Warrior/" + choice});
        return CurrentEditor().GetPlayerUpgradeUnitHammer(0, "Warrior");
    };
    CHECK(doubleTap("Panel (2)/Button (0)") == Array<int>{-1, -1, -1, -1});
    CHECK(doubleTap("Panel (1)/Button (1)") == Array<int>{-1, 1, -1, -1});
    CHECK(doubleTap("Panel (2)/Button (0)") == Array<int>{-1, 1, 0, -1});
    CHECK(doubleTap("Panel (1)/Button (0)") == Array<int>{-1, 0, 0, -1});
    author.Taps({"Warrior/Panel (0)/Button (0)", "Warrior/Panel (1)/Button (0)", "NodeItemInfoUpgrade/Buttons/Button"});
    author.Taps({"ButtonBack", "ButtonClose"});
    CHECK(CurrentEditor().GetPlayerUpgradeUnitHammer(0, "Warrior") == Array<int>{-1, -1, 0, -1});
}

TEST_CASE("Players and rules that cannot be played are not stored") {
    TableAuthor author;
    author.Start(POPUP_NAME::PlayerSetting);
    author.Taps({"Player0/Color", "ButtonOk"});
    CHECK(ManagerUI::Instance().LastTip() == Word("UI_WORD_TIPS_SAMECOLOR"));
    author.Taps({"Player0/Color", "Player0/AI", "Player2/AI", "ButtonOk"});
    CHECK(ManagerUI::Instance().LastTip() == Word("UI_WORD_EDITORSCENE_PLAYERSETTING_NEEDHUMAN"));
    for (int i = 0; i < 5; ++i) author.Taps({"Player1/Color"});
    author.Taps({"ButtonOk"});
    CHECK(ManagerUI::Instance().LastTip() == Word("UI_WORD_EDITORSCENE_PLAYERSETTING_ONETEAM"));
    author.Enter("Player5/Mana", "much");
    author.Taps({"Player1/Color", "Player0/AI", "ButtonOk", "ButtonClose"});
    CHECK(author.Setting().ListPlayerSetting.size() == 2);

    author.Start(POPUP_NAME::GameInfo);
    author.Enter("Number0/Field", "10");
    author.Enter("Number3/Field", "815");
    author.Enter("Number5/Field", "99999");
    author.Taps({"Switch8/Button", "ButtonOk"});
    author.Start(POPUP_NAME::GameInfo);
    author.Taps({"ButtonOk"});
    CHECK_FALSE(ManagerUI::Instance().IsHavePopUp());
    const AdvanceSet& rules = author.Setting().AdvanceSet;
    CHECK(rules.RateExpGod == 0.25f);
    CHECK(rules.MaxLevel == 1000);
    CHECK_FALSE(rules.NoVision);
}
