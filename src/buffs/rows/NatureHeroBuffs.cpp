/*
 * Registers buffs from a set of active and passive skills whose sizes are constants or pass
 * through Growing, never through Special. Several skills own more than one buff type, either as a
 * base and a stronger form or as an attack and a spell version. The rows with a length of 999 also
 * call CantClean, so neither a short count nor cleaning is meant to end them.
 */
#include "buffs/rows/BuffRow.h"

// clang-format off
void ConfigBuff::InitialNatureHero() {
    using enum BUFF_EFFECT;
    using enum DAMAGE_TYPE;
    using enum GAME_ATTRIBUTE;

    Positive(BUFF_TYPE::ShootAddMove, 2, 4).From(SPELL_PASSIVE::ShootAddMove).Changes(MovePoint, 1);
    Negative(BUFF_TYPE::ShootMinusDefend, 2).From(SPELL_PASSIVE::ShootMinusDefend)
        .Changes({DefendRange, RateResistPhysic}, Growing(-15));
    // The stronger form doubles the base from -15 to -30 and keeps the same length and attributes.
    Negative(BUFF_TYPE::ShootMinusDefendUp, 2).From(SPELL_PASSIVE::ShootMinusDefend)
        .Changes({DefendRange, RateResistPhysic}, Growing(-30));
    // BoolNoHpReg and BoolNoHeal are separate flags, switched on with 1. HeartAttack below sets
    // only the first, so a row that should block both must list both.
    Negative(BUFF_TYPE::SilenceShoot, 3).From(SPELL_ACTIVE::SilenceShoot).Marks({SilenceActive})
        .Changes({BoolNoHpReg, BoolNoHeal}, 1).Deals(Growing(30), Physic);
    Negative(BUFF_TYPE::PirateBlood, 5).From(SPELL_PASSIVE::PirateBlood).Marks({Bleed}).Deals(Growing(30), Physic);
    Positive(BUFF_TYPE::PirateGreed, 1).From(SPELL_ACTIVE::PirateGreed).Changes(RateDamageSend, Growing(50))
        .Changes(AttackTime, 1);
    Positive(BUFF_TYPE::PriestAttackBlessing, 1).From(SPELL_ACTIVE::PriestAttackBlessing).Changes(AttackTime, 1)
        .Changes(RateDamageSend, Growing(15));
    Negative(BUFF_TYPE::HeartAttack, 6).From(SPELL_ACTIVE::HeartAttack).Changes(BoolNoHpReg, 1)
        .Deals(Growing(25), Magic);
    Negative(BUFF_TYPE::BlackRobotDamage, 5, 3).From(SPELL_PASSIVE::BlackRobotDamage)
        .Changes(RateDamageGet, Growing(15));
    // The attack form uses twice the base of the spell form, 60 against 30. AngelAddAttack further
    // down keeps the same ratio with 8 and 4.
    Positive(BUFF_TYPE::AngelPowerAttack, 5).From(SPELL_PASSIVE::AngelPower).Changes(RateIncreaseAttack, Growing(60));
    Positive(BUFF_TYPE::AngelPowerSpell, 5).From(SPELL_PASSIVE::AngelPower).Changes(RateIncreaseSkill, Growing(30));
    Negative(BUFF_TYPE::AngelNoHeal, 3).From(SPELL_PASSIVE::AngelNoHeal).Changes({BoolNoHeal, BoolNoHpReg}, 1);
    // The four ElementVoid rows are parallel buff types, each from its own skill. Fire, earth and
    // air set a flag beside their numbers, while water has only Health and Regenaration.
    Positive(BUFF_TYPE::ElementVoidFire, 999).From(SPELL_ACTIVE::ElementVoidFire).CantClean()
        .Changes(BoolIgnoreMorale, 1).Changes(Attack, 15);
    Positive(BUFF_TYPE::ElementVoidWater, 999).From(SPELL_ACTIVE::ElementVoidWater).CantClean().Changes(Health, 80)
        .Changes(Regenaration, 30);
    Positive(BUFF_TYPE::ElementVoidEarth, 999).From(SPELL_ACTIVE::ElementVoidEarth).CantClean()
        .Changes(BoolUnstoppable, 1).Changes({DefendMelee, DefendRange}, 5);
    // One value of 1 serves as the amount of movement and as the switch for the flag; a larger
    // move bonus would need its own Changes call to leave the flag at 1.
    Positive(BUFF_TYPE::ElementVoidAir, 999).From(SPELL_ACTIVE::ElementVoidAir).CantClean()
        .Changes({MovePoint, BoolIgnoreZoc}, 1);
    Positive(BUFF_TYPE::AngelAddAttackAttack, 5, 6).From(SPELL_PASSIVE::AngelAddAttack)
        .Changes(RateIncreaseAttack, Growing(8));
    Positive(BUFF_TYPE::AngelAddAttackSpell, 5, 6).From(SPELL_PASSIVE::AngelAddAttack)
        .Changes(RateIncreaseSkill, Growing(4));
    Negative(BUFF_TYPE::AngelSlow, 3).From(SPELL_PASSIVE::AngelSlow).Changes(MovePoint, -2).Deals(Growing(20), Magic);
    // This row and the next define only a kind, a length and a source, with no marks, changes or
    // damage.
    Positive(BUFF_TYPE::AngelTargetSpreadAttack, 5).From(SPELL_PASSIVE::AngelTargetSpread);
    Positive(BUFF_TYPE::AngelTargetSpreadSpell, 5).From(SPELL_PASSIVE::AngelTargetSpread);
    Positive(BUFF_TYPE::CowboyBullet, 999, 6).From(SPELL_PASSIVE::CowboyBullet).CantClean()
        .Changes(RateDamageSend, Growing(5));
    // Each stack is worth 1 Health, so the number of stacks is the size of the bonus, up to 1000.
    Positive(BUFF_TYPE::DemonHealth, 6, 1000).From(SPELL_ACTIVE::DemonHealthHit).CantClean().Changes(Health, 1);
    Positive(BUFF_TYPE::PaladinExp, 2).From(SPELL_ACTIVE::PaladinExp)
        .Changes({Attack, DefendMelee, DefendRange}, Growing(10)).Changes(MovePoint, 1).Changes(ExpAttack, Growing(10));
    // The bare PaladinSign is the mark from BUFF_EFFECT; the buff type and the skill share its
    // name and need their qualifiers.
    Positive(BUFF_TYPE::PaladinSign, 999).From(SPELL_ACTIVE::PaladinSign).CantClean().Marks({PaladinSign});
    Positive(BUFF_TYPE::MageCreatorSoul, 999, 50).From(SPELL_PASSIVE::MageCreatorSoul).CantClean()
        .Changes(RateDamageSend, Growing(1));
    // The one Negative row in this function with CantClean, which keeps cleaning from lifting the
    // block on healing.
    Negative(BUFF_TYPE::MageCreatorNoHeal, 999).From(SPELL_ACTIVE::CreateUnit).CantClean()
        .Changes({BoolNoHeal, BoolNoHpReg}, 1);
}
// clang-format on
