/*
 * Runs a game from its setup or a loaded save through the turns to the win check. Initial must
 * come before StartTurns, which queues the first step. From then on GoNextTurn ends one player's
 * turn, makes the checks for the next and queues its start. The state changes at once, while the
 * start of a turn waits in the animation queue behind the pictures. A decided game stops this loop
 * until ResumeTurns.
 */
#include "game/GameControlBase.h"

#include <algorithm>
#include <ranges>
#include <set>
#include <utility>

#include "ai/BaseAI.h"
#include "core/ManagerUI.h"
#include "editor/ManagerTrigger.h"
#include "engine/Scheduler.h"
#include "events/ManagerGameEvent.h"
#include "game/GameManagerAnimation.h"
#include "game/MyGameManager.h"
#include "game/PlayScreen.h"
#include "game/SaveGame.h"
#include "map/MapGame.h"
#include "objects/BaseCity.h"
#include "objects/BaseElement.h"
#include "objects/BasePlayerObject.h"
#include "objects/BaseUnit.h"
#include "objects/ManagerBuildingData.h"
#include "objects/ManagerCityData.h"
#include "objects/ManagerUnitData.h"
#include "progress/ManagerTeach.h"
#include "upgrades/ManagerUpgradeKnowledge.h"
#include "upgrades/ManagerUpgradeUnitHammer.h"

namespace {

constexpr float PAUSE_BEFORE_GAME = 0.3f;

// `objects` is a copy: one object's check may take others off the map, and those get no check any more.
template <class Object>
void CheckLastToFirst(std::vector<Object*> objects, GAME_TURN_CHECK check, int playerIndex) {
    // The index is that of the player whose turn it is, not of the owner. Objects of all players
    // get the check and have to compare for themselves.
    for (Object* object : objects | std::views::reverse) {
        if (CurrentMap().IsOnMap(*object)) object->TurnCheck(check, playerIndex);
    }
}

// Tells whether this one city is enough to keep its owner from being beaten. AllCastle accepts any
// castle type, Capital only a "Castle" with a "Palace", and the remaining conditions any city that
// can recruit.
bool KeepsOwnerInGame(const BaseCity& city, WIN_CONDITION condition) {
    const std::string& type = city.Info().CityType;
    if (condition == WIN_CONDITION::AllCastle) return ConfigCity::IsCastle(type);
    if (condition == WIN_CONDITION::Capital) return type == "Castle" && city.CheckBuilding("Palace");
    return city.Info().IsRecruit;
}

bool StillStands(int playerIndex, WIN_CONDITION condition) {
    const MapGame& map = CurrentMap();
    // Only under AllUnit do units count, and there one unit or one recruiting city is enough.
    // Under AllCastle a player with ten units and no castle is beaten.
    if (condition == WIN_CONDITION::AllUnit && !map.GetPlayerUnitList(playerIndex).empty()) return true;
    return std::ranges::any_of(map.AllCity(), [&](const BaseCity* city) {
        return city->PlayerIndex() == playerIndex && KeepsOwnerInGame(*city, condition);
    });
}

}  // namespace

// ---- Starting and saving ----

void GameControlBase::Initial(const GameSetting& setting) {
    m_GameData.Turn = 1;
    m_GameData.Difficulty = setting.Difficulty;
    Player.Initial(setting.ListPlayerSetting);
    AI.Initial({});
    GameEvent.Initial(std::nullopt);
    God.Initial(std::nullopt);
    Teach.Initial(std::nullopt);
    Statistic.Initial(std::nullopt);
    Shop.Initial(std::nullopt);
    Trigger.Initial(std::nullopt);
    Campaign.Initial(std::nullopt);
    InitialGameManager(true);
    InitialMode(nullptr);
}

void GameControlBase::Initial(const GameControlDataVariable& data) {
    // Tells StartTurns to take up the saved turn where it was, without making the checks of its
    // start again.
    m_IsLoadGame = true;
    m_GameData = data.DataNormal;
    Player.Initial(data.DataPlayer);
    AI.Initial(data.DataAI);
    GameEvent.Initial(data.DataEvent);
    God.Initial(data.DataGod);
    Teach.Initial(data.DataTeach);
    Statistic.Initial(data.DataStatistic);
    Shop.Initial(data.DataShop);
    Trigger.Initial(data.DataTrigger);
    Campaign.Initial(data.DataCampaign);
    InitialGameManager(false);
    InitialMode(&data);
    // Otherwise set by GoNextTurn, which a loaded game does not pass through at its start.
    m_IsHumanTurnOpen = !IsAITurn();
}

// Bonuses are not saved. They are worked out again here, in this order, before any object is placed.
void GameControlBase::InitialGameManager(bool isStartGame) {
    ManagerUnitData::Instance().Init();
    ManagerCityData::Instance().Init();
    ManagerBuildingData::Instance().Init();
    ManagerUpgradeKnowledge::Instance().InitialUpgrade(isStartGame);
    ManagerUpgradeUnitHammer::Instance().InitialUpgrade();
    ManagerGameEvent::Instance().InitialUnitData();
}

