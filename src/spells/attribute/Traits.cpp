// The lasting properties of all races, creatures and hero points.

#include "game/MyGameManager.h"
#include "objects/BaseUnit.h"
#include "spells/ManagerSpellAttribute.h"
#include "spells/SpellFamilies.h"
#include "spells/framework/AttributeChange.h"
#include "spells/framework/SpellHelpers.h"

namespace attribute {
namespace {

using enum GAME_ATTRIBUTE;
using enum TILE_TYPE;
using enum UPGRADE_UNIT_SPE;
using MoveCosts = OrderedMap<TILE_TYPE, int>;
using TileBonuses = OrderedMap<TILE_TYPE, AttributeMap>;

// Each change names an attribute and reads its value from the spell's own numbers, so the indexes
// in a list refer to the numbers given beside it. For DragonClaw at unscaled values, Attack gets
// 20 from number 0 and RateCrit 15 from number 1. An empty list gives an empty map.
AttributeMap Evaluate(const AttributeChanges& changes, const BaseSpell& spell, int level) {
    AttributeMap values;
    for (const AttributeChange& change : changes) values.Set(change.Attribute, change.Of(spell, level));
    return values;
}

// Changes attributes wherever the unit is.
class Trait : public BaseSpellAttribute {
public:
    Trait(SPELL_ATTRIBUTE id, SpellNumbers numbers, AttributeChanges changes)
        : BaseSpellAttribute(id, std::move(numbers)), m_Changes(std::move(changes)) {}

    // The unit is ignored, so the values depend on the level alone. A property that has to look at
    // the unit's upgrades, like DwarfBlood, needs its own version of this method.
    AttributeMap GetAttritbuteChange(const BaseUnit&, int level) const override {
        return Evaluate(m_Changes, *this, level);
    }

private:
    AttributeChanges m_Changes;
};

// Changes attributes on some terrains, and may make them cheaper to enter.
class AtHome : public BaseSpellAttribute {
public:
    AtHome(SPELL_ATTRIBUTE id, std::vector<TILE_TYPE> tiles, SpellNumbers numbers, AttributeChanges changes)
        : BaseSpellAttribute(id, std::move(numbers)), m_Tiles(std::move(tiles)), m_Changes(std::move(changes)) {}

    // The saving is returned as a negative change of the cost, the same for all the listed
    // terrains. Without a saving the map is empty, instead of holding entries of zero.
    MoveCosts GetMoveCostChange(const BaseUnit&, int) const override {
        MoveCosts costs;
        if (m_MoveSaving == 0) return costs;
        for (const TILE_TYPE tile : m_Tiles) costs.Set(tile, -m_MoveSaving);
        return costs;
    }

    // Each terrain gets its own map, filled with the common values first and then handed to
    // AddSpecialities. That hook changes the stored map in place, so a derived class can add to
    // the common values or set further attributes.
    TileBonuses GetTileAttributeChange(const BaseUnit& unit, int level) const override {
        TileBonuses bonuses;
        for (const TILE_TYPE tile : m_Tiles) {
            AddSpecialities(bonuses.Set(tile, Evaluate(m_Changes, *this, level)), unit, level, tile);
        }
        return bonuses;
    }

protected:
    // A hook for bonuses that depend on the unit's upgrades, called once for each listed terrain.
    // The terrain is passed along so that NatureSon can treat hill and forest differently.
    virtual void AddSpecialities(AttributeMap& /*bonus*/, const BaseUnit&, int /*level*/, TILE_TYPE) const {}

    // Points saved on entering a listed terrain, given as a positive number, since
    // GetMoveCostChange turns the sign. Derived constructors set it, and 0 means no saving.
    int m_MoveSaving = 0;

private:
    std::vector<TILE_TYPE> m_Tiles;
    AttributeChanges m_Changes;
};

// Enters some terrains for one point less.
struct SureFooted : AtHome {
    // Has neither numbers nor changes, so its terrains bring no attributes, just the lower cost.
    SureFooted(SPELL_ATTRIBUTE id, std::vector<TILE_TYPE> tiles) : AtHome(id, std::move(tiles), {}, {}) {
        m_MoveSaving = 1;
    }
};

// ---- Common ----

struct FlyVision final : Trait {
    FlyVision() : Trait(SPELL_ATTRIBUTE::FlyVision, {}, {Grants(BoolFlyVision)}) {}
};

struct Berserker final : Trait {
    Berserker() : Trait(SPELL_ATTRIBUTE::Berserker, {}, {Grants(BoolIgnoreMorale)}) {}
};

struct AttackMove final : Trait {
    AttackMove() : Trait(SPELL_ATTRIBUTE::AttackMove, {}, {Grants(BoolAttackMove)}) {}
};

// Shallow water costs a land unit number 0 and a heavy one number 1, instead of a whole turn.
struct WalkOnWater final : BaseSpellAttribute {
    // The numbers are the final costs, 2 and 3, not the savings.
    WalkOnWater() : BaseSpellAttribute(SPELL_ATTRIBUTE::WalkOnWater, {2, 3}) {}

