#include <doctest/doctest.h>

#include "Arena.h"
#include "ExpectedLog.h"
#include "game/PlayScreen.h"
#include "objects/BaseElement.h"
#include "spells/active/Skill.h"

using enum GAME_ATTRIBUTE;

namespace {

constexpr auto MODIFIER = ATTRIBUTE_CHANNEL::Modifier;
constexpr RowCol HERE{5, 4};
constexpr RowCol THERE{5, 5};

// A plain blow that then pushes its target two cells to the right; a crash costs 15.
struct Shove final : active::Strike {
    Shove() : Strike(SPELL_ACTIVE::PushBomb, 0, std::nullopt, {100}) {}

    std::optional<PushAttempt> GetPushAttemptForPush(const BaseUnit&, Aim cell, int) const override {
        return PushAttempt{.Distance = 2, .Damage = 15, .ListTarget = {{GetPushTarget(*cell), DIRECTION::Right}}};
    }
};

}  // namespace

TEST_CASE("A forecast shows the blow and the answer of the shaken target, and changes nothing") {
    Arena game;
    BaseUnit& attacker = game.Place("Warrior", HERE);
    BaseUnit& target = game.Place("Warrior", THERE, 1);
    const UnitDataVariable before = target.DataVariable();
    const Random dice = Random::Current();

    const std::vector<ActionResult> results = game.Forecast(attacker, SPELL_ACTIVE::Attack, THERE);

    REQUIRE(results.size() == 2);
    CHECK(results[0].ListHealth.at(0).Health.Change == -60);
    CHECK(results[0].ListHealth.at(0).Morale.Change == -22);  // 30 % of its health, times 0.75
    CHECK(results[1].ListHealth.at(0).Object == &attacker);
    CHECK(results[1].ListHealth.at(0).Health.Change == -54);  // 60 at morale 78: times 0.89
    CHECK(target.DataVariable() == before);
    CHECK(target.GetCurrentHealth() == 200);
    CHECK(Random::Current() == dice);
}

TEST_CASE("The blow stays within a tenth of its forecast, and both sides learn from it") {
    int weakest = 200;
    int strongest = 0;
    for (int seed = 0; seed < 60; ++seed) {
        Arena game;
        BaseUnit& attacker = game.Place("Warrior", HERE);
        BaseUnit& target = game.Place("Warrior", THERE, 1);
        Random::Current() = Random(seed);
        game.Order(attacker, SPELL_ACTIVE::Attack, THERE);

        weakest = std::min(weakest, 200 - target.GetCurrentHealth());
        strongest = std::max(strongest, 200 - target.GetCurrentHealth());
        CHECK(attacker.GetCurrentHealth() < 200);
        CHECK(attacker.DataVariable().Exp == 10);
        CHECK(target.DataVariable().Exp == 8);
        CHECK_FALSE(attacker.CanUse());
        CHECK(target.GetCurrentAttackTime() == 1);
    }
    CHECK(weakest == 54);
    CHECK(strongest == 66);
}

TEST_CASE("Every term of a blow counts as it should") {
    struct Case {
        const char* Name;
        AttributeMap Attacker;
        AttributeMap Target;
        int Damage;
    };
    const Case cases[] = {
        {"a tenth of the attack always lands", {{Attack, -75}}, {}, 3},
        {"resistance", {}, {{RateResistPhysic, 50}, {RateResistMagic, 90}}, 30},
        {"resistance has its limit", {}, {{RateResistPhysic, 150}}, 6},
        {"ignoring resistance adds nothing beyond it", {{RateResistIgnore, 50}}, {{RateResistPhysic, 30}}, 60},
        {"sent and taken add up", {{RateDamageSend, 75}}, {{RateDamageGet, -25}}, 90},
        {"attack terms, not skill terms",
         {{RateIncreaseAttack, 50}, {RateIncreaseSkill, 9}},
         {{RateResistAttack, 25}},
         75},
        {"melee terms, not ranged ones", {}, {{RateResistMelee, 25}, {RateResistRange, 9}, {DefendRange, 9}}, 45},
        {"a forecast promises no critical hit", {{RateCrit, 99}}, {}, 60},
        {"unless it is certain", {{RateCrit, 100}}, {}, 90},
    };
    for (const Case& test : cases) {
        CAPTURE(test.Name);
        Arena game;
        BaseUnit& attacker = game.Place("Warrior", HERE);
        BaseUnit& target = game.Place("Warrior", THERE, 1);
        for (const auto& [attribute, value] : test.Attacker) attacker.AddAttribute(attribute, value, MODIFIER);
        for (const auto& [attribute, value] : test.Target) target.AddAttribute(attribute, value, MODIFIER);
        CHECK(game.HealthChanges(attacker, SPELL_ACTIVE::Attack, THERE) == std::vector{-test.Damage});
    }
}

