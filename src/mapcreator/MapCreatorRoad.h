#pragma once

#include "mapcreator/InfoDataMapCreate.h"

// Joins the castles of neighbouring areas: one walk from each towards a cell on their border. Roads neither fork nor
// cross, because there are no such pieces.
class MapCreatorRoad {
public:
    explicit MapCreatorRoad(InfoDataMapCreate& draft) : m_Draft(draft) {}

    void RoadStage();

private:
    using Route = std::vector<RowCol>;

    int GetRoadNumberForArea(RowCol castle) const;
    std::optional<Route> FindRoute(RowCol from, RowCol to, RowCol meeting) const;
    std::optional<Route> ConnectRoadToPoint(RowCol castle, RowCol end) const;
    std::optional<RowCol> ChooseStep(const Route& path, RowCol current, RowCol end) const;
    bool IsRoad(RowCol cell) const { return m_Draft.Cells[cell].Tile.TileType == TILE_TYPE::Road; }
    void CreateRoadTile(const Route& route);

    InfoDataMapCreate& m_Draft;
};
