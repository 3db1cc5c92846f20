// The skills of the Steam units.

#include "objects/BaseUnit.h"
#include "objects/ConfigUnit.h"
#include "spells/ManagerSpellActive.h"
#include "spells/SpellFamilies.h"
#include "spells/active/Skill.h"
#include "spells/framework/SpellDisplay.h"
#include "spells/framework/Summon.h"

namespace active {
namespace {

using enum SPELL_TARGET_TYPE;
using enum UPGRADE_UNIT_SPE;

// ---- Pushes ----

// Pushes whoever stands in its area, friend or foe, away from the caster. Nobody strikes back.
template <class Base = Strike>
struct Pushing : Base {
    // The animation is taken as auto because the bases differ: Strike accepts an optional, so
    // std::nullopt can pass through, while Rush wants a plain UNIT_ANIMATION. A fixed type here
    // would shut out one of them.
    Pushing(SPELL_ACTIVE id, int coolDown, auto animation, SpellNumbers numbers)
        : Base(id, coolDown, animation, std::move(numbers)) {
        // The base is a template parameter, so its members are found only through this-> or a
        // Base:: qualifier.
        this->m_CanBeCountered = false;
    }

    // The hook for skills that push some other way than outwards from the caster. Returning
    // nullopt leaves the unit in that cell out of the push, though the blow itself may still hit
    // it.
    virtual std::optional<DIRECTION> GetPushDirection(const BaseUnit& unit, Aim /*cell*/, RowCol pushed) const {
        return HelperMap::GetDirection(unit.GetRowCol(), pushed);
    }

    // Walks the cells of the area rather than the list of targets, so the skill's target type does
    // not filter who is pushed. Only the crash damage follows the given level; distance and
    // percentage bonus are read at level 0.
    std::optional<PushAttempt> GetPushAttemptForPush(const BaseUnit& unit, Aim cell, int level) const override {
        // The bonus is in percentage points on top of 100. With a bonus of 50 and a crash damage
        // of 40, the rate is 1.5 and the crash deals 60; a fraction is cut off.
        const float rate = static_cast<float>(100 + m_CrashBonus.Of(*this, unit, 0)) / 100;
        PushAttempt push{.Distance = m_Distance.Of(*this, unit, 0),
                         .Damage = static_cast<int>(rate * static_cast<float>(m_CrashDamage.Of(*this, unit, level))),
                         .Buff = m_CrashBuff.For(unit)};
        for (const RowCol place : this->GetArea(unit, cell)) {
            const BaseUnit* pushed = GetPushTarget(place);
            // A cell with nothing to push gives no direction either, so the hook is never asked
            // about an empty place.
            const std::optional<DIRECTION> direction = pushed ? GetPushDirection(unit, cell, place) : std::nullopt;
            if (direction) push.ListTarget.push_back({pushed, *direction});
        }
        // No push at all is reported instead of one with an empty list, so a caller needs to test
        // only the optional.
        if (push.ListTarget.empty()) return {};
        return push;
    }

    // Adds the pushed units and whatever they crash into to those the blow affects. Nothing
    // removes repeats here, so a unit that is both hit and pushed can be listed more than once.
    // Level 0 will do, as just the objects are read from the push and not its damage.
    ObjectList GetAllEffectedObject(const BaseUnit& unit, Aim cell) const override {
        ObjectList objects = Base::GetAllEffectedObject(unit, cell);
        if (const std::optional<PushAttempt> push = GetPushAttemptForPush(unit, cell, 0)) {
            for (const PushTarget& pushed : push->ListTarget) objects.push_back(pushed.Target);
            for (const BaseMapObject* crashed : GetPushTargetAll(*push)) objects.push_back(crashed);
        }
        return objects;
    }

