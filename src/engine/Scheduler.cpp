#include "engine/Scheduler.h"

#include "engine/base/Log.h"

namespace {

constexpr int MAX_TASKS_A_FRAME = 15;

}  // namespace

void Scheduler::AwaitForSeconds(OwnerHandle owner, float seconds, Action onDone) {
    if (seconds < 0 || !onDone) return;
    m_Timers.emplace(std::pair(m_Now + seconds, m_TimersStarted++), Timer{std::move(owner), std::move(onDone)});
}

void Scheduler::While(OwnerHandle owner, std::function<bool()> statement, Action onDone) {
    if (!statement || !onDone) return;
    if (!statement()) return onDone();
    AwaitNextFrame(owner, [=, this] { While(owner, statement, onDone); });
}

void Scheduler::StartCoroutine(OwnerHandle owner, Routine routine) {
    RunLogged("a routine", [&] { Resume(owner, std::make_shared<Routine>(std::move(routine))); });
}

void Scheduler::Resume(const OwnerHandle& owner, const std::shared_ptr<Routine>& routine) {
    const float wait = routine->Step();
    if (!routine->IsDone()) AwaitForSeconds(owner, wait, [=, this] { Resume(owner, routine); });
}

void Scheduler::Schedule(Action task) {
    if (!task) return;
    const std::lock_guard lock(m_TaskMutex);
    m_Tasks.push_back(std::move(task));
}

void Scheduler::Update(float deltaSeconds) {
    m_Now += deltaSeconds;
    RunTimers();
    RunTasks();
}

void Scheduler::RunTimers() {
    std::erase_if(m_Timers, [](const auto& entry) { return entry.second.Owner.HasLapsed(); });

    // A timer started by one of these callbacks sorts behind this mark, and so waits for the next frame.
    const std::pair mark(m_Now, m_TimersStarted);
    while (!m_Timers.empty() && m_Timers.begin()->first < mark) {
        const Timer timer = std::move(m_Timers.extract(m_Timers.begin()).mapped());
        if (!timer.Owner.HasLapsed()) RunLogged("a timer", timer.OnDone);
    }
}

void Scheduler::RunTasks() {
    for (int count = 0; count < MAX_TASKS_A_FRAME; ++count) {
        std::unique_lock lock(m_TaskMutex);
        if (m_Tasks.empty()) return;
        const Action task = std::move(m_Tasks.front());
        m_Tasks.pop_front();
        lock.unlock();  // the task may schedule another
        RunLogged("a task", task);
    }
}
