#pragma once

#include <memory>
#include <string>

#include "game/GameEnums.h"

class BaseAI;
class GameControlModeChallenge;

// A challenge with a computer player in the person's seat. It picks blindly, so a person should get further.
// The same seed plays the same game. A user folder must be open. What goes wrong throws std::runtime_error.
class ChallengeTrial {
public:
    // Returns with the first pick due.
    ChallengeTrial(GAME_TYPE type, GAME_DIFFICULTY difficulty, int seed);
    ~ChallengeTrial();

    static GameControlModeChallenge& Game();
    // Takes the first choice of every offer, until the wave starts.
    static void MakePicks();
    static void Load(const std::string& name);
    // Replaces the game by its own save, which must then save to the same bytes.
    static void SaveAndLoad();

    // The person's turn and the enemies' answer.
    void PlayTurn();
    // Tells the result, and for each big wave its turns and how many of the person's units came through. The game is
    // saved and loaded before and after the picks.
    std::string PlayToEnd();

private:
    std::unique_ptr<BaseAI> m_Seat;
};
