#pragma once

#include <array>
#include <string>

#include "engine/base/BaseSingleton.h"

class BaseCity;

struct Price {
    int Gold = 0;
    int Hammer = 0;
};

struct Income {
    float Gold = 0;
    float Knowledge = 0;
    float Hammer = 0;
    float Mana = 0;
};

// In gold.
struct Maintenance {
    int Total = 0;
    int Unit = 0;
    int Building = 0;
};

// Every price and income. Nothing is cached: an answer holds for the game as it is now.
class ConfigPrice : public BaseSingleton<ConfigPrice> {
public:
    // So much population is free of upkeep, and each step of the surcharge is as wide.
    static constexpr int PRICE_INCREASE_FACTOR_NUM = 30;
    static constexpr float PRICE_INCREASE_FACTOR_POP = 0.2f;

    static constexpr std::array MAINTENANCE_BUILDING{1, 2, 3, 4};  // gold a turn, by level

    // Gold, knowledge, hammer.
    static constexpr std::array RESOURCE_START{300, 100, 100};
    static constexpr int RESOURCE_TRANSFER_RATE = 25;
    // Factors on a unit type's hammer prices: by its unlock level, and again if it is ancient.
    static constexpr std::array RATE_UPGRADE_HAMMER_UNIT{1.0f, 1.0f, 1.3f, 1.5f};
    static constexpr int RATE_UPGRADE_HAMMER_ANCIENT = 3;

    // The numbers of the buildings' city spells, by building level.
    static constexpr std::array RESOURCE_BUILDING_MAIN_CITY_RATE{5, 10, 15, 20};
    static constexpr std::array RESOURCE_BUILDING_MAIN_LEVEL_RATE{1, 2, 3, 4};
    static constexpr std::array MANA_BUILDING_TOTAL_MAIN{2, 4, 6, 8};
    static constexpr std::array MANA_BUILDING_TURN_MAIN{1, 1, 1, 1};

    // Large armies make upgrades and upkeep dearer: a factor of at least 1.
    float GetPopIncraseRate(int playerIndex) const;

    Price GetPriceUnit(int playerIndex, const std::string& unitType) const;
    Price GetPriceHero(int playerIndex, const std::string& unitType) const;
    int GetPriceBuilding(int playerIndex, const BaseCity& city, const std::string& buildingType, int level) const;
    int GetPriceUpgradeKnowledge(int playerIndex, const std::string& knowledge) const;
    int GetPriceUpgradeHammer(int playerIndex, const std::string& unitType, int tier) const;

    Income GetIncomeCastle(const BaseCity& castle) const;
    // The gold of all the player's castles before anything is added or taken.
    int GetFreshIncomeGold(int playerIndex) const;
    Maintenance GetMaintenance(int playerIndex) const;
    // Whole numbers. The mana may be negative: dwarf buildings use it up.
    Income GetIncomeTurn(int playerIndex) const;

private:
    Income GetIncomeCastles(int playerIndex) const;
};
