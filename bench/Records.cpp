#include <benchmark/benchmark.h>

#include "playtest/SampleRecords.h"

static void ReadFiveMegabytes(benchmark::State& state) {
    const std::string bytes = WriteRecords(MakeSampleWorld({225, 225}), OPTIONAL_FORM::Wrapped);
    for (auto _ : state) benchmark::DoNotOptimize(ReadRecords<SampleWorld>(bytes).value());
    state.counters["MB"] = static_cast<double>(bytes.size()) / 1e6;
}
BENCHMARK(ReadFiveMegabytes)->Name("ReadRecords")->Unit(benchmark::kMillisecond);
