// The stages of an active spell and their display.
//
// An idle queue runs an entry at once, and a death's follow-up may clear a beaten player off the map. So every step
// here has to bear with units that are gone.

#include <algorithm>

#include "game/GameManagerAnimation.h"
#include "game/ManagerActionResult.h"
#include "game/MyGameManager.h"
#include "map/HelperMap.h"
#include "objects/BaseUnit.h"
#include "objects/ConfigUnit.h"
#include "spells/ManagerSpellActive.h"
#include "spells/ManagerSpellPassive.h"
#include "spells/framework/SpellDisplay.h"
#include "spells/framework/SpellHelpers.h"

namespace {

// The blow lands this long before the attacker's animation ends, but never sooner than the minimum.
constexpr float FOLLOW_THROUGH_TIME = 0.4f;
constexpr float ATTACK_TIME_MIN = 0.6f;

int GetAttackExp(const BaseUnit& attacker, int kills, bool isCounter) {
    return kills * (attacker.GetAttribute(GAME_ATTRIBUTE::ExpKill) + ConfigGame::EXP_KILL) +
           attacker.GetAttribute(GAME_ATTRIBUTE::ExpAttack) +
           (isCounter ? ConfigGame::EXP_COUNTER : ConfigGame::EXP_ATTACK);
}

bool IsSpent(const BaseUnit& unit) {
    const bool canMove = unit.GetCurrentMovePoint() > 0;
    if (unit.DataVariable().UsedMovePoint > 0 && !canMove) return true;
    return unit.GetCurrentAttackTime() == 0 && !(canMove && unit.HasAttribute(GAME_ATTRIBUTE::BoolAttackMove));
}

const UnitDataConstant& RowOf(const BaseUnit& unit) {
    return ConfigUnit::Instance().GetUnitConstantData(unit.Info().UnitType);
}

const SpellAnimationSkeleton* EffectOf(std::optional<UNIT_ANIMATION_HURT> kind) {
    return kind ? &ConfigUnit::DIC_HURT_ANIMATION[*kind] : nullptr;
}

// The unit's own sound waits for a hit effect that starts late.
std::optional<SpellAudio> GetAttackAudio(const BaseUnit& unit) {
    const ManagerSpellPassive& passives = ManagerSpellPassive::Instance();
    if (std::optional<SpellAudio> audio = passives.OnTriggerAnimationAudio(unit)) return audio;

    std::optional<SpellAudio> audio = RowOf(unit).AudioAttack;
    if (!audio) return {};
    for (const auto kind : {passives.OnTriggerAttackHurtAnimation(unit), RowOf(unit).AnimationHurt}) {
        const SpellAnimationSkeleton* effect = EffectOf(kind);
        if (!effect || effect->NoAudioDelay) continue;
        audio->Delay += effect->Delay.value_or(0);
        break;
    }
    return audio;
}

void PlayEffects(std::span<const SpellAnimationSkeleton> effects, Aim cell, const ObjectList& targets) {
    const auto playAll = [&](RowCol place, int index) {
        for (const SpellAnimationSkeleton& effect : effects) PlaySkeletonAnimation(place, effect, index);
    };
    if (effects.front().IsSeprate) {
        for (int index = 0; const BaseMapObject* target : targets) playAll(target->GetRowCol(), index++);
    } else if (cell) {
        playAll(*cell, 0);
    }
}

void QueueFacing(BaseUnit& unit, RowCol towards) {
    const LEFT_RIGHT side = HelperMap::GetLeftRightOfTwoTile(unit.GetRowCol(), towards);
    GameManagerAnimation::Instance().AddAnimation([&unit, side] { unit.SetLeftRight(side); });
}

}  // namespace

void BaseSpellActive::UseSpell(BaseUnit& unit, Aim cell) const {
    const ObjectList effected = GetAllEffectedObject(unit, cell);
    const bool isWandering =
        unit.BattleState() == BATTLE_STATE::Wander && CurrentGame().Player.IsNaturePlayer(unit.PlayerIndex());
    const bool inVision = !isWandering && CheckSpellInVision(unit, cell);

    if (inVision) SpellStageStart(unit, cell, effected);
    SpellStageUse(unit, cell, inVision);
    SpellStageEnd(unit, cell);
    if (inVision) QueueRedraw(effected);
}

// Freezes everyone's look as it is now, so that bars drop when the blow lands and not when the order is given.
void BaseSpellActive::SpellStageStart(BaseUnit& unit, Aim cell, const ObjectList& effected) const {
    for (const BaseMapObject* object : effected) {
        if (object->ObjectType() == MAP_OBJECT_TYPE::Tile) continue;
        std::optional<MapObjectDisplayInfo> look = object->GetDisplayInfo();
        if (look && object->AsUnit()) {
            look->IsInVision = true;
            if (object == &unit && NeedBreakInvisible(unit)) look->IsInvisible = false;
        }
        GameManagerAnimation::Instance().AddAnimation(
            [&shown = ToChange(*object), look] { shown.UpdateDisplay(look); });
    }
    if (!cell) return;
    QueueFacing(unit, *cell);
    const BaseMapObject* target = GetTargetSingle(unit, cell);
    if (target && target->AsUnit()) QueueFacing(ToChange(*target->AsUnit()), unit.GetRowCol());
}

