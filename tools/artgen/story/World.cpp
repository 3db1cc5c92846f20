/*
 * Paints a piece of the game's map as scenery. LayOut starts with deep water and lets each region
 * change the tiles whose middle it covers, so later regions win over earlier ones. A second pass
 * turns deep water beside land shallow, and DrawWorld hands the result to the map painter with the
 * sheets it needs.
 */
#include "story/World.h"

#include "base/Dice.h"
#include "terrain/Cell.h"
#include "terrain/MapPainter.h"
#include "terrain/Tiles.h"

namespace {

using enum TILE_TYPE;

// A region with a width is a line through its points, any other the area inside them.
bool Covers(cairo_t* context, const Step& region, Point point) {
    // The path serves only for cairo's hit tests; nothing is painted with it.
    cairo_new_path(context);
    (region.Numbers.empty() ? Blob(region.Points) : Curve(region.Points))(context);
    if (region.Numbers.empty()) return cairo_in_fill(context, point.X, point.Y);
    cairo_set_line_width(context, region.Numbers[0]);
    return cairo_in_stroke(context, point.X, point.Y);
}

void Apply(const Step& region, TileDataVariable& tile, Dice& dice) {
    if (region.Has("style")) tile.TileStyle = ParseEnum<TILE_STYLE>(region.Text("style")).value();
    tile.TileType = ParseEnum<TILE_TYPE>(region.Name).value();
    // One throw is used up share by share. With Forest at .3 and Hill at .2, a throw of .4 leaves
    // .1 after Forest and falls below zero at Hill, so the tile becomes a hill. What the shares
    // leave over keeps the region's own type.
    double chance = dice.Between(0, 1);
    for (const TILE_TYPE other : {Forest, Hill, Mountain, Swamp, Reef}) {
        chance -= region.Number(EnumName(other), 0);
        if (chance >= 0) continue;
        tile.TileType = other;
        return;
    }
}

MapPainter::Cells LayOut(Box frame, const std::vector<Step>& regions) {
    // cairo needs a context to test paths, and one pixel is enough, since the tests do not depend
    // on the image's size.
    const Image scratch(1, 1);
    const Canvas probe(scratch, {0, 0, 1, 1});
    Dice dice(3);
    MapPainter::Cells cells(frame.Height / ROW_STEP + 2);
    for (int row = 0; row < std::ssize(cells); ++row) {
        for (int column = 0; column < frame.Width / (2 * CELL_HALF_WIDTH) + 1; ++column) {
            TileDataVariable tile{WaterDeep, TILE_STYLE::Normal, 1};
            for (const Step& region : regions) {
                if (Covers(probe.Context(), region, MapPainter::Middle({row, column}))) Apply(region, tile, dice);
            }
            cells[row].push_back({tile});
        }
    }
    const auto isLand = [](const auto& tile) {
        return tile.TileType != Default && !HelperTile::IsWaterTile(tile.TileType);
    };
    // This waits for the full grid, since a tile's neighbours may lie in rows laid out after it.
    for (int row = 0; row < std::ssize(cells); ++row) {
        for (int column = 0; column < std::ssize(cells[row]); ++column) {
            TILE_TYPE& type = cells[row][column].Tile.TileType;
            if (type == WaterDeep && std::ranges::any_of(MapPainter::Around(cells, {row, column}), isLand))
                type = WaterShallow;
        }
    }
    return cells;
}

}  // namespace

void DrawWorld(Canvas& canvas, Box frame, const std::vector<Step>& regions) {
    MapPainter painter;
    for (const TileStyle& style : TileStyle::All()) {
        // Sheets are drawn only for styles that a region names.
        if (std::ranges::none_of(regions, [&](const Step& region) { return region.Text("style") == style.Name; }))
            continue;
        painter.AddSheet("Tile/Ground" + style.Number, DrawGrounds(style));
        painter.AddSheet("Tile/tile", DrawAllProps(style));
    }
    painter.Draw(canvas, LayOut(frame, regions));
}
