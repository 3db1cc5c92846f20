#include "ui/editor_popups/map/WordEdit.h"

#include "core/CreatorPopUp.h"
#include "engine/widgets/InputField.h"

namespace {

const RegisterPopUp<WordEdit> WORD_EDIT;

}  // namespace

WordEdit::WordEdit() : BaseEditorPopUp(NAME) {
    OnClick("ButtonNo", [this] { Close(); });
}

void WordEdit::SetData(const std::string& text, std::function<void(const std::string&)> callBack) {
    InputField& field = Get<InputField>("InputField");
    field.SetText(text);
    field.Focus();
    OnClick("ButtonOk", [this, &field, callBack = std::move(callBack)] {
        Close();
        if (callBack) callBack(field.GetText());
    });
}
