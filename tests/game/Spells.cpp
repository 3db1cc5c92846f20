// What holds for every spell, of whatever family, and the registries that ask them.

#include <doctest/doctest.h>

#include "Arena.h"
#include "engine/base/Strings.h"
#include "objects/ConfigItem.h"
#include "objects/Invariants.h"
#include "spells/ManagerSpellAttribute.h"
#include "spells/ManagerSpellAura.h"
#include "spells/ManagerSpellMagic.h"
#include "spells/ManagerSpellPassive.h"
#include "spells/ManagerSpellPassiveCity.h"
#include "spells/ManagerSpellPassiveGlobal.h"

using enum GAME_ATTRIBUTE;

namespace {

std::string Breaches(const TestGame& game) { return Join(FindBrokenInvariants(game.Map()), "; "); }

constexpr RowCol CASTER{9, 9}, ENEMY{9, 10};

// Something for every spell: an enemy in the water and an enemy's castle beside the caster, and own land with cities in
// the top left corner.
EditorDataVariable CrowdedLand() {
    EditorDataVariable map = TestGame::Plain();
    TestGame::AddCastle(map, {10, 9}, PLAYER_COLOR::Red);
    map.DataMap[ENEMY].Tile.TileType = TILE_TYPE::WaterShallow;
    for (const auto& [cell, type] : {std::pair(RowCol{0, 1}, "Gold"), std::pair(RowCol{1, 0}, "Hammer")})
        map.DataMap[cell].City = CityDataMapCreate{.CityType = type, .Color = PLAYER_COLOR::Blue};
    return map;
}

// Friends and enemies around the caster's cell: wounded, frozen, sick, blessed, conjured, built, hidden or buried.
void PlaceCrowd(const Arena& game) {
    game.Place("DwarfBuilder", {1, 1});
    game.Place("DwarfHole", {7, 9}).AddSpell(SPELL_PASSIVE::WildAmbush);
    game.Place("ElementWater", {8, 10});
    BaseUnit& friendly = game.Place("Warrior", {9, 8});
    friendly.SetHealth(100);
    friendly.AddSpell(SPELL_PASSIVE::DwarfBuilding);
    friendly.AddSpell(SPELL_PASSIVE::VirtualUnit);

    game.GiveBuff(game.Place("Warrior", {11, 11}, 1), BUFF_TYPE::Test);
    game.Place("Archer", {8, 9}, 1);
    BaseUnit& enemy = game.Place("Warrior", ENEMY, 1);
    enemy.SetHealth(40);
    enemy.AddMorale(-50);
    for (const BUFF_TYPE buff : {BUFF_TYPE::Freeze, BUFF_TYPE::GivePower, BUFF_TYPE::AtkBleed, BUFF_TYPE::UndeadPlague,
                                 BUFF_TYPE::VampireAttack})
        game.GiveBuff(enemy, buff);

    game.Map().InitElement({10, 10}, {ELEMENT_TYPE::Tomb, PLAYER_COLOR::Red, {{"UNIT", "SkeletonWarrior"}}});
    game.Map().InitElement({5, 5}, {ELEMENT_TYPE::Fire_1});
}

}  // namespace

TEST_CASE("Numbers grow with the level, up to their limits") {
    CHECK(SpellNumber(50).At(10) == 50);
    CHECK(Scaled(100).At(1) == 104);
    CHECK(Scaled(50).At(10) == 75);
    CHECK(Linear(10, 5).UpToLevel(3).At(7) == 25);
    CHECK(ByLevel({60, 100, 140}).At(1) == 100);
    CHECK(ByLevel({60, 100, 140}).At(36) == 140);
    CHECK(ByLevel({60, 100, 140}).At(-1) == 60);

    const SpellNumber capped = Linear(0, 1).UpToMaxLevelOfGame();
    for (const int maxLevel : {15, 20}) {
        EditorDataVariable map = TestGame::Plain();
        map.DataSetting.AdvanceSet.MaxLevel = maxLevel;
        const TestGame game(map);
        CHECK(capped.At(36) == maxLevel);
    }
}

TEST_CASE("An id without a class does nothing and cannot be used") {
    Arena game;
    BaseUnit& unit = game.Place("Warrior", {5, 5});
    for (const int id : {-1, 0, 777, 1 << 30}) {
        CHECK_FALSE(game.Spell(static_cast<SPELL_ACTIVE>(id)).GetSpellCanBeUse(unit));
        CHECK_FALSE(ManagerSpellMagic::Instance().CanPlayerUseSpell(static_cast<SPELL_MAGIC>(id), 0));
        CHECK_FALSE(ManagerSpellAura::Instance().GetAttritbuteChange(static_cast<SPELL_AURA>(id), unit, 0, 0, Attack));
        unit.AddSpell(static_cast<SPELL_PASSIVE>(id));
        unit.AddSpell(static_cast<SPELL_ATTRIBUTE>(id));
    }
    CHECK(unit.GetAttribute(Attack) == 100);
}

