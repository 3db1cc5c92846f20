#include "ui/editor_popups/file/MapSave.h"

#include "core/ConfigWord.h"
#include "core/CreatorPopUp.h"
#include "core/ManagerScene.h"
#include "core/ManagerUI.h"
#include "editor/ConfigEditorMap.h"
#include "editor/MyEditorManager.h"
#include "ui/common/Confirm.h"

namespace {

const RegisterPopUp<MapSave> REGISTER_MAP_SAVE;

}  // namespace

MapSave::MapSave() : BaseSavePopUp(NAME, "SceneEditor/MapSave", MapFile::FOLDER, MapFile::EXTENSION) {}

void MapSave::SetUpSaves(bool isSave) {
    const std::string action = Word(isSave ? "UI_WORD_EDITORSCENE_MAPSAVE_SAVE" : "UI_WORD_EDITORSCENE_MAPSAVE_LOAD");
    SetText("Title/Text", action);
    SetText("Button (1)/Text", action);

    if (isSave) AddRow(Word("UI_WORD_EDITORSCENE_MAPSAVE_NEW"));
    for (const std::string& name : ListFiles()) AddRow(name);
}

std::string MapSave::OnSelect(const std::string& name, bool isNew) { return isNew ? "MyMap_" + Today() : name; }

// After a failure, of which a tip tells, the author may try again.
void MapSave::SaveGame(const std::string& name) {
    if (!MyEditorManager::Instance().SaveGame(name)) return;
    Close();
    ManagerUI::Instance().StartTips(Word("UI_WORD_EDITORSCENE_MAPSAVE_SAVED"));
}

// The open map is not given up for one that will be refused.
void MapSave::OnLoad(const std::string& name) {
    const std::string path = ConfigEditorMap::GetMapLocaltion(name, MAP_LOCATION::Own);
    if (!MapFile::Read(path)) return ManagerUI::Instance().StartTips(Word("UI_WORD_TIPS_DATA_ERROR"));

    SmallConfirm::AskIf(MyEditorManager::Instance().HasUnsavedWork(), "UI_WORD_EDITORSCENE_MAPSAVE_LOAD_CONFIRM",
                        [path] {
                            if (!ManagerScene::Instance().LoadScene("EditorScene")) return;
                            MyEditorManager::Instance().SetStartMode(EDITOR_START_MODE::MapFile);
                            MyEditorManager::Instance().LoadFile = path;
                        });
}
