#pragma once

#include "buffs/UnitGameBuff.h"
#include "core/ConfigAttribute.h"
#include "engine/base/BaseSingleton.h"
#include "spells/SpellRecords.h"
#include "spells/framework/BaseSpell.h"
#include "spells/framework/SpellRegistry.h"

class BaseCity;

struct SpellInfoPassiveCity {
    SPELL_PASSIVE_CITY SpellType{};
};

// A rule that a city has from a building or from its owner's knowledge. `level` is that of the city's record.
class BaseSpellPassiveCity : public BaseSpell {
public:
    explicit BaseSpellPassiveCity(SPELL_PASSIVE_CITY id, SpellNumbers numbers = {})
        : BaseSpell(SPELL_STLYE::PassiveCity, std::move(numbers)), m_Info{id} {}

    SPELL_PASSIVE_CITY Id() const { return m_Info.SpellType; }
    const SpellInfoPassiveCity& Info() const { return m_Info; }

    virtual std::optional<int> OnTriggerGetAttribute(const BaseCity&, GAME_ATTRIBUTE, int /*level*/) const {
        return {};
    }
    // A buff for the units recruited here.
    virtual std::optional<UnitGameBuff> OnTriggerInitBuff(const BaseCity&, int /*level*/) const { return {}; }
    virtual void OnTriggerTurn(BaseCity&, int /*level*/) const {}
    // A percentage on the price of bringing a building to `buildingLevel`; a new one is bought at 0.
    virtual std::optional<int> OnTriggerPriceFixBuilding(const BaseCity&, const std::string& /*buildingType*/,
                                                         int /*buildingLevel*/) const {
        return {};
    }

private:
    SpellInfoPassiveCity m_Info;
};

// The passives of cities. Each function asks all of a city's passives in order and merges their answers.
class ManagerSpellPassiveCity : public BaseSingleton<ManagerSpellPassiveCity>,
                                public SpellRegistry<SPELL_PASSIVE_CITY, BaseSpellPassiveCity> {
public:
    ManagerSpellPassiveCity();

    int OnTriggerGetAttribute(const BaseCity& city, GAME_ATTRIBUTE attribute) const;
    std::vector<UnitGameBuff> OnTriggerInitBuff(const BaseCity& city) const;
    // At the start of its owner's turn.
    void OnTriggerTurn(BaseCity& city) const;
    // A factor on the price.
    float OnTriggerPriceFixBuilding(const BaseCity& city, const std::string& buildingType, int buildingLevel) const;
};
