// The passives that heroes learn on their board.

#include "spells/ManagerSpellPassive.h"
#include "spells/SpellFamilies.h"
#include "spells/passive/Shapes.h"

namespace passive {
namespace {

using enum GAME_ATTRIBUTE;

// Fixes the kind to Hero, so the board's passives below state just the attribute, how often the
// bonus applies and the level. Much of the balance of this board can be changed through the
// arguments of these calls.
int HeroWorth(GAME_ATTRIBUTE attribute, CHANCE chance, int level) {
    return Worth(attribute, chance, KIND::Hero, level);
}

// ---- Attack ----

struct Weakening : HitBuff {
    // Holds the condition that the eight passives below share. Each of them adds just its id and
    // its buff, so a change to the condition here reaches them all.
    Weakening(SPELL_PASSIVE id, BUFF_TYPE buff) : HitBuff(id, buff, CheckActiveAttackEnemyBuff) {}
};

struct AtkBleed final : Weakening {
    AtkBleed() : Weakening(SPELL_PASSIVE::AtkBleed, BUFF_TYPE::AtkBleed) {}
};

struct AtkRedAtk final : Weakening {
    AtkRedAtk() : Weakening(SPELL_PASSIVE::AtkRedAtk, BUFF_TYPE::AtkRedAtk) {}
};

struct AtkRedDef final : Weakening {
    AtkRedDef() : Weakening(SPELL_PASSIVE::AtkRedDef, BUFF_TYPE::AtkRedDef) {}
};

struct AtkRedDmg final : Weakening {
    AtkRedDmg() : Weakening(SPELL_PASSIVE::AtkRedDmg, BUFF_TYPE::AtkRedDmg) {}
};

struct AtkRedHealGet final : Weakening {
    AtkRedHealGet() : Weakening(SPELL_PASSIVE::AtkRedHealGet, BUFF_TYPE::AtkRedHealGet) {}
};

struct AtkRedMove final : Weakening {
    AtkRedMove() : Weakening(SPELL_PASSIVE::AtkRedMove, BUFF_TYPE::AtkRedMove) {}
};

struct AtkRedReg final : Weakening {
    AtkRedReg() : Weakening(SPELL_PASSIVE::AtkRedReg, BUFF_TYPE::AtkRedReg) {}
};

struct AtkRedResist final : Weakening {
    AtkRedResist() : Weakening(SPELL_PASSIVE::AtkRedResist, BUFF_TYPE::AtkRedResist) {}
};

struct AttackReg final : Drain {
    // Always sets no condition, so this drain is not limited to the attacks that the Weakening
    // family asks for.
    AttackReg() : Drain(SPELL_PASSIVE::AttackReg, 30, Always) {}
};

struct KillReg final : BaseSpellPassive {
    KillReg() : BaseSpellPassive(SPELL_PASSIVE::KillReg, {140}) {}

    ActionAttempt OnTriggerAttemptKill(int level, const Params& params) const override {
        // A flat amount that depends on the level, and not on the health of the victim or of the
        // killer.
        return Healing(params.Producer, params.Producer, GetNumber(0, level));
    }
};

struct KillRun final : KillBuff {
    KillRun() : KillBuff(SPELL_PASSIVE::KillRun, BUFF_TYPE::KillRun) {}
};

struct AttackHero final : DealsMore {
    // IsHero answers yes or no and serves as the count: 1 for a hero gives the whole bonus, 0 for
    // others gives none.
    AttackHero()
        : DealsMore(SPELL_PASSIVE::AttackHero, HeroWorth(RateDamageSend, CHANCE::Low, 0), OfConsumer(IsHero)) {}
};

struct AttackAncient final : DealsMore {
    AttackAncient()
        : DealsMore(SPELL_PASSIVE::AttackAncient, HeroWorth(RateDamageSend, CHANCE::Low, 0), OfConsumer(IsAncient)) {}

