// The questions about an active spell. BaseSpellActiveUse.cpp has its stages and their display.

#include "spells/framework/BaseSpellActive.h"

#include <algorithm>

#include "core/HelperWord.h"
#include "game/ManagerActionResult.h"
#include "game/PlayScreen.h"
#include "map/HelperMap.h"
#include "map/MapGame.h"
#include "objects/BaseUnit.h"
#include "spells/ManagerSpellActive.h"
#include "spells/ManagerSpellPassive.h"
#include "spells/framework/SpellDisplay.h"
#include "spells/framework/SpellHelpers.h"

namespace {

bool HoldsTaunter(const BaseUnit& unit, RowCol cell) {
    const BaseUnit* other = MapGame::Current().GetUnitInRowCol(cell);
    return other && other->Team() != unit.Team() &&
           (other->CheckSpell(SPELL_AURA::Taunt) || other->CheckSpell(SPELL_AURA::TauntRange));
}

std::optional<MAP_HIGHLIGHT_COLOR> GetHighLightColor(SPELL_TARGET_TYPE type) {
    using enum SPELL_TARGET_TYPE;
    switch (type) {
        case TileAll:
        case TileEmpty: return MAP_HIGHLIGHT_COLOR::Orange;
        case UnitAll:
        case UnitFriend:
        case UnitFriendInjury: return MAP_HIGHLIGHT_COLOR::Yellow;
        case UnitEnemy:
        case CityEnemyHealth:
        case AllEnemy: return MAP_HIGHLIGHT_COLOR::Red;
        default: return {};
    }
}

void Append(ObjectList& list, const ObjectList& more) { list.insert(list.end(), more.begin(), more.end()); }

// A taunt binds only while the unit could strike back at whoever taunts it.
const BaseUnit* GetTaunter(const BaseUnit& unit) {
    const MapGame& map = MapGame::Current();
    if (!map.Aura().CheckEffectForTile(unit.GetRowCol(), unit, BUFF_EFFECT::Taunt)) return nullptr;
    for (const RowCol cell :
         HelperMap::GetAroundTable(unit.GetRowCol(), unit.GetAttribute(GAME_ATTRIBUTE::AttackRangeMax))) {
        if (HoldsTaunter(unit, cell)) return map.GetUnitInRowCol(cell);
    }
    return nullptr;
}

// It names nobody whom the person cannot see.
std::string GetTauntInfo(const BaseUnit& taunter) {
    return IsUnitSeen(taunter) ? Word("UI_WORD_TIPS_ORDER_TAUNTED", HelperWord::GetNameUnit(taunter.Info().UnitType))
                               : Word("BUFF_WORD_EFFECT_TAUNT");
}

}  // namespace

// ---- When and where ----

bool BaseSpellActive::GetSpellCanBeUse(const BaseUnit& unit) const { return !GetUseRefusal(unit); }

const char* BaseSpellActive::GetUseRefusal(const BaseUnit& unit) const {
    const bool hasMoved = unit.DataVariable().UsedMovePoint > 0;
    if (m_Info.NeedAttackTime && unit.GetCurrentAttackTime() == 0) return "UI_WORD_TIPS_ORDER_NOATTACK";
    if (m_Info.IsAttackSpell && hasMoved && !unit.HasAttribute(GAME_ATTRIBUTE::BoolMoveAttack))
        return "UNIT_BASIC_WORD_CANTMOVEATTACK";
    if (hasMoved && unit.GetCurrentMovePoint() <= 0) return "UI_WORD_TIPS_ORDER_NOMOVE";
    const bool isSilenced = !m_Info.IsCommonSpell && unit.CheckBuffEffect(BUFF_EFFECT::SilenceActive);
    return isSilenced ? "BUFF_WORD_EFFECT_SILENCEACTIVE" : nullptr;
}

int BaseSpellActive::GetWait(const BaseUnit& unit, Aim cell) const {
    // A spell that costs no attack point waits a turn at least, or it could be used without end.
    const int least = m_Info.NeedAttackTime || Id() == SPELL_ACTIVE::MoveShoot ? 0 : 1;
    return std::max(least, GetCoolDown(unit, cell) - unit.GetAttribute(GAME_ATTRIBUTE::CoolDownReduce));
}

