/*
 * Registers the passives of units and merges what a unit's passives answer when a trigger, an
 * attribute read or a display question comes up. Insert notes at registration which hooks and
 * attributes a class answers. Walk uses those notes to pass over the passives that have nothing to
 * say, and hands the rest to a callback together with the unit's spell level. The public functions
 * differ mainly in how they merge: they add up, multiply, take the first answer, or collect
 * objects without repeats.
 */
#include "spells/ManagerSpellPassive.h"

#include <algorithm>

#include "objects/BaseUnit.h"
#include "objects/Lists.h"
#include "spells/SpellFamilies.h"

namespace {

// Never 0 or less: whatever a passive takes off, a hundredth is left.
void ApplyFix(float& factor, std::optional<int> percent) {
    // An answer of -30 multiplies the factor by 0.7, while -150 is raised from -50 to 1 and
    // multiplies it by 0.01. No answer leaves the factor as it was.
    if (percent) factor *= static_cast<float>(std::max(1, 100 + *percent)) / 100;
}

void AddNew(ObjectList& list, const ObjectList& more) {
    for (const BaseMapObject* object : more) AppendOnce(list, object);
}

}  // namespace

ManagerSpellPassive::ManagerSpellPassive() : SpellRegistry(std::make_unique<BaseSpellPassive>(SPELL_PASSIVE{})) {
    passive::RegisterHuman(*this);
    passive::RegisterUndead(*this);
    passive::RegisterSteam(*this);
    passive::RegisterWildAncient(*this);
    passive::RegisterWildAmbush(*this);
    passive::RegisterWild(*this);
    passive::RegisterDwarf(*this);
    passive::RegisterCreatures(*this);
    passive::RegisterDragons(*this);
    passive::RegisterHeroBoard(*this);
    passive::RegisterCommon(*this);
    passive::RegisterElements(*this);
    passive::RegisterNatureHeroes(*this);
    passive::RegisterEvents(*this);
    passive::RegisterWeapons(*this);
    passive::RegisterCharms(*this);
    passive::RegisterChallenges(*this);

    using enum SPELL_PASSIVE;
    // clang-format off
    SortListed({{HealWithSelf}, {HealWithReg, VirtualUnit}, {ChosenOne}, {ChosenOneUp}, {PunishOne, VampireElder},
        {SkyLord, KingGrowUp}, {KingGrowUpBig}, {KingPower, PierceDamage}, {PierceCrit},
        {AtkRedPhysicSeige, MoveCastle}, {AncientPower, NatureConsumer}, {AncientHamster, DragonReduceMagic},
        {DragonTimeAttack}, {ThreeHead, ThreeHeadAttack}, {FullCrit, MageCreatorSoul}, {SwordFire, KnifeCurse},
        {KnifeSilence}, {PlunderBlade, HeroWildBleed}, {HeroOceanHeal}});
    // clang-format on
}

BaseSpellPassive& ManagerSpellPassive::Insert(std::unique_ptr<BaseSpellPassive> spell, unsigned hooks) {
    spell->m_Hooks = hooks;
    for (const GAME_ATTRIBUTE attribute : EnumValues<GAME_ATTRIBUTE>()) {
        // Each attribute belongs to one of the two attribute hooks. SumAttribute makes the same
        // choice, and the two must agree, or a passive would be marked for a hook that is not the
        // one called.
        const HOOK hook = ConfigAttribute::SPE_TRIGGER_PASSIVE.Contains(attribute) ? AttributeSpe : Attribute;
        if (!(hooks & hook) || ConfigAttribute::NO_TRIGGER_PASSIVE.Contains(attribute)) continue;
        // A passive that sets m_Attributes is asked about those attributes alone, so an attribute
        // its hook handles but the set lacks is not heard. Without the set it is asked about each
        // one that the hook covers.
        if (spell->m_Attributes && !spell->m_Attributes->Contains(attribute)) continue;
        // The manager's own mark is the union over its passives, and it lets OnTriggerGetAttribute
        // return 0 without walking the unit's list.
        spell->m_IsAnswered[attribute] = m_IsAnswered[attribute] = true;
    }
    // Taken before the move, after which `spell` no longer owns the object. AddItems needs the
    // reference to mark the passive as an item's.
    BaseSpellPassive& inserted = *spell;
    SpellRegistry::Insert(std::move(spell));
    return inserted;
}

