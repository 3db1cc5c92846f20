#pragma once

#include <optional>
#include <string>

#include "engine/records/Record.h"

class GameControlBase;

struct ShopDataVariable {
    // A slot is empty once it is bought.
    Array<std::string> ArrayItem;
    Array<std::string> ArrayItemNext;
    // Turns of the first person until the offer changes.
    int Turn = 0;

    RECORD("Game.ShopDataVariable", ArrayItem, ArrayItemNext, Turn)
};

// Six items on offer, better ones as the game goes on. The next offer is drawn in advance, so that loading a game
// again does not change it.
class GameControlShop {
public:
    static constexpr int SLOT_COUNT = 6;
    static constexpr int TURN_INTERVAL = 10;

    explicit GameControlShop(GameControlBase& game) : m_GameControl(game) {}

    void Initial(const std::optional<ShopDataVariable>& data);
    void OnTurn();
    std::string RemoveItem(int slot);
    const ShopDataVariable& ShopData() const { return m_DataVariable; }

private:
    void UpdateTurn();

    GameControlBase& m_GameControl;
    ShopDataVariable m_DataVariable;
};
