#pragma once

#include <array>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "core/ConfigAttribute.h"
#include "engine/base/BaseSingleton.h"
#include "engine/records/Record.h"
#include "map/TileType.h"
#include "spells/SpellIds.h"

ENUM_IN("MapObject.City", CITY_KIND, LandNormal, LandWonder, WaterNormal, WaterWonder);

// One city type. Maps and saves carry such rows when a map changes the types.
struct CityDataConstant {
    std::string CityType;
    std::string DisplayMode;  // the type whose pictures it shows
    CITY_KIND CityKind{};
    bool IsCapture = false;
    bool IsHealth = false;  // can be attacked
    bool IsRecruit = false;
    bool IsRace = false;        // looks different for each race
    bool IsSingleArea = false;  // has an area of its own
    bool IsBuilding = false;    // has building slots, which makes it a castle
    TILE_TYPE StandTile = TILE_TYPE::Land;
    std::optional<TILE_STYLE> StandStyle;
    AttributeMap DicAttribute;
    AttributeMap DicAttributeChange;  // for the unit that stands on it
    std::optional<SPELL_AURA> SpellAura;

    RECORD("MapObject.City.CityDataConstant", CityType, DisplayMode, CityKind, IsCapture, IsHealth, IsRecruit, IsRace,
           IsSingleArea, IsBuilding, StandTile, StandStyle, DicAttribute, DicAttributeChange, SpellAura)
};

// A city type that offers a people of its own to whoever holds it: a castle with their heroes, a camp without.
struct RecruitCity {
    const char* CityType;
    const char* Race;
};

// The city types of "CityData.json". The table of the map in play or in the editor, if it has one, stands in for the
// packaged one as a whole.
class ConfigCity : public BaseSingleton<ConfigCity> {
public:
    using Table = OrderedMap<std::string, CityDataConstant>;

    // The order in which the peoples are listed.
    static constexpr std::array<RecruitCity, 4> LIST_RECRUIT_CITY{{{"OceanCastle", "Ocean"},
                                                                   {"MercenaryCamp", "Mercenary"},
                                                                   {"DragonNest", "Dragon"},
                                                                   {"ElementCave", "Element"}}};

    static constexpr int HEALTH_PER_LEVEL = 50;
    static constexpr int REG_PER_LEVEL = 5;

    // The sprite of "UI/Game" for each type that can lie in a castle's area.
    static const OrderedMap<std::string, std::string> DIC_CITY_AREA_UI_IMAGE;

    ConfigCity();

    // Throws std::runtime_error, naming the row, if the text is faulty.
    static Table CreateTable(std::string_view json);

    // On land or at sea.
    static bool IsCastle(std::string_view cityType) { return cityType == "Castle" || cityType == "OceanCastle"; }
    // Null for a city that offers no people of its own.
    static const char* GetRecruitRace(std::string_view cityType);
    // Where a people of `LIST_RECRUIT_CITY` is recruited.
    static const char* GetRecruitCityType(std::string_view race);

    // The attributes that a city's sheet lists.
    static const std::vector<GAME_ATTRIBUTE>& GetAllCityAttribute();

    // Maps are checked for unknown types when they are read. Should one slip through, it gets its packaged row, or else
    // that of "Town".
    const CityDataConstant& GetCityConstantData(const std::string& cityType) const;
    // The packaged row, which must exist.
    const CityDataConstant& GetCityConstantDataBase(const std::string& cityType) const;
    const Table& GetDicCity() const { return m_CityTable; }

    // The packaged types that have an area of their own.
    std::vector<std::string> GetListAreaCity() const;

    // With an empty race the name has no race in it.
    std::string GetImageName(const std::string& cityType, const std::string& race) const;
    std::string GetImagePath(const std::string& cityType) const;

private:
    const CityDataConstant& GetPackagedOrTown(const std::string& cityType) const;

    Table m_CityTable;
};
