/*
 * Converts between numbers and text without regard to the locale, by from_chars and to_chars.
 */
#include "engine/base/Numbers.h"

#include <charconv>

#include "engine/base/Strings.h"

namespace {

template <class Number>
std::optional<Number> ParseNumber(std::string_view text) {
    text = Trim(text);
    // from_chars takes no plus sign; "+-5" keeps its own and so fails.
    if (text.starts_with('+') && !text.starts_with("+-")) text.remove_prefix(1);
    Number value{};
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), value);
    // The whole text must be a number in range: "12px" gives nothing, not 12.
    if (error != std::errc{} || end != text.data() + text.size()) return {};
    return value;
}

}  // namespace

std::optional<int> ParseInt32(std::string_view text) { return ParseNumber<int>(text); }

std::optional<float> ParseFloat(std::string_view text) { return ParseNumber<float>(text); }

std::string FloatText(float value) {
    if (value == 0) return "0";  // never "-0"
    char digits[32];
    // Seven significant digits leave out float noise: 0.1f gives "0.1".
    return {digits, std::to_chars(digits, digits + sizeof digits, value, std::chars_format::general, 7).ptr};
}
