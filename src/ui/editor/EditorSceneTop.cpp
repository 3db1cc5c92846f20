#include "ui/editor/EditorSceneTop.h"

#include "core/ConfigWord.h"
#include "core/ManagerScene.h"
#include "core/ManagerUI.h"
#include "editor/MyEditorManager.h"
#include "ui/common/BaseButton.h"
#include "ui/common/Confirm.h"
#include "ui/editor/UISceneEditor.h"
#include "ui/editor_popups/file/MapSave.h"

EditorSceneTop::EditorSceneTop(UISceneEditor& screen) : BaseEditorPanel("EditorSceneTop", screen.GetNode()) {
    for (const MENU menu : {File, Edit, Data}) {
        OnTap(Format("Panel/Button ({0})", +menu),
              [this, menu] { m_OpenMenu = m_OpenMenu == menu ? std::nullopt : std::optional(menu); });
    }
    OnTap("Panel/Button (3)", [this, &screen] {
        m_OpenMenu.reset();
        screen.OnTapObject();
    });
    OnTap("Panel/Button (4)", [this, &screen] {
        m_OpenMenu.reset();
        screen.OnTapTrigger();
    });

    const auto open = [](POPUP_NAME name) { return [name] { ManagerUI::Instance().StartPopUp(name); }; };
    using enum POPUP_NAME;
    Get<BaseButton>("Image (1)/Button (0)").OnClick = [this] { OnTapNewFile(); };
    OnTapEntry(File, 1, open(NewMap));
    OnTapEntry(File, 2, open(RandomMap));
    OnTapEntry(File, 3, [] { ManagerUI::Instance().StartPopUp<::MapSave>().SetIsSave(true); });
    OnTapEntry(File, 4, [] { ManagerUI::Instance().StartPopUp<::MapSave>().SetIsSave(false); });
    OnTapEntry(File, 5, [] {
        SmallConfirm::AskIf(MyEditorManager::Instance().HasUnsavedWork(), "UI_WORD_EDITORSCENE_TOP_EXIT_CONFIRM",
                            [] { ManagerScene::Instance().LoadScene("CustomMapScene"); });
    });
    for (int entry = 0; const POPUP_NAME name : {MapInfo, GameInfo, PlayerSetting, MapWinCondition})
        OnTapEntry(Edit, entry++, open(name));
    for (int entry = 0; const POPUP_NAME name : {DataRaceList, DataUnitList, DataCityList, DataItemList})
        OnTapEntry(Data, entry++, open(name));

    Child("Image (2)/Button (0)").SetActive(!ConfigGame::NO_INPUT);
}

void EditorSceneTop::OnTapEntry(MENU menu, int entry, std::function<void()> action) {
    OnTap(Format("Image ({0})/Button ({1})", menu + 1, entry), [this, action = std::move(action)] {
        m_OpenMenu.reset();
        action();
    });
}

void EditorSceneTop::OnTapNewFile() {
    ManagerUI::Instance().StartPopUp<SmallConfirm>().SetData(Word("UI_WORD_EDITORSCENE_TOP_NEWFILE_CONFIRM"), [] {
        if (!ManagerScene::Instance().LoadScene("EditorScene")) return;
        MyEditorManager::Instance().SetStartMode(EDITOR_START_MODE::NewFile);
        MyEditorManager::Instance().SetDefaultSetting();
    });
}

void EditorSceneTop::CloseMenu() {
    m_OpenMenu.reset();
    UpdateView();
}

void EditorSceneTop::ShowOpenPanels(bool isPalette, bool isTriggerEditor) {
    Get<BaseButton>("Panel/Button (3)").SetChosen(isPalette);
    Get<BaseButton>("Panel/Button (4)").SetChosen(isTriggerEditor);
}

void EditorSceneTop::UpdateView(const ViewParts&) {
    for (const MENU menu : {File, Edit, Data}) {
        Get<BaseButton>(Format("Panel/Button ({0})", +menu)).SetChosen(m_OpenMenu == menu);
        Child(Format("Image ({0})", menu + 1)).SetActive(m_OpenMenu == menu);
    }
}
