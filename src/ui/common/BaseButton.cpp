/*
 * Turns pointer and key input into the callbacks a button's owner has set. Entering starts a
 * timer, `OnUpdate` shows the hover box when it has run long enough, and leaving or clicking takes
 * the box away. `Click` sorts a tap into a long read, a double click, a stray second tap or a
 * plain click. For this all buttons share one `LastClick` on the canvas holder, while keys go
 * through `DoClick` and pass it by.
 */
#include "ui/common/BaseButton.h"

#include <algorithm>

#include "core/BaseUI.h"
#include "core/ConfigWord.h"
#include "core/ManagerAudio.h"
#include "core/ManagerInput.h"
#include "core/ManagerUI.h"
#include "engine/Window.h"
#include "engine/base/Strings.h"
#include "engine/scene/Stage.h"
#include "engine/widgets/Text.h"
#include "ui/common/NodeInfo.h"
#include "ui/common/PlaceBox.h"

namespace {

constexpr float HOVER_DELAY = 0.3f;
constexpr float LONGEST_TAP = 1;  // with the box open
constexpr float DOUBLE_CLICK = 0.25f;
constexpr float DOUBLE_CLICK_REACH = 40;  // units between its two taps, if they hit different buttons
constexpr float INTERVAL = 15;            // units between a button and its box

// The last click that counted. It outlives its button: a list may be built anew at each tap, and a popup may make way
// for the next. The second tap of a double click is not meant for what lies there then.
class LastClick : public Component {
public:
    explicit LastClick(Node& node) : Component(node) { EnableUpdate(); }

    static LastClick& Current() {
        // Made at the first call and then found again, so there is one record for all buttons.
        Node& holder = ManagerUI::Instance().CanvasHolder();
        LastClick* click = holder.TryGet<LastClick>();
        return click ? *click : holder.Add<LastClick>();
    }

    // What the click has set off may take long. The time runs from the first frame that shows it.
    void OnUpdate(float dt) override {
        // `Remember` sets two frames, so the next two updates leave the time alone. If the action
        // takes a second, that long `dt` falls into them and does not use up the 0.25 s.
        if (m_FramesToShow > 0)
            --m_FramesToShow;
        else
            m_TimeLeft = std::max(m_TimeLeft - dt, 0.f);
    }

    void Remember(BaseButton& button) {
        m_Button = button;
        m_Place = Input::Instance().MousePosition();
        m_TimeLeft = DOUBLE_CLICK;
        m_FramesToShow = 2;
    }
    // After this the next quick tap counts as a first one.
    void Forget() { m_TimeLeft = 0; }

    // Whether a tap now is the second one.
    bool IsRepeatedOn(const BaseButton& button) const { return m_TimeLeft > 0 && m_Button.Get() == &button; }
    // The reach is in units and the place in pixels: at a scale of 1.5 the 40 units become 60
    // pixels.
    bool IsRepeatedAt(Vector2 pixel) const {
        return m_TimeLeft > 0 && (pixel - m_Place).Length() <= DOUBLE_CLICK_REACH * Window::Instance().Scale();
    }

private:
    Handle<BaseButton> m_Button;
    Vector2 m_Place;
    float m_TimeLeft = 0;
    int m_FramesToShow = 0;
};

// The action may replace itself, so this takes a copy.
void Run(std::function<void()> action) {
    if (action) action();
}

// The y axis points up. `Bottom` shares the final return, which also serves any value outside the
// enum.
Vector2 SideOf(UI_DIRECTION direction) {
    switch (direction) {
        case UI_DIRECTION::Top: return {0, 1};
        case UI_DIRECTION::Left: return {-1, 0};
        case UI_DIRECTION::Right: return {1, 0};
        case UI_DIRECTION::Bottom: break;
    }
    return {0, -1};
}

}  // namespace

BaseButton::BaseButton(Node& node) : Button(node) { EnableUpdate(); }

void BaseButton::OnAddMouseOverInfo(const std::string& text, UI_DIRECTION direction) {
    // The texts are copied, but `m_KeyHint` is read when the box opens, so `SetKey` may be called
    // before or after this.
    MouseOverFunc = [=, this] {
        NodeInfo& box = CreateView<NodeInfo>(text + m_KeyHint);
        SetUpTempInfoNode(box, direction);
        return &box;
    };
}

void BaseButton::OnAddMouseOverInfo(const std::string& title, const std::string& content, UI_DIRECTION direction) {
    MouseOverFunc = [=, this] {
        NodeInfo& box = CreateView<NodeInfo>(title + m_KeyHint, content);
        SetUpTempInfoNode(box, direction);
        return &box;
    };
}

void BaseButton::SetUpTempInfoNode(NodeInfo& box, UI_DIRECTION direction) const {
    const float gap = INTERVAL * Window::Instance().Scale();
    const Vector2 side = SideOf(direction);
    // The gap is part of the grown rectangle. For `Top`, `At` gets (0.5, 1), the middle of its
    // upper edge, and half the box's height is added, so that the box's centre lies just far
    // enough above.
    const Rect button = GetNode().WorldRect().Grown(gap, gap);
    Node& ground = box.Child("Image");
    const Vector2 half = ground.WorldRect().Size() / 2;
    PlaceBox(ground, button.At(Vector2{0.5f, 0.5f} + side / 2) + Vector2{side.x * half.x, side.y * half.y}, {button});
}

