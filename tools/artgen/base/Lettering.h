#pragma once

#include <string>

#include "base/Path.h"

enum class FONT { Title, Text, TitleChinese, TextChinese };

// The outline of a line of text in one of the package's fonts; `middle` is the middle of its capitals.
Path Lettering(const std::string& text, FONT font, double size, Point middle);
