/*
 * Draws one card for several kinds of content. Each setter notes the encyclopedia page, then
 * passes name, pictures and stars to Show, which rewrites all of these so that a card can be
 * reused for something else. The card's background comes separately, from SetRace or, for an item,
 * from its grade. Selection, advice and the click action are set by further calls.
 */
#include "ui/play/NodeCard.h"

#include "core/ConfigRace.h"
#include "core/HelperWord.h"
#include "core/ManagerTexture.h"
#include "core/TextKey.h"
#include "engine/templates/Templates.h"
#include "engine/widgets/Image.h"
#include "objects/ConfigBuilding.h"
#include "objects/ConfigItem.h"
#include "ui/common/BaseButton.h"
#include "ui/encyclopedia/HelperEncyclopedia.h"
#include "ui/play/PlayPictures.h"
#include "upgrades/ConfigUpgradeKnowledge.h"

namespace {

constexpr const char* PICTURE = "Image";
constexpr const char* RING = "Image (1)";
constexpr int STAR_COUNT = 3;

}  // namespace

NodeCard::NodeCard(Node& node) : BaseViewObject(node) {
    BaseButton& button = Get<BaseButton>();
    button.ClickSound = "UI/Sound_UI_CardClick";
    button.OnRightClick = [this] {
        // SetClean removes the picture but leaves m_Page as it was, so the test for a picture is
        // what keeps an emptied card from opening its former page.
        if (CanRightClick && Get<Image>(PICTURE).GetSprite()) HelperEncyclopedia::Open(m_Page);
    };
    // Gives a fresh card the same empty look as one that has been cleared.
    SetClean();
}

NodeCard& NodeCard::Create(Node& list) {
    return CreateView<NodeCard>(Templates::Instance().Instantiate("UI/ViewObject/ScenePlay/ButtonCard", &list));
}

void NodeCard::SetBuilding(const std::string& buildingType, int level) {
    m_Page = HelperEncyclopedia::GetSelectBuilding(buildingType);
    const BuildingDataConstant& row = ConfigBuilding::Instance().GetBuildingConstantData(buildingType);
    Show(HelperWord::GetNameBuilding(buildingType), GetBuildingPlate(buildingType), GetBuildingPicture(buildingType),
         row.NoUpgrade ? 0 : level);
    SetRace(row.Race);
    Advise("UI_WORD_ADVISOR_BUTTON_BUILDING_PURCHASE");
}

void NodeCard::SetUpgradeKnowledge(const std::string& knowledge) {
    m_Page = HelperEncyclopedia::GetSelectKnowledge(knowledge);
    const UpgradeKnowledgeNode& row = ConfigUpgradeKnowledge::Instance().GetUpgrade(knowledge);
    Show(HelperWord::GetNameUpgradeKnowledge(knowledge), GetKnowledgePlate(knowledge), GetKnowledgePicture(knowledge),
         row.Level + 1);
    SetRace(row.Race);
    Advise("UI_WORD_ADVISOR_BUTTON_KNOWLEDGE");
}

void NodeCard::SetGodMagic(SPELL_MAGIC magic, int level) {
    m_Page = HelperEncyclopedia::GetSelect(magic);
    Show(HelperWord::GetNameSpell(magic), nullptr, GetGodMagicIcon(magic), level);
    SetRace("None");
}

// An item's card has the colour of its grade.
void NodeCard::SetItem(const std::string& item, bool needBase) {
    m_Page = HelperEncyclopedia::GetSelectItem(item);
    const ConfigItem& items = ConfigItem::Instance();
    const ItemConfig& row = needBase ? items.GetItemConfigBase(item) : items.GetItemConfig(item);
    Show(NameOfRow(row.DisplayName, "ITEM_NAME_{0}", item), nullptr, GetItemPicture(row), 0);
    // Grades count from 0 and the skins from 1: level 2 takes "Card3".
    Get<Image>().SetSkin(Format("Card{0}", row.Level + 1));
    Advise("UI_WORD_ADVISOR_BUTTON_UNIT_ITEM");
}

void NodeCard::SetClean() {
    Show("", nullptr, nullptr, 0);
    SetRace("None");
    SetSelect(false);
}

// Replaces the former action; the right click is not affected.
void NodeCard::SetCallBack(std::function<void()> action) { Get<BaseButton>().OnClick = std::move(action); }

void NodeCard::SetSelect(bool isSelected) { Child("Image (2)").SetActive(isSelected); }

void NodeCard::SetAdvisior(bool isAdvised) { Child("ButtonAdvisor").SetActive(isAdvised); }

void NodeCard::Show(const std::string& name, const Sprite* ring, const Sprite* picture, int stars) {
    // An empty name marks an empty card, which is drawn faint.
    GetNode().Alpha = name.empty() ? 0.3f : 1;
    SetText("Text (1)", name);
    Get<Image>(RING).SetSprite(ring);
    Get<Image>(PICTURE).SetSprite(picture);
    // With a ring the picture shrinks to fit inside it; without one it returns to full size, which
    // matters when a card is reused.
    Child(PICTURE).SetScale(ring ? 0.76f : 1);
    // The star nodes are "Image (3)" to "Image (5)". Two stars light the first two and hide the
    // last; more than three light them all.
    for (int star = 0; star < STAR_COUNT; ++star) Child(Format("Panel/Image ({0})", star + 3)).SetActive(star < stars);
}

void NodeCard::SetRace(const std::string& race) {
    Get<Image>().SetSprite(ManagerTexture::Instance().GetSprite("Image/Card/" + ConfigRace::GetRaceImage(race).Card1));
}

// Only prepares the hint on the advisor's mark; SetAdvisior decides whether the mark is seen.
void NodeCard::Advise(std::string_view word) {
    Get<BaseButton>("ButtonAdvisor").OnAddMouseOverInfo(Word(word), UI_DIRECTION::Left);
}
