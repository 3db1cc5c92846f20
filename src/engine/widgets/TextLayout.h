#pragma once

#include <string>
#include <vector>

#include "engine/draw/Fonts.h"

// A text broken into lines. All lengths are shares of the font size.
struct TextLayout {
    struct Line {
        std::size_t First = 0;
        std::size_t End = 0;  // without the blank or line break that ends it
        float Width = 0;
    };

    // Breaks at blanks and around Chinese letters, and inside a word only if it is longer than a line.
    static TextLayout Break(const std::u32string& letters, FONT font, float width);

    std::vector<Line> Lines;
    std::vector<float> Starts;  // of each letter in its line
    float Width = 0;
};
