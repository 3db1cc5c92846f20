#include <benchmark/benchmark.h>
#include <malloc.h>

#include <cmath>

#include "core/ManagerLocalData.h"
#include "core/ManagerScene.h"
#include "editor/MyEditorManager.h"
#include "engine/Robot.h"
#include "engine/Window.h"
#include "map/HelperMap.h"
#include "map/MapGame.h"
#include "objects/BaseCity.h"
#include "objects/BaseUnit.h"
#include "playtest/FixedSkirmish.h"
#include "scenes/Application.h"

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

// Drags in figures of eight. One has been drawn beforehand, so every picture is loaded.
class Scribble {
public:
    explicit Scribble(Game& game) : m_Game(game) {
        game.MoveTo(Window::REFERENCE_SIZE / 2);
        game.SetButton(Input::LEFT, true);
        while (m_Angle < 7) Frame();
    }

    void Frame() {
        m_Angle += 0.03f;
        m_Game.MoveTo(Window::REFERENCE_SIZE / 2 + Vector2{800 * std::sin(m_Angle), 400 * std::sin(2 * m_Angle)});
        m_Game.Draw();
    }

private:
    Game& m_Game;
    float m_Angle = 0;
};

// In place of the map's own: of all players and many types, on every `spacing`th cell from the person's castle
// outwards.
void Place150Units(size_t spacing) {
    MapGame& map = CurrentMap();
    for (BaseUnit* unit : map.AllUnit()) {
        map.RemoveUnit(*unit);
        unit->RemoveSelf();
    }
    const RowCol home = HelperMap::GetPlayerCapital(0)->GetRowCol();
    std::vector<RowCol> cells = HelperMap::GetAroundTable(home, 100);
    std::ranges::stable_sort(cells, {}, [home](RowCol cell) { return HelperMap::GetDistance(home, cell); });

    const std::vector<std::string> types{"Warrior", "Archer", "Knight", "SkeletonWarrior", "Bear", "Bandit", "Angel"};
    for (size_t i = 0; i < 150; ++i) {
        const PLAYER_COLOR color = CurrentGame().Player.GetColorForPlayerIndex(static_cast<int>(i % 4));
        map.InitUnit(cells.at(i * spacing), {.UnitType = types[i % types.size()], .Color = color}, true);
    }
    GameControlAction::Refresh();
    map.UpdateDisplay();
}

// A large map without fog, dragged to and fro. The CPU time is that of all threads, a software driver's among them.
void PlayFrame(benchmark::State& state, size_t spacing, int notchesOut) {
    Game game(Window::REFERENCE_SIZE);
    GameSetting setting = FixedSkirmish(GAME_MAP_SIZE::Large);
    setting.AdvanceSet.NoVision = true;
    ChooseGame(setting);
    game.Open("PlayScene");
    Place150Units(spacing);
    for (int notch = 0; notch < notchesOut; ++notch) game.Wheel(-1);
    game.Wait(1);

    Scribble scribble(game);
    for (auto _ : state) scribble.Frame();
    state.counters["textureMB"] = static_cast<double>(Texture::BytesInUse()) / MEGABYTE;
}

void Frames(benchmark::internal::Benchmark* frames) {
    frames->Iterations(420)->MeasureProcessCPUTime()->UseRealTime()->Unit(benchmark::kMillisecond);
}
BENCHMARK_CAPTURE(PlayFrame, Spread, 12, 0)->Apply(Frames);
BENCHMARK_CAPTURE(PlayFrame, ZoomedOut, 12, 10)->Apply(Frames);
BENCHMARK_CAPTURE(PlayFrame, Crowded, 3, 0)->Apply(Frames);

// The largest map under a brush that never rests.
void EditorFrame(benchmark::State& state, int notchesOut) {
    Game game(Window::REFERENCE_SIZE);
    MyEditorManager::Instance().EditorNewMapSetting = {.Size = {150, 150}};
    game.Open("EditorScene");
    CurrentEditor().Stage.SetObjectPlace(
        {{.TileType = TILE_TYPE::Forest, .TileStyle = TILE_STYLE::Ice, .IsPaint = true}});
    for (int notch = 0; notch < notchesOut; ++notch) game.Wheel(-1);
    game.Wait(1);

    Scribble scribble(game);
    for (auto _ : state) scribble.Frame();
}
BENCHMARK_CAPTURE(EditorFrame, Near, 0)->Apply(Frames);
BENCHMARK_CAPTURE(EditorFrame, ZoomedOut, 15)->Apply(Frames);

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
        for (CurrentGame().EndHumanTurn(); !CurrentGame().CanHumanAct(); game.Draw()) game.Wait(1);
        game.Open("MainScene");
        if (++played == 10) settled = HeapInUse();
    }
    state.counters["heapMB"] = HeapInUse();
    state.counters["growthMB"] = HeapInUse() - settled;
}
BENCHMARK(FiftyGames)->Iterations(50)->Unit(benchmark::kMillisecond)->UseRealTime();

}  // namespace
