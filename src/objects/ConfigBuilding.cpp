#include "objects/ConfigBuilding.h"

#include "core/TableRows.h"

namespace {

// An attribute's cell holds one number, or the four of the levels joined by "|".
struct BuildingDataJson {
    std::string BuildingType, Race;
    std::optional<BUILDING_USE_TYPE> UseType;
    int IsUnique, NoMaintenance, NoUpgrade;
    std::optional<SPELL_PASSIVE_CITY> SpellPassiveCity;
    std::optional<SPELL_AURA> SpellAura;
    std::string Price, Gold, Knowledge, Hammer, CastleGoldAddCity, CastleKnowledgeAddCity, CastleHammerAddCity,
        CastleExpTurn, CastleExpAddCity, Mana, ManaReg, MagicLevel, Population, PopulationHero, CastlePopulationAddCity,
        RecruitNumber, LevelCityUnitInit, Health, Vision, BoolFlyVision;
    std::string AttrChange;

    RECORD("BuildingDataJson", BuildingType, Race, UseType, IsUnique, NoMaintenance, NoUpgrade, SpellPassiveCity,
           SpellAura, Price, Gold, Knowledge, Hammer, CastleGoldAddCity, CastleKnowledgeAddCity, CastleHammerAddCity,
           CastleExpTurn, CastleExpAddCity, Mana, ManaReg, MagicLevel, Population, PopulationHero,
           CastlePopulationAddCity, RecruitNumber, LevelCityUnitInit, Health, Vision, BoolFlyVision, AttrChange)
};

std::array<int, 4> GetAttrArray(const std::string& cell, bool isPrice, bool noUpgrade) {
    std::vector<int> numbers;
    for (const std::string_view piece : Split(cell, '|')) numbers.push_back(std::stoi(std::string(piece)));

    std::array<int, 4> values{};
    if (!noUpgrade && numbers.size() > 1 && numbers.size() < values.size())
        throw std::runtime_error("\"" + cell + "\" needs one value or four");

    const std::array<float, 4>& rate = isPrice ? ConfigBuilding::PRICE_RATE : ConfigBuilding::ATTRIBUTE_RATE;
    for (size_t level = 0; level < values.size(); ++level) {
        if (noUpgrade)
            values[level] = numbers[0];
        else if (numbers.size() > 1)
            values[level] = numbers[level];
        else
            values[level] = static_cast<int>(rate[level] * static_cast<float>(numbers[0]));
    }
    return values;
}

BuildingDataConstant ToBuildingRow(const BuildingDataJson& json) {
    BuildingDataConstant row;
    row.BuildingType = json.BuildingType;
    row.UseType = Required(json.UseType);
    row.Race = json.Race;
    row.IsUnique = json.IsUnique == 1;
    row.NoMaintenance = json.NoMaintenance == 1;
    row.NoUpgrade = json.NoUpgrade == 1;
    row.SpellPassiveCity = json.SpellPassiveCity;
    row.SpellAura = json.SpellAura;

    using enum GAME_ATTRIBUTE;
    for (const auto& [attribute, cell] : AttributeCells<std::string>(json))
        if (!cell.empty()) row.DicAttribute.Set(attribute, GetAttrArray(cell, attribute == Price, row.NoUpgrade));
    if (!json.AttrChange.empty())
        for (const GAME_ATTRIBUTE attribute : {Attack, DefendMelee, DefendRange})
            row.DicAttributeChange.Set(attribute, GetAttrArray(json.AttrChange, false, row.NoUpgrade));
    return row;
}

AttributeMap AtLevel(const BuildingDataConstant::ValuesByLevel& all, int level) {
    AttributeMap atLevel;
    for (const auto& [attribute, values] : all) atLevel.Set(attribute, values.at(static_cast<size_t>(level)));
    return atLevel;
}

}  // namespace

int BuildingDataConstant::GetAttribute(GAME_ATTRIBUTE attribute, int level) const {
    return DicAttribute.GetOr(attribute).at(static_cast<size_t>(level));
}

ConfigBuilding::ConfigBuilding()
    : m_BuildingTable(CreateTable(ComponentFunction::ReadTextForFile("BuildingData.json"))) {}

ConfigBuilding::Table ConfigBuilding::CreateTable(std::string_view json) {
    return BuildTable(json, &BuildingDataJson::BuildingType, ToBuildingRow);
}

std::string ConfigBuilding::GetImageName(const std::string& buildingType) {
    return "Building_Card_" + KeyStem(buildingType);
}

const BuildingDataConstant& ConfigBuilding::GetBuildingConstantData(const std::string& buildingType) const {
    return m_BuildingTable.at(buildingType);
}

std::vector<std::string> ConfigBuilding::GetBuildingListForRace(const std::string& race) const {
    std::vector<std::string> types;
    for (const auto& [type, row] : m_BuildingTable)
        if (row.Race == "None" || row.Race == race) types.push_back(type);
    return types;
}

AttributeMap ConfigBuilding::GetDictionaryAttr(const std::string& buildingType, int level) const {
    return AtLevel(m_BuildingTable.at(buildingType).DicAttribute, level);
}

AttributeMap ConfigBuilding::GetDictionaryAttrChange(const std::string& buildingType, int level) const {
    return AtLevel(m_BuildingTable.at(buildingType).DicAttributeChange, level);
}
