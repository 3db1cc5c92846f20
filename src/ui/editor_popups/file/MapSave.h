#pragma once

#include "ui/common/BaseSavePopUp.h"

// The player's own map files.
class MapSave : public BaseSavePopUp {
public:
    static constexpr POPUP_NAME NAME = POPUP_NAME::MapSave;

    MapSave();

private:
    void SetUpSaves(bool isSave) override;
    std::string OnSelect(const std::string& name, bool isNew) override;
    void SaveGame(const std::string& name) override;
    void OnLoad(const std::string& name) override;
};
