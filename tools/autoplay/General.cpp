#include "autoplay/General.h"

#include <algorithm>
#include <deque>

#include "autoplay/Session.h"
#include "core/ManagerUI.h"
#include "engine/Window.h"
#include "engine/scene/Stage.h"
#include "game/MyGameManager.h"
#include "map/HelperMap.h"
#include "map/MapGame.h"
#include "objects/BaseCity.h"
#include "objects/BaseUnit.h"
#include "objects/Lists.h"
#include "ui/play/ObjectCreator.h"
#include "ui/play/UIScenePlay.h"

namespace {

constexpr float LONGEST_ROUND = 600;  // seconds
constexpr float FAR = 1e6f;

int Me() { return CurrentGame().CurrentPlayerIndex(); }
Vector2 Middle() { return Window::Instance().Size() / 2; }

// The part of the screen that no panel covers.
bool IsInView(RowCol cell) {
    const Vector2 offset = Session::PixelOf(cell) - Middle();
    return std::abs(offset.x) < Middle().x * 0.6f && std::abs(offset.y) < Middle().y * 0.5f;
}

bool IsInChallenge() { return CurrentSetting().GameType != GAME_TYPE::Normal; }

// The castles of the rivals, and whatever city is to be had on the way. In a challenge, the wave;
// in the campaign, every enemy and every city.
std::vector<RowCol> GetGoals(const BaseUnit& unit) {
    const bool isCampaign = CurrentSetting().CampaignLine.has_value();
    std::vector<RowCol> goals;
    for (const BaseUnit* other : CurrentMap().Units())
        if ((IsInChallenge() || isCampaign) && other->Team() != unit.Team()) goals.push_back(other->GetRowCol());
    for (const BaseCity* city : CurrentMap().AllCity()) {
        if (city->Team() == unit.Team() || !city->Info().IsCapture) continue;
        const bool isRivalsCastle =
            ListContains(CurrentMap().AllCastle(), city) && !CurrentGame().Player.IsNaturePlayer(city->PlayerIndex());
        const bool isAtHand = !CurrentMap().GetUnitInRowCol(city->GetRowCol()) &&
                              HelperMap::GetDistance(unit.GetRowCol(), city->GetRowCol()) <= 3;
        if (isRivalsCastle || isAtHand || isCampaign) goals.push_back(city->GetRowCol());
    }
    return goals;
}

// The move points from each cell to the nearest goal.
Grid<float> MeasureWays(const BaseUnit& unit) {
    Grid<float> ways(CurrentMap().MapTable().Size());
    for (const RowCol cell : CellsOf(ways.Size())) ways[cell] = FAR;
    std::deque<RowCol> open;
    for (const RowCol goal : GetGoals(unit)) ways[open.emplace_back(goal)] = 0;
    for (; !open.empty(); open.pop_front()) {
        const float step = HelperMap::GetUnitMoveCostForTile(unit, open.front());
        if (step == HelperMap::IMPASSABLE) continue;
        const float way = ways[open.front()] + std::min(step, 5.f);
        for (const RowCol next : HelperMap::GetAroundTable(open.front(), 1))
            if (way < ways[next]) ways[open.emplace_back(next)] = way;
    }
    return ways;
}

// Creatures only hold the march up.
bool IsWild(RowCol cell) {
    const BaseUnit* unit = CurrentMap().GetUnitInRowCol(cell);
    return unit && !IsInChallenge() && CurrentGame().Player.IsNaturePlayer(unit->PlayerIndex());
}

int HealthAt(RowCol cell) {
    const BaseCity* city = CurrentMap().GetCityInRowCol(cell);
    const BaseUnit* unit = CurrentMap().GetUnitInRowCol(cell);
    return unit ? unit->GetCurrentHealth() : city ? city->GetCurrentHealth() : 0;
}

// A marked cell in view: for a magic not the blue of its area.
std::optional<RowCol> FindPlaceForCard(bool isMagic) {
    for (const RowCol cell : CellsOf(CurrentMap().MapTable().Size())) {
        const std::optional<MAP_HIGHLIGHT_COLOR> mark = CurrentMap().HighLight().GetHighLight(cell);
        if (mark && (mark == MAP_HIGHLIGHT_COLOR::Blue) != isMagic && IsInView(cell)) return cell;
    }
    return {};
}

const Node* FindOpenDialog() {
    for (const char* name : {"DialogLeft", "DialogRight"})
        if (const Node& dialog = Session::Find(name); dialog.IsActive()) return &dialog;
    return nullptr;
}

bool IsSelected(const BaseUnit& unit) { return CurrentGame().Stage.CurrentTarget() == &unit; }
bool IsOver() { return CurrentGame().IsDecided(); }

}  // namespace

