#pragma once

#include <array>
#include <string>
#include <vector>

#include "map/RowCol.h"
#include "map/TileData.h"

// The ground is drawn in layers rather than as one closed picture a cell, so that coasts and borders between terrains
// need no edge tiles: land simply covers the foam and the cliffs of its neighbours. Each layer must be drawn for all
// cells, row by row, before the next. Highlights and area borders belong between `Road` and `Props`.
ENUM(TERRAIN_LAYER, Water, Shallows, Foam, Cliff, Ground, Blend, Grid, Road, Props);

// The kinds of ground. Where two meet, the later one spreads a little into the earlier.
ENUM(GROUND, Deep, Shallow, Swamp, Mountain, Hill, Land, Forest);

constexpr int GROUND_VARIANTS = 4;

// From 0, and mixed well enough that no pattern shows.
int VariantAt(RowCol place, int count = GROUND_VARIANTS);
GROUND GroundOf(TILE_TYPE type);

// Its pivot belongs on the middle of the cell, for water as for land.
struct TerrainSprite {
    TERRAIN_LAYER Layer{};
    std::string Sheet;
    std::string Name;
};

// The two sides where a bridge ends. It turns to the roads and bridges beside it, for its own pictures are straight.
std::array<DIRECTION, 2> FindBridgeEnds(const TileDataVariable& bridge,
                                        const std::array<TileDataVariable, 6>& neighbours);

// What to draw for one cell. `neighbours` go by DIRECTION; where the map ends they are `Default`.
std::vector<TerrainSprite> GetTerrainSprites(RowCol place, const TileDataVariable& cell,
                                             const std::array<TileDataVariable, 6>& neighbours);
