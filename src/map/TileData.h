#pragma once

#include "engine/records/Record.h"
#include "map/TileType.h"

struct TileDataVariable {
    TILE_TYPE TileType = TILE_TYPE::Default;
    TILE_STYLE TileStyle = TILE_STYLE::Normal;
    int Index = 1;  // the graphic variant; for a road, its piece

    RECORD("MapObject.Tile.TileDataVariable", TileType, TileStyle, Index)
};
