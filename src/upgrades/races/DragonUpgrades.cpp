/*
 * Sets up the hammer trees of the four dragon types and the numbers behind their special upgrades.
 * The two functions belong together: a tree only names a special upgrade, and the row in
 * InitialDicDragon ties it to a spell and gives its value. Each special upgrade used in these
 * trees has exactly one such row. Spells offered directly, such as DragonSkin, need no row here.
 */
#include "upgrades/races/UpgradeRows.h"

using enum GAME_ATTRIBUTE;
using enum UPGRADE_UNIT_SPE;

// clang-format off
void ConfigUpgradeUnitHammer::InitialDicUpgradeDragon() {
    // Each braced row is a level and the position in it is the choice that saves store, so
    // reordering a row changes what existing saves mean. Level 1, choice 2 of this tree is
    // DragonSkin, for example. A player holds one choice per level, so the three DragonEat
    // upgrades can be combined, while DragonEat_Buff and DragonFatSkin_Big exclude each other.
    AddTree("DragonFat",
        {Bonuses({Exactly(Price, -200), {Population, -5}, {Health, -4}, {Attack, -2}, {DefendMelee, -2},
                  {DefendRange, -2}}),
         Bonuses({{Health, 4}, {Regenaration, 2}}),
         Bonuses({{DefendMelee, 2}, {DefendRange, 2}, {RateResistAttack, 3}})},
        {DragonFat_DragonEat_Buff, DragonFat_DragonFatSkin_Big, SPELL_ATTRIBUTE::DragonSkin},
        {DragonFat_DragonEat_Health, DragonFat_DragonFatSkin_Buff, SPELL_ATTRIBUTE::DragonClaw},
        {DragonFat_DragonEat_CoolDown, DragonFat_DragonFatSkin_Move, SPELL_ATTRIBUTE::DragonBlood});

    // The first choice of the opening level is the same for all four dragons: a lower price and
    // population against weaker health, attack and defence. The other two pull apart here, one
    // giving up attack for skills, the other adding attack and range.
    AddTree("DragonNormal",
        {Bonuses({Exactly(Price, -200), {Population, -5}, {Health, -4}, {Attack, -2}, {DefendMelee, -2},
                  {DefendRange, -2}}),
         Bonuses({{RateIncreaseSkill, 3}, {CoolDownReduce, 1}, {Attack, -2}}),
         Bonuses({{AttackRangeMax, 1}, {Attack, 1}, {RateIncreaseAttack, 3}})},
        {DragonNormal_DragonFlame_Damage, DragonNormal_DragonRoar_Damage, SPELL_ATTRIBUTE::DragonSkin},
        {DragonNormal_DragonFlame_CoolDown, DragonNormal_DragonRoar_CoolDown, SPELL_ATTRIBUTE::DragonClaw},
        {DragonNormal_DragonFlame_Range, DragonNormal_DragonRoar_Range, SPELL_ATTRIBUTE::DragonBlood});

    // Unlike in the other dragon trees, two upgrades of the same spell share a level here:
    // DragonThreeHit gets either damage or range, never both. The last level likewise forces a
    // choice between ThreeHead_Add and ThreeHeadAttack_Add.
    AddTree("DragonThree",
        {Bonuses({Exactly(Price, -200), {Population, -5}, {Health, -4}, {Attack, -2}, {DefendMelee, -2},
                  {DefendRange, -2}}),
         Bonuses({{Attack, 3}, {RateCrit, 3}}),
         Bonuses({{DefendMelee, 2}, {DefendRange, 2}, {RateResistSkill, 3}})},
        {DragonThree_DragonThreeHit_Damage, DragonThree_DragonThreeHit_Range, SPELL_ATTRIBUTE::DragonSkin},
        {DragonThree_DragonThreeHit_Cooldown, DragonThree_ThreeHead_Crit, SPELL_ATTRIBUTE::DragonClaw},
        {DragonThree_ThreeHead_Add, DragonThree_ThreeHeadAttack_Add, SPELL_ATTRIBUTE::DragonBlood});

    // The first column improves DragonLight and the second TimeControl, so going straight down
    // completes one spell. The third column repeats the spells of the other dragons.
    AddTree("DragonTime",
        {Bonuses({Exactly(Price, -200), {Population, -5}, {Health, -4}, {Attack, -2}, {DefendMelee, -2},
                  {DefendRange, -2}}),
         Bonuses({{Attack, 3}, {DefendMelee, 3}, {DefendRange, 3}}),
         Bonuses({{MovePoint, 3}, {RateIncreaseAttack, 2}})},
        {DragonTime_DragonLight_Damage, DragonTime_TimeControl_Range, SPELL_ATTRIBUTE::DragonSkin},
        {DragonTime_DragonLight_CoolDown, DragonTime_TimeControl_Health, SPELL_ATTRIBUTE::DragonClaw},
        {DragonTime_DragonLight_Range, DragonTime_TimeControl_Damage, SPELL_ATTRIBUTE::DragonBlood});
}

