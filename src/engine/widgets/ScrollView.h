#pragma once

#include "engine/widgets/Widget.h"

// Moves "Viewport/Content" inside "Viewport" by drag and wheel, in each direction in which it is too large.
// "ScrollBar" with its "Thumb" appears when it is too high.
class ScrollView : public Widget {
public:
    explicit ScrollView(Node& node);

    Node& Content() const { return GetNode().Child("Viewport/Content"); }

    // From (0, 0), the content's lower left corner in view, to (1, 1).
    Vector2 NormalizedPosition() const;
    void SetNormalizedPosition(Vector2 position);
    void ScrollToTop() { ScrollTo({}); }
    // Brings a child of the content to the middle, unless it is in view.
    void ScrollIntoView(const Node& row);
    // How much larger the content is than the viewport.
    Vector2 Range() const;

    bool OnPress(Vector2 position) override;
    bool OnDragStart(Vector2 origin) override;
    void OnDrag(Vector2 position) override;
    void OnRelease(bool isClick) override;
    bool OnWheel(float amount) override;
    void OnUpdate(float dt) override;

private:
    void ScrollTo(Vector2 offset);
    void Show();

    Vector2 m_Offset;  // of the viewport from the content's upper left corner, y down
    Vector2 m_Glide;   // what the wheel or a flick has yet to add
    Vector2 m_LastPointer;
    Vector2 m_LastStep;
    bool m_IsOnBar = false;
};
