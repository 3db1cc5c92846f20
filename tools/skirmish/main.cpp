// Plays whole games without a window, to show that the rules hold together.

#include <iostream>

#include "ScratchFolder.h"
#include "core/ManagerUI.h"
#include "engine/base/Format.h"
#include "engine/base/Numbers.h"
#include "game/TestGame.h"
#include "mapcreator/MapCreator.h"
#include "skirmish/MapPicture.h"
#include "skirmish/Options.h"
#include "skirmish/Trials.h"

namespace {

constexpr const char* USAGE = R"(usage:
  skirmish [duel [SEED]]          scripted players play a small map to a win, saving and loading on the way
  skirmish random GAMES [SEED]    games of a thousand random orders each, which must keep the invariants
  skirmish damage FILES [SEED]    loads damaged saves
  skirmish save FOLDER ROUND      saves a game of that round into a user folder (for save-faults.sh)
  skirmish load FOLDER            loads it and prints its round
  skirmish --maponly --png FILE [--map TYPE] [--size SIZE] [--players N] [--difficulty LEVEL] [--seed SEED]
                                  draws a random map
)";

void Print(const Tally& tally) {
    for (const auto& [kind, count] : tally) std::cout << Format("  {0}: {1}\n", EnumName(kind), count);
}

int Duel(int seed) {
    Tally tally;
    const int round = PlayDuel(seed, tally);
    const GameControlPlayer& players = CurrentGame().Player;
    const PLAYER_COLOR winner = players.GetColorForPlayerIndex(players.CheckPlayerStatus(0) ? 0 : 1);
    std::cout << Format("{0} has won in round {1}. Orders given:\n", EnumName(winner), round);
    Print(tally);
    return 0;
}

int RandomGames(int games, int firstSeed) {
    Tally tally;
    int failed = 0;
    for (int seed = firstSeed; seed < firstSeed + games; ++seed) {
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
    TestGame::Manager().SaveGame("Game", [&isSaved](bool saved) { isSaved = saved; });
    std::cout << (isSaved ? "saved" : "tip: " + ManagerUI::Instance().LastTip()) << std::endl;
    return isSaved ? 0 : 1;
}

int Load(const std::string& folder) {
    const TestGame game;
    UserFolder::Open(folder);
    if (!game.Load("Game")) return 1;
    std::cout << game.Control().Turn() << "\n";
    return 0;
}

int DrawMap(const Options& options) {
    Random::Current() = Random(options.Seed);
    SaveMapPicture(options.PicturePath, MapCreator::GetRandomMapData(options.Setting(), Random::Current()));
    return 0;
}

int Run(const std::vector<std::string>& words) {
    const auto number = [&words](size_t index) {
        return index < words.size() ? ParseInt32(words[index]).value_or(1) : 1;
    };
    if (words.empty() || words[0] == "duel") return Duel(number(1));
    if (words[0].starts_with("--") && words[0] != "--help") {
        const Options options(words);
        if (options.IsMapOnly && !options.PicturePath.empty()) return DrawMap(options);
    }
    if (words.size() >= 2) {
        if (words[0] == "random") return RandomGames(number(1), number(2));
        if (words[0] == "damage") return DamagedSaves(number(1), number(2));
        if (words[0] == "save") return Save(words[1], number(2));
        if (words[0] == "load") return Load(words[1]);
    }
    std::cerr << USAGE;
    return 2;
}

}  // namespace

int main(int argc, char** argv) {
    const ScratchFolder folder;
    try {
        return Run({argv + 1, argv + argc});
    } catch (const std::runtime_error& error) {
        std::cerr << error.what() << "\n";
        return 1;
    }
}
