#include "ui/play/NodeInfoCard.h"

#include <array>

#include "core/HelperWord.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Palette.h"
#include "engine/widgets/Text.h"
#include "objects/ConfigItem.h"
#include "ui/common/BaseButton.h"
#include "ui/common/FitFontSize.h"
#include "ui/play/NodeCard.h"
#include "ui/play/PlayPictures.h"
#include "upgrades/ConfigUpgradeHero.h"
#include "upgrades/UpgradeData.h"

namespace {

constexpr std::array BUTTONS{"Buttons/Button", "Buttons/Button (2)"};
constexpr float BUTTON_ROOM = 82;

}  // namespace

BaseInfoPanel::BaseInfoPanel(Node& node) : BaseViewObject(node), m_IntroHeight(Child("Intro").Size().y) {
    SetButtonNumber(0);
}

void BaseInfoPanel::SetButtonInfo(int index, const std::string& label, std::optional<GAME_RESOURCE> resource,
                                  std::function<void()> action) {
    Node& button = Child(BUTTONS[index]);
    button.Get<BaseButton>().OnClick = std::move(action);
    button.Get<Text>("Text_2").SetText(label);
    button.Child("Image (1)").SetActive(resource.has_value());
    button.Child("Text_1").SetActive(resource.has_value());
    if (resource) button.Get<Image>("Image (1)").SetSprite(GetResourceIcon(*resource));
}

void BaseInfoPanel::SetButtonNumber(int number) {
    for (int i = 0; i < std::ssize(BUTTONS); ++i) Child(BUTTONS[i]).SetActive(i < number);
    Node& intro = Child("Intro");
    intro.SetSize({intro.Size().x, m_IntroHeight - BUTTON_ROOM * static_cast<float>(number)});
    FitIntro();
}

void BaseInfoPanel::SetAffordable(bool isAffordable) {
    for (const char* button : BUTTONS)
        Child(button).Get<Text>("Text_1").Tint = isAffordable ? Palette::NORMAL : Palette::WORSE;
}

void BaseInfoPanel::SetLevelRequired(int index, std::optional<int> level) {
    Node& button = Child(BUTTONS[index]);
    button.Get<Image>().Filter = level ? FILTER::Gray : FILTER::None;
    button.Get<Image>().Tint = level ? Palette::OFF : Painter::PLAIN;
    button.Child("Level").SetActive(level.has_value());
    if (level) button.Get<Text>("Level/Text").SetText(ToText(*level));
}

void BaseInfoPanel::Describe(const std::string& intro, int price) {
    SetText("Intro/Text (2)", intro);
    FitIntro();
    Child("Intro/Hint").SetActive(intro.empty());
    for (const char* button : BUTTONS) Child(button).Get<Text>("Text_1").SetText(ToText(price));
}

void BaseInfoPanel::FitIntro() { FitFontSize(Get<Text>("Intro/Text (2)"), 32, 24); }

NodeInfoCard::NodeInfoCard(Node& node) : BaseInfoPanel(node), m_Card(CreateView<NodeCard>(Child("ButtonCard"))) {}

void NodeInfoCard::SetBuilding(const std::string& buildingType, int price, int level, std::optional<int> playerIndex) {
    m_Card.SetBuilding(buildingType, level);
    Describe(HelperWord::GetInfoBuilding(buildingType, level, playerIndex), price);
}

void NodeInfoCard::SetUpgradeKnowledge(const std::string& knowledge, int price) {
    m_Card.SetUpgradeKnowledge(knowledge);
    Describe(HelperWord::GetInfoUpgradeKnowledge(knowledge), price);
}

void NodeInfoCard::SetItem(const std::string& item, std::optional<int> price) {
    m_Card.SetItem(item);
    Describe(HelperWord::GetInfoItem(item), price.value_or(ConfigItem::Instance().GetItemPrice(item)));
}

void NodeInfoCard::SetMagic(SPELL_MAGIC magic, int level) {
    m_Card.SetGodMagic(magic, level);
    Describe(HelperWord::GetInfoSpell(magic, level, true), 0);
}

void NodeInfoCard::SetClean() {
    m_Card.SetClean();
    Describe("", 0);
    SetButtonNumber(0);
}

void NodeInfoUpgrade::SetUpgradeHammer(const std::string& unitType, HammerSelect select, int price) {
    Show(HelperWord::GetNameUpgradeUnitHammer(unitType, select), GetUpgradePicture(unitType, select));
    Describe(HelperWord::GetInfoUpgradeUnitHammer(unitType, select), price);
}

void NodeInfoUpgrade::SetUpgradeUnitExp(UPGRADE_HERO_POINT point, int price) {
    const UpgradeUnitHeroPoint& row = ConfigUpgradeHero::Instance().GetUpgradePoint(point);
    Show(HelperWord::GetNameUpgradeHero(row), GetUpgradePicture(row));
    Describe(HelperWord::GetInfoUpgradeHero(row), price);
}

void NodeInfoUpgrade::SetClean() {
    Show("", {});
    Describe("", 0);
    SetButtonNumber(0);
}

void NodeInfoUpgrade::Show(const std::string& name, const UpgradePicture& picture) {
    SetText("Text (1)", name);
    Get<Image>("Image (1)").SetSprite(picture.Icon);
    Get<Image>("Image (1)/Badge").SetSprite(picture.Badge);
    Get<Image>("Image (2)").SetSprite(picture.GetFrame("1"));
}
