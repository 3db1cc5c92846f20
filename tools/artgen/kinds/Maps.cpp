// What the set-up of a game shows of the map types and the tile styles: little maps in a rim.

#include "base/Dice.h"
#include "base/Kind.h"
#include "base/Plates.h"
#include "figures/Puppet.h"
#include "game/GameEnums.h"
#include "terrain/Cell.h"
#include "terrain/MapPainter.h"
#include "terrain/Tiles.h"

namespace {

using enum TILE_TYPE;

const std::string FOLDER = "UI_EnterGameScene/";

// The rows of each map of art/terrain/maps.txt.
std::map<std::string, Words> ReadSketches() {
    std::map<std::string, Words> sketches;
    Words names;
    ReadLines(TheFolders().Project / "art/terrain/maps.txt", [&](const Words& words) {
        if (words[0] == ">") return names.assign(words.begin() + 1, words.end());
        for (size_t i = 0; i < words.size(); ++i) sketches[names.at(i)].push_back(words[i]);
    });
    return sketches;
}

TILE_TYPE TerrainOf(char sign, Dice& dice) {
    const std::map<char, TILE_TYPE> fixed{
        {'~', WaterShallow}, {'M', Mountain}, {'f', Forest}, {'h', Hill}, {'C', Land}};
    if (fixed.contains(sign)) return fixed.at(sign);
    const double chance = dice.Between(0, 1);
    return chance < .22 ? Forest : chance < .32 ? Hill : Land;
}

Drawing Castle(size_t player) {
    return [=](Canvas& canvas) {
        const Words races{"Human", "Undead", "Wild", "Dwarf", "Steam"};
        const auto enlarged = canvas.At({}, 1.25);
        Puppet(Book::Places(), "Castle_" + races[player % races.size()]).Draw(canvas, PLAYER_COLOURS[1 + player % 6]);
    };
}

MapPainter::Cells LayOut(const Words& sketch, TILE_STYLE style) {
    Dice dice(5);
    size_t castles = 0;
    MapPainter::Cells cells;
    for (const std::string& signs : sketch) {
        std::vector<MapPainter::Cell>& row = cells.emplace_back();
        for (const char sign : signs) {
            row.push_back({{TerrainOf(sign, dice), style, 1}, {}, sign == 'C' ? Castle(castles++) : Drawing()});
        }
    }
    const auto isSea = [](const auto& tile) {
        return tile.TileType == Default || HelperTile::IsWaterTile(tile.TileType);
    };
    for (int row = 0; row < std::ssize(cells); ++row) {
        for (int column = 0; column < std::ssize(cells[row]); ++column) {
            TileDataVariable& tile = cells[row][column].Tile;
            if (isSea(tile) && std::ranges::all_of(MapPainter::Around(cells, {row, column}), isSea)) {
                tile.TileType = WaterDeep;
            }
        }
    }
    return cells;
}

MapPainter PainterFor(const TileStyle& style) {
    MapPainter painter;
    painter.AddSheet("Tile/Ground" + style.Number, DrawGrounds(style));
    painter.AddSheet("Tile/tile", DrawAllProps(style));
    return painter;
}

// The largest square that has no ragged edge, at twice the size of its largest use.
Image DrawMap(const MapPainter& painter, const MapPainter::Cells& cells) {
    const double width = (cells[0].size() - 1) * 2 * CELL_HALF_WIDTH, height = (cells.size() - 1) * ROW_STEP;
    const double side = std::min(width, height);
    const Box view = Box::Around({(width - CELL_HALF_WIDTH) / 2, height / 2}, side, side);
    return Render(view, std::min(1.0, 960 / side), [&](Canvas& canvas) { painter.Draw(canvas, cells); });
}

// A rim that is wider than high shows the middle of the map.
Image InRim(const Image& map, double width, double height, double radius) {
    const Box box = Box::Around({}, width, height);
    return Render(box, 1, [&](Canvas& canvas) {
        const auto inside = canvas.Clip(DrawRim(canvas, box.Grown(-2.5), radius, 5, Sliced(box, 0, GOLD_RIM)));
        canvas.Draw(map, Box::Around({}, width, width));
    });
}

void MakeMapTypes(Output& output) {
    const MapPainter painter = PainterFor(TileStyle::All().front());
    for (const auto& [name, sketch] : ReadSketches()) {
        const std::optional<GAME_MAP_TYPE> type = ParseEnum<GAME_MAP_TYPE>(name);
        if (!type) continue;
        const Image map = DrawMap(painter, LayOut(sketch, TILE_STYLE::Normal));
        const std::string number = std::to_string(static_cast<int>(*type) + 1);
        output.WriteImage(FOLDER + "dituleixing_xl_" + number, InRim(map, 480, 480, 237.5));
        output.WriteImage(FOLDER + "dituleixing_m_" + number, InRim(map, 556, 250, 18));
    }
}

void MakeStyle(Output& output, const TileStyle& style) {
    const MapPainter::Cells cells = LayOut(ReadSketches().at("Style"), ParseEnum<TILE_STYLE>(style.Name).value());
    output.WriteImage(FOLDER + "image_dtpf_0" + style.Number, InRim(DrawMap(PainterFor(style), cells), 160, 160, 22));
}

std::vector<Job> PlanMaps() {
    std::vector<Job> jobs{{"Types", MakeMapTypes}};
    for (const TileStyle& style : TileStyle::All()) {
        jobs.push_back({style.Name, [&style](Output& output) { MakeStyle(output, style); }});
    }
    return jobs;
}

const Kind MAPS("maps",
                {"art/terrain", "art/places", "art/figures/parts", "tools/artgen/figures", "tools/artgen/terrain"},
                PlanMaps);

}  // namespace