    // These defaults fit numbers in the order rate, distance, crash damage. A skill that puts its
    // range first has to assign anew every amount whose index shifts.
    Amount m_Distance = Number(1);
    Amount m_CrashDamage = Number(2);
    Amount m_CrashBonus = Upgrade(Steam_Push_Damage);  // in percent
    BuffChoice m_CrashBuff;
};

struct DrillCharge final : Pushing<> {
    // Numbers: 0 is the damage rate, 1 the cells of the push, 2 the crash damage, which the base
    // already reads from there.
    DrillCharge() : Pushing(SPELL_ACTIVE::DrillCharge, 3, Spe1, {Scaled(100), 1, Scaled(40)}) {
        m_Info.Range = {1, 1};
        m_DamageRate = Number(0) + Upgrade(WheelRobot_DrillCharge_Damage);
        // The bonus is added to the cooldown, so a speciality that shortens it goes in negated. A
        // caster without the speciality gets no change.
        m_CoolDownBonus = -Upgrade(WheelRobot_DrillCharge_CoolDown);
        m_Buff.ByUpgrade = {{WheelRobot_DrillCharge_Move, BUFF_TYPE::DrillChargeMove}};
        m_Distance = Number(1) + Upgrade(WheelRobot_DrillCharge_PushRange);
        // Extends the bonus that Pushing has set instead of replacing it. The percentages add up
        // before they are applied: 20 from the common speciality and 30 from this one make a rate
        // of 1.5, not 1.2 times 1.3.
        m_CrashBonus = m_CrashBonus + Upgrade(WheelRobot_DrillCharge_PushDamage);
        m_CrashBuff.ByUpgrade = {{WheelRobot_DrillCharge_PushResist, BUFF_TYPE::DrillChargePushResist}};
        m_SpellAudio = {"Steam/Sound_Steam_DrillCharge", 0.4f};
    }
};

struct SpiderHit final : Pushing<> {
    SpiderHit() : Pushing(SPELL_ACTIVE::SpiderHit, 3, Spe1, {Scaled(100), 1, Scaled(40)}) {
        // Switches on aiming along straight lines with both flags off, so units on the way are not
        // passed.
        m_StraightAim = StraightAim{};
        m_CoolDownBonus = -Upgrade(SpiderRobot_SpiderHit_CoolDown);
        m_Buff.ByUpgrade = {{SpiderRobot_SpiderHit_Move, BUFF_TYPE::SpiderHitMove}};
        m_Distance = Number(1) + Upgrade(SpiderRobot_SpiderHit_PushRange);
        m_CrashBonus = m_CrashBonus + Upgrade(SpiderRobot_SpiderHit_PushDamage);
        m_CrashBuff.ByUpgrade = {{SpiderRobot_SpiderHit_PushResist, BUFF_TYPE::SpiderHitPushResist}};
    }
};

struct BoxHit final : Pushing<> {
    BoxHit() : Pushing(SPELL_ACTIVE::BoxHit, 4, Spe1, {Scaled(130), 3, Scaled(60)}) {
        m_Info.Range = {1, 1};
        m_CoolDownBonus = -Upgrade(DefendRobot_BoxHit_CoolDown);
        m_Buff.ByUpgrade = {{DefendRobot_BoxHit_Stun, BUFF_TYPE::BoxHitStun},
                            {DefendRobot_BoxHit_Move, BUFF_TYPE::BoxHitMove}};
        m_Distance = Number(1) + Upgrade(DefendRobot_BoxHit_PushRange);
        m_CrashBonus = m_CrashBonus + Upgrade(DefendRobot_BoxHit_PushDamage);
        m_CrashBuff.ByUpgrade = {{DefendRobot_BoxHit_PushResist, BUFF_TYPE::BoxHitPushResist}};
        m_SpellAudio = {"Steam/Sound_Steam_BoxHit", 0.2f};
    }
};

// The blast spares nobody, not even the caster, and throws those around its centre outwards.
struct PushBomb final : Pushing<> {
    PushBomb() : Pushing(SPELL_ACTIVE::PushBomb, 4, UNIT_ANIMATION::Attack, {Scaled(50), 1, Scaled(25)}) {
        // Any tile may be aimed at, even one without a unit, since the blast works on its
        // surroundings; computer players are given enemy units as targets instead.
        m_Info.TargetType = TileAll;
        m_Info.TargetTypeAI = UnitEnemy;
        m_Area = AroundTarget(1);
        m_CoolDownBonus = -Upgrade(FlyRobot_PushBomb_CoolDown);
        m_Buff.ByUpgrade = {{FlyRobot_PushBomb_Move, BUFF_TYPE::PushBombMove},
                            {FlyRobot_PushBomb_Attack, BUFF_TYPE::PushBombAttack}};
        m_Distance = Number(1) + Upgrade(FlyRobot_PushBomb_PushRange);
        m_CrashBonus = m_CrashBonus + Upgrade(FlyRobot_PushBomb_PushDamage);
        m_CrashBuff.ByUpgrade = {{FlyRobot_PushBomb_PushResist, BUFF_TYPE::PushBombPushResist}};
        m_AnimationHurt = {ActiveEffect("Steam/PushBomb", {0, -20}).Lasting(1.6f).After(1.1f)};
        m_SpellAudio = {"Steam/Sound_Steam_PushBomb", 0.9f};
    }

