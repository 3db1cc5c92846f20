// The passives of items that act when their wearer attacks, heals or kills.

#include "objects/BaseCity.h"
#include "spells/ManagerSpellActive.h"
#include "spells/ManagerSpellPassive.h"
#include "spells/SpellFamilies.h"
#include "spells/passive/Shapes.h"

namespace passive {
namespace {

using enum GAME_ATTRIBUTE;

// The spell is optional, and an empty one equals no value: a blow without a spell is neither a
// plain attack nor a skill.
bool IsPlainAttack(const ActionAttemptHealth& attempt) { return attempt.SpellActive == SPELL_ACTIVE::Attack; }
bool IsSkill(const ActionAttemptHealth& attempt) { return attempt.SpellActive && !IsPlainAttack(attempt); }

// ---- A buff on the target ----

struct SwordFire final : HitBuff {
    // OnAnotherTeam asks only about sides, not about the turn, so the buff is also given in a
    // counter-attack. The same holds for the knives below, apart from KnifeSilence.
    SwordFire() : HitBuff(SPELL_PASSIVE::SwordFire, BUFF_TYPE::SwordFire, OnAnotherTeam) {}
};

struct KnifeIce final : HitBuff {
    KnifeIce() : HitBuff(SPELL_PASSIVE::KnifeIce, BUFF_TYPE::KnifeIce, OnAnotherTeam) {}
};

struct KnifeFire final : HitBuff {
    KnifeFire() : HitBuff(SPELL_PASSIVE::KnifeFire, BUFF_TYPE::KnifeFire, OnAnotherTeam) {}
};

struct KnifeCurse final : HitBuff {
    KnifeCurse() : HitBuff(SPELL_PASSIVE::KnifeCurse, BUFF_TYPE::KnifeCurse, OnAnotherTeam) {}
};

struct KnifeNoHeal final : HitBuff {
    KnifeNoHeal() : HitBuff(SPELL_PASSIVE::KnifeNoHeal, BUFF_TYPE::KnifeNoHeal, OnAnotherTeam) {}
};

struct KnifePlague final : HitBuff {
    KnifePlague() : HitBuff(SPELL_PASSIVE::KnifePlague, BUFF_TYPE::KnifePlague, OnAnotherTeam) {}
};

struct KnifeSilence final : HitBuff {
    // Bound to the plain attack, so the skills of the wearer do not silence, whereas the other
    // knives work with them too.
    KnifeSilence() : HitBuff(SPELL_PASSIVE::KnifeSilence, BUFF_TYPE::KnifeSilence, WithSpell(SPELL_ACTIVE::Attack)) {}
};

// ---- A buff on every target ----

struct HammerOrder final : SweepBuff {
    // Everybody includes the wearer's friends: an area spell of its own that catches them gives
    // them the buff as well.
    HammerOrder() : SweepBuff(SPELL_PASSIVE::HammerOrder, BUFF_TYPE::HammerOrder, InOwnTurn, WHOM::Everybody) {}
};

struct DemonEye final : SweepBuff {
    // Strangers spares the player's own units but not those of allies. Change it to Enemies and
    // allies are spared too.
    DemonEye() : SweepBuff(SPELL_PASSIVE::DemonEye, BUFF_TYPE::DemonEye, InOwnTurn, WHOM::Strangers) {}
};

struct FlameStaff final : SweepBuff {
    FlameStaff() : SweepBuff(SPELL_PASSIVE::FlameStaff, BUFF_TYPE::FlameStaff, InOwnTurn, WHOM::Everybody) {}

    int GetStack(const Params& params, const BaseUnit&) const override {
        // Looks at the whole list of targets, including those that are no units and receive
        // nothing. One or two targets give each unit 1 stack, three or more give 2.
        return params.ListConsumer.size() < 3 ? 1 : 2;
    }
};

// Gives an ailment, and deals number 0 percent more to those who have it.
class GreatSword : public SweepBuff {
public:
    GreatSword(SPELL_PASSIVE id, BUFF_TYPE buff, BUFF_EFFECT ailment, WHOM whom)
        : SweepBuff(id, buff, InOwnTurn, whom), m_Ailment(ailment) {
        // Shared by the swords derived from this class; a sword that needs another value must set
        // it in its own constructor.
        m_Number = {50};
    }

