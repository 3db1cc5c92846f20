#include "editor/EditorControlAction.h"

#include <algorithm>

#include "editor/EditorControl.h"
#include "editor/MapEditor.h"
#include "map/ConfigTile.h"
#include "map/HexGeometry.h"

// ---- Terrain ----

void EditorControlAction::OnPlaceTile(RowCol cell, TILE_TYPE type, TILE_STYLE style) {
    TileEditor& tile = m_Map.GetTileInRowCol(cell);
    const TileDataVariable before = tile.DataVariable();
    const bool hasNextPicture =
        before.TileType == type && before.TileStyle == style && before.Index < ConfigTile::DIC_TILE_INDEX_NUM[type];
    tile.ChangeData({type, style, hasNextPicture ? before.Index + 1 : 1});
    if (type == TILE_TYPE::Road || before.TileType == TILE_TYPE::Road) CheckRoad(cell);
    if (before.TileType != TILE_TYPE::Default) return;
    // The outline of a castle's land ran along the hole.
    for (const RowCol neighbour : HexGeometry::GetNeighbours(cell, m_Map.MapSize())) m_Map.MarkChanged(neighbour);
}

void EditorControlAction::CheckRoad(RowCol cell) {
    for (const RowCol neighbour : HexGeometry::GetNeighbours(cell, m_Map.MapSize())) LinkRoad(neighbour);
    LinkRoad(cell);
}

void EditorControlAction::LinkRoad(RowCol cell) {
    if (!IsRoadTile(cell)) return;
    const auto leadsToRoad = [&](DIRECTION side) { return IsRoadTile(HexGeometry::Step(cell, side)); };
    for (const auto& [piece, ends] : ConfigTile::DIC_ROAD_DIRECTION) {
        if (!std::ranges::all_of(ends, leadsToRoad)) continue;
        TileEditor& tile = m_Map.GetTileInRowCol(cell);
        return tile.ChangeData({TILE_TYPE::Road, tile.TileStyle(), piece});
    }
}

bool EditorControlAction::IsRoadTile(RowCol cell) const {
    return m_Map.Contains(cell) && m_Map.GetTileInRowCol(cell).TileType() == TILE_TYPE::Road;
}

// ---- Cities and units ----

void EditorControlAction::OnPlaceCity(RowCol cell, const std::string& cityType, PLAYER_COLOR color) {
    const CityEditor* standing = m_Map.GetCityInRowCol(cell);
    if (standing && standing->DataMap().CityType == cityType) {
        ChangeOwner(cell, color);
    } else {
        m_Map.RemoveCity(cell);
        m_Map.InitCity(cell, {cityType, color, m_EditorControl.GetRaceForColor(color)});
        if (m_Map.HasCastle(cell)) m_Map.CastleArea.SetCityDefaultArea(cell);
    }

    UnitEditor* unit = m_Map.GetUnitInRowCol(cell);
    if (color == PLAYER_COLOR::Default && unit && unit->DataMap().Color == color)
        unit->SetAIState(UNIT_AI_STATE::Garrison);
}

void EditorControlAction::ChangeOwner(RowCol cell, PLAYER_COLOR color) {
    CityEditor& city = *m_Map.GetCityInRowCol(cell);
    const PLAYER_COLOR before = city.DataMap().Color;
    const std::string race = m_EditorControl.GetRaceForColor(color);
    city.UpdateRaceColor(race, color);
    if (!city.IsSingleArea()) return;

    for (const RowCol part : m_Map.CastleArea.GetAreaTileList(cell)) {
        CityEditor* town = m_Map.GetCityInRowCol(part);
        if (town && town->DataMap().Color == before) town->UpdateRaceColor(race, color);
        m_Map.MarkChanged(part);  // the outline has the castle's colour
    }
}

void EditorControlAction::OnPlaceUnit(RowCol cell, const std::string& unitType, PLAYER_COLOR color) {
    UNIT_AI_STATE state = UNIT_AI_STATE::Search;
    if (color == PLAYER_COLOR::Default) {
        const CityEditor* city = m_Map.GetCityInRowCol(cell);
        if (city && city->DataMap().Color == color)
            state = UNIT_AI_STATE::Garrison;
        else if (ConfigUnit::Instance().GetUnitConstantData(unitType).IsAncient)
            state = UNIT_AI_STATE::Wander;
    }
    m_Map.InitUnit(cell, {.UnitType = unitType, .Color = color, .AIState = state, .NeedHero = true, .Level = 0});
}

void EditorControlAction::OnDelete(RowCol cell) {
    if (m_Map.GetUnitInRowCol(cell))
        m_Map.RemoveUnit(cell);
    else
        m_Map.RemoveCity(cell);
    if (IsRoadTile(cell)) CheckRoad(cell);
}
