#include "ui/play/ObjectFace.h"

#include "core/HelperWord.h"
#include "core/ManagerUI.h"
#include "engine/widgets/Image.h"
#include "game/ConfigPrice.h"
#include "game/MyGameManager.h"
#include "map/MapGame.h"
#include "objects/BaseCity.h"
#include "objects/BasePlayerObject.h"
#include "objects/BaseUnit.h"
#include "objects/ConfigUnit.h"
#include "ui/common/BaseButton.h"
#include "ui/common/Confirm.h"
#include "ui/encyclopedia/HelperEncyclopedia.h"
#include "ui/play/AdvisorMark.h"
#include "ui/play/ManagerAdvisor.h"
#include "ui/play/NodeFace.h"
#include "ui/play/NodeUnitInfo.h"
#include "ui/play_popups/BaseUnitSheet.h"
#include "ui/play_popups/InfoCity.h"
#include "ui/play_popups/UpgradeExpCity.h"
#include "ui/play_popups/UpgradeHero.h"
#include "upgrades/ManagerUpgradeKnowledge.h"

namespace {

constexpr const char* UPGRADE = "Panel (1)/Button1";
constexpr const char* DETAILS = "Panel (1)/Button2";
constexpr const char* ITEMS = "Panel (1)/Button3";
constexpr const char* ENCYCLOPEDIA = "Panel (1)/Button4";
constexpr const char* REMOVE = "Button";
constexpr const char* UPGRADE_ADVICE = "ButtonAdvisorUpgrade";
constexpr const char* ITEM_ADVICE = "ButtonAdvisorItem";

constexpr std::size_t STATE_COUNT = 4;

const BasePlayerObject& OwnerOf(const BaseUnit& unit) { return PlayerOf(unit.PlayerIndex()); }

const char* GetPromotionKnowledge(const BaseUnit& unit) {
    if (unit.Info().IsAncient) return "HeroAncient";
    const std::string& race = ConfigUnit::Instance().GetUnitConstantData(unit.Info().UnitType).Race;
    return race == "Mercenary" || race == "Ocean" || race == "God" || race == "Dragon" ? "HeroTime_2" : "HeroTime_1";
}

bool IsPromotable(const BaseUnit& unit) {
    return !OwnerOf(unit).GetHeroData(unit.Info().UnitType) &&
           ManagerUpgradeKnowledge::Instance().CheckUpgradeUnlock(unit.PlayerIndex(), GetPromotionKnowledge(unit));
}

bool CanPromoteNow(const BaseUnit& unit) {
    const Gauge heroes = OwnerOf(unit).GetPopulation().Heroes;
    return IsPromotable(unit) && heroes.Current < heroes.Max;
}

// Queued steps go on while the question stands, so by the answer the unit may be gone or somebody else's.
void AskAbout(BaseUnit& unit, const std::string& question, std::function<void()> yes) {
    ManagerUI::Instance().StartPopUp<SmallConfirm>().SetData(question, [&unit, yes = std::move(yes)] {
        if (CurrentMap().IsOnMap(unit) && CurrentGame().Stage.UnitIsControledByPlayer(unit)) yes();
    });
}

template <class PopUp, class Object>
void Toggle(POPUP_NAME name, Object& object) {
    if (BaseUIPopUp* popUp = ManagerUI::Instance().TogglePopUp(name)) static_cast<PopUp*>(popUp)->SetData(object);
}

}  // namespace

