#pragma once

#include "engine/widgets/Text.h"

// Shows the text as large as its room allows. Text shrinks by itself, but not by half: what is still cut off then begins
// at the small size.
inline void FitFontSize(Text& text, float large, float small) {
    text.SetFontSize(large);
    if (text.IsCutOff()) text.SetFontSize(small);
}
