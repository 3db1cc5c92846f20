#pragma once

#include "engine/base/Vector.h"

// The colours of words and bars. Templates name them in lower case.
struct Palette {
    static constexpr Color NORMAL = Color::Hex(0xFFF3D6);
    static constexpr Color TITLE = Color::Hex(0xFFE7A6);  // also what is chosen
    static constexpr Color SOFT = Color::Hex(0xD8CFEE);   // descriptions
    static constexpr Color DIM = Color::Hex(0xA79FC4);    // the unimportant
    static constexpr Color OFF = Color::Hex(0xB5AEC6);
    static constexpr Color BETTER = Color::Hex(0x9BE88A);
    static constexpr Color WORSE = Color::Hex(0xFF8A74);
    static constexpr Color MARK = Color::Hex(0xFFD65C);  // also morale
    static constexpr Color INK = Color::Hex(0x1C1421);
    static constexpr Color HEALTH = Color::Hex(0x58CF4E);
    static constexpr Color LOW = Color::Hex(0xF2A832);
    static constexpr Color EXPERIENCE = Color::Hex(0x5AA6FF);
};
