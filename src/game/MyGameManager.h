#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "core/LoadingStep.h"
#include "engine/base/BaseSingleton.h"
#include "engine/base/Grid.h"
#include "game/GameControlBase.h"
#include "game/GameEnums.h"

class MapGame;
struct EditorDataVariable;
struct GameDataVariable;
struct GameSetting;
struct MapDataMapCreate;

enum class START_MODE { NewGame = 1, SaveGame, MapFile };

// Owns the running game: its setting, its map and its control. A scene says how the next game starts and switches to
// the play scene, which calls Clean, InitialGame, the loading steps and StartGame.
class MyGameManager : public BaseSingleton<MyGameManager> {
public:
    MyGameManager();
    ~MyGameManager();

    // ---- Choosing the next game ----

    void SetStartMode(START_MODE mode) { m_StartMode = mode; }
    void SetGameSetting(::GameSetting setting);
    void SetLoadFile(std::string name) { m_LoadFileName = std::move(name); }
    void SetEditorData(EditorDataVariable data);
    void SetTeachSetting();

    // ---- Starting and ending it ----

    std::vector<LoadingStep> InitialGame();
    void StartGame();
    // All of the above in one go, for games without a loading screen.
    bool LoadAndStartGame();
    void ResetMapWithData(const Grid<MapDataMapCreate>& cells);
    // Stops the game. Its objects stay, for the statistics, until the next game replaces them.
    void Clean();

    // ---- The running game ----

    const ::GameSetting& GameSetting() const { return *m_Setting; }
    MapGame& Map() const { return *m_Map; }
    GameControlBase& GameControl() const { return *m_GameControl; }
    bool HasGame() const { return m_Map && m_GameControl; }
    bool IsGameStart() const { return m_IsGameStart; }
    bool IsInInitial() const { return m_IsInInitial; }

    // ---- Save games ----

    // Waits for the queued steps that still change the game, then writes and tells `done` whether it worked. A failure
    // also shows a tip, and an older file of that name stays as it was.
    void SaveGame(std::string name, std::function<void(bool saved)> done = {});
    // The same under its own name. Once the game is decided nothing is written, and nobody told.
    void AutoSave(std::function<void(bool saved)> done = {});
    // A challenge has one save, which is written whenever the player is about to leave, whatever is still being shown.
    // In the enemies' turn, or if it cannot be written, it stays as it was, and false comes back, as in other games.
    bool SaveChallenge();
    static std::string AutoSaveName(GAME_TYPE type);
    GameDataVariable GetDataVariable() const;

private:
    void AddNewGameSteps(std::vector<LoadingStep>& steps);
    void AddSaveGameSteps(std::vector<LoadingStep>& steps);
    void AddMapFileSteps(std::vector<LoadingStep>& steps);
    LoadingStep Step(int progress, std::function<void()> work);
    GameControlBase& CreateGameControl();
    Grid<MapDataMapCreate> CreateNewCells() const;
    void DropGame();

    START_MODE m_StartMode = START_MODE::NewGame;
    std::string m_LoadFileName;
    // By pointer, so that a changed setting or trigger recompiles only who reads it.
    std::unique_ptr<::GameSetting> m_Setting;
    std::unique_ptr<EditorDataVariable> m_EditorData;
    std::unique_ptr<GameControlBase> m_GameControl;
    std::unique_ptr<MapGame> m_Map;
    // The maps of a challenge's earlier waves: queued steps may still point into them.
    std::vector<std::unique_ptr<MapGame>> m_RetiredMaps;
    bool m_IsGameStart = false;
    bool m_IsInInitial = false;
};

inline GameControlBase& CurrentGame() { return MyGameManager::Instance().GameControl(); }
inline MapGame& CurrentMap() { return MyGameManager::Instance().Map(); }
inline const GameSetting& CurrentSetting() { return MyGameManager::Instance().GameSetting(); }
inline BasePlayerObject& PlayerOf(int playerIndex) { return CurrentGame().Player.GetPlayerObject(playerIndex); }
