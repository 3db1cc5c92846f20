// The passives of the Human units.

#include "spells/ManagerSpellActive.h"
#include "spells/ManagerSpellPassive.h"
#include "spells/SpellFamilies.h"
#include "spells/passive/Shapes.h"

namespace passive {
namespace {

using enum GAME_ATTRIBUTE;
using enum UPGRADE_UNIT_SPE;

// Morale exactly at the maximum already counts as proud, since the test is "at least".
bool IsProud(const BaseUnit& unit) { return unit.GetCurrentMorale() >= ConfigDamage::MORALE_MAX; }
TILE_TYPE TileUnder(const BaseMapObject& object) { return MapGame::Current().GetTileType(object.GetRowCol()); }

// ---- Warrior ----

struct Formation final : AttributeTerm {
    // Number 0 feeds the damage rate below. The regeneration named here takes nothing from it:
    // GetTerm works from the upgrade alone.
    Formation() : AttributeTerm(SPELL_PASSIVE::Formation, Regenaration, {Scaled(7)}) {}

    // The carrier is the one being hit here, so the result is negative to lower the damage. With 7
    // from number 0 and 2 from the upgrade, three friends give -(7 + 2) * 3 = -27; with no friend
    // around the result is 0. The consumer has to be a unit.
    Fix OnTriggerDamageFixRateConsumer(int level, const ActionAttemptHealth& attempt) const override {
        const BaseUnit& unit = *attempt.Consumer->AsUnit();
        return -(GetNumber(0, level) + Speciality(unit, Warrior_Formation_Upgrade, level)) * CountFriendsAround(unit);
    }
    int GetTerm(int level, const BaseUnit& unit) const override {
        return Speciality(unit, Warrior_Formation_Reg, level) * CountFriendsAround(unit);
    }
};

// CounterWith offers ShieldBash only when CheckSpell accepts it, so a unit without the skill gets
// no counter spell from this passive.
struct CounterShieldBash final : CounterWith {
    CounterShieldBash() : CounterWith(SPELL_PASSIVE::CounterShieldBash, SPELL_ACTIVE::ShieldBash) {}
};

// ---- Archer ----

struct ArcherPrideShooter final : BonusWhile {
    ArcherPrideShooter()
        : BonusWhile(SPELL_PASSIVE::ArcherPrideShooter, IsProud, RateDamageSend,
                     Scaled(Worth(RateDamageSend, CHANCE::Mid, KIND::Hammer, 1))) {}
};

// ---- Barbarian ----

struct BarbarianSpeTileMove final : TurnStartBuff {
    BarbarianSpeTileMove()
        : TurnStartBuff(SPELL_PASSIVE::BarbarianSpeTileMove, BUFF_TYPE::BarbarianSpeTileMove, IsInWilds) {}

    // Passed to TurnStartBuff as its gate, hence the Params signature. It looks at the cell the
    // producer stands on when the gate is asked, so tiles crossed earlier do not matter.
    static bool IsInWilds(const Params& params) {
        const TILE_TYPE tile = TileUnder(params.Producer);
        return tile == TILE_TYPE::Forest || tile == TILE_TYPE::Hill;
    }
};

// ---- Assassin ----

struct AssassinateKill final : KillBuff {
    AssassinateKill() : KillBuff(SPELL_PASSIVE::AssassinateKill, BUFF_TYPE::AssassinateKill) {
        // Pairs an upgrade with the buff that belongs to it. This is filled in here because the
        // constructor of the base sets only the plain buff.
        m_Buff.ByUpgrade = {{Assassin_AssassinateKill_Move, BUFF_TYPE::AssassinateKillMove},
                            {Assassin_AssassinateKill_Defend, BUFF_TYPE::AssassinateKillDefend}};
    }
};

struct ReduceAssassinate final : BaseSpellPassive {
    ReduceAssassinate() : BaseSpellPassive(SPELL_PASSIVE::ReduceAssassinate, {1}) {}

