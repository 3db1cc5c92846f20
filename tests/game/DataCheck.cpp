// Keys are plain texts, and an unknown unit silently becomes a warrior. So these tests walk the tables and the sources
// and list whatever is named and not defined.

#include <doctest/doctest.h>

#include <filesystem>
#include <regex>
#include <set>

#include "core/ConfigRace.h"
#include "engine/Files.h"
#include "engine/base/Strings.h"
#include "objects/ConfigBuilding.h"
#include "objects/ConfigCity.h"
#include "objects/ConfigItem.h"
#include "objects/ConfigUnit.h"
#include "spells/ManagerSpellActive.h"
#include "spells/ManagerSpellAttribute.h"
#include "spells/ManagerSpellAura.h"
#include "spells/ManagerSpellMagic.h"
#include "spells/ManagerSpellPassive.h"
#include "spells/ManagerSpellPassiveCity.h"
#include "spells/ManagerSpellPassiveGlobal.h"
#include "upgrades/ConfigUpgradeKnowledge.h"

namespace {

using Keys = std::vector<std::string>;

ENUM(TABLE, Unit, Item, City, Building, Knowledge, Race);

bool IsDefined(TABLE table, const std::string& key) {
    switch (table) {
        case TABLE::Unit: return key == "AllUnit" || ConfigUnit::Instance().GetDicUnitBase().contains(key);
        case TABLE::Item: return ConfigItem::Instance().GetDicItem().contains(key);
        case TABLE::City: return ConfigCity::Instance().GetDicCity().contains(key);
        case TABLE::Building: return ConfigBuilding::Instance().GetDicBuilding().contains(key);
        case TABLE::Knowledge: return ConfigUpgradeKnowledge::Instance().GetDicUpgrade().contains(key);
        case TABLE::Race: return key == "None" || ConfigRace::Instance().GetDicRace().contains(key);
    }
    return false;
}

bool IsDefinedAnywhere(const std::string& key) {
    return std::ranges::any_of(EnumValues<TABLE>(), [&key](TABLE table) { return IsDefined(table, key); });
}

class Gaps {
public:
    void Add(const std::string& namer, const std::string& what) { m_Lines.insert(namer + " names " + what); }

    // An empty key names nothing.
    void Need(const std::string& namer, TABLE table, const Keys& keys) {
        for (const std::string& key : keys)
            if (!key.empty() && !IsDefined(table, key)) Add(namer, EnumName(table) + " \"" + key + "\"");
    }

    std::string Report() const { return Join({m_Lines.begin(), m_Lines.end()}, "\n"); }

private:
    std::set<std::string> m_Lines;
};

// A text in the sources that looks like a key, with the code around it.
struct Literal {
    std::string Text;
    std::string Before;     // on its line
    bool OpensRow = false;  // {"Text", {...}}: the key of the code's own table
};

std::vector<Literal> FindLiterals(std::string_view statement) {
    static const std::regex LOOKS_LIKE_KEY("[A-Z][a-z]\\w*");
    std::vector<Literal> literals;
    for (const std::string_view line : Split(statement, '\n')) {
        const std::vector<std::string_view> pieces = Split(line.substr(0, line.find("//")), '"');
        for (size_t i = 1; i + 1 < pieces.size(); i += 2) {
            const std::string text(pieces[i]);
            const std::string_view after = Trim(pieces[i + 1]);
            const bool opensRow = pieces[i - 1].ends_with('{') && (after == "," || after.starts_with(", {"));
            if (std::regex_match(text, LOOKS_LIKE_KEY))
                literals.push_back({text, std::string(pieces[i - 1]), opensRow});
        }
    }
    return literals;
}

// A key gives itself away by what it is compared with or handed to, or by standing in a list of keys.
void CheckStatement(const std::string& file, std::string_view statement, Gaps& gaps) {
    const auto namedBy = [](const std::string& variables, const std::string& functions) {
        return std::regex("((" + variables + ")(\\(\\))? [=!]?= |\\b(" + functions + ")\\((.*, )?)$");
    };
    static const OrderedMap<TABLE, std::regex> CONTEXT{
        {TABLE::Unit, namedBy("[Uu]nitType", "GetUnitConstantData|GetUnitConstantDataBase|AddTree")},
        {TABLE::Item, namedBy("[Ii]temType", "GetItemConfig|AddItemToPlayer|SetItem|FromItem")},
        {TABLE::City, namedBy("[Cc]ityType", "GetCityConstantData|GetCityConstantDataBase")},
        {TABLE::Building, namedBy("[Bb]uildingType", "GetBuildingConstantData|CheckBuilding|FromBuilding")},
        {TABLE::Knowledge, namedBy("PreUpgrade", "CheckUpgradeUnlock|GetUpgrade")},
        {TABLE::Race, namedBy("\\b[Rr]ace", "GetUnitList|GetHeroList|GetMagicList|GetDataConstant")},
    };

    const std::vector<Literal> literals = FindLiterals(statement);
    const auto known = std::ranges::count_if(literals, IsDefinedAnywhere, &Literal::Text);
    const bool isListOfKeys = known >= 3 && known * 4 >= std::ssize(literals) * 3;
    for (const Literal& literal : literals) {
        for (const auto& [table, context] : CONTEXT)
            if (std::regex_search(literal.Before, context)) gaps.Need(file, table, {literal.Text});
        if (isListOfKeys && !literal.OpensRow && !IsDefinedAnywhere(literal.Text))
            gaps.Add(file, "\"" + literal.Text + "\" among keys");
    }
}

template <class Registry, class Id>
void NeedClasses(const std::vector<Id>& spells, std::set<std::string>& missing) {
    for (const Id spell : spells)
        if (!Registry::Instance().Has(spell)) missing.insert(EnumName(spell));
}

template <class Registry, class Id>
void NeedClasses(const std::optional<Id>& spell, std::set<std::string>& missing) {
    if (spell) NeedClasses<Registry>(std::vector{*spell}, missing);
}

}  // namespace

