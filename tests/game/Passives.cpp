// The auras, lasting properties and passives whose flows are easy to get wrong.

#include <doctest/doctest.h>

#include "Arena.h"
#include "spells/ManagerSpellAttribute.h"
#include "spells/ManagerSpellAura.h"
#include "spells/ManagerSpellPassive.h"
#include "spells/framework/SpellHelpers.h"

using enum GAME_ATTRIBUTE;

namespace {

constexpr RowCol HERE{5, 4};
constexpr RowCol THERE{5, 5};

template <class Id>
BaseUnit& PlaceWith(const Arena& game, Id spell, RowCol cell, int player = 0) {
    BaseUnit& unit = game.Place("Warrior", cell, player);
    unit.AddSpell(spell);
    GameControlAction::Refresh();
    return unit;
}

void Kill(const Arena& game, BaseUnit& killer, RowCol cell) {
    game.Place("Warrior", cell, 1).SetHealth(1);
    game.Order(killer, SPELL_ACTIVE::Attack, cell);
}

}  // namespace

TEST_CASE("Every passive, aura and lasting property has its class") {
    CHECK(ManagerSpellPassive::Instance().GetDicSpell().size() == EnumValues<SPELL_PASSIVE>().size());
    CHECK(ManagerSpellAttribute::Instance().GetDicSpell().size() == EnumValues<SPELL_ATTRIBUTE>().size());
    CHECK(ManagerSpellAura::Instance().GetDicSpell().size() == EnumValues<SPELL_AURA>().size() - 1);  // Swirl
}

TEST_CASE("Of a team's auras of one kind the highest counts, once, and a new level counts without a move") {
    Arena game;
    const BaseUnit& soldier = game.Place("Warrior", HERE);
    PlaceWith(game, SPELL_AURA::AuraLeader, {5, 3});
    BaseUnit& second = PlaceWith(game, SPELL_AURA::AuraLeader, THERE);
    PlaceWith(game, SPELL_AURA::AuraLeader, {5, 6}, 1);
    CHECK(soldier.GetAttribute(RateDamageSend) == 15);

    second.AddAttribute(SpellLevel, 3, ATTRIBUTE_CHANNEL::Lasting);
    GameControlAction::Refresh();
    CHECK(soldier.GetAttribute(RateDamageSend) == 17);
}

TEST_CASE("A fire burns at its victim's turn start, unless that is proof against it") {
    Arena game;
    const BaseUnit& victim = game.Place("Warrior", HERE, 1);
    const BaseUnit& proof = PlaceWith(game, SPELL_ATTRIBUTE::FireArmor, THERE, 1);
    for (const RowCol cell : {HERE, THERE}) AddFireToPosition(0, cell, 0);
    GameControlAction::Refresh();
    game.PlayUntilTurnOf(1);
    CHECK(victim.CheckBuff(BUFF_TYPE::SteamFire));
    CHECK_FALSE(IsUnhurt(victim));
    CHECK(IsUnhurt(proof));
}

TEST_CASE("Storms, fogs and fountains work on friend and foe around them, when their turns start") {
    using enum SPELL_MAGIC;
    struct Row {
        SPELL_MAGIC Magic;
        int Health;  // give or take a tenth
        int MoveCost = 1, Damage = 0, Range = 2;
        bool IsSilenced = false;
    };
    for (const Row& row : {Row{Tornado, -70, 5}, Row{PoisonFog, -50}, Row{HolyFountain, 80}, Row{Smoke, 0, 1, -50, 1},
                           Row{BlackWater, -60, 1, 0, 2, true}}) {
        CAPTURE(EnumName(row.Magic));
        Arena game;
        BaseUnit* units[] = {&game.Place("Archer", HERE), &game.Place("Archer", {4, 5}, 1)};
        for (BaseUnit* unit : units) unit->SetHealth(100);
        game.Cast(0, row.Magic, THERE);
        for (const int player : {1, 0}) {
            CAPTURE(player);
            const BaseUnit& unit = *units[player];
            game.PlayUntilTurnOf(player);
            const int recovered = 100 + unit.GetAttribute(Regenaration);
            CHECK(std::abs(unit.GetCurrentHealth() - recovered - row.Health) <= std::abs(row.Health) / 10);
            CHECK(HelperMap::GetUnitMoveCostForTile(unit, unit.GetRowCol()) == row.MoveCost);
            CHECK(unit.GetAttribute(RateDamageSend) == row.Damage);
            CHECK(unit.GetAttribute(AttackRangeMax) == row.Range);
            CHECK(unit.CheckBuffEffect(BUFF_EFFECT::SilenceActive) == row.IsSilenced);
        }
    }
}

