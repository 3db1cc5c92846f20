#pragma once

#include "game/GameControlBase.h"

// The mode of skirmishes, the tutorial, custom maps and campaign battles.
class GameControlModeNormal final : public GameControlBase {
public:
    void StartGame() override;
    void StartTurn(bool isStartGame) override;
    void GameGoOn() override;
    void GameWin(bool ignoreWin) override;
    void GameLose() override;

private:
    void StartHumanTurn(bool isStartGame);
    void RecordEnd(bool isWin);
};
