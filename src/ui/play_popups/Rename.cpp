#include "ui/play_popups/Rename.h"

#include "core/CreatorPopUp.h"
#include "core/ManagerInput.h"
#include "engine/widgets/InputField.h"
#include "ui/common/BaseButton.h"

namespace {

const RegisterPopUp<Rename> REGISTER_RENAME;

}  // namespace

Rename::Rename() : BaseUIPopUp(NAME, "ScenePlay/Rename") {
    Get<BaseButton>("Button (1)").OnClick = [this] { Close(); };
}

void Rename::SetData(const std::string& text, std::function<void(const std::string&)> action) {
    InputField& field = Get<InputField>("InputField");
    field.SetText(text);
    field.Focus();
    Get<BaseButton>("Button").OnClick = [this, &field, action = std::move(action)] {
        Close();
        action(field.GetText());
    };
}

void Rename::OnStart() { ManagerInput::Instance().SetKeyBoardActive(*this, false); }
