// The map itself: its ground in nine styles, what stands on it, and the marks that are laid over it.

#include "base/ContactSheet.h"
#include "figures/Rig.h"
#include "terrain/Cell.h"
#include "terrain/Ground.h"

namespace {

void MakeGround(Output& output, const TileStyle& style) {
    Sheet sheet;
    for (int variant = 1; variant <= GROUND_VARIANTS; ++variant) {
        const std::string ending = "_" + std::to_string(variant);
        for (const GROUND ground : EnumValues<GROUND>()) {
            sheet.Add("Ground_" + EnumName(ground) + ending, DrawGround(style, ground, variant));
        }
        sheet.Add("Foam" + ending, DrawFoam(style, variant));
        sheet.Add("Cliff" + ending, DrawCliff(style, variant));
    }
    for (const GROUND ground : EnumValues<GROUND>()) {
        for (const DIRECTION side : EnumValues<DIRECTION>()) {
            sheet.Add("Blend_" + EnumName(ground) + "_" + EnumName(side), DrawBlend(style, ground, side));
        }
    }
    sheet.Add("Grid_Land", DrawGrid(false));
    sheet.Add("Grid_Water", DrawGrid(true));
    output.WriteSheet("Tile/Ground" + style.Number, sheet);
}

// `layout` is a terrain and its variant: "Forest_2".
Sprite DrawProps(const TileStyle& style, const std::string& layout) {
    const Puppet props(Book::Places(), layout, style.Props);
    const Drawing drawing = [&](Canvas& canvas) { props.Draw(canvas, NOBODY); };
    if (!layout.starts_with("Road")) return Sprite::DrawTight(2, drawing);
    // Cut off at the edge of the cell, a road meets the next one without a seam.
    return Sprite::DrawTight(1.25,
                             [&](Canvas& canvas) { canvas.FillWith(CellOutline(1.012), [&] { drawing(canvas); }); });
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
        for (const auto& [layout, design] : Book::Places().Designs) {
            const auto [terrain, index] = SplitOnce(layout, '_');
            if (!ParseEnum<TILE_TYPE>(terrain)) continue;
            sheet.Add("Tile_Element_" + terrain + "_" + style.Number + "_" + index, DrawProps(style, layout));
        }
        sheet.StartPage();
    }
    for (const TILE_TYPE type : EnumValues<TILE_TYPE>()) {
        if (type == TILE_TYPE::Default || type == TILE_TYPE::City) continue;
        sheet.Add("Tile_" + EnumName(type) + "_Card", DrawTileCard(EnumName(type), GroundOf(type)));
    }
    output.WriteSheet("Tile/tile", sheet);
}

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

// White, for the map tints it with the owner's colour. It lies inside its cell, beside the neighbour's own border.
Sprite DrawAreaBorder(DIRECTION side) {
    return Sprite::DrawTight(2, [&](Canvas& canvas) {
        const auto inside = canvas.Clip(CellOutline());
        for (const double width : {26, 20, 14}) canvas.Stroke(CellSide(side, 1), width, WHITE.Alpha(.09));
        canvas.Stroke(CellSide(side, 1), 7, WHITE.Alpha(.92));
        canvas.Stroke(CellSide(side, 1), 1.6, INK.Alpha(.55));
    });
}

constexpr DIRECTION BORDER_SIDES[] = {DIRECTION::TopLeft,     DIRECTION::Left,  DIRECTION::BottomLeft,
                                      DIRECTION::BottomRight, DIRECTION::Right, DIRECTION::TopRight};

