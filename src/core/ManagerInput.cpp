#include "core/ManagerInput.h"

#include <algorithm>
#include <ranges>

#include "core/ManagerGlobal.h"
#include "core/ManagerScene.h"
#include "core/ManagerUI.h"
#include "core/SceneBase.h"
#include "engine/Window.h"
#include "engine/scene/Stage.h"
#include "engine/widgets/Pointer.h"

ManagerInput::ManagerInput() {
    ManagerGlobal::Instance().AddUpdate("Input", [this](float dt) {
        if (IsTouchControl()) return UpdateTouch(dt);
        UpdateKeyBoard();
        UpdateMouse(dt);
    });
}

void ManagerInput::AddTouchListener(const std::string& name, TouchAction action, OwnerHandle owner) {
    const auto known = std::ranges::find(m_ListListener, name, &TouchListener::Name);
    TouchListener& listener = known != m_ListListener.end() ? *known : m_ListListener.emplace_back();
    listener = {++m_Id, name, std::move(action), std::move(owner)};
}

void ManagerInput::RemoveTouchListener(const std::string& name) {
    std::erase_if(m_ListListener, [&](const TouchListener& listener) { return listener.Name == name; });
}

void ManagerInput::AddWheelListener(std::function<void(float)> action, OwnerHandle owner) {
    m_ListWheelListener.push_back({std::move(action), std::move(owner)});
}

void ManagerInput::AddKeyBoardListener(KeyCode key, std::function<void()> action, bool isHold, OwnerHandle owner) {
    const auto known = std::ranges::find_if(m_ListKeyListener, [&](const KeyListener& listener) {
        return listener.Key == key && listener.IsHold == isHold;
    });
    KeyListener& listener = known != m_ListKeyListener.end() ? *known : m_ListKeyListener.emplace_back();
    listener = {key, isHold, std::move(action), std::move(owner)};
}

void ManagerInput::RemoveKeyBoardListener(KeyCode key) {
    std::erase_if(m_ListKeyListener, [&](const KeyListener& listener) { return listener.Key == key; });
}

void ManagerInput::SetActive(std::vector<OwnerHandle>& listOff, const Owner& who, bool isActive) {
    std::erase_if(listOff, [&](const OwnerHandle& holder) { return !holder || holder.Get() == &who; });
    if (!isActive) listOff.emplace_back(who);
}

void ManagerInput::Clean() {
    m_ListWheelListener.clear();
    m_ListListener.clear();
    m_ListTouch.clear();
    m_ListKeyListener.clear();
    m_ListKeyBoardOff.clear();
    m_ListHeldKeysOff.clear();
}

bool ManagerInput::IsPointerOverUIObject(const std::vector<Vector2>& points) {
    return std::ranges::all_of(points, [](Vector2 point) { return Stage::Instance().HitTest(point) != nullptr; });
}

void ManagerInput::UpdateKeyBoard() {
    const SceneBase* scene = ManagerScene::Instance().CurrentScene();
    if (scene && !scene->IsOpen()) return;
    FireFirstKey(false);
    if (Input::Instance().IsKeyReleased(KEY_ESCAPE)) ManagerUI::Instance().OnEsc();
    FireFirstKey(true);
}

void ManagerInput::FireFirstKey(bool isHold) {
    const Input& input = Input::Instance();
    const auto isOff = [](const std::vector<OwnerHandle>& list) {
        return std::ranges::any_of(list, &OwnerHandle::Get);
    };
    const bool isActive =
        !Pointer::Instance().Focus() && !isOff(m_ListKeyBoardOff) && !(isHold && isOff(m_ListHeldKeysOff));
    for (const KeyListener& listener : m_ListKeyListener) {
        if (listener.IsHold != isHold || listener.Holder.HasLapsed()) continue;
        if (!isActive && listener.Key != KEY_ESCAPE) continue;
        if (isHold ? input.IsKeyHeld(listener.Key) : input.IsKeyReleased(listener.Key))
            return std::function(listener.Action)();
    }
}

