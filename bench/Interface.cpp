#include <benchmark/benchmark.h>

#include "engine/Engine.h"
#include "engine/Files.h"
#include "engine/Robot.h"
#include "engine/Window.h"
#include "engine/draw/Pictures.h"
#include "engine/scene/Camera.h"
#include "engine/templates/Templates.h"
#include "engine/widgets/Image.h"

namespace {

int CountAndMarkDirty(Node& node) {
    node.MarkLayoutDirty();
    int count = 1;
    for (const auto& child : node.Children()) count += CountAndMarkDirty(*child);
    return count;
}

Node& LargestTemplate() {
    Node* largest = nullptr;
    for (const std::string& file : Package::List("Prefabs")) {
        const std::size_t start = file.find('/') + 1;
        Node& root = Templates::Instance().Instantiate(file.substr(start, file.rfind('.') - start));
        if (!largest || CountAndMarkDirty(root) > CountAndMarkDirty(*largest)) largest = &root;
    }
    return *largest;
}

// 3,000 sprites that together cover the screen, and 300 widgets: 150 buttons with their labels.
void Frame(benchmark::State& state) {
    Engine engine({.BackEnd = BACK_END::Offscreen, .Size = Window::REFERENCE_SIZE});
    Node::Create("Camera").Add<Camera>().HalfHeight = 1350;
    const Sprite* sprite = Pictures::Instance().Find("UI/Icons", "cog");
    for (int i = 0; i < 3000; ++i) {
        Node& node = Node::Create("Sprite");
        const float column = static_cast<float>(i % 75), row = static_cast<float>(i / 75);
        node.SetLocalPosition({(column - 37) * 64, (19.5f - row) * 67, -row});
        node.Add<Image>(sprite, IMAGE_FIT::Native);
    }
    Templates::Instance().InstantiateText(
        "Canvas Canvas\n"
        "  Node Panel 0,840 1920x240 flow\n"
        "    ListRow Row1..150 76x40 size=20 text={n}\n"
        "      Text Text inset=4 align=center\n");

    engine.Draw();
    for (auto _ : state) {
        engine.Step(Robot::FRAME);
        engine.Draw();
    }
}
BENCHMARK(Frame)->Unit(benchmark::kMillisecond)->UseRealTime();

void Layout(benchmark::State& state) {
    const Engine engine({.Size = Window::REFERENCE_SIZE});
    Node& root = LargestTemplate();
    for (auto _ : state) {
        state.counters["nodes"] = CountAndMarkDirty(root);
        benchmark::DoNotOptimize(root.Size());
    }
}
BENCHMARK(Layout)->Unit(benchmark::kMillisecond);

}  // namespace
