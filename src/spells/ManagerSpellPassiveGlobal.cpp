/*
 * Registers the passives that belong to whole players and asks them when a unit is priced or
 * bought. Both price functions run through GetPriceFactor and differ only in the hook they hand
 * it, while a purchase is simply told to each passive in turn.
 */
#include "spells/ManagerSpellPassiveGlobal.h"

#include "game/MyGameManager.h"
#include "objects/PlayerObjectData.h"
#include "spells/SpellFamilies.h"

namespace {

const std::vector<GameSpellPassiveGlobal>& PassivesOf(int playerIndex) {
    return CurrentGame().Player.GetPlayerData(playerIndex).ListSpellPassiveGlobal;
}

using PriceHook = decltype(&BaseSpellPassiveGlobal::OnTriggerPriceFixUnit);

// One loop serves gold and hammers because both hooks have the same signature. Percentages
// multiply, so +20 and -50 give 1.2 * 0.5 = 0.6, and a player without passives gets 1.
float GetPriceFactor(PriceHook hook, int playerIndex, const std::string& unitType) {
    float factor = 1;
    for (const GameSpellPassiveGlobal& record : PassivesOf(playerIndex)) {
        const BaseSpellPassiveGlobal& spell = ManagerSpellPassiveGlobal::Instance().GetSpell(record.SpellType);
        if (const auto percent = (spell.*hook)(playerIndex, unitType))
            factor *= static_cast<float>(*percent + 100) / 100;
    }
    return factor;
}

}  // namespace

ManagerSpellPassiveGlobal::ManagerSpellPassiveGlobal()
    : SpellRegistry(std::make_unique<BaseSpellPassiveGlobal>(SPELL_PASSIVE_GLOBAL{})) {
    passive::RegisterGlobal(*this);
}

void ManagerSpellPassiveGlobal::OnTriggerPurchaseUnit(int playerIndex, int goldPaid) const {
    // This loop runs over the player's own list, not a copy, so a purchase hook must not add or
    // remove global passives.
    for (const GameSpellPassiveGlobal& record : PassivesOf(playerIndex)) {
        GetSpell(record.SpellType).OnTriggerPurchaseUnit(playerIndex, goldPaid);
    }
}

float ManagerSpellPassiveGlobal::OnTriggerPriceFixUnit(int playerIndex, const std::string& unitType) const {
    return GetPriceFactor(&BaseSpellPassiveGlobal::OnTriggerPriceFixUnit, playerIndex, unitType);
}

float ManagerSpellPassiveGlobal::OnTriggerPriceFixUnitHammer(int playerIndex, const std::string& unitType) const {
    return GetPriceFactor(&BaseSpellPassiveGlobal::OnTriggerPriceFixUnitHammer, playerIndex, unitType);
}
