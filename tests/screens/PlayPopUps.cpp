#include "core/ConfigWord.h"
#include "core/ManagerLocalData.h"
#include "core/ManagerTexture.h"
#include "core/ManagerUI.h"
#include "engine/base/Strings.h"
#include "engine/templates/Templates.h"
#include "engine/templates/TextCheck.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Text.h"
#include "game/ConfigPrice.h"
#include "game/PlayScreen.h"
#include "objects/ConfigBuilding.h"
#include "objects/ConfigItem.h"
#include "playtest/TestGame.h"
#include "screens/TestApplication.h"
#include "ui/play/NodeInfoCard.h"
#include "upgrades/ConfigUpgradeGod.h"
#include "upgrades/ConfigUpgradeKnowledge.h"
#include "upgrades/ConfigUpgradeUnitHammer.h"

namespace {

// A small game on the screen, in the first turn of player 0.
struct Table : TestApplication {
    explicit Table(GAME_LANGUAGE language = GAME_LANGUAGE::English, EditorDataVariable map = TestGame::Plain())
        : TestApplication({}, {.IsFirst = false, .Language = language}) {
        MyGameManager::Instance().SetEditorData(std::move(map));
        MyGameManager::Instance().SetStartMode(START_MODE::MapFile);
        Open("PlayScene");
    }

    static BasePlayerObject& Person() { return CurrentGame().Player.GetPlayerObject(0); }
    static const PlayerObjectDataVariable& Stock() { return Person().DataVariable(); }
    static BaseCity& Castle(int player = 0) { return *HelperMap::GetPlayerCapital(player); }
    static void Own(GAME_RESOURCE resource, int amount) {
        Person().AddResource(resource, amount - Person().GetResource(resource));
    }

    static BaseUnit& Place(const std::string& unitType, RowCol cell) {
        BaseUnit& unit =
            CurrentMap().InitUnit(cell, {.UnitType = unitType, .Color = PLAYER_COLOR::Blue, .NeedHero = true}, true);
        GameControlAction::Refresh();
        return unit;
    }

    void OpenFor(BaseMapObject& object, KeyCode key) {
        CurrentGame().Stage.UnSelectTarget();
        CurrentGame().Stage.SelectTarget(object);
        Press(key);
    }

    ManagerUI& UI = ManagerUI::Instance();
    const ConfigPrice& Prices = ConfigPrice::Instance();
};

const std::string PICK = "PickCard/Canvas/NodeItemInfo/Buttons/Button";
const std::string CARDS = "PickCard/Canvas/Scroll View/Viewport/Content/";

}  // namespace

