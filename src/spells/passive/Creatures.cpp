// The passives of mercenaries, sea folk and bosses.

#include "spells/ManagerSpellPassive.h"
#include "spells/SpellFamilies.h"
#include "spells/passive/Shapes.h"

namespace passive {
namespace {

using enum GAME_ATTRIBUTE;
using enum UPGRADE_UNIT_SPE;

// ---- Mercenaries ----

// Master of other flyers.
struct SkyLord final : TakesLess {
    // The base covers the defence, cutting damage when the producer flies; the two triggers below
    // cover attacks on flyers.
    SkyLord() : TakesLess(SPELL_PASSIVE::SkyLord, Scaled(40), OfProducer(IsFlying)) { m_Upgrade = Angel_SkyLord_Get; }

    // The whole bonus comes from the upgrade, as the passive has no critical number of its own. A
    // target that is no unit gives 0.
    Fix OnTriggerCritFixRateProducer(int level, const ActionAttemptHealth& attempt) const override {
        const BaseUnit* target = UnitOf(attempt.Consumer);
        return target && IsFlying(*target) ? Speciality(*attempt.Producer->AsUnit(), Angel_SkyLord_Crit, level) : 0;
    }
    ActionAttempt OnTriggerAttemptAttack(int level, const Params& params) const override {
        const BaseUnit* target = UnitOf(params.Consumer);
        // Target type, flight and upgrade must all be right; the null test has to come before
        // IsFlying reads the target.
        if (!target || !IsFlying(*target) || !params.Producer.CheckUpgradeSpe(Angel_SkyLord_Move)) return {};
        return GetAttemptBuff(params.Producer, *target, level, BUFF_TYPE::SkyLordMove);
    }
};

// Below number 0 percent of its health, it deals number 1 percent more and takes as much less.
struct Bushido final : BaseSpellPassive {
    Bushido() : BaseSpellPassive(SPELL_PASSIVE::Bushido, {70, Scaled(25)}) {}

    // Shared by both damage triggers, so dealing and taking begin at the same health and differ
    // only in the upgrade passed in.
    int GetResolve(int level, const BaseUnit& samurai, UPGRADE_UNIT_SPE upgrade) const {
        // The limit itself is outside: at exactly 70 percent there is no bonus, and below it the
        // full one applies at once, without growing as health falls further.
        if (samurai.GetCurrentHealthPercent() >= GetNumber(0, 0)) return 0;
        return GetNumber(1, level) + Speciality(samurai, upgrade, level);
    }

    Fix OnTriggerDamageFixRateProducer(int level, const ActionAttemptHealth& attempt) const override {
        return GetResolve(level, *attempt.Producer->AsUnit(), Samurai_Bushido_Send);
    }
    // The same amount with its sign turned, since a negative rate lowers the damage taken: a
    // resolve of 25 becomes -25.
    Fix OnTriggerDamageFixRateConsumer(int level, const ActionAttemptHealth& attempt) const override {
        return -GetResolve(level, *attempt.Consumer->AsUnit(), Samurai_Bushido_Get);
    }
    // Does not go through GetResolve, so this term does not depend on the samurai's health.
    Fix OnTriggerCritFixRateProducer(int level, const ActionAttemptHealth& attempt) const override {
        return Speciality(*attempt.Producer->AsUnit(), Samurai_Bushido_Crit, level);
    }
};

struct AxeManSwipe final : SpreadThin {
    AxeManSwipe() : SpreadThin(SPELL_PASSIVE::AxeManSwipe, 25) {}

    ObjectList OnTriggerGetAllTargets(SPELL_ACTIVE, const BaseUnit& unit, RowCol aim,
                                      SPELL_TARGET_TYPE type) const override {
        // Needs a melee unit and a hostile target type; otherwise the empty list adds no targets.
        // The cells are chosen by the aim and the unit together.
        return IsMelee(unit) && IsHostile(type) ? TargetsBeside(aim, unit, type) : ObjectList{};
    }
};

struct CannonAoe final : SpreadThin {
    CannonAoe() : SpreadThin(SPELL_PASSIVE::CannonAoe, 35) {}

