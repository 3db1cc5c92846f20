/*
 * Adds the element buffs. The rows ending in 2 differ from the plain ones in turns or amounts,
 * three of them by a number from the upgrade table.
 */
#include "buffs/rows/BuffRow.h"

// clang-format off
void ConfigBuff::InitialListElement() {
    using enum BUFF_EFFECT;
    using enum DAMAGE_TYPE;
    using enum GAME_ATTRIBUTE;
    using enum UPGRADE_UNIT_SPE;

    Negative(BUFF_TYPE::ElementAttackFire, 3).From(SPELL_ACTIVE::ElementAttackFire).Marks({Fire})
        .Deals(Growing(50), Seige);
    // If the upgrade's number is 20 and grows, this is Growing(70), which is 77 at level 2.
    Negative(BUFF_TYPE::ElementAttackFire2, 3).From(SPELL_ACTIVE::ElementAttackFire).Marks({Fire})
        .Deals(50 + Special(ElementFire_ElementAttackFire_Buff), Seige);
    Negative(BUFF_TYPE::ElementAttackWater, 2).From(SPELL_ACTIVE::ElementAttackWater)
        .Changes(Regenaration, Growing(-30)).Changes(RateHealGet, Growing(-80));
    Negative(BUFF_TYPE::ElementAttackWater2, 2 + Special(ElementWater_ElementAttackWater_Turn))
        .From(SPELL_ACTIVE::ElementAttackWater).Changes(Regenaration, Growing(-30)).Changes(RateHealGet, Growing(-80));
    Negative(BUFF_TYPE::ElementAttackEarth, 1).From(SPELL_ACTIVE::ElementAttackEarth).Marks({Stun});
    Negative(BUFF_TYPE::ElementAttackEarth2, 2).From(SPELL_ACTIVE::ElementAttackEarth).Marks({Stun});
    Negative(BUFF_TYPE::ElementAttackAir, 2).From(SPELL_ACTIVE::ElementAttackAir).Changes(MovePoint, -4);
    // Special has no binary minus, so it becomes an int here and asserts that it does not grow: a
    // number of 2 gives -6.
    Negative(BUFF_TYPE::ElementAttackAir2, 1).From(SPELL_ACTIVE::ElementAttackAir)
        .Changes(MovePoint, -4 - Special(ElementAir_ElementAttackAir_BuffMove));
    // Full at ten stacks, with 50 Attack.
    Positive(BUFF_TYPE::ElementFire, 2, 10).From(SPELL_PASSIVE::ElementFire).TicksAtTurnEnd().Changes(Attack, 5);
}
// clang-format on
