/*
 * Turns the written steps of a scene into a picture. Draw fills in what a step's name stands for,
 * then either replays a set, calls the painter listed for that name, or takes it for figures and
 * props. The steps share state, so their order matters: Sky and Wall set the shade and haze that
 * InLight lays over later things, View changes the matrix for what follows, and all chance details
 * come from the same dice.
 */
#include "story/ScenePainter.h"

#include <cmath>

#include "base/Plates.h"
#include "base/Silhouette.h"
#include "figures/Puppet.h"
#include "interface/Badge.h"
#include "story/World.h"

namespace {

constexpr double FIGURES_SHADE = .45;  // they stand out by taking less of the night than the scenery does

Point Towards(double degrees, double length) {
    return {std::cos(Radians(degrees)) * length, std::sin(Radians(degrees)) * length};
}

// A flag names a pose, or a key of one of the figure's animations: "attack.2".
Motion::Key PoseOf(const Step& step, const Puppet& puppet) {
    // The first standing key is the base, so bones that no flag mentions keep their place in that
    // stance.
    Motion::Key key = puppet.Motions().at("stand").Keys.front();
    for (const std::string& flag : step.Flags) {
        // "attack.2" gives "attack" and 2, which is the third key, as they count from 0. A flag
        // without a dot is left to the poses below; an unknown motion or key throws, and Draw
        // reports it.
        if (const auto [motion, index] = SplitOnce(flag, '.'); !index.empty())
            key = puppet.Motions().at(motion).Keys.at(std::stoul(index));
    }
    // Poses change only the bones they list, so several can be combined. They apply in the order
    // of their names, not as written: where two set the same bone, the later name in the alphabet
    // wins.
    for (const auto& [name, pose] : Script::Get().Poses) {
        if (!step.Flags.contains(name)) continue;
        for (const auto& [bone, value] : pose.Values) key.Values[bone] = value;
        if (!pose.Behind.empty()) key.Behind = pose.Behind;
    }
    key.IsBeaten |= step.Has("ko");
    return key;
}

}  // namespace

// Steps are placed in units of the frame, and density only decides the pixels. A size of 1600 by
// 720 at density .5 gives an image of 800 by 360 with the same coordinates.
ScenePainter::ScenePainter(Point size, double density)
    : m_Frame{0, 0, size.X, size.Y},
      m_Image(std::lround(size.X * density), std::lround(size.Y * density)),
      m_Canvas(m_Image, m_Frame) {
    // Kept before any step can change it, for View starts from this matrix each time.
    cairo_get_matrix(m_Canvas.Context(), &m_WholeView);
}

void ScenePainter::Draw(const std::vector<Step>& steps) {
    using P = ScenePainter;
    static const std::map<std::string, void (P::*)(const Step&)> PAINTERS{
        {"sky", &P::Sky},   {"disc", &P::Orb},  {"skywheel", &P::Wheel},  {"ground", &P::Ground},
        {"sea", &P::Sea},   {"wall", &P::Wall}, {"floor", &P::Floor},     {"terrain", &P::Terrain},
        {"mass", &P::Mass}, {"line", &P::Line}, {"sign", &P::Sign},       {"glow", &P::Glow},
        {"rays", &P::Rays}, {"beam", &P::Beam}, {"weather", &P::Weather}, {"mist", &P::Mist},
        {"dark", &P::Dark}, {"blur", &P::Blur}, {"view", &P::View}};
    const Script& script = Script::Get();
    for (const Step& written : steps) {
        const Step step = script.Resolved(written);
        try {
            // Sets are looked up before painters, so a set with a painter's name would hide that
            // painter.
            if (script.Sets.contains(step.Name)) {
                Draw(script.Sets.at(step.Name));
            } else {
                (this->*(PAINTERS.contains(step.Name) ? PAINTERS.at(step.Name) : &P::Things))(step);
            }
        } catch (const std::out_of_range&) {
            // The painters read what they need with at(), and its exception ends up here. The
            // message has the name as written, not its meaning. An error from inside a set is
            // already a runtime_error and passes through, so it names the inner step.
            throw std::runtime_error(written.Name + " lacks a point, a number or that pose");
        }
    }
}

