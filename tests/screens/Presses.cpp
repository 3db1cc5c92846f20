#include <tuple>

#include "core/ManagerUI.h"
#include "core/SceneBase.h"
#include "editor/TriggerInfo.h"
#include "engine/base/Format.h"
#include "engine/templates/Templates.h"
#include "events/GameEventDisplayInfo.h"
#include "game/PlayScreen.h"
#include "playtest/TestGame.h"
#include "screens/TestApplication.h"
#include "ui/common/Confirm.h"
#include "ui/play/UIScenePlay.h"

namespace {

constexpr RowCol CASTLE{4, 4};
constexpr RowCol KNIGHT{5, 6};
constexpr RowCol ENEMY{5, 7};

// Blue's first turn, in which a knight stands beside an enemy.
class Hand : public TestApplication {
public:
    explicit Hand(const EngineOptions& options = {}) : TestApplication(options) {
        EditorDataVariable map = TestGame::Plain();
        TestGame::AddCastle(map, CASTLE, PLAYER_COLOR::Blue);
        map.DataMap[KNIGHT].Unit = {.UnitType = "Knight", .Color = PLAYER_COLOR::Blue};
        map.DataMap[ENEMY].Unit = {.UnitType = "Warrior", .Color = PLAYER_COLOR::Red};
        MyGameManager::Instance().SetEditorData(std::move(map));
        MyGameManager::Instance().SetStartMode(START_MODE::MapFile);
        Open("PlayScene");
        Wait(2);
        CurrentPlayUI().SetToMapPosition(KNIGHT);
    }

    static Vector2 PixelOf(RowCol cell) { return CurrentPlayUI().ScreenPositionOf(cell); }
    static BaseUnit* UnitAt(RowCol cell) { return CurrentMap().GetUnitInRowCol(cell); }
    static void Speak(const std::function<void()>& done = [] {}) {
        PlayScreen::Current().AddDialog({"Knight", PLAYER_COLOR::Blue, {{GAME_LANGUAGE::English, "Halt!"}}}, done);
    }
    static bool Shows(const std::string& path) {
        const Node* node = Stage::Instance().Search(path);
        return node && node->IsActiveInScene();
    }
};

}  // namespace

TEST_CASE("What opens by itself takes no press in its first half second, and the next line takes one at once") {
    Hand hand;
    PlayScreen& screen = PlayScreen::Current();
    const GameEventDisplayInfo question{.Title = "?", .ListSelect = {{.Word = "Yes"}}};
    const std::pair<const char*, std::function<void()>> covers[] = {
        {"DialogLeft", [] { Hand::Speak(); }},
        {"RewardItem", [&] { screen.OpenRewardItem(0, "Sword1"); }},
        {"GameEvent", [&] { screen.OpenGameEvent("Common", question, {}); }},
        {"Introduction", [&] { screen.AddIntroduction({.DicWord = {{GAME_LANGUAGE::English, "Once"}}}, [] {}); }},
    };
    for (const auto& [name, open] : covers) {
        INFO(name);
        open();
        const std::string button = Format("{0}/Canvas/Button", name);
        hand.Wait(0.4f);
        hand.Click(hand.Find(button));
        hand.Press(KEY_ESCAPE);
        CHECK(hand.Shows(button));
        CHECK_FALSE(hand.Shows("InGameSet"));
        hand.Wait(0.1f);
        hand.Click(hand.Find(button));
        CHECK_FALSE(hand.Shows(button));
        hand.Wait(0.3f);
    }

    bool isDone = false;
    hand.Speak([&] { hand.Speak([&] { isDone = true; }); });
    for (const float pause : {0.6f, 0.3f}) {
        hand.Wait(pause);
        hand.Click(hand.Find("DialogLeft/Canvas"));
    }
    CHECK(isDone);

    ManagerUI& ui = ManagerUI::Instance();
    SingleConfirm& popUp = ui.StartPopUp<SingleConfirm>();
    hand.Speak();
    hand.Click(popUp.Child("Button"));
    CHECK_FALSE(ui.IsHavePopUp());
    hand.Wait(0.3f);
    hand.Click(hand.Find("DialogLeft/Canvas"));
    CHECK(hand.Shows("DialogLeft/Canvas"));
}

TEST_CASE("What opens by itself behind something else has its half second from the moment in which it is seen") {
    Hand hand;
    for (const char* item : {"Sword1", "Sword2"}) PlayScreen::Current().OpenRewardItem(0, item);
    hand.Speak();
    const auto left = [&] { return ManagerUI::Instance().OpenPopUps().size() + hand.Shows("DialogLeft/Canvas"); };
    for (const char* button : {"RewardItem/Canvas/Button", "RewardItem/Canvas/Button", "DialogLeft/Canvas/Button"}) {
        const std::size_t before = left();
        for (const bool isSeenLongEnough : {false, true}) {
            hand.Wait(0.3f);
            hand.Click(hand.Find(button));
            CHECK(left() == before - isSeenLongEnough);
        }
    }
}

