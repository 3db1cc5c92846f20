/*
 * Adds the rows of general buffs, of the hero challenges and of a building. The numbers after the
 * type are turns and the most stacks; 999 turns or more count as lasting.
 */
#include "buffs/rows/BuffRow.h"

// clang-format off
void ConfigBuff::InitialListCommon() {
    using enum BUFF_EFFECT;
    using enum GAME_ATTRIBUTE;

    // At level 2 this gives 50 + 2 * 10 = 70.
    Positive(BUFF_TYPE::Test, 1).Marks({Invisible}).Changes(RateDamageSend, {50, 10});
    Positive(BUFF_TYPE::BossFixAdd, 999, 99).CantClean().Changes(RateDamageSend, 1).Changes(RateDamageGet, -1);
    // Mirrors BossFixAdd, so equal stacks of the two cancel out.
    Positive(BUFF_TYPE::BossFixMinus, 999, 99).CantClean().Changes(RateDamageSend, -1).Changes(RateDamageGet, 1);
    Positive(BUFF_TYPE::ShareVision, 999).CantClean().Changes(BoolShareVision, 1);
    Negative(BUFF_TYPE::NoInvisible, 3).Marks({NoInvisible});
    Negative(BUFF_TYPE::Stun, 1).Marks({Stun});
    Positive(BUFF_TYPE::Unstoppable, 999).CantClean().Changes(BoolUnstoppable, 1);
}

void ConfigBuff::InitialListHeroChallenge() {
    using enum BUFF_EFFECT;
    using enum DAMAGE_TYPE;
    using enum GAME_ATTRIBUTE;

    Positive(BUFF_TYPE::HeroChallengeMagicMana, 9999, 99).Changes(Mana, 25).Changes(ManaReg, 5);
    Positive(BUFF_TYPE::HeroChallengeMagicLevel, 9999, 99).Changes(MagicLevel, 1);
    Positive(BUFF_TYPE::HeroChallengeEnemyRage, 999, 99).CantClean().Changes(RateDamageSend, 20);
    Negative(BUFF_TYPE::HeroHumanReduceDef, 4, 4).Changes({DefendMelee, DefendRange}, -10);
    // A plain 50 ignores the level: ten stacks deal 500 a tick.
    Negative(BUFF_TYPE::HeroWildBleed, 3, 10).From(SPELL_PASSIVE::PirateBlood).Marks({Bleed}).Deals(50, Physic);
}

void ConfigBuff::InitialListBuilding() {
    using enum GAME_ATTRIBUTE;

    // Eight stacks give 8 RateCrit and 16 RateCritDamage.
    Positive(BUFF_TYPE::RecruitCrit, 999, 8).FromBuilding("Recruit").Changes(RateCrit, 1).Changes(RateCritDamage, 2);
}
// clang-format on
