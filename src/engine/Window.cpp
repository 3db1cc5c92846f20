#include "engine/Window.h"

#include "engine/draw/Texture.h"

#include <SDL.h>

#include <algorithm>
#include <stdexcept>
#include <string_view>

namespace {

int serial = 1;

constexpr float TITLE_BAR = 40;  // the highest that is usual

// In the middle of the screen, with a title bar on top and no panel over it.
bool HasRoomFor(Vector2 size) {
    SDL_Rect screen, room;
    if (SDL_GetDisplayBounds(0, &screen) != 0 || SDL_GetDisplayUsableBounds(0, &room) != 0) return true;
    const float bottom = static_cast<float>(screen.y) + (static_cast<float>(screen.h) + size.y) / 2 + TITLE_BAR;
    return size.x <= static_cast<float>(room.w) && bottom <= static_cast<float>(room.y + room.h);
}

[[noreturn]] void Fail(const std::string& reason) { throw std::runtime_error("No window can be opened: " + reason); }

}  // namespace

#ifdef __SANITIZE_ADDRESS__
// Graphics drivers keep a few blocks to the end, which look lost once SDL has unloaded them; so they stay loaded.
// D-Bus really loses one.
extern "C" int dlclose(void*) { return 0; }
extern "C" const char* __lsan_default_suppressions() { return "leak:libdbus-1.so"; }
#endif

void Window::Open(const std::string& title, bool isSeen, bool isFullScreen) {
    SDL_SetHint(SDL_HINT_RENDER_BATCHING, "1");
    SDL_SetHint(SDL_HINT_IME_SHOW_UI, "1");
    SDL_SetHint(SDL_HINT_MOUSE_FOCUS_CLICKTHROUGH, "1");
    if (SDL_InitSubSystem(SDL_INIT_VIDEO) != 0) Fail(SDL_GetError());
    // Without a display SDL quietly picks a driver that shows nothing, and the game would run on unseen.
    if (!SDL_GetHint(SDL_HINT_VIDEODRIVER) && std::string_view(SDL_GetCurrentVideoDriver()) == "offscreen")
        Fail("there is no display");

    SDL_GL_SetAttribute(SDL_GL_DEPTH_SIZE, 0);  // all is flat, and drawn from back to front
    // It begins as large as the screen, for without a window manager nobody would enlarge it.
    SDL_DisplayMode screen;
    if (isFullScreen && SDL_GetDesktopDisplayMode(0, &screen) == 0)
        m_Size = {static_cast<float>(screen.w), static_cast<float>(screen.h)};
    Uint32 flags = SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI;
    if (isFullScreen) {
        flags |= SDL_WINDOW_FULLSCREEN_DESKTOP;
    } else if (isSeen && !HasRoomFor(m_Size)) {
        flags |= SDL_WINDOW_MAXIMIZED;
    }
    m_Window = SDL_CreateWindow(title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED,
                                static_cast<int>(m_Size.x), static_cast<int>(m_Size.y), flags);
    if (!m_Window) Fail(SDL_GetError());
    SDL_SetWindowMinimumSize(m_Window, 640, 360);
    m_Renderer = SDL_CreateRenderer(m_Window, -1, isSeen ? SDL_RENDERER_PRESENTVSYNC : 0);
    if (!m_Renderer) Fail(SDL_GetError());

    const SDL_BlendMode premultiplied =
        SDL_ComposeCustomBlendMode(SDL_BLENDFACTOR_ONE, SDL_BLENDFACTOR_ONE_MINUS_SRC_ALPHA, SDL_BLENDOPERATION_ADD,
                                   SDL_BLENDFACTOR_ONE, SDL_BLENDFACTOR_ONE_MINUS_SRC_ALPHA, SDL_BLENDOPERATION_ADD);
    m_IsPremultiplied = SDL_SetRenderDrawBlendMode(m_Renderer, premultiplied) == 0;
    m_Blending = m_IsPremultiplied ? premultiplied : SDL_BLENDMODE_BLEND;
    SDL_DisableScreenSaver();
    SDL_StopTextInput();
    ++serial;
    ReadSize();
}

