#include "map/MapGameCastleArea.h"

#include "game/PlayScreen.h"
#include "map/HelperMap.h"
#include "map/MapGame.h"
#include "objects/BaseCity.h"

const char* MapGameCastleArea::BorderPiece::SpriteName() const {
    constexpr EnumTable<DIRECTION, const char*, 6> NAMES{
        {"k_bian1", "k_bian6", "k_bian2", "k_bian5", "k_bian3", "k_bian4"}};
    return NAMES[Side];
}

void MapGameCastleArea::Initial() {
    for (RowCol cell : CellsOf(m_Map.MapSize())) {
        const std::optional<RowCol> castle = m_Map.GetBelongTile(cell);
        if (!castle) continue;
        Area& area = m_Areas[*castle];
        area.Cells.push_back(cell);
        if (BaseCity* city = m_Map.GetCityInRowCol(cell)) area.Cities[city->Info().CityType].push_back(city);
        if (!m_Map.HasTile(cell)) continue;
        for (DIRECTION side : EnumValues<DIRECTION>()) {
            const std::optional<RowCol> beyond = HelperMap::GetRowColByDirection(cell, side);
            if (!beyond || m_Map.GetBelongTile(*beyond) != castle) area.Border.push_back({cell, side});
        }
    }
}

void MapGameCastleArea::UpdateAllCastle() const {
    for (const auto& [castle, area] : m_Areas) UpdateSingleCastle(castle);
}

void MapGameCastleArea::UpdateSingleCastle(RowCol castle) const {
    const BaseCity* city = m_Map.GetCityInRowCol(castle);
    if (city && m_Areas.contains(castle)) PlayScreen::Current().TintCastleArea(castle, city->DataVariable().Color);
}

const std::vector<RowCol>* MapGameCastleArea::GetCastleAreaList(RowCol castle) const {
    const Area* area = m_Areas.Find(castle);
    return area ? &area->Cells : nullptr;
}

const MapGameCastleArea::CitiesByType* MapGameCastleArea::GetDicCity(RowCol castle) const {
    const Area* area = m_Areas.Find(castle);
    return area ? &area->Cities : nullptr;
}
