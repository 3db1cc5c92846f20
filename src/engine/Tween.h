#pragma once

#include <functional>
#include <memory>
#include <vector>

#include "engine/base/BaseSingleton.h"
#include "engine/base/Handle.h"
#include "engine/base/Vector.h"

class Node;

enum class EASE { Linear, OutQuad, OutExpo, OutSine, OutBack };

// Steps that change a node over time, one after the other:
//     Tween::On(label).ScaleTo(1, 0.4f).Wait(0.3f).FadeTo(0, 0.4f).Join().MoveBy({0, 20}, 0.4f).Call(remove);
// A step reads its start value when it begins. The tween runs on while the node is hidden and ends with it.
// The reference is good until the next frame; keep a Handle<Tween> for longer.
class Tween : public Owner {
public:
    static Tween& On(Node& node);

    Tween& Wait(float seconds);
    // In the parent's units.
    Tween& MoveTo(Vector2 position, float seconds, EASE ease = EASE::OutQuad);
    // Adds to whatever else moves the node.
    Tween& MoveBy(Vector2 distance, float seconds, EASE ease = EASE::OutQuad);
    Tween& ScaleTo(float scale, float seconds, EASE ease = EASE::OutQuad) {
        return ScaleTo({scale, scale}, seconds, ease);
    }
    Tween& ScaleTo(Vector2 scale, float seconds, EASE ease = EASE::OutQuad);
    // The node's alpha, which all below it share.
    Tween& FadeTo(float alpha, float seconds, EASE ease = EASE::OutQuad);
    // Anything else: `apply` gets the eased progress from 0 to 1.
    Tween& Progress(std::function<void(float)> apply, float seconds, EASE ease = EASE::OutQuad);
    Tween& Call(std::function<void()> action);

    // The next step starts together with the last one.
    Tween& Join();
    // Moves go to whole units only.
    Tween& Snap();
    // Starts again for ever.
    Tween& Loop();

    // Leaves everything as it stands and calls nothing.
    void Stop();

private:
    friend class Tweens;

    using Applier = std::function<void(float)>;
    struct Step {
        float Start = 0;
        float Seconds = 0;
        EASE Ease = EASE::Linear;
        std::function<Applier(Node&)> Begin;
        Applier Apply;  // once it has begun
        bool IsDone = false;
    };

    Tween& Add(float seconds, EASE ease, std::function<Applier(Node&)> begin);
    Vector2 Snapped(Vector2 position) const;
    void Advance(double seconds);
    void ApplySteps();
    bool IsOver() const { return m_IsStopped || !m_Node; }

    Handle<Node> m_Node;
    std::vector<Step> m_Steps;
    double m_Time = 0;
    float m_Length = 0;
    bool m_JoinsNext = false;
    bool m_Snaps = false;
    bool m_Loops = false;
    bool m_IsStopped = false;
};

// All running tweens.
class Tweens : public BaseSingleton<Tweens> {
public:
    void Update(float dt);
    void Stop(const Node& node);
    // Sets all end values and runs all callbacks; endless tweens are dropped, as are those the callbacks start.
    void CompleteAll();

private:
    friend class Tween;

    std::vector<std::shared_ptr<Tween>> m_Running;
};
