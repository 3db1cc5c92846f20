#pragma once

#include <map>
#include <string>
#include <vector>

#include "core/PopUpName.h"
#include "engine/templates/View.h"

// A panel, built from the template "UI/<dir>". Its widgets lie below the child "Canvas".
class BaseUI : public View {
public:
    explicit BaseUI(const std::string& dir, Node* parent = nullptr);

    int Zorder() const;
    virtual void SetZorder(int order);

private:
    explicit BaseUI(Node& root);
};

// A panel on the stack of `ManagerUI`, built from "UI/PopUp/<dir>". Its class names its key as `NAME`,
// and its file holds a `RegisterPopUp`.
class BaseUIPopUp : public BaseUI {
public:
    BaseUIPopUp(POPUP_NAME name, const std::string& dir);

    // At each opening, before the opener hands in its data.
    virtual void OnStart() {}
    virtual void OnClose() {}
    // By the Escape key.
    virtual bool CanBeAutoClose() const { return true; }
    // This very popup, wherever it is on the stack. It may still be used until the frame ends.
    void Close();

    const POPUP_NAME PopUpName;
};

// The root of a scene's panels, on a node of its own in the active scene. Its constant popups are built once,
// keep their state between openings, and go with it.
class BaseUISceneControl : public Component {
public:
    BaseUISceneControl();

    BaseUIPopUp* GetConstantPopUp(POPUP_NAME name) const;

    // Escape while no popup is open.
    virtual void OnEsc() {}
    virtual void OnPopUpStarted() {}
    virtual void OnSettingSaved() {}

protected:
    void InitConstantPopUp(const std::vector<POPUP_NAME>& names);

private:
    std::map<POPUP_NAME, BaseUIPopUp*> m_DicConstantPopUp;
};
