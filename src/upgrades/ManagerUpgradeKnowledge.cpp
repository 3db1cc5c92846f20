/*
 * Decides which cells of a knowledge grid can be filled and with what, and applies researched
 * knowledge to all that it changes. For the first part, FindOpenColumn looks for a cell in a band,
 * and GetCandidates sifts the race's knowledge by what the grid already holds. For the second,
 * UpgradePlayer changes the player, UpgradeTypeData the player's data for each type, and
 * UpgradeUnit and UpgradeCity what stands on the map. OnActionUpgrade runs all four steps,
 * InitialUpgrade just the first two.
 */
#include "upgrades/ManagerUpgradeKnowledge.h"

#include <algorithm>

#include "engine/base/Log.h"
#include "game/MyGameManager.h"
#include "map/MapGame.h"
#include "objects/BaseCity.h"
#include "objects/BasePlayerObject.h"
#include "objects/BaseUnit.h"
#include "objects/Lists.h"
#include "objects/ManagerBuildingData.h"
#include "objects/ManagerCityData.h"
#include "objects/ManagerUnitData.h"
#include "upgrades/ConfigUpgradeKnowledge.h"

namespace {

using Row = std::vector<std::string>;
using Target = UPGRADE_KNOWLEDGE_EFFECT_TARGET;

// Band b covers the columns from START_INDEX[b] up to, but not including, START_INDEX[b + 1]. The
// array thus needs one entry more than there are bands.
constexpr auto& START_INDEX = ConfigUpgradeKnowledge::START_INDEX;
constexpr int BAND_COUNT = ConfigUpgradeKnowledge::ARRAY_LEVEL_NUM.size();
constexpr int ROW_COUNT = ConfigUpgradeKnowledge::ARRAY_KNOWLEDGE_TYPE.size();

const UpgradeKnowledgeNode& GetNode(const std::string& name) {
    return ConfigUpgradeKnowledge::Instance().GetUpgrade(name);
}

const KnowledgeGrid& GetGrid(int playerIndex) {
    return CurrentGame().Player.GetPlayerData(playerIndex).UpgradeKnowledge;
}

// Row by row.
std::vector<const UpgradeKnowledgeNode*> GetResearched(int playerIndex) {
    std::vector<const UpgradeKnowledgeNode*> nodes;
    for (const Row& row : GetGrid(playerIndex))
        for (const std::string& name : row)
            if (!name.empty()) nodes.push_back(&GetNode(name));
    return nodes;
}

// The number of the type is the row in the grid, so reordering that enum would give the rows of
// saved grids another meaning.
int GetRowIndex(const UpgradeKnowledgeNode& node) { return static_cast<int>(node.Type); }

bool Holds(const KnowledgeGrid& grid, const std::string& name) {
    return std::ranges::any_of(grid, [&](const Row& row) { return std::ranges::find(row, name) != row.end(); });
}

// The range excludes `to`. For the cells a, empty, b, empty with from 0 and to 4, this gives 4 - 0
// - 2 = 2.
int CountFilled(const Row& row, int from, int to) {
    return to - from - static_cast<int>(std::count(row.begin() + from, row.begin() + to, ""));
}

// Gives nothing when the band is full. The band must be a valid one, as it indexes START_INDEX
// unchecked.
std::optional<int> FindFirstEmpty(const Row& row, int band) {
    for (int column = START_INDEX[band]; column < START_INDEX[band + 1]; ++column)
        if (row[column].empty()) return column;
    return {};
}

// The first empty cell of a band, if fewer than `limit` filled ones stand before it. The first band has no limit.
std::optional<int> FindOpenColumn(const Row& row, int band, int limit) {
    const std::optional<int> column = FindFirstEmpty(row, band);
    // All cells of the band before its first empty one are filled, so the distance from the start
    // is their number. In a band that starts at column 4 with its first gap at 6, two are filled:
    // a limit of 2 closes the band, a limit of 3 offers column 6.
    if (column && band > 0 && *column - START_INDEX[band] >= limit) return {};
    return column;
}

// The race's knowledge that passes `fits`, is not in the grid yet, and has there what it builds on.
std::vector<std::string> GetCandidates(const std::string& race, const KnowledgeGrid& grid, const auto& fits) {
    std::vector<std::string> names = ConfigUpgradeKnowledge::Instance().GetUpgradeListForRace(race);
    std::erase_if(names, [&](const std::string& name) {
        const UpgradeKnowledgeNode& node = GetNode(name);
        // The test for an empty PreUpgrade is needed because Holds would look for an empty name
        // and find it in any free cell, so the answer would depend on whether the grid has room
        // left.
        return !fits(node) || Holds(grid, name) || (!node.PreUpgrade.empty() && !Holds(grid, node.PreUpgrade));
    });
    return names;
}

void UpgradePlayer(int playerIndex, const UpgradeKnowledgeNode& node, bool needAddGlobal) {
    GameControlPlayer& players = CurrentGame().Player;
    BasePlayerObject& player = players.GetPlayerObject(playerIndex);
    if (node.Target == Target::Magic && node.SpellMagic) player.AddMagicUpgrade(*node.SpellMagic);
    // For other targets the attributes belong to types of units, cities or buildings, not to the
    // player, and UpgradeTypeData deals with them.
    if (node.Target != Target::Global) return;

    for (const auto& [attribute, value] : node.DicAttribute) players.AddPlayerAttribute(playerIndex, attribute, value);
    if (needAddGlobal && node.SpellPassiveGlobal) player.AddSpell(*node.SpellPassiveGlobal);
}

// Changes what is recorded for the player's types and leaves standing units and cities alone. That
// is why OnActionUpgrade also runs UpgradeUnit and UpgradeCity. A list may hold ALL_UNIT instead
// of a type; it is passed on as it is.
void UpgradeTypeData(int playerIndex, const UpgradeKnowledgeNode& node) {
    auto& units = ManagerUnitData::Instance();
    for (const std::string& type : node.ArrayUnit) {
        for (const auto& [attribute, value] : node.DicAttribute)
            units.AddAttribute(playerIndex, type, attribute, value);
        if (node.UpgradeUnitSpe) units.AddUpgradeUnitSpe(playerIndex, type, *node.UpgradeUnitSpe);
        if (node.SpellPassive) units.AddSpellPassive(playerIndex, type, *node.SpellPassive);
        if (node.SpellAttribute) units.AddSpellAttribute(playerIndex, type, *node.SpellAttribute);
    }

    auto& cities = ManagerCityData::Instance();
    for (const std::string& type : node.ArrayCity) {
        for (const auto& [attribute, value] : node.DicAttribute)
            cities.AddAttribute(playerIndex, type, attribute, value);
        if (node.SpellPassiveCity) cities.AddSpellPassiveCity(playerIndex, type, *node.SpellPassiveCity);
        if (node.SpellAura) cities.AddSpellAura(playerIndex, type, *node.SpellAura);
    }

    auto& buildings = ManagerBuildingData::Instance();
    for (const std::string& type : node.ArrayBuilding)
        for (const auto& [attribute, value] : node.DicAttribute)
            buildings.AddAttribute(playerIndex, type, attribute, value);
}

void UpgradeUnit(BaseUnit& unit, const UpgradeKnowledgeNode& node) {
    for (const std::string& type : node.ArrayUnit) {
        // ALL_UNIT matches every unit. Each matching entry is applied, so a list with both
        // ALL_UNIT and the unit's own type would give the bonuses twice.
        if (type != ManagerUnitData::ALL_UNIT && type != unit.Info().UnitType) continue;
        // Attributes in OF_TYPE_ONLY are left out for the single unit; UpgradeTypeData has added
        // them to its type.
        for (const auto& [attribute, value] : node.DicAttribute)
            if (!ConfigAttribute::OF_TYPE_ONLY.Contains(attribute))
                unit.AddAttribute(attribute, value, ATTRIBUTE_CHANNEL::Lasting);
        if (node.UpgradeUnitSpe) unit.AddUpgradeSpe(*node.UpgradeUnitSpe);
        if (node.SpellPassive) unit.AddSpell(*node.SpellPassive);
        if (node.SpellAttribute) unit.AddSpell(*node.SpellAttribute);
    }
}

void UpgradeCity(BaseCity& city, const UpgradeKnowledgeNode& node) {
    for (const std::string& type : node.ArrayCity) {
        // Cities have no counterpart to ALL_UNIT here, so each type must be listed by name.
        if (type != city.Info().CityType) continue;
        for (const auto& [attribute, value] : node.DicAttribute)
            city.AddAttribute(attribute, value, ATTRIBUTE_CHANNEL::Lasting);
        if (node.SpellPassiveCity) city.AddSpell(*node.SpellPassiveCity, 0);
        if (node.SpellAura) city.AddSpell(*node.SpellAura, std::nullopt);
    }

    // Into the channel of the building's own values: tearing it down takes them back together.
    for (const std::optional<CityGameBuilding>& building : city.DataVariable().ArrayBuilding) {
        // Plots without a building are skipped. The values are added once for each fitting
        // building, so two of the same type in a city count twice. Price is left to the type data,
        // because it is no value of the city.
        if (!building || !ListContains(node.ArrayBuilding, building->BuildingType)) continue;
        for (const auto& [attribute, value] : node.DicAttribute)
            if (attribute != GAME_ATTRIBUTE::Price) city.AddAttribute(attribute, value, ATTRIBUTE_CHANNEL::Modifier);
    }
}

}  // namespace

