// The skills of the Dwarf units. The tunnel is among the commands.

#include "buffs/ManagerBuff.h"
#include "objects/BaseUnit.h"
#include "spells/ManagerSpellActive.h"
#include "spells/SpellFamilies.h"
#include "spells/active/Skill.h"

namespace active {
namespace {

using enum SPELL_TARGET_TYPE;
using enum UPGRADE_UNIT_SPE;

// ---- Blows and shots ----

struct DwarfSmallHit final : Strike {
    // Only number 0 goes into the standing rate. Number 1 is kept for GetDamageRate, which adds it
    // case by case.
    DwarfSmallHit() : Strike(SPELL_ACTIVE::DwarfSmallHit, 3, Spe1, {Scaled(110), Scaled(50)}) {
        m_DamageRate = Number(0) + Upgrade(DwarfSmall_DwarfSmallHit_Damage);
        m_CoolDownBonus = -Upgrade(DwarfSmall_DwarfSmallHit_CoolDown);
        m_SpellAudio = {"Wild/Sound_Wild_HamsterAttack_1", 0.4f};
    }

    // What counts is the cell of the unit that is hit, not that of the dwarf. With the numbers at
    // 110 and 50 and no upgrades, a target in a city takes 110 + 50 = 160, any other 110. The
    // DamageUp speciality is likewise worth nothing outside a city.
    int GetDamageRate(const SpellHit& hit) const override {
        const int rate = Strike::GetDamageRate(hit);
        if (!MapGame::Current().GetCityInRowCol(hit.Target.GetRowCol())) return rate;
        return rate + GetNumber(1, hit.Level) + Speciality(hit.Caster, DwarfSmall_DwarfSmallHit_DamageUp, hit.Level);
    }
};

struct DwarfStunHit final : Strike {
    DwarfStunHit() : Strike(SPELL_ACTIVE::DwarfStunHit, 4, Spe1, {Scaled(140)}) {
        m_DamageRate = Number(0) + Upgrade(DwarfWarrior_DwarfStunHit_Damage);
        m_CoolDownBonus = -Upgrade(DwarfWarrior_DwarfStunHit_CoolDown);
        Gives(BUFF_TYPE::DwarfStunHit);
        // Gives names the plain buff and this names the one used in its place when the upgrade is
        // there. AxeThrow and DwarfKnightHit are set up in the same way.
        m_Buff.ByUpgrade = {{DwarfWarrior_DwarfStunHit_Up, BUFF_TYPE::DwarfStunHitUp}};
        m_CanBeCountered = false;
        m_SpellAudio = {"Steam/Sound_Steam_SuperJumpHit", 0.4f};
    }
};

struct DwarfPowerShoot final : Strike {
    // The target takes the damage rate and those around it the splash rate. Each has its own
    // upgrade, so one can grow without the other.
    DwarfPowerShoot() : Strike(SPELL_ACTIVE::DwarfPowerShoot, 5, Spe1, {Scaled(70), Scaled(35)}) {
        m_Info.TargetType = AllEnemy;
        m_Area = AroundTarget(1);
        m_DamageRate = Number(0) + Upgrade(DwarfGunner_DwarfPowerShoot_DamageTarget);
        m_SplashRate = Number(1) + Upgrade(DwarfGunner_DwarfPowerShoot_DamageAround);
        m_CoolDownBonus = -Upgrade(DwarfGunner_DwarfPowerShoot_CoolDown);
        m_AnimationHurt = {BigExplosion()};
        m_SpellAudio = {"Common/Sound_Common_Hit2", 0.5f};
    }
};

struct AxeThrow final : Strike {
    AxeThrow() : Strike(SPELL_ACTIVE::AxeThrow, 2, Spe1, {Scaled(30)}) {
        m_DamageRate = Number(0) + Upgrade(DwarfAxeMan_AxeThrow_Damage);
        m_CoolDownBonus = -Upgrade(DwarfAxeMan_AxeThrow_CoolDown);
        Gives(BUFF_TYPE::AxeThrow);
        m_Buff.ByUpgrade = {{DwarfAxeMan_AxeThrow_Up, BUFF_TYPE::AxeThrowUp}};
        m_SpellAudio = {"Nature/Sound_Nature_DefenderAttack", 0.5f};
    }
};

struct DwarfKnightHit final : Strike {
    DwarfKnightHit() : Strike(SPELL_ACTIVE::DwarfKnightHit, 4, Spe1, {Scaled(130)}) {
        m_DamageRate = Number(0) + Upgrade(DwarfKnight_DwarfKnightHit_Damage);
        m_CoolDownBonus = -Upgrade(DwarfKnight_DwarfKnightHit_CoolDown);
        Gives(BUFF_TYPE::DwarfKnightHit);
        m_Buff.ByUpgrade = {{DwarfKnight_DwarfKnightHit_Up, BUFF_TYPE::DwarfKnightHitUp}};
        m_SpellAudio = {"Wild/Sound_Wild_BearAttack_1", 0.5f};
    }
};

struct DwarfSniperHit final : Strike {
    // The second number is not scaled, so it is the same at each level. GetCritRate reads it.
    DwarfSniperHit() : Strike(SPELL_ACTIVE::DwarfSniperHit, 3, Spe1, {Scaled(130), 100}) {
        m_DamageRate = Number(0) + Upgrade(DwarfSniper_DwarfSniperHit_Damage);
        m_RangeBonus = Upgrade(DwarfSniper_DwarfSniperHit_Range);
        m_CoolDownBonus = -Upgrade(DwarfSniper_DwarfSniperHit_CoolDown);
    }