TEST_CASE("Only a target that is alive, awake and in reach of a visible attacker strikes back") {
    Arena game;
    BaseUnit& attacker = game.Place("Archer", HERE);
    BaseUnit& target = game.Place("Archer", THERE, 1);
    const auto isAnswered = [&](SPELL_ACTIVE spell = SPELL_ACTIVE::Attack) {
        return game.Forecast(attacker, spell, target.GetRowCol()).size() == 2;
    };
    REQUIRE(isAnswered());

    SUBCASE("killed") { target.SetHealth(60); }
    SUBCASE("stunned") { game.GiveBuff(target, BUFF_TYPE::Stun); }
    SUBCASE("attacked from hiding") { game.GiveBuff(attacker, BUFF_TYPE::Assassinate); }
    SUBCASE("attacked from a castle") {
        game.Map().MoveUnit(attacker, {0, 0});
        game.Map().MoveUnit(target, {0, 1});
    }
    SUBCASE("attacked from afar, untrained") {
        game.Map().MoveUnit(target, {5, 6});
        target.AddAttribute(BoolRangeCounter, 1, MODIFIER);
        CHECK(isAnswered());
        CHECK_FALSE(isAnswered(SPELL_ACTIVE::ShieldBash));
        target.AddAttribute(BoolRangeCounter, -1, MODIFIER);
    }
    CHECK_FALSE(isAnswered());
}

TEST_CASE("A standing castle takes the blows meant for the unit in it") {
    Arena game;
    BaseUnit& attacker = game.Place("Warrior", {11, 10});
    BaseUnit& guard = game.Place("Warrior", {11, 11}, 1);
    BaseCity& castle = game.Castle(1);
    CHECK(game.Spell(SPELL_ACTIVE::Attack).GetTargetSingle(attacker, guard.GetRowCol()) == &castle);
    CHECK(game.Spell(SPELL_ACTIVE::ShieldBash).GetSpellTargetTile(attacker, false, false).empty());

    castle.AddHealth(-castle.GetCurrentHealth());
    CHECK(game.Spell(SPELL_ACTIVE::Attack).GetTargetSingle(attacker, guard.GetRowCol()) == &guard);
}

TEST_CASE("The fallen leave one tomb, however often the result hits them") {
    Arena game;
    BaseUnit& attacker = game.Place("Warrior", HERE);
    BaseUnit& target = game.Place("Archer", THERE, 1);
    const ActionResult result{.ListHealth = {{&target, {-200}}, {&target, {+50}}, {&target, {-200}}},
                              .ListBuff = {{&target, BUFF_TYPE::Stun, 0, 1, 1}}};

    const DoResultBack back = ManagerActionResult::Instance().DoResult(result, &attacker, RESULT_STATISTIC::None);

    CHECK(back.ListDead == std::vector{&target});
    CHECK(back.ListBuff.empty());
    CHECK_FALSE(target.IsExist());
    CHECK(game.Map().GetUnitInRowCol(THERE) == nullptr);
    CHECK(game.Map().GetElementByType(THERE, ELEMENT_TYPE::Tomb)->DataVariable().DicData.at("UNIT") == "Archer");
}

TEST_CASE("A heal counts as a fight for the healer, the patient and the castle around them") {
    Arena game;
    BaseUnit& healer = game.Place("Paladin", {0, 1});
    BaseUnit& patient = game.Place("Warrior", {0, 0});
    game.PlayUntilTurnOf(0);
    patient.SetHealth(100);
    CHECK(game.HealthChanges(healer, SPELL_ACTIVE::Heal, RowCol{0, 0}) == std::vector{50});

    game.Order(healer, SPELL_ACTIVE::Heal, RowCol{0, 0});

    CHECK(patient.GetCurrentHealth() >= 145);
    CHECK(patient.IsInBattle());
    CHECK(healer.IsInBattle());
    CHECK(game.Castle(0).IsInBattle());
}

