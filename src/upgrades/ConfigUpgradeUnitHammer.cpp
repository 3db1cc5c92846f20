/*
 * Keeps the hammer trees by unit type. The constructor runs the fillers of the races, and AddTree
 * stores one tree of four levels; after that the lookups only read. Where a type may have no tree,
 * CheckUpgradeForUnit has to be asked before the other two.
 */
#include "upgrades/ConfigUpgradeUnitHammer.h"

#include <cassert>

#include "upgrades/races/UpgradeRows.h"

ConfigUpgradeUnitHammer::ConfigUpgradeUnitHammer() {
    InitialDicUpgradeNature();
    InitialDicUpgradeOcean();
    InitialDicUpgradeDwarf();
    InitialDicUpgradeElement();
    InitialDicUpgradeHuman();
    InitialDicUpgradeUndead();
    InitialDicUpgradeSteam();
    InitialDicUpgradeWild();
    InitialDicUpgradeDragon();
}

bool ConfigUpgradeUnitHammer::CheckUpgradeForUnit(const std::string& unitType) const {
    return m_DicUpgrade.contains(unitType);
}

const ConfigUpgradeUnitHammer::Tree& ConfigUpgradeUnitHammer::GetUpgradeForUnit(const std::string& unitType) const {
    return m_DicUpgrade.at(unitType);
}

// Level and choice count from 0, so 0 and 1 give the second choice of the first level; at() throws
// if either is out of range.
const UpgradeUnitHammerNode& ConfigUpgradeUnitHammer::GetUpgrade(const std::string& unitType, int level,
                                                                 int choice) const {
    return GetUpgradeForUnit(unitType).at(level).at(choice);
}

// Copies the nodes, because the arrays behind the initializer lists don't outlive the call. A type
// may be added only once.
void ConfigUpgradeUnitHammer::AddTree(const char* unitType, Level first, Level second, Level third, Level fourth) {
    assert(!m_DicUpgrade.contains(unitType));
    Tree& tree = m_DicUpgrade[unitType];
    const std::array levels{first, second, third, fourth};
    for (int level = 0; level < UNIT_MAX_LEVEL; ++level)
        for (const HammerChoice& choice : levels[level]) tree[level].push_back(choice.Node);
}
