#pragma once

#include "mapcreator/InfoDataMapCreate.h"

// Puts nature's units on a random map, once the players have their castles and the areas their danger levels.
class MapCreatorUnit {
public:
    explicit MapCreatorUnit(InfoDataMapCreate& draft) : m_Draft(draft) {}

    // A defender in every neutral city, the stronger the more dangerous its area.
    void AddGarrisonUnit();
    // Bosses, dragons, krakens and thieves, who roam outside the players' areas. After the garrisons.
    void AddBoss();

private:
    std::vector<std::string> DrawBosses();

    InfoDataMapCreate& m_Draft;
};
