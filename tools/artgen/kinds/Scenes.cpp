// What the boot, the main menu and the loading screen show: landscapes, the title, the party and the curtain.

#include <cmath>

#include "base/ContactSheet.h"
#include "base/Lettering.h"
#include "base/Plates.h"
#include "figures/Landscape.h"
#include "figures/Rig.h"

namespace {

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
        DrawLandscape(canvas, light(), hasCastle ? "Castle_Human" : "");
        DrawVignette(canvas, light());
    };
}

void DrawLoading(Canvas& canvas) {
    DrawLandscape(canvas, Dusk(), "Castle_Human");
    for (const Extra& extra : {Extra{"Archer", BLUE, {-630, 320}, 2}, Extra{"Knight", BLUE, {-420, 360}, 2.4},
                               Extra{"SkeletonWarrior", RED, {630, 325}, 2}, Extra{"Reaper", RED, {440, 365}, 2.4}}) {
        const Puppet puppet(Book::Units(), extra.Type);
        const auto placed = canvas.At(extra.Feet, 0, {extra.Facing() * extra.Scale, extra.Scale});
        puppet.DrawShadow(canvas);
        puppet.Draw(canvas, extra.Player);
    }
    DrawVignette(canvas, Dusk());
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
    const Extra party[] = {{"Mage", BLUE, {-385, 365}, 2.2},
                           {"DragonNormal", RED, {340, 385}, 2.2},
                           {"Warrior", BLUE, {-230, 412}, 2.4},
                           {"SkeletonWarrior", RED, {140, 425}, 2.25},
                           {"Archer", BLUE, {-55, 455}, 2.6}};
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
            Picture("Day", BACKDROP, PlainLandscape(Day, false)),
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
