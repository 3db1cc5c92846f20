// Working results out. ManagerActionResultApply.cpp applies and shows them.
//
// Players see the rounding: every product is formed in single precision and in the order in which it is written.

#include "game/ManagerActionResult.h"

#include <algorithm>
#include <cmath>

#include "buffs/ManagerBuff.h"
#include "engine/base/Numbers.h"
#include "engine/base/Random.h"
#include "game/ConfigDamage.h"
#include "map/PlanningContext.h"
#include "objects/BaseCity.h"
#include "objects/BaseUnit.h"
#include "spells/ManagerSpellActive.h"
#include "spells/ManagerSpellMagic.h"
#include "spells/ManagerSpellPassive.h"
#include "spells/framework/SpellHelpers.h"

namespace {

using enum GAME_ATTRIBUTE;
using CAST = ATTEMPT_CAST_TYPE;
using TRIGGER = SPELL_PASSIVE_TRIGGER_ATTEMPT;

float Percent(int value) { return static_cast<float>(value) / 100; }

// A map's own tables can make a blow as strong as they like, and blows are added up.
int Ceil(float value) {
    constexpr int STRONGEST = 10'000'000;
    return std::clamp(CeilToInt(value), -STRONGEST, STRONGEST);
}

// However much is taken off, a tenth of a blow or a heal gets through.
float RateFactor(int percent) { return std::max(ConfigDamage::RATE_RESIST_MIN, 1 + Percent(percent)); }

float GetPredictRate(ACTION_RESULT_PREDICT predict) {
    constexpr int SPREAD = ConfigGame::RANDOM_RANGE;
    switch (predict) {
        case ACTION_RESULT_PREDICT::Accurate: return 1;
        case ACTION_RESULT_PREDICT::Low: return 1 - Percent(SPREAD);
        case ACTION_RESULT_PREDICT::High: return 1 + Percent(SPREAD);
        default: return 1 + Percent(Random::Current().Range(-SPREAD, SPREAD));
    }
}

float GetMoraleFactor(const ActionAttemptHealth& attempt) {
    const BaseUnit* producer = UnitOf(attempt.Producer);
    if (!producer || !attempt.NeedMoraleRate) return 1;
    constexpr float SHARE = ConfigDamage::MORALE_DAMAGE_RATE;
    return static_cast<float>(producer->GetCurrentMorale()) * SHARE / ConfigDamage::MORALE_MAX + (1 - SHARE);
}

// What the passives of both sides make of an attempt.
struct Fixes {
    float Factor = 1;
    int CritChance = 0;

