// The skills of the mercenaries, the creatures of the ocean and the bosses.

#include "core/NormalFunction.h"
#include "engine/base/Random.h"
#include "game/GameManagerAnimation.h"
#include "game/MyGameManager.h"
#include "map/MapGame.h"
#include "objects/BaseUnit.h"
#include "objects/ConfigUnit.h"
#include "spells/ManagerSpellActive.h"
#include "spells/SpellFamilies.h"
#include "spells/active/Skill.h"
#include "spells/framework/Summon.h"
#include "upgrades/ConfigUpgradeGod.h"

namespace active {
namespace {

using enum SPELL_TARGET_TYPE;
using enum UPGRADE_UNIT_SPE;

// ---- Mercenaries ----

struct PowerHit final : Strike {
    // Strike takes the id, the cool-down of 4, the animation and the list of numbers; Number(0)
    // later picks the 130 entry from that list by its place.
    PowerHit() : Strike(SPELL_ACTIVE::PowerHit, 4, Spe1, {Scaled(130)}) {
        // The sum is stored as terms, and Amount::Of works it out at each use with the caster's
        // upgrades of that moment, so one spell object can serve casters with different upgrades.
        m_DamageRate = Number(0) + Upgrade(Bandit_PowerHit_Damage);
        // The minus matters: Skill::GetCoolDown adds this bonus to the base, so an upgrade worth 1
        // turns 4 into 3.
        m_CoolDownBonus = -Upgrade(Bandit_PowerHit_CoolDown);
        m_Buff.ByUpgrade = {{Bandit_PowerHit_Bleed, BUFF_TYPE::PowerHitBleed}};
        m_SpellAudio = {"Nature/Sound_Nature_PowerHit", 0.1f};
    }
};

// Unlike PowerHit, this has a plain buff from Gives beside the one tied to an upgrade.
// Skill::GetSpellAttemptBuff takes a single result from m_Buff.For, so a hit hands out at most one
// of the two.
struct ArmorBreak final : Strike {
    ArmorBreak() : Strike(SPELL_ACTIVE::ArmorBreak, 4, Spe1, {Scaled(130)}) {
        m_DamageRate = Number(0) + Upgrade(Robber_ArmorBreak_Damage);
        m_CoolDownBonus = -Upgrade(Robber_ArmorBreak_CoolDown);
        Gives(BUFF_TYPE::ArmorBreak);
        m_Buff.ByUpgrade = {{Robber_ArmorBreak_Bleed, BUFF_TYPE::ArmorBreakBleed}};
        m_SpellAudio = {"Nature/Sound_Nature_ArmorBreak", 0.2f};
    }
};

struct FootBreak final : Strike {
    FootBreak() : Strike(SPELL_ACTIVE::FootBreak, 4, Spe1, {Scaled(100)}) {
        m_DamageRate = Number(0) + Upgrade(CowBoy_FootBreak_Damage);
        m_CoolDownBonus = -Upgrade(CowBoy_FootBreak_CoolDown);
        Gives(BUFF_TYPE::FootBreak);
        m_Buff.ByUpgrade = {{CowBoy_FootBreak_DamageSend, BUFF_TYPE::FootBreakDmgSend}};
        m_SpellAudio = {"Nature/Sound_Nature_FootBreak", 0.7f};
    }
};

struct StunBash final : Strike {
    StunBash() : Strike(SPELL_ACTIVE::StunBash, 3, Spe1, {Scaled(130)}) {
        m_CoolDownBonus = -Upgrade(Defender_StunBash_CoolDown);
        Gives(BUFF_TYPE::StunBash);
        // Skill::GetSpellCanBeCounter refuses on this flag before it asks the base class.
        m_CanBeCountered = false;
        m_SpellAudio = {"Nature/Sound_Nature_StunBash", 0.1f};
    }
};

struct AngelHit final : Strike {
    // The three numbers are, in order, the damage rate, the health the caster regains and its
    // morale. The indexes below must follow this order.
    AngelHit() : Strike(SPELL_ACTIVE::AngelHit, 4, Spe1, {Scaled(120), Scaled(50), 30}) {
        m_DamageRate = Number(0) + Upgrade(Angel_AngelHit_Damage);
        m_CasterHealth = Number(1) + Upgrade(Angel_AngelHit_Heal);
        // Skill::GetAttempt reads the morale only when the health sum is above 0, so there is no
        // morale gain without healing.
        m_CasterMorale = Number(2);
        m_CoolDownBonus = -Upgrade(Angel_AngelHit_CoolDown);
        m_SpellAudio = {"Nature/Sound_Nature_AngelHit"};
    }
};

struct RageHit final : Strike {
    // Number 0 is a health limit here and not a rate, so the default Number(0) set by Strike has
    // to be replaced with Number(1).
    RageHit() : Strike(SPELL_ACTIVE::RageHit, 4, Spe1, {70, Scaled(200)}) {
        m_DamageRate = Number(1) + Upgrade(Samurai_RageHit_Damage);
        m_CoolDownBonus = -Upgrade(Samurai_RageHit_CoolDown);
        m_Buff.ByUpgrade = {{Samurai_RageHit_Bleed, BUFF_TYPE::RageHit}};
        m_SpellAudio = {"Nature/Sound_Nature_RageHit", 0.3f};
    }

