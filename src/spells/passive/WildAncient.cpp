// Ancient power, which the Wild gather by kills and spend in attacks, and what each animal makes of it.

#include "buffs/ManagerBuff.h"
#include "spells/ManagerSpellActive.h"
#include "spells/ManagerSpellPassive.h"
#include "spells/SpellFamilies.h"
#include "spells/passive/Shapes.h"

namespace passive {
namespace {

using enum UPGRADE_UNIT_SPE;

// The player's units within `radius` that can gather it, the unit itself among them.
std::vector<const BaseUnit*> GetKin(const BaseUnit& unit, int radius) {
    std::vector<const BaseUnit*> kin = UnitsOn(Disc(unit.GetRowCol(), radius));
    std::erase_if(kin, [&](const BaseUnit* other) {
        // The owner is compared, not the team, so units of an allied player gather nothing. The
        // centre unit passes the first test by itself but also needs the AncientPower passive to
        // stay in the list.
        return other->PlayerIndex() != unit.PlayerIndex() || !other->CheckSpell(SPELL_PASSIVE::AncientPower);
    });
    return kin;
}

// AncientBear, AncientElephant and AncientWolf share this test. It works on a single blow, where
// the attack triggers test the turn and the effect on their Params.
bool IsEmpowered(const ActionAttemptHealth& attempt) { return IsOwnBlowWith(attempt, BUFF_EFFECT::AncientPower); }

// A kill gives a stack to the kin within number 0 cells. An attack spends one, for number 1 of health and number 2 of
// morale.
struct AncientPower final : BaseSpellPassive {
    AncientPower() : BaseSpellPassive(SPELL_PASSIVE::AncientPower, {3, Scaled(80), 30}) {}

    ActionAttempt OnTriggerAttemptKill(int level, const Params& params) const override {
        const BaseUnit& unit = params.Producer;
        // The speciality of the killer decides which buff is given, and all the kin receive that
        // same one, whatever their own upgrades.
        const BUFF_TYPE power =
            unit.CheckUpgradeSpe(Wild_AncientPower_Up) ? BUFF_TYPE::AncientPowerUp : BUFF_TYPE::AncientPower;
        ActionAttempt attempt;
        for (const BaseUnit* kin : GetKin(unit, GetNumber(0, 0))) attempt.Add(GetAttemptBuff(unit, *kin, level, power));
        return attempt;
    }

    ActionAttempt OnTriggerAttemptAttack(int level, const Params& params) const override {
        const BaseUnit& unit = params.Producer;
        // Counter-attacks neither heal nor use up power, since they fall outside the unit's own
        // turn.
        if (!InOwnTurn(params) || !unit.CheckBuffEffect(BUFF_EFFECT::AncientPower)) return {};
        // A spell that needs no attack time is not an attack in this sense and leaves the stacks
        // alone.
        if (!ManagerSpellActive::Instance().GetInfo(*params.TriggerSpell).NeedAttackTime) return {};

        const int health = GetNumber(1, level) + Speciality(unit, Wild_AncientPower_Heal, level);
        // The healing is settled before any stack is looked for, so a unit with the effect but no
        // stack is healed all the same.
        ActionAttempt attempt = Healing(unit, unit, health, GetNumber(2, level));
        // Under a totem there may be no stack to spend.
        for (const BUFF_TYPE power : {BUFF_TYPE::AncientPower, BUFF_TYPE::AncientPowerUp}) {
            if (!unit.CheckBuff(power)) continue;
            // The -1 takes a stack away. The break keeps the price at one: a unit holding both
            // buffs loses a plain stack and keeps the upgraded ones.
            attempt.Add(GetAttemptBuff(unit, unit, level, power, -1));
            break;
        }
        return attempt;
    }
};

struct AncientDie final : BaseSpellPassive {
    AncientDie() : BaseSpellPassive(SPELL_PASSIVE::AncientDie, {2}) {}

