#pragma once

#include "core/NormalFunction.h"
#include "events/ConfigGameEvent.h"
#include "events/HelperGameEvent.h"
#include "events/ManagerGameEvent.h"

// What the files of this folder share.

enum class ACHIEVEMENT : int;

void RegisterGodWars(ManagerGameEvent& registry);
void RegisterChestTreasures(ManagerGameEvent& registry);
void RegisterChestEncounters(ManagerGameEvent& registry);
void RegisterChestDragons(ManagerGameEvent& registry);
void RegisterChestHeroes(ManagerGameEvent& registry);
void RegisterClimates(ManagerGameEvent& registry);
void RegisterCraftsman(ManagerGameEvent& registry);
void RegisterWizard(ManagerGameEvent& registry);
void RegisterNoble(ManagerGameEvent& registry);
void RegisterSage(ManagerGameEvent& registry);

enum class EVENT_COMES { Once, Again };

// What a person's unit may find in a chest.
class ChestEvent : public BaseGameEvent, protected HelperGameEvent {
public:
    using BaseGameEvent::BaseGameEvent;
    ChestEvent(GAME_EVENT event, int rate, int startTurn, EVENT_COMES comes, std::string image = {},
               GameEventFlags flags = {});

protected:
    // The unit joins the event's player at the chest, and `text` tells of it. Where no cell takes it, that is told
    // instead, and the answer is false.
    bool Join(const Entry& entry, const std::string& unitType, std::string text, bool needHero = false) const;
};

// A chapter of the story of the wizard, the craftsman, the noble or the sage, of whom each person has their own. One
// without a rate is started by another.
class StoryEvent : public BaseGameEvent, protected HelperGameEvent, protected ConfigGameEvent {
public:
    StoryEvent(GAME_EVENT event, GAME_EVENT_CONFLICT_GROUP story, int rate = 0, int startTurn = 0,
               EVENT_COMES comes = EVENT_COMES::Once, GameEventFlags flags = {},
               GAME_EVENT_TRIGGER_TYPE draw = GAME_EVENT_TRIGGER_TYPE::Turn);

    // Each of them can be robbed and killed whenever he makes an offer, and at the noble's request.
    static EventAnswer KillWizard(int playerIndex);
    static EventAnswer KillCraftsman(int playerIndex);
    static EventAnswer KillSage(int playerIndex);
    // The effect of an answer that starts another event.
    static std::function<void()> LeadsTo(GAME_EVENT event, int playerIndex);
};

// The end of one of the four.
class StoryEnd : public StoryEvent {
public:
    StoryEnd(GAME_EVENT event, GAME_EVENT_CONFLICT_GROUP story, GAME_EVENT_FLAG alive,
             std::optional<ACHIEVEMENT> achievement)
        : StoryEvent(event, story), m_Alive(alive), m_Achievement(achievement) {}

    void OnTrigger(int playerIndex) const final;

protected:
    // Hands over what he leaves, and returns the number that the text names.
    virtual int Bequeath(int playerIndex) const = 0;

private:
    GAME_EVENT_FLAG m_Alive;
    std::optional<ACHIEVEMENT> m_Achievement;
};
