#include <doctest/doctest.h>

#include "engine/base/Strings.h"
#include "game/PlayScreen.h"
#include "objects/ConfigUnit.h"
#include "objects/HelperUnit.h"
#include "objects/Invariants.h"
#include "objects/ManagerItem.h"
#include "objects/ManagerUnitData.h"
#include "playtest/TestGame.h"

using enum GAME_ATTRIBUTE;

namespace {

constexpr auto LASTING = ATTRIBUTE_CHANNEL::Lasting;
constexpr auto MODIFIER = ATTRIBUTE_CHANNEL::Modifier;

int TableValue(const std::string& unitType, GAME_ATTRIBUTE attribute) {
    return ConfigUnit::Instance().GetUnitConstantData(unitType).GetAttribute(attribute);
}

std::string Breaches(const TestGame& game) { return Join(FindBrokenInvariants(game.Map()), "; "); }

// Remembers what the last figure was told.
struct Watcher : PlayScreen {
    Watcher() { SetCurrent(this); }
    ~Watcher() override { SetCurrent(nullptr); }

    void ShowFigure(const BaseUnit&, MAIN_IMAGE_COLOR tint, bool) override { Tint = tint; }
    void HideFigure(const BaseUnit&) override { Tint.reset(); }
    void SetStateBar(const BaseMapObject&, Gauge health, std::optional<Gauge>, BATTLE_STATE) override { Bar = health; }
    void ShowUpgradeArrow(const BaseMapObject&, bool show) override { HasArrow = show; }

    std::optional<MAIN_IMAGE_COLOR> Tint;
    Gauge Bar;
    bool HasArrow = false;
};

}  // namespace

TEST_CASE("An attribute adds up table, upgrades, buffs, terrain and level") {
    EditorDataVariable map = TestGame::Plain();
    map.DataMap[{5, 5}].Tile.TileType = TILE_TYPE::Hill;
    TestGame game(map);
    BaseUnit& unit = game.Place("Warrior", {5, 5});
    unit.SetLevelExp(3, 180);
    for (const GAME_ATTRIBUTE attribute : {Attack, RateDamageSend, AttackRangeMax}) {
        unit.AddAttribute(attribute, 10, LASTING);
        unit.AddAttribute(attribute, 100, MODIFIER);
    }

    CHECK(unit.GetAttribute(Attack) == TableValue("Warrior", Attack) + 116);
    CHECK(unit.GetAttribute(Attack, ATTRIBUTE_READ::Unmodified) == TableValue("Warrior", Attack) + 16);
    CHECK(unit.GetAttribute(RateDamageSend) == 125);
    CHECK(unit.GetAttribute(RateDamageSend, ATTRIBUTE_READ::Lasting) == 10);
    CHECK(unit.GetAttribute(RateDamageSend, ATTRIBUTE_READ::Situation) == 115);
    CHECK(unit.GetAttribute(RateDamageSend, ATTRIBUTE_READ::Modifiers) == 100);
    CHECK(unit.GetAttribute(AttackRangeMax) == 1);
}

TEST_CASE("Losing maximum health never kills, and gaining it never revives") {
    TestGame game;
    BaseUnit& unit = game.Place("Warrior", {5, 5});
    unit.SetHealth(30);
    unit.AddAttribute(Health, -50, MODIFIER);
    CHECK(unit.GetCurrentHealth() == 1);

    unit.AddHealth(-50);
    unit.AddAttribute(Health, 50, MODIFIER);
    CHECK_FALSE(unit.IsExist());
}

TEST_CASE("Levels come one at a time and end at the map's highest") {
    EditorDataVariable map = TestGame::Plain();
    map.DataSetting.AdvanceSet.MaxLevel = 2;
    TestGame game(map);
    BaseUnit& unit = game.Place("Warrior", {5, 5});

    CHECK(unit.AddExp(20'000'000));
    CHECK(unit.DataVariable().Level == 1);
    CHECK(unit.GetCurrentHealth() == TableValue("Warrior", Health) + 5);
    CHECK(unit.AddExp(0));
    CHECK_FALSE(unit.AddExp(0));

    const BaseUnit& veteran = game.Map().InitUnit({6, 6}, {.UnitType = "Warrior", .Level = 9});
    CHECK(veteran.DataVariable().Level == 2);
    CHECK(veteran.DataVariable().Exp == 100);
}

