// The skills of the Human units.

#include <algorithm>

#include "game/GameManagerAnimation.h"
#include "game/MyGameManager.h"
#include "map/HelperMap.h"
#include "map/MapGame.h"
#include "objects/BaseElement.h"
#include "objects/BaseUnit.h"
#include "spells/ManagerSpellActive.h"
#include "spells/SpellFamilies.h"
#include "spells/active/Skill.h"
#include "spells/framework/SpellDisplay.h"

namespace active {
namespace {

using enum SPELL_TARGET_TYPE;
using enum UPGRADE_UNIT_SPE;

// ---- Warrior ----

struct ShieldBash final : Strike {
    ShieldBash() : Strike(SPELL_ACTIVE::ShieldBash, 4, Spe1, {Scaled(120)}) {
        m_DamageRate = Number(0) + Upgrade(Warrior_ShieldBash_Damage);
        m_MoraleConstant = Upgrade(Warrior_ShieldBash_Morale);
        m_CoolDownBonus = -Upgrade(Warrior_ShieldBash_CoolDown);
        // No plain buff is given, so the move buff comes with the upgrade alone.
        m_Buff.ByUpgrade = {{Warrior_ShieldBash_Move, BUFF_TYPE::ShieldBashMove}};
        // The victim does not get to strike back.
        m_CanBeCountered = false;
        m_SpellAudio = {"Human/Sound_Human_ShieldBash", 0.2f};
    }
};

struct ShieldUp final : Stance {
    // The cooldown is 0, so it is the attack it needs and the end of the turn that limit this
    // stance.
    ShieldUp() : Stance(SPELL_ACTIVE::ShieldUp, 0, BUFF_TYPE::ShieldUp) {
        m_Info.NeedAttackTime = m_Info.IsEndSpell = true;
        m_Info.Animation = Spe2;
    }
};

struct Reorganize final : Remedy {
    Reorganize() : Remedy(SPELL_ACTIVE::Reorganize, Self, 3, Spe2, {Scaled(150), 50}) {
        // It is cast on the warrior himself, and so it must not be counted among the attacks,
        // though it does end his turn.
        m_Info.IsAttackSpell = false;
        m_Info.IsEndSpell = true;
    }
};

// ---- Archer ----

struct AimShoot final : Strike {
    AimShoot() : Strike(SPELL_ACTIVE::AimShoot, 4, Spe1, {Scaled(130)}) {
        // Each of the five upgrades feeds a different field: rate, critical chance, morale,
        // cooldown and buff. They can therefore be combined without touching one another.
        m_DamageRate = Number(0) + Upgrade(Archer_AimShoot_Damage);
        m_CritBonus = Upgrade(Archer_AimShoot_Crit);
        m_MoraleConstant = Upgrade(Archer_AimShoot_Morale);
        m_CoolDownBonus = -Upgrade(Archer_AimShoot_CoolDown);
        m_Buff.ByUpgrade = {{Archer_AimShoot_Defend, BUFF_TYPE::AimShootDefend}};
    }
};

struct KillShoot final : Strike {
    // Number 0 is the health limit, so the rate has to be pointed at number 1.
    KillShoot() : Strike(SPELL_ACTIVE::KillShoot, 2, Spe1, {30, 300}) { m_DamageRate = Number(1); }

    bool GetSpellCanAttack(const BaseUnit& producer, const BaseUnit& consumer) const override {
        // The limit is a percentage and is included: a target at 30 percent can be shot, one at 31
        // cannot. It is read at level 0 and does not scale.
        return Strike::GetSpellCanAttack(producer, consumer) && consumer.GetCurrentHealthPercent() <= GetNumber(0, 0);
    }
};

// ---- Barbarian ----

struct Swipe final : Strike {
    Swipe() : Strike(SPELL_ACTIVE::Swipe, 4, Spe1, {Scaled(80)}) {
        // The area adds the cells beside the target, and GetAttempt below counts the hits made
        // there too.
        m_Area = BesideTarget();
        m_DamageRate = Number(0) + Upgrade(Barbarian_Swipe_Damage);
        m_CoolDownBonus = -Upgrade(Barbarian_Swipe_CoolDown);
        m_Buff.ByUpgrade = {{Barbarian_Swipe_Defend, BUFF_TYPE::SwipeDefend}};
        m_SpellAudio = {"Human/Sound_Human_Swipe", 0.2f};
    }