TEST_CASE("Every skill can be forecast without a trace and used on whatever it offers") {
    for (const BaseSpellActive* spell : ManagerSpellActive::Instance().GetDicSpell()) {
        CAPTURE(EnumName(spell->Id()));
        const Arena game(CrowdedLand());
        PlaceCrowd(game);
        BaseUnit& caster = game.Place(spell->Id() == SPELL_ACTIVE::ElementMix ? "ElementFire" : "Archer", CASTER);
        caster.SetHealth(100);
        game.GiveBuff(caster, BUFF_TYPE::MageCreatorSoul, 20);
        if (spell->Id() == SPELL_ACTIVE::Capture) game.PlaceCity("Town", CASTER);
        if (spell->Id() == SPELL_ACTIVE::DwarfHole) game.Map().GetUnitInRowCol({7, 9})->AddSpell(spell->Id());

        std::vector<Aim> aims{std::nullopt};
        if (spell->GetIsNeedTarget()) {
            const std::vector<RowCol> cells = spell->SelectAction(caster);
            aims.assign(cells.begin(), cells.end());
        }
        const Random dice = Random::Current();
        for (const Aim aim : aims) game.Forecast(caster, spell->Id(), aim);
        CHECK(Random::Current() == dice);

        CHECK_FALSE(aims.empty());
        if (aims.empty()) continue;
        game.Order(caster, spell->Id(), aims.front());
        CHECK(Breaches(game) == "");
    }
}

TEST_CASE("Every magic can be cast on what it offers, at its price") {
    const ManagerSpellMagic& magics = ManagerSpellMagic::Instance();
    EditorDataVariable map = CrowdedLand();
    map.DataSetting.CityTable.emplace(ConfigCity::Instance().GetDicCity()).at("Castle").DicAttribute[Mana] = 1000;
    for (const BaseSpellMagic* magic : magics.GetDicSpell()) {
        CAPTURE(EnumName(magic->Id()));
        const Arena game(map);
        PlaceCrowd(game);
        game.Player(0).AddResource(GAME_RESOURCE::Mana, 500);
        const int mana = game.Player(0).GetResource(GAME_RESOURCE::Mana);

        magic->SelectAction(0);
        std::vector<RowCol> cells = magic->GetSpellTargetTileForAI(0);
        if (magic->Info().TargetType == SPELL_TARGET_TYPE::TileAll) cells.push_back(CASTER);
        CHECK_FALSE(cells.empty());
        if (cells.empty()) continue;
        CHECK(magic->IsRightTarget(0, cells.front()));
        game.Cast(0, magic->Id(), cells.front());
        const int yield = magic->Id() == SPELL_MAGIC::Devour ? magic->GetNumber(2, 0) : 0;
        CHECK(game.Player(0).GetResource(GAME_RESOURCE::Mana) == mana - magic->Info().ManaCost + yield);
        CHECK(game.Player(0).GetMagicCoolDown(magic->Id()) == magic->Info().CoolDown);
        CHECK(Breaches(game) == "");
    }
}

