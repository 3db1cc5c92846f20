#include "ui/map/TerrainView.h"

#include <algorithm>
#include <cmath>

#include "engine/Tween.h"
#include "engine/draw/Pictures.h"
#include "engine/scene/Camera.h"
#include "engine/widgets/Image.h"
#include "map/ConfigTile.h"
#include "map/HexGeometry.h"
#include "map/MapGameHighLight.h"
#include "map/MapGameVision.h"
#include "objects/Lists.h"

namespace {

// All that is drawn for a cell, about its middle: treetops and clouds above, a rising tile below.
constexpr Rect CELL_REACH{{-84, -124}, {84, 84}};
constexpr Color UNDER_HIGHLIGHT{0.88f, 0.88f, 0.88f};

const Sprite* FindMark(const std::string& name) { return Pictures::Instance().Find("Tile/highlight", name); }

DIRECTION Opposite(DIRECTION side) { return static_cast<DIRECTION>(5 - static_cast<int>(side)); }

const std::vector<DIRECTION>& EndsOfPiece(const TileDataVariable& road) {
    return ConfigTile::DIC_ROAD_DIRECTION.at(road.Index);
}

}  // namespace

TerrainView::TerrainView(Node& node, RowCol size)
    : Drawable(node), m_Map(size), m_Cells(size), m_Cache(Camera::NIGHT, [this](Painter& painter) { Paint(painter); }) {
    node.SetZorder(ConfigMap::ZORDER_TILE);
    for (int i = 0; i < GROUND_VARIANTS; ++i) m_Clouds[i] = FindMark("Tile_Fog_" + std::to_string(i + 1));
}

// ---- Changes ----

void TerrainView::SetTile(RowCol cell, const TileDataVariable& tile, TILE_FOG fog) {
    const TileDataVariable before = ShownTile(cell);
    m_Cells[cell].Tile = tile;
    m_Cells[cell].Fog = fog;
    m_Cells[cell].Pieces.clear();
    Invalidate(cell);
    if (ShownTile(cell) != before) RenewNeighbours(cell);
}

void TerrainView::SetCastle(RowCol cell, bool hasCastle) {
    if (std::exchange(m_Cells[cell].HasCastle, hasCastle) == hasCastle) return;
    m_Cells[cell].Pieces.clear();
    Invalidate(cell);
    RenewNeighbours(cell);
}

// A bridge may turn towards the cell, and the roads behind it follow.
void TerrainView::RenewNeighbours(RowCol cell) {
    for (const RowCol neighbour : HexGeometry::GetNeighbours(cell, m_Cells.Size())) {
        m_Cells[neighbour].Pieces.clear();
        Invalidate(neighbour);
        if (ShownTile(neighbour).TileType != TILE_TYPE::Bridge) continue;
        for (const RowCol behind : HexGeometry::GetNeighbours(neighbour, m_Cells.Size())) {
            m_Cells[behind].Pieces.clear();
            Invalidate(behind);
        }
    }
}

void TerrainView::AddBorder(const MapGameCastleArea::BorderPiece& piece) {
    if (const Sprite* sprite = FindMark(piece.SpriteName())) m_Cells[piece.Cell].Borders.push_back(sprite);
    Invalidate(piece.Cell);
}

void TerrainView::ClearBorders(RowCol cell) {
    m_Cells[cell].Borders.clear();
    Invalidate(cell);
}

void TerrainView::TintBorders(RowCol cell, Color color) {
    m_Cells[cell].BorderColor = color;
    Invalidate(cell);
}

void TerrainView::SetHighLight(RowCol cell, std::optional<MAP_HIGHLIGHT_COLOR> color) {
    m_Cells[cell].HighLight = color ? FindMark("Tile_HighLight_" + EnumName(*color)) : nullptr;
    Invalidate(cell);
}

