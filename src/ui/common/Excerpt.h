#pragma once

#include <string>
#include <string_view>

// For what players have written: as much as there is room for, without line breaks. `width` counts Latin letters, of
// which a Chinese character is two.
std::string Excerpt(std::string_view text, int width);
