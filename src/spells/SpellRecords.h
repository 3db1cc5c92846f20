#pragma once

#include <optional>

#include "engine/records/Record.h"
#include "spells/SpellIds.h"

// What units, cities, elements and players keep of the spells they carry. The spells themselves are shared and
// without state; their registries find them by `SpellType`.

struct GameSpellActive {
    SPELL_ACTIVE SpellType{};
    int CoolDown = 0;  // turns of the owner still to wait

    RECORD("Spell.GameSpellActive", SpellType, CoolDown)
};

struct GameSpellPassive {
    SPELL_PASSIVE SpellType{};
    int CoolDown = 0;  // a resting passive is not asked

    RECORD("Spell.GameSpellPassive", SpellType, CoolDown)
};

struct GameSpellAttribute {
    SPELL_ATTRIBUTE SpellType{};

    RECORD("Spell.GameSpellAttribute", SpellType)
};

struct GameSpellAura {
    SPELL_AURA SpellType{};
    std::optional<int> Level{};  // without one, the aura follows its carrier's spell level

    RECORD("Spell.GameSpellAura", SpellType, Level)
};

struct GameSpellMagic {
    SPELL_MAGIC SpellType{};
    int CoolDown = 0;

    RECORD("Spell.GameSpellMagic", SpellType, CoolDown)
};

struct GameSpellPassiveCity {
    SPELL_PASSIVE_CITY SpellType{};
    int Level = 0;

    RECORD("Spell.GameSpellPassiveCity", SpellType, Level)
};

struct GameSpellPassiveGlobal {
    SPELL_PASSIVE_GLOBAL SpellType{};

    RECORD("Spell.GameSpellPassiveGlobal", SpellType)
};
