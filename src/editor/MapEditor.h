#pragma once

#include <map>
#include <memory>
#include <optional>
#include <vector>

#include "editor/EditorObjects.h"
#include "map/BaseMap.h"

class EditorControl;
enum class MAP_HIGHLIGHT_COLOR : int;

// The areas of the castles, each of which is named by its cell.
class MapEditorCastleArea {
public:
    explicit MapEditorCastleArea(MapEditor& map) : m_Map(map) {}

    // Row by row.
    std::vector<RowCol> GetAreaTileList(RowCol castle) const;
    // The sides on which the outline of the cell's area runs.
    std::vector<DIRECTION> GetBorderSides(RowCol cell) const;
    void CleanCityArea(RowCol castle);
    // A new castle takes the cells around it, on land or on water as it stands itself.
    void SetCityDefaultArea(RowCol castle);

private:
    bool IsTileSameBelong(RowCol castle, std::optional<RowCol> cell) const;

    MapEditor& m_Map;
};

// The cells that a tool has marked.
class MapEditorHighLight {
public:
    explicit MapEditorHighLight(MapEditor& map) : m_Map(map) {}

    // Cells that are not on the map are passed over: a trigger may be older than the grid.
    void SetHighLight(MAP_HIGHLIGHT_COLOR color, const std::vector<RowCol>& cells);
    void SetHighLightForTile(MAP_HIGHLIGHT_COLOR color, RowCol cell);
    void CloseHighLightForRowCol(RowCol cell);
    void CloseHighLight();
    std::optional<MAP_HIGHLIGHT_COLOR> GetColor(RowCol cell) const;

private:
    MapEditor& m_Map;
    std::map<RowCol, MAP_HIGHLIGHT_COLOR> m_ListHighLight;
};

// The cells of the map in the editor. It draws nothing, but notes each cell whose look has changed; the screen collects
// those once a frame.
class MapEditor : public BaseMap {
public:
    MapEditor() = default;
    MapEditor(const MapEditor&) = delete;

    void Initial(const Grid<MapDataMapCreate>& cells);
    Grid<MapDataMapCreate> GetDataMap() const;

    bool Contains(RowCol cell) const { return m_MapTable.Contains(cell); }
    // False for a hole.
    bool HasTile(RowCol cell) const { return GetTileInRowCol(cell).TileType() != TILE_TYPE::Default; }
    bool IsWater(RowCol cell) const { return HelperTile::IsWaterTile(GetTileInRowCol(cell).TileType()); }
    TileEditor& GetTileInRowCol(RowCol cell) const { return *m_MapTable[cell].Tile; }

    std::optional<RowCol> GetBelongTile(RowCol cell) const { return m_MapTable[cell].BelongTile; }
    void SetTileBelong(RowCol cell, std::optional<RowCol> castle);

    CityEditor* GetCityInRowCol(RowCol cell) const { return m_MapTable[cell].City.get(); }
    // Whether a city with an area of its own stands there.
    bool HasCastle(RowCol cell) const;
    void InitCity(RowCol cell, CityDataMapCreate data);
    // A castle's area goes with it.
    void RemoveCity(RowCol cell);
    // Gives each city the race of the player who has its colour.
    void UpdateAllCityRace(const EditorControl& control);

    UnitEditor* GetUnitInRowCol(RowCol cell) const { return m_MapTable[cell].Unit.get(); }
    void InitUnit(RowCol cell, UnitDataMapCreate data);
    void RemoveUnit(RowCol cell);

    void MarkChanged(RowCol cell);
    // For a change of the tables, which say what cities and units look like.
    void MarkObjectsChanged();
    // Each cell once.
    std::vector<RowCol> TakeChangedCells();

    MapEditorCastleArea CastleArea{*this};
    MapEditorHighLight HighLight{*this};

private:
    struct MapEditorBlock {
        std::optional<RowCol> BelongTile;
        std::unique_ptr<TileEditor> Tile;
        std::unique_ptr<CityEditor> City;
        std::unique_ptr<UnitEditor> Unit;
        bool IsChanged = false;
    };

    Grid<MapEditorBlock> m_MapTable;
    std::vector<RowCol> m_ChangedCells;
};
