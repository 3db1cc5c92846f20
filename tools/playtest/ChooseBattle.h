#pragma once

#include <stdexcept>
#include <string>

#include "progress/ConfigCampaign.h"
#include "progress/ManagerCampaign.h"

// Makes a campaign battle the next game. `name` is that of its file without the ending: "Level_1_3_0".
inline void ChooseBattle(const std::string& name) {
    const ConfigCampaign& table = ConfigCampaign::Instance();
    for (const CAMPAIGN_LINE line : ConfigCampaign::LIST_LINE) {
        for (int index = 0; index < table.GetBattleNumber(line); ++index) {
            const BattleConfig& battle = table.GetBattleConfig(line, index);
            const bool isHard = name == battle.Map + "_1";
            if ((isHard || name == battle.Map + "_0") && ManagerCampaign::ChooseBattle(battle, isHard)) return;
        }
    }
    throw std::runtime_error("there is no battle " + name);
}
