#pragma once

#include <cassert>
#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/base/Grid.h"
#include "map/BaseMap.h"
#include "map/MapGameAura.h"
#include "map/MapGameCastleArea.h"
#include "map/MapGameHighLight.h"
#include "map/MapGameVision.h"
#include "map/PlanningContext.h"
#include "map/TileData.h"

class BaseCity;
class BaseElement;
class BaseMapObject;
class BaseTile;
class BaseUnit;
struct CityDataMapCreate;
struct CityDataVariable;
struct ElementDataMapCreate;
struct ElementDataVariable;
struct MapDataMapCreate;
struct MapDataVariable;
struct UnitDataMapCreate;
struct UnitDataVariable;
enum class ELEMENT_TYPE;

// One cell of the play map and what stands on it.
struct MapBlock {
    TileDataVariable Terrain;
    int TileDangerLevel = 0;
    BaseUnit* Unit = nullptr;
    BaseCity* City = nullptr;
    BaseTile* Tile = nullptr;          // the cell as a target of spells
    std::optional<RowCol> BelongTile;  // the castle in whose area it lies
    std::vector<BaseElement*> ElementList;
};

// The board of the running game. It owns every object that was ever placed on it: one that leaves the board stays in
// memory until the game ends, so queued animations may keep plain pointers. Cells passed in must lie inside the map.
//
// Every change queues the object with the vision and the auras; their answers follow at their next `CheckAllObject`.
class MapGame : public BaseMap {
public:
    // The newest map is the current one.
    MapGame();
    ~MapGame();
    MapGame(const MapGame&) = delete;
    MapGame& operator=(const MapGame&) = delete;

    static MapGame& Current() {
        assert(s_Current);
        return *s_Current;
    }

    // Builds the map, once, after the players exist. Cells from a file must have passed MapValidator.
    void Initial(const Grid<MapDataMapCreate>& cells);
    void Initial(const Grid<MapDataVariable>& cells);
    Grid<MapDataVariable> GetDataVariable() const;

    MapGameVision& Vision() { return m_Vision; }
    const MapGameVision& Vision() const { return m_Vision; }
    MapGameAura& Aura() { return m_Aura; }
    const MapGameAura& Aura() const { return m_Aura; }
    const MapGameCastleArea& CastleArea() const { return m_CastleArea; }
    MapGameHighLight& HighLight() { return m_HighLight; }

    // Cells

    const Grid<MapBlock>& MapTable() const { return m_MapTable; }
    // Inside the map and not a hole; any cell may be asked.
    bool HasTile(RowCol cell) const { return m_MapTable.Contains(cell) && GetTileType(cell) != TILE_TYPE::Default; }
    TILE_TYPE GetTileType(RowCol cell) const { return m_MapTable[cell].Terrain.TileType; }
    // The centre of the cell, a little lower on water.
    Vector3 GetStandPosition(RowCol cell) const;
    BaseTile& GetTileInRowCol(RowCol cell) const { return *m_MapTable[cell].Tile; }
    BaseCity* GetCityInRowCol(RowCol cell) const { return m_MapTable[cell].City; }
    std::optional<RowCol> GetBelongTile(RowCol cell) const { return m_MapTable[cell].BelongTile; }
    // As the planning context of this thread has it.
    BaseUnit* GetUnitInRowCol(RowCol cell) const { return PlanningContext::Current().UnitOn(cell, GetUnitTest(cell)); }
    // As it really is.
    BaseUnit* GetUnitTest(RowCol cell) const { return m_MapTable[cell].Unit; }
    const std::vector<BaseElement*>& GetElementListForRowCol(RowCol cell) const { return m_MapTable[cell].ElementList; }
    BaseElement* GetElementByType(RowCol cell, ELEMENT_TYPE type) const;
    // False for an object that has been removed, whatever its health.
    bool IsOnMap(const BaseMapObject& object) const;

    // Objects, in the order of their ids. Units and elements come and go, so `AllUnit`, `GetPlayerUnitList` and
    // `AllElement` are copies that you may walk while you change the board; `Units` is the list itself.

