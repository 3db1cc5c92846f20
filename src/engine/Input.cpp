#include "engine/Input.h"

#include <SDL.h>

#include <algorithm>

#include "engine/Window.h"

namespace {

constexpr float WHEEL_NOTCH = 0.1f;
constexpr float MOST_WHEEL = 0.5f;

constexpr std::pair<SDL_Keycode, EDIT> EDIT_KEYS[] = {
    {SDLK_BACKSPACE, EDIT::Backspace}, {SDLK_DELETE, EDIT::Delete}, {SDLK_LEFT, EDIT::Left},
    {SDLK_RIGHT, EDIT::Right},         {SDLK_UP, EDIT::Up},         {SDLK_DOWN, EDIT::Down},
    {SDLK_HOME, EDIT::Home},           {SDLK_END, EDIT::End},       {SDLK_RETURN, EDIT::Enter},
    {SDLK_KP_ENTER, EDIT::Enter},      {SDLK_TAB, EDIT::Tab},
};

// A letter that the keyboard's layout lacks, as a Russian one lacks them all, is where an English keyboard has it.
KeyCode KeyOf(const SDL_Keysym& key) {
    const KeyCode letter = 'a' + key.scancode - SDL_SCANCODE_A;
    const bool isLacking = letter >= 'a' && letter <= 'z' && SDL_GetScancodeFromKey(letter) == SDL_SCANCODE_UNKNOWN;
    return isLacking ? letter : key.sym;
}

Vector2 PointerAt(int x, int y) { return Window::Instance().ToPixels({static_cast<float>(x), static_cast<float>(y)}); }

}  // namespace

void Input::Read() {
    m_Wheel = 0;
    m_ReleasedKeys.clear();
    m_Edits.clear();
    // Not SDL_PollEvent: left before its end, it answers nothing in the next frame.
    SDL_PumpEvents();
    for (SDL_Event event; SDL_PeepEvents(&event, 1, SDL_GETEVENT, SDL_FIRSTEVENT, SDL_LASTEVENT) == 1;)
        if (!Apply(event)) return;
}

void Input::Reset() {
    m_Mouse = {-1, -1};
    m_Buttons = {};
    m_Fingers.clear();
    m_HeldKeys.clear();
    m_Composition.clear();
    IsQuitRequested = false;
}

std::vector<Vector2> Input::Touches() const {
    if (m_Fingers.empty() && m_Buttons[LEFT]) return {m_Mouse};
    std::vector<Vector2> touches;
    for (const auto& [id, position] : m_Fingers) touches.push_back(position);
    return touches;
}

std::optional<std::int64_t> Input::FirstFinger() const {
    return m_Fingers.empty() ? std::nullopt : std::optional(m_Fingers.front().first);
}

void Input::SetTyping(bool isTyping, Vector2 caret) {
    if (!Window::Instance().Renderer()) return;
    if (!isTyping) {
        m_Composition.clear();
        return SDL_StopTextInput();
    }
    const Vector2 point = Window::Instance().ToPoints(caret);
    const SDL_Rect place{static_cast<int>(point.x), static_cast<int>(point.y), 1, 20};
    SDL_SetTextInputRect(&place);
    if (!SDL_IsTextInputActive()) SDL_StartTextInput();
}

void Input::SetClipboard(const std::string& text) { SDL_SetClipboardText(text.c_str()); }

bool Input::Apply(const SDL_Event& event) {
    switch (event.type) {
        case SDL_QUIT: IsQuitRequested = true; break;
        case SDL_WINDOWEVENT:
            if (event.window.event == SDL_WINDOWEVENT_SIZE_CHANGED) Window::Instance().ReadSize();
            if (event.window.event == SDL_WINDOWEVENT_FOCUS_GAINED) Window::Instance().HasFocus = true;
            if (event.window.event == SDL_WINDOWEVENT_FOCUS_LOST) Window::Instance().HasFocus = false;
            break;
        case SDL_MOUSEMOTION: m_Mouse = PointerAt(event.motion.x, event.motion.y); break;
        case SDL_MOUSEBUTTONDOWN:
        case SDL_MOUSEBUTTONUP:
            if (event.button.button != SDL_BUTTON_LEFT && event.button.button != SDL_BUTTON_RIGHT) break;
            m_Mouse = PointerAt(event.button.x, event.button.y);
            m_Buttons[event.button.button == SDL_BUTTON_LEFT ? LEFT : RIGHT] = event.type == SDL_MOUSEBUTTONDOWN;
            return false;
        case SDL_MOUSEWHEEL:
            m_Wheel = std::clamp(m_Wheel + event.wheel.preciseY * WHEEL_NOTCH, -MOST_WHEEL, MOST_WHEEL);
            break;
        case SDL_FINGERDOWN:
        case SDL_FINGERMOTION:
        case SDL_FINGERUP: ApplyFinger(event); break;
        case SDL_KEYDOWN: ApplyKeyDown(event); return event.key.keysym.sym != SDLK_TAB;
        case SDL_KEYUP:
            m_HeldKeys.erase(KeyOf(event.key.keysym));
            m_ReleasedKeys.insert(KeyOf(event.key.keysym));
            return false;
        case SDL_TEXTINPUT:
            m_Edits.push_back({EDIT::Insert, event.text.text});
            m_Composition.clear();
            break;
        case SDL_TEXTEDITING: m_Composition = event.edit.text; break;
    }
    return true;
}

void Input::ApplyKeyDown(const SDL_Event& event) {
    const SDL_Keycode key = event.key.keysym.sym;
    m_HeldKeys.insert(KeyOf(event.key.keysym));
    if (key == SDLK_F11 && !event.key.repeat) Window::Instance().ToggleFullScreen();
    if (!m_Composition.empty()) return;  // the input method has the keys

    for (const auto& [editKey, edit] : EDIT_KEYS)
        if (key == editKey) m_Edits.push_back({edit, {}});
    if (key == SDLK_v && (event.key.keysym.mod & (KMOD_CTRL | KMOD_GUI))) {
        char* text = SDL_GetClipboardText();
        m_Edits.push_back({EDIT::Insert, text});
        SDL_free(text);
    }
}

void Input::ApplyFinger(const SDL_Event& event) {
    const SDL_TouchFingerEvent& finger = event.tfinger;
    const Vector2 size = Window::Instance().Size();
    const Vector2 position{finger.x * size.x, (1 - finger.y) * size.y};
    const auto known = std::ranges::find(m_Fingers, finger.fingerId, &decltype(m_Fingers)::value_type::first);
    if (known == m_Fingers.end()) {
        if (event.type == SDL_FINGERDOWN) m_Fingers.emplace_back(finger.fingerId, position);
    } else if (event.type == SDL_FINGERUP) {
        m_Fingers.erase(known);
    } else {
        known->second = position;
    }
}
