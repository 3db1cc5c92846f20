#pragma once

#include <coroutine>
#include <exception>
#include <memory>
#include <utility>

struct NextFrame {};

struct WaitSeconds {
    float Seconds = 0;
};

// Work that is spread over frames, started with `Scheduler::StartCoroutine`:
//
//     Routine Load() {
//         BuildMap();
//         co_yield NextFrame{};
//         co_yield WaitSeconds{0.5f};
//         co_yield LoadUnits();  // another routine, to its end
//     }
//
// Write it as a function and take its arguments by value: it outlives the call, and a lambda's captures would not.
class [[nodiscard]] Routine {
public:
    struct promise_type {
        Routine get_return_object() { return Routine(Frame::from_promise(*this)); }
        std::suspend_always initial_suspend() noexcept { return {}; }
        std::suspend_always final_suspend() noexcept { return {}; }
        std::suspend_always yield_value(NextFrame) { return yield_value(WaitSeconds{}); }
        std::suspend_always yield_value(WaitSeconds wait) {
            Wait = wait.Seconds;
            return {};
        }
        std::suspend_always yield_value(Routine nested) {
            Nested = std::make_unique<Routine>(std::move(nested));
            return {};
        }
        void return_void() {}
        void unhandled_exception() { Failure = std::current_exception(); }

        float Wait = 0;
        std::unique_ptr<Routine> Nested;
        std::exception_ptr Failure;
    };

    Routine(Routine&& other) noexcept : m_Frame(std::exchange(other.m_Frame, {})) {}
    ~Routine() {
        if (m_Frame) m_Frame.destroy();
    }

    bool IsDone() const { return m_Frame.done(); }

    // Runs up to the next wait and gives its seconds, 0 for one frame.
    float Step();

    // Runs all the rest now, without waiting: for tools and tests that have no frames.
    void Finish();

private:
    using Frame = std::coroutine_handle<promise_type>;

    explicit Routine(Frame frame) : m_Frame(frame) {}

    Frame m_Frame;
};
