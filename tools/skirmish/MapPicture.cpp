/*
 * Paints a map with cairo in three passes, each over the one before: the ground, then roads and
 * borders, then cities and units. Chart owns the surface and the pen and knows how to draw one
 * item of a cell; Draw walks the grid and decides what is drawn. As a template it serves both
 * kinds of cells.
 */
#include "skirmish/MapPicture.h"

#include <cairo.h>

#include <numbers>
#include <stdexcept>

#include "map/ConfigTile.h"
#include "map/HexGeometry.h"
#include "map/MapGame.h"

namespace {

constexpr float RADIUS = 12;  // of a cell, in pixels
constexpr float WIDTH = RADIUS * std::numbers::sqrt3_v<float>;
constexpr Color INK = Color::Hex(0x20242b);

// The corners of a cell, clockwise from the top, and the side that starts at each.
constexpr Vector2 CORNERS[] = {{0, -RADIUS}, {WIDTH / 2, -RADIUS / 2}, {WIDTH / 2, RADIUS / 2},
                               {0, RADIUS},  {-WIDTH / 2, RADIUS / 2}, {-WIDTH / 2, -RADIUS / 2}};
// Shares its index with CORNERS, which lets Draw use one number for a side and for the neighbour
// beyond it.
constexpr DIRECTION SIDES[] = {DIRECTION::TopRight,   DIRECTION::Right, DIRECTION::BottomRight,
                               DIRECTION::BottomLeft, DIRECTION::Left,  DIRECTION::TopLeft};

// Odd rows sit half a cell to the right and rows lie 1.5 radii apart: row 0, column 0 is at about
// (10.4, 12), row 1, column 0 at (20.8, 30). The & also gives 1 for row -1, so a neighbour off the
// map still gets the right shift.
Vector2 CentreOf(RowCol cell) {
    return {WIDTH * (cell.Col + 0.5f + 0.5f * (cell.Row & 1)), RADIUS * (1 + 1.5f * cell.Row)};
}

// Types without a case of their own, such as Road, leave the switch and are coloured by style.
// Default gets the background's ink and so looks empty.
Color GroundColor(const TileDataVariable& tile) {
    switch (tile.TileType) {
        case TILE_TYPE::Default: return INK;
        case TILE_TYPE::Forest: return Color::Hex(tile.TileStyle == TILE_STYLE::Ice ? 0x6b9688 : 0x42803f);
        case TILE_TYPE::Hill: return Color::Hex(0xab9f6c);
        case TILE_TYPE::Mountain: return Color::Hex(0x6b6159);
        case TILE_TYPE::Swamp: return Color::Hex(0x67805f);
        case TILE_TYPE::Bridge:
        case TILE_TYPE::WaterShallow: return Color::Hex(0x5aa7d6);
        case TILE_TYPE::WaterDeep: return Color::Hex(0x2f6cad);
        case TILE_TYPE::Reef: return Color::Hex(0x74bfd0);
        default: break;
    }
    if (tile.TileStyle == TILE_STYLE::Ice) return Color::Hex(0xdfe9e8);
    return Color::Hex(tile.TileStyle == TILE_STYLE::Sand ? 0xdccb8b : 0x9cc46b);
}

class Chart {
public:
    // The extra half cell in width holds the shifted odd rows. With 10 rows and 10 columns the
    // picture is 218 by 186 pixels, and the lowest corner of the last row, at 174 + 12, just fits.
    explicit Chart(RowCol size)
        : m_Surface(cairo_image_surface_create(CAIRO_FORMAT_RGB24, static_cast<int>(WIDTH * (size.Col + 0.5f)),
                                               static_cast<int>(RADIUS * (1.5f * size.Row + 0.5f)))),
          m_Pen(cairo_create(m_Surface)) {
        Use(INK);
        cairo_paint(m_Pen);
        cairo_set_line_cap(m_Pen, CAIRO_LINE_CAP_ROUND);
        cairo_select_font_face(m_Pen, "sans", CAIRO_FONT_SLANT_NORMAL, CAIRO_FONT_WEIGHT_BOLD);
    }
    ~Chart() {
        cairo_destroy(m_Pen);
        cairo_surface_destroy(m_Surface);
    }
    Chart(const Chart&) = delete;
    Chart& operator=(const Chart&) = delete;

    void Ground(RowCol cell, const TileDataVariable& tile) {
        const Vector2 centre = CentreOf(cell);
        for (Vector2 corner : CORNERS) LineTo(centre + corner * 1.04f);  // the overlap hides the seams
        Use(GroundColor(tile));
        cairo_fill(m_Pen);
        if (tile.TileType != TILE_TYPE::Mountain) return;
        for (Vector2 corner : {Vector2{-6, 5}, Vector2{0, -6}, Vector2{6, 5}}) LineTo(centre + corner);
        Use(Color::Hex(0xb9b0a6));
        cairo_fill(m_Pen);
    }

    void Road(RowCol cell, const TileDataVariable& tile) {
        if (tile.TileType != TILE_TYPE::Road && tile.TileType != TILE_TYPE::Bridge) return;
        const Color color = Color::Hex(tile.TileType == TILE_TYPE::Road ? 0x8a5a2b : 0x4d2f14);
        // The bridges are the three straight pieces, in wood and in stone.
        const int piece = tile.TileType == TILE_TYPE::Road ? tile.Index : (tile.Index - 1) % 3 + 1;
        // Each line stops halfway to the next cell, which draws the other half if its own road
        // leads back. A bridge's index folds to 1 to 3: 5 becomes (5 - 1) % 3 + 1 = 2.
        for (DIRECTION direction : ConfigTile::DIC_ROAD_DIRECTION.at(piece))
            Line(CentreOf(cell), (CentreOf(cell) + CentreOf(HexGeometry::Step(cell, direction))) / 2, color, 4);
    }

