// The passives of the Dwarves and their buildings.

#include "spells/ManagerSpellPassive.h"
#include "spells/SpellFamilies.h"
#include "spells/passive/Shapes.h"

namespace passive {
namespace {

using enum GAME_ATTRIBUTE;
using enum UPGRADE_UNIT_SPE;

// ---- Toughness: below number 0 percent of its health, the carrier starts its turn cured ----

struct DwarfTough final : BaseSpellPassive {
    DwarfTough() : BaseSpellPassive(SPELL_PASSIVE::DwarfTough, {50}) {}

    ActionAttempt OnTriggerAttemptTurnStart(int level, const Params& params) const override {
        const BaseUnit& dwarf = params.Producer;
        // The upgrade's value replaces number 0 as the limit and is not added to it.
        const int limit = dwarf.CheckUpgradeSpe(Dwarf_DwarfTough_Up) ? Speciality(dwarf, Dwarf_DwarfTough_Up, level)
                                                                     : GetNumber(0, 0);
        // The comparison is strict: with a limit of 50, a dwarf at 49 percent is cured and one at
        // exactly 50 is not. The empty attempt means that nothing happens.
        return dwarf.GetCurrentHealthPercent() < limit ? CleanseHarm(dwarf) : ActionAttempt{};
    }
};

// The same cure with a fixed limit of 75 percent, which no upgrade changes.
struct DwarfToughHero final : BaseSpellPassive {
    DwarfToughHero() : BaseSpellPassive(SPELL_PASSIVE::DwarfToughHero, {75}) {}

    ActionAttempt OnTriggerAttemptTurnStart(int, const Params& params) const override {
        return params.Producer.GetCurrentHealthPercent() < GetNumber(0, 0) ? CleanseHarm(params.Producer)
                                                                           : ActionAttempt{};
    }
};

// ---- Masteries: for each item that only heroes and dwarves can wear ----

int CountFineItems(const BaseUnit& unit, EQUIP_POSITION position) {
    // An item counts once when it is above the highest level for ordinary units, however far above
    // it lies. One exactly at that level does not count, and without fine items the masteries
    // below add 0.
    const auto isFine = [](int level) { return level > ConfigItem::ITEM_UNIT_MAX_LEVEL; };
    return static_cast<int>(std::ranges::count_if(GetItemLevels(unit, position), isFine));
}

struct WeaponMaster final : AttributeTerm {
    WeaponMaster() : AttributeTerm(SPELL_PASSIVE::WeaponMaster, Attack, {15}) {}

    int GetTerm(int level, const BaseUnit& unit) const override {
        // With number 0 at 15, two fine weapons give 30 and one gives 15.
        return GetNumber(0, level) * CountFineItems(unit, EQUIP_POSITION::Weapon);
    }
};

struct ArmorMaster final : BaseSpellPassive {
    // AttributeTerm takes a single attribute, so a passive that raises two lists them in
    // m_Attributes and overrides the trigger itself.
    ArmorMaster() : BaseSpellPassive(SPELL_PASSIVE::ArmorMaster, {15}) { m_Attributes = {DefendMelee, DefendRange}; }

    // The attribute is left unnamed because both defences get the same amount.
    Fix OnTriggerGetAttribute(int level, const BaseUnit& unit, GAME_ATTRIBUTE) const override {
        return GetNumber(0, level) * CountFineItems(unit, EQUIP_POSITION::Armor);
    }
};

struct SpecialMaster final : BaseSpellPassive {
    // Health is answered through OnTriggerGetAttributeSpe, as in DwarfMagicSpecial, and not
    // through the trigger that the defences use.
    SpecialMaster() : BaseSpellPassive(SPELL_PASSIVE::SpecialMaster, {60}) { m_Attributes = {Health}; }

    Fix OnTriggerGetAttributeSpe(int level, const BaseUnit& unit, GAME_ATTRIBUTE) const override {
        return GetNumber(0, level) * CountFineItems(unit, EQUIP_POSITION::Spe);
    }
};

// ---- Runes: for each level of the better item ----

struct DwarfMagicWeapon final : AttributeTerm {
    DwarfMagicWeapon() : AttributeTerm(SPELL_PASSIVE::DwarfMagicWeapon, Attack, {8}) {}

    int GetTerm(int level, const BaseUnit& unit) const override {
        // Multiplies by the level itself, where the masteries count items. Levels at or below the
        // bar of CountFineItems therefore pay as well: with number 0 at 8, a weapon of level 4
        // gives 32.
        return GetNumber(0, level) * GetItemLevel(unit, EQUIP_POSITION::Weapon);
    }
};

struct DwarfMagicArmor final : BaseSpellPassive {
    DwarfMagicArmor() : BaseSpellPassive(SPELL_PASSIVE::DwarfMagicArmor, {5}) {
        m_Attributes = {DefendMelee, DefendRange};
    }

