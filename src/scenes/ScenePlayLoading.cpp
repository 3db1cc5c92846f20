#include "core/HelperWord.h"
#include "core/SceneBase.h"
#include "engine/Scheduler.h"
#include "engine/draw/Pictures.h"
#include "engine/widgets/Image.h"

namespace {

constexpr float FULL_BAR_SECONDS = 0.5f;
constexpr float OPENING_DELAY = 0.1f;

// Covers the play or editor scene while that sets itself up. It is the current scene until then, so a set-up that
// fails leaves by `LoadScene` as anyone would.
class ScenePlayLoading : public SceneBase {
public:
    explicit ScenePlayLoading(Node& root) : SceneBase(root), m_Bar(Search("ProgressBar").Get<Image>()) {
        PrepareScene();
        SetText("Canvas/Text", HelperWord::GetRandomGameTip());
        Scheduler::Instance().StartCoroutine(this, Load());
    }

private:
    Routine Load() {
        co_yield NextFrame{};  // so that this scene has been drawn before the work begins
        co_yield NextFrame{};
        SceneBase& scene = ManagerScene::Instance().AddScene(ManagerScene::Instance().NextScene);
        Scheduler::Instance().StartCoroutine(this, scene.InitialScene());
        for (; scene.LoadingPer < 100; co_yield NextFrame{}) m_Bar.SetFill(scene.LoadingPer, 100);
        m_Bar.SetFill(1);
        co_yield WaitSeconds{FULL_BAR_SECONDS};

        RemoveSelf();
        Pictures::Instance().UnloadWholes();  // the menus' backdrops take as much as the whole map
        scene.PrepareScene();
        Scheduler::Instance().AwaitForSeconds(scene, OPENING_DELAY, [&scene] { scene.OnAnimationSceneStart(); });
    }

    Image& m_Bar;
};

const RegisterScene<ScenePlayLoading> REGISTER_SCENE_PLAY_LOADING("PlayLoadingScene");

}  // namespace
