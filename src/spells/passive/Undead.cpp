// The passives of the Undead: plague, draining, and raising the fallen.

#include "spells/ManagerSpellPassive.h"
#include "spells/SpellFamilies.h"
#include "spells/framework/Summon.h"
#include "spells/passive/Shapes.h"

namespace passive {
namespace {

using enum GAME_ATTRIBUTE;
using enum UPGRADE_UNIT_SPE;

// ---- From knowledge ----

struct AttackPlague final : DealsMore {
    // The count is the number of plague stacks on the target: 5 stacks make the blow 10 percent
    // harder.
    AttackPlague() : DealsMore(SPELL_PASSIVE::AttackPlague, 2, OfConsumer(PlagueOn)) {}
};

struct DefendPlague final : TakesLess {
    // Here the stacks on the attacker count, and TakesLess turns the sign: 5 stacks give -10.
    DefendPlague() : TakesLess(SPELL_PASSIVE::DefendPlague, 2, OfProducer(PlagueOn)) {}
};

struct CritPlague final : CritsMore {
    CritPlague() : CritsMore(SPELL_PASSIVE::CritPlague, 4, OfConsumer(PlagueOn)) {}
};

struct AttackAddPlague final : HitBuff {
    AttackAddPlague()
        : HitBuff(SPELL_PASSIVE::AttackAddPlague, BUFF_TYPE::UndeadPlague, WithSpell(SPELL_ACTIVE::Attack)) {
        // Sets both what is given and the number in the description, so the two cannot drift
        // apart.
        Stacks(2);
        FollowsPlagueUpgrade();
    }
};

struct KillGold final : BaseSpellPassive {
    KillGold() : BaseSpellPassive(SPELL_PASSIVE::KillGold, {15, 1}) {}

    void OnTriggerMapObjectEvent(int, BaseUnit& unit, EVENT event, const MapObjectEventParams& params) const override {
        // GetVictim gives null for events other than a kill by this unit, so the pointer test is
        // also the event filter. The victim's data can still be read although it has left the map.
        if (const BaseUnit* victim = GetVictim(event, params)) {
            // A base sum and one part for each level: a victim of level 4 pays 15 + 4 * 1 = 19.
            PayOwner(unit, GAME_RESOURCE::Gold, GetNumber(0, 0) + victim->DataVariable().Level * GetNumber(1, 0));
        }
    }
};

struct DeadKnowledge final : BaseSpellPassive {
    DeadKnowledge() : BaseSpellPassive(SPELL_PASSIVE::DeadKnowledge, {10}) {}

    void OnTriggerMapObjectEvent(int, BaseUnit& unit, EVENT event, const MapObjectEventParams&) const override {
        // Paid to the owner of the unit that died, whatever killed it; the event's further data is
        // not looked at.
        if (event == EVENT::Dead) PayOwner(unit, GAME_RESOURCE::Knowledge, GetNumber(0, 0));
    }
};

// ---- Skeletons ----

struct SkeletonRage final : BaseSpellPassive {
    SkeletonRage() : BaseSpellPassive(SPELL_PASSIVE::SkeletonRage, {20}) {}

    ActionAttempt OnTriggerAttemptAttack(int level, const Params& params) const override {
        // Without a target the carrier pays nothing either, as both halves are left out.
        if (!params.Consumer) return {};
        // The carrier is both source and patient of this first harm. The target then takes the
        // same number, so 20 is the price as well as the gain.
        ActionAttempt attempt = Harm(params.Producer, params.Producer, DAMAGE_TYPE::Physic, GetNumber(0, level));
        attempt.Add(Harm(params.Producer, *params.Consumer, DAMAGE_TYPE::Physic, GetNumber(0, level)));
        return attempt;
    }
};

struct Crossbow final : AttributeTerm {
    // The number list is empty because the term is written out in GetTerm; GetNumber has nothing
    // to return here.
    Crossbow() : AttributeTerm(SPELL_PASSIVE::Crossbow, AttackTime, {}) {}

