#include "ui/map/Overlays.h"

#include <algorithm>
#include <cmath>

#include "core/ConfigGame.h"
#include "core/HelperWord.h"
#include "engine/Tween.h"
#include "engine/base/Format.h"
#include "engine/draw/Pictures.h"
#include "engine/templates/Templates.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Text.h"
#include "game/ActionResult.h"
#include "game/MyGameManager.h"
#include "map/ConfigMap.h"
#include "map/MapGameHighLight.h"
#include "objects/BaseMapObject.h"
#include "spells/SpellTypes.h"
#include "ui/common/Excerpt.h"
#include "ui/play/PlayPictures.h"

namespace {

// In front of all figures, and of the flames in which the unit stands: they would hide its health.
constexpr float BAR_DEPTH = ConfigMap::ZORDER_SELECT - 1;
constexpr Vector3 BAR_PLACE{0, -40}, PLACE_BELOW_GUARD{0, -66};
constexpr float BUFF_INTERVAL = 15;
constexpr float LOW_HEALTH = 0.5f;
constexpr float GAUGE_TIME = 0.3f;
constexpr float WIDEST_CHANGE = 110;  // clear of the neighbours' labels
constexpr int NAME_WIDTH = 40;        // of any name that the editor has room for

// How many intervals the item lies from the middle of its row.
float FromMiddle(size_t index, size_t count) { return static_cast<float>(index) - static_cast<float>(count - 1) / 2; }

std::string Signed(int value) { return (value > 0 ? "+" : "") + std::to_string(value); }

Color GoodOrBad(int value) { return value > 0 ? Palette::BETTER : Palette::WORSE; }

}  // namespace

BaseGameViewObject::BaseGameViewObject(const std::string& name, Node& parent, Vector3 position)
    : View(Templates::Instance().Instantiate("Game/" + name, &parent)) {
    GetNode().SetLocalPosition(position);
}

// ---- StateBar ----

StateBar::StateBar(Node& parent, bool hasMorale) : BaseGameViewObject("StateBar", parent, BAR_PLACE) {
    Child("MoraleBar").SetActive(hasMorale);
    if (hasMorale) return;
    for (const char* part : {"HealthBar", "Owner"}) Child(part).SetLocalPosition({});
    Child("Owner").SetSize({70, 21});
}

void StateBar::Arrange(int row, bool isBelowGuard) {
    GetNode().SetLocalPosition(isBelowGuard ? PLACE_BELOW_GUARD : BAR_PLACE);
    GetNode().SetZorder(BAR_DEPTH - static_cast<float>(row));
}

void StateBar::SetOwner(PLAYER_COLOR color) { Get<Image>("Owner").Tint = ConfigGame::DIC_PLAYER_COLOR[color]; }

void StateBar::SetHp(Gauge health) {
    ShowGauge(Child("HealthBar"), health, m_Health);
    const bool isLow = static_cast<float>(health.Current) < LOW_HEALTH * static_cast<float>(health.Max);
    Get<Image>("HealthBar/Fill").Tint = isLow ? Palette::LOW : Palette::HEALTH;
}

void StateBar::SetMorale(Gauge morale) { ShowGauge(Child("MoraleBar"), morale, m_Morale); }

void StateBar::ShowGauge(Node& bar, Gauge gauge, std::optional<Gauge>& shown) {
    const std::optional<Gauge> last = std::exchange(shown, gauge);
    if (last == gauge) return;
    bar.Get<Text>("Text").SetText(std::to_string(gauge.Current));

    Image& fill = bar.Get<Image>("Fill");
    Tweens::Instance().Stop(fill.GetNode());
    const float from = fill.Fill();
    fill.SetFill(gauge.Current, gauge.Max);
    if (!last) return;
    Tween::On(fill.GetNode())
        .Progress([&fill, from, to = fill.Fill()](float share) { fill.SetFill(std::lerp(from, to, share)); },
                  GAUGE_TIME);
    fill.SetFill(from);
}

// What changes out of sight is not to run when the bar comes back.
void StateBar::OnDisable() { m_Health = m_Morale = {}; }

