#include "mapcreator/MapCreatorRoad.h"

#include <algorithm>
#include <ranges>

#include "map/ConfigTile.h"

namespace {

constexpr int MAX_ROADS = 3;  // of one castle
constexpr int MIN_DISTANCE = 5;
constexpr std::size_t MIN_BORDER = 5;
constexpr int FAR_APART = 9;  // from here on the road heads for the middle of the border, not of the way
constexpr std::size_t MAX_STEPS = 50;

bool Touch(RowCol a, RowCol b) { return HexGeometry::GetDistance(a, b) == 1; }

bool Contains(const std::vector<RowCol>& cells, RowCol cell) { return std::ranges::find(cells, cell) != cells.end(); }

RowCol GetLineCenter(const std::vector<RowCol>& border) {
    RowCol sum;
    for (RowCol cell : border) sum = {sum.Row + cell.Row, sum.Col + cell.Col};
    const int count = static_cast<int>(border.size());
    return std::ranges::min(border, {}, [&](RowCol cell) {
        return std::abs(cell.Row - sum.Row / count) + std::abs(cell.Col - sum.Col / count);
    });
}

// No piece bends between two neighbouring sides, so the road takes the short cut there.
void CutSharpBends(std::vector<RowCol>& route) {
    for (std::size_t i = 1; i + 1 < route.size(); ++i) {
        if (!Touch(route[i - 1], route[i + 1])) continue;
        route.erase(route.begin() + i);
        i = 0;
    }
}

}  // namespace

void MapCreatorRoad::RoadStage() {
    for (auto& [castle, area] : m_Draft.DicArea) {
        if (m_Draft.CityType(castle) != "Castle") continue;
        for (auto& [other, around] : area.DicAround) {
            if (GetRoadNumberForArea(castle) >= MAX_ROADS) break;
            if (around.IsConnect || m_Draft.CityType(other) != "Castle") continue;
            if (GetRoadNumberForArea(other) >= MAX_ROADS) continue;
            const int distance = HexGeometry::GetDistance(castle, other);
            if (distance < MIN_DISTANCE || around.AroundTile.size() < MIN_BORDER) continue;

            const RowCol halfway{(castle.Row + other.Row) / 2, (castle.Col + other.Col) / 2};
            const auto route =
                FindRoute(castle, other, distance >= FAR_APART ? GetLineCenter(around.AroundTile) : halfway);
            if (route) CreateRoadTile(*route);
            AroundArea& back = m_Draft.DicArea.at(other).DicAround.at(castle);
            around.IsConnect = back.IsConnect = true;
            around.HasRoad = back.HasRoad = route.has_value();
        }
    }
}

int MapCreatorRoad::GetRoadNumberForArea(RowCol castle) const {
    int count = 0;
    for (const auto& [other, around] : m_Draft.DicArea.at(castle).DicAround) count += around.HasRoad;
    return count;
}

std::optional<MapCreatorRoad::Route> MapCreatorRoad::FindRoute(RowCol from, RowCol to, RowCol meeting) const {
    std::optional<Route> route = ConnectRoadToPoint(from, meeting);
    const std::optional<Route> back = ConnectRoadToPoint(to, meeting);
    if (!route || !back || route->empty() || back->empty()) return {};

    if (!Touch(route->back(), back->back())) route->push_back(meeting);
    route->insert(route->end(), back->rbegin(), back->rend());
    // The meeting cell and the second cell of each walk were taken unseen.
    const auto isTaken = [&](RowCol cell) {
        return IsRoad(cell) || m_Draft.HasCity(cell) || std::ranges::count(*route, cell) > 1;
    };
    if (std::ranges::any_of(*route, isTaken)) return {};
    CutSharpBends(*route);
    return route;
}

// The cells between the castle and `end`, both left out.
std::optional<MapCreatorRoad::Route> MapCreatorRoad::ConnectRoadToPoint(RowCol castle, RowCol end) const {
    Route path;
    for (RowCol current = castle; path.size() < MAX_STEPS; current = path.back()) {
        std::optional<RowCol> next;
        if (path.size() == 1) {  // a road leaves its castle straight
            next =
                HexGeometry::GetRowColByDirection(current, *HexGeometry::GetDirection(castle, current), m_Draft.Size);
        }
        if (!next && Touch(current, end)) return path;
        if (!next) next = ChooseStep(path, current, end);
        if (!next) return {};
        path.push_back(*next);
    }
    return {};
}

// A step towards `end` over free land that keeps away from other roads and from the walk's own track.
std::optional<RowCol> MapCreatorRoad::ChooseStep(const Route& path, RowCol current, RowCol end) const {
    const Neighbours neighbours = m_Draft.Around(current);
    for (RowCol cell : neighbours | std::views::reverse) {
        if (m_Draft.Cells[cell].Tile.TileType != TILE_TYPE::Land || m_Draft.HasCity(cell)) continue;
        if (Contains(path, cell) || (path.size() >= 2 && Touch(cell, path[path.size() - 2]))) continue;

        int roads = 0;
        for (RowCol beside : m_Draft.Around(cell)) {
            const bool isOwn = Contains(path, beside);
            if (isOwn && beside != current) return {};
            roads += isOwn || IsRoad(beside);
        }
        if (roads <= 2 && HexGeometry::GetDistance(cell, end) < HexGeometry::GetDistance(current, end)) return cell;
    }
    return {};
}

void MapCreatorRoad::CreateRoadTile(const Route& route) {
    for (std::size_t i = 0; i < route.size(); ++i) {
        const auto towards = [&](std::size_t other) { return *HexGeometry::GetDirection(route[i], route[other]); };
        TileDataVariable& tile = m_Draft.Cells[route[i]].Tile;
        tile.TileType = TILE_TYPE::Road;
        if (i == 0 || i + 1 == route.size()) {
            tile.Index = ConfigTile::GetRoadIndex({towards(i == 0 ? 1 : i - 1)});
        } else {
            tile.Index = ConfigTile::GetRoadIndex({towards(i - 1), towards(i + 1)});
        }
    }
}
