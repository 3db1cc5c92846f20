#include "spells/ManagerSpellAttribute.h"

#include <algorithm>

#include "map/HelperMap.h"
#include "objects/BaseUnit.h"
#include "spells/SpellFamilies.h"

namespace {

// Changes that bring a whole-turn terrain only down to here leave it as it is.
constexpr float ORDINARY_COST_LIMIT = 5;

float ChangeMoveCost(float cost, int change) {
    const float sum = cost + static_cast<float>(change);
    if (cost == HelperMap::IMPASSABLE) return sum == HelperMap::FULL_TURN ? sum : cost;
    if (cost == HelperMap::FULL_TURN) return sum < ORDINARY_COST_LIMIT ? sum : cost;
    return std::max(sum, HelperMap::MIN_MOVE_COST);
}

void AddAttributes(const BaseSpellAttribute& spell, BaseUnit& unit, int sign) {
    const int level = unit.GetAttribute(GAME_ATTRIBUTE::SpellLevel);
    for (const auto& [attribute, value] : spell.GetAttritbuteChange(unit, level)) {
        unit.AddAttribute(attribute, sign * value, ATTRIBUTE_CHANNEL::Lasting);
    }
}

void AddTerrainChanges(const BaseSpellAttribute& spell, BaseUnit& unit, int level) {
    for (const auto& [tile, change] : spell.GetMoveCostChange(unit, level)) {
        float& cost = unit.TileMoveCostTable()[tile];
        cost = ChangeMoveCost(cost, change);
    }
    for (const auto& [tile, bonuses] : spell.GetTileAttributeChange(unit, level)) {
        for (const auto& [attribute, value] : bonuses) unit.TileAttributeTable()[tile][attribute] += value;
    }
}

}  // namespace

ManagerSpellAttribute::ManagerSpellAttribute()
    : SpellRegistry(std::make_unique<BaseSpellAttribute>(SPELL_ATTRIBUTE{})) {
    attribute::RegisterTraits(*this);

    using enum SPELL_ATTRIBUTE;
    SortListed({{Berserker, AttackMove}, {FlyVision, SkeletonReg}, {GhostBody}});
}

void ManagerSpellAttribute::OnAdd(GameSpellAttribute spell, BaseUnit& unit) const {
    AddAttributes(GetSpell(spell.SpellType), unit, +1);
    RebuildTerrainTables(unit, {});
}

void ManagerSpellAttribute::OnRemove(GameSpellAttribute spell, BaseUnit& unit) const {
    AddAttributes(GetSpell(spell.SpellType), unit, -1);
    RebuildTerrainTables(unit, spell.SpellType);
}

void ManagerSpellAttribute::RebuildTerrainTables(BaseUnit& unit, std::optional<SPELL_ATTRIBUTE> leaving) const {
    unit.ResetTileTables();
    const int level = unit.GetAttribute(GAME_ATTRIBUTE::SpellLevel);
    for (const GameSpellAttribute& record : unit.GetSpellAttributeList()) {
        if (record.SpellType == leaving) {
            leaving.reset();  // a second copy stays
        } else {
            AddTerrainChanges(GetSpell(record.SpellType), unit, level);
        }
    }
}