// Silence and level each cost an attribute read, so they wait until some passive is really going to be asked. The
// unit's own list is walked, not a copy: `ask` must not change the unit.
template <class Filter, class Ask>
void ManagerSpellPassive::Walk(const BaseUnit& unit, Filter filter, Ask ask) const {
    std::optional<int> level;
    for (const GameSpellPassive& record : unit.DataVariable().SpellPassiveList) {
        const BaseSpellPassive& spell = GetSpell(record.SpellType);
        if (!filter(spell) || record.CoolDown != 0) continue;
        if (!level) {
            // Only the first match gets here, as `level` is still empty, so no passive has been
            // asked yet. Callers then keep their starting values: a sum of 0, a factor of 1, an
            // empty list.
            if (unit.CheckBuffEffect(BUFF_EFFECT::SilencePassive)) return;
            level = unit.GetAttribute(GAME_ATTRIBUTE::SpellLevel);
        }
        ask(spell, *level);
    }
}

template <class Ask>
void ManagerSpellPassive::Walk(const BaseUnit& unit, HOOK hook, Ask ask) const {
    const auto overrides = [hook](const BaseSpellPassive& spell) { return (spell.m_Hooks & hook) != 0; };
    Walk(unit, overrides, ask);
}

// The first passive with an answer wins, in the order of the unit's list. The walk still runs to
// the end, but later passives are not asked. As the return type is deduced, this definition must
// stand above the functions that call it.
template <class Ask>
auto ManagerSpellPassive::FirstAnswer(const BaseUnit& unit, HOOK hook, Ask ask) const {
    std::invoke_result_t<Ask, const BaseSpellPassive&, int> answer;
    Walk(unit, hook, [&](const BaseSpellPassive& spell, int level) {
        if (!answer) answer = ask(spell, level);
    });
    return answer;
}

ActionAttempt ManagerSpellPassive::OnTriggerAttempt(const BaseUnit& unit, SPELL_PASSIVE_TRIGGER_ATTEMPT trigger,
                                                    const SpellPassiveTriggerParams& params) const {
    // The order must follow SPELL_PASSIVE_TRIGGER_ATTEMPT, since the same index picks the hook's
    // bit and the function to call. TurnStart has index 4, so it walks the passives with bit 1 <<
    // 4 and calls OnTriggerAttemptTurnStart. A call through a pointer to a virtual member still
    // reaches the override.
    static constexpr std::array HOOKS{
        &BaseSpellPassive::OnTriggerAttemptAttack,    &BaseSpellPassive::OnTriggerAttemptAttacked,
        &BaseSpellPassive::OnTriggerAttemptKill,      &BaseSpellPassive::OnTriggerAttemptKilled,
        &BaseSpellPassive::OnTriggerAttemptTurnStart, &BaseSpellPassive::OnTriggerAttemptTurnEnd};
    const auto index = static_cast<unsigned>(trigger);
    ActionAttempt attempt;
    Walk(unit, static_cast<HOOK>(1u << index),
         [&](const BaseSpellPassive& spell, int level) { attempt.Add((spell.*HOOKS[index])(level, params)); });
    return attempt;
}

ReturnPassiveDamageFix ManagerSpellPassive::OnTriggerDamageFix(const BaseUnit& unit, bool isProducer,
                                                               const ActionAttemptHealth& attempt) const {
    const bool isDamage = attempt.HealthType == ATTEMPT_HEALTH_TYPE::Damage;
    float rate = 1;
    float crit = 1;
    Walk(unit, isProducer ? FixProducer : FixConsumer, [&](const BaseSpellPassive& spell, int level) {
        if (isProducer) {
            ApplyFix(rate, isDamage ? spell.OnTriggerDamageFixRateProducer(level, attempt)
                                    : spell.OnTriggerHealFixRateProducer(level, attempt));
            ApplyFix(crit, spell.OnTriggerCritFixRateProducer(level, attempt));
        } else {
            ApplyFix(rate, isDamage ? spell.OnTriggerDamageFixRateConsumer(level, attempt)
                                    : spell.OnTriggerHealFixRateConsumer(level, attempt));
            ApplyFix(crit, spell.OnTriggerCritFixRateConsumer(level, attempt));
        }
    });
    // Percentages compound instead of adding up: critical fixes of +20 and +50 give 1.2 * 1.5 =
    // 1.8, returned as 80 points and not 70. With no answers the result is a factor of 1 and 0
    // points.
    return {rate, static_cast<int>(crit * 100 - 100)};
}

