#include "mapcreator/MapCreatorTile.h"

#include <algorithm>
#include <cmath>

#include "map/ConfigTile.h"

namespace {

constexpr std::array STYLE_BORDER{0.15f, 0.25f, 0.4f, 0.45f};  // shares of the rows, from the top and from the bottom
constexpr int SPE_STYLE_DEFAULT_RATE = 30;
constexpr int MAX_GROWTH_STEPS = 50;
constexpr int MAX_DANGER = 3;

bool IsSurroundedBySea(GAME_MAP_TYPE type) {
    return type == GAME_MAP_TYPE::Pangaea || type == GAME_MAP_TYPE::Island || type == GAME_MAP_TYPE::Continent;
}

bool HasOwnerlessWater(GAME_MAP_TYPE type) {
    return type == GAME_MAP_TYPE::Pangaea || type == GAME_MAP_TYPE::Land || type == GAME_MAP_TYPE::Hill;
}

float EdgeDistance(int line, int count) {
    const float share = static_cast<float>(line) / count;
    return share > 0.5f ? 1 - share : share;
}

int ImageLine(int line, int count) {
    const float scaled = static_cast<float>(MapImage::SIZE * line) / count - 0.5f;
    return std::clamp(static_cast<int>(std::nearbyint(scaled)), 0, MapImage::SIZE - 1);
}

}  // namespace

MapCreatorTile::MapCreatorTile(InfoDataMapCreate& draft) : m_Draft(draft) {
    const std::vector<TILE_STYLE>& styles = draft.Setting.ListTileStyle;
    if (styles.empty()) return;
    m_EdgeStyle = styles[0];
    m_BetweenStyle = styles[1 % styles.size()];
    m_MiddleStyle = styles[2 % styles.size()];
}

// Land and water

void MapCreatorTile::CreateStage() {
    if (m_Draft.Type.CreateType == MAP_CREATE_TYPE::Image) {
        LayOutImage();
    } else {
        LayOutCircle();
    }
    for (RowCol cell : CellsOf(m_Draft.Size)) m_Draft.Cells[cell].Tile.TileStyle = GetRandomTileStyle(cell.Row);
    for (int turn = 0; turn < m_Draft.Type.RandomTurn; ++turn) MapTileChange(turn);
    for (RowCol cell : CellsOf(m_Draft.Size)) {
        (m_Draft.IsWater(cell) ? m_Draft.ListTileWater : m_Draft.ListTileLand).push_back(cell);
    }
}

void MapCreatorTile::LayOutCircle() {
    const auto rates = ConfigMapCreator::GetCircleRates(m_Draft.Type.MapType);
    for (RowCol cell : CellsOf(m_Draft.Size)) {
        const float distance =
            std::min(EdgeDistance(cell.Row, m_Draft.Size.Row), EdgeDistance(cell.Col, m_Draft.Size.Col));
        const auto ring = std::ranges::find_if(rates, [&](CircleRate rate) { return rate.EdgeDistance > distance; });
        const int waterRate = ring == rates.end() ? 0 : ring->WaterRate;
        m_Draft.Terrain(cell) = waterRate < m_Draft.Dice.Range(0, 100) ? TILE_TYPE::Land : TILE_TYPE::WaterShallow;
        m_Draft.IsPlayerPosition[cell] = true;
    }
}

void MapCreatorTile::LayOutImage() {
    constexpr int LAST = MapImage::SIZE - 1;
    const MapImage& image = ConfigMapCreator::GetImage(m_Draft.Type.MapType);
    const bool isTurned = m_Draft.Type.NeedRotate && m_Draft.Dice.Range(0, 2) == 0;
    const auto at = [&](int row, int col) { return isTurned ? image.Rows[LAST - col][row] : image.Rows[row][col]; };
    // The outer ring is copied as it is. Inside it the points around blur the outline, and water has a head start.
    const auto isLand = [&](int row, int col) {
        if (row == 0 || row == LAST || col == 0 || col == LAST) return at(row, col) != MapImage::WATER;
        int landRate = 0;
        for (int down : {-1, 0, 1}) {
            for (int right : {-1, 0, 1}) {
                if (at(row + down, col + right) != MapImage::WATER) landRate += down == 0 && right == 0 ? 48 : 4;
            }
        }
        return m_Draft.Dice.Range(0, 100) < landRate;
    };

    for (RowCol cell : CellsOf(m_Draft.Size)) {
        const int row = ImageLine(cell.Row, m_Draft.Size.Row);
        const int col = ImageLine(cell.Col, m_Draft.Size.Col);
        m_Draft.Terrain(cell) = isLand(row, col) ? TILE_TYPE::Land : TILE_TYPE::WaterShallow;
        m_Draft.IsPlayerPosition[cell] = at(row, col) != MapImage::NO_START;
    }
}

