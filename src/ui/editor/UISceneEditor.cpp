#include "ui/editor/UISceneEditor.h"

#include "core/ManagerUI.h"
#include "editor/MapEditor.h"
#include "editor/MyEditorManager.h"
#include "ui/editor/EditorMapView.h"
#include "ui/editor/EditorSceneInfo.h"
#include "ui/editor/EditorSceneObject.h"
#include "ui/editor/EditorSceneTop.h"
#include "ui/editor/triggers/EditorSceneTrigger.h"

namespace {

// Closing a panel puts its tool away, so one that is hidden must be left alone.
void CloseShown(auto&... panels) { ((panels.IsActive() ? panels.Close() : void()), ...); }

void TogglePanel(auto& panel) { panel.IsActive() ? panel.Close() : panel.Open(); }

}  // namespace

UISceneEditor::UISceneEditor()
    : m_MapView(Node::Create("Map_Node").Add<EditorMapView>(EditedMap(), CurrentEditor().Stage)),
      m_Object(CreateView<EditorSceneObject>(GetNode())),
      m_InfoCity(CreateView<EditorSceneInfoCity>(GetNode())),
      m_InfoUnit(CreateView<EditorSceneInfoUnit>(GetNode())),
      m_Trigger(CreateView<EditorSceneTrigger>(GetNode())),
      m_Top(CreateView<EditorSceneTop>(*this)) {
    CurrentEditor().Stage.OnTargetChanged = [self = Handle(this)] {
        if (UISceneEditor* screen = self.Get()) screen->OnTargetChanged();
    };
}

UISceneEditor& UISceneEditor::Current() { return static_cast<UISceneEditor&>(*ManagerUI::Instance().UISceneControl()); }

void UISceneEditor::OnEsc() { m_Top.CloseMenu(); }

void UISceneEditor::OnTapObject() {
    CloseShown(m_InfoCity, m_Trigger);
    TogglePanel(m_Object);
    UpdateSelection();
}

void UISceneEditor::OnTapTrigger() {
    CloseShown(m_Object, m_InfoUnit, m_InfoCity);
    TogglePanel(m_Trigger);
    UpdateSelection();
}

void UISceneEditor::OnTargetChanged() {
    BaseMapEditorObject* target = CurrentEditor().Stage.CurrentTarget();
    if (!target) return CloseShown(m_InfoUnit, m_InfoCity);

    CloseShown(m_Object, m_InfoUnit, m_InfoCity, m_Trigger);
    if (target->ObjectType() == MAP_OBJECT_TYPE::City)
        m_InfoCity.Open(static_cast<CityEditor&>(*target));
    else
        m_InfoUnit.Open(static_cast<UnitEditor&>(*target));
    m_MapView.EffectSelect(*target);
    UpdateSelection();
}

void UISceneEditor::UpdateSelection() {
    if (!m_InfoCity.IsActive() && !m_InfoUnit.IsActive()) CurrentEditor().Stage.ForgetTarget();
    m_Top.ShowOpenPanels(m_Object.IsActive(), m_Trigger.IsActive());
}
