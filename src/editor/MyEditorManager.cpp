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

std::vector<LoadingStep> MyEditorManager::InitialEditor() {
    const auto step = [](int progress, std::function<void()> work) {
        return LoadingStep{progress, [work = std::move(work)] {
                               work();
                               return true;
                           }};
    };
    const auto data = std::make_shared<EditorDataVariable>();
    return {step(15, [this] { m_UntouchedCells = {}; }),  // large, and of no more use
            step(20, [this] { CreateEmptyMap(); }),
            step(30, [this] { ConfigGame::Instance().UseSetting(&m_EditorControl->GameSetting()); }),
            {40, [this, data] { return ReadData(*data); }},
            step(50, [this, data] { PrepareCells(*data); }),
            step(90, [this, data] { OpenMap(data->DataMap); })};
}

// The setting under which the map will stand, and for a file its cells too.
bool MyEditorManager::ReadData(EditorDataVariable& data) {
    if (m_StartMode == EDITOR_START_MODE::NewFile) return true;  // the empty map's own
    if (m_StartMode != EDITOR_START_MODE::MapFile) {
        data = RandomMapEditorData;
        return true;
    }
    std::optional<EditorDataVariable> file = MapFile::Read(LoadFile);
    if (!file) {
        Clean();
        ManagerUI::Instance().StartTips(Word("UI_WORD_TIPS_DATA_ERROR"), true);
        return false;
    }
    data = std::move(*file);
    return true;
}

void MyEditorManager::PrepareCells(EditorDataVariable& data) {
    if (m_StartMode != EDITOR_START_MODE::NewFile)
        m_EditorControl->Initial(std::move(data.DataControl), std::move(data.DataSetting));

    const auto& [size, type, style] = EditorNewMapSetting;
    if (m_StartMode == EDITOR_START_MODE::RandomMap) {
        data.DataMap = CreateRandomCells();
    } else if (m_StartMode != EDITOR_START_MODE::MapFile) {
        data.DataMap = MapCreator::GetNewMapData(size, type, style);
    }
}

void MyEditorManager::OpenMap(const Grid<MapDataMapCreate>& cells) {
    m_Map->Initial(cells);
    m_UntouchedCells = m_Map->GetDataMap();
    if (m_StartMode == EDITOR_START_MODE::NewFile || m_StartMode == EDITOR_START_MODE::MapFile) m_SavedData = GetData();
    m_IsGameStart = true;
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
