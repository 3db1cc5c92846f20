#include "map/MapGameVision.h"

#include <algorithm>

#include "game/GameManagerAnimation.h"
#include "game/GameSetting.h"
#include "game/MyGameManager.h"
#include "game/PlayScreen.h"
#include "map/BaseTile.h"
#include "map/HelperMap.h"
#include "map/MapGame.h"
#include "map/SearchScratch.h"
#include "objects/BaseCity.h"
#include "objects/BaseElement.h"
#include "objects/BaseUnit.h"

namespace {

constexpr float PAUSE_AFTER_REVEAL = 0.39f;  // in a computer player's turn, which would otherwise rush on

// A stranger's map may let thousands of its objects overlook all of it, which no frame and no memory could bear. Once
// they see so many cells between them, as 45 towers on the largest map do, the next ones see no further than
// FAR_VISION.
constexpr std::ptrdiff_t MANY_CELLS = 1'000'000;
constexpr int FAR_VISION = 15;

int SightHeight(TILE_TYPE type) { return type == TILE_TYPE::Mountain ? 3 : type == TILE_TYPE::Hill ? 2 : 1; }

bool LetsSightPass(TILE_TYPE type, int viewerHeight) {
    return viewerHeight > SightHeight(type) || (viewerHeight == SightHeight(type) && type != TILE_TYPE::Forest);
}

int HumanTeam() {
    const GameControlPlayer& players = CurrentGame().Player;
    return players.GetTeamForIndex(players.GetHumanPlayerIndex());
}

void ShowFogChange(MapGame& map, const FogChange& change) {
    const TILE_FOG unseen = change.IsExplored ? TILE_FOG::Remembered : TILE_FOG::Hidden;
    map.GetTileInRowCol(change.Cell).SetFog(change.IsSeen ? TILE_FOG::Clear : unseen);
    if (change.City) {
        change.City->SetDisplayObject(change.IsExplored);
        change.City->SetCityInMist(!change.IsSeen);
    }
    if (change.Unit) change.Unit->SetDisplayObject(change.IsSeen);
    for (BaseElement* element : change.Elements) element->SetDisplayObject(change.IsSeen);

    if (change.IsSeen) map.UpdateDisplayForRowCol(change.Cell);
    if (change.IsAnimated) PlayScreen::Current().PlayReveal(change);
}

}  // namespace

void MapGameVision::Initial(RowCol size) {
    m_IsOn = ConfigGame::IS_VISION && !CurrentSetting().AdvanceSet.NoVision;
    m_Explored = Grid<std::uint8_t>(size);
    for (int team : CurrentGame().Player.GetTeamList()) {
        m_Teams.push_back({team, Grid<int>(size), Grid<std::uint8_t>(size), {}});
    }
}

bool MapGameVision::IsTileInCurrentVision(RowCol cell) const { return IsTileInVision(HumanTeam(), cell); }

void MapGameVision::SetTileExplore(RowCol cell) {
    if (!m_IsOn) return;
    m_Explored[cell] = true;
    std::ranges::find(m_Teams, HumanTeam(), &TeamSight::Team)->Changed.push_back(cell);
}

// Sight flows outwards ring by ring. A cell is seen when one of the cells before it is wholly clear or when they let
// more than half through on average, so it fades out behind obstacles instead of casting hard shadows.
std::vector<RowCol> MapGameVision::GetVisionForObject(const BaseMapObject& object) const {
    const RowCol origin = object.GetRowCol();
    const int range = m_CellsInSight < MANY_CELLS ? object.Vision() : std::min(object.Vision(), FAR_VISION);
    std::vector<RowCol> around = HelperMap::GetAroundTable(origin, range);
    if (object.IsFlyVision()) {
        around.push_back(origin);
        return around;
    }

    const auto distance = [origin](RowCol cell) { return HelperMap::GetDistance(origin, cell); };
    std::ranges::stable_sort(around, {}, distance);
    const int height = SightHeight(m_Map.GetTileType(origin));
    StampedGrid<float>& passing = PlanningContext::Current().Scratch().Sight;
    passing.StartSearch(m_Map.MapSize());
    passing.Set(origin, 1);

    std::vector seen{origin};
    for (RowCol cell : around) {
        float sum = 0;
        int count = 0;
        bool isClear = false;
        for (RowCol before : HelperMap::GetNeighbours(cell, m_Map.MapSize())) {
            const float* share = passing.Find(before);
            if (!share || distance(before) >= distance(cell)) continue;
            sum += *share;
            ++count;
            isClear |= *share == 1;
        }
        const float average = count > 0 ? sum / count : 0;
        const bool isSeen = isClear || average > 0.5f;
        if (isSeen) seen.push_back(cell);
        passing.Set(cell, isSeen && LetsSightPass(m_Map.GetTileType(cell), height) ? average : 0);
    }
    return seen;
}

void MapGameVision::AddObjectToCheck(const BaseMapObject& object) {
    if (m_IsOn && std::ranges::count(m_ObjectsNeedToUpdate, &object) == 0) m_ObjectsNeedToUpdate.push_back(&object);
}

