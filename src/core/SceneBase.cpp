#include "core/SceneBase.h"

#include <cmath>

#include "core/ManagerAudio.h"
#include "engine/Scheduler.h"
#include "engine/Tween.h"
#include "engine/Window.h"

namespace {

constexpr float OPENING_DELAY = 0.2f;
constexpr float TIME_1 = 0.25f;

}  // namespace

void SceneBase::StartScene(Action action) {
    PrepareScene();
    Scheduler::Instance().AwaitForSeconds(this, OPENING_DELAY, [this, action] { OnAnimationSceneStart(action); });
}

void SceneBase::PrepareScene() {
    ManagerScene::Instance().SetCurrentScene(*this);
    PlaceCurtain(0);
}

void SceneBase::OnAnimationSceneStart(Action action) { MoveCurtain(false, std::move(action)); }

void SceneBase::OnAnimationSceneClose(Action action) { MoveCurtain(true, std::move(action)); }

Routine SceneBase::InitialScene() {
    LoadingPer = 100;
    co_return;
}

Node& SceneBase::Search(std::string_view name) const {
    Node* found = GetNode().Search(name);
    return found ? *found : Child(name);
}

void SceneBase::MoveCurtain(bool closes, Action action) {
    if (m_InAnimation) return;
    if (!GetNode().Find("Curtain")) {
        m_OpenShare = closes ? 0 : 1;
        if (action) action();
        return;
    }

    m_InAnimation = true;
    const float from = m_OpenShare, to = closes ? 0 : 1;
    Tween::On(GetNode()).Progress([=, this](float t) { PlaceCurtain(std::lerp(from, to, t)); }, TIME_1);
    ManagerAudio::Instance().PlaySound(closes ? "UI/Sound_UI_ChangeScene2" : "UI/Sound_UI_ChangeScene1");
    Scheduler::Instance().AwaitForSeconds(this, TIME_1, [this, action] {
        m_InAnimation = false;
        if (action) action();
    });
}

// By a share of the screen and not by pixels, so that the halves still meet after the window has been resized.
void SceneBase::PlaceCurtain(float openShare) {
    m_OpenShare = openShare;
    Node* curtain = GetNode().Find("Curtain");
    if (!curtain) return;

    curtain->SetActive(openShare < 1);
    const Rect screen = curtain->LocalRect();
    const float gap = screen.Max.y * openShare;
    curtain->Child("ImageTop").SetRect({{screen.Min.x, gap}, {screen.Max.x, screen.Max.y + gap}});
    curtain->Child("ImageBottom").SetRect({{screen.Min.x, screen.Min.y - gap}, {screen.Max.x, -gap}});
}
