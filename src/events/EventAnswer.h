#pragma once

#include <concepts>
#include <functional>
#include <string>

#include "events/GameControlGameEvent.h"
#include "events/GameEventDisplayInfo.h"

// One answer to an event's question, with all that follows from it:
//
//     EventAnswer(Text(2), [=] { ... }).Costs(GAME_RESOURCE::Mana, 20).Advised().GoesOn()
//
// Unless it says otherwise, an answer ends its event. An effect may return a bool: after a false one nobody pays.
class EventAnswer {
public:
    explicit EventAnswer(std::string word) : m_Line{std::move(word)} {}
    EventAnswer(std::string word, std::invocable auto effect)
        : m_Line{std::move(word)}, m_Effect([effect = std::move(effect)] {
              if constexpr (std::same_as<decltype(effect()), bool>) return effect();
              effect();
              return true;
          }) {}

    EventAnswer& Costs(GAME_RESOURCE resource, int price);
    EventAnswer& Advised();
    EventAnswer& Warned();
    // The player's settings may hide it.
    EventAnswer& Advert();

    // In the event's entry.
    EventAnswer& Notes(const std::string& key, std::string value);
    // For the event's player.
    EventAnswer& Sets(GAME_EVENT_FLAG flag, bool value);

    EventAnswer& GoesOn();
    // The event leaves no record, so that even one that does not repeat may come again.
    EventAnswer& Forgets();

    const GameEventDisplayInfoSelect& Line() const { return m_Line; }
    // The effect comes last: one that starts another event finds this one closed.
    void Give(GameEventSingleData& entry) const;

private:
    enum class SEQUEL { Ends, GoesOn, Forgets };

    GameEventDisplayInfoSelect m_Line;
    std::function<bool()> m_Effect;
    GameEventNotes m_Notes;
    GameEventFlags m_Flags;
    SEQUEL m_Sequel = SEQUEL::Ends;
};
