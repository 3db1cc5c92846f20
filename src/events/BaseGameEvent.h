#pragma once

#include <optional>
#include <string>
#include <vector>

#include "events/GameControlGameEvent.h"
#include "map/RowCol.h"

class BaseUnit;
enum class ELEMENT_TYPE : int;

// Which draw may pick an event; None is for those that others start.
ENUM(GAME_EVENT_TRIGGER_TYPE, None, Turn, UnitKill, Loot, GetItem);
ENUM(GAME_EVENT_PLAYER_TYPE, All, OnlyHuman, OnlyAI, FirstHuman);
// Which advanced switch turns an event off.
ENUM(GAME_EVENT_GROUP, Common, Climate, Map, Npc, God);

struct GameEventInfo {
    GAME_EVENT GameEvent{};
    GAME_EVENT_TRIGGER_TYPE TriggerType{};
    GAME_EVENT_PLAYER_TYPE PlayerType{};
    // Its chance in a draw, in thousandths.
    int TriggerRate = 0;
    int StartTurn = 0;
    bool CanRepeat = false;
    std::optional<GAME_EVENT> PreEvent{};
    std::optional<GAME_EVENT_CONFLICT_GROUP> ConflictGroup{};
    GAME_EVENT_GROUP Group{};
    // The player's flags must have these values for the event to start and to go on.
    GameEventFlags DicFlag{};
    std::string MainImage{};
};

// One kind of random event. Like a spell it is shared and has no state: its constructor is its row, and what it
// remembers lives in GameControlGameEvent.
class BaseGameEvent {
public:
    explicit BaseGameEvent(GameEventInfo info) : m_Info(std::move(info)) {}
    virtual ~BaseGameEvent() = default;

    const GameEventInfo& Info() const { return m_Info; }

    virtual void OnTrigger(int /*playerIndex*/) const {}
    virtual void OnTrigger(int /*playerIndex*/, RowCol /*cell*/) const {}

    virtual bool CanBeTriggerTurn(int /*playerIndex*/, int /*turn*/) const { return true; }
    virtual void OnTriggerTurn(int /*playerIndex*/, int /*turn*/) const {}
    virtual bool CanBeTriggerGetItem(int /*playerIndex*/, const std::string& /*item*/) const { return true; }
    virtual void OnTriggerGetItem(int /*playerIndex*/, const std::string& /*item*/) const {}
    virtual bool CanBeTriggerLoot(const BaseUnit& /*unit*/, ELEMENT_TYPE /*chest*/, RowCol /*cell*/) const {
        return true;
    }
    virtual void OnTriggerLoot(BaseUnit& /*unit*/, ELEMENT_TYPE /*chest*/, RowCol /*cell*/) const {}

    // At each turn start of its player while it runs.
    virtual void OnTriggerWork(int /*playerIndex*/, int /*elapsedTurns*/, const GameEventSingleData& /*entry*/) const {}
    // After a load, to apply again what a save game does not hold.
    virtual void OnTriggerWorkInitial(const GameEventSingleData& /*entry*/) const {}
    virtual void OnTriggerCompleteInitial(const GameEventSingleData& /*entry*/) const {}

    // Title and text of a running climate.
    virtual std::vector<std::string> GetClimateString(int /*turnsLeft*/) const { return {}; }

private:
    GameEventInfo m_Info;
};
