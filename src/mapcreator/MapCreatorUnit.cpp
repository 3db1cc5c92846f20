#include "mapcreator/MapCreatorUnit.h"

#include <algorithm>
#include <cmath>

#include "core/ConfigRace.h"
#include "objects/ConfigUnit.h"

namespace {

constexpr ByMapSize<int> DIC_SIZE_BOSS{{1, 2, 4, 7, 10, 15}};
constexpr EnumTable<GAME_DIFFICULTY, float, 6> DIC_DIFF_BOSS{{0.5f, 0.8f, 1, 1.2f, 1.5f, 2}};
constexpr float BOSS_WATER_RATE = 0.5f;
constexpr std::array LIST_DRAGON{"DragonFatBig", "DragonNormalBig", "DragonThreeBig", "DragonTimeBig"};

const OrderedMap<std::string, int> DIC_BOSS{{"BossDemon", 100},      {"BossTurtle", 100},    {"BossAngelMan", 100},
                                            {"BossAngelWoman", 100}, {"ElementFireBig", 30}, {"ElementWaterBig", 30},
                                            {"ElementEarthBig", 30}, {"ElementAirBig", 30}};

struct Treasure {
    const char* UnitType;
    int Slot;
    const char* Item;
};
constexpr Treasure TREASURES[] = {{"DragonFatBig", 2, "FatArmor"},
                                  {"DragonNormalBig", 0, "FlameStaff"},
                                  {"DragonThreeBig", 4, "ElementHeart"},
                                  {"DragonTimeBig", 4, "Hourglass"},
                                  {"KrakenBig", 4, "OceanEye"}};

constexpr std::array GUARDED_BY_GIANT{"Altar",      "MagicCrystal", "MagicSpring",  "BigGold",
                                      "BigHammer",  "BigKnowledge", "SwordStatue",  "ShieldStatue",
                                      "LavaStatue", "HeroStatue",   "GeneralStatue"};

std::string GetAreaRace(const InfoDataMapCreate& draft, RowCol cell) {
    const std::optional<RowCol> owner = draft.Owner[cell];
    return owner ? draft.Cells[*owner].City->Race : "Nature";
}

std::string GetGarrisonType(const InfoDataMapCreate& draft, RowCol city) {
    const std::string& cityType = draft.CityType(city);
    const std::string race = GetAreaRace(draft, city);
    const int tier = std::clamp(draft.Cells[city].TileDangerLevel - 1, 0, 2);
    const auto defenders = [](const std::string& ofRace, int ofTier) {
        return ConfigRace::Instance().GetDataConstant(ofRace).DefendUnit[ofTier];
    };
    if (cityType == "Castle") return defenders(race, tier)[0];
    if (cityType == "OceanTown") return defenders("Ocean", tier)[1];
    if (const char* people = ConfigCity::GetRecruitRace(cityType))
        return defenders(people, ConfigCity::IsCastle(cityType) ? tier : 0)[0];
    if (cityType == "OceanTemple" || cityType == "OceanStatue") return "Shark";
    if (std::ranges::find(GUARDED_BY_GIANT, cityType) != GUARDED_BY_GIANT.end()) return "DefenderBig";
    return defenders(race, tier)[1];
}

UnitDataMapCreate& PlaceUnit(MapDataMapCreate& cell, std::string type, UNIT_AI_STATE state) {
    UnitDataMapCreate& unit = cell.Unit.emplace();
    unit.UnitType = std::move(type);
    unit.AIState = state;
    return unit;
}

}  // namespace

void MapCreatorUnit::AddGarrisonUnit() {
    for (RowCol position : m_Draft.ListCity) {
        if (!m_Draft.IsNeutral(position)) continue;
        MapDataMapCreate& cell = m_Draft.Cells[position];
        cell.City->Race = GetAreaRace(m_Draft, position);
        PlaceUnit(cell, GetGarrisonType(m_Draft, position), UNIT_AI_STATE::Garrison);
    }
}

void MapCreatorUnit::AddBoss() {
    std::vector<RowCol> land;
    std::vector<RowCol> water;
    for (RowCol cell : CellsOf(m_Draft.Size)) {
        const std::optional<RowCol> owner = m_Draft.Owner[cell];
        if (!owner || !m_Draft.IsNeutral(*owner)) continue;
        if (m_Draft.Cells[cell].Unit || m_Draft.Terrain(cell) == TILE_TYPE::Mountain) continue;
        (m_Draft.IsWater(cell) ? water : land).push_back(cell);
    }

    for (const std::string& type : DrawBosses()) {
        const bool swims = ConfigUnit::Instance().GetUnitConstantData(type).UnitKind == UNIT_KIND::Water;
        std::vector<RowCol>& candidates = swims ? water : land;
        if (candidates.empty()) continue;
        // The last cell is left for last.
        const auto drawn = candidates.begin() + m_Draft.Dice.Range(0, static_cast<int>(candidates.size()) - 1);
        UnitDataMapCreate& unit = PlaceUnit(m_Draft.Cells[*drawn], type, UNIT_AI_STATE::Wander);
        unit.ArrayItem.resize(UNIT_ITEM_SLOTS);
        for (const Treasure& treasure : TREASURES) {
            if (type == treasure.UnitType) unit.ArrayItem[treasure.Slot] = treasure.Item;
        }
        candidates.erase(drawn);
    }
}

std::vector<std::string> MapCreatorUnit::DrawBosses() {
    const GameSetting& setting = m_Draft.Setting;
    const float strength = DIC_DIFF_BOSS[setting.Difficulty] * DIC_SIZE_BOSS[setting.MapSize];
    const int total = static_cast<int>(std::ceil(strength));

    std::vector<std::string> bosses;
    if (setting.AdvanceSet.AncientBoss) {
        for (int i = 0; i < total; ++i) bosses.push_back(m_Draft.DrawByWeight(DIC_BOSS));
    }
    if (setting.AdvanceSet.Dragon) bosses.insert(bosses.end(), LIST_DRAGON.begin(), LIST_DRAGON.end());
    if (setting.AdvanceSet.AncientBoss && m_Draft.Type.CastleWater > 0) {
        bosses.insert(bosses.end(), static_cast<int>(std::ceil(strength * BOSS_WATER_RATE)), "Kraken");
        bosses.push_back("KrakenBig");
    }
    bosses.insert(bosses.end(), (total + 2) / 3, "Thief");
    return bosses;
}
