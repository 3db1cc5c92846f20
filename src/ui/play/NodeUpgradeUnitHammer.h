#pragma once

#include <array>
#include <functional>
#include <optional>
#include <string>
#include <variant>
#include <vector>

#include "ui/common/BaseViewObject.h"
#include "upgrades/UpgradeData.h"

enum class HAMMER_STATE {
    Taken = 1,
    Passed,  // another choice of its level is taken
    Open,
    Locked,  // the level before it is still open
};

// `choices` has the choice made at each level, or -1.
HAMMER_STATE GetHammerState(const std::vector<int>& choices, HammerSelect select);

// One unit type's hammer tree, and the items that its recruits get. It shows what it is given and reports taps.
class NodeUpgradeUnitHammer : public BaseViewObject {
public:
    // A choice of the tree, or an item slot.
    using Place = std::variant<HammerSelect, int>;

    struct Data {
        std::vector<int> Choices;
        std::array<std::string, 3> Items{};
        std::array<bool, 3> CanAddItem{};
        bool IsHero = false;  // heroes wear their own items
        int Price = 0;        // what the items add to a recruit, in hammer
    };

    NodeUpgradeUnitHammer(Node& parent, std::string unitType);

    void Show(const Data& data, std::optional<Place> selected);
    void SetAdvisor(std::optional<HammerSelect> select);

    const std::string UnitType;
    std::function<void(Place)> OnTap;
    std::function<void()> OnDoubleTapSpell;

private:
    Node& ButtonOf(HammerSelect select) const;
    Node& ButtonOf(int slot) const;
    void ShowChoice(HammerSelect select, HAMMER_STATE state, bool isSelected);
    void ShowItem(int slot, const Data& data, bool isSelected);

    std::vector<HammerSelect> m_ListChoice;
};