    Fix OnTriggerGetAttribute(int level, const BaseUnit& unit, GAME_ATTRIBUTE) const override {
        return GetNumber(0, level) * GetItemLevel(unit, EQUIP_POSITION::Armor);
    }
};

// The two numbers are split between two triggers: number 0 is for Health and number 1 for
// Regenaration. An item of level 3 gives 30 and 15 with the numbers 10 and 5. Neither trigger
// looks at the attribute it is asked for, so an attribute added to the list would get one of these
// amounts without further notice.
struct DwarfMagicSpecial final : BaseSpellPassive {
    DwarfMagicSpecial() : BaseSpellPassive(SPELL_PASSIVE::DwarfMagicSpecial, {10, 5}) {
        m_Attributes = {Health, Regenaration};
    }

    Fix OnTriggerGetAttributeSpe(int level, const BaseUnit& unit, GAME_ATTRIBUTE) const override {
        return GetNumber(0, level) * GetItemLevel(unit, EQUIP_POSITION::Spe);
    }
    Fix OnTriggerGetAttribute(int level, const BaseUnit& unit, GAME_ATTRIBUTE) const override {
        return GetNumber(1, level) * GetItemLevel(unit, EQUIP_POSITION::Spe);
    }
};

// ---- Soldiers ----

// Behind its raised shield: number 0 of defence, number 1 of regeneration, number 2 percent less damage for each raised
// shield beside it, and no counter-attack.
struct ShieldWall final : BaseSpellPassive {
    ShieldWall() : BaseSpellPassive(SPELL_PASSIVE::ShieldWall, {20, 25, 10}) {
        // Each attribute that the switch below answers has to be listed here. The two defences
        // have no case of their own and fall to the default.
        m_Attributes = {DefendMelee, DefendRange, Regenaration, RateResistMelee, RateResistRange};
    }

    // The one test for a raised shield. The counter-attack, the damage and the attributes all go
    // through it, so they switch on and off together.
    static bool IsShielded(const BaseUnit& unit) { return unit.CheckBuff(BUFF_TYPE::DwarfShield); }

    bool OnTriggerCanCounter(const BaseUnit& unit) const override { return !IsShielded(unit); }

    Fix OnTriggerDamageFixRateConsumer(int level, const ActionAttemptHealth& attempt) const override {
        const BaseUnit& unit = *attempt.Consumer->AsUnit();
        if (!IsShielded(unit)) return {};
        // The cells at distance 1 are looked at. A cell without a unit gives null, which is tested
        // before the unit is used. The team is compared and not the player, so the shields of
        // allies count too.
        const int shields = CountAround(unit.GetRowCol(), 1, [&](RowCol cell) {
            const BaseUnit* other = MapGame::Current().GetUnitInRowCol(cell);
            return other && other->Team() == unit.Team() && IsShielded(*other);
        });
        // Negative, as it lowers the damage taken: with number 2 at 10, two raised shields beside
        // it give -20, and none give 0.
        return -GetNumber(2, level) * shields;
    }

    Fix OnTriggerGetAttribute(int level, const BaseUnit& unit, GAME_ATTRIBUTE attribute) const override {
        if (!IsShielded(unit)) return {};
        // Regeneration has a base amount to which the upgrade adds. The two resistances come from
        // their upgrades alone. An attribute that is listed in the constructor but has no case
        // here would get number 0, like the defences.
        switch (attribute) {
            case Regenaration: return GetNumber(1, level) + Speciality(unit, DwarfShieldMan_ShieldWall_Reg, level);
            case RateResistMelee: return Speciality(unit, DwarfShieldMan_ShieldWall_Melee, level);
            case RateResistRange: return Speciality(unit, DwarfShieldMan_ShieldWall_Range, level);
            default: return GetNumber(0, level);
        }
    }
};

struct SniperStand final : TurnEndBuff {
    // The condition is checked at the end of the turn, so a sniper that has moved gets no buff for
    // that turn.
    SniperStand() : TurnEndBuff(SPELL_PASSIVE::SniperStand, BUFF_TYPE::SniperStand, HasNotMoved) {}
};

// ---- Heroes ----

struct GeneralPower final : SweepBuff {
    GeneralPower() : SweepBuff(SPELL_PASSIVE::GeneralPower, BUFF_TYPE::GeneralPower, InOwnTurn, WHOM::RankAndFile) {
        // SweepBuff is given no numbers for the buff, so number 0 is free to be the damage bonus
        // used below.
        m_Number = {Scaled(75)};
    }