TEST_CASE("A buff given again has its full time, stacks within its limit, and is never taken from who lacks it") {
    Arena game;
    BaseUnit& unit = game.Place("Warrior", HERE);
    const BuffConfig& row = ManagerBuff::Instance().GetInfo(BUFF_TYPE::CowboyBullet);
    unit.AddBuff({BUFF_TYPE::CowboyBullet, 0, 2, 1, row.Stack - 1});
    ActionAttempt attempt;
    for (const BUFF_TYPE buff : {BUFF_TYPE::CowboyBullet, BUFF_TYPE::CowboyBullet}) {
        attempt.Add(ActionAttemptBuff{.Consumer = &unit, .BuffType = buff, .Level = 1, .Stack = 2});
    }
    attempt.Add(ActionAttemptBuff{.Consumer = &unit, .BuffType = BUFF_TYPE::Stun, .Stack = -1});

    ManagerActionResult::Instance().DoAttempt(attempt, nullptr, RESULT_STATISTIC::None, HERE);

    CHECK(unit.DataVariable().BuffList ==
          std::vector{UnitGameBuff{BUFF_TYPE::CowboyBullet, 0, 2, row.Turn, row.Stack}});
}

TEST_CASE("Who is struck in both turns of a round keeps what the second blow could only renew") {
    Arena game;
    BaseUnit& runner = game.Place("Warrior", {5, 5});
    BaseUnit& enemy = game.Place("Warrior", {5, 6}, 1);
    runner.AddSpell(SPELL_PASSIVE::InstinctRun);

    game.Order(runner, SPELL_ACTIVE::Attack, enemy.GetRowCol());  // the enemy strikes back
    game.EndTurn();
    game.Order(enemy, SPELL_ACTIVE::Attack, runner.GetRowCol());
    game.EndTurn();
    CHECK(runner.CheckBuff(BUFF_TYPE::InstinctRun));
}

TEST_CASE("A pushed unit slides until something stops it, and does not strike back from there") {
    EditorDataVariable map = TestGame::Plain();
    map.DataMap[{7, 7}].Tile.TileType = TILE_TYPE::WaterDeep;
    Arena game(map);
    BaseUnit& bystander = game.Place("Warrior", {5, 7});
    struct Case {
        const char* Name;
        RowCol From;
        RowCol To;
        int Forecast;
    };
    for (const Case& test :
         {Case{"freely", {3, 5}, {3, 7}, -60}, Case{"into a unit", {5, 5}, {5, 6}, -75},
          Case{"against deep water", {7, 5}, {7, 6}, -75}, Case{"to the edge", {9, 10}, {9, 11}, -60}}) {
        CAPTURE(test.Name);
        BaseUnit& pusher = game.Place("Warrior", {test.From.Row, test.From.Col - 1});
        BaseUnit& target = game.Place("Warrior", test.From, 1);
        const Shove shove;
        const ActionResult forecast = ManagerActionResult::Instance().GetGameSpellActiveResultSingle(
            shove, pusher, test.From, ACTION_RESULT_PREDICT::Accurate);
        CHECK(forecast.ListHealth.at(0).Health.Change == test.Forecast);

        shove.UseSpell(pusher, test.From);
        game.Settle();
        CHECK(game.Map().GetUnitInRowCol(test.To) == &target);
        CHECK(pusher.GetCurrentHealth() == 200);
    }
    CHECK(bystander.GetCurrentHealth() == doctest::Approx(185).epsilon(0.02));
}

TEST_CASE("Two units pushed towards each other never share a cell") {
    Arena game;
    const BaseUnit& left = game.Place("Warrior", {5, 4});
    const BaseUnit& right = game.Place("Warrior", {5, 6});
    const auto moves =
        GetPushMovePosition({.Distance = 1, .ListTarget = {{&left, DIRECTION::Right}, {&right, DIRECTION::Left}}});
    CHECK(moves[0].Position == RowCol{5, 5});
    CHECK(moves[1].Position == RowCol{5, 6});
}

