#include "progress/GameControlModeChallenge.h"

#include "buffs/ManagerBuff.h"
#include "core/ConfigWord.h"
#include "core/ManagerLocalData.h"
#include "core/ManagerUI.h"
#include "engine/base/Numbers.h"
#include "game/GameManagerAnimation.h"
#include "game/GameSetting.h"
#include "game/MyGameManager.h"
#include "game/PlayScreen.h"
#include "map/MapGame.h"
#include "objects/BasePlayerObject.h"
#include "objects/BaseUnit.h"
#include "progress/ManagerChallenge.h"
#include "upgrades/ManagerUpgradeKnowledge.h"

namespace {

constexpr int RAGE_WARNING_TURNS = 3;
constexpr int UNTIL_RUN_ENDS = 9999;  // turns

std::vector<BaseUnit*> GetWaveEnemies() {
    return CurrentMap().GetPlayerUnitList(CurrentGame().Player.GetNaturePlayerIndex());
}

void AddLastingBuff(BaseMapObject& carrier, BUFF_TYPE buff, int stack) {
    if (stack > 0) carrier.AddBuff(ManagerBuff::Create(buff, 0, stack, UNTIL_RUN_ENDS, carrier.PlayerIndex()));
}

int GetPickCount(const ChallengeWave& wave, CHALLENGE_PICK kind) {
    switch (kind) {
        case CHALLENGE_PICK::Unit: return wave.UnitNum;
        case CHALLENGE_PICK::Spell: return wave.PassiveNum;
        case CHALLENGE_PICK::Equipment: return wave.ItemNum;
        case CHALLENGE_PICK::Magic: return wave.ListMagic ? 1 : 0;
        case CHALLENGE_PICK::Knowledge: break;
    }
    return wave.ListKnowledge ? 1 : 0;
}

}  // namespace

GameControlModeChallenge::GameControlModeChallenge(const BaseManagerChallenge& manager,
                                                   std::vector<CHALLENGE_PICK> pickOrder)
    : m_Manager(manager), m_PickOrder(std::move(pickOrder)) {
    for (const CHALLENGE_PICK kind : m_PickOrder) m_Run.Picks.Set(kind, {});
}

int GameControlModeChallenge::GetWaveIndex() const { return m_Manager.Waves.GetWaveIndex(m_Run.BigIndex); }

const ChallengeWave& GameControlModeChallenge::GetWave() const { return m_Manager.Waves.GetWaveData(GetWaveIndex()); }

WaveStrength GameControlModeChallenge::GetWaveStrength() const {
    return {.EnemyBuff = m_Manager.GetBuffNumer(GetWaveIndex()), .EnemyMoveAdd = GetWave().EnemyMoveAdd};
}

// ---- Turns ----

void GameControlModeChallenge::StartGame() {
    const std::vector<BaseUnit*> own = CurrentMap().GetPlayerUnitList(Player.GetHumanPlayerIndex());
    PlayScreen::Current().SetToMapPosition(own.empty() ? ConfigChallenge::PLAYER_POSITION : own.front()->GetRowCol());
    StartTurns();
    if (!m_IsLoadGame) return;
    GameManagerAnimation::Instance().AddNoSkip([this] {
        if (!CanHumanAct()) return;
        if (m_Run.IsWaveStart) {
            StartPlayerPlay(false);
        } else {
            GoNextCheck();
        }
    });
}

void GameControlModeChallenge::StartTurn(bool /*isStartGame*/) {
    if (IsAITurn()) {
        CheckRageBuff();
        return StartComputerTurn();
    }
    // What the turn's start has set off may still kill a unit or raise one, and must not spill onto the next map.
    GameManagerAnimation::Instance().WhenSettled([this] {
        if (!CanHumanAct()) return;
        GoNextCheck();
        CheckWin(WIN_CHECK::TurnStart);
    });
}

