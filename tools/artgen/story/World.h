#pragma once

#include "base/Canvas.h"
#include "story/Script.h"

// Covers `frame` with cells of the game's own terrain: sea, but where one of `regions` says otherwise.
void DrawWorld(Canvas& canvas, Box frame, const std::vector<Step>& regions);
