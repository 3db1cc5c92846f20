#pragma once

#include <string>

#include "engine/base/BaseSingleton.h"

class BaseCity;
struct UnitDataConstant;

struct CastlePopulation {
    int Population = 0;
    int PopulationHero = 0;
};

// What can be built and recruited in a city.
class HelperCity : public BaseSingleton<HelperCity> {
public:
    static bool CanAddBuilding(const BaseCity& city);
    // Whether there is anything to build or upgrade, and whether `gold` would pay for some of it.
    static bool CanUpgradeCity(const BaseCity& city);
    static bool CanUpgradeCityGold(const BaseCity& city, int gold);

    static CastlePopulation GetCastlePopulation(const BaseCity& city);

    // Price and population are HelperUnit's questions.
    static bool CanRecruitUnit(const BaseCity& city, const std::string& unitType, const UnitDataConstant& row,
                               int playerIndex);
    static bool CanCityRecruitUnitType(const BaseCity& city, const std::string& unitType, const UnitDataConstant& row);
    // Whether the city has recruits left this turn.
    static bool CheckCityRecruitNumber(const BaseCity& city, int playerIndex);
};
