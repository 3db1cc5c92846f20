/*
 * Registers the passives of cities and merges the answers of those that one city holds. Each
 * function goes through the city's records in order, finds the spell by its id and calls one hook.
 * Attribute terms are added, buffs are collected and price percentages are multiplied; the turn
 * hook returns nothing to merge.
 */
#include "spells/ManagerSpellPassiveCity.h"

#include "objects/BaseCity.h"
#include "spells/SpellFamilies.h"

ManagerSpellPassiveCity::ManagerSpellPassiveCity()
    : SpellRegistry(std::make_unique<BaseSpellPassiveCity>(SPELL_PASSIVE_CITY{})) {
    passive::RegisterCity(*this);
}

int ManagerSpellPassiveCity::OnTriggerGetAttribute(const BaseCity& city, GAME_ATTRIBUTE attribute) const {
    // Health is settled before the list is read, so a city passive that answers it is not heard.
    if (attribute == GAME_ATTRIBUTE::Health) return 0;
    int sum = 0;
    for (const auto& [id, level] : city.DataVariable().SpellPassiveCityList) {
        sum += GetSpell(id).OnTriggerGetAttribute(city, attribute, level).value_or(0);
    }
    return sum;
}

std::vector<UnitGameBuff> ManagerSpellPassiveCity::OnTriggerInitBuff(const BaseCity& city) const {
    std::vector<UnitGameBuff> buffs;
    for (const auto& [id, level] : city.DataVariable().SpellPassiveCityList) {
        if (const std::optional<UnitGameBuff> buff = GetSpell(id).OnTriggerInitBuff(city, level))
            buffs.push_back(*buff);
    }
    return buffs;
}

void ManagerSpellPassiveCity::OnTriggerTurn(BaseCity& city) const {
    for (const auto& [id, level] : city.GetSpellPassiveCityList()) GetSpell(id).OnTriggerTurn(city, level);
}

float ManagerSpellPassiveCity::OnTriggerPriceFixBuilding(const BaseCity& city, const std::string& buildingType,
                                                         int buildingLevel) const {
    float factor = 1;
    for (const GameSpellPassiveCity& record : city.DataVariable().SpellPassiveCityList) {
        const auto percent = GetSpell(record.SpellType).OnTriggerPriceFixBuilding(city, buildingType, buildingLevel);
        // Discounts compound: -20 and -50 give 0.8 * 0.5 = 0.4. The hook receives the building's
        // level, not the level in the passive's record.
        if (percent) factor *= static_cast<float>(*percent + 100) / 100;
    }
    return factor;
}
