/*
 * Decides whom a sided aura works on, and gives auras carried by a unit their range from number 0
 * at level 0.
 */
#include "spells/aura/Shapes.h"

#include "objects/BaseUnit.h"

namespace aura {

bool Influence::IsWorkOnUnit(const BaseUnit& unit, int team) const {
    // Comparing the two truths covers both sides: for Enemies, a unit of another team gives false
    // == false, which passes. Without an m_Only, the side alone decides.
    return (unit.Team() == team) == (m_Side == SIDE::Allies) && (!m_Only || m_Only(unit));
}

UnitAura::UnitAura(SPELL_AURA id, SIDE side, SpellNumbers numbers, AttributeChanges changes)
    : Influence({.SpellType = id, .ObjectType = SPELL_AURA_OBJECT_TYPE::Unit}, side, std::move(numbers),
                std::move(changes)) {
    m_Info.Range = GetNumber(0, 0);
}

}  // namespace aura
