#include "spells/active/Skill.h"

#include "map/HelperMap.h"
#include "objects/BaseUnit.h"
#include "spells/framework/SpellDisplay.h"

namespace active {
namespace {

SpellInfoActive AttackRow(SPELL_ACTIVE id, SPELL_TARGET_TYPE target, SPELL_RESULT_TYPE result, int coolDown,
                          std::optional<UNIT_ANIMATION> animation) {
    return {.SpellType = id,
            .TargetType = target,
            .ResultType = result,
            .CoolDown = coolDown,
            .NeedAttackTime = true,
            .IsAttackSpell = true,
            .Animation = animation};
}

}  // namespace

int Amount::Of(const BaseSpell& spell, const BaseUnit& caster, int level) const {
    int sum = m_Fixed;
    for (const Term& term : m_Terms) {
        const int at = term.IsScaled ? level : 0;
        sum += term.Sign * (term.Speciality ? Speciality(caster, *term.Speciality, at, term.Index)
                                            : spell.GetNumber(term.Index, at));
    }
    return sum;
}

Amount Amount::Unscaled() const {
    Amount amount = *this;
    for (Term& term : amount.m_Terms) term.IsScaled = false;
    return amount;
}

Amount Number(int index) {
    Amount amount;
    amount.m_Terms.push_back({std::nullopt, index});
    return amount;
}

Amount Upgrade(UPGRADE_UNIT_SPE speciality, int index) {
    Amount amount;
    amount.m_Terms.push_back({speciality, index});
    return amount;
}

Amount operator+(Amount sum, const Amount& more) {
    sum.m_Fixed += more.m_Fixed;
    sum.m_Terms.insert(sum.m_Terms.end(), more.m_Terms.begin(), more.m_Terms.end());
    return sum;
}

Amount operator-(Amount amount) {
    amount.m_Fixed = -amount.m_Fixed;
    for (Amount::Term& term : amount.m_Terms) term.Sign = -term.Sign;
    return amount;
}

int Skill::GetCoolDown(const BaseUnit& unit, Aim) const { return m_Info.CoolDown + m_CoolDownBonus.Of(*this, unit, 0); }

AttackRange Skill::GetSpellRange(const BaseUnit& unit) const {
    const AttackRange range = BaseSpellActive::GetSpellRange(unit);
    return {range.Min, range.Max + m_RangeBonus.Of(*this, unit, 0)};
}

ObjectList Skill::GetTargetAll(const BaseUnit& unit, Aim cell) const {
    if (!m_Area) return BaseSpellActive::GetTargetAll(unit, cell);

    const SPELL_TARGET_TYPE type = m_Area->TargetType.value_or(m_Info.TargetType);
    const int radius = m_Area->Radius.Of(*this, unit, 0);
    if (m_Area->Shape == Area::SHAPE::AroundCaster) {
        return GetTargetsOn(unit, type, HelperMap::GetAroundTable(unit.GetRowCol(), radius));
    }
    if (!cell) return {};
    const bool isBlast = m_Area->Shape == Area::SHAPE::AroundTarget;
    return GetTargetsOn(unit, type, isBlast ? Disc(*cell, radius) : Flank(unit.GetRowCol(), *cell));
}

bool Skill::GetSpellCanBeCounter(const BaseUnit& producer, const BaseUnit& consumer) const {
    return m_CanBeCountered && BaseSpellActive::GetSpellCanBeCounter(producer, consumer);
}

ActionAttempt Skill::GetSpellAttemptBuff(const SpellHit& hit) const {
    const std::optional<BUFF_TYPE> buff = m_Buff.For(hit.Caster);
    if (!buff) return {};
    return BuffFor(hit, *buff, m_BuffStack.Of(*this, hit.Caster, hit.Level));
}

ActionAttemptBuff Skill::BuffFor(const SpellHit& hit, BUFF_TYPE buff, int stack) const {
    return GetAttemptBuff(hit.Caster, hit.Target, hit.Level, buff, stack);
}

int Skill::GetDamageRate(const SpellHit& hit) const { return m_DamageRate.Of(*this, hit.Caster, hit.Level); }
int Skill::GetDamageConstant(const SpellHit& hit) const { return m_DamageConstant.Of(*this, hit.Caster, hit.Level); }
int Skill::GetMoraleConstant(const SpellHit& hit) const { return m_MoraleConstant.Of(*this, hit.Caster, hit.Level); }

int Skill::GetCritRate(const SpellHit& hit) const {
    return BaseSpellActive::GetCritRate(hit) + m_CritBonus.Of(*this, hit.Caster, hit.Level);
}

Strike::Strike(SPELL_ACTIVE id, int coolDown, std::optional<UNIT_ANIMATION> animation, SpellNumbers numbers)
    : Skill(AttackRow(id, SPELL_TARGET_TYPE::UnitEnemy, SPELL_RESULT_TYPE::Damage, coolDown, animation),
            std::move(numbers)) {
    m_DamageRate = Number(0);
}

Remedy::Remedy(SPELL_ACTIVE id, SPELL_TARGET_TYPE target, int coolDown, UNIT_ANIMATION animation, SpellNumbers numbers)
    : Skill(AttackRow(id, target, SPELL_RESULT_TYPE::Heal, coolDown, animation), std::move(numbers)) {
    m_DamageRate = 0;
    m_DamageConstant = Number(0);
    m_MoraleConstant = Number(1);
}

Charm::Charm(SPELL_ACTIVE id, SPELL_TARGET_TYPE target, int coolDown, UNIT_ANIMATION animation, BUFF_TYPE buff)
    : Skill(AttackRow(id, target, SPELL_RESULT_TYPE::Buff, coolDown, animation)) {
    Gives(buff);
}

Stance::Stance(SPELL_ACTIVE id, int coolDown, BUFF_TYPE buff)
    : Skill({.SpellType = id,
             .TargetType = SPELL_TARGET_TYPE::Self,
             .ResultType = SPELL_RESULT_TYPE::Heal,
             .CoolDown = coolDown}) {
    Gives(buff);
}

// There is no attack display that would play the sound.
void Stance::SpellStageUse(BaseUnit& unit, Aim cell, bool inVision) const {
    Skill::SpellStageUse(unit, cell, inVision);
    if (inVision) PlayAudio(m_SpellAudio);
}

}  // namespace active