    MoveCosts GetMoveCostChange(const BaseUnit& unit, int) const override {
        const UNIT_KIND kind = unit.Info().UnitKind;
        // Units of other kinds get an empty map, so their costs stay as they are.
        if (kind != UNIT_KIND::Land && kind != UNIT_KIND::Heavy) return {};
        const int cost = GetNumber(kind == UNIT_KIND::Land ? 0 : 1, 0);
        // What is returned is a difference, which counts on shallow water costing these units a
        // full turn. Adding cost - FULL_TURN to FULL_TURN leaves just the cost, so 2 for a land
        // unit.
        return {{WaterShallow, cost - static_cast<int>(HelperMap::FULL_TURN)}};
    }
};

// Makes a boss of a challenge's unit, the stronger the later its wave.
struct UnStop final : BaseSpellAttribute {
    UnStop() : BaseSpellAttribute(SPELL_ATTRIBUTE::UnStop) {}

    // Health and attack grow from the unit's own lasting values, the rest from the wave's strength
    // alone. Those lasting values come from GetLasting, which stops short of this spell and so
    // keeps its bonus from feeding on itself.
    AttributeMap GetAttritbuteChange(const BaseUnit& unit, int level) const override {
        const WaveStrength wave = CurrentGame().GetWaveStrength();
        // The share of lasting health that is added on top: a BossBuff of 2 gives 3.0, so a unit
        // with 100 health gets 300 more. The fraction is cut off when the result becomes an
        // integer.
        const float growth = 1.5f * static_cast<float>(wave.BossBuff);
        // For attack, only what exceeds 100 counts, held between 10 and 40 and multiplied by
        // BossAttack. With a BossAttack of 2, an attack of 130 adds 60, one of 90 adds 20, and one
        // of 200 adds 80.
        return {{BoolUnstoppable, 1},
                {Health, static_cast<int>(growth * static_cast<float>(GetLasting(unit, level, Health)))},
                {Attack, wave.BossAttack * std::clamp(GetLasting(unit, level, Attack) - 100, 10, 40)},
                {AttackTime, wave.BossAttack},
                {RateCrit, 5 * wave.BossAttack},
                {CoolDownReduce, 1}};
    }

    // The table's value, the worn items and the earlier properties. The unit's own sum would not do: it includes this
    // spell when the spell comes off, and lacks the items while a save is loaded.
    int GetLasting(const BaseUnit& unit, int level, GAME_ATTRIBUTE attribute) const {
        // The base value and the items are added up directly, so the result does not hang on
        // whether the unit's sum is up to date.
        int value = unit.AllAttribute()[attribute].Base + SumOverItems(unit, attribute);
        for (const GameSpellAttribute& record : unit.GetSpellAttributeList()) {
            // Stopping at its own record leaves out this spell and those listed after it, so the
            // order of the list matters. It also prevents endless recursion, because asking this
            // spell for its change would lead back here.
            if (record.SpellType == Id()) break;
            const BaseSpellAttribute& earlier = ManagerSpellAttribute::Instance().GetSpell(record.SpellType);
            // The earlier spells are asked for their change at the level passed in. Only the
            // attributes they give everywhere count, not those tied to a terrain.
            value += earlier.GetAttritbuteChange(unit, level).GetOr(attribute);
        }
        return value;
    }
};

// ---- Neutral creatures and heroes ----

struct CityDefender final : AtHome {
    CityDefender()
        : AtHome(SPELL_ATTRIBUTE::CityDefender, {City}, {Scaled(50), Scaled(50)},
                 {Raises(RateResistRange, 0), Raises(Regenaration, 1)}) {}