int ManagerSpellPassive::SumAttribute(const BaseUnit& unit, GAME_ATTRIBUTE attribute) const {
    const bool isSpe = ConfigAttribute::SPE_TRIGGER_PASSIVE.Contains(attribute);
    // Filters by the single attribute instead of by hook, so a unit whose passives do not answer
    // this one costs no silence check and no read of its spell level.
    const auto answers = [attribute](const BaseSpellPassive& spell) { return spell.m_IsAnswered[attribute]; };
    int sum = 0;
    Walk(unit, answers, [&](const BaseSpellPassive& spell, int level) {
        const std::optional<int> term = isSpe ? spell.OnTriggerGetAttributeSpe(level, unit, attribute)
                                              : spell.OnTriggerGetAttribute(level, unit, attribute);
        sum += term.value_or(0);
    });
    return sum;
}

bool ManagerSpellPassive::OnTriggerCanCounter(const BaseUnit& unit) const {
    bool may = true;
    // One refusal is enough, and after it no other passive is asked. A unit without a working
    // passive on this hook may counter.
    Walk(unit, Counter, [&](const BaseSpellPassive& spell, int) { may = may && spell.OnTriggerCanCounter(unit); });
    return may;
}

SPELL_ACTIVE ManagerSpellPassive::OnTriggerCounterSpell(const BaseUnit& unit) const {
    const std::optional<SPELL_ACTIVE> skill = FirstAnswer(unit, Counter, [&](const BaseSpellPassive& spell, int level) {
        return spell.OnTriggerCounterSpell(level, unit);
    });
    // SilenceActive turns a chosen skill into the plain Attack; it does not pass the choice on to
    // the next passive.
    return skill && !unit.CheckBuffEffect(BUFF_EFFECT::SilenceActive) ? *skill : SPELL_ACTIVE::Attack;
}

void ManagerSpellPassive::OnTriggerMapObjectEvent(BaseUnit& unit, GAME_MAP_OBJECT_EVENT event,
                                                  const MapObjectEventParams& params) const {
    // Who listens is settled first: a listener may give the unit passives or take them away.
    std::vector<std::pair<const BaseSpellPassive*, int>> listeners;
    Walk(unit, Event, [&](const BaseSpellPassive& spell, int level) { listeners.emplace_back(&spell, level); });
    // The pointers lead to the registered spells and not to the unit's records, so they hold even
    // if a listener changes the unit's list. A passive removed by an earlier listener still hears
    // this event, one just gained does not, and the level stays the one read before the first
    // call.
    for (const auto& [spell, level] : listeners) spell->OnTriggerMapObjectEvent(level, unit, event, params);
}

ObjectList ManagerSpellPassive::OnTriggerGetAllTargets(SPELL_ACTIVE used, const BaseUnit& unit, RowCol cell,
                                                       SPELL_TARGET_TYPE targetType) const {
    ObjectList targets;
    // Both object hooks share the Targets bit, so a passive that overrides just one of them is
    // called for the other as well and gives the default answer there.
    Walk(unit, Targets, [&](const BaseSpellPassive& spell, int) {
        AddNew(targets, spell.OnTriggerGetAllTargets(used, unit, cell, targetType));
    });
    return targets;
}

ObjectList ManagerSpellPassive::OnTriggerGetAllEffectedObject(const BaseUnit& unit, RowCol cell) const {
    ObjectList objects;
    Walk(unit, Targets,
         [&](const BaseSpellPassive& spell, int) { AddNew(objects, spell.OnTriggerGetAllEffectedObject(unit, cell)); });
    return objects;
}

std::optional<UNIT_ANIMATION_HURT> ManagerSpellPassive::OnTriggerAttackHurtAnimation(const BaseUnit& unit) const {
    // The three display questions share one bit too. A passive that has no answer to this one
    // returns an empty value, and the next in the list is asked.
    return FirstAnswer(unit, Display, [&](const auto& spell, int) { return spell.OnTriggerAttackHurtAnimation(unit); });
}

std::optional<UNIT_ANIMATION> ManagerSpellPassive::OnTriggerUnitAnimation(const BaseUnit& unit) const {
    return FirstAnswer(unit, Display, [&](const auto& spell, int) { return spell.OnTriggerUnitAnimation(unit); });
}

std::optional<SpellAudio> ManagerSpellPassive::OnTriggerAnimationAudio(const BaseUnit& unit) const {
    return FirstAnswer(unit, Display, [&](const auto& spell, int) { return spell.OnTriggerAnimationAudio(unit); });
}
