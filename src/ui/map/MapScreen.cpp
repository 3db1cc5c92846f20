#include "ui/map/MapScreen.h"

#include "core/ManagerAudio.h"
#include "engine/Tween.h"
#include "engine/base/Format.h"
#include "engine/draw/Pictures.h"
#include "engine/figures/Figure.h"
#include "engine/scene/Stage.h"
#include "engine/widgets/Image.h"
#include "game/MyGameManager.h"
#include "map/ConfigMap.h"
#include "map/MapGame.h"
#include "objects/BaseCity.h"
#include "objects/BaseElement.h"
#include "objects/BaseUnit.h"
#include "objects/ConfigCity.h"
#include "objects/Lists.h"
#include "spells/SpellEffects.h"
#include "spells/framework/Push.h"
#include "ui/map/BaseControlInput.h"
#include "ui/map/GameManagerCamera.h"
#include "ui/map/GameManagerInfoDisplay.h"
#include "ui/map/GameManagerLabel.h"
#include "ui/map/MapObjectView.h"
#include "ui/map/Overlays.h"
#include "ui/map/TerrainView.h"

namespace {

constexpr float PREDICT_ABOVE = 58;      // over the target's head, and below the bars of the next row
constexpr float TILE_CHANGE_BELOW = 20;  // the middle of its cell, and above a castle's bar
constexpr float FORECAST_DEPTH = ConfigMap::ZORDER_ANIMATION;  // in front of the bars
constexpr float CASTLE_MARK_SCALE = 1.25f;
constexpr float SAME_PLACE = 10;

// In a game a tap selects or orders, and a resting mouse asks for a forecast.
class GameControlInput final : public BaseControlInput {
public:
    GameControlInput(Node& node, const MapScreen& screen, GameManagerInfoDisplay& infoDisplay)
        : BaseControlInput(node, screen.CameraManager()), m_Screen(screen), m_InfoDisplay(infoDisplay) {}

private:
    void OnSelectAction(Vector2 position, TOUCH_BUTTON_TYPE button) override {
        CurrentGame().Stage.OnSelectTile(m_Screen.CellAt(position), button);
    }
    void OnTouchOverInfoAction(float dt, Vector2 position) override {
        m_InfoDisplay.OnTouchOver(dt, m_Screen.CellAt(position), position);
    }
    void OnTouchOverEnd() override { m_InfoDisplay.CleanInfo(); }

    const MapScreen& m_Screen;
    GameManagerInfoDisplay& m_InfoDisplay;
};

class Guards final : public Component {
public:
    Guards(Node& node, const MapScreen& screen) : Component(node), m_Screen(screen) { EnableUpdate(); }

    void OnUpdate(float) override { m_Screen.ArrangeGuards(); }

private:
    const MapScreen& m_Screen;
};

Vector2 MiddleOf(RowCol cell) { return CurrentMap().GetTilePosition(cell).XY(); }

Vector3 StandOn(RowCol cell, float depth) { return CurrentMap().GetStandPosition(cell) + Vector3{.z = depth}; }

float RevealTime() { return MapGameVision::MOVE_TIME * RandomLook(0.8f, 1.2f); }

}  // namespace

MapScreen::MapScreen()
    : m_Holder(Node::Create("MapHolder")),
      m_Marks(Node::Create("Marks", &m_Holder)),
      m_Camera(Stage::Instance().ActiveScene().Child("Main Camera Play").Add<GameManagerCamera>()),
      m_Labels(Node::Create("Labels", &m_Holder).Add<GameManagerLabel>()),
      m_InfoDisplay(m_Holder.Add<GameManagerInfoDisplay>()) {
    m_Holder.Add<GameControlInput>(*this, m_InfoDisplay);
    m_Holder.Add<Guards>(*this);
    MapScreen::BuildMap(CurrentMap());
}

std::optional<RowCol> MapScreen::CellAt(Vector2 pixel) const {
    return m_Terrain ? m_Terrain->CellAt(m_Camera.ToWorld(pixel)) : std::nullopt;
}

Vector2 MapScreen::ScreenPositionOf(RowCol cell) const { return m_Camera.ToScreen(MiddleOf(cell)); }

// ---- Camera ----

void MapScreen::SetToMapPosition(RowCol cell) { m_Camera.JumpTo(MiddleOf(cell)); }

void MapScreen::MoveToMapPosition(RowCol cell, std::function<void()> done) {
    m_Camera.GlideTo(MiddleOf(cell), std::move(done));
}

void MapScreen::ResetCamera() { m_Camera.JumpTo({}); }