    Fix OnTriggerDamageFixRateProducer(int level, const ActionAttemptHealth& attempt) const override {
        // Asks for the effect, not for this sword's own buff, so an ailment from another source
        // earns the bonus as well.
        return attempt.Consumer->CheckBuffEffect(m_Ailment) ? GetNumber(0, level) : 0;
    }

private:
    BUFF_EFFECT m_Ailment;
};

struct SwordBigFire final : GreatSword {
    // With Everybody, friends caught by the blow burn too; SwordBigPlague differs in that it
    // infects only enemies.
    SwordBigFire()
        : GreatSword(SPELL_PASSIVE::SwordBigFire, BUFF_TYPE::SwordBigFire, BUFF_EFFECT::Fire, WHOM::Everybody) {}
};

struct SwordBigIce final : GreatSword {
    SwordBigIce()
        : GreatSword(SPELL_PASSIVE::SwordBigIce, BUFF_TYPE::SwordBigIce, BUFF_EFFECT::Freeze, WHOM::Everybody) {}
};

struct SwordBigPlague final : GreatSword {
    SwordBigPlague()
        : GreatSword(SPELL_PASSIVE::SwordBigPlague, BUFF_TYPE::SwordBigPlague, BUFF_EFFECT::Plague, WHOM::Enemies) {}
};

// Number 0 percent more for each stack of bleeding, up to number 1.
struct TigerNecklace final : SweepBuff {
    TigerNecklace() : SweepBuff(SPELL_PASSIVE::TigerNecklace, BUFF_TYPE::WildBleed, InOwnTurn, WHOM::Everybody) {
        // Both are percentages: the step for each stack and the ceiling.
        m_Number = {5, 50};
    }

    Fix OnTriggerDamageFixRateProducer(int level, const ActionAttemptHealth& attempt) const override {
        // Four stacks give 20 percent and ten give 50; twelve would give 60 but are held at 50.
        // Bleeding from any source counts, not only what the necklace gave.
        return std::min(GetNumber(0, level) * attempt.Consumer->GetBuffStackForBuffEffect(BUFF_EFFECT::Bleed),
                        GetNumber(1, level));
    }
    ObjectList OnTriggerGetAllTargets(SPELL_ACTIVE, const BaseUnit& unit, RowCol aim,
                                      SPELL_TARGET_TYPE type) const override {
        // The spell is not looked at, so skills of a melee wearer gain the further targets too. A
        // ranged wearer gets none but keeps the buff and the bonus.
        return IsMelee(unit) ? TargetsBeside(aim, unit, type) : ObjectList{};
    }
};

// What ails the target spreads to the enemies around it.
struct PlagueSet final : BaseSpellPassive {
    PlagueSet() : BaseSpellPassive(SPELL_PASSIVE::PlagueSet) {}

    ActionAttempt OnTriggerAttemptAttack(int, const Params& params) const override {
        // Must come first: it turns away counter-attacks and blows that are not on a unit of
        // another player, and the lines below use the target without a further test.
        if (!CheckActiveAttackEnemyBuff(params)) return {};
        // Uses the same hook that reports the affected objects, so what is reported and what is
        // infected come from one rule.
        const ObjectList neighbours = OnTriggerGetAllEffectedObject(params.Producer, params.Consumer->GetRowCol());
        ActionAttempt attempt;
        for (const UnitGameBuff& buff : GetLooseBuffs(*params.Consumer, BUFF_KIND::Negative)) {
            for (const BaseMapObject* neighbour : neighbours) {
                // Each ailment goes to each neighbour with its own level and stacks, and the
                // wearer counts as the giver. Two ailments and three neighbours make six buffs.
                attempt.Add(GetAttemptBuff(params.Producer, *neighbour, buff.Level, buff.BuffType, buff.Stack));
            }
        }
        return attempt;
    }