// Fixed and Growing rows carry a value, Switch rows none: there, owning the upgrade is all that
// counts. All rows name active or passive spells, so AddSpecial has no attribute spell to take off
// and add again for dragons.
void ConfigUpgradeUnitSpe::InitialDicDragon() {
    Fixed(DragonFat_DragonEat_Buff, SPELL_ACTIVE::DragonEat, 4);
    Growing(DragonFat_DragonEat_Health, SPELL_ACTIVE::DragonEat, 300);
    Fixed(DragonFat_DragonEat_CoolDown, SPELL_ACTIVE::DragonEat, 1);
    Switch(DragonFat_DragonFatSkin_Big, SPELL_PASSIVE::DragonFatSkin);
    Fixed(DragonFat_DragonFatSkin_Buff, SPELL_PASSIVE::DragonFatSkin, 4);
    Switch(DragonFat_DragonFatSkin_Move, SPELL_PASSIVE::DragonFatSkin);

    Growing(DragonNormal_DragonFlame_Damage, SPELL_ACTIVE::DragonFlame, 20);
    Fixed(DragonNormal_DragonFlame_CoolDown, SPELL_ACTIVE::DragonFlame, 1);
    Fixed(DragonNormal_DragonFlame_Range, SPELL_ACTIVE::DragonFlame, 3);
    Growing(DragonNormal_DragonRoar_Damage, SPELL_ACTIVE::DragonRoar, 20);
    Fixed(DragonNormal_DragonRoar_CoolDown, SPELL_ACTIVE::DragonRoar, 1);
    // This range takes two numbers, as does that of DragonLight, where DragonFlame has a single
    // one.
    Fixed(DragonNormal_DragonRoar_Range, SPELL_ACTIVE::DragonRoar, {1, 1});

    Growing(DragonThree_DragonThreeHit_Damage, SPELL_ACTIVE::DragonThreeHit, 20);
    Fixed(DragonThree_DragonThreeHit_Range, SPELL_ACTIVE::DragonThreeHit, 2);
    Fixed(DragonThree_DragonThreeHit_Cooldown, SPELL_ACTIVE::DragonThreeHit, 1);
    Fixed(DragonThree_ThreeHead_Crit, SPELL_PASSIVE::ThreeHead, 50);
    Switch(DragonThree_ThreeHead_Add, SPELL_PASSIVE::ThreeHead);
    // Belongs to ThreeHeadAttack, a different passive from the ThreeHead of the two rows above.
    Switch(DragonThree_ThreeHeadAttack_Add, SPELL_PASSIVE::ThreeHeadAttack);

    Growing(DragonTime_DragonLight_Damage, SPELL_ACTIVE::DragonLight, 20);
    Fixed(DragonTime_DragonLight_CoolDown, SPELL_ACTIVE::DragonLight, 1);
    Fixed(DragonTime_DragonLight_Range, SPELL_ACTIVE::DragonLight, {1, 1});
    Fixed(DragonTime_TimeControl_Range, SPELL_ACTIVE::TimeControl, 1);
    Growing(DragonTime_TimeControl_Health, SPELL_ACTIVE::TimeControl, 50);
    Fixed(DragonTime_TimeControl_Damage, SPELL_ACTIVE::TimeControl, 10);
}
// clang-format on