    // Each Damaged event changes the cooldown by -1, so three hits change it by -3 in all. The
    // level plays no part, as number 0 is a plain 1 and not a scaled one.
    void OnTriggerMapObjectEvent(int, BaseUnit& unit, EVENT event, const MapObjectEventParams&) const override {
        if (event == EVENT::Damaged) unit.AddSpellCoolDown(SPELL_ACTIVE::Assassinate, -GetNumber(0, 0));
    }
};

// ---- Balloon ----

struct CounterFireBomb final : CounterWith {
    CounterFireBomb() : CounterWith(SPELL_PASSIVE::CounterFireBomb, SPELL_ACTIVE::FireBomb) {}
};

// HasNotMoved reads the used move points when the turn-end trigger runs. They must not be reset
// before that, or a unit that has moved would pass too. CannonStayDamage depends on the same
// order.
struct BalloonStayVision final : TurnEndBuff {
    BalloonStayVision() : TurnEndBuff(SPELL_PASSIVE::BalloonStayVision, BUFF_TYPE::BalloonStayVision, HasNotMoved) {}
};

// ---- Cannon ----

struct CannonPrideCrit final : BonusWhile {
    CannonPrideCrit()
        : BonusWhile(SPELL_PASSIVE::CannonPrideCrit, IsProud, RateCritDamage,
                     Worth(RateCritDamage, CHANCE::Certain, KIND::Hammer, 1)) {}
};

struct CannonAttackPlain final : DealsMore {
    CannonAttackPlain()
        : DealsMore(SPELL_PASSIVE::CannonAttackPlain, Worth(RateDamageSend, CHANCE::TileAttack, KIND::Hammer, 1),
                    IsInTheOpen) {}

    // Used as a count of the blow, where true stands for 1 and false for 0. What matters is the
    // tile under the target, not the one under the cannon, and the target need not be a unit.
    static bool IsInTheOpen(const ActionAttemptHealth& attempt) {
        return TileUnder(*attempt.Consumer) == TILE_TYPE::Land;
    }
};

struct CannonNoBattleCrit final : BonusWhile {
    CannonNoBattleCrit() : BonusWhile(SPELL_PASSIVE::CannonNoBattleCrit, IsAtPeace, RateCrit, 100) {}

    static bool IsAtPeace(const BaseUnit& unit) { return !unit.IsInBattle(); }
};

struct CannonStayDamage final : TurnEndBuff {
    CannonStayDamage() : TurnEndBuff(SPELL_PASSIVE::CannonStayDamage, BUFF_TYPE::CannonStayDamage, HasNotMoved) {}
};

// ---- Mage ----

struct MagicShield final : AttackBuff {
    // The gate is turned round: a trigger spell other than Attack passes, whether it harms or
    // heals.
    MagicShield()
        : AttackBuff(SPELL_PASSIVE::MagicShield, BUFF_TYPE::MagicShield, std::not_fn(WithSpell(SPELL_ACTIVE::Attack))) {
        m_Buff.ByUpgrade = {{Mage_MagicShield_Upgrade, BUFF_TYPE::MagicShieldUp}};
    }
};

struct MageFreezeDamage final : DealsMore {
    MageFreezeDamage()
        : DealsMore(SPELL_PASSIVE::MageFreezeDamage, Worth(RateDamageSend, CHANCE::Mid, KIND::Hammer, 1),
                    ConsumerHas(BUFF_EFFECT::Freeze)) {}
};

struct MageFreezeCrit final : CritsMore {
    MageFreezeCrit()
        : CritsMore(SPELL_PASSIVE::MageFreezeCrit, Worth(RateCrit, CHANCE::Mid, KIND::Hammer, 2),
                    ConsumerHas(BUFF_EFFECT::Freeze)) {}
};

// Freezes whoever attacks the mage; the frozen then hurt it less.
struct MageFreezeShield final : TakesLess {
    // The mage is the consumer of these blows, so the Freeze effect is looked for on the producer,
    // the one who strikes.
    MageFreezeShield()
        : TakesLess(SPELL_PASSIVE::MageFreezeShield, Worth(RateDamageGet, CHANCE::Mid, KIND::Hammer, 2),
                    ProducerHas(BUFF_EFFECT::Freeze)) {}

