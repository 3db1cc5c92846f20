#include "scenes/Application.h"

#include "core/ConfigGame.h"
#include "core/ConfigWord.h"
#include "core/ManagerGlobal.h"
#include "core/ManagerInput.h"
#include "core/ManagerScene.h"
#include "core/ManagerUI.h"
#include "editor/MyEditorManager.h"
#include "engine/templates/Templates.h"
#include "game/GameManagerAnimation.h"
#include "game/MyGameManager.h"
#include "online/ManagerAntiAddiction.h"
#include "online/ManagerNet.h"
#include "ui/common/BaseButton.h"
#include "ui/common/Confirm.h"
#include "ui/common/NodeInfo.h"

Application::Application(const EngineOptions& options) : Engine(options, ConfigGame::GAME_NAME) {
    OnFixedStep = [] { ManagerGlobal::Instance().FixedUpdate(); };
    OnFrame = [](float dt) { ManagerGlobal::Instance().Update(dt); };
    OnFrameEnd = [] { GameManagerAnimation::Instance().ShowPresent(); };
    OnQuit = [] { MyGameManager::Instance().SaveChallenge(); };
    ManagerInput::Instance().Clean();  // which also makes "Input" the first callback of every frame

    Templates::Instance().LookUpWord = [](std::string_view key) { return ConfigWord::Instance().GetWord(key); };
    Templates::Instance().AddButton = [](Node& node) -> Button& { return node.Add<BaseButton>(); };
    ManagerUI::Instance().TipCreator = [](const std::string& text) -> Node& {
        return CreateView<NodeTip>(text).GetNode();
    };
    ManagerAntiAddiction::Instance().OnGuestTimeUp = [] {
        ManagerUI::Instance().Announce<SingleConfirm>().SetData(
            Word("UI_WORD_ANTIADDITION_GUEST"), [] { ManagerUI::Instance().StartPopUp(POPUP_NAME::Login); });
    };
    ManagerScene::Instance().LoadScene("StartScene");
}

Application::~Application() {
    MyEditorManager::Instance().RescueUnsavedWork();
    MyGameManager::Instance().Clean();  // a computer player may still be thinking
    ManagerAntiAddiction::Instance().OnQuit();
    ManagerNet::Instance().Close();
}