TEST_CASE("A buff given again merges with the one that is there") {
    struct Case {
        UnitGameBuff Given;
        std::optional<UnitGameBuff> Result;
    };
    constexpr BUFF_TYPE FLOWER = BUFF_TYPE::Flower;  // 3 turns, 5 stacks of 20 critical damage
    const Case cases[] = {
        {{FLOWER, 1, 0, 9, 9}, UnitGameBuff{FLOWER, 1, 1, 3, 5}},
        {{FLOWER, 0, 4, 0, -1}, UnitGameBuff{FLOWER, 0, 4, 2, 1}},
        {{FLOWER, 0, 0, 3, -2}, {}},
        {{FLOWER, 0, 0, -2, 1}, {}},
    };
    TestGame game;
    int column = 0;
    for (const Case& test : cases) {
        BaseUnit& unit = game.Place("Warrior", {5, column++});
        unit.AddBuff({FLOWER, 0, 1, 2, 2});
        unit.AddBuff(test.Given);
        CHECK(unit.GetBuff(FLOWER) == test.Result);
        CHECK(unit.GetAttribute(RateCritDamage, ATTRIBUTE_READ::Modifiers) ==
              (test.Result ? test.Result->Stack * 20 : 0));
    }
}

TEST_CASE("A unit is slowed and stunned exactly while it is not unstoppable") {
    TestGame game;
    BaseUnit& unit = game.Place("Warrior", {5, 5});
    const int speed = unit.GetAttribute(MovePoint);
    game.GiveBuff(unit, BUFF_TYPE::ElementAttackAir);
    game.GiveBuff(unit, BUFF_TYPE::Stun);
    CHECK(unit.GetAttribute(MovePoint) == speed - 4);
    CHECK(unit.GetEffectList() == std::vector{BUFF_EFFECT::Stun, BUFF_EFFECT::MoveDown});
    CHECK_FALSE(unit.CanUse());

    game.GiveBuff(unit, BUFF_TYPE::Unstoppable);
    CHECK(unit.GetAttribute(MovePoint) == speed);
    CHECK(unit.GetEffectList().empty());
    CHECK(unit.CanUse());

    unit.CleanAllBuff();
    CHECK(unit.BuffList().size() == 1);
    unit.RemoveBuffByType(BUFF_TYPE::Unstoppable);
    CHECK(unit.GetAttribute(MovePoint) == speed);
}

TEST_CASE("A unit that bleeds to death stays dead while its other buffs run out") {
    TestGame game;
    BaseUnit& unit = game.Place("Warrior", {5, 5});
    unit.AddBuff({BUFF_TYPE::WizardDrug_1, 1, 0, 1, 1});
    unit.AddBuff({BUFF_TYPE::Hamstring, 1, 0, 1, 1});
    unit.SetHealth(1);

    game.PlayUntilTurnOf(0);
    CHECK_FALSE(unit.IsExist());
    CHECK_FALSE(game.Map().IsOnMap(unit));
}

TEST_CASE("A set gives its bonus once, also after loading") {
    TestGame game;
    BaseUnit& hero = game.Place("King", {5, 5});
    const int id = hero.Id();
    hero.SetItem(0, "NobeSword");
    hero.SetItem(2, "NobeArmor");
    const int incomplete = hero.GetAttribute(RateDamageSend);
    hero.SetItem(4, "NobeRing");
    const int complete = hero.GetAttribute(RateDamageSend);
    CHECK(complete >= incomplete + 20);
    hero.SetItem(1, "NobeSword");
    CHECK(hero.GetAttribute(RateDamageSend) == complete);

    game.SaveAndLoad();
    BaseUnit& loaded = *game.Map().GetUnitById(id);
    CHECK(loaded.GetAttribute(RateDamageSend) == complete);
    loaded.SetItem(0, "");
    CHECK(loaded.GetAttribute(RateDamageSend) == complete);
    loaded.SetItem(4, "");
    CHECK(loaded.GetAttribute(RateDamageSend) == incomplete);
}

