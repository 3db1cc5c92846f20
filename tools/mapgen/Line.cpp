/*
 * Splits a map's source into lines and takes each one apart from the front. `m_Rest` holds what is
 * still unread, and `Word`, on which most other readers are built, shortens it; calls must
 * therefore follow the order of the words in the line. Names are checked against the game's tables
 * as they are read, and trouble within a line ends in `Fail`.
 */
#include "Line.h"

#include <stdexcept>
#include <utility>

#include "engine/Files.h"
#include "engine/base/Format.h"
#include "engine/base/Numbers.h"
#include "engine/base/Strings.h"
#include "objects/ConfigItem.h"
#include "objects/ConfigUnit.h"

// The text is trimmed here and again after each word, so `IsOver` can go by emptiness and
// `NextWord` never meets a leading blank.
Line::Line(std::string place, std::string_view text, bool isHard)
    : m_Place(std::move(place)), m_Rest(Trim(text)), m_IsHard(isHard) {}

std::vector<Line> Line::ReadAll(const std::string& path, bool isHard) {
    const std::optional<std::string> source = ReadFile(path);
    if (!source) throw std::runtime_error(path + ": cannot be read");

    std::vector<Line> lines;
    for (int number = 0; const std::string_view text : Split(*source, '\n')) {
        // The number goes up for dropped lines too, so that messages give the true place in the
        // file.
        Line line(Format("{0}:{1}", path, ++number), text.substr(0, text.find('#')), isHard);
        // `Skip` takes the word "hard" away, so on the hard difficulty the rest reads like any
        // other line.
        if (line.IsOver() || (line.Skip("hard") && !isHard)) continue;
        lines.push_back(std::move(line));
    }
    return lines;
}

void Line::Fail(std::string_view trouble) const { throw std::runtime_error(m_Place + ": " + std::string(trouble)); }

void Line::RequireEnd() const {
    if (!IsOver()) Fail("cannot make sense of \"" + m_Rest + '"');
}

bool Line::Skip(std::string_view word) {
    if (NextWord() != word) return false;
    Word();
    return true;
}

std::string Line::Word() {
    if (IsOver()) Fail("the line ends too early");
    std::string word = NextWord();
    m_Rest = std::string(Trim(std::string_view(m_Rest).substr(word.size())));
    return word;
}

std::string Line::Rest() { return std::exchange(m_Rest, {}); }

// "2/3" is 2 or 3 by difficulty; a plain "5" is both the first and the last choice, hence 5 for
// both.
int Line::ToNumber(std::string_view word) const {
    const std::vector<std::string_view> choices = Split(word, '/');
    const std::optional<int> number = ParseInt32(m_IsHard ? choices.back() : choices.front());
    if (!number) Fail(Format("\"{0}\" is no number", word));
    return *number;
}

std::optional<int> Line::CutNumber(std::string& word, char sign) const {
    const size_t start = word.find(sign);
    if (start == word.npos) return {};
    const int number = ToNumber(word.substr(start + 1));
    word.resize(start);
    return number;
}

std::string Line::KnownUnit(std::string type) const {
    return KeyOf(ConfigUnit::Instance().GetDicUnitBase(), std::move(type));
}

std::optional<std::string> Line::UnitTypeIfAny() {
    if (!ConfigUnit::Instance().GetDicUnitBase().contains(NextWord())) return {};
    return Word();
}

std::vector<UnitDataMapCreate> Line::Troop(PLAYER_COLOR color) {
    const std::string word = Word();
    const std::vector<std::string_view> parts = Split(word, '+');
    std::string type(parts.front());
    // The count must be cut before the level: in "Archer:2*3", cutting at ':' first would leave
    // "2*3" to be read as a number.
    const int count = CutNumber(type, '*').value_or(1);
    const std::optional<int> level = CutNumber(type, ':');

    UnitDataMapCreate unit{.UnitType = KnownUnit(type), .Color = color, .NeedHero = true, .Level = level};
    const ConfigItem::Table& items = ConfigItem::Instance().GetDicItem();
    for (size_t part = 1; part < parts.size(); ++part) {
        const std::string item = KeyOf(items, std::string(parts[part]));
        unit.ArrayItem.resize(UNIT_ITEM_SLOTS);
        // Only the first slot of the pair is filled, so of two items for the same position the
        // later one stays.
        unit.ArrayItem[2 * static_cast<int>(items.at(item).Position)] = item;  // each position has two slots
    }
    return std::vector(count, unit);
}
