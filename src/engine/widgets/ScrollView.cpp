/*
 * Scrolls content inside its parent node by an offset that is 0 at the upper left and grows to the
 * right and downwards. Dragging, the bar and calls from outside set the offset at once through
 * ScrollTo, while the wheel and a released drag fill a glide that OnUpdate spends over the next
 * frames. Both end in Show, which limits the offset and places the content and the thumb.
 */
#include "engine/widgets/ScrollView.h"

#include <algorithm>
#include <cmath>

namespace {

constexpr float UNITS_PER_WHEEL = 1100;
constexpr float GLIDE_RATE = 16;   // a second
constexpr float FLICK_FRAMES = 6;  // a released drag runs on for as far as it went in these
constexpr float SHORTEST_THUMB = 40;
constexpr float BAR_REACH = 10;  // pixels beside the thin bar that count as on it

}  // namespace

ScrollView::ScrollView(Node& node) : Widget(node) { EnableUpdate(); }

Vector2 ScrollView::NormalizedPosition() const {
    const Vector2 range = Range();
    // Here y is 1 at the top and 0 at the bottom. Content that fits counts as being at the upper
    // left.
    return {range.x > 0 ? m_Offset.x / range.x : 0, range.y > 0 ? 1 - m_Offset.y / range.y : 1};
}

void ScrollView::SetNormalizedPosition(Vector2 position) {
    ScrollTo({position.x * Range().x, (1 - position.y) * Range().y});
}

void ScrollView::ScrollIntoView(const Node& row) {
    // Brings the content to the current offset first, as the rectangles below are measured from
    // it.
    Show();
    const Rect view = Content().Parent()->WorldRect(), own = row.WorldRect();
    if (own.Min.y >= view.Min.y && own.Max.y <= view.Max.y) return;
    // Centres the row: in a view from 0 to 100, one from -50 to -30 has to rise by 90, to 40 to
    // 60.
    const float distance = (view.Min.y + view.Max.y - own.Min.y - own.Max.y) / 2;
    ScrollTo(m_Offset + Vector2{0, distance / GetNode().ToWorld().Magnification()});
}

Vector2 ScrollView::Range() const {
    const Vector2 excess = Content().Size() - Content().Parent()->Size();
    return {std::max(excess.x, 0.f), std::max(excess.y, 0.f)};
}

bool ScrollView::OnPress(Vector2) {
    m_Glide = {};
    // Stops the glide but leaves the press to the widgets further out.
    return false;
}

bool ScrollView::OnDragStart(Vector2 origin) {
    const Node& bar = GetNode().Child("ScrollBar");
    m_IsOnBar = bar.IsActive() && bar.WorldRect().Grown(BAR_REACH, 0).Contains(origin);
    // Starting from the press, the first OnDrag also covers the distance that it took to become a
    // drag.
    m_LastPointer = origin;
    // With nothing to scroll, a list further out may take the drag.
    return Range() != Vector2{};
}

void ScrollView::OnDrag(Vector2 position) {
    const Vector2 moved = (position - m_LastPointer) / GetNode().ToWorld().Magnification();
    m_LastPointer = position;
    if (m_IsOnBar) {
        const float travel = GetNode().Child("ScrollBar").Size().y - GetNode().Child("ScrollBar/Thumb").Size().y;
        // No step is kept, so a released bar does not run on.
        m_LastStep = {};
        // With a range of 600 and a travel of 200, pulling the thumb down by 10 scrolls by 30. The
        // minimum of 1 avoids dividing by 0.
        return ScrollTo(m_Offset - Vector2{0, moved.y * Range().y / std::max(travel, 1.f)});
    }
    m_LastStep = {-moved.x, moved.y};
    ScrollTo(m_Offset + m_LastStep);
}

void ScrollView::OnRelease(bool) { m_Glide = m_LastStep * FLICK_FRAMES; }

bool ScrollView::OnWheel(float amount) {
    // Turns of the wheel add up. They scroll sideways only where there is nothing to scroll
    // vertically.
    const Vector2 range = Range();
    (range.y > 0 ? m_Glide.y : m_Glide.x) -= amount * UNITS_PER_WHEEL;
    return range != Vector2{};
}

void ScrollView::OnUpdate(float dt) {
    // Covers the same share of the rest in equal times at any frame rate, about 23% in a sixtieth
    // of a second. The last unit goes in one step, or the glide would never quite end.
    const Vector2 step = m_Glide.Length() < 1 ? m_Glide : m_Glide * (1 - std::exp(-GLIDE_RATE * dt));
    m_Glide -= step;
    m_Offset += step;
    Show();
}

void ScrollView::ScrollTo(Vector2 offset) {
    m_Offset = offset;
    // A glide left over would carry the content away from the place just set.
    m_Glide = {};
    Show();
}

void ScrollView::Show() {
    const Vector2 range = Range();
    // Limited anew on each call, so content that has shrunk is pulled back into view.
    m_Offset = {std::clamp(m_Offset.x, 0.f, range.x), std::clamp(m_Offset.y, 0.f, range.y)};

    Node& content = Content();
    const Rect view = content.Parent()->LocalRect(), own = content.LocalRect();
    content.SetLocalPosition({view.Min.x - m_Offset.x - own.Min.x, view.Max.y + m_Offset.y - own.Max.y, 0});

    Node& bar = GetNode().Child("ScrollBar");
    // Beyond hiding a useless bar, this keeps range.y from being 0 in the division below.
    bar.SetActive(range.y >= 1);
    if (!bar.IsActive()) return;
    const Rect track = bar.LocalRect();
    // A view of 300, content of 900 and a track of 300 make a thumb of 100; content of 9000 would
    // make it 10, so it stays at 40.
    const float length = std::max(SHORTEST_THUMB, track.Height() * view.Height() / own.Height());
    const float top = track.Max.y - (track.Height() - length) * m_Offset.y / range.y;
    bar.Child("Thumb").SetRect({{track.Min.x + 1, top - length}, {track.Max.x - 1, top}});
}