    void Ask(const BaseUnit& unit, bool isProducer, const ActionAttemptHealth& attempt) {
        const ReturnPassiveDamageFix fix =
            ManagerSpellPassive::Instance().OnTriggerDamageFix(unit, isProducer, attempt);
        Factor *= fix.Damage;
        CritChance += fix.Crit;
    }
};

float RollCrit(const ActionAttemptHealth& attempt, const Fixes& fixes, ACTION_RESULT_PREDICT predict) {
    const int chance = attempt.CritRate + fixes.CritChance;
    if (attempt.CastType != CAST::SpellActive || chance < 1) return 1;
    const bool isCrit =
        predict == ACTION_RESULT_PREDICT::Random ? Random::Current().Range(0, 100) < chance : chance >= 100;
    return isCrit ? Percent(attempt.CritDamage + 100) : 1;
}

// The terms of one blow. All but `Base` and the fixes are percentages.
struct Blow {
    int Base = 0;
    int Resist = 0;
    int ResistIgnore = 0;
    int ResistReach = 0;  // against melee, or against ranged attackers
    int Increase = 0;     // of plain attacks, or of skills, less the resistance to them
    int Rate = 0;         // sent and taken
    Fixes Fix;
};

void AddProducerTerms(Blow& blow, const ActionAttemptHealth& attempt) {
    if (attempt.CastType == CAST::Magic && attempt.Producer) {
        blow.ResistIgnore = attempt.Producer->GetAttribute(MagicResistIgnore);
    }
    const BaseUnit* unit = UnitOf(attempt.Producer);
    if (!unit) return;
    if (attempt.CastType == CAST::SpellActive || attempt.CastType == CAST::SpellPassive) {
        blow.ResistIgnore = unit->GetAttribute(RateResistIgnore);
        blow.Rate += unit->GetAttribute(RateDamageSend);
        blow.Fix.Ask(*unit, true, attempt);
    }
    if (attempt.CastType == CAST::SpellActive) {
        const bool isPlain = attempt.SpellActive == SPELL_ACTIVE::Attack;
        blow.Increase += unit->GetAttribute(isPlain ? RateIncreaseAttack : RateIncreaseSkill);
    }
    if (attempt.Consumer->AsCity()) {
        blow.Fix.Factor = blow.Fix.Factor * static_cast<float>(unit->GetAttribute(RateDamageCity) + 100) / 100;
    }
}

void AddConsumerTerms(Blow& blow, const ActionAttemptHealth& attempt) {
    const BaseUnit* unit = attempt.Consumer->AsUnit();
    if (unit) blow.Resist = GetResist(*unit, attempt.DamageType);
    if (attempt.CastType == CAST::Buff) return;
    blow.Rate += attempt.Consumer->GetAttribute(RateDamageGet);
    if (!unit) return;

    blow.Fix.Ask(*unit, false, attempt);
    if (attempt.CastType == CAST::SpellActive) {
        const bool isPlain = attempt.SpellActive == SPELL_ACTIVE::Attack;
        blow.Increase -= unit->GetAttribute(isPlain ? RateResistAttack : RateResistSkill);
    }
    if (attempt.CastType == CAST::Magic && unit->Info().IsHero) blow.Fix.Factor *= ConfigDamage::HERO_MAGIC_FIX;
}

void AddWeaponTerms(Blow& blow, const ActionAttemptHealth& attempt) {
    const BaseUnit* attacker = UnitOf(attempt.Producer);
    const BaseMapObject& target = *attempt.Consumer;
    if (!attacker || !(target.AsUnit() || target.AsCity())) return;

    if (attempt.DamageRate != 0) blow.Base = ManagerActionResult::GetBaseDamage(*attacker, target);
    if (attempt.CastType == CAST::SpellActive) {
        blow.ResistReach = target.GetAttribute(IsMelee(*attacker) ? RateResistMelee : RateResistRange);
    }
}

// Morale follows the share of its full health that the unit has lost or won.
int GetMorale(const ActionAttemptHealth& attempt, int healthChange) {
    const BaseUnit* unit = attempt.Consumer->AsUnit();
    if (!unit || unit->HasAttribute(BoolIgnoreMorale)) return 0;
    const int constant =
        attempt.HealthType == ATTEMPT_HEALTH_TYPE::Heal ? attempt.MoraleConstant : -attempt.MoraleConstant;
    const float share = static_cast<float>(healthChange) / static_cast<float>(unit->GetAttribute(Health));
    return Ceil(static_cast<float>(constant) + share * 100 * attempt.MoraleRate * ConfigDamage::MORALE_RATE);
}

ActionResultHealth Resolve(const ActionAttemptHealth& attempt, ACTION_RESULT_PREDICT predict) {
    const ManagerActionResult& combat = ManagerActionResult::Instance();
    const DamageValue value = attempt.HealthType == ATTEMPT_HEALTH_TYPE::Heal ? combat.GetHeal(attempt, predict)
                                                                              : combat.GetDamage(attempt, predict);
    ActionResultHealth entry{attempt.Consumer, {value.Value}, {GetMorale(attempt, value.Value)}, value.IsCrit};
    if (const BaseUnit* unit = attempt.Consumer->AsUnit()) {
        entry.Health.Before = unit->GetCurrentHealth();
        entry.Morale.Before = unit->GetCurrentMorale();
    } else if (const BaseCity* city = attempt.Consumer->AsCity()) {
        entry.Health.Before = city->GetCurrentHealth();
    }
    return entry;
}

// Adds a buff to a result's list, in which each object has each type once.
void MergeBuff(std::vector<ActionResultBuff>& buffs, const ActionAttemptBuff& attempt) {
    const BuffConfig& row = ManagerBuff::Instance().GetInfo(attempt.BuffType);
    const int stack = std::min(attempt.Stack, row.Stack);
    for (ActionResultBuff& buff : buffs) {
        if (buff.Object != attempt.Consumer || buff.BuffType != attempt.BuffType) continue;
        buff.Level = std::max(buff.Level, attempt.Level);
        buff.Stack += stack;
        return;
    }
    buffs.push_back({attempt.Consumer, attempt.BuffType, attempt.Level, stack, row.Turn});
}

// Turns an entry into what has to be added so that the buff has its full turns again and its stacks stay within their
// limits. False if it takes stacks from a buff that isn't there.
bool FitToCarrier(ActionResultBuff& buff) {
    const std::optional<UnitGameBuff> carried = buff.Object->GetBuff(buff.BuffType);
    if (!carried) return buff.Stack >= 0;

    const BuffConfig& row = ManagerBuff::Instance().GetInfo(buff.BuffType);
    buff.Level = std::max(buff.Level, carried->Level);
    buff.Stack = std::clamp(carried->Stack + buff.Stack, 0, row.Stack) - carried->Stack;
    buff.Turn = row.Turn - carried->Turn;
    return true;
}

void CombineActionResultBuff(std::vector<ActionResultBuff>& buffs, const std::vector<ActionAttemptBuff>& attempts) {
    for (const ActionAttemptBuff& attempt : attempts) MergeBuff(buffs, attempt);
    for (auto buff = buffs.begin(); buff != buffs.end();) buff = FitToCarrier(*buff) ? buff + 1 : buffs.erase(buff);
}

// Resolves an attempt into a result that has one health entry for each object.
void CombineActionResult(ActionResult& result, const ActionAttempt& attempt, ACTION_RESULT_PREDICT predict) {
    for (const ActionAttemptHealth& part : attempt.ListHealth) {
        const ActionResultHealth entry = Resolve(part, predict);
        const auto same = std::ranges::find(result.ListHealth, entry.Object, &ActionResultHealth::Object);
        if (same == result.ListHealth.end()) {
            result.ListHealth.push_back(entry);
        } else {
            same->Health.Change += entry.Health.Change;
            same->Morale.Change += entry.Morale.Change;
        }
    }
    CombineActionResultBuff(result.ListBuff, attempt.ListBuff);
}

// For as long as it lives, the units of a result answer this thread as if the result had been applied.
class Aftermath {
public:
    explicit Aftermath(const ActionResult& result) {
        for (const ActionResultHealth& entry : result.ListHealth) {
            const BaseUnit* unit = entry.Object->AsUnit();
            if (!unit) continue;
            m_Context.Predict(*unit, std::max(0, std::min(entry.Health.After(), unit->GetAttribute(Health))),
                              std::max(0, std::min(entry.Morale.After(), unit->GetAttribute(Morale))));
        }
    }
    ~Aftermath() { m_Context.ClearPredictions(); }

private:
    PlanningContext& m_Context = PlanningContext::Current();
};

// One use of a spell, as the passives of everyone involved are told of it.
struct SpellUse {
    const BaseSpellActive& Spell;
    const BaseUnit& Unit;
    Aim Cell;
    const ObjectList Targets = Spell.GetTargetAll(Unit, Cell);