TEST_CASE("Every passive bears every question, about units, cities and nobody, and every event") {
    using TRIGGER = SPELL_PASSIVE_TRIGGER_ATTEMPT;
    const ManagerSpellPassive& passives = ManagerSpellPassive::Instance();
    for (const BaseSpellPassive* passive : passives.GetDicSpell()) {
        CAPTURE(EnumName(passive->Id()));
        Arena game;
        PlaceCrowd(game);
        BaseUnit& carrier = game.Place("Archer", {9, 9});
        BaseUnit& enemy = *game.Map().GetUnitInRowCol({9, 10});
        carrier.AddSpell(passive->Id());
        const Random dice = Random::Current();

        for (const GAME_ATTRIBUTE attribute : EnumValues<GAME_ATTRIBUTE>()) carrier.GetAttribute(attribute);
        for (const SPELL_ACTIVE spell : {SPELL_ACTIVE::Attack, SPELL_ACTIVE::Heal, SPELL_ACTIVE::Swipe}) {
            for (const Aim aim : {Aim{}, Aim{{9, 8}}, Aim{{9, 10}}, Aim{{8, 9}}, Aim{{11, 11}}}) {
                game.Forecast(carrier, spell, aim);
                game.Spell(spell).GetAllEffectedObject(carrier, aim);
            }
        }
        const ObjectList self{&carrier};
        for (const TRIGGER trigger : {TRIGGER::Attacked, TRIGGER::Killed}) {
            passives.OnTriggerAttempt(carrier, trigger, {enemy, &carrier, self, SPELL_ACTIVE::Attack});
        }
        for (const BaseMapObject* producer : ObjectList{&enemy, &game.Player(1), nullptr}) {
            for (const ATTEMPT_HEALTH_TYPE type : EnumValues<ATTEMPT_HEALTH_TYPE>()) {
                passives.OnTriggerDamageFix(carrier, false,
                                            {.HealthType = type, .Producer = producer, .Consumer = &carrier});
            }
        }
        CHECK(Random::Current() == dice);

        game.Order(carrier, SPELL_ACTIVE::Attack, enemy.GetRowCol());
        game.PlayUntilTurnOf(1);
        carrier.SetHealth(1);
        if (BaseUnit* archer = game.Map().GetUnitInRowCol({8, 9}))
            game.Order(*archer, SPELL_ACTIVE::Attack, carrier.GetRowCol());
        CHECK(Breaches(game) == "");
    }
}

TEST_CASE("Passives multiply their rates and add their attributes, unless they are silenced") {
    Arena game;
    BaseUnit& unit = game.Place("Warrior", {5, 4});
    game.Place("Warrior", {5, 5}, 1);
    unit.SetHealth(100);
    for (int copy = 0; copy < 2; ++copy) {
        unit.AddSpell(SPELL_PASSIVE::CannonAttackPlain);
        unit.AddSpell(SPELL_PASSIVE::LowHealthCrit);
    }
    CHECK(game.HealthChanges(unit, SPELL_ACTIVE::Attack, RowCol{5, 5}) == std::vector{-102});  // 60 x 1.3 x 1.3
    CHECK(unit.GetAttribute(RateCrit) == 88);

    const auto silence = std::ranges::find_if(EnumValues<BUFF_TYPE>(), [](BUFF_TYPE buff) {
        return ManagerBuff::Instance().GetInfo(buff).HasEffect(BUFF_EFFECT::SilencePassive);
    });
    game.GiveBuff(unit, *silence);
    CHECK(unit.GetAttribute(RateCrit) == 0);
}

TEST_CASE("Taking an attribute spell off leaves the unit as it was, impassable terrain included") {
    static constexpr auto ID = static_cast<SPELL_ATTRIBUTE>(777);
    struct Pathfinder final : BaseSpellAttribute {
        Pathfinder() : BaseSpellAttribute(ID) {}

        AttributeMap GetAttritbuteChange(const BaseUnit&, int) const override { return {{Attack, 7}}; }
        OrderedMap<TILE_TYPE, int> GetMoveCostChange(const BaseUnit&, int) const override {
            return {{TILE_TYPE::Forest, -1}, {TILE_TYPE::WaterDeep, -1}};
        }
        OrderedMap<TILE_TYPE, AttributeMap> GetTileAttributeChange(const BaseUnit&, int) const override {
            return {{TILE_TYPE::Land, {{Attack, 3}}}};
        }
    };
    ManagerSpellAttribute registry;
    registry.Add<Pathfinder>();
    Arena game;
    BaseUnit& unit = game.Place("Warrior", {5, 5});
    const float forest = unit.TileMoveCostTable()[TILE_TYPE::Forest];
    unit.AddSpell(ID);

    registry.OnAdd({ID}, unit);
    CHECK(unit.GetAttribute(Attack) == 110);
    CHECK(unit.TileMoveCostTable()[TILE_TYPE::Forest] == forest - 1);
    CHECK(unit.TileMoveCostTable()[TILE_TYPE::WaterDeep] == HelperMap::IMPASSABLE);

    registry.OnRemove({ID}, unit);
    CHECK(unit.GetAttribute(Attack) == 100);
    CHECK(unit.TileMoveCostTable()[TILE_TYPE::Forest] == forest);
    CHECK(unit.TileMoveCostTable()[TILE_TYPE::WaterDeep] == HelperMap::IMPASSABLE);
}

