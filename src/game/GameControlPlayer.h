#pragma once

#include <memory>
#include <optional>
#include <vector>

#include "game/GameEnums.h"

class BasePlayerObject;
class GameControlBase;
struct PlayerObjectDataMapCreate;
struct PlayerObjectDataVariable;
enum class GAME_ATTRIBUTE : int;

// The players in index order. The last one is always the nature player, who owns the creatures and the free cities.
class GameControlPlayer {
public:
    explicit GameControlPlayer(GameControlBase& game);
    ~GameControlPlayer();

    void Initial(const std::vector<PlayerObjectDataMapCreate>& slots);
    void Initial(const std::vector<PlayerObjectDataVariable>& records);
    std::vector<PlayerObjectDataVariable> DataPlayer() const;

    const std::vector<std::unique_ptr<BasePlayerObject>>& ListPlayer() const { return m_ListPlayerObject; }
    int Count() const { return static_cast<int>(m_ListPlayerObject.size()); }
    BasePlayerObject& GetPlayerObject(int playerIndex) const { return *m_ListPlayerObject[playerIndex]; }
    const PlayerObjectDataVariable& GetPlayerData(int playerIndex) const;

    BasePlayerObject& GetNatureObject() const { return *m_ListPlayerObject.back(); }
    int GetNaturePlayerIndex() const { return Count() - 1; }
    int GetNaturePlayerTeam() const { return GetTeamForIndex(GetNaturePlayerIndex()); }
    bool IsNaturePlayer(int playerIndex) const { return playerIndex == GetNaturePlayerIndex(); }

    bool IsAIPlayer(int playerIndex) const;
    // Whether the player is still in the game.
    bool CheckPlayerStatus(int playerIndex) const;
    PLAYER_COLOR GetColorForPlayerIndex(int playerIndex) const;
    int GetTeamForIndex(int playerIndex) const;
    // A colour that nobody has counts as that of player 0.
    int GetPlayerIndexForColor(PLAYER_COLOR color) const;
    int GetTeamForColor(PLAYER_COLOR color) const;
    // In the order of first appearance.
    std::vector<int> GetTeamList() const;

    // Beaten persons count in these.
    bool IsTeamHaveHuman(int team) const;
    bool CheckDoubleHuman() const;
    int GetFirstHumanPlayerIndex() const;
    // The person the screen belongs to: whose turn it is, or who played last. The beaten are passed over while there is
    // anybody else. Who watches computers play looks on with the first that is still in the game.
    int GetHumanPlayerIndex() const;
    bool IsAtScreen(int playerIndex) const;
    BasePlayerObject& GetHumanPlayerObject() const { return GetPlayerObject(GetHumanPlayerIndex()); }
    const PlayerObjectDataVariable& GetHumanPlayerData() const { return GetPlayerData(GetHumanPlayerIndex()); }

    // The colour of the other person who plays next, whatever computer players come before; empty without one.
    std::optional<PLAYER_COLOR> GetNextPerson() const;

    int GetPlayerAttribute(int playerIndex, GAME_ATTRIBUTE attribute) const;
    void AddPlayerAttribute(int playerIndex, GAME_ATTRIBUTE attribute, int value);

private:
    GameControlBase& m_GameControl;
    std::vector<std::unique_ptr<BasePlayerObject>> m_ListPlayerObject;
};
