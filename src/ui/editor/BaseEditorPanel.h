#pragma once

#include <functional>
#include <string>

#include "core/BaseUI.h"

class BaseButton;

// A panel of the editor's screen, built from "SceneEditor/<name>". Its taps change the map at once.
class BaseEditorPanel : public BaseUI {
protected:
    BaseEditorPanel(const std::string& name, Node& screen) : BaseUI("SceneEditor/" + name, &screen) {}

    // The panel is drawn anew after the action.
    BaseButton& OnTap(std::string_view button, std::function<void()> action);
};
