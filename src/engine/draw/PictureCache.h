#pragma once

#include <functional>
#include <map>
#include <memory>

#include "engine/draw/Painter.h"

// Keeps a large, opaque picture of many layers as squares of screen pixels, so that a frame covers each pixel once.
// It fills the screen and hides all that was drawn before it.
// The picture may move by whole pixels but must not turn. While its size changes it is painted straight to the screen.
class PictureCache {
public:
    // `paint` draws what lies in `Painter::Visible()`, over `ground`.
    PictureCache(Color ground, std::function<void(Painter&)> paint) : m_Ground(ground), m_Paint(std::move(paint)) {}

    // In the picture's units.
    void Invalidate(const Rect& area);
    void Draw(Painter& painter);

private:
    using Place = std::pair<int, int>;
    struct Square {
        std::unique_ptr<Texture> Pixels;
        bool IsFresh = false;
        std::int64_t LastShown = 0;
    };

    Rect AreaOf(Place place) const;
    std::vector<Place> PlacesIn(const Rect& area) const;
    void DropOldest(std::size_t kept);
    bool Refresh(Painter& painter, Place place);

    Color m_Ground;
    std::function<void(Painter&)> m_Paint;
    float m_PixelsPerUnit = 1;
    std::int64_t m_Frame = 0;
    std::map<Place, Square> m_Squares;
};
