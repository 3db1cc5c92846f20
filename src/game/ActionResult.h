#pragma once

#include <optional>
#include <vector>

#include "buffs/BuffIds.h"
#include "core/ConfigGame.h"
#include "engine/base/Enum.h"
#include "spells/SpellIds.h"

class BaseElement;
class BaseMapObject;
class BaseUnit;

// Every change of health, morale and buffs is first an attempt (what an effect tries), then a result (what it comes
// to), and only then applied; see ManagerActionResult. Forecasts stop at the result, so both only look at objects.

ENUM(ATTEMPT_CAST_TYPE, SpellActive, SpellPassive, SpellAura, Buff, Magic, Event);
ENUM(ATTEMPT_HEALTH_TYPE, Damage, Heal);
// Only `Random` draws numbers; the others count a critical hit if it is certain. `Low` and `High` are the ends of its
// spread.
ENUM(ACTION_RESULT_PREDICT, Random, Accurate, Low, High);
// Under which heading the statistics file a result. `Effect` is a buff or a passive's turn hook.
ENUM(RESULT_STATISTIC, None, SpellActive, Magic, Effect);

struct ActionAttemptHealth {
    ATTEMPT_CAST_TYPE CastType{};
    std::optional<SPELL_ACTIVE> SpellActive{};
    ATTEMPT_HEALTH_TYPE HealthType{};
    const BaseMapObject* Producer = nullptr;  // may be missing
    const BaseMapObject* Consumer = nullptr;
    DAMAGE_TYPE DamageType{};
    float DamageRate = 0;  // times attack less defence, or times the Heal attribute
    int DamageConstant = 0;
    bool NeedMoraleRate = false;  // the producer's morale scales the amount
    float MoraleRate = 0;         // how far the consumer's morale follows the change of health
    int MoraleConstant = 0;       // lost with damage, gained with a heal
    int CritRate = 0;
    int CritDamage = 0;
};

struct ActionAttemptBuff {
    ATTEMPT_CAST_TYPE CastType{};
    const BaseMapObject* Producer = nullptr;
    const BaseMapObject* Consumer = nullptr;
    BUFF_TYPE BuffType{};
    int Level = 0;
    int Stack = 0;  // negative takes stacks off
};

// An empty attempt means "no effect". A single part converts to an attempt, so a hook can simply return one.
struct ActionAttempt {
    std::vector<ActionAttemptHealth> ListHealth;
    std::vector<ActionAttemptBuff> ListBuff;

    ActionAttempt() = default;
    ActionAttempt(const ActionAttemptHealth& health) : ListHealth{health} {}
    ActionAttempt(const ActionAttemptBuff& buff) : ListBuff{buff} {}

    bool IsEmpty() const { return ListHealth.empty() && ListBuff.empty(); }

    void Add(const ActionAttemptHealth& health) { ListHealth.push_back(health); }
    void Add(const ActionAttemptBuff& buff) { ListBuff.push_back(buff); }
    void Add(const ActionAttempt& other) {
        ListHealth.insert(ListHealth.end(), other.ListHealth.begin(), other.ListHealth.end());
        ListBuff.insert(ListBuff.end(), other.ListBuff.begin(), other.ListBuff.end());
    }
};

struct ValueChange {
    int Change = 0;
    int Before = 0;

    int After() const { return Before + Change; }  // not yet kept between 0 and the maximum
};

struct ActionResultHealth {
    const BaseMapObject* Object = nullptr;
    ValueChange Health{};
    ValueChange Morale{};
    bool IsCrit = false;
};

// Once combined, `Stack` and `Turn` are what is added to the buff that the object already carries.
struct ActionResultBuff {
    const BaseMapObject* Object = nullptr;
    BUFF_TYPE BuffType{};
    int Level = 0;
    int Stack = 0;
    int Turn = 0;
};

struct ActionResult {
    std::vector<ActionResultHealth> ListHealth{};
    std::vector<ActionResultBuff> ListBuff{};
};

struct DamageValue {
    int Value = 0;  // negative for damage
    bool IsCrit = false;
};

// What applying a result did.
struct DoResultBack {
    std::vector<BaseMapObject*> ListBuff;  // got a buff; each once
    std::vector<BaseUnit*> ListDead;
    std::vector<BaseElement*> ListElement;  // the tombs and chests that the dead left
    std::vector<ActionResultHealth> DicHp;
};

// Questions hand out what they only looked at. Whoever then really acts, on the main thread, takes it back with this.
template <class Object>
Object& ToChange(const Object& object) {
    return const_cast<Object&>(object);
}
