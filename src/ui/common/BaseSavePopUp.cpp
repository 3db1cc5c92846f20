/*
 * Runs a list of files for saving or loading, while the derived class supplies the rows, the texts
 * and the actual reading and writing. `SetIsSave` starts it all: it has the rows made and selects
 * one. From then on `OnTapSave` is the one place that changes `m_Selected`, and it brings every
 * button and text in line with it. Saving, loading and deleting all act on that row.
 */
#include "ui/common/BaseSavePopUp.h"

#include <algorithm>
#include <ctime>

#include "core/ConfigGame.h"
#include "core/ConfigWord.h"
#include "core/ManagerInput.h"
#include "core/ManagerUI.h"
#include "engine/Files.h"
#include "engine/widgets/InputField.h"
#include "engine/widgets/ScrollView.h"
#include "ui/common/BaseButton.h"
#include "ui/common/Confirm.h"
#include "ui/common/NodeGameSave.h"

namespace {

constexpr std::size_t MAX_FILE_NAME_LENGTH = 48;  // as much as a row can show

}  // namespace

BaseSavePopUp::BaseSavePopUp(POPUP_NAME name, const std::string& dir, std::string folder, std::string extension)
    : BaseUIPopUp(name, dir),
      m_Folder(std::move(folder)),
      m_Extension(std::move(extension)),
      m_Field(Get<InputField>("InputField")) {
    m_Field.MaxLength = MAX_FILE_NAME_LENGTH;
    Get<BaseButton>("Button").OnClick = [this] { Close(); };
    Get<BaseButton>("Button (1)").OnClick = [this] {
        // With no row selected the tap does nothing.
        if (m_Selected) m_IsSave ? OnSave() : OnLoad(m_Selected->SaveName);
    };
    Get<BaseButton>("Button (2)").OnClick = [this] {
        ManagerUI::Instance().StartPopUp<SmallConfirm>().SetData(Word("UI_WORD_CONFIRM_DELETE_SAVE"),
                                                                 [this] { OnRemoveFile(); });
    };
}

void BaseSavePopUp::OnStart() { ManagerInput::Instance().SetKeyBoardActive(*this, false); }

void BaseSavePopUp::SetIsSave(bool isSave) {
    // The mode comes first because `IsNewSaveSelected` reads it, then the rows, then the
    // selection. When saving, `SetUpSaves` must add at least one row, as `front()` needs a list
    // that is not empty.
    m_IsSave = isSave;
    SetUpSaves(isSave);
    OnTapSave(isSave ? m_ListSave.front() : nullptr);
}

std::vector<std::string> BaseSavePopUp::ListFiles() const {
    std::vector<std::string> names;
    // Relies on each listed name ending in the extension: "a.sav" without ".sav" leaves "a".
    for (const UserFolder::Entry& file : UserFolder::List(m_Folder, m_Extension))
        names.push_back(file.Name.substr(0, file.Name.size() - m_Extension.size()));
    return names;
}

std::string BaseSavePopUp::Today() {
    const std::time_t now = std::time(nullptr);
    std::tm date{};
    localtime_r(&now, &date);
    // `tm_year` counts from 1900 and `tm_mon` from 0, so 124 and 2 become 2024 and 3.
    return Format("{0}_{1}_{2}", date.tm_year + 1900, date.tm_mon + 1, date.tm_mday);
}

void BaseSavePopUp::AddRow(const std::string& name) {
    NodeGameSave& row = CreateView<NodeGameSave>(name, Get<ScrollView>("Scroll View").Content());
    // Tapping the selected row again is ignored, since `OnTapSave` would reset the name field and
    // lose what was typed.
    row.SetCallBack([this, &row] {
        if (m_Selected != &row) OnTapSave(&row);
    });
    m_ListSave.push_back(&row);
}

void BaseSavePopUp::OnTapSave(NodeGameSave* selected) {
    m_Selected = selected;
    for (NodeGameSave* row : m_ListSave) row->OnSelect(row == selected);

    // Read after `m_Selected` is set, as it depends on it. When loading it is false without
    // looking at the list, which may be empty then.
    const bool isNew = IsNewSaveSelected();
    Child("Panel").SetActive(selected);
    Child("TextEmpty").SetActive(m_ListSave.empty());
    Child("TextChoose").SetActive(!selected && !m_ListSave.empty());
    Get<BaseButton>("Button (1)").SetInteractable(selected);
    // The row for a new file has no file to delete. Because it cannot be removed, the list is
    // never empty while saving.
    Get<BaseButton>("Button (2)").SetInteractable(selected && !isNew);
    // Only a new file can be named; the field merely shows the text for an existing one.
    m_Field.IsReadOnly = !isNew || ConfigGame::NO_INPUT;
    m_Field.SetText(selected ? OnSelect(selected->SaveName, isNew) : "");
}

void BaseSavePopUp::OnSave() {
    // A typed name loses the characters a file name may not have, and only then is it compared
    // with the rows. An existing row always finds its own name there, so overwriting it asks
    // first.
    const std::string name =
        IsNewSaveSelected() ? UserFolder::WithoutForbidden(m_Field.GetText()) : m_Selected->SaveName;
    SmallConfirm::AskIf(std::ranges::count(m_ListSave, name, &NodeGameSave::SaveName) > 0,
                        "UI_WORD_CONFIRM_REPLACE_SAVE", [this, name] { SaveGame(name); });
}

void BaseSavePopUp::OnRemoveFile() {
    // If the file cannot be deleted, its row and the selection stay as they are.
    if (!UserFolder::Delete(m_Folder + "/" + m_Selected->SaveName + m_Extension))
        return ManagerUI::Instance().StartTips(Word("UI_WORD_TIPS_DELETE_FAILED"));

    m_Selected->RemoveSelf();
    // The row must leave the list before `OnTapSave` walks through it. Of A, B and C, deleting B
    // selects C and deleting C selects B; after the last one nothing is selected.
    const auto next = m_ListSave.erase(std::ranges::find(m_ListSave, m_Selected));
    OnTapSave(next != m_ListSave.end() ? *next : m_ListSave.empty() ? nullptr : m_ListSave.back());
}