    bool GetSpellCanAttack(const BaseUnit& producer, const BaseUnit& consumer) const override {
        // The limit is read at level 0, so the caster's spell level does not enter. The comparison
        // is strict: at 69 percent health the skill may strike, at exactly 70 it may not.
        return Strike::GetSpellCanAttack(producer, consumer) && producer.GetCurrentHealthPercent() < GetNumber(0, 0);
    }
};

struct BrigandHit final : Strike {
    BrigandHit() : Strike(SPELL_ACTIVE::BrigandHit, 4, Spe1, {Scaled(120), Scaled(60)}) {
        m_DamageRate = Number(0) + Upgrade(Brigand_BrigandHit_Damage);
        m_CoolDownBonus = -Upgrade(Brigand_BrigandHit_CoolDown);
        m_SpellAudio = {"Ocean/Sound_Ocean_FishQueenAttack_1", 0.3f};
    }

    // Adds to the usual rate when the target is weaker against melee than against ranged blows.
    int GetDamageRate(const SpellHit& hit) const override {
        const int rate = Strike::GetDamageRate(hit);
        // A tie counts as no weakness. Defences of 30 melee and 30 range give the plain rate,
        // while 20 and 30 reach the bonus below.
        if (hit.Target.GetAttribute(GAME_ATTRIBUTE::DefendMelee) >=
            hit.Target.GetAttribute(GAME_ATTRIBUTE::DefendRange))
            return rate;
        // The bonus is number 1, built from 60, plus whatever the upgrade is worth at the level of
        // the hit.
        return rate + GetNumber(1, hit.Level) + Speciality(hit.Caster, Brigand_BrigandHit_DamageAdd, hit.Level);
    }
};

struct AxeManHit final : Strike {
    AxeManHit() : Strike(SPELL_ACTIVE::AxeManHit, 4, Spe1, {Scaled(150)}) {
        m_DamageRate = Number(0) + Upgrade(AxeMan_AxeManHit_Damage);
        m_CoolDownBonus = -Upgrade(AxeMan_AxeManHit_CoolDown);
        m_Buff.ByUpgrade = {{AxeMan_AxeManHit_Stun, BUFF_TYPE::Stun}};
        m_SpellAudio = {"Human/Sound_Human_Swipe", 0.2f};
    }
};

struct CannonFire final : Incendiary {
    CannonFire() : Incendiary(SPELL_ACTIVE::CannonFire, 4, UNIT_ANIMATION::Attack, {Scaled(130)}) {
        m_DamageRate = Number(0) + Upgrade(CannonGirl_CannonFire_Damage);
        m_CoolDownBonus = -Upgrade(CannonGirl_CannonFire_CoolDown);
    }

    // Incendiary::SpellStageUseSingle asks for these cells once the blow is dealt and sets fire to
    // them. An empty list means no fire, which is the case without the upgrade; with it, the aimed
    // cell alone burns.
    std::vector<RowCol> GetBurningCells(const BaseUnit& unit, RowCol cell) const override {
        if (!unit.CheckUpgradeSpe(CannonGirl_CannonFire_Fire)) return {};
        return {cell};
    }
};

// The thief tries to leave the game with its loot. Every stack of its buff betters the chance.
struct ThiefRun final : Vanishing {
    static constexpr int PERCENT_PER_STACK = 10;

