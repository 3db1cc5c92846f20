// The skills and magics that move, summon, spend or change hands, worked out by hand. In the Arena a plain blow
// deals 60.

#include <doctest/doctest.h>

#include <functional>
#include <set>

#include "Arena.h"
#include "game/PlayScreen.h"
#include "objects/BaseElement.h"
#include "spells/ManagerSpellMagic.h"
#include "spells/framework/SpellHelpers.h"
#include "spells/framework/Summon.h"

using enum SPELL_ACTIVE;

namespace {

const BaseSpellMagic& Magic(SPELL_MAGIC id) { return ManagerSpellMagic::Instance().GetSpell(id); }

void Bury(const TestGame& game, RowCol cell, const std::string& unitType) {
    ElementDataMapCreate tomb{ELEMENT_TYPE::Tomb};
    tomb.DicData["UNIT"] = unitType;
    game.Map().InitElement(cell, tomb);
}

}  // namespace

TEST_CASE("Every skill and every magic has its class") {
    for (const SPELL_ACTIVE id : EnumValues<SPELL_ACTIVE>())
        CHECK_MESSAGE(ManagerSpellActive::Instance().Has(id), EnumName(id));
    for (const SPELL_MAGIC id : EnumValues<SPELL_MAGIC>())
        CHECK_MESSAGE(ManagerSpellMagic::Instance().Has(id) == (id != SPELL_MAGIC::Test), EnumName(id));
}

TEST_CASE("A pulled unit crashes into whoever stands between") {
    Arena game;
    BaseUnit& caster = game.Place("Warrior", {5, 2});
    BaseUnit& between = game.Place("Warrior", {5, 3});
    BaseUnit& target = game.Place("Warrior", {5, 5}, 1);
    CHECK(game.HealthChanges(caster, WindDraw, RowCol{5, 5}) == std::vector{-110, -50});

    game.Order(caster, WindDraw, RowCol{5, 5});
    CHECK(target.GetRowCol() == RowCol{5, 4});
    CHECK(between.GetCurrentHealth() < 200);
}

TEST_CASE("A brutal charge stops before its target and throws it back") {
    Arena game;
    BaseUnit& caster = game.Place("Warrior", {5, 2});
    BaseUnit& target = game.Place("Warrior", {5, 5}, 1);
    game.Order(caster, BrutalCharge, RowCol{5, 5});
    CHECK(caster.GetRowCol() == RowCol{5, 4});
    CHECK(target.GetRowCol() == RowCol{5, 7});
    CHECK(caster.GetCurrentHealth() == 200);
}

TEST_CASE("A push bomb throws even its caster outwards, but not the unit in its centre") {
    Arena game;
    BaseUnit& caster = game.Place("Archer", {5, 4});
    BaseUnit& centre = game.Place("Warrior", {5, 5}, 1);
    game.Order(caster, PushBomb, RowCol{5, 5});
    CHECK(caster.GetRowCol() == RowCol{5, 3});
    CHECK(caster.GetCurrentHealth() < 200);
    CHECK(centre.GetRowCol() == RowCol{5, 5});
}

TEST_CASE("The airship holds one shell, and firing it sets seven cells alight") {
    Arena game;
    BaseUnit& ship = game.Place("Archer", {5, 3});
    game.Place("Warrior", {5, 5}, 1);
    game.GiveBuff(ship, BUFF_TYPE::ShellSingle);
    CHECK_FALSE(game.Spell(FireShellAoe).GetSpellCanBeUse(ship));

    game.Order(ship, LoadShellAoe);
    CHECK_FALSE(ship.CheckBuff(BUFF_TYPE::ShellSingle));
    game.PlayUntilTurnOf(0);
    REQUIRE(game.Spell(FireShellAoe).GetSpellCanBeUse(ship));
    game.Order(ship, FireShellAoe, RowCol{5, 5});
    CHECK_FALSE(ship.CheckBuff(BUFF_TYPE::ShellAoe));
    CHECK(game.Map().AllElement().size() == 7);

    game.Cast(0, SPELL_MAGIC::Oil, {5, 5});
    CHECK(game.Map().AllElement().size() == 7);
    CHECK(game.Map().GetElementByType({5, 6}, ELEMENT_TYPE::Fire_2));
}

