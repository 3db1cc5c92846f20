/*
 * Builds the records of a city from its table row and from what its owner's knowledge has added to
 * that city type. Attribute bonuses enter the create record, which is worked out from an existing
 * variable record, while spells enter the variable record when a city is placed. Both look up the
 * owner by colour, so the players must be set and Init called first, and the knowledge replayed
 * before any city is made.
 */
#include "objects/ManagerCityData.h"

#include <algorithm>

#include "core/HelperWord.h"
#include "game/MyGameManager.h"
#include "objects/ConfigCity.h"
#include "objects/Experience.h"
#include "objects/Lists.h"

namespace {

// The lowest level that has room for these buildings.
int GetLevelForBuildings(const CityBuildingSlots& slots) { return 2 * CountOrdinaryBuildings(slots) - 1; }

}  // namespace

// Drops all earlier additions and leaves one empty map for each player of the current game.
void ManagerCityData::Init() { m_AllCityData.assign(CurrentGame().Player.Count(), {}); }

CityDataCreate ManagerCityData::GetCreateData(const CityDataVariable& city) const {
    const CityDataConstant& row = ConfigCity::Instance().GetCityConstantData(city.CityType);
    const GameControlPlayer& players = CurrentGame().Player;
    CityDataCreate create{.Info = {.CityType = city.CityType,
                                   .PlayerIndex = players.GetPlayerIndexForColor(city.Color),
                                   .Team = players.GetTeamForColor(city.Color),
                                   .IsCapture = row.IsCapture,
                                   .IsHealth = row.IsHealth,
                                   .IsRecruit = row.IsRecruit,
                                   .IsSingleArea = row.IsSingleArea,
                                   .IsBuilding = row.IsBuilding},
                          .DicAttribute = MakeAttributeTable(row.DicAttribute),
                          .DicAttributeChange = {}};
    for (const auto& [attribute, change] : row.DicAttributeChange) create.DicAttributeChange[attribute] = change;
    if (const CityDataGame* knowledge = m_AllCityData.at(create.Info.PlayerIndex).Find(city.CityType)) {
        // The bonus goes into the Lasting part, on top of what the table gave the attribute.
        for (const auto& [attribute, bonus] : knowledge->DicAttribute) create.DicAttribute[attribute].Lasting += bonus;
    }
    return create;
}

// Makes the record of a city that is newly placed on the map. Name, level, health and spells are
// filled in here because the placement does not give them all.
CityDataVariable ManagerCityData::GetVariableData(int id, const CityDataMapCreate& place) const {
    const CityDataConstant& row = ConfigCity::Instance().GetCityConstantData(place.CityType);
    CityDataVariable city;
    city.CityType = place.CityType;
    city.Id = id;
    city.Color = place.Color;
    city.Race = place.Race;
    city.Name = place.Name.empty() ? HelperWord::GetNameCity(place.CityType) : place.Name;
    city.NeedDisplayName = place.NeedDisplayName;
    // A city type without health keeps 0, whatever its row says.
    city.Health = row.IsHealth ? row.DicAttribute.GetOr(GAME_ATTRIBUTE::Health) : 0;
    city.ArrayBuilding = place.ArrayBuilding;
    // The level follows from the buildings already placed: two ordinary ones need level 2 * 2 - 1
    // = 3, and three need 5. SUPER_TEST ignores them and asks for the highest level.
    city.Level =
        GetStartLevel(ConfigGame::SUPER_TEST ? ConfigGame::MAX_LEVEL : GetLevelForBuildings(place.ArrayBuilding));
    // Looked up from the level just set, so that experience and level agree from the start.
    city.Exp = ConfigGame::Instance().GetUnitExpRequireForLevelAll(city.Level, false);

    const int owner = CurrentGame().Player.GetPlayerIndexForColor(place.Color);
    // The city gets its own records of these spells, so knowledge added later does not reach it
    // through this list.
    if (const CityDataGame* knowledge = m_AllCityData.at(owner).Find(place.CityType)) {
        for (const SPELL_PASSIVE_CITY spell : knowledge->SpellPassiveCityList)
            city.SpellPassiveCityList.push_back({spell});
        for (const SPELL_AURA spell : knowledge->SpellAuraList) city.SpellAuraList.push_back({spell});
    }
    if (row.SpellAura) city.SpellAuraList.push_back({*row.SpellAura});
    return city;
}

int ManagerCityData::GetAddAttribute(GAME_ATTRIBUTE attribute, const std::string& cityType, int playerIndex) const {
    const CityDataGame* knowledge = m_AllCityData.at(playerIndex).Find(cityType);
    return knowledge ? knowledge->DicAttribute.GetOr(attribute) : 0;
}

// Bonuses add up with each call, unlike the spells below, which are kept once however often they
// are added. Replaying knowledge without a fresh Init would therefore double the attributes.
void ManagerCityData::AddAttribute(int playerIndex, const std::string& cityType, GAME_ATTRIBUTE attribute, int value) {
    m_AllCityData.at(playerIndex)[cityType].DicAttribute[attribute] += value;
}

void ManagerCityData::AddSpellPassiveCity(int playerIndex, const std::string& cityType, SPELL_PASSIVE_CITY spell) {
    InsertInOrder(m_AllCityData.at(playerIndex)[cityType].SpellPassiveCityList, spell);
}

void ManagerCityData::AddSpellAura(int playerIndex, const std::string& cityType, SPELL_AURA spell) {
    InsertInOrder(m_AllCityData.at(playerIndex)[cityType].SpellAuraList, spell);
}
