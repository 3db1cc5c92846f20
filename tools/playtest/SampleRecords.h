#pragma once

#include "engine/records/RecordFile.h"

// A small world that uses every kind of member.

ENUM_IN("Sample", SAMPLE_GROUND, Grass, Sand = 7);

struct SampleUnit {
    std::string Type;
    std::optional<int> Level;
    std::array<int, 2> Home{};

    RECORD("Sample.Unit", Type, Level, Home)
};

struct SampleCell {
    SAMPLE_GROUND Ground{};
    std::optional<SampleUnit> Unit;
    std::vector<bool> Seen;

    RECORD("Sample.Cell", Ground, Unit, Seen)
};

struct SampleRule {
    static constexpr const char* RECORD_BASE_NAME = "Sample.Rule";
    int Turn = 0;
};

struct SampleWin : SampleRule {
    RECORD_DERIVED("Sample.Win", Turn)
};

struct SampleTalk : SampleRule {
    Array<Array<std::string>> Pages;

    RECORD_DERIVED("Sample.Talk", Turn, Pages)
};

struct SampleWorld {
    float Rate = 1;
    Grid<SampleCell> Cells;
    std::optional<OrderedMap<std::string, SampleUnit>> Table;
    OrderedMap<SAMPLE_GROUND, std::vector<std::optional<SAMPLE_GROUND>>> Neighbours;
    std::vector<std::variant<SampleWin, SampleTalk>> Rules;

    RECORD("Sample.World", Rate, Cells, Table, Neighbours, Rules)
};

inline SampleWorld MakeSampleWorld(RowCol size) {
    SampleWorld world{.Rate = 0.1f, .Cells = Grid<SampleCell>(size)};
    int number = 0;
    for (SampleCell& cell : world.Cells)
        if (++number % 2 == 0) cell = {SAMPLE_GROUND::Sand, SampleUnit{"狼", number, {1, -number}}, {true, false}};
    world.Table = {{"Wolf", {std::string(200, 'w')}}, {"Bear", {}}};
    world.Neighbours[SAMPLE_GROUND::Sand] = {std::nullopt, SAMPLE_GROUND::Grass};
    world.Rules = {SampleTalk{{3}, {{"Hello", ""}, {}}}, SampleWin{{9}}};
    return world;
}