    void Border(RowCol cell, int corner, PLAYER_COLOR owner) {
        const bool isNeutral = owner == PLAYER_COLOR::Default;
        Line(CentreOf(cell) + CORNERS[corner], CentreOf(cell) + CORNERS[(corner + 1) % 6],
             isNeutral ? INK.WithAlpha(0.15f) : ConfigGame::DIC_PLAYER_COLOR[owner], isNeutral ? 1 : 2.5f);
    }

    void City(RowCol cell, const std::string& type, PLAYER_COLOR owner) {
        const Vector2 centre = CentreOf(cell);
        const float half = type.ends_with("Castle") ? 11 : 6;
        cairo_rectangle(m_Pen, centre.x - half, centre.y - half, 2 * half, 2 * half);
        // The prefix is dropped so that the letter still tells the kinds apart: OceanGold would
        // show G, not O.
        Token(centre, half, type.starts_with("Ocean") ? type.substr(5) : type, ConfigGame::DIC_PLAYER_COLOR[owner],
              INK);
    }

    // On a city the unit steps aside, and nature's garrisons are left out: every free city has one.
    void Unit(RowCol cell, const std::string& type, PLAYER_COLOR owner, bool isOnCity) {
        const bool isWild = owner == PLAYER_COLOR::Default;
        if (isOnCity && isWild) return;
        const Vector2 centre = CentreOf(cell) + (isOnCity ? Vector2{6, 6} : Vector2{});
        cairo_arc(m_Pen, centre.x, centre.y, 7.5, 0, 2 * std::numbers::pi);
        Token(centre, 6.5f, type, isWild ? INK : ConfigGame::DIC_PLAYER_COLOR[owner], isWild ? Color{} : INK);
    }

    void Save(const std::string& path) const {
        if (cairo_surface_write_to_png(m_Surface, path.c_str()) != CAIRO_STATUS_SUCCESS) {
            throw std::runtime_error("cannot write " + path);
        }
    }

private:
    void Use(Color color) { cairo_set_source_rgba(m_Pen, color.r, color.g, color.b, color.a); }
    // Without a current point cairo takes this as the start of a path, so the first call draws
    // nothing yet. Filling and stroking clear the path for the next shape.
    void LineTo(Vector2 point) { cairo_line_to(m_Pen, point.x, point.y); }

    void Line(Vector2 from, Vector2 to, Color color, float width) {
        LineTo(from);
        LineTo(to);
        Use(color);
        cairo_set_line_width(m_Pen, width);
        cairo_stroke(m_Pen);
    }

    // Fills and outlines the current path and writes the name's initial on it.
    void Token(Vector2 centre, float half, const std::string& name, Color fill, Color letter) {
        Use(fill);
        cairo_fill_preserve(m_Pen);
        Use(INK);
        cairo_set_line_width(m_Pen, 1);
        cairo_stroke(m_Pen);

        const std::string initial = name.substr(0, 1);
        cairo_set_font_size(m_Pen, 1.6 * half);
        cairo_text_extents_t box;
        cairo_text_extents(m_Pen, initial.c_str(), &box);
        // Centres the inked box rather than the pen's start: with the centre at 100, a bearing of
        // 1 and a width of 8, the pen starts at 95 and the ink covers 96 to 104.
        cairo_move_to(m_Pen, centre.x - box.x_bearing - box.width / 2, centre.y - box.y_bearing - box.height / 2);
        Use(letter);
        cairo_show_text(m_Pen, initial.c_str());
        // Showing text leaves a current point behind, from which the next arc would draw a stray
        // line.
        cairo_new_path(m_Pen);
    }

    cairo_surface_t* m_Surface;
    cairo_t* m_Pen;
};

template <class Cell>
void Draw(const std::string& path, const Grid<Cell>& cells) {
    Chart chart(cells.Size());
    // Needs a full pass of its own, since each ground overlaps its neighbours and would cover
    // their roads and borders.
    for (RowCol cell : CellsOf(cells.Size())) chart.Ground(cell, TileOf(cells[cell]));
    for (RowCol cell : CellsOf(cells.Size())) {
        chart.Road(cell, TileOf(cells[cell]));
        const std::optional<RowCol> castle = FromStoredCell(cells[cell].BelongTile);
        if (!castle || !cells[*castle].City) continue;
        for (int corner = 0; corner < 6; ++corner) {
            const RowCol beyond = HexGeometry::Step(cell, SIDES[corner]);
            // The map's edge counts as a border, and is tested first because `beyond` has no cell
            // there. Where two areas meet, both draw the shared side, the later one on top.
            if (!cells.Contains(beyond) || cells[beyond].BelongTile != cells[cell].BelongTile) {
                chart.Border(cell, corner, cells[*castle].City->Color);
            }
        }
    }
    for (RowCol cell : CellsOf(cells.Size())) {
        const auto& city = cells[cell].City;
        if (city) chart.City(cell, city->CityType, city->Color);
        if (const auto& unit = cells[cell].Unit) chart.Unit(cell, unit->UnitType, unit->Color, city.has_value());
    }
    chart.Save(path);
}

}  // namespace

void SaveMapPicture(const std::string& path, const Grid<MapDataMapCreate>& cells) { Draw(path, cells); }
void SaveMapPicture(const std::string& path, const MapGame& map) { Draw(path, map.GetDataVariable()); }
