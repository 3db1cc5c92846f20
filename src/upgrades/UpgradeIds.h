#pragma once

#include "engine/base/Enum.h"

// clang-format off
// The three groups of points on a hero's board.
ENUM(UPGRADE_HERO_POINT_TYPE, Attack, Defend, Spe);

// Saves store the numbers of the two enums below: add new members at the end only.

ENUM_IN("Upgrade.Hero", UPGRADE_HERO_POINT,
    Morale_1, Morale_2, AttackTime_2, AttackRange_2, DamageSend_1, DamageSend_2, RateCrit_1, RateCrit_2,
    RateCritDamage_1, RateCritDamage_2, RateIncreaseAttack_1, RateIncreaseSkill_1, RateResistIgnore_1, Heal_1, Heal_2,
    RateHealSend_1, RateHealSend_2, AtkBleed_2, AtkRedAtk_1, AtkRedDef_1, AtkRedDmg_1, AtkRedHealGet_1, AtkRedMove_1,
    AtkRedReg_1, AtkRedResist_1, AttackReg_2, Ballistics_2, Cluster_2, KillReg_2, KillRun_1, LowHealthCrit_2,
    LowHealthDmg_2, AttackHero_1, AttackAncient_1, Health_1, Health_2, Regenaration_1, Regenaration_2, MoraleReg_1,
    RateDamageGet_1, RateDamageGet_2, RateResistPhysic_1, RateResistMagic_1, RateResistSeige_1, RateResistMelee_1,
    RateResistRange_1, RateResistAttack_1, RateResistSkill_1, RateHealGet_1, Agile_2, Despair_2, HitedRun_1,
    HoldPosition_2, Kite_2, PrideDamageGet_1, PrideResist_1, Resurgence_2, Tenacity_2, WaitCharge_2, Move_1, Move_2,
    AttackMove_2, Vision_1, Vision_2, VisionAir_2, ExpTurn_1, ExpAttack_1, ExpKill_1, SpellLevel_1, SpellLevel_2,
    CoolDownReduce_1, CoolDownReduce_2, TileGetCity_1, TileGetNormal_1, TileGetSpe_1, TileSendCity_1, TileSendNormal_1,
    TileSendSpe_1, CoolDownReduce_New);

