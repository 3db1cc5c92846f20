#include "map/BaseMap.h"

#include <algorithm>

#include "core/NormalFunction.h"
#include "map/HexGeometry.h"

namespace {

// The lower of the two of `count` lines between which a coordinate lies.
int LineBefore(float lines, int count) { return lines > 0 ? static_cast<int>(std::min<float>(lines, count)) : 0; }

}  // namespace

Vector3 BaseMap::GetTilePosition(RowCol cell) const {
    const int halfCells = 2 * cell.Col + (cell.Row & 1) + 1 - m_MapSize.Col;
    const float top = (m_MapSize.Row - 1) * ConfigMap::ONE_ROW_HEIGHT * 0.5f;
    return {halfCells * ConfigMap::TILE_LENGTH, top - cell.Row * ConfigMap::ONE_ROW_HEIGHT,
            static_cast<float>(-cell.Row)};  // lower rows cover the upper ones
}

// The hexagons are taller than the rows are apart. Where two overlap, the upper one wins.
std::optional<RowCol> BaseMap::GetRowColByPosition(Vector2 point) const {
    const int upper = LineBefore((GetTilePosition({0, 0}).y - point.y) / ConfigMap::ONE_ROW_HEIGHT, m_MapSize.Row);
    for (int row : {upper, upper + 1}) {
        const float columns = (point.x - GetTilePosition({row, 0}).x) / (2 * ConfigMap::TILE_LENGTH);
        const int left = LineBefore(columns, m_MapSize.Col);
        for (RowCol cell : {RowCol{row, left}, RowCol{row, left + 1}}) {
            if (!HexGeometry::CheckRowColInMap(cell, m_MapSize)) continue;
            if (NormalFunction::PointInHexgon(point, GetTilePosition(cell).XY(), ConfigMap::TILE_LENGTH)) return cell;
        }
    }
    return {};
}
