#pragma once

#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "core/ConfigGame.h"

// One answer that an event offers.
struct GameEventDisplayInfoSelect {
    std::string Word;
    std::optional<GAME_RESOURCE> PriceType{};
    std::optional<int> Price{};     // it can be chosen only by a player who has this much; the event takes it
    std::optional<bool> Advisor{};  // for it, or against it
    bool IsAdvertisement = false;
};

// What an event tells a person. One without answers only informs.
struct GameEventDisplayInfo {
    int PlayerIndex = 0;
    std::string Title;
    std::string Intro;
    std::vector<GameEventDisplayInfoSelect> ListSelect{};

    // The first answer that anybody can give; -1 if there is none.
    int GetFreeSelect() const {
        for (int index = 0; index < std::ssize(ListSelect); ++index) {
            if (!ListSelect[index].Price && !ListSelect[index].IsAdvertisement) return index;
        }
        return -1;
    }
};

// `select` is -1 if nothing was chosen.
using GameEventCallBack = std::function<void(int playerIndex, int select)>;
