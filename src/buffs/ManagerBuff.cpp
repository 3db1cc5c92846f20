/*
 * Turns the rows of the buff table into effects on a carrier. OnBuffStage sends Add, Update and
 * Remove to ChangeAttributes, which applies the difference between two records, and Turn to Tick,
 * which has GetAttempt build the damage or healing and hands it to ManagerActionResult. Since the
 * carrier's sums are changed in place, Remove needs the level and stacks that were last applied,
 * or a remainder stays.
 */
#include "buffs/ManagerBuff.h"

#include <algorithm>

#include "engine/base/Log.h"
#include "engine/base/Numbers.h"
#include "game/ManagerActionResult.h"
#include "game/MyGameManager.h"
#include "objects/BasePlayerObject.h"

namespace {

// Far above what play reaches, and low enough that sums of amounts or of turns fit an int.
constexpr int HIGHEST_BUFF_LEVEL = 999;
constexpr int LONGEST_BUFF = 99999;

// A missing record counts as 0, so one subtraction serves Add, with nothing before, and Remove,
// with nothing after.
int GetValue(const std::optional<BuffAmount>& amount, const std::optional<UnitGameBuff>& buff) {
    return amount && buff ? ManagerBuff::GetBuffValue(*amount, buff->Level, buff->Stack) : 0;
}

// Replaces what `from` gave the carrier with what `to` gives.
void ChangeAttributes(const BuffConfig& row, BaseMapObject& carrier, const std::optional<UnitGameBuff>& from,
                      const std::optional<UnitGameBuff>& to) {
    for (const auto& [attribute, amount] : row.DicChangeAttribute) {
        // Both values are cut before subtracting, so the changes cancel out in the end: 30 plus
        // 1.5 a level, at level 1, gives 31 for one stack, 32 more for the second, and Remove
        // takes 63.
        const int change = GetValue(amount, to) - GetValue(amount, from);
        if (change != 0) carrier.AddAttribute(attribute, change, ATTRIBUTE_CHANNEL::Modifier);
    }
}

void Tick(const UnitGameBuff& buff, const BaseMapObject& carrier) {
    ManagerActionResult::Instance().DoAttempt(ManagerBuff::Instance().GetAttempt(buff, carrier),
                                              &PlayerOf(buff.PlayerIndex), RESULT_STATISTIC::Effect,
                                              carrier.GetRowCol());
}

}  // namespace

int ManagerBuff::GetBuffValue(BuffAmount amount, int level, int stack) {
    // An amount of {50, 10} at level 2 with 3 stacks gives (20 + 50) * 3 = 210.
    return TruncateToInt((amount.PerLevel * static_cast<float>(level) + amount.Base) * static_cast<float>(stack));
}

void ManagerBuff::OnBuffStage(UnitGameBuff buff, BaseMapObject& carrier, BUFF_EFFECT_STAGE stage,
                              const std::optional<UnitGameBuff>& before) const {
    const BuffConfig& row = GetInfo(buff);
    switch (stage) {
        case BUFF_EFFECT_STAGE::Add: return ChangeAttributes(row, carrier, {}, buff);
        // Without an earlier record both sides are the same and nothing changes.
        case BUFF_EFFECT_STAGE::Update: return ChangeAttributes(row, carrier, before.value_or(buff), buff);
        case BUFF_EFFECT_STAGE::Turn: return Tick(buff, carrier);
        case BUFF_EFFECT_STAGE::Remove: return ChangeAttributes(row, carrier, buff, {});
    }
}

ActionAttempt ManagerBuff::GetAttempt(const UnitGameBuff& buff, const BaseMapObject& carrier) const {
    if (!carrier.AsUnit()) return {};
    const BuffConfig& row = GetInfo(buff);
    // Past this check a constant is set, and with it both types, which are dereferenced below.
    if (!row.HurtsOrHeals()) return {};

    return ActionAttemptHealth{.CastType = ATTEMPT_CAST_TYPE::Buff,
                               .HealthType = *row.HealthType,
                               .Consumer = &carrier,
                               .DamageType = *row.DamageType,
                               .DamageConstant = GetValue(row.DamageConstant, buff),
                               .MoraleConstant = GetValue(row.MoraleConstant, buff)};
}

std::vector<BUFF_EFFECT> ManagerBuff::GetEffectList(const std::vector<UnitGameBuff>& buffs) const {
    std::vector<BUFF_EFFECT> effects;
    for (const UnitGameBuff& buff : buffs)
        for (const BUFF_EFFECT effect : GetInfo(buff).ListBuffEffect)
            if (std::ranges::find(effects, effect) == effects.end()) effects.push_back(effect);
    return effects;
}

int ManagerBuff::GetSlowing(const std::vector<UnitGameBuff>& buffs) const {
    int slowing = 0;
    // Raises are left out: two stacks of -3 and one of -4 make -10, whatever a buff with +3 adds.
    for (const UnitGameBuff& buff : buffs)
        for (const auto& [attribute, amount] : GetInfo(buff).DicChangeAttribute)
            if (attribute == GAME_ATTRIBUTE::MovePoint && amount.Base < 0) slowing += GetValue(amount, buff);
    return slowing;
}

void ManagerBuff::Repair(std::vector<UnitGameBuff>& buffs) const {
    std::vector<UnitGameBuff> sound;
    for (UnitGameBuff buff : buffs) {
        // Searches the buffs kept so far, so a spent first record does not shut out a good second
        // one of its type.
        const bool isRepeated = std::ranges::find(sound, buff.BuffType, &UnitGameBuff::BuffType) != sound.end();
        if (!IsNamed(buff.BuffType) || isRepeated || buff.Turn < 1 || buff.Stack < 1) {
            Log::Warning("buff {0} is unknown, repeated or spent, left out", EnumName(buff.BuffType));
            continue;
        }
        buff.Level = std::clamp(buff.Level, 0, HIGHEST_BUFF_LEVEL);
        buff.Turn = std::min(buff.Turn, LONGEST_BUFF);
        // Looks the type up in the table, so the IsNamed test has to come first. Turns, unlike
        // stacks, are not held to the row's own number.
        buff.Stack = std::min(buff.Stack, GetMaxStack(buff.BuffType));
        sound.push_back(buff);
    }
    buffs = std::move(sound);
}
