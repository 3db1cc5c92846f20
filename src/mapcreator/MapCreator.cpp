#include "mapcreator/MapCreator.h"

#include <algorithm>
#include <stdexcept>

#include "engine/base/Log.h"
#include "mapcreator/InfoDataMapCreate.h"
#include "mapcreator/MapCreatorCity.h"
#include "mapcreator/MapCreatorRoad.h"
#include "mapcreator/MapCreatorShare.h"
#include "mapcreator/MapCreatorStart.h"
#include "mapcreator/MapCreatorTile.h"
#include "mapcreator/MapCreatorUnit.h"

namespace {

constexpr int FAIR_ENOUGH = 80;  // see MapCreatorStart and MapCreatorShare
// Small maps are the hardest to share fairly and the quickest to make, so effort is counted in cells, not in maps.
constexpr int CELLS_FOR_FAIRNESS = 30'000;
constexpr int MAX_ATTEMPTS = 200;

struct Attempt {
    Grid<MapDataMapCreate> Cells;
    int Fairness;
};

// Nothing, when the land does not have room for all players.
std::optional<Attempt> CreateMap(const GameSetting& setting, Random& random) {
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
    const std::optional<int> fairness = MapCreatorStart(draft).CreateRandomPlayer();
    if (!fairness) return {};
    tiles.DangerLevelStage();
    const int evenness = MapCreatorShare(draft).EvenOut();
    units.AddGarrisonUnit();
    units.AddBoss();

    for (RowCol cell : CellsOf(draft.Size)) draft.Cells[cell].BelongTile = ToStoredCell(draft.Owner[cell]);
    return Attempt{std::move(draft.Cells), std::min(*fairness, evenness)};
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
    std::optional<Attempt> best;
    for (int count = 1; count <= MAX_ATTEMPTS; ++count) {
        std::optional<Attempt> attempt = CreateMap(setting, random);
        if (attempt && (!best || attempt->Fairness > best->Fairness)) best = std::move(attempt);
        if (!best) continue;
        const int cellsMade = count * best->Cells.Size().Row * best->Cells.Size().Col;
        if (best->Fairness < FAIR_ENOUGH && cellsMade < CELLS_FOR_FAIRNESS) continue;
        LogSizes(best->Cells);
        return std::move(best->Cells);
    }
    throw std::runtime_error("MapTypeData.json: this map type and size has no room for the players");
}

Grid<MapDataMapCreate> MapCreator::GetNewMapData(RowCol size, TILE_TYPE type, TILE_STYLE style) {
    Grid<MapDataMapCreate> cells(size);
    for (MapDataMapCreate& cell : cells) cell.Tile = {type, style, 1};
    return cells;
}
