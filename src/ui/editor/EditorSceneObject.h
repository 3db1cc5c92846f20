#pragma once

#include <string>
#include <vector>

#include "editor/EditorControlStage.h"
#include "ui/editor/BaseEditorPanel.h"

class ButtonObjectCard;

// The palette of terrains, cities and units. While it is open, its pick is the tool for taps on the map.
class EditorSceneObject : public BaseEditorPanel {
public:
    explicit EditorSceneObject(Node& screen);

    // On the terrains, and with the sections of the map's present tables.
    void Open();
    void Close();
    // Also hands the pick to the stage.
    void UpdateView(const ViewParts& = {}) override;

private:
    struct ButtonSection {
        MAP_OBJECT_TYPE ObjectType{};
        std::string Race{};  // of a section of units
    };

    void ResetSection();
    void ShowSection(int index, const std::string& name, const std::string& icon);
    void OnTapSection(int index);
    void ListObjects();
    ButtonObjectCard& AddCard(const std::string& object, TILE_TYPE tile);

    std::vector<ButtonSection> m_ListSection;
    std::vector<ButtonObjectCard*> m_ListButtonObject;
    int m_IndexSection = 0;
    const ButtonObjectCard* m_SelectedCard = nullptr;
    EditorControlActionPlace m_Place;
};
