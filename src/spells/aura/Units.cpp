// The auras that units have by their kind or by an upgrade.

#include "objects/BaseUnit.h"
#include "spells/ManagerSpellAura.h"
#include "spells/SpellFamilies.h"
#include "spells/aura/Shapes.h"

namespace aura {
namespace {

using enum GAME_ATTRIBUTE;
using enum SIDE;

// Turns a passive into a plain function that takes only the unit, which is the form m_Only needs.
// Each passive used as the argument makes a function of its own.
template <SPELL_PASSIVE Passive>
bool Has(const BaseUnit& unit) {
    return unit.CheckSpell(Passive);
}

// ---- Common ----

struct Taunt final : UnitAura {
    // The only number is the range, 1 here and 2 in TauntRange. There are no attribute changes, so
    // the aura acts through its effect alone.
    Taunt() : UnitAura(SPELL_AURA::Taunt, Enemies, {1}) { m_Info.ListEffect = {BUFF_EFFECT::Taunt}; }
};

struct TauntRange final : UnitAura {
    TauntRange() : UnitAura(SPELL_AURA::TauntRange, Enemies, {2}) { m_Info.ListEffect = {BUFF_EFFECT::Taunt}; }
};

// ---- Neutral creatures and heroes ----

struct AuraAntiAttack final : UnitAura {
    // The index in a change counts from the start of the list, where 0 is the range. The first
    // real amount of a unit's aura is therefore number 1.
    AuraAntiAttack() : UnitAura(SPELL_AURA::AuraAntiAttack, Enemies, {3, Scaled(30)}, {Lowers(RateDamageSend, 1)}) {}
};

struct AuraNoHeal final : UnitAura {
    // Grants gives no index, so the change is a plain +1 at every level and the list holds nothing
    // but the range.
    AuraNoHeal() : UnitAura(SPELL_AURA::AuraNoHeal, Enemies, {3}, {Grants(BoolNoHeal)}) {}
};

struct AuraDragonFear final : UnitAura {
    AuraDragonFear() : UnitAura(SPELL_AURA::AuraDragonFear, Enemies, {3, Scaled(100)}, {Lowers(RateCrit, 1)}) {}
};

// Carries those who cannot swim: shallow water costs them number 1, deep water number 2.
struct AuraWhaleMove final : UnitAura {
    AuraWhaleMove() : UnitAura(SPELL_AURA::AuraWhaleMove, Allies, {3, 1, 3}) {}

    // The numbers are read at level 0, so the aura's level plays no part: 1 for shallow water and
    // 3 for deep. Empty is returned for other unit kinds and other tiles, which leaves their cost
    // to be settled elsewhere.
    std::optional<float> GetMoveCostBase(const BaseUnit& unit, int, int, TILE_TYPE tile) const override {
        const UNIT_KIND kind = unit.Info().UnitKind;
        if (kind != UNIT_KIND::Land && kind != UNIT_KIND::Heavy) return {};
        if (tile == TILE_TYPE::WaterShallow) return GetNumber(1, 0);
        if (tile == TILE_TYPE::WaterDeep) return GetNumber(2, 0);
        return {};
    }
};

struct AuraFishQueen final : UnitAura {
    AuraFishQueen() : UnitAura(SPELL_AURA::AuraFishQueen, Enemies, {2, Scaled(25)}, {Lowers(DefendMelee, 1)}) {}
};

struct AuraHealGet final : UnitAura {
    AuraHealGet() : UnitAura(SPELL_AURA::AuraHealGet, Allies, {3, Scaled(40)}, {Raises(RateHealGet, 1)}) {}
};

// ---- Human ----

struct AuraLeader final : UnitAura {
    // Number 1 is used twice with opposite signs, so the gain in RateDamageSend and the cut in
    // RateDamageGet stay equal.
    AuraLeader()
        : UnitAura(SPELL_AURA::AuraLeader, Allies, {3, Scaled(15)},
                   {Raises(RateDamageSend, 1), Lowers(RateDamageGet, 1)}) {}
};

// ---- Undead ----

struct AuraSkeleton final : UnitAura {
    // Attack takes number 1 and RateCrit number 2. Swapping the numbers without the indexes would
    // swap the two bonuses.
    AuraSkeleton()
        : UnitAura(SPELL_AURA::AuraSkeleton, Allies, {3, Scaled(15), Scaled(30)},
                   {Raises(Attack, 1), Raises(RateCrit, 2)}) {
        m_Only = IsSkeleton;
    }