    // The roles swap here: the mage was the target and becomes the giver of the buff, while the
    // producer of the attack receives it. Spells from the mage's own team are let through first,
    // or a friend's spell on the mage would freeze the friend.
    ActionAttempt OnTriggerAttemptAttacked(int level, const Params& params) const override {
        const BaseUnit& mage = *params.Consumer->AsUnit();
        if (params.Producer.Team() == mage.Team()) return {};
        // The upgrade replaces the plain Freeze; the attacker gets one of the two buffs, not both.
        const BUFF_TYPE frost = mage.CheckUpgradeSpe(Mage_Freeze_Silence) ? BUFF_TYPE::FreezeSil : BUFF_TYPE::Freeze;
        return GetAttemptBuff(mage, params.Producer, level, frost);
    }
};

// ---- Knight ----

struct KnightResist final : BonusWhenWounded {
    KnightResist()
        : BonusWhenWounded(SPELL_PASSIVE::KnightResist, 70, RateDamageGet,
                           Worth(RateDamageGet, CHANCE::Mid, KIND::Hammer, 1)) {}

    // The base returns the amount for a wounded unit, and the sign is turned because the damage
    // received has to fall. If number 1 were 10, the term would be -10 at 70 percent health and 0
    // at 71.
    int GetTerm(int level, const BaseUnit& unit) const override { return -BonusWhenWounded::GetTerm(level, unit); }
};

struct KnightAttackInjury final : DealsMore {
    // OfConsumer answers 0 for a target that is not a unit, so a damaged building brings no bonus.
    KnightAttackInjury()
        : DealsMore(SPELL_PASSIVE::KnightAttackInjury, Scaled(Worth(RateDamageSend, CHANCE::High, KIND::Hammer, 3)),
                    OfConsumer(std::not_fn(IsUnhurt))) {}
};

struct KnightAttackAndRun final : AttackBuff {
    // Always sets no condition, so unlike a buff gated by InOwnTurn this one does not depend on
    // whose turn it is.
    KnightAttackAndRun() : AttackBuff(SPELL_PASSIVE::KnightAttackAndRun, BUFF_TYPE::KnightAttackAndRun, Always) {}
};

// ---- Paladin ----

struct HealWithReg final : HitBuff {
    HealWithReg() : HitBuff(SPELL_PASSIVE::HealWithReg, BUFF_TYPE::HealWithReg, WithSpell(SPELL_ACTIVE::Heal)) {}
};

// ---- Heroes ----

// Plain attacks charge the buff up; the next attacking skill spends it.
struct MagicMaster final : AttackBuff {
    MagicMaster() : AttackBuff(SPELL_PASSIVE::MagicMaster, BUFF_TYPE::MagicMaster, WithSpell(SPELL_ACTIVE::Attack)) {}

    // The charge is taken off after the spell has been used, so it is still there while the skill
    // works. A skill that is not an attack spell leaves it in place.
    void OnTriggerMapObjectEvent(int, BaseUnit& unit, EVENT event, const MapObjectEventParams& params) const override {
        const std::optional<SPELL_ACTIVE> used = GetUsedSpell(event, params);
        // The test for an empty value must come first: an empty optional also differs from Attack
        // and would then be dereferenced.
        if (used && used != SPELL_ACTIVE::Attack && ManagerSpellActive::Instance().GetInfo(*used).IsAttackSpell) {
            unit.RemoveBuffByType(BUFF_TYPE::MagicMaster);
        }
    }
};

struct CounterCrit final : BaseSpellPassive {
    CounterCrit() : BaseSpellPassive(SPELL_PASSIVE::CounterCrit) {}

    // The condition groups as "not its own turn, or the target is stunned". One of them is enough,
    // and both together still give 100.
    Fix OnTriggerCritFixRateProducer(int, const ActionAttemptHealth& attempt) const override {
        return !IsOwnTurn(*attempt.Producer) || attempt.Consumer->CheckBuffEffect(BUFF_EFFECT::Stun) ? 100 : 0;
    }
};

// Resistances and critical damage grow with the share of health that is lost.
struct FightWill final : BaseSpellPassive {
    // Number 0 serves the three resistances and number 1 the critical damage. The method below
    // gives number 0 to whatever is not RateCritDamage, so it relies on this set of attributes.
    FightWill() : BaseSpellPassive(SPELL_PASSIVE::FightWill, {Scaled(35), Scaled(70)}) {
        m_Attributes = {RateResistPhysic, RateResistMagic, RateResistSeige, RateCritDamage};
    }

