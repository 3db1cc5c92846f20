#include <doctest/doctest.h>

#include "game/GameSetting.h"
#include "objects/ConfigBuilding.h"
#include "upgrades/ConfigUpgradeKnowledge.h"

namespace {

using enum GAME_ATTRIBUTE;
using Keys = std::vector<std::string>;

struct SettingInForce : GameSetting {
    SettingInForce() { ConfigGame::Instance().UseSetting(this); }
    ~SettingInForce() { ConfigGame::Instance().UseSetting(nullptr); }
};

}  // namespace

TEST_CASE("Each level costs 20 experience more than the last, by the map's rate and up to its highest level") {
    const ConfigGame& game = ConfigGame::Instance();
    SettingInForce setting;
    setting.AdvanceSet = {.RateExpUnit = 1, .RateExpCity = 0.5f, .MaxLevel = 15};

    CHECK(game.GetLevelForExp(39, true) == 0);
    CHECK(game.GetLevelForExp(40, true) == 1);
    CHECK(game.GetLevelForExp(2699, true) == 14);
    CHECK(game.GetLevelForExp(2700, true) == 15);
    CHECK(game.GetLevelForExp(ConfigGame::EXP_UNREACHABLE, true) == 15);
    CHECK(game.GetUnitExpRequireForLevelAll(3, false) == 90);
}

TEST_CASE("A race's lists close their gaps, but stay empty without a first entry") {
    const auto table = ConfigRace::CreateTable(R"([{"Hero1": "King"},
        {"Race": "Elf", "Hero2": "King", "Unit1": "A", "Unit2": "B", "Unit4": "D", "Nature0": "A", "Nature1": "A|B"}])");

    REQUIRE(table.Keys() == Keys{"Elf"});
    CHECK(table.at("Elf").ListHero.empty());
    CHECK(table.at("Elf").ListUnit == Keys{"A", "B", "D"});
    CHECK(table.at("Elf").NatureUnit[1] == Keys{"A", "B"});
    CHECK(table.at("Elf").NatureUnit[2].empty());
}

TEST_CASE("A unit's row keeps every attribute, and only a 1 sets a flag") {
    const auto table = ConfigUnit::CreateTable(R"([{"UnitType": "Imp", "UnitKind": "Fly", "AttackType": "Melee",
        "DamageType": "Holy", "ItemDropType": "Low", "UpgradeHeroType": "Normal", "IsHero": 2, "IsAncient": 1,
        "Active2": "Swipe", "Attack": 7}])");
    const UnitDataConstant& imp = table.at("Imp");

    CHECK_FALSE(imp.IsHero);
    CHECK(imp.IsAncient);
    CHECK(imp.DisplayMode == "Imp");
    CHECK(imp.SpellActiveList == std::vector{SPELL_ACTIVE::Swipe});
    CHECK(imp.DicAttribute.size() == 29);
    CHECK(imp.GetAttribute(Attack) == 7);
}

TEST_CASE("An item has only the bonuses that it names, and a set bonus only as part of a set") {
    const auto table = ConfigItem::CreateTable(R"([
        {"ItemType": "A", "Position": "Spe", "Vision": 2, "IsAttackItem": 2, "ListSet2": "B", "SetSpellLevel": 1},
        {"ItemType": "B", "Position": "Spe", "ListSet1": "A", "ListSet3": "B", "SetSpellLevel": 1}])");

    CHECK(table.at("A").DicAttribute == AttributeMap{{Vision, 2}});
    CHECK(table.at("A").IsAttackItem == false);
    CHECK(table.at("A").DicAttributeSet.empty());
    CHECK(table.at("B").ListSet == Keys{"A", "B"});
    CHECK(table.at("B").DicAttributeSet == AttributeMap{{SpellLevel, 1}});
}

