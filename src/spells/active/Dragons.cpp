// The skills of the dragons.

#include "objects/BaseUnit.h"
#include "spells/ManagerSpellActive.h"
#include "spells/SpellFamilies.h"
#include "spells/active/Skill.h"
#include "spells/framework/SpellDisplay.h"

namespace active {
namespace {

using enum SPELL_TARGET_TYPE;
using enum UPGRADE_UNIT_SPE;

// The dragon spits at one cell after the other.
class Breath : public Strike {
public:
    // The constructor of Strike is given no target type, so the type is set in m_Info afterwards.
    Breath(SPELL_ACTIVE id, SPELL_TARGET_TYPE target, SpellNumbers numbers) : Strike(id, 3, Spe1, std::move(numbers)) {
        m_Info.TargetType = target;
    }

protected:
    // A kind of breath is two effects, on the cell and at the dragon's mouth, and two sounds.
    void AddKind(SpellAnimationSkeleton effect, float mouthHeight, const std::string& sound) {
        // Kinds are numbered in the order of these calls. Kind k has its effects at 2k and 2k + 1,
        // and its sounds at the same places in m_ListAudio, which is how Spit finds them.
        effect = effect.Unposed().Rippling(STEP_TIME);
        m_AnimationHurt.push_back(effect.Lasting(1.6f).After(1).Playing("eff2"));
        // The cell effect is already stored and keeps its place; only the mouth effect gets the
        // new height. The effect handed in must have a position.
        effect.Pos->y = mouthHeight;
        m_AnimationHurt.push_back(effect.After(0.5f).Playing("eff1"));
        m_ListAudio.push_back({"Dragon/Sound_Dragon_" + sound + "_1", 0.25f});
        m_ListAudio.push_back({"Dragon/Sound_Dragon_" + sound + "_2", 0.9f});
    }

    // The kind must have been added before. Kind 1 plays effects 2 and 3 and sounds 2 and 3 for
    // each cell, the index setting the delay. For the third cell the sounds wait 0.25 + 0.2 = 0.45
    // and 0.9 + 0.2 = 1.1. Without cells only the gesture is played.
    void Spit(BaseUnit& dragon, const std::vector<RowCol>& cells, int kind = 0) const {
        dragon.PlayAnimation(Spe1);
        for (int index = 0; index < std::ssize(cells); ++index) {
            PlaySkeletonAnimation(cells[index], m_AnimationHurt[2 * kind], index);
            PlaySkeletonAnimation(dragon.GetRowCol(), m_AnimationHurt[2 * kind + 1], index);
            // The sounds are copied, so the added delay does not build up in m_ListAudio from one
            // use to the next.
            for (SpellAudio sound : {m_ListAudio[2 * kind], m_ListAudio[2 * kind + 1]}) {
                sound.Delay += STEP_TIME * static_cast<float>(index);
                PlayAudio(sound);
            }
        }
    }

private:
    // Used for the effects as well as the sounds, so that both move from cell to cell at the same
    // pace.
    static constexpr float STEP_TIME = 0.1f;

    std::vector<SpellAudio> m_ListAudio;
};

struct DragonEat final : Strike {
    // The rate is 0 and the whole damage is the constant, number 0, so the victim loses a flat
    // amount that does not follow the dragon's attack. Number 1 is the stack of DragonFat that
    // GetSpellAttemptBuff hands out.
    DragonEat() : Strike(SPELL_ACTIVE::DragonEat, 3, Spe1, {9999, 8}) {
        m_Info.DamageType = DAMAGE_TYPE::Holy;
        m_TargetTest = IsRankAndFile;
        m_DamageRate = 0;
        m_DamageConstant = Number(0);
        m_CasterHealth = Upgrade(DragonFat_DragonEat_Health);
        m_CoolDownBonus = -Upgrade(DragonFat_DragonEat_CoolDown);
        m_WordBuff = BUFF_TYPE::DragonFat;
        m_SpellAudio = {"Dragon/Sound_Dragon_DragonFatAttack2"};
    }