void TerrainView::ClearHighLights() {
    for (const RowCol cell : CellsOf(m_Cells.Size()))
        if (m_Cells[cell].HighLight) SetHighLight(cell, {});
}

void TerrainView::Reveal(RowCol cell, float seconds) {
    const auto rise = [this, cell](float progress) {
        m_Cells[cell].Risen = progress;
        Invalidate(cell);
    };
    rise(0);
    Tween::On(GetNode()).Progress(rise, seconds, EASE::OutBack);
}

void TerrainView::Invalidate(RowCol cell) {
    const Vector2 middle = m_Map.GetTilePosition(cell).XY();
    m_Cache.Invalidate({middle + CELL_REACH.Min, middle + CELL_REACH.Max});
}

// ---- Places ----

// Water lies lower than land, so there the point counts as that much higher.
std::optional<RowCol> TerrainView::CellAt(Vector2 point) const {
    const std::optional<RowCol> flat = FlatCellAt(point);
    const std::optional<RowCol> sunken = FlatCellAt(point + Vector2{0, ConfigMap::WATER_BELOW});
    return sunken && IsWater(*sunken) && (!flat || IsWater(*flat)) ? sunken : flat;
}

// The map's own hexagons overlap, and the upper one wins. Those that are drawn meet edge to edge.
std::optional<RowCol> TerrainView::FlatCellAt(Vector2 point) const {
    const std::optional<RowCol> cell = m_Map.GetRowColByPosition(point);
    if (!cell) return {};
    const Vector2 offset = point - m_Map.GetTilePosition(*cell).XY();
    const float lowerEdge = ConfigMap::ONE_ROW_HEIGHT / 3 * (std::abs(offset.x) / ConfigMap::TILE_LENGTH - 2);
    if (offset.y >= lowerEdge) return cell;
    return HexGeometry::GetRowColByDirection(*cell, offset.x < 0 ? DIRECTION::BottomLeft : DIRECTION::BottomRight,
                                             m_Cells.Size());
}

Rect TerrainView::Bounds() const {
    const Vector2 corner = m_Map.GetTilePosition({0, 0}).XY();
    return Rect{}.Grown(-corner.x + 3 * ConfigMap::TILE_LENGTH, corner.y + 2 * ConfigMap::ONE_ROW_HEIGHT);
}

// Row by row, those whose sprites may reach into the area.
std::vector<RowCol> TerrainView::CellsNear(const Rect& area) const {
    const Rect middles{area.Min - CELL_REACH.Max, area.Max - CELL_REACH.Min};
    const auto lineAfter = [](float lines, int count) {
        return static_cast<int>(std::clamp<float>(std::ceil(lines), 0, static_cast<float>(count)));
    };
    const auto rowBelow = [&](float y) {
        return lineAfter((m_Map.GetTilePosition({0, 0}).y - y) / ConfigMap::ONE_ROW_HEIGHT, m_Cells.Size().Row);
    };

    std::vector<RowCol> cells;
    for (int row = rowBelow(middles.Max.y), end = rowBelow(middles.Min.y); row < end; ++row) {
        const float left = m_Map.GetTilePosition({row, 0}).x;
        const auto columnAfter = [&](float x) {
            return lineAfter((x - left) / (2 * ConfigMap::TILE_LENGTH), m_Cells.Size().Col);
        };
        for (int column = columnAfter(middles.Min.x); column < columnAfter(middles.Max.x); ++column)
            if (m_Cells[{row, column}].Tile.TileType != TILE_TYPE::Default) cells.push_back({row, column});
    }
    return cells;
}

// An unexplored cell is a hole to its neighbours, so that their coasts give nothing away.
TileDataVariable TerrainView::ShownTile(RowCol cell) const {
    return m_Cells.Contains(cell) && m_Cells[cell].Fog != TILE_FOG::Hidden ? m_Cells[cell].Tile : TileDataVariable{};
}

bool TerrainView::IsWater(RowCol cell) const { return HelperTile::IsWaterTile(ShownTile(cell).TileType); }

