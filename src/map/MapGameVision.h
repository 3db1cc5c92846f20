#pragma once

#include <algorithm>
#include <cstddef>
#include <cstdint>
#include <unordered_map>
#include <vector>

#include "engine/base/Grid.h"

class BaseCity;
class BaseElement;
class BaseMapObject;
class BaseUnit;
class MapGame;

// A cell that comes out of the fog or goes into it, with what stood there when it did: the picture follows later.
struct FogChange {
    RowCol Cell;
    bool IsSeen = false;
    bool IsExplored = false;
    bool IsAnimated = false;  // newly explored: the tile rises into place, the objects drop onto it
    BaseCity* City = nullptr;
    BaseUnit* Unit = nullptr;
    std::vector<BaseElement*> Elements;
};

// The corners of the part of the map over which the camera may pan.
struct CameraBounds {
    RowCol LowerLeft;
    RowCol UpperRight;
};

// Which team sees which cell, and which cells people have ever seen. With vision off, everything is seen and explored.
class MapGameVision {
public:
    static constexpr float MOVE_DISTANCE = 40;       // how far below its place a revealed tile starts
    static constexpr float MOVE_DISTANCE_DOWN = 60;  // how far above theirs the objects start
    static constexpr float MOVE_TIME = 0.3f;

    explicit MapGameVision(MapGame& map) : m_Map(map) {}

    void Initial(RowCol size);
    // For an object that was placed, moved, removed, or changed its owner or its sight.
    void AddObjectToCheck(const BaseMapObject& object);
    // Queues whoever has the cell within the range of their sight.
    void OnTerrainChanged(RowCol cell);
    // The teams see the outcome at once; the fog on the screen follows on the animation queue.
    void CheckAllObject(bool animation);

    bool IsOn() const { return m_IsOn; }
    bool IsTileInVision(int team, RowCol cell) const { return !m_IsOn || SightOf(team).Seen[cell]; }
    // By the team of the person at the screen.
    bool IsTileInCurrentVision(RowCol cell) const;
    bool IsTileExplore(RowCol cell) const { return !m_IsOn || m_Explored[cell]; }
    void SetTileExplore(RowCol cell);
    // What the object would see from where it stands.
    std::vector<RowCol> GetVisionForObject(const BaseMapObject& object) const;
    // The explored part of the map.
    CameraBounds GetCameraBounds() const;
    void UpdateVisionForCamera() const;

private:
    // What decides an object's sight, and for whom it looks.
    struct Viewpoint {
        int Vision = 0;
        int Team = 0;
        RowCol Cell;
        bool IsFlyVision = false;
        bool IsShareVision = false;

        bool operator==(const Viewpoint&) const = default;
    };
    struct Viewer {
        Viewpoint From;
        std::vector<RowCol> Cells;
        bool IsOutdated = false;  // the terrain has changed
    };
    struct TeamSight {
        int Team;
        Grid<int> Viewers;
        Grid<std::uint8_t> Seen;      // as of the last check
        std::vector<RowCol> Changed;  // cells that may differ from it, some more than once
    };

    const TeamSight& SightOf(int team) const { return *std::ranges::find(m_Teams, team, &TeamSight::Team); }
    void CheckVisionForThisObject(const BaseMapObject& object);
    void CountViewer(const Viewer& viewer, int change);
    // Returns whether people saw a cell for the first time.
    bool Settle(TeamSight& sight, bool animation, std::vector<FogChange>& changes);

    MapGame& m_Map;
    bool m_IsOn = false;
    std::vector<TeamSight> m_Teams;
    int m_TeamAtScreen = -1;  // whose fog is drawn
    Grid<std::uint8_t> m_Explored;
    std::unordered_map<const BaseMapObject*, Viewer> m_Viewers;
    std::ptrdiff_t m_CellsInSight = 0;  // of all viewers together
    std::vector<const BaseMapObject*> m_ObjectsNeedToUpdate;
};
