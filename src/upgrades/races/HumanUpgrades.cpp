/*
 * Loads the upgrade options of nine human units and the numbers behind their spell upgrades. Each
 * tree offers three bonus options and then three tiers of three entries. An entry is either an
 * UPGRADE_UNIT_SPE id, which modifies a spell and gets its value from a row in InitialDicHuman, or
 * a whole spell named through SPELL_ACTIVE, SPELL_PASSIVE or SPELL_ATTRIBUTE, which has no row
 * here. The id is the one link between the two methods, and a tree entry whose row was forgotten
 * would still compile.
 */
#include "upgrades/races/UpgradeRows.h"

using enum DAMAGE_NUMBER_FACTOR_CHANCE;
using enum GAME_ATTRIBUTE;
using enum SPELL_NUMBER_FACTOR_CHANGE;
using enum UPGRADE_UNIT_SPE;
using DAMAGE_NUMBER_SPELL_KIND::DamageConstant;
using DAMAGE_NUMBER_SPELL_KIND::DamageRate;
using DAMAGE_NUMBER_SPELL_KIND::DamageTurn;
using DAMAGE_NUMBER_SPELL_KIND::HealConstant;
using DAMAGE_NUMBER_SPELL_KIND::MoraleConstant;

// clang-format off
void ConfigUpgradeUnitHammer::InitialDicUpgradeHuman() {
    // Bonus amounts are signed, and several options are trades rather than plain gains. The first
    // Warrior option lowers Price and Population by 1 and pays for it with 1 Attack, while the
    // third leaves the price alone and puts 3 into DefendRange.
    AddTree("Warrior",
        {Bonuses({{Price, -1}, {Population, -1}, {Attack, -1}}),
         Bonuses({{Attack, 1}, {DefendMelee, 1}, {DefendRange, 1}}),
         Bonuses({{DefendRange, 3}, {RateResistPhysic, 1}, {RateResistSeige, 1}})},
        {Warrior_ShieldBash_CoolDown, Warrior_Formation_Reg, Warrior_Formation_Upgrade},
        {Warrior_ShieldBash_Damage, Warrior_ShieldBash_Move, SPELL_PASSIVE::CounterShieldBash},
        {SPELL_ACTIVE::ShieldUp, Warrior_ShieldBash_Morale, SPELL_ACTIVE::Reorganize});

    // Attributes whose names start with Bool are flags and are given the amount 1 wherever they
    // occur, as with BoolFlyVision next to Vision 3 here. The third option buys one more
    // AttackRangeMax with one point of each defence.
    AddTree("Archer",
        {Bonuses({{Attack, 1}, {RateResistIgnore, 1}}),
         Bonuses({{MovePoint, 1}, {Vision, 3}, {BoolFlyVision, 1}}),
         Bonuses({{AttackRangeMax, 1}, {DefendMelee, -1}, {DefendRange, -1}})},
        {Archer_LookOut_Damage, Archer_LookOut_Vision, Archer_AimShoot_CoolDown},
        {Archer_AimShoot_Defend, Archer_AimShoot_Damage, SPELL_PASSIVE::ArcherPrideShooter},
        {Archer_AimShoot_Morale, Archer_AimShoot_Crit, SPELL_ACTIVE::KillShoot});

    AddTree("Barbarian",
        {Bonuses({{Attack, 1}, {RateCrit, 1}, {RateCritDamage, 1}}),
         Bonuses({{MovePoint, 1}, {Health, 1}, {Regenaration, 1}}),
         Bonuses({{Attack, -1}, {Health, 1}, {DefendMelee, 1}, {DefendRange, 1}, {RateResistPhysic, 1},
                  {RateResistMagic, 1}, {RateResistSeige, 1}})},
        {Barbarian_NatureSon_Hill, Barbarian_NatureSon_Forest, Barbarian_Swipe_CoolDown},
        {Barbarian_Swipe_Defend, Barbarian_Swipe_Damage, Barbarian_Swipe_Health},
        {SPELL_PASSIVE::BarbarianSpeTileMove, Barbarian_Swipe_Morale, Barbarian_Swipe_Crit});

    // Tier 3 consists of whole active spells, so it needs no rows below. The ids in the first two
    // tiers belong to two different spells, the active Assassinate and the passive
    // AssassinateKill, which is why their rows name different owners.
    AddTree("Assassin",
        {Bonuses({{Price, -1}, {Population, -1}, {DefendMelee, -1}, {DefendRange, -1}}),
         Bonuses({{DefendMelee, 1}, {DefendRange, 1}, {Vision, 2}, {BoolFlyVision, 1}}),
         Bonuses({{Attack, 1}, {RateCrit, 1}, {RateCritDamage, 1}})},
        {Assassin_Assassinate_Move, Assassin_Assassinate_Reg, Assassin_Assassinate_Damage},
        {Assassin_AssassinateKill_Move, Assassin_AssassinateKill_Defend, SPELL_PASSIVE::ReduceAssassinate},
        {SPELL_ACTIVE::SneakAttack, SPELL_ACTIVE::Subvert, SPELL_ACTIVE::Coerce});

    AddTree("Paladin",
        {Bonuses({{Heal, 3}}),
         Bonuses({{CoolDownReduce, 1}, {MovePoint, 1}}),
         Bonuses({{DefendMelee, 1}, {DefendRange, 1}, {RateResistPhysic, 1}, {RateResistMagic, 1},
                  {RateResistSeige, 1}})},
        {SPELL_PASSIVE::HealWithReg, Paladin_Justice_CoolDown, SPELL_ACTIVE::BlessMove},
        {SPELL_PASSIVE::HealWithMorale, SPELL_PASSIVE::HealWithSelf, Paladin_Justice_Damage},
        {SPELL_ACTIVE::BlessKing, SPELL_ACTIVE::HolyHeal, Paladin_Justice_Stun});

    // The first entry of tier 2 shows that Bonuses is not limited to the opening list. With a
    // second argument it joins an attribute change and a spell in one choice, so picking it covers
    // both BoolRangeCounter and CounterFireBomb; splitting it in two would make four choices in a
    // tier of three.
    AddTree("Balloon",
        {Bonuses({{Attack, -1}, {Vision, 2}, {MovePoint, 1}}),
         Bonuses({{MovePoint, 2}, {BoolAttackMove, 1}}),
         Bonuses({{MovePoint, -2}, {Health, 3}, {DefendMelee, 3}, {DefendRange, 3}})},
        {Balloon_FireBomb_Damage, Balloon_FireBomb_Silence, Balloon_FlareBomb_Range},
        {Bonuses({{BoolRangeCounter, 1}}, SPELL_PASSIVE::CounterFireBomb),
         Balloon_FireBomb_CoolDown,
         Balloon_FlareBomb_CoolDown},
        {Balloon_FireBomb_Double, SPELL_PASSIVE::BalloonStayVision, SPELL_ACTIVE::DeadFireBomb});

    // Cannon has no entries in InitialDicHuman because its nine tier choices are whole spells and
    // none of them is an UPGRADE_UNIT_SPE id.
    AddTree("Cannon",
        {Bonuses({{Attack, 1}, {RateCrit, 1}, {AttackRangeMin, -1}}),
         Bonuses({{MovePoint, 2}}),
         Bonuses({{Price, -2}, {Population, -2}, {Attack, -2}})},
        {SPELL_PASSIVE::CannonPrideCrit, SPELL_ATTRIBUTE::CannonWheel, SPELL_PASSIVE::CannonAttackPlain},
        {SPELL_ATTRIBUTE::CannonCity, SPELL_ATTRIBUTE::CannonHill, SPELL_ATTRIBUTE::CannonAttackCity},
        {SPELL_ATTRIBUTE::AttackMove, SPELL_PASSIVE::CannonNoBattleCrit, SPELL_PASSIVE::CannonStayDamage});

    // The second and third options pull in opposite directions: one adds AttackRangeMax and
    // AttackTime for 3 Attack, the other gives up a point of AttackRangeMax for defences, Health
    // and resistances.
    AddTree("Mage",
        {Bonuses({{Attack, 1}, {RateCrit, 1}, {RateCritDamage, 1}}),
         Bonuses({{AttackTime, 1}, {AttackRangeMax, 1}, {Attack, -3}}),
         Bonuses({{AttackRangeMax, -1}, {DefendMelee, 3}, {DefendRange, 1}, {Health, 2}, {RateResistPhysic, 1},
                  {RateResistMagic, 1}, {RateResistSeige, 1}})},
        {Mage_MagicShield_Upgrade, SPELL_PASSIVE::MageFreezeDamage, Mage_Freeze_Silence},
        {Mage_Freeze_Morale, SPELL_PASSIVE::MageFreezeCrit, SPELL_PASSIVE::MageFreezeShield},
        {SPELL_ACTIVE::MagicControl, SPELL_ACTIVE::FreezeBreak, Mage_Freeze_CoolDown});

    // The first entry of each tier changes Charge and the second changes Hamstring, so the order
    // inside a tier groups the choices by spell. The third entries are passives of their own.
    AddTree("Knight",
        {Bonuses({{Attack, 3}, {DefendMelee, 1}, {DefendRange, 1}, {MovePoint, -1}}),
         Bonuses({{MovePoint, 1}, {Regenaration, 2}}),
         Bonuses({{Price, -2}, {Population, -2}, {Attack, -2}, {DefendMelee, -1}, {DefendRange, -1}, {MovePoint, 1},
                  {Vision, 3}, {BoolFlyVision, 1}})},
        {Knight_Charge_CoolDown, Knight_Hamstring_CoolDown, SPELL_PASSIVE::KnightResist},
        {Knight_Charge_Stun, Knight_Hamstring_Damage, SPELL_PASSIVE::KnightAttackAndRun},
        {Knight_Charge_Damage, Knight_Hamstring_Morale, SPELL_PASSIVE::KnightAttackInjury});
}

