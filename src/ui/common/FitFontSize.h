#pragma once

#include <initializer_list>

#include "engine/widgets/Text.h"

// Gives the text the first of these sizes at which all of it has room, or else the last one.
inline void FitFontSize(Text& text, std::initializer_list<float> sizes) {
    for (const float size : sizes) {
        text.SetFontSize(size);
        if (!text.IsCutOff()) return;
    }
}
