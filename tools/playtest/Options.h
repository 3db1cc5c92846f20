#pragma once

#include <string>
#include <vector>

#include "game/GameSetting.h"

// What the command line says about a game on a random map.
struct Options {
    // Throws std::runtime_error for a word that it does not know.
    explicit Options(const std::vector<std::string>& words);

    // Computer players, each on a team of their own.
    GameSetting Setting() const;

    // The options of a league's game: the seed tells its map type and who sits where.
    Options ForLeagueGame(int seed) const;

    GAME_MAP_TYPE MapType = GAME_MAP_TYPE::Pangaea;
    GAME_MAP_SIZE MapSize = GAME_MAP_SIZE::Middle;
    // Both lists are dealt out to the players in turn. The creatures are those of the first difficulty.
    std::vector<GAME_DIFFICULTY> Difficulties{GAME_DIFFICULTY::Normal};
    std::vector<std::string> Races = ConfigRace::LIST_AI_RACE;
    int Players = 4;
    int Seed = 1;
    int Turns = 150;
    int Games = 1;
    bool IsMapOnly = false;
    bool IsLeague = false;
    bool HasWorker = true;
    bool WantsCurve = false;
    std::string PicturePath;
    std::string FilmFolder;
    std::string SavePath;

private:
    void Set(const std::string& name, const std::string& value);
};