    // The buff goes to the dragon, not to its victim: 8 stacks, or 10 if the speciality is worth
    // 2.
    ActionAttempt GetSpellAttemptBuff(const SpellHit& hit) const override {
        const int stack = GetNumber(1, 0) + Speciality(hit.Caster, DragonFat_DragonEat_Buff, hit.Level);
        return GetAttemptBuff(hit.Caster, hit.Caster, 0, BUFF_TYPE::DragonFat, stack);
    }
};

// Aimed at any neighbouring cell; the fire runs on in that direction.
struct DragonFlame final : Breath {
    DragonFlame() : Breath(SPELL_ACTIVE::DragonFlame, TileAll, {4, Scaled(120)}) {
        // This range limits only where the player can aim. How far the fire runs is set by m_Area:
        // 4, plus what the upgrade adds.
        m_Info.Range = {1, 1};
        m_StraightAim = StraightAim{};
        m_Area = LineFromCaster(Number(0) + Upgrade(DragonNormal_DragonFlame_Range));
        m_DamageRate = Number(1) + Upgrade(DragonNormal_DragonFlame_Damage);
        m_CoolDownBonus = -Upgrade(DragonNormal_DragonFlame_CoolDown);
        Gives(BUFF_TYPE::DragonFlame);
        SpellAnimationSkeleton flame = ActiveEffect("Dragon/DragonFlame", {0, -20});
        flame.Name = "Spell_Active_Attack_DragonNormal";
        AddKind(flame, 150, "DragonFlame");
    }

    // The aim may be an empty tile, so the requested type is ignored and the cell is searched for
    // an enemy instead.
    const BaseMapObject* GetTargetSingle(const BaseUnit& unit, SPELL_TARGET_TYPE, Aim cell) const override {
        return Breath::GetTargetSingle(unit, AllEnemy, cell);
    }

    // Plays on the whole line, including cells where nobody stands, so the fire is seen at its
    // full length.
    void AnimationAttack(BaseUnit& unit, Aim cell, const ObjectList&) const override {
        Spit(unit, GetArea(unit, cell));
    }
};

struct DragonRoar final : Strike {
    // No aim is needed, as the area lies around the dragon. Its radius is 1 plus the upgrade.
    DragonRoar() : Strike(SPELL_ACTIVE::DragonRoar, 3, UNIT_ANIMATION::Attack, {Scaled(140)}) {
        m_Info.TargetType = Nothing;
        m_Area = AroundCaster(1 + Upgrade(DragonNormal_DragonRoar_Range), UnitEnemy);
        m_DamageRate = Number(0) + Upgrade(DragonNormal_DragonRoar_Damage);
        // The range upgrade has a second value that lengthens the cooldown, so reach has its
        // price. If that value is 1 and the cooldown upgrade is worth 2, the sum is 1 - 2 = -1.
        m_CoolDownBonus = Upgrade(DragonNormal_DragonRoar_Range, 1) - Upgrade(DragonNormal_DragonRoar_CoolDown);
        Gives(BUFF_TYPE::DragonRoar);
        m_AnimationHurt = {ActiveEffect("Dragon/DragonRoar", {}, ConfigMap::ZORDER_UNIT).After(0.2f).Unposed()};
        m_SpellAudio = {"Dragon/Sound_Dragon_DragonRoar", 0.2f};
    }
};

struct DragonThreeHit final : Breath {
    // GetHead passes these to Spit as the kind, so their order must match the AddKind calls in the
    // constructor.
    enum HEAD { Fire, Ice, Poison };

    DragonThreeHit() : Breath(SPELL_ACTIVE::DragonThreeHit, AllEnemy, {Scaled(120)}) {
        m_Info.CantReduceCoolDown = true;
        m_Area = AroundTarget(1);
        m_RangeBonus = Upgrade(DragonThree_DragonThreeHit_Range);
        m_DamageRate = Number(0) + Upgrade(DragonThree_DragonThreeHit_Damage);
        m_CoolDownBonus = -Upgrade(DragonThree_DragonThreeHit_Cooldown);
        AddKind(ActiveEffect("Dragon/DragonFire"), 290, "DragonFire");
        AddKind(ActiveEffect("Dragon/DragonHitIce"), 150, "DragonIce");
        AddKind(ActiveEffect("Dragon/DragonPoison"), 150, "DragonPoison");
    }

    // A head leads if the dragon has its plain or its upgraded buff. Fire is asked first, then
    // Ice; Poison is what remains, also when the dragon has none of these buffs.
    static HEAD GetHead(const BaseUnit& dragon) {
        const auto leads = [&](BUFF_TYPE plain, BUFF_TYPE upgraded) {
            return dragon.CheckBuff(plain) || dragon.CheckBuff(upgraded);
        };
        if (leads(BUFF_TYPE::ThreeHeadSelfFire, BUFF_TYPE::ThreeHeadSelfFireAdd)) return Fire;
        return leads(BUFF_TYPE::ThreeHeadSelfIce, BUFF_TYPE::ThreeHeadSelfIceAdd) ? Ice : Poison;
    }

