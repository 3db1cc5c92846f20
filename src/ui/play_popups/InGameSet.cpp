#include "ai/ManagerAIGameAction.h"
#include "core/ConfigWord.h"
#include "core/CreatorPopUp.h"
#include "core/ManagerScene.h"
#include "core/ManagerUI.h"
#include "engine/Engine.h"
#include "game/GameSetting.h"
#include "game/MyGameManager.h"
#include "ui/common/BaseButton.h"
#include "ui/common/Confirm.h"
#include "ui/common/GameSave.h"

namespace {

bool IsChallenge() { return CurrentSetting().GameType != GAME_TYPE::Normal; }

void Ask(std::string_view question, SmallConfirm::Action yes) {
    ManagerUI::Instance().StartPopUp<SmallConfirm>().SetData(Word(question), std::move(yes));
}

void AskToLeave(const std::string& question, SmallConfirm::Action yes) {
    const bool isSaved = MyGameManager::Instance().SaveChallenge();
    Ask(isSaved ? question + "_CHALLENGE" : question, std::move(yes));
}

void OnSave() {
    if (CurrentGame().IsAITurn()) return ManagerUI::Instance().StartTips(Word("UI_WORD_TIPS_AINOSAVE"));
    ManagerUI::Instance().StartPopUp<GameSave>().SetIsSave(true);
}

void Restart() {
    if (!ManagerScene::Instance().LoadScene("PlayScene")) return;
    MyGameManager::Instance().Clean();
    MyGameManager::Instance().SetStartMode(START_MODE::NewGame);
}

void Retire() {
    ManagerAIGameAction::Instance().WaitForWorker();
    MyGameManager::Instance().SaveChallenge();
    ManagerUI::Instance().ClosePopUp(POPUP_NAME::InGameSet);
    if (CurrentGame().GameData().IsWin.value_or(false))
        CurrentGame().GameWin(true);
    else
        CurrentGame().GameLose();
}

void OnBackToMain() {
    AskToLeave("UI_WORD_CONFIRM_BACK_TO_MAIN", [] {
        if (ManagerScene::Instance().LoadScene("MainScene")) MyGameManager::Instance().Clean();
    });
}

void OnQuit() { AskToLeave("UI_WORD_CONFIRM_QUIT_GAME", Engine::Quit); }

// The menu of a running game. Every way out of the game takes the menu with it, so none can be taken twice.
class InGameSet : public BaseUIPopUp {
public:
    static constexpr POPUP_NAME NAME = POPUP_NAME::InGameSet;

    InGameSet() : BaseUIPopUp(NAME, "ScenePlay/InGameSet") {
        Get<BaseButton>("Button").OnClick = [this] { Close(); };
        Entry(Settings).OnClick = [] { ManagerUI::Instance().StartPopUp(POPUP_NAME::Setting); };
        Entry(Load).OnClick = [] { ManagerUI::Instance().StartPopUp<GameSave>().SetIsSave(false); };
        Entry(Save).OnClick = OnSave;
        Entry(StartOver).OnClick = [] {
            Ask(IsChallenge() ? "UI_WORD_CHALLENGESCENE_CONFIRM_RESTART" : "UI_WORD_CONFIRM_RESTART_GAME", Restart);
        };
        Entry(GiveUp).OnClick = [] { Ask("UI_WORD_CONFIRM_GAME_RETIRE", Retire); };
        Entry(MainMenu).OnClick = OnBackToMain;
        Entry(Quit).OnClick = OnQuit;
    }

    void OnStart() override {
        GetCurrentSaveInfo().ShowOn(Child("Panel"));
        Entry(Load).SetInteractable(!IsChallenge());
        Entry(Save).SetInteractable(!IsChallenge());
        Entry(StartOver).SetInteractable(IsChallenge() || CurrentSetting().MapType != GAME_MAP_TYPE::Custom);
    }

private:
    enum ENTRY { Settings = 1, Load, Save, StartOver, GiveUp, MainMenu, Quit };

    BaseButton& Entry(int entry) const { return Get<BaseButton>(Format("Button ({0})", entry)); }
};

const RegisterPopUp<InGameSet> REGISTER_IN_GAME_SET;

}  // namespace