    // Regeneration is added to what the constructor's list already put there, 50 before scaling.
    // The cover has no entry in that list, so it is set, and only when the upgrade yields
    // something. It is negative because it lowers the damage taken: a worth of 20 becomes -20.
    void AddSpecialities(AttributeMap& bonus, const BaseUnit& unit, int level, TILE_TYPE) const override {
        bonus[Regenaration] += Speciality(unit, Defender_CityDefender_Reg, level);
        if (const int cover = Speciality(unit, Defender_CityDefender_DamageGet, level)) bonus[RateDamageGet] = -cover;
    }
};

struct Coral final : AtHome {
    Coral()
        : AtHome(SPELL_ATTRIBUTE::Coral, {Reef}, {Scaled(20), Scaled(30)},
                 {Lowers(RateDamageGet, 0), Raises(Regenaration, 1)}) {}
};

struct SeaRanger final : SureFooted {
    SeaRanger() : SureFooted(SPELL_ATTRIBUTE::SeaRanger, {WaterDeep, Reef}) {}
};

struct DragonSkin final : Trait {
    // All three resistances read number 0, so a change to that one number moves them together.
    DragonSkin()
        : Trait(SPELL_ATTRIBUTE::DragonSkin, {Scaled(15)},
                {Raises(RateResistPhysic, 0), Raises(RateResistMagic, 0), Raises(RateResistSeige, 0)}) {}
};

struct DragonClaw final : Trait {
    DragonClaw()
        : Trait(SPELL_ATTRIBUTE::DragonClaw, {Scaled(20), Scaled(15)}, {Raises(Attack, 0), Raises(RateCrit, 1)}) {}
};

struct DragonBlood final : Trait {
    DragonBlood()
        : Trait(SPELL_ATTRIBUTE::DragonBlood, {Scaled(200), Scaled(50), 25},
                {Raises(Health, 0), Raises(Regenaration, 1), Raises(MoraleReg, 2)}) {}
};

struct HillShoot final : AtHome {
    // The range grows by a flat 1, while the damage bonus of number 1 scales.
    HillShoot()
        : AtHome(SPELL_ATTRIBUTE::HillShoot, {Hill}, {1, Scaled(10)},
                 {Raises(AttackRangeMax, 0), Raises(RateDamageSend, 1)}) {}
};

struct OldMorale final : Trait {
    OldMorale() : Trait(SPELL_ATTRIBUTE::OldMorale, {100}, {Raises(Morale, 0)}) {}
};

// ---- Dwarf ----

struct DwarfBlood final : BaseSpellAttribute {
    DwarfBlood() : BaseSpellAttribute(SPELL_ATTRIBUTE::DwarfBlood, {10, 10}) {}

    // Written out instead of using Trait, whose values cannot depend on the unit. Here each number
    // is raised by the unit's own upgrade: 10 with a worth of 5 gives 15.
    AttributeMap GetAttritbuteChange(const BaseUnit& unit, int level) const override {
        return {{Regenaration, GetNumber(0, level) + Speciality(unit, Dwarf_DwarfBlood_Reg, level)},
                {MoraleReg, GetNumber(1, level) + Speciality(unit, Dwarf_DwarfBlood_MoraleReg, level)}};
    }
};

struct DwarfBloodHero final : Trait {
    DwarfBloodHero()
        : Trait(SPELL_ATTRIBUTE::DwarfBloodHero, {20, 20}, {Raises(Regenaration, 0), Raises(MoraleReg, 1)}) {}
};

struct HillGoat final : AtHome {
    // One number serves both sides: at 25, unscaled, the unit deals 25 more and takes 25 less on
    // hills.
    HillGoat()
        : AtHome(SPELL_ATTRIBUTE::HillGoat, {Hill}, {Scaled(25)},
                 {Raises(RateDamageSend, 0), Lowers(RateDamageGet, 0)}) {
        // Saves two points, where the properties built on SureFooted save one.
        m_MoveSaving = 2;
    }
};

// ---- Human ----

struct LookOut final : AtHome {
    LookOut() : AtHome(SPELL_ATTRIBUTE::LookOut, {Hill, City}, {Scaled(15)}, {Raises(RateDamageSend, 0)}) {}

