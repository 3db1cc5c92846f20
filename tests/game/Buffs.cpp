#include <doctest/doctest.h>

#include "ExpectedLog.h"
#include "core/HelperWord.h"
#include "game/ActionResult.h"
#include "playtest/TestGame.h"

using enum GAME_ATTRIBUTE;

TEST_CASE("Every buff has a sound row of its own") {
    int ticking = 0, healing = 0, withoutSource = 0;
    for (const BUFF_TYPE type : EnumValues<BUFF_TYPE>()) {
        CAPTURE(EnumName(type));
        const BuffConfig& row = ConfigBuff::Instance().GetBuffConfig(type);
        const int sources = row.SpellActive.has_value() + row.SpellPassive.has_value() + row.SpellMagic.has_value() +
                            row.GameEvent.has_value() + !row.ItemType.empty() + !row.BuildingType.empty();
        CHECK((row.BuffType == type && row.Turn >= 1 && row.Stack >= 1 && sources <= 1));
        ticking += row.DamageConstant.has_value();
        healing += row.HealthType == ATTEMPT_HEALTH_TYPE::Heal;
        withoutSource += sources == 0;
    }
    CHECK(ticking == 51);
    CHECK(healing == 2);
    CHECK(withoutSource == 11);
}

TEST_CASE("A buff's amount is cut toward zero after its stacks are counted") {
    CHECK(ManagerBuff::GetBuffValue({10, 0.5f}, 3, 2) == 23);
    CHECK(ManagerBuff::GetBuffValue({-30, -1.5f}, 1, 1) == -31);
}

TEST_CASE("A stun laid in my turn lasts until my next turn starts") {
    TestGame game;
    BaseUnit& enemy = game.Place("SkeletonWarrior", {2, 3}, 1);
    game.GiveBuff(enemy, BUFF_TYPE::JusticeHammer);

    game.PlayUntilTurnOf(1);
    CHECK(enemy.CheckBuffEffect(BUFF_EFFECT::Stun));
    game.PlayUntilTurnOf(0);
    CHECK_FALSE(enemy.CheckBuffEffect(BUFF_EFFECT::Stun));
}

TEST_CASE("A buff that ticks at the end of a turn counts its caster's turn ends only") {
    TestGame game;
    BaseUnit& balloon = game.Place("Balloon", {2, 3});
    game.GiveBuff(balloon, BUFF_TYPE::BalloonStayVision);  // two ticks

    game.PlayUntilTurnOf(0);
    CHECK(balloon.GetBuff(BUFF_TYPE::BalloonStayVision).value().Turn == 1);
    game.EndTurn();
    CHECK_FALSE(balloon.CheckBuff(BUFF_TYPE::BalloonStayVision));
}

TEST_CASE("Stacks add up to their limit, take the higher level, and leave nothing behind") {
    TestGame game;
    BaseUnit& unit = game.Place("Warrior", {2, 3});
    const AttributeTable before = unit.AllAttribute();
    const auto bonus = [&] { return unit.GetAttribute(RateCritDamage, ATTRIBUTE_READ::Modifiers); };

    game.GiveBuff(unit, BUFF_TYPE::KillRage, 2);  // 30 and 1.5 a level, five stacks at most
    CHECK(bonus() == 60);
    game.GiveBuff(unit, BUFF_TYPE::KillRage, 1, 1);
    CHECK(bonus() == 94);
    game.GiveBuff(unit, BUFF_TYPE::KillRage, 9, 0);
    CHECK(bonus() == 157);
    CHECK(unit.GetBuff(BUFF_TYPE::KillRage).value().Turn == 3);
    game.GiveBuff(unit, BUFF_TYPE::KillRage, -5);
    CHECK_FALSE(unit.CheckBuff(BUFF_TYPE::KillRage));
    CHECK(unit.AllAttribute() == before);
}

