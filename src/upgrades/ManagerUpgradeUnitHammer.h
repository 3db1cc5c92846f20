#pragma once

#include <string>
#include <vector>

#include "engine/base/BaseSingleton.h"
#include "upgrades/UpgradeData.h"

// Turns a player's hammer choices into effects. A choice works twice: on the player's data of the unit type, from which
// every later unit is built, and on the units that stand on the map already. Only the choices are saved.
class ManagerUpgradeUnitHammer : public BaseSingleton<ManagerUpgradeUnitHammer> {
public:
    // The race's own unit types, then those that every race can recruit in special cities.
    std::vector<std::string> GetHammerUnitList(const std::string& race) const;

    // Adds an empty entry for each type of GetHammerUnitList that has none, and clears choices that no tree offers.
    void UpdateUpgradeDictionary(const std::string& race, HammerChoices& choices) const;

    // Gives the fresh type data what all players have chosen. It must run before any unit is placed or restored.
    void InitialUpgrade() const;

    // Applies a choice that was just bought. Price, order and the entry in the player's record are the caller's.
    void OnActionUpgrade(int playerIndex, const std::string& unitType, HammerSelect select) const;

    // How many choices the player has made in all.
    int GetUnlockNumber(int playerIndex) const;
};
