#include "ui/play_popups/UpgradeExpCity.h"

#include "core/CreatorPopUp.h"
#include "core/HelperWord.h"
#include "core/ManagerUI.h"
#include "engine/widgets/Image.h"
#include "game/ConfigPrice.h"
#include "game/MyGameManager.h"
#include "objects/BaseCity.h"
#include "objects/ConfigBuilding.h"
#include "objects/HelperBuilding.h"
#include "objects/HelperCity.h"
#include "ui/common/BaseButton.h"
#include "ui/common/Confirm.h"
#include "ui/play/AdvisorMark.h"
#include "ui/play/ManagerAdvisor.h"
#include "ui/play/NodeAttributeList.h"
#include "ui/play/NodeCard.h"
#include "ui/play/NodeFace.h"
#include "ui/play/NodeInfoCard.h"
#include "ui/play/PlayPictures.h"
#include "ui/play_popups/BasePickCard.h"

namespace {

constexpr int MAIN_SLOT = 0;

const std::optional<CityGameBuilding>& BuildingIn(const BaseCity& city, int slot) {
    return city.DataVariable().ArrayBuilding[slot];
}

bool HasLevels(const CityGameBuilding& building) {
    return !ConfigBuilding::Instance().GetBuildingConstantData(building.BuildingType).NoUpgrade;
}

int PriceOf(const BaseCity& city, const std::string& buildingType, int level) {
    return ConfigPrice::Instance().GetPriceBuilding(city.PlayerIndex(), city, buildingType, level);
}

// Builds or raises, and says whether the gold was there.
bool Buy(BaseCity& city, int slot, const CityGameBuilding& wanted) {
    if (!CheckPrice(city.PlayerIndex(), GAME_RESOURCE::Gold, PriceOf(city, wanted.BuildingType, wanted.Level)))
        return false;
    CurrentGame().Action.UpgradeCityBuilding(city, wanted.BuildingType, slot,
                                             wanted.Level == 0 ? BUILDING_ACTION::Build : BUILDING_ACTION::Upgrade);
    if (BaseUIPopUp* below = ManagerUI::Instance().GetPopUp(UpgradeExpCity::NAME)) below->UpdateView();
    ShowPurchase();
    return true;
}

class PickCardBuilding : public BasePickCard {
public:
    static constexpr POPUP_NAME NAME = POPUP_NAME::PickCardBuilding;

    PickCardBuilding() : BasePickCard(NAME, "UI_WORD_PICKCARDBUILDING_TITLE") {}

    void SetData(BaseCity& city, int slot) {
        m_City = &city;
        m_Info.SetButtonInfo(0, Word("UI_WORD_SELECT"), GAME_RESOURCE::Gold, [this, slot] {
            if (Buy(*m_City, slot, {Selected(), 0})) Close();
        });
        m_Info.SetButtonNumber(1);
        SetChoices(HelperBuilding::GetCanBuildBuilding(city, slot == MAIN_SLOT),
                   ManagerAdvisor::Instance().GetNextCanUpgradeBuilding(city));
    }

private:
    void Fill(NodeCard& card, const std::string& buildingType) const override { card.SetBuilding(buildingType, 0); }

    void Describe(const std::string& buildingType) override {
        const int price = PriceOf(*m_City, buildingType, 0);
        m_Info.SetBuilding(buildingType, price, 0, m_City->PlayerIndex());
        m_Info.SetAffordable(CanPay(m_City->PlayerIndex(), GAME_RESOURCE::Gold, price));
    }

    BaseCity* m_City = nullptr;
};

// A building as it is, beside what it would become.
class BuildingUpgrade : public BaseUIPopUp {
public:
    static constexpr POPUP_NAME NAME = POPUP_NAME::BuildingUpgrade;

    BuildingUpgrade() : BaseUIPopUp(NAME, "ScenePlay/BuildingUpgrade") {
        Get<BaseButton>("ButtonBack").OnClick = [this] { Close(); };
    }

