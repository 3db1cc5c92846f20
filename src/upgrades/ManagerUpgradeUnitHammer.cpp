/*
 * Looks up the tree node behind a hammer choice and hands its spells, special upgrade and
 * attributes to the type data and, for a purchase during play, to matching units on the map.
 * UpdateUpgradeDictionary brings the choice arrays to full length and clears stale entries, so it
 * has to run before InitialUpgrade and GetUnlockNumber, which both rely on that length.
 * InitialUpgrade replays the stored choices on the type data alone, while OnActionUpgrade applies
 * one choice to both. The class holds no state of its own.
 */
#include "upgrades/ManagerUpgradeUnitHammer.h"

#include <algorithm>

#include "core/ConfigRace.h"
#include "engine/base/Log.h"
#include "game/MyGameManager.h"
#include "map/MapGame.h"
#include "objects/BasePlayerObject.h"
#include "objects/BaseUnit.h"
#include "objects/ConfigCity.h"
#include "objects/Lists.h"
#include "objects/ManagerUnitData.h"
#include "upgrades/ConfigUpgradeUnitHammer.h"
#include "upgrades/ConfigUpgradeUnitSpe.h"

namespace {

// Must stay -1, the value that HammerChoices keeps in saves for an open level.
constexpr int NO_CHOICE = -1;
constexpr int LEVEL_COUNT = ConfigUpgradeUnitHammer::UNIT_MAX_LEVEL;

// A type without a tree offers nothing. The level is not checked here, so it must lie within the
// tree; the choice may be any number, including a negative one.
bool IsOffered(const std::string& unitType, int level, int choice) {
    const auto* tree = ConfigUpgradeUnitHammer::Instance().GetDicUpgrade().Find(unitType);
    return tree && choice >= 0 && choice < std::ssize((*tree)[level]);
}

// Takes every attribute of the node, also those of OF_TYPE_ONLY that UpgradeUnit leaves out.
void AddUpgradeData(int playerIndex, const std::string& unitType, const UpgradeUnitHammerNode& node) {
    auto& data = ManagerUnitData::Instance();
    if (node.SpellActive) data.AddSpellActive(playerIndex, unitType, *node.SpellActive);
    if (node.SpellAttribute) data.AddSpellAttribute(playerIndex, unitType, *node.SpellAttribute);
    if (node.SpellPassive) data.AddSpellPassive(playerIndex, unitType, *node.SpellPassive);
    if (node.SpellAura) data.AddSpellAura(playerIndex, unitType, *node.SpellAura);
    if (node.UpgradeUnitSpe) data.AddUpgradeUnitSpe(playerIndex, unitType, *node.UpgradeUnitSpe);
    for (const auto& [attribute, value] : node.DicAttribute) data.AddAttribute(playerIndex, unitType, attribute, value);
}

// An attribute spell works its numbers out when it is added, so it is taken off and added again.
void AddSpecial(BaseUnit& unit, UPGRADE_UNIT_SPE upgrade) {
    const std::optional<SPELL_ATTRIBUTE> spell = ConfigUpgradeUnitSpe::Instance().GetUpgrade(upgrade).SpellAttribute;
    // Only special upgrades tied to an attribute spell need this; for others the upgrade is simply
    // added. The upgrade has to be in place before the spell returns, or the spell would work out
    // its old numbers again.
    if (spell) unit.RemoveSpell(*spell);
    unit.AddUpgradeSpe(upgrade);
    if (spell) unit.AddSpell(*spell);
}

// The counterpart of AddUpgradeData for a unit that was built before the purchase. A new kind of
// effect in the node has to be added to both.
void UpgradeUnit(BaseUnit& unit, const UpgradeUnitHammerNode& node) {
    if (node.SpellActive) unit.AddSpell(*node.SpellActive);
    if (node.SpellAttribute) unit.AddSpell(*node.SpellAttribute);
    if (node.SpellPassive) unit.AddSpell(*node.SpellPassive);
    if (node.SpellAura) unit.AddSpell(*node.SpellAura);
    if (node.UpgradeUnitSpe) AddSpecial(unit, *node.UpgradeUnitSpe);
    for (const auto& [attribute, value] : node.DicAttribute)
        if (!ConfigAttribute::OF_TYPE_ONLY.Contains(attribute))
            unit.AddAttribute(attribute, value, ATTRIBUTE_CHANNEL::Lasting);
}

}  // namespace

