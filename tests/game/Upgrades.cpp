#include <doctest/doctest.h>

#include <algorithm>

#include "ExpectedLog.h"
#include "game/ConfigDamage.h"
#include "objects/ManagerUnitData.h"
#include "playtest/ScratchFolder.h"
#include "playtest/TestGame.h"
#include "spells/ManagerSpellActive.h"
#include "upgrades/ConfigUpgradeKnowledge.h"
#include "upgrades/ConfigUpgradeUnitHammer.h"
#include "upgrades/ConfigUpgradeUnitSpe.h"
#include "upgrades/ManagerUpgradeKnowledge.h"
#include "upgrades/ManagerUpgradeUnitHammer.h"

using enum GAME_ATTRIBUTE;

namespace {

int Special(UPGRADE_UNIT_SPE upgrade, int level) {
    return ConfigUpgradeUnitSpe::Instance().GetUpgradeValue(upgrade, level)[0];
}

int Upgraded(const BaseMapObject& object, GAME_ATTRIBUTE attribute) { return object.AllAttribute()[attribute].Lasting; }

int KnowledgeBonus(const std::string& knowledge, GAME_ATTRIBUTE attribute) {
    return ConfigUpgradeKnowledge::Instance().GetUpgrade(knowledge).DicAttribute.at(attribute);
}

void Research(const std::string& knowledge) {
    const KnowledgeCell cell = ManagerUpgradeKnowledge::Instance().GetUpgradePosition(0, knowledge).value();
    CurrentGame().Action.UpgradeKnowledge(0, cell.Row, cell.Column, knowledge);
}

bool CanResearch(const std::string& knowledge) {
    return std::ranges::count(ManagerUpgradeKnowledge::Instance().GetAllCanUpgradeKnowledge(0), knowledge) > 0;
}

}  // namespace

TEST_CASE("Bonuses are balanced against the cooldowns that their spells really have") {
    const auto& spells = ManagerSpellActive::Instance();
    for (const auto& [spell, coolDown] : ConfigDamage::GetBalanceCoolDowns()) {
        CAPTURE(EnumName(spell));
        if (spells.Has(spell)) CHECK(spells.GetInfo(spell).CoolDown == coolDown);
    }
}

TEST_CASE("Special upgrades have their balanced numbers, and only some grow with the level") {
    using enum UPGRADE_UNIT_SPE;
    CHECK(Special(Bandit_PowerHit_Damage, 0) == 34);       // 34.56: a spell's value is rounded down
    CHECK(Special(CowBoy_FootBreak_DamageSend, 0) == 27);  // 26.4: an attribute's is rounded up
    CHECK(Special(Bandit_PowerHit_Damage, 3) == 39);
    CHECK(Special(Owl_TimeTrick_Range, 20) == 2);
    CHECK(Special(Dwarf_DwarfTough_Up, 20) == 75);
    CHECK(Special(Dwarf_DwarfBlood_MoraleReg, 20) == 20);
    CHECK(Special(Dwarf_DwarfBlood_Reg, 20) == 30);
    CHECK(ConfigUpgradeUnitSpe::Instance().GetUpgradeValue(AxeMan_AxeManHit_Stun, 5).size() == 0);
}

TEST_CASE("A buff changes by what its special upgrade promises, at every level") {
    using enum UPGRADE_UNIT_SPE;
    for (const auto& [buff, upgrade] : {std::pair{BUFF_TYPE::HawkeyeDamage, Owl_Hawkeye_Damage},
                                        {BUFF_TYPE::WildAmbushInvisible, Wild_WildAmbush_Invisible},
                                        {BUFF_TYPE::TimeTrickDamage, Owl_TimeTrick_Damage},
                                        {BUFF_TYPE::KillWillCrit, BigRobot_KillWill_Crit}}) {
        CAPTURE(EnumName(upgrade));
        const BuffAmount amount = ManagerBuff::Instance().GetInfo(buff).DicChangeAttribute.back().second;
        for (const int level : {0, 4}) CHECK(ManagerBuff::GetBuffValue(amount, level, 1) == Special(upgrade, level));
    }
}

TEST_CASE("Every special upgrade has a row, and every tree a unit and as many choices at each level") {
    for (const UPGRADE_UNIT_SPE upgrade : EnumValues<UPGRADE_UNIT_SPE>()) {
        if (!ConfigUpgradeUnitSpe::HasUpgrade(upgrade)) continue;
        CAPTURE(EnumName(upgrade));
        const UpgradeUnitSpeNode& row = ConfigUpgradeUnitSpe::Instance().GetUpgrade(upgrade);
        CHECK((row.SpellActive || row.SpellAttribute || row.SpellPassive || row.Value.size() > 0));
    }

    for (const auto& [unitType, tree] : ConfigUpgradeUnitHammer::Instance().GetDicUpgrade()) {
        CAPTURE(unitType);
        CHECK(ConfigUnit::Instance().GetUnitConstantData(unitType).UnitType == unitType);
        CHECK((tree[0].size() >= 1 && tree[0].size() <= 3));
        for (const auto& level : tree) CHECK(level.size() == tree[0].size());
    }
}

