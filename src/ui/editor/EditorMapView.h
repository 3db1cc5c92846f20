#pragma once

#include <optional>

#include "engine/base/Grid.h"
#include "engine/scene/Node.h"

class BaseMapEditorObject;
class EditorControlStage;
class GameManagerCamera;
class MapEditor;
class MapObjectView;
class TerrainView;

// The edited map in the world, with its camera and its input. Once a frame it draws the cells that have changed.
class EditorMapView : public Component {
public:
    EditorMapView(Node& node, MapEditor& map, EditorControlStage& stage);

    GameManagerCamera& CameraManager() const { return m_Camera; }
    // Between cells and screen pixels.
    std::optional<RowCol> CellAt(Vector2 pixel) const;
    Vector2 ScreenPositionOf(RowCol cell) const;
    void MoveToMapPosition(RowCol cell);

    void EffectSelect(const BaseMapEditorObject& object);
    // Where the mouse is: a tool shows the cell that it would work on.
    void SetPointedCell(std::optional<RowCol> cell) { m_PointedCell = cell; }

    void OnUpdate(float dt) override;

private:
    struct CellViews {
        MapObjectView* City = nullptr;
        MapObjectView* Unit = nullptr;
    };

    void DrawChanges();
    void DrawGround(RowCol cell);
    template <class View, class Object>
    void DrawObject(MapObjectView*& view, const Object* object, float depth);
    void PlaceCursor();
    Vector3 StandOn(RowCol cell, float depth) const;

    MapEditor& m_Map;
    const EditorControlStage& m_Stage;
    GameManagerCamera& m_Camera;
    TerrainView& m_Terrain;
    Node& m_Cursor;
    Grid<CellViews> m_Views;
    std::optional<RowCol> m_PointedCell;
};
