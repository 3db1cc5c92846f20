#include "ui/play_popups/Introduction.h"

#include "core/CreatorPopUp.h"
#include "core/ManagerInput.h"
#include "editor/TriggerInfo.h"
#include "ui/common/BaseButton.h"
#include "ui/play/Dialog.h"

namespace {

const RegisterPopUp<Introduction> REGISTER_INTRODUCTION;

}  // namespace

void Introduction::SetData(const TriggerEffectIntroduction& page, std::function<void()> done) {
    SetText("Scroll View/Viewport/Content/Text (1)", GetAuthorsText(page.DicWord));
    Get<BaseButton>("Button").OnClick = [this, done = std::move(done)] {
        Close();
        done();
    };
}

void Introduction::OnStart() { ManagerInput::Instance().SetKeyBoardActive(*this, false); }
