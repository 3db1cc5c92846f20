// The skills of the Undead units.

#include "game/GameManagerAnimation.h"
#include "game/GameSetting.h"
#include "game/ManagerActionResult.h"
#include "game/MyGameManager.h"
#include "objects/BaseUnit.h"
#include "spells/ManagerSpellActive.h"
#include "spells/SpellFamilies.h"
#include "spells/active/Skill.h"
#include "spells/framework/SpellDisplay.h"
#include "spells/framework/Summon.h"

namespace active {
namespace {

using enum SPELL_TARGET_TYPE;
using enum UPGRADE_UNIT_SPE;

bool IsPlagued(const BaseUnit& unit) { return unit.CheckBuffEffect(BUFF_EFFECT::Plague); }

// Under the object and next to it.
int CountTombs(const BaseMapObject& object) {
    // The object's own cell adds at most 1 to what is found within distance 1. BoneHand multiplies
    // by this sum, while IsNearTomb only asks whether it is above 0.
    return CountAround(object.GetRowCol(), 1, HasTomb) + (HasTomb(object.GetRowCol()) ? 1 : 0);
}

bool IsNearTomb(const BaseUnit& unit) { return CountTombs(unit) > 0; }

// Adds stacks of the caster's kind of plague to whatever buff it gives.
template <class Base = Strike>
struct Infecting : Base {
    using Base::Base;

    // The base's attempt comes first, so the buff a skill sets with Gives stays and the plague is
    // added beside it. ScareAttack, for example, can leave both its fear and a plague on one
    // target.
    ActionAttempt GetSpellAttemptBuff(const SpellHit& hit) const override {
        ActionAttempt attempt = Base::GetSpellAttemptBuff(hit);
        // The amount is worked out anew for the caster and level of this hit. At zero or less
        // nothing is added, so a skill whose plague rests wholly on an upgrade infects nobody
        // until that upgrade yields a stack.
        if (const int stack = m_Plague.Of(*this, hit.Caster, hit.Level); stack > 0)
            attempt.Add(this->BuffFor(hit, PlagueBuff(hit.Caster), stack));
        return attempt;
    }

    // Stacks laid on a target by one hit. Derived constructors set it, either from an upgrade
    // alone, from number 1 alone, or from both: PlagueDrug starts from its number 1, which is 3,
    // and adds the upgrade.
    Amount m_Plague;
};

// Turns a tomb into a skeleton.
struct Raising : Skill {
    // The aim may be a tile of whatever kind, because the real limits, a tomb and free ground, are
    // set by CheckSpellTargetTile below.
    Raising(SPELL_ACTIVE id, int coolDown, UNIT_ANIMATION animation)
        : Skill({.SpellType = id,
                 .TargetType = TileAll,
                 .CoolDown = coolDown,
                 .NeedAttackTime = true,
                 .Animation = animation}) {
        m_AnimationHurt = {MagicEffect("Undead/RiseUndead", {0, -35}).Lasting(1)};
        m_SpellAudio = {"Undead/Sound_Undead_RiseUndead"};
    }

    // The tomb's cell must also be free for the caster's team, since the skeleton will stand on
    // that very cell. Raise relies on this and does not test the cell again.
    bool CheckSpellTargetTile(const BaseUnit& unit, RowCol cell) const override {
        return HasTomb(cell) && IsFreeGround(cell, unit.Team());
    }