TEST_CASE("A tree improves the spells of its unit, and all Dwarfs find the crafts of their people in the same places") {
    for (const auto& [unitType, tree] : ConfigUpgradeUnitHammer::Instance().GetDicUpgrade()) {
        CAPTURE(unitType);
        const UnitDataConstant& unit = ConfigUnit::Instance().GetUnitConstantData(unitType);
        const auto knows = [&, &tree = tree](const auto& known, auto spell, auto gift) {
            const auto gives = [&](const UpgradeUnitHammerNode& node) { return node.*gift == spell; };
            return !spell || std::ranges::count(known, *spell) > 0 ||
                   std::ranges::any_of(tree, [&](const auto& level) { return std::ranges::any_of(level, gives); });
        };
        for (const auto& level : tree) {
            for (const UpgradeUnitHammerNode& node : level) {
                if (!node.UpgradeUnitSpe) continue;
                CAPTURE(EnumName(*node.UpgradeUnitSpe));
                const UpgradeUnitSpeNode& row = ConfigUpgradeUnitSpe::Instance().GetUpgrade(*node.UpgradeUnitSpe);
                CHECK(knows(unit.SpellActiveList, row.SpellActive, &UpgradeUnitHammerNode::SpellActive));
                CHECK(knows(unit.SpellPassiveList, row.SpellPassive, &UpgradeUnitHammerNode::SpellPassive));
                CHECK(knows(unit.SpellAttributeList, row.SpellAttribute, &UpgradeUnitHammerNode::SpellAttribute));
            }
        }
        if (!unitType.starts_with("Dwarf")) continue;
        CHECK(tree[1][1].UpgradeUnitSpe == UPGRADE_UNIT_SPE::Dwarf_DwarfTough_Up);
        CHECK(tree[1][2].UpgradeUnitSpe == UPGRADE_UNIT_SPE::Dwarf_DwarfBlood_MoraleReg);
        CHECK(tree[2][2].UpgradeUnitSpe == UPGRADE_UNIT_SPE::Dwarf_DwarfBlood_Reg);
        CHECK(tree[3][2].SpellPassive == SPELL_PASSIVE::SpecialMaster);
    }
}

TEST_CASE("A hammer upgrade reaches my standing and later units of the type exactly once, also after a load") {
    const ScratchFolder folder;
    TestGame game;
    game.Place("Warrior", {3, 3});
    game.Place("Archer", {3, 4});
    game.Place("Warrior", {8, 8}, 1);
    const auto price = [] { return ManagerUnitData::Instance().GetAttribute(Price, "Warrior", 0); };
    const int fullPrice = price();

    game.Control().Action.UpgradeUnitHammer(0, "Warrior", 0, 0);  // cheaper and weaker
    game.Control().Action.UpgradeUnitHammer(0, "Warrior", 0, 1);  // too late: the level is chosen
    game.Control().Action.UpgradeUnitHammer(0, "Warrior", 1, 0);
    game.Control().Action.UpgradeUnitHammer(0, "Warrior", 3, 0);
    game.Place("Warrior", {4, 3});
    SUBCASE("at once") {}
    SUBCASE("after a load") { game.SaveAndLoad(); }
    game.Place("Warrior", {5, 3});

    CHECK(price() == fullPrice - 15);
    CHECK(ManagerUpgradeUnitHammer::Instance().GetUnlockNumber(0) == 3);
    REQUIRE(game.Map().AllUnit().size() == 5);
    for (const BaseUnit* unit : game.Map().AllUnit()) {
        const int times = unit->PlayerIndex() == 0 && unit->Info().UnitType == "Warrior";
        const UnitDataVariable& data = unit->DataVariable();
        CHECK(Upgraded(*unit, Attack) == -9 * times);
        CHECK(std::ranges::count(data.UpgradeSpeList, UPGRADE_UNIT_SPE::Warrior_ShieldBash_CoolDown) == times);
        CHECK(std::ranges::count(data.SpellActiveList, SPELL_ACTIVE::ShieldUp, &GameSpellActive::SpellType) == times);
    }
}