    ActionAttempt Ask(const BaseUnit& carrier, TRIGGER trigger, const BaseMapObject* consumer) const {
        return ManagerSpellPassive::Instance().OnTriggerAttempt(carrier, trigger,
                                                                {Unit, consumer, Targets, Spell.Id()});
    }

    ActionAttempt GetAttempt() const {
        ActionAttempt attempt = Spell.GetAttempt(Unit, Cell);
        if (!Spell.Info().IsAttackSpell) return attempt;
        attempt.Add(Ask(Unit, TRIGGER::Attack, Spell.GetTargetSingle(Unit, Cell)));
        for (const BaseMapObject* target : Targets) {
            if (target->AsUnit()) attempt.Add(Ask(*target->AsUnit(), TRIGGER::Attacked, target));
        }
        return attempt;
    }
};

}  // namespace

int ManagerActionResult::GetBaseDamage(const BaseUnit& attacker, const BaseMapObject& target) {
    const int attack = attacker.GetAttribute(Attack);
    const int defence = target.GetAttribute(IsMelee(attacker) ? DefendMelee : DefendRange);
    return std::max(attack - defence, Ceil(static_cast<float>(attack) / 10));
}

DamageValue ManagerActionResult::GetDamage(const ActionAttemptHealth& attempt, ACTION_RESULT_PREDICT predict) const {
    const float spread = GetPredictRate(predict);
    Blow blow;
    AddProducerTerms(blow, attempt);
    AddConsumerTerms(blow, attempt);
    AddWeaponTerms(blow, attempt);
    const float crit = RollCrit(attempt, blow.Fix, predict);

    const float amount =
        attempt.DamageRate * static_cast<float>(blow.Base) + static_cast<float>(attempt.DamageConstant);
    const float resist = RateFactor(-std::max(0, blow.Resist - blow.ResistIgnore));
    const int damage = Ceil(spread * amount * GetMoraleFactor(attempt) * resist * RateFactor(-blow.ResistReach) *
                            RateFactor(blow.Increase) * RateFactor(blow.Rate) * crit * blow.Fix.Factor);
    return {damage >= 0 ? -damage : -1, crit != 1};
}

