#pragma once

#include <optional>

#include "core/BaseUI.h"
#include "ui/play/NodeUpgradeUnitHammer.h"

class NodeHammerBoard;
class NodeInfoCard;
class NodeKnowledgeBoard;

// What a player of the edited map owns from the start, on the boards of the play screen. Nothing costs anything, and
// each change is stored at once.

class UpgradeKnowledgeEditor : public BaseUIPopUp {
public:
    static constexpr POPUP_NAME NAME = POPUP_NAME::UpgradeKnowledgeEditor;

    UpgradeKnowledgeEditor();
    void SetData(int playerIndex);
    void UpdateView(const ViewParts& = {}) override;

private:
    void OnSelect(KnowledgeCell cell);
    void Store(KnowledgeCell cell, const std::string& knowledge);

    NodeKnowledgeBoard& m_Board;
    NodeInfoCard& m_Info;
    int m_PlayerIndex = 0;
    std::optional<KnowledgeCell> m_Select;  // a filled cell
};

class UpgradeUnitHammerEditor : public BaseUIPopUp {
public:
    static constexpr POPUP_NAME NAME = POPUP_NAME::UpgradeUnitHammerEditor;

    UpgradeUnitHammerEditor();
    void SetData(int playerIndex);

private:
    NodeUpgradeUnitHammer::Data GetData(const std::string& unitType) const;
    void ShowChoice(HammerSelect choice);
    void OnPurchase();
    void StoreChoice(HammerSelect choice);
    void OnTapItem();
    void StoreItem(const std::string& item);

    NodeHammerBoard& m_Board;
    int m_PlayerIndex = 0;
};
