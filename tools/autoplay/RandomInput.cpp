#include <algorithm>
#include <iostream>
#include <map>
#include <set>

#include "autoplay/Runs.h"
#include "autoplay/Session.h"
#include "core/ManagerScene.h"
#include "core/ManagerUI.h"
#include "editor/ConfigEditorMap.h"
#include "editor/MapEditor.h"
#include "editor/MapFile.h"
#include "editor/MyEditorManager.h"
#include "engine/Files.h"
#include "engine/Window.h"
#include "engine/base/Random.h"
#include "engine/base/Strings.h"
#include "engine/scene/Stage.h"
#include "engine/templates/TextCheck.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/InputField.h"
#include "game/MyGameManager.h"
#include "map/MapGame.h"
#include "objects/BaseUnit.h"
#include "playtest/Trials.h"
#include "ui/editor/EditorMapView.h"
#include "ui/editor/UISceneEditor.h"
#include "ui/play/UIScenePlay.h"

namespace {

constexpr int ACTIONS_BETWEEN_PROBES = 250;
constexpr int ACTIONS_BETWEEN_DRAWINGS = 50;
constexpr int ACTIONS_BETWEEN_READINGS = 10;
constexpr float LONGEST_ROUND = 900;  // seconds
constexpr int MOST_TRIES = 300;
constexpr const char* FRONT = "Front";  // the map of the skirmish
constexpr std::string_view KEYS = "1234567890  nnetzcbqogawsd\r\r\r\x1b";
constexpr const char* TYPED[] = {"a", " ", "../", "{0}", "<b>", "名字", "WWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWW"};
constexpr const char* NUMBERS[] = {"", "0", "1", "12", "-1", "0.5", "1e30", "nan", "2147483647", "-2147483648"};

template <class Widget>
void CollectReachable(const Node& node, std::vector<const Node*>& found) {
    if (!node.IsActive()) return;
    if (node.TryGet<Widget>() && Session::IsReachable(node)) found.push_back(&node);
    for (const auto& child : node.Children()) CollectReachable<Widget>(*child, found);
}

// The button of each scene that leads towards the playground.
std::map<std::string, std::string> WaysTo(PLAYGROUND playground, bool isHeroChallenge) {
    switch (playground) {
        case PLAYGROUND::Skirmish:
            return {{"MainScene", "Button_L3"},
                    {"CustomMapScene", "CanvasBase/Button (3)"},
                    {"EnterGameScene", "ButtonBack"}};
        case PLAYGROUND::Challenge:
            return {{"MainScene", "Button_L5"},
                    {"ChallengeScene", Format("CanvasBase/Image ({0})/Button (1)", isHeroChallenge ? 1 : 2)}};
        case PLAYGROUND::Editor: return {{"MainScene", "Button_L3"}, {"CustomMapScene", "CanvasBase/Button"}};
        case PLAYGROUND::Encyclopedia: break;
    }
    return {{"MainScene", "Button_R2"}};
}

// Its chance is its own, so that it does not disturb the game's. Blind taps would seldom hit anything: most go to a
// button, a unit or a marked cell. No action waits for the one before.
class Monkey {
public:
    Monkey(Session& session, PLAYGROUND playground, int seed)
        : m_Session(session), m_Playground(playground), m_Random(seed) {}

    void Act() {
        using Actions = std::vector<std::pair<int, void (Monkey::*)()>>;  // with their shares in 100
        static const Actions IN_GAME{{26, &Monkey::TapButton},  {14, &Monkey::TapUnit},  {18, &Monkey::TapMark},
                                     {6, &Monkey::TapAnywhere}, {8, &Monkey::DragCard},  {3, &Monkey::DragMap},
                                     {2, &Monkey::TurnWheel},   {10, &Monkey::PressKey}, {1, &Monkey::TypeText},
                                     {4, &Monkey::Rest},        {8, &Monkey::MoveOn}};
        static const Actions ELSEWHERE{{62, &Monkey::TapButton}, {6, &Monkey::TapUnit},   {8, &Monkey::TapAnywhere},
                                       {4, &Monkey::DragMap},    {5, &Monkey::TurnWheel}, {2, &Monkey::PressKey},
                                       {8, &Monkey::FillField},  {2, &Monkey::Rest},      {3, &Monkey::MoveOn}};
        if (m_Playground == PLAYGROUND::Encyclopedia && !HasArrived()) return MoveOn();
        int roll = m_Random.Range(0, 100);
        for (const auto& [share, action] : SeeksGame() || Session::IsPlaying() ? IN_GAME : ELSEWHERE)
            if ((roll -= share) < 0) return (this->*action)();
    }

