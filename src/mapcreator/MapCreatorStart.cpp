#include "mapcreator/MapCreatorStart.h"

#include <algorithm>

#include "objects/ConfigUnit.h"

namespace {

constexpr int DEALS = 48;
constexpr int MIN_PLAYER_DISTANCE = 16;

// What a castle must offer in one pass of a deal. An area should have 3 to 5 towns and 2 to 4 resource sites.
struct Demand {
    int Distance;  // from the other players
    int Leeway;    // by which the counts may miss
    bool NeedsStartCell;
};
constexpr Demand PASSES[] = {{MIN_PLAYER_DISTANCE, 0, true},
                             {MIN_PLAYER_DISTANCE, 1, true},
                             {12, 1, false},
                             {12, 2, false},
                             {8, 2, false},
                             {8, 3, false},
                             {4, 3, false},
                             {4, 4, false}};

// The smallest as a percentage of the largest.
int Evenness(const std::vector<int>& amounts) {
    const auto [least, most] = std::ranges::minmax(amounts);
    return most == 0 ? 100 : 100 * least / most;
}

}  // namespace

bool MapCreatorStart::IsResource(const std::string& cityType) {
    return cityType == "Gold" || cityType == "Knowledge" || cityType == "Hammer";
}

int MapCreatorStart::DistanceToNearest(RowCol cell, std::span<const RowCol> others) {
    int nearest = 999;
    for (RowCol other : others) nearest = std::min(nearest, HexGeometry::GetDistance(cell, other));
    return nearest;
}

MapCreatorStart::MapCreatorStart(InfoDataMapCreate& draft) : m_Draft(draft) {
    for (RowCol cell : draft.ListTileLand) ++m_LandCells[*draft.Owner[cell]];
    for (RowCol castle : draft.ListCastle) {
        m_Room[castle] = static_cast<int>(
            std::ranges::count_if(HexGeometry::GetAroundTable(castle, NEIGHBOURHOOD, draft.Size),
                                  [&draft](RowCol cell) { return draft.Terrain(cell) == TILE_TYPE::Land; }));
    }
}

std::optional<int> MapCreatorStart::CreateRandomPlayer() {
    std::vector<PLAYER_COLOR> colors;
    for (const PlayerObjectDataMapCreate& player : m_Draft.Setting.ListPlayerSetting) {
        if (player.Color != PLAYER_COLOR::Default) colors.push_back(player.Color);
    }
    if (colors.empty()) return 100;
    std::vector<Castle> castles = FindConnectedCastles();
    if (castles.size() < colors.size()) return {};

    int best = -1;
    for (int deal = 0; deal < DEALS; ++deal) {
        std::vector<RowCol> starts = Deal(castles, colors.size());
        if (const int fairness = RateFairness(starts); fairness > best) {
            best = fairness;
            m_Draft.ListStart = std::move(starts);
        }
        for (std::vector<Castle> unshuffled = std::exchange(castles, {}); !unshuffled.empty();) {
            castles.push_back(m_Draft.Take(unshuffled));
        }
    }

    // The first castles of a deal meet the strictest demands; that must not always favour the first player.
    for (RowCol start : m_Draft.ListStart) {
        CityDataMapCreate& city = *m_Draft.Cells[start].City;
        city.Color = m_Draft.Take(colors);
        city.Race = "Nature";
        city.ArrayBuilding[0] = CityGameBuilding{"Palace", 0};
    }
    return best;
}

// The castles of the stretch of walkable ground that has the most.
std::vector<MapCreatorStart::Castle> MapCreatorStart::FindConnectedCastles() const {
    const TileMoveCosts& costs = ConfigUnit::GetTileMoveCostTable(UNIT_KIND::Land);
    Grid<int> regions(m_Draft.Size);
    int regionCount = 0;
    std::vector<Castle> best;
    for (RowCol origin : m_Draft.ListCastle) {
        if (regions[origin] != 0) continue;
        regions[origin] = ++regionCount;
        for (std::vector open{origin}; !open.empty();) {
            const RowCol cell = open.back();
            open.pop_back();
            for (RowCol next : m_Draft.Around(cell)) {
                if (regions[next] != 0 || costs[m_Draft.Terrain(next)] < 0) continue;
                regions[next] = regionCount;
                open.push_back(next);
            }
        }

        std::vector<Castle> castles;
        for (RowCol castle : m_Draft.ListCastle) {
            if (regions[castle] == regionCount) castles.push_back(Survey(castle));
        }
        if (castles.size() > best.size()) best = std::move(castles);
    }
    return best;
}

MapCreatorStart::Castle MapCreatorStart::Survey(RowCol cell) const {
    Castle castle{cell};
    for (RowCol city : m_Draft.ListCity) {
        if (m_Draft.Owner[city] != cell) continue;
        castle.Towns += m_Draft.CityType(city) == "Town";
        castle.Resources += IsResource(m_Draft.CityType(city));
    }
    return castle;
}

std::vector<RowCol> MapCreatorStart::Deal(const std::vector<Castle>& castles, std::size_t players) const {
    std::vector<RowCol> starts;
    for (const Demand& demand : PASSES) {
        for (const Castle& castle : castles) {
            if (starts.size() == players) return starts;
            if (demand.NeedsStartCell && !m_Draft.IsPlayerPosition[castle.Cell]) continue;
            if (std::max(std::abs(castle.Towns - 4), std::abs(castle.Resources - 3)) > 1 + demand.Leeway) continue;
            if (DistanceToNearest(castle.Cell, starts) >= demand.Distance) starts.push_back(castle.Cell);
        }
    }
    // Nobody may be left without a castle, however poor or near the remaining ones are.
    while (starts.size() < players) {
        const auto room = [&](const Castle& castle) { return DistanceToNearest(castle.Cell, starts); };
        starts.push_back(std::ranges::max(castles, {}, room).Cell);
    }
    return starts;
}

// Of what no later stage can even out, the worst mark decides.
int MapCreatorStart::RateFairness(const std::vector<RowCol>& starts) const {
    // These three count by half: they keep players out of corners, off the smallest islands and near other castles.
    std::vector<int> room;
    std::vector<int> land;
    std::vector<int> castles(starts.size(), 2);
    for (RowCol start : starts) {
        room.push_back(m_Room.at(start));
        land.push_back(m_LandCells.at(start));
    }
    for (RowCol castle : m_Draft.ListCastle) {
        const int shortest = DistanceToNearest(castle, starts);
        for (std::size_t i = 0; i < starts.size() && shortest <= NEIGHBOURHOOD; ++i) {
            castles[i] += HexGeometry::GetDistance(castle, starts[i]) == shortest;
        }
    }
    const int mark =
        std::min(50 + std::min({Evenness(room), Evenness(land), Evenness(castles)}) / 2, RateSpacing(starts));

    const auto isMisplaced = [&](RowCol start) { return !m_Draft.IsPlayerPosition[start]; };
    return std::max(0, mark - 10 * static_cast<int>(std::ranges::count_if(starts, isMisplaced)));
}

// 100 when the two nearest players are about as far apart as the size of the map lets so many be.
int MapCreatorStart::RateSpacing(const std::vector<RowCol>& starts) const {
    const int wanted = m_Draft.Size.Row * 3 / (static_cast<int>(starts.size()) + 3);
    int apart = wanted;
    for (std::size_t i = 1; i < starts.size(); ++i) {
        apart = std::min(apart, DistanceToNearest(starts[i], std::span(starts).first(i)));
    }
    return 100 * apart / wanted;
}
