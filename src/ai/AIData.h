#pragma once

#include <string>

#include "engine/base/Enum.h"
#include "engine/base/OrderedMap.h"
#include "engine/records/Record.h"

// A style of play. It changes what a computer player builds and researches, not how it fights.
ENUM_IN("AI", AI_TYPE, Normal, UnitPower, EcoKnowledge, EcoGold, EcoHammer, UnitRush);

// What a computer player is saving up for. A loaded one may name anything, so each goal is checked when its time comes.
struct AIDataVariable {
    AI_TYPE Type{};
    std::string NextKnowledge;
    std::string NextHammerUnit;
    Array<int> NextHammerSelect;                   // level and choice, or empty
    OrderedMap<std::string, int> DicHammerSelect;  // by unit type, which of its hammer plans the player follows

    RECORD("AI.AIDataVariable", Type, NextKnowledge OR_NULL, NextHammerUnit OR_NULL, NextHammerSelect OR_NULL,
           DicHammerSelect OR_NULL)
};