void GameControlModeChallenge::GoNextCheck() {
    if (PrepareDuePick()) {
        // The player may put the pick off, to look around or to leave, and needs the buttons for that. It comes back
        // with the next turn.
        PlayScreen::Current().OnTurnStartHuman(false);
        PlayScreen::Current().UpdatePanels();  // with what the pick before has brought
        return PlayScreen::Current().OpenChallengePick(*this);
    }
    if (!m_Run.IsWaveStart) StartBigWave();

    const bool areEnemiesLeft = !GetWaveEnemies().empty();
    if (!areEnemiesLeft) {
        if (m_Run.SmallIndex > ConfigChallenge::WAVE_SMALL) return EndBigWave();
        SendSmallWave();
    }
    StartPlayerPlay(areEnemiesLeft);
    MyGameManager::Instance().AutoSave();
}

void GameControlModeChallenge::StartPlayerPlay(bool needTurnTip) {
    CurrentMap().ClearDeadList();
    PlayScreen::Current().OnTurnStartHuman(needTurnTip);
    if (!needTurnTip) PlayScreen::Current().StartHeroWaveAnimation(m_Run.BigIndex, m_Run.SmallIndex);
    ManagerLocalData::Instance().SaveAchievementData();
}

// ---- Picks ----

std::optional<CHALLENGE_PICK> GameControlModeChallenge::GetDuePick() const {
    if (m_Run.IsWaveStart) return {};
    for (const CHALLENGE_PICK kind : m_PickOrder) {
        if (m_Run.Picks.at(kind).Made < GetPickCount(GetWave(), kind)) return kind;
    }
    return {};
}

// An offer that was drawn ahead is empty if the wave that came next had nothing of its kind, so a wave's first pick
// gets a second draw. A pick that still has nothing to choose from is passed over.
std::optional<CHALLENGE_PICK> GameControlModeChallenge::PrepareDuePick() {
    while (const std::optional<CHALLENGE_PICK> kind = GetDuePick()) {
        ChallengePick& pick = m_Run.Picks.at(*kind);
        if (pick.Offer.empty() && pick.Made == 0) pick.Offer = DrawOffer(*kind, m_Run.BigIndex);
        if (!pick.Offer.empty()) return kind;
        CountPick(*kind);
    }
    return {};
}

void GameControlModeChallenge::Pick(std::size_t index) {
    const CHALLENGE_PICK kind = GetDuePick().value();
    AfterSelect(kind, m_Run.Picks.at(kind).Offer.at(index));
    CountPick(kind);
    GoNextCheck();
}

void GameControlModeChallenge::CountPick(CHALLENGE_PICK kind) {
    ChallengePick& pick = m_Run.Picks.at(kind);
    ++pick.Made;
    pick.Offer = DrawOffer(kind, GetNextOfferWave(kind));
}

void GameControlModeChallenge::Reroll() {
    const CHALLENGE_PICK kind = GetDuePick().value();
    ChallengePick& pick = m_Run.Picks.at(kind);
    if (pick.RerollsLeft <= 0) return;
    Keys offer = DrawOffer(kind, m_Run.BigIndex);
    if (offer.empty()) return;
    pick.Offer = std::move(offer);
    --pick.RerollsLeft;
}

void GameControlModeChallenge::DrawFirstOffers() {
    for (auto& [kind, pick] : m_Run.Picks) pick.Offer = DrawOffer(kind, 0);
}

GameControlModeChallenge::Keys GameControlModeChallenge::DrawOffer(CHALLENGE_PICK kind, int big) const {
    const BasePlayerObject& player = Player.GetHumanPlayerObject();
    if (kind == CHALLENGE_PICK::Magic) return NamesOf(m_Manager.GetSelectMagicList(big, player.GetMyMagicList()));
    return m_Manager.GetSelectKnowledgeList(big, player.DataVariable().UpgradeKnowledge, player.GetMyMagicList());
}

void GameControlModeChallenge::AfterSelect(CHALLENGE_PICK kind, const std::string& choice) {
    const int person = Player.GetHumanPlayerIndex();
    if (kind == CHALLENGE_PICK::Magic) {
        Player.GetPlayerObject(person).AddMagicCoolDown(ParseEnum<SPELL_MAGIC>(choice).value(), 0);
    } else if (const auto cell = ManagerUpgradeKnowledge::Instance().GetUpgradePosition(person, choice)) {
        Action.UpgradeKnowledge(person, cell->Row, cell->Column, choice);
    }
}

// ---- Waves ----

