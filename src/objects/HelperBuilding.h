#pragma once

#include <string>
#include <vector>

#include "engine/base/BaseSingleton.h"

class BaseCity;

// How many buildings a city may hold, and which.
class HelperBuilding : public BaseSingleton<HelperBuilding> {
public:
    // It unlocks units and magic. 0 without a palace.
    static int GetPalaceLevel(int playerIndex);

    // Neither counts the main building.
    static int GetCurrentBuildingNumber(const BaseCity& city);
    static int GetCanBuildingNumber(const BaseCity& city);

    // The slot must hold a building.
    static bool GetBuildingCanUpgrade(const BaseCity& city, int slot);
    static std::vector<std::string> GetCanBuildBuilding(const BaseCity& city, bool isMain);
};
