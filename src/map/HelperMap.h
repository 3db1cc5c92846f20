#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/base/Vector.h"
#include "map/HexGeometry.h"

class BaseCity;
class BaseUnit;
enum class ELEMENT_TYPE;
enum class GAME_ATTRIBUTE;

// A cell within a unit's reach.
struct ReturnTableSpellRange {
    RowCol Cell;
    RowCol Parent;              // where the best route to it comes from
    float RemainMovePoint = 0;  // on arrival; -1 when the unit cannot get here
    bool CanMove = false;       // the move may end here
    bool CanAttack = false;
};

struct ReturnTableShortPathPoint {
    std::optional<RowCol> Point;  // how far the unit gets this turn
    int NeedTurn = 0;             // for the whole way
};

// A place for a recruit, offered by a city or by a mobile castle.
struct ReturnTableCreateTile {
    RowCol Cell;
    BaseCity* City = nullptr;
    BaseUnit* Unit = nullptr;
};

// Questions about the current play map. None changes it, and all see the units where the planning context of the asking
// thread has them. Holes count as outside the map.
struct HelperMap : HexGeometry {
    static constexpr float IMPASSABLE = -1;
    static constexpr float FULL_TURN = 99;        // the cost of a step that takes all the move points of a turn
    static constexpr float MIN_MOVE_COST = 0.5f;  // however much a unit's properties and auras help

    // Geometry

    using HexGeometry::CheckRowColInMap;
    using HexGeometry::GetAroundTable;
    using HexGeometry::GetRowColByDirection;
    static bool CheckRowColInMap(RowCol cell);
    static std::vector<RowCol> GetAroundTable(RowCol centre, int range);
    static std::optional<RowCol> GetRowColByDirection(RowCol cell, DIRECTION direction);
    // Up to `range` cells from `start` (left out) in the direction of `end`; empty when `end` is on no straight line.
    static std::vector<RowCol> GetLineByDirectionRange(RowCol start, RowCol end, int range);
    // The cells that touch both.
    static std::vector<RowCol> GetAdjacentTileInTwoTiles(RowCol first, RowCol second);
    static RowCol GetMapCenter();
    static Vector3 GetTilePosition(RowCol cell);

    // What stands on a cell. With `needInvisible`, invisible units count too.

    static bool IsTileHaveUnit(RowCol cell, bool needInvisible);
    static bool IsTileHaveFriendUnit(int team, RowCol cell, bool needInvisible);
    // A unit in a city that blocks the team counts only with `ignoreCity`.
    static bool IsTileHaveEnemyUnit(int team, RowCol cell, bool needInvisible, bool ignoreCity);
    // An enemy unit or a blocking city.
    static bool IsTileHaveEnemy(int team, RowCol cell, bool needInvisible);
    static bool IsTileEmpty(int team, RowCol cell, bool needInvisible);
    // Another player team's city blocks while it has health.
    static bool IsCityBlock(const BaseCity* city, int team);
    static bool IsCityBlock(RowCol cell, int team);
    static std::optional<ELEMENT_TYPE> GetTileChest(RowCol cell);

    // Terrain

    // From the terrain and the city of the cell.
    static int GetUnitAttributeChangeForGround(const BaseUnit& unit, RowCol cell, GAME_ATTRIBUTE attribute);
    // From these and the auras there.
    static int GetUnitAttributeChangeForTile(const BaseUnit& unit, RowCol cell, GAME_ATTRIBUTE attribute);
    static float GetUnitMoveCostForTile(const BaseUnit& unit, RowCol cell);

    // Reach within this turn, in the order the cells are reached and without the unit's own. With `needVision`, cells
    // that the unit's team does not see are neither reached nor crossed.

    static std::vector<ReturnTableSpellRange> GetUnitSpellRangeTableAll(const BaseUnit& unit, AttackRange range,
                                                                        float movePoint, bool needVision);
    static std::vector<RowCol> GetUnitSpellRangeTableAttack(const BaseUnit& unit, AttackRange range, float movePoint,
                                                            bool needVision);
    static std::vector<RowCol> GetUnitSpellRangeTableMove(const BaseUnit& unit, AttackRange range, float movePoint,
                                                          bool needVision);
    // The six straight lines from the unit, each up to and including what stops it.
    static std::vector<RowCol> GetUnitSpellRangeStraightAttack(const BaseUnit& unit, int range, bool needVision,
                                                               bool needCanMove, bool throughUnit);
    // The route through a reach table, BACKWARDS: from `end` to the cell after `start`. None when there is no route.
    static std::optional<std::vector<RowCol>> GetMovePathList(RowCol start, RowCol end,
                                                              const std::vector<ReturnTableSpellRange>& reach);

    // A way over several turns; other units hinder it only by their zones of control. The result has no `Point` when no
    // way was found, and there is no result when the way is longer than 49 steps.
    static std::optional<ReturnTableShortPathPoint> GetShortMovePoint(const BaseUnit& unit, RowCol start, RowCol end);

    // Players and places

    // Where the player can recruit the type now. A cell is listed once for each city that offers it.
    static std::vector<ReturnTableCreateTile> GetUnitPurchaseTile(const std::string& unitType, int playerIndex);
    static BaseUnit* GetAnyHero(int playerIndex);
    // Whether the player holds a palace.
    static bool CheckPlayerCapital(int playerIndex);
    // The castle with the palace, or else any land castle.
    static BaseCity* GetPlayerCapital(int playerIndex);
    // The types of the special recruiting cities that the player holds and that are not in alert.
    static std::vector<std::string> GetPlayerRecruitCityTypeList(int playerIndex);
    static bool CheckMapHaveCity(const std::string& cityType);
    // One of the nearest free cells, up to 7 steps away, on which the type can stand. Draws a random number.
    static std::optional<RowCol> GetRandomEmptyNearTileForUnit(int team, RowCol centre, const std::string& unitType);
};
