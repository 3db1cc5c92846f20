#pragma once

#include <cstdlib>
#include <optional>
#include <vector>

#include "map/ConfigMap.h"

// Cube coordinates: Q + R + S is always 0.
struct HexPosition {
    int Q = 0;
    int R = 0;
    int S = 0;
};

// The up to six neighbours of a cell, without an allocation.
class Neighbours {
public:
    void Add(RowCol cell) { m_Cells[m_Count++] = cell; }
    int size() const { return m_Count; }
    const RowCol* begin() const { return m_Cells.data(); }
    const RowCol* end() const { return m_Cells.data() + m_Count; }

private:
    std::array<RowCol, 6> m_Cells;
    int m_Count = 0;
};

// Hex arithmetic that needs no more of a map than its size, so the map creator and the editor use it too.
// HelperMap offers all of it, beside the forms that know the holes of the play map.
struct HexGeometry {
    static constexpr HexPosition GetHexPosition(RowCol cell) {
        const int q = cell.Col - (cell.Row >> 1);
        return {q, cell.Row, -q - cell.Row};
    }
    static constexpr RowCol GetRowColByHex(HexPosition hex) { return {hex.R, hex.Q + (hex.R >> 1)}; }

    static int GetDistance(RowCol from, RowCol to) {
        const HexPosition a = GetHexPosition(from);
        const HexPosition b = GetHexPosition(to);
        return (std::abs(a.Q - b.Q) + std::abs(a.R - b.R) + std::abs(a.S - b.S)) / 2;
    }

    static constexpr bool CheckRowColInMap(RowCol cell, RowCol size) {
        return cell.Row >= 0 && cell.Row < size.Row && cell.Col >= 0 && cell.Col < size.Col;
    }

    // The neighbour in that direction, whether or not it lies on a map.
    static constexpr RowCol Step(RowCol cell, DIRECTION direction) {
        const auto& table = cell.Row & 1 ? ConfigMap::AROUND_TABLE_ODD : ConfigMap::AROUND_TABLE_EVEN;
        const RowCol offset = table[static_cast<int>(direction)];
        return {cell.Row + offset.Row, cell.Col + offset.Col};
    }
    static std::optional<RowCol> GetRowColByDirection(RowCol cell, DIRECTION direction, RowCol size);

    // The cells 1 to `range` steps away, in cube order (by Q, then by row) and not by distance.
    static std::vector<RowCol> GetAroundTable(RowCol centre, int range, RowCol size);
    // The same for range 1.
    static Neighbours GetNeighbours(RowCol centre, RowCol size);

    // None when `end` is on no straight line from `start`; TopLeft when they are the same cell.
    static std::optional<DIRECTION> GetDirection(RowCol start, RowCol end);
    // Left when `first` is not to the right of `second`.
    static LEFT_RIGHT GetLeftRightOfTwoTile(RowCol first, RowCol second);
};
