// The passives of the Steam machines.

#include "objects/ConfigUnit.h"
#include "spells/ManagerSpellPassive.h"
#include "spells/SpellFamilies.h"
#include "spells/passive/Shapes.h"

namespace passive {
namespace {

using enum GAME_ATTRIBUTE;
using enum UPGRADE_UNIT_SPE;

// By how much the producer pierces more than its target resists its kind of damage. Negative if it falls short.
int GetPierceSurplus(const BaseUnit& attacker, const BaseUnit& target) {
    // Piercing 50 against a resistance of 30 gives 20, and 20 against 30 gives -10. The sign is
    // kept because PierceShoot tests it; GetPierceBonus does its own clamping.
    return attacker.GetAttribute(RateResistIgnore) - GetResist(target, attacker.Info().DamageType);
}

// What physical or siege piercing has to spare counts by `percent`.
int GetPierceBonus(int percent, const ActionAttemptHealth& attempt) {
    // The producer has to be a unit, since it is dereferenced without a test. The target may be
    // something else, so it is tested below before its resistance is read.
    const BaseUnit& attacker = *attempt.Producer->AsUnit();
    const BaseUnit* target = UnitOf(attempt.Consumer);
    const DAMAGE_TYPE type = attacker.Info().DamageType;
    if (!target || (type != DAMAGE_TYPE::Physic && type != DAMAGE_TYPE::Seige)) return 0;
    // Too little piercing counts as 0, so it never weakens the blow. Multiplying before dividing
    // keeps the fraction until the end: 70 percent of a surplus of 25 is 1750 / 100, hence 17.
    return percent * std::max(0, GetPierceSurplus(attacker, *target)) / 100;
}

struct PierceDamage final : BaseSpellPassive {
    PierceDamage() : BaseSpellPassive(SPELL_PASSIVE::PierceDamage, {Scaled(70)}) {}

    Fix OnTriggerDamageFixRateProducer(int level, const ActionAttemptHealth& attempt) const override {
        return GetPierceBonus(GetNumber(0, level), attempt);
    }
};

struct PierceCrit final : BaseSpellPassive {
    PierceCrit() : BaseSpellPassive(SPELL_PASSIVE::PierceCrit, {70}) {}

    Fix OnTriggerCritFixRateProducer(int level, const ActionAttemptHealth& attempt) const override {
        // The formula of PierceDamage, but the result goes to the critical rate: a surplus of 20
        // at 70 percent adds 14.
        return GetPierceBonus(GetNumber(0, level), attempt);
    }
};

struct PierceShoot final : DealsMore {
    PierceShoot() : DealsMore(SPELL_PASSIVE::PierceShoot, Scaled(40), PiercesThrough) {}

    // Counts 1 or 0, so number 0 is added once or not at all, however large the surplus. Piercing
    // equal to the resistance is enough, and the kind of damage does not matter here, unlike in
    // GetPierceBonus.
    static bool PiercesThrough(const ActionAttemptHealth& attempt) {
        const BaseUnit* target = UnitOf(attempt.Consumer);
        return target && GetPierceSurplus(*attempt.Producer->AsUnit(), *target) >= 0;
    }
};

struct AtkRedPhysicSeige final : HitBuff {
    AtkRedPhysicSeige()
        : HitBuff(SPELL_PASSIVE::AtkRedPhysicSeige, BUFF_TYPE::AtkRedPhysicSeige, WithSpell(SPELL_ACTIVE::Attack)) {}
};

// The numbers describe the fire: its damage and its turns.
struct AttackTileFire final : BaseSpellPassive {
    // KindleAfterAttack is handed the level but neither of these numbers, so a change here does
    // not reach it through the call below.
    AttackTileFire() : BaseSpellPassive(SPELL_PASSIVE::AttackTileFire, {Scaled(50), 3}) {
        m_WordBuff = BUFF_TYPE::SteamFire;
    }

    void OnTriggerMapObjectEvent(int level, BaseUnit& unit, EVENT event,
                                 const MapObjectEventParams& params) const override {
        // Events are passed on unfiltered because KindleAfterAttack itself picks out the plain
        // attack in the unit's own turn.
        KindleAfterAttack(unit, level, event, params);
    }
};

struct FireControl final : DealsMore {
    FireControl()
        : DealsMore(SPELL_PASSIVE::FireControl, Worth(RateDamageSend, CHANCE::Mid, KIND::Hammer, 3) / 2,
                    ConsumerHas(BUFF_EFFECT::Fire)) {}

