/*
 * Registers the buffs cast by a set of SPELL_MAGIC spells, one chained row for each buff type.
 */
#include "buffs/rows/BuffRow.h"

// clang-format off
void ConfigBuff::InitialListGod() {
    using enum BUFF_EFFECT;
    using enum DAMAGE_TYPE;
    using enum GAME_ATTRIBUTE;

    Negative(BUFF_TYPE::LightHit, 2).From(SPELL_MAGIC::LightHit).Marks({Stun});
    Negative(BUFF_TYPE::Judgement, 1).From(SPELL_MAGIC::Judgement).Marks({Stun});
    Negative(BUFF_TYPE::Corrupt, 2).From(SPELL_MAGIC::Corrupt).Changes({DefendMelee, DefendRange}, {-25, -10});
    Negative(BUFF_TYPE::DevilCurse, 3).From(SPELL_MAGIC::DevilCurse).Deals({60, 30}, Magic);
    // Positive is the kind of the row, not a promise that every number helps: this one also raises
    // damage taken by 50 and deals 150.
    Positive(BUFF_TYPE::FinalCrazy, 2).From(SPELL_MAGIC::FinalCrazy).Changes(RateCrit, 100)
        .Changes(RateCritDamage, {50, 25}).Changes(RateDamageGet, 50).Deals(150, Magic);
}
// clang-format on
