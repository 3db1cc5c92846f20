#include "terrain/Ground.h"

#include <cmath>

#include "base/Dice.h"
#include "base/Kind.h"
#include "terrain/Cell.h"

namespace {

constexpr double DENSITY = 1.5;
constexpr double CLIFF_HEIGHT = 10;
constexpr double LAND_OVERLAP = 2, WATER_OVERLAP = 1.5;  // how far a cell's ground reaches into its neighbours

// 0 up to `from`, 1 from `to` on, and smooth in between. `to` may be the smaller one.
double Step(double from, double to, double value) {
    const double share = std::clamp((value - from) / (to - from), 0.0, 1.0);
    return share * share * (3 - 2 * share);
}

// -1 to 1, with hills and valleys about `grain` apart.
double Noise(Point point, double grain, int seed) {
    const auto lattice = [seed](int x, int y) {
        uint32_t hash = x * 374761393U + y * 668265263U + seed * 2246822519U;
        hash = (hash ^ hash >> 13) * 1274126177U;
        return ((hash ^ hash >> 16) & 0xffff) / 32767.5 - 1;
    };
    // Turned, so that the lattice does not show along the rows of the map.
    const double x = (point.X * .8 + point.Y * .6) / grain, y = (point.Y * .8 - point.X * .6) / grain;
    const int left = static_cast<int>(std::floor(x)), top = static_cast<int>(std::floor(y));
    const auto along = [&](int row) {
        return std::lerp(lattice(left, row), lattice(left + 1, row), Step(0, 1, x - left));
    };
    return std::lerp(along(top), along(top + 1), Step(0, 1, y - top));
}

bool IsWater(GROUND ground) { return ground <= GROUND::Shallow; }

// How much of a point the land of a cell covers. Its edge is ragged, but never falls short of the hexagon.
double LandCover(Point point, int variant) {
    return Step(.6, -.6, DistanceToCell(point) - LAND_OVERLAP - 1.4 * Noise(point, 9, variant));
}

double WaterCover(Point point) { return Step(.6, -.6, DistanceToCell(point) - WATER_OVERLAP); }

// Patches of light and shade. They fade towards the edge, where all variants must agree.
Colour Mottled(Colour base, Point point, int seed) {
    const double patch = (.7 * Noise(point, 38, seed) + .4 * Noise(point, 13, seed + 50));
    const double strength = (patch + .07 * std::sin(patch * 11)) * Step(2, -16, DistanceToCell(point));
    return strength > 0 ? base.Mix(base.Lit(), strength * .42) : base.Mix(base.Shadow(), -strength * .24);
}

void DrawMarks(Canvas& canvas, const TileStyle& style, GROUND ground, int seed) {
    const Colour base = style.ColourOf(ground);
    const bool hasDashes = IsWater(ground) || style.Ground.contains("mark");
    Dice dice(seed);
    for (int i = 0; i < (IsWater(ground) ? 4 : hasDashes ? 8 : 14); ++i) {
        const Point at{dice.Between(-50, 50), dice.Between(-48, 50)};
        if (DistanceToCell(at) > (hasDashes ? -12 : -7)) continue;
        const auto placed = canvas.At(at, dice.Between(.75, 1.25));
        const bool isLight = IsWater(ground) || i % 5 < 2;
        const Colour colour =
            (isLight ? base.Mix({1, 1, .95}, IsWater(ground) ? .6 : .36) : base.Mix(base.Shadow(), .5)).Alpha(.58);
        if (hasDashes) {
            canvas.Stroke(Curve({{-9, 0}, {0, -2.6}, {9, 0}}), 1.4, colour);
        } else if (ground == GROUND::Mountain) {
            canvas.Fill(Oval({}, 2.4, 1.7), colour);
        } else {
            for (const Point tip : {Point{-3, -4}, Point{0, -6.4}, Point{3, -4.4}}) {
                canvas.Stroke(Curve({{tip.X * .35, 0}, tip}), 1.25, colour);
            }
        }
    }
}

}  // namespace

const std::vector<TileStyle>& TileStyle::All() {
    static const std::vector<TileStyle> all = [] {
        std::vector<TileStyle> styles;
        ReadLines(TheFolders().Project / "art/terrain/styles.txt", [&](const Words& words) {
            if (words[0] == "style") return styles.push_back({words.at(1), words.at(2), {}, {}});
            TileStyle& style = styles.at(styles.size() - 1);
            for (size_t i = 1; i < words.size(); ++i) {
                (words[0] == "ground" ? style.Ground : style.Props).insert(SplitOnce(words[i], '='));
            }
        });
        return styles;
    }();
    return all;
}

Colour TileStyle::ColourOf(GROUND ground) const {
    std::string key = EnumName(ground);
    key[0] = static_cast<char>(std::tolower(key[0]));
    return ToColour(Ground.at(key));
}

Sprite DrawGround(const TileStyle& style, GROUND ground, int variant) {
    const Colour base = style.ColourOf(ground);
    const int seed = static_cast<int>(ground) * GROUND_VARIANTS + variant;
    const Sprite sprite = Sprite::Compute(CELL_BOX.Grown(6), DENSITY, [&](Point point) {
        return Mottled(base, point, seed).Alpha(IsWater(ground) ? WaterCover(point) : LandCover(point, variant));
    });
    Canvas canvas(sprite.Pixels, sprite.Place);
    DrawMarks(canvas, style, ground, seed);
    return sprite.Trimmed();
}

