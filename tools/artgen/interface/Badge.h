#pragma once

#include "base/Sprite.h"
#include "figures/Book.h"

// A small picture as one line of a list describes it: a ground of some shape, and a silhouette or words on it.
// docs/art.md explains the settings. Throws if one of them makes no sense.
Sprite DrawBadge(const Settings& settings);

// A name of art/colours.txt, "player0" to "player6", or #rrggbb.
Colour NamedColour(const std::string& name);
