// The skills of the heroes who belong to no race.

#include "core/NormalFunction.h"
#include "game/ManagerActionResult.h"
#include "game/MyGameManager.h"
#include "map/HelperMap.h"
#include "objects/BasePlayerObject.h"
#include "objects/BaseUnit.h"
#include "spells/ManagerSpellActive.h"
#include "spells/SpellFamilies.h"
#include "spells/active/Skill.h"

namespace active {
namespace {

using enum SPELL_TARGET_TYPE;

// ---- Archers ----

struct PowerShoot final : Strike {
    // Number 0 is the one number of this shot, and no upgrade or buff is added to it.
    PowerShoot() : Strike(SPELL_ACTIVE::PowerShoot, 3, Spe1, {Scaled(150)}) {
        m_SpellAudio = {"Human/Sound_Human_ArcherAttack", 0.5f};
    }
};

// A plain shot that is paid with number 0 move points.
struct MoveShoot final : Strike {
    MoveShoot() : Strike(SPELL_ACTIVE::MoveShoot, 0, UNIT_ANIMATION::Attack, {7}) {
        // The shot does not ask for an attack in hand. Its limit is the move points, with a
        // cooldown of 0.
        m_Info.NeedAttackTime = false;
        // Set by hand, because number 0 is the price here and must not be read as a damage rate.
        m_DamageRate = 100;
        m_SpellAudio = {"Human/Sound_Human_ArcherAttack", 0.2f};
    }

    // The price is read at level 0, so it does not grow with the caster. It is a float because it
    // is compared with, and taken from, the move points.
    float GetPrice() const { return static_cast<float>(GetNumber(0, 0)); }

    bool GetSpellCanBeUse(const BaseUnit& unit) const override {
        // Exactly 7 points are enough. With 20 points and nothing else spending them, the archer
        // can shoot twice, going from 20 to 13 to 6, and is then refused.
        return unit.GetCurrentMovePoint() >= GetPrice() && Strike::GetSpellCanBeUse(unit);
    }

    void SpellStageUseSingle(BaseUnit& producer, Aim cell, const ActionResult& result, bool isCounter,
                             bool inVision) const override {
        Strike::SpellStageUseSingle(producer, cell, result, isCounter, inVision);
        // Paid after the base stage, so the strike is played out with the move points the archer
        // had when he fired.
        producer.UseMovePoint(GetPrice());
    }
};

struct SilenceShoot final : Strike {
    SilenceShoot() : Strike(SPELL_ACTIVE::SilenceShoot, 3, Spe1, {Scaled(75)}) {
        // Attaches the buff that goes with the hit; the rate of 75 is half that of PowerShoot in
        // return.
        Gives(BUFF_TYPE::SilenceShoot);
        m_SpellAudio = {"Human/Sound_Human_ArcherAttack", 0.5f};
    }
};

// ---- Cowboy. His bullets are a buff. ----

struct RevolverReload final : Stance {
    // Fills the bullet buff that RevolverSingle and RevolverAoe draw on. Those two name the same
    // buff type, so it has to be changed in all three places together.
    RevolverReload() : Stance(SPELL_ACTIVE::RevolverReload, 6, BUFF_TYPE::CowboyBullet) {
        m_Info.ResultType = SPELL_RESULT_TYPE::Buff;
        // One reload hands out six stacks, and a stack is what CountBullets counts as a bullet.
        m_BuffStack = 6;
    }
};

struct RevolverSingle final : Discharge {
    RevolverSingle() : Discharge(SPELL_ACTIVE::RevolverSingle, BUFF_TYPE::CowboyBullet, {Scaled(100), Scaled(30)}) {
        m_SpellAudio = {"Wild/Sound_Wild_RabbitAttack_2", 0.3f};
    }
};

// One bullet each for random enemies within range. A forecast may not draw, so it takes the first ones.
struct RevolverAoe final : Strike {
    RevolverAoe() : Strike(SPELL_ACTIVE::RevolverAoe, 3, Spe2, {Scaled(90)}) {
        // The volley is not aimed. Its targets are found around the caster, which is why the
        // methods below ignore the aim they are passed.
        m_Info.TargetType = Nothing;
        m_SpellAudio = {"Wild/Sound_Wild_RabbitAttack_2", 0.3f};
    }