void StateBar::SetListBuff(const std::vector<BUFF_EFFECT>& effects) {
    if (effects == m_ListBuff) return;
    m_ListBuff = effects;

    Node& panel = Child("BuffPanel");
    panel.DestroyChildren();
    for (size_t i = 0; i < effects.size(); ++i) {
        Node& icon = Node::Create("BuffEffect", &panel);
        icon.Add<Image>(Pictures::Instance().Find("Buff/Buff", "Icon_BuffEffect_" + EnumName(effects[i])),
                        IMAGE_FIT::Native);
        icon.SetLocalPosition({.x = std::trunc(FromMiddle(i, effects.size()) * BUFF_INTERVAL)});
    }
}

void StateBar::SetBattleState(BATTLE_STATE state) {
    const Sprite* icon = GetBattleStateIcon(state);
    Child("ImageBattle").SetActive(icon != nullptr);
    Get<Image>("ImageBattle").SetSprite(icon);
}

// ---- NameNode ----

NameNode::NameNode(Node& parent, std::string_view name) : BaseGameViewObject("NameNode", parent, {.z = -10}) {
    SetData(name);
}

void NameNode::SetData(std::string_view name) {
    const std::string shown = Excerpt(name, NAME_WIDTH);
    SetText("Text1", shown);
    SetText("Text2", shown);
}

// ---- PredictBar ----

void PredictBar::SetData(const BaseMapObject& producer, const BaseMapObject& consumer,
                         const std::vector<ActionResult>& results, SPELL_RESULT_TYPE type) {
    const bool hasBlow = ShowSlot(0, consumer, results, type);
    const bool hasCounter = ShowSlot(1, producer, results, type);
    SetActive(hasBlow || hasCounter);
}

bool PredictBar::ShowSlot(size_t slot, const BaseMapObject& object, const std::vector<ActionResult>& results,
                          SPELL_RESULT_TYPE type) {
    if (slot >= results.size()) return false;
    const std::vector<ActionResultHealth>& changes = results[slot].ListHealth;
    const auto found = std::ranges::find(changes, &object, &ActionResultHealth::Object);
    if (found == changes.end()) return false;

    Node &icon = Child(Format("Bar{0}", slot + 1)), &number = Child(Format("Text{0}", slot + 1));
    const PLAYER_COLOR color = CurrentGame().Player.GetColorForPlayerIndex(object.PlayerIndex());
    icon.Get<Image>().SetSprite("Game/Game", Format("Image_Predict_{0}_{1}", EnumName(type), static_cast<int>(color)));
    number.Get<Text>().SetText(Signed(found->Health.Change));
    if (found->Health.Change > 0) number.Get<Text>().Tint = Palette::BETTER;
    icon.SetActive(true);
    number.SetActive(true);
    return true;
}

// ---- TileChange ----

TileChange::TileChange(Node& parent, Vector3 position, const TileChangeValues& values)
    : BaseGameViewObject("TileChange", parent, position) {
    const auto show = [this](int slot, const std::string& words, Color tint) {
        Child(Format("Obj{0}", slot)).SetActive(true);
        Node& number = Child(Format("Text{0}", slot));
        number.SetActive(true);
        number.Get<Text>().SetText(words);
        number.Get<Text>().Tint = tint;
    };
    const auto percent = [](int value) { return Signed(value) + Word("COMMON_PERCENT"); };
    if (values.Damage != 0) show(1, percent(values.Damage), GoodOrBad(values.Damage));
    if (values.Protection != 0) show(2, percent(values.Protection), GoodOrBad(values.Protection));
    if (values.Regeneration != 0) show(3, Signed(values.Regeneration), GoodOrBad(values.Regeneration));
    show(4, "-" + HelperWord::GetNumber(values.MoveCost), Palette::MARK);
    Child("Strip").SetActive(values.Damage != 0 || values.Protection != 0 || values.Regeneration != 0);
    GetNode().SetScale(std::min(1.f, WIDEST_CHANGE / GetNode().Size().x));
}