TEST_CASE("A fire burns once a round with all its stacks, and may kill") {
    TestGame game;
    BaseUnit& enemy = game.Place("SkeletonWarrior", {5, 5}, 1);
    game.GiveBuff(enemy, BUFF_TYPE::FireBomb, 2, 2);
    const ActionAttempt tick = ManagerBuff::Instance().GetAttempt(enemy.BuffList().front(), enemy);
    REQUIRE(tick.ListHealth.size() == 1);
    CHECK(tick.ListHealth[0].DamageConstant == 110);

    game.PlayUntilTurnOf(1);
    CHECK(enemy.GetCurrentHealthPercent() == 100);
    enemy.SetHealth(1);
    game.PlayUntilTurnOf(0);
    CHECK(game.Map().AllUnit().empty());
}

TEST_CASE("A fire burns once a round, though both who fight renew it in their turns") {
    for (const int first : {0, 1}) {
        CAPTURE(first);
        TestGame game;
        BaseUnit& unit = game.Place("Warrior", {5, 5}, 1);
        if (first == 1) game.EndTurn();
        int burns = 0;
        for (int turn = 0; turn < 6; ++turn) {
            game.GiveBuff(unit, BUFF_TYPE::KnifeFire);
            unit.AddHealth(1000);
            game.EndTurn();
            burns += unit.GetCurrentHealthPercent() < 100;
        }
        CHECK(burns == 3);
    }
}

TEST_CASE("A slowed unit may become or cease to be unstoppable and still gets its pace back") {
    TestGame game;
    BaseUnit& knight = game.Place("Knight", {2, 3});
    const int pace = knight.GetAttribute(MovePoint);

    game.GiveBuff(knight, BUFF_TYPE::Freeze);
    CHECK(knight.GetAttribute(MovePoint) == pace - 4);
    game.GiveBuff(knight, BUFF_TYPE::Unstoppable);
    CHECK(knight.GetAttribute(MovePoint) == pace);
    knight.RemoveBuffByType(BUFF_TYPE::Freeze);
    CHECK(knight.GetAttribute(MovePoint) == pace);

    game.GiveBuff(knight, BUFF_TYPE::Freeze);
    CHECK(knight.GetAttribute(MovePoint) == pace);
    knight.RemoveBuffByType(BUFF_TYPE::Unstoppable);
    CHECK(knight.GetAttribute(MovePoint) == pace - 4);
    knight.RemoveBuffByType(BUFF_TYPE::Freeze);
    CHECK(knight.GetAttribute(MovePoint) == pace);
}

TEST_CASE("A unit that cannot be stunned or slowed is not called so") {
    TestGame game;
    BaseUnit& champion = game.Place("Warrior", {5, 5}, 1);
    const auto tell = [&](BUFF_TYPE buff) { return HelperWord::GetInfoBuff(buff, 0, 1, 1, false, &champion); };
    for (const BUFF_TYPE buff : {BUFF_TYPE::Stun, BUFF_TYPE::Freeze}) game.GiveBuff(champion, buff);
    CHECK(tell(BUFF_TYPE::Stun) == Word("BUFF_WORD_EFFECT_STUN"));
    game.GiveBuff(champion, BUFF_TYPE::Unstoppable);
    CHECK(tell(BUFF_TYPE::Stun) == Word("BUFF_WORD_NOEFFECT"));
    CHECK(tell(BUFF_TYPE::Freeze) == Word("BUFF_WORD_EFFECT_FREEZE"));
}

TEST_CASE("Of the buffs in a damaged file only the sound ones stay") {
    std::vector<UnitGameBuff> buffs{{BUFF_TYPE{13902}, 0, 0, 1, 1},
                                    {BUFF_TYPE::KillRage, 0, -3, 2, 1000},
                                    {BUFF_TYPE::KillRage, 0, 0, 2, 1},
                                    {BUFF_TYPE::Freeze, 0, 0, 0, 1}};
    const ExpectedLog log{"left out"};
    ManagerBuff::Instance().Repair(buffs);
    CHECK(buffs == std::vector<UnitGameBuff>{{BUFF_TYPE::KillRage, 0, 0, 2, 5}});
    CHECK(log.Lines.size() == 3);
}