    // The stack of the buff is the whole store of bullets; no separate counter is kept.
    static int CountBullets(const BaseUnit& unit) { return unit.GetBuffStackForBuff(BUFF_TYPE::CowboyBullet); }

    // Gathers the cells around the caster up to the attack range and drops those without an enemy
    // unit before turning them into objects. The order of the result follows the cells, and so a
    // forecast picks the same targets as long as the board is unchanged.
    static ObjectList GetEnemiesInRange(const BaseUnit& unit) {
        std::vector<RowCol> cells = Ring(unit.GetRowCol(), unit.GetAttribute(GAME_ATTRIBUTE::AttackRangeMax));
        std::erase_if(cells,
                      [&](RowCol cell) { return !HelperMap::IsTileHaveEnemyUnit(unit.Team(), cell, false, false); });
        return EnemiesOn(cells, unit.Team());
    }

    ObjectList GetTargetAll(const BaseUnit& unit, Aim) const override {
        if (m_Drawn) return *m_Drawn;
        ObjectList targets = GetEnemiesInRange(unit);
        // Taking the smaller of the two keeps the list from growing with null entries. Two enemies
        // and six bullets give two targets; five enemies and three bullets give the first three.
        // The bullet count is converted to an unsigned type here, so it must not be negative.
        targets.resize(std::min<std::size_t>(targets.size(), CountBullets(unit)));
        return targets;
    }

    // Lists every enemy who might be drawn, not just the ones a forecast would take, and adds the
    // caster because his bullets are spent.
    ObjectList GetAllEffectedObject(const BaseUnit& unit, Aim) const override {
        ObjectList objects = GetEnemiesInRange(unit);
        objects.push_back(&unit);
        return objects;
    }

    ActionAttempt GetSpellAttemptBuff(const SpellHit& hit) const override {
        // The attempt is made on the caster, not on the victim, since it is his buff that shrinks.
        return Spend(hit.Caster, BUFF_TYPE::CowboyBullet);
    }

    void SpellStageUse(BaseUnit& unit, Aim cell, bool inVision) const override {
        // The method is const and the skill object is shared, so the draw is stored in a local
        // copy. The draw has to be made before the result is asked for, because the result is
        // worked out from the copy's GetTargetAll, which then returns the drawn enemies.
        RevolverAoe volley;
        volley.m_Drawn = NormalFunction::GetRandomNumberFromList(GetEnemiesInRange(unit), CountBullets(unit));
        const ActionResult result = ManagerActionResult::Instance().GetGameSpellActiveResultSingle(
            volley, unit, cell, ACTION_RESULT_PREDICT::Random);
        // The stage itself runs on the shared object. It can do so because the finished result
        // already names the victims.
        SpellStageUseSingle(unit, cell, result, false, inVision);
        // This stage does not go through the base SpellStageUse, so the event that follows an
        // attack is raised here by hand.
        unit.OnMapObjectEvent(GAME_MAP_OBJECT_EVENT::AfterSingleAttack, {.SpellActive = GameSpellActive{Id()}});
    }

    // Reads the victims from the result. Asking GetTargetAll on the shared object would give the
    // first enemies in range instead of the drawn ones. Entries of the caster's own team are left
    // out.
    ObjectList GetTargetsShown(const BaseUnit& unit, Aim, const ActionResult& result) const override {
        ObjectList targets;
        for (const ActionResultHealth& entry : result.ListHealth) {
            if (entry.Object->Team() != unit.Team()) targets.push_back(entry.Object);
        }
        return targets;
    }

    std::optional<ObjectList> m_Drawn;  // never set in the shared object, only in the one that a use makes for itself
};

// ---- Martial artist ----

struct MartialHit final : SharedBlast {
    MartialHit() : SharedBlast(SPELL_ACTIVE::MartialHit, Scaled(600)) {}
};

// ---- Pirate ----

struct PirateHit final : Strike {
    PirateHit() : Strike(SPELL_ACTIVE::PirateHit, 3, Spe1, {Scaled(150)}) {}

    int GetCritRate(const SpellHit& hit) const override {
        // The bonus is added to the usual rate and does not replace it: a rate of 15 becomes 115
        // against a bleeding target and stays 15 otherwise.
        return Strike::GetCritRate(hit) + (hit.Target.CheckBuffEffect(BUFF_EFFECT::Bleed) ? 100 : 0);
    }
};

struct PirateGreed final : Stance {
    // The price is set in the body because this Stance constructor is passed no numbers.
    PirateGreed() : Stance(SPELL_ACTIVE::PirateGreed, 1, BUFF_TYPE::PirateGreed) { m_Number = {50}; }

