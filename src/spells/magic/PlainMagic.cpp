#include "spells/magic/PlainMagic.h"

#include "game/GameManagerAnimation.h"
#include "game/MyGameManager.h"
#include "objects/BasePlayerObject.h"
#include "spells/framework/SpellDisplay.h"
#include "spells/framework/SpellHelpers.h"

namespace magic {

SpellInfoMagic Row(SPELL_MAGIC id, SPELL_TARGET_TYPE target, SPELL_RESULT_TYPE result, Terms terms) {
    SpellInfoMagic row{.SpellMagic = id,
                       .TargetType = target,
                       .ResultType = result,
                       .ManaCost = terms.Mana,
                       .Range = terms.Range,
                       .CoolDown = terms.CoolDown,
                       .UnlockLevel = terms.Unlock};
    if (result == SPELL_RESULT_TYPE::Damage) row.DamageType = DAMAGE_TYPE::Magic;
    return row;
}

std::optional<ActionAttemptHealth> PlainMagic::GetSpellAttemptHealth(const MagicHit& hit) const {
    const bool isDamage = m_Info.ResultType == SPELL_RESULT_TYPE::Damage;
    if (!isDamage && m_Info.ResultType != SPELL_RESULT_TYPE::Heal) return {};
    const int amount = GetNumber(0, hit.Level) + GetNumberUpgrade(hit.Caster.PlayerIndex(), 0, hit.Level);
    const int morale = m_Number.size() > 1 ? GetNumber(1, hit.Level) : 0;
    return GetAttemptHealth(hit.Caster, hit.Target, isDamage ? ATTEMPT_HEALTH_TYPE::Damage : ATTEMPT_HEALTH_TYPE::Heal,
                            m_Info.DamageType.value_or(DAMAGE_TYPE::Holy), amount, morale);
}

ActionAttempt PlainMagic::GetSpellAttemptBuff(const MagicHit& hit) const {
    const auto buff = m_UpgradedBuff && HasUpgrade(hit.Caster.PlayerIndex()) ? m_UpgradedBuff : m_WordBuff;
    if (!buff) return {};
    return GetAttemptBuff(hit.Caster, hit.Target, hit.Level, *buff);
}

ElementMagic::ElementMagic(SPELL_MAGIC id, ELEMENT_TYPE element, Terms terms, SpellNumbers numbers)
    : BaseSpellMagic(Row(id, SPELL_TARGET_TYPE::TileAll, SPELL_RESULT_TYPE::Nothing, terms), std::move(numbers)),
      m_Element(element) {}

void ElementMagic::SpellStageUse(int playerIndex, RowCol cell, bool inVision) const {
    PlaceElement(m_Element, cell, CurrentGame().Player.GetColorForPlayerIndex(playerIndex), GetSpellLevel(playerIndex));
    if (!inVision) return;
    QueueCastDisplay(playerIndex, cell);
    GameManagerAnimation::Instance().AddInterval(RESULT_STEP_TIME);
}

}  // namespace magic