    ObjectList OnTriggerGetAllEffectedObject(const BaseUnit& unit, RowCol aim) const override {
        // The ring lies around the target, while enemies are judged from the wearer's team. The
        // wearer's friends beside the target are therefore spared.
        return EnemiesOn(Ring(aim), unit.Team());
    }
};

// ---- A buff on the wearer ----

struct SwordRapid final : KillBuff {
    SwordRapid() : KillBuff(SPELL_PASSIVE::SwordRapid, BUFF_TYPE::SwordRapid) {}
};

// In full bloom it gives a further attack.
struct Flower final : KillBuff {
    // The kill gives the buff, while the attribute hook only reads it. AttackTime is named here
    // because that hook does not check which attribute it is asked for.
    Flower() : KillBuff(SPELL_PASSIVE::Flower, BUFF_TYPE::Flower) { m_Attributes = {AttackTime}; }

    Fix OnTriggerGetAttribute(int, const BaseUnit& unit, GAME_ATTRIBUTE) const override {
        // Stacks short of the full count give nothing; the further attack comes all at once and
        // goes when the stack is no longer full.
        return HasFullStack(unit, BUFF_TYPE::Flower) ? 1 : 0;
    }
};

struct RhinocerosHorn final : AttackBuff {
    RhinocerosHorn() : AttackBuff(SPELL_PASSIVE::RhinocerosHorn, BUFF_TYPE::RhinocerosHorn, HitsCrowd) {
        // The description takes its number from the constant that the gate tests, so both change
        // together.
        m_Number = {CROWD};
    }

    static constexpr int CROWD = 3;

    static bool HitsCrowd(const Params& params) {
        // The size is tested first, so the front of an empty list is never read. Only the first
        // target's side is compared: friends further down the list still count towards the three.
        return std::ssize(params.ListConsumer) >= CROWD &&
               params.ListConsumer.front()->Team() != params.Producer.Team();
    }
};

// ---- Harder blows ----

struct SwordSamurai final : DealsMore {
    // IsUnhurt counts 0 or 1, so the bonus is either the whole 80 percent or nothing.
    SwordSamurai() : DealsMore(SPELL_PASSIVE::SwordSamurai, 80, OfConsumer(IsUnhurt)) {}
};

// Number 1 percent more against a unit with at most number 0 percent of its health.
struct DeadSickle final : BaseSpellPassive {
    DeadSickle() : BaseSpellPassive(SPELL_PASSIVE::DeadSickle, {30, 100}) {}

    Fix OnTriggerDamageFixRateProducer(int level, const ActionAttemptHealth& attempt) const override {
        const BaseUnit* target = UnitOf(attempt.Consumer);
        const bool isRipe =
            target && target->GetCurrentHealth() * 100 / target->GetAttribute(Health) <= GetNumber(0, 0);
        return isRipe ? GetNumber(1, level) : 0;
    }
};

struct GeneralLancer final : DealsMore {
    GeneralLancer() : DealsMore(SPELL_PASSIVE::GeneralLancer, 10, OfProducer(CountRunUp)) {
        // Only for display: the blow itself uses number 0 and the capped count. It has to follow
        // the base constructor, which fills number 0; 6 * 10 gives 60.
        m_Number.push_back(STEPS_MAX * GetNumber(0, 0));
    }

    static constexpr int STEPS_MAX = 6;

    // Four steps give 40 percent, six give 60, and nine still give 60.
    static int CountRunUp(const BaseUnit& unit) { return std::min(GetStepsTaken(unit), STEPS_MAX); }
};

// For a plain shot at the very end of its range.
struct BowSun final : CritsMore {
    // Number 0 is for the critical hit and number 1, added here, for the damage. The shape reads
    // only number 0, so the order matters.
    BowSun() : CritsMore(SPELL_PASSIVE::BowSun, 100, IsLongShot) { m_Number.push_back(30); }

    static bool IsLongShot(const ActionAttemptHealth& attempt) {
        // Both callers are hooks for the producer; it must be a unit, as it is dereferenced before
        // the other tests.
        const BaseUnit& archer = *attempt.Producer->AsUnit();
        return IsPlainAttack(attempt) && IsRanged(archer) &&
               GetDistance(attempt) == archer.GetAttribute(AttackRangeMax);
    }

