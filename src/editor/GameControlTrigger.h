#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/base/OrderedMap.h"
#include "engine/records/Record.h"
#include "game/GameEnums.h"

struct TriggerState {
    bool CanTrigger = false;
    // Rounds that a repeating trigger still rests.
    int Interval = 0;
    std::optional<PLAYER_COLOR> TriggerColor;
    std::optional<int> TriggerUnit;
    // Which conditions have happened.
    std::vector<bool> ListConditionState;

    bool IsArmed() const { return CanTrigger && Interval == 0; }

    RECORD("Trigger.TriggerState", CanTrigger, Interval, TriggerColor, TriggerUnit, ListConditionState)
};

struct TriggerDataVariable {
    // One for each trigger of the setting, in its order.
    std::vector<TriggerState> ListState;
    // The map's named counters.
    OrderedMap<std::string, int> DicNumber;

    RECORD("Trigger.TriggerDataVariable", ListState, DicNumber)
};

// How far the map's triggers have come in this game. ManagerTrigger moves them on.
class GameControlTrigger {
public:
    void Initial(const std::optional<TriggerDataVariable>& data);

    TriggerDataVariable TriggerData;
};
