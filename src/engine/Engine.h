#pragma once

#include <functional>
#include <string>

#include "engine/draw/Texture.h"

enum class BACK_END {
    Window,
    Offscreen,  // draws, but shows nothing and is silent
    Headless,   // draws nothing either
};

struct EngineOptions {
    BACK_END BackEnd = BACK_END::Headless;
    Vector2 Size{1280, 720};
    bool IsTouch = false;
};

// The frame loop. There is one engine at a time; when it goes, all nodes go with it.
class Engine {
public:
    static constexpr float FIXED_STEP = 0.02f;

    // Throws if the window cannot be opened.
    explicit Engine(const EngineOptions& options, const std::string& title = {});
    Engine(const Engine&) = delete;
    Engine& operator=(const Engine&) = delete;
    ~Engine();

    // Frames in real time, until the game is quit.
    void Run();
    static void Quit();
    // In a box of the system's own, for what has to be said before there is a window. Nothing without a display.
    static void ShowMessage(const std::string& title, const std::string& text);

    // A frame without its picture, for those who set the clock themselves.
    void Step(float dt);
    void Draw();
    Bitmap TakePicture();

    std::function<void()> OnFixedStep;
    std::function<void(float dt)> OnFrame;
    // When everything of this frame has happened, before it is drawn.
    std::function<void()> OnFrameEnd;
    // When the player leaves, by the window's button too, but not when an error ends the game.
    std::function<void()> OnQuit;

private:
    void Paint();

    Vector2 m_LaidOutFor;
    float m_FixedTime = 0;
};