    // Shared by both raising skills, which then decide for themselves whether the returned
    // skeleton may still act. The data comes by value, so the items filled in here do not reach
    // the caller's copy.
    BaseUnit& Raise(BaseUnit& unit, RowCol cell, UnitDataMapCreate data, bool inVision) const {
        // The tomb goes before the skeleton is placed on its cell, so one tomb serves for one
        // raising.
        MapGame::Current().RemoveElementByType(cell, ELEMENT_TYPE::Tomb);
        // The gesture and the effect are queued ahead of the skeleton's appearance, and only when
        // the player can see them. The appearance itself is queued in both cases, because the new
        // unit needs it even when raised out of sight.
        if (inVision) {
            QueueGesture(unit);
            QueueEffect(unit, {cell});
        }
        data.ArrayItem = CopySummonItems(unit);
        BaseUnit& skeleton = MapGame::Current().InitUnit(cell, data);
        QueueAppearance(skeleton);
        return skeleton;
    }
};

// ---- Skeletons ----

struct SkeletonHit final : Infecting<> {
    // Number 0, here 130 before scaling, is the damage rate, and the upgrade is added on top of
    // it. SteadyShot and ScareAttack are built in the same way.
    SkeletonHit() : Infecting(SPELL_ACTIVE::SkeletonHit, 3, Spe1, {Scaled(130)}) {
        m_DamageRate = Number(0) + Upgrade(SkeletonWarrior_SkeletonHit_Damage);
        // The upgrade's worth is negated because it is a bonus to the cooldown: a worth of 1 turns
        // the 3 above into 2.
        m_CoolDownBonus = -Upgrade(SkeletonWarrior_SkeletonHit_CoolDown);
        m_Plague = Upgrade(SkeletonWarrior_SkeletonHit_Plague);
        m_SpellAudio = {"Undead/Sound_Undead_SkeletonHit", 0.2f};
    }
};

struct SteadyShot final : Infecting<> {
    SteadyShot() : Infecting(SPELL_ACTIVE::SteadyShot, 4, Spe1, {Scaled(145)}) {
        m_DamageRate = Number(0) + Upgrade(SkeletonArcher_SteadyShot_Damage);
        m_CoolDownBonus = -Upgrade(SkeletonArcher_SteadyShot_CoolDown);
        m_Plague = Upgrade(SkeletonArcher_SteadyShot_Plague);
        m_IsBeforeMoving = true;
        m_SpellAudio = {"Undead/Sound_Undead_SteadyShot", 0.2f};
    }

