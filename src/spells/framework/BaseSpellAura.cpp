/*
 * Builds the health and buff attempts that auras make, both stamped as SpellAura casts with the
 * nature player's object as producer.
 */
#include "spells/framework/BaseSpellAura.h"

#include "game/MyGameManager.h"
#include "objects/BasePlayerObject.h"
#include "spells/framework/SpellHelpers.h"

ActionAttemptHealth BaseSpellAura::GetAttemptHealth(const BaseMapObject& consumer, ATTEMPT_HEALTH_TYPE healthType,
                                                    DAMAGE_TYPE damageType, int amount, int morale) {
    // The consumer is the one side that the caller picks; no parameter names the carrier, so the
    // attempt cannot point to it.
    return FixedAmount(ATTEMPT_CAST_TYPE::SpellAura, CurrentGame().Player.GetNatureObject(), consumer, healthType,
                       damageType, amount, morale);
}

ActionAttemptBuff BaseSpellAura::GetAttemptBuff(const BaseMapObject& consumer, int level, BUFF_TYPE buff, int stack) {
    return {ATTEMPT_CAST_TYPE::SpellAura, &CurrentGame().Player.GetNatureObject(), &consumer, buff, level, stack};
}
