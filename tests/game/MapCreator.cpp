#include "mapcreator/MapCreator.h"

#include <doctest/doctest.h>

#include <algorithm>
#include <map>
#include <set>

#include "engine/base/Random.h"
#include "game/GameSetting.h"
#include "map/ConfigTile.h"
#include "map/HexGeometry.h"
#include "map/MapValidator.h"

namespace {

using Cells = Grid<MapDataMapCreate>;

GameSetting SettingFor(GAME_MAP_TYPE type, GAME_MAP_SIZE size, int players) {
    std::vector<PlayerObjectDataMapCreate> slots;
    for (int i = 0; i < players; ++i) slots.push_back({i, true, static_cast<PLAYER_COLOR>(i + 1), "Human"});
    GameSetting setting = GameSetting::Skirmish(type, size, GAME_DIFFICULTY::Normal, slots);
    setting.AdvanceSet.Dragon = setting.AdvanceSet.AncientBoss = true;
    return setting;
}

Cells Create(const GameSetting& setting, int seed) {
    Random random(seed);
    return MapCreator::GetRandomMapData(setting, random);
}

std::vector<RowCol> StartsOf(const Cells& cells) {
    std::vector<RowCol> starts;
    for (RowCol cell : CellsOf(cells.Size())) {
        if (cells[cell].City && cells[cell].City->Color != PLAYER_COLOR::Default) starts.push_back(cell);
    }
    return starts;
}

std::set<RowCol> WalkFrom(const Cells& cells, RowCol start) {
    std::set<RowCol> reached{start};
    for (std::vector open{start}; !open.empty();) {
        const RowCol cell = open.back();
        open.pop_back();
        for (RowCol next : HexGeometry::GetNeighbours(cell, cells.Size())) {
            const TILE_TYPE type = cells[next].Tile.TileType;
            if (type != TILE_TYPE::Mountain && type != TILE_TYPE::WaterDeep && reached.insert(next).second) {
                open.push_back(next);
            }
        }
    }
    return reached;
}

std::vector<RowCol> RoadEnds(const Cells& cells, RowCol cell) {
    std::vector<RowCol> ends;
    const TileDataVariable& tile = cells[cell].Tile;
    if (tile.TileType != TILE_TYPE::Road) return ends;
    for (DIRECTION direction : ConfigTile::DIC_ROAD_DIRECTION.at(tile.Index))
        ends.push_back(HexGeometry::Step(cell, direction));
    return ends;
}

}  // namespace

TEST_CASE("On every type of map the players have a palace, and can walk to each other") {
    for (GAME_MAP_TYPE type : EnumValues<GAME_MAP_TYPE>()) {
        if (type == GAME_MAP_TYPE::Custom) continue;
        INFO(EnumName(type));
        // At first this seed has a castle too few on Island, and one shut in by mountains on Hill.
        const GameSetting setting = SettingFor(type, GAME_MAP_SIZE::Middle, 5);
        const Cells cells = Create(setting, 888);
        const std::vector<RowCol> starts = StartsOf(cells);
        REQUIRE(starts.size() == 5);
        const std::set<RowCol> walkable = WalkFrom(cells, starts[0]);

        for (RowCol start : starts) {
            CHECK(walkable.contains(start));
            CHECK(cells[start].City->ArrayBuilding[0]->BuildingType == "Palace");
            CHECK(cells[start].TileDangerLevel == 0);
        }
        for (RowCol cell : CellsOf(cells.Size())) {
            if (!cells[cell].City) continue;
            CHECK(std::ranges::none_of(HexGeometry::GetAroundTable(cell, 2, cells.Size()),
                                       [&](RowCol near) { return cells[near].City.has_value(); }));
        }

        Cells checked = cells;
        CHECK_FALSE(MapValidator::Check(checked, setting));
        CHECK(checked == cells);
    }
}

TEST_CASE("Six players and an altar find room even on the smallest islands") {
    const Cells cells = Create(SettingFor(GAME_MAP_TYPE::Island, GAME_MAP_SIZE::Teach, 6), 1);
    const std::vector<RowCol> starts = StartsOf(cells);
    REQUIRE(starts.size() == 6);
    const std::set<RowCol> walkable = WalkFrom(cells, starts[0]);
    for (RowCol start : starts) CHECK(walkable.contains(start));
    CHECK(std::ranges::any_of(cells, [](const auto& cell) { return cell.City && cell.City->CityType == "Altar"; }));
}