void General::PlayTurn() {
    Settle();
    for (BaseUnit* unit : CurrentMap().GetPlayerUnitList(Me()))
        if (!IsOver() && CurrentMap().IsOnMap(*unit) && unit->CanUse()) Command(*unit);
    if (!IsOver()) PlayCards(CREATOR_MODE::Magic, "cast");
    if (IsOver()) return;

    if (const BaseCity* capital = HelperMap::GetPlayerCapital(Me())) BringIntoView(capital->GetRowCol());
    if (!IsInChallenge()) {
        PlayCards(CREATOR_MODE::Hero, "recruit-hero");
        PlayCards(CREATOR_MODE::Unit, "recruit");
    }
    EndTurn();
}

// ---- Cards ----

void General::PlayCards(CREATOR_MODE mode, const std::string& deed) {
    const std::string button = Format("SideButton/Canvas/Panel/Node{0}/Button", static_cast<int>(mode));
    const auto isOpen = [mode] { return CurrentPlayUI().ObjectCreator.OpenMode() == mode; };
    for (int card = 0; card < ObjectCreator::CARD_COUNT && !IsOver();) {
        if (!isOpen()) m_Session.Tap(button);
        Session::Require(isOpen(), "the tray opens");
        if (!PlayCard(card, deed)) ++card;
    }
    if (isOpen()) m_Session.Tap(button);
}

bool General::PlayCard(int card, const std::string& deed) {
    const Node& node = Session::Find(Format("UnitRecruit/Canvas/Panel (1)/Panel/Node ({0})", card));
    if (!node.IsActive()) return false;
    const auto purse = [] {
        const PlayerObjectDataVariable& person = CurrentGame().Player.GetHumanPlayerData();
        return std::pair(person.Gold, person.Mana);
    };
    const auto before = purse();

    m_Session.MoveTo(node);
    m_Session.SetButton(Input::LEFT, true);
    const std::optional<RowCol> place =
        FindPlaceForCard(CurrentPlayUI().ObjectCreator.OpenMode() == CREATOR_MODE::Magic);
    if (place) {
        m_Session.MoveTo(Session::PixelOf(*place));
        Note(deed);
    }
    m_Session.SetButton(Input::LEFT, false);
    if (!place) return false;

    Session::Require(purse() != before, "a card that is dropped on a marked cell is played");
    Settle();
    return true;
}

// ---- Units ----

void General::Command(BaseUnit& unit) {
    Select(unit);
    if (Capture(unit) || Attack()) return;
    March(unit);
    if (!IsOver() && IsSelected(unit) && !Capture(unit)) Attack();
}

bool General::Capture(const BaseUnit& unit) {
    const BaseCity* city = CurrentMap().GetCityInRowCol(unit.GetRowCol());
    const std::vector<GameSpellActive> spells = unit.GetSpellActiveList(ACTIVE_SPELL_VIEW::ActionBar);
    const auto capture = std::ranges::find(spells, SPELL_ACTIVE::Capture, &GameSpellActive::SpellType);
    if (capture == spells.end() || capture->CoolDown > 0 || !city || city->Team() == unit.Team()) return false;

    m_Session.Press("1234567890"[capture - spells.begin()]);
    Settle();
    Session::Require(city->Team() == unit.Team(), "the key of the action bar takes the city");
    Note("capture");
    return true;
}

