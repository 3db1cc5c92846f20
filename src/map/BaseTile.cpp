#include "map/BaseTile.h"

#include "game/PlayScreen.h"
#include "map/ConfigTile.h"
#include "map/MapGame.h"

BaseTile::BaseTile(RowCol cell, TileDataVariable& terrain, TILE_FOG fog)
    : BaseMapObject(MAP_OBJECT_TYPE::Tile, cell), m_DataVariable(terrain), m_Fog(fog) {
    if (!ConfigTile::HasPicture(terrain)) terrain.Index = 1;
}

void BaseTile::ChangeTile(TILE_TYPE type) {
    m_DataVariable.TileType = type;
    if (m_DataVariable.Index > ConfigTile::DIC_TILE_INDEX_NUM[type]) m_DataVariable.Index = 1;
    MapGame::Current().Vision().OnTerrainChanged(m_RowCol);
    PlayScreen::Current().UpdateTile(*this);
}

void BaseTile::SetFog(TILE_FOG fog) {
    if (fog == m_Fog) return;
    m_Fog = fog;
    PlayScreen::Current().UpdateTile(*this);
}

void BaseTile::UpdateDisplay(const std::optional<MapObjectDisplayInfo>&) {
    if (m_Fog != TILE_FOG::Hidden) SetFog(IsInCurrentVision() ? TILE_FOG::Clear : TILE_FOG::Remembered);
}
