#include <algorithm>

#include "core/HelperWord.h"
#include "core/ManagerInput.h"
#include "core/ManagerTexture.h"
#include "core/ManagerUI.h"
#include "engine/Window.h"
#include "engine/figures/Figure.h"
#include "engine/scene/Stage.h"
#include "engine/widgets/Image.h"
#include "game/MyGameManager.h"
#include "map/HelperMap.h"
#include "map/MapGame.h"
#include "objects/ConfigUnit.h"
#include "objects/HelperUnit.h"
#include "objects/Lists.h"
#include "spells/ManagerSpellMagic.h"
#include "ui/common/PlaceBox.h"
#include "ui/map/GameManagerCamera.h"
#include "ui/play/NodeSpell.h"
#include "ui/play/NodeUnitInfo.h"
#include "ui/play/ObjectCreator.h"
#include "ui/play/UIScenePlay.h"

namespace {

constexpr Vector2 CARD_HIT_BOX{127, 156};
constexpr float FIGURE_HEIGHT = 40;  // its feet are this far below the pointer
constexpr float HOVER_DELAY = 0.1f;
constexpr float DESCRIPTION_GAP = 4;

std::optional<std::string> GetRefusal(const std::string& unitType, int playerIndex) {
    if (auto lock = ObjectCreator::GetLock(unitType, playerIndex)) return lock;
    if (HelperUnit::IsHero(unitType, playerIndex) ? HelperUnit::CanPlayerPurchaseHero(unitType, playerIndex)
                                                  : HelperUnit::CanPlayerPurchaseUnit(unitType, playerIndex))
        return {};
    return Word("UI_WORD_TIPS_NO_POPULATION_OR_MONEY");
}

std::optional<std::string> GetRefusal(SPELL_MAGIC magic, int playerIndex) {
    if (auto lock = ObjectCreator::GetLock(magic, playerIndex)) return lock;
    if (ManagerSpellMagic::Instance().CanPlayerUseSpell(magic, playerIndex)) return {};
    return Word("UI_WORD_TIPS_NO_MONEY", HelperWord::GetNameResource(GAME_RESOURCE::Mana));
}

std::optional<RowCol> GetCell(std::optional<Vector2> pixel) {
    return pixel ? CurrentPlayUI().CellAt(*pixel) : std::nullopt;
}

}  // namespace

bool ObjectCreator::OnTouch(const TouchParams& touch) {
    if (!m_Mode || touch.ButtonType == TOUCH_BUTTON_TYPE::Right || touch.Position.empty()) return false;

    const std::optional<int> card = GetTouchIndex(touch.Position.front());
    switch (touch.EventType) {
        case TOUCH_EVENT_TYPE::Start:
            if (!card) return false;
            if (CheckCard(*card)) StartDrag(*card);
            // A refused card keeps the press too, so that a finger can rest on it and read.
            return true;
        case TOUCH_EVENT_TYPE::Move:
            if (m_TempObject) MoveDrag(GetDragPixel(touch));
            if (ManagerInput::Instance().IsTouchControl()) RestOn(card, touch.Dt);
            break;
        case TOUCH_EVENT_TYPE::End:
            if (const auto cell = GetCell(GetDragPixel(touch)); cell && m_TempObject) Drop(*cell);
            CleanAll();
            break;
        case TOUCH_EVENT_TYPE::Cancel: CleanAll(); break;
        case TOUCH_EVENT_TYPE::MouseAbove: RestOn(card, touch.Dt); break;
        case TOUCH_EVENT_TYPE::MouseAboveEnd: CleanTempNode(); break;
    }
    return false;
}

std::optional<int> ObjectCreator::GetTouchIndex(Vector2 point) const {
    // Something may lie in front of the tray: a dialog, or the curtain.
    const Node* hit = Stage::Instance().HitTest(point);
    if (!hit || !hit->IsWithin(GetNode())) return {};

    const Vector2 half = CARD_HIT_BOX * (Window::Instance().Scale() / 2);
    for (int card = 0; card < CardsShown(); ++card) {
        const Vector2 offset = point - Card(card).WorldPosition().XY();
        if (std::abs(offset.x) < half.x && std::abs(offset.y) < half.y) return card;
    }
    return {};
}

// ---- Dragging ----

bool ObjectCreator::CheckCard(int card) const {
    const auto refusal =
        HasMagic() ? GetRefusal(m_ListMagic[card], m_PlayerIndex) : GetRefusal(UnitOf(card), m_PlayerIndex);
    if (refusal) ManagerUI::Instance().StartTips(*refusal);
    return !refusal;
}

void ObjectCreator::StartDrag(int card) {
    CleanAll();
    m_CurrentIndex = card;
    Node& dragged = Node::Create("Dragged");
    dragged.SetActive(false);
    m_TempObject = dragged;

    if (HasMagic()) {
        dragged.Add<Image>(ManagerTexture::Instance().GetPlistSprite("Game/Game", "Icon_Target_Attack"),
                           IMAGE_FIT::Native);
        return ShowMagic({});
    }
    const PLAYER_COLOR color = CurrentGame().Player.GetColorForPlayerIndex(m_PlayerIndex);
    dragged.Add<Figure>(ConfigUnit::Instance().GetImagePath(UnitOf(card), color)).Play(0, "stand", true);
    for (const ReturnTableCreateTile& place : HelperMap::GetUnitPurchaseTile(UnitOf(card), m_PlayerIndex))
        CurrentMap().HighLight().SetHighLightForTile(MAP_HIGHLIGHT_COLOR::Blue, place.Cell);
}

