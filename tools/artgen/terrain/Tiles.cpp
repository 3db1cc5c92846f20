#include "terrain/Tiles.h"

#include "figures/Puppet.h"
#include "terrain/Cell.h"

std::vector<Sheet::Entry> DrawGrounds(const TileStyle& style) {
    std::vector<Sheet::Entry> sprites;
    for (int variant = 1; variant <= GROUND_VARIANTS; ++variant) {
        const std::string ending = "_" + std::to_string(variant);
        for (const GROUND ground : EnumValues<GROUND>()) {
            sprites.emplace_back("Ground_" + EnumName(ground) + ending, DrawGround(style, ground, variant));
        }
        sprites.emplace_back("Foam" + ending, DrawFoam(style, variant));
        sprites.emplace_back("Cliff" + ending, DrawCliff(style, variant));
    }
    for (const GROUND ground : EnumValues<GROUND>()) {
        for (const DIRECTION side : EnumValues<DIRECTION>()) {
            sprites.emplace_back("Blend_" + EnumName(ground) + "_" + EnumName(side), DrawBlend(style, ground, side));
        }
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
