#pragma once

#include <optional>

#include "engine/base/Vector.h"
#include "map/RowCol.h"

// Where the cells of a map lie in the scene: the base of the play map and of the editor's map.
// The even rows are centred on x = 0 and the whole map on y = 0.
class BaseMap {
public:
    explicit BaseMap(RowCol size = {}) : m_MapSize(size) {}

    RowCol MapSize() const { return m_MapSize; }

    // The centre of the cell.
    Vector3 GetTilePosition(RowCol cell) const;
    // The cell under a point of the scene; holes count as cells.
    std::optional<RowCol> GetRowColByPosition(Vector2 point) const;

protected:
    RowCol m_MapSize;
};