TEST_CASE("Behind a popup, a speech or the curtain no key acts, but the map can be looked at behind a popup") {
    Hand hand;
    hand.Click(hand.PixelOf(KNIGHT));
    const auto state = [&] {
        const GameControlStage& stage = CurrentGame().Stage;
        return std::tuple(stage.CurrentTarget(), stage.SpellInUse(), hand.UnitAt(KNIGHT)->CanUse(),
                          hand.PixelOf(KNIGHT).x, hand.PixelOf(KNIGHT).y, ManagerUI::Instance().OpenPopUps());
    };
    const auto keysThatAct = [&] {
        std::string keys;
        for (char key = ' '; key <= 'z'; ++key) {
            const auto before = state();
            hand.Press(key);
            if (state() != before) keys += key;
        }
        return keys;
    };
    SceneBase& scene = *ManagerScene::Instance().CurrentScene();
    const std::tuple<std::string, std::function<void()>, std::function<void()>> covers[] = {
        {"adsw", [] { ManagerUI::Instance().StartPopUp<SingleConfirm>(); }, [] { ManagerUI::Instance().ClosePopUp(); }},
        {"", [] { Hand::Speak(); }, [&] { hand.Tap("DialogLeft/Canvas"); }},
        {"b", [&] { hand.Press('b'), Hand::Speak(); }, [&] { hand.Tap("DialogLeft/Canvas"); }},  // closes its sheet
        {"", [&] { scene.PrepareScene(); },
         [&] {
             hand.Press(KEY_ESCAPE);
             CHECK_FALSE(ManagerUI::Instance().IsHavePopUp());
             scene.OnAnimationSceneStart();
         }},
    };
    for (const auto& [keys, cover, uncover] : covers) {
        cover();
        CHECK(keysThatAct() == keys);
        uncover();
        hand.Wait(0.5f);
    }
    CHECK(keysThatAct() != "adsw");
}

TEST_CASE("A press on the map gives no order once something has opened over it") {
    for (const bool isTouch : {false, true}) {
        Hand hand({.IsTouch = isTouch});
        const int button = isTouch ? Input::LEFT : Input::RIGHT;
        const BaseUnit& enemy = *hand.UnitAt(ENEMY);
        const int health = enemy.GetCurrentHealth();
        for (const bool isInterrupted : {true, false}) {
            hand.Click(hand.PixelOf(KNIGHT));
            hand.Wait(0.3f);
            hand.MoveTo(hand.PixelOf(ENEMY));
            hand.SetButton(button, true);
            if (isInterrupted) hand.Speak();
            hand.SetButton(button, false);
            hand.Wait(1);
            CHECK((enemy.GetCurrentHealth() == health) == isInterrupted);
            if (isInterrupted) hand.Tap("DialogLeft/Canvas");
        }
    }
}

TEST_CASE("A drag of the map goes on when a button appears where it began, and ends when somebody speaks") {
    for (const bool isTouch : {false, true}) {
        Hand hand({.IsTouch = isTouch});
        const Vector2 start{600, 300};
        const auto drag = [&](Vector2 to) {
            const Vector2 before = hand.PixelOf(KNIGHT);
            hand.MoveTo(to);
            return (hand.PixelOf(KNIGHT) - before).Length() > 5;
        };
        hand.MoveTo(start);
        hand.SetButton(Input::LEFT, true);
        CHECK(drag(start + Vector2{0, 20}));
        Templates::Instance().InstantiateText("Canvas Canvas\n  ButtonMain Button 800,560 200x120\n");
        REQUIRE(Stage::Instance().HitTest(start));
        CHECK(drag(start + Vector2{0, 40}));
        hand.Speak();
        hand.MoveTo(start + Vector2{0, 45});
        CHECK_FALSE(drag(start));
        hand.SetButton(Input::LEFT, false);
    }
}

TEST_CASE("A card is played where the finger that drags it lets go, wherever another one is") {
    Hand hand({.IsTouch = true});
    constexpr RowCol GOAL{4, 5}, OTHER{5, 4};
    hand.Tap("Node1/Button");
    hand.SetFinger(0, hand.Find("UnitRecruit/Canvas/Panel (1)/Panel/Node (0)").WorldRect().Centre());
    hand.Wait();
    hand.SetFinger(0, hand.PixelOf(GOAL));
    hand.SetFinger(1, hand.PixelOf(OTHER));
    hand.Wait();
    for (const int finger : {0, 1}) {
        hand.SetFinger(finger, {});
        hand.Wait(0.5f);
    }
    CHECK(hand.UnitAt(GOAL));
    CHECK_FALSE(hand.UnitAt(OTHER));
}
