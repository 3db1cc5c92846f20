/*
 * Fills two tables for the element units: upgrade trees keyed by a unit name, and the numbers
 * behind the spell upgrades those trees offer. A tree refers to a spell upgrade by its
 * UPGRADE_UNIT_SPE id and holds no number for it; the second method ties each id to a spell and a
 * value. The two methods do not call each other and meet just in those ids, so an id added to a
 * tree needs a row in the second method as well. Four single-element trees come first, then the
 * six pairs that can be formed from them.
 */
#include "upgrades/races/UpgradeRows.h"

using enum DAMAGE_NUMBER_FACTOR_CHANCE;
using enum GAME_ATTRIBUTE;
using enum SPELL_NUMBER_FACTOR_CHANGE;
using enum UPGRADE_UNIT_SPE;
using DAMAGE_NUMBER_SPELL_KIND::DamageRate;
using DAMAGE_NUMBER_SPELL_KIND::DamageTurn;

// clang-format off
void ConfigUpgradeUnitHammer::InitialDicUpgradeElement() {
    // After the name come the bonus options and then three lists of spell upgrades, called tiers 1
    // to 3 in these comments. A single element has one entry per list. The name is a plain string,
    // so the compiler will not catch a misspelling.
    AddTree("ElementFire",
        {Bonuses({{Attack, 1}, {RateCrit, 1}, {RateCritDamage, 1}})},
        {ElementFire_ElementAttackFire_CoolDown},
        {ElementFire_ElementAttackFire_Buff},
        {ElementFire_ElementAttackFire_Damage});

    AddTree("ElementWater",
        {Bonuses({{Health, 2}, {Regenaration, 1}})},
        {ElementWater_ElementAttackWater_CoolDown},
        {ElementWater_ElementAttackWater_Damage},
        {ElementWater_ElementAttackWater_Turn});

    AddTree("ElementEarth",
        {Bonuses({{DefendMelee, 1}, {DefendRange, 1}, {RateResistPhysic, 1}, {RateResistMagic, 1},
                  {RateResistSeige, 1}})},
        {ElementEarth_ElementAttackEarth_Damage},
        {ElementEarth_ElementAttackEarth_CoolDown},
        {ElementEarth_ElementAttackEarth_Turn});

    // Air has its cooldown upgrade in tier 3, while Fire and Water have theirs in tier 1 and Earth
    // in tier 2. The pair trees keep these places.
    AddTree("ElementAir",
        {Bonuses({{Attack, 1}, {MovePoint, 1}, {Regenaration, 1}})},
        {ElementAir_ElementAttackAir_BuffMove},
        {ElementAir_ElementAttackAir_Morale},
        {ElementAir_ElementAttackAir_CoolDown});

    // A pair is its two single trees laid side by side: each list holds Fire's entry first and
    // Water's second, so tier 2 is Fire's Buff next to Water's Damage. The entries are written out
    // again rather than shared, and each element occurs in three pairs, so changing one element's
    // bonus or tier order means editing four trees.
    AddTree("ElementFireWater",
        {Bonuses({{Attack, 1}, {RateCrit, 1}, {RateCritDamage, 1}}),
         Bonuses({{Health, 2}, {Regenaration, 1}})},
        {ElementFire_ElementAttackFire_CoolDown, ElementWater_ElementAttackWater_CoolDown},
        {ElementFire_ElementAttackFire_Buff, ElementWater_ElementAttackWater_Damage},
        {ElementFire_ElementAttackFire_Damage, ElementWater_ElementAttackWater_Turn});

    AddTree("ElementFireEarth",
        {Bonuses({{Attack, 1}, {RateCrit, 1}, {RateCritDamage, 1}}),
         Bonuses({{DefendMelee, 1}, {DefendRange, 1}, {RateResistPhysic, 1}, {RateResistMagic, 1},
                  {RateResistSeige, 1}})},
        {ElementFire_ElementAttackFire_CoolDown, ElementEarth_ElementAttackEarth_Damage},
        {ElementFire_ElementAttackFire_Buff, ElementEarth_ElementAttackEarth_CoolDown},
        {ElementFire_ElementAttackFire_Damage, ElementEarth_ElementAttackEarth_Turn});

    AddTree("ElementFireAir",
        {Bonuses({{Attack, 1}, {RateCrit, 1}, {RateCritDamage, 1}}),
         Bonuses({{Attack, 1}, {MovePoint, 1}, {Regenaration, 1}})},
        {ElementFire_ElementAttackFire_CoolDown, ElementAir_ElementAttackAir_BuffMove},
        {ElementFire_ElementAttackFire_Buff, ElementAir_ElementAttackAir_Morale},
        {ElementFire_ElementAttackFire_Damage, ElementAir_ElementAttackAir_CoolDown});

    AddTree("ElementWaterEarth",
        {Bonuses({{Health, 2}, {Regenaration, 1}}),
         Bonuses({{DefendMelee, 1}, {DefendRange, 1}, {RateResistPhysic, 1}, {RateResistMagic, 1},
                  {RateResistSeige, 1}})},
        {ElementWater_ElementAttackWater_CoolDown, ElementEarth_ElementAttackEarth_Damage},
        {ElementWater_ElementAttackWater_Damage, ElementEarth_ElementAttackEarth_CoolDown},
        {ElementWater_ElementAttackWater_Turn, ElementEarth_ElementAttackEarth_Turn});

    AddTree("ElementWaterAir",
        {Bonuses({{Health, 2}, {Regenaration, 1}}),
         Bonuses({{Attack, 1}, {MovePoint, 1}, {Regenaration, 1}})},
        {ElementWater_ElementAttackWater_CoolDown, ElementAir_ElementAttackAir_BuffMove},
        {ElementWater_ElementAttackWater_Damage, ElementAir_ElementAttackAir_Morale},
        {ElementWater_ElementAttackWater_Turn, ElementAir_ElementAttackAir_CoolDown});

    AddTree("ElementEarthAir",
        {Bonuses({{DefendMelee, 1}, {DefendRange, 1}, {RateResistPhysic, 1}, {RateResistMagic, 1},
                  {RateResistSeige, 1}}),
         Bonuses({{Attack, 1}, {MovePoint, 1}, {Regenaration, 1}})},
        {ElementEarth_ElementAttackEarth_Damage, ElementAir_ElementAttackAir_BuffMove},
        {ElementEarth_ElementAttackEarth_CoolDown, ElementAir_ElementAttackAir_Morale},
        {ElementEarth_ElementAttackEarth_Turn, ElementAir_ElementAttackAir_CoolDown});
}

