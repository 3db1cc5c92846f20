#include "game/MyGameManager.h"

#include <stdexcept>
#include <utility>

#include "ai/ManagerAIGameAction.h"
#include "core/ConfigWord.h"
#include "core/ManagerInput.h"
#include "core/ManagerUI.h"
#include "editor/ManagerTrigger.h"
#include "editor/MapFile.h"
#include "engine/base/Log.h"
#include "engine/base/Random.h"
#include "events/ManagerGameEvent.h"
#include "game/GameControlModeNormal.h"
#include "game/GameManagerAnimation.h"
#include "game/GameSetting.h"
#include "game/GameValidator.h"
#include "game/ManagerNature.h"
#include "game/PlayScreen.h"
#include "game/SaveGame.h"
#include "map/MapGame.h"
#include "mapcreator/MapCreator.h"
#include "progress/GameControlModeChallenge.h"
#include "progress/ManagerChallenge.h"

MyGameManager::MyGameManager() : m_Setting(std::make_unique<::GameSetting>()) {}

MyGameManager::~MyGameManager() = default;

// ---- Choosing the next game ----

void MyGameManager::SetGameSetting(::GameSetting setting) {
    ManagerAIGameAction::Instance().WaitForWorker();  // that of the game before still reads its setting
    *m_Setting = std::move(setting);
    if (m_Setting->ListTileStyle.empty()) m_Setting->ListTileStyle = GameSetting::DefaultTileStyles();
}

void MyGameManager::SetTeachSetting() { SetGameSetting(GameSetting::Tutorial()); }

void MyGameManager::SetEditorData(EditorDataVariable data) {
    ManagerAIGameAction::Instance().WaitForWorker();
    *m_Setting = data.DataSetting;
    m_EditorData = std::make_unique<EditorDataVariable>(std::move(data));
}

// ---- Starting and ending it ----

std::vector<LoadingStep> MyGameManager::InitialGame() {
    m_IsGameStart = true;
    m_IsInInitial = true;

    std::vector<LoadingStep> steps{Step(15, [this] { DropGame(); }),
                                   Step(30, [this] { m_Map = std::make_unique<MapGame>(); })};
    switch (m_StartMode) {
        case START_MODE::NewGame: AddNewGameSteps(steps); break;
        case START_MODE::SaveGame: AddSaveGameSteps(steps); break;
        case START_MODE::MapFile: AddMapFileSteps(steps); break;
    }
    steps.push_back(Step(80, [] { ManagerGameEvent::Instance().OnInitial(); }));
    steps.push_back(Step(90, [this] {
        m_Map->Vision().CheckAllObject(false);
        m_Map->Vision().UpdateVisionForCamera();
    }));
    steps.push_back(Step(90, [this] { m_Map->Aura().CheckAllObject(); }));
    return steps;
}

void MyGameManager::AddNewGameSteps(std::vector<LoadingStep>& steps) {
    const auto cells = std::make_shared<Grid<MapDataMapCreate>>();
    steps.push_back(Step(40, [this] { CreateGameControl().Initial(*m_Setting); }));
    steps.push_back(Step(55, [this, cells] { *cells = CreateNewCells(); }));
    steps.push_back(Step(70, [this, cells] {
        m_Map->Initial(*cells);
        if (m_Setting->GameType == GAME_TYPE::Normal) ManagerNature::Instance().InitAncientUnitBuff();
        ManagerTrigger::Instance().InitialGame();
    }));
}

Grid<MapDataMapCreate> MyGameManager::CreateNewCells() const {
    if (m_Setting->GameType != GAME_TYPE::Normal) return BaseManagerChallenge::GetRandomMap(HERO_MAP_TYPE::Land);
    if (m_Setting->MapType == GAME_MAP_TYPE::Custom || m_Setting->MapSize == GAME_MAP_SIZE::Custom) {
        throw std::runtime_error("a custom map cannot be generated");
    }
    return MapCreator::GetRandomMapData(*m_Setting, Random::Current());
}

void MyGameManager::AddSaveGameSteps(std::vector<LoadingStep>& steps) {
    const auto save = std::make_shared<GameDataVariable>();
    steps.push_back(Step(40, [this, save] {
        std::optional<GameDataVariable> read = SaveFile::Read(m_LoadFileName);
        if (!read) throw std::runtime_error("its save was refused");
        *save = std::move(*read);
        *m_Setting = save->DataSetting;
    }));
    steps.push_back(Step(50, [this, save] { CreateGameControl().Initial(save->DataControl); }));
    steps.push_back(Step(60, [this, save] { m_Map->Initial(save->DataMap); }));
    steps.push_back(Step(70, [] { ManagerTrigger::Instance().InitialGame(); }));
}

