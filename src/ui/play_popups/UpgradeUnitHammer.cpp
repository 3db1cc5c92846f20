#include "core/ConfigRace.h"
#include "core/CreatorPopUp.h"
#include "core/HelperWord.h"
#include "core/ManagerUI.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/ScrollView.h"
#include "game/ConfigPrice.h"
#include "game/MyGameManager.h"
#include "map/HelperMap.h"
#include "objects/BasePlayerObject.h"
#include "objects/HelperUnit.h"
#include "objects/ManagerItem.h"
#include "objects/ManagerUnitData.h"
#include "ui/common/BaseButton.h"
#include "ui/play/ManagerAdvisor.h"
#include "ui/play/NodeInfoCard.h"
#include "ui/play/NodeUpgradeUnitHammer.h"
#include "ui/play_popups/PickCardItem.h"
#include "ui/play_popups/Purchase.h"
#include "upgrades/ConfigUpgradeUnitHammer.h"

namespace {

using Row = NodeUpgradeUnitHammer;

constexpr std::size_t MAX_ROWS = 10;

struct Tab {
    const char* Race;      // null for the player's own
    const char* Picture;   // 1 or 2 is appended
    const char* CityType;  // without which the map has no such units; null if every map may
};

constexpr Tab TABS[] = {{nullptr, nullptr, nullptr},
                        {"Ocean", "an_suizhu", "OceanCastle"},
                        {"Mercenary", "an_gyb", nullptr},
                        {"Dragon", "an_long", "DragonNest"},
                        {"Element", "an_ys", nullptr}};

// By item slot: what lets a type wear one grade more there.
constexpr SPELL_PASSIVE MASTERIES[] = {SPELL_PASSIVE::WeaponMaster, SPELL_PASSIVE::ArmorMaster,
                                       SPELL_PASSIVE::SpecialMaster};

// The hammer trees of the player's unit types, race by race, and the items that their recruits get.
class UpgradeUnitHammer : public BaseUpgradePopUp {
public:
    static constexpr POPUP_NAME NAME = POPUP_NAME::UpgradeUnitHammer;

    UpgradeUnitHammer()
        : BaseUpgradePopUp(NAME, "ScenePlay/UpgradeHammer"),
          m_Info(CreateView<NodeInfoUpgrade>(Child("NodeItemInfoUpgrade"))),
          m_InfoCard(CreateView<NodeInfoCard>(Child("NodeItemInfoBig"))) {
        Get<BaseButton>("ButtonBack").OnClick = [this] { Close(); };
        m_Info.SetButtonInfo(0, Word("UI_WORD_UPGRADE"), GAME_RESOURCE::Hammer, [this] { OnPurchase(); });
        m_InfoCard.SetButtonInfo(0, Word("UI_WORD_REMOVEITEM"), {}, [this] { OnTapRemove(); });
        m_InfoCard.SetButtonInfo(1, Word("UI_WORD_REPLACE"), {}, [this] { OnTapItem(); });
        for (const Tab& tab : TABS) {
            TabOf(tab).Get<BaseButton>("Button").OnClick = [this, &tab] {
                if (&tab != m_Tab) OnTapRace(tab);
            };
        }
    }

    void OnStart() override {
        BaseUpgradePopUp::OnStart();
        m_PlayerIndex = CurrentGame().Player.GetHumanPlayerIndex();
        OnTapRace(TABS[0]);
    }

    void UpdateView(const ViewParts& = {}) override {
        const std::optional<HammerAdvice> advice = ManagerAdvisor::Instance().GetNextCanUpgradeHammer(m_PlayerIndex);
        for (Row* row : m_ListRow) {
            row->Show(GetData(row->UnitType), row == m_Row ? std::optional(m_Place) : std::nullopt);
            row->SetAdvisor(advice && advice->UnitType == row->UnitType ? std::optional(advice->Select) : std::nullopt);
        }

        const HammerSelect* choice = std::get_if<HammerSelect>(&m_Place);
        m_Info.SetActive(choice);
        m_InfoCard.SetActive(!choice);
        if (!m_Row)
            m_Info.SetClean();
        else if (choice)
            ShowChoice(*choice);
        else
            ShowItem(std::get<int>(m_Place));
    }

private:
    const BasePlayerObject& Player() const { return CurrentGame().Player.GetPlayerObject(m_PlayerIndex); }
    Node& TabOf(const Tab& tab) const { return Child(Format("Panel/Node{0}", &tab - TABS + 1)); }
    std::string RaceOf(const Tab& tab) const { return tab.Race ? tab.Race : Player().DataVariable().Race; }

    bool CheckDwarfSpeItem(const std::string& unitType, int slot) const {
        return ManagerUnitData::Instance().CheckSpell(m_PlayerIndex, unitType, MASTERIES[slot]);
    }

    Row::Data GetData(const std::string& unitType) const {
        Row::Data data{.Choices = Player().DataVariable().UpgradeHammer.at(unitType),
                       .IsHero = HelperUnit::IsHero(unitType, m_PlayerIndex),
                       .Price = ConfigPrice::Instance().GetPriceUnit(m_PlayerIndex, unitType).Hammer};
        const ItemPreset* preset = Player().GetUnitItemArray(unitType);
        for (int slot = 0; preset && slot < ITEM_PRESET_SIZE; ++slot) {
            data.Items[slot] = (*preset)[slot];
            data.CanAddItem[slot] = ManagerItem::Instance().GetIsPlayerHaveItemForPosition(
                m_PlayerIndex, 2 * slot, false, CheckDwarfSpeItem(unitType, slot));
        }
        return data;
    }

