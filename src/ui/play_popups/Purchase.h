#pragma once

#include "core/BaseUI.h"

class BaseUnit;
enum class GAME_RESOURCE : int;

// What the popups that spend a player's resources have in common.

// Whether it is this player's turn and a person's. At other times the popups only show.
bool IsInCharge(int playerIndex);
// The same for the owner of a unit that is still alive. One that falls in its own attack keeps its panel until the blow
// has been shown.
bool IsInCharge(const BaseUnit& unit);
bool CanPay(int playerIndex, GAME_RESOURCE resource, int price);
// The same, with a tip that names what is lacking.
bool CheckPrice(int playerIndex, GAME_RESOURCE resource, int price);
// By its sound; the new figures on the panels follow by themselves.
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
