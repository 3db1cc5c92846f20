// Geometry, cell tests and places. Steps, reach and paths are in HelperMapMove.cpp.

#include "map/HelperMap.h"

#include <algorithm>

#include "core/NormalFunction.h"
#include "game/MyGameManager.h"
#include "map/MapGame.h"
#include "objects/BaseCity.h"
#include "objects/BaseUnit.h"
#include "objects/ConfigCity.h"
#include "objects/ConfigElement.h"
#include "objects/ConfigUnit.h"
#include "objects/HelperCity.h"
#include "spells/ManagerSpellPassive.h"

namespace {

constexpr int MAX_SEARCH_RADIUS = 7;

const MapGame& Map() { return MapGame::Current(); }

// A dwarf cave counts as well, though it offers nobody.
bool IsRecruitCity(const std::string& type) { return type == "DwarfCave" || ConfigCity::GetRecruitRace(type); }

const BaseUnit* GetNoticedUnit(RowCol cell, bool needInvisible) {
    const BaseUnit* unit = Map().GetUnitInRowCol(cell);
    return unit && (needInvisible || !unit->IsInvisible()) ? unit : nullptr;
}

bool IsReadyMobileCastle(const BaseUnit& unit) {
    return unit.CheckSpell(SPELL_PASSIVE::MoveCastle) &&
           ManagerSpellPassive::Instance().GetSpell(SPELL_PASSIVE::MoveCastle).CanRecruitUnit(unit);
}

}  // namespace

// Geometry

bool HelperMap::CheckRowColInMap(RowCol cell) { return Map().HasTile(cell); }

std::vector<RowCol> HelperMap::GetAroundTable(RowCol centre, int range) {
    std::vector<RowCol> cells = GetAroundTable(centre, range, Map().MapSize());
    std::erase_if(cells, [](RowCol cell) { return !Map().HasTile(cell); });
    return cells;
}

std::optional<RowCol> HelperMap::GetRowColByDirection(RowCol cell, DIRECTION direction) {
    const RowCol next = Step(cell, direction);
    return Map().HasTile(next) ? std::optional(next) : std::nullopt;
}

std::vector<RowCol> HelperMap::GetLineByDirectionRange(RowCol start, RowCol end, int range) {
    std::vector<RowCol> line;
    const std::optional<DIRECTION> direction = GetDirection(start, end);
    if (!direction) return line;
    for (RowCol cell = Step(start, *direction); std::ssize(line) < range && Map().HasTile(cell);
         cell = Step(cell, *direction)) {
        line.push_back(cell);
    }
    return line;
}

std::vector<RowCol> HelperMap::GetAdjacentTileInTwoTiles(RowCol first, RowCol second) {
    std::vector<RowCol> cells;
    for (RowCol cell : GetNeighbours(first, Map().MapSize())) {
        if (GetDistance(cell, second) == 1 && Map().HasTile(cell)) cells.push_back(cell);
    }
    return cells;
}

RowCol HelperMap::GetMapCenter() { return {Map().MapSize().Row / 2, Map().MapSize().Col / 2}; }

Vector3 HelperMap::GetTilePosition(RowCol cell) { return Map().GetTilePosition(cell); }

// What stands on a cell

bool HelperMap::IsTileHaveUnit(RowCol cell, bool needInvisible) { return GetNoticedUnit(cell, needInvisible); }

bool HelperMap::IsTileHaveFriendUnit(int team, RowCol cell, bool needInvisible) {
    const BaseUnit* unit = GetNoticedUnit(cell, needInvisible);
    return unit && unit->Team() == team;
}

bool HelperMap::IsTileHaveEnemyUnit(int team, RowCol cell, bool needInvisible, bool ignoreCity) {
    const BaseUnit* unit = Map().GetUnitInRowCol(cell);
    if (!unit || unit->Team() == team || (!needInvisible && unit->IsInvisible())) return false;
    return ignoreCity || !IsCityBlock(cell, team);
}

bool HelperMap::IsTileHaveEnemy(int team, RowCol cell, bool needInvisible) {
    return IsTileHaveEnemyUnit(team, cell, needInvisible, true) || IsCityBlock(cell, team);
}

bool HelperMap::IsTileEmpty(int team, RowCol cell, bool needInvisible) {
    return !IsTileHaveUnit(cell, needInvisible) && !IsCityBlock(cell, team);
}

bool HelperMap::IsCityBlock(const BaseCity* city, int team) {
    return city && city->Team() != team && city->Info().IsHealth && city->GetCurrentHealth() > 0 &&
           city->Team() != CurrentGame().Player.GetNaturePlayerTeam();
}

bool HelperMap::IsCityBlock(RowCol cell, int team) { return IsCityBlock(Map().GetCityInRowCol(cell), team); }

std::optional<ELEMENT_TYPE> HelperMap::GetTileChest(RowCol cell) {
    for (ELEMENT_TYPE chest : ConfigElement::ARRAY_CHEST) {
        if (Map().GetElementByType(cell, chest)) return chest;
    }
    return {};
}

