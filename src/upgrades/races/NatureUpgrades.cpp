/*
 * Sets up nine units of the nature group, first their upgrade trees and then the values of the
 * spell upgrades in them. The first seven trees share the same bonus and offer one entry per tier;
 * Angel and Samurai offer two bonuses and two entries per tier. The tier entries here are
 * UPGRADE_UNIT_SPE ids throughout, so each one depends on a matching row in InitialDicNature, and
 * the two methods have to be edited together.
 */
#include "upgrades/races/UpgradeRows.h"

using enum DAMAGE_NUMBER_FACTOR_CHANCE;
using enum GAME_ATTRIBUTE;
using enum SPELL_NUMBER_FACTOR_CHANGE;
using enum UPGRADE_UNIT_SPE;
using DAMAGE_NUMBER_SPELL_KIND::DamageRate;
using DAMAGE_NUMBER_SPELL_KIND::DamageTurn;
using DAMAGE_NUMBER_SPELL_KIND::HealConstant;

// clang-format off
void ConfigUpgradeUnitHammer::InitialDicUpgradeNature() {
    AddTree("Bandit",
        {Bonuses({{Attack, 1}, {DefendMelee, 1}, {DefendRange, 1}})},
        {Bandit_PowerHit_CoolDown},
        {Bandit_PowerHit_Damage},
        {Bandit_PowerHit_Bleed});

    AddTree("Robber",
        {Bonuses({{Attack, 1}, {DefendMelee, 1}, {DefendRange, 1}})},
        {Robber_ArmorBreak_CoolDown},
        {Robber_ArmorBreak_Damage},
        {Robber_ArmorBreak_Bleed});

    AddTree("Brigand",
        {Bonuses({{Attack, 1}, {DefendMelee, 1}, {DefendRange, 1}})},
        {Brigand_BrigandHit_CoolDown},
        {Brigand_BrigandHit_Damage},
        {Brigand_BrigandHit_DamageAdd});

    // The tree name is written Cowboy while the ids begin with CowBoy. The name is a string and
    // the ids are enumerators, so the compiler checks the second spelling but not the first.
    AddTree("Cowboy",
        {Bonuses({{Attack, 1}, {DefendMelee, 1}, {DefendRange, 1}})},
        {CowBoy_FootBreak_CoolDown},
        {CowBoy_FootBreak_Damage},
        {CowBoy_FootBreak_DamageSend});

    // Defender breaks the usual order of the single-choice trees: its first two tiers improve
    // CityDefender and the cooldown upgrade for StunBash waits until tier 3, where the other six
    // have their cooldown in tier 1.
    AddTree("Defender",
        {Bonuses({{Attack, 1}, {DefendMelee, 1}, {DefendRange, 1}})},
        {Defender_CityDefender_Reg},
        {Defender_CityDefender_DamageGet},
        {Defender_StunBash_CoolDown});

    AddTree("AxeMan",
        {Bonuses({{Attack, 1}, {DefendMelee, 1}, {DefendRange, 1}})},
        {AxeMan_AxeManHit_CoolDown},
        {AxeMan_AxeManHit_Damage},
        {AxeMan_AxeManHit_Stun});

    AddTree("CannonGirl",
        {Bonuses({{Attack, 1}, {DefendMelee, 1}, {DefendRange, 1}})},
        {CannonGirl_CannonFire_CoolDown},
        {CannonGirl_CannonFire_Damage},
        {CannonGirl_CannonFire_Fire});

    // The entries line up in columns: the first of each tier improves the passive SkyLord and the
    // second the active AngelHit. Samurai follows the same layout with Bushido and RageHit.
    AddTree("Angel",
        {Bonuses({{Attack, 3}, {DefendMelee, 1}, {DefendRange, 1}, {MovePoint, -1}}),
         Bonuses({{MovePoint, 2}, {Health, 1}})},
        {Angel_SkyLord_Get, Angel_AngelHit_CoolDown},
        {Angel_SkyLord_Crit, Angel_AngelHit_Damage},
        {Angel_SkyLord_Move, Angel_AngelHit_Heal});

    AddTree("Samurai",
        {Bonuses({{DefendMelee, 2}, {DefendRange, 2}, {Health, 1}}),
         Bonuses({{Attack, 2}, {MovePoint, 1}})},
        {Samurai_Bushido_Get, Samurai_RageHit_CoolDown},
        {Samurai_Bushido_Send, Samurai_RageHit_Damage},
        {Samurai_Bushido_Crit, Samurai_RageHit_Bleed});
}