    int GetTerm(int, const BaseUnit& unit) const override {
        // The first movement point spent costs the whole term, upgrade included. Standing still
        // gives 1 further attack, or 2 with the upgrade.
        if (unit.DataVariable().UsedMovePoint > 0) return 0;
        return unit.CheckUpgradeSpe(SkeletonArcher_CrossBow_Up) ? 2 : 1;
    }
};

// ---- Spectre ----

struct SpectreInvisible final : TurnStartBuff {
    SpectreInvisible() : TurnStartBuff(SPELL_PASSIVE::SpectreInvisible, BUFF_TYPE::SpectreInvisible, CanHide) {
        // Each upgrade swaps in its own variant of the buff; without them the plain one is given.
        // The gate is the same for all of them.
        m_Buff.ByUpgrade = {{Spectre_SpectreInvisible_Reg, BUFF_TYPE::SpectreInvisibleReg},
                            {Spectre_SpectreInvisible_Vision, BUFF_TYPE::SpectreInvisibleVision}};
    }

    ActionAttempt OnTriggerAttemptTurnEnd(int level, const Params& params) const override {
        if (!params.Producer.CheckUpgradeSpe(Spectre_SpectreInvisible_TurnEnd)) return {};
        // Going through the turn-start hook keeps the CanHide gate and the choice of buff. The
        // gate is asked anew, so an enemy who stands next to the unit by now prevents it.
        return OnTriggerAttemptTurnStart(level, params);
    }
};

struct SpectreSilence final : HitBuff {
    // The gate leaves out counter-attacks and the player's own units, but an ally's unit can be
    // silenced.
    SpectreSilence() : HitBuff(SPELL_PASSIVE::SpectreSilence, BUFF_TYPE::SpectreSilence, CheckActiveAttackEnemyBuff) {}
};

// ---- Vampire ----

struct VampireAttack final : HitBuff {
    VampireAttack() : HitBuff(SPELL_PASSIVE::VampireAttack, BUFF_TYPE::VampireAttack, Always) {
        // The constructor of HitBuff takes no numbers, so the healing is set here. It has nothing
        // to do with the stacks, which GetStack decides.
        m_Number = {Scaled(30)};
        m_Buff.ByUpgrade = {{Vampire_VampireAttack_Defend, BUFF_TYPE::VampireAttackDefend}};
    }

    ActionAttempt OnTriggerAttemptAttack(int level, const Params& params) const override {
        // Stands before both halves, so a blow on something that is no unit brings neither the
        // buff nor the healing.
        if (!UnitOf(params.Consumer)) return {};
        const BaseUnit& vampire = params.Producer;
        // The qualified call runs the shape's own version; an unqualified one would call this
        // override again without end. It brings the buff, to which the healing is added.
        ActionAttempt attempt = HitBuff::OnTriggerAttemptAttack(level, params);
        attempt.Add(
            Healing(vampire, vampire, GetNumber(0, level) + Speciality(vampire, Vampire_VampireAttack_Heal, level)));
        return attempt;
    }
    // The receiver is not needed: the upgrade belongs to the attacker, which is the producer in
    // this hook.
    int GetStack(const Params& params, const BaseUnit&) const override {
        return params.Producer.CheckUpgradeSpe(Vampire_VampireAttack_Double) ? 2 : 1;
    }
};

// ---- Zombie ----

struct ZombieReg final : AttributeTerm {
    ZombieReg() : AttributeTerm(SPELL_PASSIVE::ZombieReg, Regenaration, {1}) {}