// A city's race may be the player's own or occur twice in the list, hence AppendOnce.
std::vector<std::string> ManagerUpgradeUnitHammer::GetHammerUnitList(const std::string& race) const {
    std::vector<std::string> unitTypes;
    const auto add = [&unitTypes](const std::string& people) {
        for (const std::string& unitType : ConfigRace::Instance().GetUnitList(people)) AppendOnce(unitTypes, unitType);
    };
    add(race);
    for (const RecruitCity& city : ConfigCity::LIST_RECRUIT_CITY) add(city.Race);
    return unitTypes;
}

void ManagerUpgradeUnitHammer::UpdateUpgradeDictionary(const std::string& race, HammerChoices& choices) const {
    for (const std::string& unitType : GetHammerUnitList(race))
        if (!choices.contains(unitType)) choices.Set(unitType, {});

    // Runs over all entries, not just the race's types, so a saved type whose tree is gone loses
    // its choices too. The resize fills new entries with -1 and pads or cuts old ones: {2} becomes
    // 2 followed by -1 up to LEVEL_COUNT.
    for (auto& [unitType, levels] : choices) {
        levels.resize(LEVEL_COUNT, NO_CHOICE);
        for (int level = 0; level < LEVEL_COUNT; ++level) {
            if (levels[level] == NO_CHOICE || IsOffered(unitType, level, levels[level])) continue;
            Log::Warning("unit \"{0}\" has no hammer choice {1} at level {2}, left open", unitType, levels[level],
                         level);
            levels[level] = NO_CHOICE;
        }
    }
}

void ManagerUpgradeUnitHammer::InitialUpgrade() const {
    const auto& trees = ConfigUpgradeUnitHammer::Instance();
    const GameControlPlayer& players = CurrentGame().Player;
    // Players are numbered from 0 up to the nature player, who has no part in this.
    for (int playerIndex = 0; playerIndex < players.GetNaturePlayerIndex(); ++playerIndex)
        for (const auto& [unitType, levels] : players.GetPlayerData(playerIndex).UpgradeHammer)
            for (int level = 0; level < LEVEL_COUNT; ++level)
                if (levels[level] != NO_CHOICE)
                    AddUpgradeData(playerIndex, unitType, trees.GetUpgrade(unitType, level, levels[level]));
}

void ManagerUpgradeUnitHammer::OnActionUpgrade(int playerIndex, const std::string& unitType,
                                               HammerSelect select) const {
    const auto& node = ConfigUpgradeUnitHammer::Instance().GetUpgrade(unitType, select.Level, select.Choice);
    AddUpgradeData(playerIndex, unitType, node);
    for (BaseUnit* unit : CurrentMap().AllUnit())
        if (unit->PlayerIndex() == playerIndex && unit->Info().UnitType == unitType) UpgradeUnit(*unit, node);
}

// Counts the levels that are not -1: a type with two open levels adds LEVEL_COUNT - 2. An array
// shorter than LEVEL_COUNT would count its missing levels as bought.
int ManagerUpgradeUnitHammer::GetUnlockNumber(int playerIndex) const {
    int count = 0;
    for (const auto& [unitType, levels] : CurrentGame().Player.GetPlayerData(playerIndex).UpgradeHammer)
        count += LEVEL_COUNT - static_cast<int>(std::ranges::count(levels, NO_CHOICE));
    return count;
}
