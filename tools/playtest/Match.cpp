/*
 * Plays whole games among computer players and measures what they cost. Building a Match applies
 * the worker setting, seeds the shared random generator and starts the game in the global
 * managers, so one Match must be gone before the next begins. PlayRound then drives the game turn
 * by turn through PlayFrame, and m_Times collects a wall and a processor time for each turn.
 * Report and DescribeCurve condense such times, while GetSaveForPerson turns the running state
 * into save bytes.
 */
#include "playtest/Match.h"

#include <sys/resource.h>

#include <algorithm>
#include <chrono>
#include <ctime>
#include <map>
#include <nlohmann/json.hpp>

#include "ai/BaseAI.h"
#include "ai/ManagerAIGameAction.h"
#include "core/ManagerLocalData.h"
#include "engine/base/Format.h"
#include "engine/records/RecordFile.h"
#include "game/SaveGame.h"
#include "objects/ConfigUnit.h"
#include "playtest/TestGame.h"
#include "playtest/Trials.h"

namespace {

using Json = nlohmann::ordered_json;

// A turn that has not ended after this many frames counts as hanging.
constexpr int MAX_FRAMES_OF_TURN = 100'000;
// The width, in units, of one row of the curve.
constexpr int CURVE_STEP = 10;

double WallSeconds() {
    return std::chrono::duration<double>(std::chrono::steady_clock::now().time_since_epoch()).count();
}
// The clock adds up all threads of the process, so the worker's thinking counts too and the figure
// can exceed the wall time.
double ProcessorSeconds() { return static_cast<double>(std::clock()) / CLOCKS_PER_SEC; }
double Rounded(double seconds) { return std::round(seconds * 1e5) / 1e5; }

struct Spread {
    double Sum = 0;
    double Median = 0;
    double Worst = 0;
};

// Takes the list by value because it sorts it by the chosen clock. With an even count the median
// is the upper of the middle two: of four times it is the third. No times give zeros.
Spread SpreadOf(std::vector<TurnTime> times, double TurnTime::* clock) {
    if (times.empty()) return {};
    std::ranges::sort(times, {}, clock);
    double sum = 0;
    for (const TurnTime& time : times) sum += time.*clock;
    return {Rounded(sum), Rounded(times[times.size() / 2].*clock), Rounded(times.back().*clock)};
}

std::vector<TurnTime> WithoutNature(std::vector<TurnTime> times) {
    std::erase_if(times, [](const TurnTime& time) { return time.IsNature; });
    return times;
}

// What the player's units cost and what computer players think its cities are worth, in gold.
int GetScore(int playerIndex) {
    int score = 0;
    for (const BaseUnit* unit : CurrentMap().GetPlayerUnitList(playerIndex)) {
        score += ConfigUnit::Instance().GetUnitConstantData(unit->Info().UnitType).GetAttribute(GAME_ATTRIBUTE::Price);
    }
    for (const BaseCity* city : CurrentMap().AllCity()) {
        if (city->PlayerIndex() == playerIndex) score += ConfigAI::DIC_CITY_VALUE.GetOr(city->Info().CityType);
    }
    return score;
}

Json DescribePlayer(const BasePlayerObject& player) {
    const PlayerObjectDataVariable& data = player.DataVariable();
    const int index = data.PlayerIndex;
    const BaseAI& computer = CurrentGame().AI.GetAI(index);
    return {{"color", EnumName(data.Color)},
            {"race", data.Race},
            {"difficulty", EnumName(computer.Difficulty)},
            {"style", EnumName(computer.DataVariable().Type)},
            {"castles", std::ranges::count(CurrentMap().AllCastle(), index, &BaseCity::PlayerIndex)},
            {"units", CurrentMap().GetPlayerUnitList(index).size()},
            {"population", player.GetPopulation().Units.Current},
            {"gold", data.Gold},
            {"knowledge", data.Knowledge},
            {"hammer", data.Hammer},
            {"mana", data.Mana},
            {"score", GetScore(index)}};
}

// FNV-1a of what a save would hold: two games with the same one went the same way.
std::string GetFingerprint() {
    // Each byte is mixed in before the multiplication, and the unsigned product wraps at 64 bits,
    // which the hash relies on.
    uint64_t hash = 0xCBF29CE484222325;
    for (const unsigned char byte : GetSaveBytes()) hash = (hash ^ byte) * 0x100000001B3;
    return std::to_string(hash);
}

long GetPeakMegabytes() {
    rusage usage{};
    getrusage(RUSAGE_SELF, &usage);
    // Linux counts this in kilobytes. It is the peak of the whole process, so a later match never
    // reports less than an earlier one did.
    return usage.ru_maxrss / 1024;
}

}  // namespace

