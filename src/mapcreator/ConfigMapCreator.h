#pragma once

#include <array>
#include <span>
#include <string_view>

#include "core/ConfigGame.h"
#include "engine/base/BaseSingleton.h"
#include "engine/base/OrderedMap.h"
#include "map/TileType.h"

// Circle: the chance of water depends on the distance from the map's edge. Image: a small sketch is scaled up.
ENUM(MAP_CREATE_TYPE, Circle, Image);

template <class T>
using ByMapSize = EnumTable<GAME_MAP_SIZE, T, 6>;  // the size Custom has no row

struct MapTypeData {
    GAME_MAP_TYPE MapType{};
    MAP_CREATE_TYPE CreateType{};
    int RandomTurn = 0;                        // smoothing passes
    OrderedMap<TILE_TYPE, int> DicTileNormal;  // weights of the terrain inside a castle's area
    OrderedMap<TILE_TYPE, int> DicTileAround;  // and on the border between two areas
    TILE_TYPE AroundRoadChange{};              // what a road becomes on such a border
    int CastleLand = 0;
    int CastleWater = 0;
    ByMapSize<int> DicMapSize{};  // rows, and columns
    bool NeedRotate = false;
};

// Cells nearer to the edge than `EdgeDistance` (a share of the map's size) are water in `WaterRate` percent of cases.
struct CircleRate {
    float EdgeDistance;
    int WaterRate;
};

// The sketch of an image map type.
struct MapImage {
    static constexpr int SIZE = 15;
    static constexpr char WATER = '~';
    static constexpr char NO_START = '+';  // land on which no player should start; '#' is any other land

    std::array<std::string_view, SIZE> Rows;
};

// The map types of "MapTypeData.json" and their outlines.
class ConfigMapCreator : public BaseSingleton<ConfigMapCreator> {
public:
    using Table = OrderedMap<GAME_MAP_TYPE, MapTypeData>;

    ConfigMapCreator();

    // Throws std::runtime_error if the text is faulty.
    static Table CreateTable(std::string_view json);
    // The type must be one that is created that way.
    static std::span<const CircleRate> GetCircleRates(GAME_MAP_TYPE type);
    static const MapImage& GetImage(GAME_MAP_TYPE type);

    // Every type but Custom has a row.
    const MapTypeData& GetMapTypeData(GAME_MAP_TYPE type) const { return m_DicMapTypeData.at(type); }
    // Whether ships and sea creatures are worth having.
    bool IsWaterMap(GAME_MAP_TYPE type) const {
        return type == GAME_MAP_TYPE::Custom || GetMapTypeData(type).CastleWater > 0;
    }

private:
    Table m_DicMapTypeData;
};
