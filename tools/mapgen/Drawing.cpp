/*
 * Turns the drawn rows into a grid of terrain and a table of lettered cells, then searches that
 * grid for room and for roads. The constructor fills both; afterwards the letters stay as they
 * are, while `LayRoad` and the owner of the drawing go on changing `Cells`. Both searches see the
 * terrain as it is at the time of the call, so the order in which roads are laid matters: an
 * earlier road is dear to cross, and its open end can be joined.
 */
#include "Drawing.h"

#include <algorithm>
#include <cctype>
#include <set>

#include "engine/base/Format.h"
#include "map/ConfigTile.h"
#include "map/HelperMap.h"
#include "map/HexGeometry.h"
#include "objects/ConfigUnit.h"

namespace {

using enum TILE_TYPE;

// `ReadRow` looks here before it tries letters. A blank must not become a sign, since it is what
// parts a letter from the cell before it, and neither can '#', at which `Line::ReadAll` cuts the
// line.
const std::map<char, TILE_TYPE> SIGNS{{'.', Land},  {'%', Forest},       {'+', Hill}, {'^', Mountain},
                                      {',', Swamp}, {'~', WaterShallow}, {'!', Reef}, {'_', Default}};

// Roads have no pieces that fork or cross, so they keep away from each other.
const std::map<TILE_TYPE, int> ROAD_COSTS{{Land, 2},         {Forest, 3}, {Hill, 4},  {Swamp, 4},
                                          {WaterShallow, 8}, {Reef, 9},   {Road, 20}, {Bridge, 20}};

}  // namespace

Drawing::Drawing(std::span<Line> rows) {
    const int height = static_cast<int>(rows.size());
    for (int row = 0; row < height; ++row) {
        const std::vector<TILE_TYPE> types = ReadRow(rows[row], row);
        const int width = static_cast<int>(types.size());
        // The first row sets the width for all. With no rows the grid stays as it was built by
        // default.
        if (row == 0) Cells = Grid<MapDataMapCreate>({height, width});
        // `Fail` throws, so a row that is too long never gets to write beyond the grid.
        if (width != Cells.Size().Col) rows[row].Fail(Format("{0} cells in place of {1}", width, Cells.Size().Col));
        for (int col = 0; col < width; ++col) Cells[{row, col}].Tile.TileType = types[col];
    }
}

// A letter marks the sign before it. After a blank it is a cell of its own, on open land.
std::vector<TILE_TYPE> Drawing::ReadRow(Line& line, int row) {
    // ".T ~ K" gives three cells: land marked T, shallow water, and land of its own marked K in
    // column 2. In ".AB" the B also opens a new cell, because the A before it is no sign.
    std::vector<TILE_TYPE> types;
    for (char before = ' '; const char sign : line.Rest()) {
        if (SIGNS.contains(sign)) {
            types.push_back(SIGNS.at(sign));
        } else if (std::isalpha(static_cast<unsigned char>(sign))) {
            if (!SIGNS.contains(before)) types.push_back(Land);
            // The last cell pushed is the one meant, be it the sign before the letter or the land
            // just added. Rows are read from the top, which keeps each list in row order.
            m_Marks[sign].push_back({row, static_cast<int>(types.size()) - 1});
        } else if (sign != ' ') {
            line.Fail(std::string("no terrain is drawn as ") + sign);
        }
        before = sign;
    }
    return types;
}

// The list is never empty, as a letter enters the table together with its first cell, so callers
// may take `front()`. The reference stays good while `Cells` changes.
const std::vector<RowCol>& Drawing::Place(Line& line) const {
    const std::string letter = line.Word();
    if (letter.size() != 1 || !m_Marks.contains(letter[0])) line.Fail("the drawing has no letter " + letter);
    return m_Marks.at(letter[0]);
}

