#pragma once

#include "game/ActionResult.h"
#include "spells/SpellEffects.h"
#include "spells/SpellIds.h"
#include "spells/framework/BaseSpell.h"

class BasePlayerObject;

struct SpellInfoMagic {
    SPELL_MAGIC SpellMagic{};
    SPELL_TARGET_TYPE TargetType{};
    std::optional<SPELL_TARGET_TYPE> TargetTypeAI{};  // what computer players aim at instead
    SPELL_RESULT_TYPE ResultType{};
    std::optional<DAMAGE_TYPE> DamageType{};
    int ManaCost = 0;
    int Range = 0;  // the radius of its area
    int CoolDown = 0;
    int UnlockLevel = 0;  // of the caster's palace
    std::optional<GOD_TYPE> GodType{};
};

// A magic meeting one of its targets.
struct MagicHit {
    const BasePlayerObject& Caster;
    const BaseMapObject& Target;
    int Level;
    RowCol Cell;
};

// A spell that a player casts on a cell for mana. Most magics need only the row of `PlainMagic`.
//
// All but SelectAction, UseSpell and SpellStageUse are questions, which forecasts and the computer player's thread ask
// too: they change nothing and draw no random numbers.
class BaseSpellMagic : public BaseSpell {
public:
    explicit BaseSpellMagic(const SpellInfoMagic& info, SpellNumbers numbers = {})
        : BaseSpell(SPELL_STLYE::Magic, std::move(numbers)), m_Info(info) {}

    SPELL_MAGIC Id() const { return m_Info.SpellMagic; }
    const SpellInfoMagic& Info() const { return m_Info; }
    const std::vector<SpellAnimationSkeleton>& Effects() const { return m_Animation; }
    const std::optional<SpellAudio>& Sound() const { return m_SpellAudio; }

    int GetSpellLevel(int playerIndex) const;
    // Before the player's attributes, which the registry adds.
    int GetManaCost(int playerIndex) const;
    int GetCoolDown(int playerIndex) const;

    // What the description of the upgrade shows.
    std::vector<int> GetWordNumberUpgrade(int level) const;
    std::optional<BUFF_TYPE> GetWordBuffTypeUpgrade() const { return m_WordBuffUpgrade; }

    // ---- Where and whom ----

    // Every cell in the caster's sight that holds a target.
    virtual std::vector<RowCol> GetSpellTargetTile(int playerIndex, SPELL_TARGET_TYPE type) const;
    virtual std::vector<RowCol> GetSpellTargetTileForAI(int playerIndex) const;
    // Highlights those cells and returns them. With an aim, only those whom the magic would hit there have a forecast,
    // and else each has that of a magic aimed at them.
    std::vector<RowCol> SelectAction(int playerIndex, std::optional<RowCol> aim = {}) const;
    // Whether a person may cast here.
    bool IsRightTarget(int playerIndex, RowCol cell) const;

    const BaseMapObject* GetTargetSingle(int playerIndex, SPELL_TARGET_TYPE type, RowCol cell) const;
    virtual ObjectList GetTargetAll(int playerIndex, RowCol cell) const;
    virtual ObjectList GetAllEffectedObject(int playerIndex, RowCol cell) const;
    virtual bool CheckSpellInVision(int playerIndex, RowCol cell) const;

    // ---- What ----

    virtual ActionAttempt GetAttempt(int playerIndex, RowCol cell) const;
    // The caller has tested unlock, mana, cooldown and the cell.
    void UseSpell(int playerIndex, RowCol cell) const;

protected:
    virtual bool CheckTargetSingle(int /*playerIndex*/, const BaseMapObject& /*target*/) const { return true; }
    // The cell and those within `Range` of it.
    std::vector<RowCol> GetArea(RowCol cell) const;

    // The parts of the attempt, asked for each target.
    virtual std::optional<ActionAttemptHealth> GetSpellAttemptHealth(const MagicHit& /*hit*/) const { return {}; }
    virtual ActionAttempt GetSpellAttemptBuff(const MagicHit& /*hit*/) const { return {}; }
    static ActionAttemptHealth GetAttemptHealth(const BaseMapObject& producer, const BaseMapObject& consumer,
                                                ATTEMPT_HEALTH_TYPE healthType, DAMAGE_TYPE damageType, int amount,
                                                int morale = 0);
    static ActionAttemptBuff GetAttemptBuff(const BaseMapObject& producer, const BaseMapObject& consumer, int level,
                                            BUFF_TYPE buff, int stack = 1);

    // Resolves the attempt. Magics that place something replace it; mana and cooldown are charged all the same.
    virtual void SpellStageUse(int playerIndex, RowCol cell, bool inVision) const;
    // Queues the sound and the effects, with the wait that the first effect asks for.
    void QueueCastDisplay(int playerIndex, RowCol cell) const;

    bool HasUpgrade(int playerIndex) const;
    // An upgrade number, or 0 for a player without the upgrade.
    int GetNumberUpgrade(int playerIndex, int index, int level) const;

    SpellInfoMagic m_Info;
    std::vector<SpellAnimationSkeleton> m_Animation;
    std::optional<SpellAudio> m_SpellAudio;

    SpellNumbers m_NumberUpgrade;
    std::optional<BUFF_TYPE> m_WordBuffUpgrade;
    // Which of the upgrade numbers come off the mana cost and the cooldown.
    std::optional<int> m_ManaUpgradeIndex;
    std::optional<int> m_CoolDownUpgradeIndex;
};
