/*
 * Sets up the hammer upgrades of the Wild units: first a tree for each, with a row of bonuses and
 * three rows of choices, then the spell and number behind each special upgrade. Upgrades that
 * begin with Wild_ can stand in several trees but have a single row in the second half, so a
 * change to that row reaches every unit that offers them. Where a number comes from Balanced, its
 * level is the row of the upgrade in its tree, counted from 0 at the bonuses, and the two must be
 * changed together.
 */
#include "upgrades/races/UpgradeRows.h"

using enum DAMAGE_NUMBER_FACTOR_CHANCE;
using enum GAME_ATTRIBUTE;
using enum SPELL_NUMBER_FACTOR_CHANGE;
using enum UPGRADE_UNIT_SPE;
using DAMAGE_NUMBER_SPELL_KIND::DamageRate;
using DAMAGE_NUMBER_SPELL_KIND::HealConstant;

// clang-format off
void ConfigUpgradeUnitHammer::InitialDicUpgradeWild() {
    // The first bonus takes 15 off the price and exactly 1 off the population, and pays with a
    // step of each defence. The three Wild_ upgrades here are shared with other trees.
    AddTree("Hamster",
        {Bonuses({{Price, -1}, {Population, -1}, {DefendMelee, -1}, {DefendRange, -1}}),
         Bonuses({{Health, 1}, {DefendMelee, 1}, {DefendRange, 1}}),
         Bonuses({{MovePoint, 1}, {Regenaration, 1}})},
        {SPELL_PASSIVE::InstinctRun, SPELL_PASSIVE::DefendBleed, SPELL_ATTRIBUTE::HillCreature},
        {Wild_AncientPower_Heal, SPELL_PASSIVE::AncientDie, Wild_WildAmbush_ReduceMove},
        {Hamster_AncientHamster_Up, Wild_WildAmbush_Aoe, SPELL_PASSIVE::InstinctSurvive});

    // Only Rabbit_AncientRabbit_Up needs a row in InitialDicWild. The other eight choices under
    // the bonuses are spells that the node holds directly.
    AddTree("Rabbit",
        {Bonuses({{Price, -1}, {Population, -1}, {Attack, -1}}),
         Bonuses({{MovePoint, 1}, {Vision, 1}, {BoolFlyVision, 1}}),
         Bonuses({{Attack, 1}, {DefendMelee, 1}, {DefendRange, 1}})},
        {SPELL_PASSIVE::AncientBleed, SPELL_PASSIVE::InstinctRun, SPELL_ATTRIBUTE::LandCreature},
        {SPELL_PASSIVE::AmbushBleed, SPELL_PASSIVE::AncientDie, Rabbit_AncientRabbit_Up},
        {SPELL_PASSIVE::AmbushRabbitRange, SPELL_PASSIVE::AmbushRabbitHit, SPELL_PASSIVE::AmbushRabbitVision});

    // {RateResistPhysic, 3} is three balanced steps, not three points. AuraReduceAttack is the one
    // aura in these trees and fills the aura slot of its node.
    AddTree("Boar",
        {Bonuses({{Attack, 1}, {DefendMelee, 1}, {DefendRange, 1}, {Health, 1}}),
         Bonuses({{DefendMelee, 1}, {DefendRange, 1}, {RateResistPhysic, 3}}),
         Bonuses({{MovePoint, 1}, {Regenaration, 2}})},
        {SPELL_PASSIVE::InstinctRun, SPELL_PASSIVE::DefendBleed, SPELL_ATTRIBUTE::LandCreature},
        {Wild_AncientPower_Heal, SPELL_PASSIVE::AncientDie, Boar_AncientBoar_Up},
        {SPELL_AURA::AuraReduceAttack, Wild_WildAmbush_Aoe, SPELL_PASSIVE::InstinctSurvive});

    // AttackTime counts in ones, so the second bonus gives exactly 1 of it and takes two steps of
    // Attack, 18 in all.
    AddTree("Cat",
        {Bonuses({{Attack, 1}, {RateCritDamage, 2}}),
         Bonuses({{AttackTime, 1}, {Attack, -2}}),
         Bonuses({{MovePoint, 1}, {Regenaration, 2}})},
        {SPELL_PASSIVE::AncientBleed, Cat_AncientCat_Up, SPELL_ATTRIBUTE::LandCreature},
        {SPELL_PASSIVE::AmbushBleed, Wild_AncientPower_Heal, Wild_WildAmbush_ReduceMove},
        {SPELL_PASSIVE::WildBleedHeal, SPELL_PASSIVE::AmbushCat, Wild_WildAmbush_Invisible});

    // AirCreature is a passive, while LandCreature, HillCreature and ForestCreature are attribute
    // spells. They look alike but fill different slots, so the prefix cannot be copied from a
    // neighbouring tree.
    AddTree("Owl",
        {Bonuses({{DefendMelee, 1}, {DefendRange, 1}, {Health, 2}}),
         Bonuses({{Vision, 2}}),
         Bonuses({{MovePoint, 1}, {BoolAttackMove, 1}})},
        {Owl_TimeTrick_Ancient, Owl_Hawkeye_Damage, SPELL_PASSIVE::AirCreature},
        {Owl_TimeTrick_CoolDown, Owl_TimeTrick_Range, Wild_AncientPower_Heal},
        {Owl_TimeTrick_Damage, Wild_WildAmbush_CoolDown, Owl_Hawkeye_Range});

    // Wild_AncientPower_Heal stands in the first row of spells here and in the second for the
    // other units that offer it. One row can serve both because its number is written out and
    // depends on no level.
    AddTree("Wolf",
        {Bonuses({{Attack, 2}, {RateCrit, 1}}),
         Bonuses({{Price, -2}, {Population, -1}, {DefendMelee, -2}, {DefendRange, -2}}),
         Bonuses({{MovePoint, 1}, {Health, 1}, {Regenaration, 1}})},
        {SPELL_PASSIVE::AncientBleed, Wild_AncientPower_Heal, SPELL_ATTRIBUTE::ForestCreature},
        {SPELL_PASSIVE::AmbushBleed, Wolf_AncientWolf_Single, Wolf_AncientWolf_Team},
        {SPELL_PASSIVE::WildBleedHeal, Wild_WildAmbush_Invisible, SPELL_PASSIVE::WolfTeam});

    // The PandaKongfu upgrades stand in rows 1, 2 and 3, and the levels in their rows below follow
    // that order.
    AddTree("Panda",
        {Bonuses({{AttackTime, 1}, {DefendMelee, -2}, {DefendRange, -2}}),
         Bonuses({{DefendMelee, 1}, {DefendRange, 1}, {RateResistPhysic, 1}, {RateResistMagic, 2},
                  {RateResistSeige, 1}}),
         Bonuses({{Health, 2}, {Regenaration, 1}})},
        {Panda_PandaKongfu_Up, SPELL_PASSIVE::DefendBleed, SPELL_ATTRIBUTE::ForestCreature},
        {Panda_PandaKongfu_Damage, Panda_AncientPanda_Move, Panda_AncientPanda_Turn},
        {Panda_PandaKongfu_Heal, SPELL_PASSIVE::PandaHit, Wild_WildAmbush_Aoe});

    // Despite their prefix, Wild_WildAmbush_Stun and Wild_WildAmbush_CritDamage are offered by
    // this tree alone, while the area upgrade and the healing are shared.
    AddTree("Bear",
        {Bonuses({{Attack, 1}, {RateCritDamage, 3}, {DefendMelee, -1}, {DefendRange, -1}}),
         Bonuses({{Attack, 1}, {DefendMelee, 1}, {DefendRange, 1}, {Health, 1}}),
         Bonuses({{MovePoint, 1}, {Health, 1}, {Regenaration, 1}})},
        {SPELL_PASSIVE::AncientBleed, Wild_WildAmbush_Stun, SPELL_ATTRIBUTE::HillCreature},
        {SPELL_PASSIVE::AmbushBleed, Bear_AncientBear_Up, Wild_AncientPower_Heal},
        {SPELL_PASSIVE::WildBleedHeal, Wild_WildAmbush_Aoe, Wild_WildAmbush_CritDamage});

    // The third bonus takes 45 off the price, three steps of 15, and 1 off the population, at the
    // cost of two steps of health.
    AddTree("Elephant",
        {Bonuses({{Attack, 1}, {DefendMelee, 1}, {DefendRange, 1}, {Health, 1}}),
         Bonuses({{Attack, 2}, {AttackRangeMax, 1}, {MovePoint, -2}}),
         Bonuses({{Price, -3}, {Population, -1}, {Health, -2}})},
        {SPELL_PASSIVE::AncientBleed, Elephant_CopyBuff_Range, SPELL_PASSIVE::AirCreature},
        {SPELL_PASSIVE::AmbushBleed, Elephant_CopyBuff_All, Elephant_CopyBuff_Steal},
        {Elephant_AncientElephant_Up, Elephant_CopyBuff_CoolDown, Elephant_CopyBuff_Ambush});
}

