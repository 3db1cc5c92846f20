#pragma once

#include <string>
#include <vector>

#include "engine/base/Enum.h"
#include "engine/base/OrderedMap.h"
#include "engine/records/Record.h"

class GameControlBase;

ENUM_IN("AI", AI_TYPE, Normal, UnitPower, EcoKnowledge, EcoGold, EcoHammer, UnitRush);

// What a computer player is saving up for.
struct AIDataVariable {
    AI_TYPE Type{};
    std::string NextKnowledge;
    std::string NextHammerUnit;
    // Tier and choice, or empty.
    Array<int> NextHammerSelect;
    OrderedMap<std::string, int> DicHammerSelect;

    RECORD("AI.AIDataVariable", Type, NextKnowledge, NextHammerUnit, NextHammerSelect, DicHammerSelect)
};

// The computer players of one game, by player index.
class GameControlAI {
public:
    explicit GameControlAI(GameControlBase& game) : m_GameControl(game) {}

    // `data` is empty for a new game.
    void Initial(const OrderedMap<int, AIDataVariable>& data);
    const OrderedMap<int, AIDataVariable>& AIData() const { return m_DicData; }

    // Plays the turn of the current player and ends it with GoNextTurn.
    void StartTurn();

private:
    GameControlBase& m_GameControl;
    OrderedMap<int, AIDataVariable> m_DicData;
};
