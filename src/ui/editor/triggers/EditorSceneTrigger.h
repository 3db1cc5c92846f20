#pragma once

#include <deque>
#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "core/BaseUI.h"

struct TriggerInfo;

// The editor's screen for triggers: their groups, the triggers of one group, the conditions and effects of one
// trigger, and the parameters of one of those. It works on the map's own list, so there is nothing to apply.
class EditorSceneTrigger : public BaseUI {
public:
    explicit EditorSceneTrigger(Node& parent);

    void Open();
    void Close();
    // Builds all rows anew.
    void UpdateView(const ViewParts& = {}) override;
    void OnUpdate(float dt) override;

private:
    // One condition or effect of the selected trigger.
    struct Part {
        bool IsCondition = false;
        int Index = 0;

        bool operator==(const Part&) const = default;
    };

    // Forms hold references into the triggers, so they go before `change` and come back after it.
    void Edit(const std::function<void()>& change);
    void BindEdit(Node& button, std::function<void()> change);
    void Prompt(std::string_view title, const std::string& text, std::function<void(const std::string&)> change);
    void CloseAllSideView();
    void ScrollToRow();
    Node& List(std::string_view column) const;

    void ListGroups();
    void ListTriggers();
    void ListParts();
    template <class Record>
    void ListParts(std::deque<Record>& records);
    void ShowParameters();
    void ShowAbilities();

    // An answer or a tap that makes no sense changes nothing.

    void OnSelectGroup(int index);
    void NewGroupCallBack(const std::string& name);
    void RenameGroupCallBack(const std::string& name);
    void OnTapDeleteGroup();
    void MoveAllOfGroup(const std::string& target);

    void OnSelectTrigger(std::optional<int> index);
    void OnTapNewTrigger();
    void Append(TriggerInfo trigger);
    void CopyTriggerCallBack(const std::string& name);
    void AddGroupCallBack(const std::string& group);
    void DeleteTrigger();

    void OnSelectSmall(Part part);
    // The open parameters stay as they are, with their pick of cells.
    template <class Record>
    void AddPart(std::deque<Record>& records, Record part);
    void DeleteSmall();

    TriggerInfo& Selected() const;

    // The first is "", for the triggers in no group. Only triggers store groups, so an empty one lasts until `Open`.
    std::vector<std::string> m_ListGroup;
    std::optional<int> m_IndexGroup;
    std::optional<int> m_IndexTrigger;  // in the map's list
    std::optional<Part> m_Part;
    std::string m_RowToShow;  // what the running edit adds or unfolds, to be scrolled to
    bool m_IsPicking = false;
};
