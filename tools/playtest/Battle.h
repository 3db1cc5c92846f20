#pragma once

#include <optional>
#include <string>

struct BattleOutcome {
    std::optional<bool> IsWin;  // nothing if it was still open after fifty turns
    int Turn = 0;
    std::string Tasks;  // an x for each that was done, else a dash
    int UnitsLeft = 0;
    int PointsToSpend = 0;  // on the boards of the heroes, before the first move
};

// Plays a campaign battle, such as "Level_1_3_0", with a computer player in the person's seat and on the person's
// income. It knows nothing of the tasks, so a script walks for it to the places that triggers wait for. An idle person
// does nothing but end turns. Throws std::runtime_error if a turn does not end. A user folder must be open.
BattleOutcome PlayBattle(const std::string& name, int seed, bool isIdle = false);
