#pragma once

#include <algorithm>
#include <string_view>

#include "buffs/BuffIds.h"
#include "objects/BaseUnit.h"
#include "spells/SpellIds.h"

struct Element {
    std::string_view Name;  // of its unit type, after "Element"
    SPELL_PASSIVE Mark;     // borne by whoever is of this element
    SPELL_ACTIVE Absorbs;   // by which the void takes it in
    BUFF_TYPE Ailment;
};

// A fused unit's type names its two elements in this order.
inline constexpr Element ELEMENTS[] = {
    {"Fire", SPELL_PASSIVE::ElementFire, SPELL_ACTIVE::ElementVoidFire, BUFF_TYPE::ElementAttackFire},
    {"Water", SPELL_PASSIVE::ElementWater, SPELL_ACTIVE::ElementVoidWater, BUFF_TYPE::ElementAttackWater},
    {"Earth", SPELL_PASSIVE::ElementEarth, SPELL_ACTIVE::ElementVoidEarth, BUFF_TYPE::ElementAttackEarth},
    {"Air", SPELL_PASSIVE::ElementAir, SPELL_ACTIVE::ElementVoidAir, BUFF_TYPE::ElementAttackAir}};

inline int CountElements(const BaseUnit& unit) {
    return static_cast<int>(
        std::ranges::count_if(ELEMENTS, [&](const Element& element) { return unit.CheckSpell(element.Mark); }));
}
