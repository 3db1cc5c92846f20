#include "ui/editor_popups/tables/MapTable.h"

#include "core/ConfigWord.h"
#include "engine/widgets/ScrollView.h"
#include "ui/common/BaseButton.h"
#include "ui/common/Confirm.h"

BaseTableSheet::BaseTableSheet(POPUP_NAME name) : BaseEditorForm(name) {
    OnClick("ButtonEdit", [this] { OnClickEdit(); });
    OnDraw([this] {
        Get<BaseButton>("ButtonEdit").SetSwitch(HasOwnTable());
        Child("Hint").SetActive(!HasOwnTable());
        Child("Own").SetActive(HasOwnTable());
        if (HasOwnTable()) ListRows();
    });
}

void BaseTableSheet::OnStart() {
    BaseEditorForm::OnStart();
    UpdateView();
}

void BaseTableSheet::Reveal(const std::string& key) {
    ScrollView& list = Get<ScrollView>("Own/List");
    list.ScrollIntoView(*list.Content().Search(key));
}

void BaseTableSheet::OnClickEdit() {
    SmallConfirm& question = ManagerUI::Instance().StartPopUp<SmallConfirm>();
    if (HasOwnTable())
        question.SetData(Word("UI_WORD_EDITORSCENE_DATA_EDIT_NO"), Redrawing([this] { OnCancelEdit(); }));
    else
        question.SetData(Word("UI_WORD_EDITORSCENE_DATA_EDIT_YES"), Redrawing([this] { OnStartEdit(); }));
}
