#pragma once

#include <optional>
#include <string>
#include <vector>

#include "playtest/Options.h"

struct TurnTime {
    int Units = 0;  // that the player had when the turn began
    double Seconds = 0;
    double ProcessorSeconds = 0;  // which a busy machine does not stretch
    bool IsNature = false;
};

// A game among computer players on a random map, played as the game itself plays it when a person skips their turns.
// The same seed plays the same game. A user folder must be open.
class Match {
public:
    // Returns before the first turn.
    Match(const Options& options, int seed);
    ~Match();
    Match(const Match&) = delete;
    Match& operator=(const Match&) = delete;

    // One frame of the game's loop, long enough for every timer.
    static void PlayFrame();
    // One turn of each player. Throws std::runtime_error if one of them does not end.
    void PlayRound();

    bool IsOver() const;
    // The last player standing.
    std::optional<int> Winner() const;
    const std::vector<TurnTime>& Times() const { return m_Times; }

    // The state of the game and what it has cost so far, as one line of JSON.
    std::string Report() const;
    // The bytes of a save in which the first player who is left is a person. To be asked between rounds.
    std::string GetSaveForPerson() const;

private:
    void PlayTurn();

    int m_Seed;
    int m_Rounds = 0;
    std::vector<TurnTime> m_Times;
};

// A table of the players' turn times by the size of their armies.
std::string DescribeCurve(const std::vector<TurnTime>& times);

// Starts `count` games and leaves each in the middle of a computer turn. Returns how often the worker was thinking just
// then.
int LeaveComputerTurns(int count, int seed);