    // DealsMore covers the blows that the carrier deals; this hook adds those that it takes. Both
    // use number 0, so changing it moves attack and defence together.
    Fix OnTriggerDamageFixRateConsumer(int level, const ActionAttemptHealth& attempt) const override {
        return attempt.Producer && attempt.Producer->CheckBuffEffect(BUFF_EFFECT::Fire) ? -GetNumber(0, level) : 0;
    }
};

// Number 0 percent of the price comes back, except for what was set up rather than bought.
struct DeadGold final : BaseSpellPassive {
    DeadGold() : BaseSpellPassive(SPELL_PASSIVE::DeadGold, {15}) {}

    void OnTriggerMapObjectEvent(int, BaseUnit& unit, EVENT event, const MapObjectEventParams&) const override {
        const std::string& type = unit.Info().UnitType;
        if (event != EVENT::Dead || type == "StandGun" || type == "Scarecrow" || type == "Radar") return;
        // The price comes from the constant data of the unit's type, not from the attributes of
        // the unit that died.
        const int price = ConfigUnit::Instance().GetUnitConstantData(type).GetAttribute(Price);
        // Rounds down: a price of 130 pays 1950 / 100, hence 19.
        PayOwner(unit, GAME_RESOURCE::Gold, price * GetNumber(0, 0) / 100);
    }
};

struct KillWill final : KillBuff {
    KillWill() : KillBuff(SPELL_PASSIVE::KillWill, BUFF_TYPE::KillWill) {
        // With the upgrade, a kill gives this buff in place of the plain one. When and how often
        // it is given stays with KillBuff.
        m_Buff.ByUpgrade = {{BigRobot_KillWill_Crit, BUFF_TYPE::KillWillCrit}};
    }
};

// Standing still, it shoots farther, and less near.
struct TankGun final : BaseSpellPassive {
    TankGun() : BaseSpellPassive(SPELL_PASSIVE::TankGun, {1, 2}) {
        // The last return below takes whatever attribute is left for a range, so a further entry
        // here needs a branch of its own or it would get number 1.
        m_Attributes = {Attack, DefendMelee, DefendRange, AttackRangeMin, AttackRangeMax};
    }

    Fix OnTriggerGetAttribute(int level, const BaseUnit& unit, GAME_ATTRIBUTE attribute) const override {
        const bool hasMoved = unit.DataVariable().UsedMovePoint > 0;
        // Defence runs against the rest: its upgrade counts only after the unit has moved. It must
        // therefore be answered before the return for units that have moved.
        if (attribute == DefendMelee || attribute == DefendRange)
            return hasMoved ? Speciality(unit, Tank_TankGun_Defend, level) : 0;
        if (hasMoved) return {};
        if (attribute == Attack) return Speciality(unit, Tank_TankGun_Attack, level);
        // Number 0 goes to the near limit and number 1 to the far one: a range of 1 to 3 becomes 2
        // to 5.
        return GetNumber(attribute == AttackRangeMin ? 0 : 1, 0);
    }
};

// Builds up with each attack, until one kills.
struct OverKill final : AttackBuff {
    OverKill() : AttackBuff(SPELL_PASSIVE::OverKill, BUFF_TYPE::OverKill, InOwnTurn) {}

    // The removal is a fixed count, not the present one, so this must not fall below the number of
    // stacks that the buff can reach.
    static constexpr int ALL_STACKS = 99;

    // The gate given to the constructor holds only for gaining stacks; losing them asks nothing
    // about whose turn it is.
    ActionAttempt OnTriggerAttemptKill(int level, const Params& params) const override {
        return GetAttemptBuff(params.Producer, params.Producer, level, BUFF_TYPE::OverKill, -ALL_STACKS);
    }
};

// Recruits number 0 units in a turn in which it has not moved. GameControlAction counts them in the buff's stacks.
struct MoveCastle final : BaseSpellPassive {
    MoveCastle() : BaseSpellPassive(SPELL_PASSIVE::MoveCastle, {2}) {}

    bool CanRecruitUnit(const BaseUnit& unit) const override {
        // Stacks of 0 and 1 allow another recruit, 2 refuses. This is only a test and leaves the
        // count as it is.
        return unit.DataVariable().UsedMovePoint == 0 &&
               unit.GetBuffStackForBuff(BUFF_TYPE::MoveCastle) < GetNumber(0, 0);
    }
};

}  // namespace

void RegisterSteam(ManagerSpellPassive& registry) {
    // The passives live in an unnamed namespace, so only this file can register them: a new one
    // has to be named in one of these two lists.
    registry.Add<PierceDamage, PierceCrit, PierceShoot, AtkRedPhysicSeige, AttackTileFire, FireControl, KillWill,
                 TankGun, OverKill, MoveCastle>();
    registry.AddItems<DeadGold>();
}

}  // namespace passive
