/*
 * Registers buffs from one group of unit skills, where several rows exist just to carry the extra
 * effect of an upgrade.
 */
#include "buffs/rows/BuffRow.h"

// clang-format off
void ConfigBuff::InitialListNature() {
    using enum BUFF_EFFECT;
    using enum DAMAGE_TYPE;
    using enum GAME_ATTRIBUTE;
    using enum UPGRADE_UNIT_SPE;

    // The whole bleed comes from the upgrade, with no base amount added to it.
    Negative(BUFF_TYPE::PowerHitBleed, 2).From(SPELL_ACTIVE::PowerHit).Marks({Bleed})
        .Deals(Special(Bandit_PowerHit_Bleed), Physic);
    Negative(BUFF_TYPE::ArmorBreak, 2).From(SPELL_ACTIVE::ArmorBreak).Changes({DefendMelee, DefendRange}, -35);
    // Repeats the -35 of ArmorBreak and adds a bleed, so both rows must change together.
    Negative(BUFF_TYPE::ArmorBreakBleed, 2).From(SPELL_ACTIVE::ArmorBreak).Marks({Bleed})
        .Changes({DefendMelee, DefendRange}, -35).Deals(Special(Robber_ArmorBreak_Bleed), Physic);
    Negative(BUFF_TYPE::FootBreak, 2).From(SPELL_ACTIVE::FootBreak).Marks({Bleed}).Changes(MovePoint, -6)
        .Changes(RateHealGet, -90).Deals(Growing(30), Physic);
    // Same as FootBreak plus a cut to damage sent; the other numbers are copies.
    Negative(BUFF_TYPE::FootBreakDmgSend, 2).From(SPELL_ACTIVE::FootBreak).Marks({Bleed}).Changes(MovePoint, -6)
        .Changes(RateHealGet, -90).Changes(RateDamageSend, -Special(CowBoy_FootBreak_DamageSend))
        .Deals(Growing(30), Physic);
    Negative(BUFF_TYPE::StunBash, 2).From(SPELL_ACTIVE::StunBash).Marks({Stun});
    Negative(BUFF_TYPE::SkyLordMove, 2).From(SPELL_PASSIVE::SkyLord).Changes(MovePoint, -Special(Angel_SkyLord_Move));
    Negative(BUFF_TYPE::RageHit, 2).From(SPELL_ACTIVE::RageHit).Marks({Bleed})
        .Deals(Special(Samurai_RageHit_Bleed), Physic);
    // Five stacks reach 250 Regenaration and 5 MovePoint.
    Positive(BUFF_TYPE::ThiefRun, 999, 5).From(SPELL_PASSIVE::ThiefRun).CantClean().Changes(Regenaration, 50)
        .Changes(MovePoint, 1);
}
// clang-format on
