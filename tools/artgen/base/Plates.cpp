/*
 * Draws the parts of the interface by laying fills and strokes over one another, so the order of
 * the calls decides what stays visible: shadow first, then ink, rim, ink, ground and gloss.
 * DrawRim does the middle steps for discs, icon plates and cards and returns the free outline,
 * which its callers clip to or fill. Crests and letters build their rims from nested hexagons and
 * strokes instead.
 */
#include "base/Plates.h"

#include "base/Silhouette.h"

const Stops GOLD_RIM{{0, Rgb(0xfff0b8)}, {.35, Rgb(0xe9b64e)}, {.6, Rgb(0xb97a2b)}, {1, Rgb(0xf0c765)}};
const Stops BRIGHT_RIM{{0, WHITE}, {.5, HALO}, {1, Rgb(0xfff3bd)}};
const Stops DULL_RIM{{0, Rgb(0xb9b2cc)}, {.5, Rgb(0x8a82a3)}, {1, Rgb(0x6f688a)}};

namespace {

constexpr Colour NIGHT{.03, .02, .08};

Stops LightToDark(Colour colour) { return {{0, colour.Lit()}, {.5, colour}, {1, colour.Shadow().Shadow()}}; }

}  // namespace

Paint Sliced(Box box, double margin, const Stops& stops) {
    // A box from 0 to 100 with margin 22 has its gradient between 22 and 78.
    return Paint::Vertical(box.Y + margin, box.Bottom() - margin, stops);
}

Stops Fade(Colour top, Colour bottom) { return {{0, top}, {1, bottom}}; }

void DropShadow(Canvas& canvas, const Path& path, double drop, int softness) {
    const auto lowered = canvas.At({0, drop});
    // Faint layers add up under the shape and thin out away from it. Softness 6 gives 12 passes,
    // the widest stroke being 11 * 1.7 = 18.7, half of it outside the outline.
    for (int i = 0; i < 2 * softness; ++i) {
        canvas.Stroke(path, i * 1.7, NIGHT.Alpha(.03));
        canvas.Fill(path, NIGHT.Alpha(.03));
    }
}

void DrawHalo(Canvas& canvas, const Path& path, double reach) {
    constexpr int STEPS = 12;
    // Alpha falls from .121 to .022 as the strokes widen to `reach` on either side. With more than
    // 14 steps this formula would go below zero.
    for (int i = 1; i <= STEPS; ++i) canvas.Stroke(path, 2 * reach * i / STEPS, HALO.Alpha(.13 - .009 * i));
}

Path DrawRim(Canvas& canvas, Box box, double radius, double thickness, const Paint& rim) {
    // The corner radius shrinks along with the box, which keeps the rim equally wide around the
    // corners. A negative inset grows the box.
    const auto inset = [&](double by) { return RoundBox(box.Grown(-by), radius - by); };
    canvas.Fill(inset(-2.2), INK);
    canvas.Fill(inset(0), rim);
    canvas.Fill(inset(thickness), INK);
    // Leaves 1.8 units of ink showing inside the rim: with thickness 5 the ground begins 6.8 units
    // in.
    return inset(thickness + 1.8);
}

void DrawDisc(Canvas& canvas, Point middle, double radius, Colour colour, const Stops& rim, double thickness) {
    const Box box = Box::Around(middle, 2 * radius, 2 * radius);
    DropShadow(canvas, Circle(middle, radius));
    // The box is two radii wide and high, so its rounded corners meet in a circle. The clip keeps
    // the ground and the gloss inside the rim.
    const auto ground = canvas.Clip(DrawRim(canvas, box, radius, thickness, Sliced(box, 0, rim)));
    const Point light{middle.X - radius * .2, middle.Y - radius * .45};
    canvas.Cover(Paint::Radial(light, radius * .1, middle, radius, LightToDark(colour)));
    // The gloss ends .86 - .72 = .14 radii above the middle.
    canvas.Fill(Oval({middle.X, middle.Y - radius * .86}, radius * 1.05, radius * .72), WHITE.Alpha(.14));
}

Path DrawIconPlate(Canvas& canvas, Box box, Colour colour, const Stops& rim) {
    const double size = box.Height;
    const Point middle = box.Middle();
    const Path ground = DrawRim(canvas, box, size * .24, size * .05, Sliced(box, 0, rim));
    const auto inside = canvas.Clip(ground);
    canvas.Cover(Paint::Radial({middle.X, middle.Y - size * .25}, size * .05, middle, size * .72, LightToDark(colour)));
    canvas.Fill(Oval({middle.X, middle.Y - size * .56}, size * .66, size * .32), WHITE.Alpha(.13));
    return ground;
}

Path DrawCard(Canvas& canvas, Box box, Colour colour, const Stops& rim) {
    // Corners of 14 and a rim of 4 fit within the slice margin of 22, so stretching the middle
    // leaves them alone.
    const Path ground = DrawRim(canvas, box, 14, 4, Sliced(box, 22, rim));
    canvas.Fill(ground, Sliced(box, 22, LightToDark(colour)));
    return ground;
}

void DrawCrest(Canvas& canvas, Point middle, double radius, const std::string& icon) {
    DropShadow(canvas, Hexagon(middle, radius), 6, 7);
    // Smaller hexagons cover larger ones: at radius 100 ink reaches to 104, gold shows from 100 to
    // 88, and ink again down to 84.
    canvas.Fill(Hexagon(middle, radius + 4), INK);
    canvas.Fill(Hexagon(middle, radius), Paint::Vertical(middle.Y - radius, middle.Y + radius, GOLD_RIM));
    canvas.Fill(Hexagon(middle, radius * .88), INK);
    canvas.Fill(Hexagon(middle, radius * .84), Rgb(0x5b4a8c));
    DrawIcon(canvas, icon, {middle.X, middle.Y - 1}, radius * 1.16);
}

void DrawGoldLetters(Canvas& canvas, const Path& letters, Point middle, double size, bool isTarnished) {
    // The widths below are meant for letters of size 150.
    const double scale = size / 150;
    const auto metal = [&](uint32_t rgb) {
        const Colour gold = Rgb(rgb);
        // Only the green part is used, as brightness, so light and dark stops keep their order in
        // grey.
        return isTarnished ? Colour{.82, .80, .95}.Times(gold.G * .95) : gold;
    };
    {
        const auto lowered = canvas.At({0, 7 * scale});
        for (int i = 0; i < 15; ++i) canvas.Stroke(letters, (18 + i * 3) * scale, NIGHT.Alpha(.035));
    }
    // Stops serve here as pairs of width and colour. The widest goes first, and half of a stroke
    // lies outside the letter: ink from 13.5 to 9, dark gold to 7, light gold to 4, then ink. The
    // face drawn last covers the inner halves.
    for (const auto& [width, colour] : Stops{{27, INK}, {18, metal(0xa8692a)}, {14, metal(0xffe39a)}, {8, INK}}) {
        canvas.Stroke(letters, width * scale, colour);
    }
    const Stops face{{0, metal(0xfffbe2)},
                     {.42, metal(0xffdf8e)},
                     {.5, metal(0xe9a93f)},
                     {.75, metal(0xf3bd55)},
                     {1, metal(0xffe9a8)}};
    canvas.Fill(letters, Paint::Vertical(middle.Y - .36 * size, middle.Y + .40 * size, face));
}