std::vector<RowCol> Drawing::Surroundings(const std::vector<RowCol>& place, UNIT_KIND kind) const {
    const TileMoveCosts& costs = ConfigUnit::GetTileMoveCostTable(kind);
    const auto isBarred = [&](RowCol cell) {
        const float cost = costs[Cells[cell].Tile.TileType];
        return cost == HelperMap::IMPASSABLE || cost == HelperMap::FULL_TURN;
    };
    Grid<std::uint8_t> isSeen(Cells.Size());
    std::vector<RowCol> found = place;
    for (RowCol cell : place) isSeen[cell] = true;
    // `found` is both the queue and the result of a breadth-first search. The loop goes by index
    // because the vector grows under it.
    for (size_t next = 0; next < found.size(); ++next) {
        for (RowCol cell : HexGeometry::GetNeighbours(found[next], Cells.Size())) {
            // The exchange marks a cell before its terrain is tested, so even a barred cell is
            // looked at just once.
            if (!std::exchange(isSeen[cell], true) && !isBarred(cell)) found.push_back(cell);
        }
    }
    // The starting cells were not tested: a letter on barred ground still spreads to its
    // neighbours, and only now drops out itself. Erasing keeps the order, nearest first.
    std::erase_if(found, isBarred);
    return found;
}

std::vector<RowCol> Drawing::FindRoute(RowCol from, RowCol to) const {
    // A cell costs the same from every side, so the first way to reach it is the cheapest.
    std::map<RowCol, RowCol> cameFrom{{from, from}};
    // The set is sorted by the cost so far, so its first entry is the cheapest open cell. The
    // search stops once `to` has been reached.
    for (std::set<std::pair<int, RowCol>> open{{0, from}}; !open.empty() && !cameFrom.contains(to);) {
        const auto [spent, cell] = open.extract(open.begin()).value();
        for (RowCol next : HexGeometry::GetNeighbours(cell, Cells.Size())) {
            // Terrain without a cost cannot be entered. Nine cells of land cost 18 and so are
            // preferred to one cell of an old road at 20.
            const auto cost = ROAD_COSTS.find(Cells[next].Tile.TileType);
            if (cost == ROAD_COSTS.end() || !cameFrom.emplace(next, cell).second) continue;
            open.emplace(spent + cost->second, next);
        }
    }
    if (!cameFrom.contains(to)) return {};

    std::vector route{to};
    while (route.back() != from) route.push_back(cameFrom.at(route.back()));
    return route;
}

bool Drawing::LayRoad(RowCol from, RowCol to) {
    const std::vector<RowCol> route = FindRoute(from, to);
    // No way gives an empty route, and a road from a cell to itself a route of one. Both count as
    // failure.
    if (route.size() < 2) return false;

    for (size_t i = 0; i < route.size(); ++i) {
        TileDataVariable& tile = Cells[route[i]].Tile;
        // The road stops at the edge of a city but its neighbours still point to it. The city must
        // therefore be there before the road is laid.
        if (Cells[route[i]].City || tile.TileType == Bridge) continue;

        std::vector<DIRECTION> ends;
        if (i > 0) ends.push_back(*HexGeometry::GetDirection(route[i], route[i - 1]));
        if (i + 1 < route.size()) ends.push_back(*HexGeometry::GetDirection(route[i], route[i + 1]));
        if (tile.TileType == Road) {
            // Where one road ends and the next begins, the two become one.
            const std::vector<DIRECTION>& old = ConfigTile::DIC_ROAD_DIRECTION.at(tile.Index);
            // An old end has one direction and a new end adds one, which makes a through piece. An
            // old through piece would come to three, so it stays as it is.
            if (old.size() + ends.size() > 2) continue;
            ends.push_back(old.front());
        }
        const int piece =
            ends.size() == 1 ? ConfigTile::GetRoadIndex({ends[0]}) : ConfigTile::GetRoadIndex({ends[0], ends[1]});
        // Has to be asked before the type is overwritten in the next line.
        const bool isWater = HelperTile::IsWaterTile(tile.TileType);
        tile.TileType = isWater ? Bridge : Road;
        tile.Index = isWater ? ConfigTile::GetBridgeIndex(piece) : piece;
    }
    return true;
}