TEST_CASE("Each bullet of a volley hits another enemy, not always the same ones") {
    std::set<int> everHit;
    for (int seed = 1; seed <= 6; ++seed) {
        Arena game;
        BaseUnit& cowboy = game.Place("Archer", {5, 5});
        for (const int col : {3, 4, 6, 7}) game.Place("Warrior", {5, col}, 1);
        game.GiveBuff(cowboy, BUFF_TYPE::CowboyBullet, 2);
        Random::Current() = Random(seed);
        game.Order(cowboy, RevolverAoe);

        int hurt = 0;
        for (const BaseUnit* enemy : game.Map().GetPlayerUnitList(1)) {
            if (enemy->GetCurrentHealth() == 200) continue;
            everHit.insert(enemy->GetRowCol().Col);
            ++hurt;
        }
        CHECK(hurt == 2);
        CHECK_FALSE(cowboy.CheckBuff(BUFF_TYPE::CowboyBullet));
    }
    CHECK(everHit.size() > 2);
}

TEST_CASE("A ghost gives itself up for an enemy at 70 percent or less") {
    Arena game;
    BaseUnit& ghost = game.Place("Warrior", {5, 5});
    BaseUnit& enemy = game.Place("Warrior", {5, 6}, 1);
    enemy.SetHealth(142);
    CHECK_FALSE(game.Spell(TakeOver).GetTargetSingle(ghost, RowCol{5, 6}));
    enemy.SetHealth(140);
    REQUIRE(game.Spell(TakeOver).GetTargetSingle(ghost, RowCol{5, 6}));

    game.Order(ghost, TakeOver, RowCol{5, 6});
    CHECK(game.Map().GetPlayerUnitList(0) == std::vector{&enemy});
    CHECK(enemy.GetCurrentHealth() == 140);
    CHECK_FALSE(enemy.CanUse());
}

TEST_CASE("An owl's trick lets a spent friend act again") {
    Arena game;
    BaseUnit& owl = game.Place("Archer", {5, 5});
    BaseUnit& spent = game.Place("Warrior", {5, 6});
    game.Place("Warrior", {5, 7}, 1);
    game.Order(spent, Attack, RowCol{5, 7});
    REQUIRE_FALSE(spent.CanUse());
    game.Order(owl, TimeTrick, RowCol{5, 6});
    CHECK(spent.CanUse());
    CHECK(spent.GetCurrentAttackTime() == 1);
}

TEST_CASE("A time dragon frees the enemies within three cells of its lag, and grows by as many") {
    Arena game;
    BaseUnit& dragon = game.Place("Warrior", {5, 2});
    game.Place("Warrior", {5, 3}, 1);
    for (const int col : {4, 5, 6}) game.GiveBuff(game.Place("Warrior", {5, col}, 1), BUFF_TYPE::DragonTimeAttack);
    game.Order(dragon, TimeControl);
    for (const int col : {4, 5, 6})
        CHECK(game.Map().GetUnitInRowCol({5, col})->CheckBuff(BUFF_TYPE::DragonTimeAttack) == (col == 6));
    CHECK(dragon.GetBuffStackForBuff(BUFF_TYPE::DragonTimeControl) == 2);
}

TEST_CASE("Only the Undead rise as themselves; a skeleton rises from any free tomb") {
    Arena game;
    Bury(game, {5, 5}, "Warrior");
    Bury(game, {5, 6}, "Spectre");
    Bury(game, {5, 4}, "Spectre");
    game.Place("Warrior", {5, 4}, 1);
    CHECK(Magic(SPELL_MAGIC::RiseUndead).GetSpellTargetTileForAI(0) == std::vector{RowCol{5, 6}});

    game.Cast(0, SPELL_MAGIC::RiseUndead, {5, 6});
    game.Cast(0, SPELL_MAGIC::BigRise, {5, 5});
    const std::vector<BaseUnit*> risen = game.Map().GetPlayerUnitList(0);
    REQUIRE(risen.size() == 2);
    CHECK(risen[0]->Info().UnitType == "Spectre");
    CHECK(risen[1]->Info().UnitType == "SkeletonWarrior");
    CHECK_FALSE(risen[1]->CanUse());
    CHECK(game.Map().AllElement().size() == 1);
}

TEST_CASE("Mana is for tombs and castles that make something of it") {
    EditorDataVariable map = TestGame::Plain();
    map.DataMap[RowCol{5, 6}].Tile.TileType = TILE_TYPE::WaterDeep;
    map.DataSetting.ListPlayerSetting[1].Team = 0;
    const Arena game(map);
    const auto mayCast = [](SPELL_MAGIC id, RowCol cell) { return Magic(id).IsRightTarget(0, cell); };

    Bury(game, {5, 6}, "SkeletonWarrior");
    CHECK_FALSE(mayCast(SPELL_MAGIC::BigRise, {5, 5}));
    Bury(game, {5, 4}, "SkeletonWarrior");
    CHECK(mayCast(SPELL_MAGIC::BigRise, {5, 5}));
    CHECK(Magic(SPELL_MAGIC::BigRise).GetSpellTargetTileForAI(0) == std::vector{RowCol{5, 4}});

    game.PlaceCity("MercenaryCamp", {8, 3}, 0);
    CHECK_FALSE(mayCast(SPELL_MAGIC::RepairCity, {8, 3}));
    BaseCity& castle = game.Castle(0);
    CHECK(mayCast(SPELL_MAGIC::RepairCity, castle.GetRowCol()));
    CHECK(mayCast(SPELL_MAGIC::RepairCity, game.Castle(1).GetRowCol()));  // an ally's
    while (castle.AddExp(1'000'000)) continue;
    CHECK_FALSE(mayCast(SPELL_MAGIC::RepairCity, castle.GetRowCol()));
    CHECK(Magic(SPELL_MAGIC::RepairCity).GetSpellTargetTileForAI(0).empty());
}

