#include "ui/map/TerrainSprites.h"

#include <algorithm>

#include "map/ConfigTile.h"

namespace {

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

}  // namespace

int VariantAt(RowCol place) {
    const unsigned mixed = (static_cast<unsigned>(place.Row) * 7919 + static_cast<unsigned>(place.Col)) * 2654435761U;
    return static_cast<int>((mixed ^ mixed >> 15) % GROUND_VARIANTS);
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

std::vector<TerrainSprite> GetTerrainSprites(RowCol place, const TileDataVariable& cell,
                                             const std::array<TileDataVariable, 6>& neighbours) {
    using enum TERRAIN_LAYER;
    if (cell.TileType == TILE_TYPE::Default) return {};

    const std::string sheet = GroundSheet(cell), variant = "_" + std::to_string(1 + VariantAt(place));
    std::vector<TerrainSprite> sprites;
    if (IsDry(cell) && std::ranges::any_of(neighbours, IsWet)) sprites.push_back({Foam, sheet, "Foam" + variant});
    if (IsDry(cell) && !std::ranges::all_of(neighbours, IsDry)) sprites.push_back({Cliff, sheet, "Cliff" + variant});
    sprites.push_back({IsWet(cell) ? Water : Ground, sheet, "Ground_" + EnumName(GroundOf(cell.TileType)) + variant});
    AddBlends(sprites, cell, neighbours);
    sprites.push_back({Grid, sheet, IsWet(cell) ? "Grid_Water" : "Grid_Land"});
    sprites.push_back({cell.TileType == TILE_TYPE::Road ? Road : Props, "Tile/tile", ConfigTile::GetSpriteName(cell)});
    return sprites;
}
