#include "ui/common/Excerpt.h"

#include "engine/draw/Utf8.h"
#include "engine/widgets/Text.h"

std::string Excerpt(std::string_view text, int width) {
    constexpr char32_t FIRST_WIDE_LETTER = 0x2E80;
    std::u32string letters;
    for (const char32_t letter : DecodeUtf8(text)) {
        width -= letter < FIRST_WIDE_LETTER ? 1 : 2;
        if (width < 0) return EncodeUtf8(letters) + "…";
        letters += letter == '\n' ? U' ' : letter;
    }
    return EncodeUtf8(letters);
}

void ShowExcerpt(Text& widget, const std::string& text) {
    widget.SetText(text);
    for (int width = std::ssize(text); widget.IsCutOff() && width > 0; --width) widget.SetText(Excerpt(text, width));
}