    // The crit upgrade has two values: index 0 is the health limit in percent, index 1 the extra
    // chance. A target that is not a unit has no such percentage and gets the usual rate. The null
    // test must stay in front of the health query.
    int GetCritRate(const SpellHit& hit) const override {
        const auto upgrade = [&](int index) { return Speciality(hit.Caster, Barbarian_Swipe_Crit, hit.Level, index); };
        const BaseUnit* target = hit.Target.AsUnit();
        const bool isWeak = target && target->GetCurrentHealthPercent() <= upgrade(0);
        return Strike::GetCritRate(hit) + (isWeak ? upgrade(1) : 0);
    }

    // Upgraded, every enemy that it hits gives the barbarian health or morale.
    ActionAttempt GetAttempt(const BaseUnit& unit, Aim cell) const override {
        // The base attempt is built first, because the reward depends on how many it hits.
        ActionAttempt attempt = Strike::GetAttempt(unit, cell);
        if (!unit.CheckUpgradeSpe(Barbarian_Swipe_Health) && !unit.CheckUpgradeSpe(Barbarian_Swipe_Morale))
            return attempt;

        // Counted before the caster's own entry is added, or the healing could be counted as a
        // hit. With three hits and a value of 10, the barbarian gets 30.
        const int hits = static_cast<int>(attempt.ListHealth.size());
        const int level = unit.GetAttribute(GAME_ATTRIBUTE::SpellLevel);
        // One of the two upgrades is enough to get here, so Speciality has to give 0 for the one
        // that is lacking.
        attempt.Add(HealCaster(unit, hits * Speciality(unit, Barbarian_Swipe_Health, level),
                               hits * Speciality(unit, Barbarian_Swipe_Morale, level)));
        return attempt;
    }
};

// ---- Assassin ----

struct Assassinate final : Hiding {
    Assassinate() : Hiding(SPELL_ACTIVE::Assassinate, 3, BUFF_TYPE::Assassinate) {
        // Three separate upgrades, each with its own buff in place of the plain one passed to
        // Hiding.
        m_Buff.ByUpgrade = {{Assassin_Assassinate_Move, BUFF_TYPE::AssassinateMove},
                            {Assassin_Assassinate_Reg, BUFF_TYPE::AssassinateReg},
                            {Assassin_Assassinate_Damage, BUFF_TYPE::AssassinateDamage}};
    }
};

// A plain blow with number 0 on top.
struct Stab : Strike {
    Stab(SPELL_ACTIVE id, int coolDown, SpellNumber damage) : Strike(id, coolDown, Spe1, {damage}) {
        // The rate is fixed at 100, so number 0 is free to serve as flat damage on top.
        m_DamageRate = 100;
        m_DamageConstant = Number(0);
        m_SpellAudio = {"Human/Sound_Human_AssassinAttack2"};
    }
};

struct SneakAttack final : Stab {
    SneakAttack() : Stab(SPELL_ACTIVE::SneakAttack, 4, Scaled(50)) {}

