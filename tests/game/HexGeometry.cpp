#include "map/HexGeometry.h"

#include <doctest/doctest.h>

#include "map/BaseMap.h"

TEST_CASE("Neighbours come in the same order from even and odd rows, and stop at the edge") {
    using Cells = std::vector<RowCol>;
    const RowCol size{9, 9};
    CHECK(HexGeometry::GetAroundTable({4, 4}, 1, size) == Cells{{4, 3}, {5, 3}, {3, 3}, {5, 4}, {3, 4}, {4, 5}});
    CHECK(HexGeometry::GetAroundTable({3, 4}, 1, size) == Cells{{3, 3}, {4, 4}, {2, 4}, {4, 5}, {2, 5}, {3, 5}});
    CHECK(HexGeometry::GetAroundTable({0, 0}, 1, size) == Cells{{1, 0}, {0, 1}});
    CHECK(HexGeometry::GetAroundTable({4, 4}, 3, size).size() == 36);
    CHECK(HexGeometry::GetAroundTable({4, 4}, 2'000'000'000, size).size() == 80);
    for (RowCol cell : CellsOf(size)) {
        const Neighbours neighbours = HexGeometry::GetNeighbours(cell, size);
        CHECK(Cells(neighbours.begin(), neighbours.end()) == HexGeometry::GetAroundTable(cell, 1, size));
    }
}

TEST_CASE("A cell has a direction only along the six straight lines") {
    CHECK(HexGeometry::GetDirection({0, 0}, {3, 1}) == DIRECTION::BottomRight);
    CHECK(HexGeometry::GetDirection({3, 1}, {0, 0}) == DIRECTION::TopLeft);
    CHECK(HexGeometry::GetDirection({3, 1}, {0, 3}) == DIRECTION::TopRight);
    CHECK(HexGeometry::GetDirection({2, 2}, {2, 2}) == DIRECTION::TopLeft);
    CHECK_FALSE(HexGeometry::GetDirection({0, 0}, {1, 2}));
}

TEST_CASE("A tap finds the cell that is drawn under it") {
    const BaseMap map({3, 4});
    CHECK(map.GetTilePosition({1, 0}) == Vector3{-112, 0, -1});
    CHECK(map.GetTilePosition({0, 3}) == Vector3{168, 82, 0});
    for (RowCol cell : CellsOf(map.MapSize())) {
        for (Vector2 offset : {Vector2{0, 0}, {-55, 0}, {55, 0}, {0, 40}, {0, -60}}) {
            CHECK(map.GetRowColByPosition(map.GetTilePosition(cell).XY() + offset) == cell);
        }
    }
    CHECK_FALSE(map.GetRowColByPosition({-170, 0}));
    CHECK_FALSE(map.GetRowColByPosition({1e30f, -1e30f}));
}
