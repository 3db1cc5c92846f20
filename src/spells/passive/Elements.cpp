// The passives of the four elementals, and of the hero who absorbs them.

#include "spells/framework/Elements.h"
#include "spells/ManagerSpellPassive.h"
#include "spells/SpellFamilies.h"
#include "spells/passive/Shapes.h"

namespace passive {
namespace {

using enum GAME_ATTRIBUTE;

struct ElementFire final : AttackBuff {
    ElementFire() : AttackBuff(SPELL_PASSIVE::ElementFire, BUFF_TYPE::ElementFire, InOwnTurn) {}

    // Replaces the base's stack count by the number of targets: an attack that strikes three at
    // once gives three stacks.
    int GetStack(const Params& params, const BaseUnit&) const override {
        return static_cast<int>(params.ListConsumer.size());
    }
};

// Number 0 percent of its health for each target.
struct ElementWater final : BaseSpellPassive {
    ElementWater() : BaseSpellPassive(SPELL_PASSIVE::ElementWater, {10}) {}

    ActionAttempt OnTriggerAttemptAttack(int level, const Params& params) const override {
        const BaseUnit& unit = params.Producer;
        const int targets = static_cast<int>(params.ListConsumer.size());
        // Multiplies before it divides, so the fraction is dropped just once: three targets, 55
        // health and 10 percent give 1650 / 100 = 16, where 5 for each target would give 15. The
        // health is the attribute, not what the unit has left.
        return Healing(unit, unit, targets * unit.GetAttribute(Health) * GetNumber(0, level) / 100);
    }
};

struct ElementEarth final : BaseSpellPassive {
    ElementEarth() : BaseSpellPassive(SPELL_PASSIVE::ElementEarth) {}

    ObjectList OnTriggerGetAllTargets(SPELL_ACTIVE, const BaseUnit& unit, RowCol aim,
                                      SPELL_TARGET_TYPE type) const override {
        // Adds the targets beside the aim for a melee unit. For others the empty list adds nobody.
        return IsMelee(unit) ? TargetsBeside(aim, unit, type) : ObjectList{};
    }
};

struct ElementAir final : AttributeTerm {
    ElementAir() : AttributeTerm(SPELL_PASSIVE::ElementAir, AttackTime, {}) {}

    // The same at each level, which is why the constructor passes no numbers.
    int GetTerm(int, const BaseUnit&) const override { return 1; }
};

struct ElementVoid final : DealsMore {
    ElementVoid() : DealsMore(SPELL_PASSIVE::ElementVoid, 5, OfProducer(CountElements)) {}

    // Mirrors the bonus that the constructor sets up: number 0 works both ways, so with 5 and
    // three elements the carrier deals 15 percent more and takes 15 percent less. Here the carrier
    // is the Consumer, and its own elements are counted, not the attacker's.
    Fix OnTriggerDamageFixRateConsumer(int level, const ActionAttemptHealth& attempt) const override {
        return -GetNumber(0, level) * CountElements(*attempt.Consumer->AsUnit());
    }
};

// Grows with each element, and is offered the skills for those that it lacks. The numbers are the levels at which the
// description promises them.
struct ElementAbsorb final : BaseSpellPassive {
    ElementAbsorb() : BaseSpellPassive(SPELL_PASSIVE::ElementAbsorb, {0, 5, 10, 15}) {}

    void OnTriggerMapObjectEvent(int, BaseUnit& unit, EVENT event, const MapObjectEventParams&) const override {
        const bool mayHaveChanged = event == EVENT::AfterUseSpell || event == EVENT::Create;
        // Without an element the size is left alone. The whole count is passed each time, not the
        // change since the last event.
        if (mayHaveChanged && CountElements(unit) > 0) Enlarge(unit, CountElements(unit));
        // Size and skills follow different events: the part below runs at the start of a turn, so
        // the skill for an element gained during a turn goes at the next start.
        if (event != EVENT::TurnStart) return;
        for (const Element& element : ELEMENTS) {
            // An element already held takes its absorbing skill away. Otherwise the skill is
            // added, but not if the unit has it, so repeated turns do not pile up copies.
            if (unit.CheckSpell(element.Mark)) {
                unit.RemoveSpell(element.Absorbs);
            } else if (!unit.CheckSpell(element.Absorbs)) {
                unit.AddSpell(element.Absorbs);
            }
        }
    }
};

}  // namespace

void RegisterElements(ManagerSpellPassive& registry) {
    registry.Add<ElementFire, ElementWater, ElementEarth, ElementAir, ElementVoid, ElementAbsorb>();
}

}  // namespace passive