    ObjectList OnTriggerGetAllTargets(SPELL_ACTIVE, const BaseUnit& unit, RowCol aim,
                                      SPELL_TARGET_TYPE type) const override {
        // Takes the ring around the aimed cell and, unlike AxeManSwipe, does not ask whether the
        // unit fights in melee.
        return IsHostile(type) ? TargetsOn(Ring(aim), unit, type) : ObjectList{};
    }
};

struct ThiefRun final : TurnStartBuff {
    ThiefRun() : TurnStartBuff(SPELL_PASSIVE::ThiefRun, BUFF_TYPE::ThiefRun, IsRoused) {}

    // Any battle state but wandering counts as roused.
    static bool IsRoused(const Params& params) { return params.Producer.BattleState() != BATTLE_STATE::Wander; }
};

// ---- Sea folk ----

struct BloodThirsty final : HitBuff {
    BloodThirsty() : HitBuff(SPELL_PASSIVE::BloodThirsty, BUFF_TYPE::BloodThirsty, Always) {
        m_Number = {Scaled(50)};
        // Pairs the upgrade with the stronger form of the buff, as MermaidTear does below.
        m_Buff.ByUpgrade = {{Shark_BloodThirsty_Up, BUFF_TYPE::BloodThirstyUp}};
    }

    Fix OnTriggerCritFixRateProducer(int level, const ActionAttemptHealth& attempt) const override {
        // Works only on a target that is already bleeding; on others even the upgrade's part is
        // withheld.
        if (!attempt.Consumer->CheckBuffEffect(BUFF_EFFECT::Bleed)) return {};
        return GetNumber(0, level) + Speciality(*attempt.Producer->AsUnit(), Shark_BloodThirsty_Crit, level);
    }
};

struct MermaidTear final : AnswerBuff {
    MermaidTear() : AnswerBuff(SPELL_PASSIVE::MermaidTear, BUFF_TYPE::MermaidTear, WithHarmfulSpell) {
        m_Buff.ByUpgrade = {{Mermaid_MermaidTear_Up, BUFF_TYPE::MermaidTearUp}};
    }
};

// Who has killed one mermaid can hardly hurt another.
struct MermaidDie final : DyingCurse {
    MermaidDie() : DyingCurse(SPELL_PASSIVE::MermaidDie, BUFF_TYPE::MermaidDie) {}

    // Looks for the same buff type that the curse carries, so the death of one mermaid protects
    // the others from her killer. The producer may be null, which gives 0. At -99, a blow of 200
    // would by this term alone come down to 2.
    Fix OnTriggerDamageFixRateConsumer(int, const ActionAttemptHealth& attempt) const override {
        return attempt.Producer && attempt.Producer->CheckBuff(BUFF_TYPE::MermaidDie) ? -99 : 0;
    }
};

// For each move point left, up to three: number 0 percent more dealt and number 2 less taken. The other two numbers
// are those for all three points.
struct TurtleMove final : BaseSpellPassive {
    // The triggers read only numbers 0 and 2. Numbers 1 and 3 are three times those, 60 for 20 and
    // 30 for 10, so change each pair together.
    TurtleMove() : BaseSpellPassive(SPELL_PASSIVE::TurtleMove, {Scaled(20), Scaled(60), Scaled(10), Scaled(30)}) {}

    static int ForPointsLeft(const BaseUnit& turtle, int percent) {
        // Move points are fractional and so is the bonus: 1.5 points at 20 give 30, while 5 points
        // count as 3 and give 60. The cast drops any remaining fraction.
        return static_cast<int>(std::min(turtle.GetCurrentMovePoint(), 3.0f) * static_cast<float>(percent));
    }

