#include "ui/map/MapObjectView.h"

#include "core/HelperWord.h"
#include "engine/Scheduler.h"
#include "engine/Tween.h"
#include "engine/base/Format.h"
#include "engine/base/Random.h"
#include "engine/draw/Pictures.h"
#include "engine/figures/Figure.h"
#include "engine/widgets/Image.h"
#include "map/MapGame.h"
#include "objects/BaseCity.h"
#include "objects/BaseElement.h"
#include "objects/BaseUnit.h"
#include "objects/ConfigCity.h"
#include "objects/ConfigElement.h"
#include "objects/ConfigUnit.h"
#include "ui/map/Overlays.h"

namespace {

constexpr Rect LARGEST_OBJECT{{-500, -300}, {500, 700}};
constexpr float FIGURE_BELOW = 40;
constexpr float ASIDE_TIME = 0.15f;
constexpr float FALL_TIME = 0.36f, PASS_TIME = 0.12f;  // together as long as the dead are shown
constexpr Vector2 UNIT_ASIDE{18, -4}, CITY_ASIDE{-16, 10};
constexpr float UNIT_SCALE_ASIDE = 0.86f;
constexpr float ARROW_RISE = 20;
constexpr float ARROW_TIME = 1.5f;
constexpr float MOST_ELEMENT_WAIT = 0.5f;
constexpr float POSE_FRAMES_A_SECOND = 30;

// Wholly grey, a unit whose turn is over would pass for a neutral one.
ColorMatrix HalfGray() {
    ColorMatrix colors = ConfigUnit::DIC_MAIN_IMAGE_COLOR[MAIN_IMAGE_COLOR::Gray];
    for (size_t row = 0; row < 3; ++row) {
        for (float& share : colors[row]) share *= 0.35f;
        colors[row][row] += 0.55f;
    }
    return colors;
}

bool IsFire(ELEMENT_TYPE type) { return type >= ELEMENT_TYPE::Fire_1 && type <= ELEMENT_TYPE::Fire_4; }

}  // namespace

float RandomLook(float low, float high) {
    static Random random(1);
    return random.Range(low, high);
}

// ---- MapObjectView ----

MapObjectView::MapObjectView(Node& node) : MapObjectView(node, {}, 1) {}

MapObjectView::MapObjectView(Node& node, Vector2 aside, float scaleAside)
    : Component(node),
      m_Body(Node::Create("Body", &node)),
      m_Stand(Node::Create("Stand", &m_Body)),
      m_MainImage(Node::Create("MainImage", &m_Stand)),
      m_Aside(aside),
      m_ScaleAside(scaleAside) {
    node.Extent = LARGEST_OBJECT;
    node.SetActive(false);
}

void MapObjectView::Place(Vector3 position) {
    Tweens::Instance().Stop(GetNode());
    const float barDepth = Bar ? Bar->GetNode().WorldPosition().z : 0;
    GetNode().SetLocalPosition(position);
    if (Bar) Bar->GetNode().SetZorder(barDepth);  // or a figure in front would hide it until the next frame
}

Tween& MapObjectView::Slide() {
    Tweens::Instance().Stop(GetNode());
    return Tween::On(GetNode());
}

void MapObjectView::Drop(float seconds) {
    Tweens::Instance().Stop(m_Body);
    m_Body.SetLocalPosition({.y = MapGameVision::MOVE_DISTANCE_DOWN});
    Tween::On(m_Body).MoveTo({}, seconds, EASE::OutBack);
}

void MapObjectView::Bounce() {
    Tweens::Instance().Stop(m_MainImage);
    Tween::On(m_MainImage)
        .ScaleTo(1.15f * m_BaseScale, 0.08f)
        .ScaleTo(0.8f * m_BaseScale, 0.09f)
        .ScaleTo(m_BaseScale, 0.12f);
}

void MapObjectView::SetScale(float scale) {
    Tweens::Instance().Stop(m_MainImage);
    m_BaseScale = scale;
    m_MainImage.SetScale(scale);
}

