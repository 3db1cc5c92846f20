#include <doctest/doctest.h>

#include <algorithm>
#include <thread>

#include "map/BaseTile.h"
#include "playtest/TestGame.h"

namespace {

void Paint(RowCol cell, TILE_TYPE type) { CurrentMap().GetTileInRowCol(cell).ChangeTile(type); }

// A default entry, from which nothing can be done, for a cell out of reach.
ReturnTableSpellRange ReachAt(const BaseUnit& unit, RowCol cell, AttackRange range = {}) {
    const auto reach = HelperMap::GetUnitSpellRangeTableAll(unit, range, unit.GetCurrentMovePoint(), false);
    const auto entry = std::ranges::find(reach, cell, &ReturnTableSpellRange::Cell);
    return entry == reach.end() ? ReturnTableSpellRange{.Cell = cell, .Parent = cell, .RemainMovePoint = -1} : *entry;
}

BaseUnit& PlaceWalker(const TestGame& game, RowCol cell, int movePoints, const std::string& type = "Warrior") {
    BaseUnit& unit = game.Place(type, cell);
    const int change = movePoints - unit.GetAttribute(GAME_ATTRIBUTE::MovePoint);
    unit.AddAttribute(GAME_ATTRIBUTE::MovePoint, change, ATTRIBUTE_CHANNEL::Lasting);
    return unit;
}

}  // namespace

TEST_CASE("Any move point that is left pays for a step, but wading takes a whole turn") {
    TestGame game;
    BaseUnit& unit = PlaceWalker(game, {4, 4}, 3);
    Paint({4, 5}, TILE_TYPE::Road);
    Paint({4, 6}, TILE_TYPE::Forest);
    Paint({4, 3}, TILE_TYPE::WaterShallow);
    Paint({3, 4}, TILE_TYPE::Mountain);

    CHECK(ReachAt(unit, {4, 6}).RemainMovePoint == 0.25f);
    CHECK(ReachAt(unit, {4, 7}).CanMove);
    CHECK_FALSE(ReachAt(unit, {4, 8}).CanMove);
    CHECK_FALSE(ReachAt(unit, {3, 4}).CanMove);
    CHECK(ReachAt(unit, {4, 3}).RemainMovePoint == 0);
    const auto reach = HelperMap::GetUnitSpellRangeTableAll(unit, {}, 3, false);
    CHECK(HelperMap::GetMovePathList({4, 4}, {4, 7}, reach) == std::vector<RowCol>{{4, 7}, {4, 6}, {4, 5}});
    CHECK_FALSE(HelperMap::GetMovePathList({4, 4}, {3, 4}, reach));

    unit.UseMovePoint(1);
    CHECK_FALSE(ReachAt(unit, {4, 3}).CanMove);
}

TEST_CASE("A step along an enemy takes the whole turn, unless one flies or the enemy is invisible") {
    TestGame game;
    const BaseUnit& walker = PlaceWalker(game, {4, 4}, 3);
    const BaseUnit& flyer = PlaceWalker(game, {8, 4}, 3, "Balloon");
    BaseUnit& enemy = game.Place("Warrior", {4, 5}, 1);
    game.Place("Warrior", {8, 5}, 1);

    for (RowCol cell : HelperMap::GetAroundTable({4, 4}, 1)) {
        const bool isFlank = HelperMap::GetDistance(cell, {4, 5}) == 1;
        // Two steps around are cheaper than one along the enemy.
        if (cell != enemy.GetRowCol()) CHECK(ReachAt(walker, cell).RemainMovePoint == (isFlank ? 1 : 2));
    }
    CHECK(ReachAt(walker, {4, 5}).RemainMovePoint == -1);
    CHECK(ReachAt(flyer, {8, 6}).RemainMovePoint == 1);
    CHECK_FALSE(ReachAt(flyer, {8, 5}).CanMove);

    game.GiveBuff(enemy, BUFF_TYPE::Assassinate);
    CHECK(ReachAt(walker, {4, 6}).RemainMovePoint == 1);
    CHECK_FALSE(ReachAt(walker, {4, 5}).CanMove);
}

