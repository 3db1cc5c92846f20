// A computer player's decisions: which magic and which order comes next. Only the actions that they return change the
// game.
#include <algorithm>

#include "ai/BaseAI.h"
#include "core/ConfigRace.h"
#include "core/NormalFunction.h"
#include "game/GameManagerAnimation.h"
#include "game/GameSetting.h"
#include "game/MyGameManager.h"
#include "map/MapGame.h"
#include "objects/BaseCity.h"
#include "objects/BasePlayerObject.h"
#include "objects/BaseUnit.h"
#include "objects/HelperUnit.h"
#include "objects/Lists.h"
#include "spells/ManagerSpellActive.h"
#include "spells/ManagerSpellMagic.h"
#include "upgrades/ManagerUpgradeGod.h"

namespace {

constexpr float RETREAT_HEALTH = 0.3f;

// Hands back a reference to the spell object in the registry. The record itself only says which
// spell is meant.
const BaseSpellActive& SpellOf(GameSpellActive record) {
    return ManagerSpellActive::Instance().GetSpell(record.SpellType);
}

// Whether the camera should follow. The copy stands where the unit is going.
bool IsWatched(const BaseUnit& unit, const UnitFaker& faker, const UnitOption& option) {
    const GameControlPlayer& players = CurrentGame().Player;
    if (option.Spell.SpellType == SPELL_ACTIVE::Stay && option.MoveRowCol == unit.GetRowCol()) return false;
    if (unit.BattleState() == BATTLE_STATE::Wander && players.IsNaturePlayer(unit.PlayerIndex())) return false;
    if (CurrentMap().Vision().IsTileInCurrentVision(unit.GetRowCol()) && !unit.IsInvisible()) return true;
    if (unit.Team() == players.GetHumanPlayerObject().Team()) return true;
    // Last comes the unit that is out of sight but whose spell may still show. The test needs the
    // copy on the destination, so IsWatched must be called while a PretendedMove holds it there.
    return SpellOf(option.Spell).CheckSpellInVision(faker, option.TargetRowCol);
}

// Fire on the way may have killed the unit, and a map's trigger may have done anything. If it can still act, it gets
// another decision.
void UseSpellIfStillPossible(BaseUnit& unit, const UnitOption& option) {
    if (!CurrentMap().IsOnMap(unit) || unit.GetRowCol() != option.MoveRowCol || !unit.CanUse()) return;
    const BaseSpellActive& spell = SpellOf(option.Spell);
    // The choice was made with the copy, before the move. The real unit is asked again, and an
    // order that no longer holds is dropped without a substitute.
    if (!spell.GetSpellCanBeUse(unit)) return;
    if (option.TargetRowCol && !ListContains(spell.GetSpellTargetTile(unit, false, true), *option.TargetRowCol)) return;
    CurrentGame().Action.MapObjectUseSpell(unit, option.Spell, option.TargetRowCol);
}

}  // namespace

// ---- Magic ----

// One draw that finds no target ends the magic of this turn, so mana is left for the dearer kinds.
BaseAI::Action BaseAI::MagicStage() {
    if (CurrentSetting().AdvanceSet.NoMagic) return {};
    const std::vector<SPELL_MAGIC> magics = GetMagicList();
    if (magics.empty()) return {};
    return ChooseCast(NormalFunction::GetRandomForRate(magics, ConfigAI::RATE_MAGIC));
}

// Joins the player's own magics with those of its gods and drops what is locked or cannot be used
// now, so that MagicStage does not waste its single draw on them.
std::vector<SPELL_MAGIC> BaseAI::GetMagicList() const {
    std::vector<SPELL_MAGIC> magics = Player().GetMyMagicList();
    std::ranges::copy(ManagerUpgradeGod::Instance().GetPlayerMagicList(m_PlayerIndex), std::back_inserter(magics));
    std::erase_if(magics, [this](SPELL_MAGIC magic) {
        const ManagerSpellMagic& registry = ManagerSpellMagic::Instance();
        return !registry.IsSpellUnlock(magic, m_PlayerIndex) || !registry.CanPlayerUseSpell(magic, m_PlayerIndex);
    });
    return magics;
}

BaseAI::Action BaseAI::ChooseCast(SPELL_MAGIC magic) {
    std::vector<MagicOption> options;
    for (const RowCol cell : ManagerSpellMagic::Instance().GetSpell(magic).GetSpellTargetTileForAI(m_PlayerIndex)) {
        options.push_back({magic, cell});
    }
    const std::optional<MagicOption> choice = m_Evaluation.EvaluateAllOptionMagic(options);
    if (!choice) return {};

    // The closure keeps its own copy of the cell, because choice is gone once this method returns.
    // It also holds this, so the object must outlive the action.
    return [this, magic, cell = choice->Target] {
        ++m_OrderCount;
        if (CurrentMap().Vision().IsTileInCurrentVision(cell))
            GameManagerAnimation::Instance().MoveCameraAnimation(cell);
        CurrentGame().Action.UseMagic(m_PlayerIndex, magic, cell);
    };
}

