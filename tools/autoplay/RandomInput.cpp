#include <map>
#include <set>

#include "autoplay/Runs.h"
#include "autoplay/Session.h"
#include "core/ManagerScene.h"
#include "core/ManagerUI.h"
#include "engine/Window.h"
#include "engine/base/Random.h"
#include "engine/base/Strings.h"
#include "engine/scene/Stage.h"
#include "engine/widgets/Button.h"
#include "game/MyGameManager.h"
#include "map/MapGame.h"
#include "objects/BaseUnit.h"
#include "ui/play/UIScenePlay.h"

namespace {

constexpr int ACTIONS_BETWEEN_PROBES = 250;
constexpr int ACTIONS_BETWEEN_DRAWINGS = 50;
constexpr float LONGEST_ROUND = 900;  // seconds
constexpr int MOST_TRIES = 300;
constexpr std::string_view KEYS = "1234567890  nnetzcbqogawsd\r\r\r\x1b";
constexpr const char* TYPED[] = {"a", " ", "../", "{0}", "<b>", "名字", "WWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWW"};

void CollectButtons(const Node& node, std::vector<const Node*>& buttons) {
    if (!node.IsActive()) return;
    if (node.TryGet<Button>() && Session::IsReachable(node)) buttons.push_back(&node);
    for (const auto& child : node.Children()) CollectButtons(*child, buttons);
}

// Its chance is its own, so that it does not disturb the game's. Blind taps would seldom hit anything: most go to a
// button, a unit or a marked cell. No action waits for the one before.
class Monkey {
public:
    Monkey(Session& session, int seed) : m_Session(session), m_Random(seed) {}

    void Act() {
        using Action = void (Monkey::*)();
        constexpr std::pair<int, Action> ACTIONS[] = {
            {26, &Monkey::TapButton}, {14, &Monkey::TapUnit}, {18, &Monkey::TapMark},  {6, &Monkey::TapAnywhere},
            {8, &Monkey::DragCard},   {3, &Monkey::DragMap},  {2, &Monkey::TurnWheel}, {10, &Monkey::PressKey},
            {1, &Monkey::TypeText},   {4, &Monkey::Rest},     {8, &Monkey::MoveOn}};
        int roll = m_Random.Range(0, 100);
        for (const auto& [share, action] : ACTIONS)
            if ((roll -= share) < 0) return (this->*action)();
    }

    // Whatever has gone before, a player must be able to get to their move and end their turn.
    void Probe() {
        m_Session.Wait(0.3f);  // or the next click might be the second of a double one
        for (int tries = 0; !IsFreeToMove(); ++tries) {
            Session::Require(tries < MOST_TRIES, "there is a way back into a game");
            MoveOn();
            m_Session.WaitUntil(
                "the computer players and the queue are through", [] { return !IsWaiting(); }, LONGEST_ROUND);
            m_Session.Wait(0.3f);
        }
        const auto turn = [] { return std::pair(CurrentGame().Turn(), CurrentGame().CurrentPlayerIndex()); };
        const auto before = turn();
        m_Session.Tap("SideButton/Canvas/ButtonNextTurn");
        if (Session::IsOpen(POPUP_NAME::SmallConfirm)) m_Session.Tap("SmallConfirm/Canvas/Button");
        m_Session.WaitUntil("the turn ends", [&] { return turn() != before || CurrentGame().IsDecided(); });
    }

private:
    static bool HasPopUp() { return ManagerUI::Instance().IsHavePopUp(); }
    static bool IsFreeToMove() { return Session::IsPersonsMove() && !HasPopUp(); }
    static bool IsWaiting() { return Session::IsPlaying() && !Session::IsPersonsMove() && !HasPopUp(); }

    bool OneIn(int count) { return m_Random.Range(0, count) == 0; }
    const auto& Pick(const auto& list) { return list[m_Random.Range(0, static_cast<int>(std::size(list)))]; }

    Vector2 AnyPixel() {
        const Vector2 size = Window::Instance().Size();
        return {m_Random.Range(0.f, size.x), m_Random.Range(0.f, size.y)};
    }

    Vector2 AnyButton() {
        std::vector<const Node*> buttons;
        CollectButtons(Stage::Instance().Root(), buttons);
        return buttons.empty() ? AnyPixel() : Pick(buttons)->WorldRect().Centre();
    }

    Vector2 AnyCell(const std::function<bool(RowCol)>& fits) {
        if (!Session::IsPlaying()) return AnyPixel();
        std::vector<Vector2> pixels;
        for (const RowCol cell : CellsOf(CurrentMap().MapTable().Size())) {
            if (fits(cell) && Rect{{}, Window::Instance().Size()}.Contains(Session::PixelOf(cell)))
                pixels.push_back(Session::PixelOf(cell));
        }
        return pixels.empty() ? AnyPixel() : Pick(pixels);
    }

    Vector2 AnyMark() {
        const bool wantsTarget = OneIn(2) && Session::IsPlaying() && !CurrentGame().Stage.ListTargetTile().empty();
        return AnyCell([wantsTarget](RowCol cell) {
            const auto mark = CurrentMap().HighLight().GetHighLight(cell);
            return mark && !(wantsTarget && mark == MAP_HIGHLIGHT_COLOR::Blue);
        });
    }

