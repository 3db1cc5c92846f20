// The pictures of the tutorial's pages, staged in art/lessons.txt. They hold no words, so all languages get the same.

#include <cmath>

#include "base/Kind.h"
#include "base/Plates.h"
#include "base/Silhouette.h"
#include "figures/Puppet.h"
#include "interface/Badge.h"
#include "terrain/MapPainter.h"
#include "terrain/Tiles.h"

namespace {

using Steps = std::vector<Words>;

constexpr Box VIEW{30, 10, 720, 300};
// Makes the view's 720 by 300 into a picture of 960 by 400.
constexpr double DENSITY = 4 / 3.0;
constexpr RowCol MAP_SIZE{5, 9};
constexpr double FEET_BELOW = 30;

// The row comes first: "2:4" is row 2, column 4, both counted from 0.
RowCol ToCell(const std::string& text) {
    const auto [row, column] = SplitOnce(text, ':');
    return {static_cast<int>(ToNumber(row)), static_cast<int>(ToNumber(column))};
}

// A colon tells a cell from a point: "2:4" is the middle of that cell, "120,80" a place on the
// canvas as it stands.
Point ToPlace(const std::string& text) {
    return text.find(':') == std::string::npos ? ToPoint(text) : MapPainter::Middle(ToCell(text));
}

// The same meadow lies under every lesson; only the marks differ. They are gathered here rather
// than in DrawStep, so they belong to the map and lie below all figures, wherever they stand in
// the list.
MapPainter::Cells LayOutMeadow(const Steps& steps) {
    MapPainter::Cells cells(MAP_SIZE.Row);
    for (int row = 0; row < MAP_SIZE.Row; ++row) {
        for (int column = 0; column < MAP_SIZE.Col; ++column) {
            // Woods fill columns 0 and 7 except in row 2, which stays open from side to side.
            const bool isWood = (column == 0 || column == 7) && row != 2;
            cells[row].push_back({{isWood ? TILE_TYPE::Forest : TILE_TYPE::Land, TILE_STYLE::Normal, 1}});
        }
    }
    for (const Words& words : steps) {
        if (words[0] != "mark") continue;
        for (size_t i = 2; i < words.size(); ++i) {
            const RowCol cell = ToCell(words[i]);
            // "mark Move 2:3 2:4" puts "Tile_HighLight_Move" on two cells. A cell beyond the map's
            // 5 rows or 9 columns throws, and a cell marked twice keeps both marks.
            cells.at(cell.Row).at(cell.Col).Marks.push_back("Tile_HighLight_" + words[1]);
        }
    }
    return cells;
}

void DrawUnit(Canvas& canvas, const std::string& design, bool isEnemy) {
    const Puppet puppet(Book::Units(), design);
    // Enemies are mirrored, so the two sides can face each other with the same designs.
    const auto facing = canvas.At({0, FEET_BELOW}, 0, {isEnemy ? -1.0 : 1.0, 1});
    puppet.DrawShadow(canvas);
    puppet.Draw(canvas, isEnemy ? NamedColour("player2") : BLUE);
}

void DrawButton(Canvas& canvas, const Words& words) {
    Settings settings{{"shape", "square"}, {"size", "56"}, {"density", "2"}};
    settings["icon"] = words.at(2);
    settings["colour"] = words.at(3);
    // Further settings come after the icon and the colour and replace what is set above, so
    // "size=80" makes a larger button.
    for (size_t i = 4; i < words.size(); ++i) {
        const auto [key, value] = SplitOnce(words[i], '=');
        settings[key] = value;
    }
    DrawBadge(settings).DrawOn(canvas);
}

void DrawUnitCard(Canvas& canvas, const std::string& design, Colour colour) {
    const Box box = Box::Around({}, 64, 80);
    DrawCard(canvas, box, colour, GOLD_RIM);
    Puppet(Book::Units(), design).DrawFitted(canvas, BLUE, box.Grown(-8), 1);
}

void DrawPanel(Canvas& canvas, Point size) {
    const Box box = Box::Around({}, size.X, size.Y);
    DropShadow(canvas, RoundBox(box, 12));
    // DrawRim paints the rim and returns the shape inside it, which is then filled. The shadow has
    // to be drawn before both.
    canvas.Fill(DrawRim(canvas, box, 12, 3, Sliced(box, 0, GOLD_RIM)),
                Sliced(box, 0, Fade(NamedColour("dusk"), NamedColour("night"))));
}

void DrawArrow(Canvas& canvas, Point way) {
    const double length = std::hypot(way.X, way.Y);
    // The arrow is drawn along the x axis and then turned. atan2 gives radians, and dividing by
    // Radians(1) makes degrees of them: a way of {0, 100} turns by 90.
    const auto turned = canvas.At({}, std::atan2(way.Y, way.X) / Radians(1), {1, 1});
    // The head keeps its length of 22 and only the shaft grows: a way of 100 has its neck at 78.
    // The way should therefore be longer than 22.
    const double neck = length - 22;
    const Path arrow = Polygon({{0, -3}, {neck, -7}, {neck, -16}, {length, 0}, {neck, 16}, {neck, 7}, {0, 3}});
    // Stroked before it is filled, so the fill hides the inner half of the line and only an
    // outline around the arrow remains.
    canvas.Stroke(arrow, 5, INK);
    canvas.Fill(arrow, HALO);
}

void DrawPointer(Canvas& canvas) {
    const Path pointer = Polygon({{8, 8}, {8, 44}, {17, 36}, {23, 49}, {30, 46}, {24, 33}, {35, 33}});
    canvas.Stroke(pointer, 5, INK);
    canvas.Fill(pointer, WHITE);
}

void DrawStep(Canvas& canvas, const Words& words) {
    const std::string& step = words[0];
    // Already drawn with the map, and its second word is the name of a mark, which ToPlace
    // couldn't read.
    if (step == "mark") return;
    const Point place = ToPlace(words.at(1));
    // Stays in force to the end of the function, so each of the drawings below works around its
    // own zero.
    const auto placed = canvas.At(place);
    if (step == "unit" || step == "enemy") return DrawUnit(canvas, words.at(2), step == "enemy");
    if (step == "place") return Puppet(Book::Places(), words.at(2)).Draw(canvas, NamedColour(words.at(3)));
    if (step == "button") return DrawButton(canvas, words);
    if (step == "card") return DrawUnitCard(canvas, words.at(2), NamedColour(words.at(3)));
    if (step == "panel") return DrawPanel(canvas, ToPoint(words.at(2)));
    if (step == "pointer") return DrawPointer(canvas);
    if (step != "arrow") throw std::runtime_error("unknown step \"" + step + '"');
    const Point to = ToPlace(words.at(2));
    // The canvas has already moved to the start, so the arrow needs the way from there and not the
    // target itself.
    DrawArrow(canvas, {to.X - place.X, to.Y - place.Y});
}

Image DrawLesson(const MapPainter& painter, const Steps& steps) {
    return Render(VIEW, DENSITY, [&](Canvas& canvas) {
        // The rim comes first and gives the shape to clip to; the map and all steps then stay
        // inside it.
        const auto inside = canvas.Clip(DrawRim(canvas, VIEW.Grown(-2.5), 12, 3, Sliced(VIEW, 0, GOLD_RIM)));
        painter.Draw(canvas, LayOutMeadow(steps));
        for (const Words& step : steps) DrawStep(canvas, step);
    });
}

void MakeLessons(Output& output) {
    std::map<std::string, Steps> scenes;
    // Points to the scene being read. It stays valid while others are added, as a map doesn't move
    // its entries.
    Steps* scene = nullptr;
    ReadLines(TheFolders().Project / "art/lessons.txt", [&](const Words& words) {
        if (words[0] == ">") {
            scene = &scenes[words.at(1)];
            // Scenes named behind the heading are copied in front of its own steps: "> Teach_Move
            // Camp" starts with all of Camp. They have to stand earlier in the file, or at()
            // throws.
            for (size_t i = 2; i < words.size(); ++i) std::ranges::copy(scenes.at(words[i]), back_inserter(*scene));
        } else if (scene) {
            scene->push_back(words);
        } else {
            throw std::runtime_error("a step before the first scene");
        }
    });

    const TileStyle& style = TileStyle::All().front();
    // Filled once and shared by all lessons. The sheets have to be added before the first
    // DrawLesson, which draws its map from them.
    MapPainter painter;
    painter.AddSheet("Tile/Ground" + style.Number, DrawGrounds(style));
    painter.AddSheet("Tile/tile", DrawAllProps(style));
    painter.AddSheet("Tile/highlight", DrawHighlights());
    for (const auto& [name, steps] : scenes) {
        // Scenes with other names serve only as parts for those that do become pictures.
        if (!name.starts_with("Teach_")) continue;
        const Image picture = DrawLesson(painter, steps);
        for (const char* folder : {"Teach/", "TeachCN/"}) output.WriteImage(folder + name, picture);
    }
}

std::vector<Job> PlanLessons() { return {{"Lessons", MakeLessons}}; }

const Kind LESSONS("lessons",
                   {"art/lessons.txt", "art/colours.txt", "art/figures", "art/places", "art/terrain",
                    "tools/artgen/figures", "tools/artgen/interface", "tools/artgen/terrain"},
                   PlanLessons);

}  // namespace
