/*
 * Registers buffs for a group of unit passives and actives, followed by SPELL_MAGIC roars and a
 * bloodthirst spell. Upgrades appear in all parts of a row: Special can set the stack cap, the
 * length, the size of a change, or two of these at once. Some stronger forms use larger constants
 * instead, so an Up in the buff type doesn't mean that Special is involved.
 */
#include "buffs/rows/BuffRow.h"

// clang-format off
void ConfigBuff::InitialListWild() {
    using enum BUFF_EFFECT;
    using enum DAMAGE_TYPE;
    using enum GAME_ATTRIBUTE;
    using enum UPGRADE_UNIT_SPE;

    Positive(BUFF_TYPE::AncientPower, 5).From(SPELL_PASSIVE::AncientPower).Marks({AncientPower});
    // The upgrade acts only on the cap, which starts from 1: a value of 2 allows 3 stacks. The
    // mark is the bare AncientPower, which shares its name with the buff type and the passive.
    Positive(BUFF_TYPE::AncientPowerUp, 5, 1 + Special(Wild_AncientPower_Up)).From(SPELL_PASSIVE::AncientPower)
        .Marks({AncientPower});
    // The only row in this function that calls TicksAtTurnEnd.
    Positive(BUFF_TYPE::WildAmbush, 1).From(SPELL_PASSIVE::WildAmbush).TicksAtTurnEnd().Marks({WildAmbush});
    Negative(BUFF_TYPE::WildBleed, 4, 40).From(SPELL_PASSIVE::AncientBleed).Marks({Bleed}).Deals(Growing(15), Physic);
    Positive(BUFF_TYPE::InstinctRun, 1).From(SPELL_PASSIVE::InstinctRun).Changes(MovePoint, 2);
    // Length and size both come from one upgrade: the length asks Special with an extra argument
    // of 1, the size asks without it. The length has no base here, so it depends wholly on that
    // second value.
    Negative(BUFF_TYPE::WildAmbushReduceMove, Special(Wild_WildAmbush_ReduceMove, 1)).From(SPELL_PASSIVE::WildAmbush)
        .Changes(MovePoint, -Special(Wild_WildAmbush_ReduceMove));
    Negative(BUFF_TYPE::WildAmbushStun, 1).From(SPELL_PASSIVE::WildAmbush).Marks({Stun});
    Positive(BUFF_TYPE::WildAmbushInvisible, 1).From(SPELL_PASSIVE::WildAmbush).Marks({Invisible})
        .Changes(RateDamageSend, Special(Wild_WildAmbush_Invisible));
    Negative(BUFF_TYPE::AncientRabbit, 2).From(SPELL_PASSIVE::AncientRabbit).Changes(MovePoint, -4);
    // The stronger form is written in constants: the slow goes from 4 to 6 and the length from 2
    // to 3.
    Negative(BUFF_TYPE::AncientRabbitUp, 3).From(SPELL_PASSIVE::AncientRabbit).Changes(MovePoint, -6);
    Negative(BUFF_TYPE::AncientBoar, 2).From(SPELL_PASSIVE::AncientBoar).Changes(Attack, Growing(-20));
    Negative(BUFF_TYPE::AncientBoarUp, 2).From(SPELL_PASSIVE::AncientBoar)
        .Changes(Attack, -(20 + Special(Boar_AncientBoar_Up)));
    Negative(BUFF_TYPE::AncientCat, 2).From(SPELL_PASSIVE::AncientCat).Marks({SilencePassive});
    // SilencePassive is repeated beside SilenceActive because this row is complete in itself and
    // inherits nothing from AncientCat.
    Negative(BUFF_TYPE::AncientCatUp, 2).From(SPELL_PASSIVE::AncientCat).Marks({SilencePassive, SilenceActive});
    Negative(BUFF_TYPE::HawkeyeDamage, 1).From(SPELL_PASSIVE::Hawkeye)
        .Changes(RateDamageGet, Special(Owl_Hawkeye_Damage));
    Positive(BUFF_TYPE::TimeTrickDamage, 2).From(SPELL_ACTIVE::TimeTrick)
        .Changes(RateDamageSend, Special(Owl_TimeTrick_Damage));
    // A negative AttackTime takes one attack away. The two forms below keep this -1 and add either
    // a slow or extra length.
    Negative(BUFF_TYPE::AncientPanda, 1).From(SPELL_PASSIVE::AncientPanda).Changes(AttackTime, -1);
    Negative(BUFF_TYPE::AncientPandaMove, 1).From(SPELL_PASSIVE::AncientPanda).Changes(AttackTime, -1)
        .Changes(MovePoint, -Special(Panda_AncientPanda_Move));
    // An upgrade value of 1 makes the loss of an attack last 2 turns; the size stays at -1.
    Negative(BUFF_TYPE::AncientPandaTurn, 1 + Special(Panda_AncientPanda_Turn)).From(SPELL_PASSIVE::AncientPanda)
        .Changes(AttackTime, -1);
    Negative(BUFF_TYPE::PandaKongFu, 2).From(SPELL_PASSIVE::PandaKongFu).Changes(RateDamageSend, Growing(-25));
    // The bare 25 must match the base in PandaKongFu, or the upgrade would be counted from a
    // different starting point.
    Negative(BUFF_TYPE::PandaKongFuUp, 2).From(SPELL_PASSIVE::PandaKongFu)
        .Changes(RateDamageSend, -(25 + Special(Panda_PandaKongfu_Up)));
    Negative(BUFF_TYPE::AncientRhinoceros, 3).From(SPELL_PASSIVE::AncientRhinoceros)
        .Changes(RateDamageSend, Growing(-30));
    Negative(BUFF_TYPE::AmbushRhinoceros, 1).From(SPELL_PASSIVE::AmbushRhinoceros).Marks({Stun});
    Positive(BUFF_TYPE::AncientCow, 2).From(SPELL_PASSIVE::AmbushCow).Changes(Attack, Growing(10))
        .Changes(RateDamageSend, Growing(20));
    Negative(BUFF_TYPE::PierceSpear, 3).From(SPELL_ACTIVE::PierceSpear).Changes({DefendMelee, DefendRange}, -25);
    Positive(BUFF_TYPE::PantherRoar, 3).From(SPELL_MAGIC::PantherRoar).Marks({Invisible})
        .Changes({Attack, Regenaration}, Growing(20)).Changes(MovePoint, 3);
    Positive(BUFF_TYPE::WolfRoar, 2).From(SPELL_MAGIC::WolfRoar).Changes(RateCrit, 30)
        .Changes(RateCritDamage, Growing(40));
    // Raises critical rate from 30 to 40 and the length from 2 to 3, while critical damage stays
    // at Growing(40).
    Positive(BUFF_TYPE::WolfRoarUp, 3).From(SPELL_MAGIC::WolfRoar).Changes(RateCrit, 40)
        .Changes(RateCritDamage, Growing(40));
    Negative(BUFF_TYPE::BearRoar, 2).From(SPELL_MAGIC::BearRoar).Changes(Attack, Growing(-15)).Changes(MovePoint, -2);
    // Doubles the Attack penalty of BearRoar, from -15 to -30, but keeps the same slow of 2.
    Negative(BUFF_TYPE::BearRoarUp, 2).From(SPELL_MAGIC::BearRoar).Changes(Attack, Growing(-30)).Changes(MovePoint, -2);
    // The flag has its own Changes call because it needs 1 while MovePoint needs 3. The Up form
    // below repeats both and doubles only the damage, from 25 to 50.
    Positive(BUFF_TYPE::WildBloodthirsty, 3).From(SPELL_MAGIC::Bloodthirsty).Changes(RateDamageSend, Growing(25))
        .Changes(MovePoint, 3).Changes(BoolAttackMove, 1);
    Positive(BUFF_TYPE::WildBloodthirstyUp, 3).From(SPELL_MAGIC::Bloodthirsty).Changes(RateDamageSend, Growing(50))
        .Changes(MovePoint, 3).Changes(BoolAttackMove, 1);
}
// clang-format on
