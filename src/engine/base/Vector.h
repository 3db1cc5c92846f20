/*
 * Holds points, directions and colours as plain floats, with arithmetic that goes component by
 * component. The compound operators are built on the simple ones. Nothing is clamped or checked,
 * so a result may leave the usual range.
 */
#pragma once

#include <cmath>
#include <cstdint>

struct Vector2 {
    float x = 0;
    float y = 0;

    float Length() const { return std::sqrt(x * x + y * y); }

    constexpr Vector2 operator+(Vector2 other) const { return {x + other.x, y + other.y}; }
    constexpr Vector2 operator-(Vector2 other) const { return {x - other.x, y - other.y}; }
    constexpr Vector2 operator-() const { return {-x, -y}; }
    constexpr Vector2 operator*(float factor) const { return {x * factor, y * factor}; }
    // A divisor of 0 is not caught: it gives infinities or NaN.
    constexpr Vector2 operator/(float divisor) const { return {x / divisor, y / divisor}; }
    constexpr Vector2& operator+=(Vector2 other) { return *this = *this + other; }
    constexpr Vector2& operator-=(Vector2 other) { return *this = *this - other; }
    // Compares exactly, so two sums that differ by mere rounding are unequal.
    bool operator==(const Vector2&) const = default;
};

struct Vector3 {
    float x = 0;
    float y = 0;
    float z = 0;

    constexpr Vector2 XY() const { return {x, y}; }

    constexpr Vector3 operator+(Vector3 other) const { return {x + other.x, y + other.y, z + other.z}; }
    constexpr Vector3 operator-(Vector3 other) const { return {x - other.x, y - other.y, z - other.z}; }
    constexpr Vector3 operator*(float factor) const { return {x * factor, y * factor, z * factor}; }
    constexpr Vector3& operator+=(Vector3 other) { return *this = *this + other; }
    bool operator==(const Vector3&) const = default;
};

// Channels from 0 to 1, alpha not multiplied in. White unless told otherwise.
struct Color {
    float r = 1;
    float g = 1;
    float b = 1;
    float a = 1;

    static constexpr Color Hex(uint32_t rgb, float alpha = 1) {
        // 0xFF8000 gives 1, 128 / 255 = 0.502 and 0. Bits above the lowest 24 are ignored.
        const auto channel = [rgb](int shift) { return static_cast<float>(rgb >> shift & 0xFF) / 255; };
        return {channel(16), channel(8), channel(0), alpha};
    }

    // Replaces the alpha, where `operator*` would multiply it.
    constexpr Color WithAlpha(float alpha) const { return {r, g, b, alpha}; }
    // Multiplying by plain white changes nothing, which makes white the neutral tint.
    constexpr Color operator*(Color other) const { return {r * other.r, g * other.g, b * other.b, a * other.a}; }
    bool operator==(const Color&) const = default;
};
