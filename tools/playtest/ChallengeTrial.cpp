#include "playtest/ChallengeTrial.h"

#include "ai/BaseAI.h"
#include "engine/base/Format.h"
#include "objects/Lists.h"
#include "playtest/Match.h"
#include "playtest/TestGame.h"
#include "playtest/Trials.h"
#include "progress/GameControlModeChallenge.h"

namespace {

constexpr int MAX_FRAMES_OF_OWN_TURN = 100'000;
constexpr int MAX_TURNS_OF_BIG_WAVE = 300;

void StartTrialGame(START_MODE mode) {
    MyGameManager::Instance().SetStartMode(mode);
    if (!MyGameManager::Instance().LoadAndStartGame()) throw std::runtime_error("the challenge did not start");
    TestGame::Settle();
}

std::vector<int> GetOwnUnits() {
    std::vector<int> ids;
    for (const BaseUnit* unit : CurrentMap().GetPlayerUnitList(0)) ids.push_back(unit->Id());
    return ids;
}

}  // namespace

ChallengeTrial::ChallengeTrial(GAME_TYPE type, GAME_DIFFICULTY difficulty, int seed) {
    Random::Current() = Random(seed);
    GameSetting setting = GameSetting::Challenge(type, difficulty);
    setting.AdvanceSet.NoVision = true;  // a computer player plans ways through the fog, which a person may not take
    MyGameManager::Instance().SetGameSetting(std::move(setting));
    StartTrialGame(START_MODE::NewGame);
}

ChallengeTrial::~ChallengeTrial() { MyGameManager::Instance().Clean(); }

GameControlModeChallenge& ChallengeTrial::Game() { return static_cast<GameControlModeChallenge&>(CurrentGame()); }

void ChallengeTrial::MakePicks() {
    while (Game().GetDuePick()) Game().Pick(0);
    TestGame::Settle();
}

void ChallengeTrial::Load(const std::string& name) {
    MyGameManager::Instance().SetLoadFile(name);
    StartTrialGame(START_MODE::SaveGame);
}

void ChallengeTrial::SaveAndLoad() {
    const std::string before = GetSaveBytes();
    MyGameManager::Instance().SaveGame("Trial");
    Load("Trial");
    if (GetSaveBytes() != before) throw std::runtime_error("the loaded challenge differs from the saved one");
}

void ChallengeTrial::PlayTurn() {
    const PlayerObjectDataVariable& person = Game().Player.GetHumanPlayerData();
    m_Seat = std::make_unique<BaseAI>(person, ConfigAI::GetRandomAIData(person.Race));
    GameManagerAnimation::Instance().SetSkip(true);
    m_Seat->StartTurn();
    const int turn = Game().Turn();
    for (int frame = 0; Game().Turn() == turn && !Game().IsDecided(); ++frame) {
        if (frame == MAX_FRAMES_OF_OWN_TURN) throw std::runtime_error(Format("turn {0} does not end", turn));
        Match::PlayFrame();
    }
    TestGame::Settle();
}

std::string ChallengeTrial::PlayToEnd() {
    std::string course;
    while (!Game().IsDecided()) {
        SaveAndLoad();
        MakePicks();
        SaveAndLoad();

        const int big = Game().Run().BigIndex;
        const std::vector<int> before = GetOwnUnits();
        std::ptrdiff_t after = std::ssize(before);
        int turns = 0;
        for (; Game().Run().BigIndex == big && !Game().IsDecided(); ++turns) {
            if (turns == MAX_TURNS_OF_BIG_WAVE) return Format("neither side can win stage {0};{1}", big + 1, course);
            PlayTurn();
            const std::vector<int> now = GetOwnUnits();
            if (now.empty() && !Game().IsDecided()) continue;  // the heroes have left for the next map
            after = std::ranges::count_if(before, [&now](int id) { return ListContains(now, id); });
        }
        course += Format(" {0}t:{1}/{2}", turns, after, before.size());
    }
    const char* result = *Game().GameData().IsWin ? "won" : "lost";
    return Format("{0} with {1} stages cleared;{2}", result, Game().Run().BigIndex, course);
}
