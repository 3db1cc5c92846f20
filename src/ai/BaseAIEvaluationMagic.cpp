// What a cast is worth. Magic that hurts, heals or buffs is forecast like a unit's spell. Magic that puts something on
// the map has no result to forecast, so it is judged by who stands around.
#include "ai/BaseAIEvaluation.h"
#include "ai/ConfigAI.h"
#include "game/GameSetting.h"
#include "game/ManagerActionResult.h"
#include "game/MyGameManager.h"
#include "map/MapGame.h"
#include "objects/BaseCity.h"
#include "objects/BaseElement.h"
#include "objects/BaseUnit.h"
#include "objects/ConfigUnit.h"
#include "spells/ManagerSpellMagic.h"

namespace {

constexpr float VALUE_NEIGHBOUR = 10;
constexpr float VALUE_TOMB = 15;
constexpr float VALUE_ALWAYS = 1000;

std::vector<RowCol> GetArea(RowCol centre, int range) {
    std::vector<RowCol> cells = HelperMap::GetAroundTable(centre, range);
    cells.push_back(centre);
    return cells;
}

// What a unit nearby makes of each kind of magic.

float ForHarm(const BaseUnit& unit, bool isOwn) {
    const float penalty = BaseAIEvaluation::IsWanderUnit(unit) ? ConfigAI::VALUE_WANDERER : 0;
    return (isOwn ? -VALUE_NEIGHBOUR : VALUE_NEIGHBOUR) + penalty;
}

float ForHelp(const BaseUnit& unit, bool isOwn) {
    if (!isOwn) return -VALUE_NEIGHBOUR;
    return unit.IsInBattle() ? VALUE_NEIGHBOUR : 0;
}

float ForRadar(const BaseUnit& unit, bool isOwn) {
    return isOwn && unit.Info().AttackType != UNIT_ATTACK_TYPE::Range ? 0 : ForHelp(unit, isOwn);
}

float ForDwarfBuilding(const BaseUnit& unit, bool isOwn) {
    if (!isOwn) return 0;
    return unit.IsInBattle() ? VALUE_NEIGHBOUR : -VALUE_NEIGHBOUR;
}

float SumUnits(const std::vector<RowCol>& cells, int team, float (*value)(const BaseUnit&, bool isOwn)) {
    float score = 0;
    for (const RowCol cell : cells) {
        if (const BaseUnit* unit = CurrentMap().GetUnitInRowCol(cell)) score += value(*unit, unit->Team() == team);
    }
    return score;
}

float EvaluateOptionMagicRepairCity(RowCol cell) {
    const BaseCity* city = CurrentMap().GetCityInRowCol(cell);
    if (!city || city->DataVariable().Level >= CurrentSetting().AdvanceSet.MaxLevel) return 0;
    return static_cast<float>(city->GetAttribute(GAME_ATTRIBUTE::CastleExpTurn) *
                              (city->CheckBuilding("Palace") ? 2 : 1));
}

float EvaluateOptionMagicRiseUndead(RowCol cell) {
    const BaseElement* tomb = CurrentMap().GetElementByType(cell, ELEMENT_TYPE::Tomb);
    if (!tomb) return 0;
    const UnitDataConstant& fallen =
        ConfigUnit::Instance().GetUnitConstantData(tomb->DataVariable().DicData.GetOr("UNIT"));
    return static_cast<float>(fallen.GetAttribute(GAME_ATTRIBUTE::Price));
}

float EvaluateOptionMagicBigRise(const std::vector<RowCol>& cells) {
    const MapGame& map = CurrentMap();
    float score = 0;
    for (const RowCol cell : cells) {
        if (map.GetElementByType(cell, ELEMENT_TYPE::Tomb) && !map.GetUnitInRowCol(cell)) score += VALUE_TOMB;
    }
    return score;
}

bool IsHealerOn(RowCol cell) {
    const BaseUnit* unit = CurrentMap().GetUnitInRowCol(cell);
    return unit && unit->CheckSpell(SPELL_ACTIVE::Heal);
}

}  // namespace

std::optional<MagicOption> BaseAIEvaluation::EvaluateAllOptionMagic(const std::vector<MagicOption>& options) {
    std::optional<MagicOption> best;
    float bestScore = 0;
    for (const MagicOption& option : options) {
        const float score = EvaluateOptionMagic(option);
        if (score <= bestScore) continue;
        best = option;
        bestScore = score;
    }
    return best;
}

float BaseAIEvaluation::EvaluateOptionMagic(const MagicOption& option) {
    using enum SPELL_MAGIC;
    const RowCol cell = option.Target;
    const int range = ManagerSpellMagic::Instance().GetInfo(option.Spell).Range;
    switch (option.Spell) {
        case DwarfCamp:
        case DwarfFlag:
        case DwarfCannon:
        case DwarfWatchTower:
        case DwarfFort:
        case DwarfMortar: return SumUnits(HelperMap::GetAroundTable(cell, 1), m_Team, ForDwarfBuilding);
        case DwarfGold:
        case DwarfHammer: return VALUE_ALWAYS;
        case DwarfHole: return 0;
        // No cell is offered for poison fog, and the scarecrow and the totems reach no farther than the empty cell that
        // they need, so these are never cast.
        case Tornado:
        case PoisonFog:
        case Scarecrow:
        case Oil:
        case Smoke:
        case BlackWater: return SumUnits(GetArea(cell, range), m_Team, ForHarm);
        case HealTotem:
        case AncientTotem:
        case HolyFountain: return SumUnits(GetArea(cell, range), m_Team, ForHelp);
        case Radar: return SumUnits(GetArea(cell, 1), m_Team, ForRadar);
        case GivePower:
        case FinalCrazy: return IsHealerOn(cell) ? 0 : EvaluateOptionMagicNormal(option);
        case RepairCity: return EvaluateOptionMagicRepairCity(cell);
        case RiseUndead: return EvaluateOptionMagicRiseUndead(cell);
        case BigRise: return EvaluateOptionMagicBigRise(GetArea(cell, range));
        default: return EvaluateOptionMagicNormal(option);
    }
}

float BaseAIEvaluation::EvaluateOptionMagicNormal(const MagicOption& option) {
    const ManagerSpellMagic& magics = ManagerSpellMagic::Instance();
    float score = 0;
    if (m_IsEasyEva) {
        const bool isHeal = magics.GetInfo(option.Spell).ResultType == SPELL_RESULT_TYPE::Heal;
        for (const BaseMapObject* target : magics.GetSpell(option.Spell).GetTargetAll(m_PlayerIndex, option.Target)) {
            if (!isHeal || !IsUnhurtUnit(*target)) score += GetMapObjectValuePercent(*target);
        }
    } else {
        const ActionResult forecast = ManagerActionResult::Instance().GetSpellMagicResult(
            m_PlayerIndex, option.Spell, option.Target, ACTION_RESULT_PREDICT::Accurate);
        score = EvaluateOptionForResult(forecast, true);
    }
    return score - ConfigAI::VALUE_MANA * static_cast<float>(magics.GetMagicManaCost(option.Spell, m_PlayerIndex));
}
