#include "ui/editor/triggers/TriggerForm.h"

#include <limits>

#include "core/HelperWord.h"
#include "core/ManagerLocalData.h"
#include "core/ManagerUI.h"
#include "editor/MyEditorManager.h"
#include "editor/TriggerEffects.h"
#include "engine/base/Numbers.h"
#include "engine/base/Strings.h"
#include "engine/templates/Templates.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/InputField.h"
#include "engine/widgets/Text.h"
#include "ui/common/BaseButton.h"
#include "ui/editor/Cards.h"
#include "ui/editor/EditorMapView.h"
#include "ui/editor/UISceneEditor.h"
#include "ui/editor_popups/pickers/Pickers.h"
#include "ui/play/PlayPictures.h"

namespace {

constexpr float OPTION_GAP = 6;

Node& CreateFormBlock(std::string_view block, Node& parent) {
    return Templates::Instance().Instantiate(Format("UI/ViewObject/SceneEditor/Form/{0}", block), &parent);
}

void ChangeCells(TriggerCells& cells, RowCol cell, bool isRemoved, bool isSingle) {
    if (isSingle && !isRemoved) cells.clear();
    const auto listed = std::ranges::find(cells, cell, ToRowCol);
    if (isRemoved && listed != cells.end()) cells.erase(listed);
    if (!isRemoved && listed == cells.end()) cells.push_back({cell.Row, cell.Col});
}

}  // namespace

std::string TriggerWord(std::string_view name) { return Word(Format("UI_WORD_EDITORSCENE_TRIGGER_{0}", name)); }

TriggerForm::TriggerForm(Node& parent) : BaseViewObject("SceneEditor/TriggerForm", &parent) { FillWidth(); }

void TriggerForm::UpdateView(const ViewParts&) {
    for (const Action& redraw : m_Redraws) redraw();
}

Node& TriggerForm::AddRow(std::string_view block, std::string_view name) {
    Node& row = CreateFormBlock(block, GetNode());
    row.SetSize({GetNode().Size().x, row.Size().y});
    if (!name.empty()) row.Name = name;
    if (Node* label = row.Find("Label")) {
        label->SetActive(!name.empty());
        if (!name.empty()) label->Get<Text>().SetText(TriggerWord(name));
    }
    return row;
}

void TriggerForm::OnRedraw(Action redraw) {
    redraw();
    m_Redraws.push_back(std::move(redraw));
}

void TriggerForm::OnTap(Node& button, Action change) {
    button.Get<BaseButton>().OnClick = [this, change = std::move(change)] {
        change();
        if (!GetNode().IsDestroyed()) UpdateView();
    };
}

// ---- Plain values ----

TriggerForm::Option TriggerForm::Flag(std::string label, bool& field) {
    return {std::move(label), [&field] { return field; }, [&field] { field = !field; }};
}

void TriggerForm::AddNote(std::string_view name) { AddRow("Note", name); }

void TriggerForm::AddNumber(std::string_view name, int& value, NumberFallback fallback) {
    BindNumber(AddRow("Number", name), value, fallback);
}

void TriggerForm::AddStepper(std::string_view name, int& value, int least) {
    Node& row = AddRow("Stepper", name);
    BindNumber(row, value, {});
    OnTap(row.Child("Minus"), [&value, least] {
        if (value > least) --value;
    });
    OnTap(row.Child("Plus"), [&value] {
        if (value < std::numeric_limits<int>::max()) ++value;
    });
}

void TriggerForm::BindNumber(Node& row, int& value, NumberFallback fallback) {
    InputField& field = row.Get<InputField>("InputField");
    field.OnEndEdit = [this, &value, fallback](const std::string& text) {
        value = ParseInt32(text).value_or((text.empty() ? fallback.ForEmpty : fallback.ForOther).value_or(value));
        UpdateView();
    };
    OnRedraw([&field, &value] { field.SetText(ToText(value)); });
}

void TriggerForm::AddName(std::string_view name, std::string& value) {
    InputField& field = AddRow("Name", name).Get<InputField>("InputField");
    field.SetText(value);
    field.OnChange = [&value](const std::string& text) { value = text; };
}

void TriggerForm::AddSwitch(std::string_view name, bool& value, Action afterwards) {
    BaseButton& button = AddRow("Switch", name).Get<BaseButton>("Button");
    OnTap(button.GetNode(), [&value, afterwards = std::move(afterwards)] {
        value = !value;
        if (afterwards) afterwards();
    });
    OnRedraw([&button, &value] { button.SetSwitch(value); });
}

void TriggerForm::AddButton(std::string_view name, Action action) { OnTap(AddRow("Button", name), std::move(action)); }

void TriggerForm::AddOptions(std::string_view name, int columns, const std::vector<Option>& options) {
    Node& list = AddRow("Options", name).Child("List");
    const float width = std::floor((GetNode().Size().x + OPTION_GAP) / static_cast<float>(columns) - OPTION_GAP);
    for (const Option& option : options) {
        Node& button = CreateFormBlock("Option", list);
        button.Name = Format("Button ({0})", button.SiblingIndex());
        button.SetSize({width, button.Size().y});
        button.Get<Text>("Text").SetText(option.Label);
        OnTap(button, option.OnTap);
        OnRedraw([&button, isOn = option.IsOn] { button.Get<BaseButton>().SetChosen(isOn()); });
    }
}

