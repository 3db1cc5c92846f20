#pragma once

#include <optional>
#include <string>

#include "engine/Engine.h"
#include "engine/Input.h"

class Node;

// Plays the player for tests and tools. It sends the system's own events and runs the real loop at 60 frames a
// second of its own time. Positions are pixels from the lower left. In touch mode the left button is a finger, which
// comes with mouse events as it does from the system.
class Robot {
public:
    static constexpr float FRAME = 1.f / 60;

    explicit Robot(Engine& engine) : m_Engine(engine) {}

    // At least one frame.
    void Wait(float seconds = 0);

    void MoveTo(Vector2 position);
    void MoveTo(const Node& node);
    void SetButton(int button, bool isDown);
    void Click(Vector2 position, int button = Input::LEFT);
    void Click(const Node& node, int button = Input::LEFT);
    void Drag(Vector2 from, Vector2 to);
    void Wheel(float notches);

    // Puts a finger down or moves it; without a position it is lifted. Time does not pass, so several can act at once.
    void SetFinger(int finger, std::optional<Vector2> position);

    void SetKey(KeyCode key, bool isDown);
    void Press(KeyCode key);
    void Type(const std::string& text);

    // By its own button. The game is over then.
    void CloseWindow();

private:
    Engine& m_Engine;
    Vector2 m_Point;  // in SDL's coordinates
    bool m_IsFingerDown = false;
};
