// The auras that items and their sets give to the wearer.

#include "spells/ManagerSpellAura.h"
#include "spells/SpellFamilies.h"
#include "spells/aura/Shapes.h"

namespace aura {
namespace {

using enum GAME_ATTRIBUTE;
using enum SIDE;

// Fixes the chance and the kind, so an item states only the attribute and its own level. The
// amounts below then follow Worth instead of being written by hand.
int ItemWorth(GAME_ATTRIBUTE attribute, int itemLevel) { return Worth(attribute, CHANCE::Aura, KIND::Item, itemLevel); }

struct ItemAura : UnitAura {
    ItemAura(SPELL_AURA id, SIDE side, SpellNumbers numbers, AttributeChanges changes = {})
        : UnitAura(id, side, std::move(numbers), std::move(changes)) {
        // Runs after the UnitAura constructor, which has already taken the range from number 0 and
        // set the object type to Unit. The range stays, while the type is replaced by Item.
        m_Info.IsItem = true;
        m_Info.ObjectType = SPELL_AURA_OBJECT_TYPE::Item;
    }
};

struct KingSword final : ItemAura {
    KingSword() : ItemAura(SPELL_AURA::KingSword, Allies, {3, ItemWorth(Attack, 3)}, {Raises(Attack, 1)}) {}
};

struct KingCrown final : ItemAura {
    // The amount is worked out for DefendMelee alone and used for DefendRange as well.
    KingCrown()
        : ItemAura(SPELL_AURA::KingCrown, Allies, {3, ItemWorth(DefendMelee, 3)},
                   {Raises(DefendMelee, 1), Raises(DefendRange, 1)}) {}
};

struct KingRing final : ItemAura {
    KingRing() : ItemAura(SPELL_AURA::KingRing, Allies, {3, ItemWorth(Regenaration, 3)}, {Raises(Regenaration, 1)}) {}
};

struct KingAura final : ItemAura {
    // Range 3, then a single 15 for three changes: +15 MoraleReg, +15 RateDamageSend and -15
    // RateDamageGet.
    KingAura()
        : ItemAura(SPELL_AURA::KingAura, Allies, {3, 15},
                   {Raises(MoraleReg, 1), Raises(RateDamageSend, 1), Lowers(RateDamageGet, 1)}) {}
};

struct Horn final : ItemAura {
    // The amount is twice the worth of RateDamageSend at item level 2, and only melee allies get
    // it. WarDrum uses the same formula for ranged ones, so the two should be tuned together.
    Horn()
        : ItemAura(SPELL_AURA::Horn, Allies, {3, Scaled(2 * ItemWorth(RateDamageSend, 2))},
                   {Raises(RateDamageSend, 1)}) {
        m_Only = IsMelee;
    }
};

struct WarDrum final : ItemAura {
    WarDrum()
        : ItemAura(SPELL_AURA::WarDrum, Allies, {3, Scaled(2 * ItemWorth(RateDamageSend, 2))},
                   {Raises(RateDamageSend, 1)}) {
        m_Only = IsRanged;
    }
};

struct ShieldBig final : ItemAura {
    ShieldBig() : ItemAura(SPELL_AURA::ShieldBig, Enemies, {3, 2}) {}

    // Move cost is not an attribute, so it cannot go into the change list and needs this override.
    // Number 1 makes it 2.
    std::optional<int> GetMoveCostChange(const BaseUnit&, int level, int, TILE_TYPE) const override {
        return GetNumber(1, level);
    }
};

struct SilenceArmor final : ItemAura {
    SilenceArmor() : ItemAura(SPELL_AURA::SilenceArmor, Enemies, {2}) {
        m_Info.ListEffect = {BUFF_EFFECT::SilenceActive};
    }
};

struct SkeletonKingCrown final : UnitAura {
    // Built on UnitAura rather than ItemAura, so its object type stays Unit although IsItem is
    // set.
    SkeletonKingCrown() : UnitAura(SPELL_AURA::SkeletonKingCrown, Allies, {5, Scaled(100)}, {Raises(RateCrit, 1)}) {
        m_Info.IsItem = true;
    }
};

struct CoolDownStone final : ItemAura {
    CoolDownStone() : ItemAura(SPELL_AURA::CoolDownStone, Allies, {3, 1}, {Raises(CoolDownReduce, 1)}) {}
};

}  // namespace

void RegisterItems(ManagerSpellAura& registry) {
    registry.Add<KingSword, KingCrown, KingRing, KingAura, Horn, WarDrum, ShieldBig, SilenceArmor, SkeletonKingCrown,
                 CoolDownStone>();
}

}  // namespace aura
