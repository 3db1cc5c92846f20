#include "editor/GameControlTrigger.h"

#include "game/GameSetting.h"
#include "game/MyGameManager.h"

// A saved state that does not fit the map's triggers is cut or filled up, as if the rest had not happened yet.
void GameControlTrigger::Initial(const std::optional<TriggerDataVariable>& data) {
    const std::vector<TriggerInfo>& triggers = CurrentSetting().ListTrigger;
    TriggerState fresh;
    fresh.CanTrigger = true;

    TriggerData = data.value_or(TriggerDataVariable{});
    TriggerData.ListState.resize(triggers.size(), fresh);
    for (size_t index = 0; index < triggers.size(); ++index) {
        TriggerData.ListState[index].ListConditionState.resize(triggers[index].ListCondition.size());
    }
}
