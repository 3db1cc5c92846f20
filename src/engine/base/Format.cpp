/*
 * Fills placeholders and settles plural endings in one pass over the pattern; inserted arguments
 * are not scanned again, so braces in them stay.
 */
#include "engine/base/Format.h"

#include <charconv>
#include <optional>

namespace {

std::optional<std::string_view> PluralEnding(std::string_view rest) {
    if (rest.starts_with("(s)")) return "s";
    if (rest.starts_with("(es)")) return "es";
    if (rest.starts_with("(x)")) return "x";
    return {};
}

}  // namespace

std::string FormatList(std::string_view pattern, std::span<const std::string> arguments) {
    std::string result;
    bool isSingular = false;
    const char* const end = pattern.data() + pattern.size();
    for (const char* at = pattern.data(); at != end; ++at) {
        if (*at == '{') {
            size_t index = 0;
            const auto [close, error] = std::from_chars(at + 1, end, index);
            if (error == std::errc{} && close != end && *close == '}' && index < arguments.size()) {
                result += arguments[index];
                // The last filled placeholder decides for the endings after it; before the first
                // they count as plural.
                isSingular = arguments[index] == "1";
                at = close;
                continue;
            }
        }
        if (const auto ending = PluralEnding({at, end})) {
            if (!isSingular) result += *ending;
            // Moves to the closing bracket, and the loop steps past it: 3 characters on for
            // "(es)".
            at += ending->size() + 1;
            continue;
        }
        result += *at;
    }
    return result;
}
