// A missing text shows its key, and a text that disagrees with its row shows a placeholder. These tests read everything
// that a player can be shown and look for both. To read along: game_tests -tc='No name or description*' -s

#include <doctest/doctest.h>

#include <filesystem>
#include <set>

#include "Effects.h"
#include "buffs/BuffIds.h"
#include "core/ConfigRace.h"
#include "core/EncyclopediaSections.h"
#include "core/HelperWord.h"
#include "core/ManagerLocalData.h"
#include "core/TextKey.h"
#include "engine/Files.h"
#include "engine/base/Random.h"
#include "game/Arena.h"
#include "objects/ConfigBuilding.h"
#include "objects/ConfigCity.h"
#include "objects/ConfigItem.h"
#include "objects/ConfigUnit.h"
#include "playtest/ScratchFolder.h"
#include "progress/ConfigAchievement.h"
#include "progress/GameControlStatistic.h"
#include "progress/ManagerTeach.h"
#include "spells/ManagerSpellActive.h"
#include "spells/ManagerSpellAttribute.h"
#include "spells/ManagerSpellAura.h"
#include "spells/ManagerSpellMagic.h"
#include "spells/ManagerSpellPassive.h"
#include "spells/ManagerSpellPassiveCity.h"
#include "spells/ManagerSpellPassiveGlobal.h"
#include "upgrades/ConfigUpgradeHero.h"
#include "upgrades/ConfigUpgradeKnowledge.h"
#include "upgrades/ConfigUpgradeUnitHammer.h"
#include "upgrades/ConfigUpgradeUnitSpe.h"
#include "upgrades/UpgradeData.h"

namespace {

using Words = HelperWord;

class Speaking {
public:
    explicit Speaking(GAME_LANGUAGE language) { Choose(language); }
    ~Speaking() { Choose(m_Before); }

private:
    static void Choose(GAME_LANGUAGE language) {
        LocalSetting setting = ManagerLocalData::Instance().GetLocalSetting();
        setting.Language = language;
        ManagerLocalData::Instance().SetLocalSetting(setting);
        ConfigWord::Instance().Initial();
    }

    ScratchFolder m_Folder;
    GAME_LANGUAGE m_Before = ManagerLocalData::Instance().GetLocalSetting().Language;
};

// No text has an underscore, and every key has one.
bool ShowsKey(std::string_view text) { return text.find('_') != text.npos; }
bool ShowsPlaceholder(std::string_view text) { return text.find('{') != text.npos; }

class Reader {
public:
    void Read(const std::string& subject, std::string text) const {
        INFO(subject, ": ", text);
        const bool isWritten = !text.empty() && !ShowsKey(text);
        for (const std::string& unfillable : m_Unfillable) text = ReplaceAll(text, unfillable, "");
        CHECK((isWritten && !ShowsPlaceholder(text)));
    }

    template <class Enum>
    void ReadEach(std::string (*text)(Enum)) const {
        for (const Enum member : EnumValues<Enum>()) Read(EnumName(member), text(member));
    }

    // A spell without a class has no numbers to fill its text with, here or wherever else it is described.
    template <class Registry, class Id, class Describe>
    void ReadSpells(Describe describe) {
        for (const Id spell : EnumValues<Id>()) {
            if (RESERVED.contains(Format("{0} {1}", Registry::Instance().GetSpell(spell).GetSpellStlye(), spell)))
                continue;
            const std::string text = describe(spell);
            if (!Registry::Instance().Has(spell)) m_Unfillable.insert(text);
            Read(EnumName(spell), text);
            if constexpr (requires { Words::GetNameSpell(spell); }) Read(EnumName(spell), Words::GetNameSpell(spell));
        }
    }

    void Excuse(std::string text) { m_Unfillable.insert(std::move(text)); }

private:
    struct LongestFirst {
        bool operator()(const std::string& a, const std::string& b) const {
            return a.size() != b.size() ? a.size() > b.size() : a < b;
        }
    };

    static inline const std::set<std::string> RESERVED{"Aura Swirl", "Magic Test", "PassiveCity Test",
                                                       "PassiveGlobal Test"};

