#pragma once

#include <string>

#include "engine/base/BaseSingleton.h"
#include "progress/GameControlStatistic.h"

class BaseUnit;
struct DoResultBack;
struct Income;
enum class RESULT_STATISTIC : int;

// The one entry for whatever is counted. It feeds the game's statistics and, for a person, the achievements.
class ManagerCount : public BaseSingleton<ManagerCount> {
public:
    // `playerIndex` is the player who brought the result about.
    void AddResult(int playerIndex, const DoResultBack& result, RESULT_STATISTIC source);
    void AddRecruit(const BaseUnit& unit);
    void AddItem(int playerIndex, const std::string& item);
    void AddIncome(int playerIndex, const Income& income);
    void AddSpeValue(int playerIndex, STATISTIC_TYPE type, int value);
};
