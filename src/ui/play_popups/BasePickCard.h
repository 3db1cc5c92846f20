#pragma once

#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "core/BaseUI.h"

class NodeCard;
class NodeInfoCard;

// A list of cards of which one is selected and described beside it.
class BasePickCard : public BaseUIPopUp {
public:
    void OnClose() override;

    // However it closes, by Escape too.
    std::function<void()> CloseAction;

protected:
    BasePickCard(POPUP_NAME name, std::string_view titleWord);

    virtual void Fill(NodeCard& card, const std::string& choice) const = 0;
    virtual void Describe(const std::string& choice) = 0;

    // One button, which hands on the selected choice and closes.
    void SetSelectButton(std::function<void(const std::string&)> action);
    // The advised choice is marked, and selected unless `index` names another.
    void SetChoices(std::vector<std::string> choices, const std::optional<std::string>& advice,
                    std::optional<std::size_t> index = {});
    // There is one unless the list is empty.
    const std::string& Selected() const { return m_ListChoice[m_Index]; }
    std::size_t SelectedIndex() const { return m_Index; }

    NodeInfoCard& m_Info;

private:
    void OnTapCard(std::size_t index);

    std::vector<std::string> m_ListChoice;
    std::vector<NodeCard*> m_ListButton;
    std::size_t m_Index = 0;
};
