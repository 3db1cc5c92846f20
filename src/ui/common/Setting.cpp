#include "core/ConfigWord.h"
#include "core/CreatorPopUp.h"
#include "core/ManagerAudio.h"
#include "core/ManagerLocalData.h"
#include "core/ManagerScene.h"
#include "core/ManagerUI.h"
#include "engine/widgets/Slider.h"
#include "engine/widgets/Text.h"
#include "ui/common/BaseButton.h"
#include "ui/common/Language.h"

namespace {

constexpr std::pair<int, float LocalSetting::*> VOLUMES[] = {
    {1, &LocalSetting::SoundMain},
    {2, &LocalSetting::Muisc},
    {3, &LocalSetting::Sound},
};

constexpr int LANGUAGE_ROW = 4;
constexpr int THREAD_ROW = 6;
constexpr std::pair<int, bool LocalSetting::*> SWITCHES[] = {
    {5, &LocalSetting::TileAdd},   {THREAD_ROW, &LocalSetting::Thread},
    {7, &LocalSetting::Advisor},   {8, &LocalSetting::InfoDamage},
    {9, &LocalSetting::Ipx},       {10, &LocalSetting::NextTurn},
    {11, &LocalSetting::AdOption}, {12, &LocalSetting::PassShop},
};

// Each in its own language, whichever is in use.
constexpr std::string_view LANGUAGE_NAMES[] = {"English", "简体中文", "繁體中文", "Français", "Test"};

// Edits a copy of the settings; only its main button stores anything.
class Setting : public BaseUIPopUp {
public:
    static constexpr POPUP_NAME NAME = POPUP_NAME::Setting;

    Setting() : BaseUIPopUp(NAME, "Common/Setting"), m_Setting(ManagerLocalData::Instance().GetLocalSetting()) {
        Get<BaseButton>("Button").OnClick = [this] { Close(); };
        Get<BaseButton>("Button1").OnClick = [this] { OnSave(); };
        for (const auto& [row, field] : VOLUMES) {
            Slider& slider = Get<Slider>(Format("Image ({0})/Slider", row));
            slider.SetValue(m_Setting.*field);
            slider.OnChange = [this, field](float value) { m_Setting.*field = value; };
        }
        for (const auto& [row, field] : SWITCHES) {
            RowButton(row).OnClick = [this, field] {
                m_Setting.*field = !(m_Setting.*field);
                UpdateView();
            };
        }
        RowButton(LANGUAGE_ROW).OnClick = [this] { OnLanguage(); };

        // Neither can change under a running game.
        if (ManagerScene::Instance().CurrentSceneName != "MainScene") {
            for (const int row : {LANGUAGE_ROW, THREAD_ROW}) {
                RowButton(row).SetInteractable(false);
                Text& caption = RowButton(row).GetNode().Parent()->Get<Text>("Text");
                caption.SetText(Word("UI_WORD_SETTING_MAINMENU", caption.GetText()));
            }
        }
        UpdateView();
    }

    void UpdateView(const ViewParts& = {}) override {
        for (const auto& [row, field] : SWITCHES) RowButton(row).SetSwitch(m_Setting.*field);
        if (IsNamed(m_Setting.Language))
            RowButton(LANGUAGE_ROW).GetNode().Get<Text>("Text").SetText(LANGUAGE_NAMES[LanguageIndex()]);
    }

private:
    BaseButton& RowButton(int row) const {
        return Get<BaseButton>(Format("Scroll View/Viewport/Content/Image ({0})/Button", row));
    }

    std::size_t LanguageIndex() const { return static_cast<std::size_t>(m_Setting.Language); }

    void OnLanguage() {
        m_Setting.Language = static_cast<GAME_LANGUAGE>((LanguageIndex() + 1) % std::size(LANGUAGE_NAMES));
        UpdateView();
    }

    // Only what has a row here: a login may have stored its account since the copy was taken.
    void OnSave() {
        LocalSetting stored = ManagerLocalData::Instance().GetLocalSetting();
        for (const auto& [row, field] : VOLUMES) stored.*field = m_Setting.*field;
        for (const auto& [row, field] : SWITCHES) stored.*field = m_Setting.*field;
        const bool hasNewLanguage = std::exchange(stored.Language, m_Setting.Language) != m_Setting.Language;
        ManagerLocalData::Instance().SetLocalSetting(stored);

        ManagerAudio::Instance().UpdateVolume();
        Close();
        if (hasNewLanguage) {
            ApplyLanguage();
            ManagerScene::Instance().LoadScene("MainScene");
        }
        if (BaseUISceneControl* control = ManagerUI::Instance().UISceneControl()) control->OnSettingSaved();
    }

    LocalSetting m_Setting;
};

const RegisterPopUp<Setting> REGISTER_SETTING;

}  // namespace