// Special upgrades, named unit_spell_effect. Test is reserved and has no row.
ENUM_IN("Upgrade.UnitSpe", UPGRADE_UNIT_SPE,
    Test,
    // Mercenaries
    Bandit_PowerHit_CoolDown, Bandit_PowerHit_Damage, Bandit_PowerHit_Bleed, Robber_ArmorBreak_CoolDown,
    Robber_ArmorBreak_Damage, Robber_ArmorBreak_Bleed, Brigand_BrigandHit_CoolDown, Brigand_BrigandHit_Damage,
    Brigand_BrigandHit_DamageAdd, CowBoy_FootBreak_CoolDown, CowBoy_FootBreak_Damage, CowBoy_FootBreak_DamageSend,
    Defender_CityDefender_Reg, Defender_CityDefender_DamageGet, Defender_StunBash_CoolDown, AxeMan_AxeManHit_CoolDown,
    AxeMan_AxeManHit_Damage, AxeMan_AxeManHit_Stun, CannonGirl_CannonFire_CoolDown, CannonGirl_CannonFire_Damage,
    CannonGirl_CannonFire_Fire, Angel_SkyLord_Get, Angel_SkyLord_Crit, Angel_SkyLord_Move, Angel_AngelHit_CoolDown,
    Angel_AngelHit_Damage, Angel_AngelHit_Heal, Samurai_Bushido_Get, Samurai_Bushido_Send, Samurai_Bushido_Crit,
    Samurai_RageHit_CoolDown, Samurai_RageHit_Damage, Samurai_RageHit_Bleed,
    // Ocean
    Octopus_Sink_CoolDown, Octopus_Sink_Damage, Penguin_CopySpell_CoolDown, Penguin_CopySpell_DamageDown,
    Penguin_CopySpell_DamageUp, Conch_ConchAttack_CoolDown, Conch_ConchAttack_Damage, Conch_ConchAttack_Heal,
    Whale_WhaleAttack_Buff, Whale_WhaleAttack_CoolDown, Whale_WhaleAttack_Range, Seahorse_SeahorseHit_CoolDown,
    Seahorse_SeahorseHit_Damage, Seahorse_SeahorseHit_Range, Shark_BloodThirsty_Up, Shark_BloodThirsty_Crit,
    Shark_TearWounds_CoolDown, Shark_TearWounds_Damage, Shark_TearWounds_Bleed, Mermaid_MermaidTear_Up,
    Mermaid_MermaidSong_CoolDown, Mermaid_MermaidSong_Heal, Mermaid_MermaidSong_Morale, Mermaid_MermaidSong_Crit,
    Chinchou_ChinchouHit_Damage, Chinchou_ChinchouHit_Up, Chinchou_ChinchouHit_Turn, Chinchou_ChinchouHit_CoolDown,
    Chinchou_LightAttract_Up, Chinchou_LightAttract_Range, Turtle_TurtleMove_Get, Turtle_TurtleMove_Send,
    Turtle_TurtleMove_Crit, Turtle_SeigeGun_CoolDown, Turtle_SeigeGun_Damage, Turtle_SeigeGun_Crit,
    // Dwarf
    Dwarf_DwarfBlood_Reg, Dwarf_DwarfBlood_MoraleReg, Dwarf_DwarfTough_Up, DwarfSmall_DwarfSmallHit_CoolDown,
    DwarfSmall_DwarfSmallHit_Damage, DwarfSmall_DwarfSmallHit_DamageUp, DwarfWarrior_DwarfStunHit_CoolDown,
    DwarfWarrior_DwarfStunHit_Damage, DwarfWarrior_DwarfStunHit_Up, DwarfBuilder_DwarfReinforce_CoolDown,
    DwarfBuilder_DwarfReinforce_Up, DwarfBuilder_DwarfRepair_CoolDown, DwarfBuilder_DwarfRepair_Up,
    DwarfGunner_DwarfPowerShoot_CoolDown, DwarfGunner_DwarfPowerShoot_DamageTarget,
    DwarfGunner_DwarfPowerShoot_DamageAround, DwarfPriest_DwarfCleanHeal_Heal, DwarfPriest_DwarfCleanHeal_MoraleHeal,
    DwarfPriest_DwarfCleanHeal_CoolDown, DwarfAxeMan_AxeThrow_CoolDown, DwarfAxeMan_AxeThrow_Damage,
    DwarfAxeMan_AxeThrow_Up, DwarfShieldMan_ShieldWall_Reg, DwarfShieldMan_ShieldWall_Melee,
    DwarfShieldMan_ShieldWall_Range, DwarfKnight_DwarfKnightHit_CoolDown, DwarfKnight_DwarfKnightHit_Damage,
    DwarfKnight_DwarfKnightHit_Up, DwarfSniper_DwarfSniperHit_CoolDown, DwarfSniper_DwarfSniperHit_Damage,
    DwarfSniper_DwarfSniperHit_Range,
    // Elements
    ElementFire_ElementAttackFire_CoolDown, ElementFire_ElementAttackFire_Buff, ElementFire_ElementAttackFire_Damage,
    ElementWater_ElementAttackWater_CoolDown, ElementWater_ElementAttackWater_Damage,
    ElementWater_ElementAttackWater_Turn, ElementEarth_ElementAttackEarth_Damage,
    ElementEarth_ElementAttackEarth_CoolDown, ElementEarth_ElementAttackEarth_Turn,
    ElementAir_ElementAttackAir_BuffMove, ElementAir_ElementAttackAir_Morale, ElementAir_ElementAttackAir_CoolDown,
    // Dragons
    DragonFat_DragonEat_Buff, DragonFat_DragonEat_Health, DragonFat_DragonEat_CoolDown, DragonFat_DragonFatSkin_Big,
    DragonFat_DragonFatSkin_Buff, DragonFat_DragonFatSkin_Move, DragonNormal_DragonFlame_Damage,
    DragonNormal_DragonFlame_CoolDown, DragonNormal_DragonFlame_Range, DragonNormal_DragonRoar_Damage,
    DragonNormal_DragonRoar_CoolDown, DragonNormal_DragonRoar_Range, DragonThree_DragonThreeHit_Damage,
    DragonThree_DragonThreeHit_Range, DragonThree_DragonThreeHit_Cooldown, DragonThree_ThreeHead_Crit,
    DragonThree_ThreeHead_Add, DragonThree_ThreeHeadAttack_Add, DragonTime_DragonLight_Damage,
    DragonTime_DragonLight_CoolDown, DragonTime_DragonLight_Range, DragonTime_TimeControl_Range,
    DragonTime_TimeControl_Health, DragonTime_TimeControl_Damage,
    // Human
    Warrior_Formation_Reg, Warrior_Formation_Upgrade, Warrior_ShieldBash_CoolDown, Warrior_ShieldBash_Damage,
    Warrior_ShieldBash_Move, Warrior_ShieldBash_Morale, Archer_LookOut_Damage, Archer_LookOut_Vision,
    Archer_AimShoot_CoolDown, Archer_AimShoot_Defend, Archer_AimShoot_Damage, Archer_AimShoot_Morale,
    Archer_AimShoot_Crit, Barbarian_NatureSon_Hill, Barbarian_NatureSon_Forest, Barbarian_Swipe_CoolDown,
    Barbarian_Swipe_Defend, Barbarian_Swipe_Damage, Barbarian_Swipe_Health, Barbarian_Swipe_Morale,
    Barbarian_Swipe_Crit, Assassin_Assassinate_Move, Assassin_Assassinate_Reg, Assassin_Assassinate_Damage,
    Assassin_AssassinateKill_Move, Assassin_AssassinateKill_Defend, Paladin_Justice_CoolDown, Paladin_Justice_Damage,
    Paladin_Justice_Stun, Balloon_FireBomb_Damage, Balloon_FireBomb_Silence, Balloon_FireBomb_CoolDown,
    Balloon_FireBomb_Double, Balloon_FlareBomb_CoolDown, Balloon_FlareBomb_Range, Mage_MagicShield_Upgrade,
    Mage_Freeze_Silence, Mage_Freeze_Morale, Mage_Freeze_CoolDown, Knight_Charge_CoolDown, Knight_Charge_Damage,
    Knight_Charge_Stun, Knight_Hamstring_CoolDown, Knight_Hamstring_Damage, Knight_Hamstring_Morale,
    // Undead
    Undead_Plague_Up, SkeletonWarrior_SkeletonHit_CoolDown, SkeletonWarrior_SkeletonHit_Damage,
    SkeletonWarrior_SkeletonHit_Plague, SkeletonArcher_SteadyShot_CoolDown, SkeletonArcher_SteadyShot_Damage,
    SkeletonArcher_SteadyShot_Crit, SkeletonArcher_SteadyShot_Plague, SkeletonArcher_CrossBow_Up,
    Spectre_ScareAttack_CoolDown, Spectre_ScareAttack_Damage, Spectre_ScareAttack_Plague, Spectre_ScareAttack_Up,
    Spectre_SpectreInvisible_Vision, Spectre_SpectreInvisible_Reg, Spectre_SpectreInvisible_TurnEnd,
    Pharmacist_PlagueDrug_CoolDown, Pharmacist_PlagueDrug_Damage, Pharmacist_PlagueDrug_Plague,
    Pharmacist_DopeDrug_CoolDown, Pharmacist_DopeDrug_Up, Pharmacist_DopeDrug_Reg,
    Necromancer_RiseSkeletonWarrior_Level, Necromancer_RiseSkeletonWarrior_Buff,
    Necromancer_RiseSkeletonWarrior_CoolDown, Necromancer_RiseSkeletonWarrior_Action, Necromancer_TombPlague_CoolDown,
    Necromancer_TombPlague_Damage, Necromancer_TombPlague_Plague, Vampire_VampireKiss_CoolDown,
    Vampire_VampireKiss_Damage, Vampire_VampireKiss_Crit, Vampire_VampireAttack_Defend, Vampire_VampireAttack_Double,
    Vampire_VampireAttack_Heal, Zombie_DecayBody_First, Zombie_DecayBody_Plague, Zombie_DecayBody_Range,
    Zombie_ZombieHit_CoolDown, Ghost_GhostCome_CoolDown, Ghost_GhostCome_Range, Ghost_GhostCome_SelfDamage,
    Ghost_GhostCome_Plague, Ghost_GhostCurse_CoolDown, Ghost_GhostCurse_Damage, Ghost_GhostCurse_Up,
    Reaper_Harvest_CoolDown, Reaper_Harvest_Range, Reaper_Harvest_Plague, Reaper_ReaperKill_Heal,
    Reaper_ReaperKill_Stack,
    // Steam
    Steam_Repair_Heal, Steam_Repair_Buff, Steam_Push_Damage, WheelRobot_DrillCharge_CoolDown,
    WheelRobot_DrillCharge_PushResist, WheelRobot_DrillCharge_PushRange, WheelRobot_DrillCharge_Damage,
    WheelRobot_DrillCharge_Move, WheelRobot_DrillCharge_PushDamage, SpiderRobot_SpiderHit_CoolDown,
    SpiderRobot_SpiderHit_PushResist, SpiderRobot_SpiderHit_PushRange, SpiderRobot_SpiderHit_Move,
    SpiderRobot_SpiderHit_PushDamage, FlyRobot_PushBomb_CoolDown, FlyRobot_PushBomb_PushResist, FlyRobot_PushBomb_Move,
    FlyRobot_PushBomb_Attack, FlyRobot_PushBomb_PushRange, FlyRobot_PushBomb_PushDamage, DefendRobot_BoxHit_PushRange,
    DefendRobot_BoxHit_PushResist, DefendRobot_BoxHit_Stun, DefendRobot_BoxHit_Move, DefendRobot_BoxHit_CoolDown,
    DefendRobot_BoxHit_PushDamage, FireMan_LineFire_CoolDown, FireMan_LineFire_Damage, FireMan_LineFire_Range,
    FireMan_LineFire_Move, DrawRobot_WindDraw_CoolDown, DrawRobot_WindDraw_Damage, DrawRobot_WindDraw_Stun,
    DrawRobot_WindDraw_Range, BigRobot_SuperJumpHit_CoolDown, BigRobot_SuperJumpHit_Damage, BigRobot_SuperJumpHit_Move,
    BigRobot_SuperJumpHit_Double, BigRobot_KillWill_Crit, Tank_TankHit_CoolDown, Tank_TankHit_Crit, Tank_TankHit_Range,
    Tank_TankGun_Defend, Tank_TankGun_Attack, FlyShip_FireShellSingle_Damage, FlyShip_FireShellSingle_Crit,
    FlyShip_FireShellAoe_Damage, FlyShip_FireShellAoe_Move,
    // Wild
    Wild_AncientPower_Up, Wild_WildAmbush_Up, Wild_AncientPower_Heal, Wild_WildAmbush_ReduceMove, Wild_WildAmbush_Stun,
    Wild_WildAmbush_Aoe, Wild_WildAmbush_Invisible, Wild_WildAmbush_CoolDown, Wild_WildAmbush_CritDamage,
    Hamster_AncientHamster_Up, Rabbit_AncientRabbit_Up, Boar_AncientBoar_Up, Cat_AncientCat_Up, Owl_TimeTrick_Ancient,
    Owl_TimeTrick_CoolDown, Owl_TimeTrick_Range, Owl_TimeTrick_Damage, Owl_Hawkeye_Damage, Owl_Hawkeye_Range,
    Wolf_AncientWolf_Single, Wolf_AncientWolf_Team, Panda_PandaKongfu_Up, Panda_PandaKongfu_Damage,
    Panda_PandaKongfu_Heal, Panda_AncientPanda_Move, Panda_AncientPanda_Turn, Bear_AncientBear_Up,
    Elephant_CopyBuff_Range, Elephant_CopyBuff_CoolDown, Elephant_CopyBuff_All, Elephant_CopyBuff_Steal,
    Elephant_CopyBuff_Ambush, Elephant_AncientElephant_Up
    // New ones of all races go here: saves store the numbers.
    );
// clang-format on