    ThiefRun() : Vanishing({.SpellType = SPELL_ACTIVE::ThiefRun, .CoolDown = 1, .NeedAttackTime = true}) {}

    // Decides the outcome first, then queues the vanishing flash, and after that either brings the
    // thief back or takes it off the map. The game state changes at once, while the figure follows
    // through the animation queue.
    void SpellStageUse(BaseUnit& unit, Aim, bool inVision) const override {
        // With 3 stacks the draw must fall below 30. With no stacks the limit is 0, which a draw
        // starting at 0 cannot undercut, so the attempt fails.
        const bool escapes =
            Random::Current().Range(0, 100) < unit.GetBuffStackForBuff(BUFF_TYPE::ThiefRun) * PERCENT_PER_STACK;
        if (inVision) QueueEffect(unit, {unit.GetRowCol()});
        if (!escapes) {
            // The flash is queued whatever the outcome, so a failed attempt must also queue the
            // return or the figure would not be put back in place.
            if (inVision) QueueFadeIn(unit);
            return;
        }
        MapGame::Current().RemoveUnit(unit);
        MapGame::Current().AddDeadObject(unit);
        // Removal of the object waits in the queue behind the flash, because the effect queued
        // earlier still belongs to this unit. The lambda holds a reference, so the unit must live
        // until it runs.
        GameManagerAnimation::Instance().AddAnimation([&unit] { unit.RemoveSelf(); });
        GameControlBase& game = CurrentGame();
        // The selection is dropped just for the human player's own thief, and when the escape is
        // in view.
        if (inVision && unit.PlayerIndex() == game.Player.GetHumanPlayerIndex()) game.Stage.UnSelectTarget();
    }
};

// ---- Ocean ----

bool IsOverWater(const BaseUnit& unit) {
    // Looks at the tile under the unit and not at how it moves, so a flyer above water passes too.
    // Undertow excludes flyers with a test of its own.
    return HelperTile::IsWaterTile(MapGame::Current().GetTileType(unit.GetRowCol()));
}

// Drags down those who swim.
struct Undertow : Strike {
    Undertow(SPELL_ACTIVE id, int coolDown, BUFF_TYPE buff, SpellNumbers numbers)
        : Strike(id, coolDown, Spe1, std::move(numbers)) {
        // Skill::GetSpellCanAttack runs this before the base rules. Both parts are needed: the
        // target must be over water and must not fly.
        m_TargetTest = [](const BaseUnit& unit) { return !IsFlying(unit) && IsOverWater(unit); };
        Gives(buff);
        // Two parts of one effect, with the same offset and delay. One is drawn in the top layer
        // and one in the bottom layer, so the unit appears between them.
        m_AnimationHurt = {
            ActiveEffect("Nature/Sink", {0, -40}, ConfigMap::ZORDER_ELEMENT_TOP).After(0.5f).Playing("eff_1"),
            ActiveEffect("Nature/Sink", {0, -40}, ConfigMap::ZORDER_ELEMENT_BOTTOM).After(0.5f).Playing("eff_2")};
        m_SpellAudio = {"Ocean/Sound_Ocean_Sink", 0.5f};
    }
};

struct Sink final : Undertow {
    Sink() : Undertow(SPELL_ACTIVE::Sink, 5, BUFF_TYPE::Sink, {Scaled(100)}) {
        // Number(0) is the 100 passed through Undertow to Strike. SinkAll passes a different order
        // of numbers and so sets its rate differently.
        m_DamageRate = Number(0) + Upgrade(Octopus_Sink_Damage);
        m_CoolDownBonus = -Upgrade(Octopus_Sink_CoolDown);
    }
};

// The caster learns a random skill of an enemy in place of the first that it has.
struct CopySpell final : Skill {
    CopySpell()
        : Skill({.SpellType = SPELL_ACTIVE::CopySpell, .TargetType = UnitEnemy, .CoolDown = 3, .Animation = Spe1}) {
        m_TargetTest = IsRankAndFile;
        m_CoolDownBonus = -Upgrade(Penguin_CopySpell_CoolDown);
        m_AnimationHurt = {ActiveEffect("Nature/CopySpell", {0, -20}).After(0.5f)};
        m_SpellAudio = {"Ocean/Sound_Ocean_CopySpell", 0.5f};
    }

