#include <benchmark/benchmark.h>
#include <malloc.h>

#include <cmath>

#include "core/ManagerLocalData.h"
#include "core/ManagerScene.h"
#include "engine/Robot.h"
#include "engine/Window.h"
#include "map/HelperMap.h"
#include "objects/BaseCity.h"
#include "objects/BaseUnit.h"
#include "scenes/Application.h"
#include "screens/FixedSkirmish.h"

namespace {

constexpr double MEGABYTE = 1 << 20;

// The whole game on the offscreen driver, come to rest in the main menu.
class Game : public Application, public Robot {
public:
    explicit Game(Vector2 size) : Application({.BackEnd = BACK_END::Offscreen, .Size = size}), Robot(AsEngine()) {
        ManagerLocalData::Instance().SetLocalSetting({.IsFirst = false});
        Open("MainScene");
    }

    void Open(const std::string& scene) {
        ManagerScene::Instance().LoadScene(scene);
        Wait(4);
        Draw();
    }

private:
    Engine& AsEngine() { return *this; }
};

// Units of all players and many types, on every third cell around the person's castle.
void PlaceUnits(size_t count) {
    MapGame& map = CurrentMap();
    const RowCol home = HelperMap::GetPlayerCapital(0)->GetRowCol();
    std::vector<RowCol> cells = HelperMap::GetAroundTable(home, 30);
    std::ranges::stable_sort(cells, {}, [home](RowCol cell) { return HelperMap::GetDistance(home, cell); });

    const std::vector<std::string> types{"Warrior", "Archer", "Knight", "SkeletonWarrior", "Bear", "Bandit", "Angel"};
    int placed = 0;
    for (size_t i = 0; i < cells.size() && placed < static_cast<int>(count); i += 3) {
        if (map.GetUnitInRowCol(cells[i])) continue;
        const PLAYER_COLOR color = CurrentGame().Player.GetColorForPlayerIndex(placed % 4);
        map.InitUnit(cells[i], {.UnitType = types[placed++ % types.size()], .Color = color}, true);
    }
    GameControlAction::Refresh();
    map.UpdateDisplay();
}

// A large map without fog and with 150 units beside its creatures, dragged round in a circle. The argument is how many
// notches the wheel has zoomed out.
void PlayFrame(benchmark::State& state) {
    Game game(Window::REFERENCE_SIZE);
    GameSetting setting = FixedSkirmish(GAME_MAP_SIZE::Large);
    setting.AdvanceSet.NoVision = true;
    ChooseGame(setting);
    game.Open("PlayScene");
    PlaceUnits(150);
    for (int notch = 0; notch < state.range(0); ++notch) game.Wheel(-1);
    game.Wait(1);

    const Vector2 middle = Window::REFERENCE_SIZE / 2;
    float angle = 0;
    const auto frame = [&] {
        angle += 0.03f;
        game.MoveTo(middle + Vector2{800 * std::sin(angle), 400 * std::sin(2 * angle)});
        game.Draw();
    };
    game.MoveTo(middle);
    game.SetButton(Input::LEFT, true);
    while (angle < 7) frame();  // every picture has been loaded

    for (auto _ : state) frame();
    state.counters["units"] = static_cast<double>(CurrentMap().Units().size());
    state.counters["textureMB"] = static_cast<double>(Texture::BytesInUse()) / MEGABYTE;
}
BENCHMARK(PlayFrame)
    ->Arg(0)
    ->Arg(8)
    ->Iterations(420)
    ->MeasureProcessCPUTime()
    ->Unit(benchmark::kMillisecond)
    ->UseRealTime();

double HeapInUse() {
    const auto heap = mallinfo2();
    return static_cast<double>(heap.uordblks + heap.hblkhd) / MEGABYTE;
}

// From the menu into a game, a round of it, and back. The first games fill what is kept for good, so growth is counted
// from the tenth.
void FiftyGames(benchmark::State& state) {
    Game game({1280, 720});
    int played = 0;
    double settled = 0;
    for (auto _ : state) {
        ChooseGame();
        Random::Current() = Random(played % 5);
        game.Open("PlayScene");
        for (CurrentGame().EndHumanTurn(); !CurrentGame().CanEndHumanTurn(); game.Draw()) game.Wait(1);
        game.Open("MainScene");
        if (++played == 10) settled = HeapInUse();
    }
    state.counters["heapMB"] = HeapInUse();
    state.counters["growthMB"] = HeapInUse() - settled;
}
BENCHMARK(FiftyGames)->Iterations(50)->Unit(benchmark::kMillisecond)->UseRealTime();

}  // namespace