    // The target type is a tile, so the unit is looked up in the cell by hand. An unset aim, an
    // empty cell or a unit that the skill cannot attack all give null.
    const BaseMapObject* GetTargetSingle(const BaseUnit& unit, SPELL_TARGET_TYPE, Aim cell) const override {
        const BaseUnit* target = cell ? MapGame::Current().GetUnitInRowCol(*cell) : nullptr;
        return target && GetSpellCanAttack(unit, *target) ? target : nullptr;
    }

    // Measures from the centre of the blast instead of from the caster. The unit in the centre has
    // no outward direction and stays where it is. The cell is dereferenced, so this needs a set
    // aim.
    std::optional<DIRECTION> GetPushDirection(const BaseUnit&, Aim cell, RowCol pushed) const override {
        return pushed == *cell ? std::nullopt : HelperMap::GetDirection(*cell, pushed);
    }
};

struct SwipePush final : Pushing<> {
    // Distance, crash damage and the common crash bonus stay as Pushing sets them: one cell,
    // number 2 and Steam_Push_Damage.
    SwipePush() : Pushing(SPELL_ACTIVE::SwipePush, 4, std::nullopt, {Scaled(50), 1, Scaled(50)}) {
        m_Info.Range = {1, 1};
        m_Area = BesideTarget();
    }
};

// Pulls its target in until it crashes, if only into the caster.
struct WindDraw final : Pushing<> {
    // Number 0 is the range here and number 1 the rate, so rate and distance are reassigned below.
    // The crash damage still sits at number 2, where the base expects it.
    WindDraw() : Pushing(SPELL_ACTIVE::WindDraw, 4, Spe1, {3, Scaled(100), Scaled(50)}) {
        m_Info.Range = {1, GetNumber(0, 0)};
        // Units in between do not end the line, so an enemy behind another one can be aimed at.
        m_StraightAim = {.PassesUnits = true};
        m_RangeBonus = Upgrade(DrawRobot_WindDraw_Range);
        m_DamageRate = Number(1) + Upgrade(DrawRobot_WindDraw_Damage);
        m_CoolDownBonus = -Upgrade(DrawRobot_WindDraw_CoolDown);
        m_Buff.ByUpgrade = {{DrawRobot_WindDraw_Stun, BUFF_TYPE::WindDrawStun}};
        // The pull is as long as the range, upgrade included. From 3 cells away only 2 cells lie
        // between target and caster, so a pull of 3 cannot run out before a crash. The bonus is
        // copied here, so m_RangeBonus must be set first.
        m_Distance = Number(0) + m_RangeBonus;
        m_SpellAudio = {"Steam/Sound_Steam_WindDraw"};
    }

    bool CheckSpellTargetTile(const BaseUnit&, RowCol cell) const override {
        return !MapGame::Current().GetCityInRowCol(cell);
    }

