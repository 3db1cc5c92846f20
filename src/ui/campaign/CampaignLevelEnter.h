#pragma once

#include "core/BaseUI.h"
#include "progress/ConfigCampaign.h"

// Introduces a battle of the campaign, and starts it at the chosen difficulty.
class CampaignLevelEnter : public BaseUIPopUp {
public:
    static constexpr POPUP_NAME NAME = POPUP_NAME::CampaignLevelEnter;

    CampaignLevelEnter();
    void SetData(CAMPAIGN_LINE line, int index);
    void UpdateView(const ViewParts& = {}) override;

private:
    void Start();

    BattleConfig m_Config;
    int m_Diff = 0;
};