    const std::vector<BaseUnit*>& Units() const { return m_ListUnit; }
    std::vector<BaseUnit*> AllUnit() const { return m_ListUnit; }
    std::vector<BaseUnit*> GetPlayerUnitList(int playerIndex) const;
    std::vector<BaseElement*> AllElement() const { return m_ListElement; }
    // All that have stood here since the map was built, whatever has become of them.
    const std::vector<std::unique_ptr<BaseMapObject>>& Objects() const { return m_Objects; }
    const std::vector<BaseCity*>& AllCity() const { return m_ListCity; }
    const std::vector<BaseCity*>& AllCastle() const { return m_ListCastle; }
    BaseUnit* GetUnitById(int id) const;

    // Changing the board

    BaseCity& InitCity(RowCol cell, const CityDataMapCreate& data);
    // The cell must hold no unit. Unless `isMapStart`, the figure stays hidden until its appearance is played.
    BaseUnit& InitUnit(RowCol cell, const UnitDataMapCreate& data, bool isMapStart = false);
    // The auras of the target are not entered here: the mover calls `Aura().OnTriggerUnitMove`.
    void MoveUnit(BaseUnit& unit, RowCol target);
    // Leaves the figure to the caller, who plays its death or calls `AddDeadObject`.
    void RemoveUnit(BaseUnit& unit);
    void ChangeUnitPlayerIndex(BaseUnit& unit, int oldPlayerIndex, int newPlayerIndex);
    // Wakes the units that lie in wait under this number and tells the triggers.
    void TriggerAlertUnit(int alertNumber);

    // Replaces an element of the same type on that cell.
    BaseElement& InitElement(RowCol cell, const ElementDataMapCreate& data);
    void RemoveElement(BaseElement& element);
    // `done` runs when the element has been seen to go: at once, unless its removal is animated.
    void RemoveElementByType(RowCol cell, ELEMENT_TYPE type, std::function<void()> done = {},
                             bool needAnimation = false);

    // Display

    void UpdateDisplay();
    void UpdateDisplayForRowCol(RowCol cell);
    void StartObjectDisplay();
    // The dead list holds removed objects whose figures may still be shown, because their exit can be skipped.
    void AddDeadObject(BaseMapObject& object) { m_ListDead.push_back(&object); }
    // Removes their figures.
    void CleanAllDead();
    // Forgets them, when their exits have all been played.
    void ClearDeadList() { m_ListDead.clear(); }
    // Takes everything off the screen before the map is dropped.
    void CleanMap();

private:
    template <class Cell>
    void Build(const Grid<Cell>& cells);
    void Populate(RowCol cell, const MapDataMapCreate& data);
    void Populate(RowCol cell, const MapDataVariable& data);
    void InitTile(RowCol cell, const TileDataVariable& data);
    void RestoreCity(RowCol cell, const CityDataVariable& saved);
    void RestoreUnit(RowCol cell, const UnitDataVariable& saved);
    void RestoreElement(RowCol cell, const ElementDataVariable& saved);

    BaseCity& AddCity(std::unique_ptr<BaseCity> city);
    BaseUnit& AddUnit(std::unique_ptr<BaseUnit> unit, bool displayStart, const std::vector<std::string>& items);
    BaseElement& AddElement(std::unique_ptr<BaseElement> element, bool displayStart);
    void QueueChecks(BaseMapObject& object);
    std::vector<BaseUnit*>& UnitsOf(int playerIndex);

    static inline MapGame* s_Current = nullptr;

    std::vector<std::unique_ptr<BaseMapObject>> m_Objects;
    Grid<MapBlock> m_MapTable;
    std::vector<BaseUnit*> m_ListUnit;
    std::vector<std::vector<BaseUnit*>> m_PlayerUnits;  // by player index
    std::vector<BaseCity*> m_ListCity;
    std::vector<BaseCity*> m_ListCastle;
    std::vector<BaseElement*> m_ListElement;
    std::vector<BaseMapObject*> m_ListDead;
    bool m_InInitial = false;

    MapGameVision m_Vision{*this};
    MapGameHighLight m_HighLight;
    MapGameAura m_Aura{*this};
    MapGameCastleArea m_CastleArea{*this};
};