void BaseSpellActive::SpellStageUse(BaseUnit& unit, Aim cell, bool inVision) const {
    const std::vector<ActionResult> results =
        ManagerActionResult::Instance().GetGameSpellActiveResult(*this, unit, cell, ACTION_RESULT_PREDICT::Random);
    SpellStageUseSingle(unit, cell, results.front(), false, inVision);
    unit.OnMapObjectEvent(GAME_MAP_OBJECT_EVENT::AfterSingleAttack,
                          {.SpellActive = GameSpellActive{Id()}, .TargetPos = cell});
    if (results.size() == 1) return;

    // Asked anew: a target that was pushed off its cell does not strike back.
    const BaseMapObject* target = GetTargetSingle(unit, cell);
    if (!target || !target->AsUnit()) return;
    BaseUnit& defender = ToChange(*target->AsUnit());
    const SPELL_ACTIVE counter = ManagerSpellPassive::Instance().OnTriggerCounterSpell(defender);
    ManagerSpellActive::Instance().GetSpell(counter).SpellStageUseSingle(defender, unit.GetRowCol(), results.back(),
                                                                         true, inVision);
}

void BaseSpellActive::SpellStageUseSingle(BaseUnit& producer, Aim cell, const ActionResult& result, bool isCounter,
                                          bool inVision) const {
    const ManagerActionResult& combat = ManagerActionResult::Instance();
    std::vector<PushMovePosition> moves;
    if (const std::optional<PushAttempt> push = GetPushAttemptForPush(producer, cell, 0)) {
        moves = GetPushMovePosition(*push);
        PushMove(moves);
    }
    const ObjectList targets = GetTargetsShown(producer, cell, result);
    RaiseAttacked(result, producer, cell);
    const DoResultBack back = combat.DoResult(result, &producer, RESULT_STATISTIC::SpellActive);

    int exp = GetExp();
    if (m_Info.IsAttackSpell) exp += GetAttackExp(producer, static_cast<int>(back.ListDead.size()), isCounter);

    if (inVision) {
        if (m_Info.IsAttackSpell) {
            GameManagerAnimation::Instance().AddAnimation(
                [this, &producer, cell, targets] { AnimationAttack(producer, cell, targets); },
                GetAnimationTime(producer));
        }
        if (!moves.empty()) PushAnimation(moves);
        QueueHealthAndDeaths(back, m_Info.IsAttackSpell && m_Info.ResultType == SPELL_RESULT_TYPE::Damage);
        QueueExpLabel(producer, exp);
    } else {
        QueueUnseenDeaths(back);
    }
    combat.QueueDeathChecks(back.ListDead);
    if (exp > 0) producer.AddExp(exp);
}

void BaseSpellActive::SpellStageEnd(BaseUnit& unit, Aim cell) const {
    if (NeedBreakInvisible(unit)) unit.RemoveBuffByEffect(BUFF_EFFECT::Invisible);
    if (m_Info.NeedAttackTime) unit.UseAttackPoint(1);

    if (unit.PlayerIndex() == CurrentGame().CurrentPlayerIndex()) {
        if (const int turns = GetWait(unit, cell); turns != 0) unit.SetSpellCoolDown(Id(), turns);
    }
    if (m_Info.IsEndSpell || IsSpent(unit)) unit.SetTurnOver(true);
}

void BaseSpellActive::AnimationAttack(BaseUnit& unit, Aim cell, const ObjectList& targets) const {
    const ManagerSpellPassive& passives = ManagerSpellPassive::Instance();
    unit.PlayAnimation(m_Info.Animation ? *m_Info.Animation
                                        : passives.OnTriggerUnitAnimation(unit).value_or(UNIT_ANIMATION::Attack));
    PlayAudio(m_SpellAudio ? m_SpellAudio : GetAttackAudio(unit));

    if (!m_AnimationHurt.empty()) {
        PlayEffects(m_AnimationHurt, cell.value_or(unit.GetRowCol()), targets);
        return;
    }
    const std::optional<UNIT_ANIMATION_HURT> kind = passives.OnTriggerAttackHurtAnimation(unit);
    if (const SpellAnimationSkeleton* effect = EffectOf(kind ? kind : RowOf(unit).AnimationHurt)) {
        PlayEffects({effect, 1}, cell, targets);
    }
}

float BaseSpellActive::GetAnimationTime(const BaseUnit& unit) const {
    const SpellAnimationSkeleton* effect =
        m_AnimationHurt.empty() ? EffectOf(RowOf(unit).AnimationHurt) : &m_AnimationHurt.front();
    if (effect && effect->Time) return *effect->Time;
    const float duration = unit.GetAnimationTime(m_Info.Animation.value_or(UNIT_ANIMATION::Attack));
    return std::max(ATTACK_TIME_MIN, duration - FOLLOW_THROUGH_TIME);
}
