#pragma once

#include <functional>

#include "core/BaseUI.h"

// A popup of the map editor, built from "SceneEditor/<its name>". "ButtonClose" closes it and writes nothing.
// The editor's shortcuts are off while it is open.
class BaseEditorPopUp : public BaseUIPopUp {
public:
    void OnStart() override;

protected:
    explicit BaseEditorPopUp(POPUP_NAME name);

    static void OnClick(Node& button, std::function<void()> action);
    void OnClick(std::string_view button, std::function<void()> action) { OnClick(Child(button), std::move(action)); }
};
