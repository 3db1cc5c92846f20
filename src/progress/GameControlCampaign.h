#pragma once

#include <optional>
#include <vector>

#include "engine/records/Record.h"

class BaseUnit;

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

    // Whether it is a hero of the story, for whom a battle waits and without whom it might never end. The heroes that
    // a player makes or hires in a battle are not.
    static bool IsOfTheCast(const BaseUnit& unit);

private:
    bool HasTask(int index) const;

    CampaignDataVariable m_DataVariable;
};