TEST_CASE("Nobody lands or appears inside walls that an enemy still holds") {
    constexpr RowCol CASTLE{0, 0}, CAMP{0, 1};
    EditorDataVariable map = TestGame::Plain();
    for (MapDataMapCreate& cell : map.DataMap) cell.Tile.TileType = TILE_TYPE::Mountain;
    map.DataMap[CAMP].Tile.TileType = TILE_TYPE::Land;
    const Arena game(map);
    BaseCity& camp = game.PlaceCity("MercenaryCamp", CAMP, 1);
    BaseUnit& hero = game.Place("King", {7, 7});
    const UnitDataMapCreate skeleton{.UnitType = "SkeletonWarrior", .Color = PLAYER_COLOR::Blue};

    std::function<void()> come;
    SUBCASE("by a transport") {
        come = [&] { game.Order(hero, Transport, CASTLE); };
    }
    SUBCASE("called by a summoner") {
        come = [&] { SummonAround(CASTLE, skeleton, 1); };
    }
    SUBCASE("risen from the dead") {
        come = [&] { RaiseUnit(hero, CAMP, skeleton, RISE_AFTER_KILL); };
    }
    come();
    CHECK_FALSE(game.Map().GetUnitInRowCol(CAMP));
    camp.AddHealth(-camp.GetCurrentHealth());
    come();
    CHECK(game.Map().GetUnitInRowCol(CAMP));
}

TEST_CASE("A contract's monster takes the place of the dead, even inside their own castle") {
    const TestGame game;
    const RowCol cell = game.Castle(0).GetRowCol();
    BaseUnit& signer = game.Place("Warrior", cell);
    signer.AddSpell(SPELL_PASSIVE::ChaosContract);
    game.Control().Action.RemoveUnit(signer);
    REQUIRE(game.Map().GetUnitInRowCol(cell));
    CHECK(game.Map().GetUnitInRowCol(cell)->PlayerIndex() == TestGame::NATURE);
}

TEST_CASE("The pool of death feeds on plague, and more so with its upgrade") {
    Arena game;
    game.GiveBuff(game.Place("Warrior", {5, 5}, 1), BUFF_TYPE::UndeadPlague, 5);
    const auto amount = [] {
        return Magic(SPELL_MAGIC::DeathPool).GetAttempt(0, {5, 5}).ListHealth.at(0).DamageConstant;
    };
    CHECK(amount() == 190);
    game.Player(0).AddMagicUpgrade(SPELL_MAGIC::DeathPool);
    CHECK(amount() == 210);
}

TEST_CASE("A castle's area holds three Dwarf buildings, and only a builder builds abroad") {
    EditorDataVariable map = TestGame::Plain();
    TestGame::AddCastle(map, {5, 5}, PLAYER_COLOR::Default);
    Arena game(map);
    const BaseSpellMagic& cannon = Magic(SPELL_MAGIC::DwarfCannon);
    game.Place("Warrior", {5, 4});
    CHECK(cannon.GetSpellTargetTileForAI(0).empty());

    game.Place("DwarfBuilder", {5, 6});
    for (int built = 0; built < 3; ++built) game.Cast(0, cannon.Id(), cannon.GetSpellTargetTileForAI(0).at(0));
    CHECK(cannon.GetSpellTargetTileForAI(0).empty());
}

TEST_CASE("Two elementals fuse where the caster stood, whichever of them casts") {
    Arena game;
    BaseUnit& air = game.Place("ElementAir", {5, 5});
    game.Place("ElementAir", {5, 4});
    game.Place("ElementFire", {5, 6});
    CHECK(game.Spell(ElementMix).GetSpellTargetTile(air, false, false) == std::vector{RowCol{5, 6}});

    game.Order(air, ElementMix, RowCol{5, 6});
    CHECK(game.Map().GetUnitInRowCol({5, 5})->Info().UnitType == "ElementFireAir");
    CHECK_FALSE(game.Map().GetUnitInRowCol({5, 6}));
}

