// The passives of the heroes who belong to no race.

#include "buffs/ManagerBuff.h"
#include "spells/ManagerSpellActive.h"
#include "spells/ManagerSpellPassive.h"
#include "spells/SpellFamilies.h"
#include "spells/framework/Summon.h"
#include "spells/passive/Shapes.h"

namespace passive {
namespace {

using enum GAME_ATTRIBUTE;

// ---- Archers ----

struct FullCrit final : CritsMore {
    // OfConsumer gives 1 for an unhurt unit and 0 for a wounded one. A target that is not a unit
    // also gives 0, even at full health.
    FullCrit() : CritsMore(SPELL_PASSIVE::FullCrit, 100, OfConsumer(IsUnhurt)) {}
};

struct ShootAddMove final : AttackBuff {
    // InOwnTurn keeps attacks made during another player's turn from adding movement.
    ShootAddMove() : AttackBuff(SPELL_PASSIVE::ShootAddMove, BUFF_TYPE::ShootAddMove, InOwnTurn) {}
};

// Against the slower; and harder against those of less than half its speed.
struct ShootMinusDefend final : BaseSpellPassive {
    ShootMinusDefend() : BaseSpellPassive(SPELL_PASSIVE::ShootMinusDefend) { m_WordBuff = BUFF_TYPE::ShootMinusDefend; }

    ActionAttempt OnTriggerAttemptAttack(int level, const Params& params) const override {
        // This gate also makes sure that the consumer exists and is a unit, which the lines below
        // rely on when they dereference it.
        if (!CheckActiveAttackEnemyBuff(params)) return {};
        // Both speeds are the MovePoint attribute, not the points left this turn, so having walked
        // already does not change the outcome.
        const int speed = params.Producer.GetAttribute(MovePoint);
        const int preySpeed = params.Consumer->GetAttribute(MovePoint);
        // Equal speed is not enough.
        if (speed <= preySpeed) return {};
        // The doubled speed must be exceeded, not just reached. Against a prey of 3, a speed of 6
        // gives the plain buff and 7 the stronger one. Against a prey of 0, the stronger one is
        // given at once.
        const BUFF_TYPE buff = speed > 2 * preySpeed ? BUFF_TYPE::ShootMinusDefendUp : BUFF_TYPE::ShootMinusDefend;
        return GetAttemptBuff(params.Producer, *params.Consumer, level, buff);
    }
};

struct CowboyBullet final : TurnStartBuff {
    CowboyBullet() : TurnStartBuff(SPELL_PASSIVE::CowboyBullet, BUFF_TYPE::CowboyBullet, Always) {}
};

// ---- Pirate ----

struct PirateBlood final : HitBuff {
    PirateBlood() : HitBuff(SPELL_PASSIVE::PirateBlood, BUFF_TYPE::PirateBlood, WithSpell(SPELL_ACTIVE::Attack)) {}
};

struct PirateGold final : BaseSpellPassive {
    PirateGold() : BaseSpellPassive(SPELL_PASSIVE::PirateGold, {25}) {}

    // Pays 25 gold for a killed unit at every level of the passive. GetVictim answers null for
    // other events and for victims that are not units, so a destroyed building pays nothing. Whose
    // turn it is does not matter.
    void OnTriggerMapObjectEvent(int, BaseUnit& unit, EVENT event, const MapObjectEventParams& params) const override {
        if (GetVictim(event, params)) PayOwner(unit, GAME_RESOURCE::Gold, GetNumber(0, 0));
    }
};

// ---- Old man and priest ----

struct MoraleHit final : BaseSpellPassive {
    MoraleHit() : BaseSpellPassive(SPELL_PASSIVE::MoraleHit, {20}) {}

    // Answers only a plain Attack, and only for the main consumer: further targets in ListConsumer
    // lose no morale.
    ActionAttempt OnTriggerAttemptAttack(int level, const Params& params) const override {
        if (params.TriggerSpell != SPELL_ACTIVE::Attack || !UnitOf(params.Consumer)) return {};
        // Health stays untouched, as the amount for it is 0 in both attempts. The number goes in
        // as the morale part, so with 20 the target loses 20 and the attacker gains 20.
        ActionAttempt attempt = Harm(params.Producer, *params.Consumer, DAMAGE_TYPE::Holy, 0, GetNumber(0, level));
        attempt.Add(Healing(params.Producer, params.Producer, 0, GetNumber(0, level)));
        return attempt;
    }
};

struct MoraleDefend final : BaseSpellPassive {
    MoraleDefend() : BaseSpellPassive(SPELL_PASSIVE::MoraleDefend, {10}) {
        m_Attributes = {Regenaration, DefendMelee, DefendRange};
    }

