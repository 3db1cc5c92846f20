#include "ui/common/Language.h"

#include "core/ConfigWord.h"
#include "core/ManagerLocalData.h"
#include "engine/draw/Fonts.h"

void ApplyLanguage() {
    ConfigWord::Instance().Initial();
    const GAME_LANGUAGE language = ManagerLocalData::Instance().GetLocalSetting().Language;
    Fonts::Instance().UseTraditionalChinese(language == GAME_LANGUAGE::ChineseTradition);
}
