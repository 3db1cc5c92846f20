#include "editor/ManagerTrigger.h"

#include <algorithm>
#include <numeric>

#include "core/NormalFunction.h"
#include "editor/TriggerEffects.h"
#include "engine/base/Log.h"
#include "game/GameManagerAnimation.h"
#include "game/GameSetting.h"
#include "game/MyGameManager.h"
#include "objects/BaseCity.h"
#include "objects/BaseUnit.h"

namespace {

// Triggers can set each other off in a ring, and a map from the library must not be able to freeze the game. A story
// that comes to rest by itself stays far below these numbers of firings and effects.
constexpr int MAX_STEPS_OF_TRIGGER = 1'000;
constexpr int MAX_STEPS_OF_RINGS = 5'000;
// A firing whose texts have to be clicked away takes at least so many.
constexpr int STEPS_OF_TEXTS = 100;
constexpr int CELLS_PER_STEP = 100;
// More than any story has at once, and few enough for one frame.
constexpr int STEPS_PER_FRAME = 50;

std::vector<TriggerState>& States() { return CurrentGame().Trigger.TriggerData.ListState; }

template <class Condition>
bool IsUnitMeant(const Condition& condition, const BaseUnit& unit) {
    return IsListed(condition.ListColor, unit.DataVariable().Color) &&
           (condition.NoNeedUnit || condition.UnitType == unit.Info().UnitType);
}

template <class Part>
void UpdateSelf(Part& part) {
    if constexpr (requires { part.ListColor; }) {
        if (!part.ListColor) part.ListColor = {part.Color};
    }
}

void UpdateSelf(TriggerConditionCaptureCity& condition) {
    if (condition.ListColor) return;
    condition.ListColor.emplace();
    if (condition.NoNeedColor) {
        condition.ListColor = EnumValues<PLAYER_COLOR>();
    } else if (condition.Color) {
        condition.ListColor->push_back(*condition.Color);
    }
}

int CountSteps(const TriggerEffect& effect) {
    const auto countCells = [](const auto& kind) {
        if constexpr (requires { kind.ListTile; }) return std::ssize(kind.ListTile);
        return std::ptrdiff_t{0};
    };
    return 1 + static_cast<int>(std::visit(countCells, effect)) / CELLS_PER_STEP;
}

bool HasText(const TriggerEffect& effect) {
    return std::holds_alternative<TriggerEffectDialog>(effect) ||
           std::holds_alternative<TriggerEffectIntroduction>(effect);
}

// A map's story is not to be missed.
void LeaveSkip() {
    if (GameManagerAnimation::Instance().InSkip()) CurrentGame().EndSkip();
}

}  // namespace

// Who brought a condition about, as far as the hook knows.
struct ManagerTrigger::Cause {
    std::optional<PLAYER_COLOR> Color{};
    std::optional<int> UnitId{};
};

// On an idle queue an effect runs at once and may arm and disarm triggers, so the list is read anew at every step. The
// event still comes to all of them that are armed when their turn comes.
template <class Condition, class Test>
void ManagerTrigger::Report(const Cause& cause, Test holds) {
    // Only other triggers change numbers and wake units without a colour, so what has one begins something new.
    if (cause.Color) ForgetSteps();
    const auto getNext = [this](int last) {
        const auto next = std::ranges::upper_bound(m_ListExistTrigger, last);
        return next == m_ListExistTrigger.end() ? std::optional<int>{} : *next;
    };
    for (std::optional<int> asked = getNext(-1); asked; asked = getNext(*asked)) {
        const TriggerInfo& trigger = CurrentSetting().ListTrigger[*asked];
        TriggerState& state = States()[*asked];
        for (size_t index = 0; index < trigger.ListCondition.size() && state.IsArmed(); ++index) {
            const Condition* condition = std::get_if<Condition>(&trigger.ListCondition[index]);
            if (state.ListConditionState[index] || !condition || !holds(*condition)) continue;

            state.ListConditionState[index] = true;
            if (cause.Color) state.TriggerColor = cause.Color;
            if (cause.UnitId) state.TriggerUnit = cause.UnitId;
            CheckTrigger(trigger, state);
        }
    }
    UpdateExist();
}

// One of the trigger's conditions has just happened.
void ManagerTrigger::CheckTrigger(const TriggerInfo& trigger, TriggerState& state) {
    std::vector<bool>& happened = state.ListConditionState;
    const bool isOneMissing = std::find(happened.begin(), happened.end(), false) != happened.end();
    if (trigger.ConditionType == TRIGGER_CONDITION_TYPE::And && isOneMissing) return;
    if (IsInEndlessRing(trigger)) {
        Log::Warning("trigger \"{0}\" never comes to rest, switched off", trigger.Name);
        state.CanTrigger = false;
        return;
    }

    if (trigger.Repeat) {
        happened.assign(happened.size(), false);
        state.Interval = trigger.Interval;
    } else {
        state.CanTrigger = false;
    }
    StartEffects(trigger);
}

