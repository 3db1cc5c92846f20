#include "ui/play/TopBar.h"

#include <algorithm>

#include "core/ConfigWord.h"
#include "core/ManagerUI.h"
#include "engine/widgets/Palette.h"
#include "engine/widgets/Text.h"
#include "game/ConfigPrice.h"
#include "game/GameSetting.h"
#include "game/MyGameManager.h"
#include "objects/BasePlayerObject.h"
#include "ui/common/BaseButton.h"
#include "ui/play/ManagerAdvisor.h"

namespace {

constexpr int HERO_LIMIT_SHOWN = 99;

struct UpgradeButton {
    const char* Name;  // in the names of its nodes
    const char* Word;  // in the keys of its texts
    KeyCode Key;
    POPUP_NAME PopUp;
    bool (ManagerAdvisor::*IsAdvised)(int playerIndex) const;
};

constexpr UpgradeButton UPGRADE_BUTTONS[] = {
    {"Hammer", "HAMMER", 'z', POPUP_NAME::UpgradeUnitHammer, &ManagerAdvisor::CheckCanUpgradeHammer},
    {"Knowledge", "KNOWLEDGE", 't', POPUP_NAME::UpgradeKnowledge, &ManagerAdvisor::CheckCanUpgradeKnowledge},
    {"God", "GOD", 'c', POPUP_NAME::UpgradeGod, &ManagerAdvisor::CheckCanUpgradeGod}};

constexpr std::pair<const char*, const char*> COUNTERS[] = {
    {"Image (3)/Button (0)", "TOP_POP"},       {"Image (3)/Button (1)", "TOP_HERO"},
    {"Image (3)/Button (2)", "TOP_MAGIC"},     {"Image (4)/Button (0)", "TOP_GOLD"},
    {"Image (4)/Button (1)", "TOP_KNOWLEDGE"}, {"Image (4)/Button (2)", "TOP_HAMMER"}};

// Where nothing can be recruited there is no limit, and nobody is over one.
std::string CountOf(Gauge army) {
    return army.Max > 0 ? Format("{0}/{1}", army.Current, army.Max) : ToText(army.Current);
}

void Explain(BaseButton& button, std::string_view word) {
    const std::string key = Format("UI_WORD_INFO_BUTTON_SCENEPLAY_{0}", word);
    button.OnAddMouseOverInfo(Word(key + "_TITLE"), Word(key + "_CONTENT"), UI_DIRECTION::Bottom);
}

// The upgrade popups replace each other. They are closed by name, for a question may lie on top of them.
void ToggleUpgrade(POPUP_NAME name) {
    if (!CurrentGame().CanHumanAct()) return;
    CurrentGame().Stage.UnSelectTarget();

    ManagerUI& ui = ManagerUI::Instance();
    ui.ClosePopUp(POPUP_NAME::UpgradeExpCity);
    for (const UpgradeButton& other : UPGRADE_BUTTONS)
        if (other.PopUp != name) ui.ClosePopUp(other.PopUp);
    ui.TogglePopUp(name);
}

}  // namespace

TopBar::TopBar(Node& parent) : BaseUI("ScenePlay/TopBar", &parent) {
    Get<BaseButton>("Image (2)/Button (0)")
        .OnAddMouseOverInfo(Word("UI_WORD_INFO_BUTTON_SCENEPLAY_TOP_TURN"), UI_DIRECTION::Bottom);
    for (const auto& [path, word] : COUNTERS) Explain(Get<BaseButton>(path), word);

    const GAME_TYPE type = CurrentSetting().GameType;
    for (const UpgradeButton& upgrade : UPGRADE_BUTTONS) {
        BaseButton& button = Get<BaseButton>(Format("Button_{0}", upgrade.Name));
        button.OnClick = [&upgrade] { ToggleUpgrade(upgrade.PopUp); };
        button.SetKey(upgrade.Key);
        button.SetInteractable(type != GAME_TYPE::HeroChallenge && type != GAME_TYPE::UnitChallenge);
        Explain(button, Format("UPGRADE{0}", upgrade.Word));
        Get<BaseButton>(Format("ButtonAdvisor{0}", upgrade.Name))
            .OnAddMouseOverInfo(Word(Format("UI_WORD_ADVISOR_BUTTON_{0}", upgrade.Word)), UI_DIRECTION::Bottom);
    }
}

void TopBar::UpdateTurnValue() { SetText("Image (2)/TextTurn", ToText(CurrentGame().Turn())); }

void TopBar::UpdateResourceValue() {
    const BasePlayerObject& person = CurrentGame().Player.GetHumanPlayerObject();
    const PlayerObjectDataVariable& data = person.DataVariable();
    const Income income = ConfigPrice::Instance().GetIncomeTurn(person.PlayerIndex());
    SetStock("Image (4)/TextGold", data.Gold, income.Gold);
    SetStock("Image (4)/TextKnowledge", data.Knowledge, income.Knowledge);
    SetStock("Image (4)/TextHammer", data.Hammer, income.Hammer);
    SetStock("Image (3)/TextMana", data.Mana, income.Mana, Format("/{0}", person.GetAttribute(GAME_ATTRIBUTE::Mana)));
}

void TopBar::UpdatePopulationValue() {
    const auto [units, heroes] = CurrentGame().Player.GetHumanPlayerObject().GetPopulation();
    SetText("Image (3)/TextPopulation", CountOf(units));
    SetText("Image (3)/TextHero", CountOf({heroes.Current, std::min(heroes.Max, HERO_LIMIT_SHOWN)}));
}

void TopBar::UpdateAdvisorValue() {
    const int person = CurrentGame().Player.GetHumanPlayerIndex();
    const bool isUpgrading = std::ranges::any_of(
        UPGRADE_BUTTONS, [](const UpgradeButton& upgrade) { return ManagerUI::Instance().GetPopUp(upgrade.PopUp); });
    for (const UpgradeButton& upgrade : UPGRADE_BUTTONS) {
        const bool isOffered = !isUpgrading && Get<BaseButton>(Format("Button_{0}", upgrade.Name)).IsInteractable();
        Child(Format("ButtonAdvisor{0}", upgrade.Name))
            .SetActive(isOffered && (ManagerAdvisor::Instance().*upgrade.IsAdvised)(person));
    }
}

void TopBar::OnUpgradeOpened(const BaseUIPopUp& popUp) {
    for (const UpgradeButton& upgrade : UPGRADE_BUTTONS)
        Get<BaseButton>(Format("Button_{0}", upgrade.Name)).SetChosen(upgrade.PopUp == popUp.PopUpName);
    UpdateAdvisorValue();
}

void TopBar::OnUpgradeClosed() {
    SetZorder(0);
    for (const UpgradeButton& upgrade : UPGRADE_BUTTONS)
        Get<BaseButton>(Format("Button_{0}", upgrade.Name)).SetChosen(false);
    UpdateAdvisorValue();
}

void TopBar::SetStock(const std::string& path, int amount, float income, const std::string& limit) {
    SetText(path, ToText(amount));
    Text& label = Get<Text>(path + "/Income");
    label.SetText(Format("{0}{1}{2}", income < 0 ? "" : "+", income, limit));
    label.Tint = income < 0 ? Palette::WORSE : Palette::BETTER;
}
