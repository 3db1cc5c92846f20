#include <doctest/doctest.h>

#include "events/ManagerGameEvent.h"
#include "game/TestGame.h"

namespace {

// Sure to be drawn whenever it may be: from round 2 on, once, for the first person, while the wizard lives. It notes
// how long it has been running.
struct Visitor final : BaseGameEvent {
    Visitor()
        : BaseGameEvent({.GameEvent = GAME_EVENT::Test,
                         .TriggerType = GAME_EVENT_TRIGGER_TYPE::Turn,
                         .PlayerType = GAME_EVENT_PLAYER_TYPE::FirstHuman,
                         .TriggerRate = 1000,
                         .StartTurn = 2,
                         .DicFlag = {{GAME_EVENT_FLAG::WizardAlive, true}}}) {}

    void OnTriggerTurn(int playerIndex, int) const override {
        CurrentGame().GameEvent.AddToWorkList(GAME_EVENT::Test, playerIndex);
    }
    void OnTriggerWork(int playerIndex, int elapsedTurns, const GameEventSingleData&) const override {
        CurrentGame().GameEvent.GetWorkData(GAME_EVENT::Test, playerIndex)->Stage = elapsedTurns;
    }
};

}  // namespace

TEST_CASE("An event is drawn only when its row allows it, and runs until its story has lost its ground") {
    TestGame game;
    ManagerGameEvent events;
    events.Add<Visitor>();
    GameControlGameEvent& state = game.Control().GameEvent;
    CHECK_FALSE(events.OnTriggerTurn(0, 1));

    game.PlayUntilTurnOf(0);
    CHECK_FALSE(events.OnTriggerTurn(1, 2));
    REQUIRE(events.OnTriggerTurn(0, 2));
    CHECK_FALSE(events.OnTriggerTurn(0, 2));

    events.OnTriggerAllWork(0, 5);
    CHECK(state.GetWorkData(GAME_EVENT::Test, 0)->Stage == 3);
    state.SetWorked(state.GetWorkData(GAME_EVENT::Test, 0)->EventId);
    events.OnTriggerAllWork(0, 6);
    CHECK(state.GetWorkData(GAME_EVENT::Test, 0)->Stage == 3);

    state.SetFlag(0, GAME_EVENT_FLAG::WizardAlive, false);
    events.OnTriggerAllWork(0, 7);
    CHECK(state.GetAllCompleteData(GAME_EVENT::Test, 0).size() == 1);
    CHECK(state.EventData().ListTurnEventCoolDown[0] == 1);

    state.SetFlag(0, GAME_EVENT_FLAG::WizardAlive, true);
    CHECK_FALSE(events.OnTriggerTurn(0, 8));
}
