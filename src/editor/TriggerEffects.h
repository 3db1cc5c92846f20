#pragma once

#include <algorithm>

#include "editor/TriggerInfo.h"
#include "map/RowCol.h"

// Chooses the effect's targets now and queues its work, which keeps a reference: `effect` must be the setting's own.
void StartEffect(const TriggerEffect& effect);

inline RowCol ToRowCol(const std::array<int, 2>& cell) { return {cell[0], cell[1]}; }

inline bool IsListed(const TriggerColors& colors, PLAYER_COLOR color) {
    return colors && std::ranges::count(*colors, color) > 0;
}
