#include "ui/common/GameSave.h"

#include "core/CreatorPopUp.h"
#include "core/HelperWord.h"
#include "core/ManagerScene.h"
#include "core/ManagerUI.h"
#include "game/MyGameManager.h"
#include "game/SaveGame.h"
#include "ui/common/Confirm.h"
#include "ui/common/NodeGameSave.h"

namespace {

const RegisterPopUp<GameSave> REGISTER_GAME_SAVE;

std::string GetSaveFileName(const SaveInfo& game, const std::string& date) {
    const GameSetting& setting = CurrentSetting();
    const std::string title =
        game.MapType == GAME_MAP_TYPE::Custom && setting.CampaignLine
            ? Format("{0}_{1}_{2}", Word("UI_WORD_CAMPAIGNSCENE_BATTLE"),
                     HelperWord::GetNameCampaignLine(*setting.CampaignLine), setting.CampaignIndex + 1)
            : HelperWord::GetNameMapType(game.MapType) + "_" + HelperWord::GetNameRace(game.Race);
    return Format("{0}_{1}{2}_{3}", title, Word("UI_WORD_TURN"), game.Turn, date);
}

}  // namespace

GameSave::GameSave() : BaseSavePopUp(NAME, "Common/GameSave", SaveFile::FOLDER, SaveFile::EXTENSION) {}

// The autosave comes first, and only for loading: the next turn would overwrite what was saved there.
void GameSave::SetUpSaves(bool isSave) {
    SetText("Text", Word(isSave ? "UI_WORD_INGAMESET_SAVE" : "UI_WORD_INGAMESET_LOAD"));
    SetText("Button (1)/Text", Word(isSave ? "UI_WORD_GAMESAVE_SAVE" : "UI_WORD_GAMESAVE_LOAD"));

    const std::string autoSave = MyGameManager::AutoSaveName(GAME_TYPE::Normal);
    if (isSave)
        AddRow(Word("UI_WORD_GAMESAVE_NEW"));
    else if (SaveFile::Exists(autoSave))
        AddRow(autoSave);

    for (const std::string& name : ListFiles())
        if (name != autoSave) AddRow(name);
}

std::string GameSave::OnSelect(const std::string& name, bool isNew) {
    m_SaveInfo = isNew ? GetCurrentSaveInfo() : GetFileSaveInfo(name);
    m_SaveInfo.ShowOn(Child("Panel"));
    return isNew ? GetSaveFileName(m_SaveInfo, Today()) : NodeGameSave::GetTitle(name);
}

// After a failure, of which a tip tells, the player may try again.
void GameSave::SaveGame(const std::string& name) {
    if (std::exchange(m_IsBlock, true)) return;
    const Handle self(this);
    MyGameManager::Instance().SaveGame(name, [self](bool isSaved) {
        if (GameSave* popUp = self.Get()) {
            popUp->m_IsBlock = false;
            if (isSaved) popUp->Close();
        }
        if (isSaved) ManagerUI::Instance().StartTips(Word("UI_WORD_TIPS_SAVED"));
    });
    if (!self.Get() || !m_IsBlock) return;

    // The save waits, perhaps for a dialog that cannot go on under the menus.
    ManagerUI::Instance().StartTips(Word("UI_WORD_TIPS_SAVELATER"));
    Close();
    ManagerUI::Instance().ClosePopUp(POPUP_NAME::InGameSet);
}

void GameSave::OnLoad(const std::string& name) {
    if (m_SaveInfo.Version < ConfigGame::VERSION_MIN_SAVE)
        return ManagerUI::Instance().StartTips(Word("UI_WORD_TIPS_SAVEVERSION"));
    const auto load = [name] {
        if (!ManagerScene::Instance().LoadScene("PlayScene")) return;
        MyGameManager& manager = MyGameManager::Instance();
        manager.Clean();
        manager.SetStartMode(START_MODE::SaveGame);
        manager.SetLoadFile(name);
    };
    SmallConfirm::AskIf(MyGameManager::Instance().IsGameStart(), "UI_WORD_CONFIRM_LOAD_GAME", load);
}
