#pragma once

#include <optional>
#include <string>
#include <utility>
#include <vector>

#include "engine/base/Random.h"
#include "game/GameSetting.h"
#include "map/HexGeometry.h"
#include "map/MapData.h"
#include "mapcreator/ConfigMapCreator.h"

// What one castle's area knows about a neighbouring one.
struct AroundArea {
    std::vector<RowCol> AroundTile;  // the neighbour's cells, once for every cell of ours that they touch
    bool IsConnect = false;          // a road was tried
    bool HasRoad = false;
};

struct CastleArea {
    OrderedMap<RowCol, AroundArea> DicAround;  // by the neighbour's owner
    int Towns = 0;
    int Resources = 0;  // sites of gold, knowledge and hammers
};

// A random map while it is being made: what the stages hand on to each other.
struct InfoDataMapCreate {
    // Only a map that was drawn by hand brings its own size.
    InfoDataMapCreate(const GameSetting& setting, Random& random, std::optional<RowCol> size = {})
        : Setting(setting),
          Type(ConfigMapCreator::Instance().GetMapTypeData(setting.MapType)),
          Dice(random),
          Size(size ? *size : RowCol{Type.DicMapSize[setting.MapSize], Type.DicMapSize[setting.MapSize]}),
          Cells(Size),
          Owner(Size),
          IsPlayerPosition(Size) {}

    TILE_TYPE& Terrain(RowCol cell) { return Cells[cell].Tile.TileType; }
    TILE_TYPE Terrain(RowCol cell) const { return Cells[cell].Tile.TileType; }
    bool IsWater(RowCol cell) const { return HelperTile::IsWaterTile(Cells[cell].Tile.TileType); }
    bool HasCity(RowCol cell) const { return Cells[cell].City.has_value(); }
    const std::string& CityType(RowCol city) const { return Cells[city].City->CityType; }
    bool IsNeutral(RowCol city) const { return Cells[city].City->Color == PLAYER_COLOR::Default; }
    Neighbours Around(RowCol cell) const { return HexGeometry::GetNeighbours(cell, Size); }
    // Draws an entry and takes it out of the list, whose order is not kept.
    template <class T>
    T Take(std::vector<T>& list) {
        std::swap(list[Dice.Range(0, static_cast<int>(list.size()))], list.back());
        T drawn = list.back();
        list.pop_back();
        return drawn;
    }
    template <class T>
    const T& DrawByWeight(const OrderedMap<T, int>& weights) {
        int total = 0;
        for (const auto& [choice, weight] : weights) total += weight;
        int rest = Dice.Range(0, total);
        for (const auto& [choice, weight] : weights) {
            rest -= weight;
            if (rest < 0) return choice;
        }
        return weights.begin()->first;
    }

    const GameSetting& Setting;
    const MapTypeData& Type;
    Random& Dice;
    const RowCol Size;

    Grid<MapDataMapCreate> Cells;
    Grid<std::optional<RowCol>> Owner;  // the city in whose area a cell lies
    Grid<std::uint8_t> IsPlayerPosition;
    // As the coasts were before roads and rivers changed some cells.
    std::vector<RowCol> ListTileLand;
    std::vector<RowCol> ListTileWater;
    std::vector<RowCol> ListCastle;  // on land and with an area
    std::vector<RowCol> ListCity;    // castles included
    OrderedMap<RowCol, CastleArea> DicArea;
};
