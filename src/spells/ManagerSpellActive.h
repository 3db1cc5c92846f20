#pragma once

#include "engine/base/BaseSingleton.h"
#include "spells/SpellRecords.h"
#include "spells/framework/BaseSpellActive.h"
#include "spells/framework/SpellRegistry.h"

// The orders that units can be given: GetSpell(record.SpellType).UseSpell(unit, cell). An id without a class is never
// usable.
class ManagerSpellActive : public BaseSingleton<ManagerSpellActive>,
                           public SpellRegistry<SPELL_ACTIVE, BaseSpellActive> {
public:
    ManagerSpellActive();
};