    Fix OnTriggerDamageFixRateProducer(int level, const ActionAttemptHealth& attempt) const override {
        const BaseUnit& turtle = *attempt.Producer->AsUnit();
        // The upgrade is added before the scaling, so it too counts for each point left and not
        // just once.
        return ForPointsLeft(turtle, GetNumber(0, level) + Speciality(turtle, Turtle_TurtleMove_Send, level));
    }
    Fix OnTriggerDamageFixRateConsumer(int level, const ActionAttemptHealth& attempt) const override {
        const BaseUnit& turtle = *attempt.Consumer->AsUnit();
        // Positive up to here, then negated as a whole, so that more points left mean less damage
        // taken.
        return -ForPointsLeft(turtle, GetNumber(2, level) + Speciality(turtle, Turtle_TurtleMove_Get, level));
    }
    Fix OnTriggerCritFixRateProducer(int level, const ActionAttemptHealth& attempt) const override {
        const BaseUnit& turtle = *attempt.Producer->AsUnit();
        // There is no base number for critical hits: the upgrade supplies the entire rate per
        // point.
        return ForPointsLeft(turtle, Speciality(turtle, Turtle_TurtleMove_Crit, level));
    }
};

// Dazzles attackers within number 0 cells.
struct LightAttract final : BaseSpellPassive {
    LightAttract() : BaseSpellPassive(SPELL_PASSIVE::LightAttract, {2, Scaled(25)}) {}

    Fix OnTriggerDamageFixRateConsumer(int level, const ActionAttemptHealth& attempt) const override {
        const BaseUnit& fish = *attempt.Consumer->AsUnit();
        const int radius = GetNumber(0, level) + Speciality(fish, Chinchou_LightAttract_Range, level);
        // Harm that comes from no unit is passed over before the distance is measured. The edge
        // counts as inside: with a radius of 2, an attacker 2 cells away is dazzled and one 3
        // cells away is not.
        if (!UnitOf(attempt.Producer) || GetDistance(attempt) > radius) return {};
        return -(GetNumber(1, level) + Speciality(fish, Chinchou_LightAttract_Up, level));
    }
};

struct FishQueenInvisible final : TurnStartBuff {
    FishQueenInvisible() : TurnStartBuff(SPELL_PASSIVE::FishQueenInvisible, BUFF_TYPE::FishQueenInvisible, CanHide) {}
};

struct StoneArmor final : AnswerBuff {
    StoneArmor() : AnswerBuff(SPELL_PASSIVE::StoneArmor, BUFF_TYPE::StoneCurse, IsStruckFromClose) {}

    // Narrows the condition that MermaidTear uses alone: the spell must be harmful and its
    // producer a melee unit.
    static bool IsStruckFromClose(const Params& params) { return IsMelee(params.Producer) && WithHarmfulSpell(params); }
};

struct MedusaPower final : BaseSpellPassive {
    MedusaPower() : BaseSpellPassive(SPELL_PASSIVE::MedusaPower, {1}) {}

    void OnTriggerMapObjectEvent(int, BaseUnit& unit, EVENT event, const MapObjectEventParams& params) const override {
        // Only the use of the plain attack goes on; other spells and other events leave both
        // cooldowns as they are.
        if (GetUsedSpell(event, params) != SPELL_ACTIVE::Attack) return;
        // The amount is added, so the minus sign shortens the wait, here by 1 for each attack.
        unit.AddSpellCoolDown(SPELL_ACTIVE::Lightning, -GetNumber(0, 0));
        unit.AddSpellCoolDown(SPELL_ACTIVE::StoneCurse, -GetNumber(0, 0));
    }
};

// ---- Bosses ----

struct DeadRage final : AttributeTerm {
    DeadRage() : AttributeTerm(SPELL_PASSIVE::DeadRage, RateCrit, {100}) {}

