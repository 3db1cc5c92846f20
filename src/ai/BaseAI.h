#pragma once

#include <functional>
#include <map>

#include "ai/AIOption.h"
#include "ai/BaseAIEvaluation.h"
#include "ai/ConfigAI.h"
#include "ai/MarchChart.h"
#include "game/GameEnums.h"

class BaseCity;
class BasePlayerObject;
class UnitFaker;
struct PlayerObjectDataVariable;

// Where a player's units may head this turn.
struct InfoGlobal {
    std::vector<RowCol> ListMoveTargetCity;    // nearest to the own castles first
    std::vector<RowCol> ListMoveTargetCastle;  // likewise
    std::vector<RowCol> ListMoveTargetHero;
    std::vector<RowCol> ListMoveTargetUnit;
    std::vector<RowCol> ListRetreatTarget;
};

// A computer player. It starts its turn by spending what it has, at once and on the main thread. Then
// ManagerAIGameAction asks it for one decision after the other: first magic, then unit by unit.
//
// BaseAI.cpp has the course of the turn, BaseAIItems.cpp, BaseAIUpgrades.cpp and BaseAIPurchases.cpp the spending,
// BaseAIOrders.cpp the decisions.
class BaseAI {
public:
    using Action = std::function<void()>;

    BaseAI(const PlayerObjectDataVariable& player, AIDataVariable plan);
    virtual ~BaseAI() = default;

    const AIDataVariable& DataVariable() const { return m_DataVariable; }
    // The magics and unit orders of this session.
    int OrderCount() const { return m_OrderCount; }

    // Returns before the turn is over; that ends with GoNextTurn.
    void StartTurn();

    // Works out the next step and returns what plays it, or nothing at the end of the turn. It may run on another
    // thread: it changes nothing but this player's own notes.
    Action GoNextReal();
    // After a step has failed: does without whatever it was about.
    void GiveUpStep();

    // It decides the player's income. It is the game's, but for trials that set one level against another.
    GAME_DIFFICULTY Difficulty;

protected:
    virtual void ItemStage();
    virtual void UpgradeStage();
    virtual void PurchaseStage();

    // Nothing when the player is done with magic for this turn.
    virtual Action MagicStage();
    // Nothing when no cell is worth the magic.
    Action ChooseCast(SPELL_MAGIC magic);

    virtual BaseUnit* GetNextUnit() const;
    bool MayAct(const BaseUnit& unit) const;
    virtual void SetUpUnitInfo(const BaseUnit& unit);
    void SetUpUnitReach(const BaseUnit& unit);
    virtual std::vector<UnitOption> GetUnitOption(const BaseUnit& unit, UnitFaker& faker) const;
    static UnitOption GetUnitDefaultOption(const UnitFaker& faker, RowCol cell, float usedMovePoint);

    BasePlayerObject& Player() const;

    const int m_PlayerIndex;
    const int m_Team;
    InfoUnit m_InfoUnit;

private:
    void UpdateAlertUnit() const;
    bool GetIsInBattle(const BaseUnit& unit, const std::vector<ReturnTableSpellRange>& reach) const;
    void SetUpGlobalInfo();
    void SetUpCityTargets();
    void SetUpUnitTargets();

    void UpgradeKnowledge();
    void UpgradeHammer();
    void UpdateNextHammer();
    std::optional<int> GetHammerChoice(const std::string& unitType, int level) const;
    // How many hammer levels the type has.
    int GetHammerLevel(const std::string& unitType) const;
    // What the player's cities offer, whatever the price and the palace.
    std::vector<std::string> GetMyUnitList(bool needHero) const;

    int GetAIMaxPopulation() const;
    void PurchaseUnit() const;
    ConfigAI::Weights GetDicUnitPurchaseRate() const;
    void PurchaseBuilding() const;
    bool PurchaseBuildingForCity(BaseCity& castle) const;
    std::optional<std::string> ChooseOrdinaryBuilding(const BaseCity& castle) const;

    std::vector<SPELL_MAGIC> GetMagicList() const;
    Action UnitTurn(BaseUnit& unit);
    void SetUpUnitMoveTarget(const BaseUnit& unit);
    std::vector<UnitMoveTarget> GetUnitGoals(const BaseUnit& unit) const;
    void AddUnitOptionPoint(const UnitFaker& faker, std::vector<UnitOption>& options) const;
    Action UnitDoOption(BaseUnit& unit, UnitFaker& faker, const UnitOption& option);

    AIDataVariable m_DataVariable;
    AIConfigGame m_Config;
    InfoGlobal m_InfoGlobal;
    MarchChart m_MarchChart;
    BaseAIEvaluation m_Evaluation;

    bool m_IsMagicOver = false;
    int m_MagicSteps = 0;
    std::map<int, int> m_UnitSteps;  // by id, the orders of this turn
    const BaseUnit* m_UnitInHand = nullptr;
    int m_OrderCount = 0;
};
