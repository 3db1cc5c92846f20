#include "engine/Routine.h"

float Routine::Step() {
    promise_type& state = m_Frame.promise();
    do {
        if (state.Nested) {
            const float wait = state.Nested->Step();
            if (!state.Nested->IsDone()) return wait;
            state.Nested.reset();
        }
        m_Frame.resume();
        if (state.Failure) std::rethrow_exception(state.Failure);
    } while (state.Nested);
    return state.Wait;
}

void Routine::Finish() {
    while (!IsDone()) Step();
}