    // Only on a unit that seems to stand alone.
    bool GetSpellCanAttack(const BaseUnit& producer, const BaseUnit& consumer) const override {
        const auto holdsGuard = [&](RowCol cell) {
            // The question is put for the victim's team, not the assassin's: a friend of the
            // victim next to it is a guard.
            return HelperMap::IsTileHaveFriendUnit(consumer.Team(), cell, false);
        };
        // The base check comes first and saves the look at the neighbours for targets that are out
        // of the question anyway. One guard next to the target is enough to forbid the attack.
        return Stab::GetSpellCanAttack(producer, consumer) && CountAround(consumer.GetRowCol(), 1, holdsGuard) == 0;
    }
};

struct Subvert final : Stab {
    // The same blow as SneakAttack with three times the number, but turned against cities and
    // without the test for guards.
    Subvert() : Stab(SPELL_ACTIVE::Subvert, 4, Scaled(150)) { m_Info.TargetType = CityEnemyHealth; }
};

struct Coerce final : Strike {
    Coerce() : Strike(SPELL_ACTIVE::Coerce, 5, Spe1, {Scaled(80), 60}) {
        // Number 1 works on morale, next to the damage from number 0. It is a plain 60 and so is
        // not marked as scaled.
        m_MoraleConstant = Number(1);
        m_SpellAudio = {"Human/Sound_Human_AssassinAttack2"};
    }
};

// ---- Paladin ----

struct JusticeHammer final : Strike {
    JusticeHammer() : Strike(SPELL_ACTIVE::JusticeHammer, 5, Spe2, {Scaled(50)}) {
        m_Info.DamageType = DAMAGE_TYPE::Holy;
        // Together with the flat amount below, this makes the damage independent of the caster's
        // attack.
        m_DamageRate = 0;
        // The damage upgrade goes into the constant here; added to the rate, it would bring the
        // caster's attack back in.
        m_DamageConstant = Number(0) + Upgrade(Paladin_Justice_Damage);
        m_CoolDownBonus = -Upgrade(Paladin_Justice_CoolDown);
        Gives(BUFF_TYPE::JusticeHammer);
        m_Buff.ByUpgrade = {{Paladin_Justice_Stun, BUFF_TYPE::JusticeHammerUp}};
        m_CanBeCountered = false;
        m_AnimationHurt = {ActiveEffect("Human/JusticeHammer", {0, -40})};
        m_SpellAudio = {"Human/Sound_Human_JusticeHammer"};
    }
};

struct BlessMove final : Charm {
    BlessMove() : Charm(SPELL_ACTIVE::BlessMove, UnitFriend, 3, Spe1, BUFF_TYPE::BlessMove) {
        m_AnimationHurt = {ActiveEffect("Human/BlessMove", {0, -40}, ConfigMap::ZORDER_UNIT)};
        m_SpellAudio = {"Human/Sound_Human_GivePower"};
    }
};

struct BlessKing final : Charm {
    BlessKing() : Charm(SPELL_ACTIVE::BlessKing, UnitFriend, 3, Spe1, BUFF_TYPE::BlessKing) {
        m_AnimationHurt = {ActiveEffect("Human/BlessKing", {0, -40}, ConfigMap::ZORDER_UNIT)};
        m_SpellAudio = {"Human/Sound_Human_GivePower"};
    }
};

struct HolyHeal final : Remedy {
    // Restricted to injured friends, so it cannot be wasted on a unit in full health, even for the
    // sake of number 1.
    HolyHeal() : Remedy(SPELL_ACTIVE::HolyHeal, UnitFriendInjury, 6, Spe1, {Scaled(150), 50}) {
        m_AnimationHurt = {ActiveEffect("Common/Heal", {0, -30}, ConfigMap::ZORDER_UNIT)};
    }
};

// ---- Balloon ----

BuffChoice BombFire() {
    // Shared by FireBomb and DeadFireBomb, so an upgrade changes the fire of the bomb and of the
    // crash alike. The plain buff comes first, then the buffs that stand in for it.
    return {BUFF_TYPE::FireBomb,
            {{Balloon_FireBomb_Damage, BUFF_TYPE::FireBombDmg}, {Balloon_FireBomb_Silence, BUFF_TYPE::FireBombSil}}};
}

struct FireBomb final : Strike {
    FireBomb() : Strike(SPELL_ACTIVE::FireBomb, 2, UNIT_ANIMATION::Attack, {Scaled(50)}) {
        m_CoolDownBonus = -Upgrade(Balloon_FireBomb_CoolDown);
        m_Buff = BombFire();
        // Must follow the line above, since it copies the plain buff out of the choice just
        // stored.
        m_WordBuff = m_Buff.Plain;
    }