    void SetData(BaseCity& city, int slot) {
        const CityGameBuilding& now = *BuildingIn(city, slot);
        const CityGameBuilding next{now.BuildingType, now.Level + 1};
        ShowSide("Image (1)", now, city.PlayerIndex());
        ShowSide("Image (2)", next, city.PlayerIndex());
        SetText("Button/Text_1", ToText(PriceOf(city, next.BuildingType, next.Level)));
        Get<BaseButton>("Button").OnClick = [this, &city, slot, next] {
            if (Buy(city, slot, next)) Close();
        };
    }

private:
    void ShowSide(const std::string& side, const CityGameBuilding& building, int playerIndex) {
        CreateView<NodeCard>(Child(side + "/ButtonCard")).SetBuilding(building.BuildingType, building.Level);
        SetText(side + "/Text", HelperWord::GetInfoBuilding(building.BuildingType, building.Level, playerIndex));
    }
};

const RegisterPopUp<UpgradeExpCity, PickCardBuilding, BuildingUpgrade> REGISTER_UPGRADE_EXP_CITY;

}  // namespace

UpgradeExpCity::UpgradeExpCity()
    : BaseUpgradePopUp(NAME, "ScenePlay/UpgradeExpCity"),
      m_Face(CreateView<NodeFace>(Child("NodeFace"))),
      m_Attributes(CreateView<NodeAttributeList>(Child("Image (8)"))),
      m_Info(CreateView<NodeInfoCard>(Child("NodeItemInfoBig"))) {
    Get<BaseButton>("ButtonBack").OnClick = [this] { Close(); };
    m_Info.SetButtonInfo(0, Word("UI_WORD_REMOVEBUILDING"), {}, [this] { OnTapRemove(); });
    m_Info.SetButtonInfo(1, Word("UI_WORD_UPGRADE"), GAME_RESOURCE::Gold, [this] { OnTapUpgrade(); });
    for (int slot = 0; slot < MAX_BUILDING; ++slot)
        Slot(slot).Get<BaseButton>().OnClick = [this, slot] { OnTapBuilding(slot); };
}

void UpgradeExpCity::SetData(BaseCity& city) {
    m_City = &city;
    m_BuildingIndex.reset();
    m_Face.SetObject(city);
    UpdateView();
}

void UpgradeExpCity::UpdateView(const ViewParts&) {
    m_Face.UpdateView();
    m_Attributes.Show(*m_City);
    for (int slot = 0; slot < MAX_BUILDING; ++slot) ShowSlot(slot);
    ShowSelected();
    ShowAdvice();
}

void UpgradeExpCity::OnClose() {
    BaseUpgradePopUp::OnClose();
    if (BaseUIPopUp* economy = ManagerUI::Instance().GetPopUp(POPUP_NAME::MainInfoEconomy)) economy->UpdateView();
}

Node& UpgradeExpCity::Slot(int slot) const { return Child(Format("ButtonBuilding ({0})", slot)); }

bool UpgradeExpCity::CanBuildIn(int slot) const {
    return !BuildingIn(*m_City, slot) && IsInCharge(m_City->PlayerIndex()) &&
           (slot == MAIN_SLOT || HelperCity::CanAddBuilding(*m_City));
}

void UpgradeExpCity::ShowSlot(int slot) {
    const std::optional<CityGameBuilding>& building = BuildingIn(*m_City, slot);
    Node& button = Slot(slot);
    button.Get<Image>("Image").SetSprite(building ? GetBuildingPlate(building->BuildingType) : nullptr);
    button.Get<Image>("Image (2)").SetSprite(building ? GetBuildingPicture(building->BuildingType) : nullptr);
    button.Child("Image_no").SetActive(!building);
    button.Child("Image (1)").SetActive(CanBuildIn(slot));
    button.Child("Image (6)").SetActive(slot == m_BuildingIndex);
    button.Child("Panel").SetActive(building && HasLevels(*building));
    for (int star = 0; building && star < ConfigBuilding::MAX_BUILDING_LEVEL; ++star)
        button.Get<Image>(Format("Panel/Image ({0})", star + 3)).SetSkinState(star < building->Level ? "" : "Off");
}

