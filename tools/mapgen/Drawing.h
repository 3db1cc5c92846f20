#pragma once

#include <map>
#include <span>
#include <vector>

#include "Line.h"
#include "map/MapData.h"
#include "objects/ObjectEnums.h"

// The cells of a map as its source draws them, and the letters by which the other lines speak of them.
class Drawing {
public:
    explicit Drawing(std::span<Line> rows);

    // The cells of the letter that the line names next, row by row.
    const std::vector<RowCol>& Place(Line& line) const;
    const std::map<char, std::vector<RowCol>>& Marks() const { return m_Marks; }

    // All cells that such a unit can come to from `place` without wading, the nearest first.
    std::vector<RowCol> Surroundings(const std::vector<RowCol>& place, UNIT_KIND kind) const;

    // By the easiest way, with bridges over water. False if there is none.
    [[nodiscard]] bool LayRoad(RowCol from, RowCol to);

    Grid<MapDataMapCreate> Cells;

private:
    std::vector<TILE_TYPE> ReadRow(Line& line, int row);
    std::vector<RowCol> FindRoute(RowCol from, RowCol to) const;

    std::map<char, std::vector<RowCol>> m_Marks;
};
