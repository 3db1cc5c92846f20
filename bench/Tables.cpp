#include <benchmark/benchmark.h>

#include "buffs/ConfigBuff.h"
#include "core/ConfigRace.h"
#include "core/ConfigWord.h"
#include "objects/ConfigBuilding.h"
#include "objects/ConfigCity.h"
#include "objects/ConfigItem.h"
#include "objects/ConfigUnit.h"
#include "upgrades/ConfigUpgradeKnowledge.h"
#include "upgrades/ConfigUpgradeUnitHammer.h"
#include "upgrades/ConfigUpgradeUnitSpe.h"

namespace {

// Each constructor builds its table anew. All of it is to stay below 150 ms.
void LoadTables(benchmark::State& state) {
    for (auto _ : state) {
        benchmark::DoNotOptimize(ConfigRace().GetDicRace().size());
        benchmark::DoNotOptimize(ConfigUnit().GetDicUnitBase().size());
        benchmark::DoNotOptimize(ConfigCity().GetDicCity().size());
        benchmark::DoNotOptimize(ConfigItem().GetDicItem().size());
        benchmark::DoNotOptimize(ConfigBuilding().GetDicBuilding().size());
        benchmark::DoNotOptimize(ConfigUpgradeKnowledge().GetDicUpgrade().size());
        benchmark::DoNotOptimize(ConfigUpgradeUnitSpe());
        benchmark::DoNotOptimize(ConfigUpgradeUnitHammer());
        benchmark::DoNotOptimize(ConfigBuff());
        benchmark::DoNotOptimize(ConfigWord());
    }
}
BENCHMARK(LoadTables)->Unit(benchmark::kMillisecond);

}  // namespace
