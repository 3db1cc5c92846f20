#pragma once

#include "core/ConfigAttribute.h"
#include "core/ConfigGame.h"
#include "map/TileType.h"

// What entering each terrain costs a unit, and what standing on it adds to the unit's attributes.
using TileMoveCosts = EnumTable<TILE_TYPE, float, TILE_TYPE_COUNT>;
using TileAttributes = EnumTable<TILE_TYPE, AttributeMap, TILE_TYPE_COUNT>;
