#pragma once

#include "base/Canvas.h"

// What the interface is built from: coloured plates in a metal rim between two lines of ink.

extern const Stops GOLD_RIM, BRIGHT_RIM, DULL_RIM;
constexpr Colour HALO = Rgb(0xffe27a);

// A gradient that runs only between the slice margins, so that a stretched piece keeps its look.
Paint Sliced(Box box, double margin, const Stops& stops);
Stops Fade(Colour top, Colour bottom);

void DropShadow(Canvas& canvas, const Path& path, double drop = 4, int softness = 6);
void DrawHalo(Canvas& canvas, const Path& path, double reach);

// Draws ink, rim and ink, and returns the outline of what they leave free.
Path DrawRim(Canvas& canvas, Box box, double radius, double thickness, const Paint& rim);

// Lit from above: round, and square with round corners. DrawIconPlate returns the outline of its coloured ground.
void DrawDisc(Canvas& canvas, Point middle, double radius, Colour colour, const Stops& rim, double thickness = 5);
Path DrawIconPlate(Canvas& canvas, Box box, Colour colour, const Stops& rim);

// A card with its ground in the colour of a grade.
Path DrawCard(Canvas& canvas, Box box, Colour colour, const Stops& rim);
// A hexagon in a gold rim with an icon on it.
void DrawCrest(Canvas& canvas, Point middle, double radius, const std::string& icon);
// Large golden letters, as in the game's title. Tarnished ones are grey.
void DrawGoldLetters(Canvas& canvas, const Path& letters, Point middle, double size, bool isTarnished = false);
