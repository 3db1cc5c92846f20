#pragma once

#include "map/MapData.h"

class Random;
struct GameSetting;

// Makes the cells of new maps.
struct MapCreator {
    // A square map of the setting's type and size, neither of which may be Custom. Every player has a castle and can
    // walk to every other's. The map depends on nothing but the setting, the tables and `random`.
    static Grid<MapDataMapCreate> GetRandomMapData(const GameSetting& setting, Random& random);
    // An empty map for the editor.
    static Grid<MapDataMapCreate> GetNewMapData(RowCol size, TILE_TYPE type, TILE_STYLE style);
};
