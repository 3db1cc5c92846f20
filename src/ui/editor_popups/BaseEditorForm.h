#pragma once

#include <algorithm>
#include <optional>
#include <string>
#include <vector>

#include "ui/editor_popups/BaseEditorPopUp.h"

class InputField;

// The entry after `value`, and the first after the last. A value that is not listed counts as the first.
template <class T>
T NextInCycle(const std::vector<T>& cycle, const T& value) {
    const std::size_t index = std::ranges::find(cycle, value) - cycle.begin();
    return cycle[(index % cycle.size() + 1) % cycle.size()];
}

// A popup of many controls. Each is tied to its value once, and all are drawn anew after any change.
class BaseEditorForm : public BaseEditorPopUp {
public:
    void UpdateView(const ViewParts& = {}) override;

protected:
    using Action = std::function<void()>;

    explicit BaseEditorForm(POPUP_NAME name) : BaseEditorPopUp(name) {}

    void OnDraw(Action draw) { m_ListDraw.push_back(std::move(draw)); }
    // The same change, followed by a redraw: for the callback of a picker.
    auto Redrawing(auto change) {
        return [this, change](const auto&... choice) {
            change(choice...);
            UpdateView();
        };
    }
    void OnTap(Node& button, Action change);
    // A button of the block `DeleteMode`.
    void TieDeleteMode(std::string_view button, bool& isOn);

    // These add a row to a list of the template. `name` is that of its node.

    void AddSwitch(std::string_view list, const std::string& name, const std::string& title, std::function<bool()> isOn,
                   Action flip);
    void AddCycle(std::string_view list, const std::string& name, const std::string& title,
                  std::function<std::string()> text, Action next);
    InputField& AddField(std::string_view list, const std::string& name, const std::string& title);
    // An emptied field changes nothing, and other text that is no number counts as 0.
    Node& AddNumber(std::string_view list, const std::string& name, const std::string& title, std::function<int()> get,
                    std::function<void(int)> set);

    // For forms that read their fields on OK. A field that holds no number gets the focus.
    static std::optional<int> ReadNumber(InputField& field);

private:
    Node& AddRow(std::string_view kind, std::string_view list, const std::string& name, const std::string& title);

    std::vector<Action> m_ListDraw;
};