TEST_CASE("Elementals whose end calls up monsters still fuse, on the nearest free cell") {
    for (const bool isPartnerCursed : {false, true}) {
        Arena game;
        BaseUnit& air = game.Place("ElementAir", {5, 5});
        BaseUnit& fire = game.Place("ElementFire", {5, 6});
        air.AddSpell(SPELL_PASSIVE::ChaosContract);
        if (isPartnerCursed) fire.AddSpell(SPELL_PASSIVE::ChaosContract);

        game.Order(air, ElementMix, RowCol{5, 6});
        const std::vector<BaseUnit*> own = game.Map().GetPlayerUnitList(0);
        REQUIRE(own.size() == 1);
        CHECK(own.front()->Info().UnitType == "ElementFireAir");
        CHECK(HelperMap::GetDistance(own.front()->GetRowCol(), {5, 5}) == 1);
        CHECK((own.front()->GetRowCol() == RowCol{5, 6}) == !isPartnerCursed);
    }
}

TEST_CASE("A rhinoceros' charge shows the effect with which its bearer hits") {
    struct Watcher : PlayScreen {
        Watcher() { SetCurrent(this); }
        ~Watcher() override { SetCurrent(nullptr); }
        void PlaySpellEffect(RowCol, const SpellAnimationSkeleton&) override { ++Effects; }
        int Effects = 0;
    };
    Arena game;
    BaseUnit& mage = game.Place("BigMage", {5, 3});
    game.Place("Warrior", {5, 4}, 1);
    mage.AddSpell(RhinocerosCharge);
    const Watcher screen;
    game.Order(mage, RhinocerosCharge, RowCol{5, 5});
    CHECK(mage.GetRowCol() == RowCol{5, 5});
    CHECK(screen.Effects == 1);
}

TEST_CASE("Skeletons rise around the gang that a chest among their tombs calls up") {
    EditorDataVariable map = TestGame::Plain();
    map.DataSetting.AdvanceSet.NoEventChest = false;
    const TestGame game(map);
    while (game.Control().Turn() < 40) game.PlayUntilTurnOf(0);

    bool isAmbushed = false;
    for (int attempt = 0; attempt < 20 && !isAmbushed; ++attempt) {
        for (BaseUnit* unit : std::vector(game.Map().Units())) game.Map().RemoveUnit(*unit);
        for (const RowCol cell : Disc({5, 5}, 1)) {
            Bury(game, cell, "SkeletonWarrior");
            game.Map().InitElement(cell, {ELEMENT_TYPE::Chest_1});
        }
        GameControlAction::Refresh();
        game.Cast(0, SPELL_MAGIC::BigRise, {5, 5});
        for (const BaseUnit* unit : game.Map().Units()) CHECK(game.Map().IsOnMap(*unit));
        isAmbushed = !game.Map().GetPlayerUnitList(TestGame::NATURE).empty();
    }
    CHECK(isAmbushed);
}

TEST_CASE("A gift of spells costs souls and its source, and replaces only what was given before") {
    Arena game;
    BaseUnit& conjurer = game.Place("Archer", {5, 5});
    BaseUnit& receiver = game.Place("Warrior", {5, 7});
    game.Place("SkeletonWarrior", {5, 4}).AddSpell(SPELL_PASSIVE::VirtualUnit);
    receiver.AddSpell(Blink);
    // A pick of the hero challenge, and half of another.
    for (const auto passive : {SPELL_PASSIVE::HeroWildAncient, SPELL_PASSIVE::AncientPower, SPELL_PASSIVE::WildAmbush})
        receiver.AddSpell(passive);
    const int price =
        2 * ConfigUnit::Instance().GetUnitConstantData("Warrior").GetAttribute(GAME_ATTRIBUTE::Population);
    game.GiveBuff(conjurer, BUFF_TYPE::MageCreatorSoul, price + 1);

    game.Order(conjurer, GiveUnitSpell, RowCol{5, 7});
    CHECK(receiver.CheckSpell(SkeletonHit));
    CHECK(receiver.CheckSpell(ShieldBash));
    CHECK_FALSE(receiver.CheckSpell(Blink));
    CHECK(receiver.CheckSpell(SPELL_PASSIVE::HeroWildAncient));
    CHECK(receiver.CheckSpell(SPELL_PASSIVE::AncientPower));
    CHECK_FALSE(receiver.CheckSpell(SPELL_PASSIVE::WildAmbush));
    CHECK_FALSE(game.Map().GetUnitInRowCol({5, 4}));
    CHECK(conjurer.GetBuffStackForBuff(BUFF_TYPE::MageCreatorSoul) == 1);
}
