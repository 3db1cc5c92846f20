#pragma once

#include <string>
#include <vector>

class MapGame;

// What must hold between any two orders: every object stands on its cell and no two units on one, no list holds a
// dead unit, and each unit, city and player has the attributes that loading a save would give it.
// One line for each breach.
std::vector<std::string> FindBrokenInvariants(const MapGame& map);

// For after every order. A debug build logs the breaches and stops; any other does nothing.
void AssertInvariants(const MapGame& map);