    // This upgrade trades the blast for a second stack of fire.
    static bool IsDouble(const SpellHit& hit) { return hit.Caster.CheckUpgradeSpe(Balloon_FireBomb_Double); }

    // The rate drops to 0 with the double upgrade, and the buff below goes from one stack to two.
    // Both methods ask IsDouble, so the trade cannot be made by halves.
    int GetDamageRate(const SpellHit& hit) const override { return IsDouble(hit) ? 0 : Strike::GetDamageRate(hit); }
    ActionAttempt GetSpellAttemptBuff(const SpellHit& hit) const override {
        // For may be dereferenced without a test because BombFire supplies a plain buff, so there
        // is a choice even without upgrades.
        return BuffFor(hit, *m_Buff.For(hit.Caster), IsDouble(hit) ? 2 : 1);
    }
};

// The balloon crashes into its enemies. Neither walls nor hiding save them.
struct DeadFireBomb final : Strike {
    static constexpr int CRASH_DAMAGE = 999;
    static constexpr float CRASH_TIME = 0.3f;

    DeadFireBomb() : Strike(SPELL_ACTIVE::DeadFireBomb, 0, Spe1, {1, Scaled(150)}) {
        // Number 0 is the radius of the crash, so the rate is taken from number 1.
        m_DamageRate = Number(1);
        m_Buff = BombFire();
        m_AnimationHurt = {ActiveEffect("Human/DeadFireBomb")};
        m_SpellAudio = {"Human/Sound_Human_DeadFireBomb"};
    }

    // Replaces the base search with the plain disc around the cell, radius 1 by its number.
    // Without an aim the list is empty and nothing is dereferenced.
    ObjectList GetTargetAll(const BaseUnit& unit, Aim cell) const override {
        return cell ? EnemiesOn(Disc(*cell, GetNumber(0, 0)), unit.Team()) : ObjectList{};
    }

    ActionAttempt GetAttempt(const BaseUnit& unit, Aim cell) const override {
        ActionAttempt attempt = Strike::GetAttempt(unit, cell);
        // Adds the balloon's own end to the same attempt: flat holy damage with the balloon as
        // both source and victim.
        attempt.Add(GetAttemptHealth(unit, unit, ATTEMPT_HEALTH_TYPE::Damage, DAMAGE_TYPE::Holy, CRASH_DAMAGE));
        return attempt;
    }

    void AnimationAttack(BaseUnit& unit, Aim cell, const ObjectList& targets) const override {
        Strike::AnimationAttack(unit, cell, targets);
        // The balloon is hidden CRASH_TIME after the attack begins. The lambda keeps a reference,
        // so the unit must live at least that long.
        CurrentGame().After(CRASH_TIME, [&unit] { unit.SetDisplayObject(false); });
    }
};

// Exposes the hidden enemies within number 0 cells, and leaves a flare that lights the place.
struct FlareBomb final : Skill {
    FlareBomb()
        : Skill({.SpellType = SPELL_ACTIVE::FlareBomb,
                 .TargetType = TileAll,
                 .TargetTypeAI = UnitEnemy,
                 .ResultType = SPELL_RESULT_TYPE::Buff,
                 .CoolDown = 4,
                 .Range = AttackRange{1, 3},
                 .NeedAttackTime = true,
                 .Animation = UNIT_ANIMATION::Attack},
                {4, 2}) {
        m_RangeBonus = Upgrade(Balloon_FlareBomb_Range);
        m_CoolDownBonus = -Upgrade(Balloon_FlareBomb_CoolDown);
        m_SpellAudio = {"Human/Sound_Human_FlareBomb"};
    }

