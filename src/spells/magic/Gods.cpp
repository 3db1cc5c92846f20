// The magics of the two gods. Their numbers go by the god's level.

#include "buffs/ManagerBuff.h"
#include "game/MyGameManager.h"
#include "objects/BasePlayerObject.h"
#include "objects/BaseUnit.h"
#include "spells/ManagerSpellMagic.h"
#include "spells/SpellFamilies.h"
#include "spells/framework/SpellHelpers.h"
#include "spells/magic/PlainMagic.h"

namespace magic {
namespace {

using enum SPELL_TARGET_TYPE;
using enum GOD_TYPE;

// ---- Light ----

struct LightHit final : PlainMagic {
    LightHit()
        : PlainMagic(Row(SPELL_MAGIC::LightHit, UnitEnemy, RESULT::Damage, {.Mana = 15, .CoolDown = 2, .God = Light})) {
        // The four values are picked by the caster's level, which reaches GetAmount as the level
        // of the hit.
        m_Number = {ByLevel({100, 150, 200, 250})};
        m_WordBuff = BUFF_TYPE::LightHit;
        m_Animation = {MagicEffect("GodLight/LightHit", {0, -35}).Lasting(1)};
        m_SpellAudio = {"GodLight/Sound_GodLight_LightHit"};
    }

    // Stunned targets take double, so 150 becomes 300. The stun is looked up on the target when
    // the amount is asked for. This replaces the base amount and with it the amount upgrade, which
    // this magic does not set.
    int GetAmount(const MagicHit& hit) const override {
        return GetNumber(0, hit.Level) * (hit.Target.CheckBuffEffect(BUFF_EFFECT::Stun) ? 2 : 1);
    }
};

struct Judgement final : PlainMagic {
    Judgement()
        : PlainMagic(Row(SPELL_MAGIC::Judgement, UnitEnemy, RESULT::Damage,
                         {.Mana = 30, .Range = 1, .CoolDown = 3, .God = Light})) {
        m_Number = {ByLevel({50, 100, 150, 200})};
        m_WordBuff = BUFF_TYPE::Judgement;
        // One asset is shown as two effects at the same time: one clip at the default depth and
        // the other at the bottom of the element layer. Both last 0.8 so that they end together.
        m_Animation = {
            MagicEffect("GodLight/Judgement").Lasting(0.8f).Playing("eff_1"),
            MagicEffect("GodLight/Judgement", {}, ConfigMap::ZORDER_ELEMENT_BOTTOM).Lasting(0.8f).Playing("eff_2")};
        m_SpellAudio = {"GodLight/Sound_GodLight_Judgement"};
    }
};

// Heals friends by as much as it hurts enemies.
struct LightBomb final : PlainMagic {
    // UnitAll lets friends and enemies in as targets; which of them is healed is decided for each
    // hit in GetSpellAttemptHealth.
    LightBomb()
        : PlainMagic(Row(SPELL_MAGIC::LightBomb, UnitAll, RESULT::Damage,
                         {.Mana = 35, .Range = 1, .CoolDown = 3, .God = Light})) {
        m_Number = {ByLevel({100, 150, 200, 250})};
        m_Animation = {MagicEffect("GodLight/LightBomb", {0, -35}).Lasting(1.2f)};
        m_SpellAudio = {"GodLight/Sound_GodLight_LightBomb"};
    }

    // Enemies take the usual path, with the magic damage that Row sets for a Damage result. Units
    // of the caster's team, allies included, get a holy heal of the same amount and no morale
    // figure is passed. The result type alone could not express this, as it holds for the whole
    // magic.
    std::optional<ActionAttemptHealth> GetSpellAttemptHealth(const MagicHit& hit) const override {
        if (hit.Target.Team() != hit.Caster.Team()) return PlainMagic::GetSpellAttemptHealth(hit);
        return GetAttemptHealth(hit.Caster, hit.Target, ATTEMPT_HEALTH_TYPE::Heal, DAMAGE_TYPE::Holy, GetAmount(hit));
    }
};

// Deals number 0 for each good buff, also for those that it cannot take off.
struct Disperse final : PlainMagic {
    Disperse()
        : PlainMagic(Row(SPELL_MAGIC::Disperse, UnitEnemy, RESULT::Damage,
                         {.Mana = 30, .Range = 1, .CoolDown = 3, .God = Light})) {
        m_Number = {ByLevel({60, 90, 120, 150})};
        m_Animation = {MagicEffect("GodLight/Disperse", {0, -75}).Lasting(0.7f)};
        m_SpellAudio = {"GodLight/Sound_GodLight_Disperse"};
    }

    // Counts the entries of the buff list whose kind is Positive. Whether a buff can be removed
    // plays no part.
    static int CountBoons(const BaseMapObject& object) {
        const auto isBoon = [](const UnitGameBuff& buff) {
            return ManagerBuff::Instance().GetInfo(buff).BuffKind == BUFF_KIND::Positive;
        };
        return static_cast<int>(std::ranges::count_if(object.BuffList(), isBoon));
    }

