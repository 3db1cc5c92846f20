#pragma once

#include <functional>
#include <string>
#include <vector>

#include "Arena.h"
#include "map/BaseTile.h"
#include "spells/ManagerSpellPassive.h"

using Buff = BUFF_TYPE;

// Where a table's units stand: the one that acts HERE, its target THERE.
constexpr RowCol HERE{5, 4};
constexpr RowCol THERE{5, 5};
constexpr RowCol BESIDE{4, 5};  // next to both
constexpr RowCol BEHIND{5, 6};
constexpr RowCol FRIEND{6, 3};

// A prefix; who stands THERE needs none.
inline std::string NameOf(const BaseMapObject& who) {
    const RowCol cell = who.GetRowCol();
    if (cell == THERE) return "";
    if (cell == HERE) return "self ";
    if (cell == FRIEND) return "friend ";
    return cell == BESIDE ? "beside " : cell == BEHIND ? "behind " : "far ";
}

inline void AddFact(std::vector<std::string>& facts, const std::string& what, int amount) {
    if (amount != 0) facts.push_back(what + " " + std::to_string(amount));
}

// A friend, if the skill is for friends, or else THERE; nothing, if it asks for no cell.
inline Aim AimOf(const BaseUnit& unit, SPELL_ACTIVE id) {
    const BaseSpellActive& spell = Arena::Spell(id);
    if (!spell.GetIsNeedTarget()) return {};
    return spell.GetTargetSingle(unit, FRIEND) ? FRIEND : THERE;
}

// Three enemies next to each other, two of them next to the unit, and a friend two cells behind it.
struct Field : Arena {
    explicit Field(const char* unitType = "Warrior") : Unit(Place(unitType, HERE)) {}

    BaseUnit& Unit;
    BaseUnit& Target = Place("Warrior", THERE, 1);
    BaseUnit& Friend = Place("Warrior", FRIEND);
    BaseUnit* Others[2] = {&Place("Warrior", BESIDE, 1), &Place("Warrior", BEHIND, 1)};

    void LeaveTargetAlone() const {
        for (BaseUnit* other : Others) Map().RemoveUnit(*other);
    }
    void Flood() const {
        for (const RowCol cell : {THERE, BEHIND}) Map().GetTileInRowCol(cell).ChangeTile(TILE_TYPE::Reef);
    }
    void Bury(RowCol cell) const { Map().InitElement(cell, {ELEMENT_TYPE::Tomb}); }
};

inline std::function<void(Field&)> Carrying(BUFF_TYPE buff, int stack = 1) {
    return [=](Field& field) { field.GiveBuff(field.Unit, buff, stack); };
}
inline std::function<void(Field&)> Against(BUFF_TYPE buff, int stack = 1) {
    return [=](Field& field) { field.GiveBuff(field.Target, buff, stack); };
}

// Such as "friend health 50", "Stun 1".
inline std::vector<std::string> FactsOf(const ActionResult& result) {
    std::vector<std::string> facts;
    for (const ActionResultHealth& part : result.ListHealth)
        AddFact(facts, NameOf(*part.Object) + "health", part.Health.Change);
    for (const ActionResultBuff& part : result.ListBuff)
        AddFact(facts, NameOf(*part.Object) + EnumName(part.BuffType), part.Stack);
    return facts;
}

// What the skill would do from the unit's cell.
inline std::vector<std::string> EffectsOf(const BaseUnit& unit, SPELL_ACTIVE id) {
    const Aim aim = AimOf(unit, id);
    std::vector<std::string> facts = FactsOf(Arena::Forecast(unit, id, aim).at(0));
    for (const ActionAttemptHealth& part : Arena::Spell(id).GetAttempt(unit, aim).ListHealth) {
        AddFact(facts, NameOf(*part.Consumer) + "morale", part.MoraleConstant);
        AddFact(facts, NameOf(*part.Consumer) + "crit",
                part.CritRate + ManagerSpellPassive::Instance().OnTriggerDamageFix(unit, true, part).Crit);
    }
    return facts;
}
