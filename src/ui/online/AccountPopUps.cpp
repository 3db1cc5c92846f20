#include "core/ConfigWord.h"
#include "core/CreatorPopUp.h"
#include "core/ManagerUI.h"
#include "engine/widgets/InputField.h"
#include "online/Identity.h"
#include "online/ManagerAntiAddiction.h"
#include "online/ManagerNet.h"
#include "online/Utils.h"
#include "ui/common/BaseButton.h"

namespace {

// All of them close by "Button (3)". Their requests need a service, without which the menu opens none of them.
class BaseAccountPopUp : public BaseUIPopUp {
public:
    explicit BaseAccountPopUp(POPUP_NAME name) : BaseUIPopUp(name, "Common/" + EnumName(name)) {
        Get<BaseButton>("Button (3)").OnClick = [this] { Close(); };
    }

protected:
    static void Tip(std::string_view key) { ManagerUI::Instance().StartTips(Word(key)); }

    InputField& Field(std::string_view name, std::size_t maxLength) const {
        InputField& field = Get<InputField>(name);
        field.MaxLength = maxLength;
        return field;
    }

    static bool IsTooShort(const InputField& field) {
        return Utils::CountLetters(field.GetText()) < ServiceLimits::MIN_CREDENTIAL;
    }

    void ShowDeviceCode(std::string_view label) const {
        const std::string code = ConfigPurchase::GetMyId();
        SetText(label, code);
        Get<BaseButton>("Button (4)").OnClick = [code] {
            Input::SetClipboard(code);
            Tip("UI_WORD_ACCOUNT_COPIED");
        };
    }
};

class Login : public BaseAccountPopUp {
public:
    static constexpr POPUP_NAME NAME = POPUP_NAME::Login;

    Login() : BaseAccountPopUp(NAME) {
        Child("Button (3)").SetActive(!ManagerNet::Instance().HasPlayTimeRules());
        ShowDeviceCode("Text (3)");
        Get<BaseButton>("Panel/Button (0)").OnClick = [this] {
            Close();
            ManagerUI::Instance().StartPopUp(POPUP_NAME::Register);
        };
        Get<BaseButton>("Panel/Button (1)").OnClick = [this] { OnLogin(); };
        Get<BaseButton>("Panel/Button (2)").OnClick = [this] {
            ManagerAntiAddiction::Instance().SetSingleMode();
            Close();
        };
        ManagerNet::Instance().Reconnect();
        EnableUpdate();
    }

    void SetData(const std::string& account, const std::string& password) {
        m_InputAccount.SetText(account);
        m_InputPassword.SetText(password);
    }

    // The login may also be that of the stored account, if the service was slow to answer.
    void OnUpdate(float) override {
        if (!ManagerNet::Instance().IsLogin()) return;
        Close();
        if (ManagerNet::Instance().NeedAddition) ManagerUI::Instance().Announce(POPUP_NAME::AdditionLogin);
    }

private:
    void OnLogin() const {
        if (IsTooShort(m_InputAccount) || IsTooShort(m_InputPassword)) return Tip("UI_WORD_REGISTER_TIP");
        ManagerNet::Instance().Login(m_InputAccount.GetText(), m_InputPassword.GetText());
    }

    InputField& m_InputAccount = Field("InputField", ServiceLimits::MAX_ACCOUNT);
    InputField& m_InputPassword = Field("InputField (1)", ServiceLimits::MAX_PASSWORD);
};

class Register : public BaseAccountPopUp {
public:
    static constexpr POPUP_NAME NAME = POPUP_NAME::Register;

    Register() : BaseAccountPopUp(NAME) {
        Get<BaseButton>("Button").OnClick = [this] { Confirm(); };
        Get<BaseButton>("Panel/Button").OnClick = [this] { m_ObjGou.SetActive(!m_ObjGou.IsActive()); };
        Get<BaseButton>("Panel/Button (1)").OnClick = [] { ManagerUI::Instance().StartPopUp(POPUP_NAME::Privacy); };
    }

private:
    void Confirm() {
        if (!m_ObjGou.IsActive()) return Tip("UI_WORD_REGISTER_NOCONSENT");
        if (IsTooShort(m_InputAccount) || IsTooShort(m_InputPassword) || IsTooShort(m_InputPassword2))
            return Tip("UI_WORD_REGISTER_TIP");
        const std::string account = m_InputAccount.GetText();
        const std::string password = m_InputPassword.GetText();
        if (password != m_InputPassword2.GetText()) return Tip("UI_WORD_REGISTER_TIP2");

        const auto onSuccess = [=, this] {
            Close();
            ManagerUI::Instance().StartPopUp<Login>().SetData(account, password);
        };
        ManagerNet::Instance().Register(account, password, {this, onSuccess});
    }

    InputField& m_InputAccount = Field("InputField", ServiceLimits::MAX_ACCOUNT);
    InputField& m_InputPassword = Field("InputField (1)", ServiceLimits::MAX_PASSWORD);
    InputField& m_InputPassword2 = Field("InputField (2)", ServiceLimits::MAX_PASSWORD);
    Node& m_ObjGou = Child("Panel/Button/Image");  // the tick of consent
};

class AccountAndroid : public BaseAccountPopUp {
public:
    static constexpr POPUP_NAME NAME = POPUP_NAME::AccountAndroid;

    AccountAndroid() : BaseAccountPopUp(NAME) {
        SetText("Text", ManagerNet::Account());
        ShowDeviceCode("Text (4)");
        Get<BaseButton>("Button").OnClick = [this] {
            ManagerNet& net = ManagerNet::Instance();
            const Reply<> redraw{this, [this] { UpdateView(); }};
            net.IsBind() ? net.UnBindDevice(redraw) : net.BindDevice(redraw);
        };
        UpdateView();
    }

    void UpdateView(const ViewParts& = {}) override {
        const bool isBind = ManagerNet::Instance().IsBind();
        SetText("Text (5)", Word(isBind ? "UI_WORD_ACCOUNT_BIND1" : "UI_WORD_ACCOUNT_BIND2"));
        SetText("Button/Text", Word(isBind ? "UI_WORD_ACCOUNT_BUTTONBIND1" : "UI_WORD_ACCOUNT_BUTTONBIND2"));
    }
};

class AccountNormal : public BaseAccountPopUp {
public:
    static constexpr POPUP_NAME NAME = POPUP_NAME::AccountNormal;

    AccountNormal() : BaseAccountPopUp(NAME) {
        SetText("Text", ManagerNet::Account());
        Get<BaseButton>("Button (1)").OnClick = [this] {
            ManagerNet::Instance().Logout();
            Close();
        };
    }
};

// A text that its template holds, and a button.
template <POPUP_NAME Name>
struct FixedNotice : BaseUIPopUp {
    static constexpr POPUP_NAME NAME = Name;

    FixedNotice() : BaseUIPopUp(NAME, "Common/" + EnumName(NAME)) {
        Get<BaseButton>("Button").OnClick = [this] { Close(); };
    }
};
using Privacy = FixedNotice<POPUP_NAME::Privacy>;
using Age = FixedNotice<POPUP_NAME::Age>;

const RegisterPopUp<Login, Register, AccountAndroid, AccountNormal, Privacy, Age> REGISTER_ACCOUNT_POP_UPS;

}  // namespace
