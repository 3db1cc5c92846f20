#include "objects/ConfigCity.h"

#include "core/ConfigGame.h"
#include "core/TableRows.h"
#include "game/GameSetting.h"

namespace {

struct CityDataJson {
    std::string CityType;
    std::optional<CITY_KIND> CityKind;
    int IsCapture, IsHealth, IsRecruit, IsRace, IsSingleArea, IsBuilding;
    std::optional<TILE_TYPE> StandTile;
    std::optional<TILE_STYLE> StandStyle;
    int Vision, Health, Regenaration, DefendMelee, DefendRange, Population, Gold, Knowledge, Hammer, ManaReg,
        MagicLevel, CastleExpTurn, RecruitNumber;
    int ChangeDmgSend, ChangeDmgGet, ChangeReg;
    std::optional<SPELL_AURA> SpellAura;

    RECORD("CityDataJson", CityType, CityKind, IsCapture, IsHealth, IsRecruit, IsRace, IsSingleArea, IsBuilding,
           StandTile, StandStyle, Vision, Health, Regenaration, DefendMelee, DefendRange, Population, Gold, Knowledge,
           Hammer, ManaReg, MagicLevel, CastleExpTurn, RecruitNumber, ChangeDmgSend, ChangeDmgGet, ChangeReg, SpellAura)
};

CityDataConstant ToCityRow(const CityDataJson& json) {
    CityDataConstant row;
    row.CityType = row.DisplayMode = json.CityType;
    row.CityKind = Required(json.CityKind);
    row.IsCapture = json.IsCapture == 1;
    row.IsHealth = json.IsHealth == 1;
    row.IsRecruit = json.IsRecruit == 1;
    row.IsRace = json.IsRace == 1;
    row.IsSingleArea = json.IsSingleArea == 1;
    row.IsBuilding = json.IsBuilding == 1;
    row.StandTile = Required(json.StandTile);
    row.StandStyle = json.StandStyle;
    row.DicAttribute = AttributeCells<int>(json);
    row.DicAttribute.Set(GAME_ATTRIBUTE::PopulationHero, 0);
    row.DicAttributeChange = {{GAME_ATTRIBUTE::RateDamageSend, json.ChangeDmgSend},
                              {GAME_ATTRIBUTE::RateDamageGet, json.ChangeDmgGet},
                              {GAME_ATTRIBUTE::Regenaration, json.ChangeReg}};
    row.SpellAura = json.SpellAura;
    return row;
}

}  // namespace

const OrderedMap<std::string, std::string> ConfigCity::DIC_CITY_AREA_UI_IMAGE{
    {"Town", "jz_4"},         {"Gold", "jz_1"},        {"Knowledge", "jz_3"},     {"Hammer", "jz_2"},
    {"OceanTown", "jz_5"},    {"OceanStatue", "jz_6"}, {"OceanTemple", "jz_7"},   {"BigGold", "jz_10"},
    {"BigKnowledge", "jz_8"}, {"BigHammer", "jz_9"},   {"MagicCrystal", "jz_11"}, {"MagicSpring", "jz_12"}};

ConfigCity::ConfigCity() : m_CityTable(CreateTable(ComponentFunction::ReadTextForFile("CityData.json"))) {}

ConfigCity::Table ConfigCity::CreateTable(std::string_view json) {
    return BuildTable(json, &CityDataJson::CityType, ToCityRow);
}

const char* ConfigCity::GetRecruitRace(std::string_view cityType) {
    for (const RecruitCity& city : LIST_RECRUIT_CITY)
        if (city.CityType == cityType) return city.Race;
    return nullptr;
}

const char* ConfigCity::GetRecruitCityType(std::string_view race) {
    return std::ranges::find(LIST_RECRUIT_CITY, race, &RecruitCity::Race)->CityType;
}

const std::vector<GAME_ATTRIBUTE>& ConfigCity::GetAllCityAttribute() {
    using enum GAME_ATTRIBUTE;
    static const std::vector<GAME_ATTRIBUTE> shown{Population,        Vision,        Health,        Regenaration,
                                                   DefendMelee,       DefendRange,   CastleExpTurn, RecruitNumber,
                                                   LevelCityUnitInit, Gold,          Knowledge,     Hammer,
                                                   RateGold,          RateKnowledge, RateHammer,    BuildingNumber,
                                                   ManaReg,           MagicLevel};
    return shown;
}

const CityDataConstant& ConfigCity::GetCityConstantData(const std::string& cityType) const {
    const GameSetting* setting = ConfigGame::Instance().GetSetting();
    const CityDataConstant* row = setting && setting->CityTable ? setting->CityTable->Find(cityType) : nullptr;
    return row ? *row : GetPackagedOrTown(cityType);
}

const CityDataConstant& ConfigCity::GetCityConstantDataBase(const std::string& cityType) const {
    return m_CityTable.at(cityType);
}

std::vector<std::string> ConfigCity::GetListAreaCity() const {
    std::vector<std::string> types;
    for (const auto& [type, row] : m_CityTable)
        if (row.IsSingleArea) types.push_back(type);
    return types;
}

std::string ConfigCity::GetImageName(const std::string& cityType, const std::string& race) const {
    const CityDataConstant& look = GetPackagedOrTown(GetCityConstantData(cityType).DisplayMode);
    const std::string name = "City_" + look.CityType;
    if (race.empty() || !look.IsRace) return name;

    // Only the five races have cities of their own; all others borrow the humans'.
    const bool hasOwn = std::ranges::count(ConfigRace::LIST_PLAYER_RACE, race) > 0;
    return name + "_" + (hasOwn ? race : "Human");
}

std::string ConfigCity::GetImagePath(const std::string& cityType) const {
    return "City/" + EnumName(GetPackagedOrTown(GetCityConstantData(cityType).DisplayMode).CityKind);
}

const CityDataConstant& ConfigCity::GetPackagedOrTown(const std::string& cityType) const {
    const CityDataConstant* row = m_CityTable.Find(cityType);
    return row ? *row : m_CityTable.at("Town");
}
