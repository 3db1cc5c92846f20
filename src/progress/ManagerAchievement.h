#pragma once

#include <optional>
#include <string>

#include "engine/base/BaseSingleton.h"
#include "game/GameEnums.h"
#include "progress/ConfigAchievement.h"

struct LocalAchievementData;

struct AchievementStars {
    int Reached = 0;
    int Possible = 0;
};

struct AchievementProgress {
    int Value = 0;
    // What the next star takes, or the last one took.
    int Threshold = 0;
    int Star = 0;
};

// The player's progress across all games. Values change in memory; the game modes have them written at each turn start
// and at the end of a game.
class ManagerAchievement : public BaseSingleton<ManagerAchievement> {
public:
    // Only what a person does counts, and not on a map of their own making.
    bool CheckNeedAchievement(int playerIndex) const;

    void AddValue(ACHIEVEMENT achievement, int value);
    void AddGameEndNormal(bool isWin, const std::string& race, GAME_MAP_TYPE mapType, GAME_DIFFICULTY difficulty,
                          int turn);
    // `wave` is the number of big waves cleared.
    void AddGameEndHeroChallenge(int wave) { AddValue(ACHIEVEMENT::HeroChallengeWin, wave); }

    int GetStar(ACHIEVEMENT achievement, int value) const;
    AchievementProgress GetAchievementValue(ACHIEVEMENT achievement) const;
    AchievementStars GetTypeAchievementValue(ACHIEVEMENT_TYPE type) const;
    AchievementStars GetAllAchievementValue() const;

    // Adds the achievements that the record lacks; an empty record becomes that of a new player.
    static void UpdateAchievementData(LocalAchievementData& data);
};
