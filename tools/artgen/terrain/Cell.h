#pragma once

#include "base/Path.h"
#include "map/RowCol.h"

// The shape of a map cell, with its middle at 0,0.
constexpr double CELL_HALF_WIDTH = 56, ROW_STEP = 82, CELL_HALF_HEIGHT = ROW_STEP / 1.5;
constexpr Box CELL_BOX{-CELL_HALF_WIDTH, -CELL_HALF_HEIGHT, 2 * CELL_HALF_WIDTH, 2 * CELL_HALF_HEIGHT};

Path CellOutline(double scale = 1, double rounding = 0);
Path CellSide(DIRECTION side, double scale);
Point NeighbourMiddle(DIRECTION side);
// Negative inside.
double DistanceToCell(Point point);