    // Lists what may be copied from a unit or replaced on it. Used for both caster and target, so
    // the same rule decides what can be lost and what can be learned.
    std::vector<SPELL_ACTIVE> GetOtherSkills(const BaseUnit& unit) const {
        std::vector<SPELL_ACTIVE> skills;
        for (const GameSpellActive& record : unit.DataVariable().SpellActiveList) {
            // CopySpell itself is left out, so the caster does not give up the very skill it is
            // using and cannot pick up a second one. Common spells are left out as well.
            if (record.SpellType != Id() && !ManagerSpellActive::Instance().GetInfo(record.SpellType).IsCommonSpell)
                skills.push_back(record.SpellType);
        }
        return skills;
    }

    ActionAttempt GetAttempt(const BaseUnit& unit, Aim cell) const override {
        // Counts how many of the two upgrades the caster has. With 0 there is no attempt, with 1
        // the target gets the damage-down buff, and with 2 the caster gets the damage-up buff as
        // well.
        const int upgrades =
            unit.CheckUpgradeSpe(Penguin_CopySpell_DamageDown) + unit.CheckUpgradeSpe(Penguin_CopySpell_DamageUp);
        // The aim may hold no target, and the check on the next line must come before the pointer
        // is used.
        const BaseMapObject* target = GetTargetSingle(unit, cell);
        if (upgrades == 0 || !target) return {};
        const int level = unit.GetAttribute(GAME_ATTRIBUTE::SpellLevel);
        ActionAttempt attempt = GetAttemptBuff(unit, *target, level, BUFF_TYPE::CopySpellDamageDown);
        if (upgrades == 2) attempt.Add(GetAttemptBuff(unit, unit, level, BUFF_TYPE::CopySpellDamageUp));
        return attempt;
    }

    // Runs the common stage first, which applies the buffs from GetAttempt, and then swaps the
    // skills. The unit is looked up on the map after that stage, so it may be gone by then; in
    // that case no skill changes hands.
    void SpellStageUse(BaseUnit& unit, Aim cell, bool inVision) const override {
        Skill::SpellStageUse(unit, cell, inVision);
        const BaseUnit* target = MapGame::Current().GetUnitInRowCol(*cell);
        if (!target) return;
        // Removal comes before learning. In the other order a caster with no other skill would
        // have the new one at the front of its list and lose it straight away.
        if (const auto known = GetOtherSkills(unit); !known.empty()) unit.RemoveSpell(known.front());
        if (const auto seen = GetOtherSkills(*target); !seen.empty())
            unit.AddSpell(NormalFunction::GetRandomFromList(seen));
        QueueGesture(unit);
        QueueEffect(unit, {*cell});
    }
};

struct ConchAttack final : Strike {
    ConchAttack() : Strike(SPELL_ACTIVE::ConchAttack, 4, Spe1, {80}) {
        m_DamageRate = Number(0) + Upgrade(Conch_ConchAttack_Damage);
        // There is no base number here, so the healing rests on the upgrade alone. When the sum is
        // 0, Skill::GetAttempt adds no healing.
        m_CasterHealth = Upgrade(Conch_ConchAttack_Heal);
        m_CoolDownBonus = -Upgrade(Conch_ConchAttack_CoolDown);
        m_WordBuff = BUFF_TYPE::ConchAttack;
        m_SpellAudio = {"Ocean/Sound_Ocean_ConchAttack_2"};
    }

