#include "ui/encyclopedia/ConfigEncyclopedia.h"

#include "core/ConfigRace.h"
#include "engine/base/Format.h"
#include "objects/ConfigBuilding.h"
#include "objects/ConfigCity.h"
#include "objects/ConfigItem.h"
#include "objects/ConfigUnit.h"
#include "objects/Lists.h"
#include "upgrades/ConfigUpgradeGod.h"
#include "upgrades/ConfigUpgradeKnowledge.h"

namespace {

// A section is named after what its rows share: ("Item{0}_{1}", Weapon, 1).
template <class... Parts>
ENCYC_SECTION_SMALL SectionNamed(std::string_view pattern, const Parts&... parts) {
    return ParseEnum<ENCYC_SECTION_SMALL>(Format(pattern, parts...)).value();
}

template <class Table, class Fits>
std::vector<EncyclopediaEntry> EntriesWhere(const Table& table, Fits fits) {
    std::vector<EncyclopediaEntry> entries;
    for (const auto& [key, row] : table) {
        if (fits(row)) entries.emplace_back(key);
    }
    return entries;
}

std::vector<std::string> PlayerRacesAnd(std::initializer_list<std::string> others) {
    std::vector<std::string> races = ConfigRace::GetListRaceForPlayer(false);
    races.insert(races.end(), others);
    return races;
}

}  // namespace

ConfigEncyclopedia::ConfigEncyclopedia() {
    InitBasic();
    InitRace();
    InitHero();
    InitUnit();
    InitMagic();
    InitKnowledge();
    InitItem();
    InitCity();
    InitBuilding();
}

void ConfigEncyclopedia::InitBasic() {
    using enum ENCYC_SPE_CONCEPT;
    using enum UNIT_KIND;
    m_DicSectionBig[ENCYC_SECTION_BIG::Basic] = {
        {ENCYC_SECTION_SMALL::BasicSpeConcept, {MovePoint, FlyVision, Unstoppable, Zoc, Morale}},
        {ENCYC_SECTION_SMALL::BasicUnitKind, {Land, Heavy, Fly, Water, Amphibious}},
    };
}

void ConfigEncyclopedia::InitRace() {
    const std::vector<std::string> races = ConfigRace::GetListRaceForPlayer(false);
    m_DicSectionBig[ENCYC_SECTION_BIG::Race][ENCYC_SECTION_SMALL::RaceNormal].assign(races.begin(), races.end());
}

void ConfigEncyclopedia::InitHero() {
    for (const std::string& race : PlayerRacesAnd({"Mercenary", "Ocean"})) {
        m_DicSectionBig[ENCYC_SECTION_BIG::Hero][SectionNamed("Common{0}", race)] =
            EntriesWhere(ConfigUnit::Instance().GetDicUnitBase(), [&](const UnitDataConstant& row) {
                return row.IsEncyclopedia && row.IsHero && row.Race == race &&
                       !ListContains(ConfigUnit::LIST_IGNORE_HERO, row.UnitType);
            });
    }
}

void ConfigEncyclopedia::InitUnit() {
    for (const std::string& race : PlayerRacesAnd({"Mercenary", "Ocean", "Dragon", "God", "Element"})) {
        m_DicSectionBig[ENCYC_SECTION_BIG::Unit][SectionNamed("Common{0}", race)] = EntriesWhere(
            ConfigUnit::Instance().GetDicUnitBase(),
            [&](const UnitDataConstant& row) { return row.IsEncyclopedia && !row.IsHero && row.Race == race; });
    }
}

void ConfigEncyclopedia::InitMagic() {
    Sections& sections = m_DicSectionBig[ENCYC_SECTION_BIG::Magic];
    for (const std::string& race : ConfigRace::GetListRaceForPlayer(false)) {
        const std::vector<SPELL_MAGIC>& magics = ConfigRace::Instance().GetDataConstantBase(race).ListMagic;
        sections[SectionNamed("Common{0}", race)].assign(magics.begin(), magics.end());
    }
    for (const GOD_TYPE god : {GOD_TYPE::Light, GOD_TYPE::Dark}) {
        for (const SPELL_MAGIC magic : ConfigUpgradeGod::DIC_GOD_MAGIC[god])
            sections[ENCYC_SECTION_SMALL::CommonGod].emplace_back(magic);
    }
}

void ConfigEncyclopedia::InitKnowledge() {
    for (const UPGRADE_KNOWLEDGE_TYPE type : ConfigUpgradeKnowledge::ARRAY_KNOWLEDGE_TYPE) {
        for (int level = 0; level < std::ssize(ConfigUpgradeKnowledge::ARRAY_LEVEL_NUM); ++level) {
            m_DicSectionBig[ENCYC_SECTION_BIG::Knowledge][SectionNamed("Knowledge{0}_{1}", type, level + 1)] =
                EntriesWhere(ConfigUpgradeKnowledge::Instance().GetDicUpgrade(), [&](const UpgradeKnowledgeNode& row) {
                    return row.Type == type && row.Level == level &&
                           !(ConfigGame::IgnoreUndead() && row.Race == "Undead");
                });
        }
    }
}

void ConfigEncyclopedia::InitItem() {
    for (const EQUIP_POSITION position : EnumValues<EQUIP_POSITION>()) {
        for (int level = 0; level < std::ssize(ConfigItem::ITEM_PRICE); ++level) {
            m_DicSectionBig[ENCYC_SECTION_BIG::Item][SectionNamed("Item{0}_{1}", position, level + 1)] =
                EntriesWhere(ConfigItem::Instance().GetDicItem(),
                             [&](const ItemConfig& row) { return row.Position == position && row.Level == level; });
        }
    }
}

void ConfigEncyclopedia::InitCity() {
    for (const CITY_KIND kind : EnumValues<CITY_KIND>()) {
        m_DicSectionBig[ENCYC_SECTION_BIG::City][SectionNamed("City{0}", kind)] = EntriesWhere(
            ConfigCity::Instance().GetDicCity(), [&](const CityDataConstant& row) { return row.CityKind == kind; });
    }
}

void ConfigEncyclopedia::InitBuilding() {
    for (const BUILDING_USE_TYPE use : EnumValues<BUILDING_USE_TYPE>()) {
        m_DicSectionBig[ENCYC_SECTION_BIG::Building][SectionNamed("Building{0}", use)] =
            EntriesWhere(ConfigBuilding::Instance().GetDicBuilding(),
                         [&](const BuildingDataConstant& row) { return row.UseType == use; });
    }
}
