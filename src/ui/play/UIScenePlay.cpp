#include "ui/play/UIScenePlay.h"

#include "core/ManagerInput.h"
#include "core/ManagerUI.h"
#include "editor/TriggerInfo.h"
#include "engine/Scheduler.h"
#include "game/MyGameManager.h"
#include "ui/common/AchievementNodeLine.h"
#include "ui/play/ActionBar.h"
#include "ui/play/Dialog.h"
#include "ui/play/GoalLists.h"
#include "ui/play/ObjectCreator.h"
#include "ui/play/ObjectFace.h"
#include "ui/play/SideButton.h"
#include "ui/play/TopBar.h"
#include "ui/play_popups/ChallengePick.h"
#include "ui/play_popups/GameEvent.h"
#include "ui/play_popups/Introduction.h"
#include "ui/play_popups/RewardItem.h"

namespace {

const std::vector POPUP_CONSTANT{POPUP_NAME::UpgradeKnowledge, POPUP_NAME::UpgradeUnitHammer, POPUP_NAME::UpgradeGod,
                                 POPUP_NAME::InfoUnit,         POPUP_NAME::InfoItemHero,      POPUP_NAME::InfoItemUnit,
                                 POPUP_NAME::InfoCity,         POPUP_NAME::UpgradeExpCity,    POPUP_NAME::UpgradeHero};

constexpr float ACHIEVEMENT_SECONDS = 3;
constexpr std::size_t MAX_REWARDS = 10;

bool IsSetUp() { return !MyGameManager::Instance().IsInInitial(); }

}  // namespace

UIScenePlay& CurrentPlayUI() { return static_cast<UIScenePlay&>(*ManagerUI::Instance().UISceneControl()); }

UIScenePlay::UIScenePlay()
    : ObjectCreator(CreateView<::ObjectCreator>(GetNode())),
      SideButton(CreateView<::SideButton>(*this)),
      TopBar(CreateView<::TopBar>(GetNode())),
      m_ActionBar(CreateView<ActionBar>(GetNode())),
      m_ObjectFace(CreateView<ObjectFace>(GetNode())),
      m_Quest(CreateView<QuestPage>(GetNode())),
      m_CampaignTask(CreateView<CampaignTask>(GetNode())),
      m_DialogLeft(CreateView<Dialog>("DialogLeft", GetNode())),
      m_DialogRight(CreateView<Dialog>("DialogRight", GetNode())) {
    InitConstantPopUp(POPUP_CONSTANT);
    PlayScreen::SetCurrent(this);
}

void UIScenePlay::OnDestroy() {
    if (&PlayScreen::Current() == this) PlayScreen::SetCurrent(nullptr);
}

// ---- Turns ----

void UIScenePlay::OnStart() {
    UpdatePanels();
    UpdateQuestPage();
    UpdateCampaignTask();
    SideButton.UpdateView();
}

void UIScenePlay::OnTurnEnd() {
    CloseCreator();
    CloseActionBar();
    SideButton.CloseBanners();
}

void UIScenePlay::OnTurnStartHuman(bool banner) {
    ManagerInput::Instance().SetKeyBoardActive(GetNode(), true);
    SideButton.ResetCursors();
    SideButton.UpdateView();
    if (banner) SideButton.OnTurnStartAnimation();
}

void UIScenePlay::OnTurnStartAI() {
    ManagerInput::Instance().SetKeyBoardActive(GetNode(), false);
    SideButton.UpdateView();
}

void UIScenePlay::StartHeroWaveAnimation(int big, int small) { SideButton.StartHeroWaveAnimation(big, small); }
void UIScenePlay::OpenChallengePick(GameControlModeChallenge& challenge) { BaseChallengePick::Open(challenge); }

// ---- The selected object ----