TEST_CASE("Every key that a table names is defined") {
    Gaps gaps;
    for (const auto& [name, race] : ConfigRace::Instance().GetDicRace()) {
        gaps.Need(name, TABLE::Unit, race.ListHero);
        gaps.Need(name, TABLE::Unit, race.ListUnit);
        for (const auto& [castle, town] : race.DefendUnit) gaps.Need(name, TABLE::Unit, {castle, town});
        for (const Keys& group : race.NatureUnit) gaps.Need(name, TABLE::Unit, group);
    }
    for (const auto& [name, unit] : ConfigUnit::Instance().GetDicUnitBase()) {
        gaps.Need(name, TABLE::Race, {unit.Race});
        gaps.Need(name, TABLE::Unit, {unit.DisplayMode});
        gaps.Need(name, TABLE::Item, {unit.ItemDrop});
    }
    for (const auto& [name, item] : ConfigItem::Instance().GetDicItem()) gaps.Need(name, TABLE::Item, item.ListSet);
    for (const auto& [name, building] : ConfigBuilding::Instance().GetDicBuilding())
        gaps.Need(name, TABLE::Race, {building.Race});
    for (const auto& [name, node] : ConfigUpgradeKnowledge::Instance().GetDicUpgrade()) {
        gaps.Need(name, TABLE::Race, {node.Race});
        gaps.Need(name, TABLE::Knowledge, {node.PreUpgrade});
        gaps.Need(name, TABLE::Unit, node.ArrayUnit);
        gaps.Need(name, TABLE::City, node.ArrayCity);
        gaps.Need(name, TABLE::Building, node.ArrayBuilding);
    }
    gaps.Need("LIST_RACE_UNIT", TABLE::Race, ConfigRace::LIST_RACE_UNIT);
    CHECK(gaps.Report() == "");
}

TEST_CASE("Every key that the code names is defined") {
    REQUIRE_MESSAGE(std::filesystem::is_directory("src"), "the tests are run from the project's root");
    Gaps gaps;
    for (const auto& entry : std::filesystem::recursive_directory_iterator("src")) {
        const std::string file = entry.path().string();
        if (!entry.is_regular_file() || file.starts_with("src/engine")) continue;
        const std::string source = ReadFile(file).value();
        for (const std::string_view statement : Split(source, ';')) CheckStatement(file, statement, gaps);
    }
    CHECK(gaps.Report() == "");
}