    // Replaces the rate of Strike outright: neither the caster nor the target has a say in it.
    int GetCritRate(const SpellHit&) const override { return GetNumber(1, 0); }
};

struct GeneralHit final : Strike {
    // Sets no damage rate, so the one that Strike's constructor leaves behind holds for this blow.
    GeneralHit() : Strike(SPELL_ACTIVE::GeneralHit, 3, Spe1, {Scaled(110)}) { m_Area = BesideTarget(); }
};

struct BigGunBomb final : Strike {
    // The same shape as DwarfPowerShoot, but without upgrades. The splash rate still has to be
    // set, so that those around the target take number 1 and not the full blow.
    BigGunBomb() : Strike(SPELL_ACTIVE::BigGunBomb, 4, Spe1, {Scaled(150), Scaled(75)}) {
        m_Info.TargetType = AllEnemy;
        m_Area = AroundTarget(1);
        m_SplashRate = Number(1);
        m_AnimationHurt = {BigExplosion().Lasting(1)};
        m_SpellAudio = {"Common/Sound_Common_Hit2", 0.4f};
    }
};

// ---- Builder ----

bool IsBuilding(const BaseUnit& unit) { return unit.CheckSpell(SPELL_PASSIVE::DwarfBuilding); }
// Shared by repair and reinforcement. The delay of 0.4 is also that of their sounds; change them
// together, or picture and sound drift apart.
SpellAnimationSkeleton Masonry() {
    return MagicEffect("Human/RepairCity", {}, ConfigMap::ZORDER_TOP).Lasting(1.6f).After(0.4f);
}

struct DwarfRepair final : Cure {
    // A cure uses the damage fields for what it restores. The rate is set to 0 so that the amount
    // is flat, number 0 plus the upgrade, whatever the strength of the builder.
    DwarfRepair() : Cure(SPELL_ACTIVE::DwarfRepair, 3, Spe1, {Scaled(300)}) {
        m_TargetTest = IsBuilding;
        m_DamageRate = 0;
        m_DamageConstant = Number(0) + Upgrade(DwarfBuilder_DwarfRepair_Up);
        m_CoolDownBonus = -Upgrade(DwarfBuilder_DwarfRepair_CoolDown);
        m_AnimationHurt = {Masonry()};
        m_SpellAudio = {"Human/Sound_Human_RepairCity", 0.4f};
    }
};

struct DwarfReinforce final : Charm {
    // The plain buff goes in through the constructor of Charm, so no call of Gives is needed; only
    // the upgraded one is added here.
    DwarfReinforce() : Charm(SPELL_ACTIVE::DwarfReinforce, UnitFriend, 3, Spe1, BUFF_TYPE::DwarfReinforce) {
        m_TargetTest = IsBuilding;
        m_CoolDownBonus = -Upgrade(DwarfBuilder_DwarfReinforce_CoolDown);
        m_Buff.ByUpgrade = {{DwarfBuilder_DwarfReinforce_Up, BUFF_TYPE::DwarfReinforceUp}};
        m_AnimationHurt = {Masonry()};
        m_SpellAudio = {"Human/Sound_Human_RepairCity", 0.4f};
    }
};

// ---- Priests ----

struct DwarfCleanHeal final : Cure {
    // Does three things in one use: health through the rate, morale through its own constant,
    // which comes from an upgrade alone, and the removal of hindrances in GetSpellAttemptBuff.
    DwarfCleanHeal() : Cure(SPELL_ACTIVE::DwarfCleanHeal, 5, Spe1, {Scaled(50)}) {
        m_DamageRate = Number(0) + Upgrade(DwarfPriest_DwarfCleanHeal_Heal);
        m_MoraleConstant = Upgrade(DwarfPriest_DwarfCleanHeal_MoraleHeal);
        m_CoolDownBonus = -Upgrade(DwarfPriest_DwarfCleanHeal_CoolDown);
        m_AnimationHurt = {MagicEffect("Human/Inspire", {0, -40}, ConfigMap::ZORDER_UNIT).After(0.5f)};
        m_SpellAudio = {"Common/Sound_Common_Heal2", 0.5f};
    }