void ConfigUpgradeUnitSpe::InitialDicNature() {
    Fixed(Bandit_PowerHit_CoolDown, SPELL_ACTIVE::PowerHit, 1);
    // Damage and Bleed differ in the kind of effect as well as in tier: DamageRate with 2 for the
    // second tier, DamageTurn with 3 for the third. The Robber rows repeat this pattern for
    // ArmorBreak, so a change of balance meant for both has to be made twice.
    Growing(Bandit_PowerHit_Damage, SPELL_ACTIVE::PowerHit,
        Balanced(DamageRate, SingleCdr, Certain, 2, SPELL_ACTIVE::PowerHit));
    Growing(Bandit_PowerHit_Bleed, SPELL_ACTIVE::PowerHit,
        Balanced(DamageTurn, SingleCdr, Certain, 3, SPELL_ACTIVE::PowerHit));

    Fixed(Robber_ArmorBreak_CoolDown, SPELL_ACTIVE::ArmorBreak, 1);
    Growing(Robber_ArmorBreak_Damage, SPELL_ACTIVE::ArmorBreak,
        Balanced(DamageRate, SingleCdr, Certain, 2, SPELL_ACTIVE::ArmorBreak));
    Growing(Robber_ArmorBreak_Bleed, SPELL_ACTIVE::ArmorBreak,
        Balanced(DamageTurn, SingleCdr, Certain, 3, SPELL_ACTIVE::ArmorBreak));

    Fixed(Brigand_BrigandHit_CoolDown, SPELL_ACTIVE::BrigandHit, 1);
    Growing(Brigand_BrigandHit_Damage, SPELL_ACTIVE::BrigandHit,
        Balanced(DamageRate, SingleCdr, Certain, 2, SPELL_ACTIVE::BrigandHit));
    // Unlike Bandit's Bleed, this third-tier upgrade uses DamageRate again, so it differs from
    // Brigand_BrigandHit_Damage in the tier number alone, 3 against 2.
    Growing(Brigand_BrigandHit_DamageAdd, SPELL_ACTIVE::BrigandHit,
        Balanced(DamageRate, SingleCdr, Certain, 3, SPELL_ACTIVE::BrigandHit));

    Fixed(CowBoy_FootBreak_CoolDown, SPELL_ACTIVE::FootBreak, 1);
    Growing(CowBoy_FootBreak_Damage, SPELL_ACTIVE::FootBreak,
        Balanced(DamageRate, SingleCdr, Certain, 2, SPELL_ACTIVE::FootBreak));
    // This value is based on an attribute, so it uses the short form of Balanced, which takes no
    // chance and no spell. It is Fixed, while the FootBreak damage row above is Growing.
    Fixed(CowBoy_FootBreak_DamageSend, SPELL_ACTIVE::FootBreak, Balanced(RateDamageSend, AtkRed, 3));

    // Both CityDefender upgrades are balanced with the Tile setting, and the last number follows
    // the tree: Reg is in tier 1 and DamageGet in tier 2.
    Growing(Defender_CityDefender_Reg, SPELL_ATTRIBUTE::CityDefender, Balanced(Regenaration, Tile, 1));
    Growing(Defender_CityDefender_DamageGet, SPELL_ATTRIBUTE::CityDefender, Balanced(RateDamageGet, Tile, 2));
    Fixed(Defender_StunBash_CoolDown, SPELL_ACTIVE::StunBash, 1);

    Fixed(AxeMan_AxeManHit_CoolDown, SPELL_ACTIVE::AxeManHit, 1);
    Growing(AxeMan_AxeManHit_Damage, SPELL_ACTIVE::AxeManHit,
        Balanced(DamageRate, SingleCdr, Certain, 2, SPELL_ACTIVE::AxeManHit));
    Switch(AxeMan_AxeManHit_Stun, SPELL_ACTIVE::AxeManHit);

    Fixed(CannonGirl_CannonFire_CoolDown, SPELL_ACTIVE::CannonFire, 1);
    Growing(CannonGirl_CannonFire_Damage, SPELL_ACTIVE::CannonFire,
        Balanced(DamageRate, SingleCdr, Certain, 2, SPELL_ACTIVE::CannonFire));
    Switch(CannonGirl_CannonFire_Fire, SPELL_ACTIVE::CannonFire);

    // SkyLord's balanced rows pass Mid where the matching Bushido rows pass High, so equal tiers
    // of the two passives are balanced from different settings. Angel_SkyLord_Move is outside this
    // scheme, with 5 written by hand.
    Growing(Angel_SkyLord_Get, SPELL_PASSIVE::SkyLord, Balanced(RateDamageGet, Mid, 1));
    // The plain name RateCrit is the attribute here, which is what the short form expects, so no
    // qualifier is needed.
    Growing(Angel_SkyLord_Crit, SPELL_PASSIVE::SkyLord, Balanced(RateCrit, Mid, 2));
    Fixed(Angel_SkyLord_Move, SPELL_PASSIVE::SkyLord, 5);
    Fixed(Angel_AngelHit_CoolDown, SPELL_ACTIVE::AngelHit, 1);
    Growing(Angel_AngelHit_Damage, SPELL_ACTIVE::AngelHit,
        Balanced(DamageRate, SingleCdr, Certain, 2, SPELL_ACTIVE::AngelHit));
    Growing(Angel_AngelHit_Heal, SPELL_ACTIVE::AngelHit,
        Balanced(HealConstant, SingleCdr, Certain, 3, SPELL_ACTIVE::AngelHit));

    Growing(Samurai_Bushido_Get, SPELL_PASSIVE::Bushido, Balanced(RateDamageGet, High, 1));
    Growing(Samurai_Bushido_Send, SPELL_PASSIVE::Bushido, Balanced(RateDamageSend, High, 2));
    Growing(Samurai_Bushido_Crit, SPELL_PASSIVE::Bushido, Balanced(RateCrit, High, 3));
    Fixed(Samurai_RageHit_CoolDown, SPELL_ACTIVE::RageHit, 1);
    // RageHit is balanced with High where the other spell damage rows in this method use Certain.
    // The bleed row makes the same choice, so keep the two alike when retuning.
    Growing(Samurai_RageHit_Damage, SPELL_ACTIVE::RageHit,
        Balanced(DamageRate, SingleCdr, High, 2, SPELL_ACTIVE::RageHit));
    Growing(Samurai_RageHit_Bleed, SPELL_ACTIVE::RageHit,
        Balanced(DamageTurn, SingleCdr, High, 3, SPELL_ACTIVE::RageHit));
}
// clang-format on
