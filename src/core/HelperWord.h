#pragma once

#include <string>

// The names of the game's things, in the player's language.
struct HelperWord {
    // A map's own name for the type wins.
    static std::string GetNameUnit(const std::string& unitType);
    static std::string GetNameCity(const std::string& cityType);
};
