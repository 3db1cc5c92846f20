#include "core/ManagerScene.h"

#include <malloc.h>

#include "core/ConfigWord.h"
#include "core/ManagerUI.h"
#include "core/SceneBase.h"
#include "engine/Scheduler.h"
#include "engine/Tween.h"
#include "engine/scene/Stage.h"
#include "engine/templates/Templates.h"

namespace {

// Free, but kept by the C library: a change of scene leaves about half of it, a long evening twice as much.
constexpr std::size_t MUCH_MEMORY = 100 << 20;

}  // namespace

bool ManagerScene::LoadScene(const std::string& next) {
    if (m_Creators.empty()) {
        CurrentSceneName = next;
        return true;
    }
    if (CurrentScene() && CurrentScene()->IsInAnimation()) return false;
    ManagerUI& ui = ManagerUI::Instance();
    if (!m_Creators.contains(next)) {
        ui.StartTips(Word("UI_WORD_TIPS_NOT_AVAILABLE"));
        return false;
    }

    ui.RemovePopUps();
    ui.RemoveTips();
    Tweens::Instance().CompleteAll();
    CurrentSceneName = next;
    const bool needsLoading = next == "PlayScene" || next == "EditorScene";
    if (needsLoading) NextScene = next;

    const auto load = [this, name = needsLoading ? "PlayLoadingScene" : next] { ReplaceScenes(name); };
    if (SceneBase* scene = CurrentScene())
        scene->OnAnimationSceneClose(load);
    else
        load();
    return true;
}

SceneBase& ManagerScene::AddScene(const std::string& name) {
    Node& root = Templates::Instance().Instantiate("Scene/" + name, &Stage::Instance().Root());
    Stage::Instance().SetActiveScene(root);
    return m_Creators.at(name)(root);
}

void ManagerScene::ReplaceScenes(const std::string& name) {
    ManagerUI::Instance().RemovePopUps();  // those that opened while the curtain closed
    Stage::Instance().RemoveScenes();
    AddScene(name);
    // Once the old scene is gone. A smaller rest is wanted again at once, and the system is slow to hand it out.
    Scheduler::Instance().AwaitNextFrame({}, [] {
        if (mallinfo2().fordblks > MUCH_MEMORY) malloc_trim(0);
    });
}

SceneBase* ManagerScene::CurrentScene() const { return m_CurrentScene.Get(); }

void ManagerScene::SetCurrentScene(SceneBase& scene) { m_CurrentScene = scene; }