    std::set<std::string, LongestFirst> m_Unfillable;
};

void ReadSpells(Reader& reader) {
    const auto plain = [](auto spell) { return Words::GetInfoSpell(spell, 0); };
    reader.ReadSpells<ManagerSpellPassive, SPELL_PASSIVE>(plain);
    reader.ReadSpells<ManagerSpellAttribute, SPELL_ATTRIBUTE>(plain);
    reader.ReadSpells<ManagerSpellAura, SPELL_AURA>(plain);
    reader.ReadSpells<ManagerSpellPassiveCity, SPELL_PASSIVE_CITY>(plain);
    reader.ReadSpells<ManagerSpellPassiveGlobal, SPELL_PASSIVE_GLOBAL>(
        [](auto spell) { return Words::GetInfoSpell(spell); });
    const auto withCost = [](auto spell) { return Words::GetInfoSpell(spell, 0, true); };
    reader.ReadSpells<ManagerSpellActive, SPELL_ACTIVE>(withCost);
    reader.ReadSpells<ManagerSpellMagic, SPELL_MAGIC>(withCost);
    for (const SPELL_MAGIC magic : EnumValues<SPELL_MAGIC>())
        if (!ManagerSpellMagic::Instance().Has(magic)) reader.Excuse(Words::GetInfoMagicUpgrade(magic, 0));

    for (const BUFF_TYPE buff : EnumValues<BUFF_TYPE>())
        reader.Read(EnumName(buff), Words::GetInfoBuff(buff, 0, {}, {}, false));
    for (const BUFF_EFFECT effect : EnumValues<BUFF_EFFECT>())
        reader.Read(EnumName(effect), Word(TextKey("BUFF_WORD_EFFECT_{0}", effect)));
}

void ReadTables(const Reader& reader) {
    for (const auto& [race, row] : ConfigRace::Instance().GetDicRace())
        reader.Read(race, Words::GetNameRace(race) + (row.IsMainRace ? "\n" + Words::GetInfoRace(race) : ""));
    for (const std::string& unit : ConfigUnit::Instance().GetDicUnitBase().Keys())
        reader.Read(unit, Words::GetNameUnit(unit) + "\n" + Words::GetInfoUnit(unit));
    for (const std::string& city : ConfigCity::Instance().GetDicCity().Keys())
        reader.Read(city, Words::GetNameCity(city) + "\n" + Words::GetInfoCity(city).value_or(""));
    for (const std::string& item : ConfigItem::Instance().GetDicItem().Keys())
        reader.Read(item, Words::GetNameItem(item) + "\n" + Words::GetInfoItem(item));
    for (const std::string& building : ConfigBuilding::Instance().GetDicBuilding().Keys())
        for (int level = 0; level <= ConfigBuilding::MAX_BUILDING_LEVEL; ++level)
            reader.Read(building, Words::GetNameBuilding(building) + "\n" + Words::GetInfoBuilding(building, level));
}

void ReadUpgrades(const Reader& reader) {
    for (const std::string& knowledge : ConfigUpgradeKnowledge::Instance().GetDicUpgrade().Keys()) {
        reader.Read(knowledge, Words::GetNameUpgradeKnowledge(knowledge));
        reader.Read(knowledge, Words::GetInfoUpgradeKnowledge(knowledge));
    }
    for (const auto& [unit, tree] : ConfigUpgradeUnitHammer::Instance().GetDicUpgrade())
        for (int level = 0; level < std::ssize(tree); ++level)
            for (int choice = 0; choice < std::ssize(tree[level]); ++choice)
                reader.Read(unit, Words::GetNameUpgradeUnitHammer(unit, {level, choice}) + "\n" +
                                      Words::GetInfoUpgradeUnitHammer(unit, {level, choice}));
    for (const UPGRADE_UNIT_SPE special : EnumValues<UPGRADE_UNIT_SPE>())
        if (ConfigUpgradeUnitSpe::HasUpgrade(special))
            reader.Read(EnumName(special), Words::GetInfoUpgradeUnitSpe(special, 0));
    for (const UPGRADE_HERO_POINT name : EnumValues<UPGRADE_HERO_POINT>()) {
        const UpgradeUnitHeroPoint& point = ConfigUpgradeHero::Instance().GetUpgradePoint(name);
        reader.Read(EnumName(name), Words::GetNameUpgradeHero(point) + "\n" + Words::GetInfoUpgradeHero(point));
    }
}

void ReadTerms(const Reader& reader) {
    reader.ReadEach(Words::GetNameAttribute);
    reader.ReadEach(Words::GetInfoAttribute);
    reader.ReadEach(Words::GetNameResource);
    reader.ReadEach(Words::GetNameDamageType);
    reader.ReadEach(Words::GetNameUnitKind);
    reader.ReadEach(Words::GetInfoUnitKind);
    reader.ReadEach(Words::GetNameAttackType);
    reader.ReadEach(Words::GetNameDifficulty);
    reader.ReadEach(Words::GetNameGod);
    reader.ReadEach(Words::GetNameCampaignLine);
    reader.ReadEach(Words::GetNameMapType);
    reader.ReadEach(Words::GetNameTile);
    reader.ReadEach(Words::GetNameStatistic);
    reader.ReadEach(Words::GetNameAchievementType);
    reader.ReadEach(Words::GetNameAchievement);
    reader.ReadEach(Words::GetNameEncyclopediaSpeConcept);
    reader.ReadEach(Words::GetInfoEncyclopediaSpeConcept);
    reader.ReadEach(Words::GetNameTeach);
    for (const TEACH_ACTION goal : EnumValues<TEACH_ACTION>())
        for (int page = 1; page <= std::ssize(ConfigTeach::GetConfig(goal).ArrayImage); ++page)
            reader.Read(EnumName(goal), Words::GetInfoTeach(goal, page));
}

// Whole keys only: what ends in "_" or holds a placeholder is completed at run time.
bool IsTextKey(std::string_view word) {
    constexpr std::array FAMILIES{"UI_",
                                  "COMMON_",
                                  "ATTRIBUTE_",
                                  "SPELL_",
                                  "BUFF_",
                                  "UNIT_NAME_",
                                  "UNIT_INFO_",
                                  "UNIT_BASIC_",
                                  "CITY_",
                                  "BUILDING_",
                                  "ITEM_",
                                  "TILE_",
                                  "UPGRADE_UNIT_SPE_",
                                  "UPGRADE_KNOWLEDGE_",
                                  "TEACH_",
                                  "EVENT_",
                                  "ACHIEVEMENT_",
                                  "CAMPAIGN_",
                                  "STORY_",
                                  "LEVEL_",
                                  "ENCYCKLOPEDIA_"};
    if (word.starts_with("LEVEL_") && word.size() == 7) return false;  // a rank of the unit challenge's troops
    return word.find_first_not_of("ABCDEFGHIJKLMNOPQRSTUVWXYZ0123456789_") == word.npos && !word.ends_with('_') &&
           std::ranges::any_of(FAMILIES, [word](const char* family) { return word.starts_with(family); });
}

// The words of each file under `folder`, as they lie between `separators`.
std::string FindUnwrittenKeys(const char* folder, std::string_view separators) {
    std::string report;
    for (const auto& entry : std::filesystem::recursive_directory_iterator(folder)) {
        if (!entry.is_regular_file()) continue;
        std::string source = ReadFile(entry.path().string()).value();
        std::ranges::replace_if(source, [separators](char c) { return separators.find(c) != separators.npos; }, '"');
        for (const std::string_view word : Split(source, '"'))
            if (IsTextKey(word) && !ConfigWord::Instance().CheckWord(word))
                report += Format("{0} names {1}\n", entry.path().string(), word);
    }
    return report;
}

}  // namespace