TEST_CASE("A hero who changes sides swaps the upgrades and keeps wounds, items and board") {
    TestGame game;
    ManagerUnitData::Instance().AddAttribute(0, "King", Attack, 7);
    ManagerUnitData::Instance().AddAttribute(1, "AllUnit", Attack, 50);
    BaseUnit& hero = game.Place("King", {5, 5});
    hero.SetItem(0, "KingSword");
    hero.SetItem(2, "VampireCloak");
    game.GiveBuff(hero, BUFF_TYPE::DarknessPower);
    for (int slot = 0; slot < HERO_BOARD_SLOTS; ++slot) hero.AddUpgradeHero(slot);
    hero.SetHealth(40);
    hero.AddMorale(-30);
    const UnitDataVariable before = hero.DataVariable();
    const int attack = hero.GetAttribute(Attack, ATTRIBUTE_READ::Stored);

    hero.ChangeColor(PLAYER_COLOR::Red, true);
    CHECK(hero.GetAttribute(Attack, ATTRIBUTE_READ::Stored) == attack - 7 + 50);
    CHECK(hero.GetCurrentHealth() == 40);
    CHECK(hero.GetCurrentMorale() == hero.GetAttribute(Morale));
    CHECK(std::ranges::is_permutation(hero.DataVariable().SpellPassiveList, before.SpellPassiveList));
    CHECK(std::ranges::is_permutation(hero.DataVariable().SpellAttributeList, before.SpellAttributeList));
    CHECK(hero.CheckSpell(SPELL_AURA::KingSword));
    CHECK(Breaches(game) == "");
}

TEST_CASE("A fallen hero rests and returns with level and items") {
    TestGame game;
    BaseUnit& hero = game.Place("King", {5, 5});
    hero.SetLevelExp(7, 700);
    hero.SetItem(0, "Sword1");
    CHECK_FALSE(HelperUnit::IsHeroAvailable("King", 0));
    game.Map().RemoveUnit(hero);
    hero.OnMapObjectEvent(GAME_MAP_OBJECT_EVENT::Dead);

    game.PlayUntilTurnOf(0);
    CHECK_FALSE(HelperUnit::IsHeroAvailable("King", 0));
    game.PlayUntilTurnOf(0);
    CHECK(HelperUnit::IsHeroAvailable("King", 0));

    const BaseUnit& again = game.Place("King", {5, 5});
    CHECK(again.Id() == hero.Id());
    CHECK(HelperUnit::GetRemainUpgradeExpPoint(again) == 7);
    CHECK(again.ItemArray()[0].value().ItemType == "Sword1");
}

TEST_CASE("A hero who has changed sides falls for its old owner, and leaves the new owner's own one be") {
    TestGame game;
    BaseUnit& deserter = game.Place("King", {5, 5});
    const BaseUnit& own = game.Place("King", {5, 7}, 1);
    deserter.SetLevelExp(7, 700);
    deserter.ChangeColor(PLAYER_COLOR::Red, true);
    game.Map().RemoveUnit(deserter);
    deserter.OnMapObjectEvent(GAME_MAP_OBJECT_EVENT::Dead);

    const GameHeroData& fallen = *game.Player(0).GetHeroData("King");
    CHECK(fallen.IsDead);
    CHECK(fallen.Level == 7);
    const GameHeroData& living = *game.Player(1).GetHeroData("King");
    CHECK(living.Id == own.Id());
    CHECK_FALSE(living.IsDead);
}

TEST_CASE("The fall of a story's hero loses the game before anything is saved") {
    TestGame game;
    BaseUnit& hero = game.Place("King", {5, 5});
    hero.AddSpell(SPELL_PASSIVE::ChosenOne);
    game.Map().RemoveUnit(hero);
    hero.OnMapObjectEvent(GAME_MAP_OBJECT_EVENT::Dead);

    bool wasDecided = false;
    GameManagerAnimation::Instance().WhenSettled([&] { wasDecided = game.Control().IsDecided(); });
    game.Settle();
    CHECK(wasDecided);
}

