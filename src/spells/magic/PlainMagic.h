#pragma once

#include <string>

#include "objects/ObjectEnums.h"
#include "spells/framework/BaseSpellMagic.h"

// The bases of the players' magics.
namespace magic {

using RESULT = SPELL_RESULT_TYPE;

// What a magic costs, how far it reaches and when it may be cast.
struct Terms {
    int Mana = 0;
    int Range = 0;
    int CoolDown = 0;
    int Unlock = 0;
    std::optional<GOD_TYPE> God{};
};

SpellInfoMagic Row(SPELL_MAGIC id, SPELL_TARGET_TYPE target, SPELL_RESULT_TYPE result, Terms terms);

// Does the same to every target in its area. A `Damage` or `Heal` magic deals number 0, and a heal restores number 1
// of morale. A magic with a word buff gives that buff.
class PlainMagic : public BaseSpellMagic {
public:
    using BaseSpellMagic::BaseSpellMagic;

protected:
    std::optional<ActionAttemptHealth> GetSpellAttemptHealth(const MagicHit& hit) const override;
    ActionAttempt GetSpellAttemptBuff(const MagicHit& hit) const override;
    virtual int GetAmount(const MagicHit& hit) const;
    virtual std::optional<BUFF_TYPE> GetBuff(int playerIndex) const;

    std::optional<BUFF_TYPE> m_UpgradedBuff;  // replaces the word buff
    std::optional<int> m_AmountUpgradeIndex;  // which of the upgrade numbers adds to number 0
    std::optional<int> m_StackUpgradeIndex;   // if set, the buff has number 1 stacks, and this upgrade number more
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

// Brings a unit of level number 0 onto the map, which cannot act in this turn. Unless a class has a stage of its own,
// the unit's type has the magic's name.
class UnitMagic : public BaseSpellMagic {
public:
    UnitMagic(SPELL_MAGIC id, Terms terms);

    // The sites next to the caster's units.
    std::vector<RowCol> GetSpellTargetTile(int playerIndex, SPELL_TARGET_TYPE type) const override;

protected:
    // Building ground without a unit or a city.
    static bool IsSite(RowCol cell);
    // The sites in the team's sight next to these units.
    static std::vector<RowCol> GetSitesAround(const std::vector<BaseUnit*>& units, int team);

    void SpellStageUse(int playerIndex, RowCol cell, bool inVision) const override;
    // Also queues its appearance, so the cast's display comes first.
    void PlaceUnit(int playerIndex, RowCol cell, const std::string& unitType) const;
};

int TeamOf(int playerIndex);
PLAYER_COLOR ColorOf(int playerIndex);

}  // namespace magic