// Whatever the rings do, a trigger that has not fired yet may.
bool ManagerTrigger::IsInEndlessRing(const TriggerInfo& trigger) const {
    const auto fired = m_StepsOfTrigger.find(&trigger);
    return fired != m_StepsOfTrigger.end() &&
           (fired->second > MAX_STEPS_OF_TRIGGER || m_StepsOfRings > MAX_STEPS_OF_RINGS);
}

void ManagerTrigger::StartEffects(const TriggerInfo& trigger) {
    std::vector<size_t> order(trigger.ListEffect.size());
    std::iota(order.begin(), order.end(), 0);
    if (trigger.RandomEffect) order = NormalFunction::GetRandomNumberFromList(order, trigger.RandomNumber);
    int steps = 1;
    bool hasText = false;
    for (size_t index : order) {
        steps += CountSteps(trigger.ListEffect[index]);
        hasText |= HasText(trigger.ListEffect[index]);
    }
    if (hasText) steps = std::max(steps, STEPS_OF_TEXTS);
    int& earlier = m_StepsOfTrigger[&trigger];
    if (earlier > 0) m_StepsOfRings += steps;
    earlier += steps;
    if (trigger.ListEffect.empty()) return;

    LeaveSkip();
    for (size_t index : order) {
        StartEffect(trigger.ListEffect[index]);
        m_StepsInFrame += CountSteps(trigger.ListEffect[index]);
        if (m_StepsInFrame < STEPS_PER_FRAME) continue;
        m_StepsInFrame = 0;
        GameManagerAnimation::Instance().AddAnimation(LeaveSkip, 0, true);
    }
}

void ManagerTrigger::ForgetSteps() {
    m_StepsOfTrigger.clear();
    m_StepsOfRings = m_StepsInFrame = 0;
}

void ManagerTrigger::InitialGame() {
    ForgetSteps();
    UpdateExist();
}

void ManagerTrigger::UpdateExist() {
    m_ListExistTrigger.clear();
    for (int index = 0; index < std::ssize(States()); ++index) {
        if (States()[index].IsArmed()) m_ListExistTrigger.push_back(index);
    }
}

void ManagerTrigger::UpdateTurn() {
    for (TriggerState& state : States()) {
        if (state.Interval > 0) --state.Interval;
    }
    UpdateExist();
}

void ManagerTrigger::OnTriggerTurnStart(int turn, PLAYER_COLOR color) {
    Report<TriggerConditionTurnStart>(
        {color}, [&](const auto& condition) { return turn >= condition.Turn && IsListed(condition.ListColor, color); });
}

void ManagerTrigger::OnTriggerTurnEnd(int turn, PLAYER_COLOR color) {
    Report<TriggerConditionTurnEnd>(
        {color}, [&](const auto& condition) { return turn >= condition.Turn && IsListed(condition.ListColor, color); });
}

void ManagerTrigger::OnTriggerUnitDie(const std::string& unitType, PLAYER_COLOR color) {
    Report<TriggerConditionUnitDie>({color}, [&](const auto& condition) {
        return condition.UnitType == unitType && IsListed(condition.ListColor, color);
    });
}

void ManagerTrigger::OnTriggerAlert(int alertNumber) {
    Report<TriggerConditionAlert>({}, [&](const auto& condition) { return condition.Index == alertNumber; });
}

void ManagerTrigger::OnTriggerCaptureCity(const BaseCity& city, PLAYER_COLOR color) {
    Report<TriggerConditionCaptureCity>({color}, [&](const auto& condition) {
        return !condition.ListTile.empty() && ToRowCol(condition.ListTile.front()) == city.GetRowCol() &&
               IsListed(condition.ListColor, color);
    });
}

void ManagerTrigger::OnTriggerMoveUnit(const BaseUnit& unit, RowCol cell) {
    if (CurrentGame().IsAITurn()) return;
    Report<TriggerConditionMoveUnit>({unit.DataVariable().Color, unit.Id()}, [&](const auto& condition) {
        return IsUnitMeant(condition, unit) && std::ranges::count(condition.ListTile, cell, ToRowCol) > 0;
    });
}

void ManagerTrigger::OnTriggerLevelUnit(const BaseUnit& unit) {
    Report<TriggerConditionLevelUnit>({unit.DataVariable().Color, unit.Id()}, [&](const auto& condition) {
        return IsUnitMeant(condition, unit) && unit.DataVariable().Level >= condition.Level;
    });
}

void ManagerTrigger::OnTriggerNumber(const std::string& key, int value) {
    Report<TriggerConditionNumber>({}, [&](const auto& condition) {
        if (condition.Name != key) return false;
        return value > condition.Number   ? condition.IsLarge
               : value < condition.Number ? condition.IsSmall
                                          : condition.IsSame;
    });
}

void ManagerTrigger::UpdateTrigger(int index, TriggerInfo& trigger) {
    if (trigger.Name.empty()) trigger.Name = GetDefaultName(index);
    const auto update = [](auto& part) { UpdateSelf(part); };
    for (TriggerCondition& condition : trigger.ListCondition) std::visit(update, condition);
    for (TriggerEffect& effect : trigger.ListEffect) std::visit(update, effect);
}
