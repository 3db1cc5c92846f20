#pragma once

#include "ui/play_popups/BasePickCard.h"

class BaseUnit;

bool IsInStock(int playerIndex, const std::string& item);
// Runs `sell` at once for a common item, and for a rare one after asking.
void ConfirmSale(const std::string& item, std::function<void()> sell);

// The items of a player's stock that fit one slot. One of them goes to the caller; any may be sold.
class PickCardItem : public BasePickCard {
public:
    static constexpr POPUP_NAME NAME = POPUP_NAME::PickCardItem;
    using Action = std::function<void(const std::string& item)>;

    PickCardItem();
    // Without a hero it lists what other units may wear, and `dwarfSpe` allows them one grade more.
    void SetData(int playerIndex, int slot, const BaseUnit* hero, bool dwarfSpe, Action action);

private:
    void Fill(NodeCard& card, const std::string& item) const override;
    void Describe(const std::string& item) override;
    void ListItems(std::optional<std::size_t> selected);
    bool CheckStock();
    void OnSelect();
    void SellItem();

    int m_PlayerIndex = 0;
    int m_ItemPos = 0;
    const BaseUnit* m_Hero = nullptr;
    bool m_IsDwarfSpe = false;
    Action m_Action;
};
