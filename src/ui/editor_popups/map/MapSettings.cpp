// The edited map's description, win condition and rules. Each popup writes only on OK.

#include "core/ConfigWord.h"
#include "core/CreatorPopUp.h"
#include "editor/MyEditorManager.h"
#include "engine/base/Numbers.h"
#include "engine/widgets/InputField.h"
#include "game/GameValidator.h"
#include "game/SkirmishChoice.h"
#include "ui/common/BaseButton.h"
#include "ui/editor_popups/BaseEditorForm.h"

namespace {

class MapInfo : public BaseEditorPopUp {
public:
    static constexpr POPUP_NAME NAME = POPUP_NAME::MapInfo;

    MapInfo() : BaseEditorPopUp(NAME) {
        InputField& field = Get<InputField>("InputField");
        field.SetText(CurrentEditor().DataVariable().MapInfo);
        field.Focus();
        OnClick("ButtonOk", [this, &field] {
            CurrentEditor().SetMapInfo(field.GetText());
            Close();
        });
    }
};

class MapWinCondition : public BaseEditorForm {
public:
    static constexpr POPUP_NAME NAME = POPUP_NAME::MapWinCondition;

    MapWinCondition() : BaseEditorForm(NAME) {
        for (const WIN_CONDITION condition : EnumValues<WIN_CONDITION>()) {
            Node& button = Child(EnumName(condition));
            OnTap(button, [this, condition] { m_Win = condition; });
            OnDraw([this, &button, condition] {
                button.Get<BaseButton>().SetChosen(condition == m_Win);
                button.Child("Mark").SetActive(condition == m_Win);
            });
        }
        OnClick("ButtonOk", [this] {
            CurrentEditor().GameSetting().WinCondition = m_Win;
            Close();
        });
        UpdateView();
    }

private:
    WIN_CONDITION m_Win = CurrentEditor().GameSetting().WinCondition;
};

class GameInfo : public BaseEditorForm {
public:
    static constexpr POPUP_NAME NAME = POPUP_NAME::GameInfo;

    GameInfo() : BaseEditorForm(NAME) {
        for (int i = 0; i < AdvancedChoice::SWITCH_COUNT; ++i) {
            const auto isOn = [this, i] { return AdvancedChoice::IsOn(m_Setting, i); };
            AddSwitch("Switches", Format("Switch{0}", i), Word(Format("UI_WORD_SCENEENTERGAME_ADVANCEDSET_{0}", i + 1)),
                      isOn, [this, i, isOn] { AdvancedChoice::Switch(m_Setting, i, !isOn()); });
        }
        for (const auto rate : RATES)
            AddLimited(ToText(RoundToInt(m_Setting.*rate * 100)), MIN_PERCENT,
                       TruncateToInt(GameValidator::MAX_RATE * 100));
        AddLimited(ToText(m_Setting.MaxLevel), ConfigGame::MAX_LEVEL, GameValidator::MAX_LEVEL);
        OnClick("ButtonOk", [this] { OnTapOk(); });
        UpdateView();
    }

private:
    static constexpr int MIN_PERCENT = 25;
    static constexpr std::array RATES{&AdvanceSet::RateExpGod, &AdvanceSet::RateExpUnit, &AdvanceSet::RateExpCity,
                                      &AdvanceSet::RateKnowledge, &AdvanceSet::RateHammer};

    // Beyond `most` no game would start from the map.
    void AddLimited(const std::string& text, int least, int most) {
        const std::size_t row = m_ListNum.size();
        InputField& field = AddField("Numbers", Format("Number{0}", row),
                                     Word(Format("UI_WORD_EDITORSCENE_GAMEINFO_NUM_{0}", row + 1)));
        field.SetText(text);
        field.OnEndEdit = [&field, least, most](const std::string& typed) {
            if (const std::optional<int> number = ParseInt32(typed))
                field.SetText(ToText(std::clamp(*number, least, most)));
        };
        m_ListNum.push_back(&field);
    }

    void OnTapOk() {
        std::vector<int> numbers;
        for (InputField* field : m_ListNum) {
            const std::optional<int> number = ReadNumber(*field);
            if (!number) return;
            numbers.push_back(*number);
        }
        for (std::size_t i = 0; i < RATES.size(); ++i) m_Setting.*RATES[i] = static_cast<float>(numbers[i]) / 100;
        m_Setting.MaxLevel = numbers.back();
        m_Setting.RateMapBase = 1;
        CurrentEditor().GameSetting().AdvanceSet = m_Setting;
        Close();
    }

    AdvanceSet m_Setting = CurrentEditor().GameSetting().AdvanceSet;
    std::vector<InputField*> m_ListNum;  // the rates, then the highest level
};

const RegisterPopUp<MapInfo, MapWinCondition, GameInfo> MAP_SETTING_POPUPS;

}  // namespace