    // The arguments are swapped against the base, which turns the push into a pull towards the
    // caster.
    std::optional<DIRECTION> GetPushDirection(const BaseUnit& unit, Aim, RowCol pushed) const override {
        return HelperMap::GetDirection(pushed, unit.GetRowCol());
    }
};

struct BrutalCharge final : Pushing<Rush> {
    // Numbers: 0 is the range, 1 the rate, 2 the distance, 3 the crash damage. Everything is one
    // place later than in the defaults, hence the assignments below.
    BrutalCharge() : Pushing(SPELL_ACTIVE::BrutalCharge, 3, Spe1, {3, Scaled(120), 2, Scaled(90)}) {
        m_Info.Range = {1, GetNumber(0, 0)};
        m_DamageRate = Number(1);
        m_Distance = Number(2);
        m_CrashDamage = Number(3);
        // Drops the common Steam_Push_Damage as well, so the crash damage is used at exactly 100
        // percent.
        m_CrashBonus = 0;
    }

    // The gesture is queued before the run, so that the caster's own animation comes ahead of its
    // movement.
    void QueueRun(BaseUnit& unit, RowCol to) const override {
        QueueGesture(unit);
        Rush::QueueRun(unit, to);
    }

    // The target flies off at the moment of impact.
    float GetAnimationTime(const BaseUnit&) const override { return 0; }
};

struct GroundStrike final : Pushing<> {
    GroundStrike() : Pushing(SPELL_ACTIVE::GroundStrike, 4, Spe2, {Scaled(80), 2, Scaled(120)}) {
        // Nothing is aimed at, so the aim may be unset. That works because the area and the
        // default push direction are both taken from the caster.
        m_Info.TargetType = Nothing;
        // UnitEnemy limits whom the blow hits. The push goes by the cells of this area and does
        // not look at that type.
        m_Area = AroundCaster(1, UnitEnemy);
        m_CrashBonus = 0;
        m_AnimationHurt = {AnimationEffect("Undead/GhostCome", {}, ConfigMap::ZORDER_ELEMENT_BOTTOM).After(0.9f)};
        m_SpellAudio = {"Steam/Sound_Steam_GroundStrike"};
    }
};

// ---- Heavy blows ----

struct SuperJumpHit final : Strike {
    SuperJumpHit() : Strike(SPELL_ACTIVE::SuperJumpHit, 4, Spe1, {Scaled(150)}) {
        m_Area = BehindTarget(1);
        m_DamageRate = Number(0) + Upgrade(BigRobot_SuperJumpHit_Damage);
        m_CoolDownBonus = -Upgrade(BigRobot_SuperJumpHit_CoolDown);
        m_Buff.ByUpgrade = {{BigRobot_SuperJumpHit_Move, BUFF_TYPE::SuperJumpHitMove}};
        m_SpellAudio = {"Steam/Sound_Steam_SuperJumpHit", 0.4f};
    }

    // The area comes with the upgrade.
    ObjectList GetTargetAll(const BaseUnit& unit, Aim cell) const override {
        // Without the upgrade the call skips Skill's version, the one that knows m_Area, and only
        // the ordinary target is left.
        return unit.CheckUpgradeSpe(BigRobot_SuperJumpHit_Double) ? Strike::GetTargetAll(unit, cell)
                                                                  : BaseSpellActive::GetTargetAll(unit, cell);
    }
};

// Upgraded, it reaches farther from a standstill, or crits more often on the move.
struct TankHit final : Strike {
    TankHit() : Strike(SPELL_ACTIVE::TankHit, 4, Spe1, {Scaled(155)}) {
        m_RangeBonus = Upgrade(Tank_TankHit_Range);
        m_CritBonus = Upgrade(Tank_TankHit_Crit);
        m_CoolDownBonus = -Upgrade(Tank_TankHit_CoolDown);
    }

