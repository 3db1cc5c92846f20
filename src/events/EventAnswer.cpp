/*
 * Collects an answer's line and consequences through chained setters, and applies them in Give
 * once it is chosen.
 */
#include "events/EventAnswer.h"

#include "game/MyGameManager.h"
#include "objects/BasePlayerObject.h"

EventAnswer& EventAnswer::Costs(GAME_RESOURCE resource, int price) {
    m_Line.PriceType = resource;
    m_Line.Price = price;
    return *this;
}

// Writes the same field as Warned, so the later call wins.
EventAnswer& EventAnswer::Advised() {
    m_Line.Advisor = true;
    return *this;
}

EventAnswer& EventAnswer::Warned() {
    m_Line.Advisor = false;
    return *this;
}

EventAnswer& EventAnswer::Advert() {
    m_Line.IsAdvertisement = true;
    return *this;
}

EventAnswer& EventAnswer::Notes(const std::string& key, std::string value) {
    m_Notes[key] = std::move(value);
    return *this;
}

EventAnswer& EventAnswer::Sets(GAME_EVENT_FLAG flag, bool value) {
    m_Flags[flag] = value;
    return *this;
}

EventAnswer& EventAnswer::GoesOn() {
    m_Sequel = SEQUEL::GoesOn;
    return *this;
}

EventAnswer& EventAnswer::Forgets() {
    m_Sequel = SEQUEL::Forgets;
    return *this;
}

void EventAnswer::Give(GameEventSingleData& entry) const {
    GameControlGameEvent& state = CurrentGame().GameEvent;
    // Copied because the entry may be gone after it is closed or forgotten below, while the price
    // is still to be paid.
    const int playerIndex = entry.TriggerPlayerIndex;
    for (const auto& [key, value] : m_Notes) entry.DicData[key] = value;
    for (const auto& [flag, value] : m_Flags) state.SetFlag(playerIndex, flag, value);

    // Reset before the effect, so that a stage set by the effect stays.
    entry.Stage = 0;
    if (m_Sequel == SEQUEL::Ends) state.CloseWorkEvent(entry.EventId);
    if (m_Sequel == SEQUEL::Forgets) state.ForgetWorkEvent(entry.EventId);
    // No effect counts as success. One that returns false costs nothing, but notes, flags and
    // sequel remain applied.
    const bool hasWorked = !m_Effect || m_Effect();
    if (m_Line.Price && hasWorked) PlayerOf(playerIndex).AddResource(*m_Line.PriceType, -*m_Line.Price);
}
