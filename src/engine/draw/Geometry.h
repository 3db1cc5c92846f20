#pragma once

#include "engine/base/Vector.h"

// An upright rectangle. In nodes and on the screen y points up; in pictures it points down.
struct Rect {
    Vector2 Min{};
    Vector2 Max{};

    float Width() const { return Max.x - Min.x; }
    float Height() const { return Max.y - Min.y; }
    Vector2 Size() const { return {Width(), Height()}; }
    Vector2 Centre() const { return At({0.5f, 0.5f}); }
    // The point at these shares of the width and the height.
    Vector2 At(Vector2 share) const { return {Min.x + Width() * share.x, Min.y + Height() * share.y}; }
    bool Contains(Vector2 p) const { return p.x >= Min.x && p.x < Max.x && p.y >= Min.y && p.y < Max.y; }
    bool Overlaps(const Rect& o) const {
        return Min.x < o.Max.x && o.Min.x < Max.x && Min.y < o.Max.y && o.Min.y < Max.y;
    }
    Rect Grown(float x, float y) const { return {{Min.x - x, Min.y - y}, {Max.x + x, Max.y + y}}; }
    Rect Intersection(const Rect& other) const;
};

// A map of the plane: (x, y) goes to (A x + C y + X, B x + D y + Y).
struct Affine {
    float A = 1, B = 0, C = 0, D = 1, X = 0, Y = 0;

    // Scales, then turns counter-clockwise, then moves.
    static Affine Place(Vector2 position, float degrees, Vector2 scale);

    Vector2 operator()(Vector2 p) const { return {A * p.x + C * p.y + X, B * p.x + D * p.y + Y}; }
    // First `inner`, then this one.
    Affine operator*(const Affine& inner) const {
        return {A * inner.A + C * inner.B, B * inner.A + D * inner.B,     A * inner.C + C * inner.D,
                B * inner.C + D * inner.D, A * inner.X + C * inner.Y + X, B * inner.X + D * inner.Y + Y};
    }
    // What has been scaled to nothing cannot be undone: its inverse takes every point to the origin.
    Affine Inverse() const;
    // The smallest upright rectangle around the image of `rect`.
    Rect Around(const Rect& rect) const;
    // How much it magnifies, in the direction in which it magnifies most.
    float Magnification() const;
};