    // Compares the exact type name, so another kind of skeleton gets nothing until its name is
    // added here. It is static so that it can be stored in m_Only, which passes just the unit.
    static bool IsSkeleton(const BaseUnit& unit) {
        const std::string& type = unit.Info().UnitType;
        return type == "SkeletonWarrior" || type == "SkeletonArcher" || type == "Necromancer";
    }
};

struct AuraZombieSend final : UnitAura {
    // Forms a pair with AuraZombieGet, with the same range and amount. This one takes from the
    // enemies' RateDamageSend, while the other adds to their RateDamageGet.
    AuraZombieSend() : UnitAura(SPELL_AURA::AuraZombieSend, Enemies, {2, Scaled(10)}, {Lowers(RateDamageSend, 1)}) {}
};

struct AuraZombieGet final : UnitAura {
    AuraZombieGet() : UnitAura(SPELL_AURA::AuraZombieGet, Enemies, {2, Scaled(10)}, {Raises(RateDamageGet, 1)}) {}
};

// ---- Steam ----

struct AuraRepair final : UnitAura {
    AuraRepair() : UnitAura(SPELL_AURA::AuraRepair, Allies, {3, Scaled(20)}, {Raises(RateAdditionRepair, 1)}) {}
};

struct AuraRangeAttack final : UnitAura {
    // The two amounts are equal but have numbers of their own, so either can be changed alone, and
    // the description gets a word for each.
    AuraRangeAttack()
        : UnitAura(SPELL_AURA::AuraRangeAttack, Allies, {3, Scaled(10), Scaled(10)},
                   {Raises(RateCrit, 1), Raises(RateResistIgnore, 2)}) {
        m_Only = IsRanged;
    }
};

struct AuraRedPhysicSeige final : UnitAura {
    // Both resistances share number 1, so each drops by the same 10.
    AuraRedPhysicSeige()
        : UnitAura(SPELL_AURA::AuraRedPhysicSeige, Enemies, {2, 10},
                   {Lowers(RateResistPhysic, 1), Lowers(RateResistSeige, 1)}) {}
};

struct AuraWindRobot final : UnitAura {
    AuraWindRobot() : UnitAura(SPELL_AURA::AuraWindRobot, Enemies, {2, 1}) {}