KnowledgeGrid ManagerUpgradeKnowledge::GetUpgradeDictionary() const {
    return KnowledgeGrid(ROW_COUNT, Row(ConfigUpgradeKnowledge::MAX_NUM));
}

void ManagerUpgradeKnowledge::Repair(KnowledgeGrid& grid) const {
    // The names move into a fresh grid of the right shape. Rows and columns beyond it are dropped,
    // and those missing from the file stay empty.
    KnowledgeGrid sound = GetUpgradeDictionary();
    for (std::size_t row = 0; row < std::min(grid.size(), sound.size()); ++row) {
        for (std::size_t column = 0; column < std::min(grid[row].size(), sound[row].size()); ++column) {
            const std::string& name = grid[row][column];
            if (name.empty()) continue;
            // Repeats are looked for in the new grid, because the old one holds the name in any
            // case. Of two equal names the first, row by row, is kept.
            if (ConfigUpgradeKnowledge::Instance().GetDicUpgrade().contains(name) && !Holds(sound, name))
                sound[row][column] = name;
            else
                Log::Warning("knowledge \"{0}\" is unknown or repeated, cell left empty", name);
        }
    }
    // Replaced only after the loops, as they still read names from the old grid by reference.
    grid = std::move(sound);
}

int ManagerUpgradeKnowledge::GetUnlockNumber(int playerIndex) const {
    int count = 0;
    for (const Row& row : GetGrid(playerIndex)) count += CountFilled(row, 0, ConfigUpgradeKnowledge::MAX_NUM);
    return count;
}