TEST_CASE_FIXTURE(Table, "A building is built, raised and pulled down, each only when it may be") {
    const std::string city = "UpgradeExpCity/Canvas/", buttons = city + "NodeItemInfoBig/Buttons/";
    const std::optional<CityGameBuilding>& built = Castle().DataVariable().ArrayBuilding[3];
    Castle().AddExp(100'000);
    const int price = Prices.GetPriceBuilding(0, Castle(), "Market", 0);
    Own(GAME_RESOURCE::Gold, price - 1);
    OpenFor(Castle(), 'g');
    Tap(city + "ButtonBuilding (3)");
    Tap(CARDS + "Market");
    Tap(PICK);
    CHECK(UI.LastTip() == "Not enough Gold.");
    Own(GAME_RESOURCE::Gold, price);
    Tap(PICK);
    CHECK(built == CityGameBuilding{"Market", 0});
    CHECK(Stock().Gold == 0);

    Own(GAME_RESOURCE::Gold, 5000);
    Tap(city + "ButtonBuilding (3)");
    Tap(buttons + "Button (2)");
    CHECK(UI.LastTip() == "Needs castle level 2.");
    Castle().AddExp(100'000);
    Tap(buttons + "Button (2)");
    Tap("BuildingUpgrade/Canvas/Button");
    CHECK(built == CityGameBuilding{"Market", 1});

    Tap(buttons + "Button");
    Tap("SmallConfirm/Canvas/Button");
    CHECK_FALSE(built);

    Press(KEY_ESCAPE);
    OpenFor(Castle(1), 'g');
    Tap(city + "ButtonBuilding (0)");
    CHECK_FALSE(Find(buttons + "Button").IsActive());
}

TEST_CASE_FIXTURE(Table, "A building's card has the yield that the owner's research has given it") {
    const std::string card = "UpgradeExpCity/Canvas/NodeItemInfoBig/";
    const int before = Castle().GetAttribute(GAME_ATTRIBUTE::Gold);
    CurrentGame().Action.UpgradeKnowledge(0, 0, 0, "PalaceAddGold");
    REQUIRE(Castle().GetAttribute(GAME_ATTRIBUTE::Gold) == before + 12);
    OpenFor(Castle(), 'g');
    Tap("UpgradeExpCity/Canvas/ButtonBuilding (0)");
    CHECK(Find(card + "Intro/Text (2)").Get<Text>().GetText().find("Gold +27\n") != std::string::npos);
    for (int level = 0; level < 2; ++level) Castle().AddExp(100'000);
    Own(GAME_RESOURCE::Gold, 5000);
    Tap(card + "Buttons/Button (2)");
    CHECK(Find("BuildingUpgrade/Canvas/Image (2)/Text").Get<Text>().GetText().find("Gold +37\n") != std::string::npos);
}

TEST_CASE_FIXTURE(Table, "The advisor's marks lead to a research") {
    Own(GAME_RESOURCE::Knowledge, Prices.GetPriceUpgradeKnowledge(0, "PalaceAddKnowledge"));
    PlayScreen::Current().UpdatePanels();
    CHECK(Find("ButtonAdvisorKnowledge").IsActive());
    Press('t');
    CHECK_FALSE(Find("ButtonAdvisorKnowledge").IsActive());
    Tap("Button_Production_2");
    CHECK_FALSE(UI.GetPopUp(POPUP_NAME::PickCardKnowledge));
    Tap("Button_Production_1");
    Press('t');  // must not take the grid away under the picker
    Tap(PICK);
    CHECK(Stock().UpgradeKnowledge[0][0] == "PalaceAddKnowledge");
    CHECK(Stock().Knowledge == 0);
    CHECK(Find("Button_Production_7/Image (1)").IsActive());
}

TEST_CASE_FIXTURE(Table, "The top bar is out of reach behind a picker, whatever was closed beneath it") {
    for (const POPUP_NAME name : {POPUP_NAME::MainInfoEconomy, POPUP_NAME::UpgradeKnowledge}) UI.StartPopUp(name);
    UI.ClosePopUp(POPUP_NAME::MainInfoEconomy);
    Tap("Button_Production_1");
    Tap("Button_God");
    CHECK(UI.GetPopUp(POPUP_NAME::PickCardKnowledge));
    CHECK_FALSE(UI.GetPopUp(POPUP_NAME::UpgradeGod));
}

TEST_CASE_FIXTURE(Table, "A double tap buys an open hammer choice, and a type's item is swapped with the stock") {
    const std::string hammer = "UpgradeHammer/Canvas/", row = hammer + "Scroll View/Viewport/Content/Warrior/";
    Own(GAME_RESOURCE::Hammer, 5000);
    Person().AddItem("Sword1");
    Person().AddItem("Sword2");
    Press('z');
    for (const char* choice : {"Panel (2)/Button (0)", "Panel (1)/Button (1)", "Panel (1)/Button (0)"}) {
        Click(Find(row + choice));
        Tap(row + choice);
    }
    CHECK(Stock().UpgradeHammer.at("Warrior") == Array<int>{-1, 1, -1, -1});

    Tap(row + "Panel (4)/Image (0)");
    Tap(PICK);
    Tap(hammer + "NodeItemInfoBig/Buttons/Button (2)");
    Tap(PICK);
    CHECK(Person().GetUnitItemArray("Warrior")->front() == "Sword1");
    CHECK(Person().ListItem() == std::vector<std::string>{"Sword2"});
}

TEST_CASE_FIXTURE(Table, "What the shop sells a hero can wear, and the rest can be sold") {
    BaseUnit& hero = Place("King", {3, 3});
    const std::string weapon = CurrentGame().Shop.ShopData().ArrayItem[0];
    const int price = ConfigItem::Instance().GetItemPrice(weapon);
    Own(GAME_RESOURCE::Gold, 8 * price - 1);
    for (const bool isCheap : {false, true}) {
        ManagerLocalData::Instance().SetLocalSetting({.PassShop = isCheap});
        UI.StartPopUp(POPUP_NAME::GameShop);
        Tap("GameShop/Canvas/NodeItemInfo/Buttons/Button");
        CHECK(Stock().Gold == (isCheap ? 7 : 8) * price - 1);
        Press(KEY_ESCAPE);
    }
    Own(GAME_RESOURCE::Gold, 0);

    Person().AddItem("Sword5");
    OpenFor(hero, 'q');
    Tap("InfoItemHero/Canvas/zb_2");
    Tap(PICK + " (2)");
    Tap("SmallConfirm/Canvas/Button");
    CHECK(Stock().Gold == 400);
    Tap(PICK);
    CHECK(hero.ItemArray()[1] == UnitGameItem{weapon, true});
    CHECK(Person().ListItem().empty());
    CHECK_FALSE(Find("InfoItemHero/Canvas/NodeItemInfo/Buttons/Button").IsActive());
}

TEST_CASE_FIXTURE(Table, "Whoever has fallen keeps their items and their skills, though their panel is still open") {
    Own(GAME_RESOURCE::Hammer, 5000);
    Person().AddItem("Sword1");
    Person().UpgradeUnitItemAdd("Warrior", 0, "Sword2");
    BaseUnit& hero = Place("King", {3, 3});
    BaseUnit& warrior = Place("Warrior", {3, 4});
    hero.SetItem(0, "Sword2");
    hero.SetLevelExp(1, 0);
    const auto openFallen = [&](BaseUnit& unit, KeyCode key) {
        CurrentGame().Stage.UnSelectTarget();
        CurrentGame().Stage.SelectTarget(unit);
        if (CurrentMap().IsOnMap(unit)) CurrentMap().RemoveUnit(unit);
        Press(key);
    };

    openFallen(hero, 'q');
    Tap("InfoItemHero/Canvas/zb_2");
    CHECK_FALSE(UI.GetPopUp(POPUP_NAME::PickCardItem));
    Tap("InfoItemHero/Canvas/zb_1");
    CHECK_FALSE(Find("InfoItemHero/Canvas/NodeItemInfo/Buttons/Button").IsActive());
    Press(KEY_ESCAPE);
    Press('g');
    Tap("ImageNode/Image (12)/Button");
    CHECK_FALSE(Find("UpgradeHero/Canvas/NodeItemInfoUpgrade/Buttons/Button").IsActive());
    Press(KEY_ESCAPE);

    openFallen(warrior, 'q');
    CHECK_FALSE(Find("InfoItemUnit/Canvas/Button (1)").IsActive());
}

TEST_CASE_FIXTURE(Table, "An item that has left the stock while its list was open is neither worn nor sold") {
    BaseUnit& hero = Place("King", {3, 3});
    Own(GAME_RESOURCE::Gold, 0);
    OpenFor(hero, 'q');
    for (const std::string& button : {PICK, PICK + " (2)"}) {
        Person().AddItem("Sword1");
        Tap("InfoItemHero/Canvas/zb_2");
        Person().RemoveItem("Sword1");
        Tap(button);
        Press(KEY_ESCAPE);
    }
    CHECK_FALSE(hero.ItemArray()[1]);
    CHECK(Stock().Gold == 0);
}

TEST_CASE_FIXTURE(Table, "A hero learns no more than it has points for, and can be renamed") {
    BaseUnit& hero = Place("King", {3, 3});
    hero.SetLevelExp(1, 0);
    OpenFor(hero, 'g');
    for (const char* slot : {"ImageNode/Image (12)/Button", "ImageNode/Image (13)/Button"}) {
        Tap(slot);
        Tap("UpgradeHero/Canvas/NodeItemInfoUpgrade/Buttons/Button");
    }
    CHECK(hero.DataVariable().UpgradeHeroSelect[11]);
    CHECK(hero.DataVariable().GetChosenHeroPoints().size() == 1);

    const std::string name = hero.ObjectName();
    Tap("UpgradeHero/Canvas/NodeFace/ButtonRename");
    Type(" II");
    Tap("Rename/Canvas/Button");
    CHECK(hero.ObjectName() == name + " II");
}

TEST_CASE_FIXTURE(Table, "A new hero board gives every point back, where the settings allow one") {
    BaseUnit& hero = Place("King", {3, 3});
    hero.SetLevelExp(2, 0);
    const std::vector<UPGRADE_HERO_POINT> board = hero.DataVariable().UpgradeHeroPoint;
    for (const bool isAllowed : {false, true}) {
        LocalSetting setting = ManagerLocalData::Instance().GetLocalSetting();
        setting.AdOption = isAllowed;
        ManagerLocalData::Instance().SetLocalSetting(setting);
        OpenFor(hero, 'g');
        CHECK(Find("UpgradeHero/Canvas/Button").IsActive() == isAllowed);
        if (!isAllowed) Press(KEY_ESCAPE);
    }

    Tap("ImageNode/Image (12)/Button");
    Tap("UpgradeHero/Canvas/NodeItemInfoUpgrade/Buttons/Button");
    const auto pointsLeft = [&] { return Find("ImageNode/Text").Get<Text>().GetText(); };
    CHECK(pointsLeft() == "1");
    Tap("UpgradeHero/Canvas/Button");
    CHECK(pointsLeft() == "2");
    CHECK(hero.DataVariable().GetChosenHeroPoints().empty());
    CHECK(hero.DataVariable().UpgradeHeroPoint != board);
}

TEST_CASE_FIXTURE(Table, "What a hero has worn since last turn can be exchanged with the stock or taken off") {
    const std::string sheet = "InfoItemHero/Canvas/", buttons = sheet + "NodeItemInfo/Buttons/";
    BaseUnit& hero = Place("King", {3, 3});
    hero.SetItem(0, "Sword1");
    hero.SetItem(1, "Sword2");
    Person().AddItem("Sword5");
    OpenFor(hero, 'q');
    Tap(sheet + "zb_1");
    CHECK_FALSE(Find(buttons + "Button").IsActive());

    hero.TurnCheck(GAME_TURN_CHECK::Start, 0);
    Tap(sheet + "zb_1");
    Tap(buttons + "Button (2)");
    Tap(PICK);
    CHECK(hero.ItemArray()[0] == UnitGameItem{"Sword5", true});
    CHECK(Person().ListItem() == std::vector<std::string>{"Sword1"});
    CHECK_FALSE(Find(buttons + "Button").IsActive());

    Tap(sheet + "zb_2");
    Tap(buttons + "Button");
    CHECK_FALSE(hero.ItemArray()[1]);
    CHECK(Person().ListItem() == std::vector<std::string>{"Sword2", "Sword1"});
    CHECK_FALSE(Find(buttons + "Button").IsActive());
}

TEST_CASE_FIXTURE(Table, "A unit catches up with the items of its type once, for hammers") {
    Person().UpgradeUnitItemAdd("Knight", 0, "Sword2");
    Person().UpgradeUnitItemAdd("Knight", 2, "Ring1");
    BaseUnit& knight = Place("Knight", {3, 3});
    constexpr int price = (2 * 10 + 2 * 5) * 3 / 2;  // twice what they sell for, and half as much again for a knight
    Own(GAME_RESOURCE::Hammer, price - 1);
    OpenFor(knight, 'q');
    Tap("InfoItemUnit/Canvas/Button (1)");
    CHECK(UI.LastTip() == "Not enough Hammers.");
    CHECK_FALSE(knight.ItemArray()[0]);

    Own(GAME_RESOURCE::Hammer, 2 * price);
    for (int i = 0; i < 2; ++i) Tap("InfoItemUnit/Canvas/Button (1)");
    CHECK(knight.ItemArray()[0] == UnitGameItem{"Sword2", true});
    CHECK(knight.ItemArray()[4] == UnitGameItem{"Ring1", true});
    CHECK(Stock().Hammer == price);
}

TEST_CASE_FIXTURE(Table, "An altar gives one magic of a god") {
    CurrentMap().InitCity({5, 5}, CityDataMapCreate{.CityType = "Altar", .Color = PLAYER_COLOR::Blue});
    Press('c');
    for (const char* slot : {"UpgradeGod/Canvas/Button (15)", "UpgradeGod/Canvas/Button (16)"}) {
        Tap(slot);
        Tap("UpgradeGod/Canvas/NodeItemInfoBig/Buttons/Button");
    }
    CHECK(Stock().UpgradeGod == UpgradeGodDataVariable{GOD_TYPE::Dark, {false, true, false, false, false, false}});
}

TEST_CASE_FIXTURE(Table, "An income is turned into each of the two others in turn, and then left alone") {
    Press('e');
    for (const auto target :
         std::vector<std::optional<GAME_RESOURCE>>{GAME_RESOURCE::Gold, GAME_RESOURCE::Hammer, {}}) {
        Tap("MainInfoEconomy/Canvas/Image (11)/Image (9)/Button");
        CHECK(Stock().DicResourceTransfer.at(GAME_RESOURCE::Knowledge) == target);
    }
}

TEST_CASE("A goal of the tutorial is explained page by page, with pictures in the player's language") {
    const std::string popUp = "Teach/Canvas/Image", next = popUp + "/Button (1)", previous = popUp + "/Button (2)";
    for (const auto& [language, folder] :
         {std::pair{GAME_LANGUAGE::French, "Teach"}, {GAME_LANGUAGE::ChineseTradition, "TeachCN"}}) {
        EditorDataVariable map = TestGame::Plain();
        map.DataSetting.NeedTeach = true;
        Table table(language, std::move(map));
        const auto checkPage = [&](const char* goal, int page, int pages) {
            Node& shown = table.Find(popUp);
            CHECK(shown.Get<Text>("Text (1)").GetText() == Word(ToUpper(Format("TEACH_{0}_INFO_{1}", goal, page))));
            CHECK(shown.Get<Image>("Image").GetSprite() ==
                  ManagerTexture::Instance().GetSprite(Format("Image/{0}/Teach_{1}_{2}", folder, goal, page)));
            CHECK(table.Find(previous).IsActive() == (page > 1));
            CHECK(table.Find(next).IsActive() == (page < pages));
            for (int dot = 0; dot < 4; ++dot)
                CHECK(shown.Child(Format("Panel/Image ({0})", dot)).IsActive() == (dot < pages));
        };

        const std::string goals = "QuestPage/Canvas/Panel (1)/Panel/Image ";
        table.Tap(goals + "(1)");
        checkPage("GoNextTurn", 1, 1);
        table.Tap(popUp + "/Button");
        table.Tap(goals + "(3)");
        for (int page = 1; page < 4; ++page) {
            checkPage("UnitAttack", page, 4);
            table.Tap(next);
        }
        checkPage("UnitAttack", 4, 4);
        table.Tap(previous);
        checkPage("UnitAttack", 3, 4);
    }
}

TEST_CASE("Whatever can be bought has room on the smallest info panel") {
    for (const GAME_LANGUAGE language : {GAME_LANGUAGE::English, GAME_LANGUAGE::ChineseSimple, GAME_LANGUAGE::French}) {
        const Table table(language);
        Node& root = Templates::Instance().InstantiateText(
            "use PlayPopUps\nCanvas Canvas\n  InfoCard Card 0,0 400x794\n  InfoUpgrade Upgrade 500,0 400x758\n");
        NodeInfoCard& card = CreateView<NodeInfoCard>(root.Child("Canvas/Card"));
        NodeInfoUpgrade& upgrade = CreateView<NodeInfoUpgrade>(root.Child("Canvas/Upgrade"));
        card.SetButtonNumber(2);
        upgrade.SetButtonNumber(1);
        const auto checkAll = [&](const auto& rows, const auto& show) {
            for (const auto& row : rows) {
                show(row);
                CheckTexts(root);
            }
        };
        checkAll(ConfigItem::Instance().GetDicItem(), [&](const auto& row) { card.SetItem(row.first); });
        checkAll(ConfigBuilding::Instance().GetDicBuilding(),
                 [&](const auto& row) { card.SetBuilding(row.first, 0, 2); });
        checkAll(ConfigUpgradeKnowledge::Instance().GetDicUpgrade(),
                 [&](const auto& row) { card.SetUpgradeKnowledge(row.first, 0); });
        for (const GOD_TYPE god : {GOD_TYPE::Light, GOD_TYPE::Dark})
            checkAll(ConfigUpgradeGod::DIC_GOD_MAGIC[god], [&](SPELL_MAGIC magic) { card.SetMagic(magic, 3); });
        for (const auto& [unitType, tree] : ConfigUpgradeUnitHammer::Instance().GetDicUpgrade()) {
            for (int level = 0; level < std::ssize(tree); ++level) {
                int choice = 0;
                checkAll(tree[level], [&](const auto&) { upgrade.SetUpgradeHammer(unitType, {level, choice++}, 0); });
            }
        }
    }
}

TEST_CASE_FIXTURE(Table, "A tip makes way for a large sheet, but not onto the turn and the gold") {
    UI.StartTips("Needs palace level 1.");
    Wait(0.2f);
    UI.StartPopUp(POPUP_NAME::UpgradeUnitHammer);
    Wait(0.1f);
    const Rect tip = Find("NodeTip").WorldRect();
    for (const char* counter : {"Image (2)/TextTurn", "Image (4)/TextGold"})
        CHECK_FALSE(tip.Overlaps(Find(Format("TopBar/Canvas/{0}", counter)).WorldRect()));
}
