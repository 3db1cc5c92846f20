#pragma once

#include "core/BaseUI.h"

enum class GAME_RESOURCE : int;

// What the popups that spend a player's resources have in common.

// Whether it is this player's turn and a person's. At other times the popups only show.
bool IsInCharge(int playerIndex);
bool CanPay(int playerIndex, GAME_RESOURCE resource, int price);
// The same, with a tip that names what is lacking.
bool CheckPrice(int playerIndex, GAME_RESOURCE resource, int price);
// The sound of a purchase, and the new figures on the panels.
void ShowPurchase();

// A popup that leaves the top bar in reach, so that the player sees what there is to spend.
class BaseUpgradePopUp : public BaseUIPopUp {
public:
    using BaseUIPopUp::BaseUIPopUp;

    void OnStart() override;
    void OnClose() override;
    // Whenever the stack changes. The top bar must not get above what is opened next.
    void SetZorder(int order) override;
};
