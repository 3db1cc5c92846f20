#pragma once

#include "spells/framework/AttributeChange.h"
#include "spells/framework/BaseSpellAura.h"
#include "spells/framework/SpellHelpers.h"

namespace aura {

// As seen from the carrier, who is its own ally.
enum class SIDE { Allies, Enemies };

// An aura that changes the attributes of one side.
class Influence : public BaseSpellAura {
public:
    bool IsWorkOnUnit(const BaseUnit& unit, int team) const final;
    std::optional<int> GetAttritbuteChange(const BaseUnit&, int level, int, GAME_ATTRIBUTE attribute) const final {
        return FindChange(m_Changes, attribute, *this, level);
    }

protected:
    Influence(SpellInfoAura info, SIDE side, SpellNumbers numbers, AttributeChanges changes)
        : BaseSpellAura(std::move(info), std::move(numbers)), m_Side(side), m_Changes(std::move(changes)) {}

    UnitTest m_Only = nullptr;  // if set, it works only on those of that side who pass

private:
    SIDE m_Side;
    AttributeChanges m_Changes;
};

// Carried by a unit. Number 0 is its range.
struct UnitAura : Influence {
    UnitAura(SPELL_AURA id, SIDE side, SpellNumbers numbers, AttributeChanges changes = {});
};

}  // namespace aura
