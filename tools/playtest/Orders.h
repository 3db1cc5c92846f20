#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/base/Enum.h"
#include "map/RowCol.h"

class BaseUnit;

ENUM(ORDER_KIND, Walk, Fight, Capture, Skill, Wait, Recruit, Build, Demolish, Research, Forge, Cast, Trade, Equip,
     Promote, Dismiss, Worship);

// Something that the current player may do now. It holds until anything else is done.
struct Order {
    ORDER_KIND Kind{};
    std::function<void()> Give;
    RowCol Cell{};  // where it is aimed, if anywhere
};

using Orders = std::vector<Order>;

// What the play screen would let the current player do, found by the same questions that it asks.
Orders GetUnitOrders(BaseUnit& unit);
Orders GetUnitUpgradeOrders(BaseUnit& unit);
Orders GetRecruitOrders();
Orders GetBuildingOrders();
Orders GetResearchOrders();
Orders GetForgeOrders();
Orders GetMagicOrders();
Orders GetTradeOrders();
Orders GetWorshipOrders();
