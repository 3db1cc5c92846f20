#pragma once

#include "game/ActionResult.h"
#include "objects/ObjectEnums.h"
#include "spells/SpellEffects.h"
#include "spells/SpellIds.h"
#include "spells/framework/BaseSpell.h"
#include "spells/framework/Push.h"

struct SpellInfoActive {
    SPELL_ACTIVE SpellType{};
    SPELL_TARGET_TYPE TargetType{};
    std::optional<SPELL_TARGET_TYPE> TargetTypeAI{};  // what computer players aim at instead
    SPELL_RESULT_TYPE ResultType{};
    int CoolDown = 0;
    std::optional<AttackRange> Range{};       // else the unit's attack range
    std::optional<DAMAGE_TYPE> DamageType{};  // else the unit's own
    bool NeedAttackTime = false;              // spends an attack point
    bool IsAttackSpell = false;   // breaks invisibility, gives experience, runs the attack hooks and the attack display
    bool IsEndSpell = false;      // ends the unit's turn
    bool IsCommonSpell = false;   // a command, not a skill: silence does not stop it
    bool IsDefaultSpell = false;  // what the unit does for want of anything better
    std::optional<UNIT_ANIMATION> Animation{};
    bool CantReduceCoolDown = false;  // resetting all cooldowns leaves this one alone
};

// The cell that a spell is aimed at; spells on oneself or around oneself have none.
using Aim = std::optional<RowCol>;

// A spell meeting one of its targets.
struct SpellHit {
    const BaseUnit& Caster;
    const BaseMapObject& Target;
    int Level;
    Aim Cell;
};

// An order that a unit can be given, from walking to a hero's skill. Most skills need only the row of `Skill`.
//
// Whatever takes a const unit is a question: forecasts and the computer player's thread ask it too, so it changes
// nothing and draws no random numbers. The stages change the game at once and queue what the player sees.
class BaseSpellActive : public BaseSpell {
public:
    explicit BaseSpellActive(const SpellInfoActive& info, SpellNumbers numbers = {})
        : BaseSpell(SPELL_STLYE::Active, std::move(numbers)), m_Info(info) {}

    SPELL_ACTIVE Id() const { return m_Info.SpellType; }
    const SpellInfoActive& Info() const { return m_Info; }
    const std::vector<SpellAnimationSkeleton>& Effects() const { return m_AnimationHurt; }
    const std::optional<SpellAudio>& Sound() const { return m_SpellAudio; }

    // ---- When and where ----

    // The cooldown is the caller's to test.
    virtual bool GetSpellCanBeUse(const BaseUnit& unit) const;
    virtual int GetCoolDown(const BaseUnit& /*unit*/, Aim /*cell*/) const { return m_Info.CoolDown; }
    // The turns that the unit waits after a use: the cooldown, less what the unit saves on all of its skills.
    int GetWait(const BaseUnit& unit, Aim cell) const;
    // Whether the player has to pick a cell.
    bool GetIsNeedTarget() const;
    virtual AttackRange GetSpellRange(const BaseUnit& unit) const;
    // The cells within reach, and those of them on which the spell can be used.
    virtual std::vector<RowCol> GetSpellTile(const BaseUnit& unit, bool needVision) const;
    virtual std::vector<RowCol> GetSpellTargetTile(const BaseUnit& unit, bool needVision, bool isAI) const;
    // Why someone within reach is no target, for the player who aimed there.
    std::optional<std::string> GetRefusal(const BaseUnit& unit, RowCol cell) const;
    // Highlights the cells that the player may pick, with their forecasts, and returns them.
    virtual std::vector<RowCol> SelectAction(BaseUnit& unit) const;

    // ---- Whom ----

    const BaseMapObject* GetTargetSingle(const BaseUnit& unit, Aim cell) const;
    virtual const BaseMapObject* GetTargetSingle(const BaseUnit& unit, SPELL_TARGET_TYPE type, Aim cell) const;
    // The target, then those that the caster's passives add. A spell with an area of its own does without the latter.
    virtual ObjectList GetTargetAll(const BaseUnit& unit, Aim cell) const;
    // Everything whose look may change, perhaps twice.
    virtual ObjectList GetAllEffectedObject(const BaseUnit& unit, Aim cell) const;
    virtual bool GetSpellCanAttack(const BaseUnit& producer, const BaseUnit& consumer) const;
    virtual bool GetSpellCanBeCounter(const BaseUnit& producer, const BaseUnit& consumer) const;
    // Whether the watching player would see the use.
    virtual bool CheckSpellInVision(const BaseUnit& unit, Aim cell) const;

