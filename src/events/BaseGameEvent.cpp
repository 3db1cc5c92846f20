/*
 * Starts events and turns their questions and news into popups. The triggers here gather notes and
 * end in Start, which registers an entry and lets the event work at once. From there an event can
 * call Ask, Tell or TellOf, which all queue through StartPopUp, and their callbacks run only once
 * the popup is answered.
 */
#include "events/BaseGameEvent.h"

#include "events/HelperGameEvent.h"
#include "game/GameManagerAnimation.h"
#include "game/MyGameManager.h"
#include "game/PlayScreen.h"
#include "objects/BaseUnit.h"

namespace {

// Replaces a "ROW" or "COL" that DrawNotes has already set.
GameEventNotes WithCell(GameEventNotes notes, RowCol cell) {
    notes["ROW"] = std::to_string(cell.Row);
    notes["COL"] = std::to_string(cell.Col);
    return notes;
}

}  // namespace

void BaseGameEvent::OnTrigger(int playerIndex) const { Start(playerIndex, DrawNotes(playerIndex)); }

void BaseGameEvent::OnTrigger(int playerIndex, RowCol cell) const {
    Start(playerIndex, WithCell(DrawNotes(playerIndex), cell));
}

void BaseGameEvent::OnTriggerLoot(BaseUnit& unit, ELEMENT_TYPE, RowCol cell) const {
    GameEventNotes notes = WithCell(DrawNotes(unit.PlayerIndex()), cell);
    notes["OPENER"] = std::to_string(unit.Id());
    Start(unit.PlayerIndex(), std::move(notes));
}

std::string BaseGameEvent::GetTitle(const Entry&) const { return HelperWord::GetNameGameEvent(m_Info.GameEvent); }

std::string BaseGameEvent::GetImage(const Entry&) const {
    return m_Info.MainImage.empty() ? "Common" : m_Info.MainImage;
}

void BaseGameEvent::Start(int playerIndex, GameEventNotes notes) const {
    GameControlGameEvent& state = CurrentGame().GameEvent;
    // A copy: what OnTriggerWork receives is not the stored entry, which has to be changed through
    // GetWorkData.
    const Entry entry = state.AddToWorkList(m_Info.GameEvent, playerIndex, 0, std::move(notes));
    state.SetWorked(entry.EventId);
    OnTriggerWork(playerIndex, 0, entry);
}

void BaseGameEvent::Finish(int playerIndex) const {
    CurrentGame().GameEvent.AddToCompleteList(m_Info.GameEvent, playerIndex);
}

void BaseGameEvent::Ask(const Entry& entry, std::string text, std::vector<EventAnswer> answers) const {
    // The entry must still be in the work list here. EventAnswer::Give sets the stage back to 0.
    CurrentGame().GameEvent.GetWorkData(entry.EventId)->Stage = Entry::ASKING;
    std::vector<GameEventDisplayInfoSelect> lines;
    for (const EventAnswer& answer : answers) lines.push_back(answer.Line());

    // Keeps the id and looks the entry up again, since it may have ended before the answer comes;
    // the answer then does nothing. `select` is an index into `answers`, so the lines must keep
    // their order.
    StartPopUp(entry, std::move(text), std::move(lines), [id = entry.EventId, answers](int, int select) {
        Entry* asked = CurrentGame().GameEvent.GetWorkData(id);
        if (!asked) return;
        answers.at(select).Give(*asked);
        GameControlAction::Refresh();
    });
}

void BaseGameEvent::Tell(const Entry& entry, std::string text, std::vector<BaseUnit*> arrivals) const {
    StartPopUp(entry, std::move(text), {}, [arrivals](int, int) {
        if (arrivals.empty()) return;
        GameManagerAnimation::Instance().MoveCameraAnimation(arrivals.front()->GetRowCol());
        HelperGameEvent::ShowUnits(arrivals);
    });
}

void BaseGameEvent::Tell(int playerIndex, std::string text) const {
    // This entry is stored nowhere and has no notes, so overrides of GetTitle and GetImage must
    // cope with empty ones.
    Tell({.TriggerPlayerIndex = playerIndex, .DicData = {}}, std::move(text));
}

void BaseGameEvent::TellOf(const Entry& entry, std::string text, RowCol cell) const {
    StartPopUp(entry, std::move(text), {},
               [cell](int, int) { GameManagerAnimation::Instance().MoveCameraAnimation(cell); });
}

// No popup may be skipped: its question would stay open for good, its units unseen.
void BaseGameEvent::StartPopUp(const Entry& entry, std::string text, std::vector<GameEventDisplayInfoSelect> lines,
                               GameEventCallBack callBack) const {
    // Title and image are settled when the popup is queued, not when it opens.
    const GameEventDisplayInfo info{entry.TriggerPlayerIndex, GetTitle(entry), std::move(text), std::move(lines)};
    GameManagerAnimation::Instance().AddNoSkip([info, image = GetImage(entry), callBack = std::move(callBack)] {
        // Decided when the queue gets here. A computer player sees no popup, but the same callback
        // runs, so answers and arrivals take effect for it too.
        if (CurrentGame().Player.IsAIPlayer(info.PlayerIndex)) return callBack(info.PlayerIndex, info.GetFreeSelect());
        PlayScreen::Current().OpenGameEvent(image, info, callBack);
    });
}