    // The upgrade counts only against a target that carries plague, of whichever kind, since the
    // test is for the effect and not for one buff type. Other targets get the plain rate of
    // Strike.
    int GetCritRate(const SpellHit& hit) const override {
        const bool isPlagued = hit.Target.CheckBuffEffect(BUFF_EFFECT::Plague);
        return Strike::GetCritRate(hit) +
               (isPlagued ? Speciality(hit.Caster, SkeletonArcher_SteadyShot_Crit, hit.Level) : 0);
    }
};

// ---- Spectre ----

struct ScareAttack final : Infecting<> {
    ScareAttack() : Infecting(SPELL_ACTIVE::ScareAttack, 4, Spe1, {Scaled(75)}) {
        m_DamageRate = Number(0) + Upgrade(Spectre_ScareAttack_Damage);
        m_CoolDownBonus = -Upgrade(Spectre_ScareAttack_CoolDown);
        Gives(BUFF_TYPE::ScareAttack);
        // A caster with the upgrade is matched with the stronger buff type here. The plague is no
        // part of this table: Infecting adds it separately.
        m_Buff.ByUpgrade = {{Spectre_ScareAttack_Up, BUFF_TYPE::ScareAttackUp}};
        m_Plague = Upgrade(Spectre_ScareAttack_Plague);
        m_AnimationHurt = {AnimationEffect("Undead/ScareAttack", {0, -20}).After(0.2f)};
        m_SpellAudio = {"Undead/Sound_Undead_ScareAttack", 0.2f};
    }
};

// ---- Pharmacist ----

struct PlagueDrug final : Infecting<> {
    PlagueDrug() : Infecting(SPELL_ACTIVE::PlagueDrug, 3, Spe1, {Scaled(50), 3}) {
        m_Info.DamageType = DAMAGE_TYPE::Magic;
        // With a rate of 0 the damage no longer follows the rate but is the constant below: number
        // 0, which is 50 before scaling, plus the upgrade.
        m_DamageRate = 0;
        m_DamageConstant = Number(0) + Upgrade(Pharmacist_PlagueDrug_Damage);
        m_CoolDownBonus = -Upgrade(Pharmacist_PlagueDrug_CoolDown);
        // Unlike the skeletons' skills this one infects without an upgrade, with the 3 stacks of
        // number 1. The upgrade adds to them.
        m_Plague = Number(1) + Upgrade(Pharmacist_PlagueDrug_Plague);
        m_WordBuff = BUFF_TYPE::UndeadPlague;
        m_AnimationHurt = {AnimationEffect("Undead/PlagueDrug", {0, -20}).After(0.2f)};
        m_SpellAudio = {"Undead/Sound_Undead_PlagueDrug", 0.7f};
    }
};

struct DopeDrug final : Charm {
    DopeDrug() : Charm(SPELL_ACTIVE::DopeDrug, UnitFriend, 3, Spe1, BUFF_TYPE::DopeDrug) {
        m_CoolDownBonus = -Upgrade(Pharmacist_DopeDrug_CoolDown);
        // Each of the two upgrades is tied to a buff type of its own, so a further variant needs
        // both a buff type and an entry here.
        m_Buff.ByUpgrade = {{Pharmacist_DopeDrug_Reg, BUFF_TYPE::DopeDrugReg},
                            {Pharmacist_DopeDrug_Up, BUFF_TYPE::DopeDrugUp}};
        m_AnimationHurt = {AnimationEffect("Undead/DopeDrug", {0, -20}).After(0.2f)};
        m_SpellAudio = {"Undead/Sound_Undead_PlagueDrug", 0.7f};
    }
};

// ---- Necromancer ----

struct RiseSkeletonWarrior final : Raising {
    RiseSkeletonWarrior() : Raising(SPELL_ACTIVE::RiseSkeletonWarrior, 3, Spe1) {
        m_CoolDownBonus = -Upgrade(Necromancer_RiseSkeletonWarrior_CoolDown);
    }

    // This takes the place of the base's stage and does not call it, so the whole effect of the
    // skill is here: prepare the servant's data, raise it, give it its buff, and settle whether it
    // may act. The aim must hold a cell, as it is dereferenced without a test.
    void SpellStageUse(BaseUnit& unit, Aim cell, bool inVision) const override {
        UnitDataMapCreate data = ServantOf(unit, "SkeletonWarrior");
        const int spellLevel = unit.GetAttribute(GAME_ATTRIBUTE::SpellLevel);
        // The upgrade lifts the servant above the level ServantOf gave it, but not past the game's
        // limit: level 9 with 3 more and a limit of 10 gives 10. ServantOf has to have set a
        // level, because the optional is read here.
        if (const int more = Speciality(unit, Necromancer_RiseSkeletonWarrior_Level, spellLevel))
            data.Level = std::min(*data.Level + more, CurrentSetting().AdvanceSet.MaxLevel);

        BaseUnit& skeleton = Raise(unit, *cell, data, inVision);
        // One stack for one turn, credited to the caster's player. It can be given only now, since
        // the skeleton does not exist before Raise.
        if (unit.CheckUpgradeSpe(Necromancer_RiseSkeletonWarrior_Buff))
            skeleton.AddBuff(
                {.BuffType = BUFF_TYPE::RiseDefend, .PlayerIndex = unit.PlayerIndex(), .Turn = 1, .Stack = 1});
        // A raised warrior has its turn already spent, unless the caster has the upgrade that lets
        // it act at once.
        skeleton.SetTurnOver(!unit.CheckUpgradeSpe(Necromancer_RiseSkeletonWarrior_Action));
    }
};

struct TombPlague final : Infecting<> {
    TombPlague() : Infecting(SPELL_ACTIVE::TombPlague, 3, UNIT_ANIMATION::Attack, {Scaled(140), 5}) {
        // The tomb has to lie under or next to the victim. Where the caster stands does not matter
        // for this test.
        m_TargetTest = IsNearTomb;
        m_DamageRate = Number(0) + Upgrade(Necromancer_TombPlague_Damage);
        m_CoolDownBonus = -Upgrade(Necromancer_TombPlague_CoolDown);
        // Number 1 gives 5 stacks, and the upgrade adds to them.
        m_Plague = Number(1) + Upgrade(Necromancer_TombPlague_Plague);
        m_WordBuff = BUFF_TYPE::UndeadPlague;
        m_AnimationHurt = {ActiveEffect("Undead/TombPlague", {0, -20}).After(0.5f).OnEachTarget()};
        m_SpellAudio = {"Undead/Sound_Undead_TombPlague", 0.5f};
    }
};

// ---- Vampire ----

struct VampireKiss final : Strike {
    // Stacks of one kind of bite from which the critical upgrade counts. The two kinds are not
    // added together.
    static constexpr int BITES_TO_CRIT = 2;

