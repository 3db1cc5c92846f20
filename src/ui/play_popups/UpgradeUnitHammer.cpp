#include "core/ConfigWord.h"
#include "core/CreatorPopUp.h"
#include "core/ManagerUI.h"
#include "game/ConfigPrice.h"
#include "game/MyGameManager.h"
#include "map/HelperMap.h"
#include "objects/BasePlayerObject.h"
#include "objects/ConfigCity.h"
#include "objects/HelperUnit.h"
#include "objects/ManagerItem.h"
#include "objects/ManagerUnitData.h"
#include "ui/common/BaseButton.h"
#include "ui/play/ManagerAdvisor.h"
#include "ui/play/NodeHammerBoard.h"
#include "ui/play/NodeInfoCard.h"
#include "ui/play_popups/PickCardItem.h"
#include "ui/play_popups/Purchase.h"

namespace {

// By item slot: what lets a type wear one grade more there.
constexpr SPELL_PASSIVE MASTERIES[] = {SPELL_PASSIVE::WeaponMaster, SPELL_PASSIVE::ArmorMaster,
                                       SPELL_PASSIVE::SpecialMaster};

// The hammer trees of the player's unit types, race by race, and the items that their recruits get.
class UpgradeUnitHammer : public BaseUpgradePopUp {
public:
    static constexpr POPUP_NAME NAME = POPUP_NAME::UpgradeUnitHammer;

    UpgradeUnitHammer()
        : BaseUpgradePopUp(NAME, "ScenePlay/UpgradeHammer"),
          m_Board(CreateView<NodeHammerBoard>(
              Child(""), NodeHammerBoard::Rules{.GetData = [this](const std::string& type) { return GetData(type); },
                                                .ShowChoice = [this](HammerSelect choice) { ShowChoice(choice); },
                                                .OnPurchase = [this] { OnPurchase(); },
                                                .OnTapItem = [this] { OnTapItem(); },
                                                .OnTapRemove = [this] { OnTapRemove(); }})) {
        Get<BaseButton>("ButtonBack").OnClick = [this] { Close(); };
        m_Board.Info.SetButtonInfo(0, Word("UI_WORD_UPGRADE"), GAME_RESOURCE::Hammer, [this] { OnPurchase(); });
    }

    void OnStart() override {
        BaseUpgradePopUp::OnStart();
        m_PlayerIndex = CurrentGame().Player.GetHumanPlayerIndex();

        std::vector<std::string> absent;
        for (const char* people : {"Ocean", "Dragon"})
            if (!HelperMap::CheckMapHaveCity(ConfigCity::GetRecruitCityType(people))) absent.emplace_back(people);
        m_Board.Open(Player().DataVariable().Race, absent);
        UpdateView();
    }

    void UpdateView(const ViewParts& = {}) override {
        if (const std::optional<HammerAdvice> advice =
                ManagerAdvisor::Instance().GetNextCanUpgradeHammer(m_PlayerIndex))
            m_Board.SetAdvisor(advice->UnitType, advice->Select);
        else
            m_Board.SetAdvisor("", {});
        m_Board.UpdateView();
    }

private:
    const BasePlayerObject& Player() const { return PlayerOf(m_PlayerIndex); }

    bool CheckDwarfSpeItem(const std::string& unitType, int slot) const {
        return ManagerUnitData::Instance().CheckSpell(m_PlayerIndex, unitType, MASTERIES[slot]);
    }

    NodeUpgradeUnitHammer::Data GetData(const std::string& unitType) const {
        NodeUpgradeUnitHammer::Data data{.Choices = Player().DataVariable().UpgradeHammer.at(unitType),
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

    int Price() const {
        return ConfigPrice::Instance().GetPriceUpgradeHammer(m_PlayerIndex, m_Board.UnitType(), m_Board.Choice().Level);
    }

    void ShowChoice(HammerSelect choice) {
        m_Board.Info.SetUpgradeHammer(m_Board.UnitType(), choice, Price());
        m_Board.Info.SetAffordable(CanPay(m_PlayerIndex, GAME_RESOURCE::Hammer, Price()));
        m_Board.Info.SetButtonNumber(m_Board.ChoiceState() == HAMMER_STATE::Open ? 1 : 0);
    }

    void OnPurchase() {
        if (m_Board.ChoiceState() != HAMMER_STATE::Open || !CanPay(m_PlayerIndex, GAME_RESOURCE::Hammer, Price()))
            return;
        const HammerSelect choice = m_Board.Choice();
        CurrentGame().Action.UpgradeUnitHammer(m_PlayerIndex, m_Board.UnitType(), choice.Level, choice.Choice);
        ShowPurchase();
        UpdateView();
    }

    void OnTapItem() {
        const int slot = m_Board.Slot();
        PickCardItem& picker = ManagerUI::Instance().StartPopUp<PickCardItem>();
        picker.CloseAction = [this] { UpdateView(); };
        picker.SetData(m_PlayerIndex, 2 * slot, nullptr, CheckDwarfSpeItem(m_Board.UnitType(), slot),
                       [this, slot](const std::string& item) {
                           if (!GetData(m_Board.UnitType()).Items[slot].empty()) OnTapRemove();
                           CurrentGame().Action.UpgradeItemToUnitAdd(m_PlayerIndex, m_Board.UnitType(), slot, item);
                       });
    }

    void OnTapRemove() {
        CurrentGame().Action.UpgradeItemToUnitRemove(m_PlayerIndex, m_Board.UnitType(), m_Board.Slot());
        UpdateView();
    }

    NodeHammerBoard& m_Board;
    int m_PlayerIndex = 0;
};

const RegisterPopUp<UpgradeUnitHammer> REGISTER_UPGRADE_UNIT_HAMMER;

}  // namespace