DamageValue ManagerActionResult::GetHeal(const ActionAttemptHealth& attempt, ACTION_RESULT_PREDICT predict) const {
    const BaseUnit* patient = attempt.Consumer->AsUnit();
    if (patient && patient->HasAttribute(BoolNoHeal)) return {};

    const float spread = GetPredictRate(predict);
    const bool isTick = attempt.CastType == CAST::Buff;
    int base = 0;
    int rate = 0;
    Fixes fixes;
    if (const BaseUnit* healer = UnitOf(attempt.Producer)) {
        if (!isTick) rate += healer->GetAttribute(RateHealSend);
        if (attempt.CastType == CAST::SpellActive) fixes.Ask(*healer, true, attempt);
        if (attempt.DamageRate != 0) base = healer->GetAttribute(Heal);
    }
    if (patient && !isTick) {
        fixes.Ask(*patient, false, attempt);
        rate += patient->GetAttribute(RateHealGet);
    }
    const float crit = RollCrit(attempt, fixes, predict);

    // Unlike a blow's, a heal's constant does not vary.
    const float amount =
        static_cast<float>(base) * attempt.DamageRate * spread + static_cast<float>(attempt.DamageConstant);
    const int healing = Ceil(amount * GetMoraleFactor(attempt) * RateFactor(rate) * crit * fixes.Factor);
    return {std::max(0, healing), crit != 1};
}

ActionResult ManagerActionResult::GetResultByAttempt(const ActionAttempt& attempt,
                                                     ACTION_RESULT_PREDICT predict) const {
    ActionResult result;
    for (const ActionAttemptHealth& part : attempt.ListHealth) result.ListHealth.push_back(Resolve(part, predict));
    CombineActionResultBuff(result.ListBuff, attempt.ListBuff);
    return result;
}

ActionAttempt ManagerActionResult::GetSpellAttempt(const BaseSpellActive& spell, const BaseUnit& unit,
                                                   std::optional<RowCol> cell) const {
    return SpellUse{spell, unit, cell}.GetAttempt();
}

ActionResult ManagerActionResult::GetGameSpellActiveResultSingle(const BaseSpellActive& spell, const BaseUnit& unit,
                                                                 std::optional<RowCol> cell,
                                                                 ACTION_RESULT_PREDICT predict) const {
    const SpellUse use{spell, unit, cell};
    ActionResult result;
    CombineActionResult(result, use.GetAttempt(), predict);

    // One round only: whom the dying take with them sets off no further hooks.
    ActionAttempt onDeaths;
    for (const ActionResultHealth& entry : result.ListHealth) {
        const BaseUnit* dying = entry.Object->AsUnit();
        if (!dying || entry.Health.After() > 0) continue;
        onDeaths.Add(use.Ask(unit, TRIGGER::Kill, dying));
        onDeaths.Add(use.Ask(*dying, TRIGGER::Killed, dying));
    }
    CombineActionResult(result, onDeaths, predict);
    return result;
}

std::vector<ActionResult> ManagerActionResult::GetGameSpellActiveResult(const BaseSpellActive& spell,
                                                                        const BaseUnit& unit,
                                                                        std::optional<RowCol> cell,
                                                                        ACTION_RESULT_PREDICT predict) const {
    const ManagerSpellPassive& passives = ManagerSpellPassive::Instance();
    const BaseUnit* target = UnitOf(spell.GetTargetSingle(unit, cell));
    const bool mayCounter =
        target && spell.GetSpellCanBeCounter(unit, *target) && passives.OnTriggerCanCounter(*target);

    std::vector<ActionResult> results;
    results.reserve(2);
    results.push_back(GetGameSpellActiveResultSingle(spell, unit, cell, predict));
    if (!mayCounter) return results;

    const Aftermath aftermath(results.front());
    if (unit.IsExist() && target->IsExist()) {
        const BaseSpellActive& counter =
            ManagerSpellActive::Instance().GetSpell(passives.OnTriggerCounterSpell(*target));
        results.push_back(GetGameSpellActiveResultSingle(counter, *target, unit.GetRowCol(), predict));
    }
    return results;
}

ActionResult ManagerActionResult::GetSpellMagicResult(int playerIndex, SPELL_MAGIC magic, RowCol cell,
                                                      ACTION_RESULT_PREDICT predict) const {
    return GetResultByAttempt(ManagerSpellMagic::Instance().GetSpell(magic).GetAttempt(playerIndex, cell), predict);
}

ActionResult ManagerActionResult::GetGameTurnResult(GAME_TURN_CHECK check, const BaseUnit& unit) const {
    assert(check == GAME_TURN_CHECK::StartPassive || check == GAME_TURN_CHECK::EndPassive);
    const TRIGGER trigger = check == GAME_TURN_CHECK::StartPassive ? TRIGGER::TurnStart : TRIGGER::TurnEnd;
    const BaseMapObject* const self = &unit;
    const ActionAttempt attempt =
        ManagerSpellPassive::Instance().OnTriggerAttempt(unit, trigger, {unit, self, {&self, 1}, {}});
    ActionResult result;
    CombineActionResult(result, attempt, ACTION_RESULT_PREDICT::Random);
    return result;
}
