#include "core/ManagerGlobal.h"
#include "core/ManagerInput.h"
#include "core/ManagerUI.h"
#include "engine/Window.h"
#include "engine/draw/Pictures.h"
#include "engine/scene/Canvas.h"
#include "engine/templates/Templates.h"
#include "engine/widgets/Image.h"
#include "screens/TestApplication.h"
#include "ui/common/BaseButton.h"
#include "ui/common/Confirm.h"

namespace {

// A screen with a button at the left edge and a field, and nothing else that catches the pointer.
struct Desk : TestApplication {
    explicit Desk(const EngineOptions& options = {}) : TestApplication(options) {}

    static Node& Build() {
        Stage::Instance().RemoveScenes();
        return Templates::Instance().InstantiateText(
            "Canvas Canvas\n"
            "  ButtonSecond Button 0,500 80x60\n"
            "  TextField Field 0,800\n");
    }

    ManagerUI& UI = ManagerUI::Instance();
    ManagerInput& Listeners = ManagerInput::Instance();
    Node& Root = Build();
    BaseButton& Button = Root.Get<BaseButton>("Canvas/Button");
    std::string Calls;
};

struct WithConstantConfirm : BaseUISceneControl {
    WithConstantConfirm() { InitConstantPopUp({POPUP_NAME::SmallConfirm}); }
};

}  // namespace

TEST_CASE_FIXTURE(Desk, "Only the topmost popup can be touched, and a confirmation is gone when it calls back") {
    Button.OnClick = [&] { Calls += "ground "; };
    SmallConfirm& lower = UI.StartPopUp<SmallConfirm>();
    lower.SetData("?", [&] { Calls += "lower "; });
    SmallConfirm& upper = UI.StartPopUp<SmallConfirm>();
    upper.SetData("?", [&] { Calls += UI.GetPopUp(POPUP_NAME::SmallConfirm) == &lower ? "upper " : ""; });
    CHECK(lower.Zorder() == 102);
    CHECK(upper.Zorder() == 104);
    CHECK(Find("CanvasBlock").Get<Canvas>().Order() == 103);

    Click(Button.GetNode());
    Click(lower.Child("Button"));
    Press(KEY_ESCAPE);
    CHECK_FALSE(UI.IsHavePopUp());
    Click(Button.GetNode());
    CHECK(Calls == "upper ground ");
}

TEST_CASE_FIXTURE(Desk, "A constant popup is on the stack once, and answers when it opens again") {
    UI.SetUISceneControl(CreateView<WithConstantConfirm>());
    SmallConfirm& popUp = UI.StartPopUp<SmallConfirm>();
    popUp.SetData("?", [&] { Calls += "yes "; });
    UI.StartPopUp<SingleConfirm>();
    CHECK(&UI.StartPopUp<SmallConfirm>() == &popUp);

    Click(popUp.Child("Button"));
    CHECK_FALSE(UI.GetPopUp(POPUP_NAME::SmallConfirm));
    UI.StartPopUp<SmallConfirm>();
    Wait(0.3f);
    Click(popUp.Child("Button"));
    CHECK(Calls == "yes yes ");
}

TEST_CASE_FIXTURE(Desk, "A second quick click is a double click or nothing") {
    Button.OnClick = [&] { Calls += "click "; };
    Button.OnRightClick = [&] { Calls += "right "; };
    for (int i = 0; i < 2; ++i) Click(Button.GetNode());
    Wait(0.3f);
    Button.OnDoubleClick = [&] { Calls += "double "; };
    for (int i = 0; i < 3; ++i) Click(Button.GetNode());
    CHECK(Calls == "click click double click ");

    Calls.clear();
    Wait(0.3f);
    Button.SetInteractable(false);
    Click(Button.GetNode());
    Button.DoClick();
    Click(Button.GetNode(), Input::RIGHT);
    CHECK(Calls == "right ");
}

TEST_CASE_FIXTURE(Desk, "A double click does not go on to what takes the place of the clicked button") {
    const auto ask = [this](auto yes) -> SmallConfirm& {
        SmallConfirm& question = UI.StartPopUp<SmallConfirm>();
        question.SetData("?", yes);
        return question;
    };
    const SmallConfirm& first = ask([&] { ask([&] { Calls += "second"; }); });
    const Vector2 place = first.Child("Button").WorldRect().Centre();
    for (int i = 0; i < 2; ++i) Click(place);
    CHECK(Calls.empty());
    Wait(0.3f);
    Click(place);
    CHECK(Calls == "second");
}