std::optional<Vector2> ObjectCreator::GetDragPixel(const TouchParams& touch) const {
    const Vector2 pixel = touch.Position.front();
    if (HasMagic() ? Child("Panel (1)").WorldRect().Contains(pixel) : touch.OnUI) return {};
    return pixel;
}

void ObjectCreator::MoveDrag(std::optional<Vector2> pixel) {
    Node& dragged = *m_TempObject.Get();
    const std::optional<RowCol> cell = GetCell(pixel);
    dragged.SetActive(HasMagic() ? cell.has_value() : pixel.has_value());
    if (HasMagic() && std::exchange(m_TargetRowCol, cell) != cell) ShowMagic(cell);
    if (!pixel) return;
    const Vector2 place = CurrentPlayUI().CameraManager().ToWorld(*pixel);
    dragged.SetWorldPosition({place.x, place.y - (HasMagic() ? 0 : FIGURE_HEIGHT), ConfigMap::ZORDER_TOP});
}

void ObjectCreator::ShowMagic(std::optional<RowCol> centre) const {
    MapGame& map = CurrentMap();
    const BaseSpellMagic& magic = ManagerSpellMagic::Instance().GetSpell(m_ListMagic[m_CurrentIndex]);
    map.HighLight().CloseHighLight();
    const std::vector<RowCol> targets = magic.SelectAction(m_PlayerIndex, centre);
    if (!centre) return;

    std::vector<RowCol> area = HelperMap::GetAroundTable(*centre, magic.Info().Range);
    area.push_back(*centre);
    std::erase_if(
        area, [&](RowCol cell) { return !map.Vision().IsTileInCurrentVision(cell) || ListContains(targets, cell); });
    map.HighLight().SetHighLight({}, MAP_HIGHLIGHT_COLOR::Blue, area);
}

// Everything is asked anew: queued steps go on during a drag, and may have taken the gold or the cell.
void ObjectCreator::Drop(RowCol cell) {
    if (!CheckCard(m_CurrentIndex)) return;

    GameControlBase& game = CurrentGame();
    if (HasMagic()) {
        const SPELL_MAGIC magic = m_ListMagic[m_CurrentIndex];
        if (ManagerSpellMagic::Instance().GetSpell(magic).IsRightTarget(m_PlayerIndex, cell))
            game.Action.UseMagic(m_PlayerIndex, magic, cell);
    } else {
        const std::string unitType = UnitOf(m_CurrentIndex);
        const auto places = HelperMap::GetUnitPurchaseTile(unitType, m_PlayerIndex);
        if (const auto place = std::ranges::find(places, cell, &ReturnTableCreateTile::Cell); place != places.end())
            game.Action.CreateUnit(*place, unitType, game.Player.GetColorForPlayerIndex(m_PlayerIndex));
    }
    UpdateView();
}

void ObjectCreator::CleanAll() {
    if (Node* dragged = m_TempObject.Get()) dragged->Destroy();
    m_TargetRowCol.reset();
    CleanTempNode();
    CurrentMap().HighLight().CloseHighLight();
}

// ---- The description of a card ----

void ObjectCreator::RestOn(std::optional<int> card, float dt) {
    if (card != m_AboveIndex) {
        CleanTempNode();
        m_AboveIndex = card;
    } else if (card && !m_TempInfoNode) {
        m_RestSeconds += dt;
        if (m_RestSeconds > HOVER_DELAY) Describe(*card);
    }
}

void ObjectCreator::Describe(int card) {
    Node& holder = ManagerUI::Instance().CanvasHolder();
    if (HasMagic()) {
        const SPELL_MAGIC magic = m_ListMagic[card];
        NodeSpell& info = CreateView<NodeSpell>(SPELL_LAYOUT::Magic, holder);
        info.SetSpell(magic, ManagerSpellMagic::Instance().GetSpell(magic).GetSpellLevel(m_PlayerIndex), m_PlayerIndex);
        m_TempInfoNode = &info;
    } else {
        NodeUnitInfo& info = CreateView<NodeUnitInfo>(holder);
        info.SetUnit(UnitOf(card), m_PlayerIndex);
        m_TempInfoNode = &info;
    }

    // It stands on the tray: in the middle of the screen, if the tray is long enough for that.
    const Window& window = Window::Instance();
    const Rect tray = Child("Panel (1)").WorldRect().Grown(0, DESCRIPTION_GAP * window.Scale());
    Node& box = m_TempInfoNode.Get()->GetNode();
    const Vector2 middle{std::max(tray.Centre().x, window.Size().x / 2), tray.Max.y + box.WorldRect().Height() / 2};
    PlaceBox(box, middle, {tray});
}

void ObjectCreator::CleanTempNode() {
    if (BaseViewObject* info = m_TempInfoNode.Get()) info->RemoveSelf();
    m_AboveIndex.reset();
    m_RestSeconds = 0;
}
