#pragma once

#include <array>
#include <optional>
#include <string>
#include <vector>

#include "core/ConfigAttribute.h"
#include "engine/base/BaseSingleton.h"
#include "objects/UnitEnums.h"
#include "spells/SpellIds.h"
#include "upgrades/UpgradeIds.h"

// What a slot of a hero's board gives, either bonuses or one spell, and which heroes may find it there.
struct UpgradeUnitHeroPoint {
    UPGRADE_HERO_POINT Name{};
    UPGRADE_HERO_POINT_TYPE Type{};
    bool IsMain = false;  // a strong point: never by the centre, never beside another
    AttributeMap DicAttribute{};
    std::optional<SPELL_ATTRIBUTE> SpellAttribute{};
    std::optional<SPELL_PASSIVE> SpellPassive{};

    std::optional<UNIT_ATTACK_TYPE> RequireAttackType{};
    std::optional<bool> RequireHeal{};  // true: healers only; false: no healers
    bool RequireNonAttackMove = false;
    bool RequireLand = false;
    std::optional<UNIT_KIND> IgnoreUnitKind{};
};

struct UpgradeUnitHeroPositionNode {
    int Index = 0;
    bool Center = false;          // touches the empty centre, so it can be chosen first
    std::vector<int> ListAround;  // the slots that touch it, ascending
};

// The points that a hero's board can hold, and the board's shape: a hexagon of four slots a side with an empty centre,
// numbered row by row.
class ConfigUpgradeHero : public BaseSingleton<ConfigUpgradeHero> {
public:
    ConfigUpgradeHero();

    const UpgradeUnitHeroPoint& GetUpgradePoint(UPGRADE_HERO_POINT point) const;

    // What a hero of this type may draw under the running game's setting. Never empty.
    std::vector<UPGRADE_HERO_POINT> GetAllPointForUnit(const std::string& unitType, UPGRADE_HERO_POINT_TYPE type,
                                                       bool isMain) const;

    // How many such points a board of this mix holds.
    static int GetPointCount(UPGRADE_HERO_UNIT_TYPE mix, UPGRADE_HERO_POINT_TYPE type, bool isMain);

    const std::vector<UpgradeUnitHeroPositionNode>& GetPositionNodes() const { return m_ListPositionNode; }

private:
    std::vector<UpgradeUnitHeroPoint> m_AllPoints;
    std::vector<UpgradeUnitHeroPositionNode> m_ListPositionNode;
};
