#include "core/ManagerUI.h"
#include "core/SceneBase.h"
#include "editor/MyEditorManager.h"
#include "ui/editor/UISceneEditor.h"

namespace {

constexpr float REFUSAL_READING_TIME = 2;

// Opens the map that `MyEditorManager` has been told to start with.
class SceneEditor : public SceneBase {
public:
    using SceneBase::SceneBase;

    Routine InitialScene() override {
        MyEditorManager& manager = MyEditorManager::Instance();
        manager.Clean();
        for (const LoadingStep& step : manager.InitialEditor()) {
            if (!step.Run()) {
                co_yield WaitSeconds{REFUSAL_READING_TIME};  // the tip goes with the scene
                ManagerScene::Instance().LoadScene("CustomMapScene");
                co_return;
            }
            LoadingPer = step.Progress;
            co_yield NextFrame{};
        }

        ManagerUI::Instance().SetUISceneControl(CreateView<UISceneEditor>());
        LoadingPer = 95;
        co_yield NextFrame{};
        LoadingPer = 100;
    }

    void OnRemove() override {
        if (MyEditorManager::Instance().IsGameStart()) MyEditorManager::Instance().Clean();
    }
};

const RegisterScene<SceneEditor> REGISTER_SCENE_EDITOR("EditorScene");

}  // namespace
