#pragma once

#include "core/ConfigAttribute.h"
#include "map/TileType.h"
#include "spells/SpellIds.h"
#include "spells/framework/BaseSpell.h"

struct SpellInfoAttribute {
    SPELL_ATTRIBUTE SpellType{};
};

// A lasting property that changes a unit for as long as the unit has it. A class only says what changes, for this unit
// at this spell level; the registry puts it on and takes it off.
class BaseSpellAttribute : public BaseSpell {
public:
    explicit BaseSpellAttribute(SPELL_ATTRIBUTE id, SpellNumbers numbers = {})
        : BaseSpell(SPELL_STLYE::Attribute, std::move(numbers)), m_Info{id} {}

    SPELL_ATTRIBUTE Id() const { return m_Info.SpellType; }
    const SpellInfoAttribute& Info() const { return m_Info; }

    virtual AttributeMap GetAttritbuteChange(const BaseUnit& /*unit*/, int /*level*/) const { return {}; }
    // Impassable terrain (-1) opens only to a change of exactly +100, and then takes a whole turn (99). Terrain that
    // takes a whole turn gives way only to a change that brings it below 5.
    virtual OrderedMap<TILE_TYPE, int> GetMoveCostChange(const BaseUnit& /*unit*/, int /*level*/) const { return {}; }
    // Bonuses while the unit stands on a terrain.
    virtual OrderedMap<TILE_TYPE, AttributeMap> GetTileAttributeChange(const BaseUnit& /*unit*/, int /*level*/) const {
        return {};
    }

private:
    SpellInfoAttribute m_Info;
};
