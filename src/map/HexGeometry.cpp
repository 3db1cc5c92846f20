/*
 * Answers questions of distance, surroundings and direction by turning cells into cube
 * coordinates, where a straight line repeats one fixed offset. It keeps no state; the size of the
 * map comes in with the calls that drop cells outside it. Odd rows lie half a cell further right,
 * which the comparison of sides allows for.
 */
#include "map/HexGeometry.h"

#include <algorithm>

std::optional<RowCol> HexGeometry::GetRowColByDirection(RowCol cell, DIRECTION direction, RowCol size) {
    const RowCol next = Step(cell, direction);
    if (!CheckRowColInMap(next, size)) return {};
    return next;
}

std::vector<RowCol> HexGeometry::GetAroundTable(RowCol centre, int range, RowCol size) {
    std::vector<RowCol> cells;
    if (range <= 0) return cells;

    // No two cells of a map are further apart than this, so nothing is lost, and a huge range does
    // not overflow the count below. Range 2 makes 3 * 2 * 3 + 1 = 19 cells with the centre.
    range = std::min(range, size.Row + size.Col);  // a map's own tables may name any range
    cells.reserve(std::min(3 * range * (range + 1) + 1, size.Row * size.Col));
    const HexPosition hex = GetHexPosition(centre);
    for (int q = -range; q <= range; ++q) {
        for (int r = std::max(-range, -range - q); r <= std::min(range, range - q); ++r) {
            const RowCol cell = GetRowColByHex({hex.Q + q, hex.R + r, hex.S - q - r});
            if (cell != centre && CheckRowColInMap(cell, size)) cells.push_back(cell);
        }
    }
    return cells;
}

Neighbours HexGeometry::GetNeighbours(RowCol centre, RowCol size) {
    Neighbours neighbours;
    for (DIRECTION direction : ConfigMap::RING_ORDER) {
        const RowCol cell = Step(centre, direction);
        if (CheckRowColInMap(cell, size)) neighbours.Add(cell);
    }
    return neighbours;
}

std::optional<DIRECTION> HexGeometry::GetDirection(RowCol start, RowCol end) {
    const int distance = GetDistance(start, end);
    const HexPosition from = GetHexPosition(start);
    const HexPosition to = GetHexPosition(end);
    for (DIRECTION direction : EnumValues<DIRECTION>()) {
        // Cube offsets are the same from any row, so one taken at {0, 0} serves for all.
        const HexPosition step = GetHexPosition(Step({0, 0}, direction));
        if (from.Q + step.Q * distance == to.Q && from.R + step.R * distance == to.R) return direction;
    }
    return {};
}

LEFT_RIGHT HexGeometry::GetLeftRightOfTwoTile(RowCol first, RowCol second) {
    const auto halfCells = [](RowCol cell) { return 2 * cell.Col + (cell.Row & 1); };
    return halfCells(first) <= halfCells(second) ? LEFT_RIGHT::Left : LEFT_RIGHT::Right;
}
