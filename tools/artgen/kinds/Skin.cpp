// The skin as one sheet.

#include "base/Kind.h"
#include "interface/SkinPieces.h"

namespace {

void MakeSkin(Output& output) {
    Sheet sheet;
    for (const std::string& name : SkinPieceNames()) sheet.Add(name, DrawSkinSprite(name));
    output.WriteSheet("UI/Skin", sheet);
}

std::vector<Job> PlanSkin() { return {{"Skin", MakeSkin}}; }

const Kind SKIN("skin", {"tools/artgen/interface/SkinPieces.cpp"}, PlanSkin);

}  // namespace
