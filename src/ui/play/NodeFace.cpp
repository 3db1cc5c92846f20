/*
 * Draws the head panel of the selected unit or city and lets a person rename it. SetObject only
 * stores the object; UpdateView then sends it to ShowUnit or ShowCity. Both begin with ShowBasics,
 * which sets the bars for their kind, and then fill in what differs. The object is held by pointer
 * and not owned, so it must outlive its use here.
 */
#include "ui/play/NodeFace.h"

#include "core/ConfigGame.h"
#include "core/ManagerUI.h"
#include "engine/base/Format.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Text.h"
#include "game/GameSetting.h"
#include "game/MyGameManager.h"
#include "game/PlayScreen.h"
#include "objects/BaseCity.h"
#include "objects/BaseUnit.h"
#include "ui/common/BaseButton.h"
#include "ui/common/Excerpt.h"
#include "ui/play/PlayPictures.h"
#include "ui/play_popups/Rename.h"

NodeFace::NodeFace(Node& node) : BaseViewObject(node) {
    Get<BaseButton>("ButtonRename").OnClick = [this] { OnRename(); };
}

void NodeFace::SetObject(BaseMapObject& object) {
    m_Object = &object;
    // Only objects of a human player can be renamed, and none while the game runs without input.
    Child("ButtonRename").SetActive(!ConfigGame::NO_INPUT && !CurrentGame().Player.IsAIPlayer(object.PlayerIndex()));
}

void NodeFace::UpdateView(const ViewParts&) {
    if (!m_Object) return;
    if (const BaseUnit* unit = m_Object->AsUnit()) ShowUnit(*unit);
    if (const BaseCity* city = m_Object->AsCity()) ShowCity(*city);
}

void NodeFace::OnRename() {
    // The button may still be visible while an AI has its turn, so the press is checked again.
    if (CurrentGame().IsAITurn()) return;
    // The callback holds the object itself and not m_Object, so the name goes to the object for
    // which the popup was opened, even if another has been set since. The redraw then shows
    // whichever is current.
    const auto rename = [this](auto& object) {
        ManagerUI::Instance().StartPopUp<Rename>().SetData(object.ObjectName(),
                                                           [this, &object](const std::string& name) {
                                                               object.SetObjectName(name);
                                                               UpdateView();
                                                               PlayScreen::Current().UpdatePanels();
                                                           });
    };
    if (BaseUnit* unit = m_Object->AsUnit()) rename(*unit);
    if (BaseCity* city = m_Object->AsCity()) rename(*city);
}

void NodeFace::ShowUnit(const BaseUnit& unit) {
    const UnitDataVariable& data = unit.DataVariable();
    ShowBasics(unit.ObjectName(), data.Color, data.Level, true);
    Get<Image>("Face (1)").SetSprite(GetUnitFace(data.UnitType));
    Get<Image>("Hp_Bar/Fill").SetFill(unit.GetCurrentHealth(), unit.GetAttribute(GAME_ATTRIBUTE::Health));
    Get<Image>("Morale_Bar/Fill").SetFill(unit.GetCurrentMorale(), unit.GetAttribute(GAME_ATTRIBUTE::Morale));

    const int expTurn = unit.GetAttribute(GAME_ATTRIBUTE::ExpTurn);
    // Only a positive gain per turn is written behind the experience.
    ShowExp(data.Level, data.Exp, true, expTurn > 0 ? Format("+{0}", expTurn) : "");
}

void NodeFace::ShowCity(const BaseCity& city) {
    const CityDataVariable& data = city.DataVariable();
    ShowBasics(city.ObjectName(), data.Color, data.Level, false);
    Get<Image>("Face (1)").SetSprite(GetCityPicture(city));
    // Must follow ShowBasics, which turns this bar on for every city; a city without health hides
    // it again.
    Child("HealthBar").SetActive(city.Info().IsHealth);
    Get<Image>("HealthBar/Fill").SetFill(city.GetCurrentHealth(), city.GetAttribute(GAME_ATTRIBUTE::Health));

    // Only castles gather experience, so other cities get an empty label.
    if (!city.Info().IsBuilding) return ShowNoExp();
    ShowExp(data.Level, data.Exp, false, Format("+{0}", city.GetAttribute(GAME_ATTRIBUTE::CastleExpTurn)));
}

void NodeFace::ShowBasics(const std::string& name, PLAYER_COLOR color, int level, bool isUnit) {
    Get<Image>("Face").SetSprite("UI/Game", Format("bg_touxiangbeijing_{0}", static_cast<int>(color)));
    // The button to rename follows, so what is too long even in small letters takes narrow ones, and then ends in dots.
    Text& title = Get<Text>("Image (2)/Text");
    title.SetText(name);
    // Starts again from the title font each time, because an earlier long name may have left the
    // narrow one. The loop ends at the first font in which the name fits.
    for (const FONT font : {FONT::Title, FONT::Text}) {
        TextStyle style = title.Style();
        style.Font = font;
        title.SetStyle(style);
        if (!title.IsCutOff()) break;
    }
    ShowExcerpt(title, name);
    SetText("LabelLevel", ToText(level));
    Child("Hp_Bar").SetActive(isUnit);
    Child("Morale_Bar").SetActive(isUnit);
    Child("HealthBar").SetActive(!isUnit);
}

void NodeFace::ShowExp(int level, int exp, bool isUnit, const std::string& income) {
    // At the highest level there is no next threshold to measure against.
    if (level >= CurrentSetting().AdvanceSet.MaxLevel) return ShowNoExp();

    // Thresholds are totals, while the label counts within the level. With thresholds of 100 and
    // 250, 160 experience and an income of "+5", it reads "60+5/150" and the bar is filled to 0.4.
    const int low = ConfigGame::Instance().GetUnitExpRequireForLevelAll(level, isUnit);
    const int span = ConfigGame::Instance().GetUnitExpRequireForLevelAll(level + 1, isUnit) - low;
    SetText("LabelExp", Format("{0}{1}/{2}", exp - low, income, span));
    // Two equal thresholds would divide by zero, so the bar is then simply full.
    Get<Image>("ExpBar/Fill").SetFill(span > 0 ? static_cast<float>(exp - low) / static_cast<float>(span) : 1);
}

void NodeFace::ShowNoExp() {
    SetText("LabelExp", "");
    Get<Image>("ExpBar/Fill").SetFill(1);
}
