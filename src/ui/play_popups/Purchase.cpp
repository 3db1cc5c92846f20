#include "ui/play_popups/Purchase.h"

#include "core/HelperWord.h"
#include "core/ManagerAudio.h"
#include "core/ManagerUI.h"
#include "game/MyGameManager.h"
#include "map/MapGame.h"
#include "objects/BasePlayerObject.h"
#include "objects/BaseUnit.h"
#include "ui/play/TopBar.h"
#include "ui/play/UIScenePlay.h"

bool IsInCharge(int playerIndex) {
    return CurrentGame().CanHumanAct() && CurrentGame().CurrentPlayerIndex() == playerIndex;
}

bool IsInCharge(const BaseUnit& unit) { return CurrentMap().IsOnMap(unit) && IsInCharge(unit.PlayerIndex()); }

bool CanPay(int playerIndex, GAME_RESOURCE resource, int price) {
    return PlayerOf(playerIndex).GetResource(resource) >= price;
}

bool CheckPrice(int playerIndex, GAME_RESOURCE resource, int price) {
    if (CanPay(playerIndex, resource, price)) return true;
    ManagerUI::Instance().StartTips(Word("UI_WORD_TIPS_NO_MONEY", HelperWord::GetNameResource(resource)));
    return false;
}

void ShowPurchase() { ManagerAudio::Instance().PlaySound("UI/Sound_UI_Upgrade"); }

void BaseUpgradePopUp::OnStart() { CurrentPlayUI().TopBar.OnUpgradeOpened(*this); }

void BaseUpgradePopUp::OnClose() { CurrentPlayUI().TopBar.OnUpgradeClosed(); }

void BaseUpgradePopUp::SetZorder(int order) {
    BaseUIPopUp::SetZorder(order);
    CurrentPlayUI().TopBar.SetZorder(order);
}
