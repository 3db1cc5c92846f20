/*
 * Turns the words of a command line into the settings of a game. The constructor walks through the
 * words, sets the plain switches itself and passes each name with its value to Set, which parses
 * the value into the matching field. Setting then builds what the game manager needs, and
 * ForLeagueGame derives a varied copy for one seed.
 */
#include "playtest/Options.h"

#include <algorithm>
#include <sstream>
#include <stdexcept>

#include "engine/base/Numbers.h"
#include "objects/Lists.h"

namespace {

template <class T>
T Require(std::optional<T> value, const std::string& word) {
    if (!value) throw std::runtime_error("cannot make sense of " + word);
    return *value;
}

template <class T>
std::vector<T> RequireList(std::optional<T> (*parse)(std::string_view), const std::string& text) {
    std::vector<T> list;
    // The added comma makes even an empty text yield one word, which then has to parse. So a
    // returned list has at least one entry, and the modulo and front() in Setting rely on that.
    std::istringstream words(text + ",");
    for (std::string word; std::getline(words, word, ',');) list.push_back(Require(parse(word), word));
    return list;
}

std::optional<std::string> ParseRace(std::string_view word) {
    return ListContains(ConfigRace::LIST_AI_RACE, word) ? std::optional<std::string>(word) : std::nullopt;
}

}  // namespace

Options::Options(const std::vector<std::string>& words) {
    for (auto word = words.begin(); word != words.end(); ++word) {
        const std::string& name = *word;
        if (name == "--maponly") {
            IsMapOnly = true;
        } else if (name == "--noworker") {
            HasWorker = false;
        } else if (name == "--league") {
            IsLeague = true;
        } else if (name == "--curve") {
            WantsCurve = true;
        } else if (++word == words.end()) {
            throw std::runtime_error(name + " needs a value");
        } else {
            // The last condition above has already moved the iterator on to the value, while
            // `name` still refers to the word before it.
            Set(name, *word);
        }
    }
    // Checked after the last word, so the order of the options does not matter.
    if (Players < 2 || Players > 6) throw std::runtime_error("a game has 2 to 6 players");
    if (MapType == GAME_MAP_TYPE::Custom || MapSize == GAME_MAP_SIZE::Custom) {
        throw std::runtime_error("a custom map cannot be generated");
    }
}

void Options::Set(const std::string& name, const std::string& value) {
    // Maps a name straight to the field it fills, so a new number or path needs just an entry
    // here.
    const OrderedMap<std::string, int*> numbers{
        {"--players", &Players}, {"--seed", &Seed}, {"--turns", &Turns}, {"--games", &Games}};
    const OrderedMap<std::string, std::string*> paths{
        {"--png", &PicturePath}, {"--film", &FilmFolder}, {"--save", &SavePath}};

    if (numbers.contains(name)) {
        *numbers.at(name) = Require(ParseInt32(value), value);
    } else if (paths.contains(name)) {
        *paths.at(name) = value;
    } else if (name == "--map") {
        MapType = Require(ParseEnum<GAME_MAP_TYPE>(value), value);
    } else if (name == "--size") {
        MapSize = Require(ParseEnum<GAME_MAP_SIZE>(value), value);
    } else if (name == "--difficulty") {
        Difficulties = RequireList(ParseEnum<GAME_DIFFICULTY>, value);
    } else if (name == "--races") {
        Races = RequireList(ParseRace, value);
    } else {
        throw std::runtime_error("unknown option " + name);
    }
}

// Colors start at value 1, one above the player's index. Races wrap around: with three of them,
// player 3 gets the first again.
GameSetting Options::Setting() const {
    std::vector<PlayerObjectDataMapCreate> players;
    for (int i = 0; i < Players; ++i)
        players.push_back({i, true, static_cast<PLAYER_COLOR>(i + 1), Races[i % Races.size()]});
    return GameSetting::Skirmish(MapType, MapSize, Difficulties.front(), std::move(players));
}

Options Options::ForLeagueGame(int seed) const {
    std::vector<GAME_MAP_TYPE> types;
    for (const GAME_MAP_TYPE type : EnumValues<GAME_MAP_TYPE>()) {
        if (type != GAME_MAP_TYPE::Custom) types.push_back(type);
    }
    const auto turn = static_cast<size_t>(seed);
    Options game = *this;
    game.MapType = types[turn % types.size()];
    // Moves the races to the left: with four races and seed 5 the shift is 1, so the second race
    // takes the first seat and the first race goes to the end.
    std::ranges::rotate(game.Races, game.Races.begin() + static_cast<int>(turn % Races.size()));
    return game;
}
