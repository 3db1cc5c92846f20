/*
 * Works out overlaps of rectangles, and builds, undoes and measures maps of the plane.
 */
#include "engine/draw/Geometry.h"

#include <algorithm>
#include <cmath>
#include <numbers>

Rect Rect::Intersection(const Rect& other) const {
    const Vector2 min{std::max(Min.x, other.Min.x), std::max(Min.y, other.Min.y)};
    // Held at `min`, so rectangles apart give no negative size: 0 to 2 and 5 to 8 give 5 to 5.
    return {min, {std::max(min.x, std::min(Max.x, other.Max.x)), std::max(min.y, std::min(Max.y, other.Max.y))}};
}

Affine Affine::Place(Vector2 position, float degrees, Vector2 scale) {
    if (degrees == 0) return {scale.x, 0, 0, scale.y, position.x, position.y};
    const float radians = degrees * std::numbers::pi_v<float> / 180;
    const float cos = std::cos(radians), sin = std::sin(radians);
    return {cos * scale.x, sin * scale.x, -sin * scale.y, cos * scale.y, position.x, position.y};
}

Affine Affine::Inverse() const {
    const float determinant = A * D - B * C;
    if (determinant == 0) return {0, 0, 0, 0, 0, 0};
    const float a = D / determinant, b = -B / determinant, c = -C / determinant, d = A / determinant;
    // The inverse must take (X, Y) back to the origin, so its own move is that point, mapped and
    // negated.
    return {a, b, c, d, -(a * X + c * Y), -(b * X + d * Y)};
}

Rect Affine::Around(const Rect& rect) const {
    const Vector2 centre = (*this)(rect.Centre());
    const float x = rect.Width() / 2, y = rect.Height() / 2;
    // Half sizes add up by absolute value: 4 x 2 turned by 90 degrees gets the halves 1 and 2, so
    // it becomes 2 x 4.
    return Rect{centre, centre}.Grown(std::abs(A) * x + std::abs(C) * y, std::abs(B) * x + std::abs(D) * y);
}

float Affine::Magnification() const { return std::sqrt(std::max(A * A + B * B, C * C + D * D)); }