// Also cancels a box that is still to come, not just an open one.
void BaseButton::CleanInfo() {
    ManagerUI::Instance().CleanButtonInfo(GetNode());
    m_OnEnter = false;
}

void BaseButton::UpdateInfo() {
    if (!m_Box) return;
    CleanInfo();
    ShowInfo();
}

void BaseButton::ShowInfo() {
    // Without a function, or if it answers null, the button simply has no box.
    BaseViewObject* box = MouseOverFunc ? MouseOverFunc() : nullptr;
    if (!box) return;
    m_Box = box->GetNode();
    ManagerUI::Instance().AddButtonInfo(GetNode(), box->GetNode());
}

bool BaseButton::IsDoubleClickAt(Vector2 pixel) { return LastClick::Current().IsRepeatedAt(pixel); }

void BaseButton::SetSwitch(bool isOn) {
    // The label changes sides only when the state does: x goes from 20 to -20. Without this check
    // a second call with the same state would put it on the wrong side. The comparison must come
    // before `SetChosen`.
    if (isOn != IsChosen()) {
        Node& label = GetNode().Child("Text");
        const Vector3 place = label.LocalPosition();
        label.SetLocalPosition({-place.x, place.y, 0});
    }
    SetChosen(isOn);
    GetNode().Get<Text>("Text").SetText(Word(isOn ? "UI_WORD_SETTING_ON" : "UI_WORD_SETTING_OFF"));
}

void BaseButton::DoClick() {
    if (!IsInteractable() || !GetNode().IsActiveInScene()) return;
    CleanInfo();
    Run(OnClick);
}

void BaseButton::SetKey(KeyCode key, std::vector<POPUP_NAME> closes) {
    const auto press = [this, closes = std::move(closes)] {
        // Only the last popup in the list is looked at. If it is one of `closes`, the key shuts it
        // and does not click, so the same key can open and close it.
        const std::vector<BaseUIPopUp*> open = ManagerUI::Instance().OpenPopUps();
        if (!open.empty() && std::ranges::count(closes, open.back()->PopUpName) > 0) return open.back()->Close();
        if (Stage::Instance().IsInReach(GetNode())) DoClick();
    };
    ManagerInput& input = ManagerInput::Instance();
    input.AddKeyBoardListener(key, press, false, *this);
    // The hint is made only for a button without a "Key" child. Letters are shown as capitals, and
    // the space bar has a word of its own because its character would be invisible.
    if (Node* cap = GetNode().Find("Key"))
        cap->SetActive(!input.IsTouchControl());
    else if (!input.IsTouchControl())
        m_KeyHint = Word("UI_WORD_BUTTON_KEY",
                         key == ' ' ? Word("UI_WORD_KEY_SPACE") : ToUpper(std::string(1, static_cast<char>(key))));
}

// During an announcement this answers true without passing the press on to `Button`.
bool BaseButton::OnPress(Vector2 position) { return ManagerUI::Instance().IsAnnouncing() || Button::OnPress(position); }

void BaseButton::OnPointerEnter() {
    Button::OnPointerEnter();
    m_WaitTime = 0;
    m_OnEnter = true;
    Run(OnPointEnter);
}

void BaseButton::OnPointerExit() {
    Button::OnPointerExit();
    Run(OnPointExit);
    CleanInfo();
}

// Answers true even if there is no `OnRightClick` or an announcement holds it back.
bool BaseButton::OnRightButton() {
    if (!ManagerUI::Instance().IsAnnouncing()) Run(OnRightClick);
    return true;
}

void BaseButton::OnUpdate(float dt) {
    // Tested before `dt` is added, so the box comes one update after the delay has passed, and a
    // single long frame cannot open it at once. The time keeps running afterwards, because `Click`
    // measures the length of a touch with it.
    const bool isBoxDue = m_OnEnter && m_WaitTime > HOVER_DELAY;
    m_WaitTime += dt;
    if (!isBoxDue) return;
    // One box for each time the pointer enters.
    m_OnEnter = false;
    ShowInfo();
}

void BaseButton::OnDisable() {
    Button::OnDisable();
    m_OnEnter = false;
}

void BaseButton::Click() {
    // Must be worked out before `CleanInfo`, which takes away the box it asks about. Only touch
    // control counts a long stay as reading.
    const bool hasRead = ManagerInput::Instance().IsTouchControl() && m_Box && m_WaitTime >= LONGEST_TAP;
    CleanInfo();
    if (hasRead) return;
    LastClick& last = LastClick::Current();
    // The second tap on the same button never runs `OnClick` again. With an `OnDoubleClick` the
    // record is cleared, so a third tap is a plain click; without one, quick taps are swallowed
    // until the time is up.
    if (last.IsRepeatedOn(*this)) {
        if (OnDoubleClick) last.Forget();
        return Run(OnDoubleClick);
    }
    // A quick tap near the last click is dropped even though it hit another button. Taps that are
    // dropped here are not remembered, so they do not extend the time.
    if (!OnClick || last.IsRepeatedAt(Input::Instance().MousePosition())) return;
    last.Remember(*this);
    Run(OnClick);
    ManagerAudio::Instance().PlaySound(ClickSound);
}
