#include "game/ManagerNature.h"

#include <algorithm>
#include <array>

#include "buffs/ManagerBuff.h"
#include "core/ConfigRace.h"
#include "core/NormalFunction.h"
#include "engine/base/Numbers.h"
#include "game/GameSetting.h"
#include "game/MyGameManager.h"
#include "map/HelperMap.h"
#include "map/MapGame.h"
#include "objects/BaseCity.h"
#include "objects/BaseUnit.h"
#include "objects/ConfigCity.h"
#include "objects/ConfigUnit.h"

namespace {

struct DifficultyRow {
    float FactorTurn;
    float FactorFirst;  // in the first turn only
    int AncientFix;
};

constexpr EnumTable<GAME_DIFFICULTY, DifficultyRow, 6> BY_DIFFICULTY{{{
    {0.003f, 0.1f, -50},  // Casual
    {0.005f, 0.2f, -40},  // Easy
    {0.08f, 0.4f, -30},   // Normal; 0.08 is meant
    {0.02f, 1, -20},      // Hard
    {0.035f, 2, -10},     // Hell
    {0.05f, 4, 0},        // Heaven
}}};
// Added to AncientFix, by the size of the map.
constexpr EnumTable<GAME_MAP_SIZE, int, 7> DIC_MAP{{-30, -25, -15, -5, 5, 10, 0}};

// The last turn of each band but the last on a map of ordinary size, and the weights of the creature levels in it.
constexpr std::array ARRAY_CREATE_UNIT_TURN{30, 50, 80};
constexpr std::array<int, 4> ARRAY_CREATE_UNIT_RATE_LEVEL[] = {
    {100, 0, 0, 0}, {70, 30, 0, 0}, {50, 30, 20, 0}, {20, 30, 30, 20}};

// Of the creatures that roam.
int GetUnitNumber() {
    return static_cast<int>(std::ranges::count_if(CurrentMap().Units(), [](const BaseUnit* unit) {
        return unit->DataVariable().Color == PLAYER_COLOR::Default && unit->AIState() != UNIT_AI_STATE::Garrison;
    }));
}

// Of those that nobody owns.
int GetCastleNumber() {
    return static_cast<int>(std::ranges::count_if(CurrentMap().AllCity(), [](const BaseCity* city) {
        const CityDataVariable& data = city->DataVariable();
        return data.Color == PLAYER_COLOR::Default && ConfigCity::IsCastle(data.CityType);
    }));
}

// Land creatures take after the city beside them.
std::string GetCreatureRace(RowCol cell) {
    const MapGame& map = CurrentMap();
    if (HelperTile::IsWaterTile(map.GetTileType(cell))) return "Nature";
    for (RowCol neighbour : HelperMap::GetAroundTable(cell, 1)) {
        if (const BaseCity* city = map.GetCityInRowCol(neighbour)) return city->DataVariable().Race;
    }
    return "Nature";
}

bool HasRaceRow(const std::string& race) {
    const auto& own = CurrentSetting().RaceTable;
    return ConfigRace::Instance().GetDicRace().contains(race) || (own && own->contains(race));
}

}  // namespace

int ConfigNature::GetCurrentAncientFix() {
    return BY_DIFFICULTY[CurrentGame().GetDifficulty()].AncientFix + DIC_MAP[CurrentSetting().MapSize];
}

void ManagerNature::CreateNature() const {
    const int turn = CurrentGame().Turn();
    const int castles = GetCastleNumber();
    int count = std::min(castles * ConfigNature::MAX_UNIT_PER_CASTLE - GetUnitNumber(), GetNeedNumber(turn, castles));

    std::vector<RowCol> cells = GetCreateTileForNature();
    while (count > 0 && !cells.empty()) {
        const auto drawn = cells.begin() + NormalFunction::GetRandom(0, static_cast<int>(cells.size()) - 1);
        const RowCol cell = *drawn;
        cells.erase(drawn);
        if (CreateCreature(cell, GetNextTurnIndex(turn))) --count;
    }
}

