/*
 * Adds the dwarf buffs, several with an Up row beside the plain one. Three of the Up rows read a
 * number from the upgrade table through Special while the buff table is built, so the number is
 * fixed from then on.
 */
#include "buffs/rows/BuffRow.h"

// clang-format off
void ConfigBuff::InitialListDwarf() {
    using enum BUFF_EFFECT;
    using enum DAMAGE_TYPE;
    using enum GAME_ATTRIBUTE;
    using enum UPGRADE_UNIT_SPE;

    Negative(BUFF_TYPE::DwarfStunHit, 1).From(SPELL_ACTIVE::DwarfStunHit).Marks({Stun});
    Negative(BUFF_TYPE::DwarfStunHitUp, 2).From(SPELL_ACTIVE::DwarfStunHit).Marks({Stun});
    Positive(BUFF_TYPE::DwarfReinforce, 2).From(SPELL_ACTIVE::DwarfReinforce)
        .Changes({Attack, DefendMelee, DefendRange}, 15).Changes(RateDamageSend, 100);
    // As turns, the sum becomes an int, which asserts that the upgrade does not grow: a value of 1
    // gives 3 turns.
    Positive(BUFF_TYPE::DwarfReinforceUp, 2 + Special(DwarfBuilder_DwarfReinforce_Up))
        .From(SPELL_ACTIVE::DwarfReinforce).Changes({Attack, DefendMelee, DefendRange}, 15)
        .Changes(RateDamageSend, 100);
    Negative(BUFF_TYPE::AxeThrow, 2, 2).From(SPELL_ACTIVE::AxeThrow).Changes({DefendRange, RateResistPhysic}, -15);
    Negative(BUFF_TYPE::AxeThrowUp, 2 + Special(DwarfAxeMan_AxeThrow_Up), 2).From(SPELL_ACTIVE::AxeThrow)
        .Changes({DefendRange, RateResistPhysic}, -15);
    Positive(BUFF_TYPE::DwarfShield, 999).From(SPELL_ACTIVE::OpenShield).CantClean().Marks({DwarfShield})
        .Changes(BoolNoMove, 1).Changes(AttackTime, -99);
    Negative(BUFF_TYPE::DwarfKnightHit, 4).From(SPELL_ACTIVE::DwarfKnightHit).Changes({MovePoint, Vision}, -4);
    // As damage, Special becomes an Amount and grows with the level if the upgrade's row says so.
    Negative(BUFF_TYPE::DwarfKnightHitUp, 4).From(SPELL_ACTIVE::DwarfKnightHit).Changes({MovePoint, Vision}, -4)
        .Deals(Special(DwarfKnight_DwarfKnightHit_Up), Physic);
    Positive(BUFF_TYPE::SniperStand, 2, 3).From(SPELL_PASSIVE::SniperStand).Changes(AttackRangeMax, 1);
    Negative(BUFF_TYPE::GeneralPower, 1).From(SPELL_PASSIVE::GeneralPower).Marks({Stun});
    // At level 2 with 4 stacks, Regenaration gets (15 + 1.5) * 4 = 66 and MoraleReg 15 * 4 = 60.
    Positive(BUFF_TYPE::GriffinHit, 5, 4).From(SPELL_PASSIVE::GriffinHit).Changes(Regenaration, Growing(15))
        .Changes(MoraleReg, 15);
    Positive(BUFF_TYPE::GriffinAttack, 1, 4).From(SPELL_ACTIVE::GriffinAttack).TicksAtTurnEnd().Changes(AttackTime, 1);
    // Both ends of the range move by 2, so a reach of 1 to 3 becomes 3 to 5 and is no wider.
    Positive(BUFF_TYPE::OpenFort, 999).From(SPELL_ACTIVE::OpenFort).CantClean().Marks({OpenFort}).Changes(BoolNoMove, 1)
        .Changes({AttackRangeMin, AttackRangeMax}, 2).Changes(Attack, 15).Changes({DefendMelee, DefendRange}, 30);
}
// clang-format on