    // The attribute is ignored because the three in m_Attributes get the same bonus: a morale of
    // 80 gives 8 to each.
    Fix OnTriggerGetAttribute(int, const BaseUnit& unit, GAME_ATTRIBUTE) const override {
        return unit.GetCurrentMorale() / GetNumber(0, 0);
    }
};

struct PriestMorale final : Comfort {
    PriestMorale() : Comfort(SPELL_PASSIVE::PriestMorale, 30) {}
};

// ---- Black robot ----

struct BlackRobotDamage final : SweepBuff {
    // Strangers are told by player, not by team. Units of an allied player that are caught in the
    // attack get the buff too, while the robot's own player is spared.
    BlackRobotDamage()
        : SweepBuff(SPELL_PASSIVE::BlackRobotDamage, BUFF_TYPE::BlackRobotDamage, InOwnTurn, WHOM::Strangers) {}
};

// ---- Angels ----

struct AngelNoHeal final : SweepBuff {
    // Everybody includes friends: whoever is a unit among the targets gets the buff, whatever its
    // team.
    AngelNoHeal() : SweepBuff(SPELL_PASSIVE::AngelNoHeal, BUFF_TYPE::AngelNoHeal, InOwnTurn, WHOM::Everybody) {}
};

struct AngelSlow final : SweepBuff {
    AngelSlow() : SweepBuff(SPELL_PASSIVE::AngelSlow, BUFF_TYPE::AngelSlow, InOwnTurn, WHOM::Everybody) {}
};

// A plain attack earns the charge that the next attacking skill spends, and the other way round.
class Alternation : public BaseSpellPassive {
public:
    // Each charge is named after the action that spends it, not the one that earns it: forAttack
    // is used up by a plain attack, forSkill by a skill.
    Alternation(SPELL_PASSIVE id, SpellNumbers numbers, BUFF_TYPE forAttack, BUFF_TYPE forSkill)
        : BaseSpellPassive(id, std::move(numbers)), m_ForAttack(forAttack), m_ForSkill(forSkill) {}

    void OnTriggerMapObjectEvent(int, BaseUnit& unit, EVENT event, const MapObjectEventParams& params) const override {
        const std::optional<SPELL_ACTIVE> used = GetUsedSpell(event, params);
        // Runs after the spell, so the charge still counts for the action that spends it. What the
        // same action earned is the other buff and stays. A spell that is not an attack spell
        // spends nothing.
        if (used && ManagerSpellActive::Instance().GetInfo(*used).IsAttackSpell) unit.RemoveBuffByType(SpentBy(*used));
    }

protected:
    BUFF_TYPE SpentBy(SPELL_ACTIVE spell) const { return spell == SPELL_ACTIVE::Attack ? m_ForAttack : m_ForSkill; }

    // The mirror image of SpentBy: Attack earns m_ForSkill, and whatever is not Attack earns
    // m_ForAttack. Changing one of the two methods alone would let an action spend the charge it
    // has just earned.
    ActionAttempt Earn(int level, const Params& params, int stack = 1) const {
        const BUFF_TYPE charge = params.TriggerSpell == SPELL_ACTIVE::Attack ? m_ForSkill : m_ForAttack;
        return GetAttemptBuff(params.Producer, params.Producer, level, charge, stack);
    }

private:
    BUFF_TYPE m_ForAttack;
    BUFF_TYPE m_ForSkill;
};

struct AngelPower final : Alternation {
    AngelPower()
        : Alternation(SPELL_PASSIVE::AngelPower, {Scaled(30), Scaled(60)}, BUFF_TYPE::AngelPowerAttack,
                      BUFF_TYPE::AngelPowerSpell) {}

    // Only a kill earns a charge, but an attacking spell spends one whether it kills or not.
    ActionAttempt OnTriggerAttemptKill(int level, const Params& params) const override { return Earn(level, params); }
};

struct AngelAddAttack final : Alternation {
    AngelAddAttack()
        : Alternation(SPELL_PASSIVE::AngelAddAttack, {Scaled(4), Scaled(8), 6}, BUFF_TYPE::AngelAddAttackAttack,
                      BUFF_TYPE::AngelAddAttackSpell) {}

    // Earns one stack for each unit hit, so an attack on three units and a building earns 3.
    // Attacks outside its own turn earn none.
    ActionAttempt OnTriggerAttemptAttack(int level, const Params& params) const override {
        if (!InOwnTurn(params)) return {};
        return Earn(level, params, static_cast<int>(std::ranges::count_if(params.ListConsumer, UnitOf)));
    }
};

// With its charge, a blow leaps on from enemy to neighbouring enemy, number 0 times.
struct AngelTargetSpread final : Alternation {
    AngelTargetSpread()
        : Alternation(SPELL_PASSIVE::AngelTargetSpread, {Scaled(3)}, BUFF_TYPE::AngelTargetSpreadAttack,
                      BUFF_TYPE::AngelTargetSpreadSpell) {}

