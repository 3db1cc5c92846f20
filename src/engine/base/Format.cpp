#include "engine/base/Format.h"

#include <charconv>

std::string FormatList(std::string_view pattern, std::span<const std::string> arguments) {
    std::string result;
    const char* const end = pattern.data() + pattern.size();
    for (const char* at = pattern.data(); at != end; ++at) {
        if (*at == '{') {
            size_t index = 0;
            const auto [close, error] = std::from_chars(at + 1, end, index);
            if (error == std::errc{} && close != end && *close == '}' && index < arguments.size()) {
                result += arguments[index];
                at = close;
                continue;
            }
        }
        result += *at;
    }
    return result;
}