bool BaseSpellActive::GetIsNeedTarget() const {
    return m_Info.TargetType != SPELL_TARGET_TYPE::Nothing && m_Info.TargetType != SPELL_TARGET_TYPE::Self;
}

AttackRange BaseSpellActive::GetSpellRange(const BaseUnit& unit) const {
    if (m_Info.Range) return *m_Info.Range;
    return {unit.GetAttribute(GAME_ATTRIBUTE::AttackRangeMin), unit.GetAttribute(GAME_ATTRIBUTE::AttackRangeMax)};
}

std::vector<RowCol> BaseSpellActive::GetSpellTile(const BaseUnit& unit, bool needVision) const {
    return HelperMap::GetUnitSpellRangeTableAttack(unit, GetSpellRange(unit), 0, needVision);
}

std::vector<RowCol> BaseSpellActive::GetSpellTargetTile(const BaseUnit& unit, bool needVision, bool isAI) const {
    const SPELL_TARGET_TYPE type = isAI ? m_Info.TargetTypeAI.value_or(m_Info.TargetType) : m_Info.TargetType;
    const bool isTaunted = GetTaunter(unit) != nullptr;
    const auto isOffered = [&](RowCol cell) {
        if (!CheckSpellTargetTile(unit, cell)) return false;
        if (type == SPELL_TARGET_TYPE::TileAll) return true;
        if (type == SPELL_TARGET_TYPE::TileEmpty) return !HelperMap::IsTileHaveUnit(cell, true);
        return (!isTaunted || HoldsTaunter(unit, cell)) && GetTargetSingle(unit, type, cell) != nullptr;
    };
    std::vector<RowCol> cells = GetSpellTile(unit, needVision);
    std::erase_if(cells, std::not_fn(isOffered));
    return cells;
}

std::optional<std::string> BaseSpellActive::GetRefusal(const BaseUnit& unit, RowCol cell) const {
    const BaseMapObject* target = GetTargetOnCell(m_Info.TargetType, unit.Team(), cell);
    const AttackRange range = GetSpellRange(unit);
    const int distance = HelperMap::GetDistance(unit.GetRowCol(), cell);
    if (distance > range.Max || !IsSeen(cell)) return {};
    if (m_Info.TargetType == SPELL_TARGET_TYPE::UnitEnemy && HelperMap::IsCityBlock(cell, unit.Team()))
        return Word("UI_WORD_TIPS_ORDER_NOCITY");
    if (!target || target == &unit) return {};
    // Whom else a skill spares is in its description.
    if (target->AsUnit() && !BaseSpellActive::GetSpellCanAttack(unit, *target->AsUnit()))
        return Word("UNIT_BASIC_WORD_CANTATTACKAIR");

    // Who has walked or struck itself tired has a cause of its own.
    if (const char* reason = GetUseRefusal(unit)) return Word(reason);
    if (const char* reason = unit.GetIdleReason()) return Word(reason);
    if (const BaseUnit* taunter = GetTaunter(unit); taunter && !HoldsTaunter(unit, cell)) return GetTauntInfo(*taunter);
    if (distance < range.Min) return Word("UI_WORD_TIPS_ORDER_TOOCLOSE");
    return {};
}

std::vector<RowCol> BaseSpellActive::SelectAction(BaseUnit& unit) const {
    MapGame& map = MapGame::Current();
    std::vector<RowCol> cells = GetSpellTargetTile(unit, false, false);
    std::erase_if(cells, [&](RowCol cell) { return !map.Vision().IsTileInVision(unit.Team(), cell); });

    const std::optional<MAP_HIGHLIGHT_COLOR> color = GetHighLightColor(m_Info.TargetType);
    if (!color) return cells;
    map.HighLight().SetHighLight(unit.GetRowCol(), *color, cells);
    if (color == MAP_HIGHLIGHT_COLOR::Orange) return cells;

    for (const RowCol cell : cells) {
        const BaseMapObject* target = GetTargetSingle(unit, cell);
        if (!target) continue;
        const std::vector<ActionResult> forecast = ManagerActionResult::Instance().GetGameSpellActiveResult(
            *this, unit, cell, ACTION_RESULT_PREDICT::Accurate);
        map.HighLight().AddPredictUI(unit, *target, forecast, m_Info.ResultType);
    }
    PlayScreen::Current().SetInfoDamageList(unit, Id(), cells);
    return cells;
}