    // Number 0 is the damage rate, a flat 100 plus the upgrade. Number 1, 35 before scaling, is
    // the extra damage for each bite and is used by GetDamageConstant.
    VampireKiss() : Strike(SPELL_ACTIVE::VampireKiss, 4, Spe1, {100, Scaled(35)}) {
        // Without a bite of either kind the victim cannot be chosen, so the bite count in the
        // damage is at least 1 for a valid target.
        m_TargetTest = [](const BaseUnit& unit) { return CountBites(unit) > 0; };
        m_DamageRate = Number(0) + Upgrade(Vampire_VampireKiss_Damage);
        m_CoolDownBonus = -Upgrade(Vampire_VampireKiss_CoolDown);
    }

    // The deeper kind of bite counts only where there is none of the plain kind.
    static int CountBites(const BaseMapObject& victim) {
        // Two plain and three deeper bites count as 2, not 5. With no plain bite the same victim
        // would count as 3.
        const int plain = victim.GetBuffStackForBuff(BUFF_TYPE::VampireAttack);
        return plain > 0 ? plain : victim.GetBuffStackForBuff(BUFF_TYPE::VampireAttackDefend);
    }

    // Flat damage that grows with the bites: at 35 each, two bites add 70. The bites are only
    // counted here, not used up.
    int GetDamageConstant(const SpellHit& hit) const override {
        return CountBites(hit.Target) * GetNumber(1, hit.Level);
    }

    int GetCritRate(const SpellHit& hit) const override {
        // The deeper bites are asked for once more because CountBites hides them behind plain
        // ones. A victim with one plain and two deeper bites counts as 1 there, yet still
        // qualifies through the second test.
        const bool isOpen = CountBites(hit.Target) >= BITES_TO_CRIT ||
                            hit.Target.GetBuffStackForBuff(BUFF_TYPE::VampireAttackDefend) >= BITES_TO_CRIT;
        return Strike::GetCritRate(hit) + (isOpen ? Speciality(hit.Caster, Vampire_VampireKiss_Crit, hit.Level) : 0);
    }
};

// ---- Zombie ----

struct ZombieHit final : Strike {
    ZombieHit() : Strike(SPELL_ACTIVE::ZombieHit, 3, Spe1, {Scaled(50)}) {
        m_CoolDownBonus = -Upgrade(Zombie_ZombieHit_CoolDown);
        Gives(BUFF_TYPE::ZombieHit);
        m_SpellAudio = {"Undead/Sound_Undead_ZombieHit", 0.2f};
    }
};

// ---- Ghost ----

// The ghost floats to a cell and strikes every enemy next to it, whether hidden, sheltered or in the air.
struct GhostCome final : Infecting<Rush> {
    // The float begins after the wait and then takes its own time, so the ghost arrives 0.7 after
    // QueueRun's action is taken up, being 0.2 plus 0.5.
    static constexpr float WAIT_TIME = 0.2f;
    static constexpr float FLOAT_TIME = 0.5f;

