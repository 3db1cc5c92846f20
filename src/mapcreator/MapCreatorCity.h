#pragma once

#include "mapcreator/InfoDataMapCreate.h"

// Decides how many cities of each type a random map gets and places them, all neutral, then hands castles to the
// players. A type for which there is no room left simply gets fewer.
class MapCreatorCity {
public:
    explicit MapCreatorCity(InfoDataMapCreate& draft);

    // The cities that have an area of their own, ever closer together until all castles stand.
    void CreateRandomCastle();
    // All others, each on its kind of terrain.
    void CreateRandomCity();
    // Counts the towns and resource sites of each area.
    void CreateTileBelongCity();
    // Returns whether there were castles for all, far enough from each other.
    bool CreateRandomPlayer();

private:
    void PlaceAreaCities(const std::string& type, int spacing);
    void Place(const std::string& type, RowCol cell, std::string race);

    InfoDataMapCreate& m_Draft;
    OrderedMap<std::string, int> m_DicCityNumber;  // still to place, in the order of placing
    Grid<std::uint8_t> m_IsCrowded;                // too near to a city for another one
};