    // The caster is passed as both giver and receiver, so the buff lands on the conch and not on
    // the unit it strikes. This replaces the m_Buff lookup in Skill.
    ActionAttempt GetSpellAttemptBuff(const SpellHit& hit) const override {
        return GetAttemptBuff(hit.Caster, hit.Caster, hit.Level, BUFF_TYPE::ConchAttack);
    }
};

struct TearWounds final : Strike {
    TearWounds() : Strike(SPELL_ACTIVE::TearWounds, 4, Spe1, {Scaled(140)}) {
        // The target must already be bleeding, whichever buff causes it, since the test asks for
        // the effect and not for a certain buff.
        m_TargetTest = [](const BaseUnit& unit) { return unit.CheckBuffEffect(BUFF_EFFECT::Bleed); };
        m_DamageRate = Number(0) + Upgrade(Shark_TearWounds_Damage);
        m_CoolDownBonus = -Upgrade(Shark_TearWounds_CoolDown);
        Gives(BUFF_TYPE::TearWounds);
        m_Buff.ByUpgrade = {{Shark_TearWounds_Bleed, BUFF_TYPE::TearWoundsUp}};
        m_SpellAudio = {"Ocean/Sound_Ocean_TearWounds", 0.2f};
    }
};

struct MermaidSong final : Remedy {
    MermaidSong() : Remedy(SPELL_ACTIVE::MermaidSong, Nothing, 5, Spe1, {1, Scaled(50), 50}) {
        // Number 0 is the radius around the singer. UnitFriend has to be named because the skill's
        // own target type is Nothing, which Skill::GetTargetAll would otherwise fall back on.
        m_Area = AroundCaster(Number(0) + Upgrade(Mermaid_MermaidSong_Crit), UnitFriend);
        // Remedy reads health from number 0 and morale from number 1. The radius takes the first
        // place here, so both move up by one.
        m_DamageConstant = Number(1) + Upgrade(Mermaid_MermaidSong_Heal);
        m_MoraleConstant = Number(2) + Upgrade(Mermaid_MermaidSong_Morale);
        m_CoolDownBonus = -Upgrade(Mermaid_MermaidSong_CoolDown);
        m_AnimationHurt = {
            ActiveEffect("Nature/MermaidSong", {0, -30}, ConfigMap::ZORDER_ELEMENT_TOP).Sized(1.5f).Playing("eff_1"),
            ActiveEffect("Nature/MermaidSong", {0, -30}, ConfigMap::ZORDER_ELEMENT_BOTTOM)
                .Sized(1.5f)
                .Playing("eff_2")};
        m_SpellAudio = {"Ocean/Sound_Ocean_MermaidSong"};
    }
};

struct SeigeGun final : Strike {
    SeigeGun() : Strike(SPELL_ACTIVE::SeigeGun, 3, UNIT_ANIMATION::Attack, {Scaled(170)}) {
        // Replaces the UnitEnemy that Strike fills in, so the gun aims at cities instead of units.
        m_Info.TargetType = CityEnemyHealth;
        m_DamageRate = Number(0) + Upgrade(Turtle_SeigeGun_Damage);
        m_CritBonus = Upgrade(Turtle_SeigeGun_Crit);
        m_CoolDownBonus = -Upgrade(Turtle_SeigeGun_CoolDown);
    }
};

struct WhaleAttack final : Strike {
    // There is no animation, so QueueGesture, which reads the animation without a check, must not
    // be called for this skill.
    WhaleAttack() : Strike(SPELL_ACTIVE::WhaleAttack, 4, std::nullopt, {Scaled(50)}) {
        // Skill::GetSpellRange adds this to the far limit alone; the near limit stays.
        m_RangeBonus = Upgrade(Whale_WhaleAttack_Range);
        m_CoolDownBonus = -Upgrade(Whale_WhaleAttack_CoolDown);
        Gives(BUFF_TYPE::WhaleAttack);
        m_Buff.ByUpgrade = {{Whale_WhaleAttack_Buff, BUFF_TYPE::WhaleAttackAdd}};
    }
};

struct ChinchouHit final : Strike {
    ChinchouHit() : Strike(SPELL_ACTIVE::ChinchouHit, 3, Spe1, {Scaled(115)}) {
        m_DamageRate = Number(0) + Upgrade(Chinchou_ChinchouHit_Damage);
        m_CoolDownBonus = -Upgrade(Chinchou_ChinchouHit_CoolDown);
        Gives(BUFF_TYPE::ChinchouHit);
        // Of the plain buff and these two, a hit gives one at most, as the lookup returns a single
        // buff.
        m_Buff.ByUpgrade = {{Chinchou_ChinchouHit_Up, BUFF_TYPE::ChinchouHitUp},
                            {Chinchou_ChinchouHit_Turn, BUFF_TYPE::ChinchouHitTurn}};
        m_SpellAudio = {"Ocean/Sound_Ocean_ChinchouAttack_2", 0.2f};
    }
};

struct SeahorseHit final : Strike {
    SeahorseHit() : Strike(SPELL_ACTIVE::SeahorseHit, 4, Spe1, {Scaled(110)}) {
        // The area is the aimed cell plus a line behind it. Its length is 1 before upgrades, and
        // an upgrade worth 1 makes it 2.
        m_Area = BehindTarget(1 + Upgrade(Seahorse_SeahorseHit_Range));
        m_DamageRate = Number(0) + Upgrade(Seahorse_SeahorseHit_Damage);
        m_CoolDownBonus = -Upgrade(Seahorse_SeahorseHit_CoolDown);
        m_SpellAudio = {"Ocean/Sound_Ocean_SeahorseAttack_2", 0.2f};
    }
};

struct QueenStun final : Strike {
    QueenStun() : Strike(SPELL_ACTIVE::QueenStun, 4, Spe1, {Scaled(70)}) {
        Gives(BUFF_TYPE::QueenStun);
        m_CanBeCountered = false;
        m_SpellAudio = {"Ocean/Sound_Ocean_FishQueenAttack_2", 0.8f};
    }
};

struct AssassinHit final : Strike {
    AssassinHit() : Strike(SPELL_ACTIVE::AssassinHit, 3, Spe2, {Scaled(145)}) {
        m_SpellAudio = {"Ocean/Sound_Ocean_FishQueenAttack_3"};
    }