    Fix OnTriggerDamageFixRateProducer(int, const ActionAttemptHealth& attempt) const override {
        // The same test as for the critical hit, so both bonuses come together or not at all.
        return IsLongShot(attempt) ? GetNumber(1, 0) : 0;
    }
};

struct ElementHeart final : DealsMore {
    // Number 0 is the share for dealing and number 1, added afterwards, the share for taking.
    ElementHeart() : DealsMore(SPELL_PASSIVE::ElementHeart, 40, OfConsumer(CountAilments)) { m_Number.push_back(20); }

    static int CountAilments(const BaseUnit& unit) {
        using enum BUFF_EFFECT;
        // Adds up three tests, so the count runs from 0 to 3, and stacks of one ailment do not
        // raise it. A target that burns and has the plague takes 80 percent more.
        return unit.CheckBuffEffect(Fire) + unit.CheckBuffEffect(Freeze) + unit.CheckBuffEffect(Plague);
    }

    Fix OnTriggerDamageFixRateConsumer(int level, const ActionAttemptHealth& attempt) const override {
        const BaseUnit* attacker = UnitOf(attempt.Producer);
        // Now the attacker's ailments count: with two of them the wearer takes 40 percent less. An
        // attacker that is no unit has none to count.
        return attacker ? -GetNumber(1, level) * CountAilments(*attacker) : 0;
    }
};

struct DoubleBladeLeft final : CritsMore {
    DoubleBladeLeft()
        : CritsMore(SPELL_PASSIVE::DoubleBladeLeft, Worth(RateCrit, CHANCE::High, KIND::Item, 3), IsPlainAttack) {}
};

struct DoubleBladeRight final : CritsMore {
    DoubleBladeRight()
        : CritsMore(SPELL_PASSIVE::DoubleBladeRight, Worth(RateCrit, CHANCE::High, KIND::Item, 3), IsAttackingSkill) {}

    static bool IsAttackingSkill(const ActionAttemptHealth& attempt) {
        // IsSkill must come first: it makes sure that there is a spell before the optional is
        // dereferenced and looked up.
        return IsSkill(attempt) && ManagerSpellActive::Instance().GetInfo(*attempt.SpellActive).IsAttackSpell;
    }
};

struct StaffStar final : CritsMore {
    // Wider than DoubleBladeRight: every skill counts, whether or not it is marked as an attack
    // spell.
    StaffStar() : CritsMore(SPELL_PASSIVE::StaffStar, 50, IsSkill) {}
};

// Costs the wearer number 0 of health and the target number 1.
struct RecklessAxe : BaseSpellPassive {
    using BaseSpellPassive::BaseSpellPassive;

    ActionAttempt OnTriggerAttemptAttack(int level, const Params& params) const override {
        // Keeps the price from being paid for blows on several targets or for spells that cost no
        // attack point, and comes before the target is dereferenced.
        if (!WithFullBlow(params)) return {};
        // The wearer is source and patient of this harm, which uses number 0; the target's uses
        // number 1. Swapping them would swap price and gain.
        ActionAttempt attempt = Harm(params.Producer, params.Producer, DAMAGE_TYPE::Physic, GetNumber(0, level));
        attempt.Add(Harm(params.Producer, *params.Consumer, DAMAGE_TYPE::Physic, GetNumber(1, level)));
        return attempt;
    }
};

struct AxeBig final : RecklessAxe {
    AxeBig() : RecklessAxe(SPELL_PASSIVE::AxeBig, {30, 50}) {}
};

struct BloodAxe final : RecklessAxe {
    BloodAxe() : RecklessAxe(SPELL_PASSIVE::BloodAxe, {20, 20}) {}
};

// ---- Further targets ----

struct Spear final : SpreadThin {
    // The loss of 25 percent holds for all that the wearer deals, even when nobody stands behind
    // the target or the spell is not the plain attack.
    Spear() : SpreadThin(SPELL_PASSIVE::Spear, 25) {}