TEST_CASE("A building's single numbers grow with its level, unless it cannot be upgraded") {
    const auto table = ConfigBuilding::CreateTable(R"([
        {"BuildingType": "Mill", "UseType": "Production", "Price": "101", "Gold": "3", "Mana": "10|20|40|80"},
        {"BuildingType": "Well", "UseType": "Production", "NoUpgrade": 1, "Gold": "10|20"}])");

    CHECK(table.at("Mill").GetAttribute(Price, 3) == 252);
    CHECK(table.at("Mill").GetAttribute(Gold, 3) == 12);
    CHECK(table.at("Mill").GetAttribute(Mana, 3) == 80);
    CHECK(table.at("Mill").GetAttribute(Hammer, 3) == 0);
    CHECK(table.at("Well").GetAttribute(Gold, 2) == 10);
}

TEST_CASE("A faulty table is refused") {
    CHECK_THROWS_WITH(ConfigRace::CreateTable(R"([{"Race": "Elf"}, {"Race": "Elf"}])"), doctest::Contains("Elf"));
    CHECK_THROWS(ConfigRace::CreateTable(R"([{"Race": "Elf", "Magic1": "NoSuchMagic"}])"));
    CHECK_THROWS(ConfigCity::CreateTable(R"([{"CityType": "Hut", "CityKind": "LandNormal"}])"));
    CHECK_THROWS(ConfigBuilding::CreateTable(R"([{"BuildingType": "Mill", "UseType": "Main", "Gold": "1|2"}])"));
    CHECK_THROWS(ConfigUpgradeKnowledge::CreateTable(
        R"([{"Name": "Twice", "Type": "Battle", "Target": "Global", "Attr1": "Gold", "Attr3": "Gold"}])"));
}

TEST_CASE("A map's own rows win while it is played, and what it lacks falls back") {
    const ConfigUnit& units = ConfigUnit::Instance();
    {
        SettingInForce setting;
        UnitDataConstant custom = units.CreateCustomUnitData("Custom0");
        custom.DisplayMode = "NoSuchLook";
        setting.UnitTable = {{"Custom0", custom}};
        setting.ItemTable = {{"Custom0", ConfigItem::CreateCustomItemData("Custom0")}};
        setting.RaceTable = {{"Human", {.Race = "Human", .ListUnit = {"Custom0"}, .ListMagic = {SPELL_MAGIC::Oil}}}};

        CHECK(units.GetUnitConstantData("Custom0").GetAttribute(Price) == 100);
        CHECK(units.GetUnitConstantData("Mage").UnitType == "Mage");
        CHECK(units.GetImagePath("Custom0", PLAYER_COLOR::Red) ==
              "Skeleton/Unit/Human/Warrior/2/Unit_Warrior_2_SkeletonData");
        CHECK(ConfigRace::Instance().GetUnitList("Human") == Keys{"Custom0"});
        CHECK(ConfigRace::Instance().GetUnitList("Wild").size() == 9);
        CHECK(ConfigItem::Instance().GetItemList(0) == Keys{"Custom0"});
        CHECK_FALSE(ConfigItem::Instance().GetItemList(3).empty());

        const Keys knowledge = ConfigUpgradeKnowledge::Instance().GetUpgradeListForRace("Human");
        CHECK(std::ranges::count(knowledge, "Oil") == 1);
        CHECK(std::ranges::count(knowledge, "HolyLight") == 0);
        CHECK(std::ranges::count(knowledge, "Guerrilla") == 1);
    }
    CHECK(units.GetUnitConstantData("Custom0").UnitType == "Warrior");
}

TEST_CASE("The challenges hand out no item that only makes sense in a whole game") {
    SettingInForce setting;
    CHECK(std::ranges::count(ConfigItem::Instance().GetItemList(1), "StealGlove") == 1);
    setting.GameType = GAME_TYPE::UnitChallenge;
    CHECK(std::ranges::count(ConfigItem::Instance().GetItemList(1), "StealGlove") == 0);
}

TEST_CASE("A race without cities of its own shows the humans'") {
    CHECK(ConfigCity::Instance().GetImageName("Castle", "Dwarf") == "City_Castle_Dwarf");
    CHECK(ConfigCity::Instance().GetImageName("Castle", "CustomC") == "City_Castle_Human");
    CHECK(ConfigCity::Instance().GetImageName("Gold", "Dwarf") == "City_Gold");
}
