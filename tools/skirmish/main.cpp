// Plays whole games without a window, to show that the rules hold together.

#include <filesystem>
#include <fstream>
#include <iostream>

#include "core/ManagerUI.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/base/Numbers.h"
#include "playtest/Battle.h"
#include "playtest/ChallengeTrial.h"
#include "playtest/Match.h"
#include "playtest/Options.h"
#include "playtest/ScratchFolder.h"
#include "playtest/TestGame.h"
#include "playtest/Trials.h"
#include "progress/ConfigCampaign.h"
#include "skirmish/MapPicture.h"

namespace {

// Nothing ties this text to Run, which compares the command words one by one: a command that is
// added or renamed there must be changed here too.
constexpr const char* USAGE = R"(usage:
  skirmish [duel [SEED]]          scripted players play a small map to a win, saving and loading on the way
  skirmish random GAMES [SEED]    games of a thousand random orders each, which must keep the invariants
  skirmish damage FILES [SEED]    loads damaged saves
  skirmish save FOLDER ROUND      saves a game of that round into a user folder (for save-faults.sh)
  skirmish load FOLDER            loads it and prints its round
  skirmish leave GAMES [SEED]     leaves games in the middle of a computer turn (for the thread sanitizer)
  skirmish challenge TYPE DIFFICULTY [GAMES [SEED]]
                                  a computer player takes the HeroChallenge or the UnitChallenge
  skirmish battle NAME [GAMES [SEED]]
                                  a computer player takes the person's seat in a campaign battle, such as Level_1_3_0
  skirmish campaign PREFIX [GAMES [SEED]]
                                  the same for all battles whose names begin so, as a table: the games won, those with
                                  all tasks done, the hero points to spend at the start, and what becomes of a person
                                  who only ends turns
  skirmish OPTION...              computer players play a random map; prints one line of JSON for each game
      --map TYPE  --size SIZE  --players N  --races RACE,...  --seed SEED  --turns N
      --difficulty LEVEL,...      one for all, or one for each player
      --games N                   so many games, with the seeds that follow
      --league                    change map type and seats with the seed, and print the wins by race
      --noworker                  think on the main thread
      --curve                     print the turn times by the size of the army
      --maponly                   play no turn
      --png FILE                  draw the map as it is at the end
      --film FOLDER               and after every fifth turn
      --save FILE                 write a save in which a person takes over the first player left
)";

void Print(const Tally& tally) {
    for (const auto& [kind, count] : tally) std::cout << Format("  {0}: {1}\n", EnumName(kind), count);
}

// A refused order or a failed step leaves a line in the log, and fails the run.
int PrintComplaints(const LogCapture& log) {
    // Complaints go to the error stream, so that they do not mix with results such as the line of
    // JSON for each game.
    for (const std::string& line : log.Lines) std::cerr << line << "\n";
    return log.Lines.empty() ? 0 : 1;
}

int Duel(int seed) {
    Tally tally;
    const int round = PlayDuel(seed, tally);
    const GameControlPlayer& players = CurrentGame().Player;
    // Only player 0 is asked; if the check fails for 0, player 1 is taken to be the winner.
    const PLAYER_COLOR winner = players.GetColorForPlayerIndex(players.CheckPlayerStatus(0) ? 0 : 1);
    std::cout << Format("{0} has won in round {1}. Orders given:\n", EnumName(winner), round);
    Print(tally);
    return 0;
}

// Plays consecutive seeds: 3 games from seed 5 are 5, 6 and 7. One tally goes through all of them,
// so the orders printed are a sum.
int RandomGames(int games, int firstSeed) {
    Tally tally;
    int failed = 0;
    for (int seed = firstSeed; seed < firstSeed + games; ++seed) {
        // Caught seed by seed, so that one broken game does not keep the others from being played.
        // The seed is printed to let that game be repeated alone.
        try {
            PlayRandomGame(seed, 1000, tally);
        } catch (const std::runtime_error& error) {
            std::cout << Format("seed {0}: {1}", seed, error.what()) << std::endl;
            ++failed;
        }
    }
    std::cout << Format("{0} of {1} games failed. Orders given:\n", failed, games);
    Print(tally);
    return failed == 0 ? 0 : 1;
}

// Refusing a save and playing on are both accepted, so the exit code is 0 unless something throws.
int DamagedSaves(int files, int seed) {
    std::cout << Format("{0} of {1} damaged saves were refused, the others played on.\n", LoadDamagedSaves(seed, files),
                        files);
    return 0;
}

