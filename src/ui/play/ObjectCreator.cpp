#include "ui/play/ObjectCreator.h"

#include <algorithm>

#include "core/ConfigRace.h"
#include "core/HelperWord.h"
#include "core/ManagerInput.h"
#include "core/ManagerTexture.h"
#include "core/ManagerUI.h"
#include "engine/base/Format.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Text.h"
#include "game/ConfigPrice.h"
#include "game/GameSetting.h"
#include "game/MyGameManager.h"
#include "objects/BasePlayerObject.h"
#include "objects/ConfigUnit.h"
#include "objects/HelperUnit.h"
#include "objects/Lists.h"
#include "objects/ManagerUnitData.h"
#include "spells/ManagerSpellMagic.h"
#include "ui/common/BaseButton.h"
#include "ui/encyclopedia/HelperEncyclopedia.h"
#include "ui/play/PlayPictures.h"
#include "ui/play/ScreenEdge.h"
#include "upgrades/ManagerUpgradeGod.h"

namespace {

struct CardFace {
    const char* Skin = nullptr;
    const Sprite* Picture = nullptr;
    std::string Name{};
    bool IsReady = false;  // whatever it costs
    int Badge = 0;         // a unit's population, a magic's cooldown
    int TurnsLeft = 0;
    const char* PriceIcon = nullptr;
    int Price = 0;
    int Hammer = 0;
    bool LacksPrice = false;
    bool LacksHammer = false;
    bool LacksRoom = false;  // for the population that it takes
};

std::vector<std::string> GetUnitList(CREATOR_MODE mode, const BasePlayerObject& player) {
    const ConfigRace& races = ConfigRace::Instance();
    switch (mode) {
        case CREATOR_MODE::Unit: return races.GetUnitList(player.DataVariable().Race);
        case CREATOR_MODE::Hero: return player.GetMyHeroCreateList();
        case CREATOR_MODE::MercenaryHero: {
            std::vector<std::string> heroes = races.GetHeroList("Mercenary");
            if (!CurrentSetting().CampaignLine) heroes.push_back("MartialArtist");
            return heroes;
        }
        case CREATOR_MODE::OceanHero: return races.GetHeroList(ObjectCreator::GetPeople(mode));
        default: break;
    }
    const char* people = ObjectCreator::GetPeople(mode);
    return people ? races.GetUnitList(people) : std::vector<std::string>{};
}

std::vector<SPELL_MAGIC> GetMagicList(CREATOR_MODE mode, const BasePlayerObject& player) {
    if (mode == CREATOR_MODE::GodMagic) return ManagerUpgradeGod::Instance().GetPlayerMagicList(player.PlayerIndex());
    return mode == CREATOR_MODE::Magic ? player.GetMyMagicList() : std::vector<SPELL_MAGIC>{};
}

CardFace GetFace(const std::string& unitType, const BasePlayerObject& player) {
    const int index = player.PlayerIndex();
    const UnitDataConstant& row = ConfigUnit::Instance().GetUnitConstantData(unitType);
    const bool isHero = HelperUnit::IsHero(unitType, index);
    const GameHeroData* hero = player.GetHeroData(unitType);
    const ConfigPrice& prices = ConfigPrice::Instance();
    const Price price = isHero ? prices.GetPriceHero(index, unitType) : prices.GetPriceUnit(index, unitType);
    const int population = ManagerUnitData::Instance().GetAttribute(GAME_ATTRIBUTE::Population, unitType, index);
    const Gauge room = player.GetPopulation().Units;
    return {.Skin = isHero ? "Card5" : "Card3",
            .Picture = GetUnitCard(unitType),
            .Name = row.NeedDisplayName ? HelperWord::GetNameUnit(unitType) : "",
            .IsReady = !ObjectCreator::GetLock(unitType, index),
            .Badge = population,
            .TurnsLeft = hero ? hero->CoolDown : 0,
            .PriceIcon = "icon_qian",
            .Price = price.Gold,
            .Hammer = price.Hammer,
            .LacksPrice = player.GetResource(GAME_RESOURCE::Gold) < price.Gold,
            .LacksHammer = player.GetResource(GAME_RESOURCE::Hammer) < price.Hammer,
            .LacksRoom = room.Current + population > room.Max};
}

CardFace GetFace(SPELL_MAGIC magic, const BasePlayerObject& player) {
    const int index = player.PlayerIndex();
    const ManagerSpellMagic& magics = ManagerSpellMagic::Instance();
    const int mana = magics.GetMagicManaCost(magic, index);
    return {.Skin = "Card4",
            .Picture = GetMagicCard(magic),
            .IsReady = !ObjectCreator::GetLock(magic, index),
            .Badge = magics.GetMagicCoolDown(magic, index),
            .TurnsLeft = player.GetMagicCoolDown(magic),
            .PriceIcon = "icon_mofa",
            .Price = mana,
            .LacksPrice = player.GetResource(GAME_RESOURCE::Mana) < mana};
}

// Red is what the player has too little of.
void ShowNumber(Text& text, int number, bool isLacking) {
    text.SetText(ToText(number));
    text.Tint = isLacking ? Palette::WORSE : Palette::NORMAL;
}

void ShowFace(Node& card, const CardFace& face) {
    card.Get<Image>().SetSkin(face.Skin);
    card.Get<BaseButton>().SetInteractable(face.IsReady);
    Image& picture = card.Get<Image>("Image (1)");
    picture.SetSprite(face.Picture);
    picture.Filter = face.IsReady ? FILTER::None : FILTER::Gray;
    card.Get<Text>("TextName (1)").SetText(face.Name);
    ShowNumber(card.Get<Text>("Badge/Text"), face.Badge, face.LacksRoom);
    card.Child("Lock").SetActive(!face.IsReady && face.TurnsLeft == 0);

    card.Child("Image (3)").SetActive(face.TurnsLeft > 0);
    if (face.TurnsLeft > 0) card.Get<Image>("Image (3)").SetSprite("UI/Card", Format("icon_djs_0{0}", face.TurnsLeft));

    card.Get<Image>("Prices/NodePrice (0)/ImagePrice").SetSprite("UI/Game", face.PriceIcon);
    ShowNumber(card.Get<Text>("Prices/NodePrice (0)/Text (1)"), face.Price, face.LacksPrice);
    card.Child("Prices/NodePrice (1)").SetActive(face.Hammer > 0);
    ShowNumber(card.Get<Text>("Prices/NodePrice (1)/Text (1)"), face.Hammer, face.LacksHammer);
}

}  // namespace

