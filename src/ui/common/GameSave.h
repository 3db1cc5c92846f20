#pragma once

#include <string>
#include <vector>

#include "core/BaseUI.h"
#include "ui/common/GameSummary.h"

class InputField;
class NodeGameSave;

// Lists the saves, and saves, loads or deletes one. The opener says which of the first two with `SetIsSave`.
class GameSave : public BaseUIPopUp {
public:
    static constexpr POPUP_NAME NAME = POPUP_NAME::GameSave;

    GameSave();
    void OnStart() override;
    void SetIsSave(bool isSave);

private:
    void SetUpSaves();
    void AddRow(const std::string& name);
    // Null selects nothing.
    void OnTapSave(NodeGameSave* row);
    bool IsNewSaveSelected() const { return m_IsSave && m_Selected == m_ListSave.front(); }

    void OnSave();
    void SaveGame(const std::string& name);
    void OnLoad();
    void OnRemoveFile();
    void OnRemoveSaveFile();

    InputField& m_Field;
    std::vector<NodeGameSave*> m_ListSave;  // when saving, the first stands for a new save
    NodeGameSave* m_Selected = nullptr;
    GameSummary m_SaveInfo;
    bool m_IsSave = false;
    bool m_IsBlock = false;  // a save waits for the running step to end
};