void MapScreen::SetCameraBounds(const CameraBounds& bounds) {
    m_Camera.SetMapSize(MiddleOf(bounds.LowerLeft), MiddleOf(bounds.UpperRight));
}

// ---- The ground ----

void MapScreen::BuildMap(const MapGame& map) {
    m_Terrain = &Node::Create("Terrain", &m_Holder).Add<TerrainView>(map.MapSize());
    for (const RowCol cell : CellsOf(map.MapSize())) UpdateTile(map.GetTileInRowCol(cell));
    for (const auto& [castle, area] : map.CastleArea().Areas()) {
        if (map.HasTile(castle)) m_Terrain->SetCastle(castle, true);
        for (const MapGameCastleArea::BorderPiece& piece : area.Border) m_Terrain->AddBorder(piece);
        if (const BaseCity* city = map.GetCityInRowCol(castle)) TintCastleArea(castle, city->DataVariable().Color);
    }
    // Without fog they were shown as they were placed, which may have been before there was a screen.
    for (const BaseCity* city : map.AllCity()) ShowObject(*city, city->IsShown());
    SetCameraBounds(map.Vision().GetCameraBounds());
}

void MapScreen::RemoveMap() {
    ClearMarks();
    m_Labels.CleanAllLabel();
    if (m_Terrain) std::exchange(m_Terrain, nullptr)->GetNode().Destroy();
}

// A queued change of fog may still name a tile of the map before this one.
void MapScreen::UpdateTile(const BaseTile& tile) {
    if (m_Terrain && CurrentMap().HasTile(tile.GetRowCol()) && CurrentMap().IsOnMap(tile))
        m_Terrain->SetTile(tile.GetRowCol(), tile.DataVariable(), tile.Fog());
}

void MapScreen::PlayReveal(const FogChange& change) {
    if (!CurrentMap().HasTile(change.Cell)) return;
    m_Terrain->Reveal(change.Cell, RevealTime());

    std::vector<const BaseMapObject*> objects{change.City, change.Unit};
    objects.insert(objects.end(), change.Elements.begin(), change.Elements.end());
    for (const BaseMapObject* object : objects)
        if (MapObjectView* view = FindView(object)) view->Drop(RevealTime());
}

void MapScreen::TintCastleArea(RowCol castle, PLAYER_COLOR color) {
    if (const std::vector<RowCol>* cells = CurrentMap().CastleArea().GetCastleAreaList(castle))
        for (const RowCol cell : *cells) m_Terrain->TintBorders(cell, ConfigGame::DIC_PLAYER_COLOR[color]);
}

// ---- Marks ----

void MapScreen::ShowHighLight(RowCol cell, MAP_HIGHLIGHT_COLOR color) {
    m_Terrain->SetHighLight(cell, color);
    // A castle covers its cell, so it has a larger mark around it.
    const BaseCity* city = CurrentMap().GetCityInRowCol(cell);
    if (!city || !city->IsShown() || !ConfigCity::IsCastle(city->Info().CityType)) return;
    const std::string name = Format("CastleMark{0}", city->Id());
    if (Node* before = m_Marks.Find(name)) before->Destroy();
    Node& mark = Node::Create(name, &m_Marks);
    mark.SetLocalPosition(StandOn(cell, ConfigMap::ZORDER_HIGHLIGHT));
    mark.SetScale(CASTLE_MARK_SCALE);
    mark.Add<Image>(Pictures::Instance().Find("Tile/highlight", "Tile_HighLight_" + EnumName(color)),
                    IMAGE_FIT::Native);
}

void MapScreen::ShowPredictBar(const BaseMapObject& producer, const BaseMapObject& consumer,
                               const std::vector<ActionResult>& results, SPELL_RESULT_TYPE type) {
    const Vector3 place = StandOn(consumer.GetRowCol(), FORECAST_DEPTH) + Vector3{.y = PREDICT_ABOVE};
    CreateView<PredictBar>(m_Marks, place).SetData(producer, consumer, results, type);
}

void MapScreen::ShowTileChange(RowCol cell, const TileChangeValues& values) {
    const Vector3 place = StandOn(cell, FORECAST_DEPTH) + Vector3{.y = -TILE_CHANGE_BELOW};
    CreateView<TileChange>(m_Marks, place, values);
}

void MapScreen::SetInfoDamageList(const BaseUnit& unit, SPELL_ACTIVE spell, const std::vector<RowCol>& cells) {
    m_InfoDisplay.SetInfoDamageList(unit, spell, cells);
}

