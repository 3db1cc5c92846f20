#include <cstdio>
#include <exception>
#include <string_view>

#include "core/ConfigGame.h"
#include "engine/Files.h"
#include "scenes/Application.h"

int main(int argc, char** argv) {
    const bool isTouch = argc == 2 && std::string_view(argv[1]) == "--touch";
    if (argc > 1 && !isTouch) {
        std::fprintf(stderr, "usage: %s [--touch]\n  --touch  play with fingers in place of mouse and keys\n", argv[0]);
        return 2;
    }

    try {
        UserFolder::Open(UserFolder::DefaultFor(ConfigGame::GAME_NAME));
        Application({.BackEnd = BACK_END::Window, .IsTouch = isTouch}).Run();
    } catch (const std::exception& error) {
        std::fprintf(stderr, "%s cannot go on. %s.\n", ConfigGame::GAME_NAME, error.what());
        return 1;
    }
}
