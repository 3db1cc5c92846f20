#include "game/GameControlModeNormal.h"

#include "core/ManagerLocalData.h"
#include "game/GameManagerAnimation.h"
#include "game/GameSetting.h"
#include "game/MyGameManager.h"
#include "game/PlayScreen.h"
#include "map/HelperMap.h"
#include "map/MapGame.h"
#include "objects/BaseCity.h"
#include "objects/BaseUnit.h"
#include "objects/HelperUnit.h"
#include "objects/PlayerObjectData.h"
#include "progress/ManagerAchievement.h"
#include "progress/ManagerCampaign.h"

namespace {

// With several persons at one screen, each turn starts with a look at the player's own side.
void ShowOwnSide(int playerIndex) {
    const BaseMapObject* home = HelperMap::GetAnyHero(playerIndex);
    if (!home) home = HelperMap::GetPlayerCapital(playerIndex);
    if (home) GameManagerAnimation::Instance().MoveCameraAnimation(home->GetRowCol());
}

}  // namespace

void GameControlModeNormal::StartGame() {
    const int person = Player.GetHumanPlayerIndex();
    const BaseMapObject* home = HelperMap::GetPlayerCapital(person);
    if (!home) home = HelperMap::GetAnyHero(person);
    if (home) PlayScreen::Current().SetToMapPosition(home->GetRowCol());
    StartTurns();
}

void GameControlModeNormal::StartTurn(bool isStartGame) {
    if (IsAITurn()) {
        StartComputerTurn();
    } else {
        StartHumanTurn(isStartGame);
    }
}

void GameControlModeNormal::StartHumanTurn(bool isStartGame) {
    const int index = CurrentPlayerIndex();
    CurrentMap().ClearDeadList();
    HelperUnit::CheckAllHumanGarrison(index);
    PlayScreen::Current().OnTurnStartHuman(true);
    if (!isStartGame) {
        // It is written once the steps below have run: a loaded game does not start its turn again, and would miss
        // them.
        MyGameManager::Instance().AutoSave();
        ManagerLocalData::Instance().SaveAchievementData();
    }
    if (Player.CheckDoubleHuman()) After(PAUSE_BEFORE_TURN, [index] { ShowOwnSide(index); });
    GameManagerAnimation::Instance().AddNoSkip([this] { CheckWin(WIN_CHECK::TurnStart); });
    ReportTurnStart();
}

void GameControlModeNormal::GameGoOn() {
    m_GameData.IsContinue = true;
    ResumeTurns();
}

void GameControlModeNormal::GameWin(bool ignoreWin) {
    const bool isNews = !m_GameData.IsWin.has_value();
    if (!isNews && !ignoreWin) return;

    if (isNews) {
        RecordEnd(true);
        const GameSetting& setting = CurrentSetting();
        if (setting.CampaignLine) {
            ManagerCampaign::Instance().OnBattleWon(*setting.CampaignLine, setting.CampaignIndex,
                                                    setting.CampaignDifficulty);
        }
    }
    ShowEnd();
}

void GameControlModeNormal::GameLose() {
    if (IsDecided()) return;
    m_GameData.IsContinue = false;  // whoever plays on after a win can still lose
    RecordEnd(false);
    ShowEnd();
}

void GameControlModeNormal::RecordEnd(bool isWin) {
    m_GameData.IsWin = isWin;
    const GameSetting& setting = CurrentSetting();
    ManagerAchievement::Instance().AddGameEndNormal(isWin, Player.GetHumanPlayerData().Race, setting.MapType,
                                                    setting.Difficulty, Turn());
    ManagerLocalData::Instance().SaveAchievementData();
}
