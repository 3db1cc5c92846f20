#include "autoplay/General.h"

#include <algorithm>
#include <deque>

#include "autoplay/Session.h"
#include "core/ManagerUI.h"
#include "engine/Input.h"
#include "engine/Window.h"
#include "engine/scene/Stage.h"
#include "game/ActionResult.h"
#include "game/GameSetting.h"
#include "game/ManagerActionResult.h"
#include "game/MyGameManager.h"
#include "map/HelperMap.h"
#include "map/MapGame.h"
#include "objects/BaseCity.h"
#include "objects/BasePlayerObject.h"
#include "objects/BaseUnit.h"
#include "objects/Lists.h"
#include "spells/ManagerSpellActive.h"
#include "ui/play/ManagerAdvisor.h"
#include "ui/play/ObjectCreator.h"
#include "ui/play/UIScenePlay.h"
#include "upgrades/ConfigUpgradeKnowledge.h"
#include "upgrades/ManagerUpgradeKnowledge.h"

namespace {

constexpr float LONGEST_ROUND = 600;  // seconds
constexpr float FAR = 1e6f;
constexpr int NEARBY = 4;
constexpr float WEAK_SHARE = 0.4f;  // of its health; whoever has less goes home
constexpr float WORTH_OF_KILL = 100;
constexpr const char* PICK = "PickCard/Canvas/NodeItemInfo/Buttons/Button";

int Me() { return CurrentGame().CurrentPlayerIndex(); }
int MyTeam() { return PlayerOf(Me()).Team(); }
Vector2 Middle() { return Window::Instance().Size() / 2; }
bool IsTouch() { return Input::Instance().IsTouchMode; }

// The part of the screen that no panel covers.
bool IsInView(RowCol cell) {
    const Vector2 offset = Session::PixelOf(cell) - Middle();
    return std::abs(offset.x) < Middle().x * 0.6f && std::abs(offset.y) < Middle().y * 0.5f &&
           !Stage::Instance().HitTest(Session::PixelOf(cell));
}

bool IsInSkirmish() { return CurrentSetting().GameType == GAME_TYPE::Normal && !CurrentSetting().CampaignLine; }

float StrengthOf(const BaseUnit& unit) {
    const int blow = unit.GetAttribute(GAME_ATTRIBUTE::Attack) + unit.GetAttribute(GAME_ATTRIBUTE::Heal);
    return static_cast<float>(unit.GetCurrentHealth() * (blow + 50));
}

float StrengthAround(RowCol centre, int range, const auto& counts) {
    float strength = 0;
    for (const BaseUnit* unit : CurrentMap().Units())
        if (HelperMap::GetDistance(centre, unit->GetRowCol()) <= range && counts(*unit)) strength += StrengthOf(*unit);
    return strength;
}

bool IsOwn(const BaseUnit& unit) { return unit.Team() == MyTeam(); }

// Whether the unit and those around it are a match for the place's defenders.
bool CanTake(const BaseUnit& unit, RowCol place) {
    return StrengthAround(unit.GetRowCol(), NEARBY, IsOwn) >
           StrengthAround(place, 1, [](const BaseUnit& other) { return !IsOwn(other); });
}

bool IsRival(int playerIndex) {
    return PlayerOf(playerIndex).Team() != MyTeam() && !CurrentGame().Player.IsNaturePlayer(playerIndex);
}

// Whether the army may leave everything else and march on the rivals' castles.
bool IsTimeToStorm() {
    constexpr float SUPERIORITY = 1.4f;
    float own = 0, rivals = 0;
    for (const BaseUnit* unit : CurrentMap().Units()) {
        if (IsOwn(*unit)) own += StrengthOf(*unit);
        if (IsRival(unit->PlayerIndex())) rivals += StrengthOf(*unit);
    }
    return own > SUPERIORITY * rivals;
}

// In a skirmish the cities that can be taken; elsewhere every enemy too.
std::vector<RowCol> GetGoals(const BaseUnit& unit) {
    std::vector<RowCol> goals;
    if (unit.GetCurrentHealthPercent() < WEAK_SHARE * 100 && IsInSkirmish()) {
        for (const BaseCity* castle : CurrentMap().AllCastle())
            if (castle->Team() == unit.Team()) goals.push_back(castle->GetRowCol());
        return goals;
    }
    if (!IsInSkirmish())
        for (const BaseUnit* other : CurrentMap().Units())
            if (!IsOwn(*other)) goals.push_back(other->GetRowCol());
    const bool isStorm = IsInSkirmish() && IsTimeToStorm();
    for (const BaseCity* city : CurrentMap().AllCity()) {
        if (city->Team() == unit.Team() || !city->Info().IsCapture) continue;
        const RowCol cell = city->GetRowCol();
        const bool isTarget = isStorm ? IsRival(city->PlayerIndex()) && city->Info().IsSingleArea
                                      : !IsInSkirmish() || CanTake(unit, cell);
        const bool isAtHand =
            HelperMap::GetDistance(unit.GetRowCol(), cell) <= 2 && !CurrentMap().GetUnitInRowCol(cell);
        if (isTarget || isAtHand) goals.push_back(cell);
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

// The health that an attack takes from others, less what it costs; more for a kill.
float WorthOf(const BaseUnit& unit, RowCol target) {
    float worth = 0;
    const BaseSpellActive& attack = ManagerSpellActive::Instance().GetSpell(SPELL_ACTIVE::Attack);
    for (const ActionResult& result : ManagerActionResult::Instance().GetGameSpellActiveResult(
             attack, unit, target, ACTION_RESULT_PREDICT::Accurate)) {
        for (const ActionResultHealth& entry : result.ListHealth) {
            float loss = static_cast<float>(-entry.Health.Change);
            if (entry.Health.After() <= 0) loss += WORTH_OF_KILL;
            worth += entry.Object->Team() == unit.Team() ? -loss : loss;
        }
    }
    return worth;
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
    if (IsInSkirmish()) {
        Research();
        Forge();
        Build();
    }
    for (BaseUnit* unit : CurrentMap().GetPlayerUnitList(Me()))
        if (!IsOver() && CurrentMap().IsOnMap(*unit) && unit->CanUse()) Command(*unit);
    if (!IsOver()) PlayCards(CREATOR_MODE::Magic, "cast");
    if (IsOver()) return;

    if (const BaseCity* capital = HelperMap::GetPlayerCapital(Me())) BringIntoView(capital->GetRowCol());
    if (CurrentSetting().GameType == GAME_TYPE::Normal) {
        PlayCards(CREATOR_MODE::Hero, "recruit-hero");
        PlayCards(CREATOR_MODE::Unit, "recruit");
    }
    EndTurn();
}

// ---- Purchases ----

void General::Research() {
    while (const auto advice = ManagerAdvisor::Instance().GetNextCanUpgradeKnowledge(Me())) {
        const KnowledgeCell cell = ManagerUpgradeKnowledge::Instance().GetUpgradePosition(Me(), *advice).value();
        if (!Session::IsOpen(POPUP_NAME::UpgradeKnowledge)) m_Session.Tap("TopBar/Canvas/Button_Knowledge");
        m_Session.Tap(Format("UpgradeKnowledge/Canvas/NodeMid/Button_{0}_{1}",
                             ConfigUpgradeKnowledge::ARRAY_KNOWLEDGE_TYPE[cell.Row], cell.Column + 1));
        Note("research");
        m_Session.Tap(PICK);
        Session::Require(ManagerAdvisor::Instance().GetNextCanUpgradeKnowledge(Me()) != advice,
                         "the advised research is bought");
    }
    if (Session::IsOpen(POPUP_NAME::UpgradeKnowledge)) m_Session.Tap("UpgradeKnowledge/Canvas/ButtonBack");
}

void General::Forge() {
    while (const auto advice = ManagerAdvisor::Instance().GetNextCanUpgradeHammer(Me())) {
        if (!Session::IsOpen(POPUP_NAME::UpgradeUnitHammer)) m_Session.Tap("TopBar/Canvas/Button_Hammer");
        const Node& list = Session::Find("UpgradeHammer/Canvas/Scroll View/Viewport/Content");
        const Node* choice = list.Find(
            Format("{0}/Panel ({1})/Button ({2})", advice->UnitType, advice->Select.Level, advice->Select.Choice));
        if (!choice || !Session::IsReachable(*choice)) break;  // on another page, or further down
        m_Session.Click(*choice);
        Note("forge");
        m_Session.Tap("UpgradeHammer/Canvas/NodeItemInfoUpgrade/Buttons/Button");
        Session::Require(ManagerAdvisor::Instance().GetNextCanUpgradeHammer(Me()) != advice,
                         "the advised upgrade is bought");
    }
    if (Session::IsOpen(POPUP_NAME::UpgradeUnitHammer)) m_Session.Tap("UpgradeHammer/Canvas/ButtonBack");
}

void General::Build() {
    for (BaseCity* castle : CurrentMap().AllCastle()) {
        if (castle->PlayerIndex() != Me() || CurrentMap().GetUnitInRowCol(castle->GetRowCol())) continue;
        while (const auto advice = ManagerAdvisor::Instance().GetNextCanUpgradeBuilding(*castle)) {
            if (!Session::IsOpen(POPUP_NAME::UpgradeExpCity)) {
                BringIntoView(castle->GetRowCol());
                m_Session.Click(Session::PixelOf(castle->GetRowCol()));
                m_Session.Tap("ObjectFace/Canvas/Panel (1)/Button1");
            }
            const CityBuildingSlots slots = castle->DataVariable().ArrayBuilding;
            const std::optional<int> built = castle->GetBuildingIndex(*advice);
            const auto empty = std::ranges::find(slots, false, &std::optional<CityGameBuilding>::has_value);
            m_Session.Tap(Format("UpgradeExpCity/Canvas/ButtonBuilding ({0})",
                                 built.value_or(static_cast<int>(empty - slots.begin()))));
            if (built) m_Session.Tap("UpgradeExpCity/Canvas/NodeItemInfoBig/Buttons/Button (2)");
            Note(built ? "raise-building" : "build");
            m_Session.Tap(built ? "BuildingUpgrade/Canvas/Button" : PICK);
            Session::Require(castle->DataVariable().ArrayBuilding != slots, "the advised building is built");
        }
        if (Session::IsOpen(POPUP_NAME::UpgradeExpCity)) m_Session.Tap("UpgradeExpCity/Canvas/ButtonBack");
    }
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
    if (Capture(unit) || Attack(unit)) return;
    March(unit);
    if (!IsOver() && IsSelected(unit) && !Capture(unit)) Attack(unit);
}

bool General::Capture(const BaseUnit& unit) {
    const BaseCity* city = CurrentMap().GetCityInRowCol(unit.GetRowCol());
    const std::vector<GameSpellActive> spells = unit.GetSpellActiveList(ACTIVE_SPELL_VIEW::ActionBar);
    const auto capture = std::ranges::find(spells, SPELL_ACTIVE::Capture, &GameSpellActive::SpellType);
    if (capture == spells.end() || capture->CoolDown > 0 || !city || city->Team() == unit.Team()) return false;

    m_Session.Click(*Session::Find("NodeAction/Canvas/Panel").Children()[capture - spells.begin()]);
    Settle();
    Session::Require(city->Team() == unit.Team(), "the button of the action bar takes the city");
    Note("capture");
    return true;
}

bool General::Attack(const BaseUnit& unit) {
    const GameControlStage& stage = CurrentGame().Stage;
    if (stage.SpellInUse() != SPELL_ACTIVE::Attack || stage.ListTargetTile().empty()) return false;
    const auto worthOf = [&unit](RowCol target) { return WorthOf(unit, target); };
    const RowCol target = std::ranges::max(stage.ListTargetTile(), {}, worthOf);
    if (IsInSkirmish() && worthOf(target) <= 0) return false;
    if (!HasDone("forecast") && !IsTouch()) {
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
    const Node& banner = Session::Find("NodeTurnPlayer");
    if (CurrentGame().Turn() % 2 == 0 && Session::IsReachable(banner)) m_Session.Click(banner);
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
    m_Session.Click(Session::PixelOf(cell), IsTouch() ? Input::LEFT : Input::RIGHT);
    Session::Require(!CurrentGame().CanTouch(), "a right click or a tap on a marked cell is an order");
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
        const Node& button = *popUp.Search("Button");
        m_Session.WaitUntil("its button can be clicked", [&] { return Session::IsReachable(button); });
        Note(popUp.Name);
        m_Session.Click(button);
        m_Session.Wait(0.3f);  // the next one may have its button in the same place
    }
}

void General::Note(const std::string& deed) {
    if (m_Deeds.insert(deed).second) m_Session.TakePicture(deed);
}
