#include "mapcreator/ConfigMapCreator.h"

#include <stdexcept>

#include "core/ComponentFunction.h"
#include "engine/base/Format.h"

namespace {

struct MapTypeDataJson {
    std::optional<GAME_MAP_TYPE> MapType;
    MAP_CREATE_TYPE CreateType{};
    int RandomTurn = 0;
    int TileNormalLand = 0, TileNormalForest = 0, TileNormalHill = 0, TileNormalMountain = 0, TileNormalSwamp = 0;
    int TileAroundLand = 0, TileAroundForest = 0, TileAroundHill = 0, TileAroundMountain = 0, TileAroundSwamp = 0;
    int TileAroundWater = 0, TileAroundReef = 0;
    TILE_TYPE AroundRoadChange = TILE_TYPE::Road;
    int CastleLand = 0, CastleWater = 0;
    int MapSize1 = 0, MapSize2 = 0, MapSize3 = 0, MapSize4 = 0, MapSize5 = 0, MapSize6 = 0;
    int NeedRotate = 0;

    RECORD("Map.MapTypeDataJson", MapType, CreateType, RandomTurn, TileNormalLand, TileNormalForest, TileNormalHill,
           TileNormalMountain, TileNormalSwamp, TileAroundLand, TileAroundForest, TileAroundHill, TileAroundMountain,
           TileAroundSwamp, TileAroundWater, TileAroundReef, AroundRoadChange, CastleLand, CastleWater, MapSize1,
           MapSize2, MapSize3, MapSize4, MapSize5, MapSize6, NeedRotate)
};

MapTypeData ToRow(const MapTypeDataJson& json) {
    using enum TILE_TYPE;
    return {.MapType = *json.MapType,
            .CreateType = json.CreateType,
            .RandomTurn = json.RandomTurn,
            .DicTileNormal = {{Land, json.TileNormalLand},
                              {Forest, json.TileNormalForest},
                              {Hill, json.TileNormalHill},
                              {Mountain, json.TileNormalMountain},
                              {Swamp, json.TileNormalSwamp}},
            .DicTileAround = {{Land, json.TileAroundLand},
                              {Forest, json.TileAroundForest},
                              {Hill, json.TileAroundHill},
                              {Mountain, json.TileAroundMountain},
                              {Swamp, json.TileAroundSwamp},
                              {WaterShallow, json.TileAroundWater},
                              {Reef, json.TileAroundReef}},
            .AroundRoadChange = json.AroundRoadChange,
            .CastleLand = json.CastleLand,
            .CastleWater = json.CastleWater,
            .DicMapSize = {{json.MapSize1, json.MapSize2, json.MapSize3, json.MapSize4, json.MapSize5, json.MapSize6}},
            .NeedRotate = json.NeedRotate == 1};
}

// clang-format off
constexpr MapImage CENTER_ISLAND{{
    "###~~~###~~~###",
    "###~~~###~~~###",
    "###~~~###~~~###",
    "~~~~~~~~~~~~~~~",
    "~~~~+++++++~~~~",
    "~~~~+++++++~~~~",
    "###~+++++++~###",
    "###~+++++++~###",
    "###~+++++++~###",
    "~~~~+++++++~~~~",
    "~~~~+++++++~~~~",
    "~~~~~~~~~~~~~~~",
    "###~~~###~~~###",
    "###~~~###~~~###",
    "###~~~###~~~###",
}};
constexpr MapImage X_RIVER{{
    "~~###########~~",
    "~~~#########~~~",
    "#~~~#######~~~#",
    "##~~~#####~~~##",
    "###~~~###~~~###",
    "####~~~#~~~####",
    "#####~~~~~#####",
    "######~~~######",
    "#####~~~~~#####",
    "####~~~#~~~####",
    "###~~~###~~~###",
    "##~~~#####~~~##",
    "#~~~#######~~~#",
    "~~~#########~~~",
    "~~###########~~",
}};
constexpr MapImage H_LAND{{
    "~~~~~~~~~~~~~~~",
    "~~###~~~~~###~~",
    "~#####~~~#####~",
    "~~####~~~####~~",
    "~#####~~~#####~",
    "~~###~~~~~###~~",
    "~######~######~",
    "~~###########~~",
    "~######~######~",
    "~~###~~~~~###~~",
    "~#####~~~#####~",
    "~~####~~~####~~",
    "~#####~~~#####~",
    "~~###~~~~~###~~",
    "~~~~~~~~~~~~~~~",
}};
constexpr MapImage BIG_RIVER{{
    "#####~~~~~#####",
    "#####~~+~~#####",
    "#####~+++~#####",
    "#####~~+~~#####",
    "#####~~~~~#####",
    "#####~~~~~#####",
    "#####~~+~~#####",
    "#####~+++~#####",
    "#####~~+~~#####",
    "#####~~~~~#####",
    "#####~~~~~#####",
    "#####~~+~~#####",
    "#####~+++~#####",
    "#####~~+~~#####",
    "#####~~~~~#####",
}};
// clang-format on

}  // namespace

ConfigMapCreator::ConfigMapCreator()
    : m_DicMapTypeData(CreateTable(ComponentFunction::ReadTextForFile("MapTypeData.json"))) {}

ConfigMapCreator::Table ConfigMapCreator::CreateTable(std::string_view json) {
    Table table;
    for (const MapTypeDataJson& row : ReadJsonRows<MapTypeDataJson>(json)) {
        if (!row.MapType) continue;
        if (table.contains(*row.MapType)) {
            throw std::runtime_error(Format("MapTypeData.json: two rows for {0}", EnumName(*row.MapType)));
        }
        table.Set(*row.MapType, ToRow(row));
    }
    return table;
}

std::span<const CircleRate> ConfigMapCreator::GetCircleRates(GAME_MAP_TYPE type) {
    using enum GAME_MAP_TYPE;
    static const OrderedMap<GAME_MAP_TYPE, std::vector<CircleRate>> DIC_RATE_CIRCLE{
        {Pangaea, {{0.02f, 100}, {0.08f, 55}, {0.15f, 51}, {0.2f, 48}, {0.3f, 35}, {0.5f, 30}}},
        {Land, {{0.05f, 0}, {0.5f, 35}}},
        {Hill, {{0.05f, 0}, {0.5f, 35}}},
        {Lake, {{0.1f, 0}, {0.2f, 40}, {0.25f, 75}, {0.3f, 80}, {0.4f, 45}, {0.45f, 75}, {0.5f, 30}}},
        {Island, {{0.02f, 100}, {0.08f, 56}, {0.2f, 48}, {0.3f, 56}, {0.4f, 48}, {0.45f, 57}, {0.5f, 30}}},
        {Continent,
         {{0.05f, 100}, {0.1f, 70}, {0.15f, 40}, {0.25f, 25}, {0.3f, 40}, {0.37f, 80}, {0.4f, 40}, {0.5f, 25}}},
        {River, {{0.05f, 0}, {0.5f, 0}}}};
    return DIC_RATE_CIRCLE.at(type);
}

const MapImage& ConfigMapCreator::GetImage(GAME_MAP_TYPE type) {
    using enum GAME_MAP_TYPE;
    static const OrderedMap<GAME_MAP_TYPE, MapImage> DIC_RATE_IMAGE{
        {CenterIsland, CENTER_ISLAND}, {XRiver, X_RIVER}, {HLand, H_LAND}, {BigRiver, BIG_RIVER}};
    return DIC_RATE_IMAGE.at(type);
}
