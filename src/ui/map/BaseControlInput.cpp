#include "ui/map/BaseControlInput.h"

#include <algorithm>
#include <utility>

#include "core/ManagerUI.h"
#include "engine/Window.h"
#include "engine/widgets/Pointer.h"
#include "ui/common/BaseButton.h"
#include "ui/map/GameManagerCamera.h"

namespace {

constexpr float MOVE_SPEED = 500;
constexpr float MIN_TAP_DISTANCE = 25;
constexpr float EDGE_INSIDE = 25;
constexpr float EDGE_OUTSIDE = 5;
constexpr float SPEED_ACCE = 2;
constexpr float MAX_SPEED_FIX = 2;
constexpr float MOST_PINCH = 0.1f;  // in one frame

constexpr std::pair<KeyCode, Vector2> PAN_KEYS[] = {{'a', {-1, 0}}, {'w', {0, 1}}, {'s', {0, -1}}, {'d', {1, 0}}};

// Towards the edges that the pointer touches. Over the interface it must be in the very last pixel.
Vector2 EdgeDirection(Vector2 pointer, bool isOnUI) {
    const Vector2 size = Window::Instance().Size();
    if (!Rect{{}, size}.Grown(EDGE_OUTSIDE, EDGE_OUTSIDE).Contains(pointer)) return {};
    const auto along = [band = isOnUI ? 1 : EDGE_INSIDE](float at, float length) {
        return at <= band ? -1.f : at >= length - band ? 1.f : 0.f;
    };
    return {along(pointer.x, size.x), along(pointer.y, size.y)};
}

}  // namespace

BaseControlInput::BaseControlInput(Node& node, GameManagerCamera& camera) : Component(node), m_Camera(camera) {
    ManagerInput& input = ManagerInput::Instance();
    input.AddTouchListener("GameInput", [this](const TouchParams& params) { return OnTouch(params); }, this);
    input.AddWheelListener(
        [this](float wheel) {
            const bool isOnMap = !ManagerUI::Instance().IsHavePopUp() && !Pointer::Instance().IsOverInterface();
            if (isOnMap) m_Camera.Scale(1 - wheel);
        },
        this);
    for (const auto& pan : PAN_KEYS)
        input.AddKeyBoardListener(pan.first, [this, pan] { m_KeyDirection = pan.second; }, true, this);
    EnableUpdate();
}

void BaseControlInput::OnUpdate(float dt) {
    if (m_KeyDirection != Vector2{}) m_Camera.Move(std::exchange(m_KeyDirection, {}) * (MOVE_SPEED * dt));
}

bool BaseControlInput::OnTouch(const TouchParams& params) {
    switch (params.EventType) {
        case TOUCH_EVENT_TYPE::Start:
            if (params.OnUI || BaseButton::IsDoubleClickAt(params.Position.front())) return false;
            m_BeginPosition = params.Position.front();
            m_State = GESTURE::None;
            m_MayBeTap = true;
            m_HasPinched = false;
            OnTouchMove(params);
            break;
        case TOUCH_EVENT_TYPE::Move: OnTouchMove(params); break;
        case TOUCH_EVENT_TYPE::End: OnTouchEnd(params); break;
        case TOUCH_EVENT_TYPE::MouseAbove:
            if (params.OnUI)
                OnTouchOverEnd();
            else
                OnTouchOverInfoAction(params.Dt, params.Position.front());
            PanAtEdge(params);
            break;
        default: break;
    }
    return true;
}

void BaseControlInput::OnTouchMove(const TouchParams& params) {
    if (params.ButtonType == TOUCH_BUTTON_TYPE::Right) return;
    const Vector2 position = params.Position.front();
    if (params.Position.size() > 1) return Pinch((params.Position[1] - position).Length());

    const bool isStep = std::exchange(m_State, GESTURE::Drag) == GESTURE::Drag && position != m_PrePosition;
    if (isStep && OnTouchMoveSingleAction(m_PrePosition, position)) m_MayBeTap = false;
    m_PrePosition = position;

    if (!IsNearPress(position)) OnTouchOverEnd();
}

bool BaseControlInput::OnTouchMoveSingleAction(Vector2 from, Vector2 to) {
    m_Camera.Drag(from, to);
    return false;
}

void BaseControlInput::OnTouchEnd(const TouchParams& params) {
    if (m_MayBeTap && IsNearPress(params.Position.front())) OnSelectAction(params.Position.front(), params.ButtonType);
}

void BaseControlInput::Pinch(float distance) {
    if (std::exchange(m_State, GESTURE::Pinch) == GESTURE::Pinch && distance > 0 && m_LastDistance > 0)
        m_Camera.Scale(std::clamp(m_LastDistance / distance, 1 - MOST_PINCH, 1 + MOST_PINCH));
    m_LastDistance = distance;
    m_MayBeTap = false;
    m_HasPinched = true;
}

// In a window the pointer crosses the edge on its way out.
void BaseControlInput::PanAtEdge(const TouchParams& params) {
    const Window& window = Window::Instance();
    const bool isOn = window.IsFullScreen() && window.HasFocus && !ManagerUI::Instance().IsHavePopUp();
    const Vector2 direction = isOn ? EdgeDirection(params.Position.front(), params.OnUI) : Vector2{};
    if (direction == Vector2{}) {
        m_SpeedFix = 0;
        return;
    }
    m_SpeedFix = std::min(m_SpeedFix + SPEED_ACCE * params.Dt, MAX_SPEED_FIX);
    m_Camera.Move(direction * (MOVE_SPEED * params.Dt * (1 + m_SpeedFix)));
}

bool BaseControlInput::IsNearPress(Vector2 position) const {
    return (position - m_BeginPosition).Length() <= MIN_TAP_DISTANCE;
}
