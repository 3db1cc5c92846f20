#include "editor/EditorControlStage.h"

#include "editor/EditorControlAction.h"
#include "editor/MapEditor.h"
#include "map/MapGameHighLight.h"

// ---- Choosing a tool ----

void EditorControlStage::SetObjectPlace(std::optional<EditorControlActionPlace> place) {
    m_Stage = place ? EDITOR_CONTROL_STAGE::PlaceObject : EDITOR_CONTROL_STAGE::SelectTarget;
    if (place) m_ObjectPlace = std::move(*place);
}

void EditorControlStage::SetCastleArea(std::optional<EditorControlActionPaintCastleArea> belong) {
    m_Stage = belong ? EDITOR_CONTROL_STAGE::PaintCastleArea : EDITOR_CONTROL_STAGE::SelectTarget;
    m_Map.HighLight.CloseHighLight();
    if (!belong) return;
    m_CastleAreaBelong = *belong;
    m_Map.HighLight.SetHighLight(MAP_HIGHLIGHT_COLOR::Blue, m_Map.CastleArea.GetAreaTileList(belong->Belong));
}

void EditorControlStage::SetSelectArea(std::optional<EditorControlActionSelectArea> select) {
    m_Stage = select ? EDITOR_CONTROL_STAGE::SelectArea : EDITOR_CONTROL_STAGE::SelectTarget;
    m_Map.HighLight.CloseHighLight();
    m_SelectArea = std::move(select).value_or(EditorControlActionSelectArea{});
    m_Map.HighLight.SetHighLight(MAP_HIGHLIGHT_COLOR::Blue, m_SelectArea.ListTile);
}

bool EditorControlStage::IsPaint() const {
    return m_Stage == EDITOR_CONTROL_STAGE::PaintCastleArea ||
           (m_Stage == EDITOR_CONTROL_STAGE::PlaceObject && m_ObjectPlace.IsPaint);
}

BaseMapEditorObject* EditorControlStage::CurrentTarget() const { return m_CurrentTarget.Get(); }

// ---- Using it ----

void EditorControlStage::OnSelectTile(RowCol cell) {
    switch (m_Stage) {
        case EDITOR_CONTROL_STAGE::SelectTarget: return OnSelectObject(cell);
        case EDITOR_CONTROL_STAGE::PaintCastleArea: return OnPaintCastleArea(cell);
        case EDITOR_CONTROL_STAGE::PlaceObject: return OnPlaceObject(cell);
        case EDITOR_CONTROL_STAGE::SelectArea: return OnSelectArea(cell);
    }
}

// Taps on a castle with a unit in it select the two in turn.
void EditorControlStage::OnSelectObject(RowCol cell) {
    BaseMapEditorObject* unit = m_Map.GetUnitInRowCol(cell);
    BaseMapEditorObject* castle = m_Map.HasCastle(cell) ? m_Map.GetCityInRowCol(cell) : nullptr;
    if (unit && unit != CurrentTarget())
        m_CurrentTarget = unit;
    else
        m_CurrentTarget = castle != CurrentTarget() ? castle : nullptr;
    if (OnTargetChanged) OnTargetChanged();
}

void EditorControlStage::OnPlaceObject(RowCol cell) {
    const EditorControlActionPlace& place = m_ObjectPlace;
    if (place.IsDelete) return m_Action.OnDelete(cell);
    if (place.ObjectType == MAP_OBJECT_TYPE::Tile) return m_Action.OnPlaceTile(cell, place.TileType, place.TileStyle);
    if (!m_Map.HasTile(cell) || place.Object.empty()) return;

    if (place.ObjectType == MAP_OBJECT_TYPE::City)
        m_Action.OnPlaceCity(cell, place.Object, place.Color);
    else
        m_Action.OnPlaceUnit(cell, place.Object, place.Color);
}

void EditorControlStage::OnPaintCastleArea(RowCol cell) {
    if (!m_Map.HasTile(cell) || m_Map.HasCastle(cell)) return;
    const bool joins = !m_CastleAreaBelong.IsDelete;
    Mark(cell, joins);
    m_Map.SetTileBelong(cell, joins ? std::optional(m_CastleAreaBelong.Belong) : std::nullopt);
}

void EditorControlStage::OnSelectArea(RowCol cell) {
    if (!m_Map.HasTile(cell)) return;
    const bool isRemoved = m_SelectArea.IsDelete;
    if (m_SelectArea.IsSingle && !isRemoved) m_Map.HighLight.CloseHighLight();
    Mark(cell, !isRemoved);

    const auto action = m_SelectArea.Action;  // it may put this tool away
    action(cell, isRemoved);
}

void EditorControlStage::Mark(RowCol cell, bool isMarked) {
    if (isMarked)
        m_Map.HighLight.SetHighLightForTile(MAP_HIGHLIGHT_COLOR::Blue, cell);
    else
        m_Map.HighLight.CloseHighLightForRowCol(cell);
}