TEST_CASE("No name or description shows a key or a placeholder, in any language") {
    using enum GAME_LANGUAGE;
    for (const GAME_LANGUAGE language : {English, ChineseSimple, ChineseTradition, French}) {
        const Speaking speaking(language);
        Reader reader;
        ReadSpells(reader);
        ReadTables(reader);
        ReadUpgrades(reader);
        ReadTerms(reader);
    }
}

TEST_CASE("Every text that the code or a template names is written") {
    CHECK(FindUnwrittenKeys("src", "\"") == "");
    CHECK(FindUnwrittenKeys("data/templates", "\" =\n") == "");
}

TEST_CASE("A buff is described at its level, with its stacks and the turns it has left") {
    const Speaking english(GAME_LANGUAGE::English);

    CHECK(Words::GetInfoBuff(BUFF_TYPE::Hamstring, 2, 3, 1) ==
          "198 physical damage a turn, Movement -12, Bleeding, for 1 turn, stacks up to 4 times");
    CHECK(Words::GetInfoBuff(BUFF_TYPE::GodBless, 0, {}, {}, false) == "Damage taken -50%");
    CHECK(Words::GetInfoBuff(BUFF_TYPE::ShareVision, 0, {}, 987) == "Seen by all, no time limit, cannot be cleansed");
    CHECK(Words::GetInfoBuff(BUFF_TYPE::DwarfShield, 0, {}, {}, false) ==
          "Cannot move, Cannot attack, In the shield wall, cannot be cleansed");
    CHECK(Words::GetInfoBuff(BUFF_TYPE::MoveCastle, 0, {}, {}, false) ==
          "Counts the units recruited beside it this turn, stacks");
    CHECK(Words::GetInfoBuff(BUFF_TYPE::QueenStun, 0, {}, {}, false) ==
          "Physical resistance -30%, Stunned, resistance below 0 adds no damage");
    CHECK(Words::GetInfoBuff(BUFF_TYPE::AtkRedHealGet, 0, {}, {}, false) == "Healing received -90%");
}

