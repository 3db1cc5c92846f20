#pragma once

#include <span>

#include "engine/base/BaseSingleton.h"
#include "game/GameEnums.h"
#include "spells/SpellRecords.h"
#include "spells/framework/BaseSpellAura.h"
#include "spells/framework/SpellRegistry.h"

// The auras. The map knows which of them cover a cell and asks here what each does to a unit; an aura that does not
// work on that unit gives no answer.
class ManagerSpellAura : public BaseSingleton<ManagerSpellAura>, public SpellRegistry<SPELL_AURA, BaseSpellAura> {
public:
    ManagerSpellAura();

    // The record's own level, else that of the unit or element that carries it, else 0.
    int GetSpellLevel(const GameSpellAura& spell, const BaseMapObject& carrier) const;

    std::optional<int> GetAttritbuteChange(SPELL_AURA id, const BaseUnit& unit, int level, int team,
                                           GAME_ATTRIBUTE attribute) const;
    std::optional<int> GetMoveCostChange(SPELL_AURA id, const BaseUnit& unit, int level, int team,
                                         TILE_TYPE tile) const;
    std::optional<float> GetMoveCostBase(SPELL_AURA id, const BaseUnit& unit, int level, int team,
                                         TILE_TYPE tile) const;
    std::span<const BUFF_EFFECT> GetListEffect(SPELL_AURA id, const BaseUnit& unit, int team) const;

    void OnTriggerUnitMove(SPELL_AURA id, BaseUnit& unit, int level, int team, RowCol cell) const;
    // Applies the aura's turn effect, if it is the turn of the unit's owner. It may kill the unit.
    void OnTriggerTurnUnit(SPELL_AURA id, BaseUnit& unit, int level, int team, RowCol cell,
                           GAME_TURN_CHECK check) const;
};