    ObjectList OnTriggerGetAllTargets(SPELL_ACTIVE spell, const BaseUnit& unit, RowCol aim,
                                      SPELL_TARGET_TYPE type) const override {
        if (spell != SPELL_ACTIVE::Attack || !IsMelee(unit)) return {};
        // One cell further along the line from the wearer through its aim.
        return TargetsOn(LineBehind(unit.GetRowCol(), aim, 1), unit, type);
    }
};

struct Boomerang final : SpreadThin {
    Boomerang() : SpreadThin(SPELL_PASSIVE::Boomerang, 50) {}

    ObjectList OnTriggerGetAllTargets(SPELL_ACTIVE, const BaseUnit& unit, RowCol aim,
                                      SPELL_TARGET_TYPE type) const override {
        // For spells that are not aimed at enemies the list stays empty, so a healing spell does
        // not jump on.
        const ObjectList near = IsHostile(type) ? TargetsOn(Ring(aim), unit, type) : ObjectList{};
        // Just one further target, the first in the order that the search returns; neither
        // distance nor health decides. The test for an empty list has to come before reading its
        // front.
        return near.empty() ? near : ObjectList{near.front()};
    }
};

struct MoonSword final : BaseSpellPassive {
    MoonSword() : BaseSpellPassive(SPELL_PASSIVE::MoonSword) {}

    ObjectList OnTriggerGetAllTargets(SPELL_ACTIVE, const BaseUnit& unit, RowCol aim,
                                      SPELL_TARGET_TYPE type) const override {
        if (!IsMelee(unit)) return {};
        // The ring lies around the wearer, not around the aim, so the blow sweeps over all the
        // cells next to it.
        std::vector<RowCol> cells = Ring(unit.GetRowCol());
        // The aim is already a target and would otherwise be listed twice. If it does not lie in
        // the ring, nothing is removed.
        std::erase(cells, aim);
        return TargetsOn(cells, unit, type);
    }
};

// ---- Draining ----

struct VampireCloak final : Drain {
    // Always turns nothing away, so counter-attacks drain as well. The cup and the ring below
    // follow the same rule with the same amount.
    VampireCloak() : Drain(SPELL_PASSIVE::VampireCloak, 20, Always) {}
};

struct VampireCup final : Drain {
    VampireCup() : Drain(SPELL_PASSIVE::VampireCup, 20, Always) {}
};

struct VampireRing final : Drain {
    VampireRing() : Drain(SPELL_PASSIVE::VampireRing, 20, Always) {}
};

// Number 0 percent of what health the target has, up to number 1.
struct VampireSet final : BaseSpellPassive {
    VampireSet() : BaseSpellPassive(SPELL_PASSIVE::VampireSet, {15, 150}) {}

    ActionAttempt OnTriggerAttemptAttack(int level, const Params& params) const override {
        if (!params.Consumer) return {};
        const BaseUnit* unit = params.Consumer->AsUnit();
        const BaseCity* city = params.Consumer->AsCity();
        // Units and cities keep their health in separate types, so each is asked in turn. Any
        // other object counts as 0, which makes both halves below 0.
        const int health = unit ? unit->GetCurrentHealth() : city ? city->GetCurrentHealth() : 0;
        // Present health counts, not the maximum: 600 gives 90, while 1200 would give 180 and is
        // held at 150.
        const int amount = std::min(health * GetNumber(0, level) / 100, GetNumber(1, level));
        // Healing and harm share one amount, fixed beforehand, so the healing does not depend on
        // how much of the magic damage the target resists.
        ActionAttempt attempt = Healing(params.Producer, params.Producer, amount);
        attempt.Add(Harm(params.Producer, *params.Consumer, DAMAGE_TYPE::Magic, amount));
        return attempt;
    }
};

// For each stack of plague on the target, number 0 of damage and number 1 of healing.
struct PlagueCrystal final : BaseSpellPassive {
    PlagueCrystal() : BaseSpellPassive(SPELL_PASSIVE::PlagueCrystal, {10, 25}) {}

