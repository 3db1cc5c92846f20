#pragma once

#include <optional>
#include <string>

#include "engine/base/Grid.h"

struct GameSetting;
struct MapDataMapCreate;
struct MapDataVariable;

// The gate between files and the play map, which trusts its cells. Maps come from other players and saves get damaged.
// What is merely unknown (a spell, a buff, an item) is dropped with a log line; a table that cannot be played at all
// is refused.
struct MapValidator {
    // Memory sets this limit: a game on such a map, with its save being read, stays well under 256 MB.
    static constexpr int MAX_SIDE = 150;
    // Of units, and of cities, on a map before its game starts. They act and are drawn one by one, and triggers look
    // through them all, so too many would halt the screen.
    static constexpr std::size_t MAX_OBJECTS = 2000;

    // Returns why the cells are refused, for the log. `setting` is that of the same file, for its own tables.
    [[nodiscard]] static std::optional<std::string> Check(Grid<MapDataMapCreate>& cells, const GameSetting& setting);
    [[nodiscard]] static std::optional<std::string> Check(Grid<MapDataVariable>& cells, const GameSetting& setting);
};
