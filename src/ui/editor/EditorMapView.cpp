#include "ui/editor/EditorMapView.h"

#include "core/ManagerAudio.h"
#include "editor/EditorControlStage.h"
#include "editor/MapEditor.h"
#include "engine/draw/Pictures.h"
#include "engine/scene/Stage.h"
#include "engine/widgets/Image.h"
#include "map/ConfigMap.h"
#include "ui/map/BaseControlInput.h"
#include "ui/map/GameManagerCamera.h"
#include "ui/map/MapObjectView.h"
#include "ui/map/TerrainView.h"

namespace {

constexpr float BRUSH_STEP = 4;  // pixels; less than a cell is wide at the widest zoom

// In the editor a tap uses the tool, and so does a drag if the tool paints. A finger that stays after a pinch doesn't.
class EditorControlInput final : public BaseControlInput {
public:
    EditorControlInput(Node& node, EditorMapView& view, EditorControlStage& stage)
        : BaseControlInput(node, view.CameraManager()), m_View(view), m_Stage(stage) {}

private:
    void OnSelectAction(Vector2 position, TOUCH_BUTTON_TYPE button) override {
        if (button != TOUCH_BUTTON_TYPE::Right) UseTool(m_View.CellAt(position));
    }

    // A quick hand passes many cells in one frame. The cell of the press counts as soon as the drag leaves it.
    bool OnTouchMoveSingleAction(Vector2 from, Vector2 to) override {
        if (!m_Stage.IsPaint() || HasPinched()) return BaseControlInput::OnTouchMoveSingleAction(from, to);

        std::optional<RowCol> cell = m_View.CellAt(from);
        bool hasLeft = false;
        const int steps = 1 + static_cast<int>((to - from).Length() / BRUSH_STEP);
        for (int step = 1; step <= steps; ++step) {
            const std::optional<RowCol> next = m_View.CellAt(from + (to - from) * (static_cast<float>(step) / steps));
            if (next == cell) continue;
            if (!std::exchange(hasLeft, true) && MayBeTap()) UseTool(cell);
            UseTool(cell = next);
        }
        return hasLeft;
    }

    void OnTouchOverInfoAction(float, Vector2 position) override { m_View.SetPointedCell(m_View.CellAt(position)); }

    void OnTouchOverEnd() override { m_View.SetPointedCell({}); }

    void UseTool(std::optional<RowCol> cell) {
        if (cell) m_Stage.OnSelectTile(*cell);
    }

    EditorMapView& m_View;
    EditorControlStage& m_Stage;
};

}  // namespace

EditorMapView::EditorMapView(Node& node, MapEditor& map, EditorControlStage& stage)
    : Component(node),
      m_Map(map),
      m_Stage(stage),
      m_Camera(Stage::Instance().ActiveScene().Child("Main Camera Play").Add<GameManagerCamera>()),
      m_Terrain(Node::Create("Terrain", &node).Add<TerrainView>(map.MapSize())),
      m_Cursor(Node::Create("Cursor", &node)),
      m_Views(map.MapSize()) {
    const RowCol size = map.MapSize();
    m_Camera.SetMapSize(map.GetTilePosition({size.Row - 1, 0}).XY(), map.GetTilePosition({0, size.Col - 1}).XY());
    m_Cursor.Add<Image>(Pictures::Instance().Find("Tile/highlight", "Tile_HighLight_Yellow"), IMAGE_FIT::Native);
    Node::Create("Input", &node).Add<EditorControlInput>(*this, stage);
    DrawChanges();
    EnableUpdate();
}

// ---- Places ----

std::optional<RowCol> EditorMapView::CellAt(Vector2 pixel) const { return m_Terrain.CellAt(m_Camera.ToWorld(pixel)); }

Vector2 EditorMapView::ScreenPositionOf(RowCol cell) const {
    return m_Camera.ToScreen(m_Map.GetTilePosition(cell).XY());
}

void EditorMapView::MoveToMapPosition(RowCol cell) { m_Camera.GlideTo(m_Map.GetTilePosition(cell).XY(), {}); }

Vector3 EditorMapView::StandOn(RowCol cell, float depth) const {
    const float sink = m_Map.IsWater(cell) ? ConfigMap::WATER_BELOW : 0;
    return m_Map.GetTilePosition(cell) + Vector3{0, -sink, depth};
}

// ---- Drawing ----

void EditorMapView::EffectSelect(const BaseMapEditorObject& object) {
    DrawChanges();
    const bool isCity = object.ObjectType() == MAP_OBJECT_TYPE::City;
    ManagerAudio::Instance().PlaySound(isCity ? "Common/Sound_Common_SelectBuilding"
                                              : "Common/Sound_Common_SelectUnit");
    const CellViews& views = m_Views[object.GetRowCol()];
    (isCity ? views.City : views.Unit)->Bounce();
}

void EditorMapView::OnUpdate(float) {
    DrawChanges();
    PlaceCursor();
}

void EditorMapView::DrawChanges() {
    for (const RowCol cell : m_Map.TakeChangedCells()) {
        DrawGround(cell);
        DrawObject<CityView>(m_Views[cell].City, m_Map.GetCityInRowCol(cell), ConfigMap::ZORDER_CITY);
        DrawObject<UnitView>(m_Views[cell].Unit, m_Map.GetUnitInRowCol(cell), ConfigMap::ZORDER_UNIT);
        if (!m_Views[cell].City || !m_Views[cell].Unit) continue;
        for (MapObjectView* view : {m_Views[cell].City, m_Views[cell].Unit}) view->StandAside(true);
    }
}

void EditorMapView::DrawGround(RowCol cell) {
    m_Terrain.SetTile(cell, m_Map.GetTileInRowCol(cell).DataVariable(), TILE_FOG::Clear);
    m_Terrain.SetCastle(cell, m_Map.HasCastle(cell));
    m_Terrain.SetHighLight(cell, m_Map.HighLight.GetColor(cell));

    m_Terrain.ClearBorders(cell);
    const std::optional<RowCol> owner = m_Map.GetBelongTile(cell);
    if (!owner) return;
    const CityEditor* castle = m_Map.GetCityInRowCol(*owner);
    m_Terrain.TintBorders(cell, ConfigGame::DIC_PLAYER_COLOR[castle ? castle->DataMap().Color : PLAYER_COLOR::Default]);
    for (const DIRECTION side : m_Map.CastleArea.GetBorderSides(cell)) m_Terrain.AddBorder({cell, side});
}

template <class View, class Object>
void EditorMapView::DrawObject(MapObjectView*& view, const Object* object, float depth) {
    if (view) std::exchange(view, nullptr)->GetNode().Destroy();
    if (!object) return;
    Node& node = Node::Create("Map_Object", &GetNode());
    view = &node.Add<View>(object->DataMap());
    node.SetLocalPosition(StandOn(object->GetRowCol(), depth));
    node.SetActive(true);
}

// Without a tool it lies under what is selected.
void EditorMapView::PlaceCursor() {
    std::optional<RowCol> cell = m_PointedCell;
    if (m_Stage.Stage() == EDITOR_CONTROL_STAGE::SelectTarget) {
        const BaseMapEditorObject* target = m_Stage.CurrentTarget();
        cell = target ? std::optional(target->GetRowCol()) : std::nullopt;
    }
    m_Cursor.SetActive(cell.has_value());
    if (cell) m_Cursor.SetLocalPosition(StandOn(*cell, ConfigMap::ZORDER_HIGHLIGHT));
}