void Window::SetIcon(Bitmap picture) {
    SDL_Surface* surface = SDL_CreateRGBSurfaceWithFormatFrom(picture.Pixels.data(), picture.Width, picture.Height, 32,
                                                              picture.Width * 4, SDL_PIXELFORMAT_RGBA32);
    if (!surface) return;
    SDL_SetWindowIcon(m_Window, surface);
    SDL_FreeSurface(surface);
}

void Window::Close() {
    if (m_Renderer) SDL_DestroyRenderer(std::exchange(m_Renderer, nullptr));
    if (m_Window) SDL_DestroyWindow(std::exchange(m_Window, nullptr));
    m_PixelsPerPoint = 1;
    ++serial;
}

int Window::Serial() { return serial; }

void Window::SetSize(Vector2 size) {
    m_Size = size;
    if (m_Window) SDL_SetWindowSize(m_Window, static_cast<int>(size.x), static_cast<int>(size.y));
}

void Window::ReadSize() {
    if (!m_Renderer) return;
    int width = 0, height = 0, points = 0;
    SDL_GetRendererOutputSize(m_Renderer, &width, &height);
    SDL_GetWindowSize(m_Window, &points, nullptr);
    if (width <= 0 || height <= 0 || points <= 0) return;
    m_Size = {static_cast<float>(width), static_cast<float>(height)};
    m_PixelsPerPoint = m_Size.x / static_cast<float>(points);
}

float Window::Scale() const { return std::min(m_Size.x / REFERENCE_SIZE.x, m_Size.y / REFERENCE_SIZE.y); }

// A pointer stands in the middle of its pixel, so the first and the last row both lie inside the screen.
Vector2 Window::ToPixels(Vector2 point) const {
    return {point.x * m_PixelsPerPoint + 0.5f, m_Size.y - point.y * m_PixelsPerPoint - 0.5f};
}

Vector2 Window::ToPoints(Vector2 pixels) const {
    return {pixels.x / m_PixelsPerPoint, (m_Size.y - pixels.y) / m_PixelsPerPoint};
}

bool Window::IsFullScreen() const { return m_Window && (SDL_GetWindowFlags(m_Window) & SDL_WINDOW_FULLSCREEN); }

// SDL takes the pointer along with the window's corner, perhaps to an edge of the screen, where it would move the map.
void Window::ToggleFullScreen() {
    if (!m_Window) return;
    int x = 0, y = 0;
    SDL_GetGlobalMouseState(&x, &y);
    if (IsFullScreen()) {
        SDL_SetWindowFullscreen(m_Window, 0);
        if (m_WasMaximized) SDL_MaximizeWindow(m_Window);
    } else {
        m_WasMaximized = SDL_GetWindowFlags(m_Window) & SDL_WINDOW_MAXIMIZED;
        SDL_SetWindowFullscreen(m_Window, SDL_WINDOW_FULLSCREEN_DESKTOP);
    }
    SDL_WarpMouseGlobal(x, y);
}

bool Window::IsMinimized() const { return m_Window && (SDL_GetWindowFlags(m_Window) & SDL_WINDOW_MINIMIZED); }

// A driver that shows nothing may leave out what nobody looks at, and a frame would measure as faster than it is.
void Window::Present() const {
    if (std::string_view(SDL_GetCurrentVideoDriver()) == "offscreen") {
        const SDL_Rect corner{0, 0, 1, 1};
        Pixel pixel;
        SDL_RenderReadPixels(m_Renderer, &corner, SDL_PIXELFORMAT_RGBA32, &pixel, sizeof pixel);
    }
    SDL_RenderPresent(m_Renderer);
}

Bitmap Window::ReadPixels() const {
    Bitmap bitmap(static_cast<int>(m_Size.x), static_cast<int>(m_Size.y));
    SDL_RenderReadPixels(m_Renderer, nullptr, SDL_PIXELFORMAT_RGBA32, bitmap.Pixels.data(), bitmap.Width * 4);
    for (Pixel& pixel : bitmap.Pixels) pixel.a = 255;
    return bitmap;
}
