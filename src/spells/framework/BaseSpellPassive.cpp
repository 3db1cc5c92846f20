#include "spells/framework/BaseSpellPassive.h"

#include "spells/framework/SpellHelpers.h"

ActionAttemptBuff BaseSpellPassive::GetAttemptBuff(const BaseMapObject& producer, const BaseMapObject& consumer,
                                                   int level, BUFF_TYPE buff, int stack) {
    return {ATTEMPT_CAST_TYPE::SpellPassive, &producer, &consumer, buff, level, stack};
}

ActionAttemptHealth BaseSpellPassive::GetAttemptHealth(const BaseMapObject& producer, const BaseMapObject& consumer,
                                                       ATTEMPT_HEALTH_TYPE healthType, DAMAGE_TYPE damageType,
                                                       int amount, int morale) {
    return FixedAmount(ATTEMPT_CAST_TYPE::SpellPassive, producer, consumer, healthType, damageType, amount, morale);
}
