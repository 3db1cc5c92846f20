#pragma once

#include <array>
#include <map>
#include <optional>
#include <vector>

#include "map/HelperMap.h"
#include "map/TileType.h"

// The way to the nearest of some goals from anywhere on the map. The path search gives up after some
// twenty cells, which would leave whole armies standing behind a strait or a mountain chain. A chart costs a walk over
// the whole map, so it is drawn when a unit needs it and shared by all that move alike.
class MarchChart {
public:
    void SetGoals(std::vector<RowCol> goals);

    // The cell in the unit's reach that is nearest to a goal. Nothing if none is nearer than its own.
    std::optional<RowCol> GetNextStop(const BaseUnit& unit, const std::vector<ReturnTableSpellRange>& reach);

private:
    using StepCosts = std::array<float, TILE_TYPE_COUNT>;

    // In move points.
    Grid<float> MeasureWays(const StepCosts& costs) const;

    std::vector<RowCol> m_Goals;
    std::map<StepCosts, Grid<float>> m_Ways;
};
