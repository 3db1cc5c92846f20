// What the boot, the main menu and the loading screen show: landscapes, the title, the party and the curtain.

#include <cmath>

#include "base/ContactSheet.h"
#include "base/Dice.h"
#include "base/Lettering.h"
#include "base/Plates.h"
#include "figures/Rig.h"

namespace {

// 0,0 is the middle of the screen. The screen is 1920 x 1080 at least; the rest is for wider and higher ones.
constexpr Box BACKDROP{-1280, -720, 2560, 1440};
constexpr double HORIZON = 108;

struct Daylight {
    Stops Sky;
    double Sun, Clouds, Vignette;
    Colour FarPeaks, NearPeaks;
    std::array<std::pair<Colour, Colour>, 3> Meadows;  // top and bottom, from the farthest on
    Settings Foliage;
};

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

    void Draw(bool hasCastle) {
        DrawSky();
        DrawPeaks(m_Light.FarPeaks, {0, HORIZON + 10}, 4.1, 0);
        DrawHaze(HORIZON - 230, HORIZON + 20, .7);
        DrawPeaks(m_Light.NearPeaks, {115, HORIZON + 40}, 3, 330);
        DrawHaze(HORIZON - 120, HORIZON + 50, .45);

        DrawMeadow(0, {20, 16, -14, 16, -26, 14, -10, 18, 6});
        DrawWood(100, 250, HORIZON + 12, 22, 1.25);
        if (hasCastle) DrawCastle();
        DrawMeadow(1, {130, 104, 116, 184, 206, 180, 118, 106, 132});
        DrawWood(40, 520, HORIZON + 152, 50, 2);
        DrawMeadow(2, {244, 250, 232, 248, 262, 248, 232, 250, 242});
        DrawGrass();
    }