void MapObjectView::StandAside(bool aside) {
    if (std::exchange(m_IsAside, aside) == aside) return;
    Tweens::Instance().Stop(m_Stand);
    Tween::On(m_Stand)
        .MoveTo(aside ? m_Aside : Vector2{}, ASIDE_TIME, EASE::OutSine)
        .Join()
        .ScaleTo(aside ? m_ScaleAside : 1, ASIDE_TIME);
}

void MapObjectView::ShowUpgradeArrow(bool show) {
    Node* shown = m_ImageUpgrade.Get();
    if (shown && !show) shown->Destroy();
    if (shown || !show) return;

    Node& arrow = Node::Create("ImageUpgrade", &m_Body);
    arrow.Add<Image>(Pictures::Instance().Find("Game/Game", "icon_shengjijiantou"), IMAGE_FIT::Native);
    const auto rise = [&arrow](float progress) {
        arrow.SetLocalPosition({0, ARROW_RISE * progress, -10});
        arrow.Alpha = 1 - progress * progress;
    };
    rise(0);
    Tween::On(arrow).Progress(rise, ARROW_TIME, EASE::Linear).Loop();
    m_ImageUpgrade = arrow;
}

// ---- UnitView ----

UnitView::UnitView(Node& node, const BaseUnit& unit) : MapObjectView(node, UNIT_ASIDE, UNIT_SCALE_ASIDE) {
    BuildFigure(unit);
    Bar = &CreateView<StateBar>(m_Body, true);
    Bar->SetOwner(unit.DataVariable().Color);
    AddName(unit.Info().UnitType);
}

UnitView::UnitView(Node& node, const UnitDataMapCreate& unit) : MapObjectView(node, UNIT_ASIDE, UNIT_SCALE_ASIDE) {
    BuildFigure(unit.UnitType, unit.Color, ConfigUnit::Instance().GetUnitConstantData(unit.UnitType).Scale);
    AddName(unit.UnitType);
}

void UnitView::AddName(const std::string& unitType) {
    if (ConfigUnit::Instance().GetUnitConstantData(unitType).NeedDisplayName)
        m_Name = &CreateView<NameNode>(m_Body, HelperWord::GetNameUnit(unitType));
}

void UnitView::BuildFigure(const BaseUnit& unit) {
    BuildFigure(unit.Info().UnitType, unit.DataVariable().Color, unit.BaseScale());
    if (Bar) Bar->SetOwner(unit.DataVariable().Color);
}

void UnitView::BuildFigure(const std::string& unitType, PLAYER_COLOR color, float scale) {
    m_MainImage.DestroyChildren();
    m_MainImage.SetLocalPosition({.y = -FIGURE_BELOW});
    m_Figure = &Node::Create("Figure", &m_MainImage).Add<Figure>(ConfigUnit::Instance().GetImagePath(unitType, color));
    SetScale(scale);

    m_Figure->Play(0, "stand", true);
    m_Figure->Advance(RandomLook(0, m_Figure->GetDuration("stand")));  // an army does not breathe in step
    m_EndsStanding = true;
}

void UnitView::ShowFigure(MAIN_IMAGE_COLOR tint, bool isInvisible) {
    m_MainImage.SetActive(true);
    if (m_Name) m_Name->SetActive(true);
    const bool isSpent = tint == MAIN_IMAGE_COLOR::Gray;
    m_Figure->SetColorMatrix(isSpent ? HalfGray() : ConfigUnit::DIC_MAIN_IMAGE_COLOR[tint]);
    m_Figure->Tint = isInvisible ? Color{0.5f, 0.5f, 0.5f, 0.5f} : Painter::PLAIN;
}

void UnitView::HideFigure() {
    m_MainImage.SetActive(false);
    m_EndsStanding = false;  // what it was doing is held until it is shown again
    if (m_Name) m_Name->SetActive(false);
}

void UnitView::SetFacing(LEFT_RIGHT side) { m_Figure->IsMirrored = side == LEFT_RIGHT::Right; }

void UnitView::Play(UNIT_ANIMATION animation, std::string_view name) {
    // Every refresh of a unit asks for its idle loop. Starting it anew would make it jump, and cut short a blow or
    // flinch that ends in it.
    const bool isStand = animation == UNIT_ANIMATION::Stand;
    const bool isRun = animation == UNIT_ANIMATION::Run;
    const bool endsStanding = !isRun && animation != UNIT_ANIMATION::Death;
    if (std::exchange(m_EndsStanding, endsStanding) && isStand) return;

    m_Figure->Play(0, name, isStand || isRun);
    if (endsStanding && !isStand) m_Figure->Queue(0, "stand", true);
    if (animation == UNIT_ANIMATION::Death) PassAway();
}

