#pragma once

#include <string>
#include <string_view>

#include "core/GameLanguage.h"
#include "engine/base/BaseSingleton.h"
#include "engine/base/Format.h"
#include "engine/base/OrderedMap.h"

// Every text that the player reads, by key, in the language of the settings. A text may include another: "[KEY]".
class ConfigWord : public BaseSingleton<ConfigWord> {
public:
    ConfigWord() { Initial(); }

    // Loads the texts anew if the settings name another language by now.
    void Initial();

    // The key itself where there is no text, so that the gap shows. No language stands in for another.
    std::string GetWord(std::string_view key) const;
    bool CheckWord(std::string_view key) const { return m_DicString.contains(key); }

    // Chinese lines break between characters, so there a blank must not be taken for a place to break.
    std::string CheckWordSpaceForChinese(std::string_view text) const;

private:
    void ExpandInclusions();

    OrderedMap<std::string, std::string> m_DicString;
    GAME_LANGUAGE m_Language{};
};

// The text of a key with its placeholders filled: Word("BUFF_WORD_TURN", 3).
template <class... Arguments>
std::string Word(std::string_view key, const Arguments&... arguments) {
    return Format(ConfigWord::Instance().GetWord(key), arguments...);
}
