#pragma once

#include <functional>

#include "spells/framework/AttributeChange.h"
#include "spells/framework/BaseSpellPassive.h"
#include "spells/framework/SpellHelpers.h"

// The shapes that most passives have. Each takes its condition as a function; a passive with a second rule derives from
// the shape of the first and overrides one more hook.
namespace passive {

using Params = SpellPassiveTriggerParams;

// ---- Gates: when an attempt hook acts. They differ on purpose, mostly in what they make of a counter-attack. ----

using Gate = std::function<bool(const Params&)>;

bool Always(const Params& params);
// Not in a counter-attack.
bool InOwnTurn(const Params& params);
// In the attacker's own turn, on a unit of another player, be it an ally.
bool CheckActiveAttackEnemyBuff(const Params& params);
Gate WithSpell(SPELL_ACTIVE spell);

// ---- Passives that give a buff ----

class BuffGiver : public BaseSpellPassive {
protected:
    // The buff is also the one that the description explains.
    BuffGiver(SPELL_PASSIVE id, BUFF_TYPE buff, Gate gate, int stack = 1);

    // From the producer, who is the carrier in all the shapes below, to a unit.
    ActionAttempt Give(int level, const Params& params, const BaseMapObject* receiver) const;

    BuffChoice m_Buff;

private:
    Gate m_Gate;
    int m_Stack;
};

// When the carrier attacks, on its target.
struct HitBuff : BuffGiver {
    HitBuff(SPELL_PASSIVE id, BUFF_TYPE buff, Gate gate) : BuffGiver(id, buff, std::move(gate)) {}

    ActionAttempt OnTriggerAttemptAttack(int level, const Params& params) const override {
        return Give(level, params, params.Consumer);
    }
};

// When the carrier attacks, on itself.
struct AttackBuff : BuffGiver {
    AttackBuff(SPELL_PASSIVE id, BUFF_TYPE buff, Gate gate) : BuffGiver(id, buff, std::move(gate)) {}

    ActionAttempt OnTriggerAttemptAttack(int level, const Params& params) const override;
};

// For each kill, on itself.
struct KillBuff : BuffGiver {
    KillBuff(SPELL_PASSIVE id, BUFF_TYPE buff, int stack = 1) : BuffGiver(id, buff, Always, stack) {}

    ActionAttempt OnTriggerAttemptKill(int level, const Params& params) const override;
};

struct TurnStartBuff : BuffGiver {
    TurnStartBuff(SPELL_PASSIVE id, BUFF_TYPE buff, Gate gate) : BuffGiver(id, buff, std::move(gate)) {}

    ActionAttempt OnTriggerAttemptTurnStart(int level, const Params& params) const override {
        return Give(level, params, params.Consumer);
    }
};

struct TurnEndBuff : BuffGiver {
    TurnEndBuff(SPELL_PASSIVE id, BUFF_TYPE buff, Gate gate) : BuffGiver(id, buff, std::move(gate)) {}

    ActionAttempt OnTriggerAttemptTurnEnd(int level, const Params& params) const override {
        return Give(level, params, params.Consumer);
    }
};

// ---- Passives that change a blow by number 0 percent, as many times as a count says; a test counts 0 or 1 ----

using BlowCount = std::function<int(const ActionAttemptHealth&)>;

BlowCount ConsumerHas(BUFF_EFFECT effect);
BlowCount ProducerHas(BUFF_EFFECT effect);

class RateFix : public BaseSpellPassive {
public:
    RateFix(SPELL_PASSIVE id, SpellNumber percent, BlowCount count)
        : BaseSpellPassive(id, {std::move(percent)}), m_Count(std::move(count)) {}

protected:
    int GetFix(int level, const ActionAttemptHealth& attempt) const { return GetNumber(0, level) * m_Count(attempt); }

private:
    BlowCount m_Count;
};

struct DealsMore : RateFix {
    using RateFix::RateFix;

    Fix OnTriggerDamageFixRateProducer(int level, const ActionAttemptHealth& attempt) const override {
        return GetFix(level, attempt);
    }
};

struct TakesLess : RateFix {
    using RateFix::RateFix;

    Fix OnTriggerDamageFixRateConsumer(int level, const ActionAttemptHealth& attempt) const override {
        return -GetFix(level, attempt);
    }
};

struct CritsMore : RateFix {
    using RateFix::RateFix;

    Fix OnTriggerCritFixRateProducer(int level, const ActionAttemptHealth& attempt) const override {
        return GetFix(level, attempt);
    }
};

// ---- Passives that add to one attribute ----

class AttributeTerm : public BaseSpellPassive {
public:
    AttributeTerm(SPELL_PASSIVE id, GAME_ATTRIBUTE attribute, SpellNumbers numbers)
        : BaseSpellPassive(id, std::move(numbers)) {
        m_Attributes = {attribute};
    }

    Fix OnTriggerGetAttribute(int level, const BaseUnit& unit, GAME_ATTRIBUTE) const final {
        return GetTerm(level, unit);
    }

protected:
    virtual int GetTerm(int level, const BaseUnit& unit) const = 0;
};

// Number 0, as long as the carrier passes a test.
class BonusWhile : public AttributeTerm {
public:
    using Test = bool (*)(const BaseUnit&);

    BonusWhile(SPELL_PASSIVE id, Test test, GAME_ATTRIBUTE attribute, SpellNumber bonus)
        : AttributeTerm(id, attribute, {std::move(bonus)}), m_Test(test) {}

protected:
    int GetTerm(int level, const BaseUnit& unit) const override { return m_Test(unit) ? GetNumber(0, level) : 0; }

private:
    Test m_Test;
};

// Number 1, as long as the carrier has at most number 0 percent of its health.
class BonusWhenWounded : public AttributeTerm {
public:
    BonusWhenWounded(SPELL_PASSIVE id, int percent, GAME_ATTRIBUTE attribute, SpellNumber bonus)
        : AttributeTerm(id, attribute, {percent, std::move(bonus)}) {}

protected:
    int GetTerm(int level, const BaseUnit& unit) const override;
};

// ---- The carrier strikes back with one of its skills, if it has it; the skill's cooldown plays no part ----

class CounterWith : public BaseSpellPassive {
public:
    CounterWith(SPELL_PASSIVE id, SPELL_ACTIVE skill) : BaseSpellPassive(id), m_Skill(skill) {}

    std::optional<SPELL_ACTIVE> OnTriggerCounterSpell(int level, const BaseUnit& unit) const override;

private:
    SPELL_ACTIVE m_Skill;
};

}  // namespace passive