TEST_CASE("Every free city is guarded, and roaming creatures start in their own element outside the players' areas") {
    const Cells cells = Create(SettingFor(GAME_MAP_TYPE::Lake, GAME_MAP_SIZE::Big, 4), 2);
    std::multiset<std::string> roaming;
    for (const MapDataMapCreate& cell : cells) {
        if (cell.City) {
            CHECK(cell.Unit.has_value() == (cell.City->Color == PLAYER_COLOR::Default));
        } else if (cell.Unit) {
            roaming.insert(cell.Unit->UnitType);
            CHECK(HelperTile::IsWaterTile(cell.Tile.TileType) == cell.Unit->UnitType.starts_with("Kraken"));
            CHECK(cell.TileDangerLevel > 0);
        }
    }
    CHECK(roaming.count("Kraken") == 4);
    CHECK(roaming.count("Thief") == 3);
    CHECK(roaming.size() == 7 + 4 + 4 + 1 + 3);  // bosses, dragons, krakens, the big kraken, thieves
}

TEST_CASE("Roads run without a break from the gate of one castle to that of another") {
    for (int seed = 0; seed < 5; ++seed) {
        const Cells cells = Create(SettingFor(GAME_MAP_TYPE::Land, GAME_MAP_SIZE::Middle, 2), seed);
        int gates = 0;
        for (RowCol cell : CellsOf(cells.Size())) {
            const std::vector<RowCol> ends = RoadEnds(cells, cell);
            for (RowCol end : ends) CHECK(std::ranges::count(RoadEnds(cells, end), cell) == 1);
            if (ends.size() != 1) continue;
            ++gates;
            CHECK(std::ranges::any_of(HexGeometry::GetNeighbours(cell, cells.Size()), [&](RowCol beside) {
                return cells[beside].City && cells[beside].City->CityType == "Castle";
            }));
        }
        CHECK(gates >= 4);
    }
}

TEST_CASE("A tenth to a fifth of the sea is deep, away from coasts and reefs") {
    int sea = 0, deep = 0;
    for (int seed = 0; seed < 3; ++seed) {
        const Cells cells = Create(SettingFor(GAME_MAP_TYPE::Island, GAME_MAP_SIZE::Middle, 3), seed);
        const auto typeOf = [&](RowCol cell) { return cells[cell].Tile.TileType; };
        for (RowCol cell : CellsOf(cells.Size())) {
            sea += HelperTile::IsWaterTile(typeOf(cell));
            if (typeOf(cell) != TILE_TYPE::WaterDeep) continue;
            ++deep;
            for (RowCol near : HexGeometry::GetNeighbours(cell, cells.Size()))
                CHECK((typeOf(near) == TILE_TYPE::WaterDeep || typeOf(near) == TILE_TYPE::WaterShallow));
        }
    }
    CHECK(deep * 10 > sea);
    CHECK(deep * 5 < sea);
}

TEST_CASE("Mountain chains run along the borders between castles") {
    int borders[2] = {}, inland[2] = {};  // all cells, and the mountains among them
    for (int seed = 0; seed < 3; ++seed) {
        const Cells cells = Create(SettingFor(GAME_MAP_TYPE::Hill, GAME_MAP_SIZE::Middle, 3), seed);
        for (RowCol cell : CellsOf(cells.Size())) {
            const TILE_TYPE type = cells[cell].Tile.TileType;
            if (cells[cell].City || type == TILE_TYPE::Road || HelperTile::IsWaterTile(type)) continue;
            const bool isBorder = std::ranges::any_of(HexGeometry::GetNeighbours(cell, cells.Size()), [&](RowCol near) {
                return cells[near].BelongTile != cells[cell].BelongTile;
            });
            ++(isBorder ? borders : inland)[0];
            (isBorder ? borders : inland)[1] += type == TILE_TYPE::Mountain;
        }
    }
    CHECK(borders[1] * 2 > borders[0]);
    CHECK(inland[1] * 10 < inland[0]);
}

TEST_CASE("Every castle brings four towns and a mine of each kind, and only a game with dragons has nests") {
    for (const bool hasDragons : {true, false}) {
        GameSetting setting = SettingFor(GAME_MAP_TYPE::Lake, GAME_MAP_SIZE::Middle, 3);
        setting.AdvanceSet.Dragon = hasDragons;
        std::map<std::string, int> count;
        for (const MapDataMapCreate& cell : Create(setting, 1)) {
            if (cell.City) ++count[cell.City->CityType];
        }
        CHECK(count["Castle"] == 10);  // 10 for this type of map, times 0.7 and 1.5 for its size
        CHECK(count["Town"] == 40);
        for (const char* mine : {"Gold", "Hammer", "Knowledge"}) CHECK(count[mine] == 10);
        CHECK(count["OceanCastle"] == 2);
        CHECK(count["OceanTown"] == 10);
        CHECK(count["Altar"] == 6);
        CHECK(count["DragonNest"] == hasDragons);
    }
}

TEST_CASE("The seed decides the map") {
    const GameSetting setting = SettingFor(GAME_MAP_TYPE::HLand, GAME_MAP_SIZE::Small, 2);
    CHECK(Create(setting, 7) == Create(setting, 7));
    CHECK(Create(setting, 7) != Create(setting, 8));
}
