#pragma once

#include "engine/base/Enum.h"

// `Default` is a hole in the map. `City` is only a column of the units' terrain tables: no cell has it.
ENUM_IN("MapObject.Tile", TILE_TYPE, Default, Land, Forest, Hill, Mountain, Swamp, WaterShallow, WaterDeep, Reef, Road,
        City, Bridge);
constexpr int TILE_TYPE_COUNT = static_cast<int>(TILE_TYPE::Bridge) + 1;

// The graphic set of a tile.
ENUM_IN("MapObject.Tile", TILE_STYLE, Normal = 1, Ice, Sand, Dark, Fire, Ghost, Candy, Spring, SpringFood);

struct HelperTile {
    static constexpr bool IsWaterTile(TILE_TYPE type) {
        return type == TILE_TYPE::WaterShallow || type == TILE_TYPE::WaterDeep || type == TILE_TYPE::Reef;
    }
};
