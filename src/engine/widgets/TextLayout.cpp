/*
 * Breaks letters into lines greedily, measuring with kerning and advances. Break remembers the
 * last place where MayBreakBetween allows a break and returns to it when a letter passes the
 * width.
 */
#include "engine/widgets/TextLayout.h"

#include <algorithm>
#include <string_view>

namespace {

constexpr char32_t NO_BREAK_SPACE = 0xA0;
constexpr std::u32string_view NEVER_FIRST = U"，。、；：！？）》」』】”’…％,.;:!?)%";
constexpr std::u32string_view NEVER_LAST = U"（《「『【“‘(";

bool IsChinese(char32_t letter) { return letter >= 0x2E80; }

// The order counts: a blank before permits a break whatever follows, even a no-break space.
bool MayBreakBetween(char32_t before, char32_t after) {
    if (before == U' ') return true;
    if (before == NO_BREAK_SPACE || after == NO_BREAK_SPACE || after == U' ') return false;
    return (IsChinese(before) || IsChinese(after)) && NEVER_FIRST.find(after) == std::u32string_view::npos &&
           NEVER_LAST.find(before) == std::u32string_view::npos;
}

}  // namespace

TextLayout TextLayout::Break(const std::u32string& letters, FONT font, float width) {
    Fonts& fonts = Fonts::Instance();
    TextLayout layout;
    layout.Starts.resize(letters.size());

    // With <=, an empty text gets one empty line, and "a\n" gets a second one for the caret.
    for (std::size_t first = 0; first <= letters.size();) {
        Line line{first, first, 0};
        Line atBreak = line;
        std::size_t afterBreak = first, next = letters.size() + 1;
        for (std::size_t i = first; i < letters.size(); ++i) {
            const char32_t letter = letters[i] == NO_BREAK_SPACE ? U' ' : letters[i];
            if (letter == U'\n') {
                next = i + 1;
                break;
            }
            if (i > first && MayBreakBetween(letters[i - 1], letters[i])) {
                // A line broken after a blank ends before it, and the blank's start is its width.
                atBreak = letters[i - 1] == U' ' ? Line{first, i - 1, layout.Starts[i - 1]} : line;
                afterBreak = i;
            }
            const float start = line.Width + (i > first ? fonts.Kerning(font, letters[i - 1], letter) : 0);
            const float end = start + fonts.Advance(font, letter);
            // A blank may hang over the edge. The first letter is always taken, however narrow the
            // line, or the loop would never advance.
            if (end > width && i > first && letters[i] != U' ') {
                if (afterBreak > first) line = atBreak;
                next = afterBreak > first ? afterBreak : i;
                break;
            }
            layout.Starts[i] = start;
            line = {first, i + 1, end};
        }
        layout.Lines.push_back(line);
        // Overhanging blanks don't count beyond the width, but a single letter too wide for the
        // line does.
        layout.Width = std::max(layout.Width, std::min(line.Width, line.End - line.First > 1 ? width : line.Width));
        first = next;
    }
    return layout;
}
