#pragma once

#include <array>
#include <cstdint>
#include <optional>
#include <set>
#include <string>
#include <utility>
#include <vector>

#include "engine/base/BaseSingleton.h"
#include "engine/base/Vector.h"

union SDL_Event;

// A key is the character on it, in lower case: 'a', '7', ' '.
using KeyCode = int;
constexpr KeyCode KEY_ESCAPE = 27;

enum class EDIT { Insert, Backspace, Delete, Left, Right, Up, Down, Home, End, Enter, Tab };

// One step of typing.
struct TextEdit {
    EDIT Kind = EDIT::Insert;
    std::string Inserted;
};

// The state of mouse, fingers and keys in this frame. Positions are pixels from the lower left.
class Input : public BaseSingleton<Input> {
public:
    static constexpr int LEFT = 0, RIGHT = 1;

    // Takes the system's events. Those after a press or release wait for the next frame, so that none goes unseen.
    void Read();
    // Back to the state before the first event.
    void Reset();

    Vector2 MousePosition() const { return m_Mouse; }
    bool IsButtonDown(int button) const { return m_Buttons[button]; }
    // 0.1 a notch, up is positive.
    float Wheel() const { return m_Wheel; }
    // On a machine without a touch screen the held mouse button stands in for a finger.
    std::vector<Vector2> Touches() const;
    // The finger that `Touches` begins with: another one as soon as it has lifted.
    std::optional<std::int64_t> FirstFinger() const;
    bool IsKeyHeld(KeyCode key) const { return m_HeldKeys.contains(key); }
    bool IsKeyReleased(KeyCode key) const { return m_ReleasedKeys.contains(key); }

    // While an input field has the focus.
    void SetTyping(bool isTyping, Vector2 caret = {});
    // What has been typed in this frame goes to the first who asks. Nothing comes after a Tab.
    std::vector<TextEdit> TakeEdits() { return std::exchange(m_Edits, {}); }
    // What an input method shows before it is confirmed.
    const std::string& Composition() const { return m_Composition; }
    static void SetClipboard(const std::string& text);

    bool IsTouchMode = false;
    bool IsQuitRequested = false;

private:
    // False if the frame should take no more.
    bool Apply(const SDL_Event& event);
    void ApplyKeyDown(const SDL_Event& event);
    void ApplyFinger(const SDL_Event& event);

    Vector2 m_Mouse{-1, -1};
    std::array<bool, 2> m_Buttons{};
    float m_Wheel = 0;
    std::vector<std::pair<std::int64_t, Vector2>> m_Fingers;
    std::set<KeyCode> m_HeldKeys;
    std::set<KeyCode> m_ReleasedKeys;
    std::vector<TextEdit> m_Edits;
    std::string m_Composition;
};