// The counterpart of the loading Initial: each part stored here is read back there. A new part has
// to be added to both, or it is lost on loading.
GameControlDataVariable GameControlBase::GetDataVariable() const {
    GameControlDataVariable data;
    data.DataNormal = m_GameData;
    data.DataAI = AI.AIData();
    data.DataPlayer = Player.DataPlayer();
    data.DataEvent = GameEvent.ToStore();
    data.DataGod = God.GodData();
    data.DataTeach = Teach.TeachData();
    data.DataStatistic = Statistic.StatisticData();
    data.DataShop = Shop.ShopData();
    data.DataTrigger = Trigger.TriggerData;
    data.DataCampaign = Campaign.CampaignData();
    return data;
}

// ---- What all modes do alike ----

void GameControlBase::StartTurns() {
    GameManagerAnimation& queue = GameManagerAnimation::Instance();
    queue.AddInterval(PAUSE_BEFORE_GAME);
    if (!m_IsLoadGame) {
        // With true no turn is ended first, so the player at the current index gets the start
        // checks and begins.
        queue.AddNoSkip([this] { GoNextTurn(true); });
        return;
    }
    // A save that had to wait for the queue may have been written after the game had ended or the turn was handed over.
    if (IsDecided()) queue.AddNoSkip([this] { ShowEnd(); });
    if (IsAITurn()) {
        queue.AddNoSkip([this] {
            PlayScreen::Current().OnTurnStartAI();
            HandOverToComputer();
        });
    }
}

void GameControlBase::StartComputerTurn() {
    PlayScreen::Current().OnTurnStartAI();
    ReportTurnStart();
    HandOverToComputer();
}

void GameControlBase::HandOverToComputer() {
    // The player is looked up when this runs, not when it is queued.
    const auto play = [this] { AI.GetAI(CurrentPlayerIndex()).StartTurn(); };
    // The pause alone is not enough, as pictures may still be waiting when it is over. Going
    // through the queue as well lets the computer player begin after them.
    After(PAUSE_BEFORE_TURN, [play] { GameManagerAnimation::Instance().AddNoSkip(play); });
}

void GameControlBase::ReportTurnStart() const {
    ManagerTrigger::Instance().OnTriggerTurnStart(Turn(), Player.GetColorForPlayerIndex(CurrentPlayerIndex()));
}

// Needs a decided game, since the result is read without a test. A skip is ended first, so that
// the map is displayed again behind the page.
void GameControlBase::ShowEnd() {
    if (GameManagerAnimation::Instance().InSkip()) EndSkip();
    ManagerUI::Instance().Announce(*m_GameData.IsWin ? POPUP_NAME::WinPage : POPUP_NAME::LosePage);
}

// ---- The turn loop ----

void GameControlBase::GoNextTurn(bool isStartGame) {
    GameManagerAnimation& queue = GameManagerAnimation::Instance();
    // A beaten player still gets the checks, for the sake of the buffs they have cast. The nature player is never
    // beaten, so this ends.
    for (;; isStartGame = false) {
        // Asked on each pass, because the checks of the pass before may have decided the game. The
        // flag lets ResumeTurns know that a turn is owed.
        if (IsDecided()) {
            m_WasTurnRefused = true;
            return;
        }
        if (!isStartGame) EndTurn();
        // A skip goes on to the next person's turn. Where all are computers, it ends with the turn that it skips.
        if (queue.InSkip() && (!IsAITurn() || !Player.GetNextPerson())) EndSkip();
        TurnCheck(GAME_TURN_CHECK::Start);
        // If player 1 is beaten when player 0 ends, the loop makes the start checks for 1, ends
        // that turn at once and stops at player 2, if that one is still in the game.
        if (Player.CheckPlayerStatus(CurrentPlayerIndex())) break;
    }
    // Queued, so that a person can act only after the pictures of the checks have been shown.
    queue.AddNoSkip([this, isStartGame] {
        m_IsHumanTurnOpen = !IsAITurn();
        StartTurn(isStartGame);
    });
}

void GameControlBase::EndHumanTurn() {
    if (!CanHumanAct()) return;
    // Must come before GoNextTurn, which moves the current index on to another player.
    ManagerTeach::Instance().CompleteTeach(CurrentPlayerIndex(), TEACH_ACTION::GoNextTurn);
    GoNextTurn(false);
}

// The checks, the trigger and the screen all come before the index moves, as they concern the
// player who is finishing.
void GameControlBase::EndTurn() {
    m_IsHumanTurnOpen = false;
    Stage.UnSelectTarget();
    TurnCheck(GAME_TURN_CHECK::End);
    ManagerTrigger::Instance().OnTriggerTurnEnd(Turn(), Player.GetColorForPlayerIndex(CurrentPlayerIndex()));
    PlayScreen::Current().OnTurnEnd();

    // With four players the index goes from 2 to 3 and then back to 0. Only that return to 0
    // completes a round and raises the turn number.
    m_GameData.Index = (m_GameData.Index + 1) % Player.Count();
    CurrentMap().Vision().CheckAllObject(true);  // for the next person, before anything of their turn is shown
    if (m_GameData.Index != 0) return;
    ++m_GameData.Turn;
    GameManagerAnimation::Instance().AddNoSkip([] { ManagerTrigger::Instance().UpdateTurn(); });
}

