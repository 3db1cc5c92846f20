#include "terrain/Tiles.h"

#include "figures/Puppet.h"
#include "terrain/Cell.h"

namespace {

// Light at the border and nearly clear in the middle, so that the ground stays visible.
Sprite DrawHighlight(Colour colour, double middleAlpha) {
    return Sprite::Draw(CELL_BOX.Grown(2), 2, [&](Canvas& canvas) {
        const Path outline = CellOutline(.93, 7);
        const Colour pale = colour.Mix(WHITE, .35);
        const Stops glow{{0, pale.Alpha(middleAlpha)}, {.6, pale.Alpha(middleAlpha + .1)}, {1, colour.Alpha(.64)}};
        canvas.Fill(outline, Paint::Radial({}, 10, {}, CELL_HALF_HEIGHT * 1.02, glow));
        canvas.Stroke(outline, 6, colour.Times(.66).Alpha(.6));
        canvas.Stroke(outline, 2.8, colour.Mix(WHITE, .72));
    });
}

}  // namespace

std::vector<Sheet::Entry> DrawHighlights() {
    return {
        {"Tile_HighLight_Self", DrawHighlight(Rgb(0xffdb4d), .36)},
        {"Tile_HighLight_Red", DrawHighlight(Rgb(0xff1f1a), .42)},
        {"Tile_HighLight_Yellow", DrawHighlight(Rgb(0xf2f02a), .14)},
        {"Tile_HighLight_Blue", DrawHighlight(Rgb(0x1f8cff), .16)},
        {"Tile_HighLight_Orange", DrawHighlight(Rgb(0xff8214), .22)},
        {"Tile_HighLight_Purple", DrawHighlight(Rgb(0xa24dff), .2)},
    };
}

std::vector<Sheet::Entry> DrawGrounds(const TileStyle& style) {
    std::vector<Sheet::Entry> sprites;
    for (int variant = 1; variant <= GROUND_VARIANTS; ++variant) {
        const std::string ending = "_" + std::to_string(variant);
        for (const GROUND ground : EnumValues<GROUND>()) {
            sprites.emplace_back("Ground_" + EnumName(ground) + ending, DrawGround(style, ground, variant));
        }
        sprites.emplace_back("Cliff" + ending, DrawCliff(style, variant));
    }
    for (const GROUND ground : EnumValues<GROUND>()) {
        for (const DIRECTION side : EnumValues<DIRECTION>()) {
            sprites.emplace_back("Blend_" + EnumName(ground) + "_" + EnumName(side), DrawBlend(style, ground, side));
        }
    }
    for (const DIRECTION side : EnumValues<DIRECTION>()) {
        sprites.emplace_back("Foam_" + EnumName(side), DrawFoam(style, side));
    }
    sprites.emplace_back("Grid_Land", DrawGrid(false));
    sprites.emplace_back("Grid_Water", DrawGrid(true));
    return sprites;
}

Sprite DrawProps(const TileStyle& style, const std::string& layout) {
    const Puppet props(Book::Places(), layout, style.Props);
    const Drawing drawing = [&](Canvas& canvas) { props.Draw(canvas, NOBODY); };
    if (!layout.starts_with("Road")) return Sprite::DrawTight(2, drawing);
    // Cut off at the edge of the cell, a road meets the next one without a seam.
    return Sprite::DrawTight(1.25,
                             [&](Canvas& canvas) { canvas.FillWith(CellOutline(1.012), [&] { drawing(canvas); }); });
}

std::vector<Sheet::Entry> DrawAllProps(const TileStyle& style) {
    std::vector<Sheet::Entry> sprites;
    for (const auto& [layout, design] : Book::Places().Designs) {
        const auto [terrain, index] = SplitOnce(layout, '_');
        if (!ParseEnum<TILE_TYPE>(terrain)) continue;
        sprites.emplace_back("Tile_Element_" + terrain + "_" + style.Number + "_" + index, DrawProps(style, layout));
    }
    return sprites;
}
