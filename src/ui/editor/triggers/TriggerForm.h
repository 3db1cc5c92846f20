#pragma once

#include <functional>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "editor/TriggerInfo.h"
#include "ui/common/BaseViewObject.h"

// The word "UI_WORD_EDITORSCENE_TRIGGER_<name>".
std::string TriggerWord(std::string_view name);

// A column of rows, each of which shows one field of a trigger's record and changes it in place. The rows keep
// references, so whoever moves or replaces the record takes the form away first.
// A row's node is named after its label, so `name` is both a `TriggerWord` and the way to find the row.
class TriggerForm : public BaseViewObject {
public:
    explicit TriggerForm(Node& parent);

    // Every change redraws all rows, since one field may clear another.
    void UpdateView(const ViewParts& = {}) override;

protected:
    using Action = std::function<void()>;

    // What a number field stores in place of a text that is no number. Without a value the field keeps its own.
    struct NumberFallback {
        std::optional<int> ForEmpty;
        std::optional<int> ForOther;
    };

    struct Option {
        std::string Label;
        std::function<bool()> IsOn;
        Action OnTap;
    };
    // One of the values that a field can have.
    template <class T>
    static Option Choice(std::string label, T& field, T value) {
        return {std::move(label), [&field, value] { return field == value; }, [&field, value] { field = value; }};
    }
    static Option Flag(std::string label, bool& field);

    void AddNote(std::string_view name);
    void AddNumber(std::string_view name, int& value, NumberFallback fallback = {});
    // A number between a minus and a plus. Only the minus respects `least`.
    void AddStepper(std::string_view name, int& value, int least);
    void AddName(std::string_view name, std::string& value);
    void AddSwitch(std::string_view name, bool& value, Action afterwards = {});
    void AddButton(std::string_view name, Action action);
    void AddOptions(std::string_view name, int columns, const std::vector<Option>& options);
    // One text for each of the first `languages` languages.
    void AddWords(TriggerWords& words, int languages);

    void AddColor(std::string_view name, PLAYER_COLOR& color);
    // Any of the colours from `first` on.
    template <class Record>
    void AddColors(std::string_view name, Record& record, PLAYER_COLOR first = PLAYER_COLOR::Default) {
        AddColorList(name, *record.ListColor, first, [&record](PLAYER_COLOR color) { record.Color = color; });
    }

    // `onTap` stands in for the picker.
    void AddUnit(std::string_view name, std::string& unitType, Action onTap = {});
    // With the switch that makes any unit count.
    void AddUnitOrAny(std::string& unitType, bool& noNeedUnit);
    void PickUnit(std::string& unitType);

    // The two buttons that make taps on the map add and remove cells. The editor ends the pick along with the form.
    void AddArea(TriggerCells& cells, bool isSingle);

    // For rows of a screen's own. `block` is a template in "SceneEditor/Form".
    Node& AddRow(std::string_view block, std::string_view name);
    void OnRedraw(Action redraw);
    void OnTap(Node& button, Action change);
    // The answer of a picker, which lapses if the form has gone by then.
    template <class Value, class Field>
    std::function<void(const Value&)> StoreIn(Field& field) {
        return [form = Handle<TriggerForm>(*this), &field](const Value& value) {
            if (!form) return;
            field = value;
            form.Get()->UpdateView();
        };
    }

private:
    enum class AREA_STATE { Off, Adding, Removing };

    void BindNumber(Node& row, int& value, NumberFallback fallback);
    void AddColorList(std::string_view name, std::vector<PLAYER_COLOR>& list, PLAYER_COLOR first,
                      std::function<void(PLAYER_COLOR)> remember);
    void AddColorRow(std::string_view name, PLAYER_COLOR first, const std::function<bool(PLAYER_COLOR)>& isOn,
                     const std::function<void(PLAYER_COLOR)>& onTap);
    void SwitchArea(AREA_STATE tapped, TriggerCells& cells, bool isSingle);

    std::vector<Action> m_Redraws;
    AREA_STATE m_AreaState = AREA_STATE::Off;
    GAME_LANGUAGE m_Language{};  // of the text in the field
};