    static BasePlayerObject& OwnerOf(const BaseUnit& unit) { return PlayerOf(unit.PlayerIndex()); }

    bool GetSpellCanBeUse(const BaseUnit& unit) const override {
        // A player with exactly 50 gold may cast and is left with none. The price is the same at
        // all levels, because it is read at level 0.
        return OwnerOf(unit).GetResource(GAME_RESOURCE::Gold) >= GetNumber(0, 0) && Stance::GetSpellCanBeUse(unit);
    }

    void SpellStageUse(BaseUnit& unit, Aim cell, bool inVision) const override {
        // Pays the same number that GetSpellCanBeUse has tested, so the two must go on reading the
        // same index.
        OwnerOf(unit).AddResource(GAME_RESOURCE::Gold, -GetNumber(0, 0));
        Stance::SpellStageUse(unit, cell, inVision);
    }
};

// ---- Old man ----

struct OldManHit final : Strike {
    OldManHit() : Strike(SPELL_ACTIVE::OldManHit, 3, Spe1, {Scaled(130), Scaled(100)}) {
        // Number 1 feeds the part of the skill that concerns the caster's own health, while number
        // 0 is left to the damage.
        m_CasterHealth = Number(1);
        m_SpellAudio = {"Wild/Sound_Wild_TigerAttack_3", 0.2f};
    }

    bool GetSpellCanAttack(const BaseUnit& producer, const BaseUnit& consumer) const override {
        return Strike::GetSpellCanAttack(producer, consumer) &&
               consumer.GetCurrentMorale() < producer.GetCurrentMorale();
    }
};

// ---- Priest ----

struct PriestAttackBlessing final : Charm {
    PriestAttackBlessing()
        : Charm(SPELL_ACTIVE::PriestAttackBlessing, UnitFriend, 1, Spe1, BUFF_TYPE::PriestAttackBlessing) {
        m_AnimationHurt = {MagicEffect("Human/GivePower", {0, -20}, ConfigMap::ZORDER_UNIT).Lasting(1).After(0.6f)};
        m_SpellAudio = {"Human/Sound_Human_GivePower", 0.6f};
    }
};

struct HeartAttack final : Charm {
    HeartAttack() : Charm(SPELL_ACTIVE::HeartAttack, UnitEnemy, 3, Spe1, BUFF_TYPE::HeartAttack) {
        // Unlike the blessing above, this curse does not require an attack in hand.
        m_Info.NeedAttackTime = false;
        m_AnimationHurt = {AnimationEffect("Undead/GhostCurse", {0, -45}).After(0.8f)};
        m_SpellAudio = {"Undead/Sound_Undead_GhostCurse", 0.6f};
    }
};

// ---- Black robot ----

// Each of the robot's marks on the victim adds number 1 to the rate, and exactly number 2 of them add number 3 more.
struct BlackStrike : Strike {
    using Strike::Strike;

