#include <benchmark/benchmark.h>

#include "core/ConfigRace.h"
#include "objects/ConfigBuilding.h"
#include "objects/ConfigCity.h"
#include "objects/ConfigItem.h"
#include "objects/ConfigUnit.h"
#include "upgrades/ConfigUpgradeKnowledge.h"

namespace {

// Each constructor reads its file anew. All of it is to stay below 150 ms.
void LoadTables(benchmark::State& state) {
    for (auto _ : state) {
        benchmark::DoNotOptimize(ConfigRace().GetDicRace().size());
        benchmark::DoNotOptimize(ConfigUnit().GetDicUnitBase().size());
        benchmark::DoNotOptimize(ConfigCity().GetDicCity().size());
        benchmark::DoNotOptimize(ConfigItem().GetDicItem().size());
        benchmark::DoNotOptimize(ConfigBuilding().GetDicBuilding().size());
        benchmark::DoNotOptimize(ConfigUpgradeKnowledge().GetDicUpgrade().size());
    }
}
BENCHMARK(LoadTables)->Unit(benchmark::kMillisecond);

}  // namespace
