/*
 * Holds one object per kind of event, decides which may start, and passes turns, chests and items
 * on to them. A draw gathers the events that fit the trigger, the player's state and the settings,
 * and weighs them against the chance that nothing happens. Started events live as entries in
 * GameControlGameEvent; OnTriggerAllWork hands these back to their event objects turn by turn.
 * After a load InitialUnitData replays finished events, and OnInitial then resumes unfinished
 * work. The event objects are shared by all players, so what differs between runs belongs in the
 * entries.
 */
#include "events/ManagerGameEvent.h"

#include <algorithm>

#include "core/NormalFunction.h"
#include "events/families/EventFamilies.h"
#include "game/GameSetting.h"
#include "game/MyGameManager.h"
#include "objects/BaseUnit.h"

namespace {

// Trigger rates are parts of this. Rates of 100 and 250 leave 650 for no event at all, so the
// chances are 10, 25 and 65 percent.
constexpr int WHOLE_DRAW = 1000;

bool IsForPlayer(GAME_EVENT_PLAYER_TYPE type, int playerIndex) {
    const GameControlPlayer& players = CurrentGame().Player;
    const bool isPerson = !players.IsAIPlayer(playerIndex);
    switch (type) {
        case GAME_EVENT_PLAYER_TYPE::All: return true;
        case GAME_EVENT_PLAYER_TYPE::OnlyHuman: return isPerson && players.CheckPlayerStatus(playerIndex);
        case GAME_EVENT_PLAYER_TYPE::OnlyAI: return !isPerson;
        // Unlike OnlyHuman, this does not ask for the player's status, which fits
        // OnTriggerAllWork, where such events go on after their player is out.
        case GAME_EVENT_PLAYER_TYPE::FirstHuman: return isPerson && playerIndex == players.GetFirstHumanPlayerIndex();
    }
    return false;
}

// Asked only in a draw: a direct OnTrigger and events that already run do not heed these settings.
// The Common group has no switch.
bool CheckTriggerSetting(GAME_EVENT_GROUP group) {
    const AdvanceSet& advance = CurrentSetting().AdvanceSet;
    switch (group) {
        case GAME_EVENT_GROUP::Climate: return !advance.NoEventClimate;
        case GAME_EVENT_GROUP::Map: return !advance.NoEventChest;
        case GAME_EVENT_GROUP::Npc: return !advance.NoEventNpc;
        case GAME_EVENT_GROUP::God: return !advance.NoEventGod;
        case GAME_EVENT_GROUP::Common: break;
    }
    return true;
}

// An event that requires no flags matches at once. The test serves both the draw and each later
// turn of work, so a flag that changes in between ends a running event.
bool DoFlagsMatch(const GameEventInfo& info, int playerIndex) {
    return std::ranges::all_of(info.DicFlag, [playerIndex](const auto& required) {
        return CurrentGame().GameEvent.GetFlag(playerIndex, required.first) == required.second;
    });
}

}  // namespace

ManagerGameEvent::ManagerGameEvent() {
    RegisterGodWars(*this);
    RegisterChestTreasures(*this);
    RegisterChestEncounters(*this);
    RegisterChestDragons(*this);
    RegisterChestHeroes(*this);
    RegisterClimates(*this);
    RegisterCraftsman(*this);
    RegisterWizard(*this);
    RegisterNoble(*this);
    RegisterSage(*this);
}

const BaseGameEvent* ManagerGameEvent::GetEvent(GAME_EVENT event) const {
    // If an id were registered twice, the first registration would be the one found.
    const auto found = std::ranges::find(m_AllEvent, event, [](const auto& entry) { return entry->Info().GameEvent; });
    return found == m_AllEvent.end() ? nullptr : found->get();
}

bool ManagerGameEvent::IsEligible(const GameEventInfo& info, int playerIndex) const {
    const GameControlGameEvent& state = CurrentGame().GameEvent;
    if (!IsForPlayer(info.PlayerType, playerIndex) || CurrentGame().Turn() < info.StartTurn) return false;
    if (state.CheckWorkEvent(info.GameEvent, playerIndex)) return false;
    // The group is checked across all players: while one player has a Wizard event running, no
    // other can draw one. The check before it concerns this player alone.
    if (info.ConflictGroup && state.GetRunning(*info.ConflictGroup)) return false;
    if (!DoFlagsMatch(info, playerIndex)) return false;
    // Only finished entries count, so an event dropped through ForgetWorkEvent can be drawn again
    // even if it does not repeat.
    if (!info.CanRepeat && state.CheckCompleteEvent(info.GameEvent, playerIndex)) return false;
    return !info.PreEvent || state.CheckCompleteEvent(*info.PreEvent, playerIndex);
}

const BaseGameEvent* ManagerGameEvent::Draw(GAME_EVENT_TRIGGER_TYPE type, int playerIndex,
                                            const std::function<bool(const BaseGameEvent&)>& canStart) const {
    std::vector<const BaseGameEvent*> candidates;
    std::vector<int> weights;
    int weightOfNothing = WHOLE_DRAW;
    for (const auto& event : m_AllEvent) {
        const GameEventInfo& info = event->Info();
        if (info.TriggerType != type || !IsEligible(info, playerIndex)) continue;
        // The event's own condition is asked last, once the general rules have let it through.
        if (!CheckTriggerSetting(info.Group) || !canStart(*event)) continue;
        candidates.push_back(event.get());
        weights.push_back(info.TriggerRate);
        weightOfNothing -= info.TriggerRate;
    }
    // The null stands for no event and keeps the list from being empty. Should the rates exceed
    // the whole, its weight is 0 and the rates only count against each other: 800 and 400 give two
    // thirds and one third.
    candidates.push_back(nullptr);
    weights.push_back(std::max(0, weightOfNothing));
    return NormalFunction::GetRandomForRate(candidates, weights);
}

