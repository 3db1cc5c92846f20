#pragma once

#include <string>

#include "Script.h"

struct EditorDataVariable;

enum class MAP_PURPOSE { Skirmish, NormalBattle, HardBattle };

// The map that a source describes; data/maps/README.md explains the format. The same source always gives the same map.
// Throws std::runtime_error with the file and the line of the first mistake.
EditorDataVariable CompileMap(const std::string& path, MAP_PURPOSE purpose, const Translations& translations);
