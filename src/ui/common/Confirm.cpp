#include "ui/common/Confirm.h"

#include "core/ConfigWord.h"
#include "core/CreatorPopUp.h"
#include "core/ManagerUI.h"
#include "ui/common/BaseButton.h"

namespace {

const RegisterPopUp<SmallConfirm, SingleConfirm> REGISTER_CONFIRM;

}  // namespace

void BaseConfirm::SetAnswer(std::string_view button, Action action) {
    Get<BaseButton>(button).OnClick = [this, action = std::move(action)] {
        Close();
        if (action) action();
    };
}

SmallConfirm::SmallConfirm() : BaseConfirm(NAME, "Common/SmallConfirm") { SetData({}, {}); }

void SmallConfirm::SetData(const std::string& text, Action yes, Action no) {
    SetText("Text (1)", text);
    SetAnswer("Button", std::move(yes));
    SetAnswer("Button (1)", std::move(no));
}

void SmallConfirm::AskIf(bool isNeeded, std::string_view question, Action yes) {
    if (!isNeeded) return yes();
    ManagerUI::Instance().StartPopUp<SmallConfirm>().SetData(Word(question), std::move(yes));
}

SingleConfirm::SingleConfirm() : BaseConfirm(NAME, "Common/SingleConfirm") { SetData({}); }

void SingleConfirm::SetData(const std::string& text, Action action) {
    SetText("Text (1)", text);
    SetAnswer("Button", std::move(action));
}