    GhostCome() : Infecting(SPELL_ACTIVE::GhostCome, 4, Spe1, {Scaled(80)}) {
        // The aim is the empty cell where the ghost will land. The enemies it strikes are not
        // aimed at but found around that cell by GetTargetAll.
        m_Info.TargetType = TileEmpty;
        m_Info.Range = {1, 4};
        m_Info.DamageType = DAMAGE_TYPE::Magic;
        m_Info.IsEndSpell = true;
        // Rush comes with an aim along straight lines. Clearing it leaves the ghost free to pick
        // cells in range that lie on no such line. RhinocerosCharge, in contrast, keeps that aim
        // and adjusts it.
        m_StraightAim.reset();
        m_IsBeforeMoving = true;
        m_RangeBonus = Upgrade(Ghost_GhostCome_Range);
        m_CoolDownBonus = -Upgrade(Ghost_GhostCome_CoolDown);
        Gives(BUFF_TYPE::GhostCome);
        m_Plague = Upgrade(Ghost_GhostCome_Plague);
        m_AnimationHurt = {AnimationEffect("Undead/GhostCome", {}, ConfigMap::ZORDER_ELEMENT_BOTTOM).After(0.9f)};
        m_SpellAudio = {"Undead/Sound_Undead_GhostCome"};
    }

    // Three conditions must hold: the terrain has a move cost that is not negative, no city bars
    // the team, and at least one enemy would be struck from there. The last one asks GetTargetAll,
    // so the cells offered and the blows dealt follow the same rule.
    bool CheckSpellTargetTile(const BaseUnit& unit, RowCol cell) const override {
        return unit.TileMoveCostTable()[MapGame::Current().GetTileType(cell)] >= 0 &&
               !HelperMap::IsCityBlock(cell, unit.Team()) && !GetTargetAll(unit, cell).empty();
    }

    // The ring lies around the landing cell, not around the ghost's present place. Without an aim
    // the list is empty.
    ObjectList GetTargetAll(const BaseUnit& unit, Aim cell) const override {
        return cell ? EnemiesOn(Ring(*cell), unit.Team()) : ObjectList{};
    }

    // A hidden victim takes twice the rate, so 80 becomes 160. Targets have to be units here,
    // because AsUnit is dereferenced.
    int GetDamageRate(const SpellHit& hit) const override {
        return Rush::GetDamageRate(hit) * (hit.Target.AsUnit()->IsInvisible() ? 2 : 1);
    }

    // Calls the infecting version, not that of Rush, since otherwise the plague would be lost. The
    // reveal is added last, to the buff and the plague already gathered for this target.
    ActionAttempt GetSpellAttemptBuff(const SpellHit& hit) const override {
        ActionAttempt attempt = Infecting::GetSpellAttemptBuff(hit);
        attempt.Add(Reveal(ATTEMPT_CAST_TYPE::SpellActive, hit.Caster, *hit.Target.AsUnit(), hit.Level));
        return attempt;
    }

    // The ghost's own buff belongs here and not in GetSpellAttemptBuff, which deals with a single
    // hit: there it would be added again for each enemy struck.
    ActionAttempt GetAttempt(const BaseUnit& unit, Aim cell) const override {
        ActionAttempt attempt = Rush::GetAttempt(unit, cell);
        if (unit.CheckUpgradeSpe(Ghost_GhostCome_SelfDamage))
            attempt.Add(
                GetAttemptBuff(unit, unit, unit.GetAttribute(GAME_ATTRIBUTE::SpellLevel), BUFF_TYPE::GhostComeSelf));
        return attempt;
    }