void ScenePainter::Sky(const Step& step) {
    const Words colours = Split(step.Text("colours"), ',');
    Stops stops;
    // Spreads the colours evenly: three of them land at 0, .5 and 1.
    for (const std::string& colour : colours)
        stops.push_back({stops.size() / (colours.size() - 1.0), ToColour(colour)});
    const double horizon = step.Numbers.empty() ? m_Frame.Height * 2 / 3 : step.Numbers[0];
    const bool isSplit = step.Has("across");
    m_Canvas.Cover(isSplit ? Paint::Linear({}, {m_Frame.Width, 0}, stops) : Paint::Vertical(0, horizon, stops));
    // The haze takes the colour at the horizon, which is the last one from top to bottom. In a sky
    // split across it is the middle one, the second of three.
    SetLight(step, stops[isSplit ? stops.size() / 2 : stops.size() - 1].Value);

    for (int i = 0; i < step.Number("stars", 0); ++i) {
        const Point at = Anywhere(0, horizon);
        // Stars fade from the top to nothing at the horizon. In a split sky they belong to the
        // right half: at three quarters of the width the strength is .5, and left of the middle it
        // is negative and cut to 0.
        const double strength = isSplit ? at.X / m_Frame.Width * 2 - 1 : 1 - at.Y / horizon;
        m_Canvas.Fill(Circle(at, m_Dice.Between(.8, 2.6)), CREAM.Alpha(std::max(0.0, strength)));
    }
    const int clouds = step.Number("clouds", 0);
    Step cloud({"cloud", "paper=" + step.Text("cloud", "#ffffff")});
    for (int i = 0; i < clouds; ++i) {
        // Each cloud keeps to its own slice of the width, so they cannot all gather in one place.
        // With four clouds on 1600 units, the second lies between 440 and 760.
        const Point at{(i + m_Dice.Between(.1, .9)) * m_Frame.Width / clouds, m_Dice.Between(.15, .65) * horizon};
        m_Canvas.Layer(m_Dice.Between(.35, .75), [&] { Thing(cloud, at, m_Dice.Between(1.2, 2.6)); });
    }
}

void ScenePainter::Orb(const Step& step) {
    const Point at = step.Points.at(0);
    const double radius = step.Numbers.at(0);
    m_Canvas.Glow(at, radius * 4.5, step.ColourOf("light").Alpha(.8));
    m_Canvas.Fill(Circle(at, radius), step.ColourOf());
    if (!step.Has("craters")) return;
    // From here on the radius is the unit, so the craters grow with the disc. At radius 100 the
    // first one sits 35 to the left and 30 up, 22 in radius.
    const auto placed = m_Canvas.At(at, radius);
    for (const auto& [x, y, size] : {std::array{-.35, -.3, .22}, {.35, .15, .28}, {-.2, .5, .14}, {.25, -.55, .1}})
        m_Canvas.Fill(Circle({x, y}, size), step.ColourOf("light").Alpha(.35));
}

void ScenePainter::Wheel(const Step& step) {
    const double radius = step.Numbers.at(0);
    const auto placed = m_Canvas.At(step.Points.at(0), step.Number("turn", 0), {1, step.Number("flat", 1)});
    // The opacity belongs to the layer as a whole, so crossing strokes do not add up to brighter
    // spots.
    m_Canvas.Layer(step.Number("a", .55), [&] {
        for (const auto& [share, width] : {std::pair{1.0, 12}, {.93, 4}, {.6, 5}, {.14, 8}})
            m_Canvas.Stroke(Circle({}, radius * share), width, HALO);
        // Of the 60 marks, every fifth is a spoke from the hub to the rim; the others are short
        // ticks at the rim.
        for (int degrees = 0; degrees < 360; degrees += 6) {
            const bool isSpoke = degrees % 30 == 0;
            m_Canvas.Stroke(Curve({Towards(degrees, radius * (isSpoke ? .14 : .93)), Towards(degrees, radius)}), 4,
                            HALO);
            // Three degrees past a mark at 12 is 15, halfway between two spokes, so each of the
            // twelve fields gets one star.
            if (degrees % 30 == 12) m_Canvas.Fill(Star(Towards(degrees + 3, radius * .77), radius * .04), CREAM);
        }
    });
}

