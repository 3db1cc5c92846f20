#pragma once

#include <vector>

#include "buffs/BuffIds.h"
#include "engine/base/Vector.h"
#include "objects/ObjectEnums.h"
#include "objects/UnitEnums.h"

// How much of a maximum is there: a bar's fill, a player's population.
struct Gauge {
    int Current = 0;
    int Max = 0;

    bool operator==(const Gauge&) const = default;
};

// How an object looks at one moment. The rules run ahead of the picture, so they take a copy now and show it later.
struct MapObjectDisplayInfo {
    bool IsInVision = false;
    Vector3 Position{};
    Gauge Health{};
    Gauge Morale{};
    MAIN_IMAGE_COLOR ImageColor{};
    bool IsInvisible = false;
    BATTLE_STATE BattleState{};
    std::vector<BUFF_EFFECT> ListBuffEffect{};
};
