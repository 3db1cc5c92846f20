#pragma once

#include "core/ConfigGame.h"
#include "game/GameEnums.h"

// What a difficulty adds to the enemies of a challenge, in percent.
struct ChallengeDifficulty {
    int RateDamage = 0;
    int RateHealth = 0;
};

// What the hero challenge and the unit challenge share.
struct ConfigChallenge {
    static constexpr EnumTable<GAME_DIFFICULTY, ChallengeDifficulty, 6> DIC_DIFFICULTY{
        {{{-10, -25}, {0, 0}, {10, 25}, {20, 50}, {30, 75}, {40, 100}}}};
};