void MyGameManager::AddMapFileSteps(std::vector<LoadingStep>& steps) {
    steps.push_back(Step(40, [this] {
        if (const std::optional<std::string> fault = GameValidator::Check(*m_EditorData)) {
            throw std::runtime_error(Format("map \"{0}\" is refused: {1}", m_Setting->MapName, *fault));
        }
        *m_Setting = m_EditorData->DataSetting;
        CreateGameControl().Initial(*m_Setting);
    }));
    steps.push_back(Step(60, [this] { m_Map->Initial(m_EditorData->DataMap); }));
    steps.push_back(Step(70, [] { ManagerTrigger::Instance().InitialGame(); }));
}

// `work` throws to say that there will be no game. Nothing half built is left behind then.
LoadingStep MyGameManager::Step(int progress, std::function<void()> work) {
    const auto run = [this, work = std::move(work)] {
        if (RunLogged("starting the game", work)) return true;
        Clean();
        DropGame();
        ManagerUI::Instance().StartTips(Word("UI_WORD_TIPS_DATA_ERROR"), true);
        return false;
    };
    return {progress, run};
}

GameControlBase& MyGameManager::CreateGameControl() {
    ConfigGame::Instance().UseSetting(m_Setting.get());
    for (int index = 0; TriggerInfo & trigger : m_Setting->ListTrigger) ManagerTrigger::UpdateTrigger(index++, trigger);
    if (m_Setting->GameType == GAME_TYPE::Normal) {
        m_GameControl = std::make_unique<GameControlModeNormal>();
    } else {
        m_GameControl = GameControlModeChallenge::Create(m_Setting->GameType);
    }
    return *m_GameControl;
}

void MyGameManager::DropGame() {
    ManagerAIGameAction::Instance().Clean();
    m_RetiredMaps.clear();
    m_Map.reset();
    m_GameControl.reset();
}

void MyGameManager::StartGame() {
    m_IsInInitial = false;
    m_GameControl->StartGame();
    PlayScreen::Current().OnStart();
}

bool MyGameManager::LoadAndStartGame() {
    Clean();
    for (const LoadingStep& step : InitialGame()) {
        if (!step.Run()) return false;
    }
    StartGame();
    return true;
}

void MyGameManager::ResetMapWithData(const Grid<MapDataMapCreate>& cells) {
    m_GameControl->Stage.UnSelectTarget();
    PlayScreen::Current().ResetCamera();
    m_Map->CleanMap();
    m_RetiredMaps.push_back(std::exchange(m_Map, std::make_unique<MapGame>()));
    m_Map->Initial(cells);
}

void MyGameManager::Clean() {
    GameManagerAnimation::Instance().Settle();  // a save may be waiting
    ManagerAIGameAction::Instance().Clean();
    m_IsGameStart = false;
    m_IsInInitial = false;
    if (m_GameControl) m_GameControl->CancelTimers();
    ManagerInput::Instance().Clean();
    ManagerUI::Instance().ClosePopUp();
    ManagerUI::Instance().CleanAll();
    GameManagerAnimation::Instance().Clean();
    ConfigGame::Instance().UseSetting(nullptr);
}

// ---- Save games ----

GameDataVariable MyGameManager::GetDataVariable() const {
    return {ConfigGame::VERSION_NUMBER, m_GameControl->GetDataVariable(), m_Map->GetDataVariable(), *m_Setting};
}

void MyGameManager::SaveGame(std::string name, std::function<void(bool saved)> done) {
    GameManagerAnimation::Instance().WhenSettled([this, name = std::move(name), done = std::move(done)] {
        const bool isSaved = SaveFile::Write(name, GetDataVariable());
        if (done) done(isSaved);
    });
}

void MyGameManager::AutoSave(std::function<void(bool saved)> done) {
    GameManagerAnimation::Instance().WhenSettled([this, done = std::move(done)] {
        // A game that has just ended is no place to come back to.
        if (!m_GameControl->IsDecided()) SaveGame(AutoSaveName(m_Setting->GameType), done);
    });
}

bool MyGameManager::SaveChallenge() {
    const bool isRunning = m_IsGameStart && !m_IsInInitial;
    if (!isRunning || m_Setting->GameType == GAME_TYPE::Normal || m_GameControl->IsAITurn()) return false;
    const auto hasFailed = std::make_shared<bool>(false);
    AutoSave([hasFailed](bool saved) { *hasFailed = !saved; });
    GameManagerAnimation::Instance().Settle();
    return !*hasFailed;
}

std::string MyGameManager::AutoSaveName(GAME_TYPE type) {
    if (type == GAME_TYPE::HeroChallenge) return "HERO_CHALLENGE_ONLY_SAVE";
    if (type == GAME_TYPE::UnitChallenge) return "UNIT_CHALLENGE_ONLY_SAVE";
    return Word("UI_WORD_AUTOSAVE");
}