    int GetTerm(int, const BaseUnit& unit) const override {
        // One point for each percent of health lost: at 70 percent the term is 30, at full health
        // 0.
        return GetNumber(0, 0) * (100 - unit.GetCurrentHealthPercent());
    }
};

struct DecayBody final : Miasma {
    DecayBody() : Miasma(SPELL_PASSIVE::DecayBody, BUFF_TYPE::UndeadPlague) {
        // Number 0 is the base count of stacks that GetStack starts from, before any upgrade.
        m_Number = {2};
        FollowsPlagueUpgrade();
    }

    int GetRadius(const BaseUnit& zombie) const override {
        // The upgrade widens the reach from the cells next to the carrier to a radius of 2.
        return zombie.CheckUpgradeSpe(Zombie_DecayBody_Range) ? 2 : 1;
    }
    int GetStack(const Params& params, const BaseUnit& receiver) const override {
        // GetStack is not told the passive's level, yet the upgrades need one, so it is read from
        // the carrier's attributes.
        const int level = params.Producer.GetAttribute(GAME_ATTRIBUTE::SpellLevel);
        const int stack = GetNumber(0, 0) + Speciality(params.Producer, Zombie_DecayBody_Plague, level);
        if (!receiver.CheckBuffEffect(BUFF_EFFECT::Plague)) return stack;
        return stack + Speciality(params.Producer, Zombie_DecayBody_First, level);
    }
};

// ---- Reaper ----

struct ReaperKill final : KillBuff {
    ReaperKill() : KillBuff(SPELL_PASSIVE::ReaperKill, BUFF_TYPE::ReaperKill) {
        // Number 0 is the healing for a kill; the stacks are those of KillBuff, one by default.
        m_Number = {Scaled(100)};
        m_Buff.ByUpgrade = {{Reaper_ReaperKill_Stack, BUFF_TYPE::ReaperKillUp}};
    }

    ActionAttempt OnTriggerAttemptKill(int level, const Params& params) const override {
        const BaseUnit& reaper = params.Producer;
        // Calls the shape by name so that the buff is still given; without this line the override
        // would leave only the healing.
        ActionAttempt attempt = KillBuff::OnTriggerAttemptKill(level, params);
        attempt.Add(Healing(reaper, reaper, GetNumber(0, level) + Speciality(reaper, Reaper_ReaperKill_Heal, level)));
        return attempt;
    }
};

// ---- Heroes ----

struct PlagueKnight final : DealsMore {
    PlagueKnight() : DealsMore(SPELL_PASSIVE::PlagueKnight, Scaled(2), OfConsumer(PlagueOn)) {}

    // The other half of the passive: DealsMore looks at plague on the target, this hook at plague
    // on the attacker. An attacker that is no unit changes nothing. With number 0 at 2, three
    // stacks give -6.
    Fix OnTriggerDamageFixRateConsumer(int level, const ActionAttemptHealth& attempt) const override {
        const BaseUnit* attacker = UnitOf(attempt.Producer);
        return attacker ? -GetNumber(0, level) * PlagueOn(*attacker) : 0;
    }
};

// The healthy catch twice as much.
struct PlagueLife final : HitBuff {
    PlagueLife() : HitBuff(SPELL_PASSIVE::PlagueLife, BUFF_TYPE::UndeadPlague, WithSpell(SPELL_ACTIVE::Attack)) {
        m_Number = {3};
        FollowsPlagueUpgrade();
    }

    int GetStack(const Params&, const BaseUnit& receiver) const override {
        // A receiver that already bears plague gets 3 stacks, one without it 6.
        return GetNumber(0, 0) * (receiver.CheckBuffEffect(BUFF_EFFECT::Plague) ? 1 : 2);
    }
};

// Whom the carrier kills rises as its skeleton, ready to act once the buff is full. A blow's buffs come after its
// deaths, so the kill that fills the buff still raises an idle one.
struct UndeadArmy final : KillBuff {
    UndeadArmy() : KillBuff(SPELL_PASSIVE::UndeadArmy, BUFF_TYPE::UndeadArmy) {}

