#pragma once

#include <string>
#include <vector>

#include "core/BaseUI.h"

class InputField;
class NodeGameSave;

// Lists the files of one folder, and saves, loads or deletes one. The opener says which of the first two with
// `SetIsSave`.
class BaseSavePopUp : public BaseUIPopUp {
public:
    void OnStart() override;
    void SetIsSave(bool isSave);

protected:
    BaseSavePopUp(POPUP_NAME name, const std::string& dir, std::string folder, std::string extension);

    // Sets the popup's texts and adds its rows. When saving, the first row stands for a new file.
    virtual void SetUpSaves(bool isSave) = 0;
    // A row was selected. Gives the text of the name field.
    virtual std::string OnSelect(const std::string& name, bool isNew) = 0;
    virtual void SaveGame(const std::string& name) = 0;
    virtual void OnLoad(const std::string& name) = 0;

    // Newest first, without their extension.
    std::vector<std::string> ListFiles() const;
    void AddRow(const std::string& name);
    // As part of a file's name.
    static std::string Today();

private:
    // Null selects nothing.
    void OnTapSave(NodeGameSave* row);
    bool IsNewSaveSelected() const { return m_IsSave && m_Selected == m_ListSave.front(); }
    void OnSave();
    void OnRemoveFile();

    const std::string m_Folder;
    const std::string m_Extension;
    InputField& m_Field;
    std::vector<NodeGameSave*> m_ListSave;
    NodeGameSave* m_Selected = nullptr;
    bool m_IsSave = false;
};
