#include "ui/play/SideButton.h"

#include <algorithm>

#include "core/ConfigRace.h"
#include "core/HelperWord.h"
#include "core/ManagerUI.h"
#include "engine/Tween.h"
#include "engine/widgets/Image.h"
#include "events/ConfigGameEvent.h"
#include "events/ManagerGameEvent.h"
#include "game/GameSetting.h"
#include "game/MyGameManager.h"
#include "map/HelperMap.h"
#include "map/MapGame.h"
#include "objects/BaseCity.h"
#include "objects/BaseUnit.h"
#include "objects/ConfigCity.h"
#include "objects/HelperCity.h"
#include "objects/Lists.h"
#include "objects/PlayerObjectData.h"
#include "ui/common/BaseButton.h"
#include "ui/common/Confirm.h"
#include "ui/play/NodeTurnPlayer.h"
#include "ui/play/ObjectCreator.h"
#include "ui/play/ScreenEdge.h"
#include "ui/play/UIScenePlay.h"

namespace {

constexpr float BANNER_FADE = 0.5f;

struct RecruitButton {
    CREATOR_MODE Mode;
    const char* Picture = nullptr;  // without one, that of the people it offers
};

constexpr RecruitButton RECRUIT_BUTTONS[] = {{CREATOR_MODE::Unit},
                                             {CREATOR_MODE::Hero, "an_yingxiong"},
                                             {CREATOR_MODE::MercenaryHero, "an_zlyingxiong"},
                                             {CREATOR_MODE::OceanUnit},
                                             {CREATOR_MODE::OceanHero, "an_suizhuyx"},
                                             {CREATOR_MODE::Mercenary},
                                             {CREATOR_MODE::Dragon},
                                             {CREATOR_MODE::Element},
                                             {CREATOR_MODE::GodMagic, "an_boos"},
                                             {CREATOR_MODE::Magic, "an_mofa"}};

// How much there is left to do for a unit or a castle: nothing; moving, or saving up; attacking, or building.
enum class CALL { None, Weak, Strong };

const PlayerObjectDataVariable& Person() { return CurrentGame().Player.GetHumanPlayerData(); }

std::string PathOf(const RecruitButton& button) { return Format("Panel/Node{0}", static_cast<int>(button.Mode)); }

bool IsOffered(const RecruitButton& button, const std::vector<std::string>& cityTypes) {
    const GameSetting& setting = CurrentSetting();
    if (const char* people = ObjectCreator::GetPeople(button.Mode))
        return ListContains(cityTypes, ConfigCity::GetRecruitCityType(people));
    if (button.Mode == CREATOR_MODE::Magic) return !setting.AdvanceSet.NoMagic;
    if (button.Mode == CREATOR_MODE::GodMagic)
        return !setting.AdvanceSet.NoMagic && Person().UpgradeGod && Person().UpgradeGod->God;
    return setting.GameType == GAME_TYPE::Normal;
}

std::string GetPicture(const RecruitButton& button, bool isOpen) {
    if (button.Picture) return Format("{0}{1}", button.Picture, isOpen ? 2 : 1);
    const char* people = ObjectCreator::GetPeople(button.Mode);
    const NodeRaceImage& race = ConfigRace::GetRaceImage(people ? people : Person().Race);
    return isOpen ? race.Button2 : race.Button1;
}

std::vector<BaseUnit*> GetUnits() { return CurrentMap().GetPlayerUnitList(Person().PlayerIndex); }

std::vector<BaseCity*> GetCastles() {
    std::vector<BaseCity*> castles = CurrentMap().AllCity();
    std::erase_if(castles, [person = Person().PlayerIndex](const BaseCity* city) {
        return city->PlayerIndex() != person || !city->Info().IsBuilding;
    });
    return castles;
}

CALL GetCall(const BaseUnit& unit) {
    if (!unit.CanUse() || unit.AIState() == UNIT_AI_STATE::Garrison) return CALL::None;
    return unit.GetCurrentAttackTime() > 0 ? CALL::Strong : CALL::Weak;
}

CALL GetCall(const BaseCity& castle) {
    if (!HelperCity::CanUpgradeCity(castle)) return CALL::None;
    return HelperCity::CanUpgradeCityGold(castle, Person().Gold) ? CALL::Strong : CALL::Weak;
}

template <class Object>
CALL GetStrongestCall(const std::vector<Object*>& objects) {
    CALL strongest = CALL::None;
    for (const Object* object : objects) {
        strongest = std::max(strongest, GetCall(*object));
        if (strongest == CALL::Strong) break;
    }
    return strongest;
}

void ShowCall(Image& button, std::string_view picture, CALL call) {
    button.GetNode().SetActive(call != CALL::None);
    button.SetSprite(
        "UI/Game", Format("{0}{1}_{2}", picture, call == CALL::Weak ? "2" : "", HelperWord::IsChinese() ? "cn" : "en"));
}

// Goes to the first object after the cursor that calls at least so loudly.
template <class Object>
void SelectNext(const std::vector<Object*>& objects, std::size_t& cursor, CALL least) {
    if (!CurrentGame().CanHumanAct()) return;
    if (cursor >= objects.size()) cursor = 0;
    for (std::size_t tried = 0; tried < objects.size(); ++tried) {
        cursor = (cursor + 1) % objects.size();
        Object& object = *objects[cursor];
        if (GetCall(object) < least) continue;
        PlayScreen::Current().MoveToMapPosition(object.GetRowCol(), [] {});
        return CurrentGame().Stage.SelectTarget(object);
    }
}

void OnNextTurn() {
    if (!CurrentGame().CanHumanAct()) return;
    const auto endTurn = [] { CurrentGame().EndHumanTurn(); };
    if (!ManagerLocalData::Instance().GetLocalSetting().NextTurn) return endTurn();
    const std::optional<PLAYER_COLOR> next = CurrentGame().Player.GetNextPerson();
    ManagerUI::Instance().StartPopUp<SmallConfirm>().SetData(
        next ? Word("UI_WORD_CONFIRM_NEXTTURN_PERSON", HelperWord::GetNameColor(*next))
             : Word("UI_WORD_CONFIRM_NEXTTURN"),
        endTurn);
}

// Between the end of a turn and the start of the next, the buttons are still there.
void ToggleInOwnTurn(POPUP_NAME name) {
    if (CurrentGame().CanHumanAct()) ManagerUI::Instance().TogglePopUp(name);
}

void ShowBanner(Node& banner, float delay, float hold) {
    Tweens::Instance().Stop(banner);
    banner.SetActive(true);
    banner.Alpha = 0;
    Tween::On(banner).Wait(delay).FadeTo(1, BANNER_FADE).Wait(hold).FadeTo(0, BANNER_FADE).Call([&banner] {
        banner.SetActive(false);
    });
}

}  // namespace

