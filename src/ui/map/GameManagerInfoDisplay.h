#pragma once

#include <optional>
#include <vector>

#include "engine/scene/Node.h"
#include "map/RowCol.h"

class BaseUnit;
enum class SPELL_ACTIVE : int;

// Opens the forecast beside the pointer once that has rested on a target of the selected spell.
class GameManagerInfoDisplay : public Component {
public:
    using Component::Component;

    void SetInfoDamageList(const BaseUnit& unit, SPELL_ACTIVE spell, const std::vector<RowCol>& cells);
    void CleanInfoDamageList();
    // Closes the forecast and starts the wait anew; the targets stay.
    void CleanInfo();
    // Once a frame.
    void OnTouchOver(float dt, std::optional<RowCol> cell, Vector2 pointer);

private:
    void OnDestroy() override { CleanInfo(); }
    void OpenInfoDamage(RowCol cell);

    const BaseUnit* m_SpellUnit = nullptr;
    SPELL_ACTIVE m_Spell{};
    std::vector<RowCol> m_ListInfoDamageTarget;
    std::optional<RowCol> m_PreRowCol;
    float m_Count = 0;
    Handle<Node> m_InfoDamage;
};
