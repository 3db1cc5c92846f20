#pragma once

#include <optional>
#include <string>

#include "engine/base/BaseSingleton.h"
#include "upgrades/UpgradeData.h"

class BaseCity;
class BaseUnit;

struct GodSlot {
    GOD_TYPE God{};
    int Slot = 0;

    bool operator==(const GodSlot&) const = default;
};

struct HammerAdvice {
    std::string UnitType;
    HammerSelect Select;

    bool operator==(const HammerAdvice&) const = default;
};

// Suggests a person's next step. It keeps nothing and never acts, and has no answer while it is switched off.
// What is next but too dear is not replaced by something cheaper: the advice is then to save up.
class ManagerAdvisor : public BaseSingleton<ManagerAdvisor> {
public:
    bool NeedAdvisor() const;

    std::optional<std::string> GetNextCanUpgradeKnowledge(int playerIndex) const;
    std::optional<GodSlot> GetNextCanUpgradeGod(int playerIndex) const;
    std::optional<HammerAdvice> GetNextCanUpgradeHammer(int playerIndex) const;
    // A building to raise if the city has it, else one to build.
    std::optional<std::string> GetNextCanUpgradeBuilding(const BaseCity& city) const;
    // A slot of the hero's board.
    std::optional<int> GetNextCanUpgradeUnit(const BaseUnit& unit) const;
    // The hero's weakest slot for which the stock has something better, and the best item for a slot.
    std::optional<int> GetNextCanUseItemPos(const BaseUnit& unit) const;
    std::optional<std::string> GetNextCanUseItemForPos(const BaseUnit& unit, int slot) const;

    bool CheckCanUpgradeKnowledge(int playerIndex) const { return GetNextCanUpgradeKnowledge(playerIndex).has_value(); }
    bool CheckCanUpgradeGod(int playerIndex) const { return GetNextCanUpgradeGod(playerIndex).has_value(); }
    bool CheckCanUpgradeHammer(int playerIndex) const { return GetNextCanUpgradeHammer(playerIndex).has_value(); }
    bool CheckCanUpgradeBuilding(const BaseCity& city) const { return GetNextCanUpgradeBuilding(city).has_value(); }
    bool CheckCanUpgradeUnit(const BaseUnit& unit) const { return GetNextCanUpgradeUnit(unit).has_value(); }
    bool CheckCanUseItem(const BaseUnit& unit) const { return GetNextCanUseItemPos(unit).has_value(); }
};
