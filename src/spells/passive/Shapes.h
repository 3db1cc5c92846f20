#pragma once

#include <array>
#include <functional>

#include "objects/BaseUnit.h"
#include "objects/ConfigItem.h"
#include "spells/framework/AttributeChange.h"
#include "spells/framework/BaseSpellPassive.h"
#include "spells/framework/SpellHelpers.h"

// The shapes that most passives have. Each takes its condition as a function; a passive with a second rule derives from
// the shape of the first and overrides one more hook.
namespace passive {

using Params = SpellPassiveTriggerParams;

// ---- What passives ask about their carrier ----

// The share of its health that the unit has lost, from 0 to 1.
float GetLostShare(const BaseUnit& unit);
// In whole points, this turn.
int GetStepsTaken(const BaseUnit& unit);
// Invisible friends count, and enemies in cities; invisible enemies do not.
int CountFriendsAround(const BaseUnit& unit, int radius = 1);
int CountEnemiesAround(const BaseUnit& unit);
// The player's other wolves within `radius`.
int CountWolvesAround(const BaseUnit& unit, int radius);
// The levels of the two items in that position, 0 for an empty slot; and the higher one.
std::array<int, 2> GetItemLevels(const BaseUnit& unit, EQUIP_POSITION position);
int GetItemLevel(const BaseUnit& unit, EQUIP_POSITION position);

// Takes off the buffs that do the patient harm.
ActionAttempt CleanseHarm(const BaseMapObject& patient);

// ---- Gates: when an attempt hook acts. They differ on purpose, mostly in what they make of a counter-attack. ----

using Gate = std::function<bool(const Params&)>;

bool Always(const Params& params);
// Not in a counter-attack.
bool InOwnTurn(const Params& params);
// In the attacker's own turn, on a unit of another player, be it an ally.
bool CheckActiveAttackEnemyBuff(const Params& params);
// In any turn.
bool OnAnotherTeam(const Params& params);
bool OnAnotherPlayer(const Params& params);
Gate WithSpell(SPELL_ACTIVE spell);
bool WithHarmfulSpell(const Params& params);
// A harmful spell that costs an attack point, on a single target.
bool WithFullBlow(const Params& params);
// In the attacker's own turn, while it bears the effect.
Gate InOwnTurnWith(BUFF_EFFECT effect);
bool HasNotMoved(const Params& params);
// Nothing forbids it, and no enemy stands next to the unit, not even an invisible one.
bool CanHide(const Params& params);
Gate Both(Gate first, Gate second);

// ---- Passives that give a buff ----

class BuffGiver : public BaseSpellPassive {
protected:
    // The buff is also the one that the description explains.
    BuffGiver(SPELL_PASSIVE id, BUFF_TYPE buff, Gate gate, int stack = 1);

    // Only units receive any.
    ActionAttempt Give(int level, const Params& params, const BaseUnit& carrier, const BaseMapObject* receiver) const;
    virtual BUFF_TYPE GetBuff(const BaseUnit& carrier) const { return *m_Buff.For(carrier); }
    virtual int GetStack(const Params&, const BaseUnit& /*receiver*/) const { return m_Stack; }

    // For a row whose description names the stacks, as its one number.
    void Stacks(int stack);
    // For a row that gives the plague: the carrier's own kind of it.
    void FollowsPlagueUpgrade();

    BuffChoice m_Buff;

private:
    Gate m_Gate;
    int m_Stack;
};

// When the carrier attacks, on its target.
struct HitBuff : BuffGiver {
    HitBuff(SPELL_PASSIVE id, BUFF_TYPE buff, Gate gate) : BuffGiver(id, buff, std::move(gate)) {}

    ActionAttempt OnTriggerAttemptAttack(int level, const Params& params) const override {
        return Give(level, params, params.Producer, params.Consumer);
    }
};

// "Strangers" are the units of all other players, allies among them.
enum class WHOM { Everybody, Strangers, Enemies, Friends, RankAndFile };

// When the carrier attacks, on each of its targets.
class SweepBuff : public BuffGiver {
public:
    SweepBuff(SPELL_PASSIVE id, BUFF_TYPE buff, Gate gate, WHOM whom)
        : BuffGiver(id, buff, std::move(gate)), m_Whom(whom) {}

    ActionAttempt OnTriggerAttemptAttack(int level, const Params& params) const override;

private:
    WHOM m_Whom;
};

// When the carrier attacks, on itself.
struct AttackBuff : BuffGiver {
    AttackBuff(SPELL_PASSIVE id, BUFF_TYPE buff, Gate gate) : BuffGiver(id, buff, std::move(gate)) {}