bool ManagerGameEvent::OnTriggerTurn(int playerIndex, int turn) const {
    const BaseGameEvent* drawn = Draw(GAME_EVENT_TRIGGER_TYPE::Turn, playerIndex, [&](const BaseGameEvent& event) {
        return event.CanBeTriggerTurn(playerIndex, turn);
    });
    if (drawn) drawn->OnTriggerTurn(playerIndex, turn);
    return drawn;
}

bool ManagerGameEvent::OnTriggerLoot(BaseUnit& unit, ELEMENT_TYPE chest, RowCol cell) const {
    const BaseGameEvent* drawn =
        Draw(GAME_EVENT_TRIGGER_TYPE::Loot, unit.PlayerIndex(),
             [&](const BaseGameEvent& event) { return event.CanBeTriggerLoot(unit, chest, cell); });
    if (drawn) drawn->OnTriggerLoot(unit, chest, cell);
    return drawn;
}

bool ManagerGameEvent::OnTriggerGetItem(int playerIndex, const std::string& item) const {
    const BaseGameEvent* drawn = Draw(GAME_EVENT_TRIGGER_TYPE::GetItem, playerIndex, [&](const BaseGameEvent& event) {
        return event.CanBeTriggerGetItem(playerIndex, item);
    });
    if (drawn) drawn->OnTriggerGetItem(playerIndex, item);
    return drawn;
}

void ManagerGameEvent::OnTrigger(GAME_EVENT event, int playerIndex) const {
    if (const BaseGameEvent* found = GetEvent(event)) found->OnTrigger(playerIndex);
}

void ManagerGameEvent::OnTrigger(GAME_EVENT event, int playerIndex, RowCol cell) const {
    if (const BaseGameEvent* found = GetEvent(event)) found->OnTrigger(playerIndex, cell);
}

void ManagerGameEvent::OnTriggerAllWork(int playerIndex, int turn) const {
    GameControlGameEvent& state = CurrentGame().GameEvent;
    const bool isAlive = CurrentGame().Player.CheckPlayerStatus(playerIndex);
    // A copy, because work may start or end events and so move the entries of the live list. An
    // entry closed by an earlier one in this loop is caught by the GetWorkData test below, and one
    // started meanwhile is not visited.
    const std::vector<GameEventSingleData> running = state.EventData().ListWork;
    for (const GameEventSingleData& entry : running) {
        const BaseGameEvent* event = GetEvent(entry.GameEvent);
        if (!event || entry.TriggerPlayerIndex != playerIndex || !state.GetWorkData(entry.EventId)) continue;
        if (entry.IsWorked || entry.Stage == GameEventSingleData::ASKING) continue;

        // The first person's events concern everybody, so they outlive their player.
        const bool hasPlayer = isAlive || event->Info().PlayerType == GAME_EVENT_PLAYER_TYPE::FirstHuman;
        if (hasPlayer && DoFlagsMatch(event->Info(), playerIndex)) {
            // Marked before the work begins, so that a state stored while it is under way does not
            // have it done twice. If the work opens a question, CloseQuestions takes the mark back
            // on storing.
            state.SetWorked(entry.EventId);
            // The event is told its age in turns: begun in turn 5, it gets 3 in turn 8. From
            // OnTurn the age is at least 1, as entries of the current turn are already marked
            // there; 0 comes up when a load resumes them.
            event->OnTriggerWork(playerIndex, turn - entry.StartTurn, entry);
        } else {
            // This counts as finishing: the entry goes to the completed list, where it can satisfy
            // another event's PreEvent, and its player's cool-down is set.
            state.CloseWorkEvent(entry.EventId);
        }
    }
}

void ManagerGameEvent::InitialUnitData() const {
    // Goes through the finished events of all players, in the order in which they ended. Those
    // still running are not included.
    for (const GameEventSingleData& entry : CurrentGame().GameEvent.EventData().ListComplete) {
        if (const BaseGameEvent* event = GetEvent(entry.GameEvent)) event->OnTriggerCompleteInitial(entry);
    }
}

void ManagerGameEvent::OnInitial() const {
    GameControlGameEvent& state = CurrentGame().GameEvent;
    const int turn = CurrentGame().Turn();
    const int current = CurrentGame().CurrentPlayerIndex();
    // Needs the state that Initial has prepared, with questions set back to unworked. Entries
    // stored as worked are skipped, so loading does not repeat this turn's work.
    OnTriggerAllWork(current, turn);

    // A chest may have opened only after its finder's turn was over. What has begun in this round and not done its work
    // is such a question, and all else waits for its player's turn.
    const std::vector<GameEventSingleData> running = state.EventData().ListWork;
    for (const GameEventSingleData& entry : running) {
        const BaseGameEvent* event = GetEvent(entry.GameEvent);
        // In turn 7, another player's unworked entry from turn 7 is taken up here with age 0,
        // while one from turn 5 is left for that player's own OnTurn.
        if (!event || entry.TriggerPlayerIndex == current || entry.IsWorked || entry.StartTurn != turn) continue;
        state.SetWorked(entry.EventId);
        event->OnTriggerWork(entry.TriggerPlayerIndex, 0, entry);
    }
}

AttributeMap ManagerGameEvent::GetClimateChanges() const {
    const std::optional<GameEventSingleData> climate = CurrentGame().GameEvent.GetCurrentClimate();
    // GetEvent cannot give null here, since GetRunning only returns entries whose event is
    // registered. Without a climate the map is empty.
    return climate ? GetEvent(climate->GameEvent)->GetClimateChanges() : AttributeMap{};
}
