#pragma once

#include "buffs/BuffIds.h"
#include "core/ConfigAttribute.h"
#include "game/ActionResult.h"
#include "map/TileType.h"
#include "spells/SpellIds.h"
#include "spells/framework/BaseSpell.h"

// What an aura covers: `Range` cells around its carrier, the castle area in which that stands, or the whole map.
ENUM(SPELL_AURA_TYPE, Normal, CastleArea, Global);
// What carries it. The editor offers those of units and items.
ENUM(SPELL_AURA_OBJECT_TYPE, Item, City, Building, Unit, Element);

struct SpellInfoAura {
    SPELL_AURA SpellType{};
    SPELL_AURA_TYPE AuraType{};
    int Range = 0;
    std::vector<BUFF_EFFECT> ListEffect{};  // units that it works on count as having these
    bool IsItem = false;                    // lists show it with the icon that all items' auras share
    SPELL_AURA_OBJECT_TYPE ObjectType{};
};

// An effect that an object spreads over the cells around it. In every hook `unit` stands on a covered cell, `team` is
// the carrier's, and `level` the highest among that team's carriers that cover the cell.
class BaseSpellAura : public BaseSpell {
public:
    explicit BaseSpellAura(SpellInfoAura info, SpellNumbers numbers = {})
        : BaseSpell(SPELL_STLYE::Aura, std::move(numbers)), m_Info(std::move(info)) {}

    SPELL_AURA Id() const { return m_Info.SpellType; }
    const SpellInfoAura& Info() const { return m_Info; }

    // None of the hooks below counts for a unit that fails this.
    virtual bool IsWorkOnUnit(const BaseUnit& /*unit*/, int /*team*/) const { return true; }

    virtual std::optional<int> GetAttritbuteChange(const BaseUnit& /*unit*/, int /*level*/, int /*team*/,
                                                   GAME_ATTRIBUTE) const {
        return {};
    }
    virtual std::optional<int> GetMoveCostChange(const BaseUnit& /*unit*/, int /*level*/, int /*team*/,
                                                 TILE_TYPE) const {
        return {};
    }
    // Replaces the unit's own cost.
    virtual std::optional<float> GetMoveCostBase(const BaseUnit& /*unit*/, int /*level*/, int /*team*/,
                                                 TILE_TYPE) const {
        return {};
    }
    // The unit enters the cell, if only on its way. This hook alone may change the game.
    virtual void OnTriggerUnitMove(BaseUnit& /*unit*/, int /*level*/, int /*team*/, RowCol) const {}
    // Asked in the turn of the unit's owner.
    virtual ActionAttempt OnTriggerAttemptTurnStart(const BaseUnit& /*unit*/, int /*level*/, int /*team*/,
                                                    RowCol) const {
        return {};
    }
    virtual ActionAttempt OnTriggerAttemptTurnEnd(const BaseUnit& /*unit*/, int /*level*/, int /*team*/, RowCol) const {
        return {};
    }

protected:
    // Whoever carries the aura, what it does is credited to the nature player.
    static ActionAttemptHealth GetAttemptHealth(const BaseMapObject& consumer, ATTEMPT_HEALTH_TYPE healthType,
                                                DAMAGE_TYPE damageType, int amount, int morale = 0);
    static ActionAttemptBuff GetAttemptBuff(const BaseMapObject& consumer, int level, BUFF_TYPE buff, int stack = 1);

    SpellInfoAura m_Info;
};
