#pragma once

#include <functional>
#include <optional>

#include "ai/GameControlAI.h"
#include "editor/GameControlTrigger.h"
#include "engine/base/Handle.h"
#include "engine/records/Record.h"
#include "events/GameControlGameEvent.h"
#include "game/GameControlAction.h"
#include "game/GameControlPlayer.h"
#include "game/GameControlShop.h"
#include "game/GameControlStage.h"
#include "game/GameEnums.h"
#include "progress/GameControlCampaign.h"
#include "progress/GameControlStatistic.h"
#include "progress/GameControlTeach.h"
#include "upgrades/GameControlGod.h"

struct GameControlDataVariable;
struct GameSetting;

struct GameControlNormalDataVariable {
    // Empty while the game is open.
    std::optional<bool> IsWin;
    // The player chose to play on after a win.
    bool IsContinue = false;
    // The last object id handed out.
    int UniqueId = 0;
    int Turn = 0;
    // Whose turn it is.
    int Index = 0;
    GAME_DIFFICULTY Difficulty{};

    RECORD("Game.GameControlNormalDataVariable", IsWin, IsContinue, UniqueId, Turn, Index, Difficulty)
};

// How strong the enemies of a challenge's current big wave are.
struct WaveStrength {
    int EnemyBuff = 0;  // summed over the waves so far
    int EnemyMoveAdd = 0;
    int BossBuff = 0;  // summed likewise; only the unit challenge has this and the next
    int BossAttack = 0;
};

enum class WIN_CHECK { TurnStart = 1, CityCaptured, UnitDied };

// One running game: its sub-controllers, the turn loop and the win check. Each game mode derives from it and says how
// a turn starts and what a win means.
class GameControlBase {
public:
    virtual ~GameControlBase() = default;

    void Initial(const GameSetting& setting);
    void Initial(const GameControlDataVariable& data);
    virtual GameControlDataVariable GetDataVariable() const;

    virtual void StartGame() = 0;
    virtual void StartTurn(bool isStartGame) = 0;
    virtual void CheckWin(WIN_CHECK reason);
    // Playing on after a win.
    virtual void GameGoOn() = 0;
    // A game is won once, unless `ignoreWin` asks for the win page again.
    virtual void GameWin(bool ignoreWin) = 0;
    virtual void GameLose() = 0;
    // All 0 outside the challenges. Units ask while they are built, so it must answer before the map is loaded.
    virtual WaveStrength GetWaveStrength() const { return {}; }

    // With `isStartGame` the current player's turn starts and none ends.
    void GoNextTurn(bool isStartGame);
    // In a person's turn, from when it has begun until its end is asked for or the game is decided.
    bool CanHumanAct() const { return m_IsHumanTurnOpen && !IsDecided(); }
    void EndHumanTurn();
    void EndSkip();

    // Runs `action` later, unless the game is left before.
    void After(float seconds, std::function<void()> action);
    void CancelTimers() { m_Timers.RenewHandles(); }

    int Turn() const { return m_GameData.Turn; }
    int CurrentPlayerIndex() const { return m_GameData.Index; }
    bool IsAITurn() const { return Player.IsAIPlayer(m_GameData.Index); }
    GAME_DIFFICULTY GetDifficulty() const { return m_GameData.Difficulty; }
    const GameControlNormalDataVariable& GameData() const { return m_GameData; }
    // Won or lost, and not played on.
    bool IsDecided() const { return m_GameData.IsWin.has_value() && !m_GameData.IsContinue; }
    // Hands out the next object id.
    int UniqueId() { return ++m_GameData.UniqueId; }
    // The map takes no taps while the animation queue runs an entry.
    bool CanTouch() const;

    GameControlStage Stage{*this};
    GameControlAction Action{*this};
    GameControlPlayer Player{*this};
    GameControlAI AI{*this};
    GameControlGameEvent GameEvent{*this};
    GameControlGod God{*this};
    GameControlTeach Teach;
    GameControlStatistic Statistic;
    GameControlShop Shop{*this};
    GameControlTrigger Trigger;
    GameControlCampaign Campaign;

protected:
    static constexpr float PAUSE_BEFORE_TURN = 0.1f;

    // For a mode with a state of its own, before the map is built. `saved` is null in a new game.
    virtual void InitialMode(const GameControlDataVariable* /*saved*/) {}
    // Queues the first turn of a new game, or takes a loaded one up where it stood.
    void StartTurns();
    void StartComputerTurn();
    void ReportTurnStart() const;
    // The page of the win or of the defeat.
    void ShowEnd();
    // Starts the turn again whose end was refused while the game stood decided. One that still runs is left alone.
    void ResumeTurns();

    GameControlNormalDataVariable m_GameData;
    bool m_IsLoadGame = false;

private:
    void InitialGameManager(bool isStartGame);
    void HandOverToComputer();
    void EndTurn();
    void TurnCheck(GAME_TURN_CHECK check);
    void CheckStatus(WIN_CONDITION condition);
    void CleanPlayer(int playerIndex);
    void AfterStatus();

    bool m_IsHumanTurnOpen = false;
    // GoNextTurn was called while the game stood decided.
    bool m_WasTurnRefused = false;
    Owner m_Timers;
};
