#pragma once

#include <cmath>
#include <optional>
#include <string>
#include <string_view>

// The game counts in 32-bit ints and floats. Maps from other players can push a formula beyond the range of an int,
// so these conversions saturate where a cast would be undefined.

inline int TruncateToInt(float value) {
    constexpr float LIMIT = 2147483520.0f;  // the largest float that fits
    if (std::isnan(value)) return 0;
    return static_cast<int>(value < -LIMIT ? -LIMIT : value > LIMIT ? LIMIT : value);
}

// Half to even: 0.5 gives 0, 1.5 gives 2.
inline int RoundToInt(float value) { return TruncateToInt(std::nearbyint(value)); }
inline int CeilToInt(float value) { return TruncateToInt(std::ceil(value)); }
inline int FloorToInt(float value) { return TruncateToInt(std::floor(value)); }

// Outer blanks and a sign are allowed, nothing else.
std::optional<int> ParseInt32(std::string_view text);
std::optional<float> ParseFloat(std::string_view text);

// Up to seven significant digits, no trailing zeros, always with a point, whatever the locale.
std::string FloatText(float value);
