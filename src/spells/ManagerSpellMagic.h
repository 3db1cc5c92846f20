#pragma once

#include "engine/base/BaseSingleton.h"
#include "spells/SpellRecords.h"
#include "spells/framework/BaseSpellMagic.h"
#include "spells/framework/SpellRegistry.h"

// The players' magics, what they cost and who may cast them: GetSpell(id).UseSpell(playerIndex, cell). Whether the
// player knows the magic is the caller's to test.
class ManagerSpellMagic : public BaseSingleton<ManagerSpellMagic>, public SpellRegistry<SPELL_MAGIC, BaseSpellMagic> {
public:
    ManagerSpellMagic();

    // Whether the player's palace is high enough.
    bool IsSpellUnlock(SPELL_MAGIC magic, int playerIndex) const;
    // Whether there is mana enough and no cooldown left. Never for an id without a class.
    bool CanPlayerUseSpell(SPELL_MAGIC magic, int playerIndex) const;
    // With the player's attributes, which do not touch the gifts of the gods.
    int GetMagicManaCost(SPELL_MAGIC magic, int playerIndex) const;
    int GetMagicCoolDown(SPELL_MAGIC magic, int playerIndex) const;
};