    ActionAttempt OnTriggerAttemptKill(int level, const Params& params) const override { return Earn(level, params); }

    // Returns the targets beyond the aimed one. It needs the charge that this very spell spends: a
    // plain attack needs the one earned by a kill with a skill. The charge is removed only after
    // the spell, so it can still be found here.
    ObjectList OnTriggerGetAllTargets(SPELL_ACTIVE spell, const BaseUnit& unit, RowCol aim,
                                      SPELL_TARGET_TYPE) const override {
        const BaseSpellActive& used = ManagerSpellActive::Instance().GetSpell(spell);
        if (!used.Info().IsAttackSpell || !IsOwnTurn(unit) || !unit.CheckBuff(SpentBy(spell))) return {};

        // Kept so that the chain cannot leap back onto the target that is hit anyway.
        const BaseMapObject* first = used.GetTargetSingle(unit, aim);
        // This trigger is handed no level, so it is read from the unit.
        const int leaps = GetNumber(0, unit.GetAttribute(SpellLevel));
        ObjectList chain;
        const auto isFresh = [&](const BaseMapObject* enemy) {
            return enemy != first && !enemy->AsUnit()->IsInvisible() && std::ranges::count(chain, enemy) == 0;
        };
        // Each leap starts from the last enemy reached, the first one from the aimed cell, and
        // takes the first fresh enemy in the order of the ring without trying other routes. If B
        // stands by the aim, C by B and nobody else is near, the chain is B, C and ends there even
        // with 3 leaps allowed.
        while (std::ssize(chain) < leaps) {
            const ObjectList enemies = EnemiesOn(Ring(chain.empty() ? aim : chain.back()->GetRowCol()), unit.Team());
            const auto next = std::ranges::find_if(enemies, isFresh);
            if (next == enemies.end()) break;
            chain.push_back(*next);
        }
        return chain;
    }
};

// ---- Demon ----

// In its own turn, a victim that had no more health than the demon has now rises as its servant, with 1 health. From
// number 0 of health on, the demon's servants can act at once.
struct KillRecruit final : BaseSpellPassive {
    KillRecruit() : BaseSpellPassive(SPELL_PASSIVE::KillRecruit, {1000}) {}

    static constexpr int DESPERATE_HEALTH = 9;  // this close to death it raises whomever it kills

    void OnTriggerMapObjectEvent(int, BaseUnit& unit, EVENT event, const MapObjectEventParams& params) const override {
        const BaseUnit* victim = GetVictim(event, params);
        if (!victim || !IsOwnTurn(unit) || victim->Team() == unit.Team() || IsHero(*victim)) return;
        const int health = unit.GetCurrentHealth();
        // A demon with 200 health raises a victim whose Health attribute is 200, but not one with
        // 201. At 9 health or less the comparison is skipped.
        if (health > DESPERATE_HEALTH && victim->GetAttribute(Health) > health) return;

        UnitDataMapCreate data = ServantOf(unit, victim->Info().UnitType);
        // The servant keeps the level of the victim instead of starting from the default of a new
        // unit.
        data.Level = victim->DataVariable().Level;
        BaseUnit* servant = RaiseUnit(unit, victim->GetRowCol(), data, RISE_AFTER_KILL);
        if (!servant) return;
        servant->SetHealth(1);
        // Ends the servant's turn at once: at 999 health of the demon it has to wait, at 1000 it
        // may act.
        if (health < GetNumber(0, 0)) servant->SetTurnOver(true);
    }
};

// The health of its items counts twice and their defence not at all. Each attack heals it by number 0 percent of its
// health, and by as much the friend within number 1 cells who needs it most.
struct HealthEquipment final : BaseSpellPassive {
    HealthEquipment() : BaseSpellPassive(SPELL_PASSIVE::HealthEquipment, {Scaled(8), 3}) {
        m_Attributes = {Health, DefendMelee, DefendRange};
    }

    Fix OnTriggerGetAttributeSpe(int, const BaseUnit& unit, GAME_ATTRIBUTE attribute) const override {
        return SumOverItems(unit, attribute);
    }
    Fix OnTriggerGetAttribute(int, const BaseUnit& unit, GAME_ATTRIBUTE attribute) const override {
        return -SumOverItems(unit, attribute);
    }

