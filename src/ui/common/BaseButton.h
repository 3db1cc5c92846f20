#pragma once

#include <functional>
#include <string>
#include <vector>

#include "core/PopUpName.h"
#include "engine/Input.h"
#include "engine/widgets/Button.h"

class BaseViewObject;
class NodeInfo;

enum class UI_DIRECTION { Top, Left, Right, Bottom };

// Every button of the game: templates make one wherever they say `button`. To the click it adds its sound,
// the double and the right click, and the box that appears when the pointer rests on it. A finger that stays to read
// the box does not click.
class BaseButton : public Button {
public:
    explicit BaseButton(Node& node);

    void OnAddMouseOverInfo(const std::string& text, UI_DIRECTION direction);
    void OnAddMouseOverInfo(const std::string& title, const std::string& content, UI_DIRECTION direction);
    void SetUpTempInfoNode(NodeInfo& box, UI_DIRECTION direction) const;
    void CleanInfo();
    // Builds the box anew if it is open.
    void UpdateInfo();

    // For a `Toggle`: its look, and the word for on or off beside the knob.
    void SetSwitch(bool isOn);

    // For keyboard shortcuts: no sound, no double click, and nothing while hidden or not interactable.
    void DoClick();
    // Whether a tap there is the second of a double click, for whatever may lie there once the button has gone.
    static bool IsDoubleClickAt(Vector2 pixel);
    // The key does `DoClick` whenever the pointer could click there, and closes the topmost popup if that is one of
    // `closes`, which the button opens over itself. Its child "Key" shows it, or else its hover box names it; neither
    // does without a keyboard.
    void SetKey(KeyCode key, std::vector<POPUP_NAME> closes = {});

    bool OnPress(Vector2 position) override;
    void OnPointerEnter() override;
    void OnPointerExit() override;
    bool OnRightButton() override;
    void OnUpdate(float dt) override;
    void OnDisable() override;

    std::function<void()> OnDoubleClick;
    std::function<void()> OnRightClick;
    std::function<void()> OnPointEnter;
    std::function<void()> OnPointExit;
    // Builds and places the hover box, below `ManagerUI::CanvasHolder`; it may answer null.
    std::function<BaseViewObject*()> MouseOverFunc;
    std::string ClickSound = "UI/Sound_UI_ButtonClick";  // empty for none

private:
    void Click() override;
    void ShowInfo();

    float m_WaitTime = 0;    // since the pointer came
    bool m_OnEnter = false;  // the pointer is on it and the box is still to come
    Handle<Node> m_Box;
    std::string m_KeyHint;
};