    // A moved tank goes straight to BaseSpellActive and so past m_RangeBonus, which belongs to
    // Skill.
    AttackRange GetSpellRange(const BaseUnit& unit) const override {
        return HasMoved(unit) ? BaseSpellActive::GetSpellRange(unit) : Strike::GetSpellRange(unit);
    }
    // The same test the other way round: the crit bonus counts only after a move. A use thus gets
    // one of the two bonuses and never both.
    int GetCritRate(const SpellHit& hit) const override {
        return HasMoved(hit.Caster) ? Strike::GetCritRate(hit) : BaseSpellActive::GetCritRate(hit);
    }
};

struct PierceHit final : Strike {
    PierceHit() : Strike(SPELL_ACTIVE::PierceHit, 3, std::nullopt, {Scaled(100)}) { Gives(BUFF_TYPE::PierceHit); }
};

struct BigBomb final : SharedBlast {
    BigBomb() : SharedBlast(SPELL_ACTIVE::BigBomb, Scaled(180)) {
        m_AnimationHurt = {BigExplosion().Lasting(1)};
        m_SpellAudio = {"Common/Sound_Common_Hit2", 0.4f};
    }
};

// ---- Grenades ----

struct Grenade : Strike {
    // Sets a look and a sound that a derived grenade may replace in its own constructor, which
    // runs after this one.
    Grenade(SPELL_ACTIVE id, int coolDown, BUFF_TYPE buff) : Strike(id, coolDown, Spe1, {Scaled(75)}) {
        m_Area = AroundTarget(1);
        Gives(buff);
        m_AnimationHurt = {ActiveEffect("Steam/PierceGrenade").After(0.5f)};
        m_SpellAudio = {"Steam/Sound_Steam_PierceGrenade", 0.5f};
    }
};

struct IceGrenade final : Grenade {
    IceGrenade() : Grenade(SPELL_ACTIVE::IceGrenade, 4, BUFF_TYPE::IceGrenade) {
        m_AnimationHurt = {ActiveEffect("Steam/IceGrenade").After(0.5f)};
        m_SpellAudio = {"Steam/Sound_Steam_IceGrenade", 0.5f};
    }
};

struct PierceGrenade final : Grenade {
    PierceGrenade() : Grenade(SPELL_ACTIVE::PierceGrenade, 4, BUFF_TYPE::PierceGrenade) {}
};

struct DestoryBomb final : Grenade {
    DestoryBomb() : Grenade(SPELL_ACTIVE::DestoryBomb, 3, BUFF_TYPE::DestoryBomb) {}
};

// ---- Fire ----

struct FireBlast : Incendiary {
    FireBlast(SPELL_ACTIVE id, int coolDown, SpellNumber rate) : Incendiary(id, coolDown, Spe1, {rate}) {
        m_Area = AroundTarget(1);
        m_AnimationHurt = {ActiveEffect("Steam/FireShellAoe", {0, -20}, ConfigMap::ZORDER_UNIT).After(0.3f)};
        m_SpellAudio = {"Steam/Sound_Steam_FireShellAoe", 0.3f};
    }

    // The radius repeats the one of m_Area, so both must be changed together if the fire is to
    // cover the same ground as the blast.
    std::vector<RowCol> GetBurningCells(const BaseUnit&, RowCol cell) const override { return DiscFromRim(cell, 1); }
};

struct BurningBomb final : FireBlast {
    BurningBomb() : FireBlast(SPELL_ACTIVE::BurningBomb, 3, Scaled(75)) {}
};

// The jet runs its full length, also past the enemy that it is aimed at.
struct LineFire final : Incendiary {
    static constexpr float STEP_TIME = 0.1f;

    LineFire() : Incendiary(SPELL_ACTIVE::LineFire, 4, Spe1, {3, Scaled(150)}) {
        m_Info.Range = {1, GetNumber(0, 0)};
        m_StraightAim = StraightAim{};
        m_RangeBonus = Upgrade(FireMan_LineFire_Range);
        // The length equals the range with its upgrade, so m_RangeBonus must be set before this
        // line copies it. Incendiary takes its burning cells from the same area, so the whole line
        // is set on fire.
        m_Area = LineFromCaster(Number(0) + m_RangeBonus);
        m_DamageRate = Number(1) + Upgrade(FireMan_LineFire_Damage);
        m_CoolDownBonus = -Upgrade(FireMan_LineFire_CoolDown);
        m_Buff.ByUpgrade = {{FireMan_LineFire_Move, BUFF_TYPE::LineFireMove}};
        m_SpellAudio = {"Common/Sound_Common_Hit2", 0.4f};
    }

