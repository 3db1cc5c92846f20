#include <doctest/doctest.h>

#include "playtest/TestGame.h"
#include "upgrades/ConfigUpgradeGod.h"
#include "upgrades/ManagerUpgradeGod.h"

using enum GOD_TYPE;

TEST_CASE("I serve one living god with a slot for each altar, and lose my highest slot with an altar") {
    TestGame game;
    const auto& gods = ManagerUpgradeGod::Instance();
    CHECK_FALSE(gods.CanTakeSlot(0, Dark, 4));
    game.PlaceCity("Altar", {5, 2}, 0);
    BaseCity& altar = game.PlaceCity("Altar", {5, 4}, 0);

    game.Control().Action.UpgradeGod(0, Dark, 4);
    CHECK_FALSE(gods.CanTakeSlot(0, Dark, 4));
    CHECK_FALSE(gods.CanTakeSlot(0, Light, 1));
    CHECK(gods.CanTakeSlot(0, Dark, 1));
    game.Control().Action.UpgradeGod(0, Dark, 1);
    CHECK(gods.GetPlayerMagicList(0) == std::vector{SPELL_MAGIC::Devour, SPELL_MAGIC::FinalCrazy});

    altar.ChangeColor(PLAYER_COLOR::Red);
    CHECK(gods.GetPlayerMagicList(0) == std::vector{SPELL_MAGIC::Devour});

    game.Control().God.SetGodDead(Dark);
    CHECK(gods.GetPlayerMagicList(0).empty());
    CHECK_FALSE(gods.CanTakeSlot(0, Dark, 0));
    CHECK(gods.CanTakeSlot(0, Light, 0));
}

TEST_CASE("A god served with six slots reaches its first level in the thirteenth round") {
    TestGame game;
    for (int slot = 0; slot < 6; ++slot) game.Control().Action.UpgradeGod(0, Light, slot);
    const GameControlGod& gods = game.Control().God;

    for (int round = 0; round < 12; ++round) game.PlayUntilTurnOf(0);
    CHECK(gods.GetGodLevel(Light) == 0);
    game.PlayUntilTurnOf(0);
    CHECK(gods.GetGodExp(Light) == 273);
    CHECK(gods.GetGodLevel(Light) == 1);
    CHECK(gods.GetGodExp(Dark) == 0);

    for (const auto& [exp, level] : {std::pair{265, 0}, {266, 1}, {533, 2}, {799, 2}, {800, 3}})
        CHECK(ConfigUpgradeGod::GetLevelForExp(exp) == level);
}

TEST_CASE("The first god to reach its last level is met by the other in the last war") {
    EditorDataVariable map = TestGame::Plain();
    map.DataSetting.AdvanceSet.NoEventGod = false;
    TestGame game(map);
    game.Control().God.Initial(GodDataVariable{{}, {{Light, 2, 799}, {Dark, 2, 799}}});
    game.Control().Action.UpgradeGod(0, Light, 0);
    game.Control().Action.UpgradeGod(1, Dark, 0);

    game.PlayUntilTurnOf(0);
    CHECK(game.Control().God.GetGodLevel(Dark) == 3);
    CHECK(game.Control().God.FinalGod() == Dark);
    CHECK(ManagerUpgradeGod::Instance().GetCurrentGodExpAdd(Dark) == 0);
}

TEST_CASE("The second war brings its own army, and no god grows before it is over") {
    EditorDataVariable map = TestGame::Plain();
    map.DataSetting.AdvanceSet.NoEventGod = false;
    TestGame game(map);
    GameControlGod& gods = game.Control().God;
    gods.Initial(GodDataVariable{{}, {{Light, 1, 532}, {Dark, 0, 0}}});
    game.Control().Action.UpgradeGod(0, Light, 0);
    const auto boss = [&] {
        const std::vector<BaseUnit*> army = game.Map().GetPlayerUnitList(TestGame::NATURE);
        const auto found =
            std::ranges::find(army, "BossTurtleBig", [](BaseUnit* unit) { return unit->Info().UnitType; });
        return found == army.end() ? nullptr : *found;
    };

    game.PlayUntilTurnOf(0);
    REQUIRE(gods.GetGodLevel(Light) == 2);
    const int exp = gods.GetGodExp(Light);
    for (int round = 0; round < 6; ++round) {
        CHECK_FALSE(boss());
        game.PlayUntilTurnOf(0);
    }
    REQUIRE(boss());
    CHECK(gods.GetGodExp(Light) == exp);

    game.Control().Action.RemoveUnit(*boss());
    for (int round = 0; round < 2; ++round) game.PlayUntilTurnOf(0);
    CHECK(gods.GetGodExp(Light) > exp);
}

TEST_CASE("In the last war the god casts each of its magics that has a use, and nobody does after its death") {
    using enum SPELL_MAGIC;
    for (const auto& [god, useful] :
         {std::pair{Light, std::vector{LightHit, Judgement, LightBomb}},  // nothing to take off, nobody to heal
          {Dark, std::vector{Corrupt, HeartAttack, DevilCurse, FinalCrazy, BlackWater}}}) {  // too healthy to devour
        for (const bool isAlive : {true, false}) {
            CAPTURE(EnumName(god));
            CAPTURE(isAlive);
            TestGame game;
            game.Control().God.Initial(GodDataVariable{god, {{Light, 3, 800}, {Dark, 3, 800}}});
            if (isAlive) game.Place(ConfigUpgradeGod::DIC_GOD_UNIT[god].back(), {5, 5}, TestGame::NATURE);
            game.Place("BossTurtleBig", {9, 3});
            game.PlayUntilTurnOf(0);

            std::vector<SPELL_MAGIC> cast;
            for (const SPELL_MAGIC magic : EnumValues<SPELL_MAGIC>())
                if (game.Player(TestGame::NATURE).GetMagicCoolDown(magic) > 0) cast.push_back(magic);
            CHECK(cast == (isAlive ? useful : std::vector<SPELL_MAGIC>{}));
        }
    }
}
