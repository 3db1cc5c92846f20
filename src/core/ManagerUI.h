#pragma once

#include <functional>
#include <string>
#include <vector>

#include "core/PopUpName.h"
#include "engine/base/BaseSingleton.h"
#include "engine/base/Handle.h"

class BaseUI;
class BaseUIPopUp;
class BaseUISceneControl;
class Node;

// The stack of open popups, and the short tips. The screens tell it how to build both;
// without them no popup ever opens and a tip is only remembered.
class ManagerUI : public BaseSingleton<ManagerUI> {
public:
    // Nothing reads these: what lies over the scene goes by the order of its canvas.
    static constexpr float ZORDER_SCENE_VIEW = -8000;
    static constexpr float ZORDER_POPUP = -9000;

    ManagerUI();

    // Null if there is no such popup; a tip says so. A constant popup that is open already comes to the top.
    BaseUIPopUp* StartPopUp(POPUP_NAME name);
    // For screens, which know the class: `StartPopUp<SmallConfirm>().SetData(...)`.
    template <class T>
    T& StartPopUp() {
        return static_cast<T&>(*StartPopUp(T::NAME));
    }
    // Closes it if it is open, and answers null then.
    BaseUIPopUp* TogglePopUp(POPUP_NAME name);
    // The topmost; the topmost of that name; that very one.
    void ClosePopUp();
    void ClosePopUp(POPUP_NAME name);
    void ClosePopUp(BaseUIPopUp& popUp);
    // The lowest of that name.
    BaseUIPopUp* GetPopUp(POPUP_NAME name) const;
    bool IsHavePopUp() const;
    // The topmost last.
    std::vector<BaseUIPopUp*> OpenPopUps() const;
    void OnEsc();
    // Forgets the scene's panels, and takes popups and hover boxes away.
    void CleanAll();
    // For what opens by itself, a popup or whatever else covers the screen: it takes no press, Escape included, in the
    // first half second in which it is seen. That press was meant for what lay over or under it.
    void Announce(BaseUI& newcomer);
    // The same as `StartPopUp`, but tips stay.
    BaseUIPopUp* Announce(POPUP_NAME name);
    template <class T>
    T& Announce() {
        return static_cast<T&>(*Announce(T::NAME));
    }
    bool IsAnnouncing() const;
    // For a change of scene. The popups go without their `OnClose`.
    void RemovePopUps();
    void RemoveTips();

    // `text` is shown as it is, in the middle of the screen, until everybody can have read it; with `noRemove`, until
    // the scene changes. Whoever opens a popup in the second half of that time has read it.
    void StartTips(const std::string& text, bool noRemove = false);
    const std::string& LastTip() const { return m_LastTip; }

    // A button has at most one hover box, which goes when the button is hidden or destroyed.
    void AddButtonInfo(Node& button, Node& info);
    void CleanButtonInfo(const Node& button);

    // The canvas of tips, hover boxes and forecasts, above all popups. Its origin is the middle of the screen.
    Node& CanvasHolder();
    // The parent of all popups but the constant ones.
    Node& PopUpLayer();
    // Null outside the play and editor scenes.
    BaseUISceneControl* UISceneControl() const;
    void SetUISceneControl(BaseUISceneControl& control);

    // Set by the screens.
    std::function<Node&(const std::string& text)> TipCreator;

private:
    struct TempInfoNode {
        Handle<Node> Button;
        Handle<Node> Info;
    };
    struct Newcomer {
        Handle<Node> Canvas;
        float TimeLeft = 0;  // runs only while it is seen
    };

    Node& BackGround();
    Node& Block();
    void PutAway(BaseUIPopUp& popUp) const;
    void UpdateBlock();
    void UpdateNewcomers(float seconds);
    void FadeIn(float seconds);
    void UpdateInfo();

    Handle<Node> m_BackGround;
    Handle<BaseUISceneControl> m_SceneUIControl;
    std::vector<Handle<BaseUIPopUp>> m_ListPopUp;  // bottom first
    std::vector<TempInfoNode> m_ListTempInfo;
    std::vector<Newcomer> m_ListNewcomer;
    std::string m_LastTip;
    Handle<Node> m_LastTipNode;
    std::vector<Handle<Node>> m_ListReadTip;  // that go with the next popup that somebody opens
};