TEST_CASE("An upgraded attribute spell works on a standing unit as on a new one") {
    TestGame game;
    const BaseUnit& standing = game.Place("Archer", {3, 3});
    const TileAttributes before = standing.TileAttributeTable();
    game.Control().Action.UpgradeUnitHammer(0, "Archer", 1, 0);
    const BaseUnit& later = game.Place("Archer", {3, 4});

    const auto onHill = [](const TileAttributes& table) { return table[TILE_TYPE::Hill].GetOr(RateDamageSend); };
    CHECK(onHill(standing.TileAttributeTable()) == onHill(before) + 18);
    CHECK(onHill(later.TileAttributeTable()) == onHill(before) + 18);
}

TEST_CASE("A map's preset upgrades apply as far as they exist") {
    EditorDataVariable map = TestGame::Plain();
    PlayerObjectDataMapCreate& slot = map.DataSetting.ListPlayerSetting[0];
    slot.UpgradeHammer = {{"Warrior", {1, 7}}, {"Nobody", {0, 0, 0, 0, 0}}};
    slot.UpgradeKnowledge = {{"Alchemy"}, {"UnitHealth_1", "UnitHealth_1"}};
    const ExpectedLog log{"left open", "left empty"};
    TestGame game(map);

    const BaseUnit& warrior = game.Place("Warrior", {3, 3});
    CHECK(Upgraded(warrior, Attack) == 9);
    CHECK(Upgraded(warrior, Health) == KnowledgeBonus("UnitHealth_1", Health));
    CHECK(ManagerUpgradeUnitHammer::Instance().GetUnlockNumber(0) == 1);
    CHECK(ManagerUpgradeKnowledge::Instance().GetUnlockNumber(0) == 1);
}

TEST_CASE("Knowledge reaches units, cities, buildings and the player exactly once, also after a load") {
    const ScratchFolder folder;
    TestGame game;
    game.Place("Warrior", {3, 3});
    game.Place("Warrior", {8, 8}, 1);
    const int gold = game.Castle(0).AllAttribute()[Gold].Sum();

    for (const char* name :
         {"UnitHealth_1", "PalaceAddGold", "CityExpTurn", "GlobalRateGold_1", "ProductionLine", "HolyLight"})
        Research(name);
    SUBCASE("at once") {}
    SUBCASE("after a load") { game.SaveAndLoad(); }
    game.Place("Archer", {5, 3});

    for (const BaseUnit* unit : game.Map().AllUnit())
        CHECK(Upgraded(*unit, Health) == (unit->PlayerIndex() == 0 ? KnowledgeBonus("UnitHealth_1", Health) : 0));
    CHECK(game.Castle(0).AllAttribute()[Gold].Sum() == gold + KnowledgeBonus("PalaceAddGold", Gold));
    CHECK(game.Castle(1).AllAttribute()[Gold].Sum() == gold);
    CHECK(Upgraded(game.Castle(0), CastleExpTurn) == KnowledgeBonus("CityExpTurn", CastleExpTurn));
    CHECK(game.Player(0).GetAttribute(GlobalRateGold) == KnowledgeBonus("GlobalRateGold_1", GlobalRateGold));
    CHECK(game.Player(0).DataVariable().ListSpellPassiveGlobal.size() == 1);
    CHECK(game.Player(0).DataVariable().ListUpgradeSpellMagic == std::vector{SPELL_MAGIC::HolyLight});
}

TEST_CASE("A band of research is open while it holds less than the band before it") {
    const std::pair<std::string_view, std::vector<int>> cases[] = {
        {"............", {0}}, {"x...........", {1, 6}},  {"xx....xx....", {2, 10}},
        {"xxxxxxxxx.xx", {9}}, {"x.xx..x.....", {1, 10}},  // what stands behind a gap opens nothing
    };
    for (const auto& [cells, open] : cases) {
        CAPTURE(cells);
        std::vector<std::string> row;
        for (const char cell : cells) row.push_back(cell == 'x' ? "Known" : "");
        CHECK(ManagerUpgradeKnowledge::Instance().GetCanUpgradeListNumber(row) == open);
    }
}

TEST_CASE("I am offered my race's knowledge once its band is open and I know what it builds on") {
    TestGame game;
    CHECK(CanResearch("UnitHealth_1"));
    CHECK_FALSE(CanResearch("RepairHeal"));  // Steam's
    CHECK_FALSE(CanResearch("CityUnitExpInit"));

    Research("UnitHealth_1");
    CHECK_FALSE(CanResearch("UnitHealth_1"));
    CHECK(CanResearch("UnitHealth_2"));
    CHECK(CanResearch("CityUnitExpInit"));
    CHECK_FALSE(CanResearch("UnitAttackDefend_2"));

    Research("UnitHealth_2");
    CHECK(CanResearch("UnitHealth_3"));
    CHECK_FALSE(CanResearch("CityUnitExpInit"));
}
