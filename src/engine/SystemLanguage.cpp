/*
 * Picks a language name from the environment: the first locale variable that is not empty decides
 * alone, so LC_ALL=en_US gives English even with LANG=zh_TW.
 */
#include "engine/SystemLanguage.h"

#include <cstdlib>
#include <string_view>

std::string SystemLanguage() {
    for (const char* variable : {"LC_ALL", "LC_MESSAGES", "LANG"}) {
        const char* value = std::getenv(variable);
        if (!value || !*value) continue;
        const std::string_view locale = value;
        if (!locale.starts_with("zh")) break;
        for (const char* region : {"zh_TW", "zh_HK", "zh_MO"})
            if (locale.starts_with(region)) return "ChineseTraditional";
        return "ChineseSimplified";
    }
    return "English";
}