    // Dereferences the aim without a test, so it must be called with a cell. Enemies who are
    // already in sight are not targets, as there is nothing to expose.
    ObjectList GetTargetAll(const BaseUnit& unit, Aim cell) const override {
        return HiddenEnemiesOn(DiscFromRim(*cell, GetNumber(0, 0)), unit.Team());
    }

    ActionAttempt GetSpellAttemptBuff(const SpellHit& hit) const override {
        // Each target came from HiddenEnemiesOn, so it is taken to be a unit.
        return Reveal(ATTEMPT_CAST_TYPE::SpellActive, hit.Caster, *hit.Target.AsUnit(), hit.Level);
    }

    void SpellStageUse(BaseUnit& unit, Aim cell, bool inVision) const override {
        // The base stage runs before the flare is placed, so the hidden enemies are dealt with
        // while the map is still as it was at the throw.
        Skill::SpellStageUse(unit, cell, inVision);
        // The flare exists on the map at once; what waits in the queue is just its show. It takes
        // the colour of the thrower.
        BaseElement& flare =
            MapGame::Current().InitElement(*cell, {ELEMENT_TYPE::FlareBomb, unit.DataVariable().Color});

        GameManagerAnimation& queue = GameManagerAnimation::Instance();
        // The throw is queued ahead of the flare and holds the queue for the length of the unit's
        // animation.
        queue.AddAnimation([&unit] { unit.PlayAnimation(UNIT_ANIMATION::Attack); }, GetAnimationTime(unit));
        queue.AddAnimation(
            [this, &flare, inVision] {
                // The sound depends on sight, but the flare's animation is started either way. The
                // flare is captured by reference and has to outlast the queue.
                if (inVision) PlayAudio(m_SpellAudio);
                flare.OnAnimationStart({}, true);
            },
            RESULT_STEP_TIME);
    }
};

// ---- Mage ----

struct Freeze final : Strike {
    Freeze() : Strike(SPELL_ACTIVE::Freeze, 1, Spe1, {Scaled(50)}) {
        m_Info.DamageType = DAMAGE_TYPE::Magic;
        m_MoraleConstant = Upgrade(Mage_Freeze_Morale);
        m_CoolDownBonus = -Upgrade(Mage_Freeze_CoolDown);
        Gives(BUFF_TYPE::Freeze);
        // With the upgrade the victim gets this buff instead of the plain freeze.
        m_Buff.ByUpgrade = {{Mage_Freeze_Silence, BUFF_TYPE::FreezeSil}};
        m_AnimationHurt = {ActiveEffect("Human/Freeze", {0, -40}, ConfigMap::ZORDER_UNIT)};
        m_SpellAudio = {"Human/Sound_Human_Freeze"};
    }
};

struct MagicControl final : Strike {
    MagicControl() : Strike(SPELL_ACTIVE::MagicControl, 2, Spe1, {Scaled(80)}) {
        m_Info.DamageType = DAMAGE_TYPE::Magic;
        // The buff comes with the spell itself; unlike Freeze, it has no variant bought by an
        // upgrade.
        Gives(BUFF_TYPE::MagicControl);
        m_AnimationHurt = {ActiveEffect("Human/MagicControl", {0, 10}, ConfigMap::ZORDER_UNIT)};
        m_SpellAudio = {"Human/Sound_Human_MagicControl"};
    }
};

struct FreezeBreak final : Strike {
    FreezeBreak() : Strike(SPELL_ACTIVE::FreezeBreak, 3, Spe1, {Scaled(200)}) {
        m_AnimationHurt = {ActiveEffect("Human/FreezeBreak", {0, -40}, ConfigMap::ZORDER_UNIT)};
        m_SpellAudio = {"Human/Sound_Human_Freeze"};
    }

