#pragma once

#include "base/Sprite.h"
#include "figures/Book.h"
#include "ui/map/TerrainSprites.h"

// One entry of art/terrain/styles.txt.
struct TileStyle {
    static const std::vector<TileStyle>& All();

    Colour ColourOf(GROUND ground) const;

    std::string Name, Number;
    Settings Ground;  // colours of the grounds, the cliff and the foam; the kind of marks
    Settings Props;   // what the layouts of art/places/props.txt are given
};

// The sprites that GetTerrainSprites asks of the sheet "Tile/Ground<number>".
Sprite DrawGround(const TileStyle& style, GROUND ground, int variant);
Sprite DrawBlend(const TileStyle& style, GROUND ground, DIRECTION side);
// The surf of a land cell on its neighbour at that side, and not beyond it.
Sprite DrawFoam(const TileStyle& style, DIRECTION side);
Sprite DrawCliff(const TileStyle& style, int variant);
Sprite DrawGrid(bool isWater);

// A bank of dark cloud, somewhat larger than a cell, that closes up with its neighbours.
Sprite DrawFog(int variant);
