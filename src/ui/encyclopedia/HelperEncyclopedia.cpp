#include "ui/encyclopedia/HelperEncyclopedia.h"

#include "core/HelperWord.h"
#include "core/ManagerUI.h"
#include "engine/base/Strings.h"
#include "objects/ConfigUnit.h"
#include "ui/encyclopedia/Encyclopedia.h"

namespace {

std::optional<EncyclopediaSelect> FindEntry(ENCYC_SECTION_BIG big, const EncyclopediaEntry& entry) {
    for (const auto& [small, entries] : ConfigEncyclopedia::Instance().GetSections(big)) {
        const auto found = std::ranges::find(entries, entry);
        if (found != entries.end()) return EncyclopediaSelect{big, small, static_cast<int>(found - entries.begin())};
    }
    return {};
}

// The sections of knowledge and of items end in their level: ItemArmor_3.
std::string GetSectionHeading(ENCYC_SECTION_SMALL small) {
    const std::string member = EnumName(small);
    const std::size_t cut = member.find('_');
    if (cut == member.npos) return HelperWord::GetNameEncyclopediaSection(small);

    const std::string family = Word("ENCYCKLOPEDIA_SECTION_SMALL_NAME_" + ToUpper(member.substr(0, cut)));
    const int level = member.back() - '0';
    if (member.starts_with("Item")) return family + " - " + Word(Format("ITEM_WORD_LEVEL_{0}", level));
    return family + " " + std::string(level, 'I');
}

std::string GetEntryName(ENCYC_SECTION_BIG big, const EncyclopediaEntry& entry) {
    if (const auto* kind = std::get_if<UNIT_KIND>(&entry)) return HelperWord::GetNameUnitKind(*kind);
    if (const auto* rule = std::get_if<ENCYC_SPE_CONCEPT>(&entry))
        return HelperWord::GetNameEncyclopediaSpeConcept(*rule);
    if (const auto* magic = std::get_if<SPELL_MAGIC>(&entry)) return HelperWord::GetNameSpell(*magic);

    const auto& key = std::get<std::string>(entry);
    switch (big) {
        case ENCYC_SECTION_BIG::Race: return HelperWord::GetNameRace(key);
        case ENCYC_SECTION_BIG::Knowledge: return HelperWord::GetNameUpgradeKnowledge(key);
        case ENCYC_SECTION_BIG::Item: return HelperWord::GetNameItem(key);
        case ENCYC_SECTION_BIG::City: return HelperWord::GetNameCity(key);
        case ENCYC_SECTION_BIG::Building: return HelperWord::GetNameBuilding(key);
        default: return HelperWord::GetNameUnit(key);
    }
}

}  // namespace

std::string HelperEncyclopedia::GetSectionName(const EncyclopediaSelect& select) {
    if (!select.Small) return "";
    if (!select.Index) return GetSectionHeading(*select.Small);
    return GetEntryName(select.Big, ConfigEncyclopedia::Instance().GetEntry(select));
}

std::optional<EncyclopediaSelect> HelperEncyclopedia::GetSelectUnit(const std::string& unitType) {
    const bool isHero = ConfigUnit::Instance().GetUnitConstantData(unitType).IsHero;
    return FindEntry(isHero ? ENCYC_SECTION_BIG::Hero : ENCYC_SECTION_BIG::Unit, unitType);
}

std::optional<EncyclopediaSelect> HelperEncyclopedia::GetSelect(SPELL_MAGIC magic) {
    return FindEntry(ENCYC_SECTION_BIG::Magic, magic);
}

std::optional<EncyclopediaSelect> HelperEncyclopedia::GetSelectKnowledge(const std::string& knowledge) {
    return FindEntry(ENCYC_SECTION_BIG::Knowledge, knowledge);
}

std::optional<EncyclopediaSelect> HelperEncyclopedia::GetSelectItem(const std::string& itemType) {
    return FindEntry(ENCYC_SECTION_BIG::Item, itemType);
}

std::optional<EncyclopediaSelect> HelperEncyclopedia::GetSelectCity(const std::string& cityType) {
    return FindEntry(ENCYC_SECTION_BIG::City, cityType);
}

std::optional<EncyclopediaSelect> HelperEncyclopedia::GetSelectBuilding(const std::string& buildingType) {
    return FindEntry(ENCYC_SECTION_BIG::Building, buildingType);
}

void HelperEncyclopedia::Open(const std::optional<EncyclopediaSelect>& select) {
    ManagerUI::Instance().StartPopUp<Encyclopedia>().OnSelect(select);
}