// ---- Whom ----

const BaseMapObject* BaseSpellActive::GetTargetSingle(const BaseUnit& unit, Aim cell) const {
    return GetTargetSingle(unit, m_Info.TargetType, cell);
}

const BaseMapObject* BaseSpellActive::GetTargetSingle(const BaseUnit& unit, SPELL_TARGET_TYPE type, Aim cell) const {
    if (!cell) return type == SPELL_TARGET_TYPE::Self ? &unit : nullptr;
    const BaseMapObject* target = GetTargetOnCell(type, unit.Team(), *cell);
    if (!target || !target->AsUnit() || m_Info.TargetType == SPELL_TARGET_TYPE::Self) return target;
    return GetSpellCanAttack(unit, *target->AsUnit()) ? target : nullptr;
}

ObjectList BaseSpellActive::GetTargetsOn(const BaseUnit& unit, SPELL_TARGET_TYPE type,
                                         const std::vector<RowCol>& cells) const {
    ObjectList targets;
    for (const RowCol cell : cells) {
        if (const BaseMapObject* target = GetTargetSingle(unit, type, cell)) targets.push_back(target);
    }
    return targets;
}

ObjectList BaseSpellActive::GetTargetAll(const BaseUnit& unit, Aim cell) const {
    ObjectList targets;
    if (const BaseMapObject* target = GetTargetSingle(unit, cell)) targets.push_back(target);
    if (cell)
        Append(targets, ManagerSpellPassive::Instance().OnTriggerGetAllTargets(Id(), unit, *cell, m_Info.TargetType));
    return targets;
}

ObjectList BaseSpellActive::GetAllEffectedObject(const BaseUnit& unit, Aim cell) const {
    ObjectList objects = GetTargetAll(unit, cell);
    objects.push_back(&unit);
    if (cell) Append(objects, ManagerSpellPassive::Instance().OnTriggerGetAllEffectedObject(unit, *cell));
    return objects;
}

bool BaseSpellActive::GetSpellCanAttack(const BaseUnit& producer, const BaseUnit& consumer) const {
    return consumer.Info().UnitKind != UNIT_KIND::Fly || producer.GetAttribute(GAME_ATTRIBUTE::BoolAttackFly) != 0;
}

bool BaseSpellActive::GetSpellCanBeCounter(const BaseUnit& producer, const BaseUnit& consumer) const {
    if (m_Info.ResultType != SPELL_RESULT_TYPE::Damage || !consumer.CheckSpell(SPELL_ACTIVE::Attack)) return false;
    if (producer.IsInvisible() || HelperMap::IsCityBlock(producer.GetRowCol(), consumer.Team())) return false;
    if (consumer.CheckBuffEffect(BUFF_EFFECT::Stun)) return false;

    const BaseSpellActive& attack = ManagerSpellActive::Instance().GetSpell(SPELL_ACTIVE::Attack);
    const AttackRange range = attack.GetSpellRange(consumer);
    const int distance = HelperMap::GetDistance(producer.GetRowCol(), consumer.GetRowCol());
    if (distance < range.Min || distance > range.Max) return false;
    if (!MapGame::Current().Vision().IsTileInVision(consumer.Team(), producer.GetRowCol())) return false;
    if (distance != 1 && !consumer.HasAttribute(GAME_ATTRIBUTE::BoolRangeCounter)) return false;
    return attack.GetSpellCanAttack(consumer, producer);
}

bool BaseSpellActive::CheckSpellInVision(const BaseUnit& unit, Aim cell) const {
    if (cell && IsSeen(*cell)) return true;
    ObjectList objects = GetAllEffectedObject(unit, cell);
    if (!unit.CanBeSeen() && !NeedBreakInvisible(unit)) std::erase(objects, &unit);
    return IsAnySeen(objects);
}

// ---- What ----

