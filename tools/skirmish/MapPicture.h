#pragma once

#include <string>

#include "map/MapData.h"

class MapGame;

// Writes a map as a PNG chart: terrain, roads, the borders of the areas, cities as lettered squares and units as discs,
// in their owners' colours. Throws std::runtime_error if the file cannot be written.
void SaveMapPicture(const std::string& path, const Grid<MapDataMapCreate>& cells);
void SaveMapPicture(const std::string& path, const MapGame& map);