bool ManagerUpgradeKnowledge::CheckUpgradeUnlock(int playerIndex, const std::string& knowledge) const {
    // The nature player is ruled out first, so its grid is not even read.
    return !CurrentGame().Player.IsNaturePlayer(playerIndex) && Holds(GetGrid(playerIndex), knowledge);
}

AttributeMap ManagerUpgradeKnowledge::GetPlayerBonuses(int playerIndex) const {
    AttributeMap bonuses;
    // Sums the same attributes that UpgradePlayer gives for the Global target. Two such knowledges
    // with 5 and 10 on one attribute yield 15.
    for (const UpgradeKnowledgeNode* node : GetResearched(playerIndex)) {
        if (node->Target != Target::Global) continue;
        for (const auto& [attribute, value] : node->DicAttribute) bonuses[attribute] += value;
    }
    return bonuses;
}

int ManagerUpgradeKnowledge::GetUpgradeLevel(int column) const {
    // Takes the first band that ends behind the column. If the bands started at 0, 4 and 7, column
    // 5 would fail against 4, pass against 7 and so belong to band 1.
    for (int band = 0; band < BAND_COUNT; ++band)
        if (column < START_INDEX[band + 1]) return band;
    // Reached for a column behind the last band, which is treated as one of the first.
    return 0;
}