TEST_CASE("A promotion trades the items for a bonus that a save keeps") {
    TestGame game;
    BaseUnit& unit = game.Place("Warrior", {5, 5});
    unit.SetItem(0, "Sword1");
    game.Player(0).CreateHeroData("Warrior", unit.Id(), 0);
    unit.UpgradeToHero();

    CHECK(unit.GetAttribute(Attack) == TableValue("Warrior", Attack) + 30);
    CHECK(HelperUnit::IsHero("Warrior", 0));
    CHECK_FALSE(HelperUnit::IsHero("Warrior", 1));
    CHECK(Breaches(game) == "");
}

TEST_CASE("Only the items that a unit lacks of its preset cost hammer") {
    TestGame game;
    BaseUnit& unit = game.Place("Warrior", {5, 5});
    BasePlayerObject& player = game.Player(0);
    player.AddItem("Sword1");
    player.AddItem("Boots");
    CHECK(player.ListItem().front() == "Boots");
    player.UpgradeUnitItemAdd("Warrior", 0, "Sword1");
    player.UpgradeUnitItemAdd("Warrior", 2, "Boots");
    unit.SetItem(4, "Boots");

    CHECK(ManagerItem::Instance().GetItemAddPriceForUnit(0, "Warrior") == 2 * (5 + 10));
    CHECK(ManagerItem::Instance().GetPriceForUpgradeUnitItem(unit) == 2 * 5);
    CHECK(player.ListItem().empty());
    player.UpgradeUnitItemRemoveAll("Warrior");
    CHECK(player.ListItem().size() == 2);
}

TEST_CASE("A garrison wakes only for an enemy that it can see and that does not wander") {
    TestGame game;
    BaseUnit& guard = game.Place("Warrior", {5, 5});
    BaseUnit& enemy = game.Place("Warrior", {5, 7}, 1);
    const auto wakes = [&] {
        guard.SetAIState(UNIT_AI_STATE::Garrison);
        HelperUnit::CheckAllHumanGarrison(0);
        return guard.AIState() == UNIT_AI_STATE::None;
    };
    CHECK(wakes());
    enemy.SetAIState(UNIT_AI_STATE::Wander);
    CHECK_FALSE(wakes());
    enemy.SetAIState(UNIT_AI_STATE::None);
    game.GiveBuff(enemy, BUFF_TYPE::Assassinate);
    CHECK_FALSE(wakes());
}

TEST_CASE("A cannon threatens, and wakes for, whatever it could fire at this turn") {
    const TestGame game;
    BaseUnit& cannon = game.Place("Cannon", {5, 5}, 1);
    BaseUnit& target = game.Place("Warrior", {5, 6});
    for (const int column : {6, 7, 8, 9}) {
        CAPTURE(column);
        game.Map().MoveUnit(target, {5, column});
        game.Control().Stage.SelectTarget(cannon);
        CHECK(game.Map().HighLight().GetHighLight({5, column}) == MAP_HIGHLIGHT_COLOR::Red);

        cannon.SetAIState(UNIT_AI_STATE::Garrison);
        HelperUnit::CheckAllHumanGarrison(1);
        CHECK(cannon.AIState() == UNIT_AI_STATE::None);
    }
}

TEST_CASE("A tank threatens what it can shoot at from a standstill, or after a walk, whatever it did last") {
    const TestGame game;
    BaseUnit& tank = game.Place("Tank", {5, 3}, 1);
    const int slowed = 2 - tank.GetAttribute(GAME_ATTRIBUTE::MovePoint);
    tank.AddAttribute(GAME_ATTRIBUTE::MovePoint, slowed, ATTRIBUTE_CHANNEL::Lasting);
    for (const float walked : {0.f, 2.f}) {
        CAPTURE(walked);
        tank.UseMovePoint(walked);
        game.Control().Stage.UnSelectTarget();
        game.Control().Stage.SelectTarget(tank);
        CHECK(game.Map().HighLight().GetHighLight({5, 7}) == MAP_HIGHLIGHT_COLOR::Red);
        CHECK_FALSE(game.Map().HighLight().GetHighLight({5, 8}));
    }
}

