#pragma once

#include "mapcreator/InfoDataMapCreate.h"

// Decides how many cities of each type a random map gets and places them, all neutral. A type for which there is no
// room left simply gets fewer.
class MapCreatorCity {
public:
    static constexpr int MIN_RESOURCE_DISTANCE = 3;  // between any two cities

    explicit MapCreatorCity(InfoDataMapCreate& draft);

    // The cities that have an area of their own, ever closer together until all castles stand.
    void CreateRandomCastle();
    // All others, each on its kind of terrain.
    void CreateRandomCity();

private:
    void PlaceAreaCities(const std::string& type, int spacing);
    void Place(const std::string& type, RowCol cell, std::string race);

    InfoDataMapCreate& m_Draft;
    OrderedMap<std::string, int> m_DicCityNumber;  // still to place, in the order of placing
    Grid<std::uint8_t> m_IsCrowded;                // too near to a city for another one
};