TEST_CASE("A poison fog feeds on its victim's plague") {
    Arena game;
    BaseUnit& sick = game.Place("Warrior", HERE, 1);
    game.GiveBuff(sick, BUFF_TYPE::UndeadPlague, 10);
    game.Cast(0, SPELL_MAGIC::PoisonFog, THERE);
    game.PlayUntilTurnOf(1);
    CHECK(std::abs(200 - sick.GetCurrentHealth() - 110) <= 11);  // 50 and 10 x 5, and 10 % more for the sick
}

TEST_CASE("The skeletons of an undead army can act from the fifth kill on") {
    Arena game;
    BaseUnit& king = PlaceWith(game, SPELL_PASSIVE::UndeadArmy, HERE);
    for (int kill = 1; kill <= 5; ++kill) {
        Kill(game, king, Ring(HERE)[kill]);
        const BaseUnit* risen = game.Map().GetUnitInRowCol(Ring(HERE)[kill]);
        REQUIRE(risen);
        CHECK(risen->PlayerIndex() == 0);
        CHECK(risen->CanUse() == (kill == 5));
    }
}

TEST_CASE("Who rises from a victim opens the chest that the victim drops") {
    for (const auto raiser : {SPELL_PASSIVE::UndeadArmy, SPELL_PASSIVE::SwordBandit, SPELL_PASSIVE::KillRecruit}) {
        CAPTURE(EnumName(raiser));
        Arena game;
        BaseUnit& killer = PlaceWith(game, raiser, HERE);
        killer.SetHealth(5);  // a desperate demon recruits anyone
        game.Place("ThiefBig", THERE, TestGame::NATURE).SetHealth(1);
        game.Order(killer, SPELL_ACTIVE::Attack, THERE);

        REQUIRE(game.Map().GetUnitInRowCol(THERE));
        CHECK(game.Map().GetUnitInRowCol(THERE)->PlayerIndex() == 0);
        CHECK_FALSE(HelperMap::GetTileChest(THERE));
        CHECK(game.Player(0).ListItem().size() == 1);
    }
}

TEST_CASE("Mountain goats and forest folk still pay half a point for a step") {
    Arena game;
    struct Row {
        const char* Type;
        SPELL_ATTRIBUTE Trait;
        float Hill;
    };
    for (const auto& [type, trait, hill] :
         {Row{"Warrior", SPELL_ATTRIBUTE::HillGoat, 0.5f}, Row{"Balloon", SPELL_ATTRIBUTE::HillGoat, 0.5f},
          Row{"Balloon", SPELL_ATTRIBUTE::NatureSon, 0.5f}, Row{"Warrior", SPELL_ATTRIBUTE::NatureSon, 1}}) {
        BaseUnit& unit = game.Place(type, {8, 8});
        unit.AddSpell(trait);
        CHECK(unit.TileMoveCostTable()[TILE_TYPE::Hill] == hill);
        game.Map().RemoveUnit(unit);
    }
}

TEST_CASE("A paladin's sign passes on what is done for friends, and no blow") {
    Arena game;
    BaseUnit& paladin = PlaceWith(game, SPELL_PASSIVE::PaladinSignRange, HERE);
    BaseUnit& bearer = game.Place("Warrior", {8, 8});
    game.GiveBuff(bearer, BUFF_TYPE::PaladinSign);
    game.Place("Warrior", THERE).SetHealth(50);
    const BaseUnit& enemy = game.Place("Warrior", {5, 3}, 1);
    CHECK(game.Spell(SPELL_ACTIVE::Heal).GetTargetAll(paladin, THERE).size() == 3);
    CHECK(game.Spell(SPELL_ACTIVE::Attack).GetTargetAll(paladin, enemy.GetRowCol()) == ObjectList{&enemy});
}

TEST_CASE("A dragon grows with its fat and shrinks back without it") {
    Arena game;
    BaseUnit& dragon = PlaceWith(game, SPELL_PASSIVE::DragonFatSkin, HERE);
    dragon.AddUpgradeSpe(UPGRADE_UNIT_SPE::DragonFat_DragonFatSkin_Big);
    const float slim = dragon.BaseScale();
    game.GiveBuff(dragon, BUFF_TYPE::DragonFat, 12);
    game.Order(dragon, SPELL_ACTIVE::Stay);
    CHECK(dragon.BaseScale() == doctest::Approx(slim + 0.3f));

    dragon.RemoveBuffByType(BUFF_TYPE::DragonFat);
    game.Order(dragon, SPELL_ACTIVE::Stay);
    CHECK(dragon.BaseScale() == slim);
}