    Fix OnTriggerDamageFixRateProducer(int level, const ActionAttemptHealth& attempt) const override {
        // UnitOf gives null for a target that is not a unit. Such a target gets no bonus, and the
        // test must come before IsRankAndFile, which needs a unit.
        const BaseUnit* target = UnitOf(attempt.Consumer);
        return target && IsRankAndFile(*target) ? GetNumber(0, level) : 0;
    }
};

// Attacks charge the griffin up, but not during its flurry, whose many blows are light ones.
struct GriffinHit final : AttackBuff {
    GriffinHit() : AttackBuff(SPELL_PASSIVE::GriffinHit, BUFF_TYPE::GriffinHit, IsCalm) {}

    static constexpr int FLURRY_PERCENT = -70;

    // Holds the charging back while the GriffinAttack buff is on, so the blows of a flurry do not
    // build up the next charge.
    static bool IsCalm(const Params& params) { return !params.Producer.CheckBuff(BUFF_TYPE::GriffinAttack); }

    Fix OnTriggerDamageFixRateProducer(int, const ActionAttemptHealth& attempt) const override {
        // Taken alone, -70 leaves 30 of 100 damage. The test for its own turn keeps
        // counter-attacks in the turns of others at full strength, even if the flurry buff is
        // still there.
        return IsOwnTurn(*attempt.Producer) && attempt.Producer->CheckBuff(BUFF_TYPE::GriffinAttack) ? FLURRY_PERCENT
                                                                                                     : 0;
    }
};

struct BishopPower final : BaseSpellPassive {
    BishopPower() : BaseSpellPassive(SPELL_PASSIVE::BishopPower, {2, 5}) {}

    Fix OnTriggerHealFixRateProducer(int level, const ActionAttemptHealth& attempt) const override {
        // Number 0 is the radius and number 1 the percent for each friend within it: with 2 and 5,
        // three friends within two cells add 15 percent to the healing.
        return GetNumber(1, level) * CountFriendsAround(*attempt.Producer->AsUnit(), GetNumber(0, level));
    }
};

struct CannonMoveAttack final : DealsMore {
    CannonMoveAttack() : DealsMore(SPELL_PASSIVE::CannonMoveAttack, Scaled(10), OfProducer(CountRunUp)) {
        m_Number.push_back(Scaled(30));
    }

    static constexpr int STEPS_MAX = 10;

    // This passive and CannonStayAttack share the OpenFort buff as their switch: this one pays
    // while it is off, the other while it is on, so one attack never draws on both. Twelve steps
    // count as ten.
    static int CountRunUp(const BaseUnit& unit) {
        return unit.CheckBuff(BUFF_TYPE::OpenFort) ? 0 : std::min(GetStepsTaken(unit), STEPS_MAX);
    }
};

struct CannonStayAttack final : DealsMore {
    CannonStayAttack() : DealsMore(SPELL_PASSIVE::CannonStayAttack, Scaled(7), GetFortRange) {}

    // With the fort open, the distance to the target is the count: a target three cells away gives
    // three times number 0. Unlike the run-up, it has no cap here.
    static int GetFortRange(const ActionAttemptHealth& attempt) {
        return attempt.Producer->CheckBuff(BUFF_TYPE::OpenFort) ? GetDistance(attempt) : 0;
    }
};

// ---- Buildings. ConfigPrice reads the numbers of the first three: upkeep in mana, and the two incomes. ----

struct DwarfBuilding final : BaseSpellPassive {
    // This building and the next two override no trigger and serve as carriers of their number.
    // Changing it here therefore changes what is reckoned from it elsewhere.
    DwarfBuilding() : BaseSpellPassive(SPELL_PASSIVE::DwarfBuilding, {2}) {}
};

struct DwarfGold final : BaseSpellPassive {
    DwarfGold() : BaseSpellPassive(SPELL_PASSIVE::DwarfGold, {10}) {}
};

struct DwarfHammer final : BaseSpellPassive {
    DwarfHammer() : BaseSpellPassive(SPELL_PASSIVE::DwarfHammer, {10}) {}
};

struct DwarfMortar final : BaseSpellPassive {
    DwarfMortar() : BaseSpellPassive(SPELL_PASSIVE::DwarfMortar) {}

    // Takes the cells of the ring around the aim and keeps the targets that fit the unit and the
    // target type. The active spell is ignored, so the ring applies whichever one is used.
    ObjectList OnTriggerGetAllTargets(SPELL_ACTIVE, const BaseUnit& unit, RowCol aim,
                                      SPELL_TARGET_TYPE type) const override {
        return TargetsOn(Ring(aim), unit, type);
    }
};

}  // namespace

void RegisterDwarf(ManagerSpellPassive& registry) {
    registry.Add<DwarfTough, DwarfToughHero, WeaponMaster, ArmorMaster, SpecialMaster, DwarfMagicWeapon,
                 DwarfMagicArmor, DwarfMagicSpecial, ShieldWall, SniperStand, GeneralPower, GriffinHit, BishopPower,
                 CannonMoveAttack, CannonStayAttack, DwarfBuilding, DwarfGold, DwarfHammer, DwarfMortar>();
}

}  // namespace passive