TILE_STYLE MapCreatorTile::GetRandomTileStyle(int row) {
    const int rows = m_Draft.Size.Row;
    const auto isNear = [&](int band) {
        return STYLE_BORDER[band] * rows >= row || (1 - STYLE_BORDER[band]) * rows <= row;
    };
    const auto mostly = [&](TILE_STYLE style) {
        return m_Draft.Dice.Range(0, 100) <= SPE_STYLE_DEFAULT_RATE ? m_BetweenStyle : style;
    };
    if (isNear(0)) return m_EdgeStyle;
    if (isNear(1)) return mostly(m_EdgeStyle);
    if (isNear(2)) return m_BetweenStyle;
    if (isNear(3)) return mostly(m_MiddleStyle);
    return m_MiddleStyle;
}

// Each cell goes with the majority of its neighbours, which turns noise into coasts and regions.
void MapCreatorTile::MapTileChange(int turn) {
    const auto isOuter = [&](TILE_STYLE style) { return style == m_EdgeStyle || style == m_MiddleStyle; };
    for (RowCol cell : CellsOf(m_Draft.Size)) {
        const Neighbours neighbours = m_Draft.Around(cell);
        const int offMap = 6 - neighbours.size();
        int water = IsSurroundedBySea(m_Draft.Type.MapType) ? offMap : 0;
        int outer = cell.Row == 0 || cell.Row == m_Draft.Size.Row - 1 ? offMap : 0;
        TILE_STYLE lastOuter = m_BetweenStyle;
        for (RowCol neighbour : neighbours) {
            water += m_Draft.IsWater(neighbour);
            const TILE_STYLE style = m_Draft.Cells[neighbour].Tile.TileStyle;
            if (!isOuter(style)) continue;
            ++outer;
            lastOuter = style;
        }

        TileDataVariable& tile = m_Draft.Cells[cell].Tile;
        if (water != 3) tile.TileType = water > 3 ? TILE_TYPE::WaterShallow : TILE_TYPE::Land;
        if (turn < 3) {
            if (isOuter(tile.TileStyle) && outer != 3) tile.TileStyle = outer > 3 ? lastOuter : m_BetweenStyle;
        } else if (tile.TileStyle == m_BetweenStyle && outer > 3) {
            tile.TileStyle = lastOuter;
        }
    }
}

// Castle areas

void MapCreatorTile::CreateTileBelong() {
    GrowAreas();
    HandOutRemainingCells();
    for (RowCol cell : CellsOf(m_Draft.Size)) {
        const std::optional<RowCol> owner = m_Draft.Owner[cell];
        if (!owner) continue;
        CastleArea& area = m_Draft.DicArea[*owner];
        for (RowCol neighbour : m_Draft.Around(cell)) {
            const std::optional<RowCol> other = m_Draft.Owner[neighbour];
            if (other && other != owner) area.DicAround[*other].AroundTile.push_back(neighbour);
        }
    }
}

// The areas take a ring each in turn. Only castles go on after the first.
void MapCreatorTile::GrowAreas() {
    std::vector<std::vector<RowCol>> frontiers;
    for (RowCol city : m_Draft.ListCity) {
        m_Draft.Owner[city] = city;
        frontiers.push_back({city});
    }
    for (int step = 0; step < MAX_GROWTH_STEPS; ++step) {
        for (std::size_t i = 0; i < frontiers.size(); ++i) {
            const RowCol city = m_Draft.ListCity[i];
            frontiers[i] = TileBelongSpread(city, frontiers[i]);
            if (!ConfigCity::IsCastle(m_Draft.CityType(city))) frontiers[i].clear();
        }
    }
}

// An island or a lake that no area reached goes to the nearest castle as a whole.
void MapCreatorTile::HandOutRemainingCells() {
    for (RowCol cell : CellsOf(m_Draft.Size)) {
        if (m_Draft.Owner[cell] || (m_Draft.IsWater(cell) && HasOwnerlessWater(m_Draft.Type.MapType))) continue;
        const RowCol owner = GetNearCastle(cell);
        m_Draft.Owner[cell] = owner;
        std::vector frontier{cell};
        for (int step = 0; step < MAX_GROWTH_STEPS; ++step) frontier = TileBelongSpread(owner, frontier);
    }
}

// Takes the free cells around the frontier, land from land and water from water, and returns them.
std::vector<RowCol> MapCreatorTile::TileBelongSpread(RowCol owner, const std::vector<RowCol>& frontier) {
    std::vector<RowCol> taken;
    for (RowCol cell : frontier) {
        for (RowCol neighbour : m_Draft.Around(cell)) {
            if (m_Draft.Owner[neighbour] || m_Draft.IsWater(neighbour) != m_Draft.IsWater(cell)) continue;
            m_Draft.Owner[neighbour] = owner;
            taken.push_back(neighbour);
        }
    }
    return taken;
}

