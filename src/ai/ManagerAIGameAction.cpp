#include "ai/ManagerAIGameAction.h"

#include <chrono>
#include <condition_variable>
#include <mutex>
#include <thread>

#include "ai/BaseAI.h"
#include "core/ManagerGlobal.h"
#include "core/ManagerLocalData.h"
#include "core/ManagerUI.h"
#include "engine/base/Log.h"
#include "engine/base/Random.h"
#include "game/GameManagerAnimation.h"
#include "game/MyGameManager.h"

namespace {

using Clock = std::chrono::steady_clock;
using Decision = std::packaged_task<ManagerAIGameAction::Action()>;

// How much of a fixed step goes into a turn with nothing to show. Most decisions take a fraction of this, and would
// otherwise cost a whole step each.
constexpr std::chrono::milliseconds TIME_SLICE{8};

// The answer to these changes the game, and they may open after the person's turn has ended.
bool IsPersonAsked() {
    const ManagerUI& ui = ManagerUI::Instance();
    return ui.GetPopUp(POPUP_NAME::GameEvent) || ui.GetPopUp(POPUP_NAME::RewardItem);
}

// A decided game rests until somebody plays on.
bool IsGameAtRest() {
    return !GameManagerAnimation::Instance().InAnimation() && !CurrentGame().IsDecided() && !IsPersonAsked();
}

class OwnDice {
public:
    explicit OwnDice(uint64_t seed) : m_Outer(std::exchange(Random::Current(), Random(seed))) {}
    ~OwnDice() { Random::Current() = m_Outer; }

private:
    Random m_Outer;
};

// One thread for all decisions, asleep between them. On a busy machine a new thread waits longer for its first turn on
// a processor than a decision takes.
class Worker : public BaseSingleton<Worker> {
public:
    Worker() { std::thread(&Worker::Serve, this).detach(); }

    // The decision before must be over.
    void Run(Decision decision) {
        {
            const std::lock_guard lock(m_Mutex);
            m_Next = std::move(decision);
        }
        m_HasWork.notify_one();
    }

private:
    void Serve() {
        while (true) Take()();
    }

    Decision Take() {
        std::unique_lock lock(m_Mutex);
        m_HasWork.wait(lock, [this] { return m_Next.valid(); });
        return std::move(m_Next);
    }

    std::mutex m_Mutex;
    std::condition_variable m_HasWork;
    Decision m_Next;
};

}  // namespace

ManagerAIGameAction::ManagerAIGameAction() {
    ManagerGlobal::Instance().AddFixedUpdate("AITHREAD", [this] { Update(); });
}

void ManagerAIGameAction::StartTurn(BaseAI& player) {
    assert(!m_Player);
    m_Player = &player;
}

void ManagerAIGameAction::WaitForWorker() const {
    if (IsThinking()) m_Decision.wait();
}

void ManagerAIGameAction::Clean() {
    WaitForWorker();  // a decision is over within milliseconds
    m_Decision = {};
    m_Player = nullptr;
}

void ManagerAIGameAction::Update() {
    const Clock::time_point deadline = Clock::now() + TIME_SLICE;
    while (m_Player && Clock::now() < deadline) {
        if (!IsThinking()) {
            if (!IsGameAtRest()) return;
            StartDecision();
        }
        if (m_Decision.wait_until(deadline) == std::future_status::timeout) return;
        StartAction();
    }
}

void ManagerAIGameAction::StartDecision() {
    Decision decision([this, &player = *m_Player, seed = Random::Current().Next()] {
        const OwnDice dice(seed);
        const PlanningContext::Scope scope(m_Context);
        return player.GoNextReal();
    });
    m_Decision = decision.get_future();
    if (ManagerLocalData::Instance().GetLocalSetting().Thread) {
        Worker::Instance().Run(std::move(decision));
    } else {
        decision();
    }
}

// A decision or an action that fails costs the player a unit's turn or its magic, but never holds the game up.
void ManagerAIGameAction::StartAction() {
    const bool isPlayed = RunLogged("a step of a computer player", [this] {
        if (const Action action = m_Decision.get()) return action();
        m_Player = nullptr;
        GameManagerAnimation::Instance().AddNoSkip([] { CurrentGame().GoNextTurn(false); });
    });
    if (!isPlayed && m_Player) m_Player->GiveUpStep();
}
