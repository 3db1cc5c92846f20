#pragma once

#include "terrain/Ground.h"

// All of a style's sprites under their names: those of "Tile/Ground<number>", and its share of "Tile/tile".
std::vector<Sheet::Entry> DrawGrounds(const TileStyle& style);
std::vector<Sheet::Entry> DrawAllProps(const TileStyle& style);

// Those of "Tile/highlight".
std::vector<Sheet::Entry> DrawHighlights();

// `layout` is a terrain and its variant: "Forest_2".
Sprite DrawProps(const TileStyle& style, const std::string& layout);
