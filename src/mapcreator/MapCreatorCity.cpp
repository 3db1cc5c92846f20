#include "mapcreator/MapCreatorCity.h"

#include <algorithm>
#include <cmath>

#include "core/ConfigRace.h"
#include "objects/ConfigCity.h"

namespace {

struct CityRate {
    const char* Type;
    float PerCastle;
};

constexpr ByMapSize<float> DIC_SIZE_BASE{{0.6f, 1, 1.5f, 2.5f, 3.5f, 4.5f}};
constexpr ByMapSize<int> DIC_WONDER_NUMBER{{1, 2, 3, 4, 5, 6}};
constexpr CityRate DIC_LAND_CITY_RATE[] = {{"Castle", 1},         {"Town", 4},          {"Gold", 1},
                                           {"Hammer", 1},         {"Knowledge", 1},     {"MercenaryCamp", 0.15f},
                                           {"ElementCave", 0.1f}, {"DragonNest", 0.05f}};
constexpr CityRate DIC_WATER_CITY_RATE[] = {{"OceanCastle", 1}, {"OceanTown", 5}};
constexpr std::array LIST_WONDER_WATER{"OceanStatue", "OceanTemple"};
constexpr std::array LIST_WONDER_LAND{"MagicSpring",   "MagicCrystal", "BigGold",     "BigKnowledge", "BigHammer",
                                      "GeneralStatue", "HeroStatue",   "SwordStatue", "ShieldStatue", "LavaStatue"};
constexpr float BASE_CASTLE_NUM = 0.7f;
constexpr int ALTAR_NUMBER = 6;
constexpr int MIN_AREA_DISTANCE = 8;      // between two area cities of one type, at first
constexpr int MIN_RESOURCE_DISTANCE = 3;  // between any other two cities

// What a player's castle must offer in one pass. An area should have 3 to 5 towns and 2 to 4 resource sites.
struct StartDemand {
    int Distance;  // from the other players
    int Leeway;    // by which the counts may miss
    bool NeedsStartCell;
};
constexpr StartDemand START_PASSES[] = {{16, 0, true}, {16, 1, true}, {12, 1, false}, {12, 2, false},
                                        {8, 2, false}, {8, 3, false}, {4, 3, false},  {4, 4, false}};

bool HasStyle(const MapDataMapCreate& cell, const CityDataConstant& row) {
    return !row.StandStyle || cell.Tile.TileStyle == *row.StandStyle;
}

}  // namespace

MapCreatorCity::MapCreatorCity(InfoDataMapCreate& draft) : m_Draft(draft), m_IsCrowded(draft.Size) {
    const GameSetting& setting = draft.Setting;
    const auto want = [&](std::span<const CityRate> rates, int castles) {
        const int base = static_cast<int>(castles * BASE_CASTLE_NUM * DIC_SIZE_BASE[setting.MapSize]);
        for (const CityRate& rate : rates)
            m_DicCityNumber[rate.Type] = static_cast<int>(std::ceil(rate.PerCastle * base));
    };

    want(DIC_LAND_CITY_RATE, draft.Type.CastleLand);
    const int players = static_cast<int>(setting.ListPlayerSetting.size()) - 1;  // nature needs no castle
    m_DicCityNumber["Castle"] = std::max(m_DicCityNumber["Castle"], players);
    if (!setting.AdvanceSet.Dragon) m_DicCityNumber["DragonNest"] = 0;
    m_DicCityNumber["Altar"] = ALTAR_NUMBER;
    want(DIC_WATER_CITY_RATE, draft.Type.CastleWater);

    int wonders = DIC_WONDER_NUMBER[setting.MapSize];
    if (draft.Type.CastleWater > 0) {
        for (const char* wonder : LIST_WONDER_WATER) m_DicCityNumber[wonder] = 1;
        wonders -= static_cast<int>(LIST_WONDER_WATER.size());
    }
    std::vector<const char*> landWonders(LIST_WONDER_LAND.begin(), LIST_WONDER_LAND.end());
    for (; wonders > 0; --wonders) m_DicCityNumber[draft.Take(landWonders)] = 1;
}

void MapCreatorCity::CreateRandomCastle() {
    const std::vector<std::string> types = ConfigCity::Instance().GetListAreaCity();
    for (int spacing = MIN_AREA_DISTANCE; spacing > 0 && m_DicCityNumber["Castle"] > 0; spacing -= 2) {
        for (const std::string& type : types) {
            if (m_DicCityNumber.contains(type)) PlaceAreaCities(type, spacing);
        }
    }
}

