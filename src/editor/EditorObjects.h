#pragma once

#include <optional>
#include <string>

#include "engine/base/Handle.h"
#include "map/MapData.h"

class MapEditor;

// What the editor places on a cell: a record for the map file, without any rules. A tool may take it off the map while
// a panel still shows it, so others keep a handle.
class BaseMapEditorObject : public Owner {
public:
    RowCol GetRowCol() const { return m_RowCol; }
    MAP_OBJECT_TYPE ObjectType() const { return m_ObjectType; }

protected:
    BaseMapEditorObject(MapEditor& map, RowCol cell, MAP_OBJECT_TYPE type)
        : m_Map(map), m_RowCol(cell), m_ObjectType(type) {}

    void Redraw() const;

private:
    MapEditor& m_Map;
    RowCol m_RowCol;
    MAP_OBJECT_TYPE m_ObjectType;
};

class TileEditor : public BaseMapEditorObject {
public:
    TileEditor(MapEditor& map, RowCol cell, const TileDataVariable& data);

    const TileDataVariable& DataVariable() const { return m_DataVariable; }
    TILE_TYPE TileType() const { return m_DataVariable.TileType; }
    TILE_STYLE TileStyle() const { return m_DataVariable.TileStyle; }
    void ChangeData(const TileDataVariable& data);

private:
    TileDataVariable m_DataVariable;
};

class CityEditor : public BaseMapEditorObject {
public:
    CityEditor(MapEditor& map, RowCol cell, CityDataMapCreate data);

    const CityDataMapCreate& DataMap() const { return m_DataMap; }
    // Whether it heads an area of its own.
    bool IsSingleArea() const;

    void SetName(std::string name);
    void SetNeedDisplayName(bool isShown);
    // Only for a type that looks different for each race.
    void UpdateRace(const std::string& race);
    void UpdateRaceColor(const std::string& race, PLAYER_COLOR color);

    void OnAddBuilding(int index, const std::string& buildingType);
    void OnRemoveBuilding(int index);
    void OnUpgradeBuilding(int index);
    bool CheckBuilding(const std::string& buildingType) const;

private:
    CityDataMapCreate m_DataMap;
};

class UnitEditor : public BaseMapEditorObject {
public:
    UnitEditor(MapEditor& map, RowCol cell, UnitDataMapCreate data);

    const UnitDataMapCreate& DataMap() const { return m_DataMap; }

    // `Alert` comes with the alert number 1, any other state with none.
    void SetAIState(UNIT_AI_STATE state);
    void SetAlertNumber(int number) { m_DataMap.AlertNumber = number; }

    // "" for an empty slot.
    std::string GetItem(int slot) const;
    void AddItem(int slot, const std::string& itemType);
    // All of them.
    void RemoveItem() { m_DataMap.ArrayItem.clear(); }

private:
    UnitDataMapCreate m_DataMap;
};