Match::Match(const Options& options, int seed) : m_Seed(seed) {
    LocalSetting local = ManagerLocalData::Instance().GetLocalSetting();
    local.Thread = options.HasWorker;
    ManagerLocalData::Instance().SetLocalSetting(local);

    // Must come before the start, or the new game would draw from whatever state the generator was
    // left in.
    Random::Current() = Random(seed);
    MyGameManager& manager = MyGameManager::Instance();
    manager.SetGameSetting(options.Setting());
    manager.SetStartMode(START_MODE::NewGame);
    if (!manager.LoadAndStartGame()) throw std::runtime_error("the game did not start");
    for (int index = 0; index < options.Players; ++index) {
        // The setting carries just the first difficulty, so each computer gets its own once the
        // game exists. Two difficulties among four players alternate: players 0 and 2 take the
        // first, 1 and 3 the second.
        CurrentGame().AI.GetAI(index).Difficulty = options.Difficulties[index % options.Difficulties.size()];
    }
}

Match::~Match() { MyGameManager::Instance().Clean(); }

void Match::PlayFrame() {
    Scheduler::Instance().Update(10);
    ManagerGlobal::Instance().FixedUpdate();
}

// m_Rounds becomes the number of the turn being played, and the loop runs until the game's own
// counter moves past it. Both have to stay in step, so rounds are not to be mixed with turns
// played some other way. A decided game ends the round early.
void Match::PlayRound() {
    ++m_Rounds;
    while (CurrentGame().Turn() == m_Rounds && !IsOver()) PlayTurn();
}

void Match::PlayTurn() {
    const int index = CurrentGame().CurrentPlayerIndex();
    // Counted before the turn, since fighting and recruiting change the number.
    const int units = static_cast<int>(CurrentMap().GetPlayerUnitList(index).size());
    const double wall = WallSeconds();
    const double processor = ProcessorSeconds();
    GameManagerAnimation::Instance().SetSkip(true);  // until the turn ends
    for (int frame = 0; CurrentGame().CurrentPlayerIndex() == index && !IsOver(); ++frame) {
        if (frame == MAX_FRAMES_OF_TURN) {
            throw std::runtime_error(Format("seed {0}: player {1} hangs in turn {2}", m_Seed, index, m_Rounds));
        }
        PlayFrame();
    }
    // By now another player may be the current one, so the entry uses the index kept from the
    // start. The values follow the order of TurnTime's fields.
    m_Times.push_back(
        {units, WallSeconds() - wall, ProcessorSeconds() - processor, CurrentGame().Player.IsNaturePlayer(index)});
}

bool Match::IsOver() const { return CurrentGame().IsDecided(); }

std::optional<int> Match::Winner() const {
    const GameControlPlayer& players = CurrentGame().Player;
    // Stopping before nature's index keeps nature from being named the winner. While the game is
    // undecided the loop does not run and the result is empty.
    for (int index = 0; IsOver() && index < players.GetNaturePlayerIndex(); ++index) {
        if (players.CheckPlayerStatus(index)) return index;
    }
    return {};
}

