#pragma once

#include <string>

#include "game/GameEnums.h"

class Node;

// What kind of game a save holds, or the running one is. The defaults stand for a save that cannot be read.
struct SaveInfo {
    GAME_MAP_TYPE MapType = GAME_MAP_TYPE::Pangaea;
    GAME_DIFFICULTY Difficulty = GAME_DIFFICULTY::Casual;
    std::string Race = "Human";
    int Number = 2;  // of players, without nature
    GAME_MAP_SIZE MapSize = GAME_MAP_SIZE::Big;
    int Turn = 1;
    int Version = 0;
    std::string Battle{};  // of the campaign, or the stage of a challenge; else empty

    // `panel` is a block `Summary` of "UI/ViewObject/Common/SaveInfo".
    void ShowOn(Node& panel) const;
};

SaveInfo GetCurrentSaveInfo();
SaveInfo GetFileSaveInfo(const std::string& name);
