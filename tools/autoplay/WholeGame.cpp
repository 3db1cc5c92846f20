#include <algorithm>
#include <iostream>
#include <stdexcept>

#include "autoplay/General.h"
#include "autoplay/Runs.h"
#include "autoplay/Session.h"
#include "core/ManagerLocalData.h"
#include "engine/scene/Node.h"
#include "game/MyGameManager.h"
#include "game/SaveGame.h"
#include "playtest/SaveValues.h"
#include "progress/GameControlModeChallenge.h"
#include "progress/ManagerAchievement.h"

namespace {

constexpr int TURN_OF_SAVE = 4;
constexpr int MOST_TURNS = 60;
constexpr const char* DEEDS[] = {"select", "move", "fight", "recruit", "cast", "capture", "research", "build", "forge"};

void Arrive(Session& session, const std::string& scene) {
    session.WaitUntil(scene + " is open", [&] { return Session::IsIn(scene); });
}

void ArriveInMenu(Session& session) {
    Arrive(session, "MainScene");
    session.Wait(3);
}

void ArriveInGame(Session& session) { session.WaitUntil("the game has begun", Session::IsPersonsMove); }

void DeclineTutorial(Session& session) {
    ArriveInMenu(session);
    session.Tap("SmallConfirm/Canvas/Button (1)");
    session.TakePicture("menu");
}

void SetUpSkirmish(Session& session, std::initializer_list<const char*> choices) {
    session.Tap("Button_L1");
    Arrive(session, "EnterGameScene");
    for (const char* choice : {"Wheel/MapType1", "Wheel/Size0", "Wheel/Number3"}) session.Tap(choice);
    for (const char* choice : choices) session.Tap(choice);
    if (ManagerLocalData::Instance().GetGameSetting().ListPlayer[0].Race != "Human") session.Tap("Player0/Plate/Race");
    session.Wait(1);
    session.TakePicture("set-up");

    session.Tap("ButtonPlay");
    Arrive(session, "PlayLoadingScene");
    session.Wait(0.1f);
    session.TakePicture("loading");
    ArriveInGame(session);
    session.Wait(1);
    session.TakePicture("first-turn");
}

void SaveQuitAndLoad(Session& session) {
    const GameDataVariable before = MyGameManager::Instance().GetDataVariable();
    session.Tap("SideButton/Canvas/ButtonMenu");
    session.TakePicture("game-menu");
    session.Tap("InGameSet/Canvas/Button (3)");
    session.Tap("GameSave/Canvas/InputField");
    session.Type(" mine");
    session.TakePicture("save");
    session.Tap("GameSave/Canvas/Button (1)");
    if (Session::IsOpen(POPUP_NAME::SmallConfirm))
        session.Tap("SmallConfirm/Canvas/Button");  // that of the game before

    session.Tap("InGameSet/Canvas/Button (6)");
    session.Tap("SmallConfirm/Canvas/Button");
    ArriveInMenu(session);
    session.Tap("Button_L4");
    const auto& rows = Session::Find("GameSave/Canvas/Scroll View/Viewport/Content").Children();
    Session::Require(rows.size() == 2, "the autosave and the new save are listed");
    session.Click(*rows.back());
    session.TakePicture("load");
    session.Tap("GameSave/Canvas/Button (1)");

    ArriveInGame(session);
    session.TakePicture("loaded");
    const GameDataVariable after = MyGameManager::Instance().GetDataVariable();
    if (after != before) throw std::runtime_error("the loaded game is another: " + DescribeDifference(before, after));
}

void Retire(Session& session) {
    session.Tap("SideButton/Canvas/ButtonMenu");
    session.Tap("InGameSet/Canvas/Button (5)");
    session.Tap("SmallConfirm/Canvas/Button");
}

void SeeResults(Session& session, bool isWin) {
    session.Wait(2.5f);
    session.TakePicture(isWin ? "victory" : "defeat");
    session.Tap(isWin ? "WinPage/Canvas/Button" : "LosePage/Canvas/Button");
    Arrive(session, "GameEndScene");
    session.TakePicture("results");
    const bool isCampaign = CurrentSetting().CampaignLine.has_value();
    session.Tap("CanvasGameEnd/Button");
    if (isCampaign) return;
    ArriveInMenu(session);
    session.TakePicture("menu-again");
}

bool IsWon() {
    const bool isWin = *CurrentGame().GameData().IsWin;
    std::cout << Format("{0} in turn {1}.\n", isWin ? "Won" : "Lost", CurrentGame().Turn());
    return isWin;
}

// From the main menu and back to it. It is left and continued once, and given up after two stages.
void PlayChallenge(Session& session, const std::string& panel) {
    const auto enter = [&](const std::string& button) {
        session.Tap("Button_L5");
        Arrive(session, "ChallengeScene");
        for (int i = 0; i < 4; ++i) session.Tap(panel + "/Image (4)/Button");  // round to the easiest
        session.TakePicture("challenges");
        session.Tap(panel + button);
        ArriveInGame(session);
    };
    const auto stage = [] { return static_cast<GameControlModeChallenge&>(CurrentGame()).Run().BigIndex; };
    General general(session);
    const auto playToStage = [&](int goal) {
        while (stage() < goal) {
            general.PlayTurn();
            Session::Require(!CurrentGame().IsDecided(), Format("stage {0} is cleared", goal));
        }
    };

    enter("/Button (1)");
    playToStage(1);
    const GameDataVariable before = MyGameManager::Instance().GetDataVariable();
    session.Tap("SideButton/Canvas/ButtonMenu");
    session.Tap("InGameSet/Canvas/Button (6)");
    session.Tap("SmallConfirm/Canvas/Button");
    ArriveInMenu(session);
    enter("/Button");
    Session::Require(MyGameManager::Instance().GetDataVariable() == before, "the challenge goes on where it was");
    playToStage(2);
    std::cout << Format("{0} stages cleared in {1} turns.\n", stage(), CurrentGame().Turn());
    Retire(session);
    SeeResults(session, false);
}

void OpenHumanLine(Session& session) {
    Arrive(session, "CampaignScene");
    session.Wait(2);
    session.Tap("CanvasBase/Panel/Button (0)");
    session.Wait(1);
    session.TakePicture("world");
}

void ReadStory(Session& session, int level) {
    session.Tap(Format("PanelHuman/Level_{0}/ButtonCampaignStory", level));
    for (session.Wait(1); Session::IsOpen(POPUP_NAME::Story); session.Wait(1)) {
        session.TakePicture("story");
        session.Tap("Story/Canvas/Button");
    }
}

// From the world map and back to it.
void PlayFirstBattle(Session& session) {
    session.Tap("PanelHuman/Level_2/ButtonCampaignLevel");
    session.TakePicture("battle");
    session.Tap("CampaignLevelEnter/Canvas/Button (1)");
    session.WaitUntil("the battle has begun", Session::IsPlaying);
    for (General general(session); !CurrentGame().IsDecided(); general.PlayTurn())
        Session::Require(CurrentGame().Turn() < 2 * MOST_TURNS, "the battle ends");
    Session::Require(IsWon(), "the battle is won");
    SeeResults(session, true);
    OpenHumanLine(session);
}

}  // namespace

