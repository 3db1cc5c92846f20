#include "ui/play/NodeUpgradeUnitHammer.h"

#include "core/HelperWord.h"
#include "engine/widgets/Image.h"
#include "objects/ConfigItem.h"
#include "objects/PlayerObjectData.h"
#include "ui/common/BaseButton.h"
#include "ui/play/AdvisorMark.h"
#include "ui/play/PlayPictures.h"
#include "upgrades/ConfigUpgradeUnitHammer.h"

namespace {

constexpr int FREE_LEVELS = 2;  // need no choice before them

}  // namespace

HAMMER_STATE GetHammerState(const std::vector<int>& choices, HammerSelect select) {
    const int chosen = choices[select.Level];
    if (chosen >= 0) return chosen == select.Choice ? HAMMER_STATE::Taken : HAMMER_STATE::Passed;
    return select.Level < FREE_LEVELS || choices[select.Level - 1] >= 0 ? HAMMER_STATE::Open : HAMMER_STATE::Locked;
}

NodeUpgradeUnitHammer::NodeUpgradeUnitHammer(Node& parent, std::string unitType)
    : BaseViewObject("ScenePlay/NodeUpgradeUnitHammer", &parent), UnitType(std::move(unitType)) {
    GetNode().Name = UnitType;
    Get<Image>("ImageFace/Face (1)").SetSprite(GetUnitFace(UnitType));
    SetText("Text", HelperWord::GetNameUnit(UnitType));
    Get<BaseButton>("ButtonAdvisor").OnAddMouseOverInfo(Word("UI_WORD_ADVISOR_BUTTON_HAMMER"), UI_DIRECTION::Left);

    const ConfigUpgradeUnitHammer::Tree& tree = ConfigUpgradeUnitHammer::Instance().GetUpgradeForUnit(UnitType);
    for (int level = 0; level < std::ssize(tree); ++level)
        for (int choice = 0; choice < std::ssize(tree[level]); ++choice) m_ListChoice.push_back({level, choice});

    for (const HammerSelect select : m_ListChoice) {
        const UpgradePicture picture = GetUpgradePicture(UnitType, select);
        Node& button = ButtonOf(select);
        button.SetActive(true);
        button.Get<Image>().SetSprite(picture.GetFrame("2"));
        button.Get<Image>("Image (2)").SetSprite(picture.Icon);
        button.Get<Image>("Badge").SetSprite(picture.Badge);
        button.Get<Image>("Image (1)").SetSprite(picture.GetFrame("_xz2"));
        button.Get<Image>("Image").SetSprite(picture.GetFrame("_xz1"));
        button.Get<BaseButton>().OnClick = [this, select] { OnTap(select); };
        button.Get<BaseButton>().OnDoubleClick = [this] { OnDoubleTapSpell(); };
    }
    for (int slot = 0; slot < ITEM_PRESET_SIZE; ++slot)
        ButtonOf(slot).Get<BaseButton>().OnClick = [this, slot] { OnTap(slot); };
}

void NodeUpgradeUnitHammer::Show(const Data& data, std::optional<Place> selected) {
    for (const HammerSelect select : m_ListChoice)
        ShowChoice(select, GetHammerState(data.Choices, select), selected == Place(select));
    for (int slot = 0; slot < ITEM_PRESET_SIZE; ++slot) ShowItem(slot, data, selected == Place(slot));
    SetText("Image (5)/Text", ToText(data.Price));
}

void NodeUpgradeUnitHammer::SetAdvisor(std::optional<HammerSelect> select) {
    PlaceAdvisorMark(Child("ButtonAdvisor"), select ? &ButtonOf(*select) : nullptr);
}

Node& NodeUpgradeUnitHammer::ButtonOf(HammerSelect select) const {
    return Child(Format("Panel ({0})/Button ({1})", select.Level, select.Choice));
}

Node& NodeUpgradeUnitHammer::ButtonOf(int slot) const { return Child(Format("Panel (4)/Image ({0})", slot)); }

void NodeUpgradeUnitHammer::ShowChoice(HammerSelect select, HAMMER_STATE state, bool isSelected) {
    Node& button = ButtonOf(select);
    button.Child("Image (2)").Alpha = state == HAMMER_STATE::Taken ? 1 : state == HAMMER_STATE::Open ? 0.8f : 0.35f;
    button.Get<Image>("Image (2)").Filter = state == HAMMER_STATE::Passed ? FILTER::Gray : FILTER::None;
    // What a locked choice is about can be read before its turn comes.
    button.Child("Badge").Alpha = state == HAMMER_STATE::Passed ? 0.35f : 1;
    button.Child("Image (1)").SetActive(isSelected);
    button.Child("Image").SetActive(state == HAMMER_STATE::Open && !isSelected);
    button.Child("Taken").SetActive(state == HAMMER_STATE::Taken);
}

void NodeUpgradeUnitHammer::ShowItem(int slot, const Data& data, bool isSelected) {
    const std::string& item = data.Items[slot];
    Node& button = ButtonOf(slot);
    button.Child("Image (1)").SetActive(isSelected);
    button.Child("Image (2)").SetActive(!item.empty());
    button.Child("Image (3)").SetActive(!item.empty());
    button.Child("Lock").SetActive(item.empty() && data.IsHero);
    button.Child("Add").SetActive(item.empty() && !data.IsHero && data.CanAddItem[slot]);
    if (item.empty()) return;

    const int grade = ConfigItem::Instance().GetItemConfig(item).Level + 1;
    button.Get<Image>("Image (2)").SetSprite("UI/Card", Format("bg_zb_color{0}", grade));
    button.Get<Image>("Image (3)").SetSprite(GetItemPicture(item));
}
