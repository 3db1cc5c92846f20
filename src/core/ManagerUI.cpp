#include "core/ManagerUI.h"

#include <algorithm>
#include <ranges>

#include "core/ConfigWord.h"
#include "core/CreatorPopUp.h"
#include "core/ManagerGlobal.h"
#include "engine/Scheduler.h"
#include "engine/scene/Canvas.h"
#include "engine/scene/Stage.h"
#include "engine/templates/Templates.h"

namespace {

constexpr int FIRST_POPUP_ORDER = 102;
constexpr float ANNOUNCING_SECONDS = 0.5f;
constexpr float OPENING_SECONDS = 0.1f;
constexpr float LONGEST_FRAME = 0.05f;  // what has opened may have taken longer to build, and nobody saw it then
constexpr std::size_t MAX_TIPS = 20;    // at a time: nobody could read as many

// At 15 letters a second, and half a second to notice it. Counting bytes suits every script: a Chinese character has
// three, and takes as long to read as three letters.
float GetReadingSeconds(const std::string& text) { return std::max(0.5f + static_cast<float>(text.size()) / 15, 1.f); }

// In front of all else.
bool IsSeen(const Handle<Node>& canvas) { return canvas && Stage::Instance().IsInReach(*canvas.Get()); }

}  // namespace

ManagerUI::ManagerUI() {
    ManagerGlobal::Instance().AddUpdate("TEMPINFO", [this](float dt) {
        UpdateInfo();
        const float seconds = std::min(dt, LONGEST_FRAME);
        UpdateNewcomers(seconds);
        if (m_BackGround) FadeIn(seconds);
    });
}

BaseUIPopUp* ManagerUI::StartPopUp(POPUP_NAME name) {
    BaseUIPopUp* popUp = UISceneControl() ? UISceneControl()->GetConstantPopUp(name) : nullptr;
    if (!popUp) popUp = CreatorPopUp::GetPopUp(name);
    if (!popUp) {
        if (TipCreator) StartTips(Word("UI_WORD_TIPS_NOT_AVAILABLE"));
        return nullptr;
    }

    for (const Handle<Node>& tip : std::exchange(m_ListReadTip, {}))
        if (Node* node = tip.Get()) node->Destroy();  // it would lie on what has been asked for since
    const bool wasOpen = std::erase(m_ListPopUp, Handle(popUp)) > 0;
    // What takes the place of another is there at once, as the dark is.
    if (!wasOpen) popUp->GetNode().Alpha = IsHavePopUp() ? 0 : Block().Alpha;
    m_ListPopUp.emplace_back(popUp);
    popUp->SetActive(true);
    UpdateBlock();
    popUp->OnStart();
    if (BaseUISceneControl* control = UISceneControl()) control->OnPopUpStarted();
    return popUp;
}

BaseUIPopUp* ManagerUI::TogglePopUp(POPUP_NAME name) {
    if (!GetPopUp(name)) return StartPopUp(name);
    ClosePopUp(name);
    return nullptr;
}

void ManagerUI::ClosePopUp() {
    if (IsHavePopUp()) ClosePopUp(*OpenPopUps().back());
}

void ManagerUI::ClosePopUp(POPUP_NAME name) {
    const std::vector<BaseUIPopUp*> open = OpenPopUps();
    for (BaseUIPopUp* popUp : open | std::views::reverse)
        if (popUp->PopUpName == name) return ClosePopUp(*popUp);
}

void ManagerUI::ClosePopUp(BaseUIPopUp& popUp) {
    if (std::erase_if(m_ListPopUp, [&](const auto& open) { return open.Get() == &popUp; }) == 0) return;
    popUp.OnClose();
    PutAway(popUp);
    UpdateBlock();
}

BaseUIPopUp* ManagerUI::GetPopUp(POPUP_NAME name) const {
    for (BaseUIPopUp* popUp : OpenPopUps())
        if (popUp->PopUpName == name) return popUp;
    return nullptr;
}

bool ManagerUI::IsHavePopUp() const { return std::ranges::any_of(m_ListPopUp, &Handle<BaseUIPopUp>::Get); }

void ManagerUI::OnEsc() {
    if (IsAnnouncing()) return;
    if (IsHavePopUp()) {
        if (OpenPopUps().back()->CanBeAutoClose()) ClosePopUp();
    } else if (BaseUISceneControl* control = UISceneControl()) {
        control->OnEsc();
    }
}

void ManagerUI::Announce(BaseUI& newcomer) {
    m_ListNewcomer.push_back({newcomer.Get<Canvas>().GetNode(), ANNOUNCING_SECONDS});
}

BaseUIPopUp* ManagerUI::Announce(POPUP_NAME name) {
    m_ListReadTip.clear();  // somebody may still be at the last word
    BaseUIPopUp* popUp = StartPopUp(name);
    if (popUp) Announce(*popUp);
    return popUp;
}