    Fix OnTriggerGetAttribute(int level, const BaseUnit& unit, GAME_ATTRIBUTE attribute) const override {
        // The product is cut to a whole number. With half the health lost, 35 gives 17.5 and so
        // 17, while 70 gives 35.
        return static_cast<int>(static_cast<float>(GetNumber(attribute == RateCritDamage ? 1 : 0, level)) *
                                GetLostShare(unit));
    }
};

// Every enemy next to her adds critical damage, and heals her when she attacks.
struct MoiraAngry final : AttributeTerm {
    // Number 0 is critical damage per enemy, number 1 is healing per enemy.
    MoiraAngry() : AttributeTerm(SPELL_PASSIVE::MoiraAngry, RateCritDamage, {Scaled(20), Scaled(30)}) {}

    int GetTerm(int level, const BaseUnit& unit) const override {
        return GetNumber(0, level) * CountEnemiesAround(unit);
    }

    ActionAttempt OnTriggerAttemptAttack(int level, const Params& params) const override {
        // Outside her own turn the count is taken as 0, so striking back does not heal her. In her
        // turn, two enemies and a number 1 of 30 heal 60.
        const int enemies = InOwnTurn(params) ? CountEnemiesAround(params.Producer) : 0;
        if (enemies == 0) return {};
        return Healing(params.Producer, params.Producer, enemies * GetNumber(1, level));
    }
};

struct KingGrowUp final : KillBuff {
    KingGrowUp() : KillBuff(SPELL_PASSIVE::KingGrowUp, BUFF_TYPE::KingGrowUp) { m_Number = {999}; }
};

// Adds to the same buff as KingGrowUp, but 20 stacks for a kill, so KingPower reads the growth
// from both passives as one total.
struct KingGrowUpBig final : KillBuff {
    KingGrowUpBig() : KillBuff(SPELL_PASSIVE::KingGrowUpBig, BUFF_TYPE::KingGrowUp, 20) { m_Number = {999}; }
};

struct KingPower final : BaseSpellPassive {
    // Number 0 is the stacks needed for one step, number 1 the damage rate per step and number 2
    // the critical rate per step.
    KingPower() : BaseSpellPassive(SPELL_PASSIVE::KingPower, {10, 4, 2}) { m_Attributes = {RateDamageSend, RateCrit}; }

    Fix OnTriggerGetAttribute(int, const BaseUnit& unit, GAME_ATTRIBUTE attribute) const override {
        // Whole division, so stacks short of a full step add nothing: 9 stacks give 0 steps, and
        // 25 give 2, which is 8 damage rate and 4 critical rate.
        const int growth = unit.GetBuffStackForBuff(BUFF_TYPE::KingGrowUp) / GetNumber(0, 0);
        return growth * GetNumber(attribute == RateDamageSend ? 1 : 2, 0);
    }
};

}  // namespace

// The passives above live in an unnamed namespace and reach the registry through this list, so a
// new one must be added here to take effect.
void RegisterHuman(ManagerSpellPassive& registry) {
    registry.Add<Formation, CounterShieldBash, ArcherPrideShooter, BarbarianSpeTileMove, AssassinateKill,
                 ReduceAssassinate, CounterFireBomb, BalloonStayVision, CannonPrideCrit, CannonAttackPlain,
                 CannonNoBattleCrit, CannonStayDamage, MagicShield, MageFreezeDamage, MageFreezeCrit, MageFreezeShield,
                 KnightResist, KnightAttackInjury, KnightAttackAndRun, MagicMaster, CounterCrit, FightWill, MoiraAngry,
                 KingGrowUp, KingGrowUpBig, KingPower, HealWithReg>();
}

}  // namespace passive
