#pragma once

#include <initializer_list>
#include <string>
#include <vector>

#include "core/ConfigGame.h"
#include "engine/base/OrderedMap.h"
#include "map/RowCol.h"
#include "map/TileData.h"

// The pictures that terrain can have.
struct ConfigTile {
    // How many pictures a terrain has. A tile's `Index` counts them from 1, except that a road's names its piece.
    static constexpr auto DIC_TILE_INDEX_NUM = [] {
        EnumTable<TILE_TYPE, int, TILE_TYPE_COUNT> counts;
        counts.Rows.fill(1);
        counts[TILE_TYPE::Forest] = 2;
        counts[TILE_TYPE::Land] = counts[TILE_TYPE::Reef] = 3;
        counts[TILE_TYPE::Bridge] = 6;
        return counts;
    }();
    // Where each piece of road leaves its cell. Pieces with two ends come first, so the first piece that fits a cell is
    // the best one. There is no sharp bend.
    static const OrderedMap<int, std::vector<DIRECTION>> DIC_ROAD_DIRECTION;

    // The piece that runs in exactly these directions, or the straight piece 1.
    static int GetRoadIndex(std::initializer_list<DIRECTION> directions);
    // The wooden bridge that lies along a piece. Bridges are straight, so at a bend it follows one of the two ends.
    static int GetBridgeIndex(int roadIndex);

    static bool HasPicture(const TileDataVariable& tile);
    // In the sheet "Tile/tile".
    static std::string GetSpriteName(const TileDataVariable& tile);
};
