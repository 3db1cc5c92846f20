#pragma once

#include <array>
#include <initializer_list>
#include <optional>
#include <string>
#include <vector>

#include "core/ConfigAttribute.h"
#include "engine/base/BaseSingleton.h"
#include "engine/base/OrderedMap.h"
#include "spells/SpellIds.h"
#include "upgrades/UpgradeIds.h"

struct HammerChoice;

// What one choice of a tree gives: at most one of the five optional parts, and any bonuses.
struct UpgradeUnitHammerNode {
    std::optional<SPELL_ACTIVE> SpellActive;
    std::optional<SPELL_ATTRIBUTE> SpellAttribute;
    std::optional<SPELL_PASSIVE> SpellPassive;
    std::optional<SPELL_AURA> SpellAura;
    std::optional<UPGRADE_UNIT_SPE> UpgradeUnitSpe;
    AttributeMap DicAttribute;
};

// The trees in which hammer improves a unit type: four levels of one to three choices. They are in upgrades/races.
class ConfigUpgradeUnitHammer : public BaseSingleton<ConfigUpgradeUnitHammer> {
public:
    static constexpr int UNIT_MAX_LEVEL = 4;
    using Tree = std::array<std::vector<UpgradeUnitHammerNode>, UNIT_MAX_LEVEL>;

    ConfigUpgradeUnitHammer();

    bool CheckUpgradeForUnit(const std::string& unitType) const;

    // The type must have a tree, and the tree this choice.
    const Tree& GetUpgradeForUnit(const std::string& unitType) const;
    const UpgradeUnitHammerNode& GetUpgrade(const std::string& unitType, int level, int choice) const;

    const OrderedMap<std::string, Tree>& GetDicUpgrade() const { return m_DicUpgrade; }

private:
    using Level = std::initializer_list<HammerChoice>;
    void AddTree(const char* unitType, Level first, Level second, Level third, Level fourth);

    void InitialDicUpgradeNature();
    void InitialDicUpgradeOcean();
    void InitialDicUpgradeDwarf();
    void InitialDicUpgradeElement();
    void InitialDicUpgradeHuman();
    void InitialDicUpgradeUndead();
    void InitialDicUpgradeSteam();
    void InitialDicUpgradeWild();
    void InitialDicUpgradeDragon();

    OrderedMap<std::string, Tree> m_DicUpgrade;
};
