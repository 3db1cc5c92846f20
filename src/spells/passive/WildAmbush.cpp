// The ambush, in which the Wild lie after a turn without an attack, and what each animal makes of it.

#include "spells/ManagerSpellPassive.h"
#include "spells/SpellFamilies.h"
#include "spells/passive/Shapes.h"

namespace passive {
namespace {

using enum GAME_ATTRIBUTE;
using enum UPGRADE_UNIT_SPE;

// The test asks for the effect and not for a certain buff, so any buff that carries WildAmbush
// counts as lying in ambush.
bool IsInAmbush(const BaseUnit& unit) { return unit.CheckBuffEffect(BUFF_EFFECT::WildAmbush); }

// The animals with a cry of their own, and how many seconds into the leap it comes.
constexpr auto CRY_DELAYS = std::to_array<std::pair<std::string_view, float>>({{"Hamster", 0.3f},
                                                                               {"Rabbit", 0.3f},
                                                                               {"Boar", 0.2f},
                                                                               {"Cat", 0.2f},
                                                                               {"Wolf", 0.2f},
                                                                               {"Panda", 0.2f},
                                                                               {"Bear", 0.2f},
                                                                               {"Tiger", 0.2f},
                                                                               {"Rhinoceros", 0.1f}});

// Number 0 percent more damage and healing. All else comes with specialities.
struct WildAmbush final : BaseSpellPassive {
    WildAmbush() : BaseSpellPassive(SPELL_PASSIVE::WildAmbush, {Scaled(30)}) {
        // OnTriggerGetAttribute must know each attribute named here. One added without a case of
        // its own would fall through to the last return and get the bonus meant for damage and
        // healing.
        m_Attributes = {RateDamageSend, RateHealSend, RateCritDamage};
    }

    ActionAttempt OnTriggerAttemptTurnEnd(int level, const Params& params) const override {
        // A single attack during the turn is enough to forfeit the ambush, so the count of used
        // attacks must still be that of the ending turn when this runs.
        if (params.Producer.DataVariable().UsedAttackTime != 0) return {};
        return GetAttemptBuff(params.Producer, params.Producer, level, BUFF_TYPE::WildAmbush);
    }

    // The hiding comes at the start of a turn, so the ambush laid at an earlier turn's end must
    // still hold. A unit under NoInvisible keeps its ambush but stays visible.
    ActionAttempt OnTriggerAttemptTurnStart(int level, const Params& params) const override {
        const BaseUnit& unit = params.Producer;
        const bool hides =
            unit.CheckUpgradeSpe(Wild_WildAmbush_Invisible) && !unit.CheckBuffEffect(BUFF_EFFECT::NoInvisible);
        if (!hides || !IsInAmbush(unit)) return {};
        return GetAttemptBuff(unit, unit, level, BUFF_TYPE::WildAmbushInvisible);
    }

    void OnTriggerMapObjectEvent(int, BaseUnit& unit, EVENT event, const MapObjectEventParams&) const override {
        // The handler receives other events too, so the kind is tested first. The cooldowns are
        // set on the unit directly, with no attempt returned.
        if (event == EVENT::TurnStart && unit.CheckUpgradeSpe(Wild_WildAmbush_CoolDown) && IsInAmbush(unit)) {
            unit.SetAllSpellCoolDown(0);
        }
    }

    Fix OnTriggerGetAttribute(int level, const BaseUnit& unit, GAME_ATTRIBUTE attribute) const override {
        if (!IsInAmbush(unit)) return {};
        // Critical damage gains only what the speciality gives. Damage and healing start from
        // number 0, 30 before scaling, and the speciality comes on top.
        if (attribute == RateCritDamage) return Speciality(unit, Wild_WildAmbush_CritDamage, level);
        return GetNumber(0, level) + Speciality(unit, Wild_WildAmbush_Up, level);
    }

    ActionAttempt OnTriggerAttemptAttack(int level, const Params& params) const override {
        const BaseUnit& unit = params.Producer;
        // Without the test of the turn, a counter-attack from ambush would slow and stun as well.
        if (!InOwnTurn(params) || !IsInAmbush(unit)) return {};
        ActionAttempt attempt;
        for (const BaseMapObject* target : params.ListConsumer) {
            // The list can hold map objects that are no units, and these are passed over. The two
            // specialities are tested apart, so one target can be both slowed and stunned.
            if (!target->AsUnit()) continue;
            if (unit.CheckUpgradeSpe(Wild_WildAmbush_ReduceMove)) {
                attempt.Add(GetAttemptBuff(unit, *target, level, BUFF_TYPE::WildAmbushReduceMove));
            }
            if (unit.CheckUpgradeSpe(Wild_WildAmbush_Stun)) {
                attempt.Add(GetAttemptBuff(unit, *target, level, BUFF_TYPE::WildAmbushStun));
            }
        }
        return attempt;
    }

    // The spell is not looked at, so the wider reach holds for whichever active spell asks for its
    // targets.
    ObjectList OnTriggerGetAllTargets(SPELL_ACTIVE, const BaseUnit& unit, RowCol aim,
                                      SPELL_TARGET_TYPE type) const override {
        if (!unit.CheckUpgradeSpe(Wild_WildAmbush_Aoe) || !IsInAmbush(unit)) return {};
        return TargetsBeside(aim, unit, type);
    }

    std::optional<UNIT_ANIMATION> OnTriggerUnitAnimation(const BaseUnit& unit) const override {
        // Outside the ambush the result has no value, which is different from naming an ordinary
        // animation.
        if (!IsInAmbush(unit)) return {};
        return UNIT_ANIMATION::Spe1;
    }

