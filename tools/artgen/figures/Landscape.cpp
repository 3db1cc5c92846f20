#include "figures/Landscape.h"

#include <cmath>

#include "base/Dice.h"
#include "base/Plates.h"

namespace {

std::string ToHex(Colour colour) {
    char text[8];
    std::snprintf(text, sizeof text, "#%02x%02x%02x", static_cast<uint8_t>(colour.R * 255),
                  static_cast<uint8_t>(colour.G * 255), static_cast<uint8_t>(colour.B * 255));
    return text;
}

class Landscape {
public:
    Landscape(Canvas& canvas, Daylight light)
        : m_Canvas(canvas),
          m_Light(std::move(light)),
          m_Props(PartPainter(Book::Places(), BLUE).Recoloured(m_Light.Foliage)) {}

    void Draw(const std::string& castle) {
        DrawSky();
        DrawPeaks(m_Light.FarPeaks, {0, HORIZON + 10}, 4.1, 0);
        DrawHaze(HORIZON - 230, HORIZON + 20, .7);
        DrawPeaks(m_Light.NearPeaks, {115, HORIZON + 40}, 3, 330);
        DrawHaze(HORIZON - 120, HORIZON + 50, .45);

        DrawMeadow(0, {20, 16, -14, 16, -26, 14, -10, 18, 6});
        DrawWood(100, 250, HORIZON + 12, 22, 1.25);
        if (!castle.empty()) DrawCastle(castle);
        DrawMeadow(1, {130, 104, 116, 184, 206, 180, 118, 106, 132});
        DrawWood(40, 520, HORIZON + 152, 50, 2);
        DrawMeadow(2, {244, 250, 232, 248, 262, 248, 232, 250, 242});
        DrawGrass();
    }

private:
    void DrawSky() {
        m_Canvas.Cover(Paint::Vertical(-540, HORIZON, m_Light.Sky));
        m_Canvas.Glow({0, HORIZON - 30}, 700, Rgb(0xfff3c4, m_Light.Sun));
        DrawCloud({-768, -367}, 2.6, .85);
        DrawCloud({-384, -454}, 1.6, .6);
        DrawCloud({500, -410}, 2.9, .85);
        DrawCloud({826, -270}, 1.9, .7);
        DrawCloud({130, -600}, 1.3, .5);
        DrawCloud({-1130, -230}, 1.7, .6);
        DrawCloud({1120, -470}, 2.2, .7);
    }

    void DrawCloud(Point at, double size, double alpha) {
        constexpr double PUFFS[][3] = {{-44, 4, 17}, {-24, -6, 24}, {2, -16, 31}, {28, -4, 24},
                                       {48, 5, 15},  {-6, 4, 24},   {18, 6, 20}};
        const auto placed = m_Canvas.At(at, size);
        const auto limited = m_Canvas.Clip(RoundBox({-64, -50, 130, 80}, 0));
        const Paint shading = Paint::Vertical(-46, 26, {{0, WHITE}, {.55, {.95, .98, 1}}, {1, {.70, .82, .95}}});
        m_Canvas.Layer(alpha * m_Light.Clouds, [&] {
            for (const auto& [x, y, radius] : PUFFS) m_Canvas.Fill(Circle({x, y}, radius), shading);
        });
    }

    // Keeps `gap` free on both sides of the middle.
    void DrawPeaks(Colour rock, Point first, double size, double gap) {
        const PartPainter painter = m_Props.Recoloured({{"peak", ToHex(rock)}}).Recoloured({{"ink", "peakink"}});
        for (double x = BACKDROP.X + first.X; x < BACKDROP.Right() + 100; x += 230) {
            const double scale = size * m_Dice.Between(.75, 1.1), shifted = x + m_Dice.Between(-40, 40);
            if (std::abs(shifted) < gap) continue;
            const auto placed = m_Canvas.At({shifted, first.Y}, 0, {scale * 1.5, scale});
            painter.Draw(m_Canvas, "mountain");
        }
    }

    void DrawHaze(double top, double bottom, double alpha) {
        const Colour haze = m_Light.Sky.back().Value;
        m_Canvas.Fill(RoundBox({BACKDROP.X, top, BACKDROP.Width, bottom - top}, 0),
                      Paint::Vertical(top, bottom, Fade(haze.Alpha(0), haze.Alpha(alpha))));
    }

    // `depths` below the horizon, evenly spread over the width.
    void DrawMeadow(size_t index, const std::vector<double>& depths) {
        const Box span = BACKDROP.Grown(20);
        std::vector<Point> points{{span.X, span.Bottom(), true}};
        for (size_t i = 0; i < depths.size(); ++i) {
            const size_t last = depths.size() - 1;
            points.push_back({span.X + span.Width * i / last, HORIZON + depths[i], i == 0 || i == last});
        }
        points.push_back({span.Right(), span.Bottom(), true});
        const auto [top, bottom] = m_Light.Meadows[index];
        m_Canvas.Fill(Blob(points), Paint::Vertical(HORIZON + std::ranges::min(depths), 540, Fade(top, bottom)));
        m_Canvas.Stroke(Blob(points), 4, top.Lit().Alpha(.6));
    }

