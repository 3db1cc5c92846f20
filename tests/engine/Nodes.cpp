#include <doctest/doctest.h>

#include "engine/Robot.h"
#include "engine/Scheduler.h"
#include "engine/Tween.h"
#include "engine/draw/PictureCache.h"
#include "engine/scene/Camera.h"
#include "engine/widgets/Image.h"

TEST_CASE("A node keeps its place and size on the screen when it gets a new parent") {
    const Engine engine({});
    Node& parent = Node::Create("Parent");
    parent.SetLocalPosition({100, 50, -10});
    parent.SetScale(2);
    Node& node = Node::Create("Node");
    node.SetLocalPosition({120, 70, -30});

    node.SetParent(parent);
    CHECK(node.WorldPosition() == Vector3{120, 70, -30});
    CHECK(node.LocalPosition() == Vector3{10, 10, -20});
    CHECK(node.Scale == Vector2{0.5f, 0.5f});
}

TEST_CASE("Timers and tweens end with their node, even from inside a callback") {
    Engine engine({});
    Node& parent = Node::Create("Parent");
    Node& child = Node::Create("Child", &parent);
    const Handle<Node> handle = child;
    int calls = 0;
    Tween::On(child).Call([&] { parent.Destroy(); }).Call([&] { ++calls; });
    Scheduler::Instance().AwaitForSeconds(child, 0.1f, [&] { ++calls; });

    Robot(engine).Wait(1);
    CHECK_FALSE(handle);
    CHECK(calls == 0);
}

TEST_CASE("Steps of a tween start from where the last one ended, and relative moves add up") {
    Engine engine({});
    Node& node = Node::Create("Node");
    Tween::On(node).MoveBy({100, 0}, 1, EASE::Linear).Wait(1).ScaleTo(3, 1, EASE::Linear).Join().FadeTo(0, 2);
    Tween::On(node).MoveBy({0, 40}, 1);
    float xAtTimer = 0;
    Scheduler::Instance().AwaitForSeconds(1, [&] { xAtTimer = node.LocalPosition().x; });

    engine.Step(0.5f);
    CHECK(node.LocalPosition() == Vector3{50, 30, 0});
    engine.Step(0.5f);
    CHECK(xAtTimer == 100);
    engine.Step(1.5f);
    CHECK(node.Scale.x == 2);
    CHECK(node.Alpha == doctest::Approx(0.5625));
}

TEST_CASE("Completing all tweens sets their ends and calls back, but not for stopped or endless ones") {
    Engine engine({});
    Node& node = Node::Create("Node");
    std::string calls;
    Tween::On(node).MoveTo({5, 6}, 9).Call([&] { calls += "done "; });
    Tween::On(node).Wait(1).Call([&] { calls += "endless "; }).Loop();
    Tween::On(node).FadeTo(0, 9).Call([&] { calls += "stopped "; }).Stop();
    Robot(engine).Wait(2.5f);

    Tweens::Instance().CompleteAll();
    CHECK(node.LocalPosition() == Vector3{5, 6, 0});
    Robot(engine).Wait(2);
    CHECK(calls == "endless endless done ");
    CHECK(node.Alpha == 1);
}

TEST_CASE("The world is drawn by z, around the camera, and through its filters") {
    Engine engine({.BackEnd = BACK_END::Offscreen, .Size = {800, 400}});
    Texture red(Bitmap(100, 100, {255, 0, 0, 255})), blue(Bitmap(100, 100, {0, 0, 255, 255}));
    const Sprite redSprite{&red, {{}, {100, 100}}}, blueSprite{&blue, {{}, {100, 100}}};
    const auto put = [](const Sprite& sprite, Vector3 position) -> Image& {
        Node& node = Node::Create("Sprite");
        node.SetLocalPosition(position);
        return node.Add<Image>(&sprite, IMAGE_FIT::Native);
    };
    Node::Create("Camera").Add<Camera>().GetNode().SetLocalPosition({1000, 0, 0});
    put(redSprite, {1000, 0, -2});
    put(blueSprite, {1000, 0, -1});
    put(redSprite, {1000, 200, 0});
    put(blueSprite, {1000, 200, 0}).Tint.a = 0.5f;
    put(redSprite, {1200, 0, 0}).Filter = FILTER::Gray;

    const Bitmap picture = engine.TakePicture();
    CHECK(picture.At(400, 200).r == 255);
    CHECK(picture.At(400, 100).r == doctest::Approx(128).epsilon(0.02));
    CHECK(picture.At(400, 100).b == doctest::Approx(128).epsilon(0.02));
    CHECK(picture.At(500, 200).g == 76);
}

TEST_CASE("A cached picture stays in its place to the pixel, and is not painted again after a look elsewhere") {
    struct Picture : Drawable {
        using Drawable::Drawable;
        void Draw(Painter& painter) override { Cache.Draw(painter); }
        Rect Bounds() const override { return Rect{}.Grown(5000, 5000); }

        int Paintings = 0;
        PictureCache Cache{{0, 0, 1}, [this](Painter& painter) {
                               ++Paintings;
                               painter.Fill({{-10, -20}, {300, 150}}, {1, 0, 0});
                           }};
    };
    Engine engine({.BackEnd = BACK_END::Offscreen, .Size = {800, 400}});
    Node& eye = Node::Create("Camera");
    eye.Add<Camera>().HalfHeight = 200;
    const Picture& picture = Node::Create("Picture").Add<Picture>();

    const Bitmap shown = engine.TakePicture();
    CHECK(shown.At(390, 50).r == 255);
    CHECK(shown.At(699, 219).r == 255);
    for (const auto& [x, y] : {std::pair{389, 50}, {390, 49}, {700, 219}, {699, 220}, {0, 0}, {799, 399}})
        CHECK(shown.At(x, y).b == 255);

    eye.SetLocalPosition({2000, 0, 0});
    engine.Draw();
    const int paintings = picture.Paintings;
    eye.SetLocalPosition({});
    CHECK(engine.TakePicture().At(390, 50).r == 255);
    CHECK(picture.Paintings == paintings);
}

TEST_CASE("A picture that can be made again leaves no copy behind once it is drawn, and can still be recoloured") {
    Engine engine({.BackEnd = BACK_END::Offscreen, .Size = {800, 400}});
    Texture red([] { return Bitmap(64, 64, {255, 0, 0, 255}); });
    const Sprite sprite{.Page = &red, .Area = {{}, {64, 64}}, .Slices = {}};
    Node::Create("Camera").Add<Camera>().HalfHeight = 200;
    Image& image = Node::Create("Sprite").Add<Image>(&sprite, IMAGE_FIT::Native);

    const std::size_t before = Texture::BytesInUse();
    engine.Draw();
    CHECK(Texture::BytesInUse() - before == (64 * 64 + 32 * 32) * sizeof(Pixel));
    image.Filter = FILTER::Gray;
    CHECK(engine.TakePicture().At(400, 200).g == 76);
}
