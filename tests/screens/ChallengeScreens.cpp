#include "ExpectedLog.h"
#include "core/ConfigWord.h"
#include "core/HelperWord.h"
#include "core/ManagerInput.h"
#include "core/ManagerUI.h"
#include "engine/templates/Templates.h"
#include "engine/templates/TextCheck.h"
#include "engine/widgets/Text.h"
#include "game/GameManagerAnimation.h"
#include "game/MyGameManager.h"
#include "game/SaveGame.h"
#include "map/MapGame.h"
#include "objects/BasePlayerObject.h"
#include "objects/BaseUnit.h"
#include "progress/ConfigChallenge.h"
#include "progress/GameControlModeChallenge.h"
#include "screens/TestApplication.h"
#include "ui/common/BaseButton.h"
#include "ui/common/SaveInfo.h"

namespace {

struct Challenger : TestApplication {
    static GameControlModeChallenge& Game() { return static_cast<GameControlModeChallenge&>(CurrentGame()); }

    // Confirms whichever pick is open, until the wave starts.
    void ConfirmPicks() {
        while (Game().GetDuePick()) {
            const ChallengeRun before = Game().Run();
            const CHALLENGE_PICK kind = *Game().GetDuePick();
            CheckTexts(UI.PopUpLayer());
            Click(UI.PopUpLayer().Search("Panel")->Parent()->Child("Button"));
            Wait(0.6f);
            REQUIRE(Game().Run().Picks.at(kind).Made == before.Picks.at(kind).Made + 1);
        }
    }

    void EndTurn() {
        Tap("ButtonNextTurn");
        Tap("SmallConfirm/Canvas/Button");
        Wait(2);
    }

    void ClearStage() {
        for (int small = 0; small < 3; ++small) {
            for (BaseUnit* enemy : CurrentMap().GetPlayerUnitList(1)) Game().Action.RemoveUnit(*enemy);
            Wait(1);
            Game().EndHumanTurn();
            Wait(2);
        }
    }

    ManagerUI& UI = ManagerUI::Instance();
};

}  // namespace

TEST_CASE_FIXTURE(Challenger, "A star buys re-rolls, and a challenge that is left at a pick goes on at that pick") {
    Open("ChallengeScene");
    ManagerLocalData::Instance().AddExpToHeroChallenge(5);
    CHECK_FALSE(Find("CanvasBase/Image (1)/Button").Get<BaseButton>().IsInteractable());
    Tap("CanvasBase/Image (1)/Image (5)/Button");
    Tap("Button_Production_1 (0)");
    for (int i = 0; i < 2; ++i) Tap("ChallengeUpgrade/Canvas/Button (1)");
    CHECK(UI.LastTip() == Word("UI_WORD_HERECHALLENGE_TIP_NOUPGRADEPOINT"));
    Tap("ChallengeUpgrade/Canvas/Button (3)");
    Tap("CanvasBase/Image (1)/Image (4)/Button");
    Tap("CanvasBase/Image (1)/Button (1)");
    Wait(5);
    CHECK(CurrentSetting().Difficulty == GAME_DIFFICULTY::Hard);

    Click(Find("ButtonObjectCard (1)"), Input::RIGHT);
    Wait(0.3f);
    CHECK(UI.GetPopUp(POPUP_NAME::Encyclopedia));
    Press(KEY_ESCAPE);
    Tap("ButtonObjectCard (1)");
    for (int i = 0; i < 3; ++i) Tap("HeroChallengeUnit/Canvas/Image/Button (1)");
    CHECK(UI.LastTip() == Word("UI_WORD_HERECHALLENGE_TIP_NORESET"));
    const std::string hero = Game().Run().Picks.at(CHALLENGE_PICK::Unit).Offer[1];
    ConfirmPicks();
    CHECK(CurrentMap().GetPlayerUnitList(0).front()->Info().UnitType == hero);

    ClearStage();
    const CHALLENGE_PICK due = Game().GetDuePick().value();
    const std::vector<std::string> offer = Game().Run().Picks.at(due).Offer;
    const int turn = Game().Turn();
    Press(KEY_ESCAPE);
    CHECK_FALSE(UI.IsHavePopUp());
    EndTurn();
    CHECK(UI.GetPopUp(POPUP_NAME::HeroChallengeItem));
    CHECK(Game().Turn() == turn + 1);
    for (int i = 0; i < 2; ++i) Press(KEY_ESCAPE);
    Tap("InGameSet/Canvas/Button (6)");
    Tap("SmallConfirm/Canvas/Button");
    Wait(6);
    Tap("Button_L5");
    Wait(3);
    Tap("CanvasBase/Image (1)/Button");
    Wait(5);
    CHECK(Game().Run().Picks.at(due).Offer == offer);
    ConfirmPicks();
    CHECK(Game().Run().BigIndex == 1);
}