    // True for a buff that stuns, silences active or passive spells, or lowers the move points. A
    // change of -1 to MovePoint counts; +1 does not, nor does -1 to another attribute.
    static bool IsHindrance(const UnitGameBuff& buff) {
        const BuffConfig& row = ManagerBuff::Instance().GetInfo(buff);
        const auto slows = [](const auto& change) {
            return change.first == GAME_ATTRIBUTE::MovePoint && change.second.Base < 0;
        };
        return row.HasEffect(BUFF_EFFECT::Stun) || row.HasEffect(BUFF_EFFECT::SilenceActive) ||
               row.HasEffect(BUFF_EFFECT::SilencePassive) || std::ranges::any_of(row.DicChangeAttribute, slows);
    }

    // Starts from the negative buffs that GetLooseBuffs yields and keeps the hindrances. A
    // negative buff that only weakens the attack, for example, stays on the target.
    ActionAttempt GetSpellAttemptBuff(const SpellHit& hit) const override {
        std::vector<UnitGameBuff> buffs = GetLooseBuffs(hit.Target, BUFF_KIND::Negative);
        std::erase_if(buffs, std::not_fn(IsHindrance));
        return Strip(ATTEMPT_CAST_TYPE::SpellActive, hit.Caster, hit.Target, buffs);
    }
};

// Heals all around the caster, whichever friend it is aimed at.
struct BishopHeal final : Cure {
    // Here number 0 is the radius and number 1 the rate, unlike in the cures above, where the
    // amount is number 0. The radius is not scaled, so it stays 2 at each level.
    BishopHeal() : Cure(SPELL_ACTIVE::BishopHeal, 5, Spe1, {2, Scaled(40)}) {
        m_Area = AroundCaster(Number(0), UnitFriend);
        m_DamageRate = Number(1);
        m_AnimationHurt = {ActiveEffect("Common/Heal", {0, -30}, ConfigMap::ZORDER_UNIT).OnEachTarget()};
        m_SpellAudio = {"Common/Sound_Common_Heal1"};
    }
};

// ---- Stances that last until they are given up ----

struct Opening : Stance {
    // The buff on the unit is the whole state of a stance. Opening asks that it be absent and
    // Closing that it be present, so for one buff at most one of the two can be used at a time.
    Opening(SPELL_ACTIVE id, BUFF_TYPE buff) : Stance(id, 0, buff) {
        m_Info.ResultType = SPELL_RESULT_TYPE::Buff;
        m_Info.NeedAttackTime = true;
    }

    bool GetSpellCanBeUse(const BaseUnit& unit) const override {
        return !unit.CheckBuff(*m_Buff.Plain) && Stance::GetSpellCanBeUse(unit);
    }
    // The unit gives the buff to itself, whatever the hit names as its target.
    ActionAttempt GetSpellAttemptBuff(const SpellHit& hit) const override {
        return GetAttemptBuff(hit.Caster, hit.Caster, 0, *m_Buff.Plain);
    }
};

// The counterpart of Opening for the same buff. It leaves NeedAttackTime as Stance has it, while
// Opening sets it to true.
struct Closing : Stance {
    Closing(SPELL_ACTIVE id, BUFF_TYPE buff) : Stance(id, 0, buff) { m_Info.ResultType = SPELL_RESULT_TYPE::Buff; }

