/*
 * Converts between UTF-8 bytes and UTF-32 code points without keeping state. Decoding replaces a
 * broken sequence by U+FFFD and goes on at the first byte that did not fit.
 */
#include "engine/draw/Utf8.h"

#include <bit>

std::u32string DecodeUtf8(std::string_view text) {
    std::u32string decoded;
    for (std::size_t i = 0; i < text.size();) {
        const auto lead = static_cast<unsigned char>(text[i++]);
        // 0 for ASCII, 1 for a stray follower, otherwise the length of the sequence: 0xE2 gives 3.
        const int length = std::countl_one(lead);
        char32_t code = lead & (0x7F >> length);
        int read = 1;
        for (; read < length && i < text.size() && (text[i] & 0xC0) == 0x80; ++read)
            code = code << 6 | (text[i++] & 0x3F);
        const bool isWhole = length == 0 || (length >= 2 && length <= 4 && read == length);
        decoded += isWhole ? code : U'\uFFFD';
    }
    return decoded;
}

std::string EncodeUtf8(std::u32string_view text) {
    std::string encoded;
    for (const char32_t code : text) {
        const int followers = code < 0x80 ? 0 : code < 0x800 ? 1 : code < 0x10000 ? 2 : 3;
        // The cast below keeps the low byte: one follower gives 0xC0, two give 0xE0.
        const unsigned mark = followers == 0 ? 0 : 0xFF80u >> followers;
        encoded += static_cast<char>(mark | code >> 6 * followers);
        for (int i = followers - 1; i >= 0; --i) encoded += static_cast<char>(0x80 | (code >> 6 * i & 0x3F));
    }
    return encoded;
}
