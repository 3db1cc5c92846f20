#include "ai/BaseAIEvaluation.h"

#include "ai/ConfigAI.h"
#include "core/NormalFunction.h"
#include "game/GameSetting.h"
#include "game/ManagerActionResult.h"
#include "game/MyGameManager.h"
#include "map/MapGame.h"
#include "objects/BaseCity.h"
#include "objects/BaseElement.h"
#include "objects/BaseUnit.h"
#include "objects/ConfigElement.h"
#include "objects/Lists.h"
#include "spells/ManagerSpellActive.h"
#include "spells/ManagerSpellPassive.h"

namespace {

using enum SPELL_ACTIVE;

// Their outcome depends on the very cell on which the caster stands.
constexpr std::array LIST_EVA_POSITION{Capture,        IceZone,     Reload,      GroundStrike, MermaidSong, DragonRoar,
                                       DragonThreeHit, DragonLight, TimeControl, SinkAll,      StoneCurse};
// And theirs on the side from which it comes.
constexpr std::array LIST_EVA_POSITION_DIRECTION{Swipe,        BigSwipe,         SwipePush,   DrillCharge,
                                                 BrutalCharge, SpiderHit,        BoxHit,      WindDraw,
                                                 DragonFlame,  RhinocerosCharge, BlackBigHit, LineFire};

// An option below this is no better than the first of the list.
constexpr float LOWEST_SCORE = -9999;

const BaseSpellActive& SpellOf(const UnitOption& option) {
    return ManagerSpellActive::Instance().GetSpell(option.Spell.SpellType);
}

bool IsNormalGame() { return CurrentSetting().GameType == GAME_TYPE::Normal; }

// Loading one shell unloads the other, so a loaded airship could go on changing them for ever.
bool IsLoaded(const BaseUnit& unit) {
    return unit.CheckBuff(BUFF_TYPE::ShellSingle) || unit.CheckBuff(BUFF_TYPE::ShellAoe);
}

float EvaluateOptionForMoveTile(RowCol cell) {
    float score = 0;
    for (const BaseElement* element : CurrentMap().GetElementListForRowCol(cell)) {
        const ELEMENT_TYPE type = element->DataVariable().ElementType;
        score += static_cast<float>(ConfigAI::DIC_VALUE_CHEST.GetOr(type));
        if (ListContains(ConfigElement::BAD_ELEMENT, type)) score -= ConfigAI::BAD_TILE_ELEMENT;
    }
    return score;
}

// A blow and the answer to it as one result, with one health entry for each object.
ActionResult CombineActionResult(const std::vector<ActionResult>& results) {
    ActionResult sum;
    for (const ActionResult& result : results) {
        for (const ActionResultHealth& entry : result.ListHealth) {
            const auto same = std::ranges::find(sum.ListHealth, entry.Object, &ActionResultHealth::Object);
            if (same == sum.ListHealth.end()) {
                sum.ListHealth.push_back(entry);
            } else {
                same->Health.Change += entry.Health.Change;
                same->Morale.Change += entry.Morale.Change;
            }
        }
        sum.ListBuff.insert(sum.ListBuff.end(), result.ListBuff.begin(), result.ListBuff.end());
    }
    return sum;
}

}  // namespace

PretendedMove::PretendedMove(const BaseUnit& unit, UnitFaker& faker, RowCol cell, float usedMovePoint) {
    faker.SetRowCol(cell);
    faker.SetUsedMovePoint(usedMovePoint);
    PlanningContext::Current().AddTempUnit(faker);
    PlanningContext::Current().AddTempUnitIgnore(unit.GetRowCol());
}

PretendedMove::~PretendedMove() { PlanningContext::Current().CleanAllTempUnit(); }

BaseAIEvaluation::BaseAIEvaluation(int playerIndex, int team, const InfoUnit& infoUnit)
    : m_PlayerIndex(playerIndex),
      m_Team(team),
      m_IsEasyEva(CurrentSetting().AdvanceSet.QuickAI),
      m_InfoUnit(infoUnit) {}

void BaseAIEvaluation::CleanTempData() {
    m_DicEvaMove.clear();
    m_DicEvaSpellActive.clear();
    m_DicEvaHealth.clear();
    m_DicEvaBuff.clear();
    m_DicMapObjectValue.clear();
}

