#include "terrain/Cell.h"

#include <algorithm>
#include <cmath>

namespace {

// Clockwise from the top.
Point Corner(int index, double scale) {
    constexpr Point SHARES[] = {{0, -1}, {1, -.5}, {1, .5}, {0, 1}, {-1, .5}, {-1, -.5}};
    return {SHARES[index % 6].X * CELL_HALF_WIDTH * scale, SHARES[index % 6].Y * CELL_HALF_HEIGHT * scale};
}

int FirstCorner(DIRECTION side) {
    constexpr int BY_DIRECTION[] = {5, 0, 4, 1, 3, 2};
    return BY_DIRECTION[static_cast<int>(side)];
}

Point Towards(Point from, Point to, double length) {
    const double share = length / std::hypot(to.X - from.X, to.Y - from.Y);
    return {from.X + (to.X - from.X) * share, from.Y + (to.Y - from.Y) * share};
}

double DistanceToSide(Point point, Point from, Point to) {
    const double x = to.X - from.X, y = to.Y - from.Y;
    const double along = std::clamp(((point.X - from.X) * x + (point.Y - from.Y) * y) / (x * x + y * y), 0.0, 1.0);
    const double awayX = point.X - from.X - along * x, awayY = point.Y - from.Y - along * y;
    return std::sqrt(awayX * awayX + awayY * awayY);
}

}  // namespace

Path CellOutline(double scale, double rounding) {
    return [=](cairo_t* cr) {
        cairo_new_sub_path(cr);
        for (int i = 0; i < 6; ++i) {
            const Point corner = Corner(i, scale);
            const Point in = Towards(corner, Corner(i + 5, scale), rounding);
            const Point out = Towards(corner, Corner(i + 1, scale), rounding);
            cairo_line_to(cr, in.X, in.Y);
            cairo_curve_to(cr, (in.X + 2 * corner.X) / 3, (in.Y + 2 * corner.Y) / 3, (out.X + 2 * corner.X) / 3,
                           (out.Y + 2 * corner.Y) / 3, out.X, out.Y);
        }
        cairo_close_path(cr);
    };
}

Path CellSide(DIRECTION side, double scale) {
    return Curve({Corner(FirstCorner(side), scale), Corner(FirstCorner(side) + 1, scale)});
}

Point NeighbourMiddle(DIRECTION side) {
    const Point from = Corner(FirstCorner(side), 1), to = Corner(FirstCorner(side) + 1, 1);
    return {from.X + to.X, from.Y + to.Y};
}

double DistanceToCell(Point point) {
    const Point folded{std::abs(point.X), -std::abs(point.Y)}, top = Corner(0, 1), shoulder = Corner(1, 1);
    const double distance =
        std::min(DistanceToSide(folded, top, shoulder), DistanceToSide(folded, shoulder, Corner(2, 1)));
    const bool isInside = folded.X < shoulder.X && folded.Y > top.Y + (shoulder.Y - top.Y) * folded.X / shoulder.X;
    return isInside ? -distance : distance;
}
