#pragma once

#include <array>
#include <string>
#include <vector>

#include "engine/base/OrderedMap.h"

// What the advisor thinks best, the most urgent first.
struct ConfigAdvisor {
    using Keys = std::vector<std::string>;

    // A map's own races have no list, and get no advice.
    static const OrderedMap<std::string, Keys> DIC_RACE_KNOWLEDGE;
    // The slots of the god of light, and of darkness.
    static constexpr std::array<std::array<int, 6>, 2> DIC_GOD{{{0, 1, 2, 4, 3, 5}, {1, 0, 2, 4, 3, 5}}};
    // For the capital; for a castle among many towns, gold mines, schools or smithies; for any other.
    static const std::array<Keys, 6> LIST_BUILDING;
};
