#pragma once

#include <array>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "core/ConfigAttribute.h"
#include "engine/base/BaseSingleton.h"
#include "spells/SpellIds.h"

// A Main building stands in slot 0 of a city, the others in the slots 1 to 8.
ENUM(BUILDING_USE_TYPE, Main, Production, Military);

struct BuildingDataConstant {
    // A building that cannot be upgraded has the same value at every level.
    using ValuesByLevel = OrderedMap<GAME_ATTRIBUTE, std::array<int, 4>>;

    std::string BuildingType;
    BUILDING_USE_TYPE UseType{};
    std::string Race;       // "None" if every race may build it
    bool IsUnique = false;  // one for each player
    bool CanBuild = true;
    bool NoMaintenance = false;
    bool NoUpgrade = false;
    std::optional<SPELL_PASSIVE_CITY> SpellPassiveCity;
    std::optional<SPELL_AURA> SpellAura;
    ValuesByLevel DicAttribute;
    ValuesByLevel DicAttributeChange;  // only shown in its description

    // 0 for an attribute that the row does not have.
    int GetAttribute(GAME_ATTRIBUTE attribute, int level) const;
};

// The buildings of "BuildingData.json", before anything that a player's knowledge adds to them.
class ConfigBuilding : public BaseSingleton<ConfigBuilding> {
public:
    using Table = OrderedMap<std::string, BuildingDataConstant>;

    static constexpr int MAX_BUILDING_LEVEL = 3;
    static constexpr int BUILDING_PER_LEVEL = 2;  // city levels for each further slot
    // How a single number in the table grows with the building's level.
    static constexpr std::array<float, 4> PRICE_RATE{1.0f, 1.5f, 2.0f, 2.5f};
    static constexpr std::array<float, 4> ATTRIBUTE_RATE{1.0f, 2.0f, 3.0f, 4.0f};
    // The city level that an upgrade needs, by the building's level before it.
    static constexpr std::array<int, 3> UPGRADE_LEVEL_REQUIRE{2, 5, 8};

    ConfigBuilding();

    // Throws std::runtime_error, naming the row, if the text is faulty.
    static Table CreateTable(std::string_view json);

    static std::string GetImageName(const std::string& buildingType);
    static std::string GetImagePath() { return "Building/building"; }

    const Table& GetDicBuilding() const { return m_BuildingTable; }
    // The type must be known.
    const BuildingDataConstant& GetBuildingConstantData(const std::string& buildingType) const;
    std::vector<std::string> GetBuildingListForRace(const std::string& race) const;

    AttributeMap GetDictionaryAttr(const std::string& buildingType, int level) const;
    AttributeMap GetDictionaryAttrChange(const std::string& buildingType, int level) const;

private:
    Table m_BuildingTable;
};
