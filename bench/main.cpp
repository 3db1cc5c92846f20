#include <benchmark/benchmark.h>

#include "playtest/ScratchFolder.h"

int main(int argc, char** argv) {
    const ScratchFolder folder;
    benchmark::Initialize(&argc, argv);
    if (benchmark::ReportUnrecognizedArguments(argc, argv)) return 1;
    benchmark::RunSpecifiedBenchmarks();
    benchmark::Shutdown();
}