    void AnimationAttack(BaseUnit& unit, Aim cell, const ObjectList&) const override {
        const auto burst = ConfigUnit::DIC_HURT_ANIMATION[UNIT_ANIMATION_HURT::Bomb].Rippling(STEP_TIME);
        // A copy, because the delay grows in the loop and the skill's own sound must stay as it is
        // for the next use. The constructor has to have set m_SpellAudio.
        SpellAudio sound = *m_SpellAudio;
        // The bursts run along the line: the index delays each by a further STEP_TIME, and the
        // sound keeps pace. The third cell comes 0.2 after the first in both.
        for (int index = 0; const RowCol place : GetArea(unit, cell)) {
            PlaySkeletonAnimation(place, burst, index++);
            PlayAudio(sound);
            sound.Delay += STEP_TIME;
        }
    }
};

// ---- The airship's shells. A loaded shell is a buff. ----

// Loading one kind unloads the other.
struct LoadShell : Stance {
    LoadShell(SPELL_ACTIVE id, BUFF_TYPE shell, BUFF_TYPE other) : Stance(id, 0, shell), m_Other(other) {
        m_Info.ResultType = SPELL_RESULT_TYPE::Buff;
        // Other stances cost no attack point; loading a shell does.
        m_Info.NeedAttackTime = true;
    }

    // Refuses to load a shell that is loaded already, which would waste the action.
    bool GetSpellCanBeUse(const BaseUnit& unit) const override {
        return !unit.CheckBuff(*m_Buff.Plain) && Stance::GetSpellCanBeUse(unit);
    }

    // Gives the new shell and takes off all stacks of the other in one attempt, so a switch leaves
    // just one kind loaded. If the other is not there, Spend has nothing to take.
    ActionAttempt GetSpellAttemptBuff(const SpellHit& hit) const override {
        ActionAttempt attempt = GetAttemptBuff(hit.Caster, hit.Caster, 0, *m_Buff.Plain);
        attempt.Add(Spend(hit.Caster, m_Other));
        return attempt;
    }

    BUFF_TYPE m_Other;
};

struct LoadShellSingle final : LoadShell {
    LoadShellSingle() : LoadShell(SPELL_ACTIVE::LoadShellSingle, BUFF_TYPE::ShellSingle, BUFF_TYPE::ShellAoe) {}
};

struct LoadShellAoe final : LoadShell {
    LoadShellAoe() : LoadShell(SPELL_ACTIVE::LoadShellAoe, BUFF_TYPE::ShellAoe, BUFF_TYPE::ShellSingle) {}
};

template <class Base, BUFF_TYPE SHELL>
struct Firing : Base {
    using Base::Base;

    // The loaded shell is the ammunition: without its buff the skill cannot be used. This is what
    // limits firing, as the skills below have a cooldown of 0.
    bool GetSpellCanBeUse(const BaseUnit& unit) const override {
        return unit.CheckBuff(SHELL) && Base::GetSpellCanBeUse(unit);
    }

