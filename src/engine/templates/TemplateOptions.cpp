/*
 * Turns the option texts of one NodeSpec into values. Every reading goes through Word, which notes
 * the key as asked for and, inside a run, picks the text for the current node. The destructor then
 * reports the keys nobody asked for, so an option that is read only under a condition is reported
 * when that condition fails.
 */
#include "engine/templates/TemplateOptions.h"

#include <algorithm>
#include <charconv>

#include "engine/base/Log.h"
#include "engine/base/Numbers.h"
#include "engine/base/Strings.h"
#include "engine/widgets/Palette.h"

namespace {

// Fractions counted from the lower left corner, as anchors and pivots are.
constexpr std::pair<std::string_view, Vector2> CORNERS[] = {
    {"topleft", {0, 1}},    {"top", {0.5f, 1}},       {"topright", {1, 1}},
    {"left", {0, 0.5f}},    {"center", {0.5f, 0.5f}}, {"right", {1, 0.5f}},
    {"bottomleft", {0, 0}}, {"bottom", {0.5f, 0}},    {"bottomright", {1, 0}},
};

constexpr std::pair<std::string_view, Color> COLORS[] = {
    {"normal", Palette::NORMAL}, {"title", Palette::TITLE},   {"soft", Palette::SOFT},
    {"dim", Palette::DIM},       {"off", Palette::OFF},       {"better", Palette::BETTER},
    {"worse", Palette::WORSE},   {"mark", Palette::MARK},     {"ink", Palette::INK},
    {"low", Palette::LOW},       {"health", Palette::HEALTH}, {"experience", Palette::EXPERIENCE},
};

}  // namespace

TemplateOptions::~TemplateOptions() {
    for (const auto& [key, value] : m_Spec.Options)
        if (std::ranges::find(m_Asked, key) == m_Asked.end())
            Log::Error("{0}: \"{1}\" is no option of {2}, ignored", m_Spec.Source, key, m_Spec.Kind);
}

std::optional<std::string> TemplateOptions::Word(std::string_view key) {
    const auto option = m_Spec.Options.find(key);
    if (option == m_Spec.Options.end()) return {};
    // The view points to the key in the spec and not to the caller's text, so the spec has to
    // outlive this object.
    m_Asked.push_back(option->first);
    if (!m_Run.Number) return option->second;

    const auto choices = Split(option->second, '|');
    // With "a|b|c" the third node of a run gets c, and so do all after it. Outside of runs | and
    // {n} stay as written.
    return ReplaceAll(choices[std::min(m_Run.Index, choices.size() - 1)], "{n}", std::to_string(*m_Run.Number));
}

std::optional<float> TemplateOptions::Number(std::string_view key) {
    const std::vector<float> numbers = Numbers(key);
    return numbers.empty() ? std::nullopt : std::optional(numbers.front());
}

std::optional<Vector2> TemplateOptions::Pair(std::string_view key) {
    const std::vector<float> numbers = Numbers(key);
    return numbers.empty() ? std::nullopt : std::optional(Vector2{numbers.front(), numbers.back()});
}

Insets TemplateOptions::Sides(std::string_view key) {
    const std::vector<float> n = Numbers(key);
    // Missing sides start again from the front: "8,4" gives left 8, top 4, right 8, bottom 4.
    return n.empty() ? Insets{} : Insets{n[0], n[1 % n.size()], n[2 % n.size()], n[3 % n.size()]};
}

std::optional<Vector2> TemplateOptions::Corner(std::string_view key) { return OneOf<Vector2>(key, CORNERS); }

std::optional<Color> TemplateOptions::Colour(std::string_view key) {
    const auto word = Word(key);
    if (!word || !word->starts_with('#')) return OneOf<Color>(key, COLORS);

    // Six digits get full opacity appended. Of the eight, the last two are the alpha: #FF000080 is
    // red at 128/255.
    const std::string digits = word->substr(1) + (word->size() == 7 ? "FF" : "");
    std::uint32_t value = 0;
    const char* end = digits.data() + digits.size();
    if (digits.size() == 8 && std::from_chars(digits.data(), end, value, 16).ptr == end)
        return Color::Hex(value >> 8, static_cast<float>(value & 0xFF) / 255);
    Refuse(key);
    return {};
}

std::vector<float> TemplateOptions::Numbers(std::string_view key) {
    const auto word = Word(key);
    if (!word) return {};
    std::vector<float> numbers;
    for (const std::string_view part : Split(*word, ',')) {
        const auto number = ParseFloat(part);
        if (!number) Refuse(key);
        // An unreadable part counts as 0, so that the others keep their places.
        numbers.push_back(number.value_or(0));
    }
    return numbers;
}

// The key must be among the options; the callers have had a word for it before.
void TemplateOptions::Refuse(std::string_view key) const {
    Log::Error("{0}: {1} cannot be \"{2}\", ignored", m_Spec.Source, key, m_Spec.Options.find(key)->second);
}
