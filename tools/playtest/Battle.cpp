#include "playtest/Battle.h"

#include <algorithm>
#include <set>

#include "ai/BaseAI.h"
#include "ai/ConfigAI.h"
#include "editor/TriggerEffects.h"
#include "engine/base/Format.h"
#include "game/SaveGame.h"
#include "objects/HelperUnit.h"
#include "playtest/ChooseBattle.h"
#include "playtest/Match.h"
#include "playtest/TestGame.h"
#include "progress/ConfigCampaign.h"

namespace {

constexpr int PERSON = 0;
constexpr int MAX_TURNS = 50;
constexpr int MAX_FRAMES_OF_ROUND = 100'000;

std::vector<ReturnTableSpellRange> GetPersonsReach(const BaseUnit& unit) {
    return HelperMap::GetUnitSpellRangeTableAll(unit, {}, unit.GetCurrentMovePoint(), true);
}

// By how much the blows that could fall on the unit there outweigh its health. Friends nearby draw some of them.
float GetDanger(const BaseUnit& unit, RowCol cell) {
    using enum GAME_ATTRIBUTE;
    float blows = 0;
    float targets = 1;
    for (const BaseUnit* other : CurrentMap().Units()) {
        const int distance = HelperMap::GetDistance(cell, other->GetRowCol());
        if (other->Team() == unit.Team()) {
            if (other != &unit && distance <= 2) targets += 0.25f;
        } else if (distance <= other->GetAttribute(MovePoint) + other->GetAttribute(AttackRangeMax)) {
            blows += static_cast<float>(other->GetAttribute(Attack));
        }
    }
    return std::max(0.0f, blows / targets - static_cast<float>(unit.GetCurrentHealth()));
}

// Out of the army's reach, and in that of an enemy.
bool IsExposed(const BaseUnit& unit, RowCol cell) {
    const auto isWithin = [&](int range, bool isFriend) {
        return std::ranges::any_of(CurrentMap().Units(), [&](const BaseUnit* other) {
            return other != &unit && (other->Team() == unit.Team()) == isFriend &&
                   HelperMap::GetDistance(cell, other->GetRowCol()) <= range;
        });
    };
    return isWithin(8, false) && !isWithin(5, true);
}

bool IsDeathAwaited(const BaseUnit& unit) {
    const auto isDefeat = [](const auto& effect) { return std::holds_alternative<TriggerEffectGameLose>(effect); };
    for (const TriggerInfo& trigger : CurrentSetting().ListTrigger) {
        if (std::ranges::none_of(trigger.ListEffect, isDefeat)) continue;
        for (const TriggerCondition& condition : trigger.ListCondition) {
            const auto* death = std::get_if<TriggerConditionUnitDie>(&condition);
            if (death && death->UnitType == unit.Info().UnitType && IsListed(death->ListColor, PLAYER_COLOR::Blue))
                return true;
        }
    }
    return false;
}

// Plays like any computer player, but takes care of the heroes whose death would lose the battle.
class StandIn : public BaseAI {
public:
    using BaseAI::BaseAI;

private:
    BaseUnit* GetNextUnit() const override {
        for (BaseUnit* unit : CurrentMap().Units()) {
            if (MayAct(*unit) && !IsDeathAwaited(*unit)) return unit;
        }
        return BaseAI::GetNextUnit();
    }

