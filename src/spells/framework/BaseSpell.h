#pragma once

#include <initializer_list>
#include <optional>
#include <string>
#include <vector>

#include "buffs/BuffIds.h"
#include "map/RowCol.h"
#include "spells/SpellTypes.h"
#include "spells/framework/SpellNumber.h"

class BaseMapObject;
class BaseUnit;

using ObjectList = std::vector<const BaseMapObject*>;
using SpellNumbers = std::vector<SpellNumber>;

// What all kinds of spell have in common: the numbers that their effect and their description share.
//
// There is one object for each id, shared by all units, games and threads. Its constructor is its row, and nothing
// changes it afterwards: whatever a spell has to remember belongs in a buff or in its carrier's record.
class BaseSpell {
public:
    virtual ~BaseSpell() = default;

    SPELL_STLYE GetSpellStlye() const { return m_Style; }
    int GetNumber(int index, int level) const { return m_Number[index].At(level); }

    // The arguments {0}, {1}, ... of the description.
    virtual std::vector<std::string> GetWordString(int level) const;
    // The buff that the description goes on to explain, with one stack.
    std::optional<BUFF_TYPE> GetWordBuffType() const { return m_WordBuff; }

protected:
    BaseSpell(SPELL_STLYE style, SpellNumbers numbers) : m_Number(std::move(numbers)), m_Style(style) {}

    SpellNumbers m_Number;
    std::optional<BUFF_TYPE> m_WordBuff;

private:
    SPELL_STLYE m_Style;
};

// What a spell of `team` with this target type finds on a cell, before the spell's own tests.
const BaseMapObject* GetTargetOnCell(SPELL_TARGET_TYPE type, int team, RowCol cell);