void ScenePainter::Ground(const Step& step) {
    // The shape reaches 20 units past the frame at the sides and the bottom, which keeps its lit
    // outline out of sight there.
    const double top = step.Numbers.at(0), bottom = m_Frame.Bottom() + 20, wave = step.Number("wave", 16);
    constexpr int BENDS = 6;
    std::vector<Point> points{{-20, bottom, true}};
    for (int i = 0; i <= BENDS; ++i) {
        // The slope is shared between both ends: with 60, the left end lies 30 lower and the right
        // end 30 higher than the top.
        const double tilt = step.Number("slope", 0) * (static_cast<double>(i) / BENDS - .5);
        points.push_back(
            {-20 + (m_Frame.Width + 40) * i / BENDS, top - tilt + m_Dice.Between(-wave, wave), i % BENDS == 0});
    }
    points.push_back({m_Frame.Width + 20, bottom, true});
    const Colour colour = step.ColourOf();
    InLight(step, 1, [&] {
        m_Canvas.Fill(Blob(points), Paint::Vertical(top, bottom + 60, Fade(colour, colour.Mix(colour.Shadow(), .8))));
        m_Canvas.Stroke(Blob(points), 4, colour.Lit().Alpha(.7));
        // Marks near the upper edge would otherwise stick out over the wavy outline.
        const auto inside = m_Canvas.Clip(Blob(points));
        for (int i = 0; i < 110; ++i) {
            const Point at = Anywhere(top, bottom);
            // Marks grow towards the viewer, from .6 at the top to 1.6 at 130 units below it.
            const auto placed = m_Canvas.At(at, .6 + (at.Y - top) / 130);
            const Colour mark = (i % 3 ? colour.Lit() : colour.Shadow()).Alpha(.4);
            if (step.Has("tufts")) {
                for (const Point tip : {Point{-5, -8}, Point{0, -13}, Point{5, -9}})
                    m_Canvas.Stroke(Curve({{tip.X * .35, 0}, tip}), 1.8, mark);
            } else {
                m_Canvas.Fill(Oval({}, m_Dice.Between(4, 15), 1.8), mark);
            }
        }
    });
}

void ScenePainter::Sea(const Step& step) {
    const double top = step.Numbers.at(0), bottom = m_Frame.Bottom();
    const Colour colour = step.ColourOf();
    InLight(step, 1, [&] {
        // The far edge is mixed with the haze, so the water runs into the colour of the sky above
        // it.
        m_Canvas.Fill(Band(top, bottom),
                      Paint::Vertical(top, bottom, {{0, colour.Mix(m_Haze, .55)}, {.3, colour}, {1, colour.Shadow()}}));
        for (int i = 0; i < 130; ++i) {
            const Point at = Anywhere(top + 5, bottom);
            const auto placed = m_Canvas.At(at, .3 + (at.Y - top) / 150);
            m_Canvas.Stroke(Curve({{-20, 0}, {-10, 2}, {0, -3, true}, {10, 2}, {20, 0}}), 2, WHITE.Alpha(.3));
        }
    });
    // The setting's value is the x of the light on the water. The streaks spread as they come
    // nearer, with a reach of 36 at the horizon and 76 a hundred units below. They are drawn
    // outside InLight, so the shade does not dull them.
    for (double y = top + 4; step.Has("glitter") && y < bottom; y += 11) {
        const double reach = 36 + (y - top) * .4;
        const Point at{step.Number("glitter", 0) + m_Dice.Between(-reach, reach) / 2, y};
        m_Canvas.Fill(Oval(at, m_Dice.Between(.3, 1) * reach, 2.6), m_Haze.Lit().Alpha(.6));
    }
}

void ScenePainter::Wall(const Step& step) {
    const Colour colour = step.ColourOf();
    const double width = step.Number("brick", 130), height = step.Number("course", 60);
    // This shows through the gaps of 4 units between the bricks as mortar.
    m_Canvas.Cover(colour.Shadow());
    for (int row = 0; row * height < m_Frame.Height; ++row) {
        // Odd rows start half a brick further left, at -65 for a width of 130, so the joints do
        // not line up.
        for (double x = -width * (row % 2) / 2; x < m_Frame.Width; x += width) {
            m_Canvas.Fill(RoundBox({x, row * height, width - 4, height - 4}, 6),
                          colour.Mix(colour.Shadow(), m_Dice.Between(.1, .55)));
        }
    }
    m_Canvas.Cover(Paint::Vertical(0, m_Frame.Height * .6, Fade(INK.Alpha(.55), INK.Alpha(0))));
    SetLight(step, colour.Shadow());
}

