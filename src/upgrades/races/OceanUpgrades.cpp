/*
 * Registers nine ocean units in two steps: the trees of choices, then the values of the spell
 * upgrades those trees name. The first five units have one bonus and one entry per tier, the last
 * four have two of each. Entries that are whole spells, such as Coral or MermaidDie, stand alone,
 * while each UPGRADE_UNIT_SPE id needs its row in InitialDicOcean. In those rows the tier number
 * given to Balanced follows the tree, with Chinchou as the exception.
 */
#include "upgrades/races/UpgradeRows.h"

using enum DAMAGE_NUMBER_FACTOR_CHANCE;
using enum GAME_ATTRIBUTE;
using enum SPELL_NUMBER_FACTOR_CHANGE;
using enum UPGRADE_UNIT_SPE;
using DAMAGE_NUMBER_SPELL_KIND::DamageRate;
using DAMAGE_NUMBER_SPELL_KIND::DamageTurn;
using DAMAGE_NUMBER_SPELL_KIND::HealConstant;
using DAMAGE_NUMBER_SPELL_KIND::MoraleConstant;

// clang-format off
void ConfigUpgradeUnitHammer::InitialDicUpgradeOcean() {
    AddTree("Octopus",
        {Bonuses({{Attack, 1}, {DefendMelee, 1}, {DefendRange, 1}})},
        {Octopus_Sink_CoolDown},
        {Octopus_Sink_Damage},
        {SPELL_ATTRIBUTE::Coral});

    AddTree("Penguin",
        {Bonuses({{Attack, 1}, {DefendMelee, 1}, {DefendRange, 1}})},
        {Penguin_CopySpell_CoolDown},
        {Penguin_CopySpell_DamageDown},
        {Penguin_CopySpell_DamageUp});

    AddTree("Conch",
        {Bonuses({{Attack, 1}, {DefendMelee, 1}, {DefendRange, 1}})},
        {Conch_ConchAttack_CoolDown},
        {Conch_ConchAttack_Damage},
        {Conch_ConchAttack_Heal});

    // Whale starts with its Buff and has the cooldown upgrade in tier 2, while the other four
    // single-entry trees begin with the cooldown.
    AddTree("Whale",
        {Bonuses({{Attack, 1}, {DefendMelee, 1}, {DefendRange, 1}})},
        {Whale_WhaleAttack_Buff},
        {Whale_WhaleAttack_CoolDown},
        {Whale_WhaleAttack_Range});

    AddTree("Seahorse",
        {Bonuses({{Attack, 1}, {DefendMelee, 1}, {DefendRange, 1}})},
        {Seahorse_SeahorseHit_CoolDown},
        {Seahorse_SeahorseHit_Damage},
        {Seahorse_SeahorseHit_Range});

    // SeaRanger is a whole spell and has no row below. The BloodThirsty upgrades follow it in the
    // first column of tiers 2 and 3, and the second column belongs to TearWounds.
    AddTree("Shark",
        {Bonuses({{Attack, 1}, {RateCritDamage, 1}}),
         Bonuses({{MovePoint, 2}})},
        {SPELL_ATTRIBUTE::SeaRanger, Shark_TearWounds_CoolDown},
        {Shark_BloodThirsty_Up, Shark_TearWounds_Damage},
        {Shark_BloodThirsty_Crit, Shark_TearWounds_Bleed});

    AddTree("Mermaid",
        {Bonuses({{Heal, 2}}),
         Bonuses({{MovePoint, 2}})},
        {Mermaid_MermaidTear_Up, Mermaid_MermaidSong_CoolDown},
        {Mermaid_MermaidSong_Heal, Mermaid_MermaidSong_Morale},
        {SPELL_PASSIVE::MermaidDie, Mermaid_MermaidSong_Crit});

    AddTree("Chinchou",
        {Bonuses({{Attack, -1}, {DefendMelee, 2}, {DefendRange, 2}, {Health, 2}}),
         Bonuses({{MovePoint, 1}, {Vision, 3}, {BoolFlyVision, 1}})},
        {Chinchou_ChinchouHit_Damage, Chinchou_LightAttract_Up},
        {Chinchou_ChinchouHit_Up, Chinchou_ChinchouHit_Turn},
        {Chinchou_ChinchouHit_CoolDown, Chinchou_LightAttract_Range});

    // The two bonuses are opposites in MovePoint: one adds a point along with 2 Attack, the other
    // takes one away for AttackRangeMax, defence and Health. In the tiers, TurtleMove comes first
    // and SeigeGun second.
    AddTree("Turtle",
        {Bonuses({{MovePoint, 1}, {Attack, 2}}),
         Bonuses({{MovePoint, -1}, {AttackRangeMax, 1}, {DefendMelee, 1}, {DefendRange, 1}, {Health, 2}})},
        {Turtle_TurtleMove_Get, Turtle_SeigeGun_CoolDown},
        {Turtle_TurtleMove_Send, Turtle_SeigeGun_Damage},
        {Turtle_TurtleMove_Crit, Turtle_SeigeGun_Crit});
}

