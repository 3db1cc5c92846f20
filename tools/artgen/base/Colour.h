/*
 * Colours are plain values worked out with constexpr helpers, each returning a new colour and
 * leaving the old one as it was.
 */
#pragma once

#include <algorithm>
#include <cstdint>

// Straight alpha, all channels 0 to 1. Shadow and Lit are the look of the game: cool shade, warm light.
struct Colour {
    double R = 0, G = 0, B = 0, A = 1;

    constexpr Colour Alpha(double alpha) const { return {R, G, B, alpha}; }
    // Caps at 1 but not at 0, so `k` should not be negative.
    constexpr Colour Times(double k) const {
        return {std::min(1.0, R * k), std::min(1.0, G * k), std::min(1.0, B * k), A};
    }
    constexpr Colour Mix(Colour other, double share) const {
        return {R + (other.R - R) * share, G + (other.G - G) * share, B + (other.B - B) * share, A};
    }
    // White becomes about (.58, .52, .64): green drops most, which gives the shade its violet
    // cast.
    constexpr Colour Shadow() const { return Colour{R * .62, G * .56, B * .68, A}.Mix({.20, .12, .30}, .10); }
    constexpr Colour Lit() const { return Mix({1, .97, .82}, .42); }
};

constexpr Colour Rgb(uint32_t rgb, double alpha = 1) {
    return {(rgb >> 16 & 255) / 255.0, (rgb >> 8 & 255) / 255.0, (rgb & 255) / 255.0, alpha};
}

constexpr Colour INK = Rgb(0x1c1421);
constexpr Colour CREAM = Rgb(0xfff3d6);
constexpr Colour WHITE = Rgb(0xffffff);
constexpr Colour BLACK = Rgb(0x000000);
