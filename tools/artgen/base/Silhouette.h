#pragma once

#include <string>

#include "base/Canvas.h"

// The outline of an icon of the game-icons package, in a square of `size`. Throws if there is none of that name.
Path Silhouette(const std::string& name, Point middle, double size);

// A silhouette as the interface shows it: light, with an ink edge.
void DrawIcon(Canvas& canvas, const std::string& name, Point middle, double size, Colour top = Rgb(0xfff6dc),
              Colour bottom = Rgb(0xf1b954));
