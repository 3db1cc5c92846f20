#pragma once

#include "ui/common/BaseSavePopUp.h"
#include "ui/common/SaveInfo.h"

// The saved games, with a summary of the selected one.
class GameSave : public BaseSavePopUp {
public:
    static constexpr POPUP_NAME NAME = POPUP_NAME::GameSave;

    GameSave();

private:
    void SetUpSaves(bool isSave) override;
    std::string OnSelect(const std::string& name, bool isNew) override;
    void SaveGame(const std::string& name) override;
    void OnLoad(const std::string& name) override;

    SaveInfo m_SaveInfo;
    bool m_IsBlock = false;  // a save waits for the running step to end
};