    std::optional<SpellAudio> OnTriggerAnimationAudio(const BaseUnit& unit) const override {
        if (!IsInAmbush(unit)) return {};
        const std::string& type = unit.Info().UnitType;
        for (const auto& [animal, delay] : CRY_DELAYS) {
            // The type goes into the path of the sound, so an animal added to the table needs a
            // sound of that name. A boar plays "Wild/Sound_Wild_BoarAttack_2" after 0.2 seconds,
            // and an animal not in the table yields no cry.
            if (animal == type) return SpellAudio{"Wild/Sound_Wild_" + type + "Attack_2", delay};
        }
        return {};
    }
};

struct AmbushBleed final : SweepBuff {
    AmbushBleed()
        : SweepBuff(SPELL_PASSIVE::AmbushBleed, BUFF_TYPE::WildBleed, InOwnTurnWith(BUFF_EFFECT::WildAmbush),
                    WHOM::Everybody) {
        // AncientBleed and AncientTiger lay the same WildBleed buff, with 2 and 4 stacks.
        Stacks(3);
    }
};

struct AmbushRhinoceros final : SweepBuff {
    AmbushRhinoceros()
        : SweepBuff(SPELL_PASSIVE::AmbushRhinoceros, BUFF_TYPE::AmbushRhinoceros,
                    InOwnTurnWith(BUFF_EFFECT::WildAmbush), WHOM::Everybody) {}
};

// Against prey that cannot run.
struct AmbushCat final : DealsMore {
    // Number 0 is the extra damage. The 100 becomes number 1, which the critical rate reads, so
    // the order of the two matters.
    AmbushCat() : DealsMore(SPELL_PASSIVE::AmbushCat, Scaled(25), IsPinned) { m_Number.push_back(100); }

    // Both the damage and the critical bonus use this test, so they come and go together. Prey
    // with 1 move point can still run, prey with 0 is pinned, and so is stunned prey whatever its
    // move points. A consumer that is no unit never counts.
    static bool IsPinned(const ActionAttemptHealth& attempt) {
        const BaseUnit* prey = UnitOf(attempt.Consumer);
        return prey && IsInAmbush(*attempt.Producer->AsUnit()) &&
               (prey->CheckBuffEffect(BUFF_EFFECT::Stun) || prey->GetAttribute(MovePoint) < 1);
    }

    Fix OnTriggerCritFixRateProducer(int level, const ActionAttemptHealth& attempt) const override {
        return IsPinned(attempt) ? GetNumber(1, level) : 0;
    }
};

// Also reaches everything around its aim.
struct AmbushBurst : BaseSpellPassive {
    using BaseSpellPassive::BaseSpellPassive;

    ObjectList OnTriggerGetAllTargets(SPELL_ACTIVE, const BaseUnit& unit, RowCol aim,
                                      SPELL_TARGET_TYPE type) const override {
        // Unlike the Aoe speciality of WildAmbush, this asks for no upgrade. The ambush alone is
        // enough, and without it the list is empty.
        return IsInAmbush(unit) ? TargetsOn(Ring(aim), unit, type) : ObjectList{};
    }
};

struct AmbushCow final : AmbushBurst {
    AmbushCow() : AmbushBurst(SPELL_PASSIVE::AmbushCow) {}
};

struct AmbushPangolin final : AmbushBurst {
    AmbushPangolin() : AmbushBurst(SPELL_PASSIVE::AmbushPangolin) {}
};

// The second argument of Raises and Lowers is an index into the numbers: 2 goes to AttackTime, and
// 120 comes off RateDamageSend. Reordering the numbers without the indices would swap the two.
struct AmbushRabbitHit final : BonusWhile {
    AmbushRabbitHit()
        : BonusWhile(SPELL_PASSIVE::AmbushRabbitHit, IsInAmbush, {2, 120},
                     {Raises(AttackTime, 0), Lowers(RateDamageSend, 1)}) {}
};

// Here the damage rises along with the range. Only the damage is scaled, so the range gains 2 at
// every level.
struct AmbushRabbitRange final : BonusWhile {
    AmbushRabbitRange()
        : BonusWhile(SPELL_PASSIVE::AmbushRabbitRange, IsInAmbush, {2, Scaled(30)},
                     {Raises(AttackRangeMax, 0), Raises(RateDamageSend, 1)}) {}
};

struct AmbushRabbitVision final : BonusWhile {
    AmbushRabbitVision() : BonusWhile(SPELL_PASSIVE::AmbushRabbitVision, IsInAmbush, Vision, 2) {}
};

// Index 0 gives 1 more AttackTime and index 1 gives 2 more MovePoint.
struct AmbushTiger final : BonusWhile {
    AmbushTiger()
        : BonusWhile(SPELL_PASSIVE::AmbushTiger, IsInAmbush, {1, 2}, {Raises(AttackTime, 0), Raises(MovePoint, 1)}) {}
};

}  // namespace

// This list is the only way out of the unnamed namespace for these passives. AmbushBurst is left
// out because it is only a base for AmbushCow and AmbushPangolin.
void RegisterWildAmbush(ManagerSpellPassive& registry) {
    registry.Add<WildAmbush, AmbushBleed, AmbushRhinoceros, AmbushCat, AmbushCow, AmbushPangolin, AmbushRabbitHit,
                 AmbushRabbitRange, AmbushRabbitVision, AmbushTiger>();
}

}  // namespace passive
