// The passives of healers, of conjured units, and those that makers of maps give to units of their own.

#include "spells/ManagerSpellActive.h"
#include "spells/ManagerSpellPassive.h"
#include "spells/SpellFamilies.h"
#include "spells/passive/Shapes.h"

namespace passive {
namespace {

using enum GAME_ATTRIBUTE;

// ---- Healers ----

struct HealWithMorale final : Comfort {
    // Comfort does the work; this passive only supplies the id and a scaled number.
    HealWithMorale() : Comfort(SPELL_PASSIVE::HealWithMorale, Scaled(20)) {}
};

struct HealWithSelf final : Drain {
    HealWithSelf() : Drain(SPELL_PASSIVE::HealWithSelf, Scaled(40), IsHealing) {}

    // The condition that limits Drain to spells whose result is healing. It dereferences
    // TriggerSpell, so it may only be asked where a spell set off the trigger.
    static bool IsHealing(const Params& params) {
        return ManagerSpellActive::Instance().GetInfo(*params.TriggerSpell).ResultType == SPELL_RESULT_TYPE::Heal;
    }
};

// ---- Conjured units waste away ----

struct VirtualUnit final : BaseSpellPassive {
    VirtualUnit() : BaseSpellPassive(SPELL_PASSIVE::VirtualUnit, {20}) {}

    // The unit is both source and target of the harm. With a Health attribute of 150, each turn
    // end costs it 150 * 20 / 100 = 30; multiplying before dividing keeps the percentage from
    // being rounded away.
    ActionAttempt OnTriggerAttemptTurnEnd(int level, const Params& params) const override {
        const BaseUnit& unit = params.Producer;
        return Harm(unit, unit, DAMAGE_TYPE::Holy, unit.GetAttribute(Health) * GetNumber(0, level) / 100);
    }
};

// ---- For the editor ----

template <UNIT_KIND Kind>
bool IsOfKind(const BaseUnit& unit) {
    // The kind is a template argument, so each use is a plain function of one unit that OfConsumer
    // can take, just like IsFlying.
    return unit.Info().UnitKind == Kind;
}

struct AntiHeavy final : DealsMore {
    AntiHeavy() : DealsMore(SPELL_PASSIVE::AntiHeavy, 100, OfConsumer(IsOfKind<UNIT_KIND::Heavy>)) {}
};

struct AntiLand final : DealsMore {
    AntiLand() : DealsMore(SPELL_PASSIVE::AntiLand, 50, OfConsumer(IsOfKind<UNIT_KIND::Land>)) {}
};

struct AntiAir final : DealsMore {
    // Asks IsFlying instead of comparing the unit kind as the two passives above do.
    AntiAir() : DealsMore(SPELL_PASSIVE::AntiAir, 100, OfConsumer(IsFlying)) {}
};

struct AntiRange final : TakesLess {
    AntiRange() : TakesLess(SPELL_PASSIVE::AntiRange, 50, IsMissile) {}

    static bool IsMissile(const ActionAttemptHealth& attempt) {
        const BaseUnit* shooter = UnitOf(attempt.Producer);
        // The null test comes first because the producer of an attempt need not be a unit. All
        // three conditions must hold, so other damage types from a ranged unit are not reduced.
        return shooter && IsRanged(*shooter) && attempt.DamageType == DAMAGE_TYPE::Physic;
    }
};

// ---- The martial artist ----

struct MartialFast final : AttributeTerm {
    MartialFast() : AttributeTerm(SPELL_PASSIVE::MartialFast, RateResistIgnore, {Scaled(10)}) {}

    // Reads the stored move points through ATTRIBUTE_READ::Stored: 4 points with a number 0 of 10
    // give 40.
    int GetTerm(int level, const BaseUnit& unit) const override {
        return GetNumber(0, level) * unit.GetAttribute(MovePoint, ATTRIBUTE_READ::Stored);
    }
};

struct MartialBlood final : BaseSpellPassive {
    MartialBlood() : BaseSpellPassive(SPELL_PASSIVE::MartialBlood) {}

    ActionAttempt OnTriggerAttemptKill(int, const Params& params) const override {
        // Heals the killer by half of its own Health attribute, whatever the victim had: 80 gives
        // 40.
        return Healing(params.Producer, params.Producer, params.Producer.GetAttribute(Health) / 2);
    }
};

// Number 0 of attack, of defence and of protection for each item worn. It also starts each turn cured.
struct MartialItem final : TakesLess {
    // Where AntiRange passes a yes-or-no test, this passes a count, which makes the protection
    // grow with each item.
    MartialItem() : TakesLess(SPELL_PASSIVE::MartialItem, 10, OfConsumer(CountItems)) {
        m_Attributes = {Attack, DefendMelee, DefendRange};
    }

    static int CountItems(const BaseUnit& unit) {
        // Empty slots stay in the array without a value, so the array's size would count too many.
        return static_cast<int>(
            std::ranges::count_if(unit.ItemArray(), [](const auto& slot) { return slot.has_value(); }));
    }

    // Does not look at which attribute is asked for: each one listed in m_Attributes gets the same
    // amount, 30 for 3 items.
    Fix OnTriggerGetAttribute(int level, const BaseUnit& unit, GAME_ATTRIBUTE) const override {
        return GetNumber(0, level) * CountItems(unit);
    }
    // Does not depend on items: a unit that wears none is cured as well.
    ActionAttempt OnTriggerAttemptTurnStart(int, const Params& params) const override {
        return CleanseHarm(params.Producer);
    }
};

}  // namespace

void RegisterCommon(ManagerSpellPassive& registry) {
    registry.Add<HealWithMorale, HealWithSelf, VirtualUnit, MartialFast, MartialBlood, MartialItem>();
    // The four passives against a kind of enemy go in through AddItems, the others through Add;
    // keep a new one in the matching list.
    registry.AddItems<AntiHeavy, AntiLand, AntiAir, AntiRange>();
}

}  // namespace passive
