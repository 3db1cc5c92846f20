#pragma once

#include "base/Sprite.h"

// The pieces that all screens are made of. A name is a role and a state: "Tab", "Tab_Chosen".

std::vector<std::string> SkinPieceNames();
// `box` has 0,0 for its middle.
void DrawSkinPiece(Canvas& canvas, const std::string& name, Box box);
// In its natural size, with the slices by which the game stretches it.
Sprite DrawSkinSprite(const std::string& name);