    void DrawVignette() {
        constexpr Colour DARK{.04, .03, .12};
        m_Canvas.Cover(Paint::Radial({0, -54}, 486, {}, 1400, Fade(DARK.Alpha(0), DARK.Alpha(m_Light.Vignette))));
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

    void DrawCastle() {
        const Path road = Curve({{0, HORIZON + 20}, {10, HORIZON + 110}, {-24, HORIZON + 180}, {-70, HORIZON + 290}});
        for (const auto& [width, colour] :
             Stops{{70, Rgb(0x8d6a43, .5)}, {52, Rgb(0xd9b47c, .9)}, {36, Rgb(0xe8c993, .7)}}) {
            m_Canvas.Stroke(road, width, colour);
        }
        const auto placed = m_Canvas.At({0, HORIZON - 44}, 2.75);
        Puppet(Book::Places(), "Castle_Human").Draw(m_Canvas, BLUE);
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

struct Extra {
    std::string Type;
    Colour Player;
    Point Feet;
    double Scale;

    float Facing() const { return Feet.X > 50 ? -1 : 1; }  // towards the middle
};

constexpr double TITLE_SIZE = 150;
constexpr Point CREST{0, -466}, TITLE{0, -344};

void DrawTitle(Canvas& canvas) {
    std::string name = GAME_NAME;
    for (char& letter : name) letter = static_cast<char>(std::toupper(letter));
    DrawGoldLetters(canvas, Lettering(name, FONT::Title, TITLE_SIZE, {}), {}, TITLE_SIZE);
}

void DrawChineseTitle(Canvas& canvas) {
    constexpr double SIZE = 138;
    DrawGoldLetters(canvas, Lettering("六角王冠", FONT::TitleChinese, SIZE, {0, 10}), {0, 10}, SIZE);
}

void DrawCrown(Canvas& canvas) { DrawCrest(canvas, {}, 54, "queen-crown"); }

// 0,0 is the middle of the letters.
void DrawLogo(Canvas& canvas) {
    DrawTitle(canvas);
    const auto above = canvas.At({0, CREST.Y - TITLE.Y});
    DrawCrown(canvas);
}

Drawing PlainLandscape(Daylight (*light)(), bool hasCastle) {
    return [=](Canvas& canvas) {
        Landscape landscape(canvas, light());
        landscape.Draw(hasCastle);
        landscape.DrawVignette();
    };
}

void DrawLoading(Canvas& canvas) {
    Landscape landscape(canvas, Dusk());
    landscape.Draw(true);
    for (const Extra& extra : {Extra{"Archer", BLUE, {-630, 320}, 2}, Extra{"Knight", BLUE, {-420, 360}, 2.4},
                               Extra{"SkeletonWarrior", RED, {630, 325}, 2}, Extra{"Reaper", RED, {440, 365}, 2.4}}) {
        const Puppet puppet(Book::Units(), extra.Type);
        const auto placed = canvas.At(extra.Feet, 0, {extra.Facing() * extra.Scale, extra.Scale});
        puppet.DrawShadow(canvas);
        puppet.Draw(canvas, extra.Player);
    }
    landscape.DrawVignette();
    canvas.Cover(Paint::Vertical(280, 540, Fade({.04, .03, .10, 0}, {.04, .03, .10, .85})));
    const auto placed = canvas.At({0, -367}, .87);
    DrawLogo(canvas);
}

// Both halves are one picture, whose crest is cut in two where they meet.
Drawing Curtain(double side) {
    return [=](Canvas& canvas) {
        canvas.Cover(Paint::Radial({}, 0, {}, 1300, Fade(Rgb(0x4a4468), Rgb(0x1d172c))));
        for (int row = -6; row <= 6; ++row) {
            for (int column = -10; column <= 10; ++column) {
                canvas.Stroke(Hexagon({(column + (row & 1) / 2.0) * 142, row * 123.0}, 76), 2, WHITE.Alpha(.045));
            }
        }
        const auto band = [&](double height) { return RoundBox(Box::Around({}, BACKDROP.Width + 100, 2 * height), 0); };
        DropShadow(canvas, band(14), 4 * side);
        canvas.Fill(band(14), INK);
        canvas.Fill(band(11), Paint::Vertical(side * 5.5 - 5.5, side * 5.5 + 5.5, GOLD_RIM));
        canvas.Fill(band(1.5), INK);
        DrawCrest(canvas, {}, 110, "queen-crown");
    };
}

constexpr double ENTRY_SECONDS = 1.7, IDLE_SECONDS = 3.2;

// The menu asks for its animations by language.
void AddMenuAnimations(Rig& rig, const std::string& language, FigureData::Animation entry, FigureData::Animation idle,
                       const std::vector<int>& pieces) {
    entry.Showings = idle.Showings = {{0, pieces}};
    rig.AddAnimation(language + "-stand", IDLE_SECONDS, idle);
    rig.AddAnimation(language + "-chuzhang", ENTRY_SECONDS, entry);
}

// They run in from both sides, brandish their weapons and stand.
void MakeParty(Output& output) {
    const Extra party[] = {{"Archer", BLUE, {-250, 365}, 2.2},
                           {"DragonNormal", RED, {300, 385}, 2.2},
                           {"Mage", BLUE, {-140, 412}, 2.3},
                           {"SkeletonWarrior", RED, {150, 425}, 2.25},
                           {"Warrior", BLUE, {-5, 455}, 2.7}};
    Rig rig(1.5, false);
    FigureData::Animation entry, idle;
    std::vector<int> pieces;
    int count = 0;
    for (const Extra& extra : party) {
        const Puppet puppet(Book::Units(), extra.Type);
        const int carrier = rig.AddBone(-1, extra.Feet);
        pieces.push_back(rig.AddPiece(carrier, extra.Feet, [&](Canvas& canvas, Colour) {
            const auto scaled = canvas.At({}, extra.Scale);
            puppet.DrawShadow(canvas);
        }));
        const Rig::Actor actor = rig.AddActor(puppet, carrier, extra.Feet, extra.Scale, extra.Player);
        const Motion& stand = puppet.Motions().at("stand");
        std::ranges::copy(actor.PiecesFor(stand.Keys.front()), back_inserter(pieces));

        const double arrival = .8 + .05 * count;
        const FigureData::BonePose arrived{.Stretch = {extra.Facing(), 1}};
        Rig::AddKey(entry, carrier, 0, {.Shift = {-1200 * extra.Facing(), 0}, .Stretch = arrived.Stretch, .Alpha = 0});
        Rig::AddKey(entry, carrier, .01, {.Shift = {-1200 * extra.Facing(), 0}, .Stretch = arrived.Stretch});
        Rig::AddKey(entry, carrier, arrival, arrived);
        for (int round = 0; round < 2; ++round) {
            actor.Perform(entry, puppet.Motions().at("run"), round * (arrival - .1) / 2, (arrival - .1) / 2);
        }
        actor.Perform(entry, puppet.Motions().at("attack"), arrival, ENTRY_SECONDS - arrival);

        Rig::AddKey(idle, carrier, 0, arrived);
        const int breaths = 1 + ++count % 2;
        for (int i = 0; i < breaths; ++i)
            actor.Perform(idle, stand, i * IDLE_SECONDS / breaths, IDLE_SECONDS / breaths);
    }
    for (const char* language : {"en", "ch"}) AddMenuAnimations(rig, language, entry, idle, pieces);
    rig.Write(output, "Menu/Main");
}

void DrawSparkle(Canvas& canvas, Colour) {
    canvas.Glow({}, 26, CREAM.Alpha(.8));
    canvas.Fill(Polygon({{0, -28}, {3, -3}, {28, 0}, {3, 3}, {0, 28}, {-3, 3}, {-28, 0}, {-3, -3}}), WHITE);
}

// The letters swell up, the crown drops onto them, and from then on the gold sparkles.
void MakeTitle(Output& output) {
    Rig rig(1.5, false);
    FigureData::Animation entry, idle;
    const int letters = rig.AddBone(-1, TITLE), crown = rig.AddBone(-1, CREST);
    std::vector<int> pieces{rig.AddPiece(letters, TITLE, [](Canvas& canvas, Colour) { DrawTitle(canvas); }),
                            rig.AddPiece(crown, CREST, [](Canvas& canvas, Colour) { DrawCrown(canvas); })};
    Rig::AddKey(entry, letters, .1, {.Stretch = {.5f, .5f}, .Alpha = 0});
    Rig::AddKey(entry, letters, .55, {.Stretch = {1.07f, 1.07f}});
    Rig::AddKey(entry, letters, .75, {});
    Rig::AddKey(entry, letters, .95, {});
    Rig::AddKey(entry, letters, 1.05, {.Shift = {0, 6}, .Stretch = {1.01f, .95f}});
    Rig::AddKey(entry, letters, 1.25, {});
    Rig::AddKey(entry, crown, .7, {.Turn = -25, .Shift = {0, -200}, .Alpha = 0});
    Rig::AddKey(entry, crown, 1.02, {.Shift = {0, 12}});
    Rig::AddKey(entry, crown, 1.2, {.Turn = 5, .Shift = {0, -12}});
    Rig::AddKey(entry, crown, 1.4, {});

    double time = .2;
    for (const Point at : {Point{-235, -378}, Point{20, -488}, Point{130, -310}, Point{245, -386}}) {
        const int sparkle = rig.AddBone(-1, at);
        pieces.push_back(rig.AddPiece(sparkle, at, DrawSparkle));
        const auto unseen = [](float turn) {
            return FigureData::BonePose{.Turn = turn, .Stretch = {.1f, .1f}, .Alpha = 0};
        };
        Rig::AddKey(entry, sparkle, 0, unseen(0));
        Rig::AddKey(idle, sparkle, time, unseen(-40));
        Rig::AddKey(idle, sparkle, time + .3, {});
        Rig::AddKey(idle, sparkle, time + .6, unseen(40));
        time += .75;
    }
    AddMenuAnimations(rig, "en", entry, idle, pieces);
    pieces.front() = rig.AddPiece(letters, TITLE, [](Canvas& canvas, Colour) { DrawChineseTitle(canvas); });
    AddMenuAnimations(rig, "ch", entry, idle, pieces);
    rig.Write(output, "Menu/Jian");
}

Job Picture(const std::string& name, Box view, Drawing drawing) {
    return {name, [=](Output& output) { output.WriteImage("Scene/" + name, Render(view, 1, drawing)); }, GAME_NAME};
}

std::vector<Job> PlanScenes() {
    return {Picture("Menu", BACKDROP, PlainLandscape(Day, true)),
            Picture("Night", BACKDROP, PlainLandscape(Night, false)),
            Picture("Loading", BACKDROP, DrawLoading),
            Picture("Logo", {-560, -210, 1120, 330}, DrawLogo),
            Picture("CurtainTop", {-1280, -720, 2560, 720}, Curtain(-1)),
            Picture("CurtainBottom", {-1280, 0, 2560, 720}, Curtain(1)),
            {"Party", MakeParty},
            {"Title", MakeTitle, GAME_NAME}};
}

// The menu at rest and during its entry, then the other pictures, each as a screen of 1920 x 1080 shows it.
Image ShowScenes(const std::vector<std::filesystem::path>&) {
    const std::filesystem::path package = TheFolders().Package;
    ContactSheet contact({-480, -270, 960, 540}, 2, INK);
    const auto addScreen = [&](const std::string& label, Drawing drawing) {
        contact.Add(label, [=](Canvas& canvas) {
            const auto halved = canvas.At({}, .5);
            const auto screen = canvas.Clip(RoundBox(Box::Around({}, 1920, 1080), 0));
            drawing(canvas);
        });
    };
    const auto show = [=](Canvas& canvas, const std::string& name, double y = 0) {
        const Image image = Image::Load(package / "Image/Scene" / (name + ".png"));
        canvas.Draw(image, Box::Around({0, y}, image.Width(), image.Height()));
    };
    for (const auto& [animation, share] : {std::pair{"en-stand", .15}, {"en-chuzhang", .3}, {"en-chuzhang", .7}}) {
        addScreen(animation, [=](Canvas& canvas) {
            show(canvas, "Menu");
            for (const char* figure : {"Main.figure", "Jian.figure"}) {
                PackagedFigure(package / "Skeleton/Menu" / figure, 0).Draw(canvas, animation, share);
            }
        });
    }
    addScreen("Loading", [=](Canvas& canvas) { show(canvas, "Loading"); });
    addScreen("Night, Logo", [=](Canvas& canvas) {
        show(canvas, "Night");
        show(canvas, "Logo", -200);
    });
    addScreen("Curtain", [=](Canvas& canvas) {
        show(canvas, "CurtainTop", -360);
        show(canvas, "CurtainBottom", 360);
    });
    return contact.Finish();
}

const Kind SCENES("scenes", {"art/figures", "art/places", "tools/artgen/figures"}, PlanScenes, ShowScenes);

}  // namespace