void ScenePainter::Floor(const Step& step) {
    const double top = step.Numbers.at(0), bottom = m_Frame.Bottom(), middle = m_Frame.Middle().X;
    const Colour colour = step.ColourOf(), joint = colour.Shadow().Shadow().Alpha(.45);
    InLight(step, 1, [&] {
        m_Canvas.Fill(Band(top, bottom), Paint::Vertical(top, bottom, Fade(colour.Shadow(), colour)));
        // The joints fan out from the middle: on a floor 170 deep, each ends twice as far from the
        // middle as it began.
        for (double x = -middle; x <= middle; x += 80)
            m_Canvas.Stroke(Curve({{middle + x, top}, {middle + x * (1 + (bottom - top) / 170), bottom}}), 3, joint);
        // Cross joints lie at 0, 20, 48 and 87.2 below the top, each gap 1.4 times the last, which
        // gives the depth. The first is thicker, to mark the foot of the wall.
        for (double down = 0; top + down < bottom; down = down * 1.4 + 20)
            m_Canvas.Fill(Band(top + down - 1, top + down + (down == 0 ? 8 : 2)), joint);
    });
}

// The steps of the named set are read as regions of a map here, not painted one by one.
void ScenePainter::Terrain(const Step& step) { DrawWorld(m_Canvas, m_Frame, Script::Get().Sets.at(step.Text("of"))); }

// One at a point, or `n` of them between two corners. The farthest have the first size, the nearest the second.
void ScenePainter::Things(const Step& step) {
    std::vector<Step> kinds;
    // For "a+b" Draw could only look up the joined name, so each part is resolved here by itself,
    // with its own copy of the settings.
    for (const std::string& name : Split(step.Name, '+')) {
        kinds.push_back(step);
        kinds.back().Name = name;
        kinds.back() = Script::Get().Resolved(kinds.back());
    }
    const int count = step.Number("n", 1);
    // at(0) goes first and throws on a step without points, before back() could touch an empty
    // list.
    const Point from = step.Points.at(0), to = step.Points.back();
    // Sorted by depth, so the far ones are drawn first and the near ones cover them. Two may share
    // a depth, hence a multimap.
    std::multimap<double, int> byDepth;
    // Steps of .618 scatter the depths without clusters: 0, .618, .236, .854 and so on, each moved
    // by up to .2.
    for (int i = 0; i < count; ++i) byDepth.emplace(std::fmod(i * .618 + m_Dice.Between(0, .2), 1), i);

    // The first kind decides how much shade the whole group takes.
    InLight(step, kinds[0].Has("team") ? FIGURES_SHADE : 1, [&] {
        for (const auto& [depth, i] : byDepth) {
            const double jitter = step.Has("even") || count == 1 ? 0 : m_Dice.Between(-1, 1);
            // Of five, the third stands at .5, moved by at most .075 either way. A single one has
            // no jitter, and max() keeps it from dividing by zero.
            const double across = (i + jitter * .3) / std::max(1, count - 1);
            const double size = std::lerp(step.Numbers.at(0), step.Numbers.back(), depth);
            Thing(kinds[i % kinds.size()], {std::lerp(from.X, to.X, across), std::lerp(from.Y, to.Y, depth)},
                  size * (1 + jitter * step.Number("vary", 0)));
        }
    });
}

void ScenePainter::Thing(const Step& step, Point at, double size) {
    const Book& book = Script::Drawings();
    const Colour team = PLAYER_COLOURS.at(step.Number("team", 1));
    // A negative size mirrors the drawing: only the width keeps the sign, so it stays upright.
    const auto placed = m_Canvas.At(at, step.Number("turn", 0), {size * step.Number("wide", 1), std::abs(size)});
    // A name without a design is a plain part, such as a prop, and has neither pose nor shadow.
    if (!book.Designs.contains(step.Name))
        return PartPainter(book, team).Recoloured(step.Options).Draw(m_Canvas, step.Name);

    const Puppet puppet(book, step.Name, step.Options);
    if (!step.Has("air") && !step.Has("turn")) puppet.DrawShadow(m_Canvas);
    puppet.Draw(m_Canvas, team, PoseOf(step, puppet));
}

