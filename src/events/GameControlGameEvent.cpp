/*
 * Keeps one game's running events, its finished events, and the flags and cool-down of each
 * player. NewEntry makes every entry; it goes into ListWork, or straight into ListComplete if the
 * event is over at once. CloseWorkEvent moves an entry from the first list to the second, while
 * ForgetWorkEvent merely drops it. OnTurn has ManagerGameEvent work on the running entries and
 * then perhaps draw a new event. Initial has to come before the rest, since it gives the
 * per-player vectors their size.
 */
#include "events/GameControlGameEvent.h"

#include <algorithm>
#include <utility>

#include "events/ConfigGameEvent.h"
#include "events/ManagerGameEvent.h"
#include "game/GameControlBase.h"

namespace {

auto IsEntryOf(GAME_EVENT event, int playerIndex) {
    return [=](const GameEventSingleData& entry) {
        return entry.GameEvent == event && entry.TriggerPlayerIndex == playerIndex;
    };
}

// Puts open questions back to unworked, so that ManagerGameEvent takes the entry up and asks
// again. An entry left at ASKING would be passed over by OnTriggerAllWork.
void CloseQuestions(std::vector<GameEventSingleData>& running) {
    for (GameEventSingleData& entry : running) {
        if (entry.Stage != GameEventSingleData::ASKING) continue;
        entry.Stage = 0;
        entry.IsWorked = false;
    }
}

}  // namespace

void GameControlGameEvent::Initial(const std::optional<GameEventDataVariable>& data) {
    m_DataVariable = data.value_or(GameEventDataVariable{});
    CloseQuestions(m_DataVariable.ListWork);
    m_DataVariable.DicFlag.resize(m_GameControl.Player.Count());
    m_DataVariable.ListTurnEventCoolDown.resize(m_GameControl.Player.Count());
    // Only missing flags are filled in: a stored one keeps its value. GetFlag looks flags up with
    // at() and relies on this.
    for (GameEventFlags& flags : m_DataVariable.DicFlag) {
        for (const auto& [flag, value] : ConfigGameEvent::DIC_FLAG) {
            if (!flags.contains(flag)) flags[flag] = value;
        }
    }
}

GameEventDataVariable GameControlGameEvent::ToStore() const {
    // The work is done on a copy, because in the live game the question is still open and has to
    // stay so.
    GameEventDataVariable data = m_DataVariable;
    CloseQuestions(data.ListWork);
    return data;
}

void GameControlGameEvent::OnTurn() {
    const int index = m_GameControl.CurrentPlayerIndex();
    int& coolDown = m_DataVariable.ListTurnEventCoolDown[index];
    // Finish sets the cool-down to 1. An event closed in the work below therefore blocks this
    // turn's draw; the next OnTurn counts 1 down to 0 before it looks, and may draw again.
    if (coolDown > 0) --coolDown;

    // One that began earlier in this round, in another player's turn, has done its work for it.
    for (GameEventSingleData& entry : m_DataVariable.ListWork) entry.IsWorked = entry.StartTurn == m_GameControl.Turn();
    const ManagerGameEvent& events = ManagerGameEvent::Instance();
    events.OnTriggerAllWork(index, m_GameControl.Turn());
    // An event that has just ended holds the next one back.
    if (coolDown == 0) events.OnTriggerTurn(index, m_GameControl.Turn());
}

void GameControlGameEvent::SetFlag(int playerIndex, GAME_EVENT_FLAG flag, bool value) {
    m_DataVariable.DicFlag[playerIndex][flag] = value;
}

bool GameControlGameEvent::GetFlag(int playerIndex, GAME_EVENT_FLAG flag) const {
    return m_DataVariable.DicFlag[playerIndex].at(flag);
}

void GameControlGameEvent::AddToCompleteList(GAME_EVENT event, int playerIndex, GameEventNotes notes) {
    Finish(NewEntry(event, playerIndex, 0, std::move(notes)));
}

// The result is a copy, so changing it does not reach the list. To alter the notes later, fetch
// the live entry through GetWorkData with the copy's EventId.
GameEventSingleData GameControlGameEvent::AddToWorkList(GAME_EVENT event, int playerIndex, int stage,
                                                        GameEventNotes notes) {
    return m_DataVariable.ListWork.emplace_back(NewEntry(event, playerIndex, stage, std::move(notes)));
}

void GameControlGameEvent::CloseWorkEvent(int id) {
    // Finish takes its own copy of the entry, and must do so before the erase below leaves this
    // pointer dangling.
    if (const GameEventSingleData* entry = GetWorkData(id)) Finish(*entry);
    ForgetWorkEvent(id);
}

void GameControlGameEvent::ForgetWorkEvent(int id) {
    std::erase_if(m_DataVariable.ListWork, [id](const GameEventSingleData& entry) { return entry.EventId == id; });
}

void GameControlGameEvent::SetWorked(int id) {
    if (GameEventSingleData* entry = GetWorkData(id)) entry->IsWorked = true;
}

GameEventSingleData* GameControlGameEvent::GetWorkData(int id) {
    const auto entry = std::ranges::find(m_DataVariable.ListWork, id, &GameEventSingleData::EventId);
    return entry == m_DataVariable.ListWork.end() ? nullptr : &*entry;
}

GameEventSingleData* GameControlGameEvent::GetWorkData(GAME_EVENT event, int playerIndex) {
    const auto entry = std::ranges::find_if(m_DataVariable.ListWork, IsEntryOf(event, playerIndex));
    return entry == m_DataVariable.ListWork.end() ? nullptr : &*entry;
}

bool GameControlGameEvent::CheckWorkEvent(GAME_EVENT event, int playerIndex) const {
    return std::ranges::any_of(m_DataVariable.ListWork, IsEntryOf(event, playerIndex));
}

bool GameControlGameEvent::CheckCompleteEvent(GAME_EVENT event, int playerIndex) const {
    return std::ranges::any_of(m_DataVariable.ListComplete, IsEntryOf(event, playerIndex));
}

std::vector<GameEventSingleData> GameControlGameEvent::GetAllCompleteData(GAME_EVENT event, int playerIndex) const {
    std::vector<GameEventSingleData> entries;
    std::ranges::copy_if(m_DataVariable.ListComplete, std::back_inserter(entries), IsEntryOf(event, playerIndex));
    return entries;
}

std::optional<GameEventSingleData> GameControlGameEvent::GetRunning(GAME_EVENT_CONFLICT_GROUP group) const {
    for (const GameEventSingleData& entry : m_DataVariable.ListWork) {
        const BaseGameEvent* event = ManagerGameEvent::Instance().GetEvent(entry.GameEvent);
        if (event && event->Info().ConflictGroup == group) return entry;
    }
    return {};
}

GameEventSingleData GameControlGameEvent::NewEntry(GAME_EVENT event, int playerIndex, int stage, GameEventNotes notes) {
    // Counting up first makes 1 the first id of a new game. The counter is stored along with the
    // lists, so a loaded game goes on from there.
    return {++m_DataVariable.EventId, event, m_GameControl.Turn(), playerIndex, stage, false, std::move(notes)};
}

void GameControlGameEvent::Finish(GameEventSingleData entry) {
    // Set, not added to: two events of a player that end in the same turn hold back the draw only
    // once.
    m_DataVariable.ListTurnEventCoolDown[entry.TriggerPlayerIndex] = 1;
    m_DataVariable.ListComplete.push_back(std::move(entry));
}