std::vector<int> ManagerUpgradeKnowledge::GetCanUpgradeListNumber(const std::vector<std::string>& row) const {
    std::vector<int> columns;
    int limit = 0;
    for (int band = 0; band < BAND_COUNT; ++band) {
        // Suppose the bands start at 0, 4 and 7, with columns 0, 1 and 3 filled. Column 2 is
        // offered and the limit becomes 2, since column 3 lies behind it. Column 4 is then offered
        // too, as 0 is below 2. That leaves a limit of 0, so the third band stays closed and the
        // result is 2 and 4.
        const std::optional<int> open = FindOpenColumn(row, band, limit);
        if (open) columns.push_back(*open);
        // A map's preset may have gaps. What stands behind the offered cell does not count here.
        limit = CountFilled(row, START_INDEX[band], open.value_or(START_INDEX[band + 1]));
    }
    return columns;
}

bool ManagerUpgradeKnowledge::CanUpgradePoint(KnowledgeCell cell, const KnowledgeGrid& grid) const {
    return std::ranges::count(GetCanUpgradeListNumber(grid[cell.Row]), cell.Column) > 0;
}

std::vector<std::string> ManagerUpgradeKnowledge::GetCanUpgradeList(const std::string& race, KnowledgeCell cell,
                                                                    const KnowledgeGrid& grid) const {
    // Just the band of the column matters: every cell of the same row and band gets the same list.
    const int level = GetUpgradeLevel(cell.Column);
    return GetCandidates(race, grid, [&](const UpgradeKnowledgeNode& node) {
        return GetRowIndex(node) == cell.Row && node.Level == level;
    });
}

std::vector<std::string> ManagerUpgradeKnowledge::GetAllCanUpgradeKnowledge(int playerIndex) const {
    const PlayerObjectDataVariable& player = CurrentGame().Player.GetPlayerData(playerIndex);
    return GetCandidates(player.Race, player.UpgradeKnowledge, [&](const UpgradeKnowledgeNode& node) {
        const Row& row = player.UpgradeKnowledge[GetRowIndex(node)];
        // Level 0 has no band before it, so the entry at Level - 1 must not be read. The 0 passed
        // instead has no effect, as FindOpenColumn ignores the limit for the first band.
        const int limit = node.Level > 0 ? CountFilled(row, START_INDEX[node.Level - 1], START_INDEX[node.Level]) : 0;
        return FindOpenColumn(row, node.Level, limit).has_value();
    });
}

std::optional<KnowledgeCell> ManagerUpgradeKnowledge::GetUpgradePosition(int playerIndex,
                                                                         const std::string& knowledge) const {
    const UpgradeKnowledgeNode& node = GetNode(knowledge);
    // The level of a knowledge is also the number of its band. A full band gives no position.
    const std::optional<int> column = FindFirstEmpty(GetGrid(playerIndex)[GetRowIndex(node)], node.Level);
    if (!column) return {};
    return KnowledgeCell{GetRowIndex(node), *column};
}

// To be called once for each knowledge: the attributes are added on top of what is there, with no
// check whether they were given before, so a second call would double them.
void ManagerUpgradeKnowledge::OnActionUpgrade(int playerIndex, const std::string& knowledge) const {
    const UpgradeKnowledgeNode& node = GetNode(knowledge);
    UpgradePlayer(playerIndex, node, true);
    UpgradeTypeData(playerIndex, node);
    for (BaseUnit* unit : CurrentMap().AllUnit())
        if (unit->PlayerIndex() == playerIndex) UpgradeUnit(*unit, node);
    for (BaseCity* city : CurrentMap().AllCity())
        if (city->PlayerIndex() == playerIndex) UpgradeCity(*city, node);
}

void ManagerUpgradeKnowledge::InitialUpgrade(bool isStartGame) const {
    // The loop ends before the nature player, so neither it nor any index after it gets anything.
    for (int playerIndex = 0; playerIndex < CurrentGame().Player.GetNaturePlayerIndex(); ++playerIndex) {
        for (const UpgradeKnowledgeNode* node : GetResearched(playerIndex)) {
            // The flag holds back nothing but the player-wide passive spell. Attributes and magic
            // upgrades are given on a new game and on a loaded one alike.
            UpgradePlayer(playerIndex, *node, isStartGame);
            UpgradeTypeData(playerIndex, *node);
        }
    }
}
