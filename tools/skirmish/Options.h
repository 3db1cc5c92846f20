#pragma once

#include <string>
#include <vector>

#include "game/GameSetting.h"

// What the command line says about a game on a random map.
struct Options {
    // Throws std::runtime_error for a word that it does not know.
    explicit Options(const std::vector<std::string>& words);

    // Computer players, each on a team of their own.
    GameSetting Setting() const;

    GAME_MAP_TYPE MapType = GAME_MAP_TYPE::Pangaea;
    GAME_MAP_SIZE MapSize = GAME_MAP_SIZE::Middle;
    GAME_DIFFICULTY Difficulty = GAME_DIFFICULTY::Normal;
    int Players = 4;
    int Seed = 1;
    bool IsMapOnly = false;
    std::string PicturePath;
};