    bool GetSpellCanAttack(const BaseUnit& producer, const BaseUnit& consumer) const override {
        // Asks for the effect and not for a certain buff, so any buff that carries it opens the
        // target to this blow.
        return Strike::GetSpellCanAttack(producer, consumer) && consumer.CheckBuffEffect(BUFF_EFFECT::Freeze);
    }
};

// ---- Knight ----

// Rides down a straight line; every cell of the run-up adds number 0 to the damage rate.
struct Charge final : Rush {
    static constexpr int RUN_UP_MAX = 4;

    Charge() : Rush(SPELL_ACTIVE::Charge, 4, Spe1, {Scaled(25), Scaled(75)}) {
        // The least distance of 1 keeps the run-up in GetDamageRate from falling below 0.
        m_Info.Range = {1, 4};
        m_CoolDownBonus = -Upgrade(Knight_Charge_CoolDown);
        m_Buff.ByUpgrade = {{Knight_Charge_Stun, BUFF_TYPE::ChargeStun}};
        m_SpellAudio = {"Human/Sound_Human_Charge"};
    }

    // The run-up is the number of cells between the two, measured from where the knight stands
    // now, so the rate must be asked for before he moves. At 25 per cell, a target four cells away
    // takes 100 + 25 * 3 = 175, and an adjacent one 100. The cap of RUN_UP_MAX comes into play
    // from a distance of six, beyond the range set here.
    int GetDamageRate(const SpellHit& hit) const override {
        const int runUp = HelperMap::GetDistance(hit.Caster.GetRowCol(), hit.Target.GetRowCol()) - 1;
        const int perCell = GetNumber(0, hit.Level) + Speciality(hit.Caster, Knight_Charge_Damage, hit.Level);
        return 100 + perCell * std::min(RUN_UP_MAX, runUp);
    }
};

struct Hamstring final : Strike {
    Hamstring() : Strike(SPELL_ACTIVE::Hamstring, 4, Spe2, {Scaled(80)}) {
        m_MoraleConstant = Upgrade(Knight_Hamstring_Morale);
        m_CoolDownBonus = -Upgrade(Knight_Hamstring_CoolDown);
        Gives(BUFF_TYPE::Hamstring);
        // The upgrade swaps the buff and leaves the damage rate of the blow itself alone.
        m_Buff.ByUpgrade = {{Knight_Hamstring_Damage, BUFF_TYPE::HamstringUp}};
    }
};

// ---- Heroes ----

struct Meteorite final : Strike {
    Meteorite() : Strike(SPELL_ACTIVE::Meteorite, 4, Spe1, {Scaled(160), Scaled(80)}) {
        m_Info.TargetType = AllEnemy;
        m_Area = AroundTarget(1);
        // The cells around the target get number 1 instead of number 0, half as much: 80 against
        // 160.
        m_SplashRate = Number(1);
        m_AnimationHurt = {ActiveEffect("Human/Meteorite", {0, -20}).After(0.3f).Playing("animation")};
        m_SpellAudio = {"Human/Sound_Human_Meteorite"};
    }
};

struct IceZone final : Strike {
    IceZone() : Strike(SPELL_ACTIVE::IceZone, 5, Spe2, {2, Scaled(50)}) {
        // Nothing is aimed at, so the area is drawn around the caster, with number 0 as its radius
        // and number 1 as the rate.
        m_Info.TargetType = Nothing;
        m_Area = AroundCaster(Number(0), UnitEnemy);
        m_DamageRate = Number(1);
        Gives(BUFF_TYPE::IceZone);
        // The two layers get different depths, with the second two steps higher, so that something
        // can be drawn between them.
        m_AnimationHurt = {ActiveEffect("Human/IceZone", {0, -30}, ConfigMap::ZORDER_UNIT).Layer(1).After(0.5f),
                           ActiveEffect("Human/IceZone", {0, -30}, ConfigMap::ZORDER_UNIT + 2).Layer(2).After(0.5f)};
        m_SpellAudio = {"Human/Sound_Human_IceZone"};
    }
};

struct Blink final : Vanishing {
    Blink()
        : Vanishing(
              {.SpellType = SPELL_ACTIVE::Blink, .TargetType = TileEmpty, .CoolDown = 3, .Range = AttackRange{1, 3}}) {}

