#include <doctest/doctest.h>

#include "Arena.h"
#include "spells/ManagerSpellMagic.h"
#include "spells/framework/SpellHelpers.h"

using enum GAME_ATTRIBUTE;

namespace {

constexpr RowCol HERE{5, 4};
constexpr RowCol THERE{5, 5};

}  // namespace

TEST_CASE("Specialities change a skill's damage, buff and cooldown") {
    using enum UPGRADE_UNIT_SPE;
    Arena game;
    BaseUnit& warrior = game.Place("Warrior", HERE);
    const BaseUnit& target = game.Place("Warrior", THERE, 1);
    CHECK(game.HealthChanges(warrior, SPELL_ACTIVE::ShieldBash, THERE) == std::vector{-72});

    for (const auto upgrade : {Warrior_ShieldBash_Damage, Warrior_ShieldBash_Move, Warrior_ShieldBash_CoolDown}) {
        warrior.AddUpgradeSpe(upgrade);
    }
    const double rate = (120 + Speciality(warrior, Warrior_ShieldBash_Damage, 0)) / 100.0;
    CHECK(-game.HealthChanges(warrior, SPELL_ACTIVE::ShieldBash, THERE).at(0) == std::ceil(60 * rate));
    game.Order(warrior, SPELL_ACTIVE::ShieldBash, THERE);
    CHECK(target.CheckBuff(BUFF_TYPE::ShieldBashMove));
    CHECK(warrior.GetSpellActive(SPELL_ACTIVE::ShieldBash)->CoolDown ==
          4 - Speciality(warrior, Warrior_ShieldBash_CoolDown, 0));
}

TEST_CASE("Area skills hit their enemies in order, and no friend") {
    Arena game;
    const BaseUnit& caster = game.Place("Archer", HERE);
    game.Place("Warrior", THERE, 1);
    game.Place("Warrior", {4, 5}, 1);  // next to both
    game.Place("Warrior", {6, 5});     // so is this friend
    game.Place("Warrior", {5, 6}, 1);  // behind the target

    CHECK(game.HealthChanges(caster, SPELL_ACTIVE::Swipe, THERE) == std::vector{-48, -48});
    CHECK(game.HealthChanges(caster, SPELL_ACTIVE::Meteorite, THERE) == std::vector{-96, -48, -48});
    CHECK(game.HealthChanges(caster, SPELL_ACTIVE::IceZone, {}) == std::vector{-30, -30, -30});
    CHECK(game.HealthChanges(caster, SPELL_ACTIVE::DeadFireBomb, THERE) == std::vector{-90, -90, -90, -999});
}

TEST_CASE("A charge hits harder for its run-up and ends before the target, unanswered") {
    Arena game;
    BaseUnit& knight = game.Place("Warrior", {5, 2});
    game.Place("Warrior", THERE, 1);
    game.Place("Warrior", {4, 4}, 1);  // on no straight line
    CHECK(game.Spell(SPELL_ACTIVE::Charge).GetSpellTargetTile(knight, true, false) == std::vector{THERE});
    CHECK(game.HealthChanges(knight, SPELL_ACTIVE::Charge, THERE) == std::vector{-90});

    game.Order(knight, SPELL_ACTIVE::Charge, THERE);
    CHECK(game.Map().GetUnitInRowCol(HERE) == &knight);
    CHECK(knight.GetCurrentHealth() == 200);
}

TEST_CASE("A hidden unit is no target until it attacks or a flare finds it") {
    Arena game;
    BaseUnit& assassin = game.Place("Warrior", HERE);
    BaseUnit& enemy = game.Place("Warrior", THERE, 1);
    game.Order(assassin, SPELL_ACTIVE::Assassinate);
    CHECK(game.Spell(SPELL_ACTIVE::Attack).GetSpellTargetTile(enemy, false, false).empty());

    SUBCASE("attack") { game.Order(assassin, SPELL_ACTIVE::Attack, THERE); }
    SUBCASE("flare") {
        game.Order(enemy, SPELL_ACTIVE::FlareBomb, RowCol{5, 8});
        CHECK_FALSE(game.Spell(SPELL_ACTIVE::Assassinate).GetSpellCanBeUse(assassin));
    }
    CHECK(game.Spell(SPELL_ACTIVE::Attack).GetSpellTargetTile(enemy, false, false) == std::vector{HERE});
}

TEST_CASE("A silenced unit keeps its commands, and counters with a plain blow") {
    Arena game;
    const BaseUnit& attacker = game.Place("Warrior", HERE);
    BaseUnit& defender = game.Place("Warrior", THERE, 1);
    defender.AddSpell(SPELL_PASSIVE::CounterShieldBash);
    const auto counter = [&] {
        return game.Forecast(attacker, SPELL_ACTIVE::Attack, THERE).at(1).ListHealth[0].Health.Change;
    };
    CHECK(counter() == -65);  // 72 at morale 78

    game.GiveBuff(defender, BUFF_TYPE::SilenceShoot);
    CHECK(counter() == -54);
    CHECK(game.Spell(SPELL_ACTIVE::Attack).GetSpellCanBeUse(defender));
    CHECK_FALSE(game.Spell(SPELL_ACTIVE::ShieldBash).GetSpellCanBeUse(defender));
}

