#pragma once

#include "engine/Engine.h"

// The game on its engine: the same for players, for tools and for tests. It starts in the boot scene.
// The user folder must be open.
class Application : public Engine {
public:
    explicit Application(const EngineOptions& options);
    ~Application();
};
