#pragma once

#include <stdexcept>

#include "core/ManagerGlobal.h"
#include "engine/Scheduler.h"
#include "engine/base/Random.h"
#include "game/MyGameManager.h"
#include "game/SaveGame.h"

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

// Stops the running game and chooses it again, with the first seat given to a computer or to a person.
inline void ChooseSavedGame(GameDataVariable save, bool isAI) {
    MyGameManager& manager = MyGameManager::Instance();
    manager.Clean();
    save.DataSetting.ListPlayerSetting[0].IsAI = save.DataControl.DataPlayer[0].IsAI = isAI;
    if (!SaveFile::Write("Skirmish", save)) throw std::runtime_error("the skirmish cannot be saved");
    manager.SetStartMode(START_MODE::SaveGame);
    manager.SetLoadFile("Skirmish");
}

// The fixed skirmish after a computer has played for the person until that turn. No game may be on the screen.
inline void ChooseGameInTurn(int turn) {
    MyGameManager& manager = MyGameManager::Instance();
    ChooseGame();
    manager.LoadAndStartGame();
    Scheduler::Instance().Update(10);
    ChooseSavedGame(manager.GetDataVariable(), true);
    manager.LoadAndStartGame();

    const auto isThere = [turn] { return CurrentGame().Turn() >= turn || CurrentGame().IsDecided(); };
    while (!isThere()) {
        ManagerGlobal::Instance().FixedUpdate();
        if (!isThere()) Scheduler::Instance().Update(10);
    }
    ChooseSavedGame(manager.GetDataVariable(), false);
}