// The bars go first, or their zeros would lie on the fallen figure. A late result may switch them on again.
void UnitView::PassAway() {
    Bar->GetNode().Alpha = 0;
    Tween::On(m_Body).Wait(FALL_TIME).FadeTo(0, PASS_TIME);
}

float UnitView::GetAnimationTime(std::string_view name) const { return m_Figure->GetDuration(name); }

// ---- CityView ----

CityView::CityView(Node& node, const BaseCity& city)
    : MapObjectView(node, CITY_ASIDE, 1), m_Image(m_MainImage.Add<Image>(nullptr, IMAGE_FIT::Native)) {
    UpdateImage(city);
    if (city.Info().IsHealth) Bar = &CreateView<StateBar>(m_Body, false);
    if (Bar) Bar->SetOwner(city.DataVariable().Color);
}

CityView::CityView(Node& node, const CityDataMapCreate& city)
    : MapObjectView(node, CITY_ASIDE, 1), m_Image(m_MainImage.Add<Image>(nullptr, IMAGE_FIT::Native)) {
    Show(city);
}

void CityView::UpdateImage(const BaseCity& city) {
    Show(city.DataVariable());
    if (Bar) Bar->SetOwner(city.DataVariable().Color);
}

void CityView::Show(const auto& city) {
    const ConfigCity& config = ConfigCity::Instance();
    m_Image.SetSprite(config.GetImagePath(city.CityType),
                      Format("{0}_{1}", config.GetImageName(city.CityType, city.Race), static_cast<int>(city.Color)));

    if (m_Name) m_Name->SetActive(city.NeedDisplayName);
    if (!city.NeedDisplayName) return;
    const std::string name = city.Name.empty() ? HelperWord::GetNameCity(city.CityType) : city.Name;
    if (m_Name)
        m_Name->SetData(name);
    else
        m_Name = &CreateView<NameNode>(m_Body, name);
}

void CityView::SetInMist(const BaseCity& city, bool inMist) {
    const bool isOnWater = HelperTile::IsWaterTile(MapGame::Current().GetTileType(city.GetRowCol()));
    m_Image.Filter = !inMist ? FILTER::None : isOnWater ? FILTER::MapYellowWater : FILTER::MapYellow;
}

// ---- ElementView ----

ElementView::ElementView(Node& node, const BaseElement& element)
    : MapObjectView(node),
      m_Row(ConfigElement::Instance().GetElementConstantData(element.Info().ElementType)),
      m_Figure(m_MainImage.Add<Figure>(ConfigElement::Instance().GetImagePath(m_Row.ElementType))) {}

float ElementView::PlayStart() {
    m_Figure.Play(0, m_Row.AnimationStart, false);
    const float wait = IsFire(m_Row.ElementType) ? RandomLook(0, MOST_ELEMENT_WAIT) : 0;
    if (wait > 0) {
        m_MainImage.SetActive(false);  // which also holds its animation
        Scheduler::Instance().AwaitForSeconds(this, wait, [this] { m_MainImage.SetActive(true); });
    }
    return wait + m_Figure.GetDuration(m_Row.AnimationStart);
}

float ElementView::PlayRemove() {
    m_Figure.Play(0, m_Row.AnimationRemove, false);
    return m_Figure.GetDuration(m_Row.AnimationRemove);
}

void ElementView::PlayNormal() {
    if (m_Row.AnimationLoop.empty())
        return m_Figure.Pose(m_Row.PoseName, static_cast<float>(m_Row.PoseValue) / POSE_FRAMES_A_SECOND);
    if (std::exchange(m_IsLooping, true)) return;
    m_Figure.Play(1, m_Row.AnimationLoop, true);
    m_Figure.Advance(RandomLook(0, MOST_ELEMENT_WAIT));
}

float ElementView::GetAnimationTime(std::string_view name) const { return m_Figure.GetDuration(name); }
