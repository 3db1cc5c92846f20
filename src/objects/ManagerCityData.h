#pragma once

#include <string>
#include <vector>

#include "engine/base/BaseSingleton.h"
#include "engine/base/OrderedMap.h"
#include "objects/CityData.h"

// What a player's knowledge adds to one city type. No list holds an entry twice.
struct CityDataGame {
    AttributeMap DicAttribute;
    std::vector<SPELL_PASSIVE_CITY> SpellPassiveCityList;
    std::vector<SPELL_AURA> SpellAuraList;
};

// Keeps what each player has added to each city type, and makes the two records that a city is built from. Nothing of
// it is saved: a game that starts or is loaded calls Init and replays its knowledge.
class ManagerCityData : public BaseSingleton<ManagerCityData> {
public:
    void Init();

    CityDataCreate GetCreateData(const CityDataVariable& city) const;
    CityDataVariable GetVariableData(int id, const CityDataMapCreate& place) const;

    int GetAddAttribute(GAME_ATTRIBUTE attribute, const std::string& cityType, int playerIndex) const;

    // Only cities placed or won from now on are affected.
    void AddAttribute(int playerIndex, const std::string& cityType, GAME_ATTRIBUTE attribute, int value);
    void AddSpellPassiveCity(int playerIndex, const std::string& cityType, SPELL_PASSIVE_CITY spell);
    void AddSpellAura(int playerIndex, const std::string& cityType, SPELL_AURA spell);

private:
    std::vector<OrderedMap<std::string, CityDataGame>> m_AllCityData;  // by player index
};
