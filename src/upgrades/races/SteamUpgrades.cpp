/*
 * Builds the upgrade trees of nine steam units and the values their spell upgrades use. Each tree
 * has three bonuses and three tiers of three, and the first entry of each tier is a whole spell,
 * many of them shared between units, which has no row here. The remaining entries are mostly
 * UPGRADE_UNIT_SPE ids that improve the unit's own spells and take their values from
 * InitialDicSteam. That method also defines three Steam ids that belong to none of these trees.
 */
#include "upgrades/races/UpgradeRows.h"

using enum DAMAGE_NUMBER_FACTOR_CHANCE;
using enum GAME_ATTRIBUTE;
using enum SPELL_NUMBER_FACTOR_CHANGE;
using enum UPGRADE_UNIT_SPE;
using DAMAGE_NUMBER_SPELL_KIND::DamageRate;

// clang-format off
void ConfigUpgradeUnitHammer::InitialDicUpgradeSteam() {
    // The third bonus is the same package in all nine trees apart from Price, which is 2 for the
    // first four units, 3 for the next three and 4 for Tank and FlyShip. It is written out each
    // time, so a change to the package has to be repeated in nine places. Price and Population are
    // positive here, so the stronger stats come at a cost.
    AddTree("WheelRobot",
        {Bonuses({{Attack, 1}, {RateResistIgnore, 1}}),
         Bonuses({{MovePoint, 1}, {BoolIgnoreZoc, 1}}),
         Bonuses({{Price, 2}, {Population, 1}, {Attack, 1}, {DefendMelee, 1}, {DefendRange, 1}, {Health, 2},
                  {MovePoint, 1}, {Vision, 1}, {RateResistIgnore, 1}, {RateCrit, 1}, {RateCritDamage, 1}})},
        {SPELL_ATTRIBUTE::FireArmor, WheelRobot_DrillCharge_CoolDown, WheelRobot_DrillCharge_PushResist},
        {SPELL_ACTIVE::SwipePush, WheelRobot_DrillCharge_PushRange, WheelRobot_DrillCharge_Damage},
        {SPELL_PASSIVE::PierceDamage, WheelRobot_DrillCharge_Move, WheelRobot_DrillCharge_PushDamage});

    // The last entry of tier 3 is the shared passive AttackTileFire, so SpiderHit has five upgrade
    // rows below where DrillCharge has six. The same passive is offered in tier 1 by Tank and
    // FlyShip.
    AddTree("SpiderRobot",
        {Bonuses({{Attack, 1}, {MovePoint, 1}, {BoolAttackMove, 1}}),
         Bonuses({{Vision, 3}, {BoolFlyVision, 1}}),
         Bonuses({{Price, 2}, {Population, 1}, {Attack, 1}, {DefendMelee, 1}, {DefendRange, 1}, {Health, 2},
                  {MovePoint, 1}, {Vision, 1}, {RateResistIgnore, 1}, {RateCrit, 1}, {RateCritDamage, 1}})},
        {SPELL_ATTRIBUTE::AntiPhysicArmor, SpiderRobot_SpiderHit_CoolDown, SpiderRobot_SpiderHit_PushResist},
        {SPELL_ACTIVE::PierceHit, SpiderRobot_SpiderHit_PushRange, SpiderRobot_SpiderHit_Move},
        {SPELL_PASSIVE::PierceDamage, SpiderRobot_SpiderHit_PushDamage, SPELL_PASSIVE::AttackTileFire});

    AddTree("FlyRobot",
        {Bonuses({{Attack, 1}, {RateResistIgnore, 2}}),
         Bonuses({{Attack, -2}, {MovePoint, 1}, {AttackRangeMax, 1}, {BoolAttackMove, 1}}),
         Bonuses({{Price, 2}, {Population, 1}, {Attack, 1}, {DefendMelee, 1}, {DefendRange, 1}, {Health, 2},
                  {MovePoint, 1}, {Vision, 1}, {RateResistIgnore, 1}, {RateCrit, 1}, {RateCritDamage, 1}})},
        {SPELL_ATTRIBUTE::AntiPhysicArmor, FlyRobot_PushBomb_CoolDown, FlyRobot_PushBomb_PushResist},
        {SPELL_ACTIVE::PierceHit, FlyRobot_PushBomb_Move, FlyRobot_PushBomb_Attack},
        {SPELL_PASSIVE::PierceDamage, FlyRobot_PushBomb_PushRange, FlyRobot_PushBomb_PushDamage});

    // The push upgrades keep no common place across units: PushRange is in tier 1 here, in tier 2
    // for WheelRobot and SpiderRobot, and in tier 3 for FlyRobot. Look an id up in its own tree
    // before judging its tier.
    AddTree("DefendRobot",
        {Bonuses({{Health, 2}, {DefendMelee, 1}, {DefendRange, 1}}),
         Bonuses({{MovePoint, 2}, {BoolIgnoreZoc, 1}}),
         Bonuses({{Price, 2}, {Population, 1}, {Attack, 1}, {DefendMelee, 1}, {DefendRange, 1}, {Health, 2},
                  {MovePoint, 1}, {Vision, 1}, {RateResistIgnore, 1}, {RateCrit, 1}, {RateCritDamage, 1}})},
        {SPELL_ATTRIBUTE::AntiMagicArmor, DefendRobot_BoxHit_PushRange, DefendRobot_BoxHit_PushResist},
        {SPELL_ACTIVE::SwipePush, DefendRobot_BoxHit_Stun, DefendRobot_BoxHit_Move},
        {SPELL_PASSIVE::PierceDamage, DefendRobot_BoxHit_CoolDown, DefendRobot_BoxHit_PushDamage});

    AddTree("FireMan",
        {Bonuses({{Attack, 1}, {RateIncreaseAttack, 1}, {RateResistIgnore, 1}}),
         Bonuses({{MovePoint, 1}, {CoolDownReduce, 1}, {Attack, -1}}),
         Bonuses({{Price, 3}, {Population, 1}, {Attack, 1}, {DefendMelee, 1}, {DefendRange, 1}, {Health, 2},
                  {MovePoint, 1}, {Vision, 1}, {RateResistIgnore, 1}, {RateCrit, 1}, {RateCritDamage, 1}})},
        {SPELL_ATTRIBUTE::AntiPhysicArmor, FireMan_LineFire_CoolDown, SPELL_PASSIVE::AtkRedPhysicSeige},
        {SPELL_ACTIVE::PierceHit, FireMan_LineFire_Damage, FireMan_LineFire_Range},
        {SPELL_PASSIVE::PierceDamage, FireMan_LineFire_Move, SPELL_PASSIVE::FireControl});

    // DrawRobot is the one tree without PierceDamage in tier 3. It offers two auras there instead,
    // the only SPELL_AURA entries in these trees.
    AddTree("DrawRobot",
        {Bonuses({{Health, 3}, {RateResistPhysic, 1}, {RateResistMagic, 1}, {RateResistSeige, 1}}),
         Bonuses({{Vision, 3}, {BoolFlyVision, 1}}),
         Bonuses({{Price, 3}, {Population, 1}, {Attack, 1}, {DefendMelee, 1}, {DefendRange, 1}, {Health, 2},
                  {MovePoint, 1}, {Vision, 1}, {RateResistIgnore, 1}, {RateCrit, 1}, {RateCritDamage, 1}})},
        {SPELL_ATTRIBUTE::AntiMagicArmor, DrawRobot_WindDraw_CoolDown, SPELL_ATTRIBUTE::FireArmor},
        {SPELL_ACTIVE::SwipePush, DrawRobot_WindDraw_Damage, DrawRobot_WindDraw_Stun},
        {SPELL_AURA::AuraRedPhysicSeige, SPELL_AURA::AuraWindRobot, DrawRobot_WindDraw_Range});

    // AttackTime and MovePoint are paid for with 2 points of each defence and 1 Health, so this
    // option weakens the unit's protection. The last entry of tier 3 improves the passive
    // KillWill, while the other three ids improve SuperJumpHit.
    AddTree("BigRobot",
        {Bonuses({{AttackTime, 1}, {MovePoint, 1}, {DefendMelee, -2}, {DefendRange, -2}, {Health, -1}}),
         Bonuses({{Attack, 2}, {RateResistIgnore, 1}}),
         Bonuses({{Price, 3}, {Population, 1}, {Attack, 1}, {DefendMelee, 1}, {DefendRange, 1}, {Health, 2},
                  {MovePoint, 1}, {Vision, 1}, {RateResistIgnore, 1}, {RateCrit, 1}, {RateCritDamage, 1}})},
        {SPELL_ATTRIBUTE::AntiMagicArmor, BigRobot_SuperJumpHit_CoolDown, SPELL_ATTRIBUTE::FireArmor},
        {SPELL_ACTIVE::SwipePush, BigRobot_SuperJumpHit_Damage, BigRobot_SuperJumpHit_Move},
        {SPELL_PASSIVE::PierceDamage, BigRobot_SuperJumpHit_Double, BigRobot_KillWill_Crit});

    AddTree("Tank",
        {Bonuses({{MovePoint, 2}, {Health, 1}}),
         Bonuses({{MovePoint, -1}, {RateResistIgnore, 1}, {AttackRangeMax, 1}}),
         Bonuses({{Price, 4}, {Population, 1}, {Attack, 1}, {DefendMelee, 1}, {DefendRange, 1}, {Health, 2},
                  {MovePoint, 1}, {Vision, 1}, {RateResistIgnore, 1}, {RateCrit, 1}, {RateCritDamage, 1}})},
        {SPELL_ATTRIBUTE::AntiPhysicArmor, Tank_TankHit_CoolDown, SPELL_PASSIVE::AttackTileFire},
        {SPELL_PASSIVE::PierceCrit, Tank_TankHit_Crit, Tank_TankHit_Range},
        {SPELL_PASSIVE::PierceDamage, Tank_TankGun_Defend, Tank_TankGun_Attack});

    // The second and third columns of tiers 2 and 3 follow two separate spells, FireShellSingle
    // and FireShellAoe. Tier 1 holds whole spells alone, so FlyShip has four rows below and no
    // cooldown upgrade.
    AddTree("FlyShip",
        {Bonuses({{Attack, 1}, {RateIncreaseSkill, 1}, {RateResistIgnore, 1}}),
         Bonuses({{MovePoint, 2}, {BoolAttackMove, 1}}),
         Bonuses({{Price, 4}, {Population, 1}, {Attack, 1}, {DefendMelee, 1}, {DefendRange, 1}, {Health, 2},
                  {MovePoint, 1}, {Vision, 1}, {RateResistIgnore, 1}, {RateCrit, 1}, {RateCritDamage, 1}})},
        {SPELL_ATTRIBUTE::AntiPhysicArmor, SPELL_PASSIVE::AtkRedPhysicSeige, SPELL_PASSIVE::AttackTileFire},
        {SPELL_PASSIVE::PierceCrit, FlyShip_FireShellSingle_Damage, FlyShip_FireShellAoe_Damage},
        {SPELL_PASSIVE::PierceDamage, FlyShip_FireShellSingle_Crit, FlyShip_FireShellAoe_Move});
}

