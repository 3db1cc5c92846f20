// The ground of the buildings popup: a meadow in a wood, with a road from the middle slot to each of the other eight.

#include "base/Dice.h"
#include "base/Kind.h"
#include "base/Plates.h"
#include "figures/Landscape.h"

namespace {

constexpr Box YARD{-436, -425, 872, 850};
constexpr Point SLOT_STEP{280, 276};

void DrawMeadow(Canvas& canvas, Dice& dice) {
    canvas.Cover(Rgb(0x7fae48));
    const auto anywhere = [&] {
        return Point{dice.Between(YARD.X, YARD.Right()), dice.Between(YARD.Y, YARD.Bottom())};
    };
    for (int i = 0; i < 70; ++i) canvas.Glow(anywhere(), dice.Between(50, 130), Rgb(i % 2 ? 0xa3c95c : 0x5c9140, .35));
    for (int i = 0; i < 170; ++i) {
        const auto placed = canvas.At(anywhere());
        for (const double lean : {-4, 0, 4}) canvas.Stroke(Curve({{lean / 2, 0}, {lean, -7}}), 1.6, Rgb(0x4c7f36, .6));
    }
    for (int i = 0; i < 50; ++i) canvas.Fill(Circle(anywhere(), 2.2), Rgb(i % 2 ? 0xfff6d8 : 0xffd95e, .85));
}

void DrawRoads(Canvas& canvas, double width, Colour colour) {
    for (const Point way : {Point{1, 0}, Point{0, 1}, Point{1, 1}, Point{1, -1}}) {
        const Point end{way.X * SLOT_STEP.X, way.Y * SLOT_STEP.Y};
        canvas.Stroke(Curve({{-end.X, -end.Y}, end}), width, colour);
    }
}

// Levelled earth in a frame of beams, for whatever is built there.
void DrawPlots(Canvas& canvas) {
    for (const int row : {-1, 0, 1}) {
        for (const int column : {-1, 0, 1}) {
            const double half = row || column ? 74 : 96;
            const auto placed = canvas.At({column * SLOT_STEP.X, row * SLOT_STEP.Y});
            canvas.Fill(RoundBox({-half - 2, -half + 6, 2 * half + 4, 2 * half + 4}, 24), INK.Alpha(.28));
            canvas.Fill(RoundBox({-half, -half, 2 * half, 2 * half}, 22), Rgb(0x6d5238));
            canvas.Fill(RoundBox({-half + 7, -half + 7, 2 * half - 14, 2 * half - 14}, 17), Rgb(0xb2925f));
            canvas.Fill(RoundBox({-half + 7, -half + 12, 2 * half - 14, 2 * half - 19}, 17), Rgb(0xc3a36e));
        }
    }
}

void DrawWood(Canvas& canvas, Dice& dice) {
    for (double y = YARD.Y + 20; y < YARD.Bottom() + 60; y += 78) {
        for (const double x : {YARD.X, YARD.Right()}) {
            const auto placed = canvas.At({x + dice.Between(-16, 16), y + dice.Between(-14, 14)}, 1.05);
            Puppet(Book::Places(), dice.Between(0, 1) < .5 ? "Forest_1" : "Forest_2").Draw(canvas, BLUE);
        }
    }
}

void DrawYard(Canvas& canvas) {
    Dice dice(5);
    const auto rounded = canvas.Clip(RoundBox(YARD.Grown(-2), 18));
    DrawMeadow(canvas, dice);
    DrawRoads(canvas, 56, Rgb(0x9a7d52));
    DrawRoads(canvas, 46, Rgb(0xd2b583));
    DrawPlots(canvas);
    DrawWood(canvas, dice);
    canvas.Cover(Paint::Radial({}, 240, {}, 640, Fade(INK.Alpha(0), INK.Alpha(.5))));
}

void MakeYard(Output& output) { output.WriteImage("Scene/CastleYard", Sprite::Draw(YARD, 1, DrawYard).Pixels); }

std::vector<Job> PlanYard() { return {{"CastleYard", MakeYard}}; }

const Kind YARD_KIND("yard", {"art/places", "tools/artgen/figures"}, PlanYard);

}  // namespace
