#include "events/families/EventFamilies.h"

#include "game/MyGameManager.h"
#include "progress/ManagerAchievement.h"

ChestEvent::ChestEvent(GAME_EVENT event, int rate, int startTurn, EVENT_COMES comes, std::string image,
                       GameEventFlags flags)
    : BaseGameEvent({.GameEvent = event,
                     .TriggerType = rate > 0 ? GAME_EVENT_TRIGGER_TYPE::Loot : GAME_EVENT_TRIGGER_TYPE::None,
                     .PlayerType = GAME_EVENT_PLAYER_TYPE::OnlyHuman,
                     .TriggerRate = rate,
                     .StartTurn = startTurn,
                     .CanRepeat = comes == EVENT_COMES::Again,
                     .Group = GAME_EVENT_GROUP::Map,
                     .DicFlag = std::move(flags),
                     .MainImage = std::move(image)}) {}

bool ChestEvent::Join(const Entry& entry, const std::string& unitType, std::string text, bool needHero) const {
    const Units recruit = AddUnitsNear({unitType}, entry.TriggerPlayerIndex, GetCell(entry), needHero);
    ShowUnits(recruit);
    if (recruit.empty()) text = HelperWord::GetWordGameEvent("CHEST", 1, HelperWord::GetNameUnit(unitType));
    Tell(entry, std::move(text));
    return !recruit.empty();
}

StoryEvent::StoryEvent(GAME_EVENT event, GAME_EVENT_CONFLICT_GROUP story, int rate, int startTurn, EVENT_COMES comes,
                       GameEventFlags flags, GAME_EVENT_TRIGGER_TYPE draw)
    : BaseGameEvent({.GameEvent = event,
                     .TriggerType = rate > 0 ? draw : GAME_EVENT_TRIGGER_TYPE::None,
                     .PlayerType = GAME_EVENT_PLAYER_TYPE::OnlyHuman,
                     .TriggerRate = rate,
                     .StartTurn = startTurn,
                     .CanRepeat = comes == EVENT_COMES::Again,
                     .ConflictGroup = story,
                     .Group = GAME_EVENT_GROUP::Npc,
                     .DicFlag = std::move(flags),
                     .MainImage = EnumName(story)}) {}

EventAnswer StoryEvent::KillWizard(int playerIndex) {
    const std::string word = HelperWord::GetWordGameEvent("WIZARD", 2, VALUE_WIZARD);
    return EventAnswer(word, LeadsTo(GAME_EVENT::WizardDie, playerIndex)).Warned();
}

EventAnswer StoryEvent::KillCraftsman(int playerIndex) {
    const std::string word = HelperWord::GetWordGameEvent("CRAFTSMAN", 4, GetValue(VALUE_CRAFTSMAN));
    return EventAnswer(word, LeadsTo(GAME_EVENT::CraftsmanDie, playerIndex)).Warned();
}

EventAnswer StoryEvent::KillSage(int playerIndex) {
    const std::string word = HelperWord::GetWordGameEvent("SAGE", 1, GetValue(VALUE_SAGE));
    return EventAnswer(word, LeadsTo(GAME_EVENT::SageDie, playerIndex)).Warned();
}

std::function<void()> StoryEvent::LeadsTo(GAME_EVENT event, int playerIndex) {
    return [=] { ManagerGameEvent::Instance().OnTrigger(event, playerIndex); };
}

void StoryEnd::OnTrigger(int playerIndex) const {
    GameControlGameEvent& state = CurrentGame().GameEvent;
    // His own offer and the noble's request may be open at the same time, but he dies only once.
    if (!state.GetFlag(playerIndex, m_Alive)) return;

    state.SetFlag(playerIndex, m_Alive, false);
    Tell(playerIndex, Text(1, Bequeath(playerIndex)));
    Finish(playerIndex);
    if (m_Achievement) ManagerAchievement::Instance().AddValue(*m_Achievement, 1);
}
