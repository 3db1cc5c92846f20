#pragma once

#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "core/LoadingStep.h"
#include "editor/EditorControl.h"
#include "engine/base/BaseSingleton.h"

// `NewFile` starts from nothing. `NewMap` and `RandomMap` put new cells under the setting of `RandomMapEditorData`.
enum class EDITOR_START_MODE { NewFile, NewMap, RandomMap, MapFile };

struct EditorNewMapSetting {
    RowCol Size{40, 40};
    TILE_TYPE TileType = TILE_TYPE::Land;
    TILE_STYLE TileStyle = TILE_STYLE::Normal;
};

// Owns the map in the editor. A screen says how the editor starts and switches to the editor scene, which calls Clean
// and runs the steps of InitialEditor.
class MyEditorManager : public BaseSingleton<MyEditorManager> {
public:
    MyEditorManager();
    ~MyEditorManager();

    // ---- Choosing the next map ----

    void SetStartMode(EDITOR_START_MODE mode) { m_StartMode = mode; }
    void SetDefaultSetting() { EditorNewMapSetting = {}; }
    static GameSetting GetDefaultGameSetting();

    ::EditorNewMapSetting EditorNewMapSetting;
    GameSetting EditorRandomMapSetting;
    EditorDataVariable RandomMapEditorData;
    std::string LoadFile;  // from `ConfigEditorMap::GetMapLocaltion`

    // ---- Opening and leaving it ----

    // Only the file of a map can be refused.
    std::vector<LoadingStep> InitialEditor();
    // The map stays until the next one replaces it, but its tables no longer apply.
    void Clean();
    bool IsGameStart() const { return m_IsGameStart; }

    // ---- The open map; before the first, one without cells ----

    MapEditor& Map() const { return *m_Map; }
    ::EditorControl& EditorControl() const { return *m_EditorControl; }
    EditorDataVariable GetData() const;

    // ---- Keeping the author's work ----

    // On false, which comes with a tip, an older map of that name is still whole.
    [[nodiscard]] bool SaveGame(const std::string& name);
    bool HasUnsavedWork() const { return GetData() != m_SavedData; }
    // Cells that are as the editor made them don't count: authors try many random maps in a row.
    bool HasUnsavedCells() const;
    // When the game ends without a chance to ask. The map gets a name that no other has.
    void RescueUnsavedWork();

private:
    void CreateEmptyMap();
    bool ReadData(EditorDataVariable& data);
    void PrepareCells(EditorDataVariable& data);
    void OpenMap(const Grid<MapDataMapCreate>& cells);
    Grid<MapDataMapCreate> CreateRandomCells() const;

    EDITOR_START_MODE m_StartMode = EDITOR_START_MODE::NewFile;
    std::unique_ptr<MapEditor> m_Map;
    std::unique_ptr<::EditorControl> m_EditorControl;
    bool m_IsGameStart = false;
    EditorDataVariable m_SavedData;           // as last saved or loaded, or the new file
    Grid<MapDataMapCreate> m_UntouchedCells;  // as last saved, loaded or made
};

inline EditorControl& CurrentEditor() { return MyEditorManager::Instance().EditorControl(); }
inline MapEditor& EditedMap() { return MyEditorManager::Instance().Map(); }
