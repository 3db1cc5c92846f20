#pragma once

#include "events/GameControlGameEvent.h"

// The numbers that the events of a family share. A rate is a chance in thousandths.
struct ConfigGameEvent {
    static constexpr int RATE_RANDOM = 20;  // the spread of a random value, in percent

    static constexpr int RATE_CLIMATE = 12;
    static constexpr int TURN_CLIMATE = 3;
    static constexpr int START_TURN_CLIMATE = 10;

    static constexpr int RATE_WIZARD_ALIVE = 25;
    static constexpr int RATE_WIZARD_DEAD = 150;
    static constexpr int START_TURN_WIZARD = 15;
    static constexpr int VALUE_WIZARD = 15;  // the mana a turn that the buff WizardDie gives

    static constexpr int RATE_CRAFTSMAN_ALIVE = 25;
    static constexpr int RATE_CRAFTSMAN_CHEST = 200;
    static constexpr int RATE_CRAFTSMAN_DEAD = 150;
    static constexpr int START_TURN_CRAFTSMAN = 5;
    static constexpr int COST_LEGEND = 60;
    static constexpr int COST_EPIC = 40;
    static constexpr int VALUE_CRAFTSMAN = 500;
    static constexpr int INTERVAL_CRAFTSMAN = 4;

    static constexpr int RATE_NOBE_ALIVE = 25;
    static constexpr int RATE_NOBE_REQUEST = 40;
    static constexpr int RATE_NOBE_AFTER_REQUEST = 60;
    static constexpr int RATE_NOBE_DIE = 150;
    static constexpr int RATE_NOBE_SURVIVE = 40;
    static constexpr int START_TURN_NOBE = 10;
    static constexpr int VALUE_NOBE_GIFT = 75;
    static constexpr int VALUE_NOBE_DIE = 200;
    static constexpr int VALUE_NOBE_SURVIVE = 400;

    static constexpr int RATE_SAGE_ALIVE = 25;
    static constexpr int RATE_SAGE_DIE = 150;
    static constexpr int START_TURN_SAGE = 10;
    static constexpr int VALUE_SAGE = 300;
    static constexpr int SAGE_INTERVAL = 5;
    static constexpr int PRICE_SAGE = 75;
    // What the sage's buffs give, in percent.
    static constexpr int RATE_SAGE_INCREASE_1 = 10;
    static constexpr int RATE_SAGE_INCREASE_2 = 25;
    static constexpr int RATE_SAGE_BETRAY = 15;

    // How the stories stand when a game starts.
    static const GameEventFlags DIC_FLAG;

    // Scaled to the size of the map. Neither is ever below 1.
    static int GetValue(int value, bool needRandom = false);
    // With the spread, on every map alike.
    static int GetRandomValue(int value);
};
