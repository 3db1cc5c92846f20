#pragma once

#include <optional>
#include <string>
#include <vector>

#include "core/ConfigAttribute.h"
#include "core/HelperWord.h"
#include "events/EventAnswer.h"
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
// remembers lives in the notes of its entry in GameControlGameEvent.
//
// However it is started, an event by default gets a running entry and works at once, with 0 elapsed turns. It asks its
// questions from OnTriggerWork and does nothing else in such a step, because a game that was saved before the answer
// runs that step again.
class BaseGameEvent {
public:
    using Entry = GameEventSingleData;

    explicit BaseGameEvent(GameEventInfo info) : m_Info(std::move(info)) {}
    virtual ~BaseGameEvent() = default;

    const GameEventInfo& Info() const { return m_Info; }

    virtual void OnTrigger(int playerIndex) const;
    // Notes the cell as "ROW" and "COL".
    virtual void OnTrigger(int playerIndex, RowCol cell) const;

    virtual bool CanBeTriggerTurn(int /*playerIndex*/, int /*turn*/) const { return true; }
    virtual void OnTriggerTurn(int playerIndex, int /*turn*/) const { OnTrigger(playerIndex); }
    virtual bool CanBeTriggerGetItem(int /*playerIndex*/, const std::string& /*item*/) const { return true; }
    virtual void OnTriggerGetItem(int /*playerIndex*/, const std::string& /*item*/) const {}
    virtual bool CanBeTriggerLoot(const BaseUnit& /*unit*/, ELEMENT_TYPE /*chest*/, RowCol /*cell*/) const {
        return true;
    }
    // Notes the cell, and the unit as "OPENER".
    virtual void OnTriggerLoot(BaseUnit& unit, ELEMENT_TYPE chest, RowCol cell) const;

    // At its start, and once at each turn start of its player while it runs. `entry` is a copy.
    virtual void OnTriggerWork(int /*playerIndex*/, int /*elapsedTurns*/, const Entry& /*entry*/) const {}
    // While a game is loaded, before its map is built: gives the player's unit types again what the event gave them.
    virtual void OnTriggerCompleteInitial(const Entry& /*entry*/) const {}

    // Title and text of a running climate, and what it does to every unit.
    virtual std::vector<std::string> GetClimateString(int /*turnsLeft*/) const { return {}; }
    virtual AttributeMap GetClimateChanges() const { return {}; }

protected:
    // What is left to chance is drawn at the start, so that loading the game does not change it.
    virtual GameEventNotes DrawNotes(int /*playerIndex*/) const { return {}; }
    virtual std::string GetTitle(const Entry& entry) const;
    virtual std::string GetImage(const Entry& entry) const;

    void Start(int playerIndex, GameEventNotes notes) const;
    // For an event that is over at once.
    void Finish(int playerIndex) const;

    template <class... Arguments>
    std::string Text(int index, const Arguments&... arguments) const {
        return HelperWord::GetInfoGameEvent(m_Info.GameEvent, index, arguments...);
    }
    // The answer comes later, or at once if nobody is there to read: a computer player gives the first free one.
    void Ask(const Entry& entry, std::string text, std::vector<EventAnswer> answers) const;
    // Once it has been read, the camera turns to the first of the `arrivals` and they all appear.
    void Tell(const Entry& entry, std::string text, std::vector<BaseUnit*> arrivals = {}) const;
    void Tell(int playerIndex, std::string text) const;
    // Once it has been read, the camera turns to the cell.
    void TellOf(const Entry& entry, std::string text, RowCol cell) const;

private:
    void StartPopUp(const Entry& entry, std::string text, std::vector<GameEventDisplayInfoSelect> lines,
                    GameEventCallBack callBack) const;

    GameEventInfo m_Info;
};
