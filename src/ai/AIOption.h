#pragma once

#include <optional>
#include <vector>

#include "map/HelperMap.h"
#include "objects/ObjectEnums.h"
#include "spells/SpellRecords.h"

// One thing that a unit could do: walk to a cell, which may be its own, and use a spell there.
struct UnitOption {
    GameSpellActive Spell;
    RowCol MoveRowCol;
    std::optional<RowCol> TargetRowCol;
    float UsedMovePoint = 0;  // on arrival
};

struct MagicOption {
    SPELL_MAGIC Spell{};
    RowCol Target;
};

enum class MOVE_TARGET_TYPE { Attack, Retreat };

struct UnitMoveTarget {
    RowCol MovePoint;  // as far as the unit gets this turn
    MOVE_TARGET_TYPE MoveType{};
};

// What a computer player knows about the unit whose order it is thinking about.
struct InfoUnit {
    std::optional<UnitMoveTarget> MoveTarget;
    std::vector<ReturnTableSpellRange> MoveTable;
    bool IsInBattle = false;  // it could strike or capture this turn
    UNIT_AI_STATE AIState{};  // the unit gets it together with its order, because thinking changes nothing
};
