#pragma once

#include <string>
#include <string_view>

class Text;

// For what players have written: as much as there is room for, without line breaks. `width` counts Latin letters, of
// which a Chinese character is two.
std::string Excerpt(std::string_view text, int width);
// As much as the widget has room for.
void ShowExcerpt(Text& widget, const std::string& text);
