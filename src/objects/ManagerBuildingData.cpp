/*
 * Holds one map per player from building type to added attributes, and answers queries with the
 * table's value plus that addition. Init must run after the game's players are set and before any
 * other call, because each access is checked against the number of players.
 */
#include "objects/ManagerBuildingData.h"

#include "game/MyGameManager.h"
#include "objects/ConfigBuilding.h"

void ManagerBuildingData::Init() { m_AllBuildingData.assign(CurrentGame().Player.Count(), {}); }

void ManagerBuildingData::AddAttribute(int playerIndex, const std::string& buildingType, GAME_ATTRIBUTE attribute,
                                       int value) {
    // Creates the entries for type and attribute on first use. Repeated calls add up: 2 and then 3
    // give 5.
    m_AllBuildingData.at(playerIndex)[buildingType][attribute] += value;
}

int ManagerBuildingData::GetAddAttribute(GAME_ATTRIBUTE attribute, const std::string& buildingType,
                                         int playerIndex) const {
    const AttributeMap* additions = m_AllBuildingData.at(playerIndex).Find(buildingType);
    return additions ? additions->GetOr(attribute) : 0;
}

int ManagerBuildingData::GetAttribute(GAME_ATTRIBUTE attribute, const std::string& buildingType, int playerIndex,
                                      int level) const {
    // Only the table's part depends on the level. With 10 in the table and 3 added, the result is
    // 13.
    return ConfigBuilding::Instance().GetBuildingConstantData(buildingType).GetAttribute(attribute, level) +
           GetAddAttribute(attribute, buildingType, playerIndex);
}

AttributeMap ManagerBuildingData::GetDictionaryAttr(const std::string& buildingType, int playerIndex, int level) const {
    AttributeMap attributes = ConfigBuilding::Instance().GetDictionaryAttr(buildingType, level);
    if (const AttributeMap* additions = m_AllBuildingData.at(playerIndex).Find(buildingType)) {
        // Changes a local copy, not the table. An attribute that only the additions have gets into
        // the result too.
        for (const auto& [attribute, value] : *additions) attributes[attribute] += value;
    }
    return attributes;
}
