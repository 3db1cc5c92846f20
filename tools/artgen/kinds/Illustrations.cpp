// Upright scenes for the events' popup and the encyclopedia's races. art/illustrations.txt stages them before the
// game's landscape, art/events.txt anywhere, in the language of the stories.

#include <cmath>

#include "base/Dice.h"
#include "base/Kind.h"
#include "base/Plates.h"
#include "base/Silhouette.h"
#include "figures/Landscape.h"
#include "interface/Badge.h"
#include "story/ScenePainter.h"

namespace {

// The part of the landscape that is seen, and how large it comes out.
constexpr Box VIEW{-315, -430, 630, 930};
// Brings the view's 630 by 930 down to a picture of 420 by 620.
constexpr double SCALE = 2 / 3.0;

// The table holds functions, so only the light that is asked for is made. An unknown name throws.
Daylight LightNamed(const std::string& name) {
    const std::map<std::string, Daylight (*)()> lights{{"day", Day}, {"dusk", Dusk}, {"night", Night}};
    return lights.at(name)();
}

// The glow reaches three times the radius and goes first, so the body and its bright rim stay
// crisp on top of it.
void DrawOrb(Canvas& canvas, Point middle, double radius, Colour colour, Colour light) {
    canvas.Glow(middle, radius * 3, light.Alpha(.85));
    canvas.Fill(Circle(middle, radius),
                Paint::Radial(middle, radius * .5, middle, radius, Fade(colour.Mix(light, .1), colour)));
    canvas.Stroke(Circle(middle, radius), 4, light.Lit());
}

// Snow, petals, rain: strokes of the length and direction of `trail` all over the picture.
void DrawWeather(Canvas& canvas, Point trail, double thickness, Colour colour) {
    // The fixed start value keeps the strokes in the same places from run to run.
    Dice dice(11);
    for (int i = 0; i < 130; ++i) {
        // Starts 60 left of the view, so trails that lead to the right also fill the left edge.
        const auto placed = canvas.At({dice.Between(VIEW.X - 60, VIEW.Right()), dice.Between(VIEW.Y, VIEW.Bottom())},
                                      dice.Between(.5, 1.3));
        canvas.Stroke(Curve({{}, trail}), thickness, colour.Alpha(dice.Between(.4, .9)));
    }
}

void DrawPuppet(Canvas& canvas, const Book& book, const Words& words) {
    const Puppet puppet(book, words.at(1));
    const double size = ToNumber(words.at(3));
    // A negative size mirrors the figure without turning it upside down: -1.5 scales by -1.5
    // across and 1.5 upwards.
    const auto placed = canvas.At(ToPoint(words.at(2)), 0, {size, std::abs(size)});
    puppet.DrawShadow(canvas);
    puppet.Draw(canvas, words.size() > 4 ? NamedColour(words[4]) : BLUE);
}

// Carries out one line of a scene on a canvas in the landscape's measures. Steps paint over one
// another in the order of the file. The words are fetched with at() only in the branch that needs
// them, so a line that is too short throws.
void DrawStep(Canvas& canvas, const Words& words) {
    const std::string& step = words[0];
    const auto point = [&](size_t i) { return ToPoint(words.at(i)); };
    const auto number = [&](size_t i) { return ToNumber(words.at(i)); };
    const auto colour = [&](size_t i) { return NamedColour(words.at(i)); };
    if (step == "land") {
        Daylight light = LightNamed(words.at(1));
        // The third word may be left out, but the colour of the roofs is the fourth, so it can't
        // be given without it.
        if (words.size() > 3) light.Roofs = colour(3);
        return DrawLandscape(canvas, light, words.size() > 2 ? words[2] : "");
    }
    if (step == "unit") return DrawPuppet(canvas, Book::Units(), words);
    if (step == "place") return DrawPuppet(canvas, Book::Places(), words);
    if (step == "sign") return DrawIcon(canvas, words.at(1), point(2), number(3), colour(4).Mix(WHITE, .7), colour(4));
    if (step == "orb") return DrawOrb(canvas, point(1), number(2), colour(3), colour(4));
    if (step == "glow") return canvas.Glow(point(1), number(2), colour(3).Alpha(.85));
    if (step == "weather") return DrawWeather(canvas, point(1), number(2), colour(3));
    if (step == "tint") return canvas.Cover(colour(1).Alpha(number(2)));
    throw std::runtime_error("unknown step \"" + step + '"');
}

// `draw` gets a canvas on which VIEW is seen.
Sprite DrawFramed(const Drawing& draw) {
    const Box box = Box::Around({}, VIEW.Width * SCALE, VIEW.Height * SCALE);
    return Sprite::Draw(box, 1, [&](Canvas& canvas) {
        const auto rounded = canvas.Clip(RoundBox(box, 12));
        // The box lies around zero while the view's middle is at {0, 35}, so the scene moves up by
        // 35 * 2/3, about 23. The middle is at 0 across and needs no shift there.
        const auto framed = canvas.At({0, -VIEW.Middle().Y * SCALE}, SCALE);
        draw(canvas);
        // Darkens the rim last, over whatever was drawn. The middle is clear up to 330; the
        // corners, about 562 away, lie some four fifths of the way to the full shade at 620.
        canvas.Cover(Paint::Radial(VIEW.Middle(), 330, VIEW.Middle(), 620, Fade(INK.Alpha(0), INK.Alpha(.55))));
    });
}

Sprite DrawScene(const std::vector<Words>& steps) {
    return DrawFramed([&](Canvas& canvas) {
        for (const Words& step : steps) DrawStep(canvas, step);
    });
}

// The stage is painted as a picture of its own, in the view's measures and at SCALE, and then laid
// over the whole view. So it gets the same corners and shade as the scenes from DrawScene.
Sprite DrawStaged(const std::vector<Words>& steps) {
    ScenePainter painter({VIEW.Width, VIEW.Height}, SCALE);
    painter.Draw({steps.begin(), steps.end()});
    return DrawFramed([&](Canvas& canvas) { canvas.Draw(painter.Picture(), VIEW); });
}

Sprite DrawWeatherButton(const std::string& icon, const std::string& colour) {
    return DrawBadge({{"shape", "square"}, {"size", "84"}, {"density", "1.5"}, {"icon", icon}, {"colour", colour}});
}

// Each scene's heading and steps.
using Scenes = std::vector<std::pair<Words, std::vector<Words>>>;

Scenes ReadScenes(const std::string& file) {
    Scenes scenes;
    ReadLines(TheFolders().Project / file, [&](const Words& words) {
        // A heading keeps all its words; later lines belong to it until the next one. That is why
        // a step needs a scene before it.
        if (words[0] == "event" || words[0] == "picture") return scenes.push_back({words, {}});
        if (scenes.empty()) throw std::runtime_error("a step before the first scene");
        scenes.back().second.push_back(words);
    });
    return scenes;
}

// All events go into one sheet: the buttons share the first page and each scene gets a page of its
// own. A "picture" is written as a separate image instead.
void MakeIllustrations(Output& output) {
    const Scenes scenes = ReadScenes("art/illustrations.txt");

    // The buttons are always seen; a scene goes to the renderer only when its event comes.
    Sheet events;
    events.Add("Icon_Event_Climate_Side", DrawWeatherButton("sun-cloud", "move"));
    for (const auto& [heading, steps] : scenes) {
        // The button is optional, but needs both words: "event Flood wave heal" makes
        // "Icon_Event_Flood_Side" with the icon "wave", while an icon without a colour throws.
        if (heading.size() > 2)
            events.Add("Icon_Event_" + heading[1] + "_Side", DrawWeatherButton(heading[2], heading.at(3)));
    }
    for (const auto& [heading, steps] : scenes) {
        if (heading[0] == "picture") {
            output.WriteImage(heading.at(1), DrawScene(steps).Pixels);
        } else {
            events.StartPage();
            events.Add("Icon_Event_" + heading.at(1), DrawScene(steps));
        }
    }
    // These scenes get no button, and each is taken for an event whatever the first word of its
    // heading is.
    for (const auto& [heading, steps] : ReadScenes("art/events.txt")) {
        events.StartPage();
        events.Add("Icon_Event_" + heading.at(1), DrawStaged(steps));
    }
    output.WriteSheet("Event/Event", events);
}

// A single job, since every scene adds to the one sheet that is written at the end.
std::vector<Job> PlanIllustrations() { return {{"Illustrations", MakeIllustrations}}; }

const Kind ILLUSTRATIONS("illustrations",
                         {"art/illustrations.txt", "art/events.txt", "art/colours.txt", "art/figures", "art/places",
                          "art/story/stock.txt", "art/story/props.txt", "tools/artgen/figures",
                          "tools/artgen/interface", "tools/artgen/story"},
                         PlanIllustrations);

}  // namespace
