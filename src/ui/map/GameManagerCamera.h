#pragma once

#include <functional>

#include "engine/scene/Node.h"

class Camera;

// Pans, zooms and glides the camera on its node, within bounds. Places are points of the world.
class GameManagerCamera : public Component {
public:
    explicit GameManagerCamera(Node& node);

    // The camera may go a little beyond these corners.
    void SetMapSize(Vector2 min, Vector2 max);
    // By a step that looks the same at every zoom: 800 are the height of the screen.
    void Move(Vector2 step) { MoveTo(Position() + step * m_BaseScale); }
    // The map follows the pointer exactly.
    void Drag(Vector2 fromPixel, Vector2 toPixel) { MoveTo(Position() + ToWorld(fromPixel) - ToWorld(toPixel)); }
    // Below 1 zooms in. The picture follows within a few frames.
    void Scale(float factor);
    // Even out of bounds.
    void JumpTo(Vector2 place);
    // `done` runs on arrival, or when another glide takes over.
    void GlideTo(Vector2 place, std::function<void()> done);

    Vector2 Position() const { return GetNode().LocalPosition().XY(); }
    Vector2 ToWorld(Vector2 pixel) const;
    Vector2 ToScreen(Vector2 place) const;

    void OnUpdate(float dt) override;

private:
    Vector2 Clamped(Vector2 place) const;
    void MoveTo(Vector2 place) { JumpTo(Clamped(place)); }

    Camera& m_Camera;
    Rect m_Bounds;
    float m_BaseScale = 1;
    std::function<void()> m_OnArrival;
};