    ActionAttempt OnTriggerAttemptAttack(int level, const Params& params) const override {
        return Give(level, params, params.Producer, &params.Producer);
    }
};

// For each kill, on itself.
struct KillBuff : BuffGiver {
    KillBuff(SPELL_PASSIVE id, BUFF_TYPE buff, int stack = 1, Gate gate = Always)
        : BuffGiver(id, buff, std::move(gate), stack) {}

    ActionAttempt OnTriggerAttemptKill(int level, const Params& params) const override {
        return Give(level, params, params.Producer, &params.Producer);
    }
};

// When the carrier is attacked, on itself. Here and in the next two, the producer that the gate sees is the attacker.
struct AttackedBuff : BuffGiver {
    AttackedBuff(SPELL_PASSIVE id, BUFF_TYPE buff, Gate gate) : BuffGiver(id, buff, std::move(gate)) {}

    ActionAttempt OnTriggerAttemptAttacked(int level, const Params& params) const override {
        return Give(level, params, *params.Consumer->AsUnit(), params.Consumer);
    }
};

// When the carrier is attacked, on the attacker.
struct AnswerBuff : BuffGiver {
    AnswerBuff(SPELL_PASSIVE id, BUFF_TYPE buff, Gate gate) : BuffGiver(id, buff, std::move(gate)) {}

    ActionAttempt OnTriggerAttemptAttacked(int level, const Params& params) const override {
        return Give(level, params, *params.Consumer->AsUnit(), &params.Producer);
    }
};

// When a harmful spell kills the carrier, on the killer.
struct DyingCurse : BuffGiver {
    DyingCurse(SPELL_PASSIVE id, BUFF_TYPE buff) : BuffGiver(id, buff, WithHarmfulSpell) {}

    ActionAttempt OnTriggerAttemptKilled(int level, const Params& params) const override {
        return Give(level, params, *params.Consumer->AsUnit(), &params.Producer);
    }
};

struct TurnStartBuff : BuffGiver {
    TurnStartBuff(SPELL_PASSIVE id, BUFF_TYPE buff, Gate gate) : BuffGiver(id, buff, std::move(gate)) {}

    ActionAttempt OnTriggerAttemptTurnStart(int level, const Params& params) const override {
        return Give(level, params, params.Producer, &params.Producer);
    }
};

struct TurnEndBuff : BuffGiver {
    TurnEndBuff(SPELL_PASSIVE id, BUFF_TYPE buff, Gate gate) : BuffGiver(id, buff, std::move(gate)) {}

    ActionAttempt OnTriggerAttemptTurnEnd(int level, const Params& params) const override {
        return Give(level, params, params.Producer, &params.Producer);
    }
};

// At the end of the carrier's turn, on the enemies around it.
struct Miasma : BuffGiver {
    Miasma(SPELL_PASSIVE id, BUFF_TYPE buff) : BuffGiver(id, buff, Always) {}

    ActionAttempt OnTriggerAttemptTurnEnd(int level, const Params& params) const override;

protected:
    virtual int GetRadius(const BaseUnit& /*carrier*/) const { return 1; }
};

// ---- Passives that add a fixed amount to an attack ----

// Heals the carrier by number 0.
class Drain : public BaseSpellPassive {
public:
    Drain(SPELL_PASSIVE id, SpellNumber amount, Gate gate)
        : BaseSpellPassive(id, {std::move(amount)}), m_Gate(std::move(gate)) {}

    ActionAttempt OnTriggerAttemptAttack(int level, const Params& params) const override;

private:
    Gate m_Gate;
};

// Whom the carrier heals with the Heal command also gains number 0 of morale.
struct Comfort : BaseSpellPassive {
    Comfort(SPELL_PASSIVE id, SpellNumber morale) : BaseSpellPassive(id, {std::move(morale)}) {}

    ActionAttempt OnTriggerAttemptAttack(int level, const Params& params) const override;
};

// Whom the carrier heals with the Heal command is also cured.
struct CuringHeal : BaseSpellPassive {
    using BaseSpellPassive::BaseSpellPassive;

