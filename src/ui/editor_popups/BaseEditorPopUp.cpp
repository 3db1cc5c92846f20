#include "ui/editor_popups/BaseEditorPopUp.h"

#include "core/ManagerInput.h"
#include "ui/common/BaseButton.h"

BaseEditorPopUp::BaseEditorPopUp(POPUP_NAME name) : BaseUIPopUp(name, "SceneEditor/" + EnumName(name)) {
    OnClick("ButtonClose", [this] { Close(); });
}

void BaseEditorPopUp::OnStart() { ManagerInput::Instance().SetKeyBoardActive(*this, false); }

void BaseEditorPopUp::OnClick(Node& button, std::function<void()> action) {
    button.Get<BaseButton>().OnClick = std::move(action);
}
