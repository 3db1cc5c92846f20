#include "ai/BaseAI.h"

#include <algorithm>
#include <climits>

#include "ai/ManagerAIGameAction.h"
#include "engine/base/Log.h"
#include "game/GameSetting.h"
#include "game/MyGameManager.h"
#include "map/MapGame.h"
#include "objects/BaseCity.h"
#include "objects/BasePlayerObject.h"
#include "objects/BaseUnit.h"
#include "objects/HelperUnit.h"
#include "objects/Lists.h"

namespace {

constexpr size_t MAX_TARGET_CITY = 5;
constexpr size_t MAX_TARGET_CASTLE = 3;
constexpr size_t ENOUGH_TARGET_UNITS = 5;

// Far more than any turn needs. A map's own rows may give a spell neither price nor cooldown, and the turn must end.
constexpr int MAX_MAGIC_STEPS = 40;
constexpr int MAX_UNIT_STEPS = 30;

void KeepNearest(std::vector<RowCol>& cells, size_t count, const std::vector<RowCol>& homes) {
    std::ranges::stable_sort(cells, {}, [&](RowCol cell) {
        int nearest = INT_MAX;
        for (const RowCol home : homes) nearest = std::min(nearest, HelperMap::GetDistance(home, cell));
        return nearest;
    });
    cells.resize(std::min(cells.size(), count));
}

}  // namespace

BaseAI::BaseAI(const PlayerObjectDataVariable& player, AIDataVariable plan)
    : Difficulty(CurrentGame().GetDifficulty()),
      m_PlayerIndex(player.PlayerIndex),
      m_Team(player.Team),
      m_DataVariable(std::move(plan)),
      m_Config(ConfigAI::GetAIConfigGame(m_DataVariable.Type, player.Race)),
      m_Evaluation(m_PlayerIndex, m_Team, m_InfoUnit) {}

BasePlayerObject& BaseAI::Player() const { return PlayerOf(m_PlayerIndex); }

// ---- The course of a turn ----

void BaseAI::StartTurn() {
    m_IsMagicOver = false;
    m_MagicSteps = 0;
    m_UnitSteps.clear();
    ManagerAIGameAction::Instance().StartTurn(*this);  // first, so that the turn goes on even if a stage throws

    UpdateAlertUnit();
    SetUpGlobalInfo();
    ItemStage();
    UpgradeStage();
    PurchaseStage();
}

BaseAI::Action BaseAI::GoNextReal() {
    m_Evaluation.CleanTempData();
    m_UnitInHand = nullptr;
    if (!m_IsMagicOver) {
        if (Action cast = ++m_MagicSteps <= MAX_MAGIC_STEPS ? MagicStage() : Action()) return cast;
        m_IsMagicOver = true;
    }

    BaseUnit* unit = GetNextUnit();
    if (!unit) return {};
    m_UnitInHand = unit;
    if (++m_UnitSteps[unit->Id()] == MAX_UNIT_STEPS) {
        Log::Warning("unit {0} ({1}) finds no end to its orders, and rests", unit->Id(), unit->Info().UnitType);
    }
    return UnitTurn(*unit);
}

void BaseAI::GiveUpStep() {
    m_IsMagicOver = true;
    if (m_UnitInHand) m_UnitSteps[m_UnitInHand->Id()] = MAX_UNIT_STEPS;
}

bool BaseAI::MayAct(const BaseUnit& unit) const {
    if (unit.PlayerIndex() != m_PlayerIndex || unit.DataVariable().IsTurnOver || !unit.CanUse()) return false;
    const auto steps = m_UnitSteps.find(unit.Id());
    return steps == m_UnitSteps.end() || steps->second < MAX_UNIT_STEPS;
}

// ---- Looking around ----