void UpgradeExpCity::ShowSelected() {
    if (!m_BuildingIndex) return m_Info.SetClean();
    const CityGameBuilding& building = *BuildingIn(*m_City, *m_BuildingIndex);
    const bool canRise = HasLevels(building) && building.Level < ConfigBuilding::MAX_BUILDING_LEVEL;
    const int price = canRise ? PriceOf(*m_City, building.BuildingType, building.Level + 1) : 0;
    m_Info.SetBuilding(building.BuildingType, price, building.Level, m_City->PlayerIndex());
    m_Info.SetAffordable(CanPay(m_City->PlayerIndex(), GAME_RESOURCE::Gold, price));
    const bool isHeldBack = canRise && !HelperBuilding::GetBuildingCanUpgrade(*m_City, *m_BuildingIndex);
    m_Info.SetLevelRequired(
        1, isHeldBack ? std::optional(ConfigBuilding::UPGRADE_LEVEL_REQUIRE[building.Level]) : std::nullopt);
    m_Info.SetButtonNumber(!IsInCharge(m_City->PlayerIndex()) ? 0 : canRise ? 2 : 1);
}

void UpgradeExpCity::ShowAdvice() {
    Node& mark = Child("ButtonAdvisor");
    const std::optional<std::string> advice = ManagerAdvisor::Instance().GetNextCanUpgradeBuilding(*m_City);
    if (!advice) return PlaceAdvisorMark(mark, nullptr);

    const std::optional<int> built = m_City->GetBuildingIndex(*advice);
    const CityBuildingSlots& slots = m_City->DataVariable().ArrayBuilding;
    const auto firstEmpty =
        (std::ranges::find(slots, false, &std::optional<CityGameBuilding>::has_value) - slots.begin());
    PlaceAdvisorMark(mark, &Slot(built.value_or(firstEmpty % MAX_BUILDING)));
    mark.Get<BaseButton>().OnAddMouseOverInfo(
        Word(built ? "UI_WORD_ADVISOR_BUTTON_BUILDING_UPGRADE" : "UI_WORD_ADVISOR_BUTTON_BUILDING_PURCHASE"),
        UI_DIRECTION::Left);
}

void UpgradeExpCity::OnTapBuilding(int slot) {
    if (CanBuildIn(slot)) return ManagerUI::Instance().StartPopUp<PickCardBuilding>().SetData(*m_City, slot);
    if (!BuildingIn(*m_City, slot)) return;
    m_BuildingIndex = slot;
    UpdateView();
}

void UpgradeExpCity::OnTapRemove() {
    const auto remove = [this, slot = *m_BuildingIndex] {
        CurrentGame().Action.UpgradeCityBuilding(*m_City, BuildingIn(*m_City, slot)->BuildingType, slot,
                                                 BUILDING_ACTION::Remove);
        m_BuildingIndex.reset();
        UpdateView();
    };
    ManagerUI::Instance().StartPopUp<SmallConfirm>().SetData(Word("UI_WORD_CONFIRM_REMOVE_BUILDING"), remove);
}

void UpgradeExpCity::OnTapUpgrade() {
    const auto& [buildingType, level] = *BuildingIn(*m_City, *m_BuildingIndex);
    ManagerUI& ui = ManagerUI::Instance();
    if (!HelperBuilding::GetBuildingCanUpgrade(*m_City, *m_BuildingIndex))
        return ui.StartTips(Word("UI_WORD_TIPS_CITY_LEVEL_REQUIRE", ConfigBuilding::UPGRADE_LEVEL_REQUIRE[level]));
    if (CheckPrice(m_City->PlayerIndex(), GAME_RESOURCE::Gold, PriceOf(*m_City, buildingType, level + 1)))
        ui.StartPopUp<BuildingUpgrade>().SetData(*m_City, *m_BuildingIndex);
}
