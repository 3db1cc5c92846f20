#include "core/ManagerUI.h"
#include "core/SceneBase.h"
#include "game/MyGameManager.h"
#include "ui/play/UIScenePlay.h"

namespace {

constexpr float READING_TIME = 2;

// Sets up the game that `MyGameManager` has been told to start, a step a frame, and stops it when it is left.
class ScenePlayBase : public SceneBase {
public:
    using SceneBase::SceneBase;

    Routine InitialScene() override {
        MyGameManager& manager = MyGameManager::Instance();
        manager.Clean();
        for (const LoadingStep& step : manager.InitialGame()) {
            if (!step.Run()) {
                co_yield WaitSeconds{READING_TIME};  // the tip that says why goes with the scene
                ManagerScene::Instance().LoadScene("MainScene");
                co_return;
            }
            LoadingPer = step.Progress;
            co_yield NextFrame{};
        }

        ManagerUI::Instance().SetUISceneControl(CreateView<UIScenePlay>());
        LoadingPer = 95;
        co_yield NextFrame{};
        manager.StartGame();
        LoadingPer = 100;
    }

    void OnRemove() override {
        if (MyGameManager::Instance().IsGameStart()) MyGameManager::Instance().Clean();
    }
};

const RegisterScene<ScenePlayBase> REGISTER_SCENE_PLAY_BASE("PlayScene");

}  // namespace
