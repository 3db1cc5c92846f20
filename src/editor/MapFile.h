#pragma once

#include <optional>
#include <string>
#include <string_view>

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

// Map files as the editor writes them: their player slots may be closed, and the nature player is not among them.
struct MapFile {
    static constexpr const char* FOLDER = "/Map";  // of the player's own maps
    static constexpr const char* EXTENSION = ".map";
    static constexpr int NATURE_TEAM = 7;  // of the nature player, whom a game adds

    // A record that the editor can open, or nothing and a line in the log. The bytes may come from anyone.
    static std::optional<EditorDataVariable> Parse(std::string_view bytes);
    // The same for a file of the user folder, which is left as it is.
    static std::optional<EditorDataVariable> Read(const std::string& path);
    // Among the player's own maps. On false, which comes with a tip, an older file of that name is still whole.
    [[nodiscard]] static bool Write(const std::string& name, const EditorDataVariable& data);
};