SideButton::SideButton(UIScenePlay& ui)
    : BaseUI("ScenePlay/SideButton", &ui.GetNode()),
      m_UI(ui),
      m_TurnPlayer(CreateView<NodeTurnPlayer>(Child("NodeTurnPlayer"))) {
    const auto setUp = [this](const std::string& path, std::string_view word,
                              std::function<void()> action) -> BaseButton& {
        BaseButton& button = Get<BaseButton>(path);
        button.OnClick = std::move(action);
        button.OnAddMouseOverInfo(Word(Format("UI_WORD_INFO_BUTTON_SCENEPLAY_{0}", word)), UI_DIRECTION::Top);
        return button;
    };
    setUp("ButtonNextTurn", "NEXTTURN", OnNextTurn);
    setUp("ButtonNextUnit", "NEXTUNIT", [this] { OnNextUnit(); }).SetKey(' ');
    setUp("ButtonNextCastle", "NEXTCASTLE", [this] { OnNextCastle(); }).SetKey('n');
    for (const RecruitButton& button : RECRUIT_BUTTONS) {
        setUp(PathOf(button) + "/Button", Format("RECRUIT_{0}", static_cast<int>(button.Mode)),
              [&ui, &button] { ui.OnTapCreator(button.Mode); });
    }

    BaseButton& economy = Get<BaseButton>("Button");
    economy.OnClick = [] { ToggleInOwnTurn(POPUP_NAME::MainInfoEconomy); };
    economy.SetKey('e', {POPUP_NAME::MainInfoEconomy});
    economy.OnAddMouseOverInfo(Word("UI_WORD_INFO_BUTTON_SCENEPLAY_ECO_TITLE"),
                               Word("UI_WORD_INFO_BUTTON_SCENEPLAY_ECO_CONTENT"), UI_DIRECTION::Bottom);

    Get<BaseButton>("ButtonMenu").OnClick = [&ui] { ui.OnEsc(); };
    Get<BaseButton>("Button (1)").OnClick = [] { ToggleInOwnTurn(POPUP_NAME::GameShop); };
    Get<BaseButton>("Image (2)/Button").OnClick = [this] { Child("Image (2)").SetActive(false); };

    KeepClearOfEdge(Child("Panel"), {0, 50});
    KeepClearOfEdge(Child("ButtonMenu"), {-50, 0});
}