    // Works from the marks on the victim of this hit, so in an area each one is judged by its own
    // stack. With the numbers 70, 10, 3 and 50, two marks give 90, three give 70 + 30 + 50 = 150,
    // and four fall back to 110. The number of marks that earns the extra is read at level 0 and
    // does not scale.
    int GetDamageRate(const SpellHit& hit) const override {
        const int marks = hit.Target.GetBuffStackForBuff(BUFF_TYPE::BlackRobotDamage);
        return GetNumber(0, hit.Level) + marks * GetNumber(1, hit.Level) +
               (marks == GetNumber(2, 0) ? GetNumber(3, hit.Level) : 0);
    }
};

struct BlackBigHit final : BlackStrike {
    // The numbers must keep the order that BlackStrike reads: base rate, rate per mark, number of
    // marks, and extra rate.
    BlackBigHit() : BlackStrike(SPELL_ACTIVE::BlackBigHit, 2, Spe1, {Scaled(70), Scaled(10), 3, Scaled(50)}) {
        m_Area = BehindTarget(2);
        m_SpellAudio = {"Undead/Sound_Undead_JumpHit", 0.1f};
    }
};

struct BlackDeathblow final : BlackStrike {
    // Same order of numbers as in BlackBigHit. Unscaled, three marks give 130 + 120 + 100 = 350,
    // against 130 on an unmarked victim.
    BlackDeathblow() : BlackStrike(SPELL_ACTIVE::BlackDeathblow, 4, Spe2, {Scaled(130), Scaled(40), 3, Scaled(100)}) {
        m_SpellAudio = {"Human/Sound_Human_AssassinAttack2"};
    }
};

// ---- Angels ----

// The cells next to the one aimed at that show an enemy unit, or that show none.
int CountNeighbours(const SpellHit& hit, bool withEnemy) {
    // Counts from the aimed cell, which must be set, and not from the victim. With withEnemy
    // false, a cell holding a friend counts just like an empty one.
    return CountAround(*hit.Cell, 1, [&](RowCol cell) {
        return HelperMap::IsTileHaveEnemyUnit(hit.Caster.Team(), cell, false, true) == withEnemy;
    });
}

struct LightBomb final : Strike {
    LightBomb() : Strike(SPELL_ACTIVE::LightBomb, 4, Spe1, {Scaled(50), Scaled(10)}) {
        m_Info.TargetType = AllEnemy;
        m_Area = AroundTarget(1);
        m_AnimationHurt = {ActiveEffect("Nature/LightBomb", {0, -60}).After(0.3f)};
        m_SpellAudio = {"Steam/Sound_Steam_FireShellSingle", 0.3f};
    }

    int GetDamageRate(const SpellHit& hit) const override {
        // The count hangs on the aimed cell, so all victims of one bomb get the same rate. With 50
        // and 10, three enemies around that cell give 50 + 3 * 10 = 80.
        return GetNumber(0, hit.Level) + GetNumber(1, hit.Level) * CountNeighbours(hit, true);
    }
};

struct LightCharge final : Strike {
    LightCharge() : Strike(SPELL_ACTIVE::LightCharge, 3, Spe1, {Scaled(70), Scaled(20)}) {
        m_Info.TargetType = AllEnemy;
        m_AnimationHurt = {ActiveEffect("Nature/LightCharge", {0, -40}).After(0.3f)};
        m_SpellAudio = {"Steam/Sound_Steam_FireShellAoe", 0.3f};
    }

    int GetDamageRate(const SpellHit& hit) const override {
        // The reverse of LightBomb: cells without an enemy raise the rate, so a lone target
        // suffers more. With 70 and 20, four such cells give 70 + 4 * 20 = 150.
        return GetNumber(0, hit.Level) + GetNumber(1, hit.Level) * CountNeighbours(hit, false);
    }
};

struct LightBeam final : Strike {
    LightBeam() : Strike(SPELL_ACTIVE::LightBeam, 2, Spe1, {Scaled(120)}) {
        m_Info.TargetType = AllEnemy;
        // The effect is played on the targets themselves, with a small step in time from one to
        // the next.
        m_AnimationHurt = {ActiveEffect("Nature/LightCharge", {0, -40}).After(0.3f).OnEachTarget().Rippling(0.1f)};
        m_SpellAudio = {"Steam/Sound_Steam_FireShellAoe", 0.3f};
    }
};

// ---- Demon ----

struct DemonHealthHit final : Strike {
    DemonHealthHit() : Strike(SPELL_ACTIVE::DemonHealthHit, 3, Spe2, {Scaled(130), Scaled(5)}) {
        m_SpellAudio = {"Ocean/Sound_Ocean_FishQueenAttack_3"};
    }

    int GetDamageConstant(const SpellHit& hit) const override {
        // The cast comes before the division, because 5 / 100 in whole numbers would be 0.
        const float share = static_cast<float>(GetNumber(1, hit.Level)) / 100;
        // Uses the health the demon has at that moment, so a wounded demon adds less. At 5
        // percent, 250 health gives 12.5, which is cut to 12.
        return static_cast<int>(share * static_cast<float>(hit.Caster.GetCurrentHealth()));
    }
};

// The victim's health, up to number 0, becomes stacks of a buff on the demon.
struct SacrificeFriend final : Strike {
    SacrificeFriend() : Strike(SPELL_ACTIVE::SacrificeFriend, 3, Spe1, {1000, 6}) {
        m_Info.TargetType = UnitFriend;
        m_Info.DamageType = DAMAGE_TYPE::Holy;
        m_Info.NeedAttackTime = false;
        // With a rate of 0 the caster's attack does not matter; the kill comes from the constant
        // alone.
        m_DamageRate = 0;
        m_DamageConstant = LETHAL_DAMAGE;
        // The buff is made in GetSpellAttemptBuff and not through m_Buff, so it is named here by
        // hand.
        m_WordBuff = BUFF_TYPE::DemonHealth;
        m_SpellAudio = {"Nature/Sound_Nature_AngelAttack", 0.1f};
    }