TEST_CASE("Attack range counts from every free cell that is reached with points to spare") {
    TestGame game;
    const BaseUnit& unit = PlaceWalker(game, {4, 4}, 3);
    CHECK(ReachAt(unit, {4, 7}, {1, 1}).CanAttack);
    CHECK_FALSE(ReachAt(unit, {4, 8}, {1, 1}).CanAttack);

    const std::vector<RowCol> targets = HelperMap::GetUnitSpellRangeTableAttack(unit, {2, 3}, 0, false);
    CHECK(targets.size() == 12 + 18);
    CHECK(std::ranges::count(targets, RowCol{4, 5}) == 0);
}

TEST_CASE("A straight line ends on the first unit in it") {
    TestGame game;
    const BaseUnit& unit = game.Place("Warrior", {4, 4});
    game.Place("Warrior", {4, 6}, 1);
    const std::vector<RowCol> cells = HelperMap::GetUnitSpellRangeStraightAttack(unit, 3, false, false, false);
    CHECK(cells.size() == 17);
    CHECK(std::ranges::count(cells, RowCol{4, 6}) == 1);
    CHECK(HelperMap::GetUnitSpellRangeStraightAttack(unit, 3, false, false, true).size() == 18);
}

TEST_CASE("A long way is planned in turns, and a step that does not fit wastes the rest of one") {
    TestGame game(TestGame::Plain({3, 60}));
    BaseUnit& unit = PlaceWalker(game, {1, 3}, 4);
    for (int col = 0; col < 60; ++col) {
        for (int row : {0, 2}) Paint({row, col}, TILE_TYPE::Mountain);
    }
    const auto plan = [&](int col) { return HelperMap::GetShortMovePoint(unit, {1, 3}, {1, col}); };

    CHECK(plan(11)->Point == RowCol{1, 7});
    CHECK(plan(11)->NeedTurn == 2);
    CHECK(plan(52));
    CHECK_FALSE(plan(53));

    Paint({1, 7}, TILE_TYPE::Forest);
    CHECK(plan(8)->Point == RowCol{1, 6});
    CHECK(plan(8)->NeedTurn == 3);
    game.Place("Warrior", {1, 6});
    CHECK(plan(8)->Point == RowCol{1, 5});

    Paint({1, 7}, TILE_TYPE::Mountain);
    CHECK_FALSE(plan(8)->Point);
    unit.AddAttribute(GAME_ATTRIBUTE::MovePoint, -4, ATTRIBUTE_CHANNEL::Lasting);
    CHECK_FALSE(plan(4)->Point);
}

TEST_CASE("A move that is only being tried out is seen by nobody else") {
    TestGame game;
    BaseUnit& unit = game.Place("Warrior", {4, 4});
    UnitFaker copy(unit);
    copy.SetRowCol({6, 6});
    {
        PlanningContext plan;
        const PlanningContext::Scope scope(plan);
        plan.AddTempUnit(copy);
        plan.AddTempUnitIgnore({4, 4});
        CHECK(game.Map().GetUnitInRowCol({6, 6}) == &copy);
        CHECK_FALSE(HelperMap::IsTileHaveUnit({4, 4}, true));
        std::thread([&] { CHECK(game.Map().GetUnitInRowCol({4, 4}) == &unit); }).join();
    }
    CHECK(game.Map().GetUnitInRowCol({4, 4}) == &unit);
}

TEST_CASE("Recruits are offered the free cells in and around the castle on which they can stand") {
    TestGame game;
    game.Place("Warrior", {0, 1});
    CHECK(HelperMap::GetUnitPurchaseTile("Warrior", 0).size() == 2);
    Paint({1, 0}, TILE_TYPE::Mountain);
    const auto places = HelperMap::GetUnitPurchaseTile("Warrior", 0);
    REQUIRE(places.size() == 1);
    CHECK(places[0].Cell == RowCol{0, 0});
    CHECK(places[0].City == &game.Castle(0));
}

TEST_CASE("Nobody is recruited behind an enemy's walls") {
    TestGame game;
    game.PlaceCity("Castle", {0, 1}, 1);
    CHECK(std::ranges::count(HelperMap::GetUnitPurchaseTile("Warrior", 0), RowCol{0, 1},
                             &ReturnTableCreateTile::Cell) == 0);
}