ObjectCreator::ObjectCreator(Node& parent) : BaseUI("ScenePlay/UnitRecruit", &parent) {
    KeepClearOfEdge(Child("Panel (1)"), {0, 50});
    Get<BaseButton>("Panel (1)/Button (0)").OnClick = [this] { TurnPage(-1); };
    Get<BaseButton>("Panel (1)/Button (1)").OnClick = [this] { TurnPage(1); };
    for (int card = 0; card < CARD_COUNT; ++card) {
        Card(card).Get<BaseButton>().OnRightClick = [this, card] {
            HelperEncyclopedia::Open(HasMagic() ? HelperEncyclopedia::GetSelect(m_ListMagic[card])
                                                : HelperEncyclopedia::GetSelectUnit(UnitOf(card)));
        };
    }

    ManagerInput::Instance().AddTouchListener(
        "CREATOR", [this](const TouchParams& touch) { return OnTouch(touch); }, *this);
    SetActive(false);
}

const char* ObjectCreator::GetPeople(CREATOR_MODE mode) {
    switch (mode) {
        case CREATOR_MODE::OceanUnit:
        case CREATOR_MODE::OceanHero: return "Ocean";
        case CREATOR_MODE::Mercenary: return "Mercenary";
        case CREATOR_MODE::Dragon: return "Dragon";
        case CREATOR_MODE::Element: return "Element";
        default: return nullptr;
    }
}

std::optional<std::string> ObjectCreator::GetLock(const std::string& unitType, int playerIndex) {
    if (!HelperUnit::IsUnitPalaceUnlock(unitType, playerIndex)) {
        return Word("UI_WORD_TIPS_UNLOCK_PALACE_LEVEL_REQUIRE",
                    ConfigUnit::Instance().GetUnitConstantData(unitType).UnlockLevel);
    }
    if (HelperUnit::IsHero(unitType, playerIndex) && !HelperUnit::IsHeroAvailable(unitType, playerIndex))
        return Word("UI_WORD_TIPS_HERO_AVAILABLE");
    return {};
}

std::optional<std::string> ObjectCreator::GetLock(SPELL_MAGIC magic, int playerIndex) {
    const ManagerSpellMagic& magics = ManagerSpellMagic::Instance();
    if (!magics.IsSpellUnlock(magic, playerIndex))
        return Word("UI_WORD_TIPS_UNLOCK_PALACE_LEVEL_REQUIRE", magics.GetInfo(magic).UnlockLevel);
    if (const int turns = PlayerOf(playerIndex).GetMagicCoolDown(magic); turns > 0)
        return Word("UI_WORD_TIPS_MAGIC_COOLDOWN", turns);
    return {};
}

void ObjectCreator::OnOpen(CREATOR_MODE mode) {
    const BasePlayerObject& person = CurrentGame().Player.GetHumanPlayerObject();
    m_Mode = mode;
    m_PlayerIndex = person.PlayerIndex();
    m_PageIndex = 0;
    m_ListMagic = GetMagicList(mode, person);
    m_ListUnitAll = GetUnitList(mode, person);
    std::erase_if(m_ListUnitAll, [&](const std::string& type) {
        return ListContains(ConfigUnit::LIST_HUMAN_CREATE_HIDE_UNIT, type) && !person.GetHeroData(type);
    });
    SetActive(true);
    UpdateView();
}

void ObjectCreator::OnClose() {
    m_Mode.reset();
    SetActive(false);
    CleanAll();
}

void ObjectCreator::UpdateView(const ViewParts& parts) {
    if (!m_Mode || !parts.Has("UNIT")) return;
    Child("Panel (1)/Button (0)").SetActive(m_PageIndex > 0);
    Child("Panel (1)/Button (1)").SetActive(HasNextPage());
    Child("Panel (1)/Empty").SetActive(CardsShown() == 0);

    const BasePlayerObject& player = PlayerOf(m_PlayerIndex);
    for (int card = 0; card < CARD_COUNT; ++card) {
        Card(card).SetActive(card < CardsShown());
        if (card < CardsShown())
            ShowFace(Card(card), HasMagic() ? GetFace(m_ListMagic[card], player) : GetFace(UnitOf(card), player));
    }
}

Node& ObjectCreator::Card(int card) const { return Child(Format("Panel (1)/Panel/Node ({0})", card)); }

int ObjectCreator::CardsShown() const {
    const auto count = static_cast<int>(HasMagic() ? m_ListMagic.size() : m_ListUnitAll.size());
    return std::min(count - m_PageIndex * CARD_COUNT, CARD_COUNT);
}

void ObjectCreator::TurnPage(int step) {
    CleanAll();
    m_PageIndex += step;
    UpdateView();
}