TEST_CASE_FIXTURE(
    Challenger,
    "A challenge that is left while a move is still being shown is saved with it, by the window's button too") {
    Open("ChallengeScene");
    Tap("CanvasBase/Image (1)/Button (1)");
    Wait(5);
    ConfirmPicks();
    const std::string save = MyGameManager::AutoSaveName(GAME_TYPE::HeroChallenge);
    BasePlayerObject& person = Game().Player.GetHumanPlayerObject();
    const auto leaveDuringMove = [&](const auto& leave) {
        const int gold = person.GetResource(GAME_RESOURCE::Gold);
        GameManagerAnimation::Instance().AddInterval(9);
        GameManagerAnimation::Instance().AddNoSkip([&person] { person.AddResource(GAME_RESOURCE::Gold, 5000); });
        leave();
        CHECK(person.GetResource(GAME_RESOURCE::Gold) == gold + 5000);
        CHECK(SaveFile::Read(save) == MyGameManager::Instance().GetDataVariable());
    };
    leaveDuringMove([this] {
        Press(KEY_ESCAPE);
        CHECK(Find("InGameSet/Canvas/Panel/TextBattle").Get<Text>().GetText() == "Stage 1 · Wave I");
        Tap("InGameSet/Canvas/Button (6)");
    });
    CHECK(GetFileSaveInfo(save).Battle == "Stage 1 · Wave I");
    leaveDuringMove([this] { CloseWindow(); });  // while the menu still asks

    const std::optional<GameDataVariable> own = SaveFile::Read(save);
    Game().EndHumanTurn();
    CloseWindow();
    CHECK(SaveFile::Read(save) == own);
}

TEST_CASE_FIXTURE(Challenger,
                  "Leaving a challenge warns of what will be lost in its enemies' turn, or if it cannot be saved") {
    Open("ChallengeScene");
    Tap("CanvasBase/Image (1)/Button (1)");
    Wait(5);
    ConfirmPicks();
    const auto askToLeave = [this] {
        if (!UI.GetPopUp(POPUP_NAME::InGameSet)) Press(KEY_ESCAPE);
        Tap("InGameSet/Canvas/Button (6)");
        return Find("SmallConfirm/Canvas/Text (1)").Get<Text>().GetText();
    };
    CHECK(askToLeave() == Word("UI_WORD_CONFIRM_BACK_TO_MAIN_CHALLENGE"));
    Tap("SmallConfirm/Canvas/Button (1)");

    const ExpectedLog log{"could not be written"};
    const std::string save = SaveFile::PathOf(MyGameManager::AutoSaveName(GAME_TYPE::HeroChallenge));
    REQUIRE(UserFolder::Delete(save));
    REQUIRE(UserFolder::CreateFolder(save + "/in the way"));
    CHECK(askToLeave() == Word("UI_WORD_CONFIRM_BACK_TO_MAIN"));
    Tap("SmallConfirm/Canvas/Button (1)");

    Game().EndHumanTurn();
    REQUIRE(Game().IsAITurn());
    CHECK(askToLeave() == Word("UI_WORD_CONFIRM_BACK_TO_MAIN"));
}

TEST_CASE_FIXTURE(Challenger, "Restarting asks first, and a saved army goes on through its last stages to the win") {
    const std::string save = MyGameManager::AutoSaveName(GAME_TYPE::UnitChallenge);
    Open("ChallengeScene");
    Tap("CanvasBase/Image (2)/Button (1)");
    Wait(5);
    ConfirmPicks();
    GameDataVariable nearEnd = SaveFile::Read(save).value();
    nearEnd.DataControl.DataUnitChallenge->BigIndex = 18;
    REQUIRE(SaveFile::Write(save, nearEnd));

    Open("ChallengeScene");
    Tap("CanvasBase/Image (2)/Button (1)");
    Tap("SmallConfirm/Canvas/Button (1)");
    Tap("CanvasBase/Image (2)/Button");
    Wait(5);
    ClearStage();
    ConfirmPicks();
    ClearStage();
    Wait(2);
    Tap("WinPage/Canvas/Button (1)");  // stays to look around
    CHECK_FALSE(UI.IsHavePopUp());
    Tap("SideButton/Canvas/ButtonMenu");
    Tap("InGameSet/Canvas/Button (5)");
    Tap("SmallConfirm/Canvas/Button");
    CHECK(UI.GetPopUp(POPUP_NAME::WinPage));

    Open("ChallengeScene");
    Tap("CanvasBase/Image (2)/Button");
    Wait(5);
    CHECK(UI.GetPopUp(POPUP_NAME::WinPage));
    CHECK(ManagerLocalData::Instance().UnitChallengeData().Exp == 2);
}

TEST_CASE("The names of all squads, and the longest descriptions, those of items and magic, fit into a pick") {
    for (const GAME_LANGUAGE language : {GAME_LANGUAGE::ChineseSimple, GAME_LANGUAGE::English, GAME_LANGUAGE::French}) {
        TestApplication application({}, {.IsFirst = false, .Language = language});
        Node& popUp = Templates::Instance().Instantiate("UI/PopUp/ScenePlay/HeroChallengeItem");
        const auto show = [&popUp](const std::string& description) {
            popUp.Get<Text>("Canvas/Image/Image/Text (1)").SetText(description);
            CheckTexts(popUp);
        };
        for (const auto& [item, row] : ConfigItem::Instance().GetDicItem()) show(HelperWord::GetInfoItem(item));
        for (const auto& [level, pool] : ConfigChallenge::DIC_WAVE_MAGIC) {
            for (const SPELL_MAGIC magic : pool) show(HelperWord::GetInfoSpell(magic, 0, true));
        }

        Node& squads = Templates::Instance().Instantiate("UI/PopUp/ScenePlay/HeroChallengeUnit");
        for (const auto& [level, pool] : ConfigUnitChallenge::DIC_ALL_UNIT_SELF) {
            for (const std::string& unitType : pool) {
                squads.Get<Text>("Canvas/Image/Panel/ButtonObjectCard (0)/Text")
                    .SetText(Word("UI_WORD_UNITCHALLENGE_SQUAD", HelperWord::GetNameUnit(unitType), 4));
                CheckTexts(squads);
            }
        }
    }
}