void MakeMarks(Output& output) {
    Sheet sheet;
    sheet.Add("Tile_HighLight_Self", DrawHighlight(Rgb(0xffdb4d), .36));
    sheet.Add("Tile_HighLight_Red", DrawHighlight(Rgb(0xff1f1a), .42));
    sheet.Add("Tile_HighLight_Yellow", DrawHighlight(Rgb(0xf2f02a), .14));
    sheet.Add("Tile_HighLight_Blue", DrawHighlight(Rgb(0x1f8cff), .16));
    sheet.Add("Tile_HighLight_Orange", DrawHighlight(Rgb(0xff8214), .22));
    sheet.Add("Tile_HighLight_Purple", DrawHighlight(Rgb(0xa24dff), .2));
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

// Composes art/terrain/island.txt from the packaged sprites, as a map view does.
class Island {
public:
    static constexpr Box VIEW{-56, -40, 840, 570};

    explicit Island(const std::vector<std::filesystem::path>& files) {
        ReadLines(TheFolders().Project / "art/terrain/island.txt",
                  [&](const Words& words) { m_Rows.push_back(words); });
        for (const std::filesystem::path& file : files) {
            if (file.extension() != ".sheet") continue;
            for (const auto& [name, sprite] : Sheet::Load(file))
                m_Sprites.emplace(std::pair("Tile/" + file.stem().string(), name), sprite);
        }
    }

    // The last two columns are in the following style.
    void Draw(Canvas& canvas, size_t style) const {
        const auto limited = canvas.Clip(RoundBox(VIEW.Grown(-3), 0));
        for (const TERRAIN_LAYER layer : EnumValues<TERRAIN_LAYER>()) {
            ForEachCell(canvas, [&](RowCol place, const std::string& mark) {
                if (layer == TERRAIN_LAYER::Props && !mark.empty() && !mark.starts_with("Tile_Fog"))
                    DrawMark(canvas, mark);
                for (const TerrainSprite& sprite :
                     GetTerrainSprites(place, CellAt(place, style), Around(place, style))) {
                    if (sprite.Layer == layer) m_Sprites.at({sprite.Sheet, sprite.Name}).DrawOn(canvas);
                }
            });
        }
        ForEachCell(canvas, [&](RowCol, const std::string& mark) {
            if (mark.starts_with("Tile_Fog")) DrawMark(canvas, mark);
        });
    }

private:
    void DrawMark(Canvas& canvas, const std::string& names) const {
        for (const std::string& name : Split(names, '+')) m_Sprites.at({"Tile/highlight", name}).DrawOn(canvas);
    }

    void ForEachCell(Canvas& canvas, const std::function<void(RowCol, const std::string&)>& draw) const {
        for (int row = 0; row < std::ssize(m_Rows); ++row) {
            for (int column = 0; column < std::ssize(m_Rows[row]); ++column) {
                const auto placed = canvas.At({(2 * column + row % 2 - 1) * CELL_HALF_WIDTH, row * ROW_STEP});
                draw({row, column}, SplitOnce(m_Rows[row][column], ':').second);
            }
        }
    }

    TileDataVariable CellAt(RowCol place, size_t style) const {
        if (place.Row < 0 || place.Row >= std::ssize(m_Rows) || place.Col < 0 ||
            place.Col >= std::ssize(m_Rows[place.Row]))
            return {};
        const auto [terrain, index] = SplitOnce(SplitOnce(m_Rows[place.Row][place.Col], ':').first, '_');
        const std::vector<TILE_STYLE>& styles = EnumValues<TILE_STYLE>();
        return {ParseEnum<TILE_TYPE>(terrain).value(), styles[(style + (place.Col > 5)) % styles.size()],
                std::stoi(index)};
    }

    std::array<TileDataVariable, 6> Around(RowCol place, size_t style) const {
        const int left = place.Col - 1 + place.Row % 2;
        const auto at = [&](int rows, int column) { return CellAt({place.Row + rows, column}, style); };
        return {at(-1, left),         at(-1, left + 1), at(0, place.Col - 1),
                at(0, place.Col + 1), at(1, left),      at(1, left + 1)};
    }

    std::vector<Words> m_Rows;
    std::map<std::pair<std::string, std::string>, Sprite> m_Sprites;
};

Image ShowTerrain(const std::vector<std::filesystem::path>& files) {
    const Island island(files);
    ContactSheet contact(Island::VIEW, 3, INK);
    for (size_t style = 0; style < TileStyle::All().size(); ++style) {
        contact.Add(TileStyle::All()[style].Name, [&island, style](Canvas& canvas) { island.Draw(canvas, style); });
    }
    return contact.Finish();
}

const Kind TERRAIN("terrain",
                   {"art/terrain", "art/places", "art/figures/parts", "tools/artgen/figures", "tools/artgen/terrain",
                    "src/ui/map/TerrainSprites.h"},
                   PlanTerrain, ShowTerrain);

}  // namespace