    static bool IsAncient(const BaseUnit& unit) { return unit.Info().IsAncient; }
};

struct Ballistics final : DealsMore {
    // The worth is split over the cells, so the full bonus comes at the greatest distance that
    // counts. The division drops the fraction: a worth of 23 would give 4 a cell and 20 at most.
    Ballistics()
        : DealsMore(SPELL_PASSIVE::Ballistics, HeroWorth(RateDamageSend, CHANCE::Mid, 1) / CELLS_MAX, CountCells) {
        m_Number.push_back(CELLS_MAX);
    }

    static constexpr int CELLS_MAX = 5;

    // A target seven cells away counts as five, which keeps the bonus within the worth that was
    // split.
    static int CountCells(const ActionAttemptHealth& attempt) { return std::min(GetDistance(attempt), CELLS_MAX); }
};

struct Cluster final : DealsMore {
    Cluster()
        : DealsMore(SPELL_PASSIVE::Cluster, HeroWorth(RateDamageSend, CHANCE::Around, 1), OfProducer(CountFriends)) {}

    // CountFriendsAround can also be called with a radius, so this wrapper offers the form with
    // one unit that OfProducer is given.
    static int CountFriends(const BaseUnit& unit) { return CountFriendsAround(unit); }
};

struct LowHealthDmg final : BonusWhenWounded {
    LowHealthDmg()
        : BonusWhenWounded(SPELL_PASSIVE::LowHealthDmg, 50, RateDamageSend, HeroWorth(RateDamageSend, CHANCE::Low, 1)) {
    }
};

struct LowHealthCrit final : BonusWhenWounded {
    LowHealthCrit()
        : BonusWhenWounded(SPELL_PASSIVE::LowHealthCrit, 50, RateCrit, HeroWorth(RateCrit, CHANCE::Low, 1)) {}
};

// ---- Defence ----

struct Tenacity final : BaseSpellPassive {
    Tenacity() : BaseSpellPassive(SPELL_PASSIVE::Tenacity, {50}) {}

    Fix OnTriggerDamageFixRateConsumer(int level, const ActionAttemptHealth& attempt) const override {
        // Grows with the wound and has no threshold: a lost share of 0.5 with number 0 at 50 gives
        // -25. The cast drops the fraction before the sign is set, so 16.5 becomes -16.
        return -static_cast<int>(GetLostShare(*attempt.Consumer->AsUnit()) * static_cast<float>(GetNumber(0, level)));
    }
};

struct Despair final : TakesLess {
    Despair()
        : TakesLess(SPELL_PASSIVE::Despair, HeroWorth(RateDamageGet, CHANCE::Around, 1),
                    OfConsumer(CountEnemiesAround)) {}
};

// These two count up to four cells, each for a quarter of the whole.
constexpr int CELLS_COUNTED = 4;
// The division drops the fraction, so a worth of 30 would give 7 a cell. Both passives below build
// their total from this rounded share, which makes it 28 in that case, so the total agrees with
// four times the share.
int GetWorthOfCell() { return HeroWorth(RateDamageGet, CHANCE::Mid, 1) / CELLS_COUNTED; }

// The nearer the attacker, the less it does.
struct Kite final : BaseSpellPassive {
    // Number 0 is the total and number 1 the share of one cell, which is the one that the damage
    // uses. WaitCharge has them the other way round.
    Kite() : BaseSpellPassive(SPELL_PASSIVE::Kite, {CELLS_COUNTED * GetWorthOfCell(), GetWorthOfCell()}) {}

