// The magics of the Wild.

#include "objects/BaseUnit.h"
#include "spells/ManagerSpellMagic.h"
#include "spells/SpellFamilies.h"
#include "spells/framework/SpellHelpers.h"
#include "spells/magic/PlainMagic.h"

namespace magic {
namespace {

using enum SPELL_TARGET_TYPE;

// ---- For the pack ----

struct GiveAmbush final : PlainMagic {
    GiveAmbush() : PlainMagic(Row(SPELL_MAGIC::GiveAmbush, UnitFriend, RESULT::Buff, {.Mana = 20, .CoolDown = 3})) {
        m_WordBuff = BUFF_TYPE::WildAmbush;
        // The single upgrade entry belongs to the cooldown, so the index below is 0.
        m_NumberUpgrade = {1};
        m_CoolDownUpgradeIndex = 0;
        m_Animation = {MagicEffect("Wild/GiveAmbush", {0, -50}).Lasting(0.6f).Unposed()};
        m_SpellAudio = {"Wild/Sound_Wild_GiveAmbush"};
    }

    // The target must have the ambush passive and must not be under the ambush effect yet, so that
    // the cast is not spent for nothing. AsUnit is used without a test, which relies on the row
    // asking for UnitFriend.
    bool CheckTargetSingle(int, const BaseMapObject& target) const override {
        return target.AsUnit()->CheckSpell(SPELL_PASSIVE::WildAmbush) &&
               !target.CheckBuffEffect(BUFF_EFFECT::WildAmbush);
    }
};

struct PantherRoar final : PlainMagic {
    PantherRoar()
        : PlainMagic(
              Row(SPELL_MAGIC::PantherRoar, UnitFriend, RESULT::Buff, {.Mana = 35, .CoolDown = 3, .Unlock = 1})) {
        m_WordBuff = BUFF_TYPE::PantherRoar;
        // Entry 0, the 5, belongs to the mana and entry 1 to the cooldown, as the two indices say.
        m_NumberUpgrade = {5, 1};
        m_ManaUpgradeIndex = 0;
        m_CoolDownUpgradeIndex = 1;
        m_Animation = {MagicEffect("Wild/PantherRoar", {10, -20}).Lasting(0.5f).Unposed()};
        m_SpellAudio = {"Wild/Sound_Wild_PantherRoar"};
    }