void ManagerInput::UpdateMouse(float dt) {
    const Input& input = Input::Instance();
    if (input.Wheel() != 0)
        for (const WheelListener& listener : std::vector(m_ListWheelListener))
            if (!listener.Holder.HasLapsed()) listener.Action(input.Wheel());

    const TouchParams params{
        .Position = {input.MousePosition()}, .Dt = dt, .OnUI = Pointer::Instance().IsOverInterface()};
    const bool isLeft = input.IsButtonDown(Input::LEFT), isDown = isLeft || input.IsButtonDown(Input::RIGHT);
    if (m_CurrentButtonType) {
        GoOn(isDown ? TOUCH_EVENT_TYPE::Move : TOUCH_EVENT_TYPE::End, params);
        if (!isDown) m_CurrentButtonType.reset();
        return;
    }
    if (!isDown) return Send(TOUCH_EVENT_TYPE::MouseAbove, TOUCH_BUTTON_TYPE::All, params);

    m_CurrentButtonType = isLeft ? TOUCH_BUTTON_TYPE::Left : TOUCH_BUTTON_TYPE::Right;
    Send(TOUCH_EVENT_TYPE::MouseAboveEnd, TOUCH_BUTTON_TYPE::All, params);
    BeginPress(params);
}

void ManagerInput::UpdateTouch(float dt) {
    const Input& input = Input::Instance();
    const std::vector<Vector2> touches = input.Touches();
    const std::vector<Vector2> before = std::exchange(m_PreTouchList, touches);
    const std::optional<std::int64_t> finger = std::exchange(m_FirstFinger, input.FirstFinger());

    const bool isOneFingers = m_CurrentButtonType && m_UnderPress;
    const bool hasLifted = touches.empty() || (isOneFingers && finger && finger != m_FirstFinger);
    // Lifted fingers count where they were last.
    std::vector<Vector2> positions = hasLifted ? before : touches;
    if (isOneFingers) positions.resize(1);
    const TouchParams params{.Position = positions, .Dt = dt, .OnUI = IsPointerOverUIObject(positions)};
    if (m_CurrentButtonType) {
        GoOn(hasLifted ? TOUCH_EVENT_TYPE::End : TOUCH_EVENT_TYPE::Move, params);
        if (touches.empty()) m_CurrentButtonType.reset();
    } else if (!touches.empty()) {
        m_CurrentButtonType = TOUCH_BUTTON_TYPE::All;
        BeginPress(params);
    }
}

void ManagerInput::BeginPress(const TouchParams& params) {
    m_PressPosition = params.Position.front();
    m_UnderPress = Stage::Instance().HitTest(m_PressPosition);
    Send(TOUCH_EVENT_TYPE::Start, *m_CurrentButtonType, params);
}

void ManagerInput::GoOn(TOUCH_EVENT_TYPE type, const TouchParams& params) {
    Stage& stage = Stage::Instance();
    const Node* under = stage.HitTest(m_PressPosition);
    bool isCovered = under && under != m_UnderPress.Get();
    // What covers the map lies over the middle of the screen, too. A button doesn't, and the drag goes on.
    const bool isDragOfMap = type == TOUCH_EVENT_TYPE::Move && !m_UnderPress && !m_UnderPress.HasLapsed();
    if (isCovered && isDragOfMap) isCovered = stage.HitTest(Window::Instance().Size() / 2) != nullptr;
    Send(isCovered ? TOUCH_EVENT_TYPE::Cancel : type, *m_CurrentButtonType, params);
}

void ManagerInput::Send(TOUCH_EVENT_TYPE type, TOUCH_BUTTON_TYPE button, TouchParams params) {
    params.EventType = type;
    params.ButtonType = button;
    const bool isForHolders =
        type == TOUCH_EVENT_TYPE::Move || type == TOUCH_EVENT_TYPE::End || type == TOUCH_EVENT_TYPE::Cancel;
    // A press is over first, so that a listener that throws doesn't get its end again in every frame.
    const std::vector<int> holders = type == TOUCH_EVENT_TYPE::Move ? m_ListTouch : std::exchange(m_ListTouch, {});

    const std::vector<TouchListener> listeners = m_ListListener;
    for (const TouchListener& listener : listeners | std::views::reverse) {
        if (listener.Holder.HasLapsed() || std::ranges::count(m_ListListener, listener.Id, &TouchListener::Id) == 0)
            continue;
        if (isForHolders && std::ranges::count(holders, listener.Id) == 0) continue;
        if (listener.Action(params) && type == TOUCH_EVENT_TYPE::Start) m_ListTouch.push_back(listener.Id);
    }
}