std::string Match::Report() const {
    const GameControlBase& game = CurrentGame();
    Json players = Json::array();
    int orders = 0;
    for (int index = 0; index < game.Player.Count(); ++index) {
        // Nature's orders are added to the total although it gets no entry among the players.
        orders += game.AI.GetAI(index).OrderCount();
        if (!game.Player.IsNaturePlayer(index)) players.push_back(DescribePlayer(game.Player.GetPlayerObject(index)));
    }
    // Nature's turns are left out of the median and the worst, but the "seconds" below include
    // them.
    const Spread turn = SpreadOf(WithoutNature(m_Times), &TurnTime::Seconds);
    const Json report{{"seed", m_Seed},
                      {"turns", m_Rounds},
                      {"winner", Winner() ? Json(*Winner()) : Json()},
                      {"players", players},
                      {"seconds", SpreadOf(m_Times, &TurnTime::Seconds).Sum},
                      {"medianTurnSeconds", turn.Median},
                      {"worstTurnSeconds", turn.Worst},
                      {"orders", orders},
                      {"peakMegabytes", GetPeakMegabytes()},
                      {"fingerprint", GetFingerprint()}};
    return report.dump();
}

// Edits the save data and not the running match. Some player must still have its status set,
// because the search result is used at once.
std::string Match::GetSaveForPerson() const {
    GameDataVariable save = MyGameManager::Instance().GetDataVariable();
    PlayerObjectDataVariable& person =
        *std::ranges::find(save.DataControl.DataPlayer, true, &PlayerObjectDataVariable::Status);
    // The flag stands in the settings and in the player's data, and both have to agree.
    person.IsAI = save.DataSetting.ListPlayerSetting[person.PlayerIndex].IsAI = false;
    // A person's seat needs no computer state in the save.
    save.DataControl.DataAI.erase(person.PlayerIndex);
    if (IsOver()) {  // the winner may walk about in what they have won
        save.DataControl.DataNormal.IsWin = save.DataControl.DataNormal.IsContinue = true;
    }
    return WriteRecords(save, OPTIONAL_FORM::Wrapped);
}

std::string DescribeCurve(const std::vector<TurnTime>& times) {
    std::map<int, std::vector<TurnTime>> bands;
    // Rounds to the nearest ten: 14 units give (14 + 5) / 10 = 1, the row "10", while 15 give 2,
    // the row "20". Up to 4 units land in row 0.
    for (const TurnTime& time : WithoutNature(times)) bands[(time.Units + CURVE_STEP / 2) / CURVE_STEP].push_back(time);

    std::string table = "about units   turns   median ms   worst ms   on the processor: median ms   worst ms\n";
    for (const auto& [band, turns] : bands) {
        // The two clocks are sorted separately, so their worst values may stem from different
        // turns.
        const Spread wall = SpreadOf(turns, &TurnTime::Seconds);
        const Spread processor = SpreadOf(turns, &TurnTime::ProcessorSeconds);
        char line[128];
        std::snprintf(line, sizeof line, "%11d %7zu %11.1f %10.1f %29.1f %10.1f\n", band * CURVE_STEP, turns.size(),
                      wall.Median * 1000, wall.Worst * 1000, processor.Median * 1000, processor.Worst * 1000);
        table += line;
    }
    return table;
}

int LeaveComputerTurns(int count, int seed) {
    constexpr int MAX_FRAMES = 200;
    const Options options({"--size", "Small"});
    // A generator of its own, so that drawing the number of rounds does not disturb the game's
    // random sequence.
    Random choice(seed);
    int caught = 0;
    for (int game = 0; game < count; ++game) {
        Match match(options, seed + game);
        for (int rounds = choice.Range(2, 15); rounds > 0; --rounds) match.PlayRound();
        const auto isThinking = [] { return ManagerAIGameAction::Instance().IsThinking(); };
        // Steps into the next turn until the worker is busy, and gives up after 200 frames, for
        // instance when the game is already decided.
        for (int frame = 0; frame < MAX_FRAMES && !isThinking(); ++frame) Match::PlayFrame();
        caught += isThinking();
        GetSaveBytes();  // as the menu's "save and leave" would, while the worker reads on
    }
    return caught;
}
