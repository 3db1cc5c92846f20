#include "terrain/MapPainter.h"

#include "terrain/Cell.h"

Point MapPainter::Middle(RowCol place) {
    return {(2 * place.Col + place.Row % 2 - 1) * CELL_HALF_WIDTH, place.Row * ROW_STEP};
}

std::array<TileDataVariable, 6> MapPainter::Around(const Cells& cells, RowCol place) {
    const auto at = [&](int rowsDown, int column) {
        const int row = place.Row + rowsDown;
        const bool isInside = row >= 0 && row < std::ssize(cells) && column >= 0 && column < std::ssize(cells[row]);
        return isInside ? cells[row][column].Tile : TileDataVariable{};
    };
    const int left = place.Col - 1 + place.Row % 2;
    return {at(-1, left), at(-1, left + 1), at(0, place.Col - 1), at(0, place.Col + 1), at(1, left), at(1, left + 1)};
}

void MapPainter::AddSheet(const std::string& sheet, const std::vector<Sheet::Entry>& sprites) {
    for (const auto& [name, sprite] : sprites) m_Sprites.emplace(std::pair(sheet, name), sprite);
}

void MapPainter::Draw(Canvas& canvas, const Cells& cells) const {
    const auto forEachCell = [&](const std::function<void(RowCol, const Cell&)>& draw) {
        for (int row = 0; row < std::ssize(cells); ++row) {
            for (int column = 0; column < std::ssize(cells[row]); ++column) {
                const auto placed = canvas.At(Middle({row, column}));
                draw({row, column}, cells[row][column]);
            }
        }
    };
    for (const TERRAIN_LAYER layer : EnumValues<TERRAIN_LAYER>()) {
        forEachCell([&](RowCol place, const Cell& cell) {
            if (layer == TERRAIN_LAYER::Props) DrawMarks(canvas, cell, false);
            for (const TerrainSprite& sprite : GetTerrainSprites(place, cell.Tile, Around(cells, place))) {
                if (sprite.Layer == layer) m_Sprites.at({sprite.Sheet, sprite.Name}).DrawOn(canvas);
            }
        });
    }
    forEachCell([&](RowCol, const Cell& cell) {
        if (cell.Standing) cell.Standing(canvas);
        DrawMarks(canvas, cell, true);
    });
}

void MapPainter::DrawMarks(Canvas& canvas, const Cell& cell, bool isFog) const {
    for (const std::string& name : cell.Marks) {
        if (name.starts_with("Tile_Fog") == isFog) m_Sprites.at({"Tile/highlight", name}).DrawOn(canvas);
    }
}