// ---- Units ----

// From the top left corner outwards, so that the camera does not jump to and fro.
BaseUnit* BaseAI::GetNextUnit() const {
    // Squared distance from row 0, column 0, which sorts like the distance itself but needs no
    // root: (3, 4) gives 25 and goes before (5, 1) with 26.
    const auto order = [](const BaseUnit& unit) {
        const auto [row, column] = unit.GetRowCol();
        return row * row + column * column;
    };
    BaseUnit* next = nullptr;
    for (BaseUnit* unit : CurrentMap().Units()) {
        // On equal distance the unit found first stays. The result is null when no unit may act.
        if (next && order(*unit) >= order(*next)) continue;
        if (unit->AIState() != UNIT_AI_STATE::Alert && MayAct(*unit)) next = unit;
    }
    return next;
}

// SetUpUnitInfo has to come first, as GetUnitOption and UnitDoOption both read m_InfoUnit. One
// copy of the unit serves for the cells that are tried and again for the chosen one.
BaseAI::Action BaseAI::UnitTurn(BaseUnit& unit) {
    SetUpUnitInfo(unit);
    UnitFaker faker(unit);
    const UnitOption choice = m_Evaluation.EvaluateAllOptionUnit(unit, faker, GetUnitOption(unit, faker));
    return UnitDoOption(unit, faker, choice);
}

void BaseAI::SetUpUnitInfo(const BaseUnit& unit) {
    SetUpUnitReach(unit);
    // Needs the reach, since a stop towards a goal has to be a cell of the table that was just
    // filled.
    SetUpUnitMoveTarget(unit);
}

void BaseAI::SetUpUnitReach(const BaseUnit& unit) {
    // The whole record is replaced, so no target of the previous unit lives on if the search finds
    // none.
    m_InfoUnit = {.MoveTarget = {},
                  .MoveTable = HelperUnit::GetReach(unit, unit.GetCurrentMovePoint(), false),
                  .AIState = unit.AIState()};
    m_InfoUnit.IsInBattle = GetIsInBattle(unit, m_InfoUnit.MoveTable);
}

// Towards the nearest goal to which there is a short way, or else on the long march.
void BaseAI::SetUpUnitMoveTarget(const BaseUnit& unit) {
    const std::vector<ReturnTableSpellRange>& reach = m_InfoUnit.MoveTable;
    for (const auto& [goal, type] : GetUnitGoals(unit)) {
        const std::optional<ReturnTableShortPathPoint> way = HelperMap::GetShortMovePoint(unit, unit.GetRowCol(), goal);
        if (!way || !way->Point) continue;
        // The search walks through enemies and into castles, which the unit cannot.
        const auto stop = std::ranges::find(reach, *way->Point, &ReturnTableSpellRange::Cell);
        // The nearest goal with a way settles the matter. If its stop is out of reach, farther
        // goals are not tried and the march chart below decides.
        if (stop == reach.end() || !stop->CanMove) break;
        m_InfoUnit.MoveTarget = {stop->Cell, type};
        return;
    }
    // Without a stop here either, MoveTarget stays empty, and AddUnitOptionPoint then treats no
    // cell as the goal.
    if (const std::optional<RowCol> stop = m_MarchChart.GetNextStop(unit, reach)) {
        m_InfoUnit.MoveTarget = {*stop, MOVE_TARGET_TYPE::Attack};
    }
}

// Nearest first. A badly hurt unit counts its own castles among them.
std::vector<UnitMoveTarget> BaseAI::GetUnitGoals(const BaseUnit& unit) const {
    std::vector<UnitMoveTarget> goals;
    const auto add = [&goals](const std::vector<RowCol>& cells, MOVE_TARGET_TYPE type = MOVE_TARGET_TYPE::Attack) {
        for (const RowCol cell : cells) goals.push_back({cell, type});
    };
    add(m_InfoGlobal.ListMoveTargetCastle);
    if (unit.CheckSpell(SPELL_ACTIVE::Capture)) add(m_InfoGlobal.ListMoveTargetCity);
    // Must run while the list holds only castles and cities, since the test reads the city on each
    // cell. Heroes and units, added further down, may stand on open ground.
    std::erase_if(goals, [this](UnitMoveTarget goal) {  // taken earlier in this turn
        return CurrentMap().GetCityInRowCol(goal.MovePoint)->Team() == m_Team;
    });
    // Heroes and then units fill up a list of one goal or none. One castle and three heroes make
    // four goals, so units are left out; without heroes they are added.
    if (goals.size() <= 1) add(m_InfoGlobal.ListMoveTargetHero);
    if (goals.size() <= 1) add(m_InfoGlobal.ListMoveTargetUnit);

    const float health = static_cast<float>(unit.GetCurrentHealth()) / unit.GetAttribute(GAME_ATTRIBUTE::Health);
    if (health <= RETREAT_HEALTH) add(m_InfoGlobal.ListRetreatTarget, MOVE_TARGET_TYPE::Retreat);

    // By distance, then retreat first, because false sorts before true: at distance 4 an own
    // castle goes before an enemy one. Goals equal in both keep the order in which they were
    // added, castles ahead of cities.
    std::ranges::stable_sort(goals, {}, [&unit](UnitMoveTarget goal) {
        return std::pair(HelperMap::GetDistance(unit.GetRowCol(), goal.MovePoint),
                         goal.MoveType != MOVE_TARGET_TYPE::Retreat);
    });
    return goals;
}