void ConfigUpgradeUnitSpe::InitialDicOcean() {
    Fixed(Octopus_Sink_CoolDown, SPELL_ACTIVE::Sink, 1);
    Growing(Octopus_Sink_Damage, SPELL_ACTIVE::Sink, Balanced(DamageRate, SingleCdr, Certain, 2, SPELL_ACTIVE::Sink));

    Fixed(Penguin_CopySpell_CoolDown, SPELL_ACTIVE::CopySpell, 1);
    // DamageDown and DamageUp are built from the same attribute and the same AtkRed setting and
    // differ just in tier, 2 against 3. Neither row carries a sign, so the direction of the change
    // cannot be read from the value and rests on the id.
    Growing(Penguin_CopySpell_DamageDown, SPELL_ACTIVE::CopySpell, Balanced(RateDamageSend, AtkRed, 2));
    Growing(Penguin_CopySpell_DamageUp, SPELL_ACTIVE::CopySpell, Balanced(RateDamageSend, AtkRed, 3));

    Fixed(Conch_ConchAttack_CoolDown, SPELL_ACTIVE::ConchAttack, 1);
    Growing(Conch_ConchAttack_Damage, SPELL_ACTIVE::ConchAttack,
        Balanced(DamageRate, SingleCdr, Certain, 2, SPELL_ACTIVE::ConchAttack));
    Growing(Conch_ConchAttack_Heal, SPELL_ACTIVE::ConchAttack,
        Balanced(HealConstant, SingleCdr, Certain, 3, SPELL_ACTIVE::ConchAttack));

    // The 20 is set by hand although the row is Growing, so it is untouched by changes to the
    // balancing.
    Growing(Whale_WhaleAttack_Buff, SPELL_ACTIVE::WhaleAttack, 20);
    Fixed(Whale_WhaleAttack_CoolDown, SPELL_ACTIVE::WhaleAttack, 1);
    Fixed(Whale_WhaleAttack_Range, SPELL_ACTIVE::WhaleAttack, 2);

    Fixed(Seahorse_SeahorseHit_CoolDown, SPELL_ACTIVE::SeahorseHit, 1);
    // This damage row uses AoeCdr, where Sink and ConchAttack pass SingleCdr with the same tier
    // and chance. Change the setting along with the spell if its targeting ever changes.
    Growing(Seahorse_SeahorseHit_Damage, SPELL_ACTIVE::SeahorseHit,
        Balanced(DamageRate, AoeCdr, Certain, 2, SPELL_ACTIVE::SeahorseHit));
    Fixed(Seahorse_SeahorseHit_Range, SPELL_ACTIVE::SeahorseHit, 1);

    // The last argument is the plain number 1, where the other long calls to Balanced pass a
    // spell. BloodThirsty is a passive, and the target setting is Passive to go with it.
    Growing(Shark_BloodThirsty_Up, SPELL_PASSIVE::BloodThirsty, Balanced(DamageTurn, Passive, Certain, 2, 1));
    Growing(Shark_BloodThirsty_Crit, SPELL_PASSIVE::BloodThirsty, Balanced(RateCrit, Mid, 3));
    Fixed(Shark_TearWounds_CoolDown, SPELL_ACTIVE::TearWounds, 1);
    Growing(Shark_TearWounds_Damage, SPELL_ACTIVE::TearWounds,
        Balanced(DamageRate, SingleCdr, Certain, 2, SPELL_ACTIVE::TearWounds));
    Growing(Shark_TearWounds_Bleed, SPELL_ACTIVE::TearWounds,
        Balanced(DamageTurn, SingleCdr, Certain, 3, SPELL_ACTIVE::TearWounds));

    Growing(Mermaid_MermaidTear_Up, SPELL_PASSIVE::MermaidTear, Balanced(Attack, High, 1));
    Fixed(Mermaid_MermaidSong_CoolDown, SPELL_ACTIVE::MermaidSong, 1);
    Growing(Mermaid_MermaidSong_Heal, SPELL_ACTIVE::MermaidSong,
        Balanced(HealConstant, AoeCdr, Certain, 2, SPELL_ACTIVE::MermaidSong));
    // Heal and Morale share tier 2 in the Mermaid tree, so both pass 2 and the same AoeCdr
    // setting, and differ in the effect kind alone. The Crit upgrade in tier 3 is a plain 1
    // instead.
    Growing(Mermaid_MermaidSong_Morale, SPELL_ACTIVE::MermaidSong,
        Balanced(MoraleConstant, AoeCdr, Certain, 2, SPELL_ACTIVE::MermaidSong));
    Fixed(Mermaid_MermaidSong_Crit, SPELL_ACTIVE::MermaidSong, 1);

    // Chinchou's two balanced upgrades, this one and LightAttract_Up, pass 0 although they sit in
    // tier 1 of the tree, where upgrades of other units pass 1. Do not derive their number from
    // the tier.
    Growing(Chinchou_ChinchouHit_Damage, SPELL_ACTIVE::ChinchouHit,
        Balanced(DamageRate, SingleCdr, Certain, 0, SPELL_ACTIVE::ChinchouHit));
    Fixed(Chinchou_ChinchouHit_Up, SPELL_ACTIVE::ChinchouHit, 2);
    Fixed(Chinchou_ChinchouHit_Turn, SPELL_ACTIVE::ChinchouHit, 1);
    // The cooldown amount is 2 here, while the other cooldown rows of this method use 1.
    Fixed(Chinchou_ChinchouHit_CoolDown, SPELL_ACTIVE::ChinchouHit, 2);
    Fixed(Chinchou_LightAttract_Up, SPELL_PASSIVE::LightAttract, Balanced(RateDamageGet, Mid, 0));
    Fixed(Chinchou_LightAttract_Range, SPELL_PASSIVE::LightAttract, 1);

    Fixed(Turtle_SeigeGun_CoolDown, SPELL_ACTIVE::SeigeGun, 1);
    Growing(Turtle_SeigeGun_Damage, SPELL_ACTIVE::SeigeGun,
        Balanced(DamageRate, SingleCdr, Low, 2, SPELL_ACTIVE::SeigeGun));
    // RateCrit is qualified because the unqualified name means the attribute. Turtle needs both:
    // this call takes the spell effect, and Turtle_TurtleMove_Crit takes the attribute.
    Fixed(Turtle_SeigeGun_Crit, SPELL_ACTIVE::SeigeGun,
        Balanced(DAMAGE_NUMBER_SPELL_KIND::RateCrit, SingleCdr, Low, 3, SPELL_ACTIVE::SeigeGun));
    // The three TurtleMove values are divided by 3 after balancing, so a balanced 30 is stored as
    // 10. If the balancing returns whole numbers, the division also drops any remainder, and a
    // result below 3 would become 0.
    Growing(Turtle_TurtleMove_Get, SPELL_PASSIVE::TurtleMove, Balanced(RateDamageGet, Mid, 1) / 3);
    Growing(Turtle_TurtleMove_Send, SPELL_PASSIVE::TurtleMove, Balanced(RateDamageSend, Mid, 2) / 3);
    Growing(Turtle_TurtleMove_Crit, SPELL_PASSIVE::TurtleMove, Balanced(RateCrit, Mid, 3) / 3);
}
// clang-format on