ObjectFace::ObjectFace(Node& parent)
    : BaseUI("ScenePlay/ObjectFace", &parent), m_Face(CreateView<NodeFace>(Child("NodeFace"))) {
    const auto setUp = [this](const char* path, KeyCode key, void (ObjectFace::*action)(),
                              std::vector<POPUP_NAME> toggled) {
        Get<BaseButton>(path).OnClick = [this, action] { (this->*action)(); };
        Get<BaseButton>(path).SetKey(key, std::move(toggled));
    };
    setUp(UPGRADE, 'g', &ObjectFace::OnUpgrade, {POPUP_NAME::UpgradeExpCity, POPUP_NAME::UpgradeHero});
    setUp(DETAILS, 'b', &ObjectFace::OnInfo, {POPUP_NAME::InfoCity, POPUP_NAME::InfoUnit});
    setUp(ITEMS, 'q', &ObjectFace::OnItem, {POPUP_NAME::InfoItemHero, POPUP_NAME::InfoItemUnit});
    setUp(REMOVE, 'o', &ObjectFace::OnRemoveObject, {});
    Get<BaseButton>(ENCYCLOPEDIA).OnClick = [this] {
        const BaseUnit* unit = m_Object->AsUnit();
        HelperEncyclopedia::Open(unit ? HelperEncyclopedia::GetSelectUnit(unit->Info().UnitType)
                                      : HelperEncyclopedia::GetSelectCity(m_Object->AsCity()->Info().CityType));
    };

    Explain(ITEMS, "ITEM");
    Get<BaseButton>(REMOVE).OnAddMouseOverInfo(Word("UI_WORD_INFO_BUTTON_SCENEPLAY_FACE_REMOVE"), UI_DIRECTION::Left);
    Get<BaseButton>(ENCYCLOPEDIA).OnAddMouseOverInfo(Word("ENCYCKLOPEDIA_UI_TITLE"), UI_DIRECTION::Top);
    Get<BaseButton>(ITEM_ADVICE).OnAddMouseOverInfo(Word("UI_WORD_ADVISOR_BUTTON_UNIT_ITEM"), UI_DIRECTION::Right);
    Close();
}

void ObjectFace::Open(BaseMapObject& object) {
    m_Object = &object;
    m_Face.SetObject(object);
    SetActive(true);
    UpdateInfo();
}

void ObjectFace::UpdateInfo() {
    if (!IsActive()) return;
    m_Face.UpdateView();
    const BaseUnit* unit = m_Object->AsUnit();
    // Some look as if they were about to strike.
    Child("Harmless").SetActive(unit && unit->BattleState() == BATTLE_STATE::Wander);
    if (unit) ShowUnit(*unit);
    if (const BaseCity* city = m_Object->AsCity()) ShowCity(*city);
}

void ObjectFace::ShowUnit(const BaseUnit& unit) {
    const GameControlBase& game = CurrentGame();
    const bool isOwn = unit.PlayerIndex() == game.Player.GetHumanPlayerIndex();
    Child(UPGRADE).SetActive(isOwn && (unit.Info().IsHero || IsPromotable(unit)));
    Child(ITEMS).SetActive(true);
    Child(REMOVE).SetActive(game.Stage.UnitIsControledByPlayer(unit) && !GameControlCampaign::IsOfTheCast(unit));
    Explain(UPGRADE, unit.Info().IsHero ? "UPGRADE_HERO" : "UPGRADE_UNIT");
    Explain(DETAILS, "BATTLEINFO_UNIT");

    ShowStates(
        {{"icon_shiye", ToText(unit.Vision())},
         {"icon_shecheng", GetRangeText(unit.Info().AttackType, unit.GetAttribute(GAME_ATTRIBUTE::AttackRangeMin),
                                        unit.GetAttribute(GAME_ATTRIBUTE::AttackRangeMax))},
         {"icon_juli", Format("{0}/{1}", HelperWord::GetNumber(unit.GetCurrentMovePoint()),
                              unit.GetAttribute(GAME_ATTRIBUTE::MovePoint))}});

    Get<BaseButton>(UPGRADE_ADVICE)
        .OnAddMouseOverInfo(Word("UI_WORD_ADVISOR_BUTTON_UNIT_UPGRADE"), UI_DIRECTION::Right);
    ShowAdvice(UPGRADE_ADVICE, UPGRADE, ManagerAdvisor::Instance().CheckCanUpgradeUnit(unit));
    ShowAdvice(ITEM_ADVICE, ITEMS, ManagerAdvisor::Instance().CheckCanUseItem(unit));
}