// A cliff, a road, a wave: any large shape.
void ScenePainter::Mass(const Step& step) {
    const Path outline = step.Has("sharp") ? Polygon(step.Points) : Blob(step.Points);
    const Box box = m_Canvas.Bounds(outline);
    const Colour colour = step.ColourOf();
    InLight(step, 1, [&] {
        // Drawn before the fill, which covers its inner half and leaves a dark rim of 5 units.
        if (!step.Has("soft")) m_Canvas.Stroke(outline, 10, colour.Shadow().Shadow());
        m_Canvas.Fill(outline, Paint::Vertical(box.Y, box.Bottom(), Fade(colour, colour.Mix(colour.Shadow(), .8))));
        const auto inside = m_Canvas.Clip(outline);
        m_Canvas.Stroke(outline, 14, (step.Has("edge") ? step.ColourOf("edge") : colour.Lit()).Alpha(.55));
        // The number of marks follows the area of the box, 20 for one of 500 by 200; the clip
        // drops those outside the shape.
        for (int i = 0; i < box.Width * box.Height / 5000; ++i) {
            const Point at{m_Dice.Between(box.X, box.Right()), m_Dice.Between(box.Y, box.Bottom())};
            m_Canvas.Fill(Oval(at, m_Dice.Between(8, 34), 3.5), (i % 2 ? colour.Lit() : colour.Shadow()).Alpha(.3));
        }
    });
}

void ScenePainter::Line(const Step& step) {
    const double width = step.Numbers.at(0);
    InLight(step, 1, [&] {
        if (!step.Has("soft")) m_Canvas.Stroke(Curve(step.Points), width + 6, INK);
        m_Canvas.Stroke(Curve(step.Points), width, step.ColourOf());
    });
}

void ScenePainter::Sign(const Step& step) {
    const auto placed = m_Canvas.At(step.Points.at(0), step.Number("turn", 0), {1, 1});
    DrawIcon(m_Canvas, step.Text("icon"), {}, step.Numbers.at(0), step.ColourOf().Mix(WHITE, .6), step.ColourOf());
}

void ScenePainter::Glow(const Step& step) {
    m_Canvas.Glow(step.Points.at(0), step.Numbers.at(0), step.ColourOf().Alpha(step.Number("a", .7)));
}

void ScenePainter::Rays(const Step& step) {
    const auto placed = m_Canvas.At(step.Points.at(0));
    const double reach = step.Numbers.at(0);
    const Colour colour = step.ColourOf();
    const Paint fading = Paint::Radial({}, 0, {}, reach, Fade(colour.Alpha(step.Number("a", .55)), colour.Alpha(0)));
    // Wedges start every 20 degrees and are at most 12 wide, so at least 8 degrees stay open
    // between them.
    for (int degrees = 0; degrees < 360; degrees += 20)
        m_Canvas.Fill(Polygon({{}, Towards(degrees, reach), Towards(degrees + m_Dice.Between(5, 12), reach)}), fading);
}

// A shaft of light that fades from its first corner to its last.
void ScenePainter::Beam(const Step& step) {
    const Colour colour = step.ColourOf().Alpha(step.Number("a", .4));
    m_Canvas.Fill(Polygon(step.Points),
                  Paint::Vertical(step.Points.at(0).Y, step.Points.back().Y, Fade(colour, colour.Alpha(0))));
}

void ScenePainter::Mist(const Step& step) {
    // The second number is half the height: 200 and 50 give a band from 150 to 250, densest at
    // 200.
    const double middle = step.Numbers.at(0), reach = step.Numbers.at(1);
    const Colour colour = (step.Has("colour") ? step.ColourOf() : m_Haze).Alpha(step.Number("a", .55));
    m_Canvas.Fill(
        Band(middle - reach, middle + reach),
        Paint::Vertical(middle - reach, middle + reach, {{0, colour.Alpha(0)}, {.5, colour}, {1, colour.Alpha(0)}}));
}

