#pragma once

#include <vector>

#include "engine/scene/Node.h"

// The one rule for whatever floats over the screen: hover boxes, descriptions, forecasts and tips. The box comes as
// near to the place it wants as it can while it is wholly on the screen and off what must stay seen. All are screen
// pixels.
void PlaceBox(Node& box, Vector2 wantedMiddle, const std::vector<Rect>& keepClear = {});