    bool GetSpellCanBeUse(const BaseUnit& unit) const override {
        return unit.CheckBuff(*m_Buff.Plain) && Stance::GetSpellCanBeUse(unit);
    }
    // Takes away the buff that Opening gave, after which the stance can be opened again.
    ActionAttempt GetSpellAttemptBuff(const SpellHit& hit) const override { return Spend(hit.Caster, *m_Buff.Plain); }
};

struct OpenShield final : Opening {
    // Must name the same buff as CloseShield. With two different buffs, the shield could be raised
    // but not lowered. The same holds for OpenFort and CloseFort.
    OpenShield() : Opening(SPELL_ACTIVE::OpenShield, BUFF_TYPE::DwarfShield) {}
};

struct CloseShield final : Closing {
    CloseShield() : Closing(SPELL_ACTIVE::CloseShield, BUFF_TYPE::DwarfShield) {}
};

struct OpenFort final : Opening {
    OpenFort() : Opening(SPELL_ACTIVE::OpenFort, BUFF_TYPE::OpenFort) {}
};

struct CloseFort final : Closing {
    CloseFort() : Closing(SPELL_ACTIVE::CloseFort, BUFF_TYPE::OpenFort) {}
};

// ---- Griffin ----

struct GriffinAttack final : Discharge {
    // Works with GriffinHit, the buff that GriffinChange needs and turns into another, so both
    // skills draw on one store.
    GriffinAttack() : Discharge(SPELL_ACTIVE::GriffinAttack, BUFF_TYPE::GriffinHit, {Scaled(100), Scaled(35)}) {}
};

struct GriffinChange final : Skill {
    GriffinChange()
        : Skill({.SpellType = SPELL_ACTIVE::GriffinChange,
                 .TargetType = Self,
                 .ResultType = SPELL_RESULT_TYPE::Buff,
                 .CoolDown = 1,
                 .Animation = Spe2}) {
        m_WordBuff = BUFF_TYPE::GriffinAttack;
        m_AnimationHurt = {MagicEffect("Human/GivePower", {0, -20}, ConfigMap::ZORDER_UNIT).Lasting(1).After(0.6f)};
        m_SpellAudio = {"Human/Sound_Human_GivePower", 0.6f};
    }

    // Without GriffinHit there is nothing to change, so the skill is refused before the common
    // checks.
    bool GetSpellCanBeUse(const BaseUnit& unit) const override {
        return unit.CheckBuff(BUFF_TYPE::GriffinHit) && Skill::GetSpellCanBeUse(unit);
    }

    // Turns one buff into the other at the same stack: with 3 of GriffinHit, the attempt spends
    // that buff and adds 3 of GriffinAttack. The attempt only describes the change, so the stack
    // can still be read from the caster after Spend. A stack of 0 adds no buff.
    ActionAttempt GetSpellAttemptBuff(const SpellHit& hit) const override {
        ActionAttempt attempt = Spend(hit.Caster, BUFF_TYPE::GriffinHit);
        if (const int stack = hit.Caster.GetBuffStackForBuff(BUFF_TYPE::GriffinHit))
            attempt.Add(BuffFor(hit, BUFF_TYPE::GriffinAttack, stack));
        return attempt;
    }

    // The base class does its part whether or not the griffin is seen. Gesture and effect are only
    // for show, so they are left out when it is out of vision.
    void SpellStageUse(BaseUnit& unit, Aim cell, bool inVision) const override {
        Skill::SpellStageUse(unit, cell, inVision);
        if (!inVision) return;
        QueueGesture(unit);
        QueueEffect(unit, {unit.GetRowCol()});
    }
};

}  // namespace

void RegisterDwarf(ManagerSpellActive& registry) {
    registry.Add<DwarfSmallHit, DwarfStunHit, DwarfPowerShoot, AxeThrow, DwarfKnightHit, DwarfSniperHit, GeneralHit,
                 BigGunBomb, DwarfRepair, DwarfReinforce, DwarfCleanHeal, BishopHeal, OpenShield, CloseShield, OpenFort,
                 CloseFort, GriffinAttack, GriffinChange>();
}

}  // namespace active
