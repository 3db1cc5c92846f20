#pragma once

#include "engine/base/BaseSingleton.h"
#include "spells/SpellRecords.h"
#include "spells/framework/BaseSpellAttribute.h"
#include "spells/framework/SpellRegistry.h"

// The attribute spells, and how they go onto a unit and come off again.
class ManagerSpellAttribute : public BaseSingleton<ManagerSpellAttribute>,
                              public SpellRegistry<SPELL_ATTRIBUTE, BaseSpellAttribute> {
public:
    ManagerSpellAttribute();

    // The unit holds the record during both calls, and takes a spell off before it changes anything that the spell
    // depends on. A change of move costs cannot be undone, so both rebuild the unit's terrain tables from its records.
    void OnAdd(GameSpellAttribute spell, BaseUnit& unit) const;
    void OnRemove(GameSpellAttribute spell, BaseUnit& unit) const;

private:
    void RebuildTerrainTables(BaseUnit& unit, std::optional<SPELL_ATTRIBUTE> leaving) const;
};
