#include "progress/GameControlCampaign.h"

#include "game/GameSetting.h"
#include "game/MyGameManager.h"
#include "game/PlayScreen.h"
#include "objects/BaseUnit.h"
#include "objects/ConfigUnit.h"
#include "progress/ConfigCampaign.h"

void GameControlCampaign::Initial(const std::optional<CampaignDataVariable>& data) {
    const GameSetting& setting = CurrentSetting();
    if (data) {
        m_DataVariable = *data;
    } else if (setting.CampaignLine) {
        const BattleConfig& battle =
            ConfigCampaign::Instance().GetBattleConfig(*setting.CampaignLine, setting.CampaignIndex);
        m_DataVariable.ListTaskComplete.assign(battle.TargetNumber, false);
    }
}

void GameControlCampaign::CompleteTask(int index) {
    if (!HasTask(index)) return;
    m_DataVariable.ListTaskComplete[index] = true;
    PlayScreen::Current().UpdateCampaignTask();
}

bool GameControlCampaign::CheckTask(int index) const {
    return HasTask(index) && m_DataVariable.ListTaskComplete[index];
}

// No battle offers heroes for hire, so whoever is one by birth has come with the story.
bool GameControlCampaign::IsOfTheCast(const BaseUnit& unit) {
    return CurrentSetting().CampaignLine && unit.Info().IsHero &&
           ConfigUnit::Instance().GetUnitConstantData(unit.Info().UnitType).IsHero;
}

bool GameControlCampaign::HasTask(int index) const {
    return index >= 0 && index < std::ssize(m_DataVariable.ListTaskComplete);
}