void MapCreatorCity::PlaceAreaCities(const std::string& type, int spacing) {
    const CityDataConstant& row = ConfigCity::Instance().GetCityConstantData(type);
    std::vector<RowCol> candidates = row.StandTile == TILE_TYPE::Land ? m_Draft.ListTileLand : m_Draft.ListTileWater;
    for (int& count = m_DicCityNumber[type]; count > 0 && !candidates.empty();) {
        const RowCol cell = m_Draft.Take(candidates);
        const auto isTooNear = [&](RowCol city) {
            const int distance = HexGeometry::GetDistance(cell, city);
            if (distance >= MIN_AREA_DISTANCE) return false;
            return distance < (m_Draft.CityType(city) == type ? spacing : MIN_RESOURCE_DISTANCE);
        };
        if (!HasStyle(m_Draft.Cells[cell], row) || std::ranges::any_of(m_Draft.ListCity, isTooNear)) continue;

        --count;
        if (type != "Castle") {
            Place(type, cell, "Nature");
            continue;
        }
        const ConfigRace::Keys& races = ConfigRace::LIST_NATURE_CASTLE_RACE;
        Place(type, cell, races[m_Draft.Dice.Range(0, static_cast<int>(races.size()))]);
        m_Draft.ListCastle.push_back(cell);
    }
}

void MapCreatorCity::CreateRandomCity() {
    EnumTable<TILE_TYPE, std::vector<RowCol>, TILE_TYPE_COUNT> pools;
    for (RowCol cell : CellsOf(m_Draft.Size)) pools[m_Draft.Terrain(cell)].push_back(cell);

    for (auto& [type, count] : m_DicCityNumber) {
        const CityDataConstant& row = ConfigCity::Instance().GetCityConstantData(type);
        for (std::vector<RowCol>& pool = pools[row.StandTile]; count > 0 && !pool.empty();) {
            const RowCol cell = m_Draft.Take(pool);
            if (m_IsCrowded[cell] || !HasStyle(m_Draft.Cells[cell], row)) continue;
            Place(type, cell, {});
            --count;
        }
    }
}

void MapCreatorCity::CreateTileBelongCity() {
    for (RowCol city : m_Draft.ListCity) {
        if (!m_Draft.Owner[city]) continue;
        CastleArea& area = m_Draft.DicArea.at(*m_Draft.Owner[city]);
        const std::string& type = m_Draft.CityType(city);
        area.Towns += type == "Town";
        area.Resources += type == "Gold" || type == "Knowledge" || type == "Hammer";
    }
}

bool MapCreatorCity::CreateRandomPlayer() {
    std::vector<PLAYER_COLOR> colors;
    for (const PlayerObjectDataMapCreate& player : m_Draft.Setting.ListPlayerSetting) {
        if (player.Color != PLAYER_COLOR::Default) colors.push_back(player.Color);
    }
    auto color = colors.begin();
    for (const StartDemand& demand : START_PASSES) {
        for (RowCol castle : m_Draft.ListCastle) {
            if (color == colors.end()) return true;
            const auto isTooNear = [&](RowCol other) {
                return !m_Draft.IsNeutral(other) && HexGeometry::GetDistance(castle, other) < demand.Distance;
            };
            const CastleArea& area = m_Draft.DicArea.at(castle);
            if (demand.NeedsStartCell && !m_Draft.IsPlayerPosition[castle]) continue;
            if (std::max(std::abs(area.Towns - 4), std::abs(area.Resources - 3)) > 1 + demand.Leeway) continue;
            if (std::ranges::any_of(m_Draft.ListCastle, isTooNear)) continue;

            CityDataMapCreate& city = *m_Draft.Cells[castle].City;
            city.Color = *color++;
            city.Race = "Nature";
            city.ArrayBuilding[0] = CityGameBuilding{"Palace", 0};
        }
    }
    return color == colors.end();
}

void MapCreatorCity::Place(const std::string& type, RowCol cell, std::string race) {
    CityDataMapCreate& city = m_Draft.Cells[cell].City.emplace();
    city.CityType = type;
    city.Race = std::move(race);
    m_Draft.ListCity.push_back(cell);

    m_IsCrowded[cell] = true;
    for (RowCol near : HexGeometry::GetAroundTable(cell, MIN_RESOURCE_DISTANCE - 1, m_Draft.Size)) {
        m_IsCrowded[near] = true;
    }
}
