// What objects are worth to a computer player, and what it is worth that something happens to them.
#include <algorithm>

#include "ai/BaseAIEvaluation.h"
#include "ai/ConfigAI.h"
#include "buffs/ManagerBuff.h"
#include "game/ActionResult.h"
#include "game/MyGameManager.h"
#include "map/MapGame.h"
#include "objects/BaseCity.h"
#include "objects/BaseUnit.h"
#include "objects/ConfigUnit.h"

namespace {

float FullHealth(const BaseMapObject& object) {
    return static_cast<float>(object.GetAttribute(GAME_ATTRIBUTE::Health));
}

// What is left of a change once the value is kept between 0 and its maximum.
float EffectiveChange(ValueChange value, int maximum) {
    return static_cast<float>(std::max(0, std::min(value.After(), maximum)) - value.Before);
}

// What the entry adds to the buff that its object carries already.
float GetBuffRateTurnStack(const ActionResultBuff& entry) {
    const auto rate = [](int turns, int stack) {
        constexpr int LONGEST = static_cast<int>(ConfigAI::BUFF_TURN_RATE.size()) - 1;
        return ConfigAI::BUFF_TURN_RATE[std::clamp(turns, 0, LONGEST)] * static_cast<float>(stack);
    };
    const UnitGameBuff carried = entry.Object->GetBuff(entry.BuffType).value_or(UnitGameBuff{});
    return rate(carried.Turn + entry.Turn, carried.Stack + entry.Stack) - rate(carried.Turn, carried.Stack);
}

float GetWandererPenalty(const BaseMapObject& object) {
    return BaseAIEvaluation::IsWanderUnit(object) ? ConfigAI::VALUE_WANDERER : 0;
}

}  // namespace

// ---- Results ----

float BaseAIEvaluation::EvaluateOptionForResult(const ActionResult& result, bool needBuff) {
    float score = 0;
    for (const ActionResultHealth& entry : result.ListHealth) {
        const EvaConditionHealth key{entry.Object->Id(), entry.Health.Change, entry.Morale.Change};
        score += Cached(m_DicEvaHealth, key, [&] { return EvaluateOptionForResultHealth(entry); });
    }
    if (!needBuff) return score;
    for (const ActionResultBuff& entry : result.ListBuff) {
        const EvaConditionBuff key{entry.Object->Id(), entry.BuffType, entry.Stack, entry.Level, entry.Turn};
        score += Cached(m_DicEvaBuff, key, [&] { return EvaluateOptionForResultBuff(entry); });
    }
    return score;
}

// A wound counts the more the less it leaves, which is what makes an army gang up on one enemy.
float BaseAIEvaluation::EvaluateOptionForResultHealth(const ActionResultHealth& entry) {
    const BaseMapObject& object = *entry.Object;
    const float full = FullHealth(object);
    if (full <= 0) return 0;

    const float change = EffectiveChange(entry.Health, static_cast<int>(full));
    const float left = static_cast<float>(entry.Health.Before) + change;
    const float kill = change < 0 && left == 0 ? ConfigAI::RATE_KILL : 0;
    const float closeToDeath = change < 0 ? (1 - left / full) / 3 : 0;
    const float morale = EffectiveChange(entry.Morale, object.GetAttribute(GAME_ATTRIBUTE::Morale));
    const float share = change / full - kill - closeToDeath + ConfigAI::RATE_MORALE * morale;

    const float side = !IsOwn(object) ? -1 : change < 1 ? ConfigAI::RATE_FRIEND : 1;
    const float kind = object.AsCity() ? ConfigAI::RATE_HEALTH_CITY : 1;
    return side * GetMapObjectValue(object) * share * kind + GetWandererPenalty(object);
}

