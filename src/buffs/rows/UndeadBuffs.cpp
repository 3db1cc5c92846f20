/*
 * Registers buffs for a group of unit skills and three SPELL_MAGIC spells. Where a skill can be
 * upgraded, each choice has its own buff type that repeats the base effect and then enlarges it,
 * extends it or adds another attribute. A row's kind follows the role of the buff and not the sign
 * of its numbers: some Positive rows deal damage, and some lower RateDamageGet, which means less
 * damage taken.
 */
#include "buffs/rows/BuffRow.h"

// clang-format off
void ConfigBuff::InitialListUndead() {
    using enum BUFF_EFFECT;
    using enum DAMAGE_TYPE;
    using enum GAME_ATTRIBUTE;
    using enum UPGRADE_UNIT_SPE;

    // The attribute steps are 1 because the buff stacks to 20: at the cap the target sends 20
    // less, takes 20 more and loses 20 Regenaration.
    Negative(BUFF_TYPE::UndeadPlague, 3, 20).From(SPELL_ACTIVE::PlagueDrug).Marks({Plague}).Changes(RateDamageSend, -1)
        .Changes(RateDamageGet, 1).Changes(Regenaration, -1).Deals(Growing(5), Magic);
    // Lasts 5 instead of 3 and adds the upgrade to the damage only; the three attribute steps are
    // copied from the base row.
    Negative(BUFF_TYPE::UndeadPlagueUp, 5, 20).From(SPELL_ACTIVE::PlagueDrug).Marks({Plague})
        .Changes(RateDamageSend, -1).Changes(RateDamageGet, 1).Changes(Regenaration, -1)
        .Deals(5 + Special(Undead_Plague_Up), Magic);
    Negative(BUFF_TYPE::ScareAttack, 2).From(SPELL_ACTIVE::ScareAttack).Changes(Attack, Growing(-20));
    // An upgrade of 10 gives -(20 + 10), or -30; the brackets keep the upgrade on the same side as
    // the base.
    Negative(BUFF_TYPE::ScareAttackUp, 2).From(SPELL_ACTIVE::ScareAttack)
        .Changes(Attack, -(20 + Special(Spectre_ScareAttack_Up)));
    Positive(BUFF_TYPE::SpectreInvisible, 1).From(SPELL_PASSIVE::SpectreInvisible).Marks({Invisible})
        .Changes(MovePoint, 2);
    // This form and the vision form below repeat the Invisible mark and the 2 move points, then
    // add their own attribute.
    Positive(BUFF_TYPE::SpectreInvisibleReg, 1).From(SPELL_PASSIVE::SpectreInvisible).Marks({Invisible})
        .Changes(MovePoint, 2).Changes(Regenaration, Special(Spectre_SpectreInvisible_Reg));
    Positive(BUFF_TYPE::SpectreInvisibleVision, 1).From(SPELL_PASSIVE::SpectreInvisible).Marks({Invisible})
        .Changes(MovePoint, 2).Changes(Vision, Special(Spectre_SpectreInvisible_Vision));
    Negative(BUFF_TYPE::SpectreSilence, 1).From(SPELL_PASSIVE::SpectreSilence).Marks({SilenceActive})
        .Changes(MovePoint, -2);
    // The drug has a price: the row raises critical rate and critical damage but also deals 30
    // Magic damage.
    Positive(BUFF_TYPE::DopeDrug, 3).From(SPELL_ACTIVE::DopeDrug).Changes(RateCrit, Growing(20))
        .Changes(RateCritDamage, Growing(40)).Deals(30, Magic);
    Positive(BUFF_TYPE::DopeDrugUp, 3).From(SPELL_ACTIVE::DopeDrug).Changes(RateCrit, Growing(20))
        .Changes(RateCritDamage, Growing(40)).Changes(MovePoint, Special(Pharmacist_DopeDrug_Up)).Deals(30, Magic);
    // This form swaps the 30 damage of the other two rows for 30 Holy healing, with the critical
    // bonuses unchanged.
    Positive(BUFF_TYPE::DopeDrugReg, 3).From(SPELL_ACTIVE::DopeDrug).Changes(RateCrit, Growing(20))
        .Changes(RateCritDamage, Growing(40)).Heals(30, Holy);
    Positive(BUFF_TYPE::RiseDefend, 1).From(SPELL_ACTIVE::RiseSkeletonWarrior)
        .Changes(RateDamageGet, -Special(Necromancer_RiseSkeletonWarrior_Buff));
    Negative(BUFF_TYPE::VampireAttack, 3, 2).From(SPELL_PASSIVE::VampireAttack).Changes(RateDamageGet, Growing(10));
    // The defence cut belongs to a buff with a cap of 2, so an upgrade value of 5 reaches -10 on
    // each defence at full stacks.
    Negative(BUFF_TYPE::VampireAttackDefend, 3, 2).From(SPELL_PASSIVE::VampireAttack)
        .Changes(RateDamageGet, Growing(10))
        .Changes({DefendMelee, DefendRange}, -Special(Vampire_VampireAttack_Defend));
    Negative(BUFF_TYPE::ZombieHit, 2).From(SPELL_ACTIVE::ZombieHit).Changes(MovePoint, -4);
    Negative(BUFF_TYPE::GhostCome, 2).From(SPELL_ACTIVE::GhostCome).Marks({SilenceActive})
        .Changes(RateDamageSend, Growing(-15));
    // The second buff of GhostCome, of the opposite kind: it lowers damage taken, by an amount
    // that comes wholly from the upgrade.
    Positive(BUFF_TYPE::GhostComeSelf, 2).From(SPELL_ACTIVE::GhostCome)
        .Changes(RateDamageGet, -Special(Ghost_GhostCome_SelfDamage));
    Negative(BUFF_TYPE::GhostCurse, 3).From(SPELL_ACTIVE::GhostCurse).Marks({SilenceActive})
        .Changes(RateDamageGet, Growing(25)).Changes(RateHealGet, Growing(-50));
    // Same as GhostCurse with a cut to damage sent on top, so the 25 and -50 need to match in both
    // rows.
    Negative(BUFF_TYPE::GhostCurseUp, 3).From(SPELL_ACTIVE::GhostCurse).Marks({SilenceActive})
        .Changes(RateDamageSend, -Special(Ghost_GhostCurse_Up)).Changes(RateDamageGet, Growing(25))
        .Changes(RateHealGet, Growing(-50));
    Positive(BUFF_TYPE::ReaperKill, 5, 2).From(SPELL_PASSIVE::ReaperKill)
        .Changes({Attack, DefendMelee, DefendRange}, Growing(12));
    // The upgrade raises the stack cap and leaves the size of a stack alone: a value of 1 allows 3
    // stacks instead of 2.
    Positive(BUFF_TYPE::ReaperKillUp, 5, 2 + Special(Reaper_ReaperKill_Stack)).From(SPELL_PASSIVE::ReaperKill)
        .Changes({Attack, DefendMelee, DefendRange}, Growing(12));
    Negative(BUFF_TYPE::BigSwipe, 1).From(SPELL_ACTIVE::BigSwipe).Marks({Stun});
    // Length 1 with a cap of 15: the buff can grow tall but is short. Both defences and
    // Regenaration share one step size.
    Positive(BUFF_TYPE::BoneShield, 1, 15).From(SPELL_PASSIVE::BoneShield)
        .Changes({DefendMelee, DefendRange, Regenaration}, Growing(5));
    Positive(BUFF_TYPE::UndeadArmy, 3, 4).From(SPELL_PASSIVE::UndeadArmy).Changes(RateDamageSend, Growing(5))
        .Changes(RateDamageGet, Growing(-5));
    Positive(BUFF_TYPE::GhostInvisible, 2).From(SPELL_ACTIVE::GhostInvisible).Marks({Invisible})
        .Changes(RateCritDamage, Growing(100));
    Negative(BUFF_TYPE::UndeadCurse, 1).From(SPELL_MAGIC::UndeadCurse).Deals(Growing(40), Magic);
    Negative(BUFF_TYPE::Frighten, 2).From(SPELL_MAGIC::Frighten).Marks({Stun}).Changes(RateDamageGet, Growing(20));
    // One value lowers both defences and the gold, hammer and knowledge rates, so they can't be
    // tuned apart without splitting the call.
    Negative(BUFF_TYPE::CityCurse, 3).From(SPELL_MAGIC::CityCurse)
        .Changes({DefendMelee, DefendRange, RateGold, RateHammer, RateKnowledge}, Growing(-30));
}
// clang-format on
