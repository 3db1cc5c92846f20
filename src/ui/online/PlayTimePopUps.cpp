#include "core/ConfigWord.h"
#include "core/CreatorPopUp.h"
#include "core/ManagerUI.h"
#include "engine/Engine.h"
#include "engine/Scheduler.h"
#include "engine/widgets/InputField.h"
#include "online/ManagerAntiAddiction.h"
#include "online/ManagerNet.h"
#include "online/Utils.h"
#include "ui/common/BaseButton.h"
#include "ui/common/Confirm.h"

namespace {

constexpr std::size_t MIN_ID_NUMBER = 15;
constexpr std::size_t MAX_ID_NUMBER = 18;
constexpr int CHECK_WAIT_SECONDS = 10;
constexpr int CHECK_QUERY_SECONDS = 3;

// For a check that is no longer pending. It counts even if its popup is gone.
void ReportCheck(const CheckAddictionResp& result) {
    const bool isVerified = result.Status == ADDICTION_STATUS::Verified;
    ManagerUI::Instance().StartTips(Word(isVerified ? "UI_WORD_ADDITION_SUCCESS" : "UI_WORD_ADDITION_FAIL"));
    if (isVerified) ManagerAntiAddiction::Instance().SetAge(result.Age);
}

class AdditionLogin : public BaseUIPopUp {
public:
    static constexpr POPUP_NAME NAME = POPUP_NAME::AdditionLogin;

    AdditionLogin() : BaseUIPopUp(NAME, "Common/AdditionLogin") {
        ManagerNet::Instance().NeedAddition = false;
        Get<BaseButton>("Button (1)").OnClick = [this] { OnLogin(); };
        Get<BaseButton>("Button (3)").OnClick = [this] { Close(); };  // fingers have no Escape key
    }

private:
    void OnLogin() {
        const std::string number = Get<InputField>("InputField (1)").GetText();
        if (const std::size_t length = Utils::CountLetters(number); length < MIN_ID_NUMBER || length > MAX_ID_NUMBER)
            return ManagerUI::Instance().StartTips(Word("UI_WORD_ADDITION_IDWRONG"));

        const auto onCallBack = [self = Handle(this)](const CheckAddictionResp& result) {
            const bool isPending = result.Status == ADDICTION_STATUS::Pending;
            if (!isPending) ReportCheck(result);
            if (!self || !(isPending || result.Status == ADDICTION_STATUS::Verified)) return;
            self.Get()->Close();
            if (isPending) ManagerUI::Instance().StartPopUp(POPUP_NAME::AdditionTime);
        };
        ManagerNet::Instance().SendVerifyPersonName(Get<InputField>("InputField").GetText(), number, {{}, onCallBack});
    }
};

class AdditionTime : public BaseUIPopUp {
public:
    static constexpr POPUP_NAME NAME = POPUP_NAME::AdditionTime;

    AdditionTime() : BaseUIPopUp(NAME, "Common/AdditionTime") {
        Get<BaseButton>("Button (1)").OnClick = [this] { Close(); };
        Scheduler::Instance().StartCoroutine(this, Wait());
    }

private:
    Routine Wait() {
        for (int second = 0; second < CHECK_WAIT_SECONDS; ++second) {
            SetText("Text", Word("UI_WORD_ADDITION_TIME", second));
            co_yield WaitSeconds{1};
            if (second % CHECK_QUERY_SECONDS == 0) Query();
        }
        SetText("Text", Word("UI_WORD_ADDITION_OVERTIME"));
        Child("Button (1)").SetActive(true);
    }

    void Query() {
        const auto afterQuery = [self = Handle(this)](const CheckAddictionResp& result) {
            if (result.Status == ADDICTION_STATUS::Pending) return;
            ReportCheck(result);
            if (!self) return;
            self.Get()->Close();
            if (result.Status != ADDICTION_STATUS::Verified) ManagerUI::Instance().Announce(POPUP_NAME::AdditionLogin);
        };
        if (ManagerNet::Instance().HasService()) ManagerNet::Instance().SendQueryNameVerifyResult({{}, afterQuery});
    }
};

class AdditionTimeUp : public BaseConfirm {
public:
    static constexpr POPUP_NAME NAME = POPUP_NAME::AdditionTimeUp;

    AdditionTimeUp() : BaseConfirm(NAME, "Common/SmallConfirm") {
        SetText("Text (1)", Word("UI_WORD_ANTIADDITION_NEW"));
        SetText("Button/Text", Word("UI_WORD_ADDITION_TITLE"));
        SetText("Button (1)/Text", Word("UI_WORD_MAINSCENE_BUTTON_QUIT"));
        SetAnswer("Button", [] { ManagerUI::Instance().StartPopUp(POPUP_NAME::AdditionLogin); });
        SetAnswer("Button (1)", Engine::Quit);
    }
};

const RegisterPopUp<AdditionLogin, AdditionTime, AdditionTimeUp> REGISTER_PLAY_TIME_POP_UPS;

}  // namespace
