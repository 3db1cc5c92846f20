#include "core/ConfigWord.h"
#include "core/CreatorPopUp.h"
#include "core/ManagerUI.h"
#include "game/MyGameManager.h"
#include "objects/BaseUnit.h"
#include "objects/ManagerItem.h"
#include "ui/common/BaseButton.h"
#include "ui/play/AdvisorMark.h"
#include "ui/play/ManagerAdvisor.h"
#include "ui/play/NodeInfoCard.h"
#include "ui/play_popups/BaseUnitSheet.h"
#include "ui/play_popups/NodeItem.h"
#include "ui/play_popups/PickCardItem.h"
#include "ui/play_popups/Purchase.h"

namespace {

// What a unit wears, slot by slot, and the selected item beside it.
class BaseInfoItem : public BaseUnitSheet {
public:
    void SetData(BaseUnit& unit) override {
        m_ItemIndex.reset();
        BaseUnitSheet::SetData(unit);
    }

protected:
    // Only every `step`th slot of the unit is shown.
    BaseInfoItem(POPUP_NAME name, const std::string& dir, int step)
        : BaseUnitSheet(name, dir), m_Info(CreateView<NodeInfoCard>(Child("NodeItemInfo"))) {
        for (int slot = 0; slot < UNIT_ITEM_SLOTS; slot += step) {
            Node& node = Child(Format("zb_{0}", slot / step + 1));
            m_ArrayItem[slot] = &CreateView<NodeItem>(node, [this, slot] { OnTapItem(slot); });
        }
    }

    const std::optional<UnitGameItem>& Worn(int slot) const { return m_Unit->ItemArray()[slot]; }
    virtual bool CanFill(int /*slot*/) const { return false; }

    virtual void OnTapItem(int slot) {
        if (!Worn(slot)) return;
        m_ItemIndex = slot;
        UpdateView();
    }

    void ShowItems() {
        if (m_ItemIndex && !Worn(*m_ItemIndex)) m_ItemIndex.reset();
        for (const auto& [slot, view] : m_ArrayItem) {
            const UnitGameItem item = Worn(slot).value_or(UnitGameItem{});
            view->Show({item.ItemType, slot == m_ItemIndex, CanFill(slot), item.IsLock && m_Unit->Info().IsHero});
        }
        if (m_ItemIndex)
            m_Info.SetItem(Worn(*m_ItemIndex)->ItemType);
        else
            m_Info.SetClean();
    }

    NodeInfoCard& m_Info;
    std::map<int, NodeItem*> m_ArrayItem;  // by the unit's slot
    std::optional<int> m_ItemIndex;
};

// A hero takes its items from the player's stock.
class InfoItemHero : public BaseInfoItem {
public:
    static constexpr POPUP_NAME NAME = POPUP_NAME::InfoItemHero;

    InfoItemHero() : BaseInfoItem(NAME, "ScenePlay/InfoItemHero", 1) {
        m_Info.SetButtonInfo(0, Word("UI_WORD_REMOVEITEM"), {}, [this] { OnTapRemove(); });
        m_Info.SetButtonInfo(1, Word("UI_WORD_REPLACE"), {}, [this] { Pick(*m_ItemIndex); });
        Get<BaseButton>("ButtonAdvisor")
            .OnAddMouseOverInfo(Word("UI_WORD_ADVISOR_BUTTON_UNIT_ITEM"), UI_DIRECTION::Left);
    }

    void UpdateView(const ViewParts& = {}) override {
        BaseUnitSheet::UpdateView();
        ShowItems();
        const bool canChange = m_ItemIndex && IsInCharge(*m_Unit) && !Worn(*m_ItemIndex)->IsLock;
        m_Info.SetButtonNumber(!canChange ? 0 : CanFill(*m_ItemIndex) ? 2 : 1);

        const std::optional<int> advice = ManagerAdvisor::Instance().GetNextCanUseItemPos(*m_Unit);
        PlaceAdvisorMark(Child("ButtonAdvisor"),
                         advice && CanFill(*advice) ? &m_ArrayItem.at(*advice)->GetNode() : nullptr);
    }

private:
    bool CanFill(int slot) const override {
        return IsInCharge(*m_Unit) &&
               ManagerItem::Instance().GetIsPlayerHaveItemForPosition(m_Unit->PlayerIndex(), slot, true, false);
    }

    void OnTapItem(int slot) override {
        if (!Worn(slot) && CanFill(slot)) return Pick(slot);
        BaseInfoItem::OnTapItem(slot);
    }

    void OnTapRemove() {
        CurrentGame().Action.RemoveItemFromUnit(*m_Unit, *m_ItemIndex);
        UpdateView();
    }

    void Pick(int slot) {
        PickCardItem& picker = ManagerUI::Instance().StartPopUp<PickCardItem>();
        picker.CloseAction = [this] { UpdateView(); };
        picker.SetData(m_Unit->PlayerIndex(), slot, m_Unit, false, [this, slot](const std::string& item) {
            CurrentGame().Action.RemoveItemFromUnit(*m_Unit, slot);
            CurrentGame().Action.AddItemToUnit(*m_Unit, slot, item);
            m_ItemIndex = slot;
        });
    }
};

// Any other unit wears what its type was given when it was recruited, and catches up for hammer.
class InfoItemUnit : public BaseInfoItem {
public:
    static constexpr POPUP_NAME NAME = POPUP_NAME::InfoItemUnit;

    InfoItemUnit() : BaseInfoItem(NAME, "ScenePlay/InfoItemUnit", 2) {
        Get<BaseButton>("Button (1)").OnClick = [this] { OnUpgradeItem(); };
    }

    void UpdateView(const ViewParts& = {}) override {
        BaseUnitSheet::UpdateView();
        ShowItems();
        const bool isOwn = IsInCharge(*m_Unit);
        Child("Button (1)").SetActive(isOwn);
        if (!isOwn) return;

        BaseButton& button = Get<BaseButton>("Button (1)");
        button.SetInteractable(Price() > 0);
        button.OnAddMouseOverInfo(Word("UI_WORD_INFO_BUTTON_SCENEPLAY_UPGRADE_UNIT_ITEM", Price()), UI_DIRECTION::Top);
        SetText("Button (1)/Text_1", ToText(Price()));
    }

private:
    int Price() const { return ManagerItem::Instance().GetPriceForUpgradeUnitItem(*m_Unit); }

    void OnUpgradeItem() {
        if (!CheckPrice(m_Unit->PlayerIndex(), GAME_RESOURCE::Hammer, Price())) return;
        CurrentGame().Action.UpgradeUnitItem(*m_Unit);
        ShowPurchase();
        UpdateView();
    }
};

const RegisterPopUp<InfoItemHero, InfoItemUnit> REGISTER_INFO_ITEM;

}  // namespace
