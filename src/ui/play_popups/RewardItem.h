#pragma once

#include <string>

#include "core/BaseUI.h"

// Shows a person the item that has just come into their stock, and offers to sell it at once.
class RewardItem : public BaseUIPopUp {
public:
    static constexpr POPUP_NAME NAME = POPUP_NAME::RewardItem;

    RewardItem();
    void SetItem(int playerIndex, const std::string& item);

private:
    void Select();
    void SellItem();

    int m_PlayerIndex = 0;
    std::string m_Item;
};