UnitOption BaseAIEvaluation::EvaluateAllOptionUnit(const BaseUnit& unit, UnitFaker& faker,
                                                   const std::vector<UnitOption>& options) {
    const UnitOption* best = &options.front();
    float bestScore = LOWEST_SCORE;
    for (const UnitOption& option : options) {
        const PretendedMove move(unit, faker, option.MoveRowCol, option.UsedMovePoint);
        const float score = EvaluateOptionUnit(faker, option);
        if (score <= bestScore) continue;
        best = &option;
        bestScore = score;
    }
    return *best;
}

float BaseAIEvaluation::EvaluateOptionUnit(const UnitFaker& faker, const UnitOption& option) {
    const float move = Cached(m_DicEvaMove, option.MoveRowCol, [&] { return EvaluateOptionForMove(faker); });
    const float spell = Cached(m_DicEvaSpellActive, GetConditionSpellActive(faker, option),
                               [&] { return EvaluateOptionForSpell(faker, option); });
    const float whim = static_cast<float>(NormalFunction::GetRandom(1, 10)) / 10;
    return move + spell + whim;
}

// ---- Where the unit goes ----

float BaseAIEvaluation::EvaluateOptionForMove(const UnitFaker& faker) {
    // Creatures leave the chests to the players.
    if (IsNormalGame() && CurrentGame().Player.IsNaturePlayer(m_PlayerIndex)) return 0;
    const RowCol cell = faker.GetRowCol();
    return EvaluateOptionForMoveTile(cell) + EvaluateOptionForMoveCity(cell) + EvaluateOptionForMoveTarget(faker);
}

// A castle under siege needs somebody inside when its walls fall.
float BaseAIEvaluation::EvaluateOptionForMoveCity(RowCol cell) {
    const BaseCity* city = CurrentMap().GetCityInRowCol(cell);
    if (!city || !IsOwn(*city) || !city->IsInBattle() || !city->Info().IsHealth) return 0;
    return GetMapObjectValuePercent(*city) / 3;
}

float BaseAIEvaluation::EvaluateOptionForMoveTarget(const UnitFaker& faker) const {
    const std::optional<UnitMoveTarget>& target = m_InfoUnit.MoveTarget;
    if (!target || target->MovePoint != faker.GetRowCol()) return 0;
    if (target->MoveType == MOVE_TARGET_TYPE::Attack) return m_InfoUnit.IsInBattle ? 3 : 6;
    const int health = faker.GetCurrentHealthPercent();
    return health < 20 ? 20 : health < 30 ? 10 : health < 40 ? 5 : 0;
}

// ---- What it does there ----

BaseAIEvaluation::EvaConditionSpellActive BaseAIEvaluation::GetConditionSpellActive(const UnitFaker& faker,
                                                                                    const UnitOption& option) const {
    const BaseSpellActive& spell = SpellOf(option);
    const RowCol cell = faker.GetRowCol();
    EvaConditionSpellActive key{option.Spell.SpellType, option.TargetRowCol};
    if (ListContains(LIST_EVA_POSITION, key.Spell) || ListContains(LIST_EVA_POSITION_DIRECTION, key.Spell)) {
        key.Current = cell;
    }
    if (m_IsEasyEva || key.Current) return key;

    if (key.Spell == Charge) key.Distance = HelperMap::GetDistance(cell, *key.Target);
    if (spell.Info().ResultType != SPELL_RESULT_TYPE::Damage) return key;

    key.TileSend = HelperMap::GetUnitAttributeChangeForTile(faker, cell, GAME_ATTRIBUTE::RateDamageSend);
    const BaseMapObject* target = spell.GetTargetSingle(faker, key.Target);
    const BaseUnit* enemy = target ? target->AsUnit() : nullptr;
    if (enemy && spell.GetSpellCanBeCounter(faker, *enemy) &&
        ManagerSpellPassive::Instance().OnTriggerCanCounter(*enemy)) {
        key.TileGet = HelperMap::GetUnitAttributeChangeForTile(faker, cell, GAME_ATTRIBUTE::RateDamageGet);
    }
    return key;
}