    // It floats while its attack plays.
    void QueueRun(BaseUnit& unit, RowCol to) const override {
        // The cell is copied because the action runs after this call has returned. The unit is
        // held by reference and must still exist by then.
        QueueDelayed(WAIT_TIME, [&unit, to] { SlideFigure(unit, to, FLOAT_TIME); });
    }
};

struct GhostCurse final : Strike {
    GhostCurse() : Strike(SPELL_ACTIVE::GhostCurse, 4, Spe2, {Scaled(140)}) {
        m_Info.DamageType = DAMAGE_TYPE::Magic;
        m_DamageRate = Number(0) + Upgrade(Ghost_GhostCurse_Damage);
        m_CoolDownBonus = -Upgrade(Ghost_GhostCurse_CoolDown);
        Gives(BUFF_TYPE::GhostCurse);
        m_Buff.ByUpgrade = {{Ghost_GhostCurse_Up, BUFF_TYPE::GhostCurseUp}};
        m_AnimationHurt = {AnimationEffect("Undead/GhostCurse", {0, -45}).After(0.2f)};
        m_SpellAudio = {"Undead/Sound_Undead_GhostCurse"};
    }
};

// The ghost gives itself up, and a weakened enemy changes sides for good.
struct TakeOver final : Strike {
    TakeOver() : Strike(SPELL_ACTIVE::TakeOver, 1, Spe3, {Scaled(70)}) {
        // No blow is reckoned for this skill. Its number 0 is a limit of health in percent, and
        // the change of sides is done by SpellStageUse.
        m_Info.ResultType = SPELL_RESULT_TYPE::Nothing;
        m_Info.IsEndSpell = true;
        m_TargetTest = IsRankAndFile;
        m_AnimationHurt = {AnimationEffect("Undead/TakeOver", {0, -60})};
        m_SpellAudio = {"Undead/Sound_Undead_TakeOver"};
    }

    // The limit is inclusive: at a number of 70 a unit with 70 percent health can be taken, one
    // with 71 cannot. It grows with the caster's level.
    bool GetSpellCanAttack(const BaseUnit& producer, const BaseUnit& consumer) const override {
        return Strike::GetSpellCanAttack(producer, consumer) &&
               consumer.GetCurrentHealthPercent() <= GetNumber(0, producer.GetAttribute(GAME_ATTRIBUTE::SpellLevel));
    }

    // The percentage outgrows what a unit can have.
    std::vector<std::string> GetWordString(int level) const override {
        // Only the text is capped. GetSpellCanAttack compares with the uncapped number.
        return {std::to_string(std::min(GetNumber(0, level), 100))};
    }

    // The map changes at once, while what the player sees is queued and follows later. The ghost
    // is taken off the map before the victim changes colour, and the death check closes the
    // sequence.
    void SpellStageUse(BaseUnit& unit, Aim cell, bool) const override {
        MapGame& map = MapGame::Current();
        // The targets are found while the ghost still stands on the map, since the search starts
        // from it.
        const ObjectList targets = GetTargetAll(unit, cell);
        map.RemoveUnit(unit);
        map.AddDeadObject(unit);
        unit.OnMapObjectEvent(GAME_MAP_OBJECT_EVENT::Dead);

        GameManagerAnimation& queue = GameManagerAnimation::Instance();
        // The list is copied into the action, which runs when this method's locals are gone. The
        // ghost is held by reference, so it must go on existing after its removal from the map.
        queue.AddAnimation([this, &unit, cell, targets] { AnimationAttack(unit, cell, targets); },
                           GetAnimationTime(unit));
        // Queued behind the attack, so the ghost's figure is still there to perform it.
        queue.AddAnimation([&unit] { unit.OnAnimationRemove(); });
        // The victim is looked up by cell. If no unit stands there the change of sides is skipped,
        // though the ghost is spent all the same.
        if (BaseUnit* taken = map.GetUnitInRowCol(*cell)) taken->ChangeColor(unit.DataVariable().Color, true);
        // Last, because an idle queue checks at once, and the ghost may have been its player's only unit.
        ManagerActionResult::Instance().QueueDeathChecks({&unit});
    }
};

// ---- Reaper ----

// Executes an enemy with number 0 health or less.
struct Harvest final : Strike {
    // Number 0 is the limit of health below which the skill may be used, 120 before scaling.
    // Number 1 is the damage, a constant 999 with no share of the rate.
    Harvest() : Strike(SPELL_ACTIVE::Harvest, 3, Spe1, {Scaled(120), 999}) {
        m_Info.DamageType = DAMAGE_TYPE::Holy;
        m_DamageRate = 0;
        m_DamageConstant = Number(1);
        m_RangeBonus = Upgrade(Reaper_Harvest_Range);
        m_CoolDownBonus = -Upgrade(Reaper_Harvest_CoolDown);
        m_AnimationHurt = {AnimationEffect("Undead/Harvest").After(0.2f)};
        m_SpellAudio = {"Undead/Sound_Undead_Harvest"};
    }

