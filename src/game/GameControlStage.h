#pragma once

#include <optional>
#include <string>
#include <vector>

#include "map/RowCol.h"

class BaseMapObject;
class BaseUnit;
class GameControlBase;
struct GameSpellActive;
enum class SPELL_ACTIVE : int;
enum class TOUCH_BUTTON_TYPE : int;

enum class GAME_CONTROL_STAGE { SelectTarget, SelectSpellTarget };

// Turns a person's taps into selections and orders. With a mouse the left button selects and the right one orders; a
// touch does whichever fits.
class GameControlStage {
public:
    explicit GameControlStage(GameControlBase& game) : m_GameControl(game) {}

    // `cell` is empty for a tap beside the map.
    void OnSelectTile(std::optional<RowCol> cell, TOUCH_BUTTON_TYPE button);
    // The action bar chose a spell of the selected unit.
    void OnSelectSpell(GameSpellActive spell);
    void SelectTarget(BaseMapObject& target);
    void UnSelectTarget();
    // Looks anew at what the commanded unit can do: an order is over, or the unit itself has changed.
    void AfterObjectAction();

    bool CanBeControledByPlayer() const;
    bool UnitIsControledByPlayer(const BaseUnit& unit) const;

    GAME_CONTROL_STAGE Stage() const { return m_Stage; }
    BaseMapObject* CurrentTarget() const { return m_CurrentTarget; }
    // What a tap on a target cell would do; it has a meaning in the stage SelectSpellTarget only.
    SPELL_ACTIVE SpellInUse() const { return m_SpellInUse; }
    const std::vector<RowCol>& ListMoveTile() const { return m_ListMoveTile; }
    const std::vector<RowCol>& ListTargetTile() const { return m_ListTargetTile; }

private:
    void OnStageSelectTarget(RowCol cell, TOUCH_BUTTON_TYPE button);
    void OnStageSelectSpellTarget(RowCol cell, TOUCH_BUTTON_TYPE button);
    // Why the selected unit refuses, if the press was clearly meant as an order. Any other deselects in silence.
    std::optional<std::string> GetRefusal(RowCol cell, TOUCH_BUTTON_TYPE button) const;
    // The selected unit, if the person may give it orders.
    BaseUnit* GetCommandedUnit() const;
    void PrepareSpell(BaseUnit& unit, SPELL_ACTIVE spell);
    void SelectSpellInUse(BaseUnit& unit, SPELL_ACTIVE spell);
    void Order(SPELL_ACTIVE spell, std::optional<RowCol> cell);

    GameControlBase& m_GameControl;
    GAME_CONTROL_STAGE m_Stage = GAME_CONTROL_STAGE::SelectTarget;
    BaseMapObject* m_CurrentTarget = nullptr;
    SPELL_ACTIVE m_SpellInUse{};
    std::vector<RowCol> m_ListMoveTile;
    std::vector<RowCol> m_ListTargetTile;
};