    // Whatever has gone before, a player must be able to get back to the playground and go on there.
    void Probe() {
        m_Session.Wait(0.3f);  // or the next click might be the second of a double one
        for (int tries = 0; !HasArrived(); ++tries) {
            if (m_Playground == PLAYGROUND::Skirmish) KeepFront();
            Session::Require(tries < MOST_TRIES, Format("there is a way back to the {0}", EnumName(m_Playground)));
            MoveOn();
            m_Session.WaitUntil(
                "the computer players and the queue are through", [this] { return !IsWaiting(); }, LONGEST_ROUND);
            m_Session.Wait(0.3f);
        }
        if (SeeksGame()) {
            CheckPictures();
            EndTurn();
        }
        if (!IsEditing()) return;
        MyEditorManager& editor = MyEditorManager::Instance();
        Session::Require(editor.SaveGame("Probe"), "the map can be saved");
        const std::string path = ConfigEditorMap::GetMapLocaltion("Probe", MAP_LOCATION::Own);
        Session::Require(MapFile::Read(path) == editor.GetData(), "the map comes back the same");
    }

private:
    // For the map list, from which it may be deleted: armies that stand face to face.
    void KeepFront() {
        if (!UserFolder::Exists(ConfigEditorMap::GetMapLocaltion(FRONT, MAP_LOCATION::Own)))
            Session::Require(MapFile::Write(FRONT, MakeCrowdedMap(m_Random)), "the crowded map can be saved");
    }

    // Whatever is still appearing or dying gets the time for it.
    void CheckPictures() {
        m_Session.Wait(3);
        if (!HasArrived()) return;  // something else has begun
        for (const auto& [object, view] : CurrentPlayUI().Views())
            Session::Require(CurrentMap().IsOnMap(*object),
                             "each picture on the map belongs to an object that is there");
    }

    void EndTurn() {
        const auto turn = [] { return std::pair(CurrentGame().Turn(), CurrentGame().CurrentPlayerIndex()); };
        const auto before = turn();
        m_Session.Tap("SideButton/Canvas/ButtonNextTurn");
        if (Session::IsOpen(POPUP_NAME::SmallConfirm)) m_Session.Tap("SmallConfirm/Canvas/Button");
        m_Session.WaitUntil("the turn ends", [&] { return turn() != before || CurrentGame().IsDecided(); });
        if (m_Playground == PLAYGROUND::Challenge) MakePicks();
    }

    // Where the new turn begins with a pick, each brings the one after it.
    void MakePicks() {
        const auto isReady = [this] { return !IsWaiting() || CurrentGame().IsDecided(); };
        for (;;) {
            m_Session.WaitUntil("the next pick or the player's move comes", isReady, LONGEST_ROUND);
            if (!HasPopUp() || CurrentGame().IsDecided()) return;
            m_Session.Click(*ManagerUI::Instance().PopUpLayer().Children().back()->Search("Button"));
            m_Session.Wait(0.3f);
        }
    }

    static bool HasPopUp() { return ManagerUI::Instance().IsHavePopUp(); }
    static bool IsEditing() { return Session::IsIn("EditorScene"); }
    bool IsWaiting() const { return IsInRightGame() && !Session::IsPersonsMove() && !HasPopUp(); }

    bool SeeksGame() const { return m_Playground == PLAYGROUND::Skirmish || m_Playground == PLAYGROUND::Challenge; }

    bool HasArrived() const {
        if (m_Playground == PLAYGROUND::Encyclopedia) return Session::IsOpen(POPUP_NAME::Encyclopedia);
        return !HasPopUp() && (SeeksGame() ? Session::IsPersonsMove() && IsInRightGame() : IsEditing());
    }

    // A map can also be left to the computer players alone.
    bool IsInRightGame() const {
        if (!SeeksGame() || !Session::IsPlaying()) return false;
        const bool hasPerson =
            std::ranges::count(CurrentSetting().ListPlayerSetting, false, &PlayerObjectDataMapCreate::IsAI) > 0;
        return m_Playground != PLAYGROUND::Skirmish || (hasPerson && CurrentSetting().MapName == FRONT);
    }

    bool OneIn(int count) { return m_Random.Range(0, count) == 0; }
    const auto& Pick(const auto& list) { return list[m_Random.Range(0, static_cast<int>(std::size(list)))]; }

    Vector2 AnyPixel() {
        const Vector2 size = Window::Instance().Size();
        return {m_Random.Range(0.f, size.x), m_Random.Range(0.f, size.y)};
    }

    template <class Widget>
    Vector2 AnyWidget() {
        std::vector<const Node*> widgets;
        CollectReachable<Widget>(Stage::Instance().Root(), widgets);
        return widgets.empty() ? AnyPixel() : Pick(widgets)->WorldRect().Centre();
    }

    Vector2 AnyButton() { return AnyWidget<Button>(); }

    Vector2 AnyCell(const std::function<bool(RowCol)>& fits) {
        const bool isEditing = IsEditing();
        if (!isEditing && !Session::IsPlaying()) return AnyPixel();
        std::vector<Vector2> pixels;
        for (const RowCol cell : CellsOf(isEditing ? EditedMap().MapSize() : CurrentMap().MapTable().Size())) {
            if (!fits(cell)) continue;
            const Vector2 pixel =
                isEditing ? UISceneEditor::Current().MapView().ScreenPositionOf(cell) : Session::PixelOf(cell);
            if (Rect{{}, Window::Instance().Size()}.Contains(pixel)) pixels.push_back(pixel);
        }
        return pixels.empty() ? AnyPixel() : Pick(pixels);
    }