ActionAttempt BaseSpellActive::GetAttempt(const BaseUnit& unit, Aim cell) const {
    ActionAttempt attempt;
    if (m_Info.ResultType == SPELL_RESULT_TYPE::Nothing) return attempt;

    const int level = unit.GetAttribute(GAME_ATTRIBUTE::SpellLevel);
    for (const BaseMapObject* target : GetTargetAll(unit, cell)) {
        const SpellHit hit{unit, *target, level, cell};
        if (const std::optional<ActionAttemptHealth> health = GetSpellAttemptHealth(hit)) attempt.Add(*health);
        if (target->AsUnit()) attempt.Add(GetSpellAttemptBuff(hit));
    }
    attempt.Add(GetPushAttempt(unit, cell, level));
    return attempt;
}

ActionAttempt BaseSpellActive::GetPushAttempt(const BaseUnit& unit, Aim cell, int level) const {
    ActionAttempt attempt;
    const std::optional<PushAttempt> push = GetPushAttemptForPush(unit, cell, level);
    if (!push) return attempt;
    for (const BaseMapObject* crashed : GetPushTargetAll(*push)) {
        attempt.Add(GetAttemptHealth(unit, *crashed, ATTEMPT_HEALTH_TYPE::Damage, DAMAGE_TYPE::Physic, push->Damage));
        if (push->Buff) attempt.Add(GetAttemptBuff(unit, *crashed, 0, *push->Buff));
    }
    return attempt;
}

std::optional<ActionAttemptHealth> BaseSpellActive::GetSpellAttemptHealth(const SpellHit& hit) const {
    const bool isDamage = m_Info.ResultType == SPELL_RESULT_TYPE::Damage;
    if (!isDamage && m_Info.ResultType != SPELL_RESULT_TYPE::Heal) return {};
    return ActionAttemptHealth{.CastType = ATTEMPT_CAST_TYPE::SpellActive,
                               .SpellActive = Id(),
                               .HealthType = isDamage ? ATTEMPT_HEALTH_TYPE::Damage : ATTEMPT_HEALTH_TYPE::Heal,
                               .Producer = &hit.Caster,
                               .Consumer = &hit.Target,
                               .DamageType = GetDamageType(hit.Caster),
                               .DamageRate = static_cast<float>(GetDamageRate(hit)) / 100,
                               .DamageConstant = GetDamageConstant(hit),
                               .NeedMoraleRate = GetNeedMorale(),
                               .MoraleRate = static_cast<float>(GetMoraleRate(hit)) / 100,
                               .MoraleConstant = GetMoraleConstant(hit),
                               .CritRate = GetCritRate(hit),
                               .CritDamage = GetCritDamage(hit)};
}

DAMAGE_TYPE BaseSpellActive::GetDamageType(const BaseUnit& unit) const {
    return m_Info.DamageType.value_or(unit.Info().DamageType);
}

int BaseSpellActive::GetCritRate(const SpellHit& hit) const {
    return hit.Caster.GetAttribute(GAME_ATTRIBUTE::RateCrit);
}

int BaseSpellActive::GetCritDamage(const SpellHit& hit) const {
    return hit.Caster.GetAttribute(GAME_ATTRIBUTE::RateCritDamage);
}

int BaseSpellActive::GetMoraleRate(const SpellHit&) const {
    return m_Info.ResultType == SPELL_RESULT_TYPE::Heal ? 0 : 100;
}

bool BaseSpellActive::NeedBreakInvisible(const BaseUnit& unit) const {
    return m_Info.IsAttackSpell && unit.IsInvisible();
}

ActionAttemptHealth BaseSpellActive::GetAttemptHealth(const BaseMapObject& producer, const BaseMapObject& consumer,
                                                      ATTEMPT_HEALTH_TYPE healthType, DAMAGE_TYPE damageType,
                                                      int amount, int morale) const {
    ActionAttemptHealth attempt =
        FixedAmount(ATTEMPT_CAST_TYPE::SpellActive, producer, consumer, healthType, damageType, amount, morale);
    attempt.SpellActive = Id();
    return attempt;
}

ActionAttemptBuff BaseSpellActive::GetAttemptBuff(const BaseMapObject& producer, const BaseMapObject& consumer,
                                                  int level, BUFF_TYPE buff, int stack) {
    return {ATTEMPT_CAST_TYPE::SpellActive, &producer, &consumer, buff, level, stack};
}