    Fix OnTriggerDamageFixRateConsumer(int level, const ActionAttemptHealth& attempt) const override {
        // Damage that does not come from a unit is left as it is, and this test comes before the
        // distance is taken.
        if (!UnitOf(attempt.Producer)) return {};
        // An attacker at distance 1 loses three shares, one at distance 3 loses one, and from 4 on
        // none. Without the lower bound of 0, a distant attacker would turn the reduction into
        // extra damage.
        return -GetNumber(1, level) * std::max(0, CELLS_COUNTED - GetDistance(attempt));
    }
};

// The farther the attacker has come, the less it does.
struct WaitCharge final : TakesLess {
    WaitCharge() : TakesLess(SPELL_PASSIVE::WaitCharge, GetWorthOfCell(), OfProducer(CountSteps)) {
        // The share must come first here, as TakesLess is given it as number 0, so the total
        // follows as number 1.
        m_Number.push_back(CELLS_COUNTED * GetWorthOfCell());
    }

    // An attacker that has come six steps counts as four, so the reduction stops at the total.
    static int CountSteps(const BaseUnit& attacker) { return std::min(GetStepsTaken(attacker), CELLS_COUNTED); }
};

struct PrideDamageGet final : TakesLess {
    PrideDamageGet()
        : TakesLess(SPELL_PASSIVE::PrideDamageGet, HeroWorth(RateDamageGet, CHANCE::VeryLow, 0), IsFirstBlood) {}

    static bool IsFirstBlood(const ActionAttemptHealth& attempt) {
        // Both must hold: the attacker is a unit and the carrier has lost no health yet. Damage
        // from other sources is not reduced, even at full health.
        return UnitOf(attempt.Producer) && IsUnhurt(*attempt.Consumer->AsUnit());
    }
};

// All three resistances point to number 0, so one value raises them together, and they end
// together with the first wound.
struct PrideResist final : BonusWhile {
    PrideResist()
        : BonusWhile(SPELL_PASSIVE::PrideResist, IsUnhurt, {HeroWorth(RateResistPhysic, CHANCE::VeryLow, 0)},
                     {Raises(RateResistPhysic, 0), Raises(RateResistMagic, 0), Raises(RateResistSeige, 0)}) {}
};

struct Resurgence final : AttackedBuff {
    Resurgence() : AttackedBuff(SPELL_PASSIVE::Resurgence, BUFF_TYPE::Resurgence, Always) {}
};

// Not for the counter-attacks that its own attacks draw.
struct HitedRun final : AttackedBuff {
    HitedRun() : AttackedBuff(SPELL_PASSIVE::HitedRun, BUFF_TYPE::HitedRun, IsInOthersTurn) {}

    static bool IsInOthersTurn(const Params& params) { return !IsOwnTurn(*params.Consumer); }
};

struct HoldPosition final : TurnEndBuff {
    // The counterpart of Agile: this buff asks that the carrier has not moved, while Agile counts
    // the steps it took.
    HoldPosition() : TurnEndBuff(SPELL_PASSIVE::HoldPosition, BUFF_TYPE::HoldPosition, HasNotMoved) {}
};

struct Agile final : TurnEndBuff {
    Agile() : TurnEndBuff(SPELL_PASSIVE::Agile, BUFF_TYPE::Agile, Always) {}

    // The steps taken become the stacks, so four steps give four. The condition is Always, so a
    // carrier that stood still comes here too, with a count of 0. No cap is applied here.
    int GetStack(const Params&, const BaseUnit& receiver) const override { return GetStepsTaken(receiver); }
};

}  // namespace

// Weakening is missing from this list on purpose of its role: it is just the base of the eight
// passives at the head of it and has no id of its own.
void RegisterHeroBoard(ManagerSpellPassive& registry) {
    registry
        .Add<AtkBleed, AtkRedAtk, AtkRedDef, AtkRedDmg, AtkRedHealGet, AtkRedMove, AtkRedReg, AtkRedResist, AttackReg,
             KillReg, KillRun, AttackHero, AttackAncient, Ballistics, Cluster, Tenacity, Despair, Kite, WaitCharge,
             PrideDamageGet, PrideResist, Resurgence, HitedRun, HoldPosition, Agile, LowHealthDmg, LowHealthCrit>();
}

}  // namespace passive