    // The shell is spent here, once for the whole use, and not in GetSpellAttemptBuff, which works
    // per hit. A blast that catches three units still costs one shell.
    ActionAttempt GetAttempt(const BaseUnit& unit, Aim cell) const override {
        ActionAttempt attempt = Base::GetAttempt(unit, cell);
        attempt.Add(Base::Spend(unit, SHELL));
        return attempt;
    }
};

struct FireShellSingle final : Firing<Strike, BUFF_TYPE::ShellSingle> {
    FireShellSingle() : Firing(SPELL_ACTIVE::FireShellSingle, 0, Spe1, {Scaled(220)}) {
        m_DamageRate = Number(0) + Upgrade(FlyShip_FireShellSingle_Damage);
        m_CritBonus = Upgrade(FlyShip_FireShellSingle_Crit);
        m_AnimationHurt = {ActiveEffect("Steam/FireShellSingle", {0, -20}, ConfigMap::ZORDER_UNIT).After(0.3f)};
        m_SpellAudio = {"Steam/Sound_Steam_FireShellSingle", 0.3f};
    }
};

struct FireShellAoe final : Firing<FireBlast, BUFF_TYPE::ShellAoe> {
    FireShellAoe() : Firing(SPELL_ACTIVE::FireShellAoe, 0, Scaled(80)) {
        // Replaces the plain rate that Strike has set from number 0; the burning and the radius
        // stay those of FireBlast.
        m_DamageRate = Number(0) + Upgrade(FlyShip_FireShellAoe_Damage);
        m_Buff.ByUpgrade = {{FlyShip_FireShellAoe_Move, BUFF_TYPE::ShellAoeMove}};
    }
};

// ---- The workshop ----

// The machine gets back number 0 percent of its health, number 1 percent of its regeneration and number 2 of morale;
// half as much after a move.
struct Mending : Skill {
    Mending(SPELL_ACTIVE id, SpellNumbers numbers)
        : Skill({.SpellType = id,
                 .TargetType = Self,
                 .ResultType = SPELL_RESULT_TYPE::Heal,
                 .NeedAttackTime = true,
                 .IsEndSpell = true,
                 .IsDefaultSpell = true},
                std::move(numbers)) {
        // Skill starts with a rate of 100. At 0 the healing comes from GetDamageConstant alone.
        m_DamageRate = 0;
        m_MoraleConstant = Number(2);
        m_AnimationHurt = {ActiveEffect("Steam/Repair", {0, -20}, ConfigMap::ZORDER_UNIT).Sized(0.8f).Lasting(1)};
        m_SpellAudio = {"Steam/Sound_Steam_Repair"};
    }

    // RateAdditionRepair adds percentage points to the health share only. With Health 250, number
    // 0 at 30, an addition of 10 and Regenaration 20 at 100 percent, the result is 100 + 20 = 120,
    // or 60 after a move. The fraction is cut once, at the end.
    int GetDamageConstant(const SpellHit& hit) const override {
        using enum GAME_ATTRIBUTE;
        const BaseUnit& unit = hit.Caster;
        const int percent = m_HealthPercent.Of(*this, unit, 0) + unit.GetAttribute(RateAdditionRepair);
        const float health = static_cast<float>(unit.GetAttribute(Health) * percent) / 100 +
                             static_cast<float>(GetNumber(1, 0) * unit.GetAttribute(Regenaration)) / 100;
        return static_cast<int>(HasMoved(unit) ? health * 0.5f : health);
    }

    // The repair addition counts here as plain points of morale. A base of 15 and an addition of
    // 10 make 25, and after a move 12, since the integer division drops the half.
    int GetMoraleConstant(const SpellHit& hit) const override {
        const int morale = Skill::GetMoraleConstant(hit) + hit.Caster.GetAttribute(GAME_ATTRIBUTE::RateAdditionRepair);
        return HasMoved(hit.Caster) ? morale / 2 : morale;
    }

    void SpellStageUse(BaseUnit& unit, Aim cell, bool inVision) const override {
        // Only the display depends on vision; the healing below takes place either way.
        if (inVision) QueueEffect(unit, {unit.GetRowCol()});
        Skill::SpellStageUse(unit, cell, inVision);
    }

    // Kept apart from m_DamageRate, which is 0 here, so that a derived skill can add its upgrade
    // to the health share.
    Amount m_HealthPercent = Number(0);
};

struct Repair final : Mending {
    Repair() : Mending(SPELL_ACTIVE::Repair, {30, 100, 15}) {
        m_HealthPercent = Number(0) + Upgrade(Steam_Repair_Heal);
        // The same speciality holds two numbers: the first raises the health share, and this one,
        // at index 1, the morale.
        m_MoraleConstant = Number(2) + Upgrade(Steam_Repair_Heal, 1);
    }

