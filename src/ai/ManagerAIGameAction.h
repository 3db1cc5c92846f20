#pragma once

#include <functional>
#include <future>

#include "engine/base/BaseSingleton.h"
#include "map/PlanningContext.h"

class BaseAI;

// Drives the turn of a computer player from the fixed step: one decision, then its action, then the pictures of that,
// and again. With the setting `Thread` each decision is worked out on a worker thread while the screen goes on drawing.
//
// A decision starts only when the animation queue is empty, so nothing is left that could change the game under it. It
// only reads, in a planning context and with dice of its own, and answers with the action for the main thread. The game
// therefore goes the same way with and without the worker.
class ManagerAIGameAction : public BaseSingleton<ManagerAIGameAction> {
public:
    using Action = std::function<void()>;

    ManagerAIGameAction();

    // Asks the player for decisions from now on, until it has none left. Then its turn ends.
    void StartTurn(BaseAI& player);

    // While this holds, the main thread must not change the game.
    bool IsThinking() const { return m_Decision.valid(); }
    // Lets the worker finish. Its action still waits for the next fixed step.
    void WaitForWorker() const;
    // Lets the worker finish and forgets the turn. To be called before the game goes.
    void Clean();

private:
    void Update();
    void StartDecision();
    void StartAction();

    BaseAI* m_Player = nullptr;
    std::future<Action> m_Decision;
    PlanningContext m_Context;
};