void ConfigUpgradeUnitSpe::InitialDicWild() {
    // This upgrade and Wild_WildAmbush_Up stand in none of the trees above, so neither is bought
    // as a hammer choice there.
    Fixed(Wild_AncientPower_Up, SPELL_PASSIVE::AncientPower, 1);
    Growing(Wild_WildAmbush_Up, SPELL_PASSIVE::WildAmbush, 20);
    Growing(Wild_AncientPower_Heal, SPELL_PASSIVE::AncientPower, 40);
    // Both numbers belong to one upgrade and are told apart by their place in the list, so
    // swapping them would compile and change the effect.
    Fixed(Wild_WildAmbush_ReduceMove, SPELL_PASSIVE::WildAmbush, {4, 2});
    Fixed(Wild_WildAmbush_Stun, SPELL_PASSIVE::WildAmbush, 1);
    Switch(Wild_WildAmbush_Aoe, SPELL_PASSIVE::WildAmbush);
    Growing(Wild_WildAmbush_Invisible, SPELL_PASSIVE::WildAmbush, 30);
    Growing(Wild_WildAmbush_CritDamage, SPELL_PASSIVE::WildAmbush, 80);
    // The other cool-down upgrades in this file are Fixed with a 1; this one is a Switch and
    // carries no number.
    Switch(Wild_WildAmbush_CoolDown, SPELL_PASSIVE::WildAmbush);

    Switch(Hamster_AncientHamster_Up, SPELL_PASSIVE::AncientHamster);

    Fixed(Rabbit_AncientRabbit_Up, SPELL_PASSIVE::AncientRabbit, {2, 1});

    // Attack is balanced as an attribute, without shape or cool-down. Level 2 is the second row of
    // spells in the Boar tree.
    Growing(Boar_AncientBoar_Up, SPELL_PASSIVE::AncientBoar, Balanced(Attack, AtkRed, 2));

    Switch(Cat_AncientCat_Up, SPELL_PASSIVE::AncientCat);

    Switch(Owl_TimeTrick_Ancient, SPELL_ACTIVE::TimeTrick);
    Fixed(Owl_TimeTrick_CoolDown, SPELL_ACTIVE::TimeTrick, 1);
    Fixed(Owl_TimeTrick_Range, SPELL_ACTIVE::TimeTrick, 2);
    Growing(Owl_TimeTrick_Damage, SPELL_ACTIVE::TimeTrick, 35);
    Growing(Owl_Hawkeye_Damage, SPELL_PASSIVE::Hawkeye, 25);
    Fixed(Owl_Hawkeye_Range, SPELL_PASSIVE::Hawkeye, 3);

    // This and the team upgrade stand side by side in row 2 and share the attribute and the level,
    // so only the chance, High against Certain, sets their sizes apart.
    Growing(Wolf_AncientWolf_Single, SPELL_PASSIVE::AncientWolf, Balanced(RateDamageSend, High, 2));
    Growing(Wolf_AncientWolf_Team, SPELL_PASSIVE::AncientWolf, Balanced(RateDamageSend, Certain, 2));

    Growing(Panda_PandaKongfu_Up, SPELL_PASSIVE::PandaKongFu, Balanced(RateDamageSend, AtkRed, 1));
    // A passive cannot be given as the spell that has the cool-down, so the turns are written as a
    // number, 1. The healing in the next row does the same at level 3.
    Growing(Panda_PandaKongfu_Damage, SPELL_PASSIVE::PandaKongFu, Balanced(DamageRate, Single, High, 2, 1));
    Growing(Panda_PandaKongfu_Heal, SPELL_PASSIVE::PandaKongFu, Balanced(HealConstant, Single, High, 3, 1));
    Fixed(Panda_AncientPanda_Move, SPELL_PASSIVE::AncientPanda, 6);
    Fixed(Panda_AncientPanda_Turn, SPELL_PASSIVE::AncientPanda, 1);

    Growing(Bear_AncientBear_Up, SPELL_PASSIVE::AncientBear, 15);

    Fixed(Elephant_CopyBuff_Range, SPELL_ACTIVE::CopyBuff, 2);
    Fixed(Elephant_CopyBuff_CoolDown, SPELL_ACTIVE::CopyBuff, 1);
    Switch(Elephant_CopyBuff_All, SPELL_ACTIVE::CopyBuff);
    Switch(Elephant_CopyBuff_Steal, SPELL_ACTIVE::CopyBuff);
    Switch(Elephant_CopyBuff_Ambush, SPELL_ACTIVE::CopyBuff);
    // This 10 is written out, so it stays as it is when ConfigDamage is tuned.
    Growing(Elephant_AncientElephant_Up, SPELL_PASSIVE::AncientElephant, 10);
}
// clang-format on
