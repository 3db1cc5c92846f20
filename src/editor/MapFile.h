#pragma once

#include <string>

#include "engine/base/Grid.h"
#include "game/GameSetting.h"
#include "map/MapData.h"

struct EditorControlDataVariable {
    // The map's description.
    std::string MapInfo;
    // The device on which the map was started.
    std::string AuthorId;

    RECORD("GameEditor.EditorControlDataVariable", MapInfo, AuthorId)
};

// The root of a map file.
struct EditorDataVariable {
    int Version = ConfigGame::VERSION_NUMBER;
    EditorControlDataVariable DataControl;
    Grid<MapDataMapCreate> DataMap;
    GameSetting DataSetting;

    RECORD("GameEditor.EditorDataVariable", Version, DataControl, DataMap, DataSetting)
};
