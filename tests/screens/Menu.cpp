#include "core/ConfigWord.h"
#include "core/ManagerUI.h"
#include "core/SceneBase.h"
#include "engine/widgets/Text.h"
#include "screens/TestApplication.h"

namespace {

const std::string ROWS = "Setting/Canvas/Scroll View/Viewport/Content/";

LocalSetting AfterRestart() {
    ManagerLocalData::Instance().Init();
    return ManagerLocalData::Instance().GetLocalSetting();
}

}  // namespace

TEST_CASE("The first start leads to the menu and offers the tutorial, once") {
    TestApplication game({}, {.IsFirst = true});
    CHECK(UserFolder::Exists("/Map/B"));
    game.Wait(1.4f);
    CHECK(ManagerScene::Instance().CurrentSceneName == "StartScene");
    game.Wait(2.3f);
    CHECK(ManagerScene::Instance().CurrentSceneName == "MainScene");
    REQUIRE(ManagerUI::Instance().GetPopUp(POPUP_NAME::SmallConfirm));

    game.Tap("SmallConfirm/Canvas/Button (1)");
    CHECK_FALSE(AfterRestart().IsFirst);
    game.Open("MainScene");
    CHECK_FALSE(ManagerUI::Instance().IsHavePopUp());
    game.Tap("Button_R5");
    CHECK(Input::Instance().IsQuitRequested);
}

TEST_CASE("The tutorial starts from the offer and from its button, and ticks off a goal that is reached") {
    for (const bool isFirst : {true, false}) {
        TestApplication game({}, {.IsFirst = isFirst});
        game.Wait(5);
        game.Tap(isFirst ? "SmallConfirm/Canvas/Button" : "Button_L6");
        game.Wait(6);
        REQUIRE(ManagerScene::Instance().CurrentSceneName == "PlayScene");

        const Node& tick = game.Find("QuestPage/Canvas/Panel (1)/Panel/Image (1)/Image (1)");
        CHECK_FALSE(tick.IsActiveInScene());
        CurrentGame().EndHumanTurn();
        CHECK(tick.IsActiveInScene());
    }
}

TEST_CASE("A save that was written in the moment of victory opens on the win page") {
    TestApplication game;
    game.Open("PlayScene");
    GameDataVariable save = MyGameManager::Instance().GetDataVariable();
    save.DataControl.DataNormal.IsWin = true;
    game.Open("MainScene");

    ChooseSavedGame(std::move(save), false);
    game.Open("PlayScene");
    CHECK(ManagerUI::Instance().GetPopUp(POPUP_NAME::WinPage));
}

TEST_CASE("The button under the pointer stands out, away from the middle") {
    TestApplication game({.Size = {1920, 1080}});
    game.Open("MainScene");
    const Node& button = game.Find("Button_L2");
    game.MoveTo(button);
    game.Wait(0.2f);
    CHECK(button.WorldRect().Min.x == doctest::Approx(50));
    game.MoveTo(game.Find("Button_R2"));
    game.Wait(0.2f);
    CHECK(button.WorldRect().Min.x == doctest::Approx(70));
    CHECK(game.Find("Button_R2").WorldRect().Min.x == doctest::Approx(1500));
}

TEST_CASE("The credits open behind the curtain, which lets no second change through") {
    TestApplication game;
    game.Open("MainScene");
    game.Click(game.Find("Button_R4"));
    CHECK_FALSE(ManagerScene::Instance().LoadScene("MainScene"));
    CHECK(ManagerScene::Instance().CurrentSceneName == "CreditScene");
    game.Wait(1);
    CHECK_FALSE(Stage::Instance().Search("Button_R4"));

    game.Tap("ButtonBack");
    CHECK(ManagerScene::Instance().CurrentSceneName == "MainScene");
    game.Wait(1);
    CHECK_FALSE(ManagerScene::Instance().LoadScene("NoSuchScene"));
    CHECK(ManagerUI::Instance().LastTip() == Word("UI_WORD_TIPS_NOT_AVAILABLE"));
}

TEST_CASE("Settings are stored only by their main button, and leave the rest of the record alone") {
    TestApplication game;
    game.Open("MainScene");
    game.Tap("Button_R1");
    game.Tap(ROWS + "Image (7)/Button");
    game.Click(game.Find("Setting/Canvas/Image (2)/Slider").WorldRect().At({0.25f, 0.5f}));

    SUBCASE("closed") {
        game.Press(KEY_ESCAPE);
        CHECK(AfterRestart().Advisor);
        CHECK(AfterRestart().Muisc == 0.5f);
    }
    SUBCASE("saved") {
        LocalSetting meanwhile = ManagerLocalData::Instance().GetLocalSetting();
        meanwhile.Account = "ada";
        ManagerLocalData::Instance().SetLocalSetting(meanwhile);
        game.Tap("Setting/Canvas/Button1");
        CHECK_FALSE(AfterRestart().Advisor);
        CHECK(AfterRestart().Muisc == doctest::Approx(0.25).epsilon(0.01));
        CHECK(AfterRestart().Account == "ada");
    }
    CHECK_FALSE(ManagerUI::Instance().IsHavePopUp());
}

TEST_CASE("A new language brings the menu back in that language") {
    TestApplication game;
    game.Open("MainScene");
    game.Tap("Button_R1");
    game.Tap(ROWS + "Image (4)/Button");
    game.Tap("Setting/Canvas/Button1");
    CHECK(game.Find("Button_R1").Get<Text>("Text").GetText() == "设置");
    CHECK(AfterRestart().Language == GAME_LANGUAGE::ChineseSimple);
}