    ActionAttempt OnTriggerAttemptAttack(int level, const Params& params) const override;
};

// ---- Further targets: what the spell's target type finds there, whether or not the carrier could aim at it ----

ObjectList TargetsOn(const std::vector<RowCol>& cells, const BaseUnit& unit, SPELL_TARGET_TYPE type);
// On the cells that touch both the unit and its aim.
ObjectList TargetsBeside(RowCol aim, const BaseUnit& unit, SPELL_TARGET_TYPE type);
inline bool IsHostile(SPELL_TARGET_TYPE type) {
    return type == SPELL_TARGET_TYPE::AllEnemy || type == SPELL_TARGET_TYPE::UnitEnemy;
}

// ---- Passives that change a blow by number 0 percent, as many times as a count says; a test counts 0 or 1 ----

using BlowCount = std::function<int(const ActionAttemptHealth&)>;

BlowCount ConsumerHas(BUFF_EFFECT effect);
BlowCount ProducerHas(BUFF_EFFECT effect);
// Both count 0 for what is no unit.
BlowCount OfConsumer(std::function<int(const BaseUnit&)> count);
BlowCount OfProducer(std::function<int(const BaseUnit&)> count);
// In the producer's own turn, while it bears the effect.
bool IsOwnBlowWith(const ActionAttemptHealth& attempt, BUFF_EFFECT effect);
int GetDistance(const ActionAttemptHealth& attempt);

class RateFix : public BaseSpellPassive {
public:
    RateFix(SPELL_PASSIVE id, SpellNumber percent, BlowCount count)
        : BaseSpellPassive(id, {std::move(percent)}), m_Count(std::move(count)) {}

protected:
    int GetFix(int level, const BaseMapObject& carrier, const ActionAttemptHealth& attempt) const;

    std::optional<UPGRADE_UNIT_SPE> m_Upgrade;  // adds its value to the percentage

private:
    BlowCount m_Count;
};

struct DealsMore : RateFix {
    using RateFix::RateFix;

    Fix OnTriggerDamageFixRateProducer(int level, const ActionAttemptHealth& attempt) const override {
        return GetFix(level, *attempt.Producer, attempt);
    }
};

struct TakesLess : RateFix {
    using RateFix::RateFix;

    Fix OnTriggerDamageFixRateConsumer(int level, const ActionAttemptHealth& attempt) const override {
        return -GetFix(level, *attempt.Consumer, attempt);
    }
};

struct CritsMore : RateFix {
    using RateFix::RateFix;

    Fix OnTriggerCritFixRateProducer(int level, const ActionAttemptHealth& attempt) const override {
        return GetFix(level, *attempt.Producer, attempt);
    }
};

// All that the carrier deals is number 0 percent less: the price of further targets.
struct SpreadThin : BaseSpellPassive {
    SpreadThin(SPELL_PASSIVE id, int percent) : BaseSpellPassive(id, {percent}) {}

    Fix OnTriggerDamageFixRateProducer(int level, const ActionAttemptHealth&) const override {
        return -GetNumber(0, level);
    }
};

// ---- Passives that add to attributes ----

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

// As long as the carrier passes a test.
class BonusWhile : public BaseSpellPassive {
public:
    BonusWhile(SPELL_PASSIVE id, UnitTest test, SpellNumbers numbers, AttributeChanges changes);
    BonusWhile(SPELL_PASSIVE id, UnitTest test, GAME_ATTRIBUTE attribute, SpellNumber bonus)
        : BonusWhile(id, test, {std::move(bonus)}, {Raises(attribute, 0)}) {}

    Fix OnTriggerGetAttribute(int level, const BaseUnit& unit, GAME_ATTRIBUTE attribute) const override {
        return m_Test(unit) ? FindChange(m_Changes, attribute, *this, level) : std::nullopt;
    }

private:
    UnitTest m_Test;
    AttributeChanges m_Changes;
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

// ---- Passives that act when something has happened ----

using EVENT = GAME_MAP_OBJECT_EVENT;

// The spell that the carrier has just finished, if that is what the event tells.
std::optional<SPELL_ACTIVE> GetUsedSpell(EVENT event, const MapObjectEventParams& params);
// The unit that the carrier has just killed, likewise. It has left the map, but still knows its cell.
const BaseUnit* GetVictim(EVENT event, const MapObjectEventParams& params);

bool IsOwnTurn(const BaseMapObject& object);
void PayOwner(const BaseUnit& unit, GAME_RESOURCE resource, int amount);
// After a plain attack in the unit's own turn, the cell that it struck burns.
void KindleAfterAttack(const BaseUnit& unit, int level, EVENT event, const MapObjectEventParams& params);
// Draws the figure a tenth larger for each step.
void Enlarge(BaseUnit& unit, int steps);

}  // namespace passive
