#pragma once

#include <type_traits>

#include "engine/base/BaseSingleton.h"
#include "spells/framework/BaseSpellPassive.h"
#include "spells/framework/SpellRegistry.h"

ENUM(SPELL_PASSIVE_TRIGGER_ATTEMPT, Attack, Attacked, Kill, Killed, TurnStart, TurnEnd);

struct ReturnPassiveDamageFix {
    float Damage = 1;  // a factor on the damage or the healing
    int Crit = 0;      // points added to the critical chance
};

// The passives of units, and the one place where they are asked. Each function walks the unit's working passives (not
// resting, and none at all under SilencePassive) in the order in which it got them, and merges their answers.
class ManagerSpellPassive : public BaseSingleton<ManagerSpellPassive>,
                            public SpellRegistry<SPELL_PASSIVE, BaseSpellPassive> {
public:
    ManagerSpellPassive();

    template <class... Class>
    void Add() {
        (Insert(std::make_unique<Class>(), HooksOf<Class>()), ...);
    }
    // For those that are listed as an item's.
    template <class... Class>
    void AddItems() {
        ((Insert(std::make_unique<Class>(), HooksOf<Class>()).m_Info.IsItem = true), ...);
    }

    ActionAttempt OnTriggerAttempt(const BaseUnit& unit, SPELL_PASSIVE_TRIGGER_ATTEMPT trigger,
                                   const SpellPassiveTriggerParams& params) const;
    ReturnPassiveDamageFix OnTriggerDamageFix(const BaseUnit& unit, bool isProducer,
                                              const ActionAttemptHealth& attempt) const;
    // Every read of a unit's attribute comes by here, and for most attributes no passive has anything to say.
    int OnTriggerGetAttribute(const BaseUnit& unit, GAME_ATTRIBUTE attribute) const {
        return m_IsAnswered[attribute] ? SumAttribute(unit, attribute) : 0;
    }
    bool OnTriggerCanCounter(const BaseUnit& unit) const;
    SPELL_ACTIVE OnTriggerCounterSpell(const BaseUnit& unit) const;
    void OnTriggerMapObjectEvent(BaseUnit& unit, GAME_MAP_OBJECT_EVENT event, const MapObjectEventParams& params) const;

    // Each object once.
    ObjectList OnTriggerGetAllTargets(SPELL_ACTIVE used, const BaseUnit& unit, RowCol cell,
                                      SPELL_TARGET_TYPE targetType) const;
    ObjectList OnTriggerGetAllEffectedObject(const BaseUnit& unit, RowCol cell) const;

    std::optional<UNIT_ANIMATION_HURT> OnTriggerAttackHurtAnimation(const BaseUnit& unit) const;
    std::optional<UNIT_ANIMATION> OnTriggerUnitAnimation(const BaseUnit& unit) const;
    std::optional<SpellAudio> OnTriggerAnimationAudio(const BaseUnit& unit) const;

private:
    // Hooks that are asked together share a bit. The first six follow SPELL_PASSIVE_TRIGGER_ATTEMPT.
    enum HOOK : unsigned {
        Attack = 1 << 0,
        Attacked = 1 << 1,
        Kill = 1 << 2,
        Killed = 1 << 3,
        TurnStart = 1 << 4,
        TurnEnd = 1 << 5,
        FixProducer = 1 << 6,
        FixConsumer = 1 << 7,
        AttributeSpe = 1 << 8,
        Attribute = 1 << 9,
        Counter = 1 << 10,
        Display = 1 << 11,
        Targets = 1 << 12,
        Event = 1 << 13,
    };

    // A pointer to a member has the type of the class that last declared it, which tells an override from the default.
    template <class Declaring, class Function>
    static constexpr unsigned Own(HOOK hook, Function Declaring::*) {
        return std::is_same_v<Declaring, BaseSpellPassive> ? 0u : hook;
    }

    template <class T>
    static constexpr unsigned HooksOf() {
        return Own(Attack, &T::OnTriggerAttemptAttack) | Own(Attacked, &T::OnTriggerAttemptAttacked) |
               Own(Kill, &T::OnTriggerAttemptKill) | Own(Killed, &T::OnTriggerAttemptKilled) |
               Own(TurnStart, &T::OnTriggerAttemptTurnStart) | Own(TurnEnd, &T::OnTriggerAttemptTurnEnd) |
               Own(FixProducer, &T::OnTriggerDamageFixRateProducer) |
               Own(FixProducer, &T::OnTriggerHealFixRateProducer) | Own(FixProducer, &T::OnTriggerCritFixRateProducer) |
               Own(FixConsumer, &T::OnTriggerDamageFixRateConsumer) |
               Own(FixConsumer, &T::OnTriggerHealFixRateConsumer) | Own(FixConsumer, &T::OnTriggerCritFixRateConsumer) |
               Own(AttributeSpe, &T::OnTriggerGetAttributeSpe) | Own(Attribute, &T::OnTriggerGetAttribute) |
               Own(Counter, &T::OnTriggerCanCounter) | Own(Counter, &T::OnTriggerCounterSpell) |
               Own(Display, &T::OnTriggerAttackHurtAnimation) | Own(Display, &T::OnTriggerUnitAnimation) |
               Own(Display, &T::OnTriggerAnimationAudio) | Own(Targets, &T::OnTriggerGetAllTargets) |
               Own(Targets, &T::OnTriggerGetAllEffectedObject) | Own(Event, &T::OnTriggerMapObjectEvent);
    }

    BaseSpellPassive& Insert(std::unique_ptr<BaseSpellPassive> spell, unsigned hooks);
    int SumAttribute(const BaseUnit& unit, GAME_ATTRIBUTE attribute) const;

    template <class Filter, class Ask>
    void Walk(const BaseUnit& unit, Filter filter, Ask ask) const;
    template <class Ask>
    void Walk(const BaseUnit& unit, HOOK hook, Ask ask) const;
    template <class Ask>
    auto FirstAnswer(const BaseUnit& unit, HOOK hook, Ask ask) const;

    AttributeArray<bool> m_IsAnswered;
};
