#include "engine/Robot.h"

#include <SDL.h>

#include <algorithm>
#include <cmath>

#include "engine/Window.h"
#include "engine/draw/Utf8.h"
#include "engine/scene/Node.h"

namespace {

SDL_Event Event(Uint32 type) {
    SDL_Event event{};
    event.type = type;
    return event;
}

}  // namespace

void Robot::Wait(float seconds) {
    for (long frames = std::max(1L, std::lround(seconds / FRAME)); frames > 0; --frames) m_Engine.Step(FRAME);
}

void Robot::MoveTo(Vector2 position) {
    m_Point = Window::Instance().ToPoints(position);
    SDL_Event event = Event(SDL_MOUSEMOTION);
    event.motion.x = static_cast<int>(m_Point.x);
    event.motion.y = static_cast<int>(m_Point.y);
    SDL_PushEvent(&event);
    if (m_IsFingerDown) SetFinger(0, position);
    Wait();
}

void Robot::MoveTo(const Node& node) { MoveTo(node.WorldRect().Centre()); }

void Robot::SetButton(int button, bool isDown) {
    SDL_Event event = Event(isDown ? SDL_MOUSEBUTTONDOWN : SDL_MOUSEBUTTONUP);
    event.button.button = button == Input::LEFT ? SDL_BUTTON_LEFT : SDL_BUTTON_RIGHT;
    event.button.x = static_cast<int>(m_Point.x);
    event.button.y = static_cast<int>(m_Point.y);
    SDL_PushEvent(&event);
    Wait();
    if (!Input::Instance().IsTouchMode || button != Input::LEFT) return;
    m_IsFingerDown = isDown;
    SetFinger(0, isDown ? std::optional(Window::Instance().ToPixels(m_Point)) : std::nullopt);
    Wait();
}

void Robot::Click(Vector2 position, int button) {
    MoveTo(position);
    SetButton(button, true);
    SetButton(button, false);
}

void Robot::Click(const Node& node, int button) { Click(node.WorldRect().Centre(), button); }

void Robot::Drag(Vector2 from, Vector2 to) {
    constexpr int STEPS = 10;
    MoveTo(from);
    SetButton(Input::LEFT, true);
    for (int step = 1; step <= STEPS; ++step) MoveTo(from + (to - from) * (static_cast<float>(step) / STEPS));
    SetButton(Input::LEFT, false);
}

void Robot::Wheel(float notches) {
    SDL_Event event = Event(SDL_MOUSEWHEEL);
    event.wheel.preciseY = notches;
    SDL_PushEvent(&event);
    Wait();
}

// Input takes a second touch of a finger that is down for a move.
void Robot::SetFinger(int finger, std::optional<Vector2> position) {
    const Vector2 size = Window::Instance().Size(), at = position.value_or(Vector2{});
    SDL_Event event = Event(position ? SDL_FINGERDOWN : SDL_FINGERUP);
    event.tfinger.fingerId = finger;
    event.tfinger.x = at.x / size.x;
    event.tfinger.y = 1 - at.y / size.y;
    SDL_PushEvent(&event);
}

void Robot::SetKey(KeyCode key, bool isDown) {
    SDL_Event event = Event(isDown ? SDL_KEYDOWN : SDL_KEYUP);
    event.key.keysym.sym = key;
    SDL_PushEvent(&event);
    Wait();
}

void Robot::Press(KeyCode key) {
    SetKey(key, true);
    SetKey(key, false);
}

void Robot::Type(const std::string& text) {
    for (const char32_t letter : DecodeUtf8(text)) {
        SDL_Event event = Event(SDL_TEXTINPUT);
        EncodeUtf8({&letter, 1}).copy(event.text.text, sizeof event.text.text - 1);
        SDL_PushEvent(&event);
    }
    Wait();
}

void Robot::CloseWindow() {
    SDL_Event event = Event(SDL_QUIT);
    SDL_PushEvent(&event);
    m_Engine.Run();
}
