#include "mapcreator/MapCreatorShare.h"

#include <algorithm>

#include "mapcreator/MapCreatorCity.h"
#include "mapcreator/MapCreatorStart.h"
#include "mapcreator/MapCreatorUnit.h"
#include "objects/ConfigCity.h"

namespace {

constexpr int TRIES = 4000;
constexpr int EVEN_ENOUGH = 90;

}  // namespace

MapCreatorShare::MapCreatorShare(InfoDataMapCreate& draft)
    : m_Draft(draft), m_Shares(draft.ListStart.size()), m_NearCities(draft.Size) {
    for (RowCol city : draft.ListCity) Count(city, 1);
}

int MapCreatorShare::EvenOut() {
    std::vector<RowCol> cells;
    for (RowCol cell : CellsOf(m_Draft.Size)) {
        const TILE_TYPE terrain = m_Draft.Terrain(cell);
        if (terrain == TILE_TYPE::Land || terrain == TILE_TYPE::WaterShallow) cells.push_back(cell);
    }
    const auto draw = [this](const std::vector<RowCol>& list) {
        return list[m_Draft.Dice.Range(0, static_cast<int>(list.size()))];
    };
    for (int count = 0; count < TRIES && WorstMark() < EVEN_ENOUGH; ++count) {
        const RowCol from = draw(m_Draft.ListCity);
        const RowCol to = draw(count % 8 == 0 ? m_Draft.ListCity : cells);
        if (CanMoveTo(from, to)) TryChange(from, to);
    }
    return WorstMark();
}

bool MapCreatorShare::CanMoveTo(RowCol from, RowCol to) const {
    if (m_Draft.Terrain(from) != m_Draft.Terrain(to) || !m_Draft.Owner[to]) return false;
    if (m_Draft.HasCity(to)) return m_Draft.CityType(from) != m_Draft.CityType(to) && IsMovable(from) && IsMovable(to);
    const bool isBesideItself = HexGeometry::GetDistance(from, to) < MapCreatorCity::MIN_RESOURCE_DISTANCE;
    return m_NearCities[to] == (isBesideItself ? 1 : 0) && IsMovable(from);
}

bool MapCreatorShare::IsMovable(RowCol city) const {
    const CityDataConstant& row = ConfigCity::Instance().GetCityConstantData(m_Draft.CityType(city));
    return !row.IsSingleArea && !row.StandStyle;
}

void MapCreatorShare::TryChange(RowCol from, RowCol to) {
    const int before = Unevenness();
    Exchange(from, to);
    // A change that does no harm is kept too: it may make room for one that helps.
    if (Unevenness() > before) {
        Exchange(from, to);
    } else if (!m_Draft.HasCity(from)) {
        *std::ranges::find(m_Draft.ListCity, from) = to;
    }
}

void MapCreatorShare::Exchange(RowCol from, RowCol to) {
    for (RowCol cell : {from, to}) Count(cell, -1);
    std::swap(m_Draft.Cells[from].City, m_Draft.Cells[to].City);
    for (RowCol cell : {from, to}) Count(cell, 1);
}

void MapCreatorShare::Count(RowCol cell, int sign) {
    if (!m_Draft.HasCity(cell)) return;
    for (RowCol near : HexGeometry::GetAroundTable(cell, MapCreatorCity::MIN_RESOURCE_DISTANCE - 1, m_Draft.Size)) {
        m_NearCities[near] += sign;
    }

    const int shortest = MapCreatorStart::DistanceToNearest(cell, m_Draft.ListStart);
    if (shortest > MapCreatorStart::NEIGHBOURHOOD || !m_Draft.IsNeutral(cell)) return;
    const std::string& type = m_Draft.CityType(cell);
    const int worth = type == "Castle" ? 3 : m_Draft.IsWater(cell) ? 1 : 2;
    const int danger = MapCreatorUnit::GetGarrisonHealth(m_Draft, cell);
    for (std::size_t i = 0; i < m_Shares.size(); ++i) {
        const int distance = HexGeometry::GetDistance(cell, m_Draft.ListStart[i]);
        if (distance > MapCreatorStart::NEIGHBOURHOOD) continue;
        m_Shares[i][CITIES] += sign;
        m_Shares[i][SITES] += sign * MapCreatorStart::IsResource(type);
        m_Shares[i][UNCONTESTED] += distance == shortest ? sign * worth : 0;
        m_Shares[i][DANGER] += sign * danger;
    }
}

// The squared distances of all shares from their means, in thousandths of the mean. Unlike the worst mark it falls
// with every step in the right direction.
int MapCreatorShare::Unevenness() const {
    const int players = static_cast<int>(m_Shares.size());
    int sum = 0;
    for (int measure = 0; measure < MEASURES; ++measure) {
        int total = 0;
        for (const Share& share : m_Shares) total += share[measure];
        for (const Share& share : m_Shares) {
            const int off = total == 0 ? 1000 : 1000 * (share[measure] * players - total) / total;
            sum += off * off;
        }
    }
    return sum;
}

int MapCreatorShare::WorstMark() const {
    int worst = 100;
    for (int measure = 0; measure < MEASURES && !m_Shares.empty(); ++measure) {
        const auto [least, most] =
            std::ranges::minmax(m_Shares, {}, [&](const Share& share) { return share[measure]; });
        worst = std::min(worst, most[measure] == 0 ? 0 : 100 * least[measure] / most[measure]);
    }
    return worst;
}
