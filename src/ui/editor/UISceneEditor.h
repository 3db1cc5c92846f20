#pragma once

#include "core/BaseUI.h"

class EditorMapView;
class EditorSceneInfoCity;
class EditorSceneInfoUnit;
class EditorSceneObject;
class EditorSceneTop;
class EditorSceneTrigger;

// The screen of the map editor: the map and all panels. It decides which of them may be open together.
class UISceneEditor : public BaseUISceneControl {
public:
    UISceneEditor();
    // Only while the editor scene runs.
    static UISceneEditor& Current();

    EditorMapView& MapView() const { return m_MapView; }
    void OnEsc() override;

    // Each opens its panel, or closes it.
    void OnTapObject();
    void OnTapTrigger();

private:
    void OnTargetChanged();
    void UpdateSelection();

    EditorMapView& m_MapView;
    EditorSceneObject& m_Object;
    EditorSceneInfoCity& m_InfoCity;
    EditorSceneInfoUnit& m_InfoUnit;
    EditorSceneTrigger& m_Trigger;
    EditorSceneTop& m_Top;
};
