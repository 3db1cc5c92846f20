#include "map/MapValidator.h"

#include <algorithm>
#include <set>

#include "engine/base/Format.h"
#include "map/ConfigTile.h"
#include "map/HexGeometry.h"
#include "map/MapData.h"
#include "objects/ObjectValidator.h"

namespace {

using Refusal = ObjectValidator::Refusal;

class CellChecker {
public:
    CellChecker(RowCol size, const GameSetting& setting) : m_Size(size), m_Objects(setting) {}

    Refusal Check(MapDataMapCreate& cell) {
        if (Refusal refusal = CheckGround(cell.Tile, cell.TileDangerLevel, cell.BelongTile)) return refusal;
        if (Refusal refusal = cell.City ? m_Objects.Check(*cell.City) : Refusal{}) return refusal;
        return cell.Unit ? m_Objects.Check(*cell.Unit) : Refusal{};
    }

    Refusal Check(MapDataVariable& cell) {
        if (!cell.Tile) return "no tile";
        if (Refusal refusal = CheckGround(*cell.Tile, cell.TileDangerLevel, cell.BelongTile)) return refusal;
        if (Refusal refusal = cell.City ? m_Objects.Check(*cell.City) : Refusal{}) return refusal;
        if (cell.Unit) {
            if (Refusal refusal = m_Objects.Check(*cell.Unit)) return refusal;
            if (!m_UnitIds.insert(cell.Unit->Id).second) return Format("a second unit with the id {0}", cell.Unit->Id);
        }
        if (!cell.ElementList) return {};
        if (cell.ElementList->size() > EnumValues<ELEMENT_TYPE>().size()) return "too many elements";
        for (ElementDataVariable& element : *cell.ElementList) {
            if (Refusal refusal = m_Objects.Check(element)) return refusal;
        }
        return {};
    }

private:
    Refusal CheckGround(TileDataVariable& tile, int& dangerLevel, const StoredCell& belongTile) const {
        if (!IsNamed(tile.TileType) || tile.TileType == TILE_TYPE::City) {
            return Format("{0} is no terrain", EnumName(tile.TileType));
        }
        const std::optional<RowCol> castle = FromStoredCell(belongTile);
        if (!belongTile.empty() && !(castle && HexGeometry::CheckRowColInMap(*castle, m_Size))) {
            return "its castle lies outside the map";
        }
        if (!IsNamed(tile.TileStyle)) tile.TileStyle = TILE_STYLE::Normal;
        if (!ConfigTile::HasPicture(tile)) tile.Index = 1;
        dangerLevel = std::clamp(dangerLevel, -1, 3);
        return {};
    }

    RowCol m_Size;
    ObjectValidator m_Objects;
    std::set<int> m_UnitIds;
};

template <class Cell>
Refusal CheckCells(Grid<Cell>& cells, const GameSetting& setting) {
    const RowCol size = cells.Size();
    if (std::min(size.Row, size.Col) < 1 || std::max(size.Row, size.Col) > MapValidator::MAX_SIDE) {
        return Format("a map of {0} by {1} cells", size.Row, size.Col);
    }
    CellChecker checker(size, setting);
    for (RowCol cell : CellsOf(size)) {
        if (const Refusal refusal = checker.Check(cells[cell])) {
            return Format("cell ({0}, {1}): {2}", cell.Row, cell.Col, *refusal);
        }
    }
    return {};
}

}  // namespace

Refusal MapValidator::Check(Grid<MapDataMapCreate>& cells, const GameSetting& setting) {
    std::size_t units = 0, cities = 0;
    for (const MapDataMapCreate& cell : cells) {
        units += cell.Unit.has_value();
        cities += cell.City.has_value();
    }
    if (std::max(units, cities) > MAX_OBJECTS) return Format("it has {0} units and {1} cities", units, cities);
    return CheckCells(cells, setting);
}
Refusal MapValidator::Check(Grid<MapDataVariable>& cells, const GameSetting& setting) {
    return CheckCells(cells, setting);
}
