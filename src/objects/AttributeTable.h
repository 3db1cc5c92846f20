#pragma once

#include "core/ConfigAttribute.h"

// The stored parts of one attribute. They are never saved: a loaded object adds them up again from its records.
struct AttributeTriple {
    int Base = 0;      // from the tables
    int Lasting = 0;   // upgrades, items, hero points, attribute spells
    int Modifier = 0;  // buffs, buildings, weather

    int Sum() const { return Base + Lasting + Modifier; }
    bool operator==(const AttributeTriple&) const = default;
};

using AttributeTable = AttributeArray<AttributeTriple>;

inline AttributeTable MakeAttributeTable(const AttributeMap& baseValues) {
    AttributeTable table;
    for (const auto& [attribute, value] : baseValues) table[attribute].Base = value;
    return table;
}

enum class ATTRIBUTE_CHANNEL { Lasting = 1, Modifier = 2 };

// Which terms of a unit's attribute a read adds up. A city only tells `Current` from the rest, other objects nothing.
enum class ATTRIBUTE_READ {
    Current = 1,     // the triple, the cell, passives and level, within the attribute's limits
    Lasting = 2,     // base and lasting changes
    Situation = 3,   // the cell and the modifiers
    Unmodified = 4,  // everything but the modifiers, without limits
    Modifiers = 5,   // the modifiers alone
    Stored = 6,      // the triple
};
