#include "ai/MarchChart.h"

#include <algorithm>
#include <limits>
#include <queue>

#include "map/MapGame.h"
#include "objects/BaseUnit.h"

namespace {

// On top of the terrain's, for a cell on which somebody stands: the tail of a long queue looks for another pass.
constexpr float CROWD_COST = 4;

}  // namespace

void MarchChart::SetGoals(std::vector<RowCol> goals) {
    m_Goals = std::move(goals);
    m_Ways.clear();
}

std::optional<RowCol> MarchChart::GetNextStop(const BaseUnit& unit, const std::vector<ReturnTableSpellRange>& reach) {
    if (std::ranges::none_of(reach, &ReturnTableSpellRange::CanMove)) return {};

    // No step takes more than a turn.
    StepCosts costs = unit.TileMoveCostTable().Rows;
    for (float& cost : costs) cost = std::min(cost, static_cast<float>(unit.GetAttribute(GAME_ATTRIBUTE::MovePoint)));
    if (!m_Ways.contains(costs)) m_Ways.emplace(costs, MeasureWays(costs));
    const Grid<float>& ways = m_Ways.at(costs);

    RowCol best = unit.GetRowCol();
    for (const ReturnTableSpellRange& entry : reach) {
        if (entry.CanMove && ways[entry.Cell] < ways[best]) best = entry.Cell;
    }
    return best == unit.GetRowCol() ? std::nullopt : std::optional(best);
}

Grid<float> MarchChart::MeasureWays(const StepCosts& costs) const {
    const MapGame& map = MapGame::Current();
    const auto costOf = [&](RowCol cell) { return costs[static_cast<size_t>(map.GetTileType(cell))]; };
    Grid<float> ways(map.MapSize());
    std::ranges::fill(ways, std::numeric_limits<float>::infinity());

    using Entry = std::pair<float, RowCol>;
    std::priority_queue<Entry, std::vector<Entry>, std::greater<>> open;
    for (const RowCol goal : m_Goals) open.emplace(ways[goal] = 0, goal);
    while (!open.empty()) {
        const auto [way, cell] = open.top();
        open.pop();
        if (way > ways[cell]) continue;
        // A goal that the unit cannot enter may still be shot at from beside it.
        const float step = costOf(cell) > 0 ? costOf(cell) : 1;
        const float longer = way + step + (map.GetUnitInRowCol(cell) ? CROWD_COST : 0);
        for (const RowCol before : HelperMap::GetNeighbours(cell, map.MapSize())) {
            if (costOf(before) >= 0 && longer < ways[before]) open.emplace(ways[before] = longer, before);
        }
    }
    return ways;
}