    // Games would be short if the menu's ways out were taken as often as any other button.
    void TapButton() {
        if (Session::IsOpen(POPUP_NAME::InGameSet) && OneIn(2)) return m_Session.Press(KEY_ESCAPE);
        const Vector2 pixel = AnyButton();
        m_Session.Click(pixel, OneIn(12) ? Input::RIGHT : Input::LEFT);
        if (OneIn(8)) m_Session.Click(pixel);
    }

    void TapUnit() {
        m_Session.Click(
            AnyCell([](RowCol cell) { return CurrentMap().GetUnitTest(cell) || CurrentMap().GetCityInRowCol(cell); }));
    }

    void TapMark() { m_Session.Click(AnyMark(), Input::Instance().IsTouchMode ? Input::LEFT : Input::RIGHT); }
    void TapAnywhere() { m_Session.Click(AnyPixel(), OneIn(3) ? Input::RIGHT : Input::LEFT); }
    void TurnWheel() { m_Session.Wheel(m_Random.Range(-3.f, 3.f)); }
    void PressKey() { m_Session.Press(Pick(KEYS)); }
    void TypeText() { m_Session.Type(Pick(TYPED)); }

    // Sometimes with a key or the other button on the way.
    void Drag(Vector2 from, const std::function<Vector2()>& to) {
        m_Session.MoveTo(from);
        m_Session.SetButton(Input::LEFT, true);
        m_Session.MoveTo(AnyPixel());
        if (OneIn(8)) PressKey();
        if (OneIn(16)) m_Session.Click(AnyPixel(), Input::RIGHT);
        m_Session.MoveTo(to());
        m_Session.SetButton(Input::LEFT, false);
    }

    void DragMap() {
        Drag(OneIn(3) ? AnyButton() : AnyPixel(), [this] { return AnyPixel(); });
    }

    void DragCard() {
        if (!Session::IsPlaying()) return DragMap();
        const Node& cards = Session::Find("UnitRecruit/Canvas/Panel (1)/Panel");
        if (!cards.IsActiveInScene())
            m_Session.Click(Session::Find(Format("SideButton/Canvas/Panel/Node{0}", Pick(std::array{1, 1, 2, 3, 10}))));
        if (!Session::IsPlaying()) return;
        Drag(cards.Children()[m_Random.Range(0, OneIn(2) ? 3 : 9)]->WorldRect().Centre(), [this] { return AnyMark(); });
    }

    // Long enough for a hover box or a forecast; a finger has to stay down for them.
    void Rest() {
        const bool isTouch = Input::Instance().IsTouchMode;
        m_Session.MoveTo(OneIn(2) ? AnyButton() : AnyMark());
        if (isTouch) m_Session.SetButton(Input::LEFT, true);
        m_Session.Wait(m_Random.Range(0.4f, 1.5f));
        if (isTouch) m_Session.SetButton(Input::LEFT, false);
    }

    // One step on the shortest way to a game without a popup, and in a game on to the next turn or unit.
    void MoveOn() {
        const std::map<std::string, std::string> waysOut{
            {"MainScene", "Button_L1"}, {"EnterGameScene", "ButtonPlay"}, {"GameEndScene", "CanvasGameEnd/Button"}};
        const std::string& scene = ManagerScene::Instance().CurrentSceneName;
        if (HasPopUp() && !OneIn(4)) m_Session.Press(KEY_ESCAPE);
        if (HasPopUp() || (!Session::IsPlaying() && (!waysOut.contains(scene) || OneIn(3))))
            m_Session.Click(AnyButton());
        else if (Session::IsPlaying())
            m_Session.Click(Session::Find(OneIn(3) ? "ButtonNextTurn" : "ButtonNextUnit"));
        else if (Session::IsIn(scene))
            m_Session.Click(Session::Find(waysOut.at(scene)));
        else
            m_Session.Wait(0.5f);
    }

    Session& m_Session;
    Random m_Random;
};

// How far the run has come, so that one which only walks the menus is not taken for a good one.
class Tally {
public:
    void Look() {
        for (const POPUP_NAME popUp : EnumValues<POPUP_NAME>())
            if (Session::IsOpen(popUp)) m_PopUps.insert(EnumName(popUp));
        if (!Session::IsPlaying()) return;
        const GameControlBase& game = CurrentGame();
        ++(game.IsAITurn() ? m_InComputerTurns : m_InOwnTurns);
        m_Turn = std::max(m_Turn, game.Turn());
        m_Damage = std::max(m_Damage, game.Statistic.GetValue(0, STATISTIC_TYPE::DamageUnit));
    }

    std::string Report() const {
        return Format("{0} in own turns, {1} in the computer's; up to turn {2} and {3} damage dealt. Popups: {4}.",
                      m_InOwnTurns, m_InComputerTurns, m_Turn, m_Damage, Join({m_PopUps.begin(), m_PopUps.end()}, " "));
    }

private:
    std::set<std::string> m_PopUps;
    int m_InOwnTurns = 0;
    int m_InComputerTurns = 0;
    int m_Turn = 0;
    int m_Damage = 0;
};

}  // namespace

void PlayRandomInput(Session& session, int seed, const std::function<bool(int actions)>& goesOn) {
    Monkey monkey(session, seed);
    Tally tally;
    int actions = 0;
    for (; goesOn(actions); ++actions) {
        monkey.Act();
        session.CheckLog();
        tally.Look();
        if (actions % ACTIONS_BETWEEN_DRAWINGS == 0) session.Draw();
        if (actions % ACTIONS_BETWEEN_PROBES == 0) monkey.Probe();
    }
    monkey.Probe();
    Log::Info("{0} actions. {1}", actions, tally.Report());
}