    Vector2 AnyMark() {
        if (!Session::IsPlaying()) return AnyPixel();
        const bool wantsTarget = OneIn(2) && !CurrentGame().Stage.ListTargetTile().empty();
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
        m_Session.Click(AnyCell([isEditing = IsEditing()](RowCol cell) {
            if (isEditing) return EditedMap().GetUnitInRowCol(cell) || EditedMap().GetCityInRowCol(cell);
            return CurrentMap().GetUnitTest(cell) || CurrentMap().GetCityInRowCol(cell);
        }));
    }

    void TapMark() { m_Session.Click(AnyMark(), Input::Instance().IsTouchMode ? Input::LEFT : Input::RIGHT); }
    void TapAnywhere() { m_Session.Click(AnyPixel(), OneIn(3) ? Input::RIGHT : Input::LEFT); }
    void TurnWheel() { m_Session.Wheel(m_Random.Range(-3.f, 3.f)); }
    void PressKey() { m_Session.Press(Pick(KEYS)); }
    void TypeText() { m_Session.Type(Pick(TYPED)); }

    void FillField() {
        m_Session.Click(AnyWidget<InputField>());
        if (OneIn(3)) return TypeText();
        for (int letter = 0; letter < 4; ++letter) m_Session.Press('\b');
        m_Session.Type(Pick(NUMBERS));
    }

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

    // Fingers have no Escape. The cross is the button furthest to the upper right.
    void ClosePopUp() {
        if (!Input::Instance().IsTouchMode) return m_Session.Press(KEY_ESCAPE);
        std::vector<const Node*> buttons;
        CollectReachable<Button>(Stage::Instance().Root(), buttons);
        const auto nearness = [](const Node* button) {
            const Vector2 pixel = button->WorldRect().Centre();
            return pixel.x + pixel.y;
        };
        if (!buttons.empty()) m_Session.Click(*std::ranges::max(buttons, {}, nearness));
    }

    // One step on the shortest way to the playground, and in a game on to the next turn or unit.
    void MoveOn() {
        std::map<std::string, std::string> waysOut = WaysTo(m_Playground, OneIn(2));
        waysOut.insert({{"GameEndScene", "CanvasGameEnd/Button"}});
        const std::string& scene = ManagerScene::Instance().CurrentSceneName;
        const bool isInWrongGame = Session::IsPlaying() && !IsInRightGame();
        if (isInWrongGame && !HasPopUp()) return m_Session.Click(Session::Find("SideButton/Canvas/ButtonMenu"));
        if (HasPopUp() && !isInWrongGame && !OneIn(4)) {
            ClosePopUp();
            if (OneIn(2)) return;  // a click might open again what has just been closed
        }
        if (IsEditing() && m_Playground != PLAYGROUND::Editor && !HasPopUp()) {
            const Node& leave = Session::Find("EditorSceneTop/Canvas/Image (1)/Button (5)");
            return m_Session.Click(leave.IsActiveInScene() ? leave
                                                           : Session::Find("EditorSceneTop/Canvas/Panel/Button (0)"));
        }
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
    const PLAYGROUND m_Playground;
    Random m_Random;
};

// How far the run has come, so that one which only walks the menus is not taken for a good one.
class Course {
public:
    void Look() {
        for (const POPUP_NAME popUp : EnumValues<POPUP_NAME>())
            if (Session::IsOpen(popUp)) m_PopUps.insert(EnumName(popUp));
        if (!Session::IsPlaying()) return;
        const GameControlBase& game = CurrentGame();
        ++(game.IsAITurn() ? m_InComputerTurns : m_InOwnTurns);
        m_Turn = std::max(m_Turn, game.Turn());
        for (int player = 0; player < game.Player.Count(); ++player)
            m_Damage = std::max(m_Damage, game.Statistic.GetValue(player, STATISTIC_TYPE::DamageUnit));
    }

    bool HasFought() const { return m_Damage > 0; }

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

void PlayRandomInput(Session& session, PLAYGROUND playground, int seed,
                     const std::function<bool(int actions)>& goesOn) {
    Monkey monkey(session, playground, seed);
    Course course;
    int actions = 0;
    for (; goesOn(actions); ++actions) {
        monkey.Act();
        // Outside a game there are cards that slide off the screen, and lists of whatever has been typed.
        if (actions % ACTIONS_BETWEEN_READINGS == 0 && Session::IsPlaying()) CheckTexts(Stage::Instance().Root());
        session.CheckLog();
        course.Look();
        if (actions % ACTIONS_BETWEEN_DRAWINGS == 0) session.Draw();
        if (actions % ACTIONS_BETWEEN_PROBES == 0) monkey.Probe();
    }
    monkey.Probe();
    Session::Require(playground != PLAYGROUND::Skirmish || course.HasFought(),
                     "the armies have met: " + course.Report());
    std::cout << Format("{0} actions. {1}\n", actions, course.Report());
}
