#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "engine/base/BaseSingleton.h"
#include "events/BaseGameEvent.h"

// The registry of random events and the lottery that starts them. Candidates enter a draw in registration order.
class ManagerGameEvent : public BaseSingleton<ManagerGameEvent> {
public:
    ManagerGameEvent();

    template <class... Events>
    void Add() {
        (m_AllEvent.push_back(std::make_unique<Events>()), ...);
    }
    // For a class that serves several events.
    template <class Event>
    void Add(Event event) {
        m_AllEvent.push_back(std::make_unique<Event>(std::move(event)));
    }
    // Null for an id without an event.
    const BaseGameEvent* GetEvent(GAME_EVENT event) const;

    // The draws; each tells whether an event has started.
    bool OnTriggerTurn(int playerIndex, int turn) const;
    bool OnTriggerLoot(BaseUnit& unit, ELEMENT_TYPE chest, RowCol cell) const;
    bool OnTriggerGetItem(int playerIndex, const std::string& item) const;

    // Starts an event without asking the rules of the draws.
    void OnTrigger(GAME_EVENT event, int playerIndex) const;
    void OnTrigger(GAME_EVENT event, int playerIndex, RowCol cell) const;

    // Moves the player's running events on, and closes those that have lost their ground.
    void OnTriggerAllWork(int playerIndex, int turn) const;

    // A game is loaded in two steps: what events have added to unit types has to be there before the units are built,
    // and the questions that were left open come last.
    void InitialUnitData() const;
    void OnInitial() const;

    // What the weather does to every unit just now.
    AttributeMap GetClimateChanges() const;

private:
    bool IsEligible(const GameEventInfo& info, int playerIndex) const;
    const BaseGameEvent* Draw(GAME_EVENT_TRIGGER_TYPE type, int playerIndex,
                              const std::function<bool(const BaseGameEvent&)>& canStart) const;

    std::vector<std::unique_ptr<BaseGameEvent>> m_AllEvent;
};
