#pragma once

#include <functional>

// A part of a scene's loading. The scene runs one a frame and then shows `Progress`, in percent. A step that answers
// false has told the player why: there is nothing to open then, and the scene goes back.
struct LoadingStep {
    int Progress = 0;
    std::function<bool()> Run;
};
