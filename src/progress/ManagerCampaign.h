#pragma once

#include "engine/base/BaseSingleton.h"
#include "game/GameEnums.h"

struct BattleConfig;
struct LocalCampaignData;

// The rules of the campaign progress that ManagerLocalData keeps.
class ManagerCampaign : public BaseSingleton<ManagerCampaign> {
public:
    // Completes and repairs a record as it was read; an empty record becomes that of a new player.
    static void UpdateCampaignData(LocalCampaignData& data);

    // The position, in the line's level order, of the furthest level reached.
    int GetMaxLevelForCampaign(CAMPAIGN_LINE line) const;
    bool IsCampaignUnlock() const;

    // Makes the battle the next game. False, with nothing changed, if its map cannot be read.
    static bool ChooseBattle(const BattleConfig& battle, int difficulty);

    // Both move the progress on and write it. A story that was read before changes nothing, and answers false.
    bool OnStoryRead(CAMPAIGN_LINE line, int index);
    void OnBattleWon(CAMPAIGN_LINE line, int index, int difficulty);
};
