#pragma once

#include <optional>
#include <vector>

#include "engine/base/Grid.h"
#include "map/TileData.h"
#include "objects/CityData.h"
#include "objects/ElementData.h"
#include "objects/UnitData.h"

// Files hold a cell as an array of row and column, and no cell as null; here that is an empty one.
using StoredCell = Array<int>;

inline StoredCell ToStoredCell(std::optional<RowCol> cell) {
    return cell ? StoredCell{cell->Row, cell->Col} : StoredCell{};
}

inline std::optional<RowCol> FromStoredCell(const StoredCell& cell) {
    if (cell.size() != 2) return {};
    return RowCol{cell[0], cell[1]};
}

// A cell as a map file or the map creator gives it.
struct MapDataMapCreate {
    TileDataVariable Tile{};
    std::optional<CityDataMapCreate> City{};
    std::optional<UnitDataMapCreate> Unit{};
    int TileDangerLevel = -1;   // 0 to 3 on a random map
    bool IsAroundTile = false;  // on the border between two castles' areas
    StoredCell BelongTile{};    // the castle in whose area it lies

    RECORD("Map.MapDataMapCreate", Tile, City, Unit, TileDangerLevel, IsAroundTile, BelongTile OR_NULL)
};

// A cell of a saved game.
struct MapDataVariable {
    std::optional<TileDataVariable> Tile;
    std::optional<CityDataVariable> City;
    std::optional<UnitDataVariable> Unit;
    std::optional<std::vector<ElementDataVariable>> ElementList;  // none rather than empty
    int TileDangerLevel = 0;
    StoredCell BelongTile;
    bool IsExplore = false;

    RECORD("Map.MapDataVariable", Tile, City, Unit, ElementList, TileDangerLevel, BelongTile OR_NULL, IsExplore)
};

// For code that takes either kind of cell.
inline const TileDataVariable& TileOf(const MapDataMapCreate& cell) { return cell.Tile; }
inline const TileDataVariable& TileOf(const MapDataVariable& cell) { return cell.Tile.value(); }
