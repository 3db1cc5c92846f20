#pragma once

#include "engine/base/BaseSingleton.h"
#include "spells/SpellRecords.h"
#include "spells/framework/BaseSpell.h"
#include "spells/framework/SpellRegistry.h"

struct SpellInfoPassiveGlobal {
    SPELL_PASSIVE_GLOBAL SpellType{};
};

// A rule about recruiting that a player has from knowledge.
class BaseSpellPassiveGlobal : public BaseSpell {
public:
    explicit BaseSpellPassiveGlobal(SPELL_PASSIVE_GLOBAL id, SpellNumbers numbers = {})
        : BaseSpell(SPELL_STLYE::PassiveGlobal, std::move(numbers)), m_Info{id} {}

    SPELL_PASSIVE_GLOBAL Id() const { return m_Info.SpellType; }
    const SpellInfoPassiveGlobal& Info() const { return m_Info; }

    virtual void OnTriggerPurchaseUnit(int /*playerIndex*/, int /*goldPaid*/) const {}
    // Percentages on a unit's price in gold and in hammers.
    virtual std::optional<int> OnTriggerPriceFixUnit(int /*playerIndex*/, const std::string& /*unitType*/) const {
        return {};
    }
    virtual std::optional<int> OnTriggerPriceFixUnitHammer(int /*playerIndex*/, const std::string& /*unitType*/) const {
        return {};
    }

private:
    SpellInfoPassiveGlobal m_Info;
};

// The passives of whole players. Each function asks all of a player's passives in order and merges their answers.
class ManagerSpellPassiveGlobal : public BaseSingleton<ManagerSpellPassiveGlobal>,
                                  public SpellRegistry<SPELL_PASSIVE_GLOBAL, BaseSpellPassiveGlobal> {
public:
    ManagerSpellPassiveGlobal();

    // The recruit stands on the map and has been paid for.
    void OnTriggerPurchaseUnit(int playerIndex, int goldPaid) const;
    // Factors on the price.
    float OnTriggerPriceFixUnit(int playerIndex, const std::string& unitType) const;
    float OnTriggerPriceFixUnitHammer(int playerIndex, const std::string& unitType) const;
};
