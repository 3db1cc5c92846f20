#pragma once

#include <map>
#include <string>
#include <vector>

#include "editor/TriggerInfo.h"
#include "engine/base/BaseSingleton.h"
#include "game/GameEnums.h"
#include "map/RowCol.h"

class BaseCity;
class BaseUnit;
struct TriggerState;

// Runs the map's triggers. The rules report what happens; a trigger whose conditions have all happened (or any, as it
// asks) fires, and its effects go on the animation queue.
class ManagerTrigger : public BaseSingleton<ManagerTrigger> {
public:
    void InitialGame();
    // A new round has begun: resting triggers count down.
    void UpdateTurn();
    void UpdateExist();

    void OnTriggerTurnStart(int turn, PLAYER_COLOR color);
    void OnTriggerTurnEnd(int turn, PLAYER_COLOR color);
    void OnTriggerUnitDie(const std::string& unitType, PLAYER_COLOR color);
    void OnTriggerAlert(int alertNumber);
    void OnTriggerCaptureCity(const BaseCity& city, PLAYER_COLOR color);
    void OnTriggerMoveUnit(const BaseUnit& unit, RowCol cell);
    void OnTriggerLevelUnit(const BaseUnit& unit);
    void OnTriggerNumber(const std::string& key, int value);

    // Names a nameless trigger and brings the records of older maps up to date.
    static void UpdateTrigger(int index, TriggerInfo& trigger);

    // ---- For the editor: records as it shows them first. `index` is the trigger's place in the map's list. ----

    static TriggerInfo GetNewTrigger(int index, const std::string& group);
    static TriggerCondition GetNewCondtion(TRIGGER_CONDITION kind);
    static TriggerEffect GetNewEffect(TRIGGER_EFFECT kind);
    static TriggerInfo CopyTrigger(TriggerInfo trigger);

private:
    static std::string GetDefaultName(int index);

    struct Cause;
    template <class Condition, class Test>
    void Report(const Cause& cause, Test holds);
    void CheckTrigger(const TriggerInfo& trigger, TriggerState& state);
    bool IsInEndlessRing(const TriggerInfo& trigger) const;
    void StartEffects(const TriggerInfo& trigger);
    void ForgetSteps();

    // The armed triggers, ascending.
    std::vector<int> m_ListExistTrigger;
    // What the last event of the game has set off so far, directly or through other triggers. A step is a firing, an
    // effect or many cells of one, and one of a ring if its trigger had fired before.
    std::map<const TriggerInfo*, int> m_StepsOfTrigger;
    int m_StepsOfRings = 0;
    int m_StepsInFrame = 0;
};
