/*
 * Draw splits the visible part of the picture into squares, has Refresh repaint the stale ones and
 * hands them to the painter together. Places count squares at the scale of the last Draw, so a new
 * scale empties the map. Invalidate only marks squares stale, and they keep their textures until a
 * Draw shows them again.
 */
#include "engine/draw/PictureCache.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "engine/base/Numbers.h"

namespace {

constexpr int SIDE = 256;  // pixels
// Besides those on the screen: 32 MB, so that looking somewhere else and back paints nothing anew.
constexpr std::size_t SPARE_SQUARES = 128;

}  // namespace

void PictureCache::Invalidate(const Rect& area) {
    for (const Place& place : PlacesIn(area))
        if (const auto found = m_Squares.find(place); found != m_Squares.end()) found->second.IsFresh = false;
}

void PictureCache::Draw(Painter& painter) {
    // The exchange yields the scale of the last Draw, so the first frame at a new scale paints
    // directly and the next one at that scale starts filling squares.
    if (std::exchange(m_PixelsPerUnit, painter.ToScreen.A) != painter.ToScreen.A) {
        m_Squares.clear();
        return m_Paint(painter);
    }

    ++m_Frame;
    std::vector<std::pair<Texture*, Vector2>> shown;
    for (const Place& place : PlacesIn(painter.Visible())) {
        if (!Refresh(painter, place)) return m_Paint(painter);
        shown.emplace_back(m_Squares[place].Pixels.get(), AreaOf(place).At({0, 1}));
    }
    // Squares in `shown` have the newest LastShown and the limit exceeds their number, so their
    // textures outlive the call to Cover.
    DropOldest(shown.size() + SPARE_SQUARES);
    painter.Cover(shown);
}

void PictureCache::DropOldest(std::size_t kept) {
    while (m_Squares.size() > kept)
        m_Squares.erase(
            std::ranges::min_element(m_Squares, {}, [](const auto& entry) { return entry.second.LastShown; }));
}

Rect PictureCache::AreaOf(Place place) const {
    const Vector2 corner{static_cast<float>(place.first), static_cast<float>(place.second)};
    const float side = SIDE / m_PixelsPerUnit;
    return {corner * side, (corner + Vector2{1, 1}) * side};
}

std::vector<PictureCache::Place> PictureCache::PlacesIn(const Rect& area) const {
    // Rounds down, not towards zero: at scale 1, unit -1 lies in square -1 and unit 0 in square 0.
    const auto line = [this](float units) { return FloorToInt(units * m_PixelsPerUnit / SIDE); };
    std::vector<Place> places;
    for (int y = line(area.Min.y); y <= line(area.Max.y); ++y)
        for (int x = line(area.Min.x); x <= line(area.Max.x); ++x) places.emplace_back(x, y);
    return places;
}

bool PictureCache::Refresh(Painter& painter, Place place) {
    Square& square = m_Squares[place];
    square.LastShown = m_Frame;
    if (square.IsFresh) return true;
    if (!square.Pixels) square.Pixels = std::make_unique<Texture>(SIDE);
    return square.IsFresh = painter.PaintInto(*square.Pixels, m_Ground, [&](Painter& inner) {
        // Moves the square's corner to the target's origin: at scale 2, place 1 starts at unit
        // 128, and 128 * 2 - 256 = 0.
        inner.ToScreen = {.A = m_PixelsPerUnit,
                          .D = m_PixelsPerUnit,
                          .X = static_cast<float>(-place.first * SIDE),
                          .Y = static_cast<float>(-place.second * SIDE)};
        m_Paint(inner);
    });
}
