#include <benchmark/benchmark.h>

#include "playtest/TestGame.h"

// One read, averaged over the attributes that a blow asks for. Several of the passives answer them.
static void ReadAttribute(benchmark::State& state) {
    TestGame game;
    BaseUnit& unit = game.Place("Warrior", {5, 5});
    using enum SPELL_PASSIVE;
    for (const SPELL_PASSIVE passive :
         {KingPower, KnightResist, ArcherPrideShooter, CannonPrideCrit, CannonNoBattleCrit, KingGrowUp, PierceDamage,
          PierceCrit, KnightAttackInjury, MageFreezeDamage}) {
        unit.AddSpell(passive);
    }
    for (const BUFF_TYPE buff : {BUFF_TYPE::Flower, BUFF_TYPE::ShieldTurtle, BUFF_TYPE::Hamstring,
                                 BUFF_TYPE::ElementAttackAir, BUFF_TYPE::KingGrowUp}) {
        game.GiveBuff(unit, buff);
    }

    constexpr std::array ASKED{GAME_ATTRIBUTE::Attack,         GAME_ATTRIBUTE::DefendMelee,  GAME_ATTRIBUTE::Health,
                               GAME_ATTRIBUTE::Morale,         GAME_ATTRIBUTE::RateCrit,     GAME_ATTRIBUTE::MovePoint,
                               GAME_ATTRIBUTE::RateDamageSend, GAME_ATTRIBUTE::RateDamageGet};
    std::size_t next = 0;
    for (auto _ : state) benchmark::DoNotOptimize(unit.GetAttribute(ASKED[next++ % ASKED.size()]));
}
BENCHMARK(ReadAttribute)->Name("GetAttribute");