void ScenePainter::Weather(const Step& step) {
    const Words colours = Split(step.Text("colour"), ',');
    for (int i = 0; i < step.Number("n", 120); ++i) {
        // Starts up to 40 units above the frame, so that trails also come in over its upper edge.
        const auto placed = m_Canvas.At(Anywhere(-40, m_Frame.Bottom()), m_Dice.Between(.4, 1.3));
        const Colour colour = NamedColour(colours[i % colours.size()]).Alpha(m_Dice.Between(.35, .9));
        if (step.Has("lit")) m_Canvas.Glow({}, 18, colour.Alpha(.5));
        m_Canvas.Stroke(Curve({{}, ToPoint(step.Text("trail", "1,1"))}), step.Number("thick", 5), colour);
    }
}

// Leaves a pool of light around a point.
void ScenePainter::Dark(const Step& step) {
    const Point at = step.Points.at(0);
    const double radius = step.Numbers.at(0);
    const Colour night = Rgb(0x0a081f, step.Number("a", .75));
    // With a radius of 300 the picture stays clear up to 120 from the point and is darkest from
    // 300 outwards.
    m_Canvas.Cover(Paint::Radial(at, radius * .4, at, radius, Fade(night.Alpha(0), night)));
}

// Puts all that has been drawn out of focus. Two reductions, for one alone would show its pixels.
void ScenePainter::Blur(const Step&) {
    Image small = m_Image;
    // The second pass enlarges the tiny first picture, which smooths its coarse pixels. The grown
    // frame pushes the soft borders out of view.
    for (const double density : {.16, .4})
        small = Render(m_Frame, density, [&](Canvas& canvas) { canvas.Draw(small, m_Frame.Grown(6)); });
    // A new canvas maps the plain frame, so a view that is still enlarged does not enlarge the
    // picture again.
    Canvas(m_Image, m_Frame).Draw(small, m_Frame.Grown(6));
}

// Brings a point to the middle and enlarges what follows; without one it shows the whole again.
void ScenePainter::View(const Step& step) {
    cairo_t* context = m_Canvas.Context();
    // Starting from the whole keeps one view from adding to the last. The calls below act on a
    // point in reverse: with 400,300 and factor 2 on 1600 by 720, the point 500,300 lands at
    // 1000,360.
    cairo_set_matrix(context, &m_WholeView);
    if (step.Points.empty()) return;
    cairo_translate(context, m_Frame.Middle().X, m_Frame.Middle().Y);
    cairo_scale(context, step.Numbers.at(0), step.Numbers[0]);
    cairo_translate(context, -step.Points[0].X, -step.Points[0].Y);
}

void ScenePainter::SetLight(const Step& step, Colour haze) {
    m_Shade = step.ColourOf("shade").Alpha(step.Number("dim", 0));
    m_Haze = haze;
}

void ScenePainter::InLight(const Step& step, double share, const std::function<void()>& draw) {
    // "black" makes a silhouette and overrides both the scene's shade and "lit". Otherwise the
    // share counts: a dim of .4 leaves .18 on figures.
    const Colour shade = step.Has("black") ? INK.Alpha(.93) : m_Shade.Alpha(step.Has("lit") ? 0 : m_Shade.A * share);
    const Colour haze = m_Haze.Alpha(step.Number("far", 0));
    if (shade.A == 0 && haze.A == 0 && !step.Has("a")) return draw();
    m_Canvas.Layer(step.Number("a", 1), [&] {
        draw();
        // Restricts the coats to what draw() has painted in this layer; without it they would tint
        // the whole frame.
        cairo_set_operator(m_Canvas.Context(), CAIRO_OPERATOR_ATOP);  // until the layer ends
        for (const Colour coat : {shade, haze}) {
            if (coat.A > 0) m_Canvas.Cover(coat);
        }
    });
}

Path ScenePainter::Band(double top, double bottom) const { return RoundBox({0, top, m_Frame.Width, bottom - top}, 0); }

Point ScenePainter::Anywhere(double top, double bottom) {
    return {m_Dice.Between(0, m_Frame.Width), m_Dice.Between(top, bottom)};
}