int HelperMap::GetUnitAttributeChangeForGround(const BaseUnit& unit, RowCol cell, GAME_ATTRIBUTE attribute) {
    const MapBlock& block = Map().MapTable()[cell];
    int change = unit.TileAttributeTable()[block.Terrain.TileType].GetOr(attribute);
    if (const BaseCity* city = block.City) {
        const int walls = unit.TileAttributeTable()[TILE_TYPE::City].GetOr(attribute);
        if (walls != 0 && ConfigCity::IsCastle(city->Info().CityType)) change += walls;
        if (city->PlayerIndex() == unit.PlayerIndex() && !CurrentGame().Player.IsNaturePlayer(unit.PlayerIndex())) {
            change += city->DicAttributeChange()[attribute];
        }
    }
    return change;
}

int HelperMap::GetUnitAttributeChangeForTile(const BaseUnit& unit, RowCol cell, GAME_ATTRIBUTE attribute) {
    return GetUnitAttributeChangeForGround(unit, cell, attribute) +
           Map().Aura().GetAttributeChange(cell, unit, attribute);
}

// Players and places

std::vector<ReturnTableCreateTile> HelperMap::GetUnitPurchaseTile(const std::string& unitType, int playerIndex) {
    const UnitDataConstant& row = ConfigUnit::Instance().GetUnitConstantData(unitType);
    const TileMoveCosts& costs = ConfigUnit::GetTileMoveCostTable(row.UnitKind);

    const int team = CurrentGame().Player.GetTeamForIndex(playerIndex);
    std::vector<ReturnTableCreateTile> places;
    for (BaseCity* city : Map().AllCity()) {
        if (!HelperCity::CanRecruitUnit(*city, unitType, row, playerIndex)) continue;
        std::vector<RowCol> cells = GetAroundTable(city->GetRowCol(), 1);
        cells.push_back(city->GetRowCol());
        for (RowCol cell : cells) {
            if (IsTileEmpty(team, cell, true) && costs[Map().GetTileType(cell)] != IMPASSABLE) {
                places.push_back({cell, city, nullptr});
            }
        }
    }
    if (row.Race != "Steam") return places;

    for (BaseUnit* unit : Map().GetPlayerUnitList(playerIndex)) {
        if (!IsReadyMobileCastle(*unit)) continue;
        for (RowCol cell : GetAroundTable(unit->GetRowCol(), 1)) {
            if (!IsTileEmpty(team, cell, true) || costs[Map().GetTileType(cell)] <= 0) continue;
            if (std::ranges::count(places, cell, &ReturnTableCreateTile::Cell) == 0)
                places.push_back({cell, nullptr, unit});
        }
    }
    return places;
}

BaseUnit* HelperMap::GetAnyHero(int playerIndex) {
    for (BaseUnit* unit : Map().Units()) {
        if (unit->PlayerIndex() == playerIndex && unit->Info().IsHero) return unit;
    }
    return nullptr;
}

bool HelperMap::CheckPlayerCapital(int playerIndex) {
    const BaseCity* capital = GetPlayerCapital(playerIndex);
    return capital && capital->CheckBuilding("Palace");
}

BaseCity* HelperMap::GetPlayerCapital(int playerIndex) {
    BaseCity* landCastle = nullptr;
    for (BaseCity* castle : Map().AllCastle()) {
        if (castle->PlayerIndex() != playerIndex) continue;
        if (castle->CheckBuilding("Palace")) return castle;
        if (!landCastle && castle->Info().CityType == "Castle") landCastle = castle;
    }
    return landCastle;
}

std::vector<std::string> HelperMap::GetPlayerRecruitCityTypeList(int playerIndex) {
    std::vector<std::string> types;
    for (const BaseCity* city : Map().AllCity()) {
        const std::string& type = city->Info().CityType;
        if (city->PlayerIndex() != playerIndex || !IsRecruitCity(type)) continue;
        if (!city->IsInAlert() && std::ranges::count(types, type) == 0) types.push_back(type);
    }
    return types;
}

bool HelperMap::CheckMapHaveCity(const std::string& cityType) {
    return std::ranges::any_of(Map().AllCity(),
                               [&](const BaseCity* city) { return city->Info().CityType == cityType; });
}

std::optional<RowCol> HelperMap::GetRandomEmptyNearTileForUnit(int team, RowCol centre, const std::string& unitType) {
    const TileMoveCosts& costs =
        ConfigUnit::GetTileMoveCostTable(ConfigUnit::Instance().GetUnitConstantData(unitType).UnitKind);
    for (int radius = 1; radius <= MAX_SEARCH_RADIUS; ++radius) {
        std::vector<RowCol> cells = GetAroundTable(centre, radius);
        std::erase_if(
            cells, [&](RowCol cell) { return costs[Map().GetTileType(cell)] < 0 || !IsTileEmpty(team, cell, true); });
        if (!cells.empty()) return NormalFunction::GetRandomFromList(cells);
    }
    return {};
}
