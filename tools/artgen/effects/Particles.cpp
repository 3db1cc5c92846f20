/*
 * Draws the pictures that effects are made of, each in a fixed frame about 100 units wide which
 * DrawParticle scales to the wanted size. A name is looked up in a table of drawing functions, and
 * one that is not there is drawn as a glowing icon. Most shapes are layered from a wide, faint or
 * dark underlay to a bright middle, so the order of the calls is what makes the rims show. The
 * helpers at the end tell the caller how to treat a shape and must agree with how it is drawn.
 */
#include "effects/Particles.h"

#include <cmath>
#include <map>

#include "base/Plates.h"
#include "base/Silhouette.h"

namespace {

// All are drawn 100 across.

Colour Hot(Colour colour) { return colour.Mix(WHITE, .78); }

// The fill covers the inner half of the stroke, so a rim of 4.5 remains outside the path.
void FillWithEdge(Canvas& canvas, const Path& path, Colour colour, const Paint& paint) {
    canvas.Stroke(path, 9, colour.Shadow().Shadow().Alpha(.8));
    canvas.Fill(path, paint);
}

void DrawGlow(Canvas& canvas, Colour colour) {
    // The light has to end clear, as no path bounds what Cover paints.
    const Stops light{{0, Hot(colour)}, {.3, colour.Mix(WHITE, .3).Alpha(.85)}, {1, colour.Alpha(0)}};
    canvas.Cover(Paint::Radial({}, 0, {}, 50, light));
}

void DrawSpark(Canvas& canvas, Colour colour) {
    // The sharp tail lies left and the blunt head right, because HasDirection has sparks turned
    // from pointing right.
    const Path streak = Blob({{-50, 0, true}, {26, -7}, {44, 0}, {26, 7}});
    canvas.Stroke(streak, 7, colour.Alpha(.8));
    canvas.Fill(streak, Hot(colour));
}

void DrawStar(Canvas& canvas, Colour colour) {
    const Path star = Polygon({{0, -46}, {10, -10}, {46, 0}, {10, 10}, {0, 46}, {-10, 10}, {-46, 0}, {-10, -10}});
    canvas.Glow({}, 44, colour.Alpha(.7));
    canvas.Stroke(star, 7, colour);
    canvas.Fill(star, Hot(colour));
}

void DrawFlash(Canvas& canvas, Colour colour) {
    std::vector<Point> points;
    for (int i = 0; i < 22; ++i) {
        // Odd points form the inner notches at 21. Even ones are tips between 34 and 50: i = 0
        // gives 50, i = 2 gives 36, i = 12 gives 34. The remainder makes them uneven yet the same
        // on every run.
        const double radius = i % 2 ? 21 : 50 - (i * 7 % 17), angle = Radians(i * 360 / 22.0);
        points.push_back({radius * std::cos(angle), radius * std::sin(angle)});
    }
    canvas.Fill(Polygon(points),
                Paint::Radial({}, 0, {}, 46, {{.25, WHITE}, {.55, colour.Mix(WHITE, .4)}, {1, colour}}));
}

void DrawRing(Canvas& canvas, Colour colour) {
    // Stops are shares of the radius 50: clear up to 25, brightest at 46 and clear again at the
    // rim.
    const Stops band{
        {.5, colour.Alpha(0)}, {.84, colour.Alpha(.75)}, {.92, Hot(colour)}, {.96, colour}, {1, colour.Alpha(0)}};
    canvas.Cover(Paint::Radial({}, 0, {}, 50, band));
}

void DrawRunes(Canvas& canvas, Colour colour) {
    canvas.Fill(Circle({}, 48), colour.Alpha(.22));
    // Stops serves here as a plain list of widths and inks. The whole figure is drawn wide and
    // then again thin, so the bright lines join where they cross and no later wide line cuts them.
    for (const auto& [width, ink] : Stops{{4.4, colour}, {1.6, Hot(colour)}}) {
        canvas.Stroke(Circle({}, 47), width, ink);
        canvas.Stroke(Hexagon({}, 39), width, ink);
        canvas.Stroke(Circle({}, 17), width, ink);
        for (int i = 0; i < 6; ++i) {
            // Each angle counts from the unturned canvas, so the turn is held in a variable that
            // ends with the pass.
            const auto turned = canvas.At({}, i * 60, {1, 1});
            canvas.Stroke(Curve({{0, 17}, {0, 39}}), width, ink);
            canvas.Stroke(Circle({40, 0}, 2), width, ink);
        }
    }
}

void DrawSpiral(Canvas& canvas, Colour colour) {
    canvas.Glow({}, 50, colour.Shadow().Alpha(.9));
    // One curved arm, repeated every 72 degrees; each lies over the one before.
    const Path arm = Blob({{2, 0, true}, {14, -18}, {2, -38}, {-30, -39, true}, {0, -30}, {8, -16}});
    for (int i = 0; i < 5; ++i) {
        const auto turned = canvas.At({}, i * 72, {1, 1});
        canvas.Stroke(arm, 4, colour);
        canvas.Fill(arm, Hot(colour));
    }
}

void DrawPuff(Canvas& canvas, Colour colour) {
    constexpr double BALLS[][3] = {{-22, 12, 25}, {22, 10, 26}, {0, 20, 24}, {-12, -16, 26}, {16, -14, 24}};
    // All dark balls come before all light ones, so dark shows only around the whole cloud. The
    // light ones are smaller and moved up and left: the first ball keeps a rim of 9 below but only
    // 1 above.
    for (const auto& [x, y, radius] : BALLS) canvas.Fill(Circle({x, y}, radius), colour.Mix(colour.Shadow(), .7));
    for (const auto& [x, y, radius] : BALLS) canvas.Fill(Circle({x - 2, y - 4}, radius - 5), colour);
    canvas.Fill(Circle({-15, -22}, 13), colour.Lit());
}

void DrawFlame(Canvas& canvas, Colour colour) {
    const Path flame =
        Blob({{6, -100, true}, {14, -64}, {32, -32}, {20, -3}, {-18, -3}, {-31, -30}, {-22, -66, true}, {-10, -52}});
    canvas.Glow({0, -36}, 52, colour.Alpha(.5));
    canvas.Fill(flame, Paint::Vertical(-100, 0, Fade(colour.Times(.9), colour.Lit())));
    // The same outline at .55 makes the core. Scaling from near the foot keeps both flames
    // standing together, with the inner tip at -59.
    const auto core = canvas.At({0, -4}, .55);
    canvas.Fill(flame, Hot(colour));
}

void DrawShard(Canvas& canvas, Colour colour) {
    FillWithEdge(canvas, Polygon({{-42, 0}, {-16, -19}, {46, 0}, {-12, 18}}), colour, colour);
    // Covers only the half above the long axis, which then looks like a lit facet.
    canvas.Fill(Polygon({{-42, 0}, {-16, -19}, {46, 0}}), Hot(colour));
}

void DrawDrop(Canvas& canvas, Colour colour) {
    FillWithEdge(canvas, Blob({{-44, 0, true}, {12, -24}, {42, 0}, {12, 24}}), colour, colour);
    canvas.Fill(Oval({16, -9}, 11, 6), Hot(colour));
}

void DrawBubble(Canvas& canvas, Colour colour) {
    canvas.Fill(Circle({}, 44), colour.Alpha(.55));
    // Half of the stroke lies outside the circle, so the bubble reaches 48.5 and stays within the
    // 100.
    canvas.Stroke(Circle({}, 44), 9, colour.Lit());
    canvas.Fill(Oval({-15, -17}, 13, 9, -40), WHITE);
}

void DrawComet(Canvas& canvas, Colour colour) {
    const Path tail = Blob({{-50, 0, true}, {24, -17}, {46, 0}, {24, 17}});
    canvas.Glow({28, 0}, 30, colour.Alpha(.8));
    // The tail fades in from the left end and has its full colour from x = 4, which is .6 of the
    // way from -50 to 40.
    canvas.Fill(tail, Paint::Linear({-50, 0}, {40, 0}, {{0, colour.Alpha(0)}, {.6, colour}, {1, colour.Lit()}}));
    canvas.Fill(Oval({30, 0}, 14, 11), Hot(colour));
}

void DrawSlash(Canvas& canvas, Colour colour) {
    const Path arc = Blob({{-50, 10, true}, {0, -14}, {50, 10, true}, {0, -3}});
    // Wide and faint, then narrow and full, then the bright blade on top.
    canvas.Stroke(arc, 7, colour.Alpha(.45));
    canvas.Stroke(arc, 3, colour);
    canvas.Fill(arc, Hot(colour));
}

// Three and a half times as high as wide.
void DrawBeam(Canvas& canvas, Colour colour) {
    // Clear at both sides, so the beam has no hard edge.
    const Stops across{{0, colour.Alpha(0)},
                       {.25, colour.Alpha(.6)},
                       {.5, Hot(colour)},
                       {.75, colour.Alpha(.6)},
                       {1, colour.Alpha(0)}};
    cairo_t* context = canvas.Context();
    // Two gradients have to be multiplied, one across and one along the beam, so cairo is used
    // directly: this one is the colour and the mask below supplies the strength. Cairo keeps its
    // own reference to the source.
    cairo_set_source(context, Paint::Linear({-50, 0}, {50, 0}, across).Pattern());
    // Only the alpha of a mask counts. It is clear at the top, full at about y = -15 and clear
    // again at 14, which softens the foot.
    cairo_mask(context, Paint::Vertical(-350, 14,
                                        {{0, WHITE.Alpha(0)}, {.5, WHITE.Alpha(.8)}, {.92, WHITE}, {1, WHITE.Alpha(0)}})
                            .Pattern());
}

void DrawLightning(Canvas& canvas, Colour colour) {
    const Path bolt = Polygon({{14, -340},
                               {-26, -215},
                               {4, -222},
                               {-24, -100},
                               {2, -108},
                               {0, 0},
                               {30, -138},
                               {4, -130},
                               {34, -252},
                               {6, -246}});
    // The two strokes add up to a stepped halo: .2 at the outside and .36 where both lie, for an
    // opaque colour.
    for (const double width : {30, 20}) canvas.Stroke(bolt, width, colour.Alpha(.2));
    canvas.Stroke(bolt, 7, colour);
    canvas.Fill(bolt, WHITE);
}

}  // namespace

