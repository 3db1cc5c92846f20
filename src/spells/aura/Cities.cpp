// The auras of buildings, which cover their castle's area, and of statues, which cover the map.

#include "objects/BaseUnit.h"
#include "spells/ManagerSpellAura.h"
#include "spells/SpellFamilies.h"
#include "spells/aura/Shapes.h"

namespace aura {
namespace {

using enum GAME_ATTRIBUTE;
using enum SIDE;

// Its level is the building's.
struct BuildingAura : Influence {
    // The area and object type are fixed here, so a building supplies only the id, side, numbers
    // and changes. Unlike in UnitAura, number 0 is not a range, so a change may point at it.
    BuildingAura(SPELL_AURA id, SIDE side, SpellNumbers numbers, AttributeChanges changes)
        : Influence({.SpellType = id,
                     .AuraType = SPELL_AURA_TYPE::CastleArea,
                     .ObjectType = SPELL_AURA_OBJECT_TYPE::Building},
                    side, std::move(numbers), std::move(changes)) {}
};

struct Hospital final : BuildingAura {
    // The index in each change picks its amount: Regenaration rises by number 0, here 40, and
    // MoraleReg by number 1, here 20.
    Hospital()
        : BuildingAura(SPELL_AURA::Hospital, Allies, {40, 20}, {Raises(Regenaration, 0), Raises(MoraleReg, 1)}) {}
};

struct CommandPost final : BuildingAura {
    // Both changes read number 0 with opposite signs. If it comes to 10 at the level,
    // RateDamageSend gets +10 and RateDamageGet gets -10.
    CommandPost()
        : BuildingAura(SPELL_AURA::CommandPost, Allies, {Scaled(10)},
                       {Raises(RateDamageSend, 0), Lowers(RateDamageGet, 0)}) {}
};

struct Guerrilla final : BuildingAura {
    Guerrilla()
        : BuildingAura(SPELL_AURA::Guerrilla, Enemies, {Scaled(10)},
                       {Lowers(RateDamageSend, 0), Raises(RateDamageGet, 0)}) {}
};

struct Statue : Influence {
    Statue(SPELL_AURA id, SpellNumbers numbers, AttributeChanges changes)
        : Influence({.SpellType = id, .AuraType = SPELL_AURA_TYPE::Global, .ObjectType = SPELL_AURA_OBJECT_TYPE::City},
                    Allies, std::move(numbers), std::move(changes)) {}
};

struct GeneralStatue final : Statue {
    GeneralStatue() : Statue(SPELL_AURA::GeneralStatue, {10}, {Raises(ExpTurn, 0)}) {
        // Set in the body because the Statue constructor takes no unit test. The side check still
        // applies, which leaves allies who are not heroes.
        m_Only = [](const BaseUnit& unit) { return !IsHero(unit); };
    }
};

struct HeroStatue final : Statue {
    // One number serves all three changes, so editing the 10 moves Attack and both defences
    // together.
    HeroStatue()
        : Statue(SPELL_AURA::HeroStatue, {10}, {Raises(Attack, 0), Raises(DefendMelee, 0), Raises(DefendRange, 0)}) {
        m_Only = IsHero;
    }
};

struct SwordStatue final : Statue {
    SwordStatue() : Statue(SPELL_AURA::SwordStatue, {10}, {Raises(Attack, 0)}) {}
};

struct ShieldStatue final : Statue {
    ShieldStatue() : Statue(SPELL_AURA::ShieldStatue, {10}, {Raises(DefendMelee, 0), Raises(DefendRange, 0)}) {}
};

struct LavaStatue final : Statue {
    LavaStatue() : Statue(SPELL_AURA::LavaStatue, {10, 20}, {Raises(RateCrit, 0), Raises(RateCritDamage, 1)}) {}
};

}  // namespace

void RegisterCities(ManagerSpellAura& registry) {
    // The structs sit in an unnamed namespace and cannot be named from other files, so a new aura
    // must be added to this list to be registered.
    registry.Add<Hospital, CommandPost, Guerrilla, GeneralStatue, HeroStatue, SwordStatue, ShieldStatue, LavaStatue>();
}

}  // namespace aura
