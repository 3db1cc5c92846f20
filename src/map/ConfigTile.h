#pragma once

#include <initializer_list>
#include <span>
#include <string>
#include <vector>

#include "map/RowCol.h"
#include "map/TileData.h"

// The pictures that terrain can have.
struct ConfigTile {
    struct RoadPiece {
        int Index;
        std::vector<DIRECTION> Directions;  // where the road leaves the cell
    };

    // Pieces with two ends come first, so the first piece that fits a cell is the best one. There is no sharp bend.
    static std::span<const RoadPiece> RoadPieces();
    // The piece that runs in exactly these directions, or the straight piece 1.
    static int GetRoadIndex(std::initializer_list<DIRECTION> directions);
    // The wooden bridge that lies along a piece. Bridges are straight, so at a bend it follows one of the two ends.
    static int GetBridgeIndex(int roadIndex);

    // A tile's `Index` runs from 1 to this, except that a road's names its piece.
    static int GetVariantCount(TILE_TYPE type);
    static bool HasPicture(const TileDataVariable& tile);
    // In the sheet "Tile/tile".
    static std::string GetSpriteName(const TileDataVariable& tile);
};