TEST_CASE("A counter-attack inflicts what a passive's blows inflict, unless its description says otherwise") {
    const Speaking english(GAME_LANGUAGE::English);
    Field field;
    field.LeaveTargetAlone();
    for (BaseUnit* unit : {&field.Unit, &field.Target})
        for (const BUFF_TYPE buff : {Buff::AncientPower, Buff::WildAmbush}) field.GiveBuff(*unit, buff);
    int passives = 0;
    for (const BaseSpellPassive* passive : ManagerSpellPassive::Instance().GetDicSpell()) {
        const auto inflicts = [&](BaseUnit& bearer) {
            bearer.AddSpell(passive->Id());
            const ActionResult blow =
                Arena::Forecast(field.Unit, SPELL_ACTIVE::Attack, THERE).at(&bearer == &field.Target);
            bearer.RemoveSpell(passive->Id());
            return std::ranges::any_of(blow.ListBuff,
                                       [&](const ActionResultBuff& part) { return part.Object != &bearer; });
        };
        const bool withBlow = inflicts(field.Unit), withCounter = inflicts(field.Target);
        if (!withBlow && !withCounter) continue;
        ++passives;
        const std::string text = Words::GetInfoSpell(passive->Id(), 0);
        INFO(EnumName(passive->Id()), ": ", text);
        CHECK(withCounter == (text.find("on your turn") == text.npos));
        CHECK(withBlow == (text.find("counterattack") == text.npos));
    }
    CHECK(passives > 40);
}

TEST_CASE("A description says nothing of what is 0") {
    const Speaking english(GAME_LANGUAGE::English);

    CHECK(Words::GetInfoSpell(SPELL_PASSIVE::HeroChallengeEnemy, 0) == "Grows with each wave.");
    CHECK(Words::GetInfoSpell(SPELL_MAGIC::BigRise, 0, false) == "Raises a skeleton from every free tomb in the area.");
    CHECK(Words::GetInfoSpell(SPELL_MAGIC::BigRise, 2, false).ends_with(" It comes at your magic level: 2."));
}

TEST_CASE("A spell's text takes its numbers, then its buff, and a magic has a radius only if it hits an area") {
    const Speaking english(GAME_LANGUAGE::English);

    CHECK(Words::GetInfoSpell(SPELL_ACTIVE::Freeze, 2, true) ==
          "Deals 55% damage as arcane and inflicts:\nMovement -4, Frozen, for 1 turn\n\nCooldown: 1 "
          "turn");
    CHECK(Words::GetInfoSpell(SPELL_MAGIC::SwordFall, 0, true).ends_with("Cooldown: 2 turns\nMana: 50"));
    CHECK(Words::GetInfoSpell(SPELL_MAGIC::Blizzard, 0, true).ends_with("Mana: 60\nRadius: 1 hex"));
}

