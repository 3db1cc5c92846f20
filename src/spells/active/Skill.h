#pragma once

#include "spells/framework/BaseSpellActive.h"
#include "spells/framework/SpellHelpers.h"

// The bases of the units' skills. A skill's constructor fills in a row; it overrides a hook of BaseSpellActive only for
// what no row can say.
namespace active {

inline constexpr int LETHAL_DAMAGE = 9999;

inline constexpr UNIT_ANIMATION Spe1 = UNIT_ANIMATION::Spe1, Spe2 = UNIT_ANIMATION::Spe2, Spe3 = UNIT_ANIMATION::Spe3;

// A sum that is worked out for a caster at its spell level: `Number(0) + Upgrade(Archer_AimShoot_Damage)`.
class Amount {
public:
    Amount(int fixed = 0) : m_Fixed(fixed) {}

    int Of(const BaseSpell& spell, const BaseUnit& caster, int level) const;

    friend Amount Number(int index);
    friend Amount Upgrade(UPGRADE_UNIT_SPE speciality, int index);
    friend Amount operator+(Amount sum, const Amount& more);
    friend Amount operator-(Amount amount);

private:
    struct Term {
        std::optional<UPGRADE_UNIT_SPE> Speciality;  // whose number it is; else the spell's
        int Index = 0;
        int Sign = 1;
    };

    int m_Fixed;
    std::vector<Term> m_Terms;
};

// One of the spell's own numbers.
Amount Number(int index);
// A number of the speciality, if the caster has it.
Amount Upgrade(UPGRADE_UNIT_SPE speciality, int index = 0);
inline Amount operator-(Amount left, const Amount& right) { return std::move(left) + -right; }

// Whom a skill hits besides, or instead of, the target that it is aimed at.
struct Area {
    enum class SHAPE { AroundTarget, BesideTarget, BehindTarget, AroundCaster, LineFromCaster };

    SHAPE Shape;
    Amount Size{};                                  // a radius, or the length of a line
    std::optional<SPELL_TARGET_TYPE> TargetType{};  // else the skill's own
};

inline Area AroundTarget(Amount radius) { return {Area::SHAPE::AroundTarget, std::move(radius)}; }
inline Area BesideTarget() { return {Area::SHAPE::BesideTarget}; }
inline Area BehindTarget(Amount length) { return {Area::SHAPE::BehindTarget, std::move(length)}; }
inline Area LineFromCaster(Amount length) { return {Area::SHAPE::LineFromCaster, std::move(length)}; }
inline Area AroundCaster(Amount radius, SPELL_TARGET_TYPE type) {
    return {Area::SHAPE::AroundCaster, std::move(radius), type};
}

// A skill that is aimed along the six straight lines. Each ends at a city that blocks, or sooner.
struct StraightAim {
    bool EndsAtImpassable = false;
    bool PassesUnits = false;
};

bool HasMoved(const BaseUnit& unit);

class Skill : public BaseSpellActive {
public:
    using BaseSpellActive::BaseSpellActive;

    bool GetSpellCanBeUse(const BaseUnit& unit) const override;
    int GetCoolDown(const BaseUnit& unit, Aim cell) const override;
    AttackRange GetSpellRange(const BaseUnit& unit) const override;
    std::vector<RowCol> GetSpellTile(const BaseUnit& unit, bool needVision) const override;
    ObjectList GetTargetAll(const BaseUnit& unit, Aim cell) const override;
    bool GetSpellCanAttack(const BaseUnit& producer, const BaseUnit& consumer) const override;
    bool GetSpellCanBeCounter(const BaseUnit& producer, const BaseUnit& consumer) const override;
    ActionAttempt GetAttempt(const BaseUnit& unit, Aim cell) const override;

protected:
    // The cells of its area; without one, the cell aimed at.
    std::vector<RowCol> GetArea(const BaseUnit& unit, Aim cell) const;

    ActionAttempt GetSpellAttemptBuff(const SpellHit& hit) const override;
    int GetDamageRate(const SpellHit& hit) const override;
    int GetDamageConstant(const SpellHit& hit) const override;
    int GetMoraleConstant(const SpellHit& hit) const override;
    int GetCritRate(const SpellHit& hit) const override;

    // Every unit that is hit gets this buff, and the description explains it.
    void Gives(BUFF_TYPE buff) { m_WordBuff = m_Buff.Plain = buff; }
    ActionAttemptBuff BuffFor(const SpellHit& hit, BUFF_TYPE buff, int stack = 1) const;
    ActionAttemptHealth HealCaster(const BaseUnit& unit, int health, int morale = 0) const;
    // Takes all stacks of the buff off the caster, if it has any.
    static ActionAttempt Spend(const BaseUnit& unit, BUFF_TYPE buff);

