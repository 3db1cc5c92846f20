#include "game/GameControlShop.h"

#include <array>
#include <utility>

#include "core/NormalFunction.h"
#include "engine/base/Numbers.h"
#include "game/GameSetting.h"
#include "game/MyGameManager.h"
#include "objects/ManagerItem.h"

namespace {

// Where each band of turns ends on a map of ordinary size, and the weights of the item levels 1 to 4 in it.
constexpr std::array ARRAY_SHOP_TURN{30, 60, 90};
constexpr int ARRAY_SHOP_ITEM[4][4] = {{90, 10, 0, 0}, {50, 50, 0, 0}, {0, 50, 50, 0}, {0, 0, 95, 5}};

Array<std::string> GetItemArray(int turn) {
    const float stretch = CurrentSetting().AdvanceSet.RateMapBase;
    size_t band = 0;
    while (band < ARRAY_SHOP_TURN.size() && turn >= TruncateToInt(stretch * ARRAY_SHOP_TURN[band])) ++band;
    const int level = 1 + static_cast<int>(NormalFunction::GetRandomIndexForRate(ARRAY_SHOP_ITEM[band]));

    // Two rows of weapon, armour and special item, drawn column by column.
    Array<std::string> items(GameControlShop::SLOT_COUNT);
    for (int slot : {0, 3, 1, 4, 2, 5}) {
        const auto position = static_cast<EQUIP_POSITION>(slot % 3);
        items[slot] = ManagerItem::Instance().GetRandomItemForLevel(level, position).value_or("");
    }
    return items;
}

}  // namespace

void GameControlShop::Initial(const std::optional<ShopDataVariable>& data) {
    if (data) {
        m_DataVariable = *data;
        return;
    }
    m_DataVariable.ArrayItemNext = GetItemArray(m_GameControl.Turn());
    UpdateTurn();
}

void GameControlShop::OnTurn() {
    if (m_GameControl.CurrentPlayerIndex() != m_GameControl.Player.GetFirstHumanPlayerIndex()) return;
    if (--m_DataVariable.Turn == 0) UpdateTurn();
}

void GameControlShop::UpdateTurn() {
    m_DataVariable.ArrayItem =
        std::exchange(m_DataVariable.ArrayItemNext, GetItemArray(m_GameControl.Turn() + TURN_INTERVAL));
    m_DataVariable.Turn = TURN_INTERVAL;
}

std::string GameControlShop::RemoveItem(int slot) { return std::exchange(m_DataVariable.ArrayItem[slot], ""); }