bool General::Attack() {
    const GameControlStage& stage = CurrentGame().Stage;
    std::vector<RowCol> targets = stage.ListTargetTile();
    std::erase_if(targets, IsWild);
    if (stage.SpellInUse() != SPELL_ACTIVE::Attack || targets.empty()) return false;
    const RowCol target = std::ranges::min(targets, {}, HealthAt);
    if (!HasDone("forecast")) {
        BringIntoView(target);
        m_Session.MoveTo(Session::PixelOf(target));
        m_Session.WaitUntil("the forecast opens", [] { return Stage::Instance().Search("InfoDamage"); });
        Note("forecast");
    }
    Order(target, "fight");
    return true;
}

void General::March(const BaseUnit& unit) {
    const std::vector<RowCol>& reach = CurrentGame().Stage.ListMoveTile();
    if (reach.empty()) return;
    const Grid<float> ways = MeasureWays(unit);
    const RowCol best = std::ranges::min(reach, {}, [&](RowCol cell) { return ways[cell]; });
    if (ways[best] < ways[unit.GetRowCol()] || ways[unit.GetRowCol()] == 0) Order(best, "move");
}

void General::EndTurn() {
    m_Session.Tap("SideButton/Canvas/ButtonNextTurn");
    m_Session.Tap("SmallConfirm/Canvas/Button");
    if (CurrentGame().IsAITurn()) Note("computer-turn");
    // Every other round is watched.
    if (CurrentGame().Turn() % 2 == 0) m_Session.Press(KEY_ENTER);
    Settle();
}

// ---- The hand and the eye ----

void General::Select(BaseUnit& unit) {
    BringIntoView(unit.GetRowCol());
    if (!IsSelected(unit)) m_Session.Click(Session::PixelOf(unit.GetRowCol()));
    Session::Require(IsSelected(unit), "a click on a unit selects it");
    Note("select");
}

void General::Order(RowCol cell, const std::string& deed) {
    BringIntoView(cell);
    m_Session.Click(Session::PixelOf(cell), Input::RIGHT);
    Session::Require(!CurrentGame().CanTouch(), "a right click on a marked cell is an order");
    if (!HasDone(deed)) m_Session.Wait(deed == "fight" ? 0.6f : 0.2f);
    Note(deed);
    Settle();
}

// A pull is never so short that it would count as a click.
void General::BringIntoView(RowCol cell) {
    for (int pulls = 0; !IsInView(cell); ++pulls) {
        Session::Require(pulls < 30, "dragging the map brings every known cell into view");
        const Vector2 way = Middle() - Session::PixelOf(cell);
        m_Session.Drag(Middle(), Middle() + way * std::min(1.f, Middle().y * 0.7f / way.Length()));
    }
}

// Waits for what is being shown, and accepts whatever is found or offered meanwhile.
void General::Settle() {
    while (true) {
        const auto hasPopUp = [] { return ManagerUI::Instance().IsHavePopUp() || FindOpenDialog(); };
        m_Session.WaitUntil(
            "the person is to move", [&] { return Session::IsPersonsMove() || hasPopUp(); }, LONGEST_ROUND);
        if (IsOver() || !hasPopUp()) return;
        const Node& popUp =
            FindOpenDialog() ? *FindOpenDialog() : *ManagerUI::Instance().PopUpLayer().Children().back();
        Note(popUp.Name);
        m_Session.Click(*popUp.Search("Button"));
        m_Session.Wait(0.3f);  // the next one may have its button in the same place
    }
}

void General::Note(const std::string& deed) {
    if (m_Deeds.insert(deed).second) m_Session.TakePicture(deed);
}
