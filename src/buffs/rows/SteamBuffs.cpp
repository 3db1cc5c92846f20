/*
 * Registers buffs for a group of machine and grenade skills. Many rows cover a single upgrade of
 * an active skill, such as a slow or a resist cut, and take their whole size from Special. A skill
 * with several upgrades therefore has several buff types, each of which can be tuned without
 * touching the others. The rest use fixed sizes, or carry marks that stand for a loaded state.
 */
#include "buffs/rows/BuffRow.h"

// clang-format off
void ConfigBuff::InitialListSteam() {
    using enum BUFF_EFFECT;
    using enum DAMAGE_TYPE;
    using enum GAME_ATTRIBUTE;
    using enum UPGRADE_UNIT_SPE;

    Negative(BUFF_TYPE::SteamFire, 3, 5).From(SPELL_PASSIVE::AttackTileFire).Marks({Fire}).Deals(30, Seige);
    // A single value covers physical and siege resist, a pair that the resist cuts in this
    // function always lower together; RateResistMagic is left alone.
    Negative(BUFF_TYPE::AtkRedPhysicSeige, 2).From(SPELL_PASSIVE::AtkRedPhysicSeige)
        .Changes({RateResistPhysic, RateResistSeige}, -10);
    Negative(BUFF_TYPE::PierceHit, 2).From(SPELL_ACTIVE::PierceHit).Changes({RateResistPhysic, RateResistSeige}, -25);
    // With no base number, an upgrade value of 0 would make this a slow of 0.
    Negative(BUFF_TYPE::DrillChargeMove, 2).From(SPELL_ACTIVE::DrillCharge)
        .Changes(MovePoint, -Special(WheelRobot_DrillCharge_Move));
    Negative(BUFF_TYPE::DrillChargePushResist, 2).From(SPELL_ACTIVE::DrillCharge)
        .Changes({RateResistPhysic, RateResistSeige}, -Special(WheelRobot_DrillCharge_PushResist));
    Negative(BUFF_TYPE::SpiderHitMove, 2).From(SPELL_ACTIVE::SpiderHit)
        .Changes(MovePoint, -Special(SpiderRobot_SpiderHit_Move));
    Negative(BUFF_TYPE::SpiderHitPushResist, 2).From(SPELL_ACTIVE::SpiderHit)
        .Changes({RateResistPhysic, RateResistSeige}, -Special(SpiderRobot_SpiderHit_PushResist));
    // PushBomb has three upgrade rows, for movement, Attack and resists, all with a length of 2.
    Negative(BUFF_TYPE::PushBombMove, 2).From(SPELL_ACTIVE::PushBomb)
        .Changes(MovePoint, -Special(FlyRobot_PushBomb_Move));
    Negative(BUFF_TYPE::PushBombAttack, 2).From(SPELL_ACTIVE::PushBomb)
        .Changes(Attack, -Special(FlyRobot_PushBomb_Attack));
    Negative(BUFF_TYPE::PushBombPushResist, 2).From(SPELL_ACTIVE::PushBomb)
        .Changes({RateResistPhysic, RateResistSeige}, -Special(FlyRobot_PushBomb_PushResist));
    // The stun lasts 1, while the slow and the resist cut from the same skill last 2.
    Negative(BUFF_TYPE::BoxHitStun, 1).From(SPELL_ACTIVE::BoxHit).Marks({Stun});
    Negative(BUFF_TYPE::BoxHitMove, 2).From(SPELL_ACTIVE::BoxHit).Changes(MovePoint, -Special(DefendRobot_BoxHit_Move));
    Negative(BUFF_TYPE::BoxHitPushResist, 2).From(SPELL_ACTIVE::BoxHit)
        .Changes({RateResistPhysic, RateResistSeige}, -Special(DefendRobot_BoxHit_PushResist));
    Negative(BUFF_TYPE::LineFireMove, 2).From(SPELL_ACTIVE::LineFire)
        .Changes(MovePoint, -Special(FireMan_LineFire_Move));
    Negative(BUFF_TYPE::WindDrawStun, 1).From(SPELL_ACTIVE::WindDraw).Marks({Stun});
    Negative(BUFF_TYPE::SuperJumpHitMove, 2).From(SPELL_ACTIVE::SuperJumpHit)
        .Changes(MovePoint, -Special(BigRobot_SuperJumpHit_Move));
    Positive(BUFF_TYPE::KillWill, 1).From(SPELL_PASSIVE::KillWill).Changes(AttackTime, 1);
    // Repeats the extra AttackTime of KillWill and adds critical rate, so it covers both effects
    // by itself.
    Positive(BUFF_TYPE::KillWillCrit, 1).From(SPELL_PASSIVE::KillWill).Changes(AttackTime, 1)
        .Changes(RateCrit, Special(BigRobot_KillWill_Crit));
    // The two shell rows carry only a mark, with no numbers. ShellSingle and ShellAoe are also
    // buff types, so the bare names inside Marks are the BUFF_EFFECT ones.
    Positive(BUFF_TYPE::ShellSingle, 999).From(SPELL_ACTIVE::LoadShellSingle).CantClean().Marks({ShellSingle});
    Positive(BUFF_TYPE::ShellAoe, 999).From(SPELL_ACTIVE::LoadShellAoe).CantClean().Marks({ShellAoe});
    // The source is the firing skill, not LoadShellAoe, which is the source of the ShellAoe buff
    // above.
    Negative(BUFF_TYPE::ShellAoeMove, 2).From(SPELL_ACTIVE::FireShellAoe)
        .Changes(MovePoint, -Special(FlyShip_FireShellAoe_Move));
    Negative(BUFF_TYPE::IceGrenade, 2).From(SPELL_ACTIVE::IceGrenade).Marks({Freeze}).Changes(MovePoint, -3);
    Negative(BUFF_TYPE::PierceGrenade, 2).From(SPELL_ACTIVE::PierceGrenade)
        .Changes({RateResistPhysic, RateResistSeige}, -20);
    // Up to 5 stacks, with a length of 999 and CantClean, so the bonus is built to pile up and
    // stay.
    Positive(BUFF_TYPE::OverKill, 999, 5).From(SPELL_PASSIVE::OverKill).CantClean()
        .Changes(RateDamageSend, Growing(30));
    // A stack cap of 99 but no changes, marks or damage, so the row itself defines no effect for a
    // stack.
    Positive(BUFF_TYPE::MoveCastle, 1, 99).From(SPELL_PASSIVE::MoveCastle);
    Negative(BUFF_TYPE::DestoryBomb, 2).From(SPELL_ACTIVE::DestoryBomb).Changes(RateDamageSend, -30);
    Negative(BUFF_TYPE::Bombardment, 2).From(SPELL_MAGIC::Bombardment)
        .Changes({RateResistPhysic, RateResistSeige}, -25);
    // A Positive row that also deals 50 siege damage. The Up form below keeps the same bonuses and
    // length and leaves the damage out.
    Positive(BUFF_TYPE::Overload, 3).From(SPELL_MAGIC::Overload).Changes({AttackTime, MovePoint}, 2).Deals(50, Seige);
    Positive(BUFF_TYPE::OverloadUp, 3).From(SPELL_MAGIC::Overload).Changes({AttackTime, MovePoint}, 2);
}
// clang-format on