void TriggerForm::AddWords(TriggerWords& words, int languages) {
    constexpr const char* LABELS[] = {"EN", "简中", "繁中", "FR"};  // each in its own language
    m_Language = ManagerLocalData::Instance().GetLocalSetting().Language;
    if (m_Language > GAME_LANGUAGE::ChineseTradition) m_Language = GAME_LANGUAGE::English;

    std::vector<Option> options;
    for (int language = 0; language < languages; ++language)
        options.push_back(Choice(LABELS[language], m_Language, static_cast<GAME_LANGUAGE>(language)));
    AddOptions("TEXT", languages, options);

    InputField& field = AddRow("Words", "").Get<InputField>();
    field.OnChange = [this, &words](const std::string& text) {
        if (text.empty())
            words.erase(m_Language);
        else
            words.Set(m_Language, text);
    };
    OnRedraw([this, &field, &words] { field.SetText(words.GetOr(m_Language)); });
}

// ---- Colours ----

void TriggerForm::AddColor(std::string_view name, PLAYER_COLOR& color) {
    AddColorRow(
        name, PLAYER_COLOR::Default, [&color](PLAYER_COLOR each) { return each == color; },
        [&color](PLAYER_COLOR tapped) { color = tapped; });
}

void TriggerForm::AddColorList(std::string_view name, std::vector<PLAYER_COLOR>& list, PLAYER_COLOR first,
                               std::function<void(PLAYER_COLOR)> remember) {
    AddColorRow(
        name, first, [&list](PLAYER_COLOR each) { return std::ranges::count(list, each) > 0; },
        [&list, remember = std::move(remember)](PLAYER_COLOR tapped) {
            remember(tapped);
            if (std::erase(list, tapped) == 0) list.push_back(tapped);
        });
}

void TriggerForm::AddColorRow(std::string_view name, PLAYER_COLOR first, const std::function<bool(PLAYER_COLOR)>& isOn,
                              const std::function<void(PLAYER_COLOR)>& onTap) {
    Node& row = AddRow("Colors", name);
    for (const PLAYER_COLOR color : EnumValues<PLAYER_COLOR>()) {
        Node& button = row.Child(Format("List/Button ({0})", static_cast<int>(color) + 1));
        button.SetActive(color >= first);
        button.Get<Image>("Icon").SetSprite(GetColorMark(color));
        OnTap(button, [onTap, color] { onTap(color); });
        OnRedraw([&button, isOn, color] {
            button.Get<BaseButton>().SetChosen(isOn(color));
            button.Child("Image").SetActive(isOn(color));
        });
    }
}

// ---- Units ----

void TriggerForm::AddUnit(std::string_view name, std::string& unitType, Action onTap) {
    Node& row = AddRow("Card", name);
    auto& card = CreateView<ButtonObjectCard>(row.Child("Button"));
    OnTap(card.GetNode(), onTap ? std::move(onTap) : [this, &unitType] { PickUnit(unitType); });
    OnRedraw([&row, &card, &unitType] {
        unitType.empty() ? card.SetEmpty() : card.SetUnit(unitType);
        card.HideName();
        row.Get<Text>("Name").SetText(unitType.empty() ? "" : HelperWord::GetNameUnit(unitType));
    });
}

void TriggerForm::AddUnitOrAny(std::string& unitType, bool& noNeedUnit) {
    AddSwitch("NOUNIT", noNeedUnit, [&] {
        if (noNeedUnit) unitType.clear();
    });
    AddUnit("UNIT", unitType);
    OnRedraw([this, &noNeedUnit] {
        Child("UNIT").Alpha = noNeedUnit ? 0.35f : 1;
        Get<BaseButton>("UNIT/Button").SetInteractable(!noNeedUnit);
    });
}

void TriggerForm::PickUnit(std::string& unitType) {
    ManagerUI::Instance().StartPopUp<PickObjectImage>().SetDataUnit(
        ConfigUnit::Instance().GetDicUnit().Keys(), StoreIn<std::string>(unitType),
        unitType.empty() ? std::nullopt : std::optional(unitType));
}

// ---- Cells ----

void TriggerForm::AddArea(TriggerCells& cells, bool isSingle) {
    Node& row = AddRow("Area", "AREA");
    OnTap(row.Child("ButtonAdd"), [this, &cells, isSingle] { SwitchArea(AREA_STATE::Adding, cells, isSingle); });
    OnTap(row.Child("ButtonRemove"), [this, &cells, isSingle] { SwitchArea(AREA_STATE::Removing, cells, isSingle); });
    OnRedraw([this, &row, &cells] {
        row.Get<BaseButton>("ButtonAdd").SetChosen(m_AreaState == AREA_STATE::Adding);
        row.Get<BaseButton>("ButtonRemove").SetChosen(m_AreaState == AREA_STATE::Removing);
        row.Get<Text>("Count").SetText(Word("UI_WORD_EDITORSCENE_TRIGGER_AREA_COUNT", std::ssize(cells)));
        row.Child("Hint").SetActive(m_AreaState != AREA_STATE::Off);
    });
}

void TriggerForm::SwitchArea(AREA_STATE tapped, TriggerCells& cells, bool isSingle) {
    const AREA_STATE before = std::exchange(m_AreaState, m_AreaState == tapped ? AREA_STATE::Off : tapped);
    CurrentEditor().Stage.SetSelectArea({});
    if (m_AreaState == AREA_STATE::Off) return;
    if (before == AREA_STATE::Off && !cells.empty())
        UISceneEditor::Current().MapView().MoveToMapPosition(ToRowCol(cells.front()));

    const auto onChangeTile = [this, &cells, isSingle](RowCol cell, bool isRemoved) {
        ChangeCells(cells, cell, isRemoved, isSingle);
        UpdateView();
    };
    EditorControlActionSelectArea pick{
        .Action = onChangeTile, .IsDelete = m_AreaState == AREA_STATE::Removing, .IsSingle = isSingle};
    std::ranges::transform(cells, std::back_inserter(pick.ListTile), ToRowCol);
    CurrentEditor().Stage.SetSelectArea(std::move(pick));
}