float BaseAIEvaluation::EvaluateOptionForSpell(const UnitFaker& faker, const UnitOption& option) {
    switch (option.Spell.SpellType) {
        case Capture: return EvaluateOptionForSpellCapture(faker.GetRowCol());
        case ThiefRun:
        case RecruitMinor: return 1000;
        case RiseSkeletonWarrior:
        case RiseSkeletonArcher: return 100;
        case LoadShellSingle:
        case LoadShellAoe: return IsLoaded(faker) ? -1 : 100;
        case TakeOver: return EvaluateOptionForSpellTakeOver(faker, *option.TargetRowCol);
        case CreateStandGun: return EvaluateOptionForSpellCreateStandGun(*option.TargetRowCol);
        case Repair:
        case SuperRepair:
            if (!IsNormalGame()) return -1;  // a wave that mends itself would never come
            [[fallthrough]];
        default:
            return m_IsEasyEva ? EvaluateOptionForSpellNormalEasy(faker, option)
                               : EvaluateOptionForSpellNormalHard(faker, option);
    }
}

// Creatures do not knock a person's rivals out of the game.
float BaseAIEvaluation::EvaluateOptionForSpellCapture(RowCol cell) const {
    const BaseCity& city = *CurrentMap().GetCityInRowCol(cell);
    const GameControlPlayer& players = CurrentGame().Player;
    const std::string& type = city.Info().CityType;
    if (type == "Castle" && players.IsNaturePlayer(m_PlayerIndex) && players.IsAIPlayer(city.PlayerIndex())) return -10;
    return static_cast<float>(ConfigAI::DIC_CITY_VALUE.GetOr(type));
}

// The caster is spent on it.
float BaseAIEvaluation::EvaluateOptionForSpellTakeOver(const UnitFaker& faker, RowCol target) {
    const auto currentValue = [this](const BaseUnit& unit) {
        return GetMapObjectValue(unit) * (0.3f * static_cast<float>(unit.GetCurrentHealthPercent()) / 100 + 0.7f);
    };
    const BaseUnit* victim = CurrentMap().GetUnitInRowCol(target);
    if (!victim) return 0;
    return IsWanderUnit(*victim) ? ConfigAI::VALUE_WANDERER : currentValue(*victim) - 0.5f * currentValue(faker);
}

float BaseAIEvaluation::EvaluateOptionForSpellCreateStandGun(RowCol target) const {
    constexpr int GUN_RANGE = 3;
    float score = -1;
    for (const RowCol cell : HelperMap::GetAroundTable(target, GUN_RANGE)) {
        const BaseUnit* unit = CurrentMap().GetUnitInRowCol(cell);
        if (unit && !IsOwn(*unit)) score += 5;
    }
    return score;
}

float BaseAIEvaluation::EvaluateOptionForSpellNormalEasy(const UnitFaker& faker, const UnitOption& option) {
    const BaseSpellActive& spell = SpellOf(option);
    const SPELL_RESULT_TYPE kind = spell.Info().ResultType;
    float score = 0;
    for (const BaseMapObject* target : spell.GetTargetAll(faker, option.TargetRowCol)) {
        if (kind == SPELL_RESULT_TYPE::Heal) {
            if (IsOwn(*target) && !IsUnhurtUnit(*target)) score += GetMapObjectValuePercent(*target) / 2.5f;
        } else if (kind != SPELL_RESULT_TYPE::Damage || !IsOwn(*target)) {
            score += GetMapObjectValuePercent(*target);
        }
    }
    return score;
}

float BaseAIEvaluation::EvaluateOptionForSpellNormalHard(const UnitFaker& faker, const UnitOption& option) {
    const ActionResult forecast = CombineActionResult(ManagerActionResult::Instance().GetGameSpellActiveResult(
        SpellOf(option), faker, option.TargetRowCol, ACTION_RESULT_PREDICT::Accurate));
    const SpellInfoActive& info = SpellOf(option).Info();
    const float bonus = info.IsAttackSpell && !info.NeedAttackTime ? ConfigAI::VALUE_NO_ATTACK_SPELL : 0;
    return EvaluateOptionForResult(forecast, m_InfoUnit.IsInBattle) + bonus;
}