TEST_CASE("An aura's turn effect strikes only units that it works on, in their own turn") {
    static constexpr auto ID = static_cast<SPELL_AURA>(777);
    struct Thorns final : BaseSpellAura {
        Thorns() : BaseSpellAura({.SpellType = ID}) {}

        bool IsWorkOnUnit(const BaseUnit& unit, int team) const override { return unit.Team() != team; }
        ActionAttempt OnTriggerAttemptTurnStart(const BaseUnit& unit, int, int, RowCol) const override {
            return GetAttemptHealth(unit, ATTEMPT_HEALTH_TYPE::Damage, DAMAGE_TYPE::Holy, 10);
        }
    };
    ManagerSpellAura registry;
    registry.Add<Thorns>();
    Arena game;
    const auto isHurt = [&](RowCol cell, int owner, int auraTeam) {
        BaseUnit& unit = game.Place("Warrior", cell, owner);
        registry.OnTriggerTurnUnit(ID, unit, 0, auraTeam, cell, GAME_TURN_CHECK::Start);
        return unit.GetCurrentHealth() < 200;
    };
    CHECK(isHurt({5, 3}, 0, 1));
    CHECK_FALSE(isHurt({5, 5}, 0, 0));
    CHECK_FALSE(isHurt({5, 7}, 1, 0));
}

TEST_CASE("A castle's passives count its own cities, and their discounts multiply") {
    EditorDataVariable map = TestGame::Plain();
    const auto found = [&](RowCol cell, const char* type, PLAYER_COLOR color) {
        map.DataMap[cell].City = CityDataMapCreate{.CityType = type, .Color = color};
    };
    found({0, 1}, "Gold", PLAYER_COLOR::Blue);
    found({0, 2}, "Gold", PLAYER_COLOR::Red);
    found({1, 0}, "Town", PLAYER_COLOR::Blue);
    found({2, 0}, "Town", PLAYER_COLOR::Default);
    TestGame game(map);
    BaseCity& castle = game.Castle(0);
    castle.AddSpell(SPELL_PASSIVE_CITY::Bank, 1);
    for (const auto spell : {SPELL_PASSIVE_CITY::TownAddMana, SPELL_PASSIVE_CITY::TownReduceBuildingPrice,
                             SPELL_PASSIVE_CITY::ReducePriceItemMaker}) {
        castle.AddSpell(spell, 0);
    }

    const ManagerSpellPassiveCity& passives = ManagerSpellPassiveCity::Instance();
    CHECK(passives.OnTriggerGetAttribute(castle, RateGold) == 10 + 2 * castle.DataVariable().Level);
    CHECK(passives.OnTriggerGetAttribute(castle, Mana) == 2);
    CHECK(passives.OnTriggerPriceFixBuilding(castle, "ItemMaker", 1) == doctest::Approx(0.96 * 0.3));
}