    // A negative entry in the unit's cost table means ground it cannot enter, so a cost of 0 still
    // passes. The table is that of the caster, so the allowed tiles differ from unit to unit.
    // Cells that a city blocks for the team are refused too.
    bool CheckSpellTargetTile(const BaseUnit& unit, RowCol cell) const override {
        return unit.TileMoveCostTable()[MapGame::Current().GetTileType(cell)] >= 0 &&
               !HelperMap::IsCityBlock(cell, unit.Team());
    }

    void SpellStageUse(BaseUnit& unit, Aim cell, bool) const override {
        // Saved before the jump, because EnterCell changes the unit's cell and the effect belongs
        // to the place it left.
        const RowCol start = unit.GetRowCol();
        EnterCell(unit, *cell);
        QueueEffect(unit, {start});
        // Queued after the effect, so the unit fades in on its new cell once the old one has had
        // its show.
        QueueFadeIn(unit);
    }
};

struct QuickStab final : Strike {
    QuickStab() : Strike(SPELL_ACTIVE::QuickStab, 3, Spe1, {Scaled(140), 50}) {
        // Number 1 is the blow at morale; number 0 remains the damage rate.
        m_MoraleConstant = Number(1);
        m_SpellAudio = {"Human/Sound_Human_QuickStab", 0.1f};
    }
};

struct Thump final : Strike {
    Thump() : Strike(SPELL_ACTIVE::Thump, 4, Spe2, {Scaled(80)}) {
        Gives(BUFF_TYPE::Thump);
        // As with ShieldBash, the victim does not strike back.
        m_CanBeCountered = false;
        m_SpellAudio = {"Human/Sound_Human_Thump", 0.4f};
    }
};

struct MarkTarget final : Charm {
    MarkTarget() : Charm(SPELL_ACTIVE::MarkTarget, UnitEnemy, 2, Spe1, BUFF_TYPE::MarkTarget) {
        // The reach is set by hand, so it does not follow the attack range of the hero who casts
        // it.
        m_Info.Range = {1, 4};
        m_Info.NeedAttackTime = false;
        const SpellAnimationSkeleton mark =
            ActiveEffect("Human/MarkTarget", {0, -40}, ConfigMap::ZORDER_UNIT).After(0.5f);
        m_AnimationHurt = {mark.Layer(1), mark.Layer(2)};
        m_SpellAudio = {"Human/Sound_Human_MarkTarget", 0.5f};
    }
};

struct Encourage final : Remedy {
    // The mirror of HolyHeal in its numbers: little in the first, 50, and much in the second, 100.
    // It may also be cast on friends who are not hurt.
    Encourage() : Remedy(SPELL_ACTIVE::Encourage, UnitFriend, 3, Spe2, {Scaled(50), 100}) {
        m_AnimationHurt = {MagicEffect("Human/Inspire", {0, -40}, ConfigMap::ZORDER_UNIT)};
        m_SpellAudio = {"Common/Sound_Common_Heal2"};
    }
};

struct ArmyCharge final : Charm {
    ArmyCharge() : Charm(SPELL_ACTIVE::ArmyCharge, Nothing, 6, Spe3, BUFF_TYPE::ArmyCharge) {
        // This Charm constructor is passed no numbers, so the radius used by the area on the next
        // line is set here.
        m_Number = {2};
        m_Area = AroundCaster(Number(0), UnitFriend);
        m_AnimationHurt = {ActiveEffect("Human/ArmyCharge", {-5, -40}, ConfigMap::ZORDER_UNIT).Layer(1),
                           ActiveEffect("Human/ArmyCharge", {-5, -40}, ConfigMap::ZORDER_UNIT + 2).Layer(2)};
        m_SpellAudio = {"Human/Sound_Human_ArmyCharge"};
    }
};

// The king's blows gain new powers as his kills pass some of their numbers.
struct KingStrike : Strike {
    using Strike::Strike;