    // Adds 1 to the move cost on any tile. Influence still limits the aura to enemies, since its
    // IsWorkOnUnit is final.
    std::optional<int> GetMoveCostChange(const BaseUnit&, int level, int, TILE_TYPE) const override {
        return GetNumber(1, level);
    }
};

struct AuraRadar final : UnitAura {
    // The three numbers are the range of 2, then +1 AttackRangeMax, then +20 RateDamageSend. The
    // range of 2 is the aura's own reach and has nothing to do with the attack range it raises.
    AuraRadar()
        : UnitAura(SPELL_AURA::AuraRadar, Allies, {2, 1, 20}, {Raises(AttackRangeMax, 1), Raises(RateDamageSend, 2)}) {
        m_Only = IsRanged;
    }
};

// ---- Wild ----

struct AuraReduceAttack final : UnitAura {
    AuraReduceAttack() : UnitAura(SPELL_AURA::AuraReduceAttack, Enemies, {1, Scaled(15)}, {Lowers(Attack, 1)}) {}
};

struct AuraHealTotem final : UnitAura {
    AuraHealTotem() : UnitAura(SPELL_AURA::AuraHealTotem, Allies, {3}) {
        m_Info.ListEffect = {BUFF_EFFECT::AncientPower};
        // The aura lends the effect only to allies that have the passive of the same name.
        // AuraAncientTotem follows the same pattern with WildAmbush and a range of 2.
        m_Only = Has<SPELL_PASSIVE::AncientPower>;
    }
};

struct AuraAncientTotem final : UnitAura {
    AuraAncientTotem() : UnitAura(SPELL_AURA::AuraAncientTotem, Allies, {2}) {
        m_Info.ListEffect = {BUFF_EFFECT::WildAmbush};
        m_Only = Has<SPELL_PASSIVE::WildAmbush>;
    }
};

// ---- Dwarf ----

struct AuraDwarfBuildingReg final : UnitAura {
    // Despite the Reg in its name, it changes no regeneration: it takes 10 off RateDamageGet for
    // allies with the DwarfBuilding passive.
    AuraDwarfBuildingReg() : UnitAura(SPELL_AURA::AuraDwarfBuildingReg, Allies, {3, 10}, {Lowers(RateDamageGet, 1)}) {
        m_Only = Has<SPELL_PASSIVE::DwarfBuilding>;
    }
};

struct AuraDwarfBishop final : UnitAura {
    // Number 1 is taken off RateDamageGet and number 2 is added to MoraleReg. The signs come from
    // Lowers and Raises, so both numbers are written positive.
    AuraDwarfBishop()
        : UnitAura(SPELL_AURA::AuraDwarfBishop, Allies, {4, Scaled(15), Scaled(25)},
                   {Lowers(RateDamageGet, 1), Raises(MoraleReg, 2)}) {}
};

struct AuraDwarfCamp final : UnitAura {
    AuraDwarfCamp()
        : UnitAura(SPELL_AURA::AuraDwarfCamp, Allies, {3, Scaled(50), Scaled(15)},
                   {Raises(Regenaration, 1), Raises(MoraleReg, 2)}) {}
};

struct AuraDwarfFlag final : UnitAura {
    AuraDwarfFlag() : UnitAura(SPELL_AURA::AuraDwarfFlag, Allies, {3, Scaled(30)}, {Raises(RateDamageSend, 1)}) {}
};

struct AuraDwarfWatchTower final : UnitAura {
    // Here the 3 is how far the tower's aura reaches and the 1 is what it adds to the attack range
    // of ranged allies.
    AuraDwarfWatchTower() : UnitAura(SPELL_AURA::AuraDwarfWatchTower, Allies, {3, 1}, {Raises(AttackRangeMax, 1)}) {
        m_Only = IsRanged;
    }
};

struct AuraDwarfFort final : UnitAura {
    // The cut in RateDamageGet is scaled, while CoolDownReduce is a plain 1.
    AuraDwarfFort()
        : UnitAura(SPELL_AURA::AuraDwarfFort, Allies, {3, Scaled(15), 1},
                   {Lowers(RateDamageGet, 1), Raises(CoolDownReduce, 2)}) {}
};

struct AuraDwarfGeneral final : UnitAura {
    AuraDwarfGeneral() : UnitAura(SPELL_AURA::AuraDwarfGeneral, Enemies, {3, Scaled(15)}, {Lowers(RateDamageSend, 1)}) {
        // The test comes on top of the side check, so only enemies that pass IsRankAndFile lose
        // RateDamageSend.
        m_Only = IsRankAndFile;
    }
};

}  // namespace

void RegisterUnits(ManagerSpellAura& registry) {
    // The list must name every struct of the unnamed namespace above, because nothing outside can
    // reach them. The helper Has is not an aura and stays out.
    registry
        .Add<Taunt, TauntRange, AuraAntiAttack, AuraNoHeal, AuraDragonFear, AuraWhaleMove, AuraFishQueen, AuraHealGet,
             AuraLeader, AuraSkeleton, AuraZombieSend, AuraZombieGet, AuraRepair, AuraRangeAttack, AuraRedPhysicSeige,
             AuraWindRobot, AuraRadar, AuraReduceAttack, AuraHealTotem, AuraAncientTotem, AuraDwarfBuildingReg,
             AuraDwarfBishop, AuraDwarfCamp, AuraDwarfFlag, AuraDwarfWatchTower, AuraDwarfFort, AuraDwarfGeneral>();
}

}  // namespace aura
