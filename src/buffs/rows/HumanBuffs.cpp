/*
 * Registers buffs that come mostly from active and passive skills, with a few SPELL_MAGIC ones at
 * the end. A row is one chain: Positive or Negative opens it with the buff type, its length and an
 * optional stack cap, From ties it to its source, and the later calls add marks, attribute
 * changes, damage or healing. An upgraded form of a skill is a buff type of its own with the same
 * source, so numbers shared by the forms are repeated by hand. Special supplies the part of a
 * number that depends on an upgrade.
 */
#include "buffs/rows/BuffRow.h"

// clang-format off
void ConfigBuff::InitialListHuman() {
    using enum BUFF_EFFECT;
    using enum DAMAGE_TYPE;
    using enum GAME_ATTRIBUTE;
    using enum UPGRADE_UNIT_SPE;

    // Special is read as a plain amount, so the minus sign in front of it is what turns the
    // upgrade into a slow.
    Negative(BUFF_TYPE::ShieldBashMove, 2).From(SPELL_ACTIVE::ShieldBash)
        .Changes(MovePoint, -Special(Warrior_ShieldBash_Move));
    Positive(BUFF_TYPE::ShieldUp, 1).From(SPELL_ACTIVE::ShieldUp).Changes(RateResistRange, Growing(70));
    Negative(BUFF_TYPE::AimShootDefend, 3).From(SPELL_ACTIVE::AimShoot)
        .Changes({DefendMelee, DefendRange}, -Special(Archer_AimShoot_Defend));
    Negative(BUFF_TYPE::SwipeDefend, 3).From(SPELL_ACTIVE::Swipe)
        .Changes({DefendMelee, DefendRange}, -Special(Barbarian_Swipe_Defend));
    // The single value 2 goes to both attributes, so changing the move bonus also changes what is
    // written to BoolAttackMove.
    Positive(BUFF_TYPE::BarbarianSpeTileMove, 1).From(SPELL_PASSIVE::BarbarianSpeTileMove)
        .Changes({MovePoint, BoolAttackMove}, 2);
    // This row and the next three are forms of one skill. They repeat the length of 2, the
    // Invisible mark and the base of 80, so a change to any of these has to be made in all four.
    Positive(BUFF_TYPE::Assassinate, 2).From(SPELL_ACTIVE::Assassinate).Marks({Invisible})
        .Changes(RateDamageSend, Growing(80));
    Positive(BUFF_TYPE::AssassinateMove, 2).From(SPELL_ACTIVE::Assassinate).Marks({Invisible})
        .Changes(RateDamageSend, Growing(80)).Changes(MovePoint, Special(Assassin_Assassinate_Move));
    Positive(BUFF_TYPE::AssassinateReg, 2).From(SPELL_ACTIVE::Assassinate).Marks({Invisible})
        .Changes(RateDamageSend, Growing(80)).Changes(Regenaration, Special(Assassin_Assassinate_Reg));
    // The upgrade is added to a bare 80, so an upgrade of 20 would give 100. Unlike the three rows
    // above, the sum doesn't pass through Growing.
    Positive(BUFF_TYPE::AssassinateDamage, 2).From(SPELL_ACTIVE::Assassinate).Marks({Invisible})
        .Changes(RateDamageSend, 80 + Special(Assassin_Assassinate_Damage));
    Positive(BUFF_TYPE::AssassinateKill, 1).From(SPELL_PASSIVE::AssassinateKill).Changes(MovePoint, 2);
    Positive(BUFF_TYPE::AssassinateKillMove, 1).From(SPELL_PASSIVE::AssassinateKill)
        .Changes(MovePoint, 2 + Special(Assassin_AssassinateKill_Move));
    // This form gives defence in place of movement: it lacks the 2 move points that the other two
    // AssassinateKill rows grant.
    Positive(BUFF_TYPE::AssassinateKillDefend, 1).From(SPELL_PASSIVE::AssassinateKill)
        .Changes({DefendMelee, DefendRange}, Special(Assassin_AssassinateKill_Defend));
    Negative(BUFF_TYPE::JusticeHammer, 1).From(SPELL_ACTIVE::JusticeHammer).Marks({Stun});
    // The upgraded form differs from the base row only in its length, 2 instead of 1.
    Negative(BUFF_TYPE::JusticeHammerUp, 2).From(SPELL_ACTIVE::JusticeHammer).Marks({Stun});
    Positive(BUFF_TYPE::BlessMove, 2).From(SPELL_ACTIVE::BlessMove).Changes(MovePoint, 2);
    Positive(BUFF_TYPE::BlessKing, 2).From(SPELL_ACTIVE::BlessKing).Changes({Attack, DefendMelee, DefendRange}, 15);
    Positive(BUFF_TYPE::HealWithReg, 3, 3).From(SPELL_PASSIVE::HealWithReg).Heals(Growing(10), Holy);
    Negative(BUFF_TYPE::FireBomb, 3, 4).From(SPELL_ACTIVE::FireBomb).Marks({Fire}).Deals(Growing(50), Seige);
    // The damage upgrade replaces Growing(50) with 50 plus the upgrade, while the silence form
    // below keeps Growing(50) and adds a mark.
    Negative(BUFF_TYPE::FireBombDmg, 3, 4).From(SPELL_ACTIVE::FireBomb).Marks({Fire})
        .Deals(50 + Special(Balloon_FireBomb_Damage), Seige);
    Negative(BUFF_TYPE::FireBombSil, 3, 4).From(SPELL_ACTIVE::FireBomb).Marks({SilenceActive, Fire})
        .Deals(Growing(50), Seige);
    // This row and the next are the only ones in this function that call TicksAtTurnEnd. With a
    // cap of 2, full stacks give 2 Vision.
    Positive(BUFF_TYPE::BalloonStayVision, 2, 2).From(SPELL_PASSIVE::BalloonStayVision).TicksAtTurnEnd()
        .Changes(Vision, 1);
    Positive(BUFF_TYPE::CannonStayDamage, 2, 3).From(SPELL_PASSIVE::CannonStayDamage).TicksAtTurnEnd()
        .Changes(RateDamageSend, 10);
    // Freeze names a buff type, a skill and a mark. Only the mark's enum is opened by a using enum
    // line, so the bare name is the mark and the other two must stay qualified. The slow is a
    // separate change, which lets rows with the same mark slow by different amounts.
    Negative(BUFF_TYPE::Freeze, 1).From(SPELL_ACTIVE::Freeze).Marks({Freeze}).Changes(MovePoint, -4);
    Negative(BUFF_TYPE::FreezeSil, 1).From(SPELL_ACTIVE::Freeze).Marks({Freeze, SilenceActive}).Changes(MovePoint, -4);
    Positive(BUFF_TYPE::MagicShield, 1).From(SPELL_PASSIVE::MagicShield)
        .Changes({RateResistPhysic, RateResistMagic, RateResistSeige}, Growing(15));
    Positive(BUFF_TYPE::MagicShieldUp, 1).From(SPELL_PASSIVE::MagicShield)
        .Changes({RateResistPhysic, RateResistMagic, RateResistSeige}, 15 + Special(Mage_MagicShield_Upgrade));
    // The penalty is written as a negative base inside Growing, whereas penalties from Special are
    // negated outside the call.
    Negative(BUFF_TYPE::MagicControl, 2).From(SPELL_ACTIVE::MagicControl)
        .Changes({RateResistPhysic, RateResistMagic, RateResistSeige}, Growing(-35));
    Negative(BUFF_TYPE::Hamstring, 3, 4).From(SPELL_ACTIVE::Hamstring).Marks({Bleed}).Changes(MovePoint, -4)
        .Deals(Growing(60), Physic);
    Negative(BUFF_TYPE::HamstringUp, 3, 4).From(SPELL_ACTIVE::Hamstring).Marks({Bleed}).Changes(MovePoint, -4)
        .Deals(60 + Special(Knight_Hamstring_Damage), Physic);
    Positive(BUFF_TYPE::KnightAttackAndRun, 1).From(SPELL_PASSIVE::KnightAttackAndRun).Changes(MovePoint, 2);
    Negative(BUFF_TYPE::ChargeStun, 1).From(SPELL_ACTIVE::Charge).Marks({Stun});
    Negative(BUFF_TYPE::IceZone, 1).From(SPELL_ACTIVE::IceZone).Marks({Freeze}).Changes(MovePoint, -4)
        .Changes(RateDamageGet, Growing(10));
    Positive(BUFF_TYPE::MagicMaster, 5, 4).From(SPELL_PASSIVE::MagicMaster).Changes(RateIncreaseSkill, Growing(15));
    Negative(BUFF_TYPE::Thump, 2).From(SPELL_ACTIVE::Thump).Marks({Stun}).Deals(Growing(60), Physic);
    Negative(BUFF_TYPE::MarkTarget, 2).From(SPELL_ACTIVE::MarkTarget).Changes(RateDamageGet, Growing(30));
    Positive(BUFF_TYPE::ArmyCharge, 1).From(SPELL_ACTIVE::ArmyCharge).Changes(MovePoint, 2)
        .Changes(RateDamageSend, Growing(15));
    // Growth is counted in stacks of 1 Health, with length and cap both at 999, and CantClean
    // marks the row as one that cleaning must not remove.
    Positive(BUFF_TYPE::KingGrowUp, 999, 999).From(SPELL_PASSIVE::KingGrowUp).CantClean().Changes(Health, 1);
    Negative(BUFF_TYPE::KingStun, 1).From(SPELL_ACTIVE::KingStun).Marks({Stun});
    Negative(BUFF_TYPE::KingStunUp, 2).From(SPELL_ACTIVE::KingStun).Marks({Stun});
    Positive(BUFF_TYPE::GivePower, 2).From(SPELL_MAGIC::GivePower).Changes({Attack, RateDamageSend}, Growing(25));
    Negative(BUFF_TYPE::Blizzard, 2).From(SPELL_MAGIC::Blizzard).Marks({Freeze}).Changes(MovePoint, -3);
    Positive(BUFF_TYPE::GodBless, 2).From(SPELL_MAGIC::GodBless).Changes(RateDamageGet, -50);
    // Only the length separates this from GodBless, so the -50 must be kept equal in both rows.
    Positive(BUFF_TYPE::GodBlessUp, 3).From(SPELL_MAGIC::GodBless).Changes(RateDamageGet, -50);
}
// clang-format on