    ActionAttempt OnTriggerAttemptAttack(int level, const Params& params) const override {
        const BaseUnit& demon = params.Producer;
        const float share = static_cast<float>(GetNumber(0, level)) / 100;
        // Measured by the full Health attribute, not by what is left, and cut to a whole number.
        // With number 0 at 8 and 210 Health this is 16.8, so 16.
        const int amount = static_cast<int>(share * static_cast<float>(demon.GetAttribute(Health)));
        ActionAttempt attempt = Healing(demon, demon, amount);

        std::vector<const BaseUnit*> wounded = UnitsOn(Ring(demon.GetRowCol(), GetNumber(1, 0)));
        // Friends are told by team, so units of allied players can be healed too. Unhurt ones go,
        // or the healing could be spent on somebody who needs none.
        std::erase_if(wounded, [&](const BaseUnit* unit) { return unit->Team() != demon.Team() || IsUnhurt(*unit); });
        // The minimum of an empty list is undefined, so this check has to stay. Need is judged by
        // percentage: 60 of 300 health comes before 50 of 100.
        if (!wounded.empty())
            attempt.Add(Healing(demon, *std::ranges::min(wounded, {}, &BaseUnit::GetCurrentHealthPercent), amount));
        return attempt;
    }
};

// ---- Paladin ----

// Its heal hands its own blessings on. One that does not stack is not renewed.
struct SuperPaladin final : BaseSpellPassive {
    SuperPaladin() : BaseSpellPassive(SPELL_PASSIVE::SuperPaladin) {}

    ActionAttempt OnTriggerAttemptAttack(int, const Params& params) const override {
        if (params.TriggerSpell != SPELL_ACTIVE::Heal || !UnitOf(params.Consumer)) return {};
        // Read once before the loops, so every patient is offered the same blessings.
        const std::vector<UnitGameBuff> blessings = GetLooseBuffs(params.Producer, BUFF_KIND::Positive);
        ActionAttempt attempt;
        for (const BaseMapObject* patient : params.ListConsumer) {
            for (const UnitGameBuff& buff : blessings) {
                if (ManagerBuff::Instance().GetMaxStack(buff.BuffType) == 1 && patient->CheckBuff(buff.BuffType))
                    continue;
                // Passes on the level and stacks that the blessing has on the paladin, not the
                // level of this passive.
                attempt.Add(GetAttemptBuff(params.Producer, *patient, buff.Level, buff.BuffType, buff.Stack));
            }
        }
        return attempt;
    }
};

// What it does for a friend also reaches itself and the unit that bears its sign.
struct PaladinSignRange final : BaseSpellPassive {
    PaladinSignRange() : BaseSpellPassive(SPELL_PASSIVE::PaladinSignRange) {}

    static bool IsSpread(SPELL_ACTIVE spell, SPELL_TARGET_TYPE type) {
        using enum SPELL_TARGET_TYPE;
        // Three spells are kept to their own target although they may be aimed at a friend.
        return (type == UnitFriend || type == UnitFriendInjury) && spell != SPELL_ACTIVE::TimeControl &&
               spell != SPELL_ACTIVE::TimeTrick && spell != SPELL_ACTIVE::PaladinSign;
    }

    ObjectList OnTriggerGetAllTargets(SPELL_ACTIVE spell, const BaseUnit& unit, RowCol,
                                      SPELL_TARGET_TYPE type) const override {
        if (!IsSpread(spell, type)) return {};
        // The bearer must belong to the same player, not merely to the same team. The search ends
        // at the first one found; without a bearer, only the paladin is added.
        for (const BaseUnit* other : MapGame::Current().Units()) {
            if (other->PlayerIndex() == unit.PlayerIndex() && other->CheckBuffEffect(BUFF_EFFECT::PaladinSign))
                return {&unit, other};
        }
        return {&unit};
    }
};

// ---- Conjurer ----

struct MageCreatorSoul final : KillBuff {
    // The 1 is there to reach the gate argument, and Stacks replaces it with 4 at once. The gate
    // refuses kills among the owner's own units.
    MageCreatorSoul() : KillBuff(SPELL_PASSIVE::MageCreatorSoul, BUFF_TYPE::MageCreatorSoul, 1, OnAnotherPlayer) {
        Stacks(4);
    }
};

}  // namespace

// Alternation is not listed, as it is just the common base of three angel passives and has no id
// of its own.
void RegisterNatureHeroes(ManagerSpellPassive& registry) {
    registry.Add<FullCrit, ShootAddMove, ShootMinusDefend, CowboyBullet, PirateBlood, PirateGold, MoraleHit,
                 MoraleDefend, PriestMorale, BlackRobotDamage, AngelNoHeal, AngelSlow, AngelPower, AngelAddAttack,
                 AngelTargetSpread, KillRecruit, HealthEquipment, SuperPaladin, PaladinSignRange, MageCreatorSoul>();
}

}  // namespace passive
