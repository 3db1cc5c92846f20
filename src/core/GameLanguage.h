#pragma once

#include "engine/base/Enum.h"

ENUM_IN("Word", GAME_LANGUAGE, English, ChineseSimple, ChineseTradition, French, Test);

inline bool IsChineseLanguage(GAME_LANGUAGE language) {
    return language == GAME_LANGUAGE::ChineseSimple || language == GAME_LANGUAGE::ChineseTradition;
}