bool BaseAI::GetIsInBattle(const BaseUnit& unit, const std::vector<ReturnTableSpellRange>& reach) const {
    const MapGame& map = CurrentMap();
    const bool canCapture = unit.CheckSpell(SPELL_ACTIVE::Capture);
    return std::ranges::any_of(reach, [&](const ReturnTableSpellRange& entry) {
        const BaseCity* city = map.GetCityInRowCol(entry.Cell);
        if (city && city->Team() != m_Team) {
            if ((entry.CanAttack && city->Info().IsHealth) || (entry.CanMove && canCapture)) return true;
        }
        const BaseUnit* other = entry.CanAttack ? map.GetUnitInRowCol(entry.Cell) : nullptr;
        return other && other->Team() != m_Team && !other->IsInvisible() && !BaseAIEvaluation::IsWanderUnit(*other);
    });
}

void BaseAI::UpdateAlertUnit() const {
    std::vector<int> woken;
    for (const BaseUnit* unit : CurrentMap().GetPlayerUnitList(m_PlayerIndex)) {
        const std::optional<int> group = unit->DataVariable().AlertNumber;
        if (unit->AIState() != UNIT_AI_STATE::Alert || !group || ListContains(woken, *group)) continue;
        if (GetIsInBattle(*unit, HelperUnit::GetReach(*unit, unit->GetCurrentMovePoint(), false)))
            woken.push_back(*group);
    }
    for (const int group : woken) CurrentMap().TriggerAlertUnit(group);
}

void BaseAI::SetUpGlobalInfo() {
    m_InfoGlobal = {};
    for (const BaseCity* castle : CurrentMap().AllCastle()) {
        if (castle->PlayerIndex() == m_PlayerIndex) m_InfoGlobal.ListRetreatTarget.push_back(castle->GetRowCol());
    }
    SetUpCityTargets();
    if (CurrentSetting().WinCondition != WIN_CONDITION::Capital) SetUpUnitTargets();

    std::vector<RowCol> goals = m_InfoGlobal.ListMoveTargetCastle;
    if (goals.empty()) goals = m_InfoGlobal.ListMoveTargetHero;
    if (goals.empty()) goals = m_InfoGlobal.ListMoveTargetUnit;
    m_MarchChart.SetGoals(std::move(goals));
    KeepNearest(m_InfoGlobal.ListMoveTargetCity, MAX_TARGET_CITY, m_InfoGlobal.ListRetreatTarget);
    KeepNearest(m_InfoGlobal.ListMoveTargetCastle, MAX_TARGET_CASTLE, m_InfoGlobal.ListRetreatTarget);
}

// A town in the area of a foreign castle would soon fall back to it, so there only the castle is a target.
void BaseAI::SetUpCityTargets() {
    const MapGame& map = CurrentMap();
    for (const BaseCity* city : map.AllCity()) {
        if (city->Team() == m_Team) continue;
        const std::optional<RowCol> centre = map.GetBelongTile(city->GetRowCol());
        const BaseCity* castle = centre ? map.GetCityInRowCol(*centre) : nullptr;
        if (city->Info().IsSingleArea) {
            m_InfoGlobal.ListMoveTargetCastle.push_back(city->GetRowCol());
        } else if (!castle || castle->PlayerIndex() == m_PlayerIndex) {
            m_InfoGlobal.ListMoveTargetCity.push_back(city->GetRowCol());
        }
    }
}

void BaseAI::SetUpUnitTargets() {
    std::vector<RowCol>& heroes = m_InfoGlobal.ListMoveTargetHero;
    std::vector<RowCol>& others = m_InfoGlobal.ListMoveTargetUnit;
    for (const BaseUnit* unit : CurrentMap().Units()) {
        if (unit->Team() == m_Team || BaseAIEvaluation::IsWanderUnit(*unit)) continue;
        (unit->Info().IsHero ? heroes : others).push_back(unit->GetRowCol());
        if (heroes.size() >= ENOUGH_TARGET_UNITS && others.size() >= ENOUGH_TARGET_UNITS) return;
    }
}
