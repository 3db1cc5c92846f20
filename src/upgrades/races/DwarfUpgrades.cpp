/*
 * Sets up the hammer trees of the nine dwarf types and the values of their special upgrades. Each
 * tree opens with a level of plain attribute bonuses, goes on to two levels that mix the type's
 * own upgrades with ones shared by all dwarves, and ends with a level of mostly passive spells.
 * InitialDicDwarf then binds each special upgrade named in the trees to its spell and number.
 * Shared upgrades appear in every tree but have a single row there, so changing that row changes
 * all nine types.
 */
#include "upgrades/races/UpgradeRows.h"

using enum DAMAGE_NUMBER_FACTOR_CHANCE;
using enum GAME_ATTRIBUTE;
using enum SPELL_NUMBER_FACTOR_CHANGE;
using enum UPGRADE_UNIT_SPE;
using DAMAGE_NUMBER_SPELL_KIND::DamageRate;
using DAMAGE_NUMBER_SPELL_KIND::DamageTurn;

// clang-format off
void ConfigUpgradeUnitHammer::InitialDicUpgradeDwarf() {
    // The middle of the second level and the end of the second and third are the same in every
    // dwarf tree: DwarfTough_Up, DwarfBlood_MoraleReg and DwarfBlood_Reg. The two DwarfBlood
    // upgrades sit on different levels, so a player can own both. DwarfTough_Up and
    // DwarfBlood_MoraleReg share a level and exclude each other.
    AddTree("DwarfSmall",
        {Bonuses({{Attack, 1}, {DefendMelee, 1}, {DefendRange, 1}}),
         Bonuses({{Health, 1}, {Regenaration, 1}}),
         Bonuses({{DefendMelee, 1}, {DefendRange, 1}, {RateResistPhysic, 1}})},
        {DwarfSmall_DwarfSmallHit_CoolDown, Dwarf_DwarfTough_Up, Dwarf_DwarfBlood_MoraleReg},
        {DwarfSmall_DwarfSmallHit_Damage, DwarfSmall_DwarfSmallHit_DamageUp, Dwarf_DwarfBlood_Reg},
        {SPELL_PASSIVE::WeaponMaster, SPELL_PASSIVE::ArmorMaster, SPELL_PASSIVE::SpecialMaster});

    // The bonuses match those of DwarfSmall, and these two are the only dwarf types whose first
    // bonus choice gives no health. Cooldown can be combined with either damage or the Up upgrade
    // of DwarfStunHit, but not with both.
    AddTree("DwarfWarrior",
        {Bonuses({{Attack, 1}, {DefendMelee, 1}, {DefendRange, 1}}),
         Bonuses({{Health, 1}, {Regenaration, 1}}),
         Bonuses({{DefendMelee, 1}, {DefendRange, 1}, {RateResistPhysic, 1}})},
        {DwarfWarrior_DwarfStunHit_CoolDown, Dwarf_DwarfTough_Up, Dwarf_DwarfBlood_MoraleReg},
        {DwarfWarrior_DwarfStunHit_Damage, DwarfWarrior_DwarfStunHit_Up, Dwarf_DwarfBlood_Reg},
        {SPELL_PASSIVE::WeaponMaster, SPELL_PASSIVE::ArmorMaster, SPELL_PASSIVE::SpecialMaster});

    // The builder departs from the common pattern twice. Its second level offers an aura in place
    // of an upgrade of its own, which reaches units through SpellAura of the node, and its last
    // level keeps only SpecialMaster, because the upgrades of its two active spells take the other
    // places.
    AddTree("DwarfBuilder",
        {Bonuses({{Attack, 1}, {DefendMelee, 1}, {DefendRange, 1}, {Health, 1}}),
         Bonuses({{Health, 2}, {Regenaration, 1}}),
         Bonuses({{Attack, -1}, {MovePoint, 1}, {CoolDownReduce, 1}})},
        {SPELL_AURA::AuraDwarfBuildingReg, Dwarf_DwarfTough_Up, Dwarf_DwarfBlood_MoraleReg},
        {DwarfBuilder_DwarfRepair_CoolDown, DwarfBuilder_DwarfReinforce_CoolDown, Dwarf_DwarfBlood_Reg},
        {DwarfBuilder_DwarfRepair_Up, DwarfBuilder_DwarfReinforce_Up, SPELL_PASSIVE::SpecialMaster});

    // The second bonus choice gives up attack for cooldown and range, the third stays with attack
    // and adds critical hits. DwarfAxeMan has the same second choice.
    AddTree("DwarfGunner",
        {Bonuses({{Attack, 1}, {DefendMelee, 1}, {DefendRange, 1}, {Health, 1}}),
         Bonuses({{Attack, -1}, {CoolDownReduce, 1}, {AttackRangeMax, 1}}),
         Bonuses({{Attack, 1}, {RateCrit, 1}, {RateCritDamage, 1}})},
        {DwarfGunner_DwarfPowerShoot_CoolDown, Dwarf_DwarfTough_Up, Dwarf_DwarfBlood_MoraleReg},
        {DwarfGunner_DwarfPowerShoot_DamageTarget, DwarfGunner_DwarfPowerShoot_DamageAround, Dwarf_DwarfBlood_Reg},
        {SPELL_PASSIVE::WeaponMaster, SPELL_PASSIVE::ArmorMaster, SPELL_PASSIVE::SpecialMaster});

    // Heal stands where the other dwarves have Attack, also as the price of the third choice: one
    // Heal less for cooldown and movement.
    AddTree("DwarfPriest",
        {Bonuses({{Heal, 1}, {DefendMelee, 1}, {DefendRange, 1}, {Health, 1}}),
         Bonuses({{Heal, 3}}),
         Bonuses({{Heal, -1}, {CoolDownReduce, 1}, {MovePoint, 1}})},
        {DwarfPriest_DwarfCleanHeal_CoolDown, Dwarf_DwarfTough_Up, Dwarf_DwarfBlood_MoraleReg},
        {DwarfPriest_DwarfCleanHeal_Heal, DwarfPriest_DwarfCleanHeal_MoraleHeal, Dwarf_DwarfBlood_Reg},
        {SPELL_PASSIVE::WeaponMaster, SPELL_PASSIVE::ArmorMaster, SPELL_PASSIVE::SpecialMaster});

    AddTree("DwarfAxeMan",
        {Bonuses({{Attack, 1}, {DefendMelee, 1}, {DefendRange, 1}, {Health, 1}}),
         Bonuses({{Attack, -1}, {CoolDownReduce, 1}, {AttackRangeMax, 1}}),
         Bonuses({{Attack, 1}, {RateCrit, 2}})},
        {DwarfAxeMan_AxeThrow_CoolDown, Dwarf_DwarfTough_Up, Dwarf_DwarfBlood_MoraleReg},
        {DwarfAxeMan_AxeThrow_Damage, DwarfAxeMan_AxeThrow_Up, Dwarf_DwarfBlood_Reg},
        {SPELL_PASSIVE::WeaponMaster, SPELL_PASSIVE::ArmorMaster, SPELL_PASSIVE::SpecialMaster});

    // ShieldWall is a passive spell, so the second level offers regeneration where most other
    // dwarves shorten a cooldown.
    AddTree("DwarfShieldMan",
        {Bonuses({{Attack, 1}, {DefendMelee, 1}, {DefendRange, 1}, {Health, 1}}),
         Bonuses({{DefendMelee, 2}, {DefendRange, 2}, {RateResistPhysic, 1}, {RateResistSeige, 1}}),
         Bonuses({{Health, 2}, {Regenaration, 1}})},
        {DwarfShieldMan_ShieldWall_Reg, Dwarf_DwarfTough_Up, Dwarf_DwarfBlood_MoraleReg},
        {DwarfShieldMan_ShieldWall_Melee, DwarfShieldMan_ShieldWall_Range, Dwarf_DwarfBlood_Reg},
        {SPELL_PASSIVE::WeaponMaster, SPELL_PASSIVE::ArmorMaster, SPELL_PASSIVE::SpecialMaster});

    // The last two bonus choices are opposites: one pays a point of movement for attack and
    // critical rate, the other pays attack for movement, regeneration and cooldown. Between them
    // lie 4 points of Attack and 2 of MovePoint.
    AddTree("DwarfKnight",
        {Bonuses({{Attack, 1}, {DefendMelee, 1}, {DefendRange, 1}, {Health, 1}}),
         Bonuses({{Attack, 2}, {RateCrit, 2}, {MovePoint, -1}}),
         Bonuses({{Attack, -2}, {Regenaration, 2}, {MovePoint, 1}, {CoolDownReduce, 1}})},
        {DwarfKnight_DwarfKnightHit_CoolDown, Dwarf_DwarfTough_Up, Dwarf_DwarfBlood_MoraleReg},
        {DwarfKnight_DwarfKnightHit_Damage, DwarfKnight_DwarfKnightHit_Up, Dwarf_DwarfBlood_Reg},
        {SPELL_PASSIVE::WeaponMaster, SPELL_PASSIVE::ArmorMaster, SPELL_PASSIVE::SpecialMaster});

    // Movement is again the price: the second choice gains a point with its attack, the third
    // loses one for critical damage and range.
    AddTree("DwarfSniper",
        {Bonuses({{Attack, 1}, {DefendMelee, 1}, {DefendRange, 1}, {Health, 1}}),
         Bonuses({{Attack, 2}, {MovePoint, 1}}),
         Bonuses({{RateCritDamage, 2}, {AttackRangeMax, 1}, {MovePoint, -1}})},
        {DwarfSniper_DwarfSniperHit_CoolDown, Dwarf_DwarfTough_Up, Dwarf_DwarfBlood_MoraleReg},
        {DwarfSniper_DwarfSniperHit_Damage, DwarfSniper_DwarfSniperHit_Range, Dwarf_DwarfBlood_Reg},
        {SPELL_PASSIVE::WeaponMaster, SPELL_PASSIVE::ArmorMaster, SPELL_PASSIVE::SpecialMaster});
}

