#pragma once

#include <cairo.h>

#include <functional>
#include <vector>

// All drawing is done in units with y pointing down.
struct Point {
    double X = 0, Y = 0;
    bool IsCorner = false;  // curves bend smoothly through all other points
};

struct Box {
    double X = 0, Y = 0, Width = 0, Height = 0;

    static Box Around(Point middle, double width, double height) {
        return {middle.X - width / 2, middle.Y - height / 2, width, height};
    }
    double Right() const { return X + Width; }
    double Bottom() const { return Y + Height; }
    Point Middle() const { return {X + Width / 2, Y + Height / 2}; }
    Box Grown(double by) const { return {X - by, Y - by, Width + 2 * by, Height + 2 * by}; }
    Box Moved(double x, double y) const { return {X + x, Y + y, Width, Height}; }
};

// An outline that can be filled, stroked or clipped to.
using Path = std::function<void(cairo_t*)>;

double Radians(double degrees);

Path Oval(Point middle, double halfWidth, double halfHeight, double degrees = 0);
Path Circle(Point middle, double radius);
Path RoundBox(Box box, double radius);
Path Polygon(std::vector<Point> points);
Path Blob(std::vector<Point> points);   // closed and smooth
Path Curve(std::vector<Point> points);  // open and smooth
Path Hexagon(Point middle, double radius);
Path Star(Point middle, double radius);