void GameControlBase::TurnCheck(GAME_TURN_CHECK check) {
    MapGame& map = CurrentMap();
    const int index = CurrentPlayerIndex();
    const bool isStart = check == GAME_TURN_CHECK::Start;

    map.Aura().OnTriggerTurn(check);
    CheckLastToFirst(map.AllElement(), check, index);
    CheckLastToFirst(map.AllCity(), check, index);
    CheckLastToFirst(map.AllUnit(), check, index);
    for (const auto& player : Player.ListPlayer()) player->TurnCheck(check, index);
    // A second pass over the units, after the players' own checks. The map is asked again, so
    // units that came or went during the first pass are accounted for.
    CheckLastToFirst(map.AllUnit(), isStart ? GAME_TURN_CHECK::StartPassive : GAME_TURN_CHECK::EndPassive, index);

    // Happens at the start of each player's turn, not once a round.
    if (isStart) {
        GameEvent.OnTurn();
        God.OnTurn();
        Shop.OnTurn();
    }
    map.Aura().CheckAllObject();
    map.Vision().CheckAllObject(true);
}

void GameControlBase::ResumeTurns() {
    // The flag is read and cleared in one step, so a second call queues nothing. The decision must
    // have been lifted by the time the entry runs, or the turn is refused again.
    if (!std::exchange(m_WasTurnRefused, false)) return;
    GameManagerAnimation::Instance().AddNoSkip([this] { GoNextTurn(true); });
}

void GameControlBase::EndSkip() {
    GameManagerAnimation::Instance().SetSkip(false);
    // The dead are cleared away before the display starts, so that it begins with the objects
    // still in play.
    CurrentMap().CleanAllDead();
    CurrentMap().StartObjectDisplay();
}

bool GameControlBase::CanTouch() const { return !GameManagerAnimation::Instance().InAnimation(); }

void GameControlBase::After(float seconds, std::function<void()> action) {
    Scheduler::Instance().AwaitForSeconds(m_Timers, seconds, std::move(action));
}

// ---- The win check ----

void GameControlBase::CheckWin(WIN_CHECK reason) {
    const WIN_CONDITION condition = CurrentSetting().WinCondition;
    // A result is final: once decided, later deaths or captures cannot turn it round.
    if (IsDecided() || condition == WIN_CONDITION::None) return;
    if (reason == WIN_CHECK::UnitDied && condition != WIN_CONDITION::AllUnit) return;
    CheckStatus(condition);
    AfterStatus();
}

void GameControlBase::CheckStatus(WIN_CONDITION condition) {
    // All are judged before anybody's units go, whose deaths might take others with them.
    std::vector<int> beaten;
    // The nature player's index is the upper bound, so it is never judged.
    for (int index = 0; index < Player.GetNaturePlayerIndex(); ++index) {
        if (Player.CheckPlayerStatus(index) && !StillStands(index, condition)) beaten.push_back(index);
    }
    for (int index : beaten) {
        // Set before the clean-up, so that a win check set off by the removals does not judge this
        // player again.
        Player.GetPlayerObject(index).SetPlayerStatus(false);
        CleanPlayer(index);
    }
}

void GameControlBase::CleanPlayer(int playerIndex) {
    MapGame& map = CurrentMap();
    // A copy, because RemoveUnit changes the map's list. A unit may also have left the map through
    // the removal of another, hence the test below.
    const std::vector<BaseUnit*> units = map.AllUnit();
    for (BaseUnit* unit : units | std::views::reverse) {
        if (unit->PlayerIndex() == playerIndex && map.IsOnMap(*unit)) Action.RemoveUnit(*unit);
    }
    for (BaseCity* city : map.AllCity() | std::views::reverse) {
        if (city->PlayerIndex() == playerIndex) city->OnCapture(Player.GetNaturePlayerIndex());
    }
    // RemoveUnit has refreshed for the units, but the cities changed hands after that.
    GameControlAction::Refresh();
}

// Computer players among themselves play until one team is left.
void GameControlBase::AfterStatus() {
    const bool hasPerson = !Player.IsAIPlayer(Player.GetFirstHumanPlayerIndex());
    bool isPersonLeft = false;
    std::set<int> teams;
    for (int index = 0; index < Player.GetNaturePlayerIndex(); ++index) {
        if (!Player.CheckPlayerStatus(index)) continue;
        isPersonLeft |= !Player.IsAIPlayer(index);
        teams.insert(Player.GetTeamForIndex(index));
    }
    // With a person in the game, it is lost once no person is left, even if a computer ally still
    // stands. If one is left and only one team remains, it must be that person's team, so the game
    // is won. Players 0 and 1 in one team against player 2 make two teams, and play goes on until
    // one falls.
    if (hasPerson ? !isPersonLeft : teams.size() <= 1) {
        GameLose();
    } else if (teams.size() == 1) {
        GameWin(false);
    }
}