float BaseAIEvaluation::EvaluateOptionForResultBuff(const ActionResultBuff& entry) {
    const BaseMapObject& object = *entry.Object;
    const float rate = GetBuffRateTurnStack(entry);
    if (rate == 0 || FullHealth(object) <= 0) return 0;

    const BuffConfig& row = ManagerBuff::Instance().GetInfo(entry.BuffType);
    const auto perStack = [&](BuffAmount amount) {
        return static_cast<float>(ManagerBuff::GetBuffValue(amount, entry.Level, 1));
    };
    float share = 0;
    for (const auto& [attribute, amount] : row.DicChangeAttribute) {
        share += ConfigAI::GetBuffAttributeRate(attribute) * perStack(amount);
    }
    if (row.DamageConstant) {
        const float kind = row.HealthType == ATTEMPT_HEALTH_TYPE::Heal ? 1 : -ConfigAI::BUFF_DAMAGE_RATE;
        share +=
            kind * perStack(*row.DamageConstant) * (IsOwn(object) ? ConfigAI::RATE_FRIEND : 1) / FullHealth(object);
    }
    return share * GetMapObjectValue(object) * rate * (IsOwn(object) ? 1 : -1) + GetWandererPenalty(object);
}

// ---- Objects ----

bool BaseAIEvaluation::IsOwn(const BaseMapObject& object) const { return object.Team() == m_Team; }

bool BaseAIEvaluation::IsWanderUnit(const BaseMapObject& object) {
    const BaseUnit* unit = object.AsUnit();
    return unit && unit->DataVariable().Color == PLAYER_COLOR::Default && unit->AIState() == UNIT_AI_STATE::Wander;
}

bool BaseAIEvaluation::IsUnhurtUnit(const BaseMapObject& object) {
    const BaseUnit* unit = object.AsUnit();
    return unit && unit->GetCurrentHealth() >= unit->GetAttribute(GAME_ATTRIBUTE::Health);
}

float BaseAIEvaluation::GetMapObjectValue(const BaseMapObject& object) {
    if (const BaseCity* city = object.AsCity()) {
        return static_cast<float>(ConfigAI::DIC_CITY_VALUE.GetOr(city->Info().CityType));
    }
    const BaseUnit* unit = object.AsUnit();
    return unit ? Cached(m_DicMapObjectValue, unit->Id(), [&] { return GetUnitValue(*unit); }) : 0;
}

float BaseAIEvaluation::GetMapObjectValuePercent(const BaseMapObject& object) {
    if (IsWanderUnit(object)) return ConfigAI::VALUE_WANDERER;
    if (const BaseUnit* unit = object.AsUnit()) {
        return GetMapObjectValue(object) * (1 - static_cast<float>(unit->GetCurrentHealthPercent()) / 200);
    }
    const BaseCity* city = object.AsCity();
    if (!city || FullHealth(object) <= 0) return 0;
    return GetMapObjectValue(object) * (1 - static_cast<float>(city->GetCurrentHealth()) / FullHealth(object));
}

float BaseAIEvaluation::GetUnitValue(const BaseUnit& unit) const {
    const UnitDataConstant& row = ConfigUnit::Instance().GetUnitConstantData(unit.Info().UnitType);
    const auto price = static_cast<float>(row.GetAttribute(GAME_ATTRIBUTE::Price));
    if (IsOwn(unit)) return price * (unit.Info().IsHero ? ConfigAI::RATE_OWN_HERO : 1);
    return price * (unit.Info().IsHero ? ConfigAI::RATE_HERO : 1) * GetUnitDanagerRate(unit);
}

float BaseAIEvaluation::GetUnitDanagerRate(const BaseUnit& enemy) const {
    constexpr int FAR = static_cast<int>(ConfigAI::DANGER_RATE_UNIT.size());
    int nearest = FAR;
    for (const BaseCity* city : CurrentMap().AllCity()) {
        if (city->Team() != m_Team) continue;
        nearest = std::min(nearest, HelperMap::GetDistance(city->GetRowCol(), enemy.GetRowCol()));
    }
    return nearest < FAR ? ConfigAI::DANGER_RATE_UNIT[nearest] : 1;
}