    std::vector<UnitOption> GetUnitOption(const BaseUnit& unit, UnitFaker& faker) const override {
        std::vector<UnitOption> options = BaseAI::GetUnitOption(unit, faker);
        const bool isVital = IsDeathAwaited(unit);
        if (!isVital && !CurrentMap().Vision().IsOn()) return options;

        // Unlike a computer player, a person cannot order a move into the fog.
        std::set<RowCol> stops{unit.GetRowCol()};
        options.push_back(GetUnitDefaultOption(faker, unit.GetRowCol(), 0));
        for (const ReturnTableSpellRange& entry : GetPersonsReach(unit)) {
            if (!entry.CanMove || !stops.insert(entry.Cell).second) continue;
            options.push_back(
                GetUnitDefaultOption(faker, entry.Cell, unit.GetCurrentMovePoint() - entry.RemainMovePoint));
        }
        std::erase_if(options, [&](const UnitOption& option) { return !stops.contains(option.MoveRowCol); });
        if (!isVital) return options;

        // A blow from further away may be a leap, which ends who knows where.
        const int range = unit.GetAttribute(GAME_ATTRIBUTE::AttackRangeMax);
        std::erase_if(options, [range](const UnitOption& option) {
            return option.TargetRowCol && HelperMap::GetDistance(option.MoveRowCol, *option.TargetRowCol) > range;
        });
        const auto danger = [&unit](const UnitOption& option) { return GetDanger(unit, option.MoveRowCol); };
        const float least = danger(std::ranges::min(options, {}, danger));
        std::erase_if(options, [&](const UnitOption& option) { return danger(option) > least; });
        return options;
    }
};

// The nearest unit that may go there takes one turn's walk, if that is safe.
void WalkTo(const TriggerCells& place, const std::string& unitType) {
    std::vector<RowCol> goals;
    for (const auto& cell : place) goals.push_back(ToRowCol(cell));
    std::vector<BaseUnit*> units = CurrentMap().GetPlayerUnitList(PERSON);
    std::erase_if(units, [&](const BaseUnit* unit) {
        return !unit->CanUse() || unit->DataVariable().IsTurnOver ||
               (unitType.empty() ? !unit->CheckSpell(SPELL_ACTIVE::Capture) : unit->Info().UnitType != unitType);
    });
    if (units.empty()) return;
    BaseUnit& unit = *std::ranges::min(
        units, {}, [&](const BaseUnit* each) { return HelperMap::GetDistance(each->GetRowCol(), goals.front()); });

    MarchChart chart;
    chart.SetGoals(goals);
    const std::optional<RowCol> stop = chart.GetNextStop(unit, GetPersonsReach(unit));
    if (!stop || GetDanger(unit, *stop) > 0 || IsExposed(unit, *stop)) return;
    CurrentGame().Action.MapObjectUseSpell(unit, {SPELL_ACTIVE::Move}, stop);
    TestGame::Settle();
}

void WalkToAwaitedPlaces() {
    const std::vector<TriggerInfo>& triggers = CurrentSetting().ListTrigger;
    for (size_t trigger = 0; trigger < triggers.size(); ++trigger) {
        const TriggerState& state = CurrentGame().Trigger.TriggerData.ListState[trigger];
        for (size_t index = 0; index < state.ListConditionState.size(); ++index) {
            const auto* move = std::get_if<TriggerConditionMoveUnit>(&triggers[trigger].ListCondition[index]);
            if (move && state.IsArmed() && !state.ListConditionState[index] && !CurrentGame().IsDecided()) {
                WalkTo(move->ListTile, move->UnitType);
            }
        }
    }
}

void PlayRound(BaseAI& standIn) {
    const int turn = CurrentGame().Turn();
    WalkToAwaitedPlaces();
    if (CurrentGame().IsDecided()) return;
    standIn.StartTurn();
    for (int frame = 0; CurrentGame().Turn() == turn && !CurrentGame().IsDecided(); ++frame) {
        if (frame == MAX_FRAMES_OF_ROUND) throw std::runtime_error(Format("turn {0} does not end", turn));
        Match::PlayFrame();
    }
    TestGame::Settle();
}

int CountPointsToSpend() {
    int points = 0;
    for (const BaseUnit* unit : CurrentMap().GetPlayerUnitList(PERSON)) {
        if (unit->Info().IsHero) points += HelperUnit::GetRemainUpgradeExpPoint(*unit);
    }
    return points;
}

BattleOutcome GetOutcome(int pointsToSpend) {
    const GameControlBase& game = CurrentGame();
    BattleOutcome outcome{.IsWin = game.GetDataVariable().DataNormal.IsWin,
                          .Turn = game.Turn(),
                          .UnitsLeft = static_cast<int>(CurrentMap().GetPlayerUnitList(PERSON).size()),
                          .PointsToSpend = pointsToSpend};
    const GameSetting& setting = CurrentSetting();
    const auto& battle = ConfigCampaign::Instance().GetBattleConfig(*setting.CampaignLine, setting.CampaignIndex);
    for (int task = 0; task < battle.TargetNumber; ++task) outcome.Tasks += game.Campaign.CheckTask(task) ? 'x' : '-';
    return outcome;
}

}  // namespace

BattleOutcome PlayBattle(const std::string& name, int seed, bool isIdle) {
    Random::Current() = Random(seed);
    ChooseBattle(name);
    if (!TestGame::Manager().LoadAndStartGame()) throw std::runtime_error(name + " does not start");
    TestGame::Settle();

    const int pointsToSpend = CountPointsToSpend();
    const PlayerObjectDataVariable& person = CurrentGame().Player.GetPlayerData(PERSON);
    std::optional<StandIn> standIn;
    if (!isIdle) standIn.emplace(person, ConfigAI::GetRandomAIData(person.Race));
    while (!CurrentGame().IsDecided() && CurrentGame().Turn() <= MAX_TURNS) {
        if (standIn) {
            PlayRound(*standIn);
        } else {
            CurrentGame().EndHumanTurn();
            TestGame::Settle();
        }
    }
    const BattleOutcome outcome = GetOutcome(pointsToSpend);
    TestGame::Manager().Clean();
    return outcome;
}