void UIScenePlay::OpenObjectFace(BaseMapObject& object) { m_ObjectFace.Open(object); }
void UIScenePlay::CloseObjectFace() { m_ObjectFace.Close(); }
void UIScenePlay::OpenActionBar(BaseUnit& unit, bool control) { m_ActionBar.Open(unit, control); }
void UIScenePlay::CloseActionBar() { m_ActionBar.Close(); }
void UIScenePlay::OnSelectSpell(SPELL_ACTIVE spell) { m_ActionBar.OnSelect(spell); }

// ---- The tray and the side buttons ----

void UIScenePlay::OnTapCreator(CREATOR_MODE mode) {
    const bool wasOpen = ObjectCreator.OpenMode() == mode;
    if (ObjectCreator.OpenMode()) CloseCreator();
    if (wasOpen || !CurrentGame().CanHumanAct()) return;

    CurrentGame().Stage.UnSelectTarget();
    ObjectCreator.OnOpen(mode);
    SideButton.UpdateView({"CREATOR"});
}

void UIScenePlay::CloseCreator() {
    ObjectCreator.OnClose();
    SideButton.UpdateView({"CREATOR"});
}

// ---- What follows the game ----

void UIScenePlay::UpdatePanels() {
    TopBar.UpdateTurnValue();
    TopBar.UpdatePopulationValue();
    TopBar.UpdateResourceValue();
    TopBar.UpdateAdvisorValue();
    SideButton.UpdateView({"CREATOR", "BUTTON"});
    m_ObjectFace.UpdateInfo();
}

void UIScenePlay::UpdateResourceValue() {
    if (IsSetUp()) TopBar.UpdateResourceValue();
}

void UIScenePlay::UpdateAdvisorValue() {
    if (IsSetUp()) TopBar.UpdateAdvisorValue();
}

// ---- Stories, goals and popups ----

void UIScenePlay::AddDialog(const TriggerEffectDialog& dialog, std::function<void()> done) {
    const GameControlPlayer& players = CurrentGame().Player;
    Dialog& side = players.IsAIPlayer(players.GetPlayerIndexForColor(dialog.Color)) ? m_DialogRight : m_DialogLeft;
    // Who reads on waits for the next line, and may press at once.
    if (!m_IsReadingOn) ManagerUI::Instance().Announce(side);
    side.Open(dialog, [this, done = std::move(done)] {
        m_IsReadingOn = true;
        done();
        m_IsReadingOn = false;
    });
}

void UIScenePlay::AddIntroduction(const TriggerEffectIntroduction& text, std::function<void()> done) {
    ManagerUI::Instance().Announce<Introduction>().SetData(text, std::move(done));
}

void UIScenePlay::AddAchievement(ACHIEVEMENT achievement, int value, int threshold, int star) {
    auto& line = CreateView<AchievementNodeLine>(SideButton.Child("Achievements/PanelAchievement"), achievement, value,
                                                 threshold, star);
    Scheduler::Instance().AwaitForSeconds(line, ACHIEVEMENT_SECONDS, [&line] { line.RemoveSelf(); });
}

void UIScenePlay::OpenRewardItem(int playerIndex, const std::string& itemType) {
    // A map may give hundreds at once. Those that are not shown are in stock all the same.
    if (ManagerUI::Instance().OpenPopUps().size() >= MAX_REWARDS) return;
    ManagerUI::Instance().Announce<RewardItem>().SetItem(playerIndex, itemType);
}

void UIScenePlay::OpenGameEvent(const std::string& image, const GameEventDisplayInfo& info, GameEventCallBack done) {
    ManagerUI::Instance().Announce<GameEvent>().SetData(image, info, std::move(done));
}

void UIScenePlay::UpdateQuestPage() { m_Quest.UpdateView(); }
void UIScenePlay::UpdateCampaignTask() { m_CampaignTask.UpdateView(); }

void UIScenePlay::OnEsc() { ManagerUI::Instance().StartPopUp(POPUP_NAME::InGameSet); }

void UIScenePlay::OnPopUpStarted() {
    if (ObjectCreator.OpenMode()) CloseCreator();
}
