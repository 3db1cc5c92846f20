#include "ui/common/PlaceBox.h"

#include <algorithm>
#include <tuple>

#include "engine/Window.h"

namespace {

constexpr float MARGIN = 15;  // units to the screen's edges, where there is room for it

// Where a span may begin. One that is too long for the screen shows only one of its ends.
float OntoScreen(float wanted, float length, float screen, bool showsUpperEnd) {
    const float margin = std::clamp((screen - length) / 2, 0.f, MARGIN * Window::Instance().Scale());
    const float most = screen - length - margin;
    return showsUpperEnd ? std::min(std::max(wanted, margin), most) : std::max(std::min(wanted, most), margin);
}

Vector2 OntoScreen(Vector2 corner, Vector2 size) {
    const Vector2 screen = Window::Instance().Size();
    return {OntoScreen(corner.x, size.x, screen.x, false), OntoScreen(corner.y, size.y, screen.y, true)};
}

}  // namespace

void PlaceBox(Node& box, Vector2 wantedMiddle, const std::vector<Rect>& keepClear) {
    const Rect now = box.WorldRect();
    const Vector2 size = now.Size(), wanted = OntoScreen(wantedMiddle - size / 2, size);

    // The best place touches the wanted lines or the sides of something that is in the way.
    std::vector<float> lefts{wanted.x}, lowers{wanted.y};
    for (const Rect& seen : keepClear) {
        lefts.insert(lefts.end(), {seen.Min.x - size.x, seen.Max.x});
        lowers.insert(lowers.end(), {seen.Min.y - size.y, seen.Max.y});
    }
    std::tuple<float, float, Vector2> best{INFINITY, INFINITY, wanted};
    for (const float left : lefts) {
        for (const float lower : lowers) {
            const Vector2 corner = OntoScreen({left, lower}, size);
            float covered = 0;
            for (const Rect& seen : keepClear) {
                const Vector2 common = Rect{corner, corner + size}.Intersection(seen).Size();
                covered += std::max(common.x, 0.f) * std::max(common.y, 0.f);
            }
            const float distance = (corner - wanted).Length();
            if (std::pair(std::round(covered), distance) < std::pair(std::get<0>(best), std::get<1>(best)))
                best = {std::round(covered), distance, corner};
        }
    }
    const Vector2 shift = std::get<Vector2>(best) - now.Min;
    box.SetWorldPosition(box.WorldPosition() + Vector3{shift.x, shift.y, 0});
}
