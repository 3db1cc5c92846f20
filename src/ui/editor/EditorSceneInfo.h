#pragma once

#include "ui/editor/BaseEditorPanel.h"

class CityEditor;
class UnitEditor;

// The panel of a castle: its name, its buildings and its area.
class EditorSceneInfoCity : public BaseEditorPanel {
public:
    explicit EditorSceneInfoCity(Node& screen);

    void Open(CityEditor& city);
    void Close();
    void UpdateView(const ViewParts& = {}) override;

private:
    enum class AREA_STATE { Off, Add, Remove };

    // The tool that is on goes off.
    void OnTapArea(AREA_STATE state);
    void OnTapBuilding(int slot);
    void ShowBuilding(int slot) const;

    CityEditor* m_City = nullptr;  // no tool that could remove it is at hand while the panel is open
    AREA_STATE m_AreaState = AREA_STATE::Off;
    int m_BuildingIndex = 0;
};

// The panel of a unit: how the computer plays it, and a hero's items. It closes when the unit is taken off the map.
class EditorSceneInfoUnit : public BaseEditorPanel {
public:
    explicit EditorSceneInfoUnit(Node& screen);

    void Open(UnitEditor& unit);
    void Close() { SetActive(false); }
    void UpdateView(const ViewParts& = {}) override;
    void OnUpdate(float dt) override;

private:
    // Runs `edit` on the unit, if that is still there.
    void OnTapUnit(std::string_view button, std::function<void(UnitEditor&)> edit);
    void OnEndEdit(const std::string& text);
    void OnTapItem(UnitEditor& unit, int slot);
    void ShowItem(const UnitEditor& unit, int slot) const;

    Handle<UnitEditor> m_Unit;
};
