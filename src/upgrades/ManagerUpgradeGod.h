#pragma once

#include <array>
#include <vector>

#include "engine/base/BaseSingleton.h"
#include "engine/base/OrderedMap.h"
#include "spells/SpellIds.h"
#include "upgrades/UpgradeData.h"

// Who serves which god, and what follows from it. A player serves one god at a time, with a slot for each of his
// altars.
class ManagerUpgradeGod : public BaseSingleton<ManagerUpgradeGod> {
public:
    static constexpr std::array<GOD_TYPE, 2> GetCurrentGods() { return {GOD_TYPE::Light, GOD_TYPE::Dark}; }

    int GetAltarNumber(int playerIndex) const;

    // Whether the player has a free altar and this slot is one he may take. People and computer players alike ask here.
    bool CanTakeSlot(int playerIndex, GOD_TYPE god, int slot) const;

    // What the god gains in one turn. During a war that is nothing.
    int GetCurrentGodExpAdd(GOD_TYPE god) const;

    // A player's colour for each slot that he holds. A god whom nobody serves has no entry.
    OrderedMap<GOD_TYPE, std::vector<PLAYER_COLOR>> GetStatueNumber() const;

    std::vector<SPELL_MAGIC> GetPlayerMagicList(int playerIndex) const;

    // For a player who has just lost a city: takes his highest slot if he now has too few altars.
    void UpdateGodSelect(int playerIndex) const;

    // Whether the god of the last war stands on the map.
    bool IsGodInBattle() const;
};
