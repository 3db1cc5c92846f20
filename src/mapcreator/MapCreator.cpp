#include "mapcreator/MapCreator.h"

#include <algorithm>
#include <stdexcept>

#include "engine/base/Log.h"
#include "mapcreator/InfoDataMapCreate.h"
#include "mapcreator/MapCreatorCity.h"
#include "mapcreator/MapCreatorRoad.h"
#include "mapcreator/MapCreatorTile.h"
#include "mapcreator/MapCreatorUnit.h"
#include "objects/ConfigUnit.h"

namespace {

constexpr int MAX_ATTEMPTS = 200;

bool CanMeetOnFoot(const InfoDataMapCreate& draft) {
    std::vector<RowCol> starts = draft.ListCastle;
    std::erase_if(starts, [&](RowCol castle) { return draft.IsNeutral(castle); });
    if (starts.empty()) return true;

    const TileMoveCosts& costs = ConfigUnit::GetTileMoveCostTable(UNIT_KIND::Land);
    Grid<std::uint8_t> isReached(draft.Size);
    for (std::vector open{starts[0]}; !open.empty();) {
        const RowCol cell = open.back();
        open.pop_back();
        if (costs[draft.Terrain(cell)] < 0 || std::exchange(isReached[cell], true)) continue;
        std::ranges::copy(draft.Around(cell), std::back_inserter(open));
    }
    return std::ranges::all_of(starts, [&](RowCol start) { return isReached[start]; });
}

// Nothing if a player has lost from the start: without a castle, or shut in by mountains or deep water.
std::optional<Grid<MapDataMapCreate>> CreateMap(const GameSetting& setting, Random& random) {
    InfoDataMapCreate draft(setting, random);
    MapCreatorCity cities(draft);
    MapCreatorTile tiles(draft);
    MapCreatorUnit units(draft);

    tiles.CreateStage();
    cities.CreateRandomCastle();
    if (draft.ListCastle.empty()) return {};
    tiles.CreateTileBelong();
    MapCreatorRoad(draft).RoadStage();
    tiles.TileTypeStage();
    cities.CreateRandomCity();
    cities.CreateTileBelongCity();
    if (!cities.CreateRandomPlayer()) return {};
    if (!CanMeetOnFoot(draft)) return {};
    tiles.DangerLevelStage();
    units.AddGarrisonUnit();
    units.AddBoss();

    for (RowCol cell : CellsOf(draft.Size)) draft.Cells[cell].BelongTile = ToStoredCell(draft.Owner[cell]);
    return std::move(draft.Cells);
}

void LogSizes(const Grid<MapDataMapCreate>& cells) {
    const auto isCity = [](const MapDataMapCreate& cell) { return cell.City.has_value(); };
    const auto isCastle = [](const MapDataMapCreate& cell) { return cell.City && cell.City->CityType == "Castle"; };
    const auto castles = std::ranges::count_if(cells, isCastle);
    Log::Info("Castle number:{0}", castles);
    Log::Info("City number:{0}", std::ranges::count_if(cells, isCity) - castles);
    Log::Info("Map size:{0}", cells.Size().Row * cells.Size().Col);
}

}  // namespace

Grid<MapDataMapCreate> MapCreator::GetRandomMapData(const GameSetting& setting, Random& random) {
    for (int attempt = 0; attempt < MAX_ATTEMPTS; ++attempt) {
        std::optional<Grid<MapDataMapCreate>> cells = CreateMap(setting, random);
        if (!cells) continue;
        LogSizes(*cells);
        return std::move(*cells);
    }
    throw std::runtime_error("MapTypeData.json: this map type and size has no room for the players");
}

Grid<MapDataMapCreate> MapCreator::GetNewMapData(RowCol size, TILE_TYPE type, TILE_STYLE style) {
    Grid<MapDataMapCreate> cells(size);
    for (MapDataMapCreate& cell : cells) cell.Tile = {type, style, 1};
    return cells;
}
