#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/base/Enum.h"
#include "engine/base/OrderedMap.h"
#include "engine/records/Record.h"

class GameControlBase;

ENUM_IN("GameEvent", GAME_EVENT, Nothing = 1001, Test, BanditAmbush = 2001, DarknessPower, LockChest, BlackSamurai,
        WineGod, ChosenOne, PunishOne, OldUnit, HeroUpgrade, DragonGold, DragonEgg, DragonRevenge, LostTreasure,
        ChaosContract, OrderContract, HeroAttribute, LockCoffin, DragonKnight, EscapeAngel, Thief, ThiefHome,
        LockElement, UnitExp, SunEclipse = 3001, MoonRound, BloodMoon, ColdWind, SpringWind, BigSun, BigWind, ThreeSun,
        CraftsmanDie = 4001, LegendaryItem, CopyItem, MakeSet, CraftsmanStrike, CraftsmanSteal, EpicItem,
        WizardDrug = 5001, WizardSacrifice, WizardDie, WizardCurse, WizardRevenge, NobeDie = 6001, NobeSurvive, NobeBeg,
        NobeGift, NobeWizzard, NobeCraftsman, NobeItem, NobeReward, NobeInflation, NobeMercenary, NobeHero, NobeSage,
        SageDie = 7001, SageForge, SageReform, SageEducation, SageAlchemy, SageBetray, GodSmall = 10001, GodFinal);

// How the stories stand for one player.
ENUM_IN("GameEvent", GAME_EVENT_FLAG, WizardAlive, CraftsmanAlive, NobeAlive, NobeSurvive, NobeRequest, NobeReject,
        NobeGift, SageAlive, HermitAlive, DragonEgg);

// One event of such a group runs at a time, for all players together.
ENUM(GAME_EVENT_CONFLICT_GROUP, Climate, Period, Craftsman, Wizard, Nobe, Sage, God);

using GameEventFlags = OrderedMap<GAME_EVENT_FLAG, bool>;
using GameEventNotes = OrderedMap<std::string, std::string>;

// One running or finished event.
struct GameEventSingleData {
    // The `Stage` of an entry whose question is open. Only older files have it: see `GameControlGameEvent::ToStore`.
    static constexpr int ASKING = 1;

    int EventId = 0;
    GAME_EVENT GameEvent{};
    int StartTurn = 0;
    int TriggerPlayerIndex = 0;
    int Stage = 0;
    // It has done this turn's work, and will not do it again after a load.
    bool IsWorked = false;
    GameEventNotes DicData;

    RECORD("GameEvent.GameEventSingleData", EventId, GameEvent, StartTurn, TriggerPlayerIndex, Stage, IsWorked, DicData)
};

struct GameEventDataVariable {
    // By player index, like the cool-downs.
    std::vector<GameEventFlags> DicFlag;
    std::vector<GameEventSingleData> ListWork;
    std::vector<GameEventSingleData> ListComplete;
    std::vector<int> ListTurnEventCoolDown;
    // The last id handed out.
    int EventId = 0;

    RECORD("GameEvent.GameEventDataVariable", DicFlag, ListWork, ListComplete, ListTurnEventCoolDown, EventId)
};

// The state of the random events in one game. A call that names an entry which does not run does nothing.
class GameControlGameEvent {
public:
    explicit GameControlGameEvent(GameControlBase& game) : m_GameControl(game) {}

    void Initial(const std::optional<GameEventDataVariable>& data);
    const GameEventDataVariable& EventData() const { return m_DataVariable; }
    // In a file, an open question is work that has yet to be done: whoever reads it does that, and so asks again.
    GameEventDataVariable ToStore() const;
    void OnTurn();

    void SetFlag(int playerIndex, GAME_EVENT_FLAG flag, bool value);
    bool GetFlag(int playerIndex, GAME_EVENT_FLAG flag) const;

    // For an event that is over at once.
    void AddToCompleteList(GAME_EVENT event, int playerIndex, GameEventNotes notes = {});
    GameEventSingleData AddToWorkList(GAME_EVENT event, int playerIndex, int stage = 0, GameEventNotes notes = {});
    void CloseWorkEvent(int id);
    // Ends it as if it had never been, so that it can be drawn again.
    void ForgetWorkEvent(int id);
    void SetWorked(int id);

    // The live entry, whose notes the event may change; valid until an event starts or ends.
    GameEventSingleData* GetWorkData(int id);
    // The oldest of them.
    GameEventSingleData* GetWorkData(GAME_EVENT event, int playerIndex);
    bool CheckWorkEvent(GAME_EVENT event, int playerIndex) const;
    bool CheckCompleteEvent(GAME_EVENT event, int playerIndex) const;
    std::vector<GameEventSingleData> GetAllCompleteData(GAME_EVENT event, int playerIndex) const;
    // Of any player.
    std::optional<GameEventSingleData> GetRunning(GAME_EVENT_CONFLICT_GROUP group) const;
    std::optional<GameEventSingleData> GetCurrentClimate() const {
        return GetRunning(GAME_EVENT_CONFLICT_GROUP::Climate);
    }

private:
    GameEventSingleData NewEntry(GAME_EVENT event, int playerIndex, int stage, GameEventNotes notes);
    void Finish(GameEventSingleData entry);

    GameControlBase& m_GameControl;
    GameEventDataVariable m_DataVariable;
};