    void OnTriggerMapObjectEvent(int, BaseUnit& unit, EVENT event, const MapObjectEventParams& params) const override {
        const BaseUnit* victim = GetVictim(event, params);
        // Other events end here, so nothing below runs without a victim.
        if (!victim) return;
        UnitDataMapCreate data = ServantOf(unit, "SkeletonWarrior");
        // The skeleton gets its items from the carrier, not from the victim.
        data.ArrayItem = CopySummonItems(unit);
        // The victim is off the map but still knows its cell, and that is where the skeleton
        // rises. The result can be null, hence the test in the next step.
        BaseUnit* skeleton = RaiseUnit(unit, victim->GetRowCol(), data, RISE_AFTER_KILL);
        // Below a full stack the skeleton's turn is ended at once, so it stands idle; at a full
        // stack its turn is left open.
        if (skeleton && !HasFullStack(unit, BUFF_TYPE::UndeadArmy)) skeleton->SetTurnOver(true);
    }
};

// A stack for each tomb within number 0 cells.
struct BoneShield final : BaseSpellPassive {
    BoneShield() : BaseSpellPassive(SPELL_PASSIVE::BoneShield, {3}) { m_WordBuff = BUFF_TYPE::BoneShield; }

    ActionAttempt OnTriggerAttemptTurnEnd(int level, const Params& params) const override {
        const auto tombs = std::ranges::count_if(Disc(params.Producer.GetRowCol(), GetNumber(0, 0)), HasTomb);
        // Without a tomb there is no attempt at all, rather than one with a count of 0.
        if (tombs == 0) return {};
        // Counted anew at each turn end; two tombs within 3 cells ask for 2 stacks. The cast is
        // there because the algorithm returns a wider signed type.
        return GetAttemptBuff(params.Producer, params.Producer, level, BUFF_TYPE::BoneShield, static_cast<int>(tombs));
    }
};

struct GhostReset final : BaseSpellPassive {
    GhostReset() : BaseSpellPassive(SPELL_PASSIVE::GhostReset) {}

    void OnTriggerMapObjectEvent(int, BaseUnit& unit, EVENT event, const MapObjectEventParams&) const override {
        // Resets the cooldowns of all its spells at once, whichever spell made the kill and in
        // whosever turn.
        if (event == EVENT::Kill) unit.SetAllSpellCoolDown(0);
    }
};

// A target without a visible friend beside it takes a critical hit.
struct GhostSingleAttack final : BaseSpellPassive {
    GhostSingleAttack() : BaseSpellPassive(SPELL_PASSIVE::GhostSingleAttack) {}

    Fix OnTriggerCritFixRateProducer(int, const ActionAttemptHealth& attempt) const override {
        const BaseUnit* target = UnitOf(attempt.Consumer);
        if (!target) return {};
        const auto holdsFriend = [&](RowCol cell) {
            // Friends are judged from the target's side, not the attacker's. The last argument
            // leaves out invisible ones, so an unseen friend does not spoil the critical hit.
            return HelperMap::IsTileHaveFriendUnit(target->Team(), cell, false);
        };
        // A single friend is enough to lose the whole bonus; there is nothing between 100 and 0.
        return CountAround(target->GetRowCol(), 1, holdsFriend) == 0 ? 100 : 0;
    }
};

}  // namespace

void RegisterUndead(ManagerSpellPassive& registry) {
    // Passives of units and heroes go through Add, the two others through AddItems below. A type
    // missing from both lists is not registered by this function.
    registry.Add<AttackPlague, DefendPlague, CritPlague, AttackAddPlague, SkeletonRage, Crossbow, SpectreInvisible,
                 SpectreSilence, VampireAttack, ZombieReg, DecayBody, ReaperKill, PlagueKnight, PlagueLife, UndeadArmy,
                 BoneShield, GhostReset, GhostSingleAttack>();
    registry.AddItems<KillGold, DeadKnowledge>();
}

}  // namespace passive