// Because the pairs reuse the ids of the single trees, one row here serves four trees: a new value
// for ElementFire_ElementAttackFire_Damage reaches ElementFire, ElementFireWater, ElementFireEarth
// and ElementFireAir together.
void ConfigUpgradeUnitSpe::InitialDicElement() {
    Fixed(ElementFire_ElementAttackFire_CoolDown, SPELL_ACTIVE::ElementAttackFire, 1);
    // The number passed to Balanced equals the upgrade's tier: 2 here, 3 for Fire's Damage, 2 for
    // Water's and 1 for Earth's. An upgrade moved to another tier needs this number changed to
    // keep the match. The spell is named twice, as owner of the row and as input to the balancing,
    // and both must agree.
    Growing(ElementFire_ElementAttackFire_Buff, SPELL_ACTIVE::ElementAttackFire,
        Balanced(DamageTurn, SingleCdr, Certain, 2, SPELL_ACTIVE::ElementAttackFire));
    Fixed(ElementFire_ElementAttackFire_Damage, SPELL_ACTIVE::ElementAttackFire,
        Balanced(DamageRate, SingleCdr, Certain, 3, SPELL_ACTIVE::ElementAttackFire));

    Fixed(ElementWater_ElementAttackWater_CoolDown, SPELL_ACTIVE::ElementAttackWater, 1);
    Fixed(ElementWater_ElementAttackWater_Damage, SPELL_ACTIVE::ElementAttackWater,
        Balanced(DamageRate, SingleCdr, Certain, 2, SPELL_ACTIVE::ElementAttackWater));
    Fixed(ElementWater_ElementAttackWater_Turn, SPELL_ACTIVE::ElementAttackWater, 2);

    Fixed(ElementEarth_ElementAttackEarth_Damage, SPELL_ACTIVE::ElementAttackEarth,
        Balanced(DamageRate, SingleCdr, Certain, 1, SPELL_ACTIVE::ElementAttackEarth));
    Fixed(ElementEarth_ElementAttackEarth_CoolDown, SPELL_ACTIVE::ElementAttackEarth, 1);
    Fixed(ElementEarth_ElementAttackEarth_Turn, SPELL_ACTIVE::ElementAttackEarth, 1);

    // Air's three amounts are written by hand with no Balanced call, so retuning the balancing for
    // the other elements leaves these to be adjusted separately.
    Fixed(ElementAir_ElementAttackAir_BuffMove, SPELL_ACTIVE::ElementAttackAir, 3);
    Fixed(ElementAir_ElementAttackAir_Morale, SPELL_ACTIVE::ElementAttackAir, 15);
    Fixed(ElementAir_ElementAttackAir_CoolDown, SPELL_ACTIVE::ElementAttackAir, 1);
}
// clang-format on
