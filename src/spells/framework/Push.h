#pragma once

#include <optional>
#include <vector>

#include "spells/framework/BaseSpell.h"

// Pushing units across the map. A push ends at a unit, at a player's standing city, at terrain that the unit cannot
// enter, or, without a crash, at the edge of the map.

inline constexpr float PUSH_TIME = 0.1f;      // seconds for each cell
inline constexpr float PUSH_HIT_TIME = 0.1f;  // seconds for the bounce after a crash

struct PushTarget {
    const BaseUnit* Target = nullptr;
    DIRECTION Direction{};
};

struct PushAttempt {
    int Distance = 0;
    // Both sides of a crash take the damage and the buff.
    int Damage = 0;
    std::optional<BUFF_TYPE> Buff{};
    std::vector<PushTarget> ListTarget{};
};

struct PushMovePosition {
    const BaseUnit* Target = nullptr;
    RowCol Position{};
    int Distance = 0;
    std::optional<RowCol> PositionHit{};
};

// The unit on the cell, unless it is a building or stands in a city.
const BaseUnit* GetPushTarget(RowCol cell);
// The objects that crash; one that is hit twice is listed twice.
ObjectList GetPushTargetAll(const PushAttempt& push);
std::vector<PushMovePosition> GetPushMovePosition(const PushAttempt& push);

void PushMove(const std::vector<PushMovePosition>& moves);
// Queues the slides, which all play together.
void PushAnimation(const std::vector<PushMovePosition>& moves);
