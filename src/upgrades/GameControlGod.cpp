/*
 * Keeps the experience, level and death of both gods for a running game and starts the wars
 * between them. Once a round OnTurn adds what ManagerUpgradeGod reports for each god, derives the
 * levels from the new sums and passes a god that has risen to StartWarOn. That picks the attacker,
 * its army and the event to trigger.
 */
#include "upgrades/GameControlGod.h"

#include <algorithm>

#include "events/BaseGodWar.h"
#include "events/ManagerGameEvent.h"
#include "game/GameSetting.h"
#include "game/MyGameManager.h"
#include "objects/BasePlayerObject.h"
#include "upgrades/ConfigUpgradeGod.h"
#include "upgrades/ManagerUpgradeGod.h"

namespace {

// Far beyond every level. A damaged save must not make the sum overflow.
constexpr int HIGHEST_EXP = 1'000'000'000;

// Any level but 1 and 2 gets the single unit at index 6. Level 0 does not come here, as StartWarOn
// is called for a god that has just risen.
GodArmy GetArmy(GOD_TYPE attacker, int level) {
    const auto& units = ConfigUpgradeGod::DIC_GOD_UNIT[attacker];
    if (level == 1) return {units[2], units[1], units[0]};
    if (level == 2) return {units[5], units[4], units[3]};
    return {units[6]};
}

}  // namespace

void GameControlGod::Initial(const std::optional<GodDataVariable>& data) {
    m_DataVariable = {};
    if (!data) return;

    if (data->FinalGod && IsNamed(*data->FinalGod)) m_DataVariable.FinalGod = data->FinalGod;
    // Walks its own two gods rather than the saved ones, so the order of GOD_TYPE holds whatever
    // the record looks like. A god missing there keeps its defaults, and of two entries for one
    // god the first counts.
    for (GodInfo& god : m_DataVariable.ArrayGod) {
        const auto saved = std::ranges::find(data->ArrayGod, god.God, &GodInfo::God);
        if (saved == data->ArrayGod.end()) continue;
        god.Level = std::clamp(saved->Level, 0, ConfigUpgradeGod::MAX_LEVEL);
        god.Exp = std::clamp(saved->Exp, 0, HIGHEST_EXP);
        god.IsDead = saved->IsDead;
    }
}

void GameControlGod::OnTurn() {
    if (m_GameControl.CurrentPlayerIndex() != m_GameControl.Player.GetFirstHumanPlayerIndex()) return;

    // Before the levels: a war that one god's level brings would leave the other without its share.
    for (GodInfo& god : m_DataVariable.ArrayGod) god.Exp += ManagerUpgradeGod::Instance().GetCurrentGodExpAdd(god.God);
    for (GodInfo& god : m_DataVariable.ArrayGod) {
        const int levelBefore = god.Level;
        // The level follows from the experience alone; the stored one just shows whether it rose.
        // It is stored even when no war may start, so a war left out here is not made up for
        // later.
        god.Level = ConfigUpgradeGod::GetLevelForExp(god.Exp);
        if (god.Level > levelBefore && !FinalGod() && !CurrentSetting().AdvanceSet.NoEventGod) StartWarOn(god);
    }
}

bool GameControlGod::CheckIsGodInEvent() const {
    const int playerIndex = m_GameControl.Player.GetFirstHumanPlayerIndex();
    return m_GameControl.GameEvent.CheckWorkEvent(GAME_EVENT::GodSmall, playerIndex) ||
           m_GameControl.GameEvent.CheckWorkEvent(GAME_EVENT::GodFinal, playerIndex);
}

void GameControlGod::SetGodDead(GOD_TYPE god) {
    // From here on CanTakeSlot refuses this god to players who hold no slot.
    m_DataVariable.ArrayGod[static_cast<std::size_t>(god)].IsDead = true;
    for (const auto& player : m_GameControl.Player.ListPlayer()) {
        const auto& choice = player->DataVariable().UpgradeGod;
        if (choice && choice->God == god) player->ResetUpgradeGod(false);
    }
}

void GameControlGod::StartWarOn(const GodInfo& defender) {
    const GOD_TYPE attacker = defender.God == GOD_TYPE::Light ? GOD_TYPE::Dark : GOD_TYPE::Light;
    const bool isLast = defender.Level == ConfigUpgradeGod::MAX_LEVEL;
    // This is the attacker, not the god that reached the highest level. Once it is set, OnTurn
    // starts no further war, not even for the second god in the same pass.
    if (isLast) m_DataVariable.FinalGod = attacker;

    const BaseGameEvent* event =
        ManagerGameEvent::Instance().GetEvent(isLast ? GAME_EVENT::GodFinal : GAME_EVENT::GodSmall);
    if (const auto* war = dynamic_cast<const BaseGodWar*>(event))
        war->OnTrigger(attacker, defender.God, GetArmy(attacker, defender.Level));
}
