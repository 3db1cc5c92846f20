#pragma once

#include "figures/Puppet.h"

// 0,0 is the middle of the screen. The screen is 1920 x 1080 at least; the rest is for wider and higher ones.
constexpr Box BACKDROP{-1280, -720, 2560, 1440};
constexpr double HORIZON = 108;

struct Daylight {
    Stops Sky;
    double Sun, Clouds, Vignette;
    Colour FarPeaks, NearPeaks;
    std::array<std::pair<Colour, Colour>, 3> Meadows;  // top and bottom, from the farthest on
    Settings Foliage;
    Colour Roofs = BLUE;
};

Daylight Day();
Daylight Dusk();
Daylight Night();

// Sky, mountains, woods and meadows over the whole backdrop. `castle` is a city of art/places, or empty.
void DrawLandscape(Canvas& canvas, const Daylight& light, const std::string& castle);
void DrawVignette(Canvas& canvas, const Daylight& light);
