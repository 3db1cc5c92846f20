/*
 * Shows one campaign battle with its number, intro and targets, and launches it. The constructor
 * only wires the buttons and sets the fixed texts; `SetData` must follow, since until then
 * `m_Config` names no chosen battle. A tap on the difficulty button changes `m_Diff` and redraws,
 * and the play button hands both values to `ManagerCampaign` before the scene changes.
 */
#include "ui/campaign/CampaignLevelEnter.h"

#include "core/ConfigWord.h"
#include "core/CreatorPopUp.h"
#include "core/HelperWord.h"
#include "core/ManagerScene.h"
#include "core/ManagerUI.h"
#include "engine/widgets/Image.h"
#include "progress/ManagerCampaign.h"
#include "ui/common/BaseButton.h"

namespace {

// The rows wired to `Panel/Image (0)` to `(3)`. A battle with two targets shows rows 0 and 1 and
// hides 2 and 3.
constexpr int TARGET_ROWS = 4;

const RegisterPopUp<CampaignLevelEnter> LEVEL_ENTER_REGISTRATION;

}  // namespace

CampaignLevelEnter::CampaignLevelEnter() : BaseUIPopUp(NAME, "SceneCampaign/CampaignLevelEnter") {
    Get<BaseButton>("Button").OnClick = [this] { Close(); };
    Get<BaseButton>("Image (1)/Button").OnClick = [this] {
        // Swaps between 0 and 1. The number also ends the word key of the button's text, so each
        // value needs its own word.
        m_Diff = 1 - m_Diff;
        UpdateView();
    };
    BaseButton& play = Get<BaseButton>("Button (1)");
    play.OnClick = [this] { Start(); };
    play.OnAddMouseOverInfo(Word("UI_WORD_INFO_BUTTON_SCENEENTERGAME_PLAY"), UI_DIRECTION::Top);
    Get<Image>("Button (1)/Icon").SetSprite("UI/EnterGameScene", Format("3an_start_{0}", HelperWord::GetLettering()));
}

void CampaignLevelEnter::SetData(CAMPAIGN_LINE line, int index) {
    m_Config = ConfigCampaign::Instance().GetBattleConfig(line, index);
    UpdateView();
}

void CampaignLevelEnter::UpdateView(const ViewParts&) {
    // `Index` counts from 0, the player from 1.
    SetText("Image (2)/Text", Format("{0} {1}", Word("UI_WORD_CAMPAIGNSCENE_BATTLE"), m_Config.Index + 1));
    SetText("Text (1)", HelperWord::GetInfoCampaignBattleIntro(m_Config.Line, m_Config.Index));
    for (int target = 0; target < TARGET_ROWS; ++target) {
        const std::string row = Format("Panel/Image ({0})", target);
        Child(row).SetActive(target < m_Config.TargetNumber);
        if (target < m_Config.TargetNumber)
            SetText(row + "/Text", HelperWord::GetInfoCampaignBattleTarget(m_Config.Line, m_Config.Index, target));
    }
    SetText("Image (1)/Button/Text", Word(Format("UI_WORD_CAMPAIGNSCENE_DIFFICULTY_{0}", m_Diff)));
}

void CampaignLevelEnter::Start() {
    // On failure the popup stays open and no scene is loaded.
    if (!ManagerCampaign::ChooseBattle(m_Config, m_Diff))
        return ManagerUI::Instance().StartTips("Error for read file!");
    Close();
    ManagerScene::Instance().LoadScene("PlayScene");
}
