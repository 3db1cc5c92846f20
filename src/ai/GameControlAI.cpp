/*
 * Builds a decision maker for each computer player and keeps it under that player's index. Initial
 * settles which plan a player gets, and CreateAI turns player and plan into an object of the
 * fitting class. AIData gathers the plans again into a map of the shape that Initial takes, so the
 * two together carry plans from one session to the next.
 */
#include "ai/GameControlAI.h"

#include "ai/AINature.h"
#include "game/GameSetting.h"
#include "game/MyGameManager.h"
#include "objects/PlayerObjectData.h"

namespace {

std::unique_ptr<BaseAI> CreateAI(const PlayerObjectDataVariable& player, AIDataVariable plan) {
    // This test comes first because the game type matters only for the nature player; all others
    // get the plain BaseAI in every mode.
    if (!CurrentGame().Player.IsNaturePlayer(player.PlayerIndex))
        return std::make_unique<BaseAI>(player, std::move(plan));
    if (CurrentSetting().GameType == GAME_TYPE::Normal) return std::make_unique<AINature>(player, std::move(plan));
    return std::make_unique<AIHeroChallenge>(player, std::move(plan));
}

}  // namespace

GameControlAI::GameControlAI(GameControlBase& game) : m_GameControl(game) {}
// Defined here because the header only declares BaseAI, and destroying the unique_ptrs needs the
// whole class.
GameControlAI::~GameControlAI() = default;

void GameControlAI::Initial(const OrderedMap<int, AIDataVariable>& data) {
    for (int index = 0; index < m_GameControl.Player.Count(); ++index) {
        const PlayerObjectDataVariable& player = m_GameControl.Player.GetPlayerData(index);
        // Persons get no entry, so the indices in m_DicAI may have gaps.
        if (!player.IsAI) continue;
        const AIDataVariable* saved = data.Find(index);
        // The saved plan is copied, as the caller's map is const; a random one is drawn only when
        // none was found.
        m_DicAI.Set(index, CreateAI(player, saved ? *saved : ConfigAI::GetRandomAIData(player.Race)));
    }
}

OrderedMap<int, AIDataVariable> GameControlAI::AIData() const {
    OrderedMap<int, AIDataVariable> data;
    for (const auto& [index, player] : m_DicAI) data.Set(index, player->DataVariable());
    return data;
}