// A name that is no spell at all stops the table from loading. One without a class would do nothing in play.
TEST_CASE("Every spell that a table names has a class") {
    std::set<std::string> missing;
    for (const auto& [name, race] : ConfigRace::Instance().GetDicRace())
        NeedClasses<ManagerSpellMagic>(race.ListMagic, missing);
    for (const auto& [name, unit] : ConfigUnit::Instance().GetDicUnitBase()) {
        NeedClasses<ManagerSpellActive>(unit.SpellActiveList, missing);
        NeedClasses<ManagerSpellPassive>(unit.SpellPassiveList, missing);
        NeedClasses<ManagerSpellAttribute>(unit.SpellAttributeList, missing);
        NeedClasses<ManagerSpellAura>(unit.SpellAuraList, missing);
    }
    for (const auto& [name, item] : ConfigItem::Instance().GetDicItem()) {
        for (const auto& spell : {item.SpellPassive, item.SpellPassiveSet})
            NeedClasses<ManagerSpellPassive>(spell, missing);
        for (const auto& spell : {item.SpellAura, item.SpellAuraSet}) NeedClasses<ManagerSpellAura>(spell, missing);
    }
    for (const auto& [name, city] : ConfigCity::Instance().GetDicCity())
        NeedClasses<ManagerSpellAura>(city.SpellAura, missing);
    for (const auto& [name, building] : ConfigBuilding::Instance().GetDicBuilding()) {
        NeedClasses<ManagerSpellPassiveCity>(building.SpellPassiveCity, missing);
        NeedClasses<ManagerSpellAura>(building.SpellAura, missing);
    }
    for (const auto& [name, node] : ConfigUpgradeKnowledge::Instance().GetDicUpgrade()) {
        NeedClasses<ManagerSpellPassiveGlobal>(node.SpellPassiveGlobal, missing);
        NeedClasses<ManagerSpellPassiveCity>(node.SpellPassiveCity, missing);
        NeedClasses<ManagerSpellPassive>(node.SpellPassive, missing);
        NeedClasses<ManagerSpellAura>(node.SpellAura, missing);
        NeedClasses<ManagerSpellAttribute>(node.SpellAttribute, missing);
    }
    CHECK_MESSAGE(missing.size() == 0, Join({missing.begin(), missing.end()}, " ").substr(0, 400));
}

TEST_CASE("A mistyped key in the code is found") {
    Gaps gaps;
    CheckStatement("A", R"(if (unit.UnitType() == "Castle" && city.CheckBuilding("Palace")))", gaps);
    CheckStatement("B", R"({"Pack", {"Wolf", "Wolff", "Bear", "Cat", "Owl", "Boar", "Tiger"}})", gaps);
    CHECK(gaps.Report() == "A names Unit \"Castle\"\nB names \"Wolff\" among keys");
}

TEST_CASE("Every race can guard its cities, and a neutral castle always has creatures to send") {
    for (const auto& [name, race] : ConfigRace::Instance().GetDicRace()) {
        CAPTURE(name);
        for (const auto& [castle, town] : race.DefendUnit) CHECK_FALSE((castle.empty() || town.empty()));
        if (name != "Nature" && std::ranges::count(ConfigRace::LIST_RACE_EDITOR, name) == 0) continue;
        for (const Keys& group : race.NatureUnit) CHECK_FALSE(group.empty());
    }
}

TEST_CASE("Every race has knowledge enough to fill its grid") {
    using Config = ConfigUpgradeKnowledge;
    for (const std::string& race : ConfigRace::LIST_PLAYER_RACE) {
        int offered[3][3] = {};
        for (const std::string& name : Config::Instance().GetUpgradeListForRace(race)) {
            const UpgradeKnowledgeNode& node = Config::Instance().GetUpgrade(name);
            ++offered[static_cast<int>(node.Type)][node.Level];
        }
        CAPTURE(race);
        for (const auto& row : offered)
            for (size_t band = 0; band < 3; ++band)
                CHECK(row[band] >= Config::START_INDEX[band + 1] - Config::START_INDEX[band]);
    }
}

TEST_CASE("A challenge can offer three items of every level and position") {
    const auto isOffered = [](const std::string& item) {
        return std::ranges::count(ConfigItem::LIST_ABANDOM_ITEM, item) == 0;
    };
    for (int level = 0; level < 5; ++level)
        for (const EQUIP_POSITION position : EnumValues<EQUIP_POSITION>()) {
            INFO(EnumName(position), " of level ", level);
            CHECK(std::ranges::count_if(ConfigItem::Instance().GetItemList(level, position), isOffered) >= 3);
        }
}

TEST_CASE("The members of a set carry the same bonus, so that taking one off undoes what putting another on gave") {
    for (const auto& [name, item] : ConfigItem::Instance().GetDicItem())
        for (const std::string& member : item.ListSet) {
            const ItemConfig& other = ConfigItem::Instance().GetItemConfigBase(member);
            INFO(name, " and ", member);
            CHECK(std::tie(item.ListSet, item.DicAttributeSet, item.SpellPassiveSet, item.SpellAuraSet) ==
                  std::tie(other.ListSet, other.DicAttributeSet, other.SpellPassiveSet, other.SpellAuraSet));
        }
}