void PlayCampaign(Session& session) {
    DeclineTutorial(session);
    ManagerAchievement::Instance().AddValue(ACHIEVEMENT::GameWin, 3);  // spares the skirmishes that open it
    session.Tap("Button_L2");
    OpenHumanLine(session);
    for (const int level : {0, 1}) ReadStory(session, level);
    PlayFirstBattle(session);
    session.Tap("PanelHuman/Level_3/ButtonCampaignLevel");
    session.TakePicture("next-battle");
}

void PlayChallenges(Session& session) {
    DeclineTutorial(session);
    for (const char* panel : {"CanvasBase/Image (1)", "CanvasBase/Image (2)"}) PlayChallenge(session, panel);
}

void PlayWholeGame(Session& session) {
    DeclineTutorial(session);
    // Two allies see to it that the game is won even by a poor general.
    SetUpSkirmish(session, {"Wheel/Difficulty0", "Player0/Plate/Team", "Player0/Plate/Team", "Player1/Plate/Team"});
    General general(session);
    while (!CurrentGame().IsDecided()) {
        if (CurrentGame().Turn() == TURN_OF_SAVE) SaveQuitAndLoad(session);
        Session::Require(CurrentGame().Turn() < MOST_TURNS, "the game ends");
        general.PlayTurn();
    }
    Session::Require(IsWon(), "the game is won");
    for (const char* deed : DEEDS)
        Session::Require(general.HasDone(deed), Format("there was a \"{0}\" on the way", deed));
    SeeResults(session, true);
}

void PlayDefeat(Session& session) {
    DeclineTutorial(session);
    SetUpSkirmish(session, {"Wheel/Difficulty4", "Player1/Plate/Team", "Player1/Plate/Team", "Player2/Plate/Team"});
    for (General general(session); !CurrentGame().IsDecided(); general.EndTurn())
        Session::Require(CurrentGame().Turn() < MOST_TURNS, "the game ends");
    Session::Require(!IsWon(), "who only ends turns is defeated");
    SeeResults(session, false);
}
