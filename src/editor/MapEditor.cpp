#include "editor/MapEditor.h"

#include "editor/EditorControl.h"
#include "map/HexGeometry.h"

// ---- MapEditorCastleArea ----

std::vector<RowCol> MapEditorCastleArea::GetAreaTileList(RowCol castle) const {
    std::vector<RowCol> cells;
    for (const RowCol cell : CellsOf(m_Map.MapSize()))
        if (IsTileSameBelong(castle, cell)) cells.push_back(cell);
    return cells;
}

std::vector<DIRECTION> MapEditorCastleArea::GetBorderSides(RowCol cell) const {
    const std::optional<RowCol> castle = m_Map.GetBelongTile(cell);
    if (!castle || !m_Map.HasTile(cell)) return {};

    std::vector<DIRECTION> sides;
    for (const DIRECTION side : EnumValues<DIRECTION>()) {
        const std::optional<RowCol> beyond = HexGeometry::GetRowColByDirection(cell, side, m_Map.MapSize());
        if (!IsTileSameBelong(*castle, beyond) || !m_Map.HasTile(*beyond)) sides.push_back(side);
    }
    return sides;
}

bool MapEditorCastleArea::IsTileSameBelong(RowCol castle, std::optional<RowCol> cell) const {
    return cell && m_Map.GetBelongTile(*cell) == castle;
}

void MapEditorCastleArea::CleanCityArea(RowCol castle) {
    for (const RowCol cell : GetAreaTileList(castle)) m_Map.SetTileBelong(cell, {});
}

void MapEditorCastleArea::SetCityDefaultArea(RowCol castle) {
    m_Map.SetTileBelong(castle, castle);
    for (const RowCol cell : HexGeometry::GetNeighbours(castle, m_Map.MapSize())) {
        if (m_Map.HasTile(cell) && m_Map.IsWater(cell) == m_Map.IsWater(castle) && !m_Map.HasCastle(cell))
            m_Map.SetTileBelong(cell, castle);
    }
}

// ---- MapEditorHighLight ----

void MapEditorHighLight::SetHighLight(MAP_HIGHLIGHT_COLOR color, const std::vector<RowCol>& cells) {
    for (const RowCol cell : cells)
        if (m_Map.Contains(cell)) SetHighLightForTile(color, cell);
}

void MapEditorHighLight::SetHighLightForTile(MAP_HIGHLIGHT_COLOR color, RowCol cell) {
    m_ListHighLight[cell] = color;
    m_Map.MarkChanged(cell);
}

void MapEditorHighLight::CloseHighLightForRowCol(RowCol cell) {
    if (m_ListHighLight.erase(cell)) m_Map.MarkChanged(cell);
}

void MapEditorHighLight::CloseHighLight() {
    for (const auto& [cell, color] : std::exchange(m_ListHighLight, {})) m_Map.MarkChanged(cell);
}

std::optional<MAP_HIGHLIGHT_COLOR> MapEditorHighLight::GetColor(RowCol cell) const {
    const auto found = m_ListHighLight.find(cell);
    return found == m_ListHighLight.end() ? std::nullopt : std::optional(found->second);
}

// ---- The grid ----

void MapEditor::Initial(const Grid<MapDataMapCreate>& cells) {
    m_MapSize = cells.Size();
    m_MapTable = Grid<MapEditorBlock>(m_MapSize);
    for (const RowCol cell : CellsOf(m_MapSize)) {
        const MapDataMapCreate& data = cells[cell];
        m_MapTable[cell].Tile = std::make_unique<TileEditor>(*this, cell, data.Tile);
        m_MapTable[cell].BelongTile = FromStoredCell(data.BelongTile);
        if (data.City) InitCity(cell, *data.City);
        if (data.Unit) InitUnit(cell, *data.Unit);
        MarkChanged(cell);
    }
}

Grid<MapDataMapCreate> MapEditor::GetDataMap() const {
    Grid<MapDataMapCreate> cells(m_MapSize);
    for (const RowCol cell : CellsOf(m_MapSize)) {
        const MapEditorBlock& block = m_MapTable[cell];
        MapDataMapCreate& data = cells[cell];
        data.Tile = block.Tile->DataVariable();
        if (block.City) data.City = block.City->DataMap();
        if (block.Unit) data.Unit = block.Unit->DataMap();
        data.TileDangerLevel = 0;
        data.BelongTile = ToStoredCell(block.BelongTile);
    }
    return cells;
}

// The outlines of the neighbours open or close towards the cell.
void MapEditor::SetTileBelong(RowCol cell, std::optional<RowCol> castle) {
    if (std::exchange(m_MapTable[cell].BelongTile, castle) == castle) return;
    MarkChanged(cell);
    for (const RowCol neighbour : HexGeometry::GetNeighbours(cell, m_MapSize)) MarkChanged(neighbour);
}

// ---- Cities and units ----

bool MapEditor::HasCastle(RowCol cell) const {
    const CityEditor* city = GetCityInRowCol(cell);
    return city && city->IsSingleArea();
}

void MapEditor::InitCity(RowCol cell, CityDataMapCreate data) {
    m_MapTable[cell].City = std::make_unique<CityEditor>(*this, cell, std::move(data));
    MarkChanged(cell);
}

void MapEditor::RemoveCity(RowCol cell) {
    if (HasCastle(cell)) CastleArea.CleanCityArea(cell);
    m_MapTable[cell].City.reset();
    MarkChanged(cell);
}

void MapEditor::UpdateAllCityRace(const EditorControl& control) {
    for (const MapEditorBlock& block : m_MapTable)
        if (block.City) block.City->UpdateRace(control.GetRaceForColor(block.City->DataMap().Color));
}

void MapEditor::InitUnit(RowCol cell, UnitDataMapCreate data) {
    m_MapTable[cell].Unit = std::make_unique<UnitEditor>(*this, cell, std::move(data));
    MarkChanged(cell);
}

void MapEditor::RemoveUnit(RowCol cell) {
    m_MapTable[cell].Unit.reset();
    MarkChanged(cell);
}

// ---- Changes ----

void MapEditor::MarkChanged(RowCol cell) {
    if (!std::exchange(m_MapTable[cell].IsChanged, true)) m_ChangedCells.push_back(cell);
}

void MapEditor::MarkObjectsChanged() {
    for (const RowCol cell : CellsOf(m_MapSize))
        if (m_MapTable[cell].City || m_MapTable[cell].Unit) MarkChanged(cell);
}

std::vector<RowCol> MapEditor::TakeChangedCells() {
    for (const RowCol cell : m_ChangedCells) m_MapTable[cell].IsChanged = false;
    return std::exchange(m_ChangedCells, {});
}
