#include "core/ConfigWord.h"
#include "editor/ManagerTrigger.h"
#include "editor/TriggerInfo.h"

namespace {

template <class Part>
Part ForBlue(Part part = {}) {
    part.Color = PLAYER_COLOR::Blue;
    part.ListColor = std::vector{PLAYER_COLOR::Blue};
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
