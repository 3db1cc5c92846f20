#include "core/ConfigWord.h"

#include "core/ComponentFunction.h"
#include "core/ManagerLocalData.h"

namespace {

struct Language {
    std::string Key;
    std::optional<std::string> ChineseSimple;
    std::optional<std::string> ChineseTradition;
    std::optional<std::string> English;
    std::optional<std::string> French;
    std::optional<std::string> Test;

    RECORD("Word.Language", Key, ChineseSimple, ChineseTradition, English, French, Test)
};

// In the order of GAME_LANGUAGE.
constexpr std::array COLUMNS{&Language::English, &Language::ChineseSimple, &Language::ChineseTradition,
                             &Language::French, &Language::Test};

}  // namespace

void ConfigWord::Initial() {
    const GAME_LANGUAGE language = ManagerLocalData::Instance().GetLocalSetting().Language;
    if (language == m_Language && !m_DicString.empty()) return;

    m_Language = language;
    m_DicString.clear();
    for (Language& row : ComponentFunction::ReadTable<Language>("Word.json"))
        if (std::optional<std::string>& text = row.*COLUMNS.at(static_cast<size_t>(language)))
            m_DicString.Set(row.Key, std::move(*text));
    ExpandInclusions();
}

// One pass in the table's order: an inclusion inside an included text is expanded only if that text comes earlier.
void ConfigWord::ExpandInclusions() {
    for (auto& [key, text] : m_DicString) {
        std::string expanded;
        for (const std::string_view opened : Split(text, '['))
            for (const std::string_view piece : Split(opened, ']')) {
                const std::string* included = m_DicString.Find(piece);
                expanded += included ? *included : piece;
            }
        text = std::move(expanded);
    }
}

std::string ConfigWord::GetWord(std::string_view key) const {
    const std::string* text = m_DicString.Find(key);
    return CheckWordSpaceForChinese(text ? *text : key);
}

std::string ConfigWord::CheckWordSpaceForChinese(std::string_view text) const {
    return ManagerLocalData::Instance().IsChinese() ? ReplaceAll(text, " ", "\u00A0") : std::string(text);
}
