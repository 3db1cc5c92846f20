#pragma once

#include <functional>

#include "objects/BaseMapObject.h"
#include "objects/ElementData.h"

struct ElementDataConstant;

// Something that lies on a cell for a few turns: a tomb, a chest, a fire, a cloud. It acts through its auras.
class BaseElement final : public BaseMapObject {
public:
    BaseElement(RowCol cell, ElementDataVariable saved, const ElementDataCreate& create);

    const ElementDataConstant& Row() const;
    const ElementGameInfo& Info() const { return m_Info; }
    const ElementDataVariable& DataVariable() const { return m_DataVariable; }
    int PlayerIndex() const override { return m_Info.PlayerIndex; }
    int Team() const override { return m_Info.Team; }
    int Id() const override { return m_DataVariable.Id; }
    bool IsExist() const override { return m_DataVariable.Turn > 0; }
    int Vision() const override;

    std::span<const GameSpellAura> GetSpellAuraList() const override { return m_DataVariable.ListSpellAura; }
    // The element's strength. It is kept in its auras, because they are saved and attributes are not.
    void SetSpellLevel(int level);

    void TurnCheck(GAME_TURN_CHECK check, int playerIndex) override;
    // Called by the map when it takes the element off its cell.
    void OnRemove() { m_DataVariable.Turn = 0; }

    // ---- Display ----

    Vector3 GetDisplayPosition() const override;
    void UpdateDisplay(const std::optional<MapObjectDisplayInfo>& info = {}) override;
    // `done` runs when the element has appeared, at once if nobody sees it. `needZorder`: it appears in front of units.
    void OnAnimationStart(std::function<void()> done = {}, bool needZorder = false);
    void OnAnimationRemove();
    // In seconds; 0 without a screen.
    float GetRemoveAnimationTime() const;

private:
    ElementDataVariable m_DataVariable;
    ElementGameInfo m_Info;
};
