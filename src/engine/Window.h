#pragma once

#include <string>

#include "engine/base/BaseSingleton.h"
#include "engine/draw/Texture.h"

struct SDL_Renderer;
struct SDL_Window;

struct Bitmap;

// The one window and its renderer. While none is open it still has a size, by which the interface is laid out.
class Window : public BaseSingleton<Window> {
public:
    static constexpr Vector2 REFERENCE_SIZE{1920, 1080};

    // Throws if there is no display. A window that somebody sees fills the screen if it would have no room otherwise.
    void Open(const std::string& title, bool isSeen, bool isFullScreen);
    // For the title bar and the task bar.
    void SetIcon(Bitmap picture);
    void Close();
    // Differs for every opening and closing. It may still be asked while the program ends.
    static int Serial();

    // In pixels.
    Vector2 Size() const { return m_Size; }
    void SetSize(Vector2 size);
    void ReadSize();
    // Pixels for a unit of the interface.
    float Scale() const;
    // From SDL's window coordinates to pixels from the lower left, and back.
    Vector2 ToPixels(Vector2 point) const;
    Vector2 ToPoints(Vector2 pixels) const;

    bool IsFullScreen() const;
    void ToggleFullScreen();
    bool IsMinimized() const;

    SDL_Renderer* Renderer() const { return m_Renderer; }
    // False only for SDL's software renderer, which lacks the blending for it.
    bool IsPremultiplied() const { return m_IsPremultiplied; }
    unsigned Blending() const { return m_Blending; }
    void Present() const;
    // What has been drawn and not yet presented.
    Bitmap ReadPixels() const;

    bool HasFocus = true;

private:
    SDL_Window* m_Window = nullptr;
    SDL_Renderer* m_Renderer = nullptr;
    Vector2 m_Size{1280, 720};
    float m_PixelsPerPoint = 1;
    bool m_IsPremultiplied = false;
    unsigned m_Blending = 0;
    bool m_WasMaximized = false;  // before it was given the full screen
};
