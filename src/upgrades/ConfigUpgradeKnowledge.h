#pragma once

#include <array>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "core/ConfigAttribute.h"
#include "engine/base/BaseSingleton.h"
#include "spells/SpellIds.h"
#include "upgrades/UpgradeIds.h"

// The rows of the research grid.
ENUM(UPGRADE_KNOWLEDGE_TYPE, Production, Battle, Magic);
ENUM(UPGRADE_KNOWLEDGE_EFFECT_TARGET, Global, Unit, City, Building, Magic);

// One thing that a player can research.
struct UpgradeKnowledgeNode {
    std::string Name;
    UPGRADE_KNOWLEDGE_TYPE Type{};
    UPGRADE_KNOWLEDGE_EFFECT_TARGET Target{};
    std::string Race;  // "None" if every race may research it
    int Level = 0;     // the band of its grid row, 0 to 2
    float PriceRate = 1;
    std::string PreUpgrade;  // what must be known first; empty if nothing
    AttributeMap DicAttribute;
    std::optional<SPELL_PASSIVE_GLOBAL> SpellPassiveGlobal;
    std::optional<SPELL_PASSIVE_CITY> SpellPassiveCity;
    std::optional<SPELL_PASSIVE> SpellPassive;
    std::optional<SPELL_AURA> SpellAura;
    std::optional<SPELL_MAGIC> SpellMagic;
    std::optional<SPELL_ATTRIBUTE> SpellAttribute;
    std::optional<UPGRADE_UNIT_SPE> UpgradeUnitSpe;
    // Only the list that belongs to Target is filled.
    std::vector<std::string> ArrayUnit;  // "AllUnit" stands for every type
    std::vector<std::string> ArrayCity;
    std::vector<std::string> ArrayBuilding;
};

// The knowledge of "KnowledgeData.json" and the shape of the grid in which a player collects it.
class ConfigUpgradeKnowledge : public BaseSingleton<ConfigUpgradeKnowledge> {
public:
    using Table = OrderedMap<std::string, UpgradeKnowledgeNode>;

    static constexpr int MAX_NUM = 12;                               // columns of a row
    static constexpr std::array<int, 3> ARRAY_LEVEL_NUM{6, 10, 12};  // where each band ends
    static constexpr std::array<int, 4> START_INDEX{0, 6, 10, 12};   // where each band starts, and the row ends
    static constexpr std::array<UPGRADE_KNOWLEDGE_TYPE, 3> ARRAY_KNOWLEDGE_TYPE{
        UPGRADE_KNOWLEDGE_TYPE::Production, UPGRADE_KNOWLEDGE_TYPE::Battle, UPGRADE_KNOWLEDGE_TYPE::Magic};

    ConfigUpgradeKnowledge();

    // Throws std::runtime_error, naming the row, if the text is faulty.
    static Table CreateTable(std::string_view json);

    // "HeroTime_1" and "HeroTime_2" share a picture.
    static std::string GetImageName(const std::string& name);

    const Table& GetDicUpgrade() const { return m_AllUpgrade; }
    // The name must be known.
    const UpgradeKnowledgeNode& GetUpgrade(const std::string& name) const;
    // A magic's upgrade goes to whichever race has that magic; other knowledge goes by its Race.
    std::vector<std::string> GetUpgradeListForRace(const std::string& race) const;

private:
    Table m_AllUpgrade;
};