    // The damage upgrade adds to the value already in the map, for hill and city alike. Vision is
    // entered only if the upgrade gives some, so otherwise the map has no entry for it.
    void AddSpecialities(AttributeMap& bonus, const BaseUnit& unit, int level, TILE_TYPE) const override {
        bonus[RateDamageSend] += Speciality(unit, Archer_LookOut_Damage, level);
        if (const int sight = Speciality(unit, Archer_LookOut_Vision, level)) bonus[Vision] = sight;
    }
};

struct NatureSon final : AtHome {
    NatureSon()
        : AtHome(SPELL_ATTRIBUTE::NatureSon, {Hill, Forest}, {Scaled(10)},
                 {Raises(RateDamageSend, 0), Lowers(RateDamageGet, 0)}) {
        // This saving holds on both terrains and does not depend on the upgrades below.
        m_MoveSaving = 1;
    }

    void AddSpecialities(AttributeMap& bonus, const BaseUnit& unit, int level, TILE_TYPE tile) const override {
        // Whatever is not a hill is treated as forest, which is right as long as the constructor
        // lists just these two. A third terrain would wrongly draw on the forest upgrade unless a
        // case is added.
        const int more = Speciality(unit, tile == Hill ? Barbarian_NatureSon_Hill : Barbarian_NatureSon_Forest, level);
        // The upgrade works in both directions, as number 0 does. At 10 with a worth of 5 the unit
        // deals 15 more and takes 15 less.
        bonus[RateDamageSend] += more;
        bonus[RateDamageGet] -= more;
    }
};

struct CannonWheel final : SureFooted {
    CannonWheel() : SureFooted(SPELL_ATTRIBUTE::CannonWheel, {Forest, Hill}) {}
};

struct CannonCity final : AtHome {
    CannonCity() : AtHome(SPELL_ATTRIBUTE::CannonCity, {City}, {Scaled(30)}, {Raises(RateDamageSend, 0)}) {}
};

struct CannonHill final : AtHome {
    CannonHill() : AtHome(SPELL_ATTRIBUTE::CannonHill, {Hill}, {Scaled(30)}, {Raises(RateDamageSend, 0)}) {}
};

// Applies wherever the cannon stands, as it changes the separate RateDamageCity. CannonCity, in
// contrast, raises the general damage and asks that the cannon itself be in a city.
struct CannonAttackCity final : Trait {
    CannonAttackCity() : Trait(SPELL_ATTRIBUTE::CannonAttackCity, {Scaled(50)}, {Raises(RateDamageCity, 0)}) {}
};

// ---- Undead ----

struct SkeletonReg final : Trait {
    SkeletonReg()
        : Trait(SPELL_ATTRIBUTE::SkeletonReg, {Scaled(20), 20}, {Raises(Regenaration, 0), Raises(Morale, 1)}) {}
};

struct DeadBody final : Trait {
    // Number 1 is shared by both resistances and, unlike the regeneration of number 0, is not
    // scaled.
    DeadBody()
        : Trait(SPELL_ATTRIBUTE::DeadBody, {Scaled(10), 20},
                {Raises(Regenaration, 0), Raises(RateResistMagic, 1), Raises(RateResistSeige, 1)}) {}
};

struct GhostBody final : Trait {
    GhostBody()
        : Trait(SPELL_ATTRIBUTE::GhostBody, {Scaled(10), 20}, {Raises(Regenaration, 0), Raises(RateResistPhysic, 1)}) {}
};

struct KingBody final : Trait {
    // A list may mix values and switches: the morale reads number 0, while Grants takes no index
    // into the numbers.
    KingBody() : Trait(SPELL_ATTRIBUTE::KingBody, {50}, {Raises(Morale, 0), Grants(BoolIgnoreMorale)}) {}
};

// ---- Steam ----

struct AntiMagicArmor final : Trait {
    AntiMagicArmor() : Trait(SPELL_ATTRIBUTE::AntiMagicArmor, {25}, {Raises(RateResistMagic, 0)}) {}
};

struct AntiPhysicArmor final : Trait {
    AntiPhysicArmor() : Trait(SPELL_ATTRIBUTE::AntiPhysicArmor, {25}, {Raises(RateResistPhysic, 0)}) {}
};

struct FireArmor final : Trait {
    FireArmor() : Trait(SPELL_ATTRIBUTE::FireArmor, {}, {Grants(BoolIgnoreFire)}) {}
};

struct SpiderFoot final : SureFooted {
    SpiderFoot() : SureFooted(SPELL_ATTRIBUTE::SpiderFoot, {Forest, Hill, Swamp}) {}
};

// ---- Wild ----

struct Creature : AtHome {
    // The common shape of the three creatures below, which differ only in their single home
    // terrain. Number 0 is used twice, so at 5, unscaled, a creature at home deals 5 more and
    // takes 5 less. Number 1 is its regeneration there.
    Creature(SPELL_ATTRIBUTE id, TILE_TYPE home)
        : AtHome(id, {home}, {Scaled(5), Scaled(30)},
                 {Raises(RateDamageSend, 0), Lowers(RateDamageGet, 0), Raises(Regenaration, 1)}) {}
};

struct LandCreature final : Creature {
    LandCreature() : Creature(SPELL_ATTRIBUTE::LandCreature, Land) {}
};

struct ForestCreature final : Creature {
    ForestCreature() : Creature(SPELL_ATTRIBUTE::ForestCreature, Forest) {}
};

struct HillCreature final : Creature {
    HillCreature() : Creature(SPELL_ATTRIBUTE::HillCreature, Hill) {}
};

// ---- Hero board ----

struct TilePoint : AtHome {
    // The single number is not written out but looked up through Worth from the attribute that is
    // changed. The change must therefore read number 0, as there is no other. It is used twice,
    // for its attribute in the numbers and as the only entry of the list.
    TilePoint(SPELL_ATTRIBUTE id, std::vector<TILE_TYPE> tiles, AttributeChange change)
        : AtHome(id, std::move(tiles), {Worth(change.Attribute, CHANCE::TileAttack, KIND::Hero, 0)}, {change}) {}
};

struct TileGetNormal final : TilePoint {
    TileGetNormal() : TilePoint(SPELL_ATTRIBUTE::UpgradeTileGetNormal, {Land}, Lowers(RateDamageGet, 0)) {}
};

struct TileGetSpe final : TilePoint {
    // Both terrains share one number, so forest and hill give the same bonus.
    TileGetSpe() : TilePoint(SPELL_ATTRIBUTE::UpgradeTileGetSpe, {Forest, Hill}, Lowers(RateDamageGet, 0)) {}
};

struct TileGetCity final : TilePoint {
    TileGetCity() : TilePoint(SPELL_ATTRIBUTE::UpgradeTileGetCity, {City}, Lowers(RateDamageGet, 0)) {}
};

struct TileSendNormal final : TilePoint {
    TileSendNormal() : TilePoint(SPELL_ATTRIBUTE::UpgradeTileSendNormal, {Land}, Raises(RateDamageSend, 0)) {}
};

struct TileSendSpe final : TilePoint {
    TileSendSpe() : TilePoint(SPELL_ATTRIBUTE::UpgradeTileSendSpe, {Forest, Hill}, Raises(RateDamageSend, 0)) {}
};

struct TileSendCity final : TilePoint {
    TileSendCity() : TilePoint(SPELL_ATTRIBUTE::UpgradeTileSendCity, {City}, Raises(RateDamageSend, 0)) {}
};

}  // namespace

// These types cannot be named outside the unnamed namespace, so a property must be in this list to
// be registered. Trait, AtHome, SureFooted, Creature and TilePoint are left out because they only
// serve as bases.
void RegisterTraits(ManagerSpellAttribute& registry) {
    registry.Add<FlyVision, Berserker, AttackMove, WalkOnWater, UnStop, CityDefender, Coral, SeaRanger, DragonSkin,
                 DragonClaw, DragonBlood, HillShoot, OldMorale, DwarfBlood, DwarfBloodHero, HillGoat, LookOut,
                 NatureSon, CannonWheel, CannonCity, CannonHill, CannonAttackCity, SkeletonReg, DeadBody, GhostBody,
                 KingBody, AntiMagicArmor, AntiPhysicArmor, FireArmor, SpiderFoot, LandCreature, ForestCreature,
                 HillCreature, TileGetNormal, TileGetSpe, TileGetCity, TileSendNormal, TileSendSpe, TileSendCity>();
}

}  // namespace attribute