void MapScreen::ClearMarks() {
    if (m_Terrain) m_Terrain->ClearHighLights();
    m_Marks.DestroyChildren();
    m_InfoDisplay.CleanInfoDamageList();
}

// ---- Objects ----

template <class T>
T& MapScreen::ViewOf(const BaseMapObject& object) {
    MapObjectView*& view = m_Views[&object];
    if (!view) view = &MakeView(object);
    return static_cast<T&>(*view);
}

MapObjectView& MapScreen::MakeView(const BaseMapObject& object) {
    Node& node = Node::Create("Map_Object", &m_Holder);
    node.SetLocalPosition(object.GetDisplayPosition());
    if (const BaseUnit* unit = object.AsUnit()) return node.Add<UnitView>(*unit);
    if (const BaseCity* city = object.AsCity()) return node.Add<CityView>(*city);
    if (const BaseElement* element = object.AsElement()) return node.Add<ElementView>(*element);
    return node.Add<MapObjectView>();
}

MapObjectView* MapScreen::FindView(const BaseMapObject* object) const {
    const auto found = m_Views.find(object);
    return found == m_Views.end() ? nullptr : found->second;
}

void MapScreen::ShowObject(const BaseMapObject& object, bool show) {
    if (show || FindView(&object)) ViewOf(object).GetNode().SetActive(show);
}

// The rules move or bury a unit at once and its figure later, so this goes by what is seen.
void MapScreen::ArrangeGuards() const {
    if (!m_Terrain) return;
    const auto place = [](const MapObjectView& view) { return view.GetNode().LocalPosition().XY(); };
    std::vector<const MapObjectView*> crowded;
    for (const auto& [object, view] : m_Views) {
        if (!object->AsUnit() || !view->IsSeen()) continue;
        const MapObjectView* city = FindView(CurrentMap().GetCityInRowCol(object->GetRowCol()));
        if (city && city->IsSeen() && (place(*view) - place(*city)).Length() < SAME_PLACE)
            crowded.insert(crowded.end(), {view, city});
    }
    for (const auto& [object, view] : m_Views) {
        const bool isCrowded = ListContains(crowded, view);
        view->StandAside(isCrowded);
        if (view->Bar) view->Bar->Arrange(object->GetRowCol().Row, isCrowded && object->AsCity());
    }
}

void MapScreen::PlaceObject(const BaseMapObject& object, Vector3 position) { ViewOf(object).Place(position); }

void MapScreen::SetObjectZorder(const BaseMapObject& object, int z) {
    ViewOf(object).GetNode().SetZorder(static_cast<float>(z));
}

void MapScreen::RemoveObject(const BaseMapObject& object) {
    if (const auto entry = m_Views.extract(&object)) entry.mapped()->GetNode().Destroy();
}

void MapScreen::BounceObject(const BaseMapObject& object) { ViewOf(object).Bounce(); }

void MapScreen::ShowUpgradeArrow(const BaseMapObject& object, bool show) { ViewOf(object).ShowUpgradeArrow(show); }

void MapScreen::ShowStateBar(const BaseMapObject& object, bool show) {
    if (StateBar* bar = ViewOf(object).Bar) bar->SetActive(show);
}

void MapScreen::SetStateBar(const BaseMapObject& object, Gauge health, std::optional<Gauge> morale,
                            BATTLE_STATE state) {
    StateBar* bar = ViewOf(object).Bar;
    if (!bar) return;
    bar->SetHp(health);
    if (morale) bar->SetMorale(*morale);
    bar->SetBattleState(state);
}

float MapScreen::GetAnimationTime(const BaseMapObject& object, std::string_view name) {
    return ViewOf(object).GetAnimationTime(name);
}

// ---- Units ----

void MapScreen::SetBuffIcons(const BaseUnit& unit, const std::vector<BUFF_EFFECT>& effects) {
    ViewOf(unit).Bar->SetListBuff(effects);
}

void MapScreen::ShowFigure(const BaseUnit& unit, MAIN_IMAGE_COLOR tint, bool isInvisible) {
    ViewOf<UnitView>(unit).ShowFigure(tint, isInvisible);
}

void MapScreen::HideFigure(const BaseUnit& unit) { ViewOf<UnitView>(unit).HideFigure(); }

void MapScreen::RebuildFigure(const BaseUnit& unit) { ViewOf<UnitView>(unit).BuildFigure(unit); }

void MapScreen::SetFigureScale(const BaseUnit& unit, float scale) { ViewOf(unit).SetScale(scale); }

