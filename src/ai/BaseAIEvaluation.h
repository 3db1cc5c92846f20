#pragma once

#include <map>
#include <optional>
#include <tuple>
#include <vector>

#include "ai/AIOption.h"
#include "buffs/BuffIds.h"

class BaseMapObject;
class UnitFaker;
struct ActionResult;
struct ActionResultBuff;
struct ActionResultHealth;

// For as long as it lives, the rules see the unit's copy on another cell, and the unit's own cell empty.
class PretendedMove {
public:
    PretendedMove(const BaseUnit& unit, UnitFaker& faker, RowCol cell, float usedMovePoint);
    ~PretendedMove();
    PretendedMove(const PretendedMove&) = delete;
    PretendedMove& operator=(const PretendedMove&) = delete;
};

// Says what a computer player's options are worth, in gold; more is better. It asks the real rules for a forecast of
// each, or with the setting `QuickAI` only adds up what the targets are worth. It never changes the game. "Own" is
// whatever belongs to the player's team.
//
// BaseAIEvaluation.cpp scores the orders of units, BaseAIEvaluationResult.cpp objects and what happens to them,
// BaseAIEvaluationMagic.cpp magic.
class BaseAIEvaluation {
public:
    // `infoUnit` is the player's, who fills it before asking about a unit.
    BaseAIEvaluation(int playerIndex, int team, const InfoUnit& infoUnit);

    // What was worked out for one decision does not hold for the next.
    void CleanTempData();

    // The first of the best. There must be an option.
    UnitOption EvaluateAllOptionUnit(const BaseUnit& unit, UnitFaker& faker, const std::vector<UnitOption>& options);
    // Nothing if no cast is worth its mana.
    std::optional<MagicOption> EvaluateAllOptionMagic(const std::vector<MagicOption>& options);

    float EvaluateOptionForResult(const ActionResult& result, bool needBuff);

    // A neutral creature that is best left alone.
    static bool IsWanderUnit(const BaseMapObject& object);

private:
    // All that a spell's outcome depends on. Dozens of cells share one, and so one forecast.
    struct EvaConditionSpellActive {
        SPELL_ACTIVE Spell{};
        std::optional<RowCol> Target{};
        std::optional<RowCol> Current{};
        int TileSend = 0;
        std::optional<int> TileGet{};  // only if the target would strike back
        int Distance = 0;

        auto operator<=>(const EvaConditionSpellActive&) const = default;
    };
    using EvaConditionHealth = std::tuple<int, int, int>;                // object, health, morale
    using EvaConditionBuff = std::tuple<int, BUFF_TYPE, int, int, int>;  // object, buff, stack, level, turns

    template <class Key>
    static float Cached(std::map<Key, float>& cache, const Key& key, const auto& evaluate) {
        const auto known = cache.find(key);
        return known != cache.end() ? known->second : cache.emplace(key, evaluate()).first->second;
    }

    float EvaluateOptionUnit(const UnitFaker& faker, const UnitOption& option);
    float EvaluateOptionForMove(const UnitFaker& faker);
    float EvaluateOptionForMoveCity(RowCol cell);
    float EvaluateOptionForMoveTarget(const UnitFaker& faker) const;
    EvaConditionSpellActive GetConditionSpellActive(const UnitFaker& faker, const UnitOption& option) const;
    float EvaluateOptionForSpell(const UnitFaker& faker, const UnitOption& option);
    float EvaluateOptionForSpellCapture(RowCol cell) const;
    float EvaluateOptionForSpellTakeOver(const UnitFaker& faker, RowCol target);
    float EvaluateOptionForSpellCreateStandGun(RowCol target) const;
    float EvaluateOptionForSpellNormalEasy(const UnitFaker& faker, const UnitOption& option);
    float EvaluateOptionForSpellNormalHard(const UnitFaker& faker, const UnitOption& option);

    float EvaluateOptionMagic(const MagicOption& option);
    float EvaluateOptionMagicNormal(const MagicOption& option);

    float EvaluateOptionForResultHealth(const ActionResultHealth& entry);
    float EvaluateOptionForResultBuff(const ActionResultBuff& entry);
    float GetMapObjectValue(const BaseMapObject& object);
    // As a target: the more hurt, the more.
    float GetMapObjectValuePercent(const BaseMapObject& object);
    float GetUnitValue(const BaseUnit& unit) const;
    float GetUnitDanagerRate(const BaseUnit& enemy) const;
    bool IsOwn(const BaseMapObject& object) const;
    // A heal would be wasted on it.
    static bool IsUnhurtUnit(const BaseMapObject& object);

    const int m_PlayerIndex;
    const int m_Team;
    const bool m_IsEasyEva;
    const InfoUnit& m_InfoUnit;

    std::map<RowCol, float> m_DicEvaMove;
    std::map<EvaConditionSpellActive, float> m_DicEvaSpellActive;
    std::map<EvaConditionHealth, float> m_DicEvaHealth;
    std::map<EvaConditionBuff, float> m_DicEvaBuff;
    std::map<int, float> m_DicMapObjectValue;  // by id
};