    void DrawWood(int count, double gap, double top, double depth, double size) {
        const PartPainter pines = m_Props.Recoloured({{"ink", "treeink"}}),
                          trees = m_Props.Recoloured({{"ink", "leafink"}});
        for (int i = 0; i < count; ++i) {
            const double x = (i % 2 ? 1 : -1) * m_Dice.Between(gap, BACKDROP.Right());
            const auto placed = m_Canvas.At({x, top + depth * i / count}, size * m_Dice.Between(.82, 1.18));
            const bool isPine = m_Dice.Between(0, 1) < .5;
            (isPine ? pines : trees).Draw(m_Canvas, isPine ? "pine" : "tree");
        }
    }

    void DrawCastle(const std::string& castle) {
        const Path road = Curve({{0, HORIZON + 20}, {10, HORIZON + 110}, {-24, HORIZON + 180}, {-70, HORIZON + 290}});
        for (const auto& [width, colour] :
             Stops{{70, Rgb(0x8d6a43, .5)}, {52, Rgb(0xd9b47c, .9)}, {36, Rgb(0xe8c993, .7)}}) {
            m_Canvas.Stroke(road, width, colour);
        }
        const auto placed = m_Canvas.At({0, HORIZON - 44}, 2.75);
        Puppet(Book::Places(), castle).Draw(m_Canvas, m_Light.Roofs);
    }

    void DrawGrass() {
        constexpr Colour BLOSSOMS[] = {Rgb(0xfff6d8, .9), Rgb(0xffd95e, .9), Rgb(0xf4a5b6, .9)};
        const auto [light, dark] = m_Light.Meadows.back();
        for (int i = 0; i < 260; ++i) {
            const Point foot{m_Dice.Between(BACKDROP.X, BACKDROP.Right()),
                             m_Dice.Between(HORIZON + 275, BACKDROP.Bottom())};
            const auto placed = m_Canvas.At(foot, .6 + (foot.Y - HORIZON) / 260);
            for (const Point tip : {Point{-4.8, -8}, Point{0, -12.8}, Point{4.8, -8.6}}) {
                m_Canvas.Stroke(Curve({{tip.X * .35, 0}, tip}), 2, (i % 3 ? light.Lit() : dark).Alpha(.5));
            }
            if (i % 7 == 0) m_Canvas.Fill(Oval({8, 0}, 3.2, 2.8), BLOSSOMS[i % 3]);
        }
    }

    Canvas& m_Canvas;
    Daylight m_Light;
    PartPainter m_Props;
    Dice m_Dice{3};
};

}  // namespace

Daylight Day() {
    return {{{0, Rgb(0x2f6fb8)}, {.6, Rgb(0x8fcdf0)}, {1, Rgb(0xffeec4)}},
            .75,
            .9,
            .6,
            Rgb(0x8fa9cf),
            Rgb(0x7b94b4),
            {{{Rgb(0xa9cf6a), Rgb(0x6f9f45)}, {Rgb(0x8abb52), Rgb(0x5d9440)}, {Rgb(0x78ad48), Rgb(0x3f6f33)}}},
            {}};
}

Daylight Dusk() {
    return {{{0, Rgb(0x2b2456)}, {.6, Rgb(0x8a4b86)}, {1, Rgb(0xffb46e)}},
            .75,
            .3,
            .75,
            Rgb(0x6d5a94),
            Rgb(0x5a4a80),
            {{{Rgb(0x9a8f5e), Rgb(0x5f6a45)}, {Rgb(0x7c8a4c), Rgb(0x4c5f3e)}, {Rgb(0x5f7a42), Rgb(0x2c4530)}}},
            {{"leaves", "#56803f"}, {"needles", "#426a3d"}}};
}

Daylight Night() {
    return {{{0, Rgb(0x0f1230)}, {.6, Rgb(0x2b3566)}, {1, Rgb(0x6a6aa8)}},
            .2,
            .16,
            .75,
            Rgb(0x3d4676),
            Rgb(0x333c66),
            {{{Rgb(0x4f6a6a), Rgb(0x34504f)}, {Rgb(0x41605a), Rgb(0x2a4442)}, {Rgb(0x385649), Rgb(0x1a2e30)}}},
            {{"leaves", "#2f5a4c"}, {"needles", "#2a5046"}, {"cap", "#aab4dc"}}};
}

void DrawLandscape(Canvas& canvas, const Daylight& light, const std::string& castle) {
    Landscape(canvas, light).Draw(castle);
}

void DrawVignette(Canvas& canvas, const Daylight& light) {
    constexpr Colour DARK{.04, .03, .12};
    canvas.Cover(Paint::Radial({0, -54}, 486, {}, 1400, Fade(DARK.Alpha(0), DARK.Alpha(light.Vignette))));
}