int Save(const std::string& folder, int round) {
    const TestGame game;
    while (game.Control().Turn() < round) game.EndTurn();

    UserFolder::Open(folder);
    bool isSaved = false;
    // `isSaved` is read right after the call, so only an answer given before SaveGame returns
    // counts. Otherwise it stays false, and the last tip of the UI is printed instead.
    TestGame::Manager().SaveGame("Game", [&isSaved](bool saved) { isSaved = saved; });
    std::cout << (isSaved ? "saved" : "tip: " + ManagerUI::Instance().LastTip()) << std::endl;
    return isSaved ? 0 : 1;
}

// The counterpart of Save, under the same name "Game". The round is printed alone; if loading
// fails, nothing is printed here and the exit code is 1.
int Load(const std::string& folder) {
    const TestGame game;
    UserFolder::Open(folder);
    if (!game.Load("Game")) return 1;
    std::cout << game.Control().Turn() << "\n";
    return 0;
}

int Leave(int games, int seed) {
    const LogCapture log;
    std::cout << Format("{0} games left, {1} of them while the worker was thinking.\n", games,
                        LeaveComputerTurns(games, seed));
    return PrintComplaints(log);
}

int Challenges(const std::string& typeName, const std::string& difficultyName, int games, int firstSeed) {
    const std::optional<GAME_TYPE> type = ParseEnum<GAME_TYPE>(typeName);
    const std::optional<GAME_DIFFICULTY> difficulty = ParseEnum<GAME_DIFFICULTY>(difficultyName);
    // Normal is a GAME_TYPE as well, so its name parses, but it is no challenge and has to be
    // ruled out here.
    if (!type || type == GAME_TYPE::Normal || !difficulty) throw std::runtime_error("no such challenge or difficulty");

    const LogCapture log;
    for (int seed = firstSeed; seed < firstSeed + games; ++seed) {
        ChallengeTrial trial(*type, *difficulty, seed);
        std::cout << Format("seed {0}: {1}", seed, trial.PlayToEnd()) << std::endl;
    }
    return PrintComplaints(log);
}

int Battles(const std::string& name, int games, int firstSeed) {
    const LogCapture log;
    for (int seed = firstSeed; seed < firstSeed + games; ++seed) {
        const BattleOutcome outcome = PlayBattle(name, seed);
        // IsWin is an optional: without a value the battle is still open, and only after that test
        // may `*` read it.
        const char* result = !outcome.IsWin ? "open" : *outcome.IsWin ? "won" : "lost";
        std::cout << Format("{0} in turn {1}, tasks {2}, {3} units left\n", result, outcome.Turn, outcome.Tasks,
                            outcome.UnitsLeft);
    }
    return PrintComplaints(log);
}

// How many of the games ended so; in which turn by their median, and in which at the earliest and the latest.
std::string CountEnds(const std::vector<BattleOutcome>& outcomes, bool isWin) {
    std::vector<int> turns;
    for (const BattleOutcome& outcome : outcomes) {
        // An open game has no value in IsWin, which equals neither true nor false, so it is
        // counted on neither side.
        if (outcome.IsWin == isWin) turns.push_back(outcome.Turn);
    }
    if (turns.empty()) return "none";
    std::ranges::sort(turns);
    // For an even number of games the median is the later of the two middle turns: 8, 10, 14 and
    // 20 take index 2 and give "4 in turn 14 (8-20)".
    return Format("{0} in turn {1} ({2}-{3})", turns.size(), turns[turns.size() / 2], turns.front(), turns.back());
}

// Plays each seed twice, the second time idle, so that both halves of the row rest on the same
// seeds. Tasks counts as complete when it holds no '-'.
void PrintBattleRow(const std::string& name, int games, int firstSeed) {
    std::vector<BattleOutcome> played, idle;
    for (int seed = firstSeed; seed < firstSeed + games; ++seed) {
        played.push_back(PlayBattle(name, seed));
        idle.push_back(PlayBattle(name, seed, true));
    }
    const auto isComplete = [](const BattleOutcome& outcome) { return outcome.Tasks.find('-') == std::string::npos; };
    std::cout << Format("{0}: won {1}; all tasks {2}; points {3}; idle lost {4}, won {5}", name,
                        CountEnds(played, true), std::ranges::count_if(played, isComplete), played[0].PointsToSpend,
                        CountEnds(idle, false), CountEnds(idle, true))
              << std::endl;
}

// Makes each battle's name from its map and the ending _0 or _1, and keeps those that begin with
// `prefix`: "Level_1_3" takes in both Level_1_3_0 and Level_1_3_1. A prefix that fits nothing
// prints no row and is no error.
int Campaign(const std::string& prefix, int games, int firstSeed) {
    const LogCapture log;
    const ConfigCampaign& table = ConfigCampaign::Instance();
    for (const CAMPAIGN_LINE line : ConfigCampaign::LIST_LINE) {
        for (int index = 0; index < table.GetBattleNumber(line); ++index) {
            for (const char* difficulty : {"_0", "_1"}) {
                const std::string name = table.GetBattleConfig(line, index).Map + difficulty;
                if (name.starts_with(prefix)) PrintBattleRow(name, games, firstSeed);
            }
        }
    }
    return PrintComplaints(log);
}