    int GetTerm(int level, const BaseUnit& unit) const override {
        // Multiplies as a float before the cast, because a share turned into an integer first
        // would lose its fraction: a lost share of 0.25 gives 25.
        return static_cast<int>(GetLostShare(unit) * static_cast<float>(GetNumber(0, level)));
    }
};

struct KillRage final : KillBuff {
    KillRage() : KillBuff(SPELL_PASSIVE::KillRage, BUFF_TYPE::KillRage) {}
};

struct PoisonSkin final : AnswerBuff {
    PoisonSkin() : AnswerBuff(SPELL_PASSIVE::PoisonSkin, BUFF_TYPE::PoisonSkin, OnAnotherPlayer) {}
};

// Remembers each attack on it, and pays them all back with its next own: number 0 of damage and number 1 of healing
// for each.
struct AngelRevenge final : AttackedBuff {
    AngelRevenge() : AttackedBuff(SPELL_PASSIVE::AngelRevenge, BUFF_TYPE::AngelRevenge, Always) {
        m_Number = {Scaled(60), Scaled(30)};
        // Clears the buff set for the description, while the buff itself is still the one given to
        // the base.
        m_WordBuff.reset();
    }

    ActionAttempt OnTriggerAttemptAttack(int level, const Params& params) const override {
        const BaseUnit& angel = params.Producer;
        // Read once, so that the damage, the healing and the stacks removed all rest on the same
        // count.
        const int grudges = angel.GetBuffStackForBuff(BUFF_TYPE::AngelRevenge);
        // Nothing is paid back without a stored attack, outside the angel's own turn or against a
        // target that is no unit. The stacks are then kept for a later attack.
        if (grudges == 0 || !InOwnTurn(params) || !UnitOf(params.Consumer)) return {};
        // With 3 stacks and numbers of 60 and 30, the target takes 180 and the angel heals 90.
        ActionAttempt attempt = Harm(angel, *params.Consumer, DAMAGE_TYPE::Holy, grudges * GetNumber(0, level));
        attempt.Add(Healing(angel, angel, grudges * GetNumber(1, level)));
        // A negative stack count takes off exactly what was just paid, so the same attacks are not
        // avenged twice.
        attempt.Add(GetAttemptBuff(angel, angel, level, BUFF_TYPE::AngelRevenge, -grudges));
        return attempt;
    }
};

struct AttackStun final : HitBuff {
    AttackStun() : HitBuff(SPELL_PASSIVE::AttackStun, BUFF_TYPE::AttackStun, CheckActiveAttackEnemyBuff) {}
};

struct StunDamage final : DealsMore {
    // Tests for the stun effect and not for the buff of AttackStun, so the stun need not come from
    // that passive.
    StunDamage() : DealsMore(SPELL_PASSIVE::StunDamage, Scaled(100), ConsumerHas(BUFF_EFFECT::Stun)) {}
};

struct KrakenPower final : Miasma {
    KrakenPower() : Miasma(SPELL_PASSIVE::KrakenPower, BUFF_TYPE::KrakenPower) { m_Number = {3}; }

    // The radius is the same for every unit and level, 3 cells, taken from the number set in the
    // constructor.
    int GetRadius(const BaseUnit&) const override { return GetNumber(0, 0); }
};

}  // namespace

void RegisterCreatures(ManagerSpellPassive& registry) {
    registry.Add<SkyLord, Bushido, ThiefRun, BloodThirsty, MermaidTear, MermaidDie, TurtleMove, LightAttract,
                 FishQueenInvisible, StoneArmor, MedusaPower, DeadRage, KillRage, PoisonSkin, AngelRevenge, AttackStun,
                 StunDamage, KrakenPower>();
    // The two passives that widen an attack through OnTriggerGetAllTargets are added as items,
    // apart from the rest.
    registry.AddItems<AxeManSwipe, CannonAoe>();
}

}  // namespace passive
