#pragma once

#include <compare>

#include "engine/base/Enum.h"

// A cell of a map, counted from the top left; also the size of a map. Odd rows lie half a cell to the right.
struct RowCol {
    int Row = 0;
    int Col = 0;

    constexpr auto operator<=>(const RowCol&) const = default;
};

ENUM(DIRECTION, TopLeft, TopRight, Left, Right, BottomLeft, BottomRight);

// Which way a figure faces.
ENUM(LEFT_RIGHT, Left, Right);

// How many hex steps away a spell may strike.
struct AttackRange {
    int Min = 0;
    int Max = 0;

    constexpr bool operator==(const AttackRange&) const = default;
};