    ActionAttempt GetSpellAttemptBuff(const SpellHit& hit) const override {
        // The cap is read at level 0. A victim with 1400 health yields 1000 stacks, one with 300
        // yields 300. The target must be a unit, which the target type demands.
        const int stack = std::min(GetNumber(0, 0), hit.Target.AsUnit()->GetCurrentHealth());
        // The demon is both giver and receiver, so the victim gets no buff from its own sacrifice.
        return GetAttemptBuff(hit.Caster, hit.Caster, 0, BUFF_TYPE::DemonHealth, stack);
    }
};

// ---- Paladin ----

struct PaladinExp final : Charm {
    PaladinExp() : Charm(SPELL_ACTIVE::PaladinExp, UnitFriend, 3, Spe1, BUFF_TYPE::PaladinExp) {
        m_Info.NeedAttackTime = false;
        m_AnimationHurt = {ActiveEffect("Human/BlessKing", {0, -40}, ConfigMap::ZORDER_UNIT).OnEachTarget()};
        m_SpellAudio = {"Human/Sound_Human_GivePower"};
    }
};

// Only one of a player's units bears the sign. Whoever has it loses it, the chosen unit too.
struct PaladinSign final : Charm {
    PaladinSign() : Charm(SPELL_ACTIVE::PaladinSign, UnitFriend, 1, Spe1, BUFF_TYPE::PaladinSign) {
        m_Info.NeedAttackTime = false;
        const SpellAnimationSkeleton mark =
            ActiveEffect("Human/MarkTarget", {0, -40}, ConfigMap::ZORDER_UNIT).After(0.5f);
        // The constant skeleton serves as a pattern, and the two layers differ in nothing but
        // their layer number.
        m_AnimationHurt = {mark.Layer(1), mark.Layer(2)};
        m_SpellAudio = {"Human/Sound_Human_MarkTarget", 0.5f};
    }

    bool GetSpellCanAttack(const BaseUnit& producer, const BaseUnit& consumer) const override {
        // The target type would let through friends of another player. The sign is kept per
        // player, so they are refused here.
        return producer.PlayerIndex() == consumer.PlayerIndex() && Charm::GetSpellCanAttack(producer, consumer);
    }

    ObjectList GetTargetAll(const BaseUnit& unit, Aim cell) const override {
        ObjectList targets = Charm::GetTargetAll(unit, cell);
        // Adds the player's units that bear the sign, however far from the paladin they stand, so
        // that the same cast can take it from them.
        for (const BaseUnit* own : MapGame::Current().GetPlayerUnitList(unit.PlayerIndex())) {
            if (own->CheckBuffEffect(BUFF_EFFECT::PaladinSign)) targets.push_back(own);
        }
        return targets;
    }

    ActionAttempt GetSpellAttemptBuff(const SpellHit& hit) const override {
        // The sign of the stack decides between giving and taking. If A bears the sign and B is
        // chosen, B gets +1 and A gets -1. Both are judged by what they bear when the attempt is
        // built.
        return BuffFor(hit, BUFF_TYPE::PaladinSign, hit.Target.CheckBuffEffect(BUFF_EFFECT::PaladinSign) ? -1 : 1);
    }
};

}  // namespace

void RegisterHeroes(ManagerSpellActive& registry) {
    // BlackStrike is missing on purpose, since it is just the common base of the two black robot
    // skills.
    registry.Add<PowerShoot, MoveShoot, SilenceShoot, RevolverReload, RevolverSingle, RevolverAoe, MartialHit,
                 PirateHit, PirateGreed, OldManHit, PriestAttackBlessing, HeartAttack, BlackBigHit, BlackDeathblow,
                 LightBomb, LightCharge, LightBeam, DemonHealthHit, SacrificeFriend, PaladinExp, PaladinSign>();
}

}  // namespace active