    // Replaces the sum of base rate and bonus in Skill::GetCritRate, so neither the caster's own
    // crit rate nor m_CritBonus has a say.
    int GetCritRate(const SpellHit&) const override { return 100; }
};

struct Lightning final : Strike {
    Lightning() : Strike(SPELL_ACTIVE::Lightning, 3, Spe1, {Scaled(150), Scaled(50)}) {
        m_AnimationHurt = {ActiveEffect("Nature/Lightning", {0, -40}, ConfigMap::ZORDER_ELEMENT_TOP).After(0.5f)};
        m_SpellAudio = {"Ocean/Sound_Ocean_Lightning", 0.3f};
    }

    // Adds number 1 when the target carries the StoneCurse buff, which the skill below hands out,
    // so casting that one first pays off. As this override does not read m_DamageRate, setting
    // that field would change nothing here.
    int GetDamageRate(const SpellHit& hit) const override {
        return GetNumber(0, hit.Level) + (hit.Target.CheckBuff(BUFF_TYPE::StoneCurse) ? GetNumber(1, hit.Level) : 0);
    }
};

struct StoneCurse final : Strike {
    // Number 0 is the radius of 2 around the caster and number 1 the damage rate. That is why the
    // rate set by Strike is replaced.
    StoneCurse() : Strike(SPELL_ACTIVE::StoneCurse, 6, Spe1, {2, Scaled(10)}) {
        m_Info.TargetType = Nothing;
        // Undoes the value that AttackRow sets for every Strike, so this skill is not bound to
        // attack time.
        m_Info.NeedAttackTime = false;
        m_Area = AroundCaster(Number(0), UnitEnemy);
        m_DamageRate = Number(1);
        Gives(BUFF_TYPE::StoneCurse);
        m_AnimationHurt = {
            ActiveEffect("Nature/Petrify", {10, -50}, ConfigMap::ZORDER_ELEMENT_TOP).After(0.4f).OnEachTarget()};
        m_SpellAudio = {"Ocean/Sound_Ocean_StoneCurse", 0.2f};
    }
};

// ---- Bosses ----

struct SinkAll final : Undertow {
    // Number 0 is the radius of 3 and number 1 the rate. Undertow still supplies the target test,
    // the buff and the two effects.
    SinkAll() : Undertow(SPELL_ACTIVE::SinkAll, 3, BUFF_TYPE::SinkAll, {3, Scaled(150)}) {
        m_Info.TargetType = Nothing;
        m_Area = AroundCaster(Number(0), UnitEnemy);
        m_DamageRate = Number(1);
        // The effects come from Undertow, made for a single target. Writing the result back
        // through the reference is what changes the stored list; a loop over copies would leave it
        // as it was.
        for (SpellAnimationSkeleton& effect : m_AnimationHurt) effect = effect.OnEachTarget();
    }
};

struct Swirl final : Strike {
    Swirl() : Strike(SPELL_ACTIVE::Swirl, 3, Spe1, {Scaled(150)}) {
        m_Info.Range = {1, 2};
        // Flyers over water are accepted here, unlike in Undertow.
        m_TargetTest = IsOverWater;
        m_Area = AroundTarget(1);
        m_AnimationHurt = {ActiveEffect("Nature/Swirl", {}, ConfigMap::ZORDER_ELEMENT_BOTTOM).Lasting(2).After(0.4f)};
        m_SpellAudio = {"Ocean/Sound_Ocean_Swirl", 0.5f};
    }
};

struct DemonHit final : Strike {
    DemonHit() : Strike(SPELL_ACTIVE::DemonHit, 3, std::nullopt, {Scaled(180)}) {}
};

struct LightHit final : Strike {
    // The first 150 is the damage rate, read through the default of Strike; the second is the
    // healing of the caster, read as number 1.
    LightHit() : Strike(SPELL_ACTIVE::LightHit, 3, UNIT_ANIMATION::Attack, {Scaled(150), Scaled(150)}) {
        m_Info.DamageType = DAMAGE_TYPE::Holy;
        m_CasterHealth = Number(1);
    }
};

// A god calls number 0 of the escorts of one of its two wars.
struct RecruitMinor final : Skill {
    // Places in the god's list of escorts. The list needs at least four entries for index 3 to be
    // valid.
    static constexpr int FIRST_ESCORT = 0;
    static constexpr int SECOND_ESCORT = 3;
    static constexpr int ROOM_RADIUS = 3;