void MapScreen::SetFigureFacing(const BaseUnit& unit, LEFT_RIGHT side) { ViewOf<UnitView>(unit).SetFacing(side); }

void MapScreen::PlayFigure(const BaseUnit& unit, UNIT_ANIMATION animation, std::string_view name) {
    ViewOf<UnitView>(unit).Play(animation, name);
}

void MapScreen::SlideFigure(const BaseUnit& unit, RowCol to, float seconds) {
    SetObjectZorder(unit, ConfigMap::ZORDER_SELECT);
    ViewOf(unit).Slide().MoveTo(StandOn(to, 0).XY(), seconds, EASE::Linear);
}

void MapScreen::PushFigure(const PushMovePosition& move, const BaseUnit* struck) {
    MapObjectView* pushed = FindView(move.Target);
    if (!pushed) return;
    const Vector3 rest = StandOn(move.Position, ConfigMap::ZORDER_UNIT);
    const float flight = static_cast<float>(move.Distance) * PUSH_TIME;
    const Vector2 overrun = move.PositionHit ? (MiddleOf(*move.PositionHit) - MiddleOf(move.Position)) / 2 : Vector2{};

    pushed->GetNode().SetZorder(ConfigMap::ZORDER_SELECT);
    Tween& slide = pushed->Slide();
    if (move.Distance > 0)
        slide.MoveTo(rest.XY() + overrun, flight, EASE::OutExpo);
    else
        slide.MoveTo(rest.XY() + overrun, PUSH_HIT_TIME, EASE::Linear);
    if (move.PositionHit) {
        slide.Call([] { ManagerAudio::Instance().PlaySound("Common/Sound_Common_PushHit"); })
            .MoveTo(rest.XY(), PUSH_HIT_TIME, EASE::OutSine);
    }
    slide.Call([pushed, rest] { pushed->GetNode().SetLocalPosition(rest); });

    if (MapObjectView* obstacle = FindView(struck)) {
        const Vector2 stand = StandOn(*move.PositionHit, 0).XY();
        obstacle->Slide()
            .Wait(flight + PUSH_HIT_TIME / 2)
            .MoveTo(stand + overrun / 3, PUSH_HIT_TIME / 2, EASE::Linear)
            .MoveTo(stand, PUSH_HIT_TIME / 2, EASE::OutSine);
    }
}

// ---- Cities and elements ----

void MapScreen::UpdateCityImage(const BaseCity& city) { ViewOf<CityView>(city).UpdateImage(city); }

void MapScreen::SetCityInMist(const BaseCity& city, bool inMist) { ViewOf<CityView>(city).SetInMist(city, inMist); }

// `done` goes by the clock, because a figure that is hidden or removed on the way never ends its animation.
void MapScreen::PlayElementStart(const BaseElement& element, std::function<void()> done) {
    CurrentGame().After(ViewOf<ElementView>(element).PlayStart(), std::move(done));
}

void MapScreen::PlayElementNormal(const BaseElement& element) { ViewOf<ElementView>(element).PlayNormal(); }

void MapScreen::PlayElementRemove(const BaseElement& element, std::function<void()> done) {
    CurrentGame().After(ViewOf<ElementView>(element).PlayRemove(), std::move(done));
}

// ---- Effects and labels ----

void MapScreen::PlaySpellEffect(RowCol cell, const SpellAnimationSkeleton& effect) {
    Node& node = Node::Create(effect.Name, &m_Holder);
    node.SetLocalPosition(StandOn(cell, -1) + effect.Pos.value_or(Vector3{}));
    node.SetScale(effect.Scale.value_or(1));
    node.Add<Figure>(Format("Skeleton/{0}/{1}_SkeletonData", effect.Path, effect.Name))
        .Play(0, effect.Action, false, [&node] { node.Destroy(); });
}

// The rules may have moved a unit on while its figure is still taking the blow.
Vector2 MapScreen::ShownPlaceOf(const BaseMapObject& object) const {
    const MapObjectView* view = FindView(&object);
    return view && view->GetNode().IsActive() ? view->GetNode().LocalPosition().XY() : MiddleOf(object.GetRowCol());
}

void MapScreen::AddDamageLabel(int value, const BaseMapObject& object, bool isCrit) {
    m_Labels.AddDamageLabel(value, object.Id(), ShownPlaceOf(object), isCrit);
}

void MapScreen::AddExpLabel(int value, const BaseMapObject& object) {
    m_Labels.AddExpLabel(value, object.Id(), ShownPlaceOf(object));
}
