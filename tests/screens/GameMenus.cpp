#include "ExpectedLog.h"
#include "core/ConfigWord.h"
#include "core/ManagerUI.h"
#include "engine/templates/TextCheck.h"
#include "engine/widgets/InputField.h"
#include "engine/widgets/Text.h"
#include "game/SaveGame.h"
#include "map/HelperMap.h"
#include "map/MapGame.h"
#include "objects/BaseCity.h"
#include "objects/BasePlayerObject.h"
#include "objects/ManagerItem.h"
#include "playtest/ForceEvent.h"
#include "screens/TestApplication.h"
#include "ui/play_popups/GameEvent.h"

namespace {

class RunningGame : public TestApplication {
public:
    RunningGame() {
        ChooseGame(FixedSkirmish(GAME_MAP_SIZE::Small));
        Open("PlayScene");
    }

    void Choose(int entry) {
        if (!IsOpen(POPUP_NAME::InGameSet)) Press(KEY_ESCAPE);
        Tap(Format("InGameSet/Canvas/Button ({0})", entry));
    }
    void SayYes() { Tap("SmallConfirm/Canvas/Button"); }
    void SaveAs(const std::string& name) {
        Find("GameSave/Canvas/InputField").Get<InputField>().SetText(name);
        Tap("GameSave/Canvas/Button (1)");
    }

    static bool IsOpen(POPUP_NAME name) { return ManagerUI::Instance().GetPopUp(name); }
    static std::string TextOf(const std::string& path) { return Find(path).Get<Text>().GetText(); }
    static std::vector<std::string> ArmyOn(const std::string& page) {
        std::vector<std::string> shown;
        for (const auto& figure : Find(page + "/Canvas/Army").Children()) shown.push_back(figure->Name);
        return shown;
    }
    static const auto& SaveRows() { return Find("GameSave/Canvas/Scroll View/Viewport/Content").Children(); }
};

constexpr int LOAD = 2, SAVE = 3, RESTART = 4, RETIRE = 5;

BasePlayerObject& Person() { return CurrentGame().Player.GetHumanPlayerObject(); }

}  // namespace

TEST_CASE_FIXTURE(RunningGame, "A typed name stays in the folder of the saves, and a failed save can be tried again") {
    const ExpectedLog log{"could not be written"};
    REQUIRE(UserFolder::CreateFolder(SaveFile::PathOf("Blocked")));
    Choose(SAVE);
    SaveAs("Blocked");
    CHECK(ManagerUI::Instance().LastTip() == Word("UI_WORD_TIPS_SAVE_FAILED"));
    SaveAs("../up");
    CHECK(SaveFile::Exists(".._up"));
    CHECK(ManagerUI::Instance().LastTip() == Word("UI_WORD_TIPS_SAVED"));
    CHECK_FALSE(IsOpen(POPUP_NAME::GameSave));

    Person().AddResource(GAME_RESOURCE::Gold, 7);
    Choose(SAVE);
    SaveAs("../up");
    CHECK(SaveFile::Read(".._up") != MyGameManager::Instance().GetDataVariable());
    SayYes();
    CHECK(SaveFile::Read(".._up") == MyGameManager::Instance().GetDataVariable());
}

TEST_CASE_FIXTURE(RunningGame, "A damaged save is refused without ending the game, and can be deleted") {
    MyGameManager::Instance().AutoSave();
    REQUIRE(UserFolder::Write(SaveFile::PathOf("A broken one"), "nonsense"));
    const ExpectedLog log{"is refused"};
    Choose(LOAD);
    REQUIRE(SaveRows().size() == 2);
    Click(*SaveRows().back());
    Tap("GameSave/Canvas/Button (1)");
    CHECK(ManagerUI::Instance().LastTip() == Word("UI_WORD_TIPS_SAVEVERSION"));
    CHECK(MyGameManager::Instance().IsGameStart());

    Tap("GameSave/Canvas/Button (2)");
    SayYes();
    CHECK_FALSE(SaveFile::Exists("A broken one"));
    CHECK(TextOf("GameSave/Canvas/InputField/Text") == "Autosave");
}

TEST_CASE_FIXTURE(RunningGame, "Loading asks before it drops the running game") {
    const int gold = Person().GetResource(GAME_RESOURCE::Gold);
    MyGameManager::Instance().AutoSave();
    Person().AddResource(GAME_RESOURCE::Gold, 7);
    Choose(LOAD);
    Click(*SaveRows().front());
    Tap("GameSave/Canvas/Button (1)");
    Wait(4);
    CHECK(Person().GetResource(GAME_RESOURCE::Gold) == gold + 7);
    SayYes();
    Wait(4);
    CHECK(Person().GetResource(GAME_RESOURCE::Gold) == gold);
}

TEST_CASE_FIXTURE(RunningGame, "A restart begins anew, and who retires sees a defeat") {
    const int gold = Person().GetResource(GAME_RESOURCE::Gold);
    Person().AddResource(GAME_RESOURCE::Gold, 5000);
    Choose(RESTART);
    SayYes();
    Wait(4);
    CHECK(Person().GetResource(GAME_RESOURCE::Gold) < gold + 5000);

    CurrentGame().Statistic.AddNumberToPlayer(1, STATISTIC_TYPE::UnitKill, 12);
    Choose(RETIRE);
    SayYes();
    Press(KEY_ESCAPE);
    Tap("LosePage/Canvas/Button");
    Wait(1);
    Tap("CanvasGameEnd/Panel/Button (1)");
    CHECK(TextOf("CanvasGameEnd/Image (7)/Panel (1)/Image (2)/Text (4)") == "12");
    CHECK_FALSE(Find("CanvasGameEnd/Image (7)/Panel (1)/Image (5)").IsActive());
    CheckTexts(Stage::Instance().Root());
}

