#pragma once

#include <string>

#include "base/Canvas.h"

// What effects are made of. `shape` is one of the particles of docs/art.md or else a silhouette. A particle is about
// `size` across and lies around 0,0; those that have a direction point right, flames and beams stand on 0,0.
void DrawParticle(Canvas& canvas, const std::string& shape, double size, Colour colour);

// Soft ones need few pixels.
bool IsSoft(const std::string& shape);
// These are turned the way they fly.
bool HasDirection(const std::string& shape);