    // A target that is not a unit, or has no good buff, is refused, as the amount for it would be
    // 0. The test for a unit comes first, so the buffs of other objects are not looked at.
    bool CheckTargetSingle(int, const BaseMapObject& target) const override {
        return target.AsUnit() && CountBoons(target) > 0;
    }
    // Two good buffs at 90 each make 180. The count reads the target's present buffs, so it gives
    // the full sum only while the cleansing below has not yet been carried out.
    int GetAmount(const MagicHit& hit) const override { return GetNumber(0, hit.Level) * CountBoons(hit.Target); }
    // Takes the place of the word buff in PlainMagic: the buff part of the hit removes buffs and
    // gives none.
    ActionAttempt GetSpellAttemptBuff(const MagicHit& hit) const override {
        return Cleanse(ATTEMPT_CAST_TYPE::Magic, hit.Caster, hit.Target, BUFF_KIND::Positive);
    }
};

struct Purify final : PlainMagic {
    Purify()
        : PlainMagic(Row(SPELL_MAGIC::Purify, UnitFriend, RESULT::Heal, {.Mana = 20, .CoolDown = 1, .God = Light})) {
        // Row fills in a damage type only for a Damage result. The heal attempt would fall back to
        // Holy anyway, but with this the magic's own info says so too.
        m_Info.DamageType = DAMAGE_TYPE::Holy;
        // The first row is the health restored and the second the morale, which PlainMagic reads
        // as numbers 0 and 1 of a heal.
        m_Number = {ByLevel({100, 150, 200, 250}), ByLevel({25, 50, 75, 100})};
        m_Animation = {MagicEffect("GodLight/Purify", {0, -50}).Lasting(0.8f)};
        m_SpellAudio = {"GodLight/Sound_GodLight_Purify"};
    }

    ActionAttempt GetSpellAttemptBuff(const MagicHit& hit) const override {
        // The mirror of Disperse: the same helper, but with the bad buffs of a friend.
        return Cleanse(ATTEMPT_CAST_TYPE::Magic, hit.Caster, hit.Target, BUFF_KIND::Negative);
    }
};

struct HolyFountain final : ElementMagic {
    // The numbers are handed to the base as the magic's own and are not read when the element is
    // laid; that step passes on the element type, the colour and the level.
    HolyFountain()
        : ElementMagic(SPELL_MAGIC::HolyFountain, ELEMENT_TYPE::HolyFountain,
                       {.Mana = 30, .Range = 2, .CoolDown = 3, .God = Light},
                       {2, ByLevel({80, 120, 160, 200}), 25, 3}) {
        // An element may be laid on any tile, which gives the AI nothing to aim by. This second
        // target type points it at injured friends, while the rule for a legal cast stays as it
        // is.
        m_Info.TargetTypeAI = UnitFriendInjury;
        m_SpellAudio = {"GodLight/Sound_GodLight_HolyFountain"};
    }
};

// ---- Darkness ----

struct Corrupt final : PlainMagic {
    Corrupt()
        : PlainMagic(Row(SPELL_MAGIC::Corrupt, UnitEnemy, RESULT::Damage, {.Mana = 10, .CoolDown = 1, .God = Dark})) {
        // A single value, so the damage is 50 at every level. The level still goes along with the
        // buff.
        m_Number = {50};
        m_WordBuff = BUFF_TYPE::Corrupt;
        m_Animation = {MagicEffect("GodDark/Corrupt", {0, -25}).Lasting(1.5f)};
        m_SpellAudio = {"GodDark/Sound_GodDark_Corrupt"};
    }
};

// Kills an enemy with number 0 health or less, and yields number 2 mana.
struct Devour final : PlainMagic {
    // Mana is not given, so the cost is 0.
    Devour() : PlainMagic(Row(SPELL_MAGIC::Devour, UnitEnemy, RESULT::Damage, {.CoolDown = 2, .God = Dark})) {
        // Number 0 is the health limit, number 1 the damage that kills, and number 2 the mana
        // gained. The three are read by position in the methods below.
        m_Number = {ByLevel({100, 125, 150, 175}), 9999, ByLevel({10, 20, 30, 40})};
        m_Animation = {MagicEffect("GodDark/Devour", {0, -50}).Lasting(1)};
        m_SpellAudio = {"GodDark/Sound_GodDark_Devour"};
    }

    // The limit itself is included: at a limit of 125, a unit with 125 health can be taken and one
    // with 126 cannot. The target must be a unit, which the target type UnitEnemy asks for.
    bool CheckTargetSingle(int playerIndex, const BaseMapObject& target) const override {
        return target.AsUnit()->GetCurrentHealth() <= GetNumber(0, GetSpellLevel(playerIndex));
    }