void ConfigUpgradeUnitSpe::InitialDicHuman() {
    // Balanced has a short form that takes an attribute, a setting such as Around or Tile, and a
    // tier. Both Formation upgrades sit in tier 1 of the Warrior tree, so both pass 1.
    Growing(Warrior_Formation_Reg, SPELL_PASSIVE::Formation, Balanced(Regenaration, Around, 1));
    Growing(Warrior_Formation_Upgrade, SPELL_PASSIVE::Formation, Balanced(RateDamageGet, Around, 1));
    Fixed(Warrior_ShieldBash_CoolDown, SPELL_ACTIVE::ShieldBash, 1);
    // The long form of Balanced takes a kind of spell effect, a target setting, a chance, the tier
    // and the spell itself. ShieldBash damage is a tier 2 choice and passes 2, while its morale
    // upgrade is in tier 3 and passes 3. Keep the number in step if an entry changes tier.
    Growing(Warrior_ShieldBash_Damage, SPELL_ACTIVE::ShieldBash,
        Balanced(DamageRate, SingleCdr, Certain, 2, SPELL_ACTIVE::ShieldBash));
    Fixed(Warrior_ShieldBash_Move, SPELL_ACTIVE::ShieldBash, 3);
    Fixed(Warrior_ShieldBash_Morale, SPELL_ACTIVE::ShieldBash,
        Balanced(MoraleConstant, SingleCdr, Certain, 3, SPELL_ACTIVE::ShieldBash));

    Growing(Archer_LookOut_Damage, SPELL_ATTRIBUTE::LookOut, Balanced(RateDamageSend, Tile, 1));
    Fixed(Archer_LookOut_Vision, SPELL_ATTRIBUTE::LookOut, 1);
    Fixed(Archer_AimShoot_CoolDown, SPELL_ACTIVE::AimShoot, 1);
    // A single number is stored, worked out from DefendMelee. The row gives no separate figure for
    // DefendRange.
    Fixed(Archer_AimShoot_Defend, SPELL_ACTIVE::AimShoot, Balanced(DefendMelee, AtkRed, 2));
    Growing(Archer_AimShoot_Damage, SPELL_ACTIVE::AimShoot,
        Balanced(DamageRate, SingleCdr, Certain, 2, SPELL_ACTIVE::AimShoot));
    Fixed(Archer_AimShoot_Morale, SPELL_ACTIVE::AimShoot,
        Balanced(MoraleConstant, SingleCdr, Certain, 3, SPELL_ACTIVE::AimShoot));
    // RateCrit has to be qualified here. The plain name already comes in through the using enum
    // lines and is the attribute used in the bonus lists, whereas this call needs the spell effect
    // of the same name. For that reason DAMAGE_NUMBER_SPELL_KIND is imported name by name at the
    // top instead of as a whole.
    Growing(Archer_AimShoot_Crit, SPELL_ACTIVE::AimShoot,
        Balanced(DAMAGE_NUMBER_SPELL_KIND::RateCrit, SingleCdr, Certain, 3, SPELL_ACTIVE::AimShoot));

    // Forest and Hill each get two thirds of the value that Archer_LookOut_Damage takes whole from
    // the same Balanced call, so the pair together is worth four thirds of it. The multiplication
    // has to come first: a balanced value of 30 gives 60 and then 20, but writing * (2 / 3) would
    // multiply by the integer 0.
    Growing(Barbarian_NatureSon_Forest, SPELL_ATTRIBUTE::NatureSon, Balanced(RateDamageSend, Tile, 1) * 2 / 3);
    Growing(Barbarian_NatureSon_Hill, SPELL_ATTRIBUTE::NatureSon, Balanced(RateDamageSend, Tile, 1) * 2 / 3);
    Fixed(Barbarian_Swipe_CoolDown, SPELL_ACTIVE::Swipe, 1);
    Fixed(Barbarian_Swipe_Defend, SPELL_ACTIVE::Swipe, Balanced(DefendMelee, AtkRedAoe, 2));
    Growing(Barbarian_Swipe_Damage, SPELL_ACTIVE::Swipe, Balanced(DamageRate, AoeCdr, Certain, 2, SPELL_ACTIVE::Swipe));
    Growing(Barbarian_Swipe_Health, SPELL_ACTIVE::Swipe,
        Balanced(HealConstant, AoeCdr, Certain, 2, SPELL_ACTIVE::Swipe));
    Fixed(Barbarian_Swipe_Morale, SPELL_ACTIVE::Swipe,
        Balanced(MoraleConstant, AoeCdr, Certain, 3, SPELL_ACTIVE::Swipe));
    // This upgrade stores two values, 40 and then a balanced critical rate worked out with Low
    // chance, unlike the Certain used by the other Swipe rows. They carry no names, so their order
    // is all that tells them apart.
    Growing(Barbarian_Swipe_Crit, SPELL_ACTIVE::Swipe,
        {40, Balanced(DAMAGE_NUMBER_SPELL_KIND::RateCrit, AoeCdr, Low, 3, SPELL_ACTIVE::Swipe)});

    Fixed(Assassin_Assassinate_Move, SPELL_ACTIVE::Assassinate, 1);
    // Certain fills the setting slot of the short form here, where the Formation rows pass Around.
    // The damage row that follows uses Single instead of the SingleCdr seen in most rows of this
    // method.
    Growing(Assassin_Assassinate_Reg, SPELL_ACTIVE::Assassinate, Balanced(Regenaration, Certain, 1));
    Growing(Assassin_Assassinate_Damage, SPELL_ACTIVE::Assassinate,
        Balanced(DamageRate, Single, Certain, 1, SPELL_ACTIVE::Assassinate));
    Fixed(Assassin_AssassinateKill_Move, SPELL_PASSIVE::AssassinateKill, 2);
    Fixed(Assassin_AssassinateKill_Defend, SPELL_PASSIVE::AssassinateKill, Balanced(DefendMelee, High, 2));

    Fixed(Paladin_Justice_CoolDown, SPELL_ACTIVE::JusticeHammer, 1);
    Growing(Paladin_Justice_Damage, SPELL_ACTIVE::JusticeHammer,
        Balanced(DamageConstant, SingleCdr, Certain, 2, SPELL_ACTIVE::JusticeHammer));
    Fixed(Paladin_Justice_Stun, SPELL_ACTIVE::JusticeHammer, 1);

    Growing(Balloon_FireBomb_Damage, SPELL_ACTIVE::FireBomb,
        Balanced(DamageTurn, SingleCdr, Certain, 1, SPELL_ACTIVE::FireBomb));
    Fixed(Balloon_FireBomb_CoolDown, SPELL_ACTIVE::FireBomb, 1);
    // Switch takes no value: the row just ties the id to its spell, which suits an effect that is
    // either there or not.
    Switch(Balloon_FireBomb_Silence, SPELL_ACTIVE::FireBomb);
    Fixed(Balloon_FireBomb_Double, SPELL_ACTIVE::FireBomb, 1);
    Fixed(Balloon_FlareBomb_Range, SPELL_ACTIVE::FlareBomb, 2);
    Fixed(Balloon_FlareBomb_CoolDown, SPELL_ACTIVE::FlareBomb, 1);

    // Growing also accepts a number written by hand. This 10 does not come from Balanced and will
    // not move when the balancing is retuned.
    Growing(Mage_MagicShield_Upgrade, SPELL_PASSIVE::MagicShield, 10);
    Switch(Mage_Freeze_Silence, SPELL_ACTIVE::Freeze);
    Fixed(Mage_Freeze_Morale, SPELL_ACTIVE::Freeze, Balanced(MoraleConstant, Single, Mid, 2, SPELL_ACTIVE::Freeze));
    Fixed(Mage_Freeze_CoolDown, SPELL_ACTIVE::Freeze, 1);

    Fixed(Knight_Charge_CoolDown, SPELL_ACTIVE::Charge, 1);
    // The result is cut to a third after balancing for tier 3 and High chance, so a balanced value
    // of 60 would be stored as 20. Hamstring's rows use Certain and keep the full result, so the
    // two spells cannot be compared by their tier numbers alone.
    Growing(Knight_Charge_Damage, SPELL_ACTIVE::Charge,
        Balanced(DamageRate, SingleCdr, High, 3, SPELL_ACTIVE::Charge) / 3);
    Switch(Knight_Charge_Stun, SPELL_ACTIVE::Charge);
    Fixed(Knight_Hamstring_CoolDown, SPELL_ACTIVE::Hamstring, 1);
    Growing(Knight_Hamstring_Damage, SPELL_ACTIVE::Hamstring,
        Balanced(DamageTurn, SingleCdr, Certain, 2, SPELL_ACTIVE::Hamstring));
    Fixed(Knight_Hamstring_Morale, SPELL_ACTIVE::Hamstring,
        Balanced(MoraleConstant, SingleCdr, Certain, 3, SPELL_ACTIVE::Hamstring));
}
// clang-format on
