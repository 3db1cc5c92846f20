#pragma once

#include <optional>
#include <string>

#include "core/ConfigGame.h"
#include "engine/base/OrderedMap.h"
#include "engine/records/Record.h"

// What saves and maps keep of the upgrades: only the choices. Their effects are worked out anew at every start.

// By unit type and then by level of its tree, the choice that a player bought, or -1.
using HammerChoices = OrderedMap<std::string, Array<int>>;

struct HammerSelect {
    int Level = 0;
    int Choice = 0;

    bool operator==(const HammerSelect&) const = default;
};

// A row for each UPGRADE_KNOWLEDGE_TYPE, of twelve cells. A cell holds the name of a knowledge or is empty.
using KnowledgeGrid = Array<Array<std::string>>;

struct KnowledgeCell {
    int Row = 0;
    int Column = 0;

    bool operator==(const KnowledgeCell&) const = default;
};

// A player's service to a god. As constructed, it is that of a player who serves none.
struct UpgradeGodDataVariable {
    static constexpr int SLOT_COUNT = 6;

    std::optional<GOD_TYPE> God;  // empty exactly when no slot is held
    Array<bool> Select = Array<bool>(SLOT_COUNT);
    int Turn = 0;  // own turns until the next reset is allowed

    RECORD("Upgrade.God.UpgradeGodDataVariable", God, Select, Turn)
};

struct GodInfo {
    GOD_TYPE God{};
    int Level = 0;
    int Exp = 0;
    bool IsDead = false;

    RECORD("Upgrade.God.GodInfo", God, Level, Exp, IsDead)
};

// The state of both gods. As constructed, it is that of a new game.
struct GodDataVariable {
    std::optional<GOD_TYPE> FinalGod;  // who wages the last war; set once
    Array<GodInfo> ArrayGod{{GOD_TYPE::Light}, {GOD_TYPE::Dark}};

    RECORD("Upgrade.God.GodDataVariable", FinalGod, ArrayGod)
};
