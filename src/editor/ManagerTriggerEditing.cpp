#include <any>
#include <map>

#include "core/ConfigWord.h"
#include "editor/ManagerTrigger.h"
#include "editor/TriggerInfo.h"
#include "engine/base/Strings.h"

namespace {

template <class Part>
Part ForBlue(Part part = {}) {
    part.Color = PLAYER_COLOR::Blue;
    part.ListColor = std::vector{PLAYER_COLOR::Blue};
    return part;
}

void ForEachMember(const auto& part, const auto& visit) {
    const auto list = [&visit]<class Record>(const Record& record) {
        const std::vector<std::string_view> names = Split(Record::RECORD_MEMBERS, ',');
        auto name = names.begin();
        record.WithMembers([&](const auto&... members) { (visit(Trim(*name++), members), ...); });
    };
    std::visit(list, part);
}

// Hands on what both kinds have by the same name and type. A part that nobody has touched has nothing to hand on.
template <class Part>
Part WithValuesOf(const Part& old, const Part& untouched, Part part) {
    if (old == untouched) return part;
    std::map<std::string_view, std::any> values;
    ForEachMember(old, [&values](std::string_view name, const auto& value) { values[name] = value; });
    ForEachMember(part, [&values]<class T>(std::string_view name, const T& value) {
        if (const T* kept = std::any_cast<T>(&values[name])) const_cast<T&>(value) = *kept;
    });

    // Some switches have to go with what was handed on.
    const auto adjust = [](auto& record) {
        if constexpr (requires { record.NoNeedUnit; }) record.NoNeedUnit &= record.UnitType.empty();
        if constexpr (requires { record.IsMinus; }) record.IsMinus = !record.IsAdd;
    };
    std::visit(adjust, part);
    return part;
}

}  // namespace

std::string ManagerTrigger::GetDefaultName(int index) {
    return Word("UI_WORD_EDITORSCENE_TRIGGER_TRIGGERNAME") + " " + std::to_string(index);
}

TriggerInfo ManagerTrigger::GetNewTrigger(int index, const std::string& group) {
    return {.Name = GetDefaultName(index), .Group = group};
}

TriggerInfo ManagerTrigger::CopyTrigger(TriggerInfo trigger) {
    trigger.Name += "_c";
    return trigger;
}

TriggerCondition ManagerTrigger::GetNewCondtion(TRIGGER_CONDITION kind) {
    using enum TRIGGER_CONDITION;
    switch (kind) {
        case TurnStart: return ForBlue<TriggerConditionTurnStart>();
        case TurnEnd: return ForBlue<TriggerConditionTurnEnd>();
        case Alert: return TriggerConditionAlert{.Index = 1};
        case UnitDie: return ForBlue<TriggerConditionUnitDie>();
        case CaptureCity:
            return TriggerConditionCaptureCity{.NoNeedColor = true, .ListColor = std::vector<PLAYER_COLOR>{}};
        case MoveUnit: return ForBlue(TriggerConditionMoveUnit{.NoNeedUnit = true});
        case LevelUnit: return ForBlue(TriggerConditionLevelUnit{.NoNeedUnit = true});
        case Number: break;
    }
    return TriggerConditionNumber{.Name = "AAA", .IsSame = true};
}

TriggerEffect ManagerTrigger::GetNewEffect(TRIGGER_EFFECT kind) {
    using enum TRIGGER_EFFECT;
    switch (kind) {
        case Dialog: return TriggerEffectDialog{.UnitType = "", .Color = PLAYER_COLOR::Blue};
        case GameWin: return TriggerEffectGameWin{};
        case GameLose: return TriggerEffectGameLose{};
        case Introduction: return TriggerEffectIntroduction{};
        case AddResource: return ForBlue(TriggerEffectAddResource{.Resource = GAME_RESOURCE::Gold});
        case AddItem: return ForBlue<TriggerEffectAddItem>();
        case CreateUnit: return TriggerEffectCreateUnit{};
        case MoveCamera: return TriggerEffectMoveCamera{};
        case ChangeTile: return TriggerEffectChangeTile{.ListTile = {}, .TileType = TILE_TYPE::Land};
        case ChangeColor:
            return TriggerEffectChangeColor{
                .Color2 = PLAYER_COLOR::Blue, .NeedCity = true, .NoNeedUnit = true, .NeedArea = true};
        case CompleteTask: return TriggerEffectCompleteTask{};
        case TurnTrigger: return TriggerEffectTurnTrigger{.Name = GetDefaultName(0)};
        case ChangeSpell: return ForBlue(TriggerEffectChangeSpell{.IsAdd = true});
        case ChangeNumber: return TriggerEffectChangeNumber{.Name = "", .IsAdd = true};
        case Alert: break;
    }
    return TriggerEffectAlert{.Index = 1};
}

TriggerCondition ManagerTrigger::ChangeKind(const TriggerCondition& condition, TRIGGER_CONDITION kind) {
    return WithValuesOf(condition, GetNewCondtion(GetCondition(condition)), GetNewCondtion(kind));
}

TriggerEffect ManagerTrigger::ChangeKind(const TriggerEffect& effect, TRIGGER_EFFECT kind) {
    return WithValuesOf(effect, GetNewEffect(GetEffect(effect)), GetNewEffect(kind));
}