TEST_CASE_FIXTURE(Desk, "A switch that is on looks it, locked or not") {
    BaseButton& toggle = Templates::Instance()
                             .InstantiateText("Canvas Canvas\n  Toggle Switch 0,300\n")
                             .Get<BaseButton>("Canvas/Switch");
    toggle.SetInteractable(false);
    toggle.SetSwitch(true);
    CHECK(toggle.GetNode().Get<Image>().GetSprite() == Pictures::Instance().Skin("Toggle_Chosen"));
}

TEST_CASE_FIXTURE(Desk, "A hover box comes after a rest, stays on the screen and goes with its button") {
    Button.OnAddMouseOverInfo("A text that is far wider than the button", UI_DIRECTION::Top);
    MoveTo(Button.GetNode());
    Wait(0.25f);
    CHECK(UI.CanvasHolder().Children().empty());
    Wait(0.1f);
    const Rect box = Find("NodeInfo/Image").WorldRect();
    CHECK(box.Min.x == doctest::Approx(10));
    CHECK(box.Min.y == doctest::Approx(Button.GetNode().WorldRect().Max.y + 10));

    Root.Destroy();
    UI.StartTips("short");
    UI.StartTips("kept", true);
    Wait(1.1f);
    CHECK(UI.CanvasHolder().Children().size() == 1);
}

TEST_CASE("A finger that stays to read a button's box does not click it, and the mouse does") {
    for (const bool isTouch : {true, false}) {
        Desk desk({.IsTouch = isTouch});
        desk.Button.OnClick = [&] { desk.Calls += "click "; };
        const auto hold = [&](float seconds) {
            desk.MoveTo(desk.Button.GetNode());
            desk.SetButton(Input::LEFT, true);
            desk.Wait(seconds);
            desk.SetButton(Input::LEFT, false);
            desk.Wait(0.3f);
        };
        hold(1.2f);  // nothing to read
        CHECK(desk.Calls == "click ");
        desk.Button.OnAddMouseOverInfo("What it does", UI_DIRECTION::Top);
        hold(0.6f);
        CHECK(desk.Calls == "click click ");
        hold(1.2f);
        CHECK(desk.Calls == (isTouch ? "click click " : "click click click "));
        if (isTouch) CHECK(desk.UI.CanvasHolder().Children().empty());
    }
}

TEST_CASE_FIXTURE(Desk, "What floats over the screen is wholly on it, off its button and off the tip") {
    const Rect screen = Rect{{}, Window::Instance().Size()}.Grown(1, 1);
    const auto isOnScreen = [&](const Rect& box) { return screen.Contains(box.Min) && screen.Contains(box.Max); };
    for (const Vector2 place : {Vector2{60, 40}, {1220, 40}, {1220, 680}, {640, 360}}) {
        for (const UI_DIRECTION side :
             {UI_DIRECTION::Top, UI_DIRECTION::Left, UI_DIRECTION::Right, UI_DIRECTION::Bottom}) {
            Button.GetNode().SetWorldPosition({place.x, place.y, 0});
            Button.OnAddMouseOverInfo("A title", "And a text that is far wider than the button", side);
            MoveTo(Button.GetNode());
            Wait(0.4f);
            UI.StartTips("No.");
            const Rect box = Find("NodeInfoTitle/Image").WorldRect(), tip = Find("NodeTip").WorldRect();
            CHECK((isOnScreen(box) && isOnScreen(tip)));
            CHECK_FALSE(box.Overlaps(Button.GetNode().WorldRect()));
            CHECK_FALSE(box.Overlaps(tip.Grown(-1, -1)));
            MoveTo(Vector2{300, 700});
            Wait(1.1f);
        }
    }
}