    // The index picks one of the skill's own numbers as the limit, so its meaning depends on the
    // order in the derived constructor. Reaching the limit is enough, and it is read at level 0,
    // so a higher level does not move it.
    bool HasGrown(const BaseUnit& king, int index) const {
        return king.GetBuffStackForBuff(BUFF_TYPE::KingGrowUp) >= GetNumber(index, 0);
    }
};

struct KingHit final : KingStrike {
    // Numbers 1, 3 and 4 are limits, number 2 is the rate gained at the first of them. With 25
    // stacks and unscaled rates, the king strikes at 130 + 80 = 210 with a cooldown of 2 and his
    // usual critical chance.
    KingHit() : KingStrike(SPELL_ACTIVE::KingHit, 3, Spe2, {Scaled(130), 10, Scaled(80), 20, 50}) {
        m_SpellAudio = {"Undead/Sound_Undead_JumpHit", 0.2f};
    }

    int GetDamageRate(const SpellHit& hit) const override {
        return GetNumber(0, hit.Level) + (HasGrown(hit.Caster, 1) ? GetNumber(2, hit.Level) : 0);
    }
    int GetCoolDown(const BaseUnit& unit, Aim) const override { return m_Info.CoolDown - (HasGrown(unit, 3) ? 1 : 0); }
    int GetCritRate(const SpellHit& hit) const override {
        // From 50 stacks on the rate is fixed at 100, whatever the base would have given.
        return HasGrown(hit.Caster, 4) ? 100 : Strike::GetCritRate(hit);
    }
};

struct KingStun final : KingStrike {
    static constexpr int LINE_LENGTH = 3;

    // Here the limits sit at numbers 1, 2 and 3, not where KingHit has them. In turn they bring
    // the stronger buff, a cooldown of 2 instead of 3, and the line.
    KingStun() : KingStrike(SPELL_ACTIVE::KingStun, 3, Spe1, {Scaled(80), 10, 20, 50}) {
        m_SpellAudio = {"Wild/Sound_Wild_TigerAttack_2", 0.1f};
    }

    ActionAttempt GetSpellAttemptBuff(const SpellHit& hit) const override {
        // The grown buff takes the place of the plain one; the two are not given together.
        return BuffFor(hit, HasGrown(hit.Caster, 1) ? BUFF_TYPE::KingStunUp : BUFF_TYPE::KingStun);
    }
    int GetCoolDown(const BaseUnit& unit, Aim) const override { return m_Info.CoolDown - (HasGrown(unit, 2) ? 1 : 0); }
    ObjectList GetTargetAll(const BaseUnit& unit, Aim cell) const override {
        // Without an aim there is no direction to draw a line in, so that case goes to the base as
        // well as the king who has not grown enough.
        if (!cell || !HasGrown(unit, 3)) return Strike::GetTargetAll(unit, cell);
        // The line starts from the king and runs towards the aimed cell for three cells, and the
        // enemies on it are all targets.
        return GetTargetsOn(unit, UnitEnemy, HelperMap::GetLineByDirectionRange(unit.GetRowCol(), *cell, LINE_LENGTH));
    }
};

}  // namespace

void RegisterHuman(ManagerSpellActive& registry) {
    // Stab and KingStrike are left out because they are bases that get their id from the skills
    // derived from them.
    registry.Add<ShieldBash, ShieldUp, Reorganize, AimShoot, KillShoot, Swipe, Assassinate, SneakAttack, Subvert,
                 Coerce, JusticeHammer, BlessMove, BlessKing, HolyHeal, FireBomb, DeadFireBomb, FlareBomb, Freeze,
                 MagicControl, FreezeBreak, Charge, Hamstring, Meteorite, IceZone, Blink, QuickStab, Thump, MarkTarget,
                 Encourage, ArmyCharge, KingHit, KingStun>();
}

}  // namespace active
