#include "ui/play_popups/RewardItem.h"

#include "core/CreatorPopUp.h"
#include "core/HelperWord.h"
#include "events/ManagerGameEvent.h"
#include "game/MyGameManager.h"
#include "objects/ConfigItem.h"
#include "ui/common/BaseButton.h"
#include "ui/common/FitFontSize.h"
#include "ui/play/NodeCard.h"
#include "ui/play_popups/PickCardItem.h"

namespace {

const RegisterPopUp<RewardItem> REGISTER_REWARD_ITEM;

}  // namespace

RewardItem::RewardItem() : BaseUIPopUp(NAME, "ScenePlay/RewardItem") {
    Get<BaseButton>("Button").OnClick = [this] { Select(); };
    Get<BaseButton>("Button (2)").OnClick = [this] { ConfirmSale(m_Item, [this] { SellItem(); }); };
}

void RewardItem::SetItem(int playerIndex, const std::string& item) {
    m_PlayerIndex = playerIndex;
    m_Item = item;
    CreateView<NodeCard>(Child("ButtonCard")).SetItem(item);
    SetText("TextInfo", HelperWord::GetInfoItem(item));
    FitFontSize(Get<Text>("TextInfo"), 32, 25);
    SetText("Button (2)/Text_1", std::to_string(ConfigItem::Instance().GetItemPrice(item)));
}

void RewardItem::Select() {
    Close();
    ManagerGameEvent::Instance().OnTriggerGetItem(m_PlayerIndex, m_Item);
}

// The popup waits its turn among the animations, and by then the item may have been worn or sold.
void RewardItem::SellItem() {
    if (IsInStock(m_PlayerIndex, m_Item)) CurrentGame().Action.SellItem(m_PlayerIndex, m_Item);
    Close();
}
