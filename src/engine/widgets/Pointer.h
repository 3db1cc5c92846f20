#pragma once

#include <vector>

#include "engine/base/BaseSingleton.h"
#include "engine/widgets/Widget.h"

// Turns the state of the mouse into the events of the widgets, and knows which of them has the keyboard.
class Pointer : public BaseSingleton<Pointer> {
public:
    void Update();

    // In this frame, before any widget has answered: a click that closes a popup still was on the interface.
    bool IsOverInterface() const { return m_IsOverInterface; }

    Widget* Focus() const { return m_Focus.Get(); }
    void SetFocus(Widget* widget);

private:
    using Widgets = std::vector<Handle<Widget>>;  // innermost first

    void Hover(const Widgets& under);
    void Press(const Widgets& under, Vector2 position);
    void Drag(Vector2 position);
    void FollowRightButton(const Widgets& under);

    Widgets m_Hovered;
    Widgets m_UnderPress;  // until it has become a drag
    Widgets m_UnderRightPress;
    Handle<Widget> m_Pressed;
    Handle<Widget> m_Focus;
    Vector2 m_PressPosition;
    bool m_IsLeftDown = false;
    bool m_IsRightDown = false;
    bool m_IsOverInterface = false;
};