    ActionAttempt OnTriggerAttemptAttack(int level, const Params& params) const override {
        // The gate is asked before the target is dereferenced. A blow that fails it counts as no
        // plague and ends at the next line.
        const int plague = WithFullBlow(params) ? PlagueOn(*params.Consumer) : 0;
        if (plague == 0) return {};
        // Four stacks give 40 damage to the target and 100 healing to the wearer. The stacks are
        // only read here, not used up.
        ActionAttempt attempt =
            Harm(params.Producer, *params.Consumer, DAMAGE_TYPE::Magic, plague * GetNumber(0, level));
        attempt.Add(Healing(params.Producer, params.Producer, plague * GetNumber(1, level)));
        return attempt;
    }
};

struct FatArmor final : BaseSpellPassive {
    FatArmor() : BaseSpellPassive(SPELL_PASSIVE::FatArmor, {Scaled(200)}) {}

    ActionAttempt OnTriggerAttemptKill(int level, const Params& params) const override {
        // Both halves are for the wearer, not the victim, and no gate is asked, so each kill that
        // reaches this hook cleanses and heals.
        ActionAttempt attempt = CleanseHarm(params.Producer);
        attempt.Add(Healing(params.Producer, params.Producer, GetNumber(0, level)));
        return attempt;
    }
};

struct AttackReduceMorale final : BaseSpellPassive {
    AttackReduceMorale() : BaseSpellPassive(SPELL_PASSIVE::AttackReduceMorale, {25}) {}

    ActionAttempt OnTriggerAttemptAttack(int level, const Params& params) const override {
        if (params.TriggerSpell != SPELL_ACTIVE::Attack || !UnitOf(params.Consumer)) return {};
        // The damage is 0, and number 0 travels in the argument after it, so the 25 is not taken
        // as damage to health.
        return Harm(params.Producer, *params.Consumer, DAMAGE_TYPE::Holy, 0, GetNumber(0, level));
    }
};

// ---- For healers ----

struct AngelStaff final : HitBuff {
    // The attack hook also runs for the Heal command, so this gate turns a shape for blows into a
    // gift for the healed.
    AngelStaff() : HitBuff(SPELL_PASSIVE::AngelStaff, BUFF_TYPE::AngelStaff, WithSpell(SPELL_ACTIVE::Heal)) {}
};

struct CleanStaff final : CuringHeal {
    // What happens is in CuringHeal; only the id tells this item from CommanderSword.
    CleanStaff() : CuringHeal(SPELL_PASSIVE::CleanStaff) {}
};

struct CommanderSword final : CuringHeal {
    CommanderSword() : CuringHeal(SPELL_PASSIVE::CommanderSword) {}
};

struct CowRing final : BaseSpellPassive {
    CowRing() : BaseSpellPassive(SPELL_PASSIVE::CowRing) {}

    ActionAttempt OnTriggerAttemptAttack(int level, const Params& params) const override {
        // The spell is compared directly instead of through a gate, because this passive gives two
        // buffs and the giving shapes carry one.
        if (params.TriggerSpell != SPELL_ACTIVE::Heal || !params.Consumer) return {};
        ActionAttempt attempt = GetAttemptBuff(params.Producer, *params.Consumer, level, BUFF_TYPE::AncientPower);
        // Joined to the first buff, so both leave in one attempt with the same level.
        attempt.Add(GetAttemptBuff(params.Producer, *params.Consumer, level, BUFF_TYPE::WildAmbush));
        return attempt;
    }
};

}  // namespace

void RegisterWeapons(ManagerSpellPassive& registry) {
    // All of these belong to items, so all go through AddItems. RecklessAxe and GreatSword are
    // left out because they are only bases and have no id of their own.
    registry.AddItems<AttackReduceMorale, SwordFire, KnifeIce, KnifeFire, KnifeCurse, KnifeNoHeal, KnifePlague,
                      KnifeSilence, HammerOrder, DemonEye, FlameStaff, SwordBigFire, SwordBigIce, SwordBigPlague,
                      TigerNecklace, PlagueSet, SwordRapid, Flower, RhinocerosHorn, SwordSamurai, DeadSickle,
                      GeneralLancer, BowSun, ElementHeart, DoubleBladeLeft, DoubleBladeRight, StaffStar, AxeBig,
                      BloodAxe, Spear, Boomerang, MoonSword, VampireCloak, VampireCup, VampireRing, VampireSet,
                      PlagueCrystal, FatArmor, AngelStaff, CleanStaff, CommanderSword, CowRing>();
}

}  // namespace passive