TEST_CASE("The game changes with the order, the picture only when the blow lands") {
    struct Watcher : PlayScreen {
        Watcher() { SetCurrent(this); }
        ~Watcher() override { SetCurrent(nullptr); }

        void PlayFigure(const BaseUnit&, UNIT_ANIMATION animation, std::string_view) override {
            if (animation != UNIT_ANIMATION::Stand) Seen.emplace_back(EnumName(animation));
        }
        void AddDamageLabel(int, const BaseMapObject&, bool) override { Seen.push_back("Damage"); }
        void AddExpLabel(int value, const BaseMapObject&) override { Seen.push_back(std::to_string(value)); }

        std::vector<std::string> Seen;
    };
    Arena game;
    BaseUnit& attacker = game.Place("Warrior", HERE);
    BaseUnit& target = game.Place("Warrior", THERE, 1);
    Watcher screen;

    game.Spell(SPELL_ACTIVE::Attack).UseSpell(attacker, THERE);
    CHECK(target.GetCurrentHealth() < 200);
    CHECK(screen.Seen == std::vector<std::string>{"Attack"});

    game.Settle();
    CHECK(screen.Seen == std::vector<std::string>{"Attack", "Hurt", "Damage", "10", "Attack", "Hurt", "Damage", "8"});
}

TEST_CASE("A unit walks in stages, opens the chests on its way, and stays where there is no way") {
    Arena game;
    BaseUnit& unit = game.Place("Warrior", {5, 2});
    game.Map().InitElement({5, 3}, {ELEMENT_TYPE::Chest_1, PLAYER_COLOR::Default, {{"ITEM", "Sword1"}}});
    GameControlAction::Refresh();

    game.Order(unit, SPELL_ACTIVE::Move, RowCol{5, 4});
    CHECK(unit.GetCurrentMovePoint() == 3);
    CHECK(game.Player(0).ListItem() == std::vector<std::string>{"Sword1"});
    CHECK(game.Map().GetElementListForRowCol({5, 3}).empty());

    const ExpectedLog log{"无法获得从"};
    game.Order(unit, SPELL_ACTIVE::Move, RowCol{5, 8});
    CHECK(log.Lines.size() == 1);
    CHECK(unit.GetRowCol() == RowCol{5, 4});

    game.Order(unit, SPELL_ACTIVE::Move, RowCol{5, 7});
    CHECK(unit.GetRowCol() == RowCol{5, 7});
    CHECK_FALSE(unit.CanUse());
}

TEST_CASE("A town is captured by a visible unit that is not worn out") {
    Arena game;
    const BaseCity& town = game.PlaceCity("Town", HERE);
    BaseUnit& unit = game.Place("Warrior", HERE);
    const auto canCapture = [&] { return game.Spell(SPELL_ACTIVE::Capture).GetSpellCanBeUse(unit); };
    REQUIRE(canCapture());

    SUBCASE("worn out") { unit.UseMovePoint(5); }
    SUBCASE("hidden") { game.GiveBuff(unit, BUFF_TYPE::Assassinate); }
    SUBCASE("its own already") {
        game.Order(unit, SPELL_ACTIVE::Capture);
        CHECK(town.PlayerIndex() == 0);
        game.PlayUntilTurnOf(0);
    }
    CHECK_FALSE(canCapture());
}

TEST_CASE("A transport takes the player's nearby units home, and ends their turn") {
    Arena game;
    BaseUnit& hero = game.Place("King", {7, 7});
    const BaseUnit& near = game.Place("Warrior", {7, 9});
    const BaseUnit& far = game.Place("Warrior", {7, 10});
    const BaseUnit& enemy = game.Place("Warrior", {7, 6}, 1);

    game.Order(hero, SPELL_ACTIVE::Transport, RowCol{0, 0});

    CHECK(HelperMap::GetDistance(hero.GetRowCol(), {0, 0}) <= 3);
    CHECK(HelperMap::GetDistance(near.GetRowCol(), {0, 0}) <= 3);
    CHECK_FALSE(near.CanUse());
    CHECK(far.GetRowCol() == RowCol{7, 10});
    CHECK(enemy.GetRowCol() == RowCol{7, 6});
    CHECK(hero.GetSpellActive(SPELL_ACTIVE::Transport)->CoolDown == 20);
}
