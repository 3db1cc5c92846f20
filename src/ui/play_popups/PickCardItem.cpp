#include "ui/play_popups/PickCardItem.h"

#include "core/ConfigWord.h"
#include "core/CreatorPopUp.h"
#include "core/ManagerUI.h"
#include "game/MyGameManager.h"
#include "objects/ConfigItem.h"
#include "objects/Lists.h"
#include "objects/ManagerItem.h"
#include "objects/PlayerObjectData.h"
#include "ui/common/Confirm.h"
#include "ui/play/ManagerAdvisor.h"
#include "ui/play/NodeCard.h"
#include "ui/play/NodeInfoCard.h"
#include "ui/play_popups/Purchase.h"

namespace {

constexpr int FIRST_RARE_LEVEL = 3;

const RegisterPopUp<PickCardItem> REGISTER_PICK_CARD_ITEM;

}  // namespace

bool IsInStock(int playerIndex, const std::string& item) {
    return ListContains(CurrentGame().Player.GetPlayerData(playerIndex).ListItem, item);
}

void ConfirmSale(const std::string& item, std::function<void()> sell) {
    if (ConfigItem::Instance().GetItemConfig(item).Level < FIRST_RARE_LEVEL) return sell();
    ManagerUI::Instance().StartPopUp<SmallConfirm>().SetData(Word("UI_WORD_CONFIRM_SELL_ITEM"), std::move(sell));
}

PickCardItem::PickCardItem() : BasePickCard(NAME, "UI_WORD_PICKCARDITEM_TITLE") {
    m_Info.SetButtonInfo(0, Word("UI_WORD_SELECT"), {}, [this] { OnSelect(); });
    m_Info.SetButtonInfo(1, Word("UI_WORD_SELL"), GAME_RESOURCE::Gold,
                         [this] { ConfirmSale(Selected(), [this] { SellItem(); }); });
    // The lowest button chooses, as on every other board.
    m_Info.Child("Buttons/Button").SetSiblingIndex(1);
}

void PickCardItem::SetData(int playerIndex, int slot, const BaseUnit* hero, bool dwarfSpe, Action action) {
    m_PlayerIndex = playerIndex;
    m_ItemPos = slot;
    m_Hero = hero;
    m_IsDwarfSpe = dwarfSpe;
    m_Action = std::move(action);
    m_Info.SetButtonNumber(2);
    ListItems({});
}

void PickCardItem::Fill(NodeCard& card, const std::string& item) const { card.SetItem(item); }
void PickCardItem::Describe(const std::string& item) { m_Info.SetItem(item); }

void PickCardItem::ListItems(std::optional<std::size_t> selected) {
    SetChoices(ManagerItem::Instance().GetPlayerItemForPosition(m_PlayerIndex, m_ItemPos, m_Hero, m_IsDwarfSpe),
               m_Hero ? ManagerAdvisor::Instance().GetNextCanUseItemForPos(*m_Hero, m_ItemPos) : std::nullopt,
               selected);
}

// A reward that opens on top of the list may sell one of its items.
bool PickCardItem::CheckStock() {
    if (IsInStock(m_PlayerIndex, Selected())) return true;
    ListItems(SelectedIndex());
    return false;
}

void PickCardItem::OnSelect() {
    if (!CheckStock()) return;
    m_Action(Selected());
    ShowPurchase();
    Close();
}

void PickCardItem::SellItem() {
    if (!CheckStock()) return;
    CurrentGame().Action.SellItem(m_PlayerIndex, Selected());
    ListItems(SelectedIndex());
}
