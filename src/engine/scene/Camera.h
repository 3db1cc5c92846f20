#pragma once

#include "engine/scene/Node.h"

// Shows the world around its node. The newest camera is the one in use; without any the world is not drawn.
class Camera : public Component {
public:
    static constexpr Color NIGHT = Color::Hex(0x1F1A36);

    explicit Camera(Node& node);

    Affine WorldToScreen() const;
    Vector2 ToScreen(Vector2 world) const { return WorldToScreen()(world); }
    Vector2 ToWorld(Vector2 screen) const { return WorldToScreen().Inverse()(screen); }

    float HalfHeight = 400;  // world units from the middle of the screen to its upper edge
    Color Background = NIGHT;
};
