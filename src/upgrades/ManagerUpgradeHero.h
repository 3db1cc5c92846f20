#pragma once

#include <string>
#include <vector>

#include "engine/base/BaseSingleton.h"
#include "engine/base/Random.h"
#include "upgrades/UpgradeIds.h"

class BaseUnit;

// Draws heroes' boards and gives a hero what a chosen slot holds. Boards and choices belong to the heroes.
class ManagerUpgradeHero : public BaseSingleton<ManagerUpgradeHero> {
public:
    // A point for every slot.
    std::vector<UPGRADE_HERO_POINT> GetRandomUpgradePointForUnit(const std::string& unitType,
                                                                 Random& random = Random::Current()) const;

    // The free slots that touch the centre or a chosen slot, ascending.
    std::vector<int> GetCanBeUpgradePoint(const std::vector<bool>& chosen) const;

    // For a hero built from its record: that holds the point's spell already, but not its bonuses.
    void OnInitial(BaseUnit& unit, UPGRADE_HERO_POINT point) const;
    void OnAdd(BaseUnit& unit, UPGRADE_HERO_POINT point) const;
    void OnRemove(BaseUnit& unit, UPGRADE_HERO_POINT point) const;
};
