#pragma once

#include "mapcreator/InfoDataMapCreate.h"

// Puts nature's units on a random map, once the players have their castles and the areas their danger levels.
class MapCreatorUnit {
public:
    explicit MapCreatorUnit(InfoDataMapCreate& draft) : m_Draft(draft) {}

    // Of the defender whom that neutral city would get.
    static int GetGarrisonHealth(const InfoDataMapCreate& draft, RowCol city);

    // A defender in every neutral city, the stronger the more dangerous its area.
    void AddGarrisonUnit();
    // Bosses, dragons, krakens and thieves, who roam outside the players' areas. After the garrisons.
    void AddBoss();

private:
    struct Lair {
        RowCol Cell;
        std::string UnitType;
    };

    std::vector<std::string> DrawBosses();
    std::vector<Lair> DrawLairs(const std::vector<std::string>& bosses, std::vector<RowCol> land,
                                std::vector<RowCol> water);
    int RateImbalance(const std::vector<Lair>& lairs) const;

    InfoDataMapCreate& m_Draft;
};
