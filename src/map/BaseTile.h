#pragma once

#include "map/TileData.h"
#include "objects/BaseMapObject.h"

enum class TILE_FOG { Hidden, Remembered, Clear };

// The ground of one cell as a map object: what a spell aims at when nothing stands there, and what the screen draws.
class BaseTile final : public BaseMapObject {
public:
    // The record stays in the map's cell, where the searches find it without a detour.
    BaseTile(RowCol cell, TileDataVariable& terrain, TILE_FOG fog);

    const TileDataVariable& DataVariable() const { return m_DataVariable; }
    TILE_TYPE TileType() const { return m_DataVariable.TileType; }
    TILE_STYLE TileStyle() const { return m_DataVariable.TileStyle; }
    // Keeps the style, and the variant if the new terrain has it.
    void ChangeTile(TILE_TYPE type);

    // As the screen shows it, which lags behind what the teams see.
    TILE_FOG Fog() const { return m_Fog; }
    void SetFog(TILE_FOG fog);
    // Shades a tile that is not hidden by whether the person at the screen sees it.
    void UpdateDisplay(const std::optional<MapObjectDisplayInfo>& info = {}) override;

private:
    TileDataVariable& m_DataVariable;
    TILE_FOG m_Fog;
};