    // The test asks for the effect and not for the PantherRoar buff. A unit that has NoInvisible
    // from some other buff is refused as well.
    bool CheckTargetSingle(int, const BaseMapObject& target) const override {
        return !target.CheckBuffEffect(BUFF_EFFECT::NoInvisible);
    }
};

struct WolfRoar final : PlainMagic {
    WolfRoar()
        : PlainMagic(Row(SPELL_MAGIC::WolfRoar, UnitFriend, RESULT::Buff,
                         {.Mana = 45, .Range = 1, .CoolDown = 3, .Unlock = 1})) {
        m_WordBuff = BUFF_TYPE::WolfRoar;
        // The upgrade of this magic shows in a second buff, so there is no amount, stack, mana or
        // cooldown index. GiveAmbush, by contrast, keeps its buff and points its upgrade at the
        // cooldown.
        m_UpgradedBuff = BUFF_TYPE::WolfRoarUp;
        m_NumberUpgrade = {1};
        m_Animation = {MagicEffect("Wild/WolfRoar").Lasting(1).Unposed()};
        m_SpellAudio = {"Wild/Sound_Wild_WolfRoar"};
    }
};

struct Bloodthirsty final : PlainMagic {
    Bloodthirsty()
        : PlainMagic(Row(SPELL_MAGIC::Bloodthirsty, UnitFriend, RESULT::Buff,
                         {.Mana = 80, .Range = 2, .CoolDown = 4, .Unlock = 3})) {
        m_WordBuff = BUFF_TYPE::WildBloodthirsty;
        m_UpgradedBuff = BUFF_TYPE::WildBloodthirstyUp;
        m_NumberUpgrade = {Scaled(25)};
        // With a range of 2 the cast can reach several units, and OnEachTarget asks for the effect
        // on each of them. WolfRoar also has a range but does without it.
        m_Animation = {MagicEffect("Wild/Bloodthirsty", {0, -50}).Lasting(0.7f).OnEachTarget().Unposed()};
        m_SpellAudio = {"Wild/Sound_Wild_Bloodthirsty"};
    }
};

// ---- Against the prey ----

struct BearRoar final : PlainMagic {
    BearRoar()
        : PlainMagic(Row(SPELL_MAGIC::BearRoar, UnitEnemy, RESULT::Damage,
                         {.Mana = 55, .Range = 2, .CoolDown = 4, .Unlock = 2})) {
        m_Number = {Scaled(50)};
        m_WordBuff = BUFF_TYPE::BearRoar;
        // Besides its damage the roar leaves a buff, and the upgraded form of that buff is named
        // here. The entry in m_NumberUpgrade is not tied to the amount by an index.
        m_UpgradedBuff = BUFF_TYPE::BearRoarUp;
        m_NumberUpgrade = {Scaled(15)};
        m_Animation = {MagicEffect("Wild/BearRoar", {0, -150}).Lasting(0.8f).Unposed()};
        m_SpellAudio = {"Wild/Sound_Wild_BearRoar"};
    }
};

struct ClawHit final : PlainMagic {
    ClawHit()
        : PlainMagic(Row(SPELL_MAGIC::ClawHit, UnitEnemy, RESULT::Damage,
                         {.Mana = 55, .Range = 1, .CoolDown = 2, .Unlock = 2})) {
        m_Number = {Scaled(60), 2};
        m_WordBuff = BUFF_TYPE::WildBleed;
        // The entry goes to the stack of the bleeding through m_StackUpgradeIndex. The 60 of
        // damage has no upgrade index.
        m_NumberUpgrade = {2};
        m_StackUpgradeIndex = 0;
        m_Animation = {MagicEffect("Wild/ClawHit", {0, -50}).Lasting(0.6f).Unposed()};
        m_SpellAudio = {"Wild/Sound_Wild_ClawHit"};
    }
};

struct BigBite final : PlainMagic {
    BigBite()
        : PlainMagic(Row(SPELL_MAGIC::BigBite, UnitEnemy, RESULT::Damage, {.Mana = 75, .CoolDown = 2, .Unlock = 3})) {
        // This magic has no buff and no range among its terms; the blow is the whole effect. Its
        // upgrades touch the mana and the cooldown and leave the 320 as it is.
        m_Number = {Scaled(320)};
        m_NumberUpgrade = {15, 1};
        m_ManaUpgradeIndex = 0;
        m_CoolDownUpgradeIndex = 1;
        m_Animation = {MagicEffect("Wild/BigBite").Lasting(0.6f)};
        m_SpellAudio = {"Wild/Sound_Wild_BigBite"};
    }
};

// ---- Totems ----

// Number 1 is the radius of the totem's aura.
struct Totem : UnitMagic {
    // The radius is appended and not assigned, because UnitMagic has filled the list by then. It
    // has to leave exactly one number there, or the radius would not end up as number 1.
    Totem(SPELL_MAGIC id, Terms terms, int radius) : UnitMagic(id, terms) { m_Number.push_back(radius); }
};

struct HealTotem final : Totem {
    // The 3 at the end is the radius of the aura, which is kept apart from the terms of the cast.
    // A wider aura needs a change here and not a Range term.
    HealTotem() : Totem(SPELL_MAGIC::HealTotem, {.Mana = 45, .CoolDown = 4, .Unlock = 1}, 3) {
        m_NumberUpgrade = {10, 1};
        m_ManaUpgradeIndex = 0;
        m_CoolDownUpgradeIndex = 1;
        m_Animation = {MagicEffect("Wild/HealTotem", {0, -50}).Sized(0.5f).Lasting(0.5f)};
        m_SpellAudio = {"Wild/Sound_Wild_HealTotem"};
    }
};

struct AncientTotem final : Totem {
    // Compared with HealTotem the aura is narrower, 2 instead of 3, and the cast dearer. The
    // single upgrade entry goes to the cooldown, so the mana has no index.
    AncientTotem() : Totem(SPELL_MAGIC::AncientTotem, {.Mana = 70, .CoolDown = 5, .Unlock = 2}, 2) {
        m_NumberUpgrade = {2};
        m_CoolDownUpgradeIndex = 0;
        m_Animation = {MagicEffect("Wild/AncientTotem", {0, -50}).Sized(0.5f).Lasting(0.5f).Unposed()};
        m_SpellAudio = {"Wild/Sound_Wild_AncientTotem"};
    }
};

}  // namespace

// The magics stand in the order of their Unlock terms, beginning with GiveAmbush, which has none.
// That is why the totems are found among the roars and not at the end. A magic missing from this
// list is not registered.
void RegisterWild(ManagerSpellMagic& registry) {
    registry
        .Add<GiveAmbush, PantherRoar, HealTotem, WolfRoar, BearRoar, ClawHit, AncientTotem, BigBite, Bloodthirsty>();
}

}  // namespace magic
