/*
 * Answers who serves which god, who may take another slot, and what gods and players gain from it.
 * Nothing is stored here: the answers are read anew from the current game and map. The altars on
 * the map cap the slots in the player's data, which CanTakeSlot checks before a slot is taken and
 * UpdateGodSelect after a city is lost.
 */
#include "upgrades/ManagerUpgradeGod.h"

#include <algorithm>

#include "game/MyGameManager.h"
#include "map/MapGame.h"
#include "objects/BaseCity.h"
#include "objects/BasePlayerObject.h"
#include "objects/BaseUnit.h"
#include "upgrades/ConfigUpgradeGod.h"

namespace {

// Both a player without a record and a record without a god come back as empty.
std::optional<GOD_TYPE> GetGod(int playerIndex) {
    const auto& choice = CurrentGame().Player.GetPlayerData(playerIndex).UpgradeGod;
    return choice ? choice->God : std::nullopt;
}

// Ascending.
std::vector<int> GetHeldSlots(int playerIndex) {
    // Also guards the next line, which dereferences the player's record.
    if (!GetGod(playerIndex)) return {};
    const std::vector<bool>& isHeld = CurrentGame().Player.GetPlayerData(playerIndex).UpgradeGod->Select;
    std::vector<int> slots;
    for (int slot = 0; slot < UpgradeGodDataVariable::SLOT_COUNT; ++slot)
        if (isHeld[slot]) slots.push_back(slot);
    return slots;
}

}  // namespace

int ManagerUpgradeGod::GetAltarNumber(int playerIndex) const {
    return static_cast<int>(std::ranges::count_if(CurrentMap().AllCity(), [&](const BaseCity* city) {
        return city->PlayerIndex() == playerIndex && city->Info().CityType == "Altar";
    }));
}

bool ManagerUpgradeGod::CanTakeSlot(int playerIndex, GOD_TYPE god, int slot) const {
    const std::vector<int> held = GetHeldSlots(playerIndex);
    if (std::ssize(held) >= GetAltarNumber(playerIndex)) return false;
    // The first slot is the choice of a god, so any slot of a living one will do. After that the
    // god is fixed: with slots 0 and 2 held and three altars, slot 1 of the same god is allowed,
    // but slot 2 or the other god is not.
    if (held.empty()) return !CurrentGame().God.IsGodDead(god);
    return GetGod(playerIndex) == god && std::ranges::find(held, slot) == held.end();
}

int ManagerUpgradeGod::GetCurrentGodExpAdd(GOD_TYPE god) const {
    if (CurrentGame().God.CheckIsGodInEvent()) return 0;
    int exp = 0;
    // The number of held slots is the index, so the table needs an entry for 0 and one for every
    // number up to SLOT_COUNT.
    for (int playerIndex = 0; playerIndex < CurrentGame().Player.Count(); ++playerIndex)
        if (GetGod(playerIndex) == god) exp += ConfigUpgradeGod::ARRAY_EXP_ADD[GetHeldSlots(playerIndex).size()];
    return exp;
}

OrderedMap<GOD_TYPE, std::vector<PLAYER_COLOR>> ManagerUpgradeGod::GetStatueNumber() const {
    const GameControlPlayer& players = CurrentGame().Player;
    OrderedMap<GOD_TYPE, std::vector<PLAYER_COLOR>> statues;
    for (int playerIndex = 0; playerIndex < players.Count(); ++playerIndex) {
        const std::optional<GOD_TYPE> god = GetGod(playerIndex);
        if (!god) continue;
        // This creates the entry even if the player holds no slot, and the list then gets no
        // colour from him.
        std::vector<PLAYER_COLOR>& colors = statues[*god];
        colors.insert(colors.end(), GetHeldSlots(playerIndex).size(), players.GetColorForPlayerIndex(playerIndex));
    }
    return statues;
}

std::vector<SPELL_MAGIC> ManagerUpgradeGod::GetPlayerMagicList(int playerIndex) const {
    std::vector<SPELL_MAGIC> magics;
    // GetGod can be dereferenced inside the loop because a player without a god has no held slots.
    for (const int slot : GetHeldSlots(playerIndex))
        magics.push_back(ConfigUpgradeGod::DIC_GOD_MAGIC[*GetGod(playerIndex)][slot]);
    return magics;
}

void ManagerUpgradeGod::UpdateGodSelect(int playerIndex) const {
    const std::vector<int> held = GetHeldSlots(playerIndex);
    // The slots are ascending, so the last is the highest. One call takes one slot at most, hence
    // a call for each lost city.
    if (std::ssize(held) > GetAltarNumber(playerIndex)) PlayerOf(playerIndex).RemoveUpgradeGod(held.back());
}

bool ManagerUpgradeGod::IsGodInBattle() const {
    const std::optional<GOD_TYPE> god = CurrentGame().God.FinalGod();
    if (!god || CurrentGame().God.IsGodDead(*god)) return false;
    return std::ranges::any_of(CurrentMap().AllUnit(), [&](const BaseUnit* unit) {
        return unit->Info().UnitType == ConfigUpgradeGod::DIC_GOD_UNIT[*god].back();
    });
}
