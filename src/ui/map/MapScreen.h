#pragma once

#include "game/PlayScreen.h"

// The half of the play screen that lies in the world: the map and all on it, the camera and the input on the map.
class MapScreen : public PlayScreen {};