TEST_CASE("A figure shows the moment it is handed, and nothing of an invisible stranger") {
    TestGame game;
    BaseUnit& unit = game.Place("Warrior", {5, 5}, TestGame::NATURE);
    Watcher screen;
    const std::optional<MapObjectDisplayInfo> unhurt = unit.GetDisplayInfo();
    unit.SetHealth(10);
    game.GiveBuff(unit, BUFF_TYPE::Stun);

    unit.UpdateDisplay(unhurt);
    CHECK(screen.Bar.Current == screen.Bar.Max);
    CHECK(screen.Tint == MAIN_IMAGE_COLOR::Normal);
    unit.UpdateDisplay();
    CHECK(screen.Bar.Current == 10);
    CHECK(screen.Tint == MAIN_IMAGE_COLOR::Stun);

    game.GiveBuff(unit, BUFF_TYPE::Assassinate);
    unit.UpdateDisplay();
    CHECK_FALSE(screen.Tint);
    unit.RemoveSelf();
    unit.UpdateDisplay(unhurt);
    CHECK_FALSE(screen.Tint);
}

TEST_CASE("Of two persons, only the one at the screen sees who has points to spend") {
    TestGame game;
    BaseUnit& hero = game.Place("King", {5, 5}, 1);
    hero.AddAdditionalUpgradePoint(1);
    Watcher screen;
    hero.UpdateDisplay();
    CHECK_FALSE(screen.HasArrow);
    game.EndTurn();
    hero.UpdateDisplay();
    CHECK(screen.HasArrow);
}

TEST_CASE("The invariants notice a dead unit, a stray unit and a bonus that a save would lose") {
    TestGame game;
    BaseUnit& unit = game.Place("Warrior", {5, 5});
    REQUIRE(Breaches(game) == "");

    SUBCASE("dead") { unit.SetHealth(0); }
    SUBCASE("stray") { unit.SetRowCol({5, 6}); }
    SUBCASE("bonus of a unit") { unit.AddAttribute(Attack, 1, LASTING); }
    SUBCASE("bonus of a player") { game.Player(0).AddAttribute(GlobalRateGold, 1, MODIFIER); }
    SUBCASE("bonus of a city") { game.Castle(0).AddAttribute(Gold, 1, LASTING); }
    CHECK(Breaches(game) != "");
}

TEST_CASE("Every unit type, buff and item loads as it stood, and comes off without a trace") {
    TestGame game;
    for (const auto& [unitType, row] : ConfigUnit::Instance().GetDicUnit()) {
        BaseUnit& unit = game.Place(unitType, {5, 5});
        unit.AddAttribute(SpellLevel, 3, LASTING);
        unit.AddAttribute(SpellLevel, -3, LASTING);
        CHECK(Breaches(game) == "");
        game.Map().RemoveUnit(unit);
    }

    BaseUnit& hero = game.Place("King", {5, 5});
    for (const SPELL_ATTRIBUTE spell : EnumValues<SPELL_ATTRIBUTE>()) hero.AddSpell(spell);
    const AttributeTable bare = hero.AllAttribute();
    for (const BUFF_TYPE buff : EnumValues<BUFF_TYPE>()) game.GiveBuff(hero, buff, 2, 3);
    int slot = 0;
    for (const auto& [itemType, row] : ConfigItem::Instance().GetDicItem()) {
        hero.SetItem(slot++ % UNIT_ITEM_SLOTS, itemType);
        if (slot % UNIT_ITEM_SLOTS == 0) CHECK(Breaches(game) == "");
    }

    for (slot = 0; slot < UNIT_ITEM_SLOTS; ++slot) hero.SetItem(slot, "");
    for (const BUFF_TYPE buff : EnumValues<BUFF_TYPE>()) hero.RemoveBuffByType(buff);
    CHECK(hero.AllAttribute() == bare);
}
