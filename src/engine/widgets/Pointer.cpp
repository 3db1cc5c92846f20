/*
 * Compares the mouse with its state in the last frame and turns the difference into calls on the
 * widgets under it. Update finds these by a hit test and lists them from the innermost outwards;
 * an event goes along that list until a widget accepts it, while hovering reaches them all. The
 * widget that accepts a press gets the drags and the release, unless another takes over the drag.
 * Widgets are held by handles, since a callback may destroy them.
 */
#include "engine/widgets/Pointer.h"

#include <algorithm>
#include <utility>

#include "engine/Input.h"
#include "engine/Window.h"
#include "engine/scene/Stage.h"

namespace {

constexpr float DRAG_DISTANCE = 10;  // units

using Widgets = std::vector<Handle<Widget>>;

Widgets WidgetsFrom(const Node* node) {
    Widgets widgets;
    for (; node; node = node->Parent())
        for (const auto& component : node->Components())
            if (auto* widget = dynamic_cast<Widget*>(component.get())) widgets.emplace_back(widget);
    return widgets;
}

bool Holds(const Widgets& widgets, const Handle<Widget>& widget) {
    return widget && std::ranges::find(widgets, widget) != widgets.end();
}

Handle<Widget> FirstTaker(const Widgets& widgets, const auto& offer) {
    // Each handle is tested just before its turn, as an earlier offer may have removed that
    // widget.
    for (const Handle<Widget>& widget : widgets)
        if (widget && offer(*widget.Get())) return widget;
    return {};
}

}  // namespace

void Pointer::Update() {
    const Input& input = Input::Instance();
    const Vector2 position = input.MousePosition();
    const bool isDown = input.IsButtonDown(Input::LEFT);
    const bool wasDown = std::exchange(m_IsLeftDown, isDown);
    // The frame in which the finger lifts still counts, or the release would find nothing under it
    // and never be a click.
    const bool isThere = !input.IsTouchMode || isDown || wasDown;  // a lifted finger hovers over nothing

    const Node* hit = isThere ? Stage::Instance().HitTest(position) : nullptr;
    m_IsOverInterface = hit != nullptr;
    const Widgets under = WidgetsFrom(hit);
    Hover(under);

    if (input.Wheel() != 0) FirstTaker(under, [&](Widget& widget) { return widget.OnWheel(input.Wheel()); });
    if (isDown && !wasDown) Press(under, position);
    if (isDown && wasDown) Drag(position);
    // m_Pressed is emptied before the call. It is a click only if the widget is still under the
    // pointer.
    if (!isDown && wasDown)
        if (const Handle<Widget> pressed = std::exchange(m_Pressed, {}))
            pressed.Get()->OnRelease(Holds(under, pressed));
    FollowRightButton(under);
}

void Pointer::SetFocus(Widget* widget) {
    // The new focus is in place before the old widget hears of it, so OnFocusLost can ask where it
    // went.
    Widget* old = std::exchange(m_Focus, widget).Get();
    if (old && old != widget) old->OnFocusLost();
}

void Pointer::Hover(const Widgets& under) {
    const Widgets before = std::exchange(m_Hovered, under);
    for (const Handle<Widget>& widget : before)
        if (widget && !Holds(under, widget)) widget.Get()->OnPointerExit();
    for (const Handle<Widget>& widget : under)
        if (widget && !Holds(before, widget)) widget.Get()->OnPointerEnter();
}

void Pointer::Press(const Widgets& under, Vector2 position) {
    // A press outside the focused widget takes its focus before any widget answers the press.
    if (!Holds(under, m_Focus)) SetFocus(nullptr);
    m_PressPosition = position;
    m_UnderPress = under;
    m_Pressed = FirstTaker(under, [&](Widget& widget) { return widget.OnPress(position); });
}

void Pointer::Drag(Vector2 position) {
    // At a window scale of 2 the pointer has to go 20 pixels.
    if ((position - m_PressPosition).Length() >= DRAG_DISTANCE * Window::Instance().Scale()) {
        // The list is emptied here, so a press offers its drag only once. The offer names where
        // the press began, not where the pointer is now.
        const Handle<Widget> taker =
            FirstTaker(std::exchange(m_UnderPress, {}), [&](Widget& w) { return w.OnDragStart(m_PressPosition); });
        // A button in a list thus comes up without a click when the list takes the drag.
        if (taker && taker != m_Pressed)
            if (Widget* loser = std::exchange(m_Pressed, taker).Get()) loser->OnRelease(false);
    }
    if (Widget* pressed = m_Pressed.Get()) pressed->OnDrag(position);
}

void Pointer::FollowRightButton(const Widgets& under) {
    const bool isDown = Input::Instance().IsButtonDown(Input::RIGHT);
    // Only changes go further. Going down just notes the widgets; the event comes on letting go,
    // for one that was under the pointer both times.
    if (isDown == std::exchange(m_IsRightDown, isDown)) return;
    if (isDown)
        m_UnderRightPress = under;
    else
        FirstTaker(under, [&](Widget& widget) { return Holds(m_UnderRightPress, widget) && widget.OnRightButton(); });
}
