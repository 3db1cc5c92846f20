#include "engine/Engine.h"

#include <SDL.h>

#include <algorithm>
#include <chrono>
#include <thread>
#include <utility>

#include "engine/Audio.h"
#include "engine/Input.h"
#include "engine/Scheduler.h"
#include "engine/Tween.h"
#include "engine/Window.h"
#include "engine/base/Log.h"
#include "engine/draw/Painter.h"
#include "engine/scene/Camera.h"
#include "engine/scene/Stage.h"
#include "engine/widgets/Pointer.h"

namespace {

constexpr int MOST_FIXED_STEPS = 5;

// Where vertical sync doesn't hold the loop back, these do.
constexpr std::chrono::milliseconds SHORTEST_FRAME{6};
constexpr std::chrono::milliseconds SHORTEST_MINIMIZED_FRAME{50};

}  // namespace

Engine::Engine(const EngineOptions& options, const std::string& title) {
    if (options.BackEnd == BACK_END::Offscreen)
        SDL_SetHintWithPriority(SDL_HINT_VIDEODRIVER, "offscreen", SDL_HINT_OVERRIDE);
    if (options.BackEnd != BACK_END::Window) SDL_SetHint(SDL_HINT_NO_SIGNAL_HANDLERS, "1");
    SDL_Init(SDL_INIT_EVENTS);

    Window& window = Window::Instance();
    window.SetSize(options.Size);
    const bool isSeen = options.BackEnd == BACK_END::Window;
    // No finger can press the key for the full screen.
    if (options.BackEnd != BACK_END::Headless) window.Open(title, isSeen, isSeen && options.IsTouch);
    if (isSeen) {
        window.SetIcon(Bitmap::Load("Image/Window/Icon.png"));
        Audio::Instance().Open();
    }
    Input::Instance().Reset();
    Input::Instance().IsTouchMode = options.IsTouch;
    m_LaidOutFor = window.Size();
}

Engine::~Engine() {
    Stage::Instance().Clear();
    Audio::Instance().Close();
    Window::Instance().Close();
    SDL_Quit();
}

void Engine::Run() {
    using Clock = std::chrono::steady_clock;
    for (auto last = Clock::now(); !Input::Instance().IsQuitRequested;) {
        const auto now = Clock::now();
        Step(std::chrono::duration<float>(now - std::exchange(last, now)).count());
        const bool isMinimized = Window::Instance().IsMinimized();
        if (!isMinimized) Draw();
        std::this_thread::sleep_until(now + (isMinimized ? SHORTEST_MINIMIZED_FRAME : SHORTEST_FRAME));
    }
    if (OnQuit) OnQuit();
}

void Engine::ShowMessage(const std::string& title, const std::string& text) {
    SDL_ShowSimpleMessageBox(SDL_MESSAGEBOX_ERROR, title.c_str(), text.c_str(), nullptr);
}

void Engine::Quit() { Input::Instance().IsQuitRequested = true; }

void Engine::Step(float dt) {
    Stage& stage = Stage::Instance();
    Input::Instance().Read();
    if (std::exchange(m_LaidOutFor, Window::Instance().Size()) != Window::Instance().Size()) stage.FitScreen();

    m_FixedTime = std::min(m_FixedTime + dt, (MOST_FIXED_STEPS + 0.5f) * FIXED_STEP);
    for (; m_FixedTime >= FIXED_STEP; m_FixedTime -= FIXED_STEP)
        if (OnFixedStep) OnFixedStep();

    RunLogged("an interface event", [] { Pointer::Instance().Update(); });
    if (OnFrame) OnFrame(dt);
    Tweens::Instance().Update(dt);
    stage.Update(dt);
    Scheduler::Instance().Update(dt);
    if (OnFrameEnd) RunLogged("the end of a frame", OnFrameEnd);
    stage.FreeDestroyed();
    stage.SettleLayout();
}

void Engine::Draw() {
    if (!Window::Instance().Renderer()) return;
    Paint();
    Window::Instance().Present();
}

Bitmap Engine::TakePicture() {
    Paint();
    return Window::Instance().ReadPixels();
}

void Engine::Paint() {
    const Window& window = Window::Instance();
    const Camera* camera = Stage::Instance().MainCamera.Get();
    Painter painter(*window.Renderer(), window.Size(), camera ? camera->Background : Camera::NIGHT);
    Stage::Instance().Draw(painter);
}
