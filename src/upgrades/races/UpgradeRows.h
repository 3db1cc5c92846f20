#pragma once

#include <initializer_list>

#include "game/ConfigDamage.h"
#include "upgrades/ConfigUpgradeUnitHammer.h"
#include "upgrades/ConfigUpgradeUnitSpe.h"

// The words in which the hammer trees and the special upgrades of the races are written.

// A bonus counted in steps: {Attack, 3} is three steps of 9. All steps are worth about the same; attributes that have
// no step of their own count in ones.
struct HammerBonus {
    HammerBonus(GAME_ATTRIBUTE attribute, int steps);

    GAME_ATTRIBUTE Attribute;
    int Value;
};

// A bonus that is no whole number of steps.
HammerBonus Exactly(GAME_ATTRIBUTE attribute, int value);

// A choice is written as the spell or the special upgrade that it gives, or as Bonuses(...).
struct HammerChoice {
    HammerChoice() = default;
    HammerChoice(SPELL_ACTIVE spell);
    HammerChoice(SPELL_ATTRIBUTE spell);
    HammerChoice(SPELL_PASSIVE spell);
    HammerChoice(SPELL_AURA spell);
    HammerChoice(UPGRADE_UNIT_SPE upgrade);

    UpgradeUnitHammerNode Node;
};

HammerChoice Bonuses(std::initializer_list<HammerBonus> bonuses, HammerChoice besides = {});

// The balanced size of a bonus that is bought with hammer at `level` of a tree.
inline int Balanced(GAME_ATTRIBUTE attribute, DAMAGE_NUMBER_FACTOR_CHANCE chance, int level) {
    return ConfigDamage::GetDamageNumber(attribute, chance, DAMAGE_NUMBER_FACTOR_KIND::Hammer, level);
}

inline int Balanced(GAME_ATTRIBUTE attribute, SPELL_NUMBER_FACTOR_CHANGE shape, DAMAGE_NUMBER_FACTOR_CHANCE chance,
                    int level) {
    return ConfigDamage::GetDamageNumber(attribute, shape, chance, DAMAGE_NUMBER_FACTOR_KIND::Hammer, level);
}

// The same for a value of a spell. `coolDown` is a number of turns or the active spell that has them.
int Balanced(DAMAGE_NUMBER_SPELL_KIND value, SPELL_NUMBER_FACTOR_CHANGE shape, DAMAGE_NUMBER_FACTOR_CHANCE chance,
             int level, auto coolDown) {
    return ConfigDamage::GetSpellDamageNumber(value, shape, chance, DAMAGE_NUMBER_FACTOR_KIND::Hammer, level, coolDown);
}