void ConfigUpgradeUnitSpe::InitialDicSteam() {
    // Two values are stored under one id, 20 first and 10 second. Nothing in the row names them,
    // so their order is what tells them apart, and swapping them would still compile.
    Fixed(Steam_Repair_Heal, SPELL_ACTIVE::Repair, {20, 10});
    Switch(Steam_Repair_Buff, SPELL_ACTIVE::Repair);
    // The empty braces stand where the other rows name a spell, so this value is not tied to a
    // particular one. The 100 equals the PushDamage amount of WheelRobot, SpiderRobot and
    // FlyRobot.
    Fixed(Steam_Push_Damage, {}, 100);

    Fixed(WheelRobot_DrillCharge_CoolDown, SPELL_ACTIVE::DrillCharge, 1);
    // The push amounts are written by hand and agree across the first four units: PushResist is 15
    // and PushRange is 1 for each of them. They are separate rows, so a general change to pushing
    // has to be made in four groups.
    Fixed(WheelRobot_DrillCharge_PushResist, SPELL_ACTIVE::DrillCharge, 15);
    Fixed(WheelRobot_DrillCharge_PushRange, SPELL_ACTIVE::DrillCharge, 1);
    // This damage row is Fixed, while the later damage rows of FireMan, DrawRobot, BigRobot and
    // FlyShip are Growing. Keep that in mind when copying a row from one unit to another.
    Fixed(WheelRobot_DrillCharge_Damage, SPELL_ACTIVE::DrillCharge,
        Balanced(DamageRate, SingleCdr, Certain, 2, SPELL_ACTIVE::DrillCharge));
    Fixed(WheelRobot_DrillCharge_Move, SPELL_ACTIVE::DrillCharge, 4);
    Fixed(WheelRobot_DrillCharge_PushDamage, SPELL_ACTIVE::DrillCharge, 100);

    Fixed(SpiderRobot_SpiderHit_CoolDown, SPELL_ACTIVE::SpiderHit, 1);
    Fixed(SpiderRobot_SpiderHit_PushResist, SPELL_ACTIVE::SpiderHit, 15);
    Fixed(SpiderRobot_SpiderHit_PushRange, SPELL_ACTIVE::SpiderHit, 1);
    Fixed(SpiderRobot_SpiderHit_Move, SPELL_ACTIVE::SpiderHit, 3);
    Fixed(SpiderRobot_SpiderHit_PushDamage, SPELL_ACTIVE::SpiderHit, 100);

    Fixed(FlyRobot_PushBomb_CoolDown, SPELL_ACTIVE::PushBomb, 1);
    Fixed(FlyRobot_PushBomb_PushResist, SPELL_ACTIVE::PushBomb, 15);
    Fixed(FlyRobot_PushBomb_Move, SPELL_ACTIVE::PushBomb, 2);
    // Attack here is the attribute, so the short form of Balanced applies, with AtkRedAoe as the
    // setting and 2 for the tier. The row stores no sign to show whether Attack is raised or
    // lowered.
    Fixed(FlyRobot_PushBomb_Attack, SPELL_ACTIVE::PushBomb, Balanced(Attack, AtkRedAoe, 2));
    Fixed(FlyRobot_PushBomb_PushRange, SPELL_ACTIVE::PushBomb, 1);
    Fixed(FlyRobot_PushBomb_PushDamage, SPELL_ACTIVE::PushBomb, 100);

    Fixed(DefendRobot_BoxHit_PushRange, SPELL_ACTIVE::BoxHit, 1);
    Fixed(DefendRobot_BoxHit_PushResist, SPELL_ACTIVE::BoxHit, 15);
    Switch(DefendRobot_BoxHit_Stun, SPELL_ACTIVE::BoxHit);
    Fixed(DefendRobot_BoxHit_Move, SPELL_ACTIVE::BoxHit, 3);
    // The cooldown amount is 2 and the choice sits in tier 3, while the other cooldown rows in
    // this method use 1 and belong to tier 1.
    Fixed(DefendRobot_BoxHit_CoolDown, SPELL_ACTIVE::BoxHit, 2);
    // At 150 this is one and a half times the PushDamage of the other three pushing units,
    // although all four place it in tier 3.
    Fixed(DefendRobot_BoxHit_PushDamage, SPELL_ACTIVE::BoxHit, 150);

    Fixed(FireMan_LineFire_CoolDown, SPELL_ACTIVE::LineFire, 1);
    // LineFire is balanced with AoeCdr, whereas the damage upgrades of WindDraw and SuperJumpHit
    // use SingleCdr with the same chance and tier.
    Growing(FireMan_LineFire_Damage, SPELL_ACTIVE::LineFire,
        Balanced(DamageRate, AoeCdr, Certain, 2, SPELL_ACTIVE::LineFire));
    Fixed(FireMan_LineFire_Range, SPELL_ACTIVE::LineFire, 1);
    Fixed(FireMan_LineFire_Move, SPELL_ACTIVE::LineFire, 3);

    Fixed(DrawRobot_WindDraw_CoolDown, SPELL_ACTIVE::WindDraw, 1);
    Growing(DrawRobot_WindDraw_Damage, SPELL_ACTIVE::WindDraw,
        Balanced(DamageRate, SingleCdr, Certain, 2, SPELL_ACTIVE::WindDraw));
    Switch(DrawRobot_WindDraw_Stun, SPELL_ACTIVE::WindDraw);
    Fixed(DrawRobot_WindDraw_Range, SPELL_ACTIVE::WindDraw, 2);

    Fixed(BigRobot_SuperJumpHit_CoolDown, SPELL_ACTIVE::SuperJumpHit, 1);
    Growing(BigRobot_SuperJumpHit_Damage, SPELL_ACTIVE::SuperJumpHit,
        Balanced(DamageRate, SingleCdr, Certain, 2, SPELL_ACTIVE::SuperJumpHit));
    Fixed(BigRobot_SuperJumpHit_Move, SPELL_ACTIVE::SuperJumpHit, 3);
    // The Double upgrade is a Switch and carries no number, so there is no amount to tune in this
    // row.
    Switch(BigRobot_SuperJumpHit_Double, SPELL_ACTIVE::SuperJumpHit);
    // KillWill is a passive and its critical rate is an attribute, so the short form with the
    // plain RateCrit is used. The 3 matches its place in tier 3.
    Fixed(BigRobot_KillWill_Crit, SPELL_PASSIVE::KillWill, Balanced(RateCrit, Mid, 3));

    Fixed(Tank_TankHit_CoolDown, SPELL_ACTIVE::TankHit, 1);
    // Here the critical rate is an effect of the active spell, so RateCrit must be qualified to
    // select the enumerator from DAMAGE_NUMBER_SPELL_KIND. The plain name would pick the attribute
    // that the KillWill row uses.
    Fixed(Tank_TankHit_Crit, SPELL_ACTIVE::TankHit,
        Balanced(DAMAGE_NUMBER_SPELL_KIND::RateCrit, SingleCdr, Certain, 2, SPELL_ACTIVE::TankHit));
    Fixed(Tank_TankHit_Range, SPELL_ACTIVE::TankHit, 2);
    // Defend and Attack are both tier 3 choices of the passive TankGun and share the High setting,
    // so they differ just in the attribute being balanced. Changing the setting in one row alone
    // would end that parity.
    Fixed(Tank_TankGun_Defend, SPELL_PASSIVE::TankGun, Balanced(DefendMelee, High, 3));
    Fixed(Tank_TankGun_Attack, SPELL_PASSIVE::TankGun, Balanced(Attack, High, 3));

    // FlyShip's balanced values are doubled after balancing, so a result of 30 is stored as 60.
    // The factor sits outside Balanced and is repeated in three rows. These rows also use Single
    // and Aoe, where the other long calls in this method use SingleCdr and AoeCdr.
    Growing(FlyShip_FireShellSingle_Damage, SPELL_ACTIVE::FireShellSingle,
        2 * Balanced(DamageRate, Single, Certain, 2, SPELL_ACTIVE::FireShellSingle));
    Growing(FlyShip_FireShellAoe_Damage, SPELL_ACTIVE::FireShellAoe,
        2 * Balanced(DamageRate, Aoe, Certain, 2, SPELL_ACTIVE::FireShellAoe));
    // The critical upgrade is doubled like the damage rows, but it is Fixed and passes 3 for its
    // place in tier 3. Its neighbour in that tier, the FireShellAoe move upgrade, is a plain 4
    // with no doubling.
    Fixed(FlyShip_FireShellSingle_Crit, SPELL_ACTIVE::FireShellSingle,
        2 * Balanced(DAMAGE_NUMBER_SPELL_KIND::RateCrit, Single, Certain, 3, SPELL_ACTIVE::FireShellSingle));
    Fixed(FlyShip_FireShellAoe_Move, SPELL_ACTIVE::FireShellAoe, 4);
}
// clang-format on