void GameControlModeChallenge::StartBigWave() {
    AddPlayerUnits();
    GameManagerAnimation::Instance().AddAnimation(
        [] { PlayScreen::Current().SetToMapPosition(ConfigChallenge::PLAYER_POSITION); });
    BasePlayerObject& player = Player.GetHumanPlayerObject();
    AddLastingBuff(player, BUFF_TYPE::HeroChallengeMagicMana, GetWave().MagicBuffNum);
    AddLastingBuff(player, BUFF_TYPE::HeroChallengeMagicLevel, 1);
    m_Run.IsWaveStart = true;
}

void GameControlModeChallenge::SendSmallWave() {
    m_Run.CurrentWaveTurn = Turn();
    m_Manager.AddWaveUnit(m_Run.BigIndex, m_Run.SmallIndex++);
}

// The experience goes to the disk at once, so the save must not lead back to the boss: the last one leads to the win.
void GameControlModeChallenge::EndBigWave() {
    AddExp();
    if (++m_Run.BigIndex == m_Manager.Waves.GetWaveNumber()) {
        GameWin(false);
        return MyGameManager::Instance().SaveGame(MyGameManager::AutoSaveName(CurrentSetting().GameType));
    }

    m_Run.IsWaveStart = false;
    m_Run.CurrentWaveTurn = Turn();
    m_Run.SmallIndex = 0;
    for (auto& [kind, pick] : m_Run.Picks) pick.Made = 0;
    ResetMap();
    GoNextCheck();
    if (!m_Run.IsWaveStart) MyGameManager::Instance().AutoSave();
}

// By how many turns the small wave has outlasted its allowance.
int GameControlModeChallenge::GetRangeTurnCount() const {
    const bool isBoss = m_Run.SmallIndex > ConfigChallenge::WAVE_SMALL;
    const int turns = isBoss ? ConfigChallenge::RAGE_TURN_WAVE_BOSS : ConfigChallenge::RAGE_TURN_WAVE_UNIT;
    const float growth = isBoss ? ConfigChallenge::RAGE_WAVE_FACTOR_BOSS : ConfigChallenge::RAGE_WAVE_FACTOR_UNIT;
    return Turn() - m_Run.CurrentWaveTurn - turns - TruncateToInt(growth * static_cast<float>(m_Run.BigIndex));
}

// A stack for every turn too many. The last big wave may take as long as it takes.
void GameControlModeChallenge::CheckRageBuff() {
    const std::vector<BaseUnit*> enemies = GetWaveEnemies();
    if (enemies.empty() || m_Run.BigIndex >= m_Manager.Waves.GetWaveNumber() - 1) return;

    const int overdue = GetRangeTurnCount();
    if (enemies.front()->GetBuffStackForBuff(BUFF_TYPE::HeroChallengeEnemyRage) < overdue) {
        ManagerUI::Instance().StartTips(Word("UI_WORD_HERECHALLENGE_RANGE_TIP_2"));
        for (BaseUnit* enemy : enemies) AddLastingBuff(*enemy, BUFF_TYPE::HeroChallengeEnemyRage, 1);
    } else if (overdue <= 0 && 1 - overdue <= RAGE_WARNING_TURNS) {
        ManagerUI::Instance().StartTips(Word("UI_WORD_HERECHALLENGE_RANGE_TIP_1", 1 - overdue));
    }
}

// ---- The end ----

void GameControlModeChallenge::CheckWin(WIN_CHECK /*reason*/) {
    if (!m_Run.IsWaveStart) return;  // during the picks the player may well have no unit
    if (CurrentMap().GetPlayerUnitList(Player.GetHumanPlayerIndex()).empty()) GameLose();
}

// The run is over. Whoever stays to look around gets rid of the strip that stands for the enemies' turn.
void GameControlModeChallenge::GameGoOn() { PlayScreen::Current().OnTurnStartHuman(false); }

void GameControlModeChallenge::GameWin(bool ignoreWin) {
    if (!IsDecided()) {
        EndRun(true);
    } else if (ignoreWin) {
        ShowEnd();
    }
}

void GameControlModeChallenge::GameLose() {
    if (!IsDecided()) EndRun(false);
}

void GameControlModeChallenge::EndRun(bool isWin) {
    m_GameData.IsWin = isWin;
    ReportEnd();
    ManagerLocalData::Instance().SaveAchievementData();
    ShowEnd();
}