// ---- Painting ----

// Where the castle stands that the last piece of a road heads for.
std::optional<DIRECTION> TerrainView::FindGateSide(RowCol road) const {
    const TileDataVariable tile = ShownTile(road);
    if (tile.TileType != TILE_TYPE::Road) return {};
    for (const DIRECTION side : EnumValues<DIRECTION>()) {
        const RowCol ahead = HexGeometry::Step(road, side);
        if (ShownTile(ahead).TileType == TILE_TYPE::Default || !m_Cells[ahead].HasCastle) continue;
        if (tile.Index == ConfigTile::GetRoadIndex({Opposite(side)})) return side;
    }
    return {};
}

std::array<TileDataVariable, 6> TerrainView::NeighboursOf(RowCol cell) const {
    std::array<TileDataVariable, 6> neighbours;
    for (const DIRECTION side : EnumValues<DIRECTION>())
        neighbours[static_cast<size_t>(side)] = ShownTile(HexGeometry::Step(cell, side));
    return neighbours;
}

// Its own piece knows only of two other roads. It is drawn on to the gate of a castle, to the bridges that end here and
// to the roads that branch off.
std::vector<DIRECTION> TerrainView::FindRoadEnds(RowCol road) const {
    std::vector<DIRECTION> joined;
    if (const auto gate = FindGateSide(road)) joined.push_back(*gate);
    for (const DIRECTION side : EnumValues<DIRECTION>()) {
        const RowCol next = HexGeometry::Step(road, side);
        if (ShownTile(next).TileType != TILE_TYPE::Bridge) continue;
        if (ListContains(FindBridgeEnds(ShownTile(next), NeighboursOf(next)), Opposite(side))) joined.push_back(side);
    }

    const bool isLone = joined.empty();
    for (const DIRECTION side : EndsOfPiece(m_Cells[road].Tile)) {
        // A lone road lies straight, but need not once it has somewhere to go.
        const TILE_TYPE ahead = ShownTile(HexGeometry::Step(road, side)).TileType;
        const bool leadsOn = ahead == TILE_TYPE::Road || ahead == TILE_TYPE::Default;
        if ((leadsOn || isLone) && !ListContains(joined, side)) joined.push_back(side);
    }
    for (const DIRECTION side : EnumValues<DIRECTION>()) {
        const TileDataVariable next = ShownTile(HexGeometry::Step(road, side));
        const bool branches = next.TileType == TILE_TYPE::Road && ListContains(EndsOfPiece(next), Opposite(side));
        if (branches && !ListContains(joined, side)) joined.push_back(side);
    }
    return joined;
}

std::vector<TerrainSprite> TerrainView::FindSprites(RowCol cell) const {
    TileDataVariable tile = m_Cells[cell].Tile;
    std::vector<DIRECTION> stubs;
    if (tile.TileType == TILE_TYPE::Road) {
        stubs = FindRoadEnds(cell);
        const auto isPart = [&](const auto& piece) {
            return std::ranges::all_of(piece.second, [&](DIRECTION side) { return ListContains(stubs, side); });
        };
        const auto& [index, ends] = *std::ranges::find_if(ConfigTile::DIC_ROAD_DIRECTION, isPart);
        tile.Index = index;
        for (const DIRECTION side : ends) EraseFirst(stubs, side);
    }
    for (const DIRECTION side : EnumValues<DIRECTION>())
        if (FindGateSide(HexGeometry::Step(cell, side)) == Opposite(side)) stubs.push_back(side);

    std::vector<TerrainSprite> sprites = GetTerrainSprites(cell, tile, NeighboursOf(cell));
    for (const DIRECTION side : stubs) {
        const TileDataVariable stub{TILE_TYPE::Road, tile.TileStyle, ConfigTile::GetRoadIndex({side})};
        sprites.push_back({TERRAIN_LAYER::Road, "Tile/tile", ConfigTile::GetSpriteName(stub)});
    }
    return sprites;
}