    bool IsOpen(HammerSelect choice) const {
        return GetHammerState(GetData(m_Row->UnitType).Choices, choice) == HAMMER_STATE::Open;
    }

    int PriceOf(HammerSelect choice) const {
        return ConfigPrice::Instance().GetPriceUpgradeHammer(m_PlayerIndex, m_Row->UnitType, choice.Level);
    }

    void ShowTabs() {
        const NodeRaceImage& own = ConfigRace::GetRaceImage(RaceOf(TABS[0]));
        for (const Tab& tab : TABS) {
            const bool isOpen = &tab == m_Tab;
            std::string picture = isOpen ? own.Button2 : own.Button1;
            if (tab.Picture) picture = Format("{0}{1}", tab.Picture, isOpen ? 2 : 1);
            Node& node = TabOf(tab);
            node.SetActive(!tab.CityType || HelperMap::CheckMapHaveCity(tab.CityType));
            node.Get<Image>("Button").SetSprite("UI/Common", picture);
            node.Get<BaseButton>("Button").OnAddMouseOverInfo(HelperWord::GetNameRace(RaceOf(tab)),
                                                              UI_DIRECTION::Bottom);
        }
    }

    void ShowChoice(HammerSelect choice) {
        m_Info.SetUpgradeHammer(m_Row->UnitType, choice, PriceOf(choice));
        m_Info.SetAffordable(CanPay(m_PlayerIndex, GAME_RESOURCE::Hammer, PriceOf(choice)));
        m_Info.SetButtonNumber(IsOpen(choice) ? 1 : 0);
    }

    void ShowItem(int slot) {
        const Row::Data data = GetData(m_Row->UnitType);
        if (data.Items[slot].empty()) return m_InfoCard.SetClean();
        m_InfoCard.SetItem(data.Items[slot]);
        m_InfoCard.SetButtonNumber(data.CanAddItem[slot] ? 2 : 1);
    }

    void OnTapRace(const Tab& tab) {
        m_Tab = &tab;
        ShowTabs();

        ScrollView& list = Get<ScrollView>("Scroll View");
        list.Content().DestroyChildren();
        m_ListRow.clear();
        for (const std::string& unitType : ConfigRace::Instance().GetUnitList(RaceOf(tab))) {
            if (m_ListRow.size() == MAX_ROWS) break;
            if (!ConfigUpgradeUnitHammer::Instance().CheckUpgradeForUnit(unitType)) continue;
            Row& row = CreateView<Row>(list.Content(), unitType);
            row.OnTap = [this, &row](Row::Place place) { OnSelect(row, place); };
            row.OnDoubleTapSpell = [this] { OnPurchase(); };
            m_ListRow.push_back(&row);
        }
        list.ScrollToTop();

        m_Row = m_ListRow.empty() ? nullptr : m_ListRow.front();
        m_Place = HammerSelect{};
        UpdateView();
    }

    void OnSelect(Row& row, Row::Place place) {
        const Row::Data data = GetData(row.UnitType);
        const int* slot = std::get_if<int>(&place);
        if (slot && data.IsHero) return;
        m_Row = &row;
        m_Place = place;
        UpdateView();
        if (slot && data.Items[*slot].empty() && data.CanAddItem[*slot]) OnTapItem();
    }

    void OnPurchase() {
        const HammerSelect* choice = std::get_if<HammerSelect>(&m_Place);
        if (!choice || !IsOpen(*choice) || !CanPay(m_PlayerIndex, GAME_RESOURCE::Hammer, PriceOf(*choice))) return;
        CurrentGame().Action.UpgradeUnitHammer(m_PlayerIndex, m_Row->UnitType, choice->Level, choice->Choice);
        ShowPurchase();
        UpdateView();
    }

    void OnTapItem() {
        const int slot = std::get<int>(m_Place);
        PickCardItem& picker = ManagerUI::Instance().StartPopUp<PickCardItem>();
        picker.CloseAction = [this] { UpdateView(); };
        picker.SetData(m_PlayerIndex, 2 * slot, nullptr, CheckDwarfSpeItem(m_Row->UnitType, slot),
                       [this, slot](const std::string& item) {
                           if (!GetData(m_Row->UnitType).Items[slot].empty()) OnTapRemove();
                           CurrentGame().Action.UpgradeItemToUnitAdd(m_PlayerIndex, m_Row->UnitType, slot, item);
                       });
    }

    void OnTapRemove() {
        CurrentGame().Action.UpgradeItemToUnitRemove(m_PlayerIndex, m_Row->UnitType, std::get<int>(m_Place));
        UpdateView();
    }

    NodeInfoUpgrade& m_Info;
    NodeInfoCard& m_InfoCard;
    int m_PlayerIndex = 0;
    const Tab* m_Tab = nullptr;
    std::vector<Row*> m_ListRow;
    Row* m_Row = nullptr;  // with `m_Place`, the selection; null only while there are no rows
    Row::Place m_Place;
};

const RegisterPopUp<UpgradeUnitHammer> REGISTRATION;

}  // namespace