void MapGameVision::OnTerrainChanged(RowCol cell) {
    for (auto& [object, viewer] : m_Viewers) {
        if (viewer.IsOutdated || HelperMap::GetDistance(viewer.From.Cell, cell) > viewer.From.Vision) continue;
        viewer.IsOutdated = true;
        AddObjectToCheck(*object);
    }
}

void MapGameVision::CheckAllObject(bool animation) {
    for (const BaseMapObject* object : std::exchange(m_ObjectsNeedToUpdate, {})) CheckVisionForThisObject(*object);
    // Whoever comes to the screen sees the whole map through their own eyes.
    if (const int team = HumanTeam(); m_IsOn && std::exchange(m_TeamAtScreen, team) != team) {
        std::vector<RowCol>& changed = std::ranges::find(m_Teams, team, &TeamSight::Team)->Changed;
        for (RowCol cell : CellsOf(m_Map.MapSize())) changed.push_back(cell);
    }

    std::vector<FogChange> changes;
    bool hasExplored = false;
    for (TeamSight& sight : m_Teams) hasExplored |= Settle(sight, animation, changes);
    if (changes.empty()) return;

    GameManagerAnimation& queue = GameManagerAnimation::Instance();
    queue.AddNoSkip([&map = m_Map, changes = std::move(changes)] {
        for (const FogChange& change : changes) ShowFogChange(map, change);
    });
    if (!hasExplored) return;
    UpdateVisionForCamera();
    if (animation && CurrentGame().IsAITurn()) queue.AddInterval(PAUSE_AFTER_REVEAL);
}

void MapGameVision::CheckVisionForThisObject(const BaseMapObject& object) {
    const auto known = m_Viewers.find(&object);
    const Viewpoint now{object.Vision(), object.Team(), object.GetRowCol(), object.IsFlyVision(),
                        object.IsShareVision()};
    if (now.Vision < 0 || !object.IsExist() || !m_Map.IsOnMap(object)) {
        if (known == m_Viewers.end()) return;
        CountViewer(known->second, -1);
        m_Viewers.erase(known);
        return;
    }
    if (known != m_Viewers.end() && known->second.From == now && !known->second.IsOutdated) return;

    // The new sight comes first, so that the cells in both are never without a viewer.
    Viewer viewer{now, GetVisionForObject(object)};
    CountViewer(viewer, 1);
    if (known != m_Viewers.end()) CountViewer(known->second, -1);
    m_Viewers[&object] = std::move(viewer);
}

void MapGameVision::CountViewer(const Viewer& viewer, int change) {
    m_CellsInSight += change * std::ssize(viewer.Cells);
    for (TeamSight& sight : m_Teams) {
        if (sight.Team != viewer.From.Team && !viewer.From.IsShareVision) continue;
        for (RowCol cell : viewer.Cells) {
            int& viewers = sight.Viewers[cell];
            const bool wasSeen = viewers > 0;
            viewers += change;
            if (wasSeen != (viewers > 0)) sight.Changed.push_back(cell);
        }
    }
}

bool MapGameVision::Settle(TeamSight& sight, bool animation, std::vector<FogChange>& changes) {
    std::vector<RowCol> cells = std::exchange(sight.Changed, {});
    std::ranges::sort(cells);
    cells.erase(std::unique(cells.begin(), cells.end()), cells.end());

    const bool isAtScreen = sight.Team == HumanTeam();
    // Persons share what they have explored, and somebody watches even if all players are computers.
    const bool explores = isAtScreen || CurrentGame().Player.IsTeamHaveHuman(sight.Team);
    bool hasExplored = false;
    for (RowCol cell : cells) {
        const bool isSeen = sight.Viewers[cell] > 0;
        sight.Seen[cell] = isSeen;
        const bool isNew = isSeen && explores && !m_Explored[cell];
        m_Explored[cell] |= isNew;
        if (!isAtScreen && !isNew) continue;

        hasExplored |= isNew;
        const MapBlock& block = m_Map.MapTable()[cell];
        changes.push_back({cell, IsTileInCurrentVision(cell), m_Explored[cell] != 0, animation && isNew && isAtScreen,
                           block.City, block.Unit, block.ElementList});
    }
    return hasExplored;
}

CameraBounds MapGameVision::GetCameraBounds() const {
    std::optional<CameraBounds> bounds;
    for (RowCol cell : CellsOf(m_Map.MapSize())) {
        if (!IsTileExplore(cell)) continue;
        if (!bounds) bounds = {cell, cell};
        bounds->LowerLeft = {cell.Row, std::min(bounds->LowerLeft.Col, cell.Col)};
        bounds->UpperRight.Col = std::max(bounds->UpperRight.Col, cell.Col);
    }
    return bounds.value_or(CameraBounds{});
}

void MapGameVision::UpdateVisionForCamera() const { PlayScreen::Current().SetCameraBounds(GetCameraBounds()); }