// Rows are found by upgrade and not by unit type, which is why the three shared ones come first
// and only once.
void ConfigUpgradeUnitSpe::InitialDicDwarf() {
    Fixed(Dwarf_DwarfTough_Up, SPELL_PASSIVE::DwarfTough, 75);
    // DwarfBlood is an attribute spell, unlike the spells of the other dwarf rows. When one of
    // these two upgrades is bought, AddSpecial therefore takes DwarfBlood off units on the map and
    // adds it again, so that the new number counts at once.
    Fixed(Dwarf_DwarfBlood_MoraleReg, SPELL_ATTRIBUTE::DwarfBlood, 20);
    Fixed(Dwarf_DwarfBlood_Reg, SPELL_ATTRIBUTE::DwarfBlood, 30);

    Fixed(DwarfSmall_DwarfSmallHit_CoolDown, SPELL_ACTIVE::DwarfSmallHit, 1);
    // Balanced works the number out for the spell given as its last argument instead of having it
    // written here. That spell must be the one the row itself belongs to, so a copied row needs
    // both names changed.
    Fixed(DwarfSmall_DwarfSmallHit_Damage, SPELL_ACTIVE::DwarfSmallHit,
        Balanced(DamageRate, SingleCdr, Certain, 2, SPELL_ACTIVE::DwarfSmallHit));
    Fixed(DwarfSmall_DwarfSmallHit_DamageUp, SPELL_ACTIVE::DwarfSmallHit, 50);

    Fixed(DwarfWarrior_DwarfStunHit_CoolDown, SPELL_ACTIVE::DwarfStunHit, 1);
    Fixed(DwarfWarrior_DwarfStunHit_Damage, SPELL_ACTIVE::DwarfStunHit,
        Balanced(DamageRate, SingleCdr, Certain, 2, SPELL_ACTIVE::DwarfStunHit));
    Fixed(DwarfWarrior_DwarfStunHit_Up, SPELL_ACTIVE::DwarfStunHit, 1);

    Fixed(DwarfBuilder_DwarfReinforce_CoolDown, SPELL_ACTIVE::DwarfReinforce, 1);
    Fixed(DwarfBuilder_DwarfReinforce_Up, SPELL_ACTIVE::DwarfReinforce, 3);
    Fixed(DwarfBuilder_DwarfRepair_CoolDown, SPELL_ACTIVE::DwarfRepair, 1);
    Fixed(DwarfBuilder_DwarfRepair_Up, SPELL_ACTIVE::DwarfRepair, 150);

    Fixed(DwarfGunner_DwarfPowerShoot_CoolDown, SPELL_ACTIVE::DwarfPowerShoot, 1);
    // Target and surroundings are separate upgrades of one level, so a gunner has either the 25 or
    // the 10.
    Fixed(DwarfGunner_DwarfPowerShoot_DamageTarget, SPELL_ACTIVE::DwarfPowerShoot, 25);
    Fixed(DwarfGunner_DwarfPowerShoot_DamageAround, SPELL_ACTIVE::DwarfPowerShoot, 10);

    Fixed(DwarfPriest_DwarfCleanHeal_CoolDown, SPELL_ACTIVE::DwarfCleanHeal, 1);
    Fixed(DwarfPriest_DwarfCleanHeal_Heal, SPELL_ACTIVE::DwarfCleanHeal, 60);
    Fixed(DwarfPriest_DwarfCleanHeal_MoraleHeal, SPELL_ACTIVE::DwarfCleanHeal, 30);

    Fixed(DwarfAxeMan_AxeThrow_CoolDown, SPELL_ACTIVE::AxeThrow, 1);
    Fixed(DwarfAxeMan_AxeThrow_Damage, SPELL_ACTIVE::AxeThrow,
        Balanced(DamageRate, SingleCdr, Certain, 2, SPELL_ACTIVE::AxeThrow));
    Fixed(DwarfAxeMan_AxeThrow_Up, SPELL_ACTIVE::AxeThrow, 2);

    // All three rows act on the same passive. Melee and Range have equal values and share a level,
    // so a player picks which of the two to strengthen; Reg can be held with either.
    Fixed(DwarfShieldMan_ShieldWall_Reg, SPELL_PASSIVE::ShieldWall, 25);
    Fixed(DwarfShieldMan_ShieldWall_Melee, SPELL_PASSIVE::ShieldWall, 30);
    Fixed(DwarfShieldMan_ShieldWall_Range, SPELL_PASSIVE::ShieldWall, 30);

    Fixed(DwarfKnight_DwarfKnightHit_CoolDown, SPELL_ACTIVE::DwarfKnightHit, 1);
    Fixed(DwarfKnight_DwarfKnightHit_Damage, SPELL_ACTIVE::DwarfKnightHit,
        Balanced(DamageRate, SingleCdr, Certain, 2, SPELL_ACTIVE::DwarfKnightHit));
    // The only row balanced by DamageTurn instead of DamageRate. It is also Growing, while the
    // damage row of the same spell is Fixed.
    Growing(DwarfKnight_DwarfKnightHit_Up, SPELL_ACTIVE::DwarfKnightHit,
        Balanced(DamageTurn, SingleCdr, Certain, 2, SPELL_ACTIVE::DwarfKnightHit));

    Fixed(DwarfSniper_DwarfSniperHit_CoolDown, SPELL_ACTIVE::DwarfSniperHit, 1);
    // Growing, where the other four rows balanced by DamageRate are Fixed.
    Growing(DwarfSniper_DwarfSniperHit_Damage, SPELL_ACTIVE::DwarfSniperHit,
        Balanced(DamageRate, SingleCdr, Certain, 2, SPELL_ACTIVE::DwarfSniperHit));
    Fixed(DwarfSniper_DwarfSniperHit_Range, SPELL_ACTIVE::DwarfSniperHit, 1);
}
// clang-format on