TEST_CASE_FIXTURE(Desk, "A tip can be read to its end, in every script, and no other lies on it") {
    const auto shown = [&] { return UI.CanvasHolder().Children().size(); };
    for (const char* sentence : {"Recruits act from your next turn on.", "新招募的单位从你的下回合起可以行动。"}) {
        UI.StartTips(sentence);
        Wait(0.2f);
        for (const char* text : {"No.", "No.", "Nor that."}) UI.StartTips(text);
        Wait(0.1f);
        REQUIRE(shown() == 3);  // the same text once
        for (const auto& tip : UI.CanvasHolder().Children())
            for (const auto& other : UI.CanvasHolder().Children())
                CHECK((tip == other || !tip->WorldRect().Grown(-1, -1).Overlaps(other->WorldRect())));
        Wait(1.5f);
        CHECK(shown() == 1);
        Wait(3);
        CHECK(shown() == 0);
    }
}

TEST_CASE_FIXTURE(Desk, "A tip that has been read gives way to a question, and not to what opens by itself") {
    const auto isLeft = [&](float secondsSeen, auto open) {
        for (const char* text : {"Too close to hit.", "Acts from your next turn on."}) UI.StartTips(text);
        Wait(secondsSeen);
        open();
        Wait(0.1f);
        return !UI.CanvasHolder().Children().empty();
    };
    CHECK_FALSE(isLeft(1.2f, [&] { UI.StartPopUp<SmallConfirm>(); }));
    CHECK(isLeft(1.2f, [&] { UI.Announce<SmallConfirm>(); }));
    REQUIRE(isLeft(0.3f, [&] { UI.StartPopUp<SmallConfirm>(); }));
    const Rect question = UI.OpenPopUps().back()->Child("Window").WorldRect().Grown(-1, -1);
    for (const auto& tip : UI.CanvasHolder().Children()) CHECK_FALSE(tip->WorldRect().Overlaps(question));
}

TEST_CASE_FIXTURE(Desk, "A press goes on to those listeners only that took its start") {
    for (const char name : {'a', 'b'}) {
        Listeners.AddTouchListener(
            {name},
            [this, name](const TouchParams& touch) {
                if (touch.EventType <= TOUCH_EVENT_TYPE::End)
                    Calls += {name, "SME"[static_cast<int>(touch.EventType)], ' '};
                return (name == 'a') == touch.OnUI;
            },
            Root);
    }
    Click({600, 300});
    Click(Button.GetNode());
    Root.Destroy();
    Click({600, 300});
    CHECK(Calls == "bS aS bE bS aS aE ");
}

TEST_CASE_FIXTURE(Desk, "Shortcuts rest while the player types, and while anyone keeps them off") {
    Listeners.AddKeyBoardListener('z', [&] { Calls += 'z'; }, false, Root);
    Click(Root.Child("Canvas/Field"));
    Press('z');
    Click({600, 300});

    Owner turn, popUp;
    Listeners.SetKeyBoardActive(turn, false);
    Listeners.SetKeyBoardActive(popUp, false);
    Listeners.SetKeyBoardActive(turn, true);
    Press('z');
    CHECK(Calls == "");
    popUp.ExpireHandles();
    Press('z');
    CHECK(Calls == "z");
}

TEST_CASE("With fingers no key is read, and the end of a touch is where the finger was") {
    Desk desk({.IsTouch = true});
    Vector2 end;
    desk.Listeners.AddTouchListener(
        "map",
        [&](const TouchParams& touch) {
            if (touch.EventType == TOUCH_EVENT_TYPE::End) end = touch.Position.at(0);
            return true;
        },
        desk.Root);
    desk.Drag({600, 300}, {700, 300});
    CHECK(end.x == doctest::Approx(700).epsilon(0.01));

    SingleConfirm& popUp = desk.UI.StartPopUp<SingleConfirm>();
    desk.Press(KEY_ESCAPE);
    REQUIRE(desk.UI.IsHavePopUp());
    desk.Click(popUp.Child("Button"));
    CHECK_FALSE(desk.UI.IsHavePopUp());
}

TEST_CASE_FIXTURE(Desk, "Frame callbacks keep their place, and one that is removed on the way is not called") {
    ManagerGlobal& global = ManagerGlobal::Instance();
    for (const char name : {'a', 'b', 'c'}) global.AddUpdate({name}, [this, name](float) { Calls += name; }, Root);
    global.AddUpdate(
        "a",
        [&](float) {
            global.RemoveUpdate("a");
            global.RemoveUpdate("b");
            Calls += 'A';
        },
        Root);
    Wait(2 * FRAME);
    CHECK(Calls == "Acc");
}