    // For skills that bypass the attack display: the caster's animation, and the first effect with the sound.
    void QueueGesture(BaseUnit& unit) const;
    void QueueEffect(const BaseUnit& unit, std::vector<RowCol> cells) const;

    // Read at the caster's spell level.
    Amount m_DamageRate = 100;
    std::optional<Amount> m_SplashRate;  // replaces the rate off the cell aimed at
    Amount m_DamageConstant;
    Amount m_MoraleConstant;
    Amount m_CritBonus;
    Amount m_BuffStack = 1;
    std::optional<Amount> m_CasterHealth;  // what a use gives back to the caster
    Amount m_CasterMorale;
    // Read at level 0, like an area's size.
    Amount m_CoolDownBonus;
    Amount m_RangeBonus;

    BuffChoice m_Buff;
    std::optional<Area> m_Area;
    std::optional<StraightAim> m_StraightAim;
    UnitTest m_TargetTest = nullptr;  // units that fail it are neither offered nor hit
    bool m_CanBeCountered = true;
    bool m_IsBeforeMoving = false;  // cannot be used after a move
};

// An attack on one enemy unit, with number 0 as its damage rate.
struct Strike : Skill {
    Strike(SPELL_ACTIVE id, int coolDown, std::optional<UNIT_ANIMATION> animation, SpellNumbers numbers);
};

// Spends all that the caster has gathered of a buff; each stack adds number 1 to the rate.
class Discharge : public Strike {
public:
    Discharge(SPELL_ACTIVE id, BUFF_TYPE charge, SpellNumbers numbers);

protected:
    int GetDamageRate(const SpellHit& hit) const override;
    ActionAttempt GetSpellAttemptBuff(const SpellHit& hit) const override;

private:
    BUFF_TYPE m_Charge;
};

// Its rate is shared among all that it hits.
class SharedBlast : public Strike {
public:
    SharedBlast(SPELL_ACTIVE id, SpellNumber rate);

protected:
    int GetDamageRate(const SpellHit& hit) const override;
};

// Leaves its area burning.
class Incendiary : public Strike {
public:
    using Strike::Strike;

protected:
    virtual std::vector<RowCol> GetBurningCells(const BaseUnit& unit, RowCol cell) const { return GetArea(unit, cell); }
    void SpellStageUseSingle(BaseUnit& producer, Aim cell, const ActionResult& result, bool isCounter,
                             bool inVision) const override;
};

// The caster runs at its target, or to the empty cell that it aims at. Its figure goes first and the unit last, so the
// blow is measured from where it started.
class Rush : public Strike {
public:
    Rush(SPELL_ACTIVE id, int coolDown, UNIT_ANIMATION animation, SpellNumbers numbers);

protected:
    void SpellStageUse(BaseUnit& unit, Aim cell, bool inVision) const override;
    virtual void QueueRun(BaseUnit& unit, RowCol to) const;
};

// Heals by number 0 percent of the caster's healing.
struct Cure : Skill {
    Cure(SPELL_ACTIVE id, int coolDown, std::optional<UNIT_ANIMATION> animation, SpellNumbers numbers);
};

// Restores number 0 of health and number 1 of morale. Like an attack it gives experience and shows an effect.
struct Remedy : Skill {
    Remedy(SPELL_ACTIVE id, SPELL_TARGET_TYPE target, int coolDown, UNIT_ANIMATION animation, SpellNumbers numbers);
};

// Lays a buff on its targets, and does no more. It counts as an attack all the same.
struct Charm : Skill {
    Charm(SPELL_ACTIVE id, SPELL_TARGET_TYPE target, int coolDown, UNIT_ANIMATION animation, BUFF_TYPE buff);
};

// The caster gives itself a buff, which costs it no attack point. Computer players weigh it like a heal.
class Stance : public Skill {
public:
    Stance(SPELL_ACTIVE id, int coolDown, BUFF_TYPE buff);

protected:
    std::optional<ActionAttemptHealth> GetSpellAttemptHealth(const SpellHit&) const override { return {}; }
    void SpellStageUse(BaseUnit& unit, Aim cell, bool inVision) const override;
};

// The caster becomes invisible, unless something reveals it.
struct Hiding : Stance {
    Hiding(SPELL_ACTIVE id, int coolDown, BUFF_TYPE buff);

    bool GetSpellCanBeUse(const BaseUnit& unit) const override;
};

// Skills by which the caster fades away, and perhaps turns up again.
class Vanishing : public Skill {
public:
    explicit Vanishing(const SpellInfoActive& info, SpellNumbers numbers = {});

protected:
    // QueueEffect fades it out.
    void QueueFadeIn(BaseUnit& unit) const;
};

// The effect of a heavy shell.
SpellAnimationSkeleton BigExplosion();

}  // namespace active
