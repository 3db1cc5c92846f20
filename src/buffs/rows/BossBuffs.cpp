/*
 * Adds the table rows of six buffs that come from spells, three of which deal damage at each tick.
 */
#include "buffs/rows/BuffRow.h"

// clang-format off
void ConfigBuff::InitialListBoss() {
    using enum BUFF_EFFECT;
    using enum DAMAGE_TYPE;
    using enum GAME_ATTRIBUTE;

    Positive(BUFF_TYPE::KillRage, 3, 5).From(SPELL_PASSIVE::KillRage).Changes(RateCritDamage, Growing(30));
    // At level 2 with 3 stacks a tick deals (60 + 6) * 3 = 198.
    Negative(BUFF_TYPE::PoisonSkin, 3, 3).From(SPELL_PASSIVE::PoisonSkin)
        .Changes({RateHealGet, Regenaration}, Growing(-30)).Deals(Growing(60), Magic);
    // Has no amounts or effects, so the stages change nothing on the carrier; the record just
    // holds turns and stacks.
    Positive(BUFF_TYPE::AngelRevenge, 2, 10).From(SPELL_PASSIVE::AngelRevenge);
    Negative(BUFF_TYPE::AttackStun, 1).From(SPELL_PASSIVE::AttackStun).Marks({Stun}).Changes(BoolNoHeal, 1);
    Negative(BUFF_TYPE::SinkAll, 2).From(SPELL_ACTIVE::SinkAll).Changes(MovePoint, -9).Changes(BoolNoHpReg, 1)
        .Deals(Growing(100), Physic);
    Negative(BUFF_TYPE::KrakenPower, 3, 4).From(SPELL_PASSIVE::KrakenPower).Changes(RateHealGet, -25)
        .Deals(Growing(25), Physic);
}
// clang-format on