    // ---- What ----

    virtual ActionAttempt GetAttempt(const BaseUnit& unit, Aim cell) const;
    void UseSpell(BaseUnit& unit, Aim cell) const;

protected:
    virtual bool CheckSpellTargetTile(const BaseUnit& /*unit*/, RowCol /*cell*/) const { return true; }
    // The targets on these cells, in their order.
    ObjectList GetTargetsOn(const BaseUnit& unit, SPELL_TARGET_TYPE type, const std::vector<RowCol>& cells) const;

    // The parts of the attempt, asked for each target. Rates are percentages; only units are asked for buffs.
    virtual std::optional<ActionAttemptHealth> GetSpellAttemptHealth(const SpellHit& hit) const;
    virtual ActionAttempt GetSpellAttemptBuff(const SpellHit& /*hit*/) const { return {}; }
    virtual DAMAGE_TYPE GetDamageType(const BaseUnit& unit) const;
    virtual int GetDamageRate(const SpellHit& /*hit*/) const { return 100; }
    virtual int GetDamageConstant(const SpellHit& /*hit*/) const { return 0; }
    virtual int GetCritRate(const SpellHit& hit) const;
    virtual int GetCritDamage(const SpellHit& hit) const;
    virtual bool GetNeedMorale() const { return true; }
    virtual int GetMoraleRate(const SpellHit& hit) const;
    virtual int GetMoraleConstant(const SpellHit& /*hit*/) const { return 0; }
    virtual std::optional<PushAttempt> GetPushAttemptForPush(const BaseUnit& /*unit*/, Aim /*cell*/,
                                                             int /*level*/) const {
        return {};
    }
    virtual int GetExp() const { return 0; }
    virtual bool NeedBreakInvisible(const BaseUnit& unit) const;

    // A fixed amount, and a buff, that this spell gives.
    ActionAttemptHealth GetAttemptHealth(const BaseMapObject& producer, const BaseMapObject& consumer,
                                         ATTEMPT_HEALTH_TYPE healthType, DAMAGE_TYPE damageType, int amount,
                                         int morale = 0) const;
    static ActionAttemptBuff GetAttemptBuff(const BaseMapObject& producer, const BaseMapObject& consumer, int level,
                                            BUFF_TYPE buff, int stack = 1);

    // Resolves the attempt and the counter-attack. Spells that move, capture or summon replace it; the start and the
    // end stage (facing, attack point, cooldown) still run around them.
    virtual void SpellStageUse(BaseUnit& unit, Aim cell, bool inVision) const;
    virtual void SpellStageUseSingle(BaseUnit& producer, Aim cell, const ActionResult& result, bool isCounter,
                                     bool inVision) const;

    // Whom the attack's display aims at. Only a spell that draws its targets has to look at the result for that.
    virtual ObjectList GetTargetsShown(const BaseUnit& unit, Aim cell, const ActionResult& /*result*/) const {
        return GetTargetAll(unit, cell);
    }
    // Runs when the queue reaches the attack, which then waits for GetAnimationTime.
    virtual void AnimationAttack(BaseUnit& unit, Aim cell, const ObjectList& targets) const;
    virtual float GetAnimationTime(const BaseUnit& unit) const;

    SpellInfoActive m_Info;
    // Played on the cell aimed at, or on the caster if there is none. Without any, the unit's own hit effect plays.
    std::vector<SpellAnimationSkeleton> m_AnimationHurt;
    std::optional<SpellAudio> m_SpellAudio;  // else the unit's own sound

private:
    // The key of the text that says why the unit cannot use the spell now.
    const char* GetUseRefusal(const BaseUnit& unit) const;
    ActionAttempt GetPushAttempt(const BaseUnit& unit, Aim cell, int level) const;
    void SpellStageStart(BaseUnit& unit, Aim cell, const ObjectList& effected) const;
    void SpellStageEnd(BaseUnit& unit, Aim cell) const;
};
