#include "engine/templates/TextCheck.h"

#include <algorithm>

#include "engine/base/Log.h"
#include "engine/widgets/Text.h"

namespace {

// Keys are like UI_WORD_SETTING_ON; no sentence has a capital before an underscore.
bool ShowsKey(const std::string& text) {
    return std::ranges::adjacent_find(text, [](char a, char b) { return a >= 'A' && a <= 'Z' && b == '_'; }) !=
           text.end();
}

}  // namespace

void CheckTexts(const Node& root) {
    if (const Text* text = root.TryGet<Text>()) {
        if (ShowsKey(text->GetText()))
            Log::Error("text \"{0}\" shows a key: {1}", root.Path(), text->GetText());
        else if (text->IsCutOff())
            Log::Error("text \"{0}\" is cut off: {1}", root.Path(), text->GetText());
    }
    for (const auto& child : root.Children()) CheckTexts(*child);
}
