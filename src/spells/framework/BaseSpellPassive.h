#pragma once

#include <span>

#include "core/ConfigAttribute.h"
#include "game/ActionResult.h"
#include "objects/ObjectEnums.h"
#include "objects/UnitEnums.h"
#include "spells/SpellEffects.h"
#include "spells/SpellRecords.h"
#include "spells/framework/BaseSpell.h"

struct MapObjectEventParams;

struct SpellInfoPassive {
    SPELL_PASSIVE SpellType{};
    bool IsItem = false;        // lists show it with the icon that all items' passives share
    bool IgnoreEditor = false;  // the editor does not offer it
};

// At the start and the end of a turn, the carrier is producer, consumer and the whole list, and there is no spell.
struct SpellPassiveTriggerParams {
    const BaseUnit& Producer;
    const BaseMapObject* Consumer;  // missing when an attack has no single target
    std::span<const BaseMapObject* const> ListConsumer;
    std::optional<SPELL_ACTIVE> TriggerSpell;
};

// A rule that a unit carries and that acts by itself. `level` is always the carrier's spell level, `unit` the carrier.
//
// Override, in public, the hooks you need: the registry sees which ones those are and never asks for the others. All
// but OnTriggerMapObjectEvent are questions: they change nothing. Forecasts ask them too, so they draw no random
// numbers either, save the two turn hooks, which nobody forecasts.
class BaseSpellPassive : public BaseSpell {
public:
    using Params = SpellPassiveTriggerParams;

    explicit BaseSpellPassive(SPELL_PASSIVE id, SpellNumbers numbers = {})
        : BaseSpell(SPELL_STLYE::Passive, std::move(numbers)), m_Info{id} {}

    SPELL_PASSIVE Id() const { return m_Info.SpellType; }
    const SpellInfoPassive& Info() const { return m_Info; }

    // What joins the action. Attack and Attacked run for attack spells, counter-attacks among them; Kill and Killed
    // for every spell, on the result as it is predicted.
    virtual ActionAttempt OnTriggerAttemptAttack(int /*level*/, const Params&) const { return {}; }
    virtual ActionAttempt OnTriggerAttemptAttacked(int /*level*/, const Params&) const { return {}; }
    virtual ActionAttempt OnTriggerAttemptKill(int /*level*/, const Params&) const { return {}; }
    virtual ActionAttempt OnTriggerAttemptKilled(int /*level*/, const Params&) const { return {}; }
    virtual ActionAttempt OnTriggerAttemptTurnStart(int /*level*/, const Params&) const { return {}; }
    virtual ActionAttempt OnTriggerAttemptTurnEnd(int /*level*/, const Params&) const { return {}; }

    // Percentages on what the carrier deals (Producer) or takes (Consumer). Those of several passives multiply.
    using Fix = std::optional<int>;
    virtual Fix OnTriggerDamageFixRateProducer(int /*level*/, const ActionAttemptHealth&) const { return {}; }
    virtual Fix OnTriggerDamageFixRateConsumer(int /*level*/, const ActionAttemptHealth&) const { return {}; }
    virtual Fix OnTriggerHealFixRateProducer(int /*level*/, const ActionAttemptHealth&) const { return {}; }
    virtual Fix OnTriggerHealFixRateConsumer(int /*level*/, const ActionAttemptHealth&) const { return {}; }
    virtual Fix OnTriggerCritFixRateProducer(int /*level*/, const ActionAttemptHealth&) const { return {}; }
    virtual Fix OnTriggerCritFixRateConsumer(int /*level*/, const ActionAttemptHealth&) const { return {}; }

    // Added to an attribute. Health and Morale have the first hook to themselves, so the second may read them.
    virtual Fix OnTriggerGetAttributeSpe(int /*level*/, const BaseUnit& /*unit*/, GAME_ATTRIBUTE) const { return {}; }
    virtual Fix OnTriggerGetAttribute(int /*level*/, const BaseUnit& /*unit*/, GAME_ATTRIBUTE) const { return {}; }

    virtual bool OnTriggerCanCounter(const BaseUnit& /*unit*/) const { return true; }
    virtual std::optional<SPELL_ACTIVE> OnTriggerCounterSpell(int /*level*/, const BaseUnit& /*unit*/) const {
        return {};
    }

    // The look and the sound of the carrier's attack; the first answer holds.
    virtual std::optional<UNIT_ANIMATION_HURT> OnTriggerAttackHurtAnimation(const BaseUnit&) const { return {}; }
    virtual std::optional<UNIT_ANIMATION> OnTriggerUnitAnimation(const BaseUnit&) const { return {}; }
    virtual std::optional<SpellAudio> OnTriggerAnimationAudio(const BaseUnit&) const { return {}; }

    // Further targets of the carrier's spell, and further objects whose look it may change.
    virtual ObjectList OnTriggerGetAllTargets(SPELL_ACTIVE, const BaseUnit& /*unit*/, RowCol, SPELL_TARGET_TYPE) const {
        return {};
    }
    virtual ObjectList OnTriggerGetAllEffectedObject(const BaseUnit& /*unit*/, RowCol) const { return {}; }

    // Whether the carrier can serve as a castle just now. The map asks MoveCastle.
    virtual bool CanRecruitUnit(const BaseUnit& /*unit*/) const { return false; }

    // Something has really happened to the carrier. This hook alone may change the game.
    virtual void OnTriggerMapObjectEvent(int /*level*/, BaseUnit& /*unit*/, GAME_MAP_OBJECT_EVENT,
                                         const MapObjectEventParams&) const {}

protected:
    static ActionAttemptBuff GetAttemptBuff(const BaseMapObject& producer, const BaseMapObject& consumer, int level,
                                            BUFF_TYPE buff, int stack = 1);
    // Fixed amounts, without rate or critical hit.
    static ActionAttemptHealth Harm(const BaseMapObject& producer, const BaseMapObject& consumer, DAMAGE_TYPE type,
                                    int amount, int morale = 0);
    static ActionAttemptHealth Healing(const BaseMapObject& producer, const BaseMapObject& consumer, int amount,
                                       int morale = 0);

    SpellInfoPassive m_Info;
    // If set, the attribute hooks are asked for these alone, which spares every other attribute read the call.
    std::optional<AttributeSet> m_Attributes;

private:
    friend class ManagerSpellPassive;

    unsigned m_Hooks = 0;  // one bit for each hook that the class overrides
    AttributeArray<bool> m_IsAnswered;
};
