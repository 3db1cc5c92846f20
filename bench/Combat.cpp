#include <benchmark/benchmark.h>

#include "game/ManagerActionResult.h"
#include "playtest/TestGame.h"
#include "spells/ManagerSpellActive.h"

// A hero with passives that answer attributes, rates and attacks strikes a warrior in formation, who strikes back.
static void Forecast(benchmark::State& state) {
    TestGame game;
    BaseUnit& attacker = game.Place("SwordWoman", {5, 4});
    attacker.AddSpell(SPELL_PASSIVE::KnightAttackAndRun);
    game.GiveBuff(attacker, BUFF_TYPE::GivePower);
    const RowCol cell = game.Place("Warrior", {5, 5}, 1).GetRowCol();
    game.Place("Warrior", {5, 6}, 1);

    const BaseSpellActive& attack = ManagerSpellActive::Instance().GetSpell(SPELL_ACTIVE::Attack);
    for (auto _ : state) {
        benchmark::DoNotOptimize(ManagerActionResult::Instance().GetGameSpellActiveResult(
            attack, attacker, cell, ACTION_RESULT_PREDICT::Accurate));
    }
}
BENCHMARK(Forecast);
