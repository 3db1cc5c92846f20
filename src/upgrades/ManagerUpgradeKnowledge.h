#pragma once

#include <optional>
#include <string>
#include <vector>

#include "core/ConfigAttribute.h"
#include "engine/base/BaseSingleton.h"
#include "upgrades/UpgradeData.h"

// The rules of research. Each row of a player's grid is split into three bands, one for each level of knowledge, and a
// band is open while it holds less than the band before it. Only the grid is saved; its effects are applied anew at
// every start.
class ManagerUpgradeKnowledge : public BaseSingleton<ManagerUpgradeKnowledge> {
public:
    // An empty grid.
    KnowledgeGrid GetUpgradeDictionary() const;

    // For a grid from a file: restores its shape and clears unknown and repeated names.
    void Repair(KnowledgeGrid& grid) const;

    int GetUnlockNumber(int playerIndex) const;
    bool CheckUpgradeUnlock(int playerIndex, const std::string& knowledge) const;
    // What the player's knowledge adds to the player's own attributes.
    AttributeMap GetPlayerBonuses(int playerIndex) const;

    // The band that a column belongs to.
    int GetUpgradeLevel(int column) const;

    // The columns of a row that can be filled now, at most one in each band.
    std::vector<int> GetCanUpgradeListNumber(const std::vector<std::string>& row) const;
    bool CanUpgradePoint(KnowledgeCell cell, const KnowledgeGrid& grid) const;

    // What fits into a cell. Whether the cell can be filled now is CanUpgradePoint's question.
    std::vector<std::string> GetCanUpgradeList(const std::string& race, KnowledgeCell cell,
                                               const KnowledgeGrid& grid) const;
    std::vector<std::string> GetAllCanUpgradeKnowledge(int playerIndex) const;

    // The first empty cell of the knowledge's band, be it open or not.
    std::optional<KnowledgeCell> GetUpgradePosition(int playerIndex, const std::string& knowledge) const;

    // Applies a knowledge that was just researched. Its price and its cell are the caller's.
    void OnActionUpgrade(int playerIndex, const std::string& knowledge) const;

    // Gives the fresh type data and the players what their grids hold. It must run before any unit or city is placed
    // or restored. Player-wide spells are saved with the player, so only a new game grants them.
    void InitialUpgrade(bool isStartGame) const;
};
