#pragma once

#include <string>

#include "map/RowCol.h"
#include "objects/UnitData.h"

class BaseUnit;

// Bringing new units onto the map. A unit is there at once, and has met the auras of its cell; only its figure waits.

// The terrain bears this kind of unit, no walls keep the team out, and nobody stands there, not even unseen.
bool IsFreeGround(RowCol cell, int team, UNIT_KIND kind = UNIT_KIND::Land);
bool HasTomb(RowCol cell);
// Neither a mountain nor deep water.
bool IsBuildingGround(RowCol cell);

// A unit of the master's colour and level.
UnitDataMapCreate ServantOf(const BaseUnit& master, std::string unitType);
// Copies of the unit's first weapon, first armour and first special item, by slot.
Array<std::string> CopyMainItems(const BaseUnit& unit);
// The same for a summoner with StaffCreator; other summoners hand on nothing.
Array<std::string> CopySummonItems(const BaseUnit& summoner);

// Queues the moment from which a new unit's figure is seen, without the effect of a recruit. The queue does not wait.
void QueueAppearance(BaseUnit& unit, float delay = 0);

// Seconds from a death until the ground opens, and until the figure stands.
struct RiseTimes {
    float Effect;
    float Figure;
};
inline constexpr RiseTimes RISE_AFTER_KILL{2.6f, 3};
inline constexpr RiseTimes RISE_AFTER_OWN_DEATH{1.5f, 2};

// Lets a unit rise where another has just died; nullptr if the cell is no free ground for the raiser's team.
BaseUnit* RaiseUnit(const BaseUnit& raiser, RowCol cell, const UnitDataMapCreate& data, RiseTimes times);
// Up to `count` units on random free ground within five cells. They cannot act in this turn.
void SummonAround(RowCol centre, const UnitDataMapCreate& data, int count);
