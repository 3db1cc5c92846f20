#pragma once

#include <string>
#include <vector>

#include "engine/base/OrderedMap.h"
#include "map/RowCol.h"

class BaseCity;
class MapGame;

// The cells and cities that belong to each castle, which is named by its cell. Areas never change during a game.
class MapGameCastleArea {
public:
    using CitiesByType = OrderedMap<std::string, std::vector<BaseCity*>>;

    // One side of a cell that lies on the outline of its area.
    struct BorderPiece {
        RowCol Cell;
        DIRECTION Side;

        // In the sheet "Tile/highlight".
        const char* SpriteName() const;
    };

    struct Area {
        std::vector<RowCol> Cells;  // row by row
        CitiesByType Cities;
        std::vector<BorderPiece> Border;
    };

    explicit MapGameCastleArea(const MapGame& map) : m_Map(map) {}

    // Gathers the areas, once the cells and cities exist.
    void Initial();
    // Gives the borders on the screen the colour of their castle's owner.
    void UpdateAllCastle() const;
    void UpdateSingleCastle(RowCol castle) const;

    const OrderedMap<RowCol, Area>& Areas() const { return m_Areas; }
    // Null for a cell that heads no area.
    const std::vector<RowCol>* GetCastleAreaList(RowCol castle) const;
    const CitiesByType* GetDicCity(RowCol castle) const;

private:
    const MapGame& m_Map;
    OrderedMap<RowCol, Area> m_Areas;
};
