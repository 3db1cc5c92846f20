#pragma once

#include <optional>
#include <vector>

#include "engine/base/Grid.h"
#include "engine/draw/PictureCache.h"
#include "engine/scene/Drawable.h"
#include "map/BaseMap.h"
#include "map/BaseTile.h"
#include "map/MapGameCastleArea.h"
#include "ui/map/TerrainSprites.h"

enum class MAP_HIGHLIGHT_COLOR : int;

// The ground of a whole map with all that lies flat on it: fog, borders and highlights. It has its own copy of the
// cells, which changes only when it is told, and is painted anew only where it has changed.
class TerrainView : public Drawable {
public:
    // All cells start as holes.
    TerrainView(Node& node, RowCol size);

    void SetTile(RowCol cell, const TileDataVariable& tile, TILE_FOG fog);
    // A road that ends in front of the castle is drawn up to its gate.
    void SetCastle(RowCol cell, bool hasCastle);
    void AddBorder(const MapGameCastleArea::BorderPiece& piece);
    void ClearBorders(RowCol cell);
    void TintBorders(RowCol cell, Color color);
    void SetHighLight(RowCol cell, std::optional<MAP_HIGHLIGHT_COLOR> color);
    void ClearHighLights();
    // The tile rises into place while its cloud lifts.
    void Reveal(RowCol cell, float seconds);

    // The cell that is drawn at this point of the world.
    std::optional<RowCol> CellAt(Vector2 point) const;

    void Draw(Painter& painter) override { m_Cache.Draw(painter); }
    Rect Bounds() const override;

private:
    struct Piece {
        TERRAIN_LAYER Layer{};
        Sprite Picture;
        float Sink = 0;
    };
    struct Cell {
        TileDataVariable Tile;
        TILE_FOG Fog = TILE_FOG::Hidden;
        bool HasCastle = false;
        float Risen = 1;  // the progress of its reveal, which overshoots
        const Sprite* HighLight = nullptr;
        std::vector<const Sprite*> Borders;
        Color BorderColor;
        std::vector<Piece> Pieces;  // looked up when first painted; they depend on the neighbours too
    };

    TileDataVariable ShownTile(RowCol cell) const;
    bool IsWater(RowCol cell) const;
    std::optional<RowCol> FlatCellAt(Vector2 point) const;
    std::vector<RowCol> CellsNear(const Rect& area) const;
    void Invalidate(RowCol cell);
    void RenewNeighbours(RowCol cell);

    std::optional<DIRECTION> FindGateSide(RowCol road) const;
    std::array<TileDataVariable, 6> NeighboursOf(RowCol cell) const;
    std::vector<DIRECTION> FindRoadEnds(RowCol road) const;
    std::vector<TerrainSprite> FindSprites(RowCol cell) const;
    std::vector<Piece> FindPieces(RowCol cell) const;
    Affine PlaceOf(RowCol cell, float sink) const;
    void Paint(Painter& painter);
    void PaintPieces(Painter& painter, RowCol cell, TERRAIN_LAYER layer) const;
    void PaintMarks(Painter& painter, RowCol cell) const;
    void PaintCloud(Painter& painter, RowCol cell, float alpha) const;

    BaseMap m_Map;
    Grid<Cell> m_Cells;
    std::array<const Sprite*, GROUND_VARIANTS> m_Clouds;
    PictureCache m_Cache;
};
