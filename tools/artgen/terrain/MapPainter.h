#pragma once

#include <map>

#include "base/Sprite.h"
#include "base/TextFile.h"
#include "ui/map/TerrainSprites.h"

// Composes a small map from the terrain's sprites, as a map view of the game does.
class MapPainter {
public:
    struct Cell {
        TileDataVariable Tile;
        Words Marks = {};       // sprites of "Tile/highlight"
        Drawing Standing = {};  // a city, say
    };
    using Cells = std::vector<std::vector<Cell>>;

    static Point Middle(RowCol place);
    // By DIRECTION; `Default` beyond the edge.
    static std::array<TileDataVariable, 6> Around(const Cells& cells, RowCol place);

    void AddSheet(const std::string& sheet, const std::vector<Sheet::Entry>& sprites);
    void Draw(Canvas& canvas, const Cells& cells) const;

private:
    void DrawMarks(Canvas& canvas, const Cell& cell, bool isFog) const;

    std::map<std::pair<std::string, std::string>, Sprite> m_Sprites;
};