    ActionAttempt OnTriggerAttemptKilled(int level, const Params& params) const override {
        // The owner of this passive is the victim, so it is read from the consumer and not from
        // the producer, as it is in AncientPower.
        const BaseUnit& fallen = *params.Consumer->AsUnit();
        ActionAttempt attempt;
        for (const BaseUnit* kin : GetKin(fallen, GetNumber(0, 0))) {
            // The gift of the fallen is the plain buff even when the unit has
            // Wild_AncientPower_Up, and its radius is 2 where that of a kill is 3.
            attempt.Add(GetAttemptBuff(fallen, *kin, level, BUFF_TYPE::AncientPower));
        }
        return attempt;
    }
};

// ---- Buffs on the targets ----

struct AncientMark : SweepBuff {
    // The condition is fixed here for the whole family: the unit's own turn, with ancient power
    // upon it. A derived passive picks only its buff, its stacks and whom it reaches.
    AncientMark(SPELL_PASSIVE id, BUFF_TYPE buff, WHOM whom = WHOM::Everybody)
        : SweepBuff(id, buff, InOwnTurnWith(BUFF_EFFECT::AncientPower), whom) {}
};

struct AncientBleed final : AncientMark {
    AncientBleed() : AncientMark(SPELL_PASSIVE::AncientBleed, BUFF_TYPE::WildBleed) { Stacks(2); }
};

struct AncientTiger final : AncientMark {
    AncientTiger() : AncientMark(SPELL_PASSIVE::AncientTiger, BUFF_TYPE::WildBleed) { Stacks(4); }
};

struct AncientBoar final : AncientMark {
    AncientBoar() : AncientMark(SPELL_PASSIVE::AncientBoar, BUFF_TYPE::AncientBoar) {
        // The pair ties a speciality to the buff that belongs to it, so the upgrade needs no
        // trigger of its own.
        m_Buff.ByUpgrade = {{Boar_AncientBoar_Up, BUFF_TYPE::AncientBoarUp}};
    }
};

struct AncientCat final : AncientMark {
    AncientCat() : AncientMark(SPELL_PASSIVE::AncientCat, BUFF_TYPE::AncientCat) {
        m_Buff.ByUpgrade = {{Cat_AncientCat_Up, BUFF_TYPE::AncientCatUp}};
    }
};

struct AncientRabbit final : AncientMark {
    AncientRabbit() : AncientMark(SPELL_PASSIVE::AncientRabbit, BUFF_TYPE::AncientRabbit) {
        m_Buff.ByUpgrade = {{Rabbit_AncientRabbit_Up, BUFF_TYPE::AncientRabbitUp}};
    }
};

struct AncientRhinoceros final : AncientMark {
    AncientRhinoceros() : AncientMark(SPELL_PASSIVE::AncientRhinoceros, BUFF_TYPE::AncientRhinoceros) {}
};

struct AncientPanda final : AncientMark {
    AncientPanda() : AncientMark(SPELL_PASSIVE::AncientPanda, BUFF_TYPE::AncientPanda) {
        // Each speciality has its own buff. PandaHit lists these two and the plain one by name, so
        // a further variant must be added there too.
        m_Buff.ByUpgrade = {{Panda_AncientPanda_Move, BUFF_TYPE::AncientPandaMove},
                            {Panda_AncientPanda_Turn, BUFF_TYPE::AncientPandaTurn}};
    }
};

struct AncientCow final : AncientMark {
    // The one mark here that leaves the default of Everybody and goes to friends.
    AncientCow() : AncientMark(SPELL_PASSIVE::AncientCow, BUFF_TYPE::AncientCow, WHOM::Friends) {}
};

// Gnaws one blessing off each target, or with the speciality all of them.
struct AncientHamster final : BaseSpellPassive {
    AncientHamster() : BaseSpellPassive(SPELL_PASSIVE::AncientHamster) {}

