#pragma once

#include <string>
#include <vector>

#include "core/ConfigAttribute.h"
#include "engine/base/BaseSingleton.h"
#include "engine/base/OrderedMap.h"

// Keeps what each player's knowledge adds to each building type. Nothing of it is saved: a game that starts or is
// loaded calls Init and replays its knowledge.
class ManagerBuildingData : public BaseSingleton<ManagerBuildingData> {
public:
    void Init();

    void AddAttribute(int playerIndex, const std::string& buildingType, GAME_ATTRIBUTE attribute, int value);
    int GetAddAttribute(GAME_ATTRIBUTE attribute, const std::string& buildingType, int playerIndex) const;

    // The table's values at that level with the player's additions.
    int GetAttribute(GAME_ATTRIBUTE attribute, const std::string& buildingType, int playerIndex, int level) const;
    AttributeMap GetDictionaryAttr(const std::string& buildingType, int playerIndex, int level) const;

private:
    std::vector<OrderedMap<std::string, AttributeMap>> m_AllBuildingData;  // by player index
};
