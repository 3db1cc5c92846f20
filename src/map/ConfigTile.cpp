#include "map/ConfigTile.h"

#include <algorithm>

#include "engine/base/Format.h"

std::span<const ConfigTile::RoadPiece> ConfigTile::RoadPieces() {
    using enum DIRECTION;
    static const RoadPiece PIECES[] = {
        {1, {Left, Right}},
        {2, {BottomLeft, TopRight}},
        {3, {TopLeft, BottomRight}},
        {4, {Left, TopRight}},
        {5, {Left, BottomRight}},
        {8, {TopLeft, Right}},
        {9, {BottomLeft, Right}},
        {13, {TopLeft, BottomLeft}},
        {15, {TopRight, BottomRight}},
        {16, {Left}},
        {17, {BottomLeft}},
        {18, {BottomRight}},
        {19, {Right}},
        {20, {TopRight}},
        {21, {TopLeft}},
    };
    return PIECES;
}

int ConfigTile::GetRoadIndex(std::initializer_list<DIRECTION> directions) {
    for (const RoadPiece& piece : RoadPieces()) {
        if (std::ranges::is_permutation(piece.Directions, directions)) return piece.Index;
    }
    return 1;
}

// The bridges 1 to 3 run like the straight pieces 1 to 3, which come first in the table.
int ConfigTile::GetBridgeIndex(int roadIndex) {
    const DIRECTION end = std::ranges::find(RoadPieces(), roadIndex, &RoadPiece::Index)->Directions.front();
    const auto leadsThere = [end](const RoadPiece& piece) { return std::ranges::count(piece.Directions, end) > 0; };
    return std::ranges::find_if(RoadPieces(), leadsThere)->Index;
}

int ConfigTile::GetVariantCount(TILE_TYPE type) {
    switch (type) {
        case TILE_TYPE::Forest: return 2;
        case TILE_TYPE::Land:
        case TILE_TYPE::Reef: return 3;
        case TILE_TYPE::Bridge: return 6;
        default: return 1;
    }
}

bool ConfigTile::HasPicture(const TileDataVariable& tile) {
    if (tile.TileType != TILE_TYPE::Road) return tile.Index >= 1 && tile.Index <= GetVariantCount(tile.TileType);
    return std::ranges::any_of(RoadPieces(), [&](const RoadPiece& piece) { return piece.Index == tile.Index; });
}

std::string ConfigTile::GetSpriteName(const TileDataVariable& tile) {
    return Format("Tile_Element_{0}_{1}_{2}", EnumName(tile.TileType), static_cast<int>(tile.TileStyle), tile.Index);
}
