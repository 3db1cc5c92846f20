#pragma once

#include "engine/base/Enum.h"
#include "engine/base/Grid.h"

ENUM(DIRECTION, TopLeft, TopRight, Left, Right, BottomLeft, BottomRight);

// Which way a figure faces.
ENUM(LEFT_RIGHT, Left, Right);

// How many hex steps away a spell may strike.
struct AttackRange {
    int Min = 0;
    int Max = 0;

    constexpr bool operator==(const AttackRange&) const = default;
};