void ObjectFace::ShowCity(const BaseCity& city) {
    const bool isCastle = city.Info().IsBuilding;
    Child(UPGRADE).SetActive(isCastle);
    Child(ITEMS).SetActive(false);
    Child(REMOVE).SetActive(false);
    Explain(UPGRADE, "UPGRADE_BUILDING");
    Explain(DETAILS, "BATTLEINFO_BUILDING");

    const Income income = isCastle ? ConfigPrice::Instance().GetIncomeCastle(city) : Income{};
    std::vector<NodeState> states{{"icon_shiye", ToText(city.Vision())}};
    const auto addYield = [&](const char* icon, float castleIncome, GAME_ATTRIBUTE attribute) {
        const int yield = isCastle ? TruncateToInt(castleIncome) : city.GetAttribute(attribute);
        if (isCastle || yield > 0) states.push_back({icon, ToText(yield)});
    };
    addYield("icon_xiaohaojingbi", income.Gold, GAME_ATTRIBUTE::Gold);
    addYield("icon_xiaohaokeji", income.Knowledge, GAME_ATTRIBUTE::Knowledge);
    addYield("icon_xiaohaocuizhi", income.Hammer, GAME_ATTRIBUTE::Hammer);
    ShowStates(states);

    Get<BaseButton>(UPGRADE_ADVICE).OnAddMouseOverInfo(Word("UI_WORD_ADVISOR_BUTTON_CITY"), UI_DIRECTION::Right);
    ShowAdvice(UPGRADE_ADVICE, UPGRADE, ManagerAdvisor::Instance().CheckCanUpgradeBuilding(city));
    ShowAdvice(ITEM_ADVICE, ITEMS, false);
}

void ObjectFace::ShowStates(const std::vector<NodeState>& states) {
    for (std::size_t i = 0; i < STATE_COUNT; ++i) {
        const std::string row = Format("Panel/Node ({0})", i + 1);
        Child(row).SetActive(i < states.size());
        if (i >= states.size()) continue;
        Get<Image>(row + "/Icon").SetSprite("UI/Game", states[i].Icon);
        SetText(row + "/Text", states[i].Value);
    }
}

// The buttons close ranks, so the mark is placed once all of them are shown or hidden.
void ObjectFace::ShowAdvice(const char* mark, const char* button, bool isShown) {
    PlaceAdvisorMark(Child(mark), isShown && Child(button).IsActive() ? &Child(button) : nullptr);
}

void ObjectFace::Explain(const char* button, std::string_view word) {
    Get<BaseButton>(button).OnAddMouseOverInfo(Word(Format("UI_WORD_INFO_BUTTON_SCENEPLAY_FACE_{0}", word)),
                                               UI_DIRECTION::Top);
}

void ObjectFace::OnUpgrade() {
    BaseUnit* unit = m_Object->AsUnit();
    if (!unit) {
        Toggle<UpgradeExpCity>(POPUP_NAME::UpgradeExpCity, *m_Object->AsCity());
    } else if (unit->Info().IsHero) {
        Toggle<UpgradeHero>(POPUP_NAME::UpgradeHero, *unit);
    } else if (CanPromoteNow(*unit)) {
        AskAbout(*unit, Word("UI_WORD_CONFIRM_UPGRADE_HERO"), [unit] {
            if (CanPromoteNow(*unit)) CurrentGame().Action.UpgradeUnitToHero(*unit);
        });
    }
}

void ObjectFace::OnInfo() {
    if (BaseUnit* unit = m_Object->AsUnit()) Toggle<BaseUnitSheet>(POPUP_NAME::InfoUnit, *unit);
    if (BaseCity* city = m_Object->AsCity()) Toggle<InfoCity>(POPUP_NAME::InfoCity, *city);
}

void ObjectFace::OnItem() {
    BaseUnit& unit = *m_Object->AsUnit();
    Toggle<BaseUnitSheet>(unit.Info().IsHero ? POPUP_NAME::InfoItemHero : POPUP_NAME::InfoItemUnit, unit);
}

void ObjectFace::OnRemoveObject() {
    BaseUnit& unit = *m_Object->AsUnit();
    std::string question = Word("UI_WORD_CONFIRM_DELETE_UNIT");
    if (unit.IsFateful())
        question += "\n" + Word("UI_WORD_CONFIRM_LOSE_GAME", HelperWord::GetNameUnit(unit.Info().UnitType));
    AskAbout(unit, question, [&unit] { CurrentGame().Action.RemoveUnit(unit); });
}
