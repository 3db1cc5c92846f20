/*
 * Sets up the hammer upgrades of the Undead in two halves that have to agree. The first gives each
 * unit a tree: a row of three attribute bonuses, then three rows of three choices, each a spell
 * handed over whole or a special upgrade. The second ties every special upgrade used in those
 * trees to its spell and, where it has one, to its number. Rows count from 0 at the bonuses, and
 * the level passed to Balanced is the row in which the upgrade stands, so an upgrade moved to
 * another row needs a new level too.
 */
#include "upgrades/races/UpgradeRows.h"

using enum DAMAGE_NUMBER_FACTOR_CHANCE;
using enum GAME_ATTRIBUTE;
using enum SPELL_NUMBER_FACTOR_CHANGE;
using enum UPGRADE_UNIT_SPE;
using DAMAGE_NUMBER_SPELL_KIND::DamageConstant;
using DAMAGE_NUMBER_SPELL_KIND::DamageRate;

// clang-format off
void ConfigUpgradeUnitHammer::InitialDicUpgradeUndead() {
    // The price is counted in steps of 15, so a cut of 10 is no whole number of steps and goes
    // through Exactly, which stores -10 as it stands. Written as {Price, -10} it would become
    // -150.
    AddTree("SkeletonWarrior",
        {Bonuses({{Attack, 1}, {DefendMelee, 1}, {DefendRange, 1}}),
         Bonuses({Exactly(Price, -10)}),
         Bonuses({{RateCrit, 1}, {RateCritDamage, 1}, {RateResistIgnore, 1}, {DefendMelee, -1}, {DefendRange, -1}})},
        {SkeletonWarrior_SkeletonHit_CoolDown, SPELL_PASSIVE::AttackAddPlague, SPELL_PASSIVE::DefendPlague},
        {SkeletonWarrior_SkeletonHit_Damage, SPELL_PASSIVE::AttackPlague, SPELL_ATTRIBUTE::SkeletonReg},
        {SkeletonWarrior_SkeletonHit_Plague, SPELL_PASSIVE::CritPlague, SPELL_PASSIVE::SkeletonRage});

    // AttackRangeMax and MovePoint have no step of their own and count in ones, while Health is
    // multiplied by its balanced step. The second bonus thus gives 1 range and takes 1 move point
    // and a whole step of health.
    AddTree("SkeletonArcher",
        {Bonuses({{Attack, 1}, {DefendMelee, 1}, {DefendRange, 1}}),
         Bonuses({{AttackRangeMax, 1}, {Health, -1}, {MovePoint, -1}}),
         Bonuses({{RateCrit, 1}, {RateCritDamage, 1}, {RateResistIgnore, 1}, {DefendMelee, -1}, {DefendRange, -1}})},
        {SkeletonArcher_SteadyShot_CoolDown, SPELL_PASSIVE::AttackAddPlague, SPELL_PASSIVE::DefendPlague},
        {SkeletonArcher_SteadyShot_Damage, SPELL_PASSIVE::AttackPlague, SPELL_ATTRIBUTE::SkeletonReg},
        {SkeletonArcher_SteadyShot_Plague, SkeletonArcher_SteadyShot_Crit, SkeletonArcher_CrossBow_Up});

    // A minus before Price is a gain, 15 off the cost here, while a minus before a defence is a
    // loss. The two defences are separate attributes, so each has to be listed to lose its two
    // steps.
    AddTree("Spectre",
        {Bonuses({{Health, 1}, {Regenaration, 1}}),
         Bonuses({{Price, -1}, {Attack, 1}, {RateResistIgnore, 1}, {DefendMelee, -2}, {DefendRange, -2}}),
         Bonuses({{Attack, -1}, {Vision, 2}, {MovePoint, 1}})},
        {Spectre_ScareAttack_CoolDown, Spectre_SpectreInvisible_Vision, Spectre_SpectreInvisible_Reg},
        {Spectre_ScareAttack_Damage, Spectre_SpectreInvisible_TurnEnd, SPELL_ATTRIBUTE::GhostBody},
        {Spectre_ScareAttack_Plague, Spectre_ScareAttack_Up, SPELL_PASSIVE::SpectreSilence});

    // HealWithReg, HealWithMorale and DeadBody are spells, which the node holds directly, so they
    // have no row in InitialDicUndead. The names that begin with Pharmacist_ are special upgrades,
    // and each needs one there.
    AddTree("Pharmacist",
        {Bonuses({{Heal, 3}}),
         Bonuses({{AttackRangeMax, 1}, {DefendRange, 4}, {Vision, -2}}),
         Bonuses({{CoolDownReduce, 1}, {MovePoint, 1}})},
        {Pharmacist_PlagueDrug_CoolDown, Pharmacist_DopeDrug_CoolDown, SPELL_PASSIVE::HealWithReg},
        {Pharmacist_PlagueDrug_Damage, SPELL_ATTRIBUTE::DeadBody, SPELL_PASSIVE::HealWithMorale},
        {Pharmacist_PlagueDrug_Plague, Pharmacist_DopeDrug_Up, Pharmacist_DopeDrug_Reg});

    // BoolAttackMove goes into the same attribute table as the numbers. It has no balanced step,
    // so the 1 reaches the node as a 1.
    AddTree("Necromancer",
        {Bonuses({{MovePoint, 2}, {BoolAttackMove, 1}}),
         Bonuses({{Attack, 1}, {RateCrit, 1}, {RateCritDamage, 1}}),
         Bonuses({{AttackRangeMax, 1}, {RateResistIgnore, 1}, {DefendMelee, -1}, {DefendRange, -1}})},
        {Necromancer_RiseSkeletonWarrior_Buff, Necromancer_TombPlague_CoolDown, SPELL_PASSIVE::DefendPlague},
        {Necromancer_RiseSkeletonWarrior_Level, Necromancer_TombPlague_Damage, SPELL_ATTRIBUTE::SkeletonReg},
        {Necromancer_RiseSkeletonWarrior_CoolDown,
         Necromancer_TombPlague_Plague,
         Necromancer_RiseSkeletonWarrior_Action});

    // The first bonus mixes both ways of counting: range, attack time and move points change by
    // exactly -2, 1 and 1, while {Attack, -1} takes off a whole step, which is 9 attack.
    AddTree("Vampire",
        {Bonuses({{AttackRangeMax, -2}, {Attack, -1}, {AttackTime, 1}, {Health, 1}, {MovePoint, 1}}),
         Bonuses({{Attack, 1}, {RateResistIgnore, 1}, {RateIncreaseSkill, 1}}),
         Bonuses({{MovePoint, 1}, {DefendMelee, 1}, {DefendRange, 1}, {BoolAttackMove, 1}})},
        {Vampire_VampireKiss_CoolDown, Vampire_VampireAttack_Defend, SPELL_PASSIVE::AttackAddPlague},
        {Vampire_VampireKiss_Damage, Vampire_VampireAttack_Double, SPELL_ATTRIBUTE::DeadBody},
        {Vampire_VampireKiss_Crit, Vampire_VampireAttack_Heal, SPELL_PASSIVE::CritPlague});

    // The type of a choice decides which slot of the node it fills: DeadBody goes to the attribute
    // spells and the two auras to the auras. The tree is called FatZombie, but its special
    // upgrades begin with Zombie_.
    AddTree("FatZombie",
        {Bonuses({{DefendMelee, 1}, {DefendRange, 1}, {RateResistPhysic, 1}, {RateResistMagic, 1},
                  {RateResistSeige, 1}}),
         Bonuses({{Health, 2}, {Regenaration, 1}}),
         Bonuses({{Price, -2}, {Population, -1}, {Attack, -2}})},
        {Zombie_DecayBody_First, Zombie_ZombieHit_CoolDown, SPELL_PASSIVE::DefendPlague},
        {SPELL_ATTRIBUTE::DeadBody, SPELL_AURA::AuraZombieSend, SPELL_AURA::AuraZombieGet},
        {Zombie_DecayBody_Plague, Zombie_DecayBody_Range, SPELL_PASSIVE::ZombieReg});

    // TakeOver is the one active spell that a tree here hands over whole. The other active spells
    // are only reached through special upgrades that are tied to them below.
    AddTree("Ghost",
        {Bonuses({{Price, -2}, {Population, -1}, {Attack, -1}, {DefendMelee, -1}, {DefendRange, -1}}),
         Bonuses({{Health, 2}, {DefendMelee, 1}, {DefendRange, 1}}),
         Bonuses({{Attack, 1}, {RateCrit, 1}, {RateCritDamage, 1}})},
        {Ghost_GhostCome_CoolDown, Ghost_GhostCurse_CoolDown, Ghost_GhostCome_Range},
        {Ghost_GhostCome_SelfDamage, Ghost_GhostCurse_Damage, SPELL_ATTRIBUTE::GhostBody},
        {Ghost_GhostCome_Plague, Ghost_GhostCurse_Up, SPELL_ACTIVE::TakeOver});

    // The second bonus raises DefendRange by two steps and leaves DefendMelee alone, so the two
    // defences cannot be taken for a pair that always moves together.
    AddTree("Reaper",
        {Bonuses({{Health, 1}, {Attack, 1}, {DefendMelee, 1}, {DefendRange, 1}}),
         Bonuses({{MovePoint, -2}, {AttackTime, 1}, {DefendRange, 2}}),
         Bonuses({{Vision, 3}, {MovePoint, 1}})},
        {Reaper_Harvest_CoolDown, Reaper_ReaperKill_Heal, SPELL_PASSIVE::DefendPlague},
        {Reaper_Harvest_Range, SPELL_ATTRIBUTE::GhostBody, SPELL_PASSIVE::AttackPlague},
        {Reaper_Harvest_Plague, Reaper_ReaperKill_Stack, SPELL_PASSIVE::CritPlague});
}