TEST_CASE_FIXTURE(RunningGame, "Who plays on after a win and then retires has still won") {
    CurrentGame().GameWin(false);
    Tap("WinPage/Canvas/Button (1)");
    CHECK(CurrentGame().CanHumanAct());
    Choose(RETIRE);
    SayYes();
    CHECK(IsOpen(POPUP_NAME::WinPage));
}

TEST_CASE_FIXTURE(RunningGame,
                  "Those who have fought cheer at a win: each kind once, the hero in front, and no tower") {
    const std::vector<RowCol> cells = HelperMap::GetAroundTable(HelperMap::GetPlayerCapital(0)->GetRowCol(), 1);
    const char* const army[] = {"Archer", "BigMage", "StandGun", "Knight", "Archer"};
    for (std::size_t i = 0; i < std::size(army); ++i)
        CurrentMap().InitUnit(cells[i], {.UnitType = army[i], .Color = PLAYER_COLOR::Blue, .NeedHero = true}, true);

    CurrentGame().GameWin(false);
    CHECK(ArmyOn("WinPage") == std::vector<std::string>{"Archer", "Knight", "BigMage"});  // the last is in front
}

TEST_CASE_FIXTURE(RunningGame, "The fall of the last castle shows whoever was left, though it takes them off the map") {
    BaseCity& castle = *HelperMap::GetPlayerCapital(0);
    CurrentMap().InitUnit(castle.GetRowCol(), {.UnitType = "Knight", .Color = PLAYER_COLOR::Blue}, true);
    castle.OnCapture(1);
    CurrentGame().CheckWin(WIN_CHECK::TurnStart);
    CHECK(CurrentMap().GetPlayerUnitList(0).empty());
    CHECK(ArmyOn("LosePage").back() == "Knight");
}

TEST_CASE_FIXTURE(RunningGame, "An event gets no answer that the player cannot pay or cannot see") {
    ManagerLocalData::Instance().SetLocalSetting({.AdOption = false});
    const GameEventDisplayInfo info{0,
                                    "Wolves",
                                    "They are at the gate.",
                                    {{"Tame them", GAME_RESOURCE::Mana, 999},
                                     {.Word = "Watch an advert", .IsAdvertisement = true},
                                     {"Hire hunters", GAME_RESOURCE::Gold, 1, true},
                                     {"Wait"}}};
    std::vector<int> answers;
    for (const char* tapped : {"Button_0", "Button_3"}) {
        ManagerUI::Instance().StartPopUp<GameEvent>().SetData("Common", info,
                                                              [&](int, int select) { answers.push_back(select); });
        Tap(Format("GameEvent/Canvas/Panel/{0}", tapped));
        Press(KEY_ESCAPE);
        Tap("GameEvent/Canvas/Button");
    }
    CHECK(answers == std::vector{2, 3});
}

TEST_CASE_FIXTURE(RunningGame, "An event's answer that has become too dear while its popup waited is not given") {
    Person().AddResource(GAME_RESOURCE::Mana, 25 - Person().GetResource(GAME_RESOURCE::Mana));
    REQUIRE(ForceEvent(GAME_EVENT::WizardDrug, 0));
    Person().AddResource(GAME_RESOURCE::Mana, -10);

    Tap("GameEvent/Canvas/Button");
    REQUIRE(IsOpen(POPUP_NAME::GameEvent));
    Tap("GameEvent/Canvas/Button");
    CHECK(Person().GetResource(GAME_RESOURCE::Mana) == 15);
    CHECK(CurrentGame().GameEvent.CheckCompleteEvent(GAME_EVENT::WizardDrug, 0));
}

TEST_CASE_FIXTURE(RunningGame, "A question that was open when the game was saved is asked again after loading") {
    REQUIRE(ForceEvent(GAME_EVENT::NobeGift, 0));
    const int gold = Person().GetResource(GAME_RESOURCE::Gold);
    ChooseSavedGame(MyGameManager::Instance().GetDataVariable(), false);
    Open("PlayScene");

    Tap("GameEvent/Canvas/Button");
    CHECK(Person().GetResource(GAME_RESOURCE::Gold) == gold + 75);
    CHECK_FALSE(IsOpen(POPUP_NAME::GameEvent));
}

TEST_CASE_FIXTURE(RunningGame, "A found item is kept or sold, a rare one only after a question") {
    const int gold = Person().GetResource(GAME_RESOURCE::Gold);
    ManagerItem::Instance().AddItemToPlayer(0, ConfigItem::Instance().GetItemList(0).front());
    Wait(0.6f);
    Press(KEY_ESCAPE);
    ManagerItem::Instance().AddItemToPlayer(0, ConfigItem::Instance().GetItemList(3).front());
    Tap("RewardItem/Canvas/Button (2)");
    CHECK(Person().GetResource(GAME_RESOURCE::Gold) == gold);
    SayYes();
    CHECK(Person().GetResource(GAME_RESOURCE::Gold) == gold + 50);
    CHECK_FALSE(ManagerUI::Instance().IsHavePopUp());
}

TEST_CASE_FIXTURE(RunningGame, "A found item that has already left the stock fetches no gold") {
    const std::string item = ConfigItem::Instance().GetItemList(0).front();
    ManagerItem::Instance().AddItemToPlayer(0, item);
    CurrentGame().Action.SellItem(0, item);
    const int gold = Person().GetResource(GAME_RESOURCE::Gold);

    Tap("RewardItem/Canvas/Button (2)");
    CHECK(Person().GetResource(GAME_RESOURCE::Gold) == gold);
    CHECK_FALSE(ManagerUI::Instance().IsHavePopUp());
}
