#pragma once

#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "engine/draw/Texture.h"
#include "engine/templates/TemplateFile.h"

// Which node of a run such as "Image (4..12)" is being built.
struct RunPlace {
    std::size_t Index = 0;
    std::optional<int> Number;  // none outside of runs
};

// The options of one line, as values. What makes no sense, or is never asked for, is logged.
class TemplateOptions {
public:
    TemplateOptions(const NodeSpec& spec, RunPlace run) : m_Spec(spec), m_Run(run) {}
    ~TemplateOptions();

    bool Has(std::string_view key) { return Word(key).has_value(); }
    std::optional<std::string> Word(std::string_view key);
    std::optional<float> Number(std::string_view key);
    // "x,y", or one number for both.
    std::optional<Vector2> Pair(std::string_view key);
    // "left,top,right,bottom", "x,y" or one number for all.
    Insets Sides(std::string_view key);
    // "topleft" is (0, 1).
    std::optional<Vector2> Corner(std::string_view key);
    std::optional<Color> Colour(std::string_view key);

    template <class T>
    std::optional<T> OneOf(std::string_view key, std::span<const std::pair<std::string_view, T>> choices) {
        const auto word = Word(key);
        if (!word) return {};
        for (const auto& [name, value] : choices)
            if (name == *word) return value;
        Refuse(key);
        return {};
    }

private:
    std::vector<float> Numbers(std::string_view key);
    void Refuse(std::string_view key) const;

    const NodeSpec& m_Spec;
    RunPlace m_Run;
    std::vector<std::string_view> m_Asked;
};