    bool GetSpellCanAttack(const BaseUnit& producer, const BaseUnit& consumer) const override {
        const int level = producer.GetAttribute(GAME_ATTRIBUTE::SpellLevel);
        // Each stack of plague on the victim raises the limit by the upgrade's worth: with 120,
        // five stacks and a worth of 10 it is 170. This is health in points, not in percent as for
        // TakeOver.
        const int threshold =
            GetNumber(0, level) + PlagueOn(consumer) * Speciality(producer, Reaper_Harvest_Plague, level);
        return Strike::GetSpellCanAttack(producer, consumer) && consumer.GetCurrentHealth() <= threshold;
    }
};

// ---- Heroes ----

struct JumpHit final : Strike {
    JumpHit() : Strike(SPELL_ACTIVE::JumpHit, 3, Spe1, {Scaled(150)}) {
        // Besides the target, the blow takes in one cell behind it.
        m_Area = BehindTarget(1);
        m_SpellAudio = {"Undead/Sound_Undead_JumpHit", 0.2f};
    }
};

struct BigSwipe final : Strike {
    BigSwipe() : Strike(SPELL_ACTIVE::BigSwipe, 3, Spe2, {Scaled(70)}) {
        m_Area = BesideTarget();
        Gives(BUFF_TYPE::BigSwipe);
        m_CanBeCountered = false;
        m_SpellAudio = {"Undead/Sound_Undead_BigSwipe", 0.2f};
    }
};

struct PlagueStrike final : Infecting<> {
    PlagueStrike() : Infecting(SPELL_ACTIVE::PlagueStrike, 2, Spe1, {Scaled(130), 10}) {
        // This skill takes all its stacks from number 1, so it lays 10 without needing an upgrade.
        m_Plague = Number(1);
        m_WordBuff = BUFF_TYPE::UndeadPlague;
        m_SpellAudio = {"Undead/Sound_Undead_PlagueStrike", 0.1f};
    }
};

// Each stack of plague deals number 0, and gives the caster number 1 of health and number 2 of morale. The plague
// stays.
struct PlagueDevour final : Strike {
    // With four stacks and the unscaled numbers the victim takes 20, and the caster gains 60
    // health and 20 morale.
    PlagueDevour() : Strike(SPELL_ACTIVE::PlagueDevour, 4, Spe2, {Scaled(5), Scaled(15), 5}) {
        m_Info.Range = {1, 3};
        m_Info.DamageType = DAMAGE_TYPE::Magic;
        m_Info.NeedAttackTime = false;
        m_TargetTest = IsPlagued;
        m_DamageRate = 0;
        // The same picture is played twice with different layers and depths, so both entries need
        // the same offset and delay to stay together.
        m_AnimationHurt = {
            AnimationEffect("Undead/PlagueDevour", {0, -35}, ConfigMap::ZORDER_ELEMENT).Layer(1).After(1),
            AnimationEffect("Undead/PlagueDevour", {0, -35}).Layer(2).After(1)};
        m_SpellAudio = {"Undead/Sound_Undead_PlagueDevour"};
    }

