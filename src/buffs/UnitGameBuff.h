#pragma once

#include "buffs/BuffIds.h"
#include "engine/records/Record.h"

// One buff on a unit, a city or a player. A carrier holds at most one of each type.
struct UnitGameBuff {
    BUFF_TYPE BuffType{};
    int PlayerIndex = 0;  // the caster: the buff ticks in this player's turns, and its damage counts as theirs
    int Level = 0;
    int Turn = 0;  // ticks left
    int Stack = 0;

    RECORD("Buff.UnitGameBuff", BuffType, PlayerIndex, Level, Turn, Stack)
};
