// The map itself: its ground in nine styles, what stands on it, and the marks that are laid over it.

#include "base/ContactSheet.h"
#include "figures/Rig.h"
#include "terrain/Cell.h"
#include "terrain/MapPainter.h"
#include "terrain/Tiles.h"

namespace {

void MakeGround(Output& output, const TileStyle& style) {
    Sheet sheet;
    for (const auto& [name, sprite] : DrawGrounds(style)) sheet.Add(name, sprite);
    output.WriteSheet("Tile/Ground" + style.Number, sheet);
}

Sprite DrawTileCard(const std::string& terrain, GROUND ground) {
    return Sprite::Draw(Box::Around({}, 220, 220), 1, [&](Canvas& canvas) {
        const TileStyle& style = TileStyle::All().front();
        const auto enlarged = canvas.At({0, -4}, 1.62);
        if (ground > GROUND::Shallow) DrawCliff(style, 1).DrawOn(canvas);
        DrawGround(style, ground, 1).DrawOn(canvas);
        DrawGrid(ground <= GROUND::Shallow).DrawOn(canvas);
        DrawProps(style, terrain + (terrain == "Land" ? "_3" : "_1")).DrawOn(canvas);
    });
}

void MakeTiles(Output& output) {
    Sheet sheet;
    for (const TileStyle& style : TileStyle::All()) {
        for (const auto& [name, sprite] : DrawAllProps(style)) sheet.Add(name, sprite);
        sheet.StartPage();
    }
    for (const TILE_TYPE type : EnumValues<TILE_TYPE>()) {
        if (type == TILE_TYPE::Default || type == TILE_TYPE::City) continue;
        sheet.Add("Tile_" + EnumName(type) + "_Card", DrawTileCard(EnumName(type), GroundOf(type)));
    }
    output.WriteSheet("Tile/tile", sheet);
}

// White, for the map tints it with the owner's colour. It lies inside its cell, beside the neighbour's own border.
Sprite DrawAreaBorder(DIRECTION side) {
    return Sprite::DrawTight(2, [&](Canvas& canvas) {
        const auto inside = canvas.Clip(CellOutline());
        for (const double width : {26, 20, 14}) canvas.Stroke(CellSide(side, 1), width, WHITE.Alpha(.09));
        canvas.Stroke(CellSide(side, 1), 11, INK.Alpha(.5));
        canvas.Stroke(CellSide(side, 1), 8, Rgb(0xdadada));
        canvas.Stroke(CellSide(side, 1), 2.2, INK.Alpha(.6));
    });
}

constexpr DIRECTION BORDER_SIDES[] = {DIRECTION::TopLeft,     DIRECTION::Left,  DIRECTION::BottomLeft,
                                      DIRECTION::BottomRight, DIRECTION::Right, DIRECTION::TopRight};

void MakeMarks(Output& output) {
    Sheet sheet;
    for (const auto& [name, sprite] : DrawHighlights()) sheet.Add(name, sprite);
    for (int i = 0; i < 6; ++i) sheet.Add("k_bian" + std::to_string(i + 1), DrawAreaBorder(BORDER_SIDES[i]));
    for (int i = 1; i <= GROUND_VARIANTS; ++i) sheet.Add("Tile_Fog_" + std::to_string(i), DrawFog(i));
    output.WriteSheet("Tile/highlight", sheet);
}

std::vector<Job> PlanTerrain() {
    std::vector<Job> jobs{{"Tiles", MakeTiles}, {"Marks", MakeMarks}};
    for (const TileStyle& style : TileStyle::All()) {
        jobs.push_back({style.Name, [&style](Output& output) { MakeGround(output, style); }});
    }
    return jobs;
}

// Composes art/terrain/island.txt from the packaged sprites. Its last two columns are in the following style.
void DrawIsland(Canvas& canvas, size_t style, const MapPainter& painter) {
    const std::vector<TILE_STYLE>& styles = EnumValues<TILE_STYLE>();
    MapPainter::Cells cells;
    ReadLines(TheFolders().Project / "art/terrain/island.txt", [&](const Words& words) {
        std::vector<MapPainter::Cell>& row = cells.emplace_back();
        for (const std::string& word : words) {
            const auto [tile, marks] = SplitOnce(word, ':');
            const auto [terrain, index] = SplitOnce(tile, '_');
            const TILE_STYLE look = styles[(style + (row.size() > 5)) % styles.size()];
            row.push_back({{ParseEnum<TILE_TYPE>(terrain).value(), look, std::stoi(index)}, Split(marks, '+')});
        }
    });
    painter.Draw(canvas, cells);
}

Image ShowTerrain(const std::vector<std::filesystem::path>& files) {
    constexpr Box VIEW{-56, -40, 840, 570};
    MapPainter painter;
    for (const std::filesystem::path& file : files) {
        if (file.extension() == ".sheet") painter.AddSheet("Tile/" + file.stem().string(), Sheet::Load(file));
    }
    ContactSheet contact(VIEW, 3, INK);
    for (size_t style = 0; style < TileStyle::All().size(); ++style) {
        contact.Add(TileStyle::All()[style].Name, [&, style](Canvas& canvas) {
            const auto limited = canvas.Clip(RoundBox(VIEW.Grown(-3), 0));
            DrawIsland(canvas, style, painter);
        });
    }
    return contact.Finish();
}

const Kind TERRAIN("terrain",
                   {"art/terrain", "art/places", "art/figures/parts", "tools/artgen/figures", "tools/artgen/terrain",
                    "src/ui/map/TerrainSprites.h"},
                   PlanTerrain, ShowTerrain);

}  // namespace
