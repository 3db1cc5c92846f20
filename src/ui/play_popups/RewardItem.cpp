#include "ui/play_popups/RewardItem.h"

#include "core/CreatorPopUp.h"
#include "core/HelperWord.h"
#include "core/ManagerInput.h"
#include "core/ManagerUI.h"
#include "engine/widgets/Image.h"
#include "events/ManagerGameEvent.h"
#include "game/MyGameManager.h"
#include "ui/common/BaseButton.h"
#include "ui/common/Confirm.h"

namespace {

constexpr int FIRST_RARE_LEVEL = 3;

const RegisterPopUp<RewardItem> REGISTRATION;

}  // namespace

RewardItem::RewardItem() : BaseUIPopUp(NAME, "ScenePlay/RewardItem") {
    Get<BaseButton>("Button").OnClick = [this] { Select(); };
    Get<BaseButton>("Button (2)").OnClick = [this] { OnSellItem(); };
}

// A key could open the hero's items, and the item would be worn by the time it is sold.
void RewardItem::OnStart() { ManagerInput::Instance().SetKeyBoardActive(*this, false); }

void RewardItem::SetItem(int playerIndex, const std::string& item) {
    m_PlayerIndex = playerIndex;
    m_Item = item;
    const ConfigItem& items = ConfigItem::Instance();
    Get<Image>("ButtonCard").SetSkin(Format("Card{0}", items.GetItemConfig(item).Level + 1));
    Get<Image>("ButtonCard/Icon").SetSprite(items.GetImagePath(item), items.GetImageName(item));
    SetText("ButtonCard/Text", HelperWord::GetNameItem(item));
    SetText("TextInfo", HelperWord::GetInfoItem(item));
    SetText("Button (2)/Text_1", std::to_string(items.GetItemPrice(item)));
}

void RewardItem::Select() {
    Close();
    ManagerGameEvent::Instance().OnTriggerGetItem(m_PlayerIndex, m_Item);
}

void RewardItem::OnSellItem() {
    if (ConfigItem::Instance().GetItemConfig(m_Item).Level < FIRST_RARE_LEVEL) return SellItem();
    ManagerUI::Instance().StartPopUp<SmallConfirm>().SetData(Word("UI_WORD_CONFIRM_SELL_ITEM"), [this] { SellItem(); });
}

void RewardItem::SellItem() {
    CurrentGame().Action.SellItem(m_PlayerIndex, m_Item);
    Close();
}