// Fixed and Growing take an upgrade, its spell and its number; Switch takes no number. A number
// that comes from Balanced moves when ConfigDamage is tuned, while one written out here stays
// until its row is edited.
void ConfigUpgradeUnitSpe::InitialDicUndead() {
    // The empty braces stand where the other rows name a spell, and the upgrade is in none of the
    // trees above. The order inside the list matters: 5 is the damage and 2 the turns.
    Growing(Undead_Plague_Up, {}, {5, 2});  // damage, and turns, which are only told at level 0

    Fixed(SkeletonWarrior_SkeletonHit_CoolDown, SPELL_ACTIVE::SkeletonHit, 1);
    // The last argument of Balanced is the spell whose cool-down enters the calculation, so it has
    // to match the spell of the row. A copied row that still names the old spell compiles, but is
    // balanced for the wrong cool-down.
    Growing(SkeletonWarrior_SkeletonHit_Damage, SPELL_ACTIVE::SkeletonHit,
        Balanced(DamageRate, SingleCdr, Certain, 2, SPELL_ACTIVE::SkeletonHit));
    // The plague numbers are written out, not balanced: 4 in five of these rows, 3 for DecayBody
    // and GhostCome, 5 for Harvest. They have to be tuned row by row.
    Fixed(SkeletonWarrior_SkeletonHit_Plague, SPELL_ACTIVE::SkeletonHit, 4);

    Fixed(SkeletonArcher_SteadyShot_CoolDown, SPELL_ACTIVE::SteadyShot, 1);
    Growing(SkeletonArcher_SteadyShot_Damage, SPELL_ACTIVE::SteadyShot,
        Balanced(DamageRate, SingleCdr, Certain, 2, SPELL_ACTIVE::SteadyShot));
    // RateCrit is spelled out in full because the bare name means the attribute here, and that
    // would select another Balanced, one that takes no cool-down. Level 3 is the last row of the
    // archer's tree.
    Fixed(SkeletonArcher_SteadyShot_Crit, SPELL_ACTIVE::SteadyShot,
        Balanced(DAMAGE_NUMBER_SPELL_KIND::RateCrit, SingleCdr, Mid, 3, SPELL_ACTIVE::SteadyShot));
    Fixed(SkeletonArcher_SteadyShot_Plague, SPELL_ACTIVE::SteadyShot, 4);
    // Unlike the four rows before it, this one is tied to a passive and not to SteadyShot.
    Switch(SkeletonArcher_CrossBow_Up, SPELL_PASSIVE::Crossbow);

    Fixed(Spectre_ScareAttack_CoolDown, SPELL_ACTIVE::ScareAttack, 1);
    Growing(Spectre_ScareAttack_Damage, SPELL_ACTIVE::ScareAttack,
        Balanced(DamageRate, SingleCdr, Certain, 2, SPELL_ACTIVE::ScareAttack));
    Fixed(Spectre_ScareAttack_Plague, SPELL_ACTIVE::ScareAttack, 4);
    // Attack is an attribute and not a value of a spell, so this Balanced takes a shape but no
    // cool-down.
    Growing(Spectre_ScareAttack_Up, SPELL_ACTIVE::ScareAttack, Balanced(Attack, SingleCdr, AtkRed, 3));
    // With neither shape nor cool-down, this is the shortest form of Balanced. Level 1 is the
    // first row of spells.
    Growing(Spectre_SpectreInvisible_Reg, SPELL_PASSIVE::SpectreInvisible, Balanced(Regenaration, Certain, 1));
    Fixed(Spectre_SpectreInvisible_Vision, SPELL_PASSIVE::SpectreInvisible, 1);
    Switch(Spectre_SpectreInvisible_TurnEnd, SPELL_PASSIVE::SpectreInvisible);

    Fixed(Pharmacist_PlagueDrug_CoolDown, SPELL_ACTIVE::PlagueDrug, 1);
    // DamageConstant and Fixed set this row apart from the damage rows balanced as DamageRate,
    // which are all Growing.
    Fixed(Pharmacist_PlagueDrug_Damage, SPELL_ACTIVE::PlagueDrug,
        Balanced(DamageConstant, SingleCdr, Certain, 2, SPELL_ACTIVE::PlagueDrug));
    Fixed(Pharmacist_PlagueDrug_Plague, SPELL_ACTIVE::PlagueDrug, 4);
    Fixed(Pharmacist_DopeDrug_CoolDown, SPELL_ACTIVE::DopeDrug, 1);
    Fixed(Pharmacist_DopeDrug_Up, SPELL_ACTIVE::DopeDrug, 2);
    Switch(Pharmacist_DopeDrug_Reg, SPELL_ACTIVE::DopeDrug);

    Fixed(Necromancer_RiseSkeletonWarrior_Buff, SPELL_ACTIVE::RiseSkeletonWarrior, 30);
    Fixed(Necromancer_RiseSkeletonWarrior_Level, SPELL_ACTIVE::RiseSkeletonWarrior, 5);
    Fixed(Necromancer_RiseSkeletonWarrior_CoolDown, SPELL_ACTIVE::RiseSkeletonWarrior, 1);
    Switch(Necromancer_RiseSkeletonWarrior_Action, SPELL_ACTIVE::RiseSkeletonWarrior);
    Fixed(Necromancer_TombPlague_CoolDown, SPELL_ACTIVE::TombPlague, 1);
    Growing(Necromancer_TombPlague_Damage, SPELL_ACTIVE::TombPlague,
        Balanced(DamageRate, SingleCdr, Certain, 2, SPELL_ACTIVE::TombPlague));
    Fixed(Necromancer_TombPlague_Plague, SPELL_ACTIVE::TombPlague, 4);

    Fixed(Vampire_VampireKiss_CoolDown, SPELL_ACTIVE::VampireKiss, 1);
    Growing(Vampire_VampireKiss_Damage, SPELL_ACTIVE::VampireKiss,
        Balanced(DamageRate, SingleCdr, Certain, 2, SPELL_ACTIVE::VampireKiss));
    Fixed(Vampire_VampireKiss_Crit, SPELL_ACTIVE::VampireKiss, 100);
    // Balanced returns an int, so the halving drops any remainder: 5 would become 2.
    Fixed(Vampire_VampireAttack_Defend, SPELL_PASSIVE::VampireAttack, Balanced(DefendMelee, Certain, 1) / 2);
    Switch(Vampire_VampireAttack_Double, SPELL_PASSIVE::VampireAttack);
    Fixed(Vampire_VampireAttack_Heal, SPELL_PASSIVE::VampireAttack, 20);

    Fixed(Zombie_DecayBody_First, SPELL_PASSIVE::DecayBody, 2);
    Fixed(Zombie_DecayBody_Plague, SPELL_PASSIVE::DecayBody, 3);
    Switch(Zombie_DecayBody_Range, SPELL_PASSIVE::DecayBody);
    Fixed(Zombie_ZombieHit_CoolDown, SPELL_ACTIVE::ZombieHit, 1);

    Fixed(Ghost_GhostCome_CoolDown, SPELL_ACTIVE::GhostCome, 1);
    Fixed(Ghost_GhostCome_Range, SPELL_ACTIVE::GhostCome, 1);
    Growing(Ghost_GhostCome_SelfDamage, SPELL_ACTIVE::GhostCome, Balanced(RateDamageGet, Certain, 2));
    Fixed(Ghost_GhostCome_Plague, SPELL_ACTIVE::GhostCome, 3);
    Fixed(Ghost_GhostCurse_CoolDown, SPELL_ACTIVE::GhostCurse, 1);
    Growing(Ghost_GhostCurse_Damage, SPELL_ACTIVE::GhostCurse,
        Balanced(DamageRate, SingleCdr, Certain, 2, SPELL_ACTIVE::GhostCurse));
    Growing(Ghost_GhostCurse_Up, SPELL_ACTIVE::GhostCurse, Balanced(RateDamageSend, AtkRed, 3));

    Fixed(Reaper_Harvest_CoolDown, SPELL_ACTIVE::Harvest, 1);
    Fixed(Reaper_Harvest_Range, SPELL_ACTIVE::Harvest, 1);
    Fixed(Reaper_Harvest_Plague, SPELL_ACTIVE::Harvest, 5);
    // The 50 is written out, so tuning the balance tables does not change it even though the row
    // is Growing.
    Growing(Reaper_ReaperKill_Heal, SPELL_PASSIVE::ReaperKill, 50);
    Fixed(Reaper_ReaperKill_Stack, SPELL_PASSIVE::ReaperKill, 2);
}
// clang-format on
