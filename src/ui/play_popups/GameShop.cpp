#include "core/ConfigWord.h"
#include "core/CreatorPopUp.h"
#include "core/ManagerLocalData.h"
#include "game/MyGameManager.h"
#include "objects/BasePlayerObject.h"
#include "objects/ConfigItem.h"
#include "ui/common/BaseButton.h"
#include "ui/play/NodeInfoCard.h"
#include "ui/play_popups/NodeItem.h"
#include "ui/play_popups/Purchase.h"

namespace {

constexpr int DEAR_FACTOR = 8;

// Sells the six items on offer to the person whose turn it is.
class GameShop : public BaseUIPopUp {
public:
    static constexpr POPUP_NAME NAME = POPUP_NAME::GameShop;

    GameShop() : BaseUIPopUp(NAME, "ScenePlay/GameShop"), m_Info(CreateView<NodeInfoCard>(Child("NodeItemInfo"))) {
        Get<BaseButton>("Button").OnClick = [this] { Close(); };
        m_Info.SetButtonInfo(0, Word("UI_WORD_GAME_SHOP_PURCHASE"), GAME_RESOURCE::Gold, [this] { OnPurchase(); });
        for (int slot = 0; slot < GameControlShop::SLOT_COUNT; ++slot) {
            m_ListItem.push_back(&CreateView<NodeItem>(Child(Format("zb_1 ({0})", slot)), [this, slot] {
                m_Index = slot;
                UpdateView();
            }));
        }
    }

    void OnStart() override { UpdateView(); }

    void UpdateView(const ViewParts& = {}) override {
        SetText("Text (1)", Word("UI_WORD_GAME_SHOP_TURN", CurrentGame().Shop.ShopData().Turn));
        SetText("Gold/Text", ToText(Buyer().GetResource(GAME_RESOURCE::Gold)));
        for (int slot = 0; slot < GameControlShop::SLOT_COUNT; ++slot)
            m_ListItem[slot]->Show({.Item = ItemIn(slot), .IsSelected = slot == m_Index});

        if (ItemIn(m_Index).empty()) return m_Info.SetClean();
        m_Info.SetItem(ItemIn(m_Index), Price());
        m_Info.SetAffordable(CanPay(Buyer().PlayerIndex(), GAME_RESOURCE::Gold, Price()));
        m_Info.SetButtonNumber(1);
    }

private:
    static BasePlayerObject& Buyer() { return CurrentGame().Player.GetHumanPlayerObject(); }
    static const std::string& ItemIn(int slot) { return CurrentGame().Shop.ShopData().ArrayItem[slot]; }
    int Price() const {
        const bool isCheap = ManagerLocalData::Instance().GetLocalSetting().PassShop;
        return ConfigItem::Instance().GetItemPrice(ItemIn(m_Index)) * (isCheap ? 1 : DEAR_FACTOR);
    }

    void OnPurchase() {
        if (!CheckPrice(Buyer().PlayerIndex(), GAME_RESOURCE::Gold, Price())) return;
        Buyer().AddResource(GAME_RESOURCE::Gold, -Price());
        CurrentGame().Action.PurchaseShopItem(m_Index);
        ShowPurchase();
        UpdateView();
    }

    NodeInfoCard& m_Info;
    std::vector<NodeItem*> m_ListItem;
    int m_Index = 0;
};

const RegisterPopUp<GameShop> REGISTER_GAME_SHOP;

}  // namespace