void WriteFile(const std::string& path, const std::string& bytes) {
    std::ofstream file(path, std::ios::binary);
    // The flush comes before the test because bytes left in the buffer could still fail in the
    // destructor, which reports nothing. A file that could not be opened is noticed here too.
    if (!(file << bytes).flush()) throw std::runtime_error("cannot write " + path);
}

// With IsMapOnly the loop ends before its first round, but the picture and the save are still
// made; only the report is left out.
void Play(Match& match, const Options& options) {
    constexpr int TURNS_PER_PICTURE = 5;
    if (!options.FilmFolder.empty()) std::filesystem::create_directories(options.FilmFolder);
    for (int turn = 1; !options.IsMapOnly && turn <= options.Turns && !match.IsOver(); ++turn) {
        match.PlayRound();
        // A match of 12 rounds leaves turn-5.png and turn-10.png; how it stands after round 12
        // goes only to PicturePath, if that is set.
        if (options.FilmFolder.empty() || turn % TURNS_PER_PICTURE != 0) continue;
        SaveMapPicture(Format("{0}/turn-{1}.png", options.FilmFolder, turn), CurrentMap());
    }
    if (!options.PicturePath.empty()) SaveMapPicture(options.PicturePath, CurrentMap());
    if (!options.SavePath.empty()) WriteFile(options.SavePath, match.GetSaveForPerson());
    if (!options.IsMapOnly) std::cout << match.Report() << std::endl;
}

void PrintWins(const OrderedMap<std::string, int>& wins, int games) {
    int decided = 0;
    // A game without a winner is in no count, so the sum is the number of decided games.
    for (const auto& [race, count] : wins) decided += count;
    std::cout << Format("{0} of {1} games were decided. Wins:\n", decided, games);
    for (const auto& [race, count] : wins) std::cout << Format("  {0}: {1}\n", race, count);
}

int Matches(const Options& options) {
    const LogCapture log;
    std::vector<TurnTime> times;
    OrderedMap<std::string, int> wins;
    // Starting each race at 0 gives a race that wins nothing its line in PrintWins.
    for (const std::string& race : options.Races) wins[race] = 0;
    for (int seed = options.Seed; seed < options.Seed + options.Games; ++seed) {
        Match match(options.IsLeague ? options.ForLeagueGame(seed) : options, seed);
        Play(match, options);
        // The race is asked of the current game, so this has to happen before the loop makes the
        // next match.
        if (const std::optional<int> winner = match.Winner()) ++wins[CurrentGame().Player.GetPlayerData(*winner).Race];
        times.insert(times.end(), match.Times().begin(), match.Times().end());
    }
    if (options.WantsCurve) std::cout << DescribeCurve(times);
    if (options.IsLeague) PrintWins(wins, options.Games);
    return PrintComplaints(log);
}

int Run(const std::vector<std::string>& words) {
    // A missing word and one that is no number both give 1: "random 20" plays the seeds 1 to 20.
    const auto number = [&words](size_t index) {
        return index < words.size() ? ParseInt32(words[index]).value_or(1) : 1;
    };
    if (words.empty() || words[0] == "duel") return Duel(number(1));
    // Options have no command word before them, so they are recognised by their dashes. --help is
    // let through to the usage text.
    if (words[0].starts_with("--") && words[0] != "--help") return Matches(Options(words));
    if (words.size() >= 3 && words[0] == "challenge") return Challenges(words[1], words[2], number(3), number(4));
    if (words.size() >= 2) {
        if (words[0] == "random") return RandomGames(number(1), number(2));
        if (words[0] == "damage") return DamagedSaves(number(1), number(2));
        if (words[0] == "leave") return Leave(number(1), number(2));
        if (words[0] == "battle") return Battles(words[1], number(2), number(3));
        if (words[0] == "campaign") return Campaign(words[1], number(2), number(3));
        if (words[0] == "save") return Save(words[1], number(2));
        if (words[0] == "load") return Load(words[1]);
    }
    // Commands with too few words end here as well. The 2 tells a wrong call from a failed run,
    // which gives 1.
    std::cerr << USAGE;
    return 2;
}

}  // namespace

int main(int argc, char** argv) {
    // Made before anything else, so that it outlives all that Run does. As the error is caught
    // inside main, the destructor runs after a failure too.
    const ScratchFolder folder;
    Log::Least = LOG_LEVEL::Warning;
    try {
        return Run({argv + 1, argv + argc});
    } catch (const std::runtime_error& error) {
        std::cerr << error.what() << "\n";
        return 1;
    }
}
