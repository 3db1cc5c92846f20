#pragma once

#include "objects/ObjectEnums.h"
#include "spells/framework/BaseSpellMagic.h"

// The bases of the players' magics.
namespace magic {

// What a magic costs, how far it reaches and when it may be cast.
struct Terms {
    int Mana = 0;
    int Range = 0;
    int CoolDown = 0;
    int Unlock = 0;
};

SpellInfoMagic Row(SPELL_MAGIC id, SPELL_TARGET_TYPE target, SPELL_RESULT_TYPE result, Terms terms);

// Does the same to every target in its area. A `Damage` or `Heal` magic deals number 0, and with the upgrade its
// upgrade number 0 more; number 1, if there is one, is morale. A magic with a word buff gives that buff.
class PlainMagic : public BaseSpellMagic {
public:
    using BaseSpellMagic::BaseSpellMagic;

protected:
    std::optional<ActionAttemptHealth> GetSpellAttemptHealth(const MagicHit& hit) const override;
    ActionAttempt GetSpellAttemptBuff(const MagicHit& hit) const override;

    std::optional<BUFF_TYPE> m_UpgradedBuff;  // replaces the word buff
};

// Lays an element of the caster's magic level on any cell; the element's aura does the rest.
class ElementMagic : public BaseSpellMagic {
public:
    ElementMagic(SPELL_MAGIC id, ELEMENT_TYPE element, Terms terms, SpellNumbers numbers);

protected:
    void SpellStageUse(int playerIndex, RowCol cell, bool inVision) const override;

private:
    ELEMENT_TYPE m_Element;
};

}  // namespace magic
