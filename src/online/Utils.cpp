#include "online/Utils.h"

#include <bzlib.h>
#include <openssl/evp.h>
#include <openssl/rand.h>

#include <algorithm>
#include <memory>
#include <stdexcept>

#include "engine/Files.h"
#include "engine/base/Strings.h"
#include "engine/draw/Utf8.h"
#include "online/transport/ByteStream.h"

namespace {

constexpr int BZIP_BLOCK_SIZE = 9;

// Version 4, in the order in which its text is written.
std::string NewGuidBytes() {
    unsigned char bytes[16];
    if (RAND_bytes(bytes, sizeof bytes) != 1) throw std::runtime_error("the system gives no random numbers");
    bytes[6] = (bytes[6] & 0x0F) | 0x40;
    bytes[8] = (bytes[8] & 0x3F) | 0x80;
    return {std::begin(bytes), std::end(bytes)};
}

std::vector<std::string> LoadFilterWords() {
    std::vector<std::string> words;
    for (const std::string& path : Package::List("badword")) {
        const std::string list = Package::Read(path).value_or("");
        for (const std::string_view line : Split(list, '\n'))
            if (!Trim(line).empty()) words.emplace_back(Trim(line));
    }
    return words;
}

}  // namespace

std::string Utils::Hex(std::string_view bytes) {
    constexpr const char* DIGITS = "0123456789abcdef";
    std::string text;
    for (const unsigned char byte : bytes) text += {DIGITS[byte >> 4], DIGITS[byte & 15]};
    return text;
}

std::string Utils::Md5OfBytes(std::string_view bytes) {
    char digest[16];
    if (!EVP_Digest(bytes.data(), bytes.size(), reinterpret_cast<unsigned char*>(digest), nullptr, EVP_md5(), nullptr))
        throw std::runtime_error("this system's OpenSSL has no MD5");
    return Hex({digest, sizeof digest});
}

std::string Utils::Md5(std::string_view text) {
    std::string ascii;
    for (const char32_t letter : DecodeUtf8(text)) ascii += letter < 0x80 ? static_cast<char>(letter) : '?';
    return Md5OfBytes(ascii);
}

std::string Utils::GetGuid() { return Hex(NewGuidBytes()); }

int64_t Utils::GuidToLongID() {
    std::string bytes = NewGuidBytes();
    std::swap(bytes[6], bytes[7]);  // the version becomes the top digit
    return ByteStreamReader(bytes).Read<int64_t>();
}

std::string Utils::Inflate(std::string_view bytes) {
    std::string source(bytes);
    std::string packed(bytes.size() + bytes.size() / 100 + 601, '\0');  // the most that BZip2 can need
    auto size = static_cast<unsigned>(packed.size());
    if (BZ2_bzBuffToBuffCompress(packed.data(), &size, source.data(), static_cast<unsigned>(source.size()),
                                 BZIP_BLOCK_SIZE, 0, 0) != BZ_OK)
        throw std::bad_alloc();
    packed.resize(size);
    return packed;
}

std::optional<std::string> Utils::Deflate(std::string_view packed) {
    std::string source(packed);
    const auto room = std::make_unique_for_overwrite<char[]>(MAX_MAP_BYTES);  // costs only what is written to
    unsigned size = MAX_MAP_BYTES;
    if (BZ2_bzBuffToBuffDecompress(room.get(), &size, source.data(), static_cast<unsigned>(source.size()), 0, 0) !=
        BZ_OK)
        return {};
    return std::string(room.get(), size);
}

std::size_t Utils::CountLetters(std::string_view text) { return DecodeUtf8(text).size(); }

std::string Utils::FirstLetters(std::string_view text, std::size_t count) {
    return EncodeUtf8(DecodeUtf8(text).substr(0, count));
}

bool Utils::CheckWord(std::string_view text) {
    static const std::vector<std::string> words = LoadFilterWords();
    return std::ranges::none_of(words, [text](const std::string& word) { return text.find(word) != text.npos; });
}
