/*
 * Turns the words of the command line into the fields of Options, and those into a GameSetting.
 * The constructor goes through the words once, each value replacing a default from the header, and
 * checks the outcome after the last word, so options may come in any order.
 */
#include "skirmish/Options.h"

#include <stdexcept>

#include "engine/base/Numbers.h"

namespace {

template <class T>
T Require(std::optional<T> value, const std::string& word) {
    if (!value) throw std::runtime_error("cannot make sense of " + word);
    return *value;
}

}  // namespace

Options::Options(const std::vector<std::string>& words) {
    for (auto word = words.begin(); word != words.end(); ++word) {
        const std::string& name = *word;
        if (name == "--maponly") {
            IsMapOnly = true;
            continue;
        }
        // Past this point every option takes the next word as its value. `name` refers to the
        // option's own word, so it still names the option after `word` has moved on.
        if (++word == words.end()) throw std::runtime_error(name + " needs a value");
        if (name == "--map") {
            MapType = Require(ParseEnum<GAME_MAP_TYPE>(*word), *word);
        } else if (name == "--size") {
            MapSize = Require(ParseEnum<GAME_MAP_SIZE>(*word), *word);
        } else if (name == "--difficulty") {
            Difficulty = Require(ParseEnum<GAME_DIFFICULTY>(*word), *word);
        } else if (name == "--players") {
            Players = Require(ParseInt32(*word), *word);
        } else if (name == "--seed") {
            Seed = Require(ParseInt32(*word), *word);
        } else if (name == "--png") {
            PicturePath = *word;
        } else {
            throw std::runtime_error("unknown option " + name);
        }
    }
    if (Players < 2 || Players > 6) throw std::runtime_error("a game has 2 to 6 players");
    if (MapType == GAME_MAP_TYPE::Custom || MapSize == GAME_MAP_SIZE::Custom) {
        throw std::runtime_error("a custom map cannot be generated");
    }
}

GameSetting Options::Setting() const {
    const ConfigRace::Keys& races = ConfigRace::LIST_AI_RACE;
    std::vector<PlayerObjectDataMapCreate> players;
    // Colours begin at 1, and the races go round: with three of them, player 3 gets the first one
    // again.
    for (int i = 0; i < Players; ++i)
        players.push_back({i, true, static_cast<PLAYER_COLOR>(i + 1), races[i % races.size()]});
    return GameSetting::Skirmish(MapType, MapSize, Difficulty, std::move(players));
}
