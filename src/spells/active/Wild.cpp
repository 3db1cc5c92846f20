// The skills of the Wild units.

#include <algorithm>

#include "buffs/ManagerBuff.h"
#include "game/MyGameManager.h"
#include "objects/BaseUnit.h"
#include "spells/ManagerSpellActive.h"
#include "spells/SpellFamilies.h"
#include "spells/active/Skill.h"
#include "spells/framework/SpellDisplay.h"

namespace active {
namespace {

using enum SPELL_TARGET_TYPE;
using enum UPGRADE_UNIT_SPE;

// A friend ends its turn and starts a new one, with all that this brings.
struct TimeTrick final : Skill {
    TimeTrick()
        : Skill({.SpellType = SPELL_ACTIVE::TimeTrick,
                 .TargetType = UnitFriend,
                 .ResultType = SPELL_RESULT_TYPE::Buff,
                 .CoolDown = 3,
                 .IsAttackSpell = true}) {
        m_RangeBonus = Upgrade(Owl_TimeTrick_Range);
        m_CoolDownBonus = -Upgrade(Owl_TimeTrick_CoolDown);
        m_AnimationHurt = {ActiveEffect("Wild/TimeTrick").Lasting(2)};
        m_SpellAudio = {"Wild/Sound_Wild_TimeTrick"};
    }

    // Two owls could otherwise give each other turns without end.
    bool GetSpellCanAttack(const BaseUnit& producer, const BaseUnit& consumer) const override {
        // A hero can receive a turn only from another hero. Any other unit can receive one from
        // either, unless it is ancient.
        const bool isInReach = IsHero(consumer) ? IsHero(producer) : !consumer.Info().IsAncient;
        // Whoever has this skill is refused as a target, which breaks the endless exchange at its
        // root.
        return isInReach && !consumer.CheckSpell(Id()) && Skill::GetSpellCanAttack(producer, consumer);
    }

    // Without upgrades the attempt stays empty, and the skill gives just the new turn. The
    // stronger ancient power is looked at only inside the first upgrade, so on its own it adds
    // nothing.
    ActionAttempt GetSpellAttemptBuff(const SpellHit& hit) const override {
        ActionAttempt attempt;
        if (hit.Caster.CheckUpgradeSpe(Owl_TimeTrick_Ancient)) {
            const bool isStronger = hit.Caster.CheckUpgradeSpe(Wild_AncientPower_Up);
            attempt.Add(BuffFor(hit, isStronger ? BUFF_TYPE::AncientPowerUp : BUFF_TYPE::AncientPower));
        }
        if (hit.Caster.CheckUpgradeSpe(Owl_TimeTrick_Damage)) attempt.Add(BuffFor(hit, BUFF_TYPE::TimeTrickDamage));
        return attempt;
    }

    // The base's stage runs first, so the buffs are applied before the turn is replayed and the
    // checks below already meet them.
    void SpellStageUse(BaseUnit& unit, Aim cell, bool inVision) const override {
        const BaseMapObject* target = GetTargetSingle(unit, cell);
        if (!target) return;
        Skill::SpellStageUse(unit, cell, inVision);

        using CHECK = GAME_TURN_CHECK;
        // The order is that of a real change of turn: the old one is closed, with its passive
        // part, before the new one opens. The test for the map is repeated before each step, since
        // the step before may have removed the unit.
        for (const CHECK check : {CHECK::End, CHECK::EndPassive, CHECK::Start, CHECK::StartPassive}) {
            if (!MapGame::Current().IsOnMap(*target)) return;  // a tick of poison may have killed it
            ToChange(*target).TurnCheck(check, CurrentGame().CurrentPlayerIndex());
        }
    }
};

// The caster takes on an enemy's first good buff; with upgrades all of them, from all around, and for itself alone.
struct CopyBuff final : Skill {
    CopyBuff()
        : Skill({.SpellType = SPELL_ACTIVE::CopyBuff,
                 .TargetType = UnitEnemy,
                 .ResultType = SPELL_RESULT_TYPE::Buff,
                 .CoolDown = 2,
                 .IsAttackSpell = true}) {
        m_RangeBonus = Upgrade(Elephant_CopyBuff_Range);
        m_CoolDownBonus = -Upgrade(Elephant_CopyBuff_CoolDown);
        m_AnimationHurt = {ActiveEffect("Wild/CopyBuff", {0, -70}).Unposed()};
        m_SpellAudio = {"Wild/Sound_Wild_CopyBuff"};
    }

    // Good buffs that cannot be cleansed are left out, so they are neither copied nor stolen.
    static bool CanCopy(const UnitGameBuff& buff) {
        const BuffConfig& row = ManagerBuff::Instance().GetInfo(buff);
        return row.BuffKind == BUFF_KIND::Positive && !row.CantClean;
    }

    // Uses the same test as GetSpellAttemptBuff, so an enemy that passes has at least one buff to
    // give.
    bool GetSpellCanAttack(const BaseUnit&, const BaseUnit& consumer) const override {
        return std::ranges::any_of(consumer.BuffList(), CanCopy);
    }

    // The wider reach needs both the upgrade and an ambush effect on the caster at that moment. It
    // then covers the aimed cell and those next to it. Without an aim the base decides.
    ObjectList GetTargetAll(const BaseUnit& unit, Aim cell) const override {
        const bool isAmbush =
            unit.CheckUpgradeSpe(Elephant_CopyBuff_Ambush) && unit.CheckBuffEffect(BUFF_EFFECT::WildAmbush);
        return cell && isAmbush ? GetTargetsOn(unit, UnitEnemy, Disc(*cell, 1)) : Skill::GetTargetAll(unit, cell);
    }