TEST_CASE("A beaten player's skeleton wand raises nobody") {
    Arena game;
    BaseUnit& dismissed = PlaceWith(game, SPELL_PASSIVE::SkeletonWand, HERE, 1);
    PlaceWith(game, SPELL_PASSIVE::SkeletonWand, THERE, 1);
    game.Control().Action.RemoveUnit(dismissed);
    CHECK(game.Map().GetPlayerUnitList(1).size() == 2);

    game.Castle(1).OnCapture(0);
    game.Control().CheckWin(WIN_CHECK::CityCaptured);
    CHECK(game.Map().GetPlayerUnitList(1).empty());
}

TEST_CASE("An ambush lasts from one turn without an attack to the end of the next with one") {
    Arena game;
    BaseUnit& cat = PlaceWith(game, SPELL_PASSIVE::WildAmbush, HERE);
    game.Place("Warrior", THERE, 1);
    for (int turn = 0; turn < 2; ++turn) {
        game.PlayUntilTurnOf(0);
        CHECK(game.HealthChanges(cat, SPELL_ACTIVE::Attack, THERE) == std::vector{-78});  // 60 x 1.3
    }
    game.Order(cat, SPELL_ACTIVE::Attack, THERE);
    game.PlayUntilTurnOf(0);
    CHECK_FALSE(cat.CheckBuffEffect(BUFF_EFFECT::WildAmbush));
}

TEST_CASE("A kill gives ancient power to the kin nearby, and an attack spends it") {
    Arena game;
    BaseUnit& hunter = PlaceWith(game, SPELL_PASSIVE::AncientPower, HERE);
    BaseUnit& near = PlaceWith(game, SPELL_PASSIVE::AncientPower, {5, 7});
    const BaseUnit& far = PlaceWith(game, SPELL_PASSIVE::AncientPower, {5, 8});
    Kill(game, hunter, THERE);
    CHECK(hunter.CheckBuff(BUFF_TYPE::AncientPower));
    CHECK(near.CheckBuff(BUFF_TYPE::AncientPower));
    CHECK_FALSE(far.CheckBuff(BUFF_TYPE::AncientPower));

    game.Place("Warrior", {5, 6}, 1);
    CHECK(game.HealthChanges(near, SPELL_ACTIVE::Attack, RowCol{5, 6}) == std::vector{-60, 80});
    game.Order(near, SPELL_ACTIVE::Attack, RowCol{5, 6});
    CHECK_FALSE(near.CheckBuff(BUFF_TYPE::AncientPower));
}

TEST_CASE("A charged blow leaps three times along a line of enemies, and spends the charge") {
    Arena game;
    BaseUnit& angel = PlaceWith(game, SPELL_PASSIVE::AngelTargetSpread, HERE);
    for (int col = 5; col < 10; ++col) game.Place("Warrior", {5, col}, 1);
    CHECK(game.HealthChanges(angel, SPELL_ACTIVE::Attack, THERE).size() == 1);
    game.GiveBuff(angel, BUFF_TYPE::AngelTargetSpreadAttack);
    CHECK(game.HealthChanges(angel, SPELL_ACTIVE::Attack, THERE).size() == 4);
    game.Order(angel, SPELL_ACTIVE::Attack, THERE);
    CHECK_FALSE(angel.CheckBuff(BUFF_TYPE::AngelTargetSpreadAttack));
}

TEST_CASE("Whoever starts a turn with the dragon's victory has won, and so have their allies") {
    EditorDataVariable map = TestGame::Plain();
    auto& players = map.DataSetting.ListPlayerSetting;
    players[1].IsAI = true;
    // A third side, so that the game goes on among allies.
    players.insert(players.end() - 1, {2, true, PLAYER_COLOR::Green, "Human"});
    players.back().Team = 3;
    TestGame::AddCastle(map, {0, 11}, PLAYER_COLOR::Green);
    for (const auto& [wearer, team, isWin] : {std::tuple{0, 1, true}, {1, 0, true}, {1, 1, false}}) {
        players[1].Team = team;
        Arena game(map);
        if (!isWin) {  // also for a person who has won and plays on
            game.Control().GameWin(false);
            game.Control().GameGoOn();
        }
        PlaceWith(game, SPELL_PASSIVE::DragonVictory, HERE, wearer);
        game.PlayUntilTurnOf(0);
        CHECK(game.Control().GameData().IsWin == isWin);
    }
}
