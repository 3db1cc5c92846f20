// The skirmish set-up: its wheel, what lies on that, and the landscape behind it.

#include "base/Kind.h"
#include "base/Plates.h"
#include "base/Silhouette.h"
#include "figures/Landscape.h"

namespace {

constexpr double WHEEL_RADIUS = 500, INNER_RING = 272, OUTER_RING = 386;
constexpr Colour ENGRAVING = Rgb(0xe9b64e);

void DrawWheel(Canvas& canvas) {
    const Box box = Box::Around({}, 2 * WHEEL_RADIUS, 2 * WHEEL_RADIUS);
    DropShadow(canvas, Circle({}, WHEEL_RADIUS), 8, 10);
    canvas.Fill(DrawRim(canvas, box, WHEEL_RADIUS, 8, Sliced(box, 0, GOLD_RIM)),
                Paint::Radial({0, -180}, 40, {}, WHEEL_RADIUS, Fade(Rgb(0x5d5486), Rgb(0x2a2440))));
    canvas.Stroke(Circle({}, INNER_RING), 3, ENGRAVING.Alpha(.45));
    canvas.Stroke(Circle({}, OUTER_RING), 3, ENGRAVING.Alpha(.3));
    for (int degrees = 0; degrees < 360; degrees += 5) {
        const auto turned = canvas.At({}, degrees, {1, 1});
        canvas.Stroke(Polygon({{OUTER_RING - (degrees % 15 ? 8 : 14), 0}, {OUTER_RING - 2, 0}}), 2,
                      ENGRAVING.Alpha(.35));
    }
    canvas.Fill(Hexagon({0, 328}, 20), INK);
    canvas.Fill(Hexagon({0, 328}, 16), Paint::Vertical(312, 344, GOLD_RIM));
}

void DrawPointer(Canvas& canvas) {
    const Path arrow = Polygon({{16, 0}, {-10, -14}, {-3, 0}, {-10, 14}});
    canvas.Stroke(arrow, 5, INK);
    canvas.Fill(arrow, Paint::Vertical(-14, 14, Fade(Rgb(0xffe9a0), Rgb(0xe09a2c))));
}

void DrawGear(Canvas& canvas) { DrawIcon(canvas, "big-gear", {}, 86, Rgb(0x6b6199), Rgb(0x4d447a)); }

void DrawCount(Canvas& canvas) { DrawDisc(canvas, {}, 34, Rgb(0x453c6e), DULL_RIM); }

void DrawChosenCount(Canvas& canvas) {
    DrawHalo(canvas, Circle({}, 34), 12);
    DrawDisc(canvas, {}, 34, Rgb(0xd98b34), BRIGHT_RIM);
}

void MakeWheel(Output& output) {
    Sheet sheet;
    const auto add = [&](const std::string& name, double side, double density, const Drawing& drawing) {
        sheet.Add(name, Sprite::Draw(Box::Around({}, side, side), density, drawing));
    };
    add("Wheel", 1060, 1.4, DrawWheel);
    add("Pointer", 40, 2, DrawPointer);
    add("Gear", 96, 1.5, DrawGear);
    add("Count", 96, 1.5, DrawCount);
    add("CountChosen", 96, 1.5, DrawChosenCount);
    output.WriteSheet("UI/Wheel", sheet);
}

void DrawBackdrop(Canvas& canvas) {
    DrawLandscape(canvas, Dusk(), "");
    {
        const auto placed = canvas.At({745, 130}, 2.4);
        Puppet(Book::Places(), "Castle_Human").Draw(canvas, BLUE);
    }
    DrawVignette(canvas, Dusk());
    canvas.Cover(Rgb(0x0d0919, .25));
    for (const auto& [type, x, facing] : {std::tuple{"Knight", 660.0, 1}, {"Mage", 845.0, -1}}) {
        const Puppet puppet(Book::Units(), type);
        const auto placed = canvas.At({x, 305}, 0, {1.9 * facing, 1.9});
        puppet.DrawShadow(canvas);
        puppet.Draw(canvas, BLUE);
    }
}

void MakeBackdrop(Output& output) { output.WriteImage("Scene/SetUp", Render(BACKDROP, 1, DrawBackdrop)); }

std::vector<Job> PlanSetUp() { return {{"Wheel", MakeWheel}, {"Backdrop", MakeBackdrop}}; }

const Kind SET_UP("setup", {"art/figures", "art/places", "tools/artgen/figures"}, PlanSetUp);

}  // namespace
