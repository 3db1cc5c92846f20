#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

// Digests, ids, packing and the word filter: what the game and the service both need.
struct Utils {
    static constexpr std::size_t MAX_MAP_BYTES = 32 << 20;
    static constexpr std::size_t MAX_PACKED_BYTES = 2 << 20;

    // In lower case.
    static std::string Hex(std::string_view bytes);
    static std::string Md5OfBytes(std::string_view bytes);
    // Of the text in ASCII, where every other letter is a question mark.
    static std::string Md5(std::string_view text);

    // 32 hexadecimal digits that nobody can guess.
    static std::string GetGuid();
    // A new map id, always positive.
    static int64_t GuidToLongID();

    // BZip2. `Inflate` packs; `Deflate` unpacks, and refuses what is damaged or grows beyond MAX_MAP_BYTES.
    static std::string Inflate(std::string_view bytes);
    static std::optional<std::string> Deflate(std::string_view packed);

    static std::size_t CountLetters(std::string_view text);
    static std::string FirstLetters(std::string_view text, std::size_t count);

    // False if a word of the packaged lists stands anywhere in the text, in that very spelling.
    static bool CheckWord(std::string_view text);
};