Sprite DrawBlend(const TileStyle& style, GROUND ground, DIRECTION side) {
    const Colour base = style.ColourOf(ground);
    const Point neighbour = NeighbourMiddle(side);
    const double reach = IsWater(ground) ? 30 : 14, overlap = IsWater(ground) ? WATER_OVERLAP : LAND_OVERLAP + 1;
    return Sprite::Compute(
               CELL_BOX.Grown(6), .75,
               [&](Point point) {
                   const double distance = DistanceToCell({point.X - neighbour.X, point.Y - neighbour.Y});
                   const double ragged = distance * (1 + .4 * Noise(point, 11, static_cast<int>(side)));
                   return base.Alpha(Step(reach, 0, ragged) * Step(1.5, 0, DistanceToCell(point) - overlap));
               })
        .Trimmed();
}

Sprite DrawFoam(const TileStyle& style, DIRECTION side) {
    const Colour foam = ToColour(style.Ground.at("foam"));
    const Point neighbour = NeighbourMiddle(side);
    const int seed = static_cast<int>(side);
    return Sprite::Compute(CELL_BOX.Grown(24), 1,
                           [&](Point point) {
                               const double distance = DistanceToCell({point.X, point.Y - CLIFF_HEIGHT / 2});
                               const double surf = Step(1.2, -1.2, distance - 7.6 - 2.2 * Noise(point, 10, seed + 10));
                               const double wash = Step(1.5, -1.5, distance - 12.6 - 3 * Noise(point, 11, seed + 20));
                               return foam.Alpha(std::max(surf * .93, wash * .33) *
                                                 WaterCover({point.X - neighbour.X, point.Y - neighbour.Y}));
                           })
        .Trimmed();
}

Sprite DrawCliff(const TileStyle& style, int variant) {
    const Colour cliff = ToColour(style.Ground.at("cliff"));
    return Sprite::Compute(CELL_BOX.Grown(CLIFF_HEIGHT + 6), DENSITY,
                           [&](Point point) {
                               const double depth = Step(0, CLIFF_HEIGHT + 2, DistanceToCell(point));
                               const Colour rock = cliff.Times(1.28).Mix(cliff.Times(.82), depth);
                               return rock.Times(1 + .08 * Noise({point.X, point.Y / 4}, 4, variant))
                                   .Alpha(LandCover({point.X, point.Y - CLIFF_HEIGHT}, variant));
                           })
        .Trimmed();
}

Sprite DrawGrid(bool isWater) {
    return Sprite::Draw(CELL_BOX.Grown(2), DENSITY, [&](Canvas& canvas) {
        const double relief = isWater ? .05 : .10;
        constexpr Colour LIGHT{1, 1, .85}, SHADE{.05, .08, .25};
        const Stops fromAbove{
            {0, LIGHT.Alpha(relief)}, {.45, LIGHT.Alpha(0)}, {.6, SHADE.Alpha(0)}, {1, SHADE.Alpha(relief * 1.15)}};
        canvas.Fill(CellOutline(), Paint::Vertical(CELL_BOX.Y, CELL_BOX.Bottom(), fromAbove));
        canvas.Stroke(CellOutline(), 1.5, Colour{.07, .10, .22, isWater ? .11 : .15});
        canvas.Stroke(CellOutline(.972, 4), 1.3, WHITE.Alpha(.1));
    });
}

// A bank of clouds: puffs one before the other, lit from the upper left.
Sprite DrawFog(int variant) {
    constexpr Colour DEEP = Rgb(0x332d54), LIGHT = Rgb(0x6a639a);
    struct Puff {
        Point Middle;
        double Radius;
    };
    std::vector<Puff> puffs;
    for (int i = 0; i < 5; ++i) {
        const auto roll = [&](int what) { return Noise({i * 97.0, what * 131.0}, 1, variant + 50); };
        puffs.push_back({{roll(1) * 44, -34 + i * 18.0}, 37 + 9 * roll(2)});
    }
    return Sprite::Compute(CELL_BOX.Grown(26), .75, [&](Point point) {
        const double distance = DistanceToCell(point);
        Colour colour = DEEP.Mix(LIGHT, .16);
        for (const Puff& puff : puffs) {
            const double x = (point.X - puff.Middle.X) / puff.Radius, y = (point.Y - puff.Middle.Y) / puff.Radius;
            const double away = std::hypot(x, y);
            if (away > 1.06) continue;
            const double lit = Step(-.9, 1.1, -.45 * x - .85 * y);
            colour = colour.Mix(DEEP.Mix(LIGHT, .5 * lit * lit), Step(1.06, .86, away) * .8);
        }
        colour = colour.Mix(DEEP.Mix(LIGHT, .16), Step(-6, 14, distance));
        return colour.Alpha(Step(17, 2, distance * (1 + .3 * Noise(point, 14, variant + 40))));
    });
}