std::vector<TerrainView::Piece> TerrainView::FindPieces(RowCol cell) const {
    const bool isWet = GroundOf(m_Cells[cell].Tile.TileType) <= GROUND::Shallow;
    const FILTER mist = isWet ? FILTER::MapYellowWater : FILTER::MapYellow;

    std::vector<Piece> pieces;
    for (const TerrainSprite& wanted : FindSprites(cell)) {
        const Sprite* sprite = Pictures::Instance().Find(wanted.Sheet, wanted.Name);
        if (!sprite) continue;
        // The lines between cells sink with the water, and so must go under the shore.
        const bool isSunken = isWet && wanted.Layer == TERRAIN_LAYER::Grid;
        Piece& piece = pieces.emplace_back(isSunken ? Piece{TERRAIN_LAYER::Shallows, *sprite, ConfigMap::WATER_BELOW}
                                                    : Piece{wanted.Layer, *sprite});
        if (m_Cells[cell].Fog == TILE_FOG::Remembered) piece.Picture.Page = &Filtered(*sprite->Page, mist);
    }
    return pieces;
}

Affine TerrainView::PlaceOf(RowCol cell, float sink) const {
    const Vector3 middle = m_Map.GetTilePosition(cell);
    return {.X = middle.x, .Y = middle.y - sink - (1 - m_Cells[cell].Risen) * MapGameVision::MOVE_DISTANCE};
}

void TerrainView::Paint(Painter& painter) {
    const std::vector<RowCol> near = CellsNear(painter.Visible());
    std::vector<RowCol> shown;
    for (const RowCol place : near) {
        Cell& cell = m_Cells[place];
        if (cell.Fog == TILE_FOG::Hidden) continue;
        if (cell.Pieces.empty()) cell.Pieces = FindPieces(place);
        if (cell.Risen != 1) PaintCloud(painter, place, 1);  // fills the gap that the moving tile leaves
        shown.push_back(place);
    }

    for (const TERRAIN_LAYER layer : EnumValues<TERRAIN_LAYER>()) {
        if (layer == TERRAIN_LAYER::Props)
            for (const RowCol cell : shown) PaintMarks(painter, cell);
        for (const RowCol cell : shown) PaintPieces(painter, cell, layer);
    }
    for (const RowCol cell : near)
        PaintCloud(painter, cell, m_Cells[cell].Fog == TILE_FOG::Hidden ? 1 : 1 - m_Cells[cell].Risen);
}

void TerrainView::PaintPieces(Painter& painter, RowCol place, TERRAIN_LAYER layer) const {
    const Cell& cell = m_Cells[place];
    const Color tint = (cell.HighLight ? UNDER_HIGHLIGHT : Painter::PLAIN).WithAlpha(cell.Risen);
    for (const Piece& piece : cell.Pieces)
        if (piece.Layer == layer) painter.Draw(piece.Picture, PlaceOf(place, piece.Sink), tint);
}

void TerrainView::PaintMarks(Painter& painter, RowCol place) const {
    const Cell& cell = m_Cells[place];
    const Affine at = PlaceOf(place, IsWater(place) ? ConfigMap::WATER_BELOW : 0);
    for (const Sprite* border : cell.Borders) painter.Draw(*border, at, cell.BorderColor.WithAlpha(cell.Risen));
    if (cell.HighLight) painter.Draw(*cell.HighLight, at);
}

void TerrainView::PaintCloud(Painter& painter, RowCol cell, float alpha) const {
    const Sprite* cloud = m_Clouds[VariantAt(cell)];
    if (!cloud || alpha <= 0) return;
    const Vector3 middle = m_Map.GetTilePosition(cell);
    painter.Draw(*cloud, {.X = middle.x, .Y = middle.y}, Painter::PLAIN.WithAlpha(alpha));
}
