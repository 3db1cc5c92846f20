/*
 * Builds outlines as functions that capture their geometry and add it to a Cairo context's current
 * path when called. Nothing is painted here, so one outline can serve for filling, stroking and
 * clipping. Blob and Curve share TraceSmooth; Hexagon and Star go through Spiked to Polygon.
 */
#include "base/Path.h"

#include <algorithm>
#include <cmath>
#include <numbers>

namespace {

constexpr double PI = std::numbers::pi;

// Joins neighbouring points with cubic curves that pass through the points themselves. Needs at
// least one point.
void TraceSmooth(cairo_t* cr, const std::vector<Point>& points, bool closed) {
    const size_t count = points.size();
    const auto slope = [&](size_t i) -> Point {
        // With no slope the control point falls on the point itself, which leaves a corner. The
        // ends of an open curve have only one neighbour to take a slope from.
        if (points[i].IsCorner || (!closed && (i == 0 || i == count - 1))) return {};
        const Point before = points[(i + count - 1) % count], after = points[(i + 1) % count];
        // Neighbours at X 0 and 60 give 20. The same slope is used on both sides of a point, so
        // the curve passes it without a kink.
        return {(after.X - before.X) / 3, (after.Y - before.Y) / 3};
    };
    cairo_move_to(cr, points[0].X, points[0].Y);
    for (size_t i = 0; i < (closed ? count : count - 1); ++i) {
        const size_t next = (i + 1) % count;
        const Point from = points[i], to = points[next], out = slope(i), in = slope(next);
        cairo_curve_to(cr, from.X + out.X, from.Y + out.Y, to.X - in.X, to.Y - in.Y, to.X, to.Y);
    }
    if (closed) cairo_close_path(cr);
}

// The first corner points up; every second one lies on `inner`.
Path Spiked(Point middle, int corners, double outer, double inner) {
    std::vector<Point> points;
    for (int i = 0; i < corners; ++i) {
        const double radius = i % 2 ? inner : outer, angle = 2 * PI * i / corners;
        points.push_back({middle.X + radius * std::sin(angle), middle.Y - radius * std::cos(angle)});
    }
    return Polygon(std::move(points));
}

}  // namespace

double Radians(double degrees) { return degrees * PI / 180; }

Path Oval(Point middle, double halfWidth, double halfHeight, double degrees) {
    return [=](cairo_t* cr) {
        cairo_save(cr);
        cairo_translate(cr, middle.X, middle.Y);
        cairo_rotate(cr, Radians(degrees));
        cairo_scale(cr, halfWidth, halfHeight);
        // Without this, Cairo would draw a line from the current point to the start of the arc.
        cairo_new_sub_path(cr);
        cairo_arc(cr, 0, 0, 1, 0, 2 * PI);
        cairo_close_path(cr);
        // Points already added keep their place, but a later stroke no longer has its pen
        // stretched by the scale.
        cairo_restore(cr);
    };
}

Path Circle(Point middle, double radius) { return Oval(middle, radius, radius); }

Path RoundBox(Box box, double radius) {
    // A box of 100 by 20 with radius 14 gets 10, so opposite corners never overlap.
    const double r = std::max(0.0, std::min({radius, box.Width / 2, box.Height / 2}));
    return [box, r](cairo_t* cr) {
        cairo_new_sub_path(cr);
        // Cairo joins the arcs with lines, which become the straight sides.
        cairo_arc(cr, box.Right() - r, box.Y + r, r, -PI / 2, 0);
        cairo_arc(cr, box.Right() - r, box.Bottom() - r, r, 0, PI / 2);
        cairo_arc(cr, box.X + r, box.Bottom() - r, r, PI / 2, PI);
        cairo_arc(cr, box.X + r, box.Y + r, r, PI, 1.5 * PI);
        cairo_close_path(cr);
    };
}

Path Polygon(std::vector<Point> points) {
    return [points = std::move(points)](cairo_t* cr) {
        cairo_new_sub_path(cr);
        for (const Point& point : points) cairo_line_to(cr, point.X, point.Y);
        cairo_close_path(cr);
    };
}

Path Blob(std::vector<Point> points) {
    return [points = std::move(points)](cairo_t* cr) { TraceSmooth(cr, points, true); };
}

Path Curve(std::vector<Point> points) {
    return [points = std::move(points)](cairo_t* cr) { TraceSmooth(cr, points, false); };
}

Path Hexagon(Point middle, double radius) { return Spiked(middle, 6, radius, radius); }

Path Star(Point middle, double radius) { return Spiked(middle, 10, radius, radius * .45); }