TEST_CASE("A formation takes 7 % less for each neighbouring friend") {
    Arena game;
    const BaseUnit& attacker = game.Place("Warrior", HERE);
    game.Place("Warrior", THERE, 1).AddSpell(SPELL_PASSIVE::Formation);
    for (const RowCol cell : {RowCol{4, 6}, RowCol{5, 6}, RowCol{6, 6}, RowCol{5, 7}}) game.Place("Warrior", cell, 1);
    CHECK(game.HealthChanges(attacker, SPELL_ACTIVE::Attack, THERE) == std::vector{-48});  // 60 x 0.79
}

TEST_CASE("Passives of the wounded hold at their very thresholds") {
    struct Case {
        SPELL_PASSIVE Passive;
        int Health;  // of 200
        GAME_ATTRIBUTE Attribute;
        int Bonus;
    };
    using enum SPELL_PASSIVE;
    const Case cases[] = {{KnightResist, 142, RateDamageGet, 0},
                          {KnightResist, 140, RateDamageGet, -24},
                          {LowHealthDmg, 100, RateDamageSend, 54},
                          {InstinctSurvive, 199, Regenaration, 30},
                          {InstinctSurvive, 100, Regenaration, 30},
                          {InstinctSurvive, 99, Regenaration, 90},
                          {FightWill, 2, RateResistSeige, 34},
                          {FightWill, 2, RateCritDamage, 69},
                          {FightWill, 2, Attack, 0},
                          {DeadRage, 100, RateCrit, 50},
                          {ZombieReg, 100, Regenaration, 50},
                          {PrideResist, 200, RateResistMagic, 60},
                          {PrideResist, 199, RateResistMagic, 0}};
    for (const Case& test : cases) {
        CAPTURE(EnumName(test.Passive));
        CAPTURE(test.Health);
        Arena game;
        BaseUnit& unit = game.Place("Warrior", HERE);
        unit.SetHealth(test.Health);
        const int without = unit.GetAttribute(test.Attribute);
        unit.AddSpell(test.Passive);
        CHECK(unit.GetAttribute(test.Attribute) - without == test.Bonus);
    }
}

TEST_CASE("A king grows with his kills") {
    Arena game;
    BaseUnit& king = game.Place("Warrior", HERE);
    king.AddSpell(SPELL_PASSIVE::KingGrowUpBig);
    king.AddSpell(SPELL_PASSIVE::KingPower);
    game.Place("Warrior", THERE, 1).SetHealth(10);

    game.Order(king, SPELL_ACTIVE::Attack, THERE);

    CHECK(king.DataVariable().Exp == 18);
    CHECK(king.GetBuffStackForBuff(BUFF_TYPE::KingGrowUp) == 20);
    CHECK(king.GetAttribute(RateCrit) == 4);
    CHECK(game.Spell(SPELL_ACTIVE::KingHit).GetCoolDown(king, {}) == 2);
}

TEST_CASE("A counter-attack of a duellist is always critical") {
    Arena game;
    BaseUnit& attacker = game.Place("Warrior", HERE);
    game.Place("Warrior", THERE, 1).AddSpell(SPELL_PASSIVE::CounterCrit);
    game.Order(attacker, SPELL_ACTIVE::Attack, THERE);
    CHECK(200 - attacker.GetCurrentHealth() >= 71);  // 60 x 0.88 x 0.9 x 1.5 at the very least
}

TEST_CASE("An upgraded magic hits harder for less, and heroes take half") {
    const ManagerSpellMagic& magics = ManagerSpellMagic::Instance();
    Arena game;
    game.Place("Warrior", HERE, 1);
    game.Place("King", THERE, 1);
    const auto damage = [](RowCol cell) {
        const ActionResult result = ManagerActionResult::Instance().GetSpellMagicResult(
            0, SPELL_MAGIC::SwordFall, cell, ACTION_RESULT_PREDICT::Accurate);
        return -result.ListHealth.at(0).Health.Change;
    };
    REQUIRE(magics.GetSpell(SPELL_MAGIC::SwordFall).GetSpellLevel(0) == 0);
    CHECK(damage(HERE) == 200);
    CHECK_FALSE(magics.IsSpellUnlock(SPELL_MAGIC::SwordFall, 0));

    game.Player(0).AddMagicUpgrade(SPELL_MAGIC::SwordFall);
    game.Player(0).AddAttribute(MagicCoolDownReduce, 2, ATTRIBUTE_CHANNEL::Lasting);
    CHECK(damage(HERE) == 250);
    CHECK(damage(THERE) == 125);
    CHECK(magics.GetMagicManaCost(SPELL_MAGIC::SwordFall, 0) == 45);
    CHECK(magics.GetMagicCoolDown(SPELL_MAGIC::SwordFall, 0) == 0);

    game.Player(0).AddAttribute(MagicManaAdd, 5, ATTRIBUTE_CHANNEL::Lasting);
    CHECK(magics.GetMagicManaCost(SPELL_MAGIC::SwordFall, 0) == 50);
    CHECK(magics.GetMagicManaCost(SPELL_MAGIC::LightHit, 0) == 15);  // the gods ask for no more
}
