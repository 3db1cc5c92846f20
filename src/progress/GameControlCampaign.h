#pragma once

#include <optional>
#include <vector>

#include "engine/records/Record.h"

struct CampaignDataVariable {
    std::vector<bool> ListTaskComplete;

    RECORD("Campaign.CampaignDataVariable", ListTaskComplete)
};

// The tasks of a campaign battle, which its triggers tick off. Other games have none.
class GameControlCampaign {
public:
    void Initial(const std::optional<CampaignDataVariable>& data);
    const CampaignDataVariable& CampaignData() const { return m_DataVariable; }

    void CompleteTask(int index);
    bool CheckTask(int index) const;

private:
    bool HasTask(int index) const;

    CampaignDataVariable m_DataVariable;
};
