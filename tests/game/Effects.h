#pragma once

#include <string>
#include <vector>

#include "Arena.h"
#include "spells/ManagerSpellPassive.h"

// Where a table's units stand: the one that acts HERE, its target THERE.
constexpr RowCol HERE{5, 4};
constexpr RowCol THERE{5, 5};
constexpr RowCol BESIDE{4, 5};  // next to both
constexpr RowCol BEHIND{5, 6};
constexpr RowCol FRIEND{6, 3};

inline std::string NameOf(RowCol cell) {
    if (cell == HERE) return "self ";
    if (cell == FRIEND) return "friend ";
    if (cell == BESIDE) return "beside ";
    return cell == BEHIND ? "behind " : cell == THERE ? "" : "far ";
}

// A friend, if the skill is for friends, or else THERE; nothing, if it asks for no cell.
inline Aim AimOf(const BaseUnit& unit, SPELL_ACTIVE id) {
    const BaseSpellActive& spell = Arena::Spell(id);
    if (!spell.GetIsNeedTarget()) return {};
    return spell.GetTargetSingle(unit, FRIEND) ? FRIEND : THERE;
}

// What the skill would do from the unit's cell, such as "friend health 50". Who isn't named stands THERE.
inline std::vector<std::string> EffectsOf(const BaseUnit& unit, SPELL_ACTIVE id) {
    std::vector<std::string> facts;
    const auto add = [&](const BaseMapObject& who, const std::string& what, int amount) {
        if (amount != 0) facts.push_back(NameOf(who.GetRowCol()) + what + " " + std::to_string(amount));
    };
    const Aim aim = AimOf(unit, id);
    const ActionResult result = Arena::Forecast(unit, id, aim).at(0);
    for (const ActionResultHealth& part : result.ListHealth) add(*part.Object, "health", part.Health.Change);
    for (const ActionResultBuff& part : result.ListBuff) add(*part.Object, EnumName(part.BuffType), part.Stack);
    for (const ActionAttemptHealth& part : Arena::Spell(id).GetAttempt(unit, aim).ListHealth) {
        add(*part.Consumer, "morale", part.MoraleConstant);
        add(*part.Consumer, "crit",
            part.CritRate + ManagerSpellPassive::Instance().OnTriggerDamageFix(unit, true, part).Crit);
    }
    return facts;
}
