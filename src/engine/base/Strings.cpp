/*
 * Cuts, joins and rewrites text byte by byte. Trim and Split return views into the text they get,
 * so that text must outlive them; the other functions build strings of their own.
 */
#include "engine/base/Strings.h"

namespace {

std::string ShiftLetters(std::string_view text, char from, char to) {
    std::string result(text);
    // Bytes outside the 26 letters stay, among them those of longer UTF-8 letters.
    for (char& letter : result)
        if (letter >= from && letter < from + 26) letter = static_cast<char>(letter - from + to);
    return result;
}

}  // namespace

std::string_view Trim(std::string_view text) {
    constexpr std::string_view BLANKS = " \t\r\n";
    const size_t first = text.find_first_not_of(BLANKS);
    // Nothing but blanks: `substr` would throw for npos.
    if (first == std::string_view::npos) return {};
    return text.substr(first, text.find_last_not_of(BLANKS) - first + 1);
}

std::vector<std::string_view> Split(std::string_view text, char separator) {
    std::vector<std::string_view> pieces;
    for (size_t end; (end = text.find(separator)) != std::string_view::npos; text.remove_prefix(end + 1))
        pieces.push_back(text.substr(0, end));
    // What follows the last separator: "a,,b" gives "a", "" and "b".
    pieces.push_back(text);
    return pieces;
}

std::string Join(const std::vector<std::string>& pieces, std::string_view separator) {
    std::string result;
    for (size_t i = 0; i < pieces.size(); ++i) result.append(i > 0 ? separator : "").append(pieces[i]);
    return result;
}

std::string ReplaceAll(std::string_view text, std::string_view from, std::string_view to) {
    std::string result;
    // The search goes on behind each match, so inserted text is not searched again: "aaa" with
    // "aa" to "b" gives "ba". `from` must not be empty, as the loop moves on by its length.
    for (size_t at; (at = text.find(from)) != std::string_view::npos; text.remove_prefix(at + from.size()))
        result.append(text.substr(0, at)).append(to);
    return result.append(text);
}

std::string ToUpper(std::string_view text) { return ShiftLetters(text, 'a', 'A'); }

std::string ToLower(std::string_view text) { return ShiftLetters(text, 'A', 'a'); }
