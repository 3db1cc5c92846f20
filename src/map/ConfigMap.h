#pragma once

#include <array>

#include "map/RowCol.h"

// The geometry that all maps share. Lengths are in scene units.
struct ConfigMap {
    static constexpr float TILE_LENGTH = 56;  // half the width of a cell
    static constexpr float ONE_ROW_HEIGHT = 82;
    static constexpr int WATER_BELOW = 7;  // how much lower things stand on water

    // Added to a cell's depth (-row); the smaller depth is drawn in front.
    static constexpr int ZORDER_TILE = -1000;
    static constexpr int ZORDER_CASTLEAREA = -2000;  // read by nobody: borders lie on their cells
    static constexpr int ZORDER_HIGHLIGHT = -3000;
    static constexpr int ZORDER_CITY = -4000;
    static constexpr int ZORDER_ELEMENT_BOTTOM = -5000;
    static constexpr int ZORDER_ELEMENT = -5500;
    static constexpr int ZORDER_UNIT = -6000;
    static constexpr int ZORDER_ELEMENT_TOP = -7000;
    static constexpr int ZORDER_SELECT = -8000;
    static constexpr int ZORDER_ANIMATION = -8500;
    static constexpr int ZORDER_LABEL = -9000;
    static constexpr int ZORDER_TOP = -9500;

    // The step to each neighbour, by DIRECTION, from a cell of an even and of an odd row.
    static constexpr std::array<RowCol, 6> AROUND_TABLE_EVEN{{{-1, -1}, {-1, 0}, {0, -1}, {0, 1}, {1, -1}, {1, 0}}};
    static constexpr std::array<RowCol, 6> AROUND_TABLE_ODD{{{-1, 0}, {-1, 1}, {0, -1}, {0, 1}, {1, 0}, {1, 1}}};

    // The order in which the neighbours of a cell are visited. It settles ties, so it is a rule of the game.
    static constexpr std::array RING_ORDER{DIRECTION::Left,        DIRECTION::BottomLeft, DIRECTION::TopLeft,
                                           DIRECTION::BottomRight, DIRECTION::TopRight,   DIRECTION::Right};
};