    // Needs a cell. The head chooses the look and the sound of the breath, while the disc of
    // radius 1 is the same for all three.
    void AnimationAttack(BaseUnit& unit, Aim cell, const ObjectList&) const override {
        Spit(unit, DiscFromRim(*cell, 1), GetHead(unit));
    }
};

struct DragonLight final : Breath {
    DragonLight() : Breath(SPELL_ACTIVE::DragonLight, Nothing, {2, Scaled(30)}) {
        m_Info.NeedAttackTime = false;
        m_Info.CantReduceCoolDown = true;
        m_Area = AroundCaster(Number(0) + Upgrade(DragonTime_DragonLight_Range), AllEnemy);
        m_DamageRate = Number(1) + Upgrade(DragonTime_DragonLight_Damage);
        m_CoolDownBonus = Upgrade(DragonTime_DragonLight_Range, 1) - Upgrade(DragonTime_DragonLight_CoolDown);
        AddKind(ActiveEffect("Dragon/DragonLight"), 170, "DragonLight");
    }

    // Spits once for each target and not for each cell of the area, so empty ground stays dark.
    // The ripple follows the order of the targets.
    void AnimationAttack(BaseUnit& unit, Aim, const ObjectList& targets) const override {
        std::vector<RowCol> cells;
        for (const BaseMapObject* target : targets) cells.push_back(target->GetRowCol());
        Spit(unit, cells);
    }
};

// The dragon takes back one stack of its time lag from each enemy around it, and grows by as many.
struct TimeControl final : Skill {
    // Built on Skill and not on Strike, since it deals in buffs, though it still counts as an
    // attack spell. The buff set here is meant for the dragon; with the upgrade,
    // DragonTimeControlAdd takes the place of the plain one.
    TimeControl()
        : Skill({.SpellType = SPELL_ACTIVE::TimeControl,
                 .ResultType = SPELL_RESULT_TYPE::Buff,
                 .CoolDown = 1,
                 .IsAttackSpell = true,
                 .CantReduceCoolDown = true},
                {3}) {
        m_Area = AroundCaster(Number(0) + Upgrade(DragonTime_TimeControl_Range), UnitEnemy);
        Gives(BUFF_TYPE::DragonTimeControl);
        m_Buff.ByUpgrade = {{DragonTime_TimeControl_Damage, BUFF_TYPE::DragonTimeControlAdd}};
        m_AnimationHurt = {ActiveEffect("Dragon/TimeControl", {}, ConfigMap::ZORDER_UNIT).Lasting(2).After(0.1f)};
        m_SpellAudio = {"Dragon/Sound_Dragon_TimeControl"};
    }

    // Enemies without the time lag effect are dropped here, so the number of targets is also the
    // number of stacks to be taken back.
    ObjectList GetTargetAll(const BaseUnit& unit, Aim cell) const override {
        ObjectList lagging = EnemiesOn(GetArea(unit, cell), unit.Team());
        std::erase_if(
            lagging, [](const BaseMapObject* enemy) { return !enemy->CheckBuffEffect(BUFF_EFFECT::DragonTimeAttack); });
        return lagging;
    }

    // With 4 lagging enemies, each loses one stack and the dragon gains 4. If the health
    // speciality is worth 5, it also heals 4 * 5 = 20. Without targets the attempt is empty, so no
    // buff of stack 0 is ever given.
    ActionAttempt GetAttempt(const BaseUnit& unit, Aim cell) const override {
        const ObjectList targets = GetTargetAll(unit, cell);
        if (targets.empty()) return {};
        const int count = static_cast<int>(targets.size());
        const int level = unit.GetAttribute(GAME_ATTRIBUTE::SpellLevel);

        ActionAttempt attempt;
        for (const BaseMapObject* target : targets)
            attempt.Add(GetAttemptBuff(unit, *target, level, BUFF_TYPE::DragonTimeAttack, -1));
        attempt.Add(GetAttemptBuff(unit, unit, 0, *m_Buff.For(unit), count));
        if (const int health = Speciality(unit, DragonTime_TimeControl_Health, level))
            attempt.Add(HealCaster(unit, count * health));
        return attempt;
    }

    // The dragon itself does not stir.
    void AnimationAttack(BaseUnit& unit, Aim, const ObjectList&) const override {
        PlaySkeletonAnimation(unit.GetRowCol(), m_AnimationHurt.front());
        PlayAudio(m_SpellAudio);
    }
};

}  // namespace

void RegisterDragons(ManagerSpellActive& registry) {
    registry.Add<DragonEat, DragonFlame, DragonRoar, DragonThreeHit, DragonLight, TimeControl>();
}

}  // namespace active
