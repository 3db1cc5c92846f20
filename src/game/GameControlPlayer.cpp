#include "game/GameControlPlayer.h"

#include <algorithm>
#include <optional>

#include "game/GameControlBase.h"
#include "game/GameSetting.h"
#include "objects/BasePlayerObject.h"
#include "objects/Lists.h"
#include "objects/ManagerPlayerObjectData.h"

GameControlPlayer::GameControlPlayer(GameControlBase& game) : m_GameControl(game) {}

GameControlPlayer::~GameControlPlayer() = default;

void GameControlPlayer::Initial(const std::vector<PlayerObjectDataMapCreate>& slots) {
    std::vector<PlayerObjectDataVariable> records;
    for (const PlayerObjectDataMapCreate& slot : slots) {
        records.push_back(ManagerPlayerObjectData::Instance().GetVariableData(static_cast<int>(records.size()), slot));
    }
    Initial(records);
}

void GameControlPlayer::Initial(const std::vector<PlayerObjectDataVariable>& records) {
    for (const PlayerObjectDataVariable& record : records) {
        const bool isNature = &record == &records.back();
        m_ListPlayerObject.push_back(
            std::make_unique<BasePlayerObject>(record, ManagerPlayerObjectData::Instance().GetCreateData(isNature)));
    }
}

std::vector<PlayerObjectDataVariable> GameControlPlayer::DataPlayer() const {
    std::vector<PlayerObjectDataVariable> records;
    for (const auto& player : m_ListPlayerObject) records.push_back(player->DataVariable());
    return records;
}

const PlayerObjectDataVariable& GameControlPlayer::GetPlayerData(int playerIndex) const {
    return GetPlayerObject(playerIndex).DataVariable();
}

bool GameControlPlayer::IsAIPlayer(int playerIndex) const { return GetPlayerData(playerIndex).IsAI; }

bool GameControlPlayer::CheckPlayerStatus(int playerIndex) const { return GetPlayerData(playerIndex).Status; }

PLAYER_COLOR GameControlPlayer::GetColorForPlayerIndex(int playerIndex) const {
    return GetPlayerData(playerIndex).Color;
}

int GameControlPlayer::GetTeamForIndex(int playerIndex) const { return GetPlayerData(playerIndex).Team; }

int GameControlPlayer::GetPlayerIndexForColor(PLAYER_COLOR color) const {
    for (int index = 0; index < Count(); ++index) {
        if (GetColorForPlayerIndex(index) == color) return index;
    }
    return 0;
}

int GameControlPlayer::GetTeamForColor(PLAYER_COLOR color) const {
    return GetTeamForIndex(GetPlayerIndexForColor(color));
}

std::vector<int> GameControlPlayer::GetTeamList() const {
    std::vector<int> teams;
    for (const auto& player : m_ListPlayerObject) AppendOnce(teams, player->Team());
    return teams;
}

bool GameControlPlayer::IsTeamHaveHuman(int team) const {
    return std::ranges::any_of(m_ListPlayerObject, [team](const auto& player) {
        return player->Team() == team && !player->DataVariable().IsAI;
    });
}

bool GameControlPlayer::CheckDoubleHuman() const {
    return std::ranges::count_if(m_ListPlayerObject, [](const auto& player) { return !player->DataVariable().IsAI; }) >
           1;
}

int GameControlPlayer::GetFirstHumanPlayerIndex() const {
    for (int index = 0; index < Count(); ++index) {
        if (!IsAIPlayer(index)) return index;
    }
    return 0;
}

int GameControlPlayer::GetHumanPlayerIndex() const {
    std::optional<int> beaten;
    for (int back = 0; back < Count(); ++back) {
        const int index = (m_GameControl.CurrentPlayerIndex() + Count() - back) % Count();
        if (IsAIPlayer(index)) continue;
        // Whoever falls in their own turn still has to end it.
        if (CheckPlayerStatus(index) || (back == 0 && m_GameControl.CanHumanAct())) return index;
        if (!beaten) beaten = index;
    }
    if (beaten) return *beaten;
    for (int index = 0; index < Count(); ++index) {
        if (CheckPlayerStatus(index)) return index;
    }
    return 0;
}

// When all players are computers, nobody is.
bool GameControlPlayer::IsAtScreen(int playerIndex) const {
    return playerIndex == GetHumanPlayerIndex() && !IsAIPlayer(playerIndex);
}

std::optional<PLAYER_COLOR> GameControlPlayer::GetNextPerson() const {
    for (int ahead = 1; ahead < Count(); ++ahead) {
        const int index = (m_GameControl.CurrentPlayerIndex() + ahead) % Count();
        if (!IsAIPlayer(index) && CheckPlayerStatus(index)) return GetColorForPlayerIndex(index);
    }
    return {};
}

int GameControlPlayer::GetPlayerAttribute(int playerIndex, GAME_ATTRIBUTE attribute) const {
    return GetPlayerObject(playerIndex).GetAttribute(attribute);
}

void GameControlPlayer::AddPlayerAttribute(int playerIndex, GAME_ATTRIBUTE attribute, int value) {
    GetPlayerObject(playerIndex).AddAttribute(attribute, value, ATTRIBUTE_CHANNEL::Modifier);
}
