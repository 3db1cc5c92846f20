#pragma once

#include <cstdint>
#include <deque>
#include <functional>
#include <map>
#include <mutex>

#include "engine/Routine.h"
#include "engine/base/BaseSingleton.h"
#include "engine/base/Handle.h"

// Runs callbacks later, on the main thread. What is given an owner lapses silently with it; what has none survives
// even a change of scene. A callback that throws is logged and the others still run.
class Scheduler : public BaseSingleton<Scheduler> {
public:
    using Action = std::function<void()>;

    // Never runs inside the call: 0 means the next frame. A negative time or no callback starts nothing.
    // Timers that are due at the same time run in the order in which they were started.
    void AwaitForSeconds(OwnerHandle owner, float seconds, Action onDone);
    void AwaitForSeconds(float seconds, Action onDone) { AwaitForSeconds({}, seconds, std::move(onDone)); }
    void AwaitNextFrame(OwnerHandle owner, Action onDone) { AwaitForSeconds(std::move(owner), 0, std::move(onDone)); }

    // Asks at once and then every frame; calls `onDone` at the first false, which may be inside this call.
    void While(OwnerHandle owner, std::function<bool()> statement, Action onDone);

    // The first step runs inside the call.
    void StartCoroutine(OwnerHandle owner, Routine routine);

    // The one call that other threads may make. A burst of tasks is spread over frames.
    void Schedule(Action task);

    // Once a frame, from the frame loop or from a test that sets the pace. Timers started earlier in the same frame
    // count these seconds as theirs, just as the tweens started with them do.
    void Update(float deltaSeconds);

private:
    struct Timer {
        OwnerHandle Owner;
        Action OnDone;
    };

    void Resume(const OwnerHandle& owner, const std::shared_ptr<Routine>& routine);
    void RunTimers();
    void RunTasks();

    double m_Now = 0;
    uint64_t m_TimersStarted = 0;
    std::map<std::pair<double, uint64_t>, Timer> m_Timers;  // by due time, then by age

    std::mutex m_TaskMutex;
    std::deque<Action> m_Tasks;
};