RowCol MapCreatorTile::GetNearCastle(RowCol cell) const {
    const std::string_view wanted = m_Draft.IsWater(cell) ? "OceanCastle" : "Castle";
    return std::ranges::min(m_Draft.ListCity, {}, [&](RowCol city) {
        return m_Draft.CityType(city) == wanted ? HexGeometry::GetDistance(cell, city) : 999;
    });
}

// Terrain

void MapCreatorTile::TileTypeStage() {
    CheckAroundTile();
    for (MapDataMapCreate& cell : m_Draft.Cells) {
        if (cell.City) continue;
        cell.Tile.TileType = GetRandomTileTypeForCheck(cell.Tile.TileType, cell.IsAroundTile);
        if (cell.Tile.TileType == TILE_TYPE::Bridge) {
            cell.Tile.Index = ConfigTile::GetBridgeIndex(cell.Tile.Index);
        } else if (cell.Tile.TileType != TILE_TYPE::Road) {
            cell.Tile.Index = GetRandomIndexForTileType(cell.Tile.TileType);
        }
    }
    CheckWaterDeep();
}

// Marks both sides of the borders between castles: that is where mountain chains and rivers run.
void MapCreatorTile::CheckAroundTile() {
    for (const auto& [owner, area] : m_Draft.DicArea) {
        const std::string& type = m_Draft.CityType(owner);
        if (!ConfigCity::IsCastle(type)) continue;
        for (const auto& [other, around] : area.DicAround) {
            const std::string& otherType = m_Draft.CityType(other);
            if (!ConfigCity::IsCastle(otherType)) continue;
            // Islands are small enough as they are.
            const bool isOpen = type != otherType || (type == "Castle" && !around.HasRoad);
            if (isOpen && m_Draft.Type.MapType == GAME_MAP_TYPE::Island) continue;
            for (RowCol cell : around.AroundTile) m_Draft.Cells[cell].IsAroundTile = true;
        }
    }
}

TILE_TYPE MapCreatorTile::GetRandomTileTypeForCheck(TILE_TYPE type, bool isAround) {
    const MapTypeData& map = m_Draft.Type;
    switch (type) {
        case TILE_TYPE::Road: return isAround ? map.AroundRoadChange : type;
        case TILE_TYPE::WaterShallow:
            return m_Draft.Dice.Range(1, 100) <= (isAround ? 40 : 20) ? TILE_TYPE::Reef : type;
        case TILE_TYPE::Land: return m_Draft.DrawByWeight(isAround ? map.DicTileAround : map.DicTileNormal);
        default: return type;
    }
}

int MapCreatorTile::GetRandomIndexForTileType(TILE_TYPE type) {
    switch (type) {
        case TILE_TYPE::Land: return std::max(1, m_Draft.Dice.Range(-1, 4));  // mostly the plain one
        case TILE_TYPE::Forest:
        case TILE_TYPE::Reef: return m_Draft.Dice.Range(1, ConfigTile::DIC_TILE_INDEX_NUM[type] + 1);
        default: return 1;
    }
}

void MapCreatorTile::ChooseVariants() {
    for (MapDataMapCreate& cell : m_Draft.Cells) {
        const TILE_TYPE type = cell.Tile.TileType;
        if (type != TILE_TYPE::Road && type != TILE_TYPE::Bridge) cell.Tile.Index = GetRandomIndexForTileType(type);
    }
}

void MapCreatorTile::CheckWaterDeep() {
    const auto isOpenWater = [&](RowCol cell) {
        const TILE_TYPE type = m_Draft.Terrain(cell);
        return (type == TILE_TYPE::WaterShallow || type == TILE_TYPE::WaterDeep) && !m_Draft.HasCity(cell);
    };
    for (RowCol cell : CellsOf(m_Draft.Size)) {
        if (isOpenWater(cell) && std::ranges::all_of(m_Draft.Around(cell), isOpenWater)) {
            m_Draft.Terrain(cell) = TILE_TYPE::WaterDeep;
        }
    }
}

// Danger

void MapCreatorTile::DangerLevelStage() {
    OrderedMap<RowCol, int> levels;
    for (const auto& [owner, area] : m_Draft.DicArea) levels[owner] = m_Draft.IsNeutral(owner) ? MAX_DANGER : 0;
    for (int level : {1, 2}) {
        for (const auto& [owner, area] : m_Draft.DicArea) {
            for (const auto& [other, around] : area.DicAround) {
                // Only a player's own area makes the other side of a coast safer.
                const bool counts = level == 1 || m_Draft.IsWater(owner) == m_Draft.IsWater(other);
                if (counts && levels[other] == level - 1) levels[owner] = std::min(levels[owner], level);
            }
        }
    }
    for (RowCol cell : CellsOf(m_Draft.Size)) {
        const std::optional<RowCol> owner = m_Draft.Owner[cell];
        m_Draft.Cells[cell].TileDangerLevel = owner ? levels[*owner] : 0;
    }
}
