#pragma once

#include <array>
#include <optional>
#include <string>
#include <vector>

#include "buffs/UnitGameBuff.h"
#include "core/ConfigGame.h"
#include "engine/records/Record.h"
#include "objects/AttributeTable.h"
#include "spells/SpellRecords.h"

inline constexpr int MAX_BUILDING = 9;

struct CityGameBuilding {
    std::string BuildingType;
    int Level = 0;

    RECORD("Building.CityGameBuilding", BuildingType, Level)
};

// Slot 0 holds the main building.
using CityBuildingSlots = std::array<std::optional<CityGameBuilding>, MAX_BUILDING>;

inline int CountOrdinaryBuildings(const CityBuildingSlots& slots) {
    int count = 0;
    for (int slot = 1; slot < MAX_BUILDING; ++slot) count += slots[slot].has_value();
    return count;
}

// A city as a map places it.
struct CityDataMapCreate {
    std::string CityType{};
    PLAYER_COLOR Color{};
    std::string Race = "None";  // whose pictures a free city shows
    std::string Name{};         // "" for the name of its type
    bool NeedDisplayName = false;
    CityBuildingSlots ArrayBuilding{};

    RECORD("MapObject.City.CityDataMapCreate", CityType, Color, Race, Name OR_NULL, NeedDisplayName,
           ArrayBuilding OR_NULL)
};

// All that a save keeps of a city.
struct CityDataVariable {
    std::string CityType;
    int Id = 0;
    PLAYER_COLOR Color{};
    std::string Race;
    std::string Name;
    bool NeedDisplayName = false;
    int Health = 0;
    int Level = 0;
    int Exp = 0;
    CityBuildingSlots ArrayBuilding;
    std::vector<UnitGameBuff> ListBuff;
    std::vector<GameSpellPassiveCity> SpellPassiveCityList;
    std::vector<GameSpellAura> SpellAuraList;
    int RecruitNumber = 0;  // units recruited here this turn
    int NonAttackTurn = 1;  // the owner's turn starts since the last fight in it, counted from -1

    RECORD("MapObject.City.CityDataVariable", CityType, Id, Color, Race, Name OR_NULL, NeedDisplayName, Health, Level,
           Exp, ArrayBuilding, ListBuff, SpellPassiveCityList, SpellAuraList, RecruitNumber, NonAttackTurn)
};

struct CityGameInfo {
    std::string CityType;
    int PlayerIndex = 0;
    int Team = 0;
    bool IsCapture = false;
    bool IsHealth = false;
    bool IsRecruit = false;
    bool IsSingleArea = false;  // the centre of a castle area
    bool IsBuilding = false;
};

// What a city is built from besides its saved record. It follows from the tables and the owner's knowledge.
struct CityDataCreate {
    CityGameInfo Info;
    AttributeTable DicAttribute;
    AttributeArray<int> DicAttributeChange;  // lent to the owner's unit that stands on the city
};
