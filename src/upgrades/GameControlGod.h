#pragma once

#include <optional>

#include "upgrades/UpgradeData.h"

class GameControlBase;

// The gods of a running game. They grow with the slots that the players hold, and when one reaches a new level the
// other makes war on it.
class GameControlGod {
public:
    explicit GameControlGod(GameControlBase& game) : m_GameControl(game) {}

    // Without a record, the gods start from nothing.
    void Initial(const std::optional<GodDataVariable>& data = {});

    // To be called at the start of every player's turn; it acts once a round, and not at all during a war.
    void OnTurn();

    bool CheckIsGodInEvent() const;

    // Those who served the god lose their slots and may choose again at once.
    void SetGodDead(GOD_TYPE god);

    bool IsGodDead(GOD_TYPE god) const { return GetInfo(god).IsDead; }
    int GetGodExp(GOD_TYPE god) const { return GetInfo(god).Exp; }
    int GetGodLevel(GOD_TYPE god) const { return GetInfo(god).Level; }
    std::optional<GOD_TYPE> FinalGod() const { return m_DataVariable.FinalGod; }
    const GodDataVariable& GodData() const { return m_DataVariable; }

private:
    const GodInfo& GetInfo(GOD_TYPE god) const { return m_DataVariable.ArrayGod[static_cast<std::size_t>(god)]; }
    void StartWarOn(const GodInfo& defender);

    GameControlBase& m_GameControl;
    GodDataVariable m_DataVariable;  // always holds both gods, in the order of GOD_TYPE
};
