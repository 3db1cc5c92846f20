/*
 * Builds the buff, damage and healing attempts that passives hand back from their hooks, all
 * stamped as SpellPassive casts. Unlike an aura, a passive names its own producer.
 */
#include "spells/framework/BaseSpellPassive.h"

#include "spells/framework/SpellHelpers.h"

ActionAttemptBuff BaseSpellPassive::GetAttemptBuff(const BaseMapObject& producer, const BaseMapObject& consumer,
                                                   int level, BUFF_TYPE buff, int stack) {
    return {ATTEMPT_CAST_TYPE::SpellPassive, &producer, &consumer, buff, level, stack};
}

// The caller chooses the damage type; the kind of attempt is fixed to Damage.
ActionAttemptHealth BaseSpellPassive::Harm(const BaseMapObject& producer, const BaseMapObject& consumer,
                                           DAMAGE_TYPE type, int amount, int morale) {
    return FixedAmount(ATTEMPT_CAST_TYPE::SpellPassive, producer, consumer, ATTEMPT_HEALTH_TYPE::Damage, type, amount,
                       morale);
}

// Healing takes no type from the caller and goes out as Holy.
ActionAttemptHealth BaseSpellPassive::Healing(const BaseMapObject& producer, const BaseMapObject& consumer, int amount,
                                              int morale) {
    return FixedAmount(ATTEMPT_CAST_TYPE::SpellPassive, producer, consumer, ATTEMPT_HEALTH_TYPE::Heal,
                       DAMAGE_TYPE::Holy, amount, morale);
}
