#pragma once

#include <memory>

#include "ai/AIData.h"

class BaseAI;
class GameControlBase;

// The computer players of one game, by player index. They always play on the current map, so a challenge may replace
// it.
class GameControlAI {
public:
    explicit GameControlAI(GameControlBase& game);
    ~GameControlAI();

    // After the players exist. One for whom `data` has no plan, as in a new game, draws its own.
    void Initial(const OrderedMap<int, AIDataVariable>& data);
    OrderedMap<int, AIDataVariable> AIData() const;

    // The player must be a computer player.
    BaseAI& GetAI(int playerIndex) const { return *m_DicAI.at(playerIndex); }

private:
    GameControlBase& m_GameControl;
    OrderedMap<int, std::unique_ptr<BaseAI>> m_DicAI;
};
