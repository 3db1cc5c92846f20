#pragma once

#include "engine/base/Random.h"
#include "game/MyGameManager.h"

// The game that pictures, tests and benchmarks of the play screen show: a person in blue against three computers.
inline GameSetting FixedSkirmish(GAME_MAP_SIZE size = GAME_MAP_SIZE::Middle) {
    return GameSetting::Skirmish(GAME_MAP_TYPE::Pangaea, size, GAME_DIFFICULTY::Normal,
                                 {{0, false, PLAYER_COLOR::Blue, "Human"},
                                  {1, true, PLAYER_COLOR::Red, "Undead"},
                                  {2, true, PLAYER_COLOR::Green, "Wild"},
                                  {3, true, PLAYER_COLOR::Purple, "Steam"}});
}

// What "PlayScene" is to start with, always on the same map.
inline void ChooseGame(GameSetting setting = FixedSkirmish()) {
    Random::Current() = Random(1);
    MyGameManager::Instance().SetStartMode(START_MODE::NewGame);
    MyGameManager::Instance().SetGameSetting(std::move(setting));
}