    RecruitMinor()
        : Skill({.SpellType = SPELL_ACTIVE::RecruitMinor, .CoolDown = 3, .NeedAttackTime = true, .Animation = Spe1},
                {6}) {
        // Skill::GetSpellCanBeUse refuses once the god has spent movement points, so the call must
        // come first in its turn.
        m_IsBeforeMoving = true;
    }

    static std::string GetEscort(const BaseUnit& god, int index) {
        return ConfigUpgradeGod::DIC_GOD_UNIT[ConfigUpgradeGod::GetUnitGodType(god.Info().UnitType)][index];
    }

    // Needs at least one free cell within 3 of the god. The escort is drawn only on casting, so
    // the test uses the kind of the one at index 0.
    bool GetSpellCanBeUse(const BaseUnit& unit) const override {
        const UNIT_KIND kind = ConfigUnit::Instance().GetUnitConstantData(GetEscort(unit, FIRST_ESCORT)).UnitKind;
        const auto isRoom = [&](RowCol cell) { return IsFreeGround(cell, unit.Team(), kind); };
        return Skill::GetSpellCanBeUse(unit) && CountAround(unit.GetRowCol(), ROOM_RADIUS, isRoom) > 0;
    }

    void SpellStageUse(BaseUnit& unit, Aim, bool) const override {
        // A draw below 50 takes the escort at index 0, and one of 50 or more takes index 3.
        const int escort = NormalFunction::GetRandom(0, 100) < 50 ? FIRST_ESCORT : SECOND_ESCORT;
        UnitDataMapCreate data = ServantOf(unit, GetEscort(unit, escort));
        data.AIState = UNIT_AI_STATE::Search;
        data.ArrayItem = CopySummonItems(unit);
        SummonAround(unit.GetRowCol(), data, GetNumber(0, 0));
    }
};

}  // namespace

// A new skill works only after it is added to this list. Undertow is absent because it is a base
// for Sink and SinkAll and has no id of its own.
void RegisterNeutral(ManagerSpellActive& registry) {
    registry
        .Add<PowerHit, ArmorBreak, FootBreak, StunBash, AngelHit, RageHit, BrigandHit, AxeManHit, CannonFire, ThiefRun,
             Sink, CopySpell, ConchAttack, TearWounds, MermaidSong, SeigeGun, WhaleAttack, ChinchouHit, SeahorseHit,
             QueenStun, AssassinHit, Lightning, StoneCurse, SinkAll, Swirl, DemonHit, LightHit, RecruitMinor>();
}

}  // namespace active
