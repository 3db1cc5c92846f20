#pragma once

#include <algorithm>

#include "core/ConfigGame.h"
#include "game/GameSetting.h"
#include "game/MyGameManager.h"

// No unit and no city rises above the highest level of the running game, however much experience it gathers.
inline bool ReachesNextLevel(int level, int exp, bool isUnit) {
    return level < CurrentSetting().AdvanceSet.MaxLevel &&
           exp >= ConfigGame::Instance().GetUnitExpRequireForLevelAll(level + 1, isUnit);
}

// The level at which a unit or a city that asks for `level` starts.
inline int GetStartLevel(int level) { return std::max(std::min(level, CurrentSetting().AdvanceSet.MaxLevel), 0); }