// Never empty: a unit can always stay.
std::vector<UnitOption> BaseAI::GetUnitOption(const BaseUnit& unit, UnitFaker& faker) const {
    // Taken before the first pretended move, while the copy still stands where the unit does.
    const UnitOption stay = GetUnitDefaultOption(faker, unit.GetRowCol(), unit.DataVariable().UsedMovePoint);
    const auto movePoint = static_cast<float>(unit.GetAttribute(GAME_ATTRIBUTE::MovePoint));

    std::vector<UnitOption> options;
    AddUnitOptionPoint(faker, options);
    for (const ReturnTableSpellRange& entry : m_InfoUnit.MoveTable) {
        if (!entry.CanMove) continue;
        // Lives for one pass of the loop, so that the copy stands on this cell while its options
        // are read. It needs a name, as a temporary would end before the next line. Of 5 points
        // with 2 left, 3 count as used.
        const PretendedMove move(unit, faker, entry.Cell, movePoint - entry.RemainMovePoint);
        AddUnitOptionPoint(faker, options);
    }
    options.push_back(stay);
    return options;
}

// The options of the cell on which the copy stands.
void BaseAI::AddUnitOptionPoint(const UnitFaker& faker, std::vector<UnitOption>& options) const {
    const RowCol cell = faker.GetRowCol();
    const float used = faker.DataVariable().UsedMovePoint;
    const MapGameVision& vision = CurrentMap().Vision();
    std::vector<RowCol> sight;  // dear, and seldom needed: the team sees most targets already
    const auto isSeen = [&](RowCol target) {
        if (vision.IsTileInVision(m_Team, target)) return true;
        // Filled at the first target outside the team's vision and then used again for the other
        // targets of this cell.
        if (sight.empty()) sight = vision.GetVisionForObject(faker);
        return ListContains(sight, target);
    };

    for (const GameSpellActive record : faker.GetSpellActiveList(ACTIVE_SPELL_VIEW::ReadyToUse)) {
        const BaseSpellActive& spell = SpellOf(record);
        if (ListContains(ConfigAI::LIST_IGNORE_SPELL, record.SpellType)) continue;
        if (!m_InfoUnit.IsInBattle && spell.Info().ResultType == SPELL_RESULT_TYPE::Damage) continue;
        if (!spell.GetIsNeedTarget()) {
            options.push_back({record, cell, {}, used});
            continue;
        }
        for (const RowCol target : spell.GetSpellTargetTile(faker, false, true)) {
            if (isSeen(target)) options.push_back({record, cell, target, used});
        }
    }

    // A unit that could still strike does not stop just anywhere.
    const bool isGoal = m_InfoUnit.MoveTarget && m_InfoUnit.MoveTarget->MovePoint == cell;
    // Plain stopping is offered on the goal, with no attack left, or at a chest. Elsewhere only
    // the spells above give a reason to go to a cell.
    if (isGoal || faker.GetCurrentAttackTime() == 0 || HelperMap::GetTileChest(cell)) {
        options.push_back(GetUnitDefaultOption(faker, cell, used));
    }
}

UnitOption BaseAI::GetUnitDefaultOption(const UnitFaker& faker, RowCol cell, float usedMovePoint) {
    return {faker.GetDefaultSpell(), cell, {}, usedMovePoint};
}

BaseAI::Action BaseAI::UnitDoOption(BaseUnit& unit, UnitFaker& faker, const UnitOption& option) {
    // Puts the copy on the destination for IsWatched, whose answer is stored in the closure before
    // this object ends.
    const PretendedMove move(unit, faker, option.MoveRowCol, option.UsedMovePoint);
    // The state is copied, because m_InfoUnit may describe another unit when the action runs. The
    // unit is held by reference and must still exist then.
    return [this, &unit, option, isWatched = IsWatched(unit, faker, option), state = m_InfoUnit.AIState] {
        ++m_OrderCount;
        unit.SetAIState(state);
        if (isWatched) GameManagerAnimation::Instance().MoveCameraAnimation(option.MoveRowCol);
        if (option.MoveRowCol == unit.GetRowCol()) return UseSpellIfStillPossible(unit, option);
        // The spell goes along as the follow-up to the move, where it is checked against the
        // unit's new position.
        CurrentGame().Action.MapObjectUseSpell(unit, {SPELL_ACTIVE::Move}, option.MoveRowCol,
                                               [&unit, option] { UseSpellIfStillPossible(unit, option); });
    };
}
