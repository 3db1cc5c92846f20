#pragma once

#include "ui/play/NodeUpgradeUnitHammer.h"

class NodeInfoCard;
class NodeInfoUpgrade;

// The hammer trees of a player's unit types, with a tab for each race that the player may recruit, and the panels that
// describe the selected choice or item. It lies on the canvas of "ScenePlay/UpgradeHammer".
class NodeHammerBoard : public BaseViewObject {
public:
    using Row = NodeUpgradeUnitHammer;

    // What its popup decides. All but the first are about the selection.
    struct Rules {
        std::function<Row::Data(const std::string& unitType)> GetData;
        std::function<void(HammerSelect)> ShowChoice;  // on `Info`
        std::function<void()> OnPurchase;              // by a double tap
        std::function<void()> OnTapItem;
        std::function<void()> OnTapRemove;
    };

    NodeHammerBoard(Node& canvas, Rules rules);

    // Shows the player's own race. `without` are the races that get no tab.
    void Open(const std::string& ownRace, const std::vector<std::string>& without);
    void UpdateView(const ViewParts& = {}) override;
    // The advisor's mark goes to this choice whenever its row is shown.
    void SetAdvisor(const std::string& unitType, std::optional<HammerSelect> choice);

    // The selection, which is a choice or an item slot.
    const std::string& UnitType() const { return m_Row->UnitType; }
    HammerSelect Choice() const { return std::get<HammerSelect>(m_Place); }
    HAMMER_STATE ChoiceState() const;
    int Slot() const { return std::get<int>(m_Place); }

    NodeInfoUpgrade& Info;

private:
    Node& TabOf(std::size_t tab) const;
    void OnTapRace(std::size_t tab);
    void OnSelect(Row& row, Row::Place place);
    void ShowItem();

    NodeInfoCard& m_InfoCard;
    Rules m_Rules;
    std::vector<std::string> m_ListRace{""};  // by tab; the own one first
    std::size_t m_Tab = 0;
    std::vector<Row*> m_ListRow;
    Row* m_Row = nullptr;  // with `m_Place`, the selection; null only while there are no rows
    Row::Place m_Place;
    std::string m_AdvisedType;
    std::optional<HammerSelect> m_AdvisedChoice;
};
