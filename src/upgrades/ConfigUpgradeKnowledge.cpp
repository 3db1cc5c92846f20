/*
 * Loads the research table from JSON and tells which knowledge a race may collect. The constructor
 * reads the text, CreateTable reads each row as a KnowledgeDataJson, and ToNode turns that flat
 * row into an UpgradeKnowledgeNode, gathering the numbered columns into bonuses and lists. From
 * then on the table is only read, and GetUpgradeListForRace filters it with the magics that
 * ConfigRace gives for the race.
 */
#include "upgrades/ConfigUpgradeKnowledge.h"

#include "core/ConfigRace.h"
#include "core/TableRows.h"

namespace {

// Mirrors a row as it is written, with numbered columns in place of lists. A new column needs a
// member, a place in RECORD and a line in ToNode. PriceRate has no column, so ToNode leaves it at
// its default of 1.
struct KnowledgeDataJson {
    std::string Name, Race, PreUpgrade;
    std::optional<UPGRADE_KNOWLEDGE_TYPE> Type;
    std::optional<UPGRADE_KNOWLEDGE_EFFECT_TARGET> Target;
    int Level;
    std::optional<SPELL_PASSIVE_GLOBAL> SpellPassiveGlobal;
    std::optional<SPELL_PASSIVE_CITY> SpellPassiveCity;
    std::optional<SPELL_PASSIVE> SpellPassive;
    std::optional<SPELL_AURA> SpellAura;
    std::optional<SPELL_MAGIC> SpellMagic;
    std::optional<SPELL_ATTRIBUTE> SpellAttribute;
    std::optional<UPGRADE_UNIT_SPE> UpgradeUnitSpe;
    std::string Target1, Target2, Target3, Target4, Target5, Target6, Target7, Target8, Target9;
    std::optional<GAME_ATTRIBUTE> Attr1, Attr2, Attr3, Attr4, Attr5, Attr6, Attr7;
    int AttrV1, AttrV2, AttrV3, AttrV4, AttrV5, AttrV6, AttrV7;

    RECORD("KnowledgeDataJson", Name, Race, PreUpgrade, Type, Target, Level, SpellPassiveGlobal, SpellPassiveCity,
           SpellPassive, SpellAura, SpellMagic, SpellAttribute, UpgradeUnitSpe, Target1, Target2, Target3, Target4,
           Target5, Target6, Target7, Target8, Target9, Attr1, Attr2, Attr3, Attr4, Attr5, Attr6, Attr7, AttrV1, AttrV2,
           AttrV3, AttrV4, AttrV5, AttrV6, AttrV7)
};

// Pairs each Attr with the AttrV of the same number. A pair without an attribute is skipped along
// with its value, so a gap after Attr1 is allowed, but an empty Attr1 means no bonuses at all.
AttributeMap ReadBonuses(const KnowledgeDataJson& json) {
    if (!json.Attr1) return {};

    AttributeMap bonuses;
    for (const auto& [attribute, value] : {std::pair{json.Attr1, json.AttrV1},
                                           {json.Attr2, json.AttrV2},
                                           {json.Attr3, json.AttrV3},
                                           {json.Attr4, json.AttrV4},
                                           {json.Attr5, json.AttrV5},
                                           {json.Attr6, json.AttrV6},
                                           {json.Attr7, json.AttrV7}}) {
        if (!attribute) continue;
        // A second value for the same attribute counts as an error in the data; the two are
        // neither added nor overwritten.
        if (bonuses.contains(*attribute)) throw std::runtime_error(EnumName(*attribute) + " occurs twice");
        bonuses.Set(*attribute, value);
    }
    return bonuses;
}

UpgradeKnowledgeNode ToNode(const KnowledgeDataJson& json) {
    UpgradeKnowledgeNode node;
    node.Name = json.Name;
    // Type and Target go through Required because the node holds them as plain values, while the
    // spell columns stay optional and are copied even when empty.
    node.Type = Required(json.Type);
    node.Target = Required(json.Target);
    node.Race = json.Race;
    node.Level = json.Level;
    node.PreUpgrade = json.PreUpgrade;
    node.DicAttribute = ReadBonuses(json);
    node.SpellPassiveGlobal = json.SpellPassiveGlobal;
    node.SpellPassiveCity = json.SpellPassiveCity;
    node.SpellPassive = json.SpellPassive;
    node.SpellAura = json.SpellAura;
    node.SpellMagic = json.SpellMagic;
    node.SpellAttribute = json.SpellAttribute;
    node.UpgradeUnitSpe = json.UpgradeUnitSpe;

    const std::vector<std::string> targets =
        FilledRun({json.Target1, json.Target2, json.Target3, json.Target4, json.Target5, json.Target6, json.Target7,
                   json.Target8, json.Target9});
    // A Global or Magic target has no list of its own, so names given in such a row are dropped.
    if (node.Target == UPGRADE_KNOWLEDGE_EFFECT_TARGET::Unit) node.ArrayUnit = targets;
    if (node.Target == UPGRADE_KNOWLEDGE_EFFECT_TARGET::City) node.ArrayCity = targets;
    if (node.Target == UPGRADE_KNOWLEDGE_EFFECT_TARGET::Building) node.ArrayBuilding = targets;
    return node;
}

}  // namespace

ConfigUpgradeKnowledge::ConfigUpgradeKnowledge()
    : m_AllUpgrade(CreateTable(ComponentFunction::ReadTextForFile("KnowledgeData.json"))) {}

ConfigUpgradeKnowledge::Table ConfigUpgradeKnowledge::CreateTable(std::string_view json) {
    return BuildTable(json, &KnowledgeDataJson::Name, ToNode);
}

std::string ConfigUpgradeKnowledge::GetImageName(const std::string& name) {
    return "Image/Upgrade/Knowledge/Icon_UpgradeKnowledge_" + KeyStem(name);
}

const UpgradeKnowledgeNode& ConfigUpgradeKnowledge::GetUpgrade(const std::string& name) const {
    return m_AllUpgrade.at(name);
}

std::vector<std::string> ConfigUpgradeKnowledge::GetUpgradeListForRace(const std::string& race) const {
    const std::vector<SPELL_MAGIC>& magics = ConfigRace::Instance().GetMagicList(race);
    std::vector<std::string> names;
    for (const auto& [name, node] : m_AllUpgrade) {
        const bool upgradesMagic = node.Type == UPGRADE_KNOWLEDGE_TYPE::Magic && node.SpellMagic;
        // A row that upgrades a magic ignores Race: even with "None" it is left out for a race
        // whose list lacks that magic. A row of type Magic without a SpellMagic goes by Race like
        // the others.
        if (upgradesMagic ? std::ranges::count(magics, *node.SpellMagic) > 0 : node.Race == "None" || node.Race == race)
            names.push_back(name);
    }
    return names;
}
