#include "ui/map/TerrainSprites.h"

#include <algorithm>
#include <map>

#include "engine/base/Format.h"
#include "map/ConfigTile.h"
#include "objects/Lists.h"

namespace {

constexpr int STRAIGHT_BRIDGES = 3;  // of wood; as many of stone follow

bool IsWet(const TileDataVariable& cell) { return GroundOf(cell.TileType) <= GROUND::Shallow; }

bool IsDry(const TileDataVariable& cell) { return cell.TileType != TILE_TYPE::Default && !IsWet(cell); }

std::string GroundSheet(const TileDataVariable& cell) {
    return "Tile/Ground" + std::to_string(static_cast<int>(cell.TileStyle));
}

void AddBlends(std::vector<TerrainSprite>& sprites, const TileDataVariable& cell,
               const std::array<TileDataVariable, 6>& neighbours) {
    for (const DIRECTION side : EnumValues<DIRECTION>()) {
        const TileDataVariable& neighbour = neighbours[static_cast<size_t>(side)];
        if (neighbour.TileType == TILE_TYPE::Default) continue;
        // Seen from the water, land is surrounded by shallows.
        const GROUND ground = std::min(GroundOf(neighbour.TileType), IsWet(cell) ? GROUND::Shallow : GROUND::Forest);
        if (std::pair(ground, neighbour.TileStyle) <= std::pair(GroundOf(cell.TileType), cell.TileStyle)) continue;
        sprites.push_back({IsWet(cell) ? TERRAIN_LAYER::Shallows : TERRAIN_LAYER::Blend, GroundSheet(neighbour),
                           "Blend_" + EnumName(ground) + "_" + EnumName(side)});
    }
}

// Whoever paints a map leaves most cells at their first variant, so that one has several pictures. An empty one is
// bare ground.
std::string PropsOf(RowCol place, const TileDataVariable& cell) {
    static const std::map<TILE_TYPE, std::vector<const char*>> FURTHER_PICTURES{
        {TILE_TYPE::Land, {"", "b", nullptr, "c", "d", nullptr, "e", nullptr}},
        {TILE_TYPE::Forest, {"", "b"}},
        {TILE_TYPE::Hill, {"", "b"}},
        {TILE_TYPE::Mountain, {"", "b"}},
        {TILE_TYPE::Swamp, {"", "b"}},
    };
    const std::string name = ConfigTile::GetSpriteName(cell);
    const auto further = FURTHER_PICTURES.find(cell.TileType);
    if (cell.Index != 1 || further == FURTHER_PICTURES.end()) return name;
    const auto& endings = further->second;
    const char* ending = endings[static_cast<size_t>(VariantAt({place.Col, place.Row}, std::ssize(endings)))];
    return ending ? name + ending : "";
}

void AddBridge(std::vector<TerrainSprite>& sprites, TileDataVariable cell,
               const std::array<TileDataVariable, 6>& neighbours) {
    const std::array<DIRECTION, 2> ends = FindBridgeEnds(cell, neighbours);
    const bool isStone = cell.Index > STRAIGHT_BRIDGES;
    if (const int straight = ConfigTile::GetRoadIndex({ends[0], ends[1]}); straight <= STRAIGHT_BRIDGES) {
        cell.Index = straight + (isStone ? STRAIGHT_BRIDGES : 0);
        return sprites.push_back({TERRAIN_LAYER::Props, "Tile/tile", ConfigTile::GetSpriteName(cell)});
    }
    const std::string stem =
        Format("Tile_Element_Bridge_{0}_{1}", static_cast<int>(cell.TileStyle), isStone ? "Stone" : "");
    for (const std::string& part :
         {EnumName(std::min(ends[0], ends[1])), EnumName(std::max(ends[0], ends[1])), std::string("Landing")})
        sprites.push_back({TERRAIN_LAYER::Props, "Tile/tile", stem + part});
}

}  // namespace

int VariantAt(RowCol place, int count) {
    unsigned mixed = static_cast<unsigned>(place.Row) * 7919 + static_cast<unsigned>(place.Col);
    for (const unsigned factor : {0x7FEB352DU, 0x846CA68BU}) mixed = (mixed ^ mixed >> 16) * factor;
    return static_cast<int>((mixed ^ mixed >> 15) % static_cast<unsigned>(count));
}

GROUND GroundOf(TILE_TYPE type) {
    switch (type) {
        case TILE_TYPE::WaterDeep: return GROUND::Deep;
        case TILE_TYPE::WaterShallow:
        case TILE_TYPE::Reef:
        case TILE_TYPE::Bridge: return GROUND::Shallow;
        case TILE_TYPE::Swamp: return GROUND::Swamp;
        case TILE_TYPE::Mountain: return GROUND::Mountain;
        case TILE_TYPE::Hill: return GROUND::Hill;
        case TILE_TYPE::Forest: return GROUND::Forest;
        default: return GROUND::Land;
    }
}

std::array<DIRECTION, 2> FindBridgeEnds(const TileDataVariable& bridge,
                                        const std::array<TileDataVariable, 6>& neighbours) {
    const std::vector<DIRECTION>& own = ConfigTile::DIC_ROAD_DIRECTION.at(1 + (bridge.Index - 1) % STRAIGHT_BRIDGES);
    const auto leadsOn = [&](DIRECTION side) {
        const TILE_TYPE type = neighbours[static_cast<size_t>(side)].TileType;
        return type == TILE_TYPE::Road || type == TILE_TYPE::Bridge;
    };
    // Ways that go on count most, then a straight course, then the course it was given.
    const auto worth = [&](const auto& piece) {
        const auto& [index, ends] = piece;
        if (ends.size() != 2) return -1;
        const auto kept = std::ranges::count_if(ends, [&](DIRECTION end) { return ListContains(own, end); });
        return static_cast<int>(4 * std::ranges::count_if(ends, leadsOn) + kept) + (index <= STRAIGHT_BRIDGES ? 2 : 0);
    };
    const std::vector<DIRECTION>& best = std::ranges::max_element(ConfigTile::DIC_ROAD_DIRECTION, {}, worth)->second;
    return {best[0], best[1]};
}

std::vector<TerrainSprite> GetTerrainSprites(RowCol place, const TileDataVariable& cell,
                                             const std::array<TileDataVariable, 6>& neighbours) {
    using enum TERRAIN_LAYER;
    if (cell.TileType == TILE_TYPE::Default) return {};

    const std::string sheet = GroundSheet(cell), variant = "_" + std::to_string(1 + VariantAt(place));
    std::vector<TerrainSprite> sprites;
    for (const DIRECTION side : EnumValues<DIRECTION>())
        if (IsDry(cell) && IsWet(neighbours[static_cast<size_t>(side)]))
            sprites.push_back({Foam, sheet, "Foam_" + EnumName(side)});
    if (IsDry(cell) && !std::ranges::all_of(neighbours, IsDry)) sprites.push_back({Cliff, sheet, "Cliff" + variant});
    sprites.push_back({IsWet(cell) ? Water : Ground, sheet, "Ground_" + EnumName(GroundOf(cell.TileType)) + variant});
    AddBlends(sprites, cell, neighbours);
    sprites.push_back({Grid, sheet, IsWet(cell) ? "Grid_Water" : "Grid_Land"});
    if (cell.TileType == TILE_TYPE::Bridge)
        AddBridge(sprites, cell, neighbours);
    else if (const std::string props = PropsOf(place, cell); !props.empty())
        sprites.push_back({cell.TileType == TILE_TYPE::Road ? Road : Props, "Tile/tile", props});
    return sprites;
}
