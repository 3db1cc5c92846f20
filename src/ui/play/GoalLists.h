#pragma once

#include "core/BaseUI.h"

// The goals of the tutorial's current stage. Pressing one explains it.
class QuestPage : public BaseUI {
public:
    explicit QuestPage(Node& parent);

    void UpdateView(const ViewParts& = {}) override;
};

// The goals of a campaign battle.
class CampaignTask : public BaseUI {
public:
    explicit CampaignTask(Node& parent) : BaseUI("ScenePlay/CampaignTask", &parent) {}

    void UpdateView(const ViewParts& = {}) override;
};
