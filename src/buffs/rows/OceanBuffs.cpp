/*
 * Registers buffs for a group of unit skills, most of them penalties. Upgraded forms follow three
 * patterns: a larger size, a longer length, or a separate effect whose size comes entirely from
 * Special. The base and upgraded rows share a source but repeat the base numbers.
 */
#include "buffs/rows/BuffRow.h"

// clang-format off
void ConfigBuff::InitialListOcean() {
    using enum BUFF_EFFECT;
    using enum DAMAGE_TYPE;
    using enum GAME_ATTRIBUTE;
    using enum UPGRADE_UNIT_SPE;

    Negative(BUFF_TYPE::Sink, 2).From(SPELL_ACTIVE::Sink).Changes(MovePoint, -9).Changes(Regenaration, Growing(-50))
        .Deals(Growing(50), Physic);
    // One skill feeds two opposite buffs, a Negative that lowers damage sent and a Positive that
    // raises it, each with its own upgrade amount.
    Negative(BUFF_TYPE::CopySpellDamageDown, 2).From(SPELL_ACTIVE::CopySpell)
        .Changes(RateDamageSend, -Special(Penguin_CopySpell_DamageDown));
    Positive(BUFF_TYPE::CopySpellDamageUp, 2).From(SPELL_ACTIVE::CopySpell)
        .Changes(RateDamageSend, Special(Penguin_CopySpell_DamageUp));
    Positive(BUFF_TYPE::ConchAttack, 3).From(SPELL_ACTIVE::ConchAttack).Changes(DefendMelee, Growing(30));
    Negative(BUFF_TYPE::TearWounds, 4).From(SPELL_ACTIVE::TearWounds).Marks({Bleed}).Deals(Growing(40), Physic);
    // The bare 40 repeats the base of TearWounds so that the upgrade can be added to it.
    Negative(BUFF_TYPE::TearWoundsUp, 4).From(SPELL_ACTIVE::TearWounds).Marks({Bleed})
        .Deals(40 + Special(Shark_TearWounds_Bleed), Physic);
    Negative(BUFF_TYPE::BloodThirsty, 2).From(SPELL_PASSIVE::BloodThirsty).Marks({Bleed}).Deals(Growing(20), Physic);
    Negative(BUFF_TYPE::BloodThirstyUp, 2).From(SPELL_PASSIVE::BloodThirsty).Marks({Bleed})
        .Deals(20 + Special(Shark_BloodThirsty_Up), Physic);
    Negative(BUFF_TYPE::MermaidTear, 3, 3).From(SPELL_PASSIVE::MermaidTear).Changes(Attack, Growing(-10));
    // The sum is bracketed before it is negated so that the upgrade deepens the penalty: with an
    // upgrade of 5 this gives -15, while -10 + 5 would shrink it to -5.
    Negative(BUFF_TYPE::MermaidTearUp, 3, 3).From(SPELL_PASSIVE::MermaidTear)
        .Changes(Attack, -(10 + Special(Mermaid_MermaidTear_Up)));
    Negative(BUFF_TYPE::MermaidDie, 3).From(SPELL_PASSIVE::MermaidDie).Changes(RateDamageSend, Growing(-30));
    Negative(BUFF_TYPE::WhaleAttack, 2).From(SPELL_ACTIVE::WhaleAttack).Marks({SilenceActive})
        .Changes(RateIncreaseAttack, Growing(-20));
    Negative(BUFF_TYPE::WhaleAttackAdd, 2).From(SPELL_ACTIVE::WhaleAttack).Marks({SilenceActive})
        .Changes(RateIncreaseAttack, -(20 + Special(Whale_WhaleAttack_Buff)));
    Negative(BUFF_TYPE::ChinchouHit, 2).From(SPELL_ACTIVE::ChinchouHit).Changes(MovePoint, -4);
    Negative(BUFF_TYPE::ChinchouHitUp, 2).From(SPELL_ACTIVE::ChinchouHit)
        .Changes(MovePoint, -(4 + Special(Chinchou_ChinchouHit_Up)));
    // This upgrade goes into the length, not the size: with a value of 1 the slow of 4 lasts 3
    // turns instead of 2.
    Negative(BUFF_TYPE::ChinchouHitTurn, 2 + Special(Chinchou_ChinchouHit_Turn)).From(SPELL_ACTIVE::ChinchouHit)
        .Changes(MovePoint, -4);
    Negative(BUFF_TYPE::QueenStun, 2).From(SPELL_ACTIVE::QueenStun).Marks({Stun})
        .Changes(RateResistPhysic, Growing(-30));
    Positive(BUFF_TYPE::FishQueenInvisible, 1).From(SPELL_PASSIVE::FishQueenInvisible).Marks({Invisible})
        .Changes(RateCritDamage, Growing(50));
    // The changes are grouped by sign: the melee and physical side gains 25 while the ranged and
    // magic side loses 25, although the row as a whole is Negative.
    Negative(BUFF_TYPE::StoneCurse, 1).From(SPELL_ACTIVE::StoneCurse).Marks({Stun})
        .Changes({DefendMelee, RateResistPhysic}, 25).Changes({DefendRange, RateResistMagic}, -25);
}
// clang-format on
