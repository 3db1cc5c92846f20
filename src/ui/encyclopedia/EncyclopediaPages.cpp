#include "core/HelperWord.h"
#include "core/ManagerTexture.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/ScrollView.h"
#include "objects/ConfigBuilding.h"
#include "objects/ConfigCity.h"
#include "objects/ConfigUnit.h"
#include "spells/ManagerSpellActive.h"
#include "ui/encyclopedia/Encyclopedia.h"
#include "ui/encyclopedia/HelperEncyclopedia.h"
#include "ui/play/NodeAttribute.h"
#include "ui/play/NodeCard.h"
#include "ui/play/NodeSpell.h"
#include "ui/play/NodeUnitBasicInfo.h"
#include "ui/play/PlayPictures.h"

namespace {

constexpr const char* PAGE_PORTRAIT = "Panel/Image (2)/Image (1)";
constexpr const char* PAGE_ILLUSTRATION = "Panel/Image (2)/Image";
constexpr const char* PAGE_TRAITS = "Panel/Panel (1)";

// The blocks of the scrolling part
constexpr const char* ATTRIBUTE_TITLE = "Panel (2)";
constexpr const char* ATTRIBUTE_CONTENT = "Panel (1)";
constexpr const char* SPELL_TITLE = "Panel (3)";
constexpr const char* SPELL_CONTENT = "Panel (4)";

std::string WithoutLastBreaks(std::string text) {
    while (text.ends_with('\n')) text.pop_back();
    return text;
}

}  // namespace

void Encyclopedia::ShowPage() {
    Clean();
    if (!m_Select.Index) return;

    const EncyclopediaEntry& entry = ConfigEncyclopedia::Instance().GetEntry(m_Select);
    const auto key = [&] { return std::get<std::string>(entry); };
    switch (m_Select.Big) {
        case ENCYC_SECTION_BIG::Basic: return SetUpBasic(entry);
        case ENCYC_SECTION_BIG::Race: return SetUpRace(key());
        case ENCYC_SECTION_BIG::Hero:
        case ENCYC_SECTION_BIG::Unit: return SetUpUnit(key());
        case ENCYC_SECTION_BIG::Magic: return SetUpMagic(std::get<SPELL_MAGIC>(entry));
        case ENCYC_SECTION_BIG::Knowledge: return SetUpKnowledge(key());
        case ENCYC_SECTION_BIG::Item: return SetUpItem(key());
        case ENCYC_SECTION_BIG::City: return SetUpCity(key());
        case ENCYC_SECTION_BIG::Building: return SetUpBuilding(key());
    }
}

// Hides everything, so that a page only has to show what it needs.
void Encyclopedia::Clean() {
    for (const char* part : {"Panel", "Panel (1)", "Scroll View (1)", PAGE_PORTRAIT, PAGE_ILLUSTRATION, PAGE_TRAITS})
        Child(part).SetActive(false);
    for (const char* block : {ATTRIBUTE_TITLE, ATTRIBUTE_CONTENT, SPELL_TITLE, SPELL_CONTENT})
        Block(block).SetActive(false);
    m_Card.SetActive(false);
    Child("Hint").SetActive(!m_Select.Index);
}

void Encyclopedia::SetUpBasic(const EncyclopediaEntry& entry) {
    const auto* kind = std::get_if<UNIT_KIND>(&entry);
    Child("Panel (1)").SetActive(true);
    SetText("Panel (1)/Text (1)", HelperEncyclopedia::GetSectionName(m_Select));
    SetText("Panel (1)/Text (2)", kind ? HelperWord::GetInfoUnitKind(*kind)
                                       : HelperWord::GetInfoEncyclopediaSpeConcept(std::get<ENCYC_SPE_CONCEPT>(entry)));
}

void Encyclopedia::SetUpRace(const std::string& race) {
    static const OrderedMap<std::string, int> PICTURES{
        {"Human", 1}, {"Undead", 2}, {"Steam", 3}, {"Wild", 4}, {"Dwarf", 5}};
    Child(PAGE_ILLUSTRATION).SetActive(true);
    Get<Image>(PAGE_ILLUSTRATION)
        .SetSprite(ManagerTexture::Instance().GetSprite(Format("Image/UI_BaiKe/image_zz_{0}", PICTURES.at(race))));
    Describe(HelperWord::GetInfoRace(race));
}

void Encyclopedia::SetUpUnit(const std::string& unitType) {
    const UnitDataConstant& row = ConfigUnit::Instance().GetUnitConstantData(unitType);
    ShowPortrait(GetUnitCard(unitType));
    Child(PAGE_TRAITS).SetActive(true);
    NodeUnitBasicInfo::ShowType(Child(PAGE_TRAITS), row);

    std::vector attributes{GAME_ATTRIBUTE::Price, GAME_ATTRIBUTE::Population};
    std::ranges::copy(ConfigUnit::GetAllUnitAttribute(), std::back_inserter(attributes));
    SetUpAttribute(row.DicAttribute, attributes);
    SetUpSpell(row);
    Describe(HelperWord::GetInfoUnit(unitType));
}