bool ManagerUI::IsAnnouncing() const { return std::ranges::any_of(m_ListNewcomer, IsSeen, &Newcomer::Canvas); }

void ManagerUI::CleanAll() {
    RemovePopUps();
    m_SceneUIControl = {};
    for (const TempInfoNode& entry : std::exchange(m_ListTempInfo, {}))
        if (Node* info = entry.Info.Get()) info->Destroy();
}

void ManagerUI::RemovePopUps() {
    const std::vector<BaseUIPopUp*> open = OpenPopUps();
    m_ListPopUp.clear();
    for (BaseUIPopUp* popUp : open | std::views::reverse) PutAway(*popUp);
    if (m_BackGround) UpdateBlock();
}

void ManagerUI::RemoveTips() {
    if (m_BackGround) CanvasHolder().DestroyChildren();
}

void ManagerUI::StartTips(const std::string& text, bool noRemove) {
    const bool isRepeated = std::exchange(m_LastTip, text) == text;
    if (!TipCreator || CanvasHolder().Children().size() >= MAX_TIPS) return;
    if (Node* last = m_LastTipNode.Get(); last && isRepeated) last->Destroy();
    Node& tip = TipCreator(text);
    m_LastTipNode = tip;
    if (noRemove) return;
    const float seconds = GetReadingSeconds(text);
    Scheduler::Instance().AwaitForSeconds(tip, seconds / 2, [this, &tip] { m_ListReadTip.emplace_back(tip); });
    Scheduler::Instance().AwaitForSeconds(tip, seconds, [&tip] { tip.Destroy(); });
}

void ManagerUI::AddButtonInfo(Node& button, Node& info) {
    CleanButtonInfo(button);
    m_ListTempInfo.push_back({button, info});
}

void ManagerUI::CleanButtonInfo(const Node& button) {
    for (TempInfoNode& entry : m_ListTempInfo)
        if (entry.Button.Get() == &button) entry.Button = {};
    UpdateInfo();
}

Node& ManagerUI::CanvasHolder() { return BackGround().Child("Canvas"); }

Node& ManagerUI::PopUpLayer() { return BackGround().Child("PopUps"); }

BaseUISceneControl* ManagerUI::UISceneControl() const { return m_SceneUIControl.Get(); }

void ManagerUI::SetUISceneControl(BaseUISceneControl& control) { m_SceneUIControl = control; }

Node& ManagerUI::BackGround() {
    if (!m_BackGround)
        m_BackGround = Templates::Instance().Instantiate("Scene/BackGround", &Stage::Instance().Persistent());
    return *m_BackGround.Get();
}

Node& ManagerUI::Block() { return BackGround().Child("CanvasBlock"); }

std::vector<BaseUIPopUp*> ManagerUI::OpenPopUps() const {
    std::vector<BaseUIPopUp*> open;
    for (const Handle<BaseUIPopUp>& popUp : m_ListPopUp)
        if (popUp) open.push_back(popUp.Get());
    return open;
}

void ManagerUI::PutAway(BaseUIPopUp& popUp) const {
    if (UISceneControl() && UISceneControl()->GetConstantPopUp(popUp.PopUpName) == &popUp)
        popUp.SetActive(false);
    else
        popUp.RemoveSelf();
}

// Popups take every second order, which leaves one for the block directly below the topmost.
void ManagerUI::UpdateBlock() {
    int order = FIRST_POPUP_ORDER - 2;
    for (BaseUIPopUp* popUp : OpenPopUps()) popUp->SetZorder(order += 2);

    Block().SetActive(IsHavePopUp());
    Block().Get<Canvas>().SetOrder(order - 1);
}

void ManagerUI::UpdateNewcomers(float seconds) {
    for (Newcomer& newcomer : m_ListNewcomer)
        if (IsSeen(newcomer.Canvas)) newcomer.TimeLeft -= seconds;
    std::erase_if(m_ListNewcomer, [](const Newcomer& newcomer) { return !newcomer.Canvas || newcomer.TimeLeft <= 0; });
}

// Popups take presses from the first moment on, and go at once.
void ManagerUI::FadeIn(float seconds) {
    const float step = seconds / OPENING_SECONDS;
    for (const BaseUIPopUp* popUp : OpenPopUps()) popUp->GetNode().Alpha = std::min(popUp->GetNode().Alpha + step, 1.f);
    Block().Alpha = std::clamp(Block().Alpha + (IsHavePopUp() ? step : -step), 0.f, 1.f);
}

void ManagerUI::UpdateInfo() {
    for (const TempInfoNode& entry : std::vector(m_ListTempInfo))
        if (entry.Info && !(entry.Button && entry.Button.Get()->IsActiveInScene())) entry.Info.Get()->Destroy();
    std::erase_if(m_ListTempInfo, [](const TempInfoNode& entry) { return !entry.Info; });
}