    // After a move, Repair needs the speciality Steam_Repair_Buff. The halving in Mending
    // therefore matters to Repair only for machines that have it.
    bool GetSpellCanBeUse(const BaseUnit& unit) const override {
        return (!HasMoved(unit) || unit.CheckUpgradeSpe(Steam_Repair_Buff)) && Mending::GetSpellCanBeUse(unit);
    }
};

struct SuperRepair final : Mending {
    SuperRepair() : Mending(SPELL_ACTIVE::SuperRepair, {50, 100, 25}) {}
};

struct Reload final : Skill {
    Reload() : Skill({.SpellType = SPELL_ACTIVE::Reload, .CoolDown = 6, .Animation = Spe1}, {2}) {
        m_AnimationHurt = {ActiveEffect("Steam/Reload", {}, ConfigMap::ZORDER_UNIT).Lasting(1)};
        m_SpellAudio = {"Steam/Sound_Steam_Reload"};
    }

    // Changes the units directly instead of going through an attempt. The cooldowns are reset
    // whether or not the use is seen; vision decides only about the effect.
    void SpellStageUse(BaseUnit& unit, Aim, bool inVision) const override {
        std::vector<RowCol> cells;
        for (const BaseUnit* other : UnitsOn(Ring(unit.GetRowCol(), GetNumber(0, 0)))) {
            if (other->Team() != unit.Team()) continue;
            // The search yields units that are const, so ToChange is needed to get one that can be
            // altered.
            ToChange(*other).SetAllSpellCoolDown(0);
            cells.push_back(other->GetRowCol());
        }
        // With no unit of the team in reach there are no cells to show, and no effect is queued.
        if (inVision && !cells.empty()) QueueEffect(unit, cells);
    }
};

struct CreateStandGun final : Skill {
    CreateStandGun()
        : Skill({.SpellType = SPELL_ACTIVE::CreateStandGun, .TargetType = TileEmpty, .CoolDown = 2, .Animation = Spe1},
                {Linear(0, 1).UpToMaxLevelOfGame()}) {
        m_IsBeforeMoving = true;
        m_AnimationHurt = {MagicEffect("Steam/Scarecrow").Lasting(1.6f)};
    }

    // A further condition on top of TileEmpty: the ground must allow building, and no city may
    // block the cell for the caster's team.
    bool CheckSpellTargetTile(const BaseUnit& unit, RowCol cell) const override {
        return IsBuildingGround(cell) && !HelperMap::IsCityBlock(cell, unit.Team());
    }

    // The items are copied into the data before InitUnit, because the gun is created from that
    // data. The cell is dereferenced, so the skill must be used with an aim.
    void SpellStageUse(BaseUnit& unit, Aim cell, bool inVision) const override {
        UnitDataMapCreate data = ServantOf(unit, "StandGun");
        data.ArrayItem = CopyMainItems(unit);
        BaseUnit& gun = MapGame::Current().InitUnit(*cell, data);
        if (inVision) QueueEffect(unit, {*cell});
        QueueAppearance(gun);
    }
};

}  // namespace

// The skills above live in an unnamed namespace, so this function is the way they reach the rest
// of the program. A new skill has to be added to this list, or it is never registered.
void RegisterSteam(ManagerSpellActive& registry) {
    registry.Add<DrillCharge, SpiderHit, BoxHit, PushBomb, SwipePush, WindDraw, BrutalCharge, GroundStrike,
                 SuperJumpHit, TankHit, PierceHit, BigBomb, IceGrenade, PierceGrenade, DestoryBomb, BurningBomb,
                 LineFire, LoadShellSingle, LoadShellAoe, FireShellSingle, FireShellAoe, Repair, SuperRepair, Reload,
                 CreateStandGun>();
}

}  // namespace active
