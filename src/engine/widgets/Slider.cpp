/*
 * Turns the pointer's share of the node's world width into a value, and moves fill and knob to
 * match.
 */
#include "engine/widgets/Slider.h"

#include <algorithm>

#include "engine/widgets/Image.h"

void Slider::SetValue(float value) {
    // A NaN, such as 0 / 0 from a track without width, fails the comparison and becomes 0.
    m_Value = value > 0 ? std::min(value, 1.f) : 0;
    GetNode().Get<Image>("Bar/Fill").SetFill(m_Value);

    Node& knob = GetNode().Child("Knob");
    const Vector2 share{m_Value, 0.5f}, place = GetNode().LocalRect().At(share);
    knob.SetAnchors(share, share);
    knob.SetLocalPosition({place.x, place.y, 0});
}

bool Slider::OnPress(Vector2 position) {
    OnDrag(position);
    return true;
}

void Slider::OnDrag(Vector2 position) {
    const Rect track = GetNode().WorldRect();
    const float before = m_Value;
    SetValue((position.x - track.Min.x) / track.Width());
    // Compared after clamping, so a drag beyond either end reports that end only once.
    if (m_Value != before && OnChange) OnChange(m_Value);
}
