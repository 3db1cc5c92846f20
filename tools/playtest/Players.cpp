#include "playtest/Players.h"

#include <algorithm>
#include <climits>

#include "playtest/TestGame.h"

namespace {

using enum ORDER_KIND;

constexpr int ORDERS_PER_TURN = 12;

int Me() { return CurrentGame().CurrentPlayerIndex(); }

void Give(const Order& order, Tally& tally) {
    order.Give();
    ++tally[order.Kind];
    TestGame::Settle();
}

void EndTurn() {
    CurrentGame().EndHumanTurn();
    TestGame::Settle();
}

Orders Only(ORDER_KIND kind, Orders orders) {
    std::erase_if(orders, [kind](const Order& order) { return order.Kind != kind; });
    return orders;
}

// ---- The script ----

bool GiveFirst(const Orders& orders, Tally& tally) {
    if (orders.empty() || CurrentGame().IsDecided()) return false;
    Give(orders.front(), tally);
    return true;
}

int GetDistanceToForeignCity(RowCol cell) {
    int nearest = INT_MAX;
    for (const BaseCity* city : CurrentMap().AllCity()) {
        if (city->PlayerIndex() != Me()) nearest = std::min(nearest, HelperMap::GetDistance(cell, city->GetRowCol()));
    }
    return nearest;
}

void Command(BaseUnit& unit, Tally& tally) {
    const auto may = [&unit](ORDER_KIND kind) {
        return CurrentMap().IsOnMap(unit) ? Only(kind, GetUnitOrders(unit)) : Orders{};
    };
    const auto strike = [&] { return GiveFirst(may(Capture), tally) || GiveFirst(may(Fight), tally); };
    if (strike()) return;

    Orders steps = may(Walk);
    std::ranges::stable_sort(steps, {}, [](const Order& step) { return GetDistanceToForeignCity(step.Cell); });
    if (GiveFirst(steps, tally)) strike();
}

// ---- Chance ----

template <class List>
const auto& Draw(const List& list, Random& choice) {
    return list[choice.Range(0, static_cast<int>(std::size(list)))];
}

Orders DrawOrders(Random& choice) {
    constexpr Orders (*OF_PLAYER[])() = {GetRecruitOrders, GetRecruitOrders, GetBuildingOrders, GetResearchOrders,
                                         GetForgeOrders,   GetMagicOrders,   GetTradeOrders,    GetWorshipOrders};
    const std::vector<BaseUnit*> units = CurrentMap().GetPlayerUnitList(Me());
    const int roll = choice.Range(0, 100);
    if (units.empty() || roll < 30) return Draw(OF_PLAYER, choice)();
    return roll < 35 ? GetUnitUpgradeOrders(*Draw(units, choice)) : GetUnitOrders(*Draw(units, choice));
}

}  // namespace

void PlayScriptedTurn(Tally& tally) {
    GiveFirst(GetMagicOrders(), tally);
    for (BaseUnit* unit : CurrentMap().GetPlayerUnitList(Me())) Command(*unit, tally);
    GiveFirst(Only(Build, GetBuildingOrders()), tally);
    GiveFirst(GetResearchOrders(), tally);
    GiveFirst(GetForgeOrders(), tally);
    while (GiveFirst(GetRecruitOrders(), tally)) continue;
    EndTurn();
}

void GiveRandomOrder(Random& choice, Tally& tally) {
    if (!CurrentGame().Player.CheckPlayerStatus(Me()) || choice.Range(0, ORDERS_PER_TURN) == 0) return EndTurn();

    Orders orders;
    for (int tries = 0; tries < 10 && orders.empty(); ++tries) orders = DrawOrders(choice);
    if (orders.empty()) return EndTurn();

    // First the kind, or the dozens of cells to walk to would crowd out the one blow.
    std::vector<ORDER_KIND> kinds;
    for (const Order& order : orders) {
        if (std::ranges::count(kinds, order.Kind) == 0) kinds.push_back(order.Kind);
    }
    const auto isIdle = [](ORDER_KIND kind) { return kind == Wait || kind == Dismiss || kind == Demolish; };
    ORDER_KIND kind = Draw(kinds, choice);
    for (int again = 0; again < 2 && isIdle(kind); ++again) kind = Draw(kinds, choice);
    Give(Draw(Only(kind, std::move(orders)), choice), tally);
}
