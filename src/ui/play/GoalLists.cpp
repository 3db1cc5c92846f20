#include "ui/play/GoalLists.h"

#include "core/HelperWord.h"
#include "core/ManagerUI.h"
#include "engine/widgets/Text.h"
#include "game/GameSetting.h"
#include "game/MyGameManager.h"
#include "progress/ConfigCampaign.h"
#include "progress/ManagerTeach.h"
#include "ui/common/BaseButton.h"
#include "ui/play_popups/Teach.h"

namespace {

constexpr std::size_t ROW_COUNT = 6;

struct Goal {
    std::string Name;
    bool IsReached = false;
};

Node& Row(Node& list, std::size_t index) { return list.Child(Format("Image ({0})", index)); }

void ShowGoals(Node& list, const std::vector<Goal>& goals) {
    for (std::size_t i = 0; i < ROW_COUNT; ++i) {
        Node& row = Row(list, i);
        row.SetActive(i < goals.size());
        if (i >= goals.size()) continue;
        row.Get<Text>("Text").SetText(goals[i].Name);
        row.Child("Image (1)").SetActive(goals[i].IsReached);
    }
}

}  // namespace

QuestPage::QuestPage(Node& parent) : BaseUI("ScenePlay/QuestPage", &parent) {
    for (std::size_t i = 0; i < ROW_COUNT; ++i) {
        Row(Child("Panel (1)/Panel"), i).Get<BaseButton>().OnClick = [i] {
            // A goal may have been reached since the list was drawn.
            const std::vector<TEACH_ACTION> goals = ManagerTeach::Instance().GetCurrentTeachList();
            if (i < goals.size()) ManagerUI::Instance().StartPopUp<Teach>().SetTeach(goals[i]);
        };
    }
}

void QuestPage::UpdateView(const ViewParts&) {
    std::vector<Goal> goals;
    if (CurrentSetting().NeedTeach) {
        for (const TEACH_ACTION action : ManagerTeach::Instance().GetCurrentTeachList())
            goals.push_back({HelperWord::GetNameTeach(action), CurrentGame().Teach.GetTeachComplete(action)});
    }
    SetActive(!goals.empty());
    ShowGoals(Child("Panel (1)/Panel"), goals);
}

void CampaignTask::UpdateView(const ViewParts&) {
    std::vector<Goal> goals;
    if (const auto line = CurrentSetting().CampaignLine) {
        const int battle = CurrentSetting().CampaignIndex;
        for (int i = 0; i < ConfigCampaign::Instance().GetBattleConfig(*line, battle).TargetNumber; ++i)
            goals.push_back(
                {HelperWord::GetInfoCampaignBattleTarget(*line, battle, i), CurrentGame().Campaign.CheckTask(i)});
    }
    SetActive(!goals.empty());
    ShowGoals(Child("Panel"), goals);
}