void SideButton::UpdateView(const ViewParts& parts) {
    if (parts.Has("CLIMATE")) UpdateClimate();
    if (parts.Has("CREATOR")) UpdateRecruitRow();
    if (parts.Has("TURN")) {
        m_TurnPlayer.SetActive(CurrentGame().IsAITurn());
        m_TurnPlayer.UpdateView();
    }
    if (parts.Has("BUTTON")) UpdateButtons();
}

void SideButton::UpdateClimate() {
    std::string picture = "Climate";
    std::vector texts{Word("UI_WORD_INFO_BUTTON_SCENEPLAY_CLIMATE_TITLE"),
                      Word("UI_WORD_INFO_BUTTON_SCENEPLAY_CLIMATE_CONTENT")};
    const auto climate = CurrentGame().GameEvent.GetCurrentClimate();
    if (const BaseGameEvent* event = climate ? ManagerGameEvent::Instance().GetEvent(climate->GameEvent) : nullptr) {
        picture = EnumName(climate->GameEvent);
        texts = event->GetClimateString(climate->StartTurn + ConfigGameEvent::TURN_CLIMATE - CurrentGame().Turn());
    }
    Get<Image>("ButtonClimate").SetSprite("Event/Event", Format("Icon_Event_{0}_Side", picture));
    Get<BaseButton>("ButtonClimate").OnAddMouseOverInfo(texts.at(0), texts.at(1), UI_DIRECTION::Bottom);
}

void SideButton::UpdateRecruitRow() {
    const std::vector<std::string> cityTypes = HelperMap::GetPlayerRecruitCityTypeList(Person().PlayerIndex);
    bool hasAny = false;
    for (const RecruitButton& button : RECRUIT_BUTTONS) {
        Node& node = Child(PathOf(button));
        const bool isOpen = m_UI.ObjectCreator.OpenMode() == button.Mode;
        node.SetActive(IsOffered(button, cityTypes));
        node.Get<Image>("Button").SetSprite("UI/Common", GetPicture(button, isOpen));
        node.Get<BaseButton>("Button").SetChosen(isOpen);
        hasAny |= node.IsActive();
    }
    Child("Panel").SetActive(hasAny && !CurrentGame().IsAITurn());
}

void SideButton::UpdateButtons() {
    const bool isPerson = !CurrentGame().IsAITurn();
    Child("Button").SetActive(isPerson);
    Child("Button (1)").SetActive(isPerson && !CurrentSetting().AdvanceSet.NoShop);
    Child("ButtonNextTurn").SetActive(isPerson);
    ShowCall(Get<Image>("ButtonNextUnit"), "an_nextunit", isPerson ? GetStrongestCall(GetUnits()) : CALL::None);
    ShowCall(Get<Image>("ButtonNextCastle"), "an_nextcastle", isPerson ? GetStrongestCall(GetCastles()) : CALL::None);
}

// Units that can only move wait until nobody can attack any more.
void SideButton::OnNextUnit() {
    const std::vector<BaseUnit*> units = GetUnits();
    SelectNext(units, m_IndexUnit, std::max(GetStrongestCall(units), CALL::Weak));
}

void SideButton::OnNextCastle() { SelectNext(GetCastles(), m_IndexCastle, CALL::Weak); }

void SideButton::OnTurnStartAnimation() {
    SetText("Image (1)/Text", Word("UI_WORD_PLAYSCENE_TURN", CurrentGame().Turn()));
    ShowBanner(Child("Image (1)"), 0.5f, 1);
}

void SideButton::StartHeroWaveAnimation(int big, int small) {
    SetText("NodeHeroWave/Text", Word("UI_WORD_HERECHALLENGE_TITLE_WAVE_BIG", big + 1));
    SetText("NodeHeroWave/Text (1)", HelperWord::GetNameWave(small));
    ShowBanner(Child("NodeHeroWave"), 0.8f, 1.5f);
}

void SideButton::CloseBanners() {
    for (const char* name : {"Image (1)", "NodeHeroWave"}) {
        Tweens::Instance().Stop(Child(name));
        Child(name).SetActive(false);
    }
}