    // Runs for one target at a time, so with several enemies each of them yields its own first
    // buff, or all of its buffs with that upgrade. Copies keep the level and the stacks of the
    // original.
    ActionAttempt GetSpellAttemptBuff(const SpellHit& hit) const override {
        ActionAttempt attempt;
        for (const UnitGameBuff& buff : hit.Target.BuffList()) {
            if (!CanCopy(buff)) continue;
            attempt.Add(GetAttemptBuff(hit.Caster, hit.Caster, buff.Level, buff.BuffType, buff.Stack));
            if (hit.Caster.CheckUpgradeSpe(Elephant_CopyBuff_Steal)) {
                // Stealing is an attempt with negative stacks: three stacks on the enemy become +3
                // for the caster and -3 for the enemy.
                attempt.Add(GetAttemptBuff(hit.Caster, hit.Target, buff.Level, buff.BuffType, -buff.Stack));
            }
            // This stands after the stealing, so the single buff that was copied is also the one
            // taken away. Buffs skipped above do not count as the first.
            if (!hit.Caster.CheckUpgradeSpe(Elephant_CopyBuff_All)) break;
        }
        return attempt;
    }
};

// ---- Heroes ----

struct TigerHit final : Strike {
    TigerHit() : Strike(SPELL_ACTIVE::TigerHit, 3, Spe2, {Scaled(120)}) {
        m_SpellAudio = {"Wild/Sound_Wild_TigerAttack_3", 0.2f};
    }

    // Fixed at 100 percent, so the rate and bonuses Strike would reckon are not consulted.
    int GetCritRate(const SpellHit&) const override { return 100; }
};

// Runs to an empty cell up to number 1 cells away, through every enemy on the line.
struct RhinocerosCharge final : Rush {
    RhinocerosCharge() : Rush(SPELL_ACTIVE::RhinocerosCharge, 3, Spe2, {Scaled(120), 5}) {
        m_Info.TargetType = TileEmpty;
        // The range is read once, at construction and for level 0, and number 1 gives it as 5. It
        // has to stay in the body, after the base has received the numbers.
        m_Info.Range = {1, GetNumber(1, 0)};
        // Without this, units on the line would block the aim, and the charge is meant to go
        // through them. Rush must have set the aim, as it is dereferenced here.
        m_StraightAim->PassesUnits = true;
        m_SpellAudio = SpellAudio{};  // the blow is silent: the sound belongs to the run
    }

    // Rush supplies the cells along the lines, and this strikes out those where the run cannot
    // end: cells with a unit, cities closed to the team, and terrain whose move cost is zero or
    // less. Units in between do no harm.
    std::vector<RowCol> GetSpellTile(const BaseUnit& unit, bool needVision) const override {
        std::vector<RowCol> cells = Rush::GetSpellTile(unit, needVision);
        std::erase_if(cells, [&](RowCol cell) {
            return HelperMap::IsTileHaveUnit(cell, true) || HelperMap::IsCityBlock(cell, unit.Team()) ||
                   unit.TileMoveCostTable()[MapGame::Current().GetTileType(cell)] <= 0;
        });
        return cells;
    }

    // The line is as long as the distance to the chosen cell, so enemies beyond it are spared: a
    // run of 3 cells strikes on those 3. It is measured from where the unit stands now, and so
    // must be asked for before the unit moves.
    ObjectList GetTargetAll(const BaseUnit& unit, Aim cell) const override {
        if (!cell) return {};
        const RowCol start = unit.GetRowCol();
        return GetTargetsOn(unit, UnitEnemy,
                            HelperMap::GetLineByDirectionRange(start, *cell, HelperMap::GetDistance(start, *cell)));
    }

    // The sound and the gesture are started before the base queues the movement itself.
    void QueueRun(BaseUnit& unit, RowCol to) const override {
        PlayAudio(SpellAudio{"Wild/Sound_Wild_RhinocerosCharge"});
        QueueGesture(unit);
        Rush::QueueRun(unit, to);
    }
};

struct CowHeal final : Cure {
    CowHeal() : Cure(SPELL_ACTIVE::CowHeal, 4, std::nullopt, {Scaled(130)}) {
        m_AnimationHurt = {ActiveEffect("Wild/CowHeal", {0, -50}).OnEachTarget()};
        m_SpellAudio = {"Wild/Sound_Wild_GiveAmbush"};
    }

    // Each healed unit gets both buffs, whatever upgrades the caster has.
    ActionAttempt GetSpellAttemptBuff(const SpellHit& hit) const override {
        ActionAttempt attempt = BuffFor(hit, BUFF_TYPE::AncientPower);
        attempt.Add(BuffFor(hit, BUFF_TYPE::WildAmbush));
        return attempt;
    }
};

struct PierceSpear final : Strike {
    PierceSpear() : Strike(SPELL_ACTIVE::PierceSpear, 2, Spe2, {Scaled(50)}) {
        m_Info.NeedAttackTime = false;
        Gives(BUFF_TYPE::PierceSpear);
        m_SpellAudio = {"Wild/Sound_Wild_HamsterAttack_1", 0.4f};
    }
};

}  // namespace

// The only way to these skills from outside the unnamed namespace, so a skill left off the list is
// not registered.
void RegisterWild(ManagerSpellActive& registry) {
    registry.Add<TimeTrick, CopyBuff, TigerHit, RhinocerosCharge, CowHeal, PierceSpear>();
}

}  // namespace active
