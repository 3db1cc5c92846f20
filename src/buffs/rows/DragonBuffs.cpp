/*
 * Adds the dragon buffs, the largest part being fire, ice and poison rows for ThreeHead and its
 * attack. Each ThreeHead row ending in Add carries twice the amount of its namesake, with the same
 * turns and stacks. They are types of their own, so the table lets a carrier hold both, and the
 * amounts then add up.
 */
#include "buffs/rows/BuffRow.h"

// clang-format off
void ConfigBuff::InitialDragon() {
    using enum BUFF_EFFECT;
    using enum DAMAGE_TYPE;
    using enum GAME_ATTRIBUTE;

    // 25 stacks give -25 RateDamageGet and 50 on each resistance. The kind comes from Negative
    // alone, not from the signs of the amounts.
    Negative(BUFF_TYPE::DragonFat, 999, 25).From(SPELL_ACTIVE::DragonEat).CantClean().Changes(RateDamageGet, -1)
        .Changes({RateResistPhysic, RateResistMagic, RateResistSeige}, 2);
    Negative(BUFF_TYPE::DragonFlame, 4).From(SPELL_ACTIVE::DragonFlame).Marks({Fire}).Deals(Growing(40), Magic);
    Negative(BUFF_TYPE::DragonRoar, 1).From(SPELL_ACTIVE::DragonRoar).Marks({Stun});
    Negative(BUFF_TYPE::DragonReduceMagic, 2, 3).From(SPELL_PASSIVE::DragonReduceMagic).Marks({SilenceActive})
        .Changes(RateResistMagic, -20);
    // Unqualified names are taken from the using enum lines, so the mark here is the BUFF_EFFECT
    // and not the spell or the type.
    Negative(BUFF_TYPE::DragonTimeAttack, 2).From(SPELL_PASSIVE::DragonTimeAttack).Marks({DragonTimeAttack})
        .Changes({AttackTime, MovePoint}, -1);
    Positive(BUFF_TYPE::DragonTimeControl, 1, 10).From(SPELL_ACTIVE::TimeControl).Changes({AttackTime, MovePoint}, 1);
    // Differs from the row above in its limit of 99 stacks and in RateDamageSend: four stacks give
    // 4, 4 and 40.
    Positive(BUFF_TYPE::DragonTimeControlAdd, 1, 99).From(SPELL_ACTIVE::TimeControl).Changes({AttackTime, MovePoint}, 1)
        .Changes(RateDamageSend, 10);
    // Fire without Deals does no damage at a tick; the mark gives the tint.
    Positive(BUFF_TYPE::ThreeHeadSelfFire, 1).From(SPELL_PASSIVE::ThreeHead).CantClean().Marks({Fire})
        .Changes(RateDamageSend, 30);
    Positive(BUFF_TYPE::ThreeHeadSelfIce, 1).From(SPELL_PASSIVE::ThreeHead).CantClean().Marks({Freeze})
        .Changes(MovePoint, 3);
    Positive(BUFF_TYPE::ThreeHeadSelfPoison, 1).From(SPELL_PASSIVE::ThreeHead).CantClean().Marks({Plague})
        .Changes(RateDamageGet, -30);
    Positive(BUFF_TYPE::ThreeHeadSelfFireAdd, 1).From(SPELL_PASSIVE::ThreeHead).CantClean().Marks({Fire})
        .Changes(RateDamageSend, 60);
    Positive(BUFF_TYPE::ThreeHeadSelfIceAdd, 1).From(SPELL_PASSIVE::ThreeHead).CantClean().Marks({Freeze})
        .Changes(MovePoint, 6);
    Positive(BUFF_TYPE::ThreeHeadSelfPoisonAdd, 1).From(SPELL_PASSIVE::ThreeHead).CantClean().Marks({Plague})
        .Changes(RateDamageGet, -60);
    // Here the mark comes with Deals: three stacks at level 0 deal 150 a tick.
    Negative(BUFF_TYPE::ThreeHeadEnemyFire, 3, 3).From(SPELL_PASSIVE::ThreeHeadAttack).Marks({Fire})
        .Deals(Growing(50), Magic);
    Negative(BUFF_TYPE::ThreeHeadEnemyIce, 3, 3).From(SPELL_PASSIVE::ThreeHeadAttack).Marks({Freeze})
        .Changes(MovePoint, -3);
    Negative(BUFF_TYPE::ThreeHeadEnemyPoison, 3, 3).From(SPELL_PASSIVE::ThreeHeadAttack).Marks({Plague})
        .Changes(RateDamageGet, 30);
    Negative(BUFF_TYPE::ThreeHeadEnemyFireAdd, 3, 3).From(SPELL_PASSIVE::ThreeHeadAttack).Marks({Fire})
        .Deals(Growing(100), Magic);
    Negative(BUFF_TYPE::ThreeHeadEnemyIceAdd, 3, 3).From(SPELL_PASSIVE::ThreeHeadAttack).Marks({Freeze})
        .Changes(MovePoint, -6);
    Negative(BUFF_TYPE::ThreeHeadEnemyPoisonAdd, 3, 3).From(SPELL_PASSIVE::ThreeHeadAttack).Marks({Plague})
        .Changes(RateDamageGet, 60);
}
// clang-format on
