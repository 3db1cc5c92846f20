#pragma once

#include <optional>
#include <vector>

#include "core/ConfigAttribute.h"
#include "spells/framework/BaseSpell.h"

// What a row does to one attribute. It names the amount by its place among the spell's numbers, so that the rule and
// the description cannot part.
struct AttributeChange {
    GAME_ATTRIBUTE Attribute{};
    int Sign = 1;
    std::optional<int> NumberIndex{};  // without one, the amount is 1

    int Of(const BaseSpell& spell, int level) const {
        return Sign * (NumberIndex ? spell.GetNumber(*NumberIndex, level) : 1);
    }
};

using AttributeChanges = std::vector<AttributeChange>;

inline AttributeChange Raises(GAME_ATTRIBUTE attribute, int numberIndex) { return {attribute, +1, numberIndex}; }
inline AttributeChange Lowers(GAME_ATTRIBUTE attribute, int numberIndex) { return {attribute, -1, numberIndex}; }
// For a Bool* attribute.
inline AttributeChange Grants(GAME_ATTRIBUTE attribute) { return {attribute}; }

inline std::optional<int> FindChange(const AttributeChanges& changes, GAME_ATTRIBUTE attribute, const BaseSpell& spell,
                                     int level) {
    for (const AttributeChange& change : changes) {
        if (change.Attribute == attribute) return change.Of(spell, level);
    }
    return {};
}