    int GetDamageConstant(const SpellHit& hit) const override { return GetNumber(0, hit.Level) * PlagueOn(hit.Target); }

    // The gain is reckoned from the stacks on the victim, not from the damage dealt, so resistance
    // to the damage does not lessen it. Without a target there is nothing to count, and the base's
    // attempt is returned unchanged.
    ActionAttempt GetAttempt(const BaseUnit& unit, Aim cell) const override {
        ActionAttempt attempt = Strike::GetAttempt(unit, cell);
        if (const BaseMapObject* target = GetTargetSingle(unit, cell)) {
            const int level = unit.GetAttribute(GAME_ATTRIBUTE::SpellLevel);
            const int stack = PlagueOn(*target);
            attempt.Add(HealCaster(unit, stack * GetNumber(1, level), stack * GetNumber(2, level)));
        }
        return attempt;
    }
};

struct BoneHand final : Strike {
    BoneHand() : Strike(SPELL_ACTIVE::BoneHand, 2, Spe1, {Scaled(100), Scaled(40)}) {
        m_Info.DamageType = DAMAGE_TYPE::Magic;
        m_TargetTest = IsNearTomb;
        m_AnimationHurt = {ActiveEffect("Undead/BoneHand", {0, 10}, ConfigMap::ZORDER_ELEMENT).After(0.9f)};
        m_SpellAudio = {"Undead/Sound_Undead_BoneHand"};
    }

    // Replaces the rate of Strike altogether: number 0 plus number 1 for each tomb. Three tombs
    // give 100 + 3 * 40 = 220 before scaling. The target test asks for one tomb, so 140 is the
    // least for a valid target.
    int GetDamageRate(const SpellHit& hit) const override {
        return GetNumber(0, hit.Level) + GetNumber(1, hit.Level) * CountTombs(hit.Target);
    }
};

struct RiseSkeletonArcher final : Raising {
    RiseSkeletonArcher() : Raising(SPELL_ACTIVE::RiseSkeletonArcher, 4, Spe2) {}

    void SpellStageUse(BaseUnit& unit, Aim cell, bool inVision) const override {
        BaseUnit& skeleton = Raise(unit, *cell, ServantOf(unit, "SkeletonArcher"), inVision);
        // The archer may act at once only if the caster holds the full stack of this buff. The
        // stack is read here, not spent.
        skeleton.SetTurnOver(!HasFullStack(unit, BUFF_TYPE::UndeadArmy));
    }
};

struct GhostAssassinHit final : Strike {
    GhostAssassinHit() : Strike(SPELL_ACTIVE::GhostAssassinHit, 0, Spe1, {Scaled(150)}) {
        m_SpellAudio = {"Ocean/Sound_Ocean_FishQueenAttack_3"};
    }

    // The cooldown is 0, so being invisible is what limits this skill. The usual conditions of
    // Strike still apply.
    bool GetSpellCanBeUse(const BaseUnit& unit) const override {
        return unit.IsInvisible() && Strike::GetSpellCanBeUse(unit);
    }
};

struct GhostInvisible final : Hiding {
    GhostInvisible() : Hiding(SPELL_ACTIVE::GhostInvisible, 4, BUFF_TYPE::GhostInvisible) {}
};

}  // namespace

// The skills sit in an unnamed namespace, so other files reach them through this call alone. A new
// skill must be added to the list, while Infecting and Raising stay out of it as they are only
// bases.
void RegisterUndead(ManagerSpellActive& registry) {
    registry.Add<SkeletonHit, SteadyShot, ScareAttack, PlagueDrug, DopeDrug, RiseSkeletonWarrior, TombPlague,
                 VampireKiss, ZombieHit, GhostCome, GhostCurse, TakeOver, Harvest, JumpHit, BigSwipe, PlagueStrike,
                 PlagueDevour, BoneHand, RiseSkeletonArcher, GhostAssassinHit, GhostInvisible>();
}

}  // namespace active