    // The kill is an ordinary damage attempt with a very large amount. Without this override the
    // base would deal number 0, the health limit.
    int GetAmount(const MagicHit&) const override { return GetNumber(1, 0); }

    // The blow is handled by the base stage first and the mana is added after it. The gain is
    // given once per cast, outside the inVision condition, so it does not depend on anyone
    // watching.
    void SpellStageUse(int playerIndex, RowCol cell, bool inVision) const override {
        PlainMagic::SpellStageUse(playerIndex, cell, inVision);
        const int mana = GetNumber(2, GetSpellLevel(playerIndex));
        PlayerOf(playerIndex).AddResource(GAME_RESOURCE::Mana, mana);
    }
};

// Each enemy takes number 0 percent of the blow that it would deal to itself.
struct HeartAttack final : PlainMagic {
    HeartAttack()
        : PlainMagic(Row(SPELL_MAGIC::HeartAttack, UnitEnemy, RESULT::Damage,
                         {.Mana = 35, .Range = 1, .CoolDown = 3, .God = Dark})) {
        m_Number = {ByLevel({160, 240, 320, 400})};
        m_Animation = {MagicEffect("GodDark/HeartAttack", {0, -10}).Lasting(0.8f)};
        m_SpellAudio = {"GodDark/Sound_GodDark_HeartAttack"};
    }

    // A unit with attack 50 and 20 in the matching defence has a blow of 30; at 240 percent that
    // is 7200 / 100 = 72. The product is made in whole numbers and the cast drops the fraction, so
    // 52.8 becomes 52.
    int GetAmount(const MagicHit& hit) const override {
        using enum GAME_ATTRIBUTE;
        const BaseUnit& unit = *hit.Target.AsUnit();
        // The defence is the target's own, against its own kind of attack: melee for a melee unit,
        // range for the others. The caster's attributes do not enter into it.
        const int blow = unit.GetAttribute(Attack) - unit.GetAttribute(IsMelee(unit) ? DefendMelee : DefendRange);
        return static_cast<int>(static_cast<float>(GetNumber(0, hit.Level) * blow) / 100);
    }
};

struct DevilCurse final : PlainMagic {
    DevilCurse()
        : PlainMagic(Row(SPELL_MAGIC::DevilCurse, UnitEnemy, RESULT::Damage,
                         {.Mana = 40, .Range = 2, .CoolDown = 3, .God = Dark})) {
        m_Number = {50};
        m_WordBuff = BUFF_TYPE::DevilCurse;
        // OnEachTarget matters here because the magic covers an area of range 2, and the curse is
        // shown on the units it strikes.
        m_Animation = {MagicEffect("GodDark/DevilCurse", {0, -25}).Lasting(1.5f).OnEachTarget()};
        m_SpellAudio = {"GodDark/Sound_GodDark_DevilCurse"};
    }
};

struct FinalCrazy final : PlainMagic {
    // A Buff result makes PlainMagic return before it reads any amount, which is why this magic
    // can do without numbers. Changing the result to Damage or Heal would require number 0.
    FinalCrazy()
        : PlainMagic(Row(SPELL_MAGIC::FinalCrazy, UnitFriend, RESULT::Buff, {.Mana = 15, .CoolDown = 2, .God = Dark})) {
        m_WordBuff = BUFF_TYPE::FinalCrazy;
        m_Animation = {
            MagicEffect("GodDark/FinalCrazy", {0, -30}).Lasting(1).Playing("eff_1"),
            MagicEffect("GodDark/FinalCrazy", {0, -30}, ConfigMap::ZORDER_ELEMENT).Lasting(1).Playing("eff_2")};
        m_SpellAudio = {"GodDark/Sound_GodDark_FinalCrazy"};
    }
};

struct BlackWater final : ElementMagic {
    BlackWater()
        : ElementMagic(SPELL_MAGIC::BlackWater, ELEMENT_TYPE::BlackWater,
                       {.Mana = 35, .Range = 1, .CoolDown = 3, .God = Dark}, {ByLevel({60, 100, 140, 180}), 3}) {
        // As with the fountain, the element itself may go on any tile, and this steers the AI
        // towards enemies.
        m_Info.TargetTypeAI = UnitEnemy;
        m_SpellAudio = {"GodDark/Sound_GodDark_BlackWater"};
    }
};

}  // namespace

// The two calls follow the two gods. A class that is missing from them is never added to the
// registry, even though it compiles.
void RegisterGods(ManagerSpellMagic& registry) {
    registry.Add<LightHit, Judgement, LightBomb, Disperse, Purify, HolyFountain>();
    registry.Add<Corrupt, Devour, HeartAttack, DevilCurse, FinalCrazy, BlackWater>();
}

}  // namespace magic