TEST_CASE("A Chinese description has no blank to break a line at") {
    const Speaking chinese(GAME_LANGUAGE::ChineseSimple);

    CHECK(Words::GetInfoUpgradeKnowledge("UnitGhostMove").find(' ') == std::string::npos);
    CHECK(Words::GetNameSpell(SPELL_ACTIVE::Charge, 3) == "冲锋\u00A0Lv.3");
    CHECK(Words::GetInfoBuff(BUFF_TYPE::GodBless, 0) == "受到伤害\u00A0-50%，持续2回合");
}

TEST_CASE("A French description has its plurals, and no blank to break a line at before a mark") {
    const Speaking french(GAME_LANGUAGE::French);

    CHECK(Words::GetInfoSpell(SPELL_ACTIVE::Freeze, 2, true) ==
          "Inflige 55\u00A0% de dégâts arcaniques et applique\u00A0:\nMouvement -4, Gel, pendant 1 tour"
          "\n\nRecharge\u00A0: 1 tour");
    CHECK(Words::GetValueAttribute(GAME_ATTRIBUTE::RateCrit, 5, true) == " +5\u00A0%");
    CHECK(Words::GetNumber(2.5f) == "2,5");
    CHECK(Format("{0} marteau(x), {1} niveau(x)", 1, 2) == "1 marteau, 2 niveaux");
}

TEST_CASE("Every game tip comes up") {
    std::set<std::string> shown;
    Random::Current() = Random(1);
    for (int draw = 0; draw < 1000; ++draw) shown.insert(Words::GetRandomGameTip());

    CHECK_FALSE(std::ranges::any_of(shown, ShowsKey));
    CHECK_FALSE(ConfigWord::Instance().CheckWord(TextKey("UI_WORD_GAMETIP_{0}", shown.size() + 1)));
}

TEST_CASE("A trait works on the ground that its description names, and on no other") {
    const Speaking english(GAME_LANGUAGE::English);
    const struct Place {
        std::string Word;
        TILE_TYPE Tile;
        std::string City{};
    } places[] = {{"plains", TILE_TYPE::Land},       {"orest", TILE_TYPE::Forest},
                  {"hill", TILE_TYPE::Hill},         {"reef", TILE_TYPE::Reef},
                  {"town", TILE_TYPE::Road, "Town"}, {"castle", TILE_TYPE::Road, "Castle"}};
    const auto getChange = [](SPELL_ATTRIBUTE trait, const Place& place) {
        constexpr RowCol HERE{5, 5};
        EditorDataVariable map = TestGame::Plain();
        map.DataMap[HERE].Tile.TileType = place.Tile;
        const Arena game(map);
        if (!place.City.empty()) game.PlaceCity(place.City, HERE);
        BaseUnit& unit = game.Place("Archer", HERE);
        const auto look = [&] {
            std::vector<int> facts{static_cast<int>(4 * unit.TileMoveCostTable()[place.Tile])};
            for (const auto attribute : EnumValues<GAME_ATTRIBUTE>()) facts.push_back(unit.GetAttribute(attribute));
            return facts;
        };
        const std::vector<int> before = look();
        unit.AddSpell(trait);
        std::vector<int> change = look();
        std::ranges::transform(change, before, change.begin(), std::minus());
        return change;
    };
    for (const SPELL_ATTRIBUTE trait : EnumValues<SPELL_ATTRIBUTE>()) {
        if (!ManagerSpellAttribute::Instance().Has(trait)) continue;
        const std::string text = HelperWord::GetInfoSpell(trait, 0);
        const std::vector<int> anywhere = getChange(trait, {"", TILE_TYPE::Road});
        for (const Place& place : places) {
            INFO(EnumName(trait), ": ", text, " -- ", place.Word);
            CHECK((getChange(trait, place) != anywhere) == (text.find(place.Word) != text.npos));
        }
    }
}