TEST_CASE("A castle's passives grow with its level, its towns, its buildings and its peace, and reduce prices") {
    using enum SPELL_PASSIVE_CITY;
    EditorDataVariable map = TestGame::Plain();
    for (const auto& [cell, type, color] : {std::tuple{RowCol{0, 1}, "Town", PLAYER_COLOR::Blue},
                                            {RowCol{0, 2}, "Town", PLAYER_COLOR::Blue},
                                            {RowCol{1, 0}, "Town", PLAYER_COLOR::Blue},
                                            {RowCol{1, 1}, "OceanTown", PLAYER_COLOR::Blue},
                                            {RowCol{2, 0}, "Town", PLAYER_COLOR::Red},
                                            {RowCol{2, 1}, "Knowledge", PLAYER_COLOR::Blue}})
        map.DataMap[cell].City = CityDataMapCreate{.CityType = type, .Color = color};
    TestGame game(map);
    BaseCity& castle = game.Castle(0);
    while (castle.DataVariable().Level < 5) castle.AddExp(10);
    castle.OnAddBuilding("Wall", 1);
    castle.OnAddBuilding("WatchTower", 2);
    castle.OnMapObjectEvent(GAME_MAP_OBJECT_EVENT::Damaged, {});
    game.Place("Warrior", {2, 0}, 1);  // or the red town would join the castle
    for (int turn = 0; turn < 4; ++turn) game.PlayUntilTurnOf(0);
    REQUIRE(castle.DataVariable().Level == 5);

    struct Yield {
        SPELL_PASSIVE_CITY Passive;
        int Level;
        GAME_ATTRIBUTE Attribute;
        int More;
    };
    for (const auto& [passive, level, attribute, more] :
         {Yield{University, 2, RateKnowledge, 30},  // one school at 15, five levels at 3
          {Fortress, 2, RateDamageGet, -15},
          {Palace, 0, Hammer, 5},
          {BigCity, 1, Gold, 3},  // three towns, 2 for each pair
          {BigCity, 1, RateGold, 5},
          {MagicTower, 1, Mana, 12},  // the third pair of levels has begun
          {MagicTower, 1, ManaReg, 3},
          {TownAddMana, 0, Mana, 4},  // two pairs of towns, whoever holds them
          {TownAddMana, 0, ManaReg, 2},
          {BuildingAddGold, 0, RateGold, 14},
          {BuildingAddKnowledge, 0, RateKnowledge, 14},
          {BuildingAddHammer, 0, RateHammer, 14},
          {Factory, 2, RateHammer, 15},
          {CityNoAttackProduceUp, 0, RateHammer, 3}}) {
        CAPTURE(EnumName(passive));
        const int without = castle.GetAttribute(attribute);
        castle.AddSpell(passive, level);
        CHECK(castle.GetAttribute(attribute) - without == more);
        castle.RemoveSpell(passive);
    }

    struct Discount {
        SPELL_PASSIVE_CITY Passive;
        const char* Building;
        double New, Upgraded;
    };
    for (const auto& [passive, building, asNew, upgraded] :
         {Discount{FreeFirstBuilding, "Bank", 0, 1},
          {FreeFirstBuilding, "Market", 1, 1},
          {DiscountEarlyBuilding, "Market", 0.5, 1},
          {FreeRecruit, "Barrack", 0, 1},
          {FreeBuildingHammer, "WorkShop", 0.6, 0.6},
          {TownReduceBuildingPrice, "Bank", 0.84, 0.84}}) {  // the sea town counts too
        CAPTURE(EnumName(passive));
        castle.AddSpell(passive, 0);
        const ManagerSpellPassiveCity& passives = ManagerSpellPassiveCity::Instance();
        CHECK(passives.OnTriggerPriceFixBuilding(castle, building, 0) == doctest::Approx(asNew));
        CHECK(passives.OnTriggerPriceFixBuilding(castle, building, 1) == doctest::Approx(upgraded));
        castle.RemoveSpell(passive);
    }

    castle.AddSpell(ItemMaker, 2);
    for (int turn = 0; turn < 1000; ++turn) ManagerSpellPassiveCity::Instance().OnTriggerTurn(castle);
    const std::vector<std::string>& made = game.Player(0).ListItem();
    CHECK(std::abs(std::ssize(made) - 60) < 25);  // 6 in 100
    for (const std::string& item : made) CHECK(ConfigItem::Instance().GetItemConfig(item).Level == 2);
}

TEST_CASE("A production line gets cheaper with each of the player's units of the type, up to a limit") {
    TestGame game;
    game.Player(0).AddSpell(SPELL_PASSIVE_GLOBAL::ProductionLine);
    const auto factor = [] { return ManagerSpellPassiveGlobal::Instance().OnTriggerPriceFixUnit(0, "Archer"); };
    game.Place("Archer", {4, 0});
    game.Place("Archer", {4, 1}, 1);
    game.Place("Warrior", {4, 2});
    CHECK(factor() == doctest::Approx(0.95));

    for (int col = 0; col < 10; ++col) game.Place("Archer", {6, col});
    CHECK(factor() == doctest::Approx(0.6));
}

TEST_CASE("Knowledge makes recruits teach their buyer, and their gear cheaper") {
    TestGame game;
    BasePlayerObject& player = game.Player(0);
    player.AddSpell(SPELL_PASSIVE_GLOBAL::PurchaseUnitAddKnowledge);
    player.AddResource(GAME_RESOURCE::Gold, 1000);
    const int gold = player.GetResource(GAME_RESOURCE::Gold);
    const int knowledge = player.GetResource(GAME_RESOURCE::Knowledge);
    const auto places = HelperMap::GetUnitPurchaseTile("Warrior", 0);
    game.Control().Action.CreateUnit(places.at(0), "Warrior", PLAYER_COLOR::Blue);
    const int price = gold - player.GetResource(GAME_RESOURCE::Gold);
    REQUIRE(price > 0);
    CHECK(player.GetResource(GAME_RESOURCE::Knowledge) == knowledge + price * 3 / 10);

    for (int copy = 0; copy < 2; ++copy) player.AddSpell(SPELL_PASSIVE_GLOBAL::UnitHammerPrice);
    CHECK(ManagerSpellPassiveGlobal::Instance().OnTriggerPriceFixUnitHammer(0, "Warrior") == doctest::Approx(0.25));
}
