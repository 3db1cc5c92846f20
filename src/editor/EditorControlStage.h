#pragma once

#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "engine/base/Handle.h"
#include "game/GameEnums.h"
#include "map/RowCol.h"
#include "map/TileType.h"
#include "objects/ObjectEnums.h"

class BaseMapEditorObject;
class EditorControlAction;
class MapEditor;

enum class EDITOR_CONTROL_STAGE { SelectTarget, PaintCastleArea, PlaceObject, SelectArea };

// What the palette has picked: a terrain in a style, or a city or unit type in a colour.
struct EditorControlActionPlace {
    MAP_OBJECT_TYPE ObjectType{};
    std::string Object{};
    TILE_TYPE TileType{};
    TILE_STYLE TileStyle{};
    PLAYER_COLOR Color{};
    bool IsPaint = false;  // a drag applies it to every cell on its way
    bool IsDelete = false;
};

struct EditorControlActionPaintCastleArea {
    RowCol Belong;          // the castle
    bool IsDelete = false;  // takes cells out of any area
};

// Lets a trigger's screen ask for cells.
struct EditorControlActionSelectArea {
    std::function<void(RowCol cell, bool isRemoved)> Action;
    std::vector<RowCol> ListTile{};  // those chosen so far
    bool IsDelete = false;
    bool IsSingle = false;
};

// The tool in the author's hand, which decides what a tap on a cell means.
class EditorControlStage {
public:
    EditorControlStage(EditorControlAction& action, MapEditor& map) : m_Action(action), m_Map(map) {}

    // Each takes a tool up, or with nothing goes back to selecting.
    void SetObjectPlace(std::optional<EditorControlActionPlace> place);
    void SetCastleArea(std::optional<EditorControlActionPaintCastleArea> belong);
    void SetSelectArea(std::optional<EditorControlActionSelectArea> select);

    EDITOR_CONTROL_STAGE Stage() const { return m_Stage; }
    // Whether a drag applies the tool instead of moving the map.
    bool IsPaint() const;
    void OnSelectTile(RowCol cell);

    // The selected unit or castle.
    BaseMapEditorObject* CurrentTarget() const;
    // So that the next tap on it selects it anew.
    void ForgetTarget() { m_CurrentTarget = {}; }
    // Set by the screen, and called after every tap that selects or finds nothing to select.
    std::function<void()> OnTargetChanged;

private:
    void OnSelectObject(RowCol cell);
    void OnPlaceObject(RowCol cell);
    void OnPaintCastleArea(RowCol cell);
    void OnSelectArea(RowCol cell);
    void Mark(RowCol cell, bool isMarked);

    EditorControlAction& m_Action;
    MapEditor& m_Map;
    EDITOR_CONTROL_STAGE m_Stage = EDITOR_CONTROL_STAGE::SelectTarget;
    // Only the tool of the present stage counts.
    EditorControlActionPlace m_ObjectPlace;
    EditorControlActionPaintCastleArea m_CastleAreaBelong;
    EditorControlActionSelectArea m_SelectArea;
    Handle<BaseMapEditorObject> m_CurrentTarget;
};