bool ManagerNature::CreateCreature(RowCol cell, int band) const {
    MapGame& map = CurrentMap();
    if (map.GetUnitTest(cell)) return false;

    OrderedMap<std::string, int> weights = GetUnitDicRate(band, GetCreatureRace(cell));
    if (weights.empty()) weights = GetUnitDicRate(band, "Nature");
    if (weights.empty()) return false;

    const std::string type = NormalFunction::GetRandomForRate(weights);
    const UNIT_KIND kind = ConfigUnit::Instance().GetUnitConstantData(type).UnitKind;
    if (ConfigUnit::GetTileMoveCostTable(kind)[map.GetTileType(cell)] <= HelperMap::IMPASSABLE) return false;

    map.InitUnit(cell, {.UnitType = type, .Color = PLAYER_COLOR::Default, .AIState = UNIT_AI_STATE::Search}, true);
    return true;
}

void ManagerNature::InitAncientUnitBuff() const {
    const int nature = CurrentGame().Player.GetNaturePlayerIndex();
    const int fix = ConfigNature::GetCurrentAncientFix();
    const BUFF_TYPE buff = fix >= 1 ? BUFF_TYPE::BossFixAdd : BUFF_TYPE::BossFixMinus;
    for (BaseUnit* unit : CurrentMap().GetPlayerUnitList(nature)) {
        if (unit->AIState() != UNIT_AI_STATE::Wander) continue;
        unit->AddBuff(ManagerBuff::Create(buff, 0, std::abs(fix), ManagerBuff::Instance().GetMaxTurn(buff), nature));
    }
}

int ManagerNature::GetNeedNumber(int turn, int freeCastles) const {
    const DifficultyRow& row = BY_DIFFICULTY[CurrentGame().GetDifficulty()];
    const float first = turn == 1 ? row.FactorFirst : 0;
    const int need = TruncateToInt((first + row.FactorTurn * (turn + ConfigNature::START_TURN_ADD)) *
                                   (freeCastles + ConfigNature::NUMBER_ADD_CASTLE));
    return CurrentSetting().AdvanceSet.CrazyNeutral ? need * 2 : need;
}

int ManagerNature::GetNextTurnIndex(int turn) const {
    const float stretch = CurrentSetting().AdvanceSet.RateMapBase;
    return static_cast<int>(
        std::ranges::count_if(ARRAY_CREATE_UNIT_TURN, [&](int last) { return turn > stretch * last; }));
}

OrderedMap<std::string, int> ManagerNature::GetUnitDicRate(int band, const std::string& race) const {
    OrderedMap<std::string, int> weights;
    if (!HasRaceRow(race)) return weights;

    const auto& levels = ConfigRace::Instance().GetDataConstant(race).NatureUnit;
    const std::array<int, 4>& levelWeights = ARRAY_CREATE_UNIT_RATE_LEVEL[band];
    for (size_t level = 0; level < std::min(levels.size(), levelWeights.size()); ++level) {
        for (const std::string& type : levels[level]) {
            if (!weights.contains(type)) weights[type] = levelWeights[level] / static_cast<int>(levels[level].size());
        }
    }
    return weights;
}

std::vector<RowCol> ManagerNature::GetCreateTileForNature() const {
    const MapGame& map = CurrentMap();
    std::vector<int> teams = CurrentGame().Player.GetTeamList();
    std::erase(teams, CurrentGame().Player.GetNaturePlayerTeam());

    std::vector<RowCol> cells;
    for (const BaseCity* city : map.AllCity()) {
        for (RowCol cell : HelperMap::GetAroundTable(city->GetRowCol(), 1)) {
            const bool isSeen =
                std::ranges::any_of(teams, [&](int team) { return map.Vision().IsTileInVision(team, cell); });
            if (!isSeen && map.GetBelongTile(cell) && !map.GetUnitTest(cell)) cells.push_back(cell);
        }
    }
    return cells;
}