void Encyclopedia::SetUpCity(const std::string& cityType) {
    const ConfigCity& cities = ConfigCity::Instance();
    ShowPortrait(
        ManagerTexture::Instance().GetPlistSprite(cities.GetImagePath(cityType), "City_" + cityType + "_Card"));
    SetUpAttribute(cities.GetCityConstantData(cityType).DicAttribute, ConfigCity::GetAllCityAttribute());
    Describe(HelperWord::GetInfoCity(cityType).value_or(""));
}

void Encyclopedia::SetUpItem(const std::string& itemType) {
    m_Card.SetActive(true);
    m_Card.SetItem(itemType);
    Describe(HelperWord::GetInfoItem(itemType));
}

void Encyclopedia::SetUpKnowledge(const std::string& knowledge) {
    m_Card.SetActive(true);
    m_Card.SetUpgradeKnowledge(knowledge);
    Describe(HelperWord::GetInfoUpgradeKnowledge(knowledge));
}

void Encyclopedia::SetUpBuilding(const std::string& buildingType) {
    m_Card.SetActive(true);
    m_Card.SetBuilding(buildingType, 0);
    if (ConfigBuilding::Instance().GetBuildingConstantData(buildingType).NoUpgrade)
        return Describe(HelperWord::GetInfoBuilding(buildingType, 0));

    std::string text;
    for (int level = 0; level <= ConfigBuilding::MAX_BUILDING_LEVEL; ++level) {
        text += Word("ENCYCKLOPEDIA_UI_BUILDING_LEVEL", level) + "\n" +
                WithoutLastBreaks(HelperWord::GetInfoBuilding(buildingType, level)) + "\n\n";
    }
    Describe(text);
}

void Encyclopedia::SetUpMagic(SPELL_MAGIC magic) {
    ShowPortrait(ManagerTexture::Instance().GetPlistSprite("Spell/Magic", Format("Card_SpellMagic_{0}", magic)));
    Describe(HelperWord::GetInfoSpell(magic, 0, true));
}

void Encyclopedia::SetUpAttribute(const AttributeMap& values, const std::vector<GAME_ATTRIBUTE>& attributes) {
    Node& table = Block(ATTRIBUTE_CONTENT);
    for (const auto& line : table.Children()) line->SetActive(false);

    std::size_t count = 0;
    for (const GAME_ATTRIBUTE attribute : attributes) {
        if (values.GetOr(attribute) <= 0) continue;
        if (count == table.Children().size()) CreateView<NodeAttribute>(ATTRIBUTE_LAYOUT::Encyclopedia, table);
        NodeAttribute& line = *table.Children()[count]->TryGet<NodeAttribute>();
        line.SetActive(true);
        line.AddData(attribute, values.GetOr(attribute));
        line.Child("Stripe").SetActive(count++ % 4 < 2);  // two stand side by side
    }
    table.SetActive(count > 0);
    Block(ATTRIBUTE_TITLE).SetActive(count > 0);
}

void Encyclopedia::SetUpSpell(const UnitDataConstant& row) {
    Node& list = Block(SPELL_CONTENT);
    list.DestroyChildren();
    list.SetActive(true);
    Block(SPELL_TITLE).SetActive(true);

    const auto addBlock = [&]() -> NodeSpell& {
        NodeSpell& block = CreateView<NodeSpell>(SPELL_LAYOUT::Encyclopedia, list);
        block.FillWidth();
        return block;
    };
    for (const SPELL_ACTIVE spell : row.SpellActiveList) {
        if (!ManagerSpellActive::Instance().GetInfo(spell).IsCommonSpell) addBlock().SetSpell(spell, 0, row.DamageType);
    }
    for (const SPELL_ATTRIBUTE spell : row.SpellAttributeList) addBlock().SetSpell(spell, 0, nullptr);
    for (const SPELL_PASSIVE spell : row.SpellPassiveList) addBlock().SetSpell(spell, 0, nullptr);
    for (const SPELL_AURA spell : row.SpellAuraList) addBlock().SetSpell(spell, 0);
}

void Encyclopedia::Describe(std::string text) {
    Child("Panel").SetActive(true);
    Child("Scroll View (1)").SetActive(true);
    SetText("Panel/Text", HelperEncyclopedia::GetSectionName(m_Select));
    Block("Panel").SetActive(!text.empty());
    SetText("Scroll View (1)/Viewport/Content/Panel/Text (1)", WithoutLastBreaks(std::move(text)));
    Get<ScrollView>("Scroll View (1)").ScrollToTop();
}

void Encyclopedia::ShowPortrait(const Sprite* picture) {
    Child(PAGE_PORTRAIT).SetActive(true);
    Child(PAGE_PORTRAIT).Get<Image>("Icon").SetSprite(picture);
}

Node& Encyclopedia::Block(std::string_view name) const {
    return Get<ScrollView>("Scroll View (1)").Content().Child(name);
}