    ActionAttempt OnTriggerAttemptAttack(int, const Params& params) const override {
        const BaseUnit& hamster = params.Producer;
        if (!InOwnTurn(params) || !hamster.CheckBuffEffect(BUFF_EFFECT::AncientPower)) return {};
        ActionAttempt attempt;
        for (const BaseMapObject* target : params.ListConsumer) {
            if (!target->AsUnit()) continue;
            std::vector<UnitGameBuff> buffs = GetLooseBuffs(*target, BUFF_KIND::Positive);
            // The size is tested first because resize(1) on an empty list would add a blank buff.
            // Four blessings shrink to the first one, one or none stay as they are, and with the
            // speciality all four go.
            if (buffs.size() > 1 && !hamster.CheckUpgradeSpe(Hamster_AncientHamster_Up)) buffs.resize(1);
            attempt.Add(Strip(ATTEMPT_CAST_TYPE::SpellPassive, hamster, *target, buffs));
        }
        return attempt;
    }
};

// ---- Harder blows ----

struct AncientBear final : CritsMore {
    // The speciality is handed to the base through m_Upgrade, so no trigger has to be overridden
    // for it.
    AncientBear() : CritsMore(SPELL_PASSIVE::AncientBear, Scaled(50), IsEmpowered) { m_Upgrade = Bear_AncientBear_Up; }
};

struct AncientElephant final : DealsMore {
    AncientElephant() : DealsMore(SPELL_PASSIVE::AncientElephant, Scaled(15), CountBlessings) {
        m_Upgrade = Elephant_AncientElephant_Up;
    }

    // The count multiplies the number: three blessings make 3 times 15, or 45 before scaling.
    // Without ancient power it is 0, and so is the bonus.
    static int CountBlessings(const ActionAttemptHealth& attempt) {
        if (!IsEmpowered(attempt)) return 0;
        // Entries of the list are counted, not their stacks, so a blessing stacked several times
        // within one entry counts once.
        return static_cast<int>(std::ranges::count_if(attempt.Producer->BuffList(), [](const UnitGameBuff& buff) {
            return ManagerBuff::Instance().GetInfo(buff).BuffKind == BUFF_KIND::Positive;
        }));
    }
};

// One speciality rewards the lone wolf, the other the pack.
struct AncientWolf final : BaseSpellPassive {
    AncientWolf() : BaseSpellPassive(SPELL_PASSIVE::AncientWolf, {Scaled(30)}) {}

    // WolfTeam looks as far with its number 0, but the two values are independent.
    static constexpr int PACK_RADIUS = 2;

    Fix OnTriggerDamageFixRateProducer(int level, const ActionAttemptHealth& attempt) const override {
        if (!IsEmpowered(attempt)) return {};
        const BaseUnit& wolf = *attempt.Producer->AsUnit();
        const bool isAlone = CountWolvesAround(wolf, PACK_RADIUS) == 0;
        const bool isLoner = wolf.CheckUpgradeSpe(Wolf_AncientWolf_Single);
        if (isAlone) return GetNumber(0, level) + Speciality(wolf, Wolf_AncientWolf_Single, level);
        // With other wolves near, the Single speciality also shuts out the Team bonus, so a wolf
        // with both gets only number 0. Alone, the same wolf gets number 0 and the Single bonus.
        return GetNumber(0, level) + (isLoner ? 0 : Speciality(wolf, Wolf_AncientWolf_Team, level));
    }
};

struct AncientPangolin final : TakesLess {
    // The power must lie on the pangolin as the one struck. Holding it is enough, as nothing is
    // spent here.
    AncientPangolin() : TakesLess(SPELL_PASSIVE::AncientPangolin, Scaled(30), ConsumerHas(BUFF_EFFECT::AncientPower)) {}
};

struct PandaHit final : BaseSpellPassive {
    PandaHit() : BaseSpellPassive(SPELL_PASSIVE::PandaHit) {}

    // Any of the three panda buffs on the target makes the rate 100. It does not matter who laid
    // it, so one panda can profit from the mark of another.
    Fix OnTriggerCritFixRateProducer(int, const ActionAttemptHealth& attempt) const override {
        const auto carries = [&](BUFF_TYPE buff) { return attempt.Consumer->CheckBuff(buff); };
        return carries(BUFF_TYPE::AncientPanda) || carries(BUFF_TYPE::AncientPandaMove) ||
                       carries(BUFF_TYPE::AncientPandaTurn)
                   ? 100
                   : 0;
    }
};

}  // namespace

// AncientMark is missing from the list on purpose of its role: it is a base without an id of its
// own, while each passive built on it is registered.
void RegisterWildAncient(ManagerSpellPassive& registry) {
    registry.Add<AncientPower, AncientDie, AncientBleed, AncientTiger, AncientBoar, AncientCat, AncientRabbit,
                 AncientRhinoceros, AncientPanda, AncientCow, AncientHamster, AncientBear, AncientElephant, AncientWolf,
                 AncientPangolin, PandaHit>();
}

}  // namespace passive
