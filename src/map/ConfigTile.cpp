#include "map/ConfigTile.h"

#include <algorithm>

#include "engine/base/Format.h"

const OrderedMap<int, std::vector<DIRECTION>> ConfigTile::DIC_ROAD_DIRECTION = [] {
    using enum DIRECTION;
    return OrderedMap<int, std::vector<DIRECTION>>{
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
}();

int ConfigTile::GetRoadIndex(std::initializer_list<DIRECTION> directions) {
    for (const auto& [index, ends] : DIC_ROAD_DIRECTION) {
        if (std::ranges::is_permutation(ends, directions)) return index;
    }
    return 1;
}

// The bridges 1 to 3 run like the straight pieces 1 to 3, which come first in the table.
int ConfigTile::GetBridgeIndex(int roadIndex) {
    const DIRECTION end = DIC_ROAD_DIRECTION.at(roadIndex).front();
    const auto leadsThere = [end](const auto& piece) { return std::ranges::count(piece.second, end) > 0; };
    return std::ranges::find_if(DIC_ROAD_DIRECTION, leadsThere)->first;
}

bool ConfigTile::HasPicture(const TileDataVariable& tile) {
    if (tile.TileType == TILE_TYPE::Road) return DIC_ROAD_DIRECTION.contains(tile.Index);
    return tile.Index >= 1 && tile.Index <= DIC_TILE_INDEX_NUM[tile.TileType];
}

std::string ConfigTile::GetSpriteName(const TileDataVariable& tile) {
    return Format("Tile_Element_{0}_{1}_{2}", EnumName(tile.TileType), static_cast<int>(tile.TileStyle), tile.Index);
}
