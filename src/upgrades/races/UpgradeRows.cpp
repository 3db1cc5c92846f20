/*
 * Turns the short words of the race tables into the nodes of the hammer trees. A bonus comes in as
 * a number of steps, GetStep tells how much one step is worth, and Bonuses writes the products
 * into a node. A spell or special upgrade converts itself into a choice instead, its enum type
 * picking the slot.
 */
#include "upgrades/races/UpgradeRows.h"

namespace {

int GetStep(GAME_ATTRIBUTE attribute) {
    using enum GAME_ATTRIBUTE;
    constexpr int PRICE_STEP = 15;
    constexpr AttributeSet BALANCED{Heal,
                                    Regenaration,
                                    Health,
                                    Attack,
                                    DefendMelee,
                                    DefendRange,
                                    MoraleReg,
                                    RateCrit,
                                    RateCritDamage,
                                    RateResistPhysic,
                                    RateResistMagic,
                                    RateResistSeige,
                                    RateResistIgnore,
                                    RateIncreaseSkill,
                                    RateResistSkill,
                                    RateIncreaseAttack,
                                    RateResistAttack};

    if (attribute == Price) return PRICE_STEP;
    // Level 0 is the row of bonuses at the top of a tree. Whatever is not listed counts in ones:
    // {MovePoint, -2} stays -2, while {Price, -3} became -45 through the line before.
    return BALANCED.Contains(attribute) ? Balanced(attribute, DAMAGE_NUMBER_FACTOR_CHANCE::HammerUp, 0) : 1;
}

}  // namespace

HammerBonus::HammerBonus(GAME_ATTRIBUTE attribute, int steps)
    : Attribute(attribute), Value(steps * GetStep(attribute)) {}

HammerBonus Exactly(GAME_ATTRIBUTE attribute, int value) {
    // The constructor only counts in steps, so the bonus starts at zero steps and the exact value
    // is then put over it.
    HammerBonus bonus(attribute, 0);
    bonus.Value = value;
    return bonus;
}

HammerChoice::HammerChoice(SPELL_ACTIVE spell) { Node.SpellActive = spell; }
HammerChoice::HammerChoice(SPELL_ATTRIBUTE spell) { Node.SpellAttribute = spell; }
HammerChoice::HammerChoice(SPELL_PASSIVE spell) { Node.SpellPassive = spell; }
HammerChoice::HammerChoice(SPELL_AURA spell) { Node.SpellAura = spell; }
HammerChoice::HammerChoice(UPGRADE_UNIT_SPE upgrade) { Node.UpgradeUnitSpe = upgrade; }

// The choice is taken by value and handed back with the bonuses added, so one node can hold a
// spell and attributes together.
HammerChoice Bonuses(std::initializer_list<HammerBonus> bonuses, HammerChoice besides) {
    for (const HammerBonus& bonus : bonuses) besides.Node.DicAttribute.Set(bonus.Attribute, bonus.Value);
    return besides;
}
