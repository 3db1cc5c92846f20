#include "editor/MyEditorManager.h"

#include "core/ConfigWord.h"
#include "core/ManagerInput.h"
#include "core/ManagerUI.h"
#include "editor/ConfigEditorMap.h"
#include "editor/MapEditor.h"
#include "engine/Files.h"
#include "engine/base/Log.h"
#include "engine/base/Random.h"
#include "game/GameManagerAnimation.h"
#include "mapcreator/MapCreator.h"

MyEditorManager::MyEditorManager() { CreateEmptyMap(); }

MyEditorManager::~MyEditorManager() = default;

GameSetting MyEditorManager::GetDefaultGameSetting() {
    GameSetting setting;
    setting.GameType = GAME_TYPE::Normal;
    setting.WinCondition = WIN_CONDITION::AllCastle;
    setting.Difficulty = GAME_DIFFICULTY::Casual;
    setting.MapType = GAME_MAP_TYPE::Custom;
    setting.MapSize = GAME_MAP_SIZE::Custom;
    setting.ListTileStyle = GameSetting::DefaultTileStyles();
    setting.AdvanceSet.Dragon = setting.AdvanceSet.AncientBoss = true;
    setting.AdvanceSet.SetAllRates(1);
    setting.AdvanceSet.MaxLevel = ConfigGame::MAX_LEVEL;
    return setting;
}

// ---- Opening and leaving a map ----

void MyEditorManager::CreateEmptyMap() {
    m_Map = std::make_unique<MapEditor>();
    m_EditorControl = std::make_unique<::EditorControl>(*m_Map);
    m_EditorControl->Initial();
}

bool MyEditorManager::InitialEditor() {
    CreateEmptyMap();
    ConfigGame::Instance().UseSetting(&m_EditorControl->GameSetting());
    m_IsGameStart = true;
    if (m_StartMode != EDITOR_START_MODE::MapFile)
        CreateMap();
    else if (!LoadGame())
        return false;

    m_UntouchedCells = m_Map->GetDataMap();
    if (m_StartMode == EDITOR_START_MODE::NewFile || m_StartMode == EDITOR_START_MODE::MapFile) m_SavedData = GetData();
    return true;
}

void MyEditorManager::CreateMap() {
    if (m_StartMode != EDITOR_START_MODE::NewFile)
        m_EditorControl->Initial(RandomMapEditorData.DataControl, RandomMapEditorData.DataSetting);

    const auto& [size, type, style] = EditorNewMapSetting;
    m_Map->Initial(m_StartMode == EDITOR_START_MODE::RandomMap ? CreateRandomCells()
                                                               : MapCreator::GetNewMapData(size, type, style));
}

bool MyEditorManager::LoadGame() {
    std::optional<EditorDataVariable> data = MapFile::Read(LoadFile);
    if (!data) {
        Clean();
        ManagerUI::Instance().StartTips(Word("UI_WORD_TIPS_DATA_ERROR"), true);
        return false;
    }
    m_EditorControl->Initial(std::move(data->DataControl), std::move(data->DataSetting));
    m_Map->Initial(data->DataMap);
    return true;
}

// Where the map creator finds no room for the players, the author keeps the cells that were there.
Grid<MapDataMapCreate> MyEditorManager::CreateRandomCells() const {
    Grid<MapDataMapCreate> cells;
    const auto create = [&] { cells = MapCreator::GetRandomMapData(EditorRandomMapSetting, Random::Current()); };
    if (RunLogged("making a random map", create)) return cells;

    ManagerUI::Instance().StartTips(Word("UI_WORD_TIPS_RANDOM_MAP_FAILED"));
    return RandomMapEditorData.DataMap;
}

void MyEditorManager::Clean() {
    m_IsGameStart = false;
    ManagerInput::Instance().Clean();
    ManagerUI::Instance().ClosePopUp();
    ManagerUI::Instance().CleanAll();
    GameManagerAnimation::Instance().Clean();
    ConfigGame::Instance().UseSetting(nullptr);
}

// ---- The open map ----

EditorDataVariable MyEditorManager::GetData() const {
    return {ConfigGame::VERSION_NUMBER, m_EditorControl->DataVariable(), m_Map->GetDataMap(),
            m_EditorControl->GameSetting()};
}

// ---- Keeping the author's work ----

bool MyEditorManager::SaveGame(const std::string& name) {
    EditorDataVariable data = GetData();
    if (!MapFile::Write(name, data)) return false;
    m_UntouchedCells = data.DataMap;
    m_SavedData = std::move(data);
    return true;
}

bool MyEditorManager::HasUnsavedCells() const { return m_Map->GetDataMap() != m_UntouchedCells; }

void MyEditorManager::RescueUnsavedWork() {
    if (!m_IsGameStart || !HasUnsavedWork()) return;
    int number = 1;
    const auto name = [&] { return Word("UI_WORD_EDITORSCENE_RESCUED_MAP", number); };
    while (UserFolder::Exists(ConfigEditorMap::GetMapLocaltion(name(), MAP_LOCATION::Own))) ++number;
    if (!SaveGame(name())) Log::Warning("the map in the editor is lost: \"{0}\" cannot be written", name());
}
