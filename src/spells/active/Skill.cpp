/*
 * Supplies the shared behaviour that concrete skills configure in their constructors. Fields such
 * as rates, bonuses, area and buffs are stored as data, and the Skill methods turn them into
 * cool-down, range, targets and attempts when asked. Numbers that depend on the caster are kept as
 * Amount terms and summed at that moment. The types built on Skill fill in a typical row and
 * defaults, and override a stage where a blow also burns, runs or hides. Visible effects go
 * through the animation queue, so they play later than the state changes that caused them.
 */
#include "spells/active/Skill.h"

#include "game/GameManagerAnimation.h"
#include "map/HelperMap.h"
#include "objects/BaseUnit.h"
#include "spells/framework/SpellDisplay.h"

namespace active {
namespace {

constexpr float RUN_TIME = 0.1f;  // for each cell
// Serves as both the length of the flash and the time QueueFadeIn holds the queue, so the two end
// together.
constexpr float FADE_TIME = 0.6f;

// Marks heals and buffs as attack spells too, because Cure, Remedy and Charm share it with Strike.
// Stance builds its own row and leaves those flags out.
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

// Adds the fixed part and the signed terms. For Number(0) + Upgrade(x), a number of 130 and an
// upgrade worth 20 give 150. Callers pass level 0 for cool-down, range and area, and the spell
// level for damage and healing.
int Amount::Of(const BaseSpell& spell, const BaseUnit& caster, int level) const {
    int sum = m_Fixed;
    for (const Term& term : m_Terms) {
        // A term with a speciality reads the caster's upgrade; one without reads the spell's own
        // list, so its index must exist there.
        sum += term.Sign * (term.Speciality ? Speciality(caster, *term.Speciality, level, term.Index)
                                            : spell.GetNumber(term.Index, level));
    }
    return sum;
}

// Keeps the index and not the value, since the caster and level are not yet known when a
// constructor sets the field.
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

// Flips the fixed part and each sign, so a sum such as 2 + Upgrade(x) becomes -2 less the upgrade.
Amount operator-(Amount amount) {
    amount.m_Fixed = -amount.m_Fixed;
    for (Amount::Term& term : amount.m_Terms) term.Sign = -term.Sign;
    return amount;
}

bool HasMoved(const BaseUnit& unit) { return unit.DataVariable().UsedMovePoint > 0; }

// The movement rule binds just the skills that set m_IsBeforeMoving; the base rules apply to the
// others unchanged.
bool Skill::GetSpellCanBeUse(const BaseUnit& unit) const {
    return !(m_IsBeforeMoving && HasMoved(unit)) && BaseSpellActive::GetSpellCanBeUse(unit);
}

int Skill::GetCoolDown(const BaseUnit& unit, Aim) const { return m_Info.CoolDown + m_CoolDownBonus.Of(*this, unit, 0); }

// Only the far limit grows: a range of 1 to 2 with a bonus of 1 becomes 1 to 3.
AttackRange Skill::GetSpellRange(const BaseUnit& unit) const {
    const AttackRange range = BaseSpellActive::GetSpellRange(unit);
    return {range.Min, range.Max + m_RangeBonus.Of(*this, unit, 0)};
}

// A straight aim takes its cells from lines and uses the far limit alone, so the near limit plays
// no part there.
std::vector<RowCol> Skill::GetSpellTile(const BaseUnit& unit, bool needVision) const {
    if (!m_StraightAim) return BaseSpellActive::GetSpellTile(unit, needVision);
    return HelperMap::GetUnitSpellRangeStraightAttack(unit, GetSpellRange(unit).Max, needVision,
                                                      m_StraightAim->EndsAtImpassable, m_StraightAim->PassesUnits);
}

// Without m_Area the shape is a disc of size 0 on the aimed cell. Upgrades enter the size at level
// 0.
std::vector<RowCol> Skill::GetArea(const BaseUnit& unit, Aim cell) const {
    using enum Area::SHAPE;
    const RowCol caster = unit.GetRowCol();
    const int size = m_Area ? m_Area->Size.Of(*this, unit, 0) : 0;
    const Area::SHAPE shape = m_Area ? m_Area->Shape : AroundTarget;
    // Must come before the check for an aim, as a skill centred on its caster may be cast without
    // one.
    if (shape == AroundCaster) return Ring(caster, size);
    if (!cell) return {};
    if (shape == AroundTarget) return Disc(*cell, size);
    if (shape == BesideTarget) return Flank(caster, *cell);
    if (shape == LineFromCaster) return HelperMap::GetLineByDirectionRange(caster, *cell, size);

    // What remains is the shape behind the target. The line starts past the target, so the aimed
    // cell is put in front of it to be struck too.
    std::vector<RowCol> cells = LineBehind(caster, *cell, size);
    cells.insert(cells.begin(), *cell);
    return cells;
}

ObjectList Skill::GetTargetAll(const BaseUnit& unit, Aim cell) const {
    if (!m_Area) return BaseSpellActive::GetTargetAll(unit, cell);
    // The area's own target type wins, and the skill's type fills in when the area names none. A
    // skill aimed at Nothing therefore has to name one.
    return GetTargetsOn(unit, m_Area->TargetType.value_or(m_Info.TargetType), GetArea(unit, cell));
}

// An unset test lets the target through to the base rules; a set one can only narrow them.
bool Skill::GetSpellCanAttack(const BaseUnit& producer, const BaseUnit& consumer) const {
    return (!m_TargetTest || m_TargetTest(consumer)) && BaseSpellActive::GetSpellCanAttack(producer, consumer);
}

bool Skill::GetSpellCanBeCounter(const BaseUnit& producer, const BaseUnit& consumer) const {
    return m_CanBeCountered && BaseSpellActive::GetSpellCanBeCounter(producer, consumer);
}

// The caster's healing is added once to the whole attempt, not per target. A sum of 0 or less adds
// nothing, and the morale is then skipped as well.
ActionAttempt Skill::GetAttempt(const BaseUnit& unit, Aim cell) const {
    ActionAttempt attempt = BaseSpellActive::GetAttempt(unit, cell);
    if (!m_CasterHealth) return attempt;
    const int level = unit.GetAttribute(GAME_ATTRIBUTE::SpellLevel);
    if (const int health = m_CasterHealth->Of(*this, unit, level); health > 0)
        attempt.Add(HealCaster(unit, health, m_CasterMorale.Of(*this, unit, level)));
    return attempt;
}

// An override replaces the m_Buff lookup altogether, as Discharge does.
ActionAttempt Skill::GetSpellAttemptBuff(const SpellHit& hit) const {
    const std::optional<BUFF_TYPE> buff = m_Buff.For(hit.Caster);
    if (!buff) return {};
    return BuffFor(hit, *buff, m_BuffStack.Of(*this, hit.Caster, hit.Level));
}

ActionAttemptBuff Skill::BuffFor(const SpellHit& hit, BUFF_TYPE buff, int stack) const {
    return GetAttemptBuff(hit.Caster, hit.Target, hit.Level, buff, stack);
}

ActionAttemptHealth Skill::HealCaster(const BaseUnit& unit, int health, int morale) const {
    return GetAttemptHealth(unit, unit, ATTEMPT_HEALTH_TYPE::Heal, DAMAGE_TYPE::Holy, health, morale);
}

// The unit is const, so this only describes the removal; the buff goes when the attempt is carried
// out. A unit without the buff gives an empty attempt.
ActionAttempt Skill::Spend(const BaseUnit& unit, BUFF_TYPE buff) {
    const std::optional<UnitGameBuff> carried = unit.GetBuff(buff);
    return carried ? Strip(ATTEMPT_CAST_TYPE::SpellActive, unit, unit, {*carried}) : ActionAttempt{};
}

int Skill::GetDamageRate(const SpellHit& hit) const {
    // Splash needs a rate of its own and a target off the aimed cell. Without m_SplashRate the
    // whole area takes the main rate.
    const bool isSplash = m_SplashRate && hit.Target.GetRowCol() != hit.Cell;
    return (isSplash ? *m_SplashRate : m_DamageRate).Of(*this, hit.Caster, hit.Level);
}

int Skill::GetDamageConstant(const SpellHit& hit) const { return m_DamageConstant.Of(*this, hit.Caster, hit.Level); }
int Skill::GetMoraleConstant(const SpellHit& hit) const { return m_MoraleConstant.Of(*this, hit.Caster, hit.Level); }

int Skill::GetCritRate(const SpellHit& hit) const {
    return BaseSpellActive::GetCritRate(hit) + m_CritBonus.Of(*this, hit.Caster, hit.Level);
}

// The skill must have an animation, as the optional is read unchecked. The unit is held by
// reference and must live until the queue reaches this step.
void Skill::QueueGesture(BaseUnit& unit) const {
    GameManagerAnimation::Instance().AddAnimation([this, &unit] { unit.PlayAnimation(*m_Info.Animation); });
}

// The cells are moved into the lambda, since it runs after the caller has returned.
// m_AnimationHurt needs at least one effect, and just the first is played.
void Skill::QueueEffect(const BaseUnit& unit, std::vector<RowCol> cells) const {
    const auto play = [this, cells = std::move(cells)] {
        for (const RowCol cell : cells) PlaySkeletonAnimation(cell, m_AnimationHurt.front());
        PlayAudio(m_SpellAudio);
    };
    GameManagerAnimation::Instance().AddAnimation(play, GetAnimationTime(unit));
}

// Number 0 is the default rate. A skill that keeps something else in that place must set
// m_DamageRate again.
Strike::Strike(SPELL_ACTIVE id, int coolDown, std::optional<UNIT_ANIMATION> animation, SpellNumbers numbers)
    : Skill(AttackRow(id, SPELL_TARGET_TYPE::UnitEnemy, SPELL_RESULT_TYPE::Damage, coolDown, animation),
            std::move(numbers)) {
    m_DamageRate = Number(0);
}

Discharge::Discharge(SPELL_ACTIVE id, BUFF_TYPE charge, SpellNumbers numbers)
    : Strike(id, 3, Spe1, std::move(numbers)), m_Charge(charge) {}

// Each stack of the charge adds number 1. With numbers of 100 and 20, 3 stacks give 100 + 3 * 20 =
// 160, and no stacks give 100.
int Discharge::GetDamageRate(const SpellHit& hit) const {
    return GetNumber(0, hit.Level) + hit.Caster.GetBuffStackForBuff(m_Charge) * GetNumber(1, hit.Level);
}

// The blow uses up the charge: the buff is stripped from the caster, not from the target.
ActionAttempt Discharge::GetSpellAttemptBuff(const SpellHit& hit) const { return Spend(hit.Caster, m_Charge); }

SharedBlast::SharedBlast(SPELL_ACTIVE id, SpellNumber rate) : Strike(id, 3, Spe1, {std::move(rate)}) {
    m_Info.TargetType = SPELL_TARGET_TYPE::AllEnemy;
    m_Area = AroundTarget(1);
}

// Splits one rate evenly among the targets in the area. The division drops the remainder: 200 over
// 3 targets is 66 each. The size is the divisor, so the list must not be empty.
int SharedBlast::GetDamageRate(const SpellHit& hit) const {
    return GetNumber(0, hit.Level) / static_cast<int>(GetTargetAll(hit.Caster, hit.Cell).size());
}

// The blow comes first and the fire after it, at the caster's spell level. An aim is required,
// because the cell is read unchecked.
void Incendiary::SpellStageUseSingle(BaseUnit& producer, Aim cell, const ActionResult& result, bool isCounter,
                                     bool inVision) const {
    Strike::SpellStageUseSingle(producer, cell, result, isCounter, inVision);
    for (const RowCol place : GetBurningCells(producer, *cell))
        AddFireToPosition(producer.PlayerIndex(), place, producer.GetAttribute(GAME_ATTRIBUTE::SpellLevel));
}

Rush::Rush(SPELL_ACTIVE id, int coolDown, UNIT_ANIMATION animation, SpellNumbers numbers)
    : Strike(id, coolDown, animation, std::move(numbers)) {
    m_StraightAim = {.EndsAtImpassable = true};
    m_CanBeCountered = false;
}

// The figure's run is queued before the blow so that it is seen first, but the caster changes its
// cell on the map after the blow. The strike is therefore worked out from the starting cell.
void Rush::SpellStageUse(BaseUnit& unit, Aim cell, bool inVision) const {
    const RowCol start = unit.GetRowCol();
    RowCol goal = *cell;
    if (m_Info.TargetType != SPELL_TARGET_TYPE::TileEmpty) {
        // Stops one cell short of the target. At distance 4 the line has length 3 and its last
        // cell is the goal; at distance 1 it is empty and the caster stays where it is.
        const auto run = HelperMap::GetLineByDirectionRange(start, *cell, HelperMap::GetDistance(start, *cell) - 1);
        goal = run.empty() ? start : run.back();
    }
    if (goal != start && inVision && unit.CanBeSeen()) QueueRun(unit, goal);
    Strike::SpellStageUse(unit, cell, inVision);

    // The blow may have cost the caster its life, or called up a unit where it meant to stop.
    if (MapGame::Current().IsOnMap(unit) && !HelperMap::IsTileHaveUnit(goal, true)) EnterCell(unit, goal);
}

// A run of 3 cells takes 3 * 0.1 = 0.3. The queue is held for the same time as the slide, so the
// blow does not show before the figure arrives.
void Rush::QueueRun(BaseUnit& unit, RowCol to) const {
    const float time = static_cast<float>(HelperMap::GetDistance(unit.GetRowCol(), to)) * RUN_TIME;
    GameManagerAnimation::Instance().AddAnimation([&unit, to, time] { SlideFigure(unit, to, time); }, time);
}

// Heals by rate, where Remedy heals by constants.
Cure::Cure(SPELL_ACTIVE id, int coolDown, std::optional<UNIT_ANIMATION> animation, SpellNumbers numbers)
    : Skill(AttackRow(id, SPELL_TARGET_TYPE::UnitFriend, SPELL_RESULT_TYPE::Heal, coolDown, animation),
            std::move(numbers)) {
    m_DamageRate = Number(0);
}

// Takes health from number 0 and morale from number 1 and sets the rate to 0. A list in another
// order needs both constants set again.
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

Hiding::Hiding(SPELL_ACTIVE id, int coolDown, BUFF_TYPE buff) : Stance(id, coolDown, buff) {
    m_SpellAudio = {"Human/Sound_Human_Assassinate"};
}

// A buff that forbids invisibility blocks the skill before the common rules are asked.
bool Hiding::GetSpellCanBeUse(const BaseUnit& unit) const {
    return !unit.CheckBuffEffect(BUFF_EFFECT::NoInvisible) && Stance::GetSpellCanBeUse(unit);
}

Vanishing::Vanishing(const SpellInfoActive& info, SpellNumbers numbers) : Skill(info, std::move(numbers)) {
    const SpellAnimationSkeleton flash = ActiveEffect("Human/Blink", {}, ConfigMap::ZORDER_UNIT).Lasting(FADE_TIME);
    // The order counts: QueueEffect plays the first entry when the unit leaves, and QueueFadeIn
    // plays the second when it returns.
    m_AnimationHurt = {flash.Playing("eff_1"), flash.Playing("eff_2")};
    m_SpellAudio = {"Human/Sound_Human_Blink", 0.1f};
}

// The cell is taken now and not when the step runs, so the unit must already stand where it is to
// reappear.
void Vanishing::QueueFadeIn(BaseUnit& unit) const {
    const auto fade = [this, &unit, cell = unit.GetRowCol()] {
        unit.ResetPosition();
        PlaySkeletonAnimation(cell, m_AnimationHurt[1]);
    };
    GameManagerAnimation::Instance().AddAnimation(fade, FADE_TIME);
}

SpellAnimationSkeleton BigExplosion() { return AnimationEffect("AttackHurt/Bomb").Sized(1.5f).After(0.4f); }

}  // namespace active
