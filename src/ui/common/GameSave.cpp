#include "ui/common/GameSave.h"

#include <algorithm>
#include <cstring>
#include <ctime>

#include "core/CreatorPopUp.h"
#include "core/HelperWord.h"
#include "core/ManagerInput.h"
#include "core/ManagerScene.h"
#include "core/ManagerUI.h"
#include "engine/Files.h"
#include "engine/widgets/InputField.h"
#include "engine/widgets/ScrollView.h"
#include "game/MyGameManager.h"
#include "game/SaveGame.h"
#include "ui/common/BaseButton.h"
#include "ui/common/Confirm.h"
#include "ui/common/NodeGameSave.h"

namespace {

constexpr std::size_t MAX_NAME_LENGTH = 48;  // as much as a row can show

const RegisterPopUp<GameSave> REGISTRATION;

std::string Today() {
    const std::time_t now = std::time(nullptr);
    std::tm date{};
    localtime_r(&now, &date);
    return Format("{0}_{1}_{2}", date.tm_year + 1900, date.tm_mon + 1, date.tm_mday);
}

std::string GetSaveFileName(const GameSummary& game) {
    const GameSetting& setting = CurrentSetting();
    const std::string title =
        game.MapType == GAME_MAP_TYPE::Custom && setting.CampaignLine
            ? Format("{0}_{1}_{2}", Word("UI_WORD_CAMPAIGNSCENE_BATTLE"),
                     HelperWord::GetNameCampaignLine(*setting.CampaignLine), setting.CampaignIndex + 1)
            : HelperWord::GetNameMapType(game.MapType) + "_" + HelperWord::GetNameRace(game.Race);
    return Format("{0}_{1}{2}_{3}", title, Word("UI_WORD_TURN"), game.Turn, Today());
}

std::string WithoutSeparators(std::string name) {
    std::ranges::replace_if(
        name, [](char letter) { return letter == '/' || letter == '\\'; }, '_');
    return name;
}

}  // namespace

GameSave::GameSave() : BaseUIPopUp(NAME, "Common/GameSave"), m_Field(Get<InputField>("InputField")) {
    m_Field.MaxLength = MAX_NAME_LENGTH;
    Get<BaseButton>("Button").OnClick = [this] { Close(); };
    Get<BaseButton>("Button (1)").OnClick = [this] { m_IsSave ? OnSave() : OnLoad(); };
    Get<BaseButton>("Button (2)").OnClick = [this] { OnRemoveFile(); };
}

void GameSave::OnStart() { ManagerInput::Instance().SetKeyBoardActive(*this, false); }

void GameSave::SetIsSave(bool isSave) {
    m_IsSave = isSave;
    SetText("Text", Word(isSave ? "UI_WORD_INGAMESET_SAVE" : "UI_WORD_INGAMESET_LOAD"));
    SetText("Button (1)/Text", Word(isSave ? "UI_WORD_GAMESAVE_SAVE" : "UI_WORD_GAMESAVE_LOAD"));
    SetUpSaves();
    OnTapSave(isSave ? m_ListSave.front() : nullptr);
}

// The autosave comes first, and only for loading: the next turn would overwrite what was saved there.
void GameSave::SetUpSaves() {
    const std::string autoSave = MyGameManager::AutoSaveName(GAME_TYPE::Normal);
    if (m_IsSave)
        AddRow(Word("UI_WORD_GAMESAVE_NEW"));
    else if (SaveFile::Exists(autoSave))
        AddRow(autoSave);

    for (const UserFolder::Entry& file : UserFolder::List(SaveFile::FOLDER, SaveFile::EXTENSION)) {
        const std::string name = file.Name.substr(0, file.Name.size() - std::strlen(SaveFile::EXTENSION));
        if (name != autoSave) AddRow(name);
    }
}

void GameSave::AddRow(const std::string& name) {
    NodeGameSave& row = CreateView<NodeGameSave>(name, Get<ScrollView>("Scroll View").Content());
    row.SetCallBack([this, &row] {
        if (m_Selected != &row) OnTapSave(&row);
    });
    m_ListSave.push_back(&row);
}

void GameSave::OnTapSave(NodeGameSave* selected) {
    m_Selected = selected;
    for (NodeGameSave* row : m_ListSave) row->OnSelect(row == selected);

    const bool isNew = IsNewSaveSelected();
    Child("Panel").SetActive(selected);
    Child("TextEmpty").SetActive(m_ListSave.empty());
    Child("TextChoose").SetActive(!selected && !m_ListSave.empty());
    Get<BaseButton>("Button (1)").SetInteractable(selected);
    Get<BaseButton>("Button (2)").SetInteractable(selected && !isNew);
    m_Field.IsReadOnly = !isNew || ConfigGame::NO_INPUT;
    if (!selected) return m_Field.SetText({});

    m_SaveInfo = isNew ? GameSummary::OfCurrentGame() : GameSummary::OfSave(selected->SaveName);
    m_SaveInfo.ShowOn(Child("Panel"));
    m_Field.SetText(isNew ? GetSaveFileName(m_SaveInfo) : selected->SaveName);
}

void GameSave::OnSave() {
    if (m_IsBlock) return;
    const std::string name = IsNewSaveSelected() ? WithoutSeparators(m_Field.GetText()) : m_Selected->SaveName;
    if (std::ranges::count(m_ListSave, name, &NodeGameSave::SaveName) == 0) return SaveGame(name);
    ManagerUI::Instance().StartPopUp<SmallConfirm>().SetData(Word("UI_WORD_CONFIRM_REPLACE_SAVE"),
                                                             [this, name] { SaveGame(name); });
}

// After a failure, of which a tip tells, the player may try again.
void GameSave::SaveGame(const std::string& name) {
    m_IsBlock = true;
    MyGameManager::Instance().SaveGame(name, [self = Handle(this)](bool isSaved) {
        GameSave* popUp = self.Get();
        if (!popUp) return;
        popUp->m_IsBlock = false;
        if (isSaved) popUp->Close();
    });
}

void GameSave::OnLoad() {
    if (m_SaveInfo.Version < ConfigGame::VERSION_MIN_SAVE)
        return ManagerUI::Instance().StartTips(Word("UI_WORD_TIPS_SAVEVERSION"));
    if (!ManagerScene::Instance().LoadScene("PlayScene")) return;

    MyGameManager& manager = MyGameManager::Instance();
    manager.Clean();
    manager.SetStartMode(START_MODE::SaveGame);
    manager.SetLoadFile(m_Selected->SaveName);
}

void GameSave::OnRemoveFile() {
    ManagerUI::Instance().StartPopUp<SmallConfirm>().SetData(Word("UI_WORD_CONFIRM_DELETE_SAVE"),
                                                             [this] { OnRemoveSaveFile(); });
}

void GameSave::OnRemoveSaveFile() {
    if (!UserFolder::Delete(SaveFile::PathOf(m_Selected->SaveName)))
        return ManagerUI::Instance().StartTips(Word("UI_WORD_TIPS_DELETE_FAILED"));

    m_Selected->RemoveSelf();
    const auto next = m_ListSave.erase(std::ranges::find(m_ListSave, m_Selected));
    OnTapSave(next != m_ListSave.end() ? *next : m_ListSave.empty() ? nullptr : m_ListSave.back());
}