void DrawParticle(Canvas& canvas, const std::string& shape, double size, Colour colour) {
    // Recipes use these words, not the function names: "blaze", "drip" and "bolt" differ from
    // theirs. An entry hides a silhouette of the same name.
    const std::map<std::string, void (*)(Canvas&, Colour)> shapes{
        {"glow", DrawGlow},   {"spark", DrawSpark}, {"star", DrawStar},     {"flash", DrawFlash},
        {"ring", DrawRing},   {"runes", DrawRunes}, {"spiral", DrawSpiral}, {"puff", DrawPuff},
        {"blaze", DrawFlame}, {"shard", DrawShard}, {"drip", DrawDrop},     {"bubble", DrawBubble},
        {"comet", DrawComet}, {"slash", DrawSlash}, {"beam", DrawBeam},     {"bolt", DrawLightning}};
    // Must last until the drawing is done. Size 30 scales by .3, which makes a beam 30 wide and
    // about 105 high.
    const auto scaled = canvas.At({}, size / 100);
    if (shapes.contains(shape)) return shapes.at(shape)(canvas, colour);
    // A misspelt shape also ends up here and is passed to DrawIcon as a silhouette.
    canvas.Glow({}, 66, colour.Alpha(.55));
    DrawIcon(canvas, shape, {}, 100, Hot(colour), colour);
}

bool IsSoft(const std::string& shape) { return shape == "glow" || shape == "beam" || shape == "ring"; }

// A shape belongs here only if it is drawn pointing right, since the turn is measured from there.
bool HasDirection(const std::string& shape) {
    return shape == "spark" || shape == "shard" || shape == "drip" || shape == "comet";
}
