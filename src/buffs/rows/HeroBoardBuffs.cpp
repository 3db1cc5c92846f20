/*
 * Registers buffs granted by attack and defend passives, with many sizes computed through
 * ConfigDamage instead of written as constants. OnBoard returns the Hero-kind figure for an
 * attribute; the attack rows negate it into a penalty, and the defend rows divide it by the stack
 * cap to get a share for one stack.
 */
#include "buffs/rows/BuffRow.h"
#include "game/ConfigDamage.h"

namespace {

// The balanced size of a bonus from a hero's board: level 0 for a small point, 1 for a main one.
int OnBoard(GAME_ATTRIBUTE attribute, DAMAGE_NUMBER_FACTOR_CHANCE chance, int level) {
    return ConfigDamage::GetDamageNumber(attribute, chance, DAMAGE_NUMBER_FACTOR_KIND::Hero, level);
}

}  // namespace

// clang-format off
void ConfigBuff::InitialListUpgradeExpAttack() {
    using enum BUFF_EFFECT;
    using enum DAMAGE_NUMBER_FACTOR_CHANCE;
    using enum DAMAGE_TYPE;
    using enum GAME_ATTRIBUTE;

    // One figure, asked for DefendMelee, lowers both defences, so DefendRange drops by the same
    // amount and has no figure of its own.
    Negative(BUFF_TYPE::AtkRedDef, 2).From(SPELL_PASSIVE::AtkRedDef)
        .Changes({DefendMelee, DefendRange}, -OnBoard(DefendMelee, HeroAtkRed, 0));
    Negative(BUFF_TYPE::AtkRedDmg, 2).From(SPELL_PASSIVE::AtkRedDmg)
        .Changes(RateDamageSend, -OnBoard(RateDamageSend, HeroAtkRed, 0));
    Negative(BUFF_TYPE::AtkRedHealGet, 2).From(SPELL_PASSIVE::AtkRedHealGet)
        .Changes(RateHealGet, -OnBoard(RateHealGet, HeroAtkRed, 0));
    Negative(BUFF_TYPE::AtkRedMove, 2).From(SPELL_PASSIVE::AtkRedMove).Changes(MovePoint, -5);
    Negative(BUFF_TYPE::AtkRedReg, 2).From(SPELL_PASSIVE::AtkRedReg)
        .Changes(Regenaration, -OnBoard(Regenaration, HeroAtkRed, 0));
    // Here each resist asks for its own figure, so the three penalties can differ.
    Negative(BUFF_TYPE::AtkRedResist, 2).From(SPELL_PASSIVE::AtkRedResist)
        .Changes(RateResistPhysic, -OnBoard(RateResistPhysic, HeroAtkRed, 0))
        .Changes(RateResistMagic, -OnBoard(RateResistMagic, HeroAtkRed, 0))
        .Changes(RateResistSeige, -OnBoard(RateResistSeige, HeroAtkRed, 0));
    Negative(BUFF_TYPE::AtkRedAtk, 2).From(SPELL_PASSIVE::AtkRedAtk).Changes(Attack, -OnBoard(Attack, HeroAtkRed, 0));
    Negative(BUFF_TYPE::AtkBleed, 4).From(SPELL_PASSIVE::AtkBleed).Marks({Bleed}).Deals(50, Physic);
    Positive(BUFF_TYPE::KillRun, 1).From(SPELL_PASSIVE::KillRun).Changes(MovePoint, 3);
}

void ConfigBuff::InitialListUpgradeExpDefend() {
    using enum DAMAGE_NUMBER_FACTOR_CHANCE;
    using enum GAME_ATTRIBUTE;

    // The cap of 5 stacks and the divisor 5 belong together, so that a full set of stacks gives
    // about the whole bonus. The division is on ints and drops the remainder: a figure of 12 gives
    // -2 a stack and -10 at the cap, and a figure below 5 gives 0.
    Positive(BUFF_TYPE::Agile, 1, 5).From(SPELL_PASSIVE::Agile)
        .Changes(RateDamageGet, -(OnBoard(RateDamageGet, Mid, 1) / 5));
    Positive(BUFF_TYPE::HitedRun, 1, 4).From(SPELL_PASSIVE::HitedRun).Changes(MovePoint, 1);
    // The cap is 3 here, so both figures are divided by 3; change the cap and the divisors
    // together.
    Positive(BUFF_TYPE::HoldPosition, 2, 3).From(SPELL_PASSIVE::HoldPosition)
        .Changes(DefendMelee, OnBoard(DefendMelee, Mid, 1) / 3).Changes(DefendRange, OnBoard(DefendRange, Mid, 1) / 3);
    Positive(BUFF_TYPE::Resurgence, 1, 5).From(SPELL_PASSIVE::Resurgence)
        .Changes(Regenaration, OnBoard(Regenaration, Low, 1) / 5);
}
// clang-format on
