/*
 * Animates nodes along a timeline. Calls such as MoveTo only append a step, whose Begin reads the
 * node's state when its time comes and returns the function that applies progress. Tweens::Update
 * advances the running tweens and then drops those that are over; Stop merely marks them.
 */
#include "engine/Tween.h"

#include <algorithm>
#include <cmath>
#include <numbers>
#include <utility>

#include "engine/base/Log.h"
#include "engine/scene/Node.h"

namespace {

// Lengths are sums of floats: without this a timer of the same length could find the tween a hair from its end.
constexpr double TOLERANCE = 1e-5;

float Eased(EASE ease, float t) {
    // The end is met exactly: OutExpo alone would stop at 1 - 2^-10, about 0.999.
    if (t >= 1) return 1;
    constexpr float OVERSHOOT = 1.70158f;
    switch (ease) {
        case EASE::Linear: break;
        case EASE::OutQuad: return t * (2 - t);
        case EASE::OutExpo: return 1 - std::exp2(-10 * t);
        case EASE::OutSine: return std::sin(t * std::numbers::pi_v<float> / 2);
        case EASE::OutBack: return 1 + (t - 1) * (t - 1) * ((OVERSHOOT + 1) * (t - 1) + OVERSHOOT);
    }
    return t;
}

Vector2 Between(Vector2 from, Vector2 to, float t) { return {std::lerp(from.x, to.x, t), std::lerp(from.y, to.y, t)}; }

}  // namespace

Tween& Tween::On(Node& node) {
    Tween& tween = *Tweens::Instance().m_Running.emplace_back(std::make_shared<Tween>());
    tween.m_Node = node;
    return tween;
}

Tween& Tween::Wait(float seconds) {
    return Progress([](float) {}, seconds);
}

Tween& Tween::MoveTo(Vector2 position, float seconds, EASE ease) {
    return Add(seconds, ease, [this, position](Node& node) {
        return [this, &node, position, from = node.LocalPosition().XY()](float t) {
            const Vector2 now = Snapped(Between(from, position, t));
            node.SetLocalPosition({now.x, now.y, node.LocalPosition().z});
        };
    });
}

Tween& Tween::MoveBy(Vector2 distance, float seconds, EASE ease) {
    return Add(seconds, ease, [this, distance](Node& node) {
        return [this, &node, distance, covered = Vector2{}](float t) mutable {
            // The distance covered is rounded as a whole and only its growth is added, so rounding
            // errors don't pile up: with Snap, 2.6 and then 5.2 units give steps of 3 and 2.
            const Vector2 now = Snapped(distance * t);
            const Vector2 step = now - std::exchange(covered, now);
            node.SetLocalPosition(node.LocalPosition() + Vector3{step.x, step.y, 0});
        };
    });
}

Tween& Tween::ScaleTo(Vector2 scale, float seconds, EASE ease) {
    return Add(seconds, ease, [scale](Node& node) {
        return [&node, scale, from = node.Scale](float t) { node.Scale = Between(from, scale, t); };
    });
}

Tween& Tween::FadeTo(float alpha, float seconds, EASE ease) {
    return Add(seconds, ease, [alpha](Node& node) {
        return [&node, alpha, from = node.Alpha](float t) { node.Alpha = std::lerp(from, alpha, t); };
    });
}

Tween& Tween::Progress(std::function<void(float)> apply, float seconds, EASE ease) {
    return Add(seconds, ease, [apply = std::move(apply)](Node&) { return apply; });
}

Tween& Tween::Call(std::function<void()> action) {
    return Progress(
        [action = std::move(action)](float) {
            if (action) action();
        },
        0);
}

Tween& Tween::Join() {
    m_JoinsNext = !m_Steps.empty();
    return *this;
}

Tween& Tween::Snap() {
    m_Snaps = true;
    return *this;
}

Tween& Tween::Loop() {
    m_Loops = true;
    return *this;
}

void Tween::Stop() {
    m_IsStopped = true;
    ExpireHandles();
}

Tween& Tween::Add(float seconds, EASE ease, std::function<Applier(Node&)> begin) {
    // A joined step shares the start of the last one, any other waits for the longest so far:
    // after steps of 0.4 and 0.3 seconds a third starts at 0.7, and so does a fourth that joins
    // it.
    const float start = std::exchange(m_JoinsNext, false) ? m_Steps.back().Start : m_Length;
    m_Steps.push_back({start, seconds, ease, std::move(begin), {}, false});
    m_Length = std::max(m_Length, start + seconds);
    return *this;
}

Vector2 Tween::Snapped(Vector2 position) const {
    return m_Snaps ? Vector2{std::round(position.x), std::round(position.y)} : position;
}

void Tween::Advance(double seconds) {
    m_Time += seconds;
    if (!RunLogged("a tween", [this] { ApplySteps(); })) return Stop();
    if (m_Time + TOLERANCE < m_Length) return;
    if (!m_Loops || m_Length <= 0) return Stop();

    // The overshoot carries into the next round: at 1.25 of a length of 1 it goes on from 0.25.
    // TOLERANCE can end a round a hair early, hence the max.
    m_Time = std::fmod(std::max(0., m_Time - m_Length), m_Length);
    for (Step& step : m_Steps) {
        // Makes the step begin anew, with its start value read afresh.
        step.Apply = {};
        step.IsDone = false;
    }
}

void Tween::ApplySteps() {
    for (Step& step : m_Steps) {
        // Asked before each step, since a callback may have stopped the tween or destroyed the
        // node. Steps lie in order of their start, so the first that isn't due ends the pass.
        if (IsOver() || m_Time + TOLERANCE < step.Start) return;
        if (step.IsDone) continue;
        if (!step.Apply) step.Apply = step.Begin(*m_Node.Get());
        // A step of 0 seconds is done as soon as it is due, so the division below is never reached
        // for it.
        step.IsDone = m_Time + TOLERANCE >= step.Start + step.Seconds;
        step.Apply(step.IsDone ? 1 : Eased(step.Ease, static_cast<float>(m_Time - step.Start) / step.Seconds));
    }
}

void Tweens::Update(float dt) {
    // A copy, as callbacks may start tweens and so grow m_Running during the loop.
    for (const auto& tween : std::vector(m_Running)) tween->Advance(dt);
    std::erase_if(m_Running, [](const auto& tween) { return tween->IsOver(); });
}

void Tweens::Stop(const Node& node) {
    for (const auto& tween : m_Running)
        if (tween->m_Node.Get() == &node) tween->Stop();
}

void Tweens::CompleteAll() {
    // Advancing by the full length reaches the end from any point.
    for (const auto& tween : std::vector(m_Running))
        if (!tween->m_Loops) tween->Advance(tween->m_Length);
    for (const auto& tween : m_Running) tween->Stop();
}
