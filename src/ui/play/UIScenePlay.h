#pragma once

#include "core/BaseUI.h"
#include "ui/map/MapScreen.h"

class ActionBar;
class CampaignTask;
class Dialog;
class ObjectCreator;
class ObjectFace;
class QuestPage;
class SideButton;
class TopBar;
enum class CREATOR_MODE;

// The screen of a running game, and the open `PlayScreen` door for as long as it stands. The panels are here; all that
// lies in the world is in `MapScreen`.
class UIScenePlay : public BaseUISceneControl, public MapScreen {
public:
    UIScenePlay();

    void OnStart() override;
    void OnTurnEnd() override;
    void OnTurnStartHuman(bool banner) override;
    void OnTurnStartAI() override;
    void StartHeroWaveAnimation(int big, int small) override;
    void OpenChallengePick(GameControlModeChallenge& challenge) override;

    void OpenObjectFace(BaseMapObject& object) override;
    void CloseObjectFace() override;
    void OpenActionBar(BaseUnit& unit, bool control) override;
    void CloseActionBar() override;
    void OnSelectSpell(SPELL_ACTIVE spell) override;

    // Opens the tray in that mode, or closes it if it is open in that mode.
    void OnTapCreator(CREATOR_MODE mode);
    void CloseCreator() override;

    void UpdatePanels() override;
    // These leave the bar alone while the game is being set up.
    void UpdateResourceValue() override;
    void UpdateAdvisorValue() override;

    void AddDialog(const TriggerEffectDialog& dialog, std::function<void()> done) override;
    void AddIntroduction(const TriggerEffectIntroduction& text, std::function<void()> done) override;
    void AddAchievement(ACHIEVEMENT achievement, int value, int threshold, int star) override;
    void OpenRewardItem(int playerIndex, const std::string& itemType) override;
    void OpenGameEvent(const std::string& image, const GameEventDisplayInfo& info,
                       std::function<void(int playerIndex, int select)> done) override;
    void UpdateQuestPage() override;
    void UpdateCampaignTask() override;

    void OnEsc() override;
    void OnPopUpStarted() override;
    void OnSettingSaved() override { UpdateAdvisorValue(); }

    ::ObjectCreator& ObjectCreator;
    ::SideButton& SideButton;
    ::TopBar& TopBar;

private:
    void OnDestroy() override;

    ActionBar& m_ActionBar;
    ObjectFace& m_ObjectFace;
    QuestPage& m_Quest;
    CampaignTask& m_CampaignTask;
    Dialog& m_DialogLeft;
    Dialog& m_DialogRight;
    bool m_IsReadingOn = false;
};

// For the popups of a running game; there must be one on the screen.
UIScenePlay& CurrentPlayUI();
