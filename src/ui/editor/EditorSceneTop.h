#pragma once

#include <optional>

#include "ui/editor/BaseEditorPanel.h"

class UISceneEditor;

// The editor's menu bar.
class EditorSceneTop : public BaseEditorPanel {
public:
    explicit EditorSceneTop(UISceneEditor& screen);

    void CloseMenu();
    void ShowOpenPanels(bool isPalette, bool isTriggerEditor);
    void UpdateView(const ViewParts& = {}) override;

private:
    enum MENU { File, Edit, Data };

    // Hides the menu before the action.
    void OnTapEntry(MENU menu, int entry, std::function<void()> action);
    void OnTapNewFile();

    std::optional<MENU> m_OpenMenu;
};
