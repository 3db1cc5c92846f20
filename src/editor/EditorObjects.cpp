#include "editor/EditorObjects.h"

#include <algorithm>

#include "editor/MapEditor.h"
#include "objects/ConfigBuilding.h"
#include "objects/ConfigCity.h"

void BaseMapEditorObject::Redraw() const { m_Map.MarkChanged(m_RowCol); }

// ---- TileEditor ----

TileEditor::TileEditor(MapEditor& map, RowCol cell, const TileDataVariable& data)
    : BaseMapEditorObject(map, cell, MAP_OBJECT_TYPE::Tile), m_DataVariable(data) {}

void TileEditor::ChangeData(const TileDataVariable& data) {
    if (std::exchange(m_DataVariable, data) != data) Redraw();
}

// ---- CityEditor ----

CityEditor::CityEditor(MapEditor& map, RowCol cell, CityDataMapCreate data)
    : BaseMapEditorObject(map, cell, MAP_OBJECT_TYPE::City), m_DataMap(std::move(data)) {}

bool CityEditor::IsSingleArea() const {
    return ConfigCity::Instance().GetCityConstantData(m_DataMap.CityType).IsSingleArea;
}

void CityEditor::SetName(std::string name) {
    m_DataMap.Name = std::move(name);
    Redraw();
}

void CityEditor::SetNeedDisplayName(bool isShown) {
    m_DataMap.NeedDisplayName = isShown;
    Redraw();
}

void CityEditor::UpdateRace(const std::string& race) {
    if (ConfigCity::Instance().GetCityConstantData(m_DataMap.CityType).IsRace) UpdateRaceColor(race, m_DataMap.Color);
}

void CityEditor::UpdateRaceColor(const std::string& race, PLAYER_COLOR color) {
    m_DataMap.Race = race;
    m_DataMap.Color = color;
    Redraw();
}

void CityEditor::OnAddBuilding(int index, const std::string& buildingType) {
    m_DataMap.ArrayBuilding[index] = CityGameBuilding{buildingType, 0};
}

void CityEditor::OnRemoveBuilding(int index) { m_DataMap.ArrayBuilding[index].reset(); }

void CityEditor::OnUpgradeBuilding(int index) {
    std::optional<CityGameBuilding>& building = m_DataMap.ArrayBuilding[index];
    if (building && building->Level < ConfigBuilding::MAX_BUILDING_LEVEL) ++building->Level;
}

bool CityEditor::CheckBuilding(const std::string& buildingType) const {
    return std::ranges::any_of(m_DataMap.ArrayBuilding, [&](const std::optional<CityGameBuilding>& building) {
        return building && building->BuildingType == buildingType;
    });
}

// ---- UnitEditor ----

UnitEditor::UnitEditor(MapEditor& map, RowCol cell, UnitDataMapCreate data)
    : BaseMapEditorObject(map, cell, MAP_OBJECT_TYPE::Unit), m_DataMap(std::move(data)) {}

void UnitEditor::SetAIState(UNIT_AI_STATE state) {
    m_DataMap.AIState = state;
    m_DataMap.AlertNumber = state == UNIT_AI_STATE::Alert ? std::optional(1) : std::nullopt;
}

std::string UnitEditor::GetItem(int slot) const {
    return slot < std::ssize(m_DataMap.ArrayItem) ? m_DataMap.ArrayItem[slot] : "";
}

void UnitEditor::AddItem(int slot, const std::string& itemType) {
    if (itemType.empty()) return;
    m_DataMap.ArrayItem.resize(UNIT_ITEM_SLOTS);
    m_DataMap.ArrayItem[slot] = itemType;
}
