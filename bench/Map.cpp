#include <benchmark/benchmark.h>

#include "mapcreator/MapCreator.h"
#include "playtest/TestGame.h"

namespace {

GameSetting Largest(GAME_MAP_TYPE type) {
    std::vector<PlayerObjectDataMapCreate> players;
    for (int i = 0; i < 6; ++i) players.push_back({i, false, static_cast<PLAYER_COLOR>(i + 1), "Human"});
    return GameSetting::Skirmish(type, GAME_MAP_SIZE::XLarge, GAME_DIFFICULTY::Normal, players);
}

// 76 by 76 cells with all their cities and garrisons.
EditorDataVariable LargestMap() {
    EditorDataVariable map;
    map.DataSetting = Largest(GAME_MAP_TYPE::Land);
    map.DataSetting.AdvanceSet.NoVision = true;
    Random random(1);
    map.DataMap = MapCreator::GetRandomMapData(map.DataSetting, random);
    return map;
}

BaseUnit& PlaceWarrior(const TestGame& game) {
    return game.Place("Warrior", *HelperMap::GetRandomEmptyNearTileForUnit(0, HelperMap::GetMapCenter(), "Warrior"));
}

// To each castle of the map in turn; the far ones use up the whole search. To stay below 100 µs.
void FindPath(benchmark::State& state) {
    const TestGame game(LargestMap());
    const BaseUnit& unit = PlaceWarrior(game);
    const std::vector<BaseCity*>& castles = game.Map().AllCastle();
    std::size_t next = 0;
    for (auto _ : state) {
        const RowCol end = castles[next++ % castles.size()]->GetRowCol();
        benchmark::DoNotOptimize(HelperMap::GetShortMovePoint(unit, unit.GetRowCol(), end));
    }
}
BENCHMARK(FindPath)->Unit(benchmark::kMicrosecond);

// With so many move points and a bow. To stay below 30 µs.
void Reach(benchmark::State& state) {
    const TestGame game(LargestMap());
    const BaseUnit& unit = PlaceWarrior(game);
    for (auto _ : state)
        benchmark::DoNotOptimize(HelperMap::GetUnitSpellRangeTableAll(unit, {1, 2}, state.range(), true));
}
BENCHMARK(Reach)->Arg(5)->Arg(7)->Unit(benchmark::kMicrosecond);

// The largest size, each type in turn. To stay below 10 ms.
void CreateMap(benchmark::State& state) {
    Random random(1);
    std::size_t next = 0;
    for (auto _ : state) {
        const GAME_MAP_TYPE type = EnumValues<GAME_MAP_TYPE>()[next++ % EnumValues<GAME_MAP_TYPE>().size()];
        if (type != GAME_MAP_TYPE::Custom)
            benchmark::DoNotOptimize(MapCreator::GetRandomMapData(Largest(type), random));
    }
}
BENCHMARK(CreateMap)->Unit(benchmark::kMillisecond);

}  // namespace
