#include "core/HelperWord.h"
#include "core/ManagerUI.h"
#include "engine/templates/TextCheck.h"
#include "engine/widgets/InputField.h"
#include "engine/widgets/Text.h"
#include "game/GameControlBase.h"
#include "game/SaveGame.h"
#include "playtest/ChooseBattle.h"
#include "progress/ManagerAchievement.h"
#include "progress/ManagerCampaign.h"
#include "screens/TestApplication.h"
#include "ui/campaign/CampaignLevelEnter.h"
#include "ui/campaign/Story.h"

namespace {

struct CampaignPlayer : TestApplication {
    using TestApplication::TestApplication;

    static const LocalCampaignNode& Progress() {
        return ManagerLocalData::Instance().CampaignData().DicCampaign.at(CAMPAIGN_LINE::Undead);
    }
    static bool Shows(const std::string& name) { return Stage::Instance().Search(name); }
    static bool IsReached(int level) { return Find(Format("PanelUndead/Level_{0}", level)).IsActiveInScene(); }

    void TapAndWait(const std::string& path, float seconds = 1) {
        Tap(path);
        Wait(seconds);
    }
    void ChooseUndead() { TapAndWait("CanvasBase/Panel/Button (1)"); }
    void OpenFirstStory() {
        ManagerAchievement::Instance().AddValue(ACHIEVEMENT::GameWin, 3);
        Open("CampaignScene");
        ChooseUndead();
        TapAndWait("PanelUndead/Level_0/ButtonCampaignStory");
    }
    void TurnPages(int count) {
        for (int page = 0; page < count; ++page) TapAndWait("Story/Canvas/Button");
    }
};

}  // namespace

TEST_CASE("The campaign stays shut until three games are won") {
    CampaignPlayer player;
    player.Open("MainScene");
    player.TapAndWait("Button_L2", 4);
    player.ChooseUndead();

    CHECK(player.Shows("SmallConfirm"));
    CHECK_FALSE(player.IsReached(0));
}

TEST_CASE("A story opens the next level only when it is read to its end, and only once") {
    CampaignPlayer player;
    player.OpenFirstStory();
    player.TurnPages(2);
    player.Click(player.Find("Story/Canvas/Button"));
    ManagerUI::Instance().OnEsc();  // during the last fade
    player.Wait(1);
    CHECK(player.Progress().Story == 0);
    CHECK_FALSE(player.IsReached(1));

    for (int reading = 0; reading < 2; ++reading) {
        player.TapAndWait("PanelUndead/Level_0/ButtonCampaignStory");
        player.Tap("Story/Canvas/Button");
        player.TurnPages(1);  // during the fade, so it is not heard
        CHECK(player.Find("Story/Canvas/Text (1)").Get<Text>().GetText() ==
              HelperWord::GetInfoCampaignStory("UNDEAD_1_2_1"));
        player.TurnPages(2);
        CHECK_FALSE(player.Shows("Story"));
        CHECK(player.Progress().Story == 1);
    }
    CHECK(player.IsReached(1));
    CHECK_FALSE(player.IsReached(2));

    player.TapAndWait("ButtonBack");  // to the choice of a people
    player.TapAndWait("ButtonBack", 4);
    CHECK(ManagerScene::Instance().CurrentSceneName == "MainScene");
}

TEST_CASE("A battle that is won opens the next level, also after a restart") {
    CampaignPlayer player;
    player.OpenFirstStory();
    player.TurnPages(3);
    player.Wait(1);
    player.Tap("PanelUndead/Level_1/ButtonCampaignLevel");
    player.Tap("CampaignLevelEnter/Canvas/Image (1)/Button");
    player.TapAndWait("CampaignLevelEnter/Canvas/Button (1)", 5);
    REQUIRE(ManagerScene::Instance().CurrentSceneName == "PlayScene");
    CHECK(CurrentSetting().MapName == "Level_2_1");

    CurrentGame().GameWin(false);
    player.TapAndWait("WinPage/Canvas/Button", 4);
    ManagerLocalData::Instance().Init();
    player.TapAndWait("CanvasGameEnd/Button", 4);
    player.ChooseUndead();

    CHECK(player.IsReached(2));
    CHECK_FALSE(player.IsReached(3));
    CHECK(player.Find("PanelUndead/Level_1/ButtonCampaignLevel/Image").IsActive());  // won at the harder difficulty
}

TEST_CASE("A save asked for during a dialog says that it waits, and is written after the last word") {
    CampaignPlayer player;
    ChooseBattle("Level_1_9_0");
    player.Open("PlayScene");
    player.Wait(2);
    player.Press(KEY_ESCAPE);
    player.Tap("InGameSet/Canvas/Button (3)");
    player.Find("GameSave/Canvas/InputField").Get<InputField>().SetText("Talk");
    player.TapAndWait("GameSave/Canvas/Button (1)");
    CHECK(ManagerUI::Instance().LastTip() == Word("UI_WORD_TIPS_SAVELATER"));
    CHECK_FALSE(ManagerUI::Instance().IsHavePopUp());

    for (int line = 0; line < 2; ++line) player.TapAndWait("DialogLeft/Canvas/Button");
    CHECK(SaveFile::Exists("Talk"));
}

TEST_CASE("The texts of every story and battle are written, and fit their popups") {
    for (const GAME_LANGUAGE language : {GAME_LANGUAGE::English, GAME_LANGUAGE::ChineseSimple, GAME_LANGUAGE::French}) {
        const TestApplication application({}, {.IsFirst = false, .Language = language});
        Story& popUp = ManagerUI::Instance().StartPopUp<Story>();
        CampaignLevelEnter& battle = ManagerUI::Instance().StartPopUp<CampaignLevelEnter>();
        for (const CAMPAIGN_LINE line : ConfigCampaign::LIST_LINE) {
            for (const LevelConfig& level : ConfigCampaign::Instance().GetListLevel(line)) {
                if (level.LevelType == LEVEL_TYPE::Battle) {
                    battle.SetData(line, level.Index);
                    CheckTexts(battle.GetNode());
                    continue;
                }
                for (const StoryNode& page : ConfigCampaign::Instance().GetStoryConfig(line, level.Index).ListStory) {
                    for (const std::string& key : page.Word) {
                        CHECK_FALSE(HelperWord::GetInfoCampaignStory(key).ends_with(key));
                        popUp.SetText("Text (1)", HelperWord::GetInfoCampaignStory(key));
                        CheckTexts(popUp.GetNode());
                    }
                }
            }
        }
    }
}
