#pragma once

#include "mapcreator/InfoDataMapCreate.h"

// The stages that shape the ground of a random map. Their passes change the cells in place, row by row, so each cell
// sees what became of those before it.
class MapCreatorTile {
public:
    explicit MapCreatorTile(InfoDataMapCreate& draft);

    // Land and water, and the bands of styles from the poles to the middle.
    void CreateStage();
    // Grows the areas from the castles and finds out which of them touch.
    void CreateTileBelong();
    // Forests, hills and mountains; reefs and deep water.
    void TileTypeStage();
    // 0 in the players' own areas, rising to 3 with every area further away.
    void DangerLevelStage();

    // Water that touches nothing but water becomes deep.
    void CheckWaterDeep();
    // For a map drawn by hand: draws the picture of each cell that is no road.
    void ChooseVariants();

private:
    void LayOutCircle();
    void LayOutImage();
    TILE_STYLE GetRandomTileStyle(int row);
    void MapTileChange(int turn);

    void GrowAreas();
    void HandOutRemainingCells();
    std::vector<RowCol> TileBelongSpread(RowCol owner, const std::vector<RowCol>& frontier);
    RowCol GetNearCastle(RowCol cell) const;

    void CheckAroundTile();
    TILE_TYPE GetRandomTileTypeForCheck(TILE_TYPE type, bool isAround);
    int GetRandomIndexForTileType(TILE_TYPE type);

    InfoDataMapCreate& m_Draft;
    TILE_STYLE m_EdgeStyle = TILE_STYLE::Ice;
    TILE_STYLE m_BetweenStyle = TILE_STYLE::Normal;
    TILE_STYLE m_MiddleStyle = TILE_STYLE::Sand;
};
