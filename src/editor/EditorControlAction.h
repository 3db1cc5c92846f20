#pragma once

#include <string>

#include "game/GameEnums.h"
#include "map/RowCol.h"
#include "map/TileType.h"

class EditorControl;
class MapEditor;

// The edits of single cells. Each changes the map at once.
class EditorControlAction {
public:
    EditorControlAction(const EditorControl& control, MapEditor& map) : m_EditorControl(control), m_Map(map) {}

    // The same terrain again steps through its pictures. Roads link up by themselves.
    void OnPlaceTile(RowCol cell, TILE_TYPE type, TILE_STYLE style);
    // A city of the same type only changes its owner, and a castle takes the towns of its area along.
    void OnPlaceCity(RowCol cell, const std::string& cityType, PLAYER_COLOR color);
    void OnPlaceUnit(RowCol cell, const std::string& unitType, PLAYER_COLOR color);
    // The unit, or else the city.
    void OnDelete(RowCol cell);

private:
    void CheckRoad(RowCol cell);
    void LinkRoad(RowCol cell);
    bool IsRoadTile(RowCol cell) const;
    void ChangeOwner(RowCol cell, PLAYER_COLOR color);

    const EditorControl& m_EditorControl;
    MapEditor& m_Map;
};
